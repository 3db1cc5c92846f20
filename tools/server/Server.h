#pragma once

#include <list>
#include <stop_token>

#include "server/Peer.h"

// The online service on one port and one thread. A local address is served on the loopback interface only, any other
// on all of them and only with TLS.
class Server {
public:
    // It keeps its data in `folder`, and takes any free port for the port 0. Throws if it cannot start.
    Server(const std::string& folder, ServiceSetting setting);
    ~Server();

    int Port() const { return m_Setting.Port; }
    void Run(const std::stop_token& stop);

    // Whom the limits count: an IPv4 address, or an IPv6 network, all of whose addresses one machine may use.
    static std::string OriginOf(const std::string& address);

private:
    void LoadCertificate();
    void Listen();
    void Accept();
    void KickOthersOf(const Peer& newcomer);

    ServiceSetting m_Setting;
    Service m_Service;
    std::unique_ptr<ssl_ctx_st, void (*)(ssl_ctx_st*)> m_Tls;
    int m_Listener = -1;
    std::list<Peer> m_Peers;
};

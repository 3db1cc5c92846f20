/*
 * Serves all connections from one thread by polling. The constructor loads the certificate and
 * opens the port, then Run repeats one round until it is stopped: poll the listener and the peers,
 * let those with news or leftover work go on, remove the finished ones and accept at most one
 * newcomer. The peers hold references to the service and the settings, so both must outlive them.
 */
#include "server/Server.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstring>
#include <utility>

#include "engine/base/Format.h"

namespace {

constexpr std::size_t MAX_PEERS = 900;  // below the usual limit of open files
constexpr int MAX_PEERS_OF_AN_ORIGIN = 24;
constexpr int IPV6_NETWORK_BYTES = 8;
// Bounds the wait, so that a peer which is over without any news from its socket is still removed
// within about a second.
constexpr int POLL_MILLISECONDS = 1000;

void SetOption(int socket, int level, int option, int value) {
    setsockopt(socket, level, option, &value, sizeof value);
}

// -1, and errno, on failure.
int OpenListener(const char* address, int port) {
    const addrinfo hints{.ai_flags = AI_NUMERICHOST, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(address, ToText(port).c_str(), &hints, &found) != 0) return -1;
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> place(found, freeaddrinfo);

    const int listener = socket(place->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (listener < 0) return -1;
    SetOption(listener, SOL_SOCKET, SO_REUSEADDR, 1);
    // Lets an IPv6 listener take IPv4 clients too. On an IPv4 listener the option fails, which
    // SetOption ignores.
    SetOption(listener, IPPROTO_IPV6, IPV6_V6ONLY, 0);
    if (bind(listener, place->ai_addr, place->ai_addrlen) == 0 && listen(listener, SOMAXCONN) == 0) return listener;
    close(listener);
    return -1;
}

struct SocketAddress {
    sockaddr* Get() { return reinterpret_cast<sockaddr*>(&Storage); }

    std::pair<std::string, int> HostAndPort() {
        char host[NI_MAXHOST] = "", port[NI_MAXSERV] = "";
        getnameinfo(Get(), Size, host, sizeof host, port, sizeof port, NI_NUMERICHOST | NI_NUMERICSERV);
        return {host, ParseInt32(port).value_or(0)};
    }

    sockaddr_storage Storage{};
    socklen_t Size = sizeof Storage;
};

}  // namespace

// Members are initialised in the order of their declaration, so m_Service gets a setting that is
// already filled. Without SIG_IGN, writing to a connection that the other side has closed would
// end the process.
Server::Server(const std::string& folder, ServiceSetting setting)
    : m_Setting(std::move(setting)), m_Service(folder + "/service.db", m_Setting), m_Tls(nullptr, SSL_CTX_free) {
    std::signal(SIGPIPE, SIG_IGN);
    if (m_Setting.IsEncrypted()) LoadCertificate();
    Listen();
}

Server::~Server() { close(m_Listener); }

void Server::LoadCertificate() {
    m_Tls.reset(SSL_CTX_new(TLS_server_method()));
    SSL_CTX_set_min_proto_version(m_Tls.get(), TLS1_2_VERSION);
    // A write may then stop partway, and its retry may come from another address, as when a string
    // of pending bytes has grown.
    SSL_CTX_set_mode(m_Tls.get(), SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
    if (SSL_CTX_use_certificate_chain_file(m_Tls.get(), m_Setting.Certificate.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(m_Tls.get(), m_Setting.PrivateKey.c_str(), SSL_FILETYPE_PEM) != 1)
        throw std::runtime_error(
            "service.txt must name a \"certificate\" and its \"private key\", both readable PEM files");
}

void Server::Listen() {
    const bool isLocal = m_Setting.IsLocal();
    if (!isLocal || m_Setting.Address == "::1") m_Listener = OpenListener(isLocal ? "::1" : "::", m_Setting.Port);
    if (m_Listener < 0) m_Listener = OpenListener(isLocal ? "127.0.0.1" : "0.0.0.0", m_Setting.Port);
    if (m_Listener < 0)
        throw std::runtime_error(Format("port {0} cannot be opened: {1}", m_Setting.Port, std::strerror(errno)));

    SocketAddress own;
    getsockname(m_Listener, own.Get(), &own.Size);
    m_Setting.Port = own.HostAndPort().second;
}

void Server::Run(const std::stop_token& stop) {
    // Runs on the thread that asks for the stop and ends the wait in poll by shutting the listener
    // down.
    const std::stop_callback wake(stop, [this] { shutdown(m_Listener, SHUT_RDWR); });
    while (!stop.stop_requested()) {
        std::vector<pollfd> sockets{{m_Listener, POLLIN}};
        for (const Peer& peer : m_Peers) sockets.push_back({peer.Socket, peer.WantedEvents()});
        poll(sockets.data(), sockets.size(), std::ranges::any_of(m_Peers, &Peer::IsBusy) ? 0 : POLL_MILLISECONDS);

        // The iterator starts on the listener's entry and steps once per peer, on the left of the
        // || so that no step is skipped. This needs the list unchanged since `sockets` was filled,
        // so peers are removed and added only after the loop.
        for (auto socket = sockets.begin(); Peer & peer : m_Peers) {
            if ((++socket)->revents != 0 || peer.IsBusy()) peer.Work();
            if (std::exchange(peer.HasJustLoggedIn, false)) KickOthersOf(peer);
        }
        m_Peers.remove_if([](const Peer& peer) { return peer.IsOver(); });
        if (sockets.front().revents != 0) Accept();
    }
}

std::string Server::OriginOf(const std::string& address) {
    in6_addr bytes{};
    if (inet_pton(AF_INET6, address.c_str(), &bytes) != 1 || IN6_IS_ADDR_V4MAPPED(&bytes)) return address;

    // Example: ::1 becomes ::. The mapped IPv4 addresses returned above differ only in these last
    // bytes, so clearing them would count all IPv4 clients as one origin.
    std::fill(bytes.s6_addr + IPV6_NETWORK_BYTES, std::end(bytes.s6_addr), 0);
    char network[INET6_ADDRSTRLEN];
    return inet_ntop(AF_INET6, &bytes, network, sizeof network);
}

void Server::Accept() {
    SocketAddress remote;
    const int socket = accept4(m_Listener, remote.Get(), &remote.Size, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0) return;

    const std::string origin = OriginOf(remote.HostAndPort().first);
    const auto isOfOrigin = [&origin](const Peer& peer) { return peer.Session.Origin == origin; };
    // A refused client is accepted first and then closed; left in the queue, it would make each
    // poll return at once.
    if (m_Peers.size() >= MAX_PEERS || std::ranges::count_if(m_Peers, isOfOrigin) >= MAX_PEERS_OF_AN_ORIGIN) {
        close(socket);
        return;
    }
    SetOption(socket, IPPROTO_TCP, TCP_NODELAY, 1);
    m_Peers.emplace_back(socket, origin, m_Tls.get(), m_Service, m_Setting);
}

void Server::KickOthersOf(const Peer& newcomer) {
    for (Peer& peer : m_Peers)
        if (&peer != &newcomer && peer.Session.Account == newcomer.Session.Account) peer.Kick();
}

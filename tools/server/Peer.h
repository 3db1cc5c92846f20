#pragma once

#include <chrono>

#include "server/Service.h"

struct bio_st;
struct ssl_ctx_st;

// One accepted connection, which never blocks. Its first bytes tell whether it is a game or a map's transfer by HTTP,
// so that the service needs only one port.
class Peer {
public:
    // It owns the socket. `tls` may be null.
    Peer(int socket, std::string origin, ssl_ctx_st* tls, Service& service, const ServiceSetting& setting);

    // Does a fair share of what can be done now. A peer that breaks the protocol is simply over.
    void Work();
    void Kick();

    bool IsOver() const;
    // It may have more to do although its socket has no news.
    bool IsBusy() const { return m_IsBusy; }
    short WantedEvents() const;

    const int Socket;
    ::Session Session;
    bool HasJustLoggedIn = false;

private:
    enum class KIND { Unknown, Game, Http };
    struct Upload {
        int64_t ShortId = 0;
        std::size_t Length = 0;
    };

    bool Step();
    bool Flush();
    bool Receive();
    bool AnswerGame();
    bool AnswerHttp();
    bool ReadHttpHead();
    void EndHttp(std::string_view status, const std::string& body = {});
    void AllowSeconds(int seconds);

    Service& m_Service;
    const ServiceSetting& m_Setting;
    std::unique_ptr<bio_st, void (*)(bio_st*)> m_Stream;
    std::chrono::steady_clock::time_point m_Deadline;

    KIND m_Kind = KIND::Unknown;
    std::string m_Received;
    RecvQueue m_Requests;
    std::optional<Upload> m_Upload;
    std::string m_Unsent;
    bool m_IsLeaving = false;  // once all is sent
    bool m_IsOver = false;
    bool m_IsBusy = false;
};

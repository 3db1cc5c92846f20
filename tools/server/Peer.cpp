/*
 * Serves one connection, which is either a game or a single HTTP transfer, in small steps. Each
 * step sends what is waiting, or else answers a request already received, or else reads more.
 * `WantedEvents` tells what to wait for between turns. `IsOver` tells when to drop the peer: after
 * an error, once the last answer is out, or when the deadline has passed.
 */
#include "server/Peer.h"

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <poll.h>

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "online/Utils.h"

namespace {

constexpr int GREETING_SECONDS = 15;
constexpr int SILENCE_SECONDS = 90;  // the game's heartbeat comes every ten
constexpr int TRANSFER_SECONDS = 300;
constexpr int STEPS_IN_A_TURN = 32;
constexpr std::size_t MAX_HTTP_HEAD = 4096;
constexpr std::string_view END_OF_HEAD = "\r\n\r\n";

// The value of a header line; `name` is in lower case.
std::string HeaderOf(std::string_view head, std::string_view name) {
    for (const std::string_view line : Split(head, '\n'))
        if (ToLower(line).starts_with(name)) return ToLower(Trim(line.substr(name.size())));
    return {};
}

}  // namespace

Peer::Peer(int socket, std::string origin, ssl_ctx_st* tls, Service& service, const ServiceSetting& setting)
    : Socket(socket),
      Session{std::move(origin)},
      m_Service(service),
      m_Setting(setting),
      m_Stream(BIO_new_socket(socket, BIO_CLOSE), BIO_free_all) {
    // The 0 makes this the server's side of TLS. `release` gives the socket's BIO to the chain,
    // which then has one owner that frees both.
    if (tls) m_Stream.reset(BIO_push(BIO_new_ssl(tls, 0), m_Stream.release()));
    // Later deadlines are set only for a whole request or HTTP head, so sending single bytes does
    // not prolong this one.
    AllowSeconds(GREETING_SECONDS);
}

void Peer::AllowSeconds(int seconds) { m_Deadline = std::chrono::steady_clock::now() + std::chrono::seconds(seconds); }

bool Peer::IsOver() const {
    return m_IsOver || (m_IsLeaving && m_Unsent.empty()) || std::chrono::steady_clock::now() > m_Deadline;
}

// With TLS even a read may have to wait until something can be written.
short Peer::WantedEvents() const { return !m_Unsent.empty() || BIO_should_write(m_Stream.get()) ? POLLOUT : POLLIN; }

void Peer::Kick() {
    Session.Account.clear();
    // Appended, since part of an earlier answer may still wait, and replacing it would tear that
    // message.
    m_Unsent += MessageData{.MsgId = NetDefine::MSG_KICKOUT}.Write();
    m_IsLeaving = true;
}

void Peer::Work() {
    try {
        m_IsBusy = true;
        // The limit keeps one busy peer from holding a turn for ever. After a login the loop stops
        // at once and stays stopped until the flag is cleared from outside.
        for (int step = 0; step < STEPS_IN_A_TURN && m_IsBusy && !HasJustLoggedIn; ++step) m_IsBusy = Step();
    } catch (const Refusal&) {
        EndHttp("403 Forbidden");
    } catch (const std::exception& error) {
        Log::Info("{0} is cut off: {1}", Session.Origin, error.what());
        m_IsOver = true;
    }
}

// Nothing more is read while an answer waits, so a peer that does not listen cannot pile answers up.
bool Peer::Step() {
    if (!m_Unsent.empty()) return Flush();
    if (m_IsLeaving) return false;

    // As the length of a frame, these letters would be far too much.
    if (m_Kind == KIND::Unknown && m_Received.size() >= 4)
        m_Kind = m_Received.starts_with("GET ") || m_Received.starts_with("POST") ? KIND::Http : KIND::Game;
    // The order matters: more is read only if what is there makes no whole request. With fewer
    // than four bytes the kind is still unknown, and this just reads on.
    return (m_Kind == KIND::Game && AnswerGame()) || (m_Kind == KIND::Http && AnswerHttp()) || Receive();
}

bool Peer::Flush() {
    // An old entry in OpenSSL's error queue could make a mere wait look like a failure.
    ERR_clear_error();
    const int count = BIO_write(m_Stream.get(), m_Unsent.data(), static_cast<int>(m_Unsent.size()));
    // The socket may take only a part; the rest stays for the next step.
    if (count > 0) m_Unsent.erase(0, count);
    m_IsOver = count <= 0 && !BIO_should_retry(m_Stream.get());
    return count > 0;
}

bool Peer::Receive() {
    char buffer[16384];
    ERR_clear_error();
    const int count = BIO_read(m_Stream.get(), buffer, sizeof buffer);
    if (count > 0) m_Received.append(buffer, count);
    m_IsOver = count <= 0 && !BIO_should_retry(m_Stream.get());
    return count > 0;
}

bool Peer::AnswerGame() {
    // All bytes move over, even those of an unfinished request, which waits there for the rest. If
    // several have come, each step takes one.
    m_Requests.Write(std::exchange(m_Received, {}));
    const std::optional<RequestFrame> request = m_Requests.TakeRequest(m_Setting.VerifyPattern);
    if (!request) return false;

    AllowSeconds(SILENCE_SECONDS);
    if (const std::optional<MessageData> response = m_Service.Respond(Session, *request)) m_Unsent = response->Write();
    // A failed login has emptied the account, so a name here means success.
    HasJustLoggedIn = request->MsgId == NetDefine::MSG_LOGIN && !Session.Account.empty();
    return true;
}

bool Peer::AnswerHttp() {
    if (!m_Upload) return ReadHttpHead();
    if (m_Received.size() < m_Upload->Length) return false;
    m_Service.Maps().FinishUpload(m_Upload->ShortId, std::string_view(m_Received).substr(0, m_Upload->Length));
    EndHttp("200 OK");
    return true;
}

bool Peer::ReadHttpHead() {
    const std::size_t end = m_Received.find(END_OF_HEAD);
    // Without an end `find` gives the largest number, and the size decides. So a head above 4096
    // bytes is refused whether or not it is complete.
    Demand(std::min(end, m_Received.size()) <= MAX_HTTP_HEAD, SERVICE_ERROR::BadRequest);
    if (end == m_Received.npos) return false;

    const std::string head = m_Received.substr(0, end);
    // What follows the head is the start of the body and stays.
    m_Received.erase(0, end + END_OF_HEAD.size());
    const std::vector<std::string_view> words = Split(head, ' ');
    Demand(words.size() >= 3, SERVICE_ERROR::BadRequest);
    const std::string_view path = words[1].substr(0, words[1].find('?'));

    if (words[0] == "GET") {
        EndHttp("200 OK", m_Service.Maps().Download(path));
    } else {
        // A missing or unreadable length becomes -1 and is refused.
        const int length = ParseInt32(HeaderOf(head, "content-length:")).value_or(-1);
        Demand(length >= 0 && std::cmp_less_equal(length, Utils::MAX_PACKED_BYTES), SERVICE_ERROR::BadRequest);
        // This uses up the address, so it comes after the length has been checked.
        m_Upload = {m_Service.Maps().BeginUpload(path), static_cast<std::size_t>(length)};
        // Some clients hold the body back until they get this answer.
        if (HeaderOf(head, "expect:") == "100-continue") m_Unsent = "HTTP/1.1 100 Continue\r\n\r\n";
    }
    AllowSeconds(TRANSFER_SECONDS);
    return true;
}

void Peer::EndHttp(std::string_view status, const std::string& body) {
    m_Unsent = Format(
                   "HTTP/1.1 {0}\r\nContent-Type: application/octet-stream\r\nContent-Length: {1}\r\nConnection: "
                   "close\r\n\r\n",
                   status, body.size()) +
               body;
    // The connection closes once this is sent, as the header announces.
    m_IsLeaving = true;
}

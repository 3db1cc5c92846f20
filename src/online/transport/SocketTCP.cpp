/*
 * Runs one connection on a worker thread and passes data across through two buffers that share
 * m_Mutex. Send appends to m_Unsent and wakes the worker, which writes it out; the worker cuts
 * what it receives into messages and puts them into m_News, which TakeNews empties in one move. An
 * error in the worker ends its loop as an exception, and HasEnded is set last, after any messages
 * already queued.
 */
#include "online/transport/SocketTCP.h"

#include <csignal>
#include <utility>

#include "engine/base/Log.h"
#include "online/ServiceSetting.h"
#include "online/transport/Curl.h"

namespace {

constexpr std::size_t RECV_BUFF_SIZE = 20480;
constexpr std::size_t MAX_NEWS_BYTES = 16 << 20;  // more between two frames is a flood

void RequireOpen(CURLcode result) {
    if (result != CURLE_OK && result != CURLE_AGAIN) throw std::runtime_error(curl_easy_strerror(result));
}

}  // namespace

SocketTCP::SocketTCP(const ServiceSetting& setting) : m_Curl(std::make_unique<Curl>(setting.Url(), setting)) {
    std::signal(SIGPIPE, SIG_IGN);  // TLS may write to a socket that the other side has closed
    m_Curl->Set(CURLOPT_CONNECT_ONLY, 1L);
    m_Thread = std::jthread([this](const std::stop_token& stop) {
        try {
            Run(stop);
        } catch (const std::exception& error) {
            if (!stop.stop_requested()) Log::Info("no connection to the service: {0}", error.what());
        }
        const std::lock_guard lock(m_Mutex);
        m_News.HasEnded = true;
    });
}

// m_Thread is the last member, so it is destroyed first and joined while the curl handle, mutex
// and buffers it uses still exist.
SocketTCP::~SocketTCP() {
    m_Thread.request_stop();
    m_Curl->Wake();
}

void SocketTCP::Send(std::string_view bytes) {
    const std::lock_guard lock(m_Mutex);
    m_Unsent += bytes;
    m_Curl->Wake();
}

SocketTCP::News SocketTCP::TakeNews() {
    const std::lock_guard lock(m_Mutex);
    m_NewsBytes = 0;
    return std::exchange(m_News, {});
}

void SocketTCP::Run(const std::stop_token& stop) {
    RequireOpen(m_Curl->Perform(stop));
    {
        const std::lock_guard lock(m_Mutex);
        m_News.HasConnected = true;
    }
    while (!stop.stop_requested()) {
        Receive();
        // Asks for room to write only while bytes are left over; a socket that could take more
        // would otherwise end each wait at once.
        m_Curl->Wait(!SendWaiting());
    }
    SendWaiting();  // the last words of a game that quits
}

// False if some has to wait for room.
bool SocketTCP::SendWaiting() {
    const std::lock_guard lock(m_Mutex);
    std::size_t sent = 0;
    if (!m_Unsent.empty()) RequireOpen(curl_easy_send(m_Curl->Easy(), m_Unsent.data(), m_Unsent.size(), &sent));
    return m_Unsent.erase(0, sent).empty();
}

void SocketTCP::Receive() {
    char buffer[RECV_BUFF_SIZE];
    // Reads on until CURLE_AGAIN, since TLS may already hold decoded bytes that the socket no
    // longer signals.
    for (std::size_t count = 0;;) {
        const CURLcode result = curl_easy_recv(m_Curl->Easy(), buffer, sizeof buffer, &count);
        if (result == CURLE_AGAIN) return;
        RequireOpen(result);
        if (count == 0) throw std::runtime_error("it has hung up");

        m_RecvQueue.Write({buffer, count});
        const std::lock_guard lock(m_Mutex);
        while (std::optional<MessageData> message = m_RecvQueue.TakeMessage()) {
            m_NewsBytes += sizeof *message + message->Data.size();
            m_News.Messages.push_back(std::move(*message));
        }
        if (m_NewsBytes > MAX_NEWS_BYTES) throw std::runtime_error("it sends more than can be read");
    }
}

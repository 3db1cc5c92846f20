#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "online/transport/Framing.h"

class Curl;
struct ServiceSetting;

// One attempt to reach the service, and the stream that follows, on a thread of its own. The thread calls nobody:
// it leaves its news to be picked up. Destroying the socket closes it.
class SocketTCP {
public:
    // In the order of the members, so a kick is read before the closing that follows it.
    struct News {
        bool HasConnected = false;
        std::vector<MessageData> Messages;
        bool HasEnded = false;
    };

    explicit SocketTCP(const ServiceSetting& setting);
    ~SocketTCP();

    // From any thread.
    void Send(std::string_view bytes);
    News TakeNews();

private:
    void Run(const std::stop_token& stop);
    bool SendWaiting();
    void Receive();

    std::unique_ptr<Curl> m_Curl;
    RecvQueue m_RecvQueue;

    std::mutex m_Mutex;
    std::string m_Unsent;
    News m_News;
    std::size_t m_NewsBytes = 0;

    std::jthread m_Thread;
};

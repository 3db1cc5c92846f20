#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "engine/base/Handle.h"
#include "online/ServiceSetting.h"

class SocketTCP;
struct MessageData;

// The game's end of the connection to the service. It numbers the requests and, once a frame, brings each response to
// its callback; it sends the heartbeat, and connects again after a loss. All callbacks run on the main thread.
// A first attempt that fails is not repeated, and neither is a connection that was kicked: call `Connect` for that.
class Connection : public Owner {
public:
    using PacketCallback = std::function<void(int error, const std::string& payload)>;

    explicit Connection(ServiceSetting setting);
    ~Connection();

    // Nothing while it stands or is being made.
    void Connect();
    bool IsConnected() const { return m_IsConnected; }

    // From any thread. While the connection is being made, the request waits for it. The callback runs once: with the
    // response, or with SERVICE_ERROR::Offline if the connection fails, is lost or falls silent first. False, with
    // nothing sent and nobody called, while there is none.
    bool Send(int msgId, std::optional<std::string> payload, PacketCallback callback = {});

    const ServiceSetting Setting;
    std::function<void()> OnConnected;
    std::function<void()> OnKicked;

private:
    void Update(float dt);
    void PeekMessage();
    void Deliver(const MessageData& message);
    void Drop();

    // Whether requests have waited too long for a sign of the service. `hasSpoken` is one.
    bool IsFrozen(bool hasSpoken);

    bool m_IsReconnectable = false;
    std::chrono::steady_clock::time_point m_SilentSince;
    float m_HeartbeatTime = 0;
    float m_ReconnectTime = 0;

    std::mutex m_Mutex;  // for senders on other threads; the main thread reads without it
    std::unique_ptr<SocketTCP> m_Socket;
    bool m_IsConnected = false;
    int m_SeqId = 1;
    std::map<int, PacketCallback> m_Sessions;
};

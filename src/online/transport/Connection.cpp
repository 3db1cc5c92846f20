#include "online/transport/Connection.h"

#include <limits>
#include <utility>

#include "core/ManagerGlobal.h"
#include "engine/base/Log.h"
#include "online/messages/Messages.h"
#include "online/transport/Curl.h"
#include "online/transport/SocketTCP.h"

namespace {

constexpr float HEARTBEAT_SECONDS = 10;
constexpr float RECONNECT_SECONDS = 2;

bool HasCome(float& waited, float dt, float interval) {
    waited += dt;
    if (waited < interval) return false;
    waited = 0;
    return true;
}

}  // namespace

Connection::Connection(ServiceSetting setting) : Setting(std::move(setting)) {
    ManagerGlobal::Instance().AddUpdate(
        Format("Network {0}", reinterpret_cast<std::uintptr_t>(this)), [this](float dt) { Update(dt); }, this);
}

Connection::~Connection() {
    if (m_IsConnected) Log::Info("on disconnnect");
}

void Connection::Connect() {
    if (m_Socket) return;
    Log::Info("make connect to {0}:{1}", Setting.Address, Setting.Port);
    const std::lock_guard lock(m_Mutex);
    m_Socket = std::make_unique<SocketTCP>(Setting);
}

bool Connection::Send(int msgId, std::optional<std::string> payload, PacketCallback callback) {
    const std::lock_guard lock(m_Mutex);
    if (!m_Socket) {
        Log::Info("connection is not existence");
        return false;
    }
    m_SeqId = m_SeqId % std::numeric_limits<int>::max() + 1;
    if (callback) m_Sessions[m_SeqId] = std::move(callback);
    m_Socket->Send(RequestFrame{msgId, m_SeqId, std::move(payload)}.Write(Setting.VerifyPattern));
    return true;
}

void Connection::Update(float dt) {
    if (m_IsConnected && HasCome(m_HeartbeatTime, dt, HEARTBEAT_SECONDS)) Send(NetDefine::MSG_HB, {});
    if (!m_Socket && m_IsReconnectable && HasCome(m_ReconnectTime, dt, RECONNECT_SECONDS)) Connect();
    if (m_Socket) PeekMessage();
}

void Connection::PeekMessage() {
    const SocketTCP::News news = m_Socket->TakeNews();
    if (news.HasConnected) {
        Log::Info("on connected");
        {
            const std::lock_guard lock(m_Mutex);
            m_IsConnected = m_IsReconnectable = true;
        }
        if (OnConnected) OnConnected();
    }
    const Handle self(this);
    for (const MessageData& message : news.Messages) {
        RunLogged("a message of the service", [&] { Deliver(message); });
        if (!self || !m_IsConnected) return;
    }
    if (news.HasEnded || IsFrozen(news.HasConnected || !news.Messages.empty())) Drop();
}

// Such a service keeps its connections, so the socket never tells.
bool Connection::IsFrozen(bool hasSpoken) {
    const std::lock_guard lock(m_Mutex);
    const auto now = std::chrono::steady_clock::now();
    if (hasSpoken || !m_IsConnected || m_Sessions.empty()) m_SilentSince = now;
    return now - m_SilentSince > std::chrono::seconds(Curl::PATIENCE_SECONDS);
}

void Connection::Deliver(const MessageData& message) {
    if (message.MsgId == NetDefine::MSG_KICKOUT) {
        Log::Info("on kicked");
        m_IsReconnectable = false;
        Drop();
        if (OnKicked) OnKicked();
        return;
    }
    if (message.Sid != 0 && message.Error != 0) Log::Info("network error [{0}]", message.Error);
    std::unique_lock lock(m_Mutex);
    const auto session = m_Sessions.extract(message.Sid);
    lock.unlock();
    if (!session) return;
    session.mapped()(message.Error, message.Data);
}

void Connection::Drop() {
    Log::Info(m_IsConnected ? "on disconnnect" : "connnect error");
    std::unique_lock lock(m_Mutex);
    m_IsConnected = false;
    m_Socket.reset();
    const auto unanswered = std::exchange(m_Sessions, {});
    lock.unlock();
    for (const auto& [sid, callback] : unanswered) callback(SERVICE_ERROR::Offline, {});
}

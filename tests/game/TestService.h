#pragma once

#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <unistd.h>

#include <thread>

#include "engine/Files.h"
#include "engine/base/Format.h"
#include "server/Server.h"

// The real server on a loopback port, with its data in the user folder, whose setting then names it.
class TestService {
public:
    explicit TestService(std::string moreSetting = {}) : m_MoreSetting(std::move(moreSetting)) { Start(); }

    // On the same port and with the same data as before.
    void Start() {
        WriteSetting();
        m_Server.emplace(UserFolder::FullPath("/"), ServiceSetting::OfUser());
        m_Port = m_Server->Port();
        WriteSetting();
        m_Thread = std::jthread([this](const std::stop_token& stop) { m_Server->Run(stop); });
    }

    void Stop() {
        m_Thread = {};
        m_Server.reset();
    }

private:
    void WriteSetting() const {
        REQUIRE(UserFolder::Write(ServiceSetting::FILE_NAME,
                                  Format("address = 127.0.0.1\nport = {0}\n{1}", m_Port, m_MoreSetting)));
    }

    std::string m_MoreSetting;
    int m_Port = 0;
    std::optional<Server> m_Server;
    std::jthread m_Thread;
};

// For playing a peer by hand, on the loopback interface.
struct RawSocket {
    explicit RawSocket(int port = 0) : Address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}} {}
    ~RawSocket() { close(Socket); }
    sockaddr* Place() { return reinterpret_cast<sockaddr*>(&Address); }

    // Answers the port.
    int Listen() {
        REQUIRE(bind(Socket, Place(), Size) == 0);
        REQUIRE(listen(Socket, 1) == 0);
        getsockname(Socket, Place(), &Size);
        return ntohs(Address.sin_port);
    }

    int Socket = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in Address;
    socklen_t Size = sizeof Address;
};

// Runs frames until other threads have brought it about. The limit only ends a test that has failed.
inline bool RunFramesUntil(const auto& runFrame, const auto& isDone) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!isDone() && std::chrono::steady_clock::now() < limit) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        runFrame();
    }
    return isDone();
}

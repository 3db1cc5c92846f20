#pragma once

#include <map>

#include "engine/Scheduler.h"
#include "engine/base/Log.h"
#include "online/messages/Protobuf.h"
#include "online/requests/WebClient.h"
#include "online/transport/Connection.h"

// Requests and their decoded responses over one connection, and the two flows that move map files beside it.
// It knows nothing of screens and local data. Callbacks lapse with it.
class NetworkModel : public Connection {
public:
    // With an error the response is empty.
    template <class Response>
    using Callback = std::function<void(int error, const Response& response)>;

    using Connection::Connection;

    // While there is no connection and none is being made, the callback gets SERVICE_ERROR::Offline at once.
    template <class Req>
    void Ask(const Req& request, Callback<typename Req::Response> callback) {
        Ask(Req::ID, std::is_empty_v<Req> ? std::nullopt : std::optional(Protobuf::Encode(request)),
            std::move(callback));
    }
    void AskForRank(MAP_RANK rank, Callback<MapRankList> callback) {
        Ask(static_cast<int>(rank), {}, std::move(callback));
    }

    // These fill in the digests: give them the password as it was typed, and the device code.
    void SendRegisterAccount(RegisterAccountReq request, Callback<RegisterAccountResp> callback);
    void SendLogin(LoginAccountReq request, Callback<LoginAccountResp> callback);
    void SendBindDevice(const std::string& account, const std::string& deviceId, Callback<BindDeviceResp> callback);
    void SendUnBindDevice(const std::string& account, const std::string& deviceId, Callback<EmptyResp> callback);

    // No error means that the service has the map; the error 0 that the file did not get there.
    void UploadMap(const UploadMapStartReq& map, const std::string& account, std::string bytes,
                   std::function<void(std::optional<int> error)> callback);
    // The bytes are whatever somebody has uploaded. Without them, the error 0 means that the transfer has failed.
    void DownloadMap(int64_t mapId, std::function<void(int error, const std::optional<std::string>& bytes)> callback);

    // A login ends with the connection, and the game renews it soon after. Meanwhile this stays true, and requests that
    // need it wait.
    bool IsLogin = false;
    bool IsBind = false;

private:
    static constexpr float ASK_AGAIN_SECONDS = 0.5f;

    template <class Response>
    void Ask(int msgId, std::optional<std::string> payload, Callback<Response> callback) {
        const auto decode = [=, this](int error, const std::string& bytes) {
            if (error == SERVICE_ERROR::NotLoggedIn && IsLogin) {
                const auto askAgain = [=, this] { Ask(msgId, payload, callback); };
                return Scheduler::Instance().AwaitForSeconds(*this, ASK_AGAIN_SECONDS, askAgain);
            }
            Response response;
            // Where nothing is to be read, a service may put what it likes.
            if (!std::is_empty_v<Response> && error == 0 &&
                !RunLogged("reading a response", [&] { response = Protobuf::Decode<Response>(bytes); }))
                error = SERVICE_ERROR::Internal;
            callback(error, response);
        };
        if (!Send(msgId, std::move(payload), decode)) callback(SERVICE_ERROR::Offline, {});
    }

    std::string ProveDevice(const std::string& deviceId) const;

    WebClient m_WebClient{Setting};
    std::map<int64_t, std::string> m_MapDownloadUrl;
};

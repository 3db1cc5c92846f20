#include "online/requests/NetworkModel.h"

#include "engine/base/Format.h"
#include "online/Utils.h"

std::string NetworkModel::ProveDevice(const std::string& deviceId) const {
    return Utils::Md5(Format(Setting.DevicePattern, deviceId));
}

void NetworkModel::SendRegisterAccount(RegisterAccountReq request, Callback<RegisterAccountResp> callback) {
    request.DeviceIDVerify = ProveDevice(request.DeviceID);
    Ask(request, [callback = std::move(callback)](int error, const RegisterAccountResp& response) {
        if (error == 0) Log::Info("帐号注册成功");
        callback(error, response);
    });
}

void NetworkModel::SendLogin(LoginAccountReq request, Callback<LoginAccountResp> callback) {
    Ask(TryLoginAccountReq{.AccountName = request.AccountName},
        [=, this](int error, const TryLoginAccountResp& response) mutable {
            if (error != 0) return callback(error, {});
            request.Password = Utils::Md5(Format(Setting.LoginPattern, response.loginCode, request.Password));
            Ask(request, callback);
        });
}

void NetworkModel::SendBindDevice(const std::string& account, const std::string& deviceId,
                                  Callback<BindDeviceResp> callback) {
    Log::Info("MSG_BINDDEVICE");
    Ask(BindDeviceReq{.AccountName = account, .DeviceIDVerify = ProveDevice(deviceId)}, std::move(callback));
}

void NetworkModel::SendUnBindDevice(const std::string& account, const std::string& deviceId,
                                    Callback<EmptyResp> callback) {
    Log::Info("MSG_UNBINDDEVICE");
    Ask(UnBindDeviceReq{.AccountName = account, .DeviceIDVerify = ProveDevice(deviceId)}, std::move(callback));
}

void NetworkModel::UploadMap(const UploadMapStartReq& map, const std::string& account, std::string bytes,
                             std::function<void(std::optional<int>)> callback) {
    const int64_t mapId = map.mapID;
    const auto confirm = [=, this](bool isUploaded) {
        if (!isUploaded) return callback(0);
        Ask(UploadMapEndReq{.mapID = mapId}, [callback](int error, EmptyResp) {
            if (error == 0) Log::Info("上传成功");
            callback(error != 0 ? std::optional(error) : std::nullopt);
        });
    };
    Ask(map, [=, this, bytes = std::move(bytes)](int error, const UploadMapStartResp& response) {
        if (error != 0) return callback(error);
        const std::string url = Format("{0}?mapid={1}&ac={2}", response.Url, mapId, WebClient::Escape(account));
        m_WebClient.UploadData(url, bytes, confirm);
    });
}

void NetworkModel::DownloadMap(int64_t mapId, std::function<void(int, const std::optional<std::string>&)> callback) {
    // An address that was good before may be used up by now.
    if (const auto known = m_MapDownloadUrl.find(mapId); known != m_MapDownloadUrl.end()) {
        const std::string url = known->second;
        return m_WebClient.DownloadData(url, [=, this](const auto& bytes) {
            if (bytes) return callback(0, bytes);
            m_MapDownloadUrl.erase(mapId);
            DownloadMap(mapId, callback);
        });
    }
    Ask(DownloadReq{.mapID = mapId}, [=, this](int error, const DownloadResp& response) {
        if (error != 0) return callback(error, {});
        m_MapDownloadUrl[mapId] = response.Url;
        m_WebClient.DownloadData(response.Url, std::bind_front(callback, 0));
    });
}

#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"
#include "online/messages/Messages.h"

class NetworkModel;

// What is to happen with a reply, unless its owner has gone by then.
template <class... Values>
struct Reply {
    void operator()(const Values&... values) const {
        if (Action && !Holder.HasLapsed()) Action(values...);
    }

    OwnerHandle Holder;
    std::function<void(const Values&...)> Action;
};

// The game's one door to the online service. It keeps the connection, the login and the stored account. It shows
// every failure as a tip, and gives no reply then unless that has a `bool` for it. Main thread only.
class ManagerNet : public BaseSingleton<ManagerNet> {
public:
    ManagerNet();
    ~ManagerNet();

    // Connects to the service that the player's setting names, if any, and logs in with the stored account.
    void MakeConnect();
    void Close();
    // Tries again if the connection has given up, after a failed start or a kick. Every request does that too.
    void Reconnect();

    bool HasService() const { return m_Model != nullptr; }
    bool HasPlayTimeRules() const;
    bool IsLogin() const;
    bool IsBind() const;
    static std::string Account();
    // False, with a tip that says why, if the player cannot use the service now.
    bool RequireService() const;
    bool RequireLogin() const;

    // ---- The account. All that follows needs `HasService`. ----

    void Register(const std::string& account, const std::string& password, Reply<> reply);
    void Login(const std::string& account, const std::string& password) { Login(account, password, true); }
    // The stored account logs in again at the next start of the game.
    void Logout();
    void BindDevice(Reply<> reply);
    void UnBindDevice(Reply<> reply);
    void SendVerifyPersonName(const std::string& name, const std::string& idNumber, Reply<CheckAddictionResp> reply);
    void SendQueryNameVerifyResult(Reply<CheckAddictionResp> reply);
    void SendLogoutEvent();

    // ---- Shared maps ----

    void UploadMap(const std::string& name, const std::string& description, std::string bytes, Reply<bool> reply);
    // Into the folder of downloaded maps, if it is a map that can be played.
    void DownloadMap(const QueryMapResp& map, Reply<bool> reply);
    void GiveScoreMap(int64_t mapId, int stars, const std::string& comment, Reply<> reply);
    void DeleteMap(int64_t mapId, Reply<> reply);
    void SearchMap(int shortId, Reply<QueryMapResp> reply);
    void QueryMap(int64_t mapId, Reply<QueryMapResp> reply);
    void QueryMyMaps(Reply<MapRankList> reply);
    void GetRank(MAP_RANK rank, Reply<MapRankList> reply);

    // The service has no real-name check of the account; the popup that asks for one clears it.
    bool NeedAddition = false;

private:
    NetworkModel& Reach();
    void AutoLogin();
    void Login(const std::string& account, const std::string& password, bool isAsked);
    void StoreAccount(const std::string& account, const std::string& password);
    void KeepSecret(const std::string& account, std::string_view kind, const std::optional<std::string>& value);

    std::unique_ptr<NetworkModel> m_Model;
    bool m_NeedAutoLogin = true;
    bool m_HasToldOfKeyring = false;
};

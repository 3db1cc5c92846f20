#include "online/ManagerNet.h"

#include <algorithm>

#include "core/ConfigGame.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/Scheduler.h"
#include "engine/SecureStore.h"
#include "engine/base/Log.h"
#include "online/DownloadedMap.h"
#include "online/Identity.h"
#include "online/ManagerAntiAddiction.h"
#include "online/Utils.h"
#include "online/requests/NetworkModel.h"

namespace {

constexpr float AUTO_LOGIN_DELAY = 1;
constexpr const char* SERVICE_PLATFORM = "android";  // follows the edition
static_assert(ConfigGame::VERSION == GAME_VERSION::ANDROID_TEST);

// Tips all stand in one place, and this one says more than what is there.
void ShowOnlyTip(const std::string& text) {
    ManagerUI::Instance().RemoveTips();
    ManagerUI::Instance().StartTips(text);
}

void ShowServiceTip(std::string_view key) { ShowOnlyTip(Word(key)); }

// In a text of the table, brackets would include another one.
void ShowNetworkError(int code) { ShowOnlyTip(Word("UI_WORD_ONLINE_ERROR", Format("[{0}]", code))); }

// A service may give any number.
void DisplayError(int code) {
    const std::string key = Format("UI_ERROR_{0}", code);
    ConfigWord::Instance().CheckWord(key) ? ShowServiceTip(key) : ShowNetworkError(code);
}

// The handler of a response: a tip for an error, and `action` for all else.
auto UnlessError(auto action) {
    return [action](int error, const auto& response) {
        if (error != 0) return DisplayError(error);
        action(response);
    };
}

}  // namespace

ManagerNet::ManagerNet() = default;
ManagerNet::~ManagerNet() = default;

void ManagerNet::MakeConnect() {
    Close();
    ServiceSetting setting = ServiceSetting::OfUser();
    if (setting.Address.empty()) return;

    m_Model = std::make_unique<NetworkModel>(std::move(setting));
    m_Model->OnConnected = [this] {
        if (m_NeedAutoLogin) Scheduler::Instance().AwaitForSeconds(*m_Model, AUTO_LOGIN_DELAY, [this] { AutoLogin(); });
    };
    m_Model->OnKicked = [this] {
        // Two devices that log in by themselves would throw each other out in turns.
        m_Model->IsLogin = m_NeedAutoLogin = false;
        ShowServiceTip("UI_WORD_ONLINE_KICKED");
    };
    m_Model->Connect();
}

void ManagerNet::Close() {
    m_Model.reset();
    m_NeedAutoLogin = true;
    NeedAddition = false;
}

bool ManagerNet::HasPlayTimeRules() const { return HasService() && ConfigGame::NeedAddition(); }

bool ManagerNet::IsLogin() const { return m_Model && m_Model->IsLogin; }

bool ManagerNet::IsBind() const { return m_Model && m_Model->IsBind; }

std::string ManagerNet::Account() { return ManagerLocalData::Instance().GetLocalSetting().Account.value_or(""); }

bool ManagerNet::RequireService() const {
    if (!HasService()) ShowServiceTip("UI_WORD_ONLINE_NO_SERVICE");
    return HasService();
}

bool ManagerNet::RequireLogin() const {
    if (RequireService() && !IsLogin()) ShowServiceTip("UI_WORD_LOGIN_NOLOGIN");
    return IsLogin();
}

void ManagerNet::Reconnect() {
    if (m_Model) m_Model->Connect();
}

NetworkModel& ManagerNet::Reach() {
    Reconnect();
    return *m_Model;
}

void ManagerNet::KeepSecret(const std::string& account, std::string_view kind,
                            const std::optional<std::string>& value) {
    const bool isKept = SecureStore::Instance().Set(account, m_Model->Setting.SecretName(kind), value);
    if (!isKept && !std::exchange(m_HasToldOfKeyring, true)) ShowServiceTip("UI_WORD_ONLINE_NO_KEYRING");
}

void ManagerNet::StoreAccount(const std::string& account, const std::string& password) {
    KeepSecret(account, "Password", password);
    LocalSetting setting = ManagerLocalData::Instance().GetLocalSetting();
    setting.Account = account;
    ManagerLocalData::Instance().SetLocalSetting(setting);
}

void ManagerNet::AutoLogin() {
    const std::string account = Account();
    if (account.empty() || !m_Model->IsConnected()) return;  // the next connection brings the next try
    if (const auto password = SecureStore::Instance().Get(account, m_Model->Setting.SecretName("Password")))
        Login(account, *password, false);
}

void ManagerNet::Register(const std::string& account, const std::string& password, Reply<> reply) {
    const RegisterAccountReq request{
        {}, account, password, SERVICE_PLATFORM, ConfigGame::VERSION_CODE, ConfigPurchase::GetMyId()};
    Reach().SendRegisterAccount(request, UnlessError([=, this](const RegisterAccountResp& response) {
                                    m_Model->IsLogin = false;  // the account stored before may have logged in meanwhile
                                    StoreAccount(account, password);
                                    KeepSecret(account, "DeviceToken", response.DeviceToken);
                                    reply();
                                }));
}

void ManagerNet::Login(const std::string& account, const std::string& password, bool isAsked) {
    const std::string device = ConfigPurchase::GetMyId();
    const LoginAccountReq request{{}, ConfigGame::VERSION_CODE, account, SERVICE_PLATFORM, device, password};
    Reach().SendLogin(request, [=, this](int error, const LoginAccountResp& response) {
        // The game goes on trying by itself, and would say so every time.
        if (error == SERVICE_ERROR::Offline && !isAsked) return;
        m_Model->IsLogin = error == 0;
        if (error != 0) return DisplayError(error);

        m_Model->IsBind = std::ranges::count(response.deviceLists, device) > 0;
        StoreAccount(account, password);
        m_NeedAutoLogin = true;
        NeedAddition = HasPlayTimeRules() && response.addictionStatus != ADDICTION_STATUS::Verified;
        if (HasPlayTimeRules() && !NeedAddition) ManagerAntiAddiction::Instance().SetAge(response.Age);
    });
}

void ManagerNet::Logout() {
    MakeConnect();
    m_NeedAutoLogin = false;
}

void ManagerNet::BindDevice(Reply<> reply) {
    Reach().SendBindDevice(Account(), ConfigPurchase::GetMyId(), UnlessError([=, this](const BindDeviceResp& response) {
                               ShowServiceTip("UI_WORD_ACCOUNT_BOUND");
                               KeepSecret(Account(), "DeviceToken", response.DeviceToken);
                               m_Model->IsBind = true;
                               reply();
                           }));
}

void ManagerNet::UnBindDevice(Reply<> reply) {
    Reach().SendUnBindDevice(Account(), ConfigPurchase::GetMyId(), UnlessError([=, this](EmptyResp) {
                                 ShowServiceTip("UI_WORD_ACCOUNT_UNBOUND");
                                 KeepSecret(Account(), "DeviceToken", {});
                                 m_Model->IsBind = false;
                                 reply();
                             }));
}

void ManagerNet::SendVerifyPersonName(const std::string& name, const std::string& idNumber,
                                      Reply<CheckAddictionResp> reply) {
    Reach().Ask(CheckAddictionReq{{}, name, idNumber}, UnlessError(reply));
}

void ManagerNet::SendQueryNameVerifyResult(Reply<CheckAddictionResp> reply) {
    Reach().Ask(QueryAddictionReq{}, UnlessError(reply));
}

void ManagerNet::SendLogoutEvent() { m_Model->Send(NetDefine::MSG_ADDICTIONLOGOUT, {}); }

void ManagerNet::UploadMap(const std::string& name, const std::string& description, std::string bytes,
                           Reply<bool> reply) {
    const UploadMapStartReq map{
        {}, Utils::GuidToLongID(), name, Utils::FirstLetters(description, ServiceLimits::MAX_DESCRIPTION)};
    Reach().UploadMap(map, Account(), std::move(bytes), [reply](std::optional<int> error) {
        reply(!error);
        if (error) DisplayError(*error);
    });
}

void ManagerNet::DownloadMap(const QueryMapResp& map, Reply<bool> reply) {
    Reach().DownloadMap(map.mapID, [map, reply](int error, const std::optional<std::string>& bytes) {
        reply(bytes && DownloadedMap::Store(map.mapName, map.showID, *bytes));
        if (error == SERVICE_ERROR::Offline) return DisplayError(error);
        if (error != 0) ShowNetworkError(error);
    });
}

void ManagerNet::GiveScoreMap(int64_t mapId, int stars, const std::string& comment, Reply<> reply) {
    Log::Info("{0}|{1}|{2}", mapId, stars, comment);
    Reach().Ask(GiveScoreReq{{}, mapId, stars, comment}, UnlessError([reply](GiveScoreResp) { reply(); }));
}

void ManagerNet::DeleteMap(int64_t mapId, Reply<> reply) {
    Reach().Ask(MapDeleteReq{{}, mapId}, [reply](int error, EmptyResp) {
        if (error == 0) return reply();
        if (error == SERVICE_ERROR::Offline) return DisplayError(error);
        ShowServiceTip(Format("ERROR:{0}", error));
    });
}

void ManagerNet::SearchMap(int shortId, Reply<QueryMapResp> reply) {
    Reach().Ask(FindMapReq{{}, shortId}, UnlessError([=, this](FindMapResp found) { QueryMap(found.mapID, reply); }));
}

void ManagerNet::QueryMap(int64_t mapId, Reply<QueryMapResp> reply) {
    Reach().Ask(QueryMapReq{{}, mapId}, UnlessError(reply));
}

void ManagerNet::QueryMyMaps(Reply<MapRankList> reply) {
    Reach().Ask(QueryOwnMapsReq{}, UnlessError([reply](const QueryOwnMapsResp& own) {
                    MapRankList list;
                    for (const QueryMapResp& map : own.Maps)
                        list.Ranks.push_back({map.mapID, map.mapName, map.mapDesc, map.mapCreator, map.downloadCount,
                                              map.Score, map.showID});
                    reply(list);
                }));
}

void ManagerNet::GetRank(MAP_RANK rank, Reply<MapRankList> reply) { Reach().AskForRank(rank, UnlessError(reply)); }

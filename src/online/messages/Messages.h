#pragma once

#include <cstdint>
#include <string>
#include <tuple>
#include <vector>

// What the game and the service say to each other. A request names its message id and its response; one without
// fields travels without a payload.

// The fields of a Protocol Buffers message, numbered from 1 in this order.
#define PB_FIELDS(...)                              \
    auto Fields() { return std::tie(__VA_ARGS__); } \
    auto Fields() const { return std::tie(__VA_ARGS__); }

struct NetDefine {
    enum {
        MSG_HB = 100,
        MSG_TEST,
        MSG_KICKOUT,
        MSG_REGISTER,
        MSG_TRYLOGIN,
        MSG_LOGIN,
        MSG_BINDDEVICE,
        MSG_UNBINDDEVICE,
        MSG_CHECKADDICTION,
        MSG_QUERYADDICTION,
        MSG_QUERYONLINETIME,
        MSG_ADDICTIONLOGIN,
        MSG_ADDICTIONLOGOUT,
        MSG_MAPUPLOADSTART = 117,
        MSG_MAPUPLOADEND,
        MSG_MAPGIVESOCRE,
        MSG_MAPGIVECOMMENT,
        MSG_MAPDOWNLOAD,
        MSG_MAPDELETE,
        MSG_MAPDETAILQUERY,
        MSG_MAPFIND,
        MSG_MAPQUERYOWNLIST,
        MSG_MAPQUERYGIVESCORE,
        MSG_GETSCORERANK = 133,
        MSG_GETSCOREWEEKLYRANK,
        MSG_GETDOWNLOADRANK,
        MSG_GETDOWNLOADWEEKLYRANK,
        MSG_GETLATESTRANK,
    };
};

// The player reads the text "UI_ERROR_<code>". Any other number may arrive too.
struct SERVICE_ERROR {
    enum {
        Offline = 1,  // the game's own: no response will come
        BadRequest,
        NotLoggedIn,
        BadAccountName,
        BadPassword,
        AccountTaken,
        WrongLogin,
        OtherDevice,
        TooManyAttempts,
        NoSuchMap,
        NotYourMap,
        TooManyMaps,
        Internal,
    };
};

// Of a real-name check. Any other number means that it failed.
struct ADDICTION_STATUS {
    enum { Failed, Verified, Pending };
};

// Longer texts are refused or cut by the service, in letters.
struct ServiceLimits {
    static constexpr std::size_t MIN_CREDENTIAL = 6;
    static constexpr std::size_t MAX_ACCOUNT = 24;
    static constexpr std::size_t MAX_PASSWORD = 128;
    static constexpr std::size_t MAX_MAP_NAME = 48;
    static constexpr std::size_t MAX_DESCRIPTION = 2000;
    static constexpr std::size_t MAX_COMMENT = 120;
    static constexpr int STARS = 5;
    static constexpr int SCORE_OF_A_STAR = 100;
};

template <int Id, class Reply>
struct Request {
    static constexpr int ID = Id;
    using Response = Reply;
    PB_FIELDS()
};

struct EmptyResp {
    PB_FIELDS()
};

// ---- The connection ----

struct TestResp {
    int Id = 0;
    PB_FIELDS(Id)
};

struct TestReq : Request<NetDefine::MSG_TEST, TestResp> {
    int Id = 0;
    PB_FIELDS(Id)
};

struct KickNotify {
    int Reason = 0;
    PB_FIELDS(Reason)
};

// ---- Accounts ----

struct RegisterAccountResp {
    std::string Password;  // made up by the service if the request had none
    std::string DeviceToken;
    PB_FIELDS(Password, DeviceToken)
};

struct RegisterAccountReq : Request<NetDefine::MSG_REGISTER, RegisterAccountResp> {
    std::string AccountName, Password, Platform, Version, DeviceID, DeviceIDVerify;
    PB_FIELDS(AccountName, Password, Platform, Version, DeviceID, DeviceIDVerify)
};

struct TryLoginAccountResp {
    std::string loginCode;
    PB_FIELDS(loginCode)
};

struct TryLoginAccountReq : Request<NetDefine::MSG_TRYLOGIN, TryLoginAccountResp> {
    std::string AccountName;
    PB_FIELDS(AccountName)
};

struct LoginAccountResp {
    int Time = 0, noviceFlag = 0, addictionStatus = 0, Age = 0, Gender = 0;
    std::vector<std::string> deviceLists;  // the bound ones
    PB_FIELDS(Time, noviceFlag, std::ignore, std::ignore, addictionStatus, Age, Gender, deviceLists)
};

struct LoginAccountReq : Request<NetDefine::MSG_LOGIN, LoginAccountResp> {
    std::string Version, AccountName, Platform, DeviceID;
    std::string Password;  // a digest of it and the login code
    PB_FIELDS(Version, AccountName, Platform, DeviceID, Password)
};

struct BindDeviceResp {
    std::string DeviceToken;
    PB_FIELDS(DeviceToken)
};

struct BindDeviceReq : Request<NetDefine::MSG_BINDDEVICE, BindDeviceResp> {
    std::string AccountName, DeviceIDVerify;
    PB_FIELDS(AccountName, DeviceIDVerify)
};

struct UnBindDeviceReq : Request<NetDefine::MSG_UNBINDDEVICE, EmptyResp> {
    std::string AccountName, DeviceIDVerify, DeviceToken;
    PB_FIELDS(AccountName, DeviceIDVerify, DeviceToken)
};

// ---- Real names and play time ----

struct CheckAddictionResp {
    int Status = 0, Age = 0, Gender = 0;
    PB_FIELDS(Status, Age, Gender)
};

struct CheckAddictionReq : Request<NetDefine::MSG_CHECKADDICTION, CheckAddictionResp> {
    std::string Name, idNum;
    PB_FIELDS(Name, idNum)
};

struct QueryOnlineTimeResp {
    int Time = 0;  // seconds since the login
    PB_FIELDS(Time)
};

using QueryAddictionReq = Request<NetDefine::MSG_QUERYADDICTION, CheckAddictionResp>;
using QueryOnlineTimeReq = Request<NetDefine::MSG_QUERYONLINETIME, QueryOnlineTimeResp>;

// ---- Maps. Their scores are hundredths of a star; a player gives whole stars. ----

template <int Id, class Reply>
struct MapRequest : Request<Id, Reply> {
    int64_t mapID = 0;
    PB_FIELDS(mapID)
};

struct UserAttri {
    int Type = 0, Value = 0;
    PB_FIELDS(Type, Value)
};

struct UserComment {
    std::string User, Comment;
    int Score = 0;
    PB_FIELDS(User, Comment, Score)
};

struct UploadMapStartResp {
    int64_t mapID = 0;
    std::string Url;
    PB_FIELDS(mapID, Url)
};

struct UploadMapStartReq : Request<NetDefine::MSG_MAPUPLOADSTART, UploadMapStartResp> {
    int64_t mapID = 0;
    std::string mapName, mapDesc;
    std::vector<UserAttri> Attres;
    PB_FIELDS(mapID, mapName, mapDesc, Attres)
};

struct GiveScoreResp {
    int Score = 0;
    PB_FIELDS(Score)
};

struct GiveScoreReq : Request<NetDefine::MSG_MAPGIVESOCRE, GiveScoreResp> {
    int64_t mapID = 0;
    int Score = 0;
    std::string Comment;
    PB_FIELDS(mapID, Score, Comment)
};

struct GiveCommentReq : Request<NetDefine::MSG_MAPGIVECOMMENT, EmptyResp> {
    int64_t mapID = 0;
    std::string Comment;
    PB_FIELDS(mapID, Comment)
};

struct DownloadResp {
    std::string Url;
    PB_FIELDS(Url)
};

struct QueryMapResp {
    int64_t mapID = 0;
    std::string mapName, mapDesc, mapCreator;
    int Score = 0, downloadCount = 0;
    int showID = 0;  // the short number that players see and search for
    std::vector<UserComment> Comments;
    std::vector<UserAttri> Attres;
    PB_FIELDS(mapID, mapName, mapDesc, mapCreator, Score, downloadCount, showID, Comments, Attres)
};

struct FindMapResp {
    int64_t mapID = 0;
    PB_FIELDS(mapID)
};

struct FindMapReq : Request<NetDefine::MSG_MAPFIND, FindMapResp> {
    int showID = 0;
    PB_FIELDS(showID)
};

struct QueryOwnMapsResp {
    std::vector<QueryMapResp> Maps;
    PB_FIELDS(Maps)
};

struct MapRankInfo {
    int64_t mapID = 0;
    std::string Name, Desc, Creator;
    int downloadCount = 0, Score = 0, showID = 0;
    PB_FIELDS(mapID, Name, Desc, Creator, downloadCount, Score, showID)
};

struct MapRankList {
    std::vector<MapRankInfo> Ranks;
    PB_FIELDS(Ranks)
};

using UploadMapEndReq = MapRequest<NetDefine::MSG_MAPUPLOADEND, EmptyResp>;
using DownloadReq = MapRequest<NetDefine::MSG_MAPDOWNLOAD, DownloadResp>;
using MapDeleteReq = MapRequest<NetDefine::MSG_MAPDELETE, EmptyResp>;
using QueryMapReq = MapRequest<NetDefine::MSG_MAPDETAILQUERY, QueryMapResp>;
using QueryGiveScoreReq = MapRequest<NetDefine::MSG_MAPQUERYGIVESCORE, GiveScoreResp>;
using QueryOwnMapsReq = Request<NetDefine::MSG_MAPQUERYOWNLIST, QueryOwnMapsResp>;

// Each is asked for by its message id alone, and answered with a `MapRankList`.
enum class MAP_RANK { Score = NetDefine::MSG_GETSCORERANK, ScoreWeekly, Download, DownloadWeekly, Latest };

#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What the game and the service say to each other. A request names its message id and its response; one without
// fields travels without a payload. The numbers below are the protocol: none is changed or used again.

// The fields of a Protocol Buffers message, each after its number: PB_FIELDS(1, mapID, 2, Url).
#define PB_FIELDS(...)                                             \
    void WithFields(const auto& visitor) { visitor(__VA_ARGS__); } \
    void WithFields(const auto& visitor) const { visitor(__VA_ARGS__); }

struct NetDefine {
    enum {
        MSG_HB = 100,
        MSG_TEST = 101,
        MSG_KICKOUT = 102,
        MSG_REGISTER = 103,
        MSG_TRYLOGIN = 104,
        MSG_LOGIN = 105,
        MSG_BINDDEVICE = 106,
        MSG_UNBINDDEVICE = 107,
        MSG_CHECKADDICTION = 108,
        MSG_QUERYADDICTION = 109,
        MSG_QUERYONLINETIME = 110,
        MSG_ADDICTIONLOGIN = 111,
        MSG_ADDICTIONLOGOUT = 112,
        MSG_MAPUPLOADSTART = 117,
        MSG_MAPUPLOADEND = 118,
        MSG_MAPGIVESOCRE = 119,
        MSG_MAPGIVECOMMENT = 120,
        MSG_MAPDOWNLOAD = 121,
        MSG_MAPDELETE = 122,
        MSG_MAPDETAILQUERY = 123,
        MSG_MAPFIND = 124,
        MSG_MAPQUERYOWNLIST = 125,
        MSG_MAPQUERYGIVESCORE = 126,
        MSG_GETSCORERANK = 133,
        MSG_GETSCOREWEEKLYRANK = 134,
        MSG_GETDOWNLOADRANK = 135,
        MSG_GETDOWNLOADWEEKLYRANK = 136,
        MSG_GETLATESTRANK = 137,
    };
};

// The player reads the text "UI_ERROR_<code>". Any other number may arrive too.
struct SERVICE_ERROR {
    enum {
        Offline = 1,  // the game's own: no response will come
        BadRequest = 2,
        NotLoggedIn = 3,
        BadAccountName = 4,
        BadPassword = 5,
        AccountTaken = 6,
        WrongLogin = 7,
        OtherDevice = 8,
        TooManyAttempts = 9,
        NoSuchMap = 10,
        NotYourMap = 11,
        TooManyMaps = 12,
        Internal = 13,
    };
};

// Of a real-name check. Any other number means that it failed.
struct ADDICTION_STATUS {
    enum { Failed = 0, Verified = 1, Pending = 2 };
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
    PB_FIELDS(1, Id)
};

struct TestReq : Request<NetDefine::MSG_TEST, TestResp> {
    int Id = 0;
    PB_FIELDS(1, Id)
};

struct KickNotify {
    int Reason = 0;
    PB_FIELDS(1, Reason)
};

// ---- Accounts ----

struct RegisterAccountResp {
    std::string Password;  // made up by the service if the request had none
    std::string DeviceToken;
    PB_FIELDS(1, Password, 2, DeviceToken)
};

struct RegisterAccountReq : Request<NetDefine::MSG_REGISTER, RegisterAccountResp> {
    std::string AccountName, Password, Platform, Version, DeviceID, DeviceIDVerify;
    PB_FIELDS(1, AccountName, 2, Password, 3, Platform, 4, Version, 5, DeviceID, 6, DeviceIDVerify)
};

struct TryLoginAccountResp {
    std::string loginCode;
    PB_FIELDS(1, loginCode)
};

struct TryLoginAccountReq : Request<NetDefine::MSG_TRYLOGIN, TryLoginAccountResp> {
    std::string AccountName;
    PB_FIELDS(1, AccountName)
};

struct LoginAccountResp {
    int Time = 0, noviceFlag = 0, addictionStatus = 0, Age = 0, Gender = 0;
    std::vector<std::string> deviceLists;  // the bound ones
    PB_FIELDS(1, Time, 2, noviceFlag, 5, addictionStatus, 6, Age, 7, Gender, 8, deviceLists)
};

struct LoginAccountReq : Request<NetDefine::MSG_LOGIN, LoginAccountResp> {
    std::string Version, AccountName, Platform, DeviceID;
    std::string Password;  // a digest of it and the login code
    PB_FIELDS(1, Version, 2, AccountName, 3, Platform, 4, DeviceID, 5, Password)
};

struct BindDeviceResp {
    std::string DeviceToken;
    PB_FIELDS(1, DeviceToken)
};

struct BindDeviceReq : Request<NetDefine::MSG_BINDDEVICE, BindDeviceResp> {
    std::string AccountName, DeviceIDVerify;
    PB_FIELDS(1, AccountName, 2, DeviceIDVerify)
};

struct UnBindDeviceReq : Request<NetDefine::MSG_UNBINDDEVICE, EmptyResp> {
    std::string AccountName, DeviceIDVerify, DeviceToken;
    PB_FIELDS(1, AccountName, 2, DeviceIDVerify, 3, DeviceToken)
};

// ---- Real names and play time ----

struct CheckAddictionResp {
    int Status = 0, Age = 0, Gender = 0;
    PB_FIELDS(1, Status, 2, Age, 3, Gender)
};

struct CheckAddictionReq : Request<NetDefine::MSG_CHECKADDICTION, CheckAddictionResp> {
    std::string Name, idNum;
    PB_FIELDS(1, Name, 2, idNum)
};

struct QueryOnlineTimeResp {
    int Time = 0;  // seconds since the login
    PB_FIELDS(1, Time)
};

using QueryAddictionReq = Request<NetDefine::MSG_QUERYADDICTION, CheckAddictionResp>;
using QueryOnlineTimeReq = Request<NetDefine::MSG_QUERYONLINETIME, QueryOnlineTimeResp>;

// ---- Maps. Their scores are hundredths of a star; a player gives whole stars. ----

template <int Id, class Reply>
struct MapRequest : Request<Id, Reply> {
    int64_t mapID = 0;
    PB_FIELDS(1, mapID)
};

struct UserAttri {
    int Type = 0, Value = 0;
    PB_FIELDS(1, Type, 2, Value)
};

struct UserComment {
    std::string User, Comment;
    int Score = 0;
    PB_FIELDS(1, User, 2, Comment, 3, Score)
};

struct UploadMapStartResp {
    int64_t mapID = 0;
    std::string Url;
    PB_FIELDS(1, mapID, 2, Url)
};

struct UploadMapStartReq : Request<NetDefine::MSG_MAPUPLOADSTART, UploadMapStartResp> {
    int64_t mapID = 0;
    std::string mapName, mapDesc;
    std::vector<UserAttri> Attres;
    PB_FIELDS(1, mapID, 2, mapName, 3, mapDesc, 4, Attres)
};

struct GiveScoreResp {
    int Score = 0;
    PB_FIELDS(1, Score)
};

struct GiveScoreReq : Request<NetDefine::MSG_MAPGIVESOCRE, GiveScoreResp> {
    int64_t mapID = 0;
    int Score = 0;
    std::string Comment;
    PB_FIELDS(1, mapID, 2, Score, 3, Comment)
};

struct GiveCommentReq : Request<NetDefine::MSG_MAPGIVECOMMENT, EmptyResp> {
    int64_t mapID = 0;
    std::string Comment;
    PB_FIELDS(1, mapID, 2, Comment)
};

struct DownloadResp {
    std::string Url;
    PB_FIELDS(1, Url)
};

struct QueryMapResp {
    int64_t mapID = 0;
    std::string mapName, mapDesc, mapCreator;
    int Score = 0, downloadCount = 0;
    int showID = 0;  // the short number that players see and search for
    std::vector<UserComment> Comments;
    std::vector<UserAttri> Attres;
    PB_FIELDS(1, mapID, 2, mapName, 3, mapDesc, 4, mapCreator, 5, Score, 6, downloadCount, 7, showID, 8, Comments, 9,
              Attres)
};

struct FindMapResp {
    int64_t mapID = 0;
    PB_FIELDS(1, mapID)
};

struct FindMapReq : Request<NetDefine::MSG_MAPFIND, FindMapResp> {
    int showID = 0;
    PB_FIELDS(1, showID)
};

struct QueryOwnMapsResp {
    std::vector<QueryMapResp> Maps;
    PB_FIELDS(1, Maps)
};

struct MapRankInfo {
    int64_t mapID = 0;
    std::string Name, Desc, Creator;
    int downloadCount = 0, Score = 0, showID = 0;
    PB_FIELDS(1, mapID, 2, Name, 3, Desc, 4, Creator, 5, downloadCount, 6, Score, 7, showID)
};

struct MapRankList {
    std::vector<MapRankInfo> Ranks;
    PB_FIELDS(1, Ranks)
};

using UploadMapEndReq = MapRequest<NetDefine::MSG_MAPUPLOADEND, EmptyResp>;
using DownloadReq = MapRequest<NetDefine::MSG_MAPDOWNLOAD, DownloadResp>;
using MapDeleteReq = MapRequest<NetDefine::MSG_MAPDELETE, EmptyResp>;
using QueryMapReq = MapRequest<NetDefine::MSG_MAPDETAILQUERY, QueryMapResp>;
using QueryGiveScoreReq = MapRequest<NetDefine::MSG_MAPQUERYGIVESCORE, GiveScoreResp>;
using QueryOwnMapsReq = Request<NetDefine::MSG_MAPQUERYOWNLIST, QueryOwnMapsResp>;

// Each is asked for by its message id alone, and answered with a `MapRankList`.
enum class MAP_RANK {
    Score = NetDefine::MSG_GETSCORERANK,
    ScoreWeekly = NetDefine::MSG_GETSCOREWEEKLYRANK,
    Download = NetDefine::MSG_GETDOWNLOADRANK,
    DownloadWeekly = NetDefine::MSG_GETDOWNLOADWEEKLYRANK,
    Latest = NetDefine::MSG_GETLATESTRANK,
};

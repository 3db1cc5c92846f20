#pragma once

#include "server/Accounts.h"

// The shared maps with their ratings and downloads; each account counts once for a map. Files travel by HTTP, to and
// from addresses that serve once and for a few minutes. Every reply is cut to fit into one package.
class MapLibrary {
public:
    MapLibrary(Database& database, const ServiceSetting& setting) : m_Database(database), m_Setting(setting) {}

    UploadMapStartResp Answer(Session& session, const UploadMapStartReq& request);
    EmptyResp Answer(Session& session, const UploadMapEndReq& request);
    DownloadResp Answer(Session& session, const DownloadReq& request);
    EmptyResp Answer(Session& session, const MapDeleteReq& request);
    GiveScoreResp Answer(Session& session, const GiveScoreReq& request);
    EmptyResp Answer(Session& session, const GiveCommentReq& request);
    GiveScoreResp Answer(Session& session, const QueryGiveScoreReq& request);
    QueryMapResp Answer(Session& session, const QueryMapReq& request);
    FindMapResp Answer(Session& session, const FindMapReq& request);
    QueryOwnMapsResp Answer(Session& session, const QueryOwnMapsReq& request);
    MapRankList Rank(MAP_RANK rank);

    // For HTTP. The first two use up the address of that path; `BeginUpload` answers the short id.
    std::string Download(std::string_view path);
    int64_t BeginUpload(std::string_view path);
    void FinishUpload(int64_t shortId, std::string_view file);

private:
    std::string IssueAddress(std::string_view folder, const Session& session, int64_t mapId);
    Database::Row UseAddress(std::string_view folder, std::string_view path);
    MapRankInfo SharedMap(int64_t mapId);

    Database& m_Database;
    const ServiceSetting& m_Setting;
    RateLimit m_Uploads{10};  // each is unpacked, and a few bytes may unfold to megabytes
};

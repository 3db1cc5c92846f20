/*
 * Stores players' maps and answers for their transfer, ratings and lists. An upload begins with an
 * unshared row and a ticket; over HTTP `BeginUpload` redeems the ticket and `FinishUpload` stores
 * the file, and a last message makes the map shared. A download is a ticket and one call of
 * `Download`. Lists and lookups read through `SELECT_MAPS`, which leaves out unshared maps, so
 * `SharedMap` also serves as the check that a map exists.
 */
#include "server/MapLibrary.h"

#include "engine/base/Format.h"
#include "online/Utils.h"

namespace {

// With four bytes to a letter, these keep the longest reply below 64 KB.
constexpr int LIST_LENGTH = 50;  // of ranks and comments, and the maps that an account may share
// 50 descriptions of 150 letters with four bytes each are 30000 bytes, which leaves room for names
// and numbers.
constexpr std::size_t LISTED_DESCRIPTION = 150;

constexpr int ADDRESS_SECONDS = 600;
constexpr int ADDRESSES_OF_AN_ACCOUNT = 20;
constexpr int WEEK_SECONDS = 7 * 24 * 3600;
constexpr std::string_view UPLOADS = "/upload/";
constexpr std::string_view DOWNLOADS = "/download/";

// `MapOf` reads these columns by index, so their order must match it, and `MeasureOf` uses the
// names `score` and `downloaded`. The WHERE is left open for callers to add "AND ...". The score
// is the average times 100: 4 and 5 stars give 450. Without stars it is null, which reads as 0.
const std::string SELECT_MAPS = R"(
    SELECT id, name, description, author, (SELECT count(*) FROM downloads WHERE map = id) AS downloaded,
           (SELECT round(avg(stars) * 100) FROM ratings WHERE map = id) AS score, short_id
    FROM maps WHERE is_shared )";

MapRankInfo MapOf(const Database::Row& row, std::size_t descriptionLength) {
    return {row[0].Number, row[1].Text, Utils::FirstLetters(row[2].Text, descriptionLength), row[3].Text, row[4].Int(),
            row[5].Int(),  row[6].Int()};
}

QueryMapResp DetailsOf(const MapRankInfo& map) {
    return {map.mapID, map.Name, map.Desc, map.Creator, map.Score, map.downloadCount, map.showID};
}

// What a list is sorted by; a map for which that is nothing is left out.
std::string MeasureOf(MAP_RANK rank) {
    // `id` is the one of the map in the outer query, as ratings and downloads have no such column;
    // giving them one would break this silently.
    const std::string thisWeek = Format("WHERE map = id AND time > unixepoch() - {0}", WEEK_SECONDS);
    switch (rank) {
        case MAP_RANK::Score: return "score";
        case MAP_RANK::ScoreWeekly: return Format("(SELECT avg(stars) FROM ratings {0})", thisWeek);
        case MAP_RANK::Download: return "downloaded";
        case MAP_RANK::DownloadWeekly: return Format("(SELECT count(*) FROM downloads {0})", thisWeek);
        case MAP_RANK::Latest: break;
    }
    // Short ids grow with each new map, so this sorts by age. They are above 0, so `Rank` leaves
    // no map out here.
    return "short_id";
}

}  // namespace

MapRankInfo MapLibrary::SharedMap(int64_t mapId) {
    return MapOf(m_Database.Need(SERVICE_ERROR::NoSuchMap, SELECT_MAPS + "AND id = ?1", {mapId}),
                 ServiceLimits::MAX_DESCRIPTION);
}

std::string MapLibrary::IssueAddress(std::string_view folder, const Session& session, int64_t mapId) {
    // Expired tickets go first, or they would count towards the account's limit.
    m_Database.Run("DELETE FROM tickets WHERE time < unixepoch() - ?1", {ADDRESS_SECONDS});
    const std::string path = std::string(folder) + Utils::GetGuid();
    // Counting and inserting are one statement. With 20 tickets open nothing is inserted, no row
    // comes back, and the request is refused.
    m_Database.Need(SERVICE_ERROR::TooManyAttempts,
                    "INSERT INTO tickets (path, map, account) SELECT ?1, ?2, ?3 "
                    "WHERE (SELECT count(*) FROM tickets WHERE account = ?3) < ?4 RETURNING 1",
                    {path, mapId, session.Account, ADDRESSES_OF_AN_ACCOUNT});
    return m_Setting.Url() + path;
}

Database::Row MapLibrary::UseAddress(std::string_view folder, std::string_view path) {
    // Only the path tells what a ticket is for. Without this test an address for a download could
    // be used for an upload.
    Demand(path.starts_with(folder), SERVICE_ERROR::BadRequest);
    // Reading and deleting are one statement, so an address is used up even if the transfer fails
    // afterwards.
    return m_Database.Need(SERVICE_ERROR::BadRequest,
                           "DELETE FROM tickets WHERE path = ?1 AND time >= unixepoch() - ?2 RETURNING map, account",
                           {path, ADDRESS_SECONDS});
}

UploadMapStartResp MapLibrary::Answer(Session& session, const UploadMapStartReq& request) {
    m_Uploads.Count(session.Origin);
    // Abandoned uploads are dropped after 1200 seconds. The address may be used as late as 600
    // seconds after the start, and the transfer and the closing message still have to follow. This
    // comes before the count, so that they take up no place.
    m_Database.Run("DELETE FROM maps WHERE NOT is_shared AND time < unixepoch() - 2 * ?1", {ADDRESS_SECONDS});
    const int ownMaps = m_Database.Run("SELECT count(*) FROM maps WHERE author = ?1", {session.Account})[0][0].Int();
    // Unshared maps count too. The 50th map still passes, the 51st does not, and that is why the
    // list of an account's own maps needs no LIMIT.
    Demand(ownMaps < LIST_LENGTH, SERVICE_ERROR::TooManyMaps);
    // If the id is taken, OR IGNORE inserts nothing, and the missing row becomes the refusal.
    m_Database.Need(SERVICE_ERROR::BadRequest,
                    "INSERT OR IGNORE INTO maps (id, author, name, description) VALUES (?1, ?2, ?3, ?4) RETURNING 1",
                    {request.mapID, session.Account, Utils::FirstLetters(request.mapName, ServiceLimits::MAX_MAP_NAME),
                     Utils::FirstLetters(request.mapDesc, ServiceLimits::MAX_DESCRIPTION)});
    return {request.mapID, IssueAddress(UPLOADS, session, request.mapID)};
}

int64_t MapLibrary::BeginUpload(std::string_view path) {
    // An HTTP connection has no login; map and account come from the ticket instead.
    const Database::Row ticket = UseAddress(UPLOADS, path);
    // By its short id, which is never given again: the map's own id is free for others once it is deleted.
    return m_Database
        .Need(SERVICE_ERROR::NoSuchMap, "SELECT short_id FROM maps WHERE id = ?1 AND author = ?2",
              {ticket[0].Number, ticket[1].Text})[0]
        .Number;
}

void MapLibrary::FinishUpload(int64_t shortId, std::string_view file) {
    // The unpacked result is only a test; the file is stored as it came.
    Demand(Utils::Deflate(file).has_value(), SERVICE_ERROR::BadRequest);
    // A file once stored is not replaced. If the map was deleted during the transfer, no row is
    // left to match.
    m_Database.Need(SERVICE_ERROR::NoSuchMap,
                    "UPDATE maps SET file = ?2 WHERE short_id = ?1 AND file IS NULL RETURNING 1",
                    {shortId, Database::Blob{file}});
}

EmptyResp MapLibrary::Answer(Session& session, const UploadMapEndReq& request) {
    // Without a stored file there is no match, so an empty map cannot be shared.
    m_Database.Need(SERVICE_ERROR::NoSuchMap,
                    "UPDATE maps SET is_shared = 1 WHERE id = ?1 AND author = ?2 AND file IS NOT NULL RETURNING 1",
                    {request.mapID, session.Account});
    return {};
}

DownloadResp MapLibrary::Answer(Session& session, const DownloadReq& request) {
    return {IssueAddress(DOWNLOADS, session, SharedMap(request.mapID).mapID)};
}

std::string MapLibrary::Download(std::string_view path) {
    const Database::Row ticket = UseAddress(DOWNLOADS, path);
    // Looked up again, as the map may have been deleted since the address was issued.
    Database::Row map = m_Database.Need(SERVICE_ERROR::NoSuchMap, "SELECT file FROM maps WHERE id = ?1 AND is_shared",
                                        {ticket[0].Number});
    // The key is map and account, so a repeated download adds nothing to the count.
    m_Database.Run("INSERT OR IGNORE INTO downloads (map, account) VALUES (?1, ?2)",
                   {ticket[0].Number, ticket[1].Text});
    return std::move(map[0].Text);
}

EmptyResp MapLibrary::Answer(Session& session, const MapDeleteReq& request) {
    // A map not yet shared counts as missing here, even for its author.
    Demand(SharedMap(request.mapID).Creator == session.Account, SERVICE_ERROR::NotYourMap);
    // Ratings and downloads go along by their cascades.
    m_Database.Run("DELETE FROM maps WHERE id = ?1", {request.mapID});
    return {};
}

GiveScoreResp MapLibrary::Answer(Session& session, const GiveScoreReq& request) {
    Demand(request.Score >= 1 && request.Score <= ServiceLimits::STARS, SERVICE_ERROR::BadRequest);
    // REPLACE writes a new row, so the old comment is lost even if the new one is empty, and the
    // rating moves to the top of the map's comments.
    m_Database.Run("INSERT OR REPLACE INTO ratings (map, account, stars, comment) VALUES (?1, ?2, ?3, ?4)",
                   {SharedMap(request.mapID).mapID, session.Account, request.Score,
                    Utils::FirstLetters(request.Comment, ServiceLimits::MAX_COMMENT)});
    // Read anew, because the average has just changed.
    return {SharedMap(request.mapID).Score};
}

EmptyResp MapLibrary::Answer(Session& session, const GiveCommentReq& request) {
    // Unlike a score, this changes an existing rating in place and keeps its stars. In a new row
    // the stars stay null, which the average skips.
    m_Database.Run(
        "INSERT INTO ratings (map, account, comment) VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET comment = ?3",
        {SharedMap(request.mapID).mapID, session.Account,
         Utils::FirstLetters(request.Comment, ServiceLimits::MAX_COMMENT)});
    return {};
}

GiveScoreResp MapLibrary::Answer(Session& session, const QueryGiveScoreReq& request) {
    const auto given = m_Database.Run("SELECT stars FROM ratings WHERE map = ?1 AND account = ?2",
                                      {SharedMap(request.mapID).mapID, session.Account});
    // 0 stands for no stars, be it that there is no row or only a comment.
    return {given.empty() ? 0 : given[0][0].Int()};
}

QueryMapResp MapLibrary::Answer(Session&, const QueryMapReq& request) {
    QueryMapResp map = DetailsOf(SharedMap(request.mapID));
    for (const Database::Row& rating :
         m_Database.Run("SELECT account, comment, stars FROM ratings WHERE map = ?1 ORDER BY rowid DESC LIMIT ?2",
                        {request.mapID, LIST_LENGTH}))
        map.Comments.push_back({rating[0].Text, rating[1].Text, rating[2].Int()});
    return map;
}

FindMapResp MapLibrary::Answer(Session&, const FindMapReq& request) {
    return {m_Database.Need(SERVICE_ERROR::NoSuchMap, SELECT_MAPS + "AND short_id = ?1", {request.showID})[0].Number};
}

QueryOwnMapsResp MapLibrary::Answer(Session& session, const QueryOwnMapsReq&) {
    QueryOwnMapsResp own;
    for (const Database::Row& row :
         m_Database.Run(SELECT_MAPS + "AND author = ?1 ORDER BY short_id DESC", {session.Account}))
        own.Maps.push_back(DetailsOf(MapOf(row, LISTED_DESCRIPTION)));
    return own;
}

MapRankList MapLibrary::Rank(MAP_RANK rank) {
    // The measure is put into the text because a parameter can only stand for a value, not for an
    // expression; it comes from the fixed choices of `MeasureOf`. `> 0` also drops null, as for a
    // map without stars. Ties go to the map with more downloads, then to the newer one.
    const std::string order =
        Format("AND {0} > 0 ORDER BY {0} DESC, downloaded DESC, short_id DESC LIMIT ?1", MeasureOf(rank));
    MapRankList list;
    for (const Database::Row& row : m_Database.Run(SELECT_MAPS + order, {LIST_LENGTH}))
        list.Ranks.push_back(MapOf(row, LISTED_DESCRIPTION));
    return list;
}

/*
 * Turns a request frame into a response by comparing its message number with groups of request
 * types. Answer goes through them in order: the requests allowed before login, the login check,
 * then accounts, maps and, for what is left, rankings. Faults on the way are thrown, and Respond
 * turns them into an error code under the request's own Sid.
 */
#include "server/Service.h"

#include "engine/base/Log.h"
#include "online/messages/Protobuf.h"

namespace {

template <class Req>
Req DecodeRequest(const RequestFrame& frame) {
    try {
        // A frame without a payload is decoded as an empty message.
        return Protobuf::Decode<Req>(frame.Payload.value_or(""));
    } catch (const std::exception&) {
        throw Refusal{SERVICE_ERROR::BadRequest};
    }
}

// The encoded response, if the frame is one of these requests.
template <class... Requests>
std::optional<std::string> AnswerOneOf(auto& part, Session& session, const RequestFrame& frame) {
    std::optional<std::string> response;
    const auto answer = [&]<class Req>() {
        // The fold below tries each type in turn, and decoding happens only after the ID has
        // matched, so a payload is not read as another request's type.
        if (frame.MsgId == Req::ID) response = Protobuf::Encode(part.Answer(session, DecodeRequest<Req>(frame)));
    };
    (answer.template operator()<Requests>(), ...);
    return response;
}

}  // namespace

Service::Service(const std::string& databaseFile, const ServiceSetting& setting)
    : m_Database(databaseFile), m_Accounts(m_Database, setting), m_Maps(m_Database, setting) {}

std::optional<MessageData> Service::Respond(Session& session, const RequestFrame& request) {
    if (request.Sid == 0 || request.MsgId == NetDefine::MSG_HB || request.MsgId == NetDefine::MSG_ADDICTIONLOGIN ||
        request.MsgId == NetDefine::MSG_ADDICTIONLOGOUT)
        return {};
    try {
        return MessageData{.Sid = request.Sid, .Data = Answer(session, request)};
    } catch (const Refusal& refusal) {
        // A refusal is an expected answer and is not logged; other exceptions are, and the client
        // learns only Internal.
        return MessageData{.Sid = request.Sid, .Error = refusal.Code};
    } catch (const std::exception& error) {
        Log::Error("message {0} failed: {1}", request.MsgId, error.what());
        return MessageData{.Sid = request.Sid, .Error = SERVICE_ERROR::Internal};
    }
}

std::string Service::Answer(Session& session, const RequestFrame& request) {
    if (request.MsgId == TestReq::ID) return Protobuf::Encode(TestResp{DecodeRequest<TestReq>(request).Id});
    if (auto response =
            AnswerOneOf<RegisterAccountReq, TryLoginAccountReq, LoginAccountReq>(m_Accounts, session, request))
        return *response;

    Demand(!session.Account.empty(), SERVICE_ERROR::NotLoggedIn);
    if (auto response =
            AnswerOneOf<BindDeviceReq, UnBindDeviceReq, CheckAddictionReq, QueryAddictionReq, QueryOnlineTimeReq>(
                m_Accounts, session, request))
        return *response;
    if (auto response =
            AnswerOneOf<UploadMapStartReq, UploadMapEndReq, DownloadReq, MapDeleteReq, GiveScoreReq, GiveCommentReq,
                        QueryGiveScoreReq, QueryMapReq, FindMapReq, QueryOwnMapsReq>(m_Maps, session, request))
        return *response;

    // A ranking's message number is also its MAP_RANK value. The cast accepts numbers outside the
    // enumeration, so the range check must come before the use.
    const auto rank = static_cast<MAP_RANK>(request.MsgId);
    Demand(rank >= MAP_RANK::Score && rank <= MAP_RANK::Latest, SERVICE_ERROR::BadRequest);
    return Protobuf::Encode(m_Maps.Rank(rank));
}

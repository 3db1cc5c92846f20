#pragma once

#include <ctime>

#include "online/ServiceSetting.h"
#include "online/messages/Messages.h"
#include "server/Database.h"
#include "server/RateLimit.h"

// Who is at the other end of a connection.
struct Session {
    std::string Origin;   // see `Server::OriginOf`
    std::string Account;  // empty until the login
    std::time_t LoginTime = 0;
};

// Registration, login, device binding and the age of players.
//
// A login proves the password by a digest of it and the login code. To check that against a fresh code we would have
// to keep the password itself. So an account's code never changes, we keep a salted scrypt hash of the digest, and it
// is TLS that keeps a login from being overheard and replayed.
class Accounts {
public:
    Accounts(Database& database, const ServiceSetting& setting) : m_Database(database), m_Setting(setting) {}

    RegisterAccountResp Answer(Session& session, const RegisterAccountReq& request);
    TryLoginAccountResp Answer(Session& session, const TryLoginAccountReq& request);
    LoginAccountResp Answer(Session& session, const LoginAccountReq& request);
    BindDeviceResp Answer(Session& session, const BindDeviceReq& request);
    EmptyResp Answer(Session& session, const UnBindDeviceReq& request);
    // It believes the date of birth in the number, and keeps nothing else: there is no register to ask.
    CheckAddictionResp Answer(Session& session, const CheckAddictionReq& request);
    CheckAddictionResp Answer(Session& session, const QueryAddictionReq& request);
    QueryOnlineTimeResp Answer(Session& session, const QueryOnlineTimeReq& request);

private:
    std::string ProofOf(const std::string& deviceId) const;

    Database& m_Database;
    const ServiceSetting& m_Setting;
    RateLimit m_Attempts{30};  // each is a guess at a password, and a slow hash
};

/*
 * Registers accounts, checks logins, ties an account to a device and works out a player's age. A
 * request that fails leaves by an exception from `Demand` or `Database::Need`, so the lines below
 * may rely on what was asked. A login takes two requests: one fetches the account's login code,
 * the next brings a digest made with it. Success puts the name into the session, and by that name
 * the later answers find their row.
 */
#include "server/Accounts.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/base/Format.h"
#include "engine/draw/Utf8.h"
#include "online/Utils.h"

namespace {

constexpr int OLDEST_AGE = 130;

// Changing these locks every account out.
std::string SlowHash(const std::string& secret, const std::string& salt) {
    // Scrypt needs about 128 * COST * BLOCK_SIZE bytes, here 128 * 32768 * 8 = 32 MiB, which fits
    // below MAX_MEMORY. Twice the COST would pass that limit, and the call would fail.
    constexpr uint64_t COST = 1 << 15, BLOCK_SIZE = 8, LANES = 1, MAX_MEMORY = 64 << 20;
    char hash[32];
    if (!EVP_PBE_scrypt(secret.data(), secret.size(), reinterpret_cast<const unsigned char*>(salt.data()), salt.size(),
                        COST, BLOCK_SIZE, LANES, MAX_MEMORY, reinterpret_cast<unsigned char*>(hash), sizeof hash))
        throw std::runtime_error("scrypt has failed");
    // The length goes along because the raw hash may contain zero bytes.
    return Utils::Hex({hash, sizeof hash});
}

bool IsSameSecret(const std::string& left, const std::string& right) {
    // The sizes come first, as CRYPTO_memcmp reads equally many bytes from both. Its time does not
    // depend on where they differ, so it does not tell how much of a guess was right.
    return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), left.size()) == 0;
}

// Latin letters, signs and Chinese characters. Others look like one of these, or like nothing; and what is no valid
// UTF-8 is read as one of the others.
bool IsNameLetter(char32_t letter) {
    // × and ÷ lie amid the accented letters of this range, but are signs.
    const bool isAccented = letter >= U'À' && letter <= U'ÿ' && letter != U'×' && letter != U'÷';
    return (letter > ' ' && letter < 0x7F) || isAccented || (letter >= U'一' && letter <= U'龥');
}

bool IsAccountName(const std::string& name) {
    // Lengths count letters, not bytes: two Chinese characters are 2, though they take 6 bytes.
    const std::u32string letters = DecodeUtf8(name);
    return letters.size() >= ServiceLimits::MIN_CREDENTIAL && letters.size() <= ServiceLimits::MAX_ACCOUNT &&
           std::ranges::all_of(letters, IsNameLetter);
}

// In the login's digest all letters beyond ASCII are alike, so a password of those would be none.
bool IsPassword(const std::string& password) {
    return password.size() >= ServiceLimits::MIN_CREDENTIAL && password.size() <= ServiceLimits::MAX_PASSWORD &&
           std::ranges::all_of(password, [](unsigned char letter) { return letter >= ' ' && letter < 0x7F; });
}

// Dates are numbers like 20011231.
int AgeOf(int born) {
    const std::time_t now = std::time(nullptr);
    std::tm today{};
    localtime_r(&now, &today);
    // The difference, cut to ten thousands, is the number of full years: 20240310 - 20011231 =
    // 229079 gives 22, and from 20241231 on it is 230000 and gives 23. A date yet to come gives 0
    // or less.
    return ((today.tm_year + 1900) * 10000 + (today.tm_mon + 1) * 100 + today.tm_mday - born) / 10000;
}

// It follows six digits for the place. The older numbers of 15 digits leave out the century.
std::optional<int> BirthDateIn(const std::string& idNumber) {
    if (idNumber.size() != 15 && idNumber.size() != 18) return {};
    // Both forms end as eight digits: 800229 in a short number becomes 19800229. What is no number
    // becomes 0 and fails the next test.
    const int date =
        ParseInt32(idNumber.size() == 15 ? "19" + idNumber.substr(6, 6) : idNumber.substr(6, 8)).value_or(0);
    using namespace std::chrono;
    // `ok` knows the lengths of months and the leap years: 19800229 passes, 19810229 does not.
    const bool isDate = date > 0 && (year(date / 10000) / month(date / 100 % 100) / day(date % 100)).ok();
    return isDate && AgeOf(date) > 0 && AgeOf(date) <= OLDEST_AGE ? std::optional(date) : std::nullopt;
}

}  // namespace

// Login compares this with the proof stored when the device was bound, so another pattern in the
// settings would shut out the accounts that are bound to a device.
std::string Accounts::ProofOf(const std::string& deviceId) const {
    return Utils::Md5(Format(m_Setting.DevicePattern, deviceId));
}

RegisterAccountResp Accounts::Answer(Session& session, const RegisterAccountReq& request) {
    // An empty password asks for one to be made up. One of the two texts is empty, so joined they
    // are the password in either case, and the reply tells only a made-up one.
    const std::string madeUp = request.Password.empty() ? Utils::GetGuid() : "";
    const std::string password = request.Password + madeUp;
    Demand(request.DeviceIDVerify == ProofOf(request.DeviceID), SERVICE_ERROR::BadRequest);
    Demand(IsAccountName(request.AccountName), SERVICE_ERROR::BadAccountName);
    Demand(IsPassword(password), SERVICE_ERROR::BadPassword);
    // Counted after the cheap checks, so a badly formed name costs no attempt, but before the slow
    // hash.
    m_Attempts.Count(session.Origin);

    const std::string code = Utils::GetGuid();
    const std::string salt = Utils::GetGuid();
    // These are the two layers that a login goes through again: the client sends the inner digest,
    // and the server hashes it with the salt. So code and salt must be stored along with the hash.
    const std::string hash = SlowHash(Utils::Md5(Format(m_Setting.LoginPattern, code, password)), salt);
    // In the game's letters, I is l and 0 is o.
    m_Database.Need(SERVICE_ERROR::AccountTaken,
                    "INSERT OR IGNORE INTO accounts (name, login_code, salt, hash) SELECT ?1, ?2, ?3, ?4 "
                    "WHERE NOT EXISTS (SELECT 1 FROM accounts WHERE replace(replace(name, 'I', 'l'), '0', 'o') = "
                    "replace(replace(?1, 'I', 'l'), '0', 'o') COLLATE NOCASE) RETURNING 1",
                    {request.AccountName, code, salt, hash});
    // A row came back, so the name was free. B0b would have met Bob in the WHERE clause. BILL gets
    // past that beside bill, since it turns into BlLL, but then the index that ignores case stops
    // it, and OR IGNORE makes that an empty result too.
    return {madeUp, Utils::GetGuid()};
}

TryLoginAccountResp Accounts::Answer(Session&, const TryLoginAccountReq& request) {
    const Database::Row account = m_Database.Need(
        SERVICE_ERROR::WrongLogin, "SELECT login_code FROM accounts WHERE name = ?1", {request.AccountName});
    return {account[0].Text};
}

LoginAccountResp Accounts::Answer(Session& session, const LoginAccountReq& request) {
    // A failed attempt thus also ends the login that this connection had before.
    session.Account.clear();
    m_Attempts.Count(session.Origin);
    const Database::Row account =
        m_Database.Need(SERVICE_ERROR::WrongLogin, "SELECT salt, hash, device_proof FROM accounts WHERE name = ?1",
                        {request.AccountName});
    // `request.Password` is the digest, not the password itself.
    Demand(IsSameSecret(SlowHash(request.Password, account[0].Text), account[1].Text), SERVICE_ERROR::WrongLogin);
    const std::string& boundDevice = account[2].Text;
    // An account without a device has null here, which reads as empty. The password is checked
    // first, so only those who know it learn that another device is bound.
    Demand(boundDevice.empty() || boundDevice == ProofOf(request.DeviceID), SERVICE_ERROR::OtherDevice);

    session.Account = request.AccountName;
    session.LoginTime = std::time(nullptr);
    // This finds the row by `session.Account`, so the name must be set before.
    const CheckAddictionResp check = Answer(session, QueryAddictionReq{});
    LoginAccountResp response{.addictionStatus = check.Status, .Age = check.Age};
    if (!boundDevice.empty()) response.deviceLists.push_back(request.DeviceID);
    return response;
}

BindDeviceResp Accounts::Answer(Session& session, const BindDeviceReq& request) {
    // Digests are all of one length, so that of an empty id serves as the measure. An empty proof
    // must not get through: it would read as no device.
    Demand(request.AccountName == session.Account && request.DeviceIDVerify.size() == ProofOf("").size(),
           SERVICE_ERROR::BadRequest);
    m_Database.Run("UPDATE accounts SET device_proof = ?2 WHERE name = ?1", {session.Account, request.DeviceIDVerify});
    return {Utils::GetGuid()};
}

EmptyResp Accounts::Answer(Session& session, const UnBindDeviceReq& request) {
    Demand(request.AccountName == session.Account, SERVICE_ERROR::BadRequest);
    // `ifnull` lets an account without a device pass, so unbinding twice is no error.
    m_Database.Need(
        SERVICE_ERROR::OtherDevice,
        "UPDATE accounts SET device_proof = NULL WHERE name = ?1 AND ifnull(device_proof, ?2) = ?2 RETURNING 1",
        {session.Account, request.DeviceIDVerify});
    return {};
}

CheckAddictionResp Accounts::Answer(Session& session, const CheckAddictionReq& request) {
    const std::optional<int> born = BirthDateIn(request.idNum);
    // A bad number is answered with a status, not refused, and the date stored earlier stays.
    if (!born || request.Name.empty()) return {ADDICTION_STATUS::Failed};
    m_Database.Run("UPDATE accounts SET born = ?2 WHERE name = ?1", {session.Account, *born});
    return {ADDICTION_STATUS::Verified, AgeOf(*born)};
}

CheckAddictionResp Accounts::Answer(Session& session, const QueryAddictionReq&) {
    const int born =
        m_Database.Need(SERVICE_ERROR::NotLoggedIn, "SELECT born FROM accounts WHERE name = ?1", {session.Account})[0]
            .Int();
    // Null, for no date given yet, reads as 0. As the date is kept and not the age, the age grows
    // by itself.
    if (born == 0) return {ADDICTION_STATUS::Failed};
    return {ADDICTION_STATUS::Verified, AgeOf(born)};
}

QueryOnlineTimeResp Accounts::Answer(Session& session, const QueryOnlineTimeReq&) {
    return {static_cast<int>(std::time(nullptr) - session.LoginTime)};
}

#pragma once

#include <string>
#include <string_view>

// Where the online service is, and what it and its clients must agree on. Both read it from a file "service.txt" of
// lines `name = value`. No address is built in: without one the game is offline and has no play-time rules.
struct ServiceSetting {
    static constexpr const char* FILE_NAME = "/service.txt";

    // Files that it names are looked for in `folder`.
    static ServiceSetting Parse(std::string_view text, const std::string& folder);
    static ServiceSetting OfUser();

    bool IsLocal() const;
    // Passwords travel over the connection, so beyond this machine it takes a line "tls = off" to do without TLS.
    bool IsEncrypted() const { return !IsTlsOff && (!IsLocal() || !Certificate.empty()); }
    // "https://maps.example.org:20011"
    std::string Url() const;
    // For `SecureStore`. With the address in it, one service never gets to see what was meant for another.
    std::string SecretName(std::string_view kind) const;

    std::string Address;
    int Port = 20011;
    bool IsTlsOff = false;
    std::string Certificate;  // the server's; a client that names it trusts it in place of the system's authorities
    std::string PrivateKey;   // for the server only

    // What is wrapped around a text before its checksum or digest is taken. They tell our clients from others and
    // are no secrets.
    std::string VerifyPattern = "hex:{0}:crown:{1}";  // message id, sequence id
    std::string LoginPattern = "hxc<{0}>+<{1}>";      // login code, password
    std::string DevicePattern = "device<{0}>hexc";    // device code
    std::string DeviceSalt = "hexcrownsalt";
};

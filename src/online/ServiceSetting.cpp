#include "online/ServiceSetting.h"

#include <algorithm>

#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace {

constexpr std::pair<std::string_view, std::string ServiceSetting::*> SERVICE_TEXTS[] = {
    {"address", &ServiceSetting::Address},
    {"certificate", &ServiceSetting::Certificate},
    {"private key", &ServiceSetting::PrivateKey},
    {"verify pattern", &ServiceSetting::VerifyPattern},
    {"login pattern", &ServiceSetting::LoginPattern},
    {"device pattern", &ServiceSetting::DevicePattern},
    {"device salt", &ServiceSetting::DeviceSalt},
};

bool SetServiceValue(ServiceSetting& setting, std::string_view name, std::string_view value) {
    for (const auto& [known, member] : SERVICE_TEXTS) {
        if (known != name) continue;
        setting.*member = value;
        return true;
    }
    if (name == "tls" && value == "off") return setting.IsTlsOff = true;

    const std::optional<int> port = ParseInt32(value);
    if (name != "port" || !port || *port < 0 || *port > 0xFFFF) return false;
    setting.Port = *port;
    return true;
}

}  // namespace

ServiceSetting ServiceSetting::Parse(std::string_view text, const std::string& folder) {
    ServiceSetting setting;
    for (const std::string_view untrimmed : Split(text, '\n')) {
        const std::string_view line = Trim(untrimmed);
        if (line.empty() || line.starts_with('#')) continue;
        const std::size_t sign = line.find('=');
        if (sign == line.npos || !SetServiceValue(setting, Trim(line.substr(0, sign)), Trim(line.substr(sign + 1))))
            Log::Warning("service.txt: the line for \"{0}\" is not understood and left out", line.substr(0, sign));
    }
    for (std::string* file : {&setting.Certificate, &setting.PrivateKey})
        if (!file->empty() && !file->starts_with('/')) *file = folder + "/" + *file;
    return setting;
}

ServiceSetting ServiceSetting::OfUser() {
    return Parse(UserFolder::Read(FILE_NAME).value_or(""), UserFolder::FullPath("/"));
}

bool ServiceSetting::IsLocal() const { return Address == "localhost" || Address == "127.0.0.1" || Address == "::1"; }

std::string ServiceSetting::SecretName(std::string_view kind) const { return Format("{0} at {1}", kind, Address); }

std::string ServiceSetting::Url() const {
    const bool isIpv6 = std::ranges::count(Address, ':') > 1;
    return Format(isIpv6 ? "{0}://[{1}]:{2}" : "{0}://{1}:{2}", IsEncrypted() ? "https" : "http", Address, Port);
}

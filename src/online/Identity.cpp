#include "online/Identity.h"

#include "engine/Files.h"
#include "engine/base/Strings.h"
#include "online/ServiceSetting.h"
#include "online/Utils.h"

namespace {

std::string DeviceIdentifier() {
    constexpr const char* PATH = "/device.txt";
    const std::optional<std::string> bytes = UserFolder::Read(PATH);
    if (const std::string stored(Trim(bytes.value_or(""))); !stored.empty()) return stored;

    // Where it cannot be written it must at least stay the same while the game runs. One that cannot be read today is
    // not written over: an account may be bound to it.
    static const std::string unwritten = Utils::GetGuid();
    const std::string made = Utils::GetGuid();
    return (bytes || UserFolder::IsMissing(PATH)) && UserFolder::Write(PATH, made) ? made : unwritten;
}

}  // namespace

std::string ConfigPurchase::GetMyId() {
    return ToUpper(Utils::Md5OfBytes(DeviceIdentifier() + ServiceSetting::OfUser().DeviceSalt));
}

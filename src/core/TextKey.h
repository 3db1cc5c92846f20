#pragma once

#include <string>
#include <string_view>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

// The key of a text that belongs to a table row or an enum member: TextKey("TILE_NAME_{0}", TILE_TYPE::Hill).
template <class... Parts>
std::string TextKey(std::string_view pattern, const Parts&... parts) {
    return ToUpper(Format(pattern, parts...));
}

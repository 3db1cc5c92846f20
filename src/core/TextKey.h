#pragma once

#include <string>
#include <string_view>

#include "core/ConfigWord.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

// The key of a text that belongs to a table row or an enum member: TextKey("TILE_NAME_{0}", TILE_TYPE::Hill).
template <class... Parts>
std::string TextKey(std::string_view pattern, const Parts&... parts) {
    return ToUpper(Format(pattern, parts...));
}

// The name that a map gave a row, else the text table's. A row that the map added and left nameless goes by its key.
inline std::string NameOfRow(const std::string& ownName, std::string_view pattern, const std::string& key) {
    if (!ownName.empty()) return ownName;
    return key.starts_with("Custom") ? key : Word(TextKey(pattern, key));
}

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/GameLanguage.h"
#include "engine/records/Json.h"

// The packaged files that the game cannot do without.
class ComponentFunction {
public:
    // Text or bytes, as they are. A missing file is a fault of the package and throws.
    static std::string ReadTextForFile(std::string_view file);

    template <Record Row>
    static std::vector<Row> ReadTable(std::string_view file) {
        return ReadJsonRows<Row>(ReadTextForFile(file));
    }

    // Makes "/Map/A/" hold exactly this version's official maps. False, and a line in the log, if one is left out.
    [[nodiscard]] static bool CopyMap();
};

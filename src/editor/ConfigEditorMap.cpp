#include "editor/ConfigEditorMap.h"

#include <algorithm>

#include "core/ConfigWord.h"
#include "editor/MapFile.h"
#include "engine/base/Strings.h"
#include "objects/Lists.h"

const std::vector<std::string> ConfigEditorMap::LIST_OFFICIAL_MAP{"TwinFords", "Frostgate", "ThreeCrowns",
                                                                  "FourWinds", "CoralRing", "DragonsTable"};

std::string ConfigEditorMap::GetFolder(MAP_LOCATION location) {
    constexpr EnumTable<MAP_LOCATION, const char*, 3> SUBFOLDERS{{"", "/A", "/B"}};
    return std::string(MapFile::FOLDER) + SUBFOLDERS[location];
}

std::string ConfigEditorMap::GetMapLocaltion(const std::string& name, MAP_LOCATION location) {
    return GetFolder(location) + "/" + (location == MAP_LOCATION::Own ? name : GetMapName(name)) + MapFile::EXTENSION;
}

std::string ConfigEditorMap::GetDisplayName(const std::string& key) {
    return ListContains(LIST_OFFICIAL_MAP, key) ? Word("MAP_OFFICIAL_" + ToUpper(key)) : key;
}

std::string ConfigEditorMap::GetMapName(const std::string& name) {
    const auto found = std::ranges::find(LIST_OFFICIAL_MAP, name, &GetDisplayName);
    return found == LIST_OFFICIAL_MAP.end() ? name : *found;
}

bool ConfigEditorMap::IsMapInList(const std::string& name) { return ListContains(LIST_OFFICIAL_MAP, GetMapName(name)); }

std::string ConfigEditorMap::GetDescription(const std::string& name) {
    return Word("MAP_OFFICIAL_" + ToUpper(GetMapName(name)) + "_INFO");
}

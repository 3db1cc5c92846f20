#pragma once

#include <string>
#include <vector>

enum class MAP_LOCATION { Own, Official, Downloaded };

// Where map files lie, and which maps are the official ones.
struct ConfigEditorMap {
    // The names of their files.
    static const std::vector<std::string> LIST_OFFICIAL_MAP;

    // Paths start at the user folder. That of a folder has no separator at its end.
    static std::string GetFolder(MAP_LOCATION location);
    static std::string GetMapLocaltion(const std::string& name, MAP_LOCATION location);

    // Between an official map's file name and the name that the player reads. Any other name stays as it is.
    static std::string GetDisplayName(const std::string& key);
    static std::string GetMapName(const std::string& name);
    static bool IsMapInList(const std::string& name);
    // Of a map in the list, in the player's language.
    static std::string GetDescription(const std::string& name);
};

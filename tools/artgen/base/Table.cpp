/*
 * Reads a JSON table of the package into a map from the text in one column to that in another;
 * rows lacking either are skipped, and a repeated key keeps its last value.
 */
#include "base/Table.h"

#include <nlohmann/json.hpp>

#include "base/Kind.h"
#include "base/TextFile.h"

std::map<std::string, std::string> ReadColumn(const std::string& table, const std::string& key,
                                              const std::string& value) {
    std::map<std::string, std::string> column;
    for (const nlohmann::json& row : nlohmann::json::parse(ReadText(TheFolders().Package / table))) {
        if (!row.contains(key) || !row.contains(value)) continue;
        // Strings lose their quotes, while other values keep their JSON form, so the number 12
        // becomes "12". The key itself must be a string.
        column[row[key]] = row[value].is_string() ? row[value].get<std::string>() : row[value].dump();
    }
    return column;
}

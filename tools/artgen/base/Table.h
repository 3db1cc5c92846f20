#pragma once

#include <map>
#include <string>

// Two columns of one of the package's tables, such as "UnitData.json". Rows that lack either are left out.
std::map<std::string, std::string> ReadColumn(const std::string& table, const std::string& key,
                                              const std::string& value);

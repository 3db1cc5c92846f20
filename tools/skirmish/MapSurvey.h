#pragma once

#include <string>

// Makes `seeds` maps of every type and size for two to six players and says, size by size, how alike the starts are in
// what lies within ten cells of them.
std::string SurveyMaps(int seeds);

#pragma once

#include <string>

// "ChineseSimplified", "ChineseTraditional", or "English" for all others.
std::string SystemLanguage();

#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "base/Colour.h"

// The sources under art/ are lines of words. Whatever cannot be read throws std::runtime_error.
using Words = std::vector<std::string>;

std::string ReadText(const std::filesystem::path& file);
void WriteText(const std::filesystem::path& file, const std::string& text);

// Skips empty lines and comments, which begin with a "#" that stands first or alone.
// What `onLine` throws is passed on with the file and line in front.
void ReadLines(const std::filesystem::path& file, const std::function<void(const Words&)>& onLine);

// The file itself, or everything below a folder in the order of the names.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& path);

double ToNumber(const std::string& text);
Colour ToColour(const std::string& text);  // #rrggbb or #rgb
Words Split(const std::string& text, char separator);
// "a=b" gives a and b; without the separator the second is empty.
std::pair<std::string, std::string> SplitOnce(const std::string& text, char separator);

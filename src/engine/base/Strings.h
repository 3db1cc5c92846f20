#pragma once

#include <string>
#include <string_view>
#include <vector>

std::string_view Trim(std::string_view text);

// Keeps empty pieces, so there is always at least one. The pieces point into `text`.
std::vector<std::string_view> Split(std::string_view text, char separator);

std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

// For keys and paths: only ASCII letters change.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

#pragma once

#include <filesystem>

// Writes every sound of <sources>/sounds.txt, mixed from the recipes of <sources>/recipes.txt.
void MakeSounds(const std::filesystem::path& sources, const std::filesystem::path& target);

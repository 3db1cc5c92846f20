#pragma once

#include "base/Kind.h"

// Brings the package up to date for these kinds and returns all their files. Throws if a job fails.
// Each job leaves a stamp beside the package: the hash of what it was made from, and the files that it wrote.
std::vector<std::filesystem::path> Build(const std::vector<const Kind*>& kinds);

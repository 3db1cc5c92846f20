#pragma once

#include <string>

// The gate between what somebody has uploaded and the player's folder of downloaded maps.
struct DownloadedMap {
    // As "<name>-<short id>", in place of an earlier download. The name only labels the file and cannot lead out of the
    // folder. False, with nothing written, if the bytes are no map or the disk refuses.
    [[nodiscard]] static bool Store(const std::string& name, int shortId, const std::string& bytes);
};

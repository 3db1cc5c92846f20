#pragma once

#include <optional>
#include <string>

struct EditorDataVariable;
struct GameDataVariable;

// The one gate between files and a running game, which trusts what it is built from. What is merely unknown or out of
// shape is dropped or put right; a sound file passes unchanged.
struct GameValidator {
    // Far beyond any real game, and far enough from the end of an int for the formulas that use them.
    static constexpr int MAX_LEVEL = 1000;
    static constexpr float MAX_RATE = 1000;

    // Both return why no game can be built from the record, for the log.
    [[nodiscard]] static std::optional<std::string> Check(GameDataVariable& save);
    [[nodiscard]] static std::optional<std::string> Check(EditorDataVariable& map);
    // For a map that is to be edited or listed. It need not be playable yet, so its player slots may be anything.
    [[nodiscard]] static std::optional<std::string> CheckDraft(EditorDataVariable& map);
};

#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "game/GameSetting.h"

struct LocalGameSetting;

// What the advanced settings edit.
struct AdvancedChoice {
    static constexpr int SWITCH_COUNT = 11;

    // To the player a switch that is on always means that its feature is there.
    static bool IsOn(const AdvanceSet& set, std::size_t index);
    static void Switch(AdvanceSet& set, std::size_t index, bool isOn);

    std::vector<TILE_STYLE> ListTileStyle = GameSetting::DefaultTileStyles();
    std::vector<bool> ListAdvancedSet = std::vector<bool>(SWITCH_COUNT);
};

// All that is chosen for a game on a random map. It never holds anything that the set-up does not offer.
class SkirmishChoice {
public:
    // The number of players is chosen as one less than it is.
    enum SELECTOR { MapType, Size, Difficulty, Number, SELECTOR_COUNT };

    static constexpr const char* RANDOM_RACE = "None";
    static constexpr std::array<int, SELECTOR_COUNT> CHOICE_COUNT{11, 6, 6, GameSetting::MAX_PLAYERS};
    static constexpr std::array DEFAULT_PLAYER_NUM{2, 2, 3, 4, 5, 6};  // by size

    static GAME_MAP_TYPE MapTypeAt(int index);

    // What the stored record lacks or has wrong is as on a first visit.
    explicit SkirmishChoice(const LocalGameSetting& stored);
    LocalGameSetting ToStored() const;

    int Index(SELECTOR selector) const { return m_ListSelect[selector]; }
    int PlayerCount() const { return Index(Number) + 1; }
    const PlayerObjectDataMapCreate& Player(int slot) const { return m_ListPlayerData[slot]; }

    void Select(SELECTOR selector, int index);
    void NextRace(int slot);
    void NextTeam(int slot);
    void NextColor(int slot);
    void ToggleHuman(int slot);

    // The key of the tip that says why this game cannot start.
    std::optional<std::string_view> FindFault() const;
    // Random races are drawn anew each time.
    GameSetting GetGameSetting() const;

    AdvancedChoice Advanced;

private:
    std::array<int, SELECTOR_COUNT> m_ListSelect{};
    std::array<PlayerObjectDataMapCreate, GameSetting::MAX_PLAYERS> m_ListPlayerData;
};

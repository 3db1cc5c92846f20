/*
 * Builds the settings a game starts from. Skirmish does the common work, and Tutorial and
 * Challenge call it first and then overwrite single values, so their own lines must come after
 * that call.
 */
#include "game/GameSetting.h"

#include <algorithm>

#include "core/ConfigGame.h"
#include "progress/ManagerChallenge.h"

GameSetting GameSetting::Skirmish(GAME_MAP_TYPE type, GAME_MAP_SIZE size, GAME_DIFFICULTY difficulty,
                                  std::vector<PlayerObjectDataMapCreate> players) {
    // Nature gets a team of its own: with teams 0 and 1 it is 2. `players` must not be empty,
    // since the maximum of an empty range is undefined.
    const int natureTeam = std::ranges::max(players, {}, &PlayerObjectDataMapCreate::Team).Team + 1;
    players.push_back({natureTeam, true, PLAYER_COLOR::Default, "Nature"});

    GameSetting setting;
    setting.Difficulty = difficulty;
    setting.MapType = type;
    setting.MapSize = size;
    setting.ListPlayerSetting = std::move(players);
    setting.ListTileStyle = DefaultTileStyles();
    // Custom takes the rate 1 without a look into the size table.
    setting.AdvanceSet.SetAllRates(size == GAME_MAP_SIZE::Custom ? 1 : ConfigGame::DIC_MAP_SIZE_RATE[size]);
    setting.AdvanceSet.MaxLevel = ConfigGame::MAX_LEVEL;
    return setting;
}

GameSetting GameSetting::Tutorial() {
    GameSetting setting = Skirmish(GAME_MAP_TYPE::Pangaea, GAME_MAP_SIZE::Teach, GAME_DIFFICULTY::Casual,
                                   {{0, false, PLAYER_COLOR::Blue, "Human"}, {1, true, PLAYER_COLOR::Red, "Human"}});
    setting.NeedTeach = true;
    setting.AdvanceSet.NoEventGod = true;
    setting.AdvanceSet.NoEventChest = true;
    return setting;
}

GameSetting GameSetting::Challenge(GAME_TYPE type, GAME_DIFFICULTY difficulty) {
    GameSetting setting =
        Skirmish(GAME_MAP_TYPE::Custom, GAME_MAP_SIZE::Custom, difficulty, {{0, false, PLAYER_COLOR::Blue, "Human"}});
    setting.GameType = type;
    setting.WinCondition = WIN_CONDITION::None;
    if (type == GAME_TYPE::UnitChallenge) {
        // The front slot is the person's, as Skirmish has put nature behind it.
        setting.ListPlayerSetting.front().UpgradeHammer =
            ManagerUnitChallenge::GetRandomUpgradeDictionaryForUnitChallenge();
    }

    ::AdvanceSet& advance = setting.AdvanceSet;
    advance.NoEventGod = advance.NoEventClimate = advance.NoEventNpc = advance.NoEventChest = true;
    // Replaces the 1 that Skirmish set for the Custom size; the other rates keep it.
    advance.RateExpUnit = 0.75f;
    advance.MaxLevel = 36;
    return setting;
}

std::vector<TILE_STYLE> GameSetting::DefaultTileStyles() {
    return {TILE_STYLE::Ice, TILE_STYLE::Normal, TILE_STYLE::Sand};
}

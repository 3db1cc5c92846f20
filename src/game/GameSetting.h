#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/ConfigRace.h"
#include "editor/TriggerInfo.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "game/GameEnums.h"
#include "map/TileType.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/PlayerObjectData.h"
#include "upgrades/UpgradeData.h"

struct AdvanceSet {
    bool QuickAI = false;
    bool CrazyNeutral = false;
    bool NoEventGod = false;
    bool NoEventClimate = false;
    bool NoEventNpc = false;
    bool NoEventChest = false;
    bool Dragon = false;
    bool AncientBoss = false;
    bool NoVision = false;
    bool NoMagic = false;
    bool NoShop = false;
    // Stretches everything that is counted in turns: a game on a large map lasts longer.
    float RateMapBase = 0;
    float RateExpUnit = 0;
    float RateExpCity = 0;
    float RateKnowledge = 0;
    float RateHammer = 0;
    float RateExpGod = 0;
    int MaxLevel = 0;

    void SetAllRates(float rate) {
        RateMapBase = RateExpUnit = RateExpCity = RateKnowledge = RateHammer = RateExpGod = rate;
    }

    RECORD("Game.AdvanceSet", QuickAI, CrazyNeutral, NoEventGod, NoEventClimate, NoEventNpc, NoEventChest, Dragon,
           AncientBoss, NoVision, NoMagic, NoShop, RateMapBase, RateExpUnit, RateExpCity, RateKnowledge, RateHammer,
           RateExpGod, MaxLevel)
};

// One player slot.
struct PlayerObjectDataMapCreate {
    int Team = 0;
    bool IsAI = false;
    PLAYER_COLOR Color{};
    std::string Race;
    // Start resources; only maps of the type Custom use them.
    std::optional<int> Gold{};
    std::optional<int> Knowledge{};
    std::optional<int> Hammer{};
    std::optional<int> Mana{};
    // Upgrades chosen in advance; empty for none.
    HammerChoices UpgradeHammer{};
    KnowledgeGrid UpgradeKnowledge{};
    ItemPresets UpgradeUnitItem{};

    // The editor gives a slot all three of them.
    bool LacksEmpty() const { return UpgradeKnowledge.empty(); }

    RECORD("MapObject.PlayerObject.PlayerObjectDataMapCreate", Team, IsAI, Color, Race, Gold, Knowledge, Hammer, Mana,
           UpgradeHammer OR_NULL, UpgradeKnowledge OR_NULL, UpgradeUnitItem OR_NULL)
};

// Everything that defines a game before it starts. It is stored in every save game and every map file.
struct GameSetting {
    static constexpr int MAX_PLAYERS = 6;  // besides nature

    GAME_TYPE GameType{};
    WIN_CONDITION WinCondition{};
    GAME_DIFFICULTY Difficulty{};
    GAME_MAP_TYPE MapType{};
    GAME_MAP_SIZE MapSize{};
    // In player order; the last slot is the nature player.
    std::vector<PlayerObjectDataMapCreate> ListPlayerSetting;
    bool NeedTeach = false;
    ::AdvanceSet AdvanceSet;
    std::string MapName;
    std::vector<TILE_STYLE> ListTileStyle;
    // A map's own rows, which replace the packaged ones.
    std::optional<OrderedMap<std::string, RaceDataConstant>> RaceTable;
    std::optional<OrderedMap<std::string, UnitDataConstant>> UnitTable;
    std::optional<OrderedMap<std::string, CityDataConstant>> CityTable;
    std::optional<OrderedMap<std::string, ItemConfig>> ItemTable;
    std::vector<TriggerInfo> ListTrigger;
    // Set for a campaign battle only.
    std::optional<CAMPAIGN_LINE> CampaignLine;
    int CampaignIndex = 0;
    int CampaignDifficulty = 0;

    // A game on a random map, with the rates of its size. The nature player is added behind `players`.
    static GameSetting Skirmish(GAME_MAP_TYPE type, GAME_MAP_SIZE size, GAME_DIFFICULTY difficulty,
                                std::vector<PlayerObjectDataMapCreate> players);
    static GameSetting Tutorial();
    static GameSetting Challenge(GAME_TYPE type, GAME_DIFFICULTY difficulty);
    static std::vector<TILE_STYLE> DefaultTileStyles();

    RECORD("Game.GameSetting", GameType, WinCondition, Difficulty, MapType, MapSize, ListPlayerSetting, NeedTeach,
           AdvanceSet, MapName OR_NULL, ListTileStyle OR_NULL, RaceTable, UnitTable, CityTable, ItemTable,
           ListTrigger OR_NULL, CampaignLine, CampaignIndex, CampaignDifficulty)
};

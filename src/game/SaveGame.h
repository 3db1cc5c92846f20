#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Grid.h"
#include "game/GameControlBase.h"
#include "game/GameSetting.h"
#include "map/MapData.h"
#include "objects/PlayerObjectData.h"
#include "progress/ChallengeData.h"

struct GameControlDataVariable {
    GameControlNormalDataVariable DataNormal;
    OrderedMap<int, AIDataVariable> DataAI;
    std::vector<PlayerObjectDataVariable> DataPlayer;
    GameEventDataVariable DataEvent;
    GodDataVariable DataGod;
    std::optional<TeachDataVariable> DataTeach;
    StatisticDataVariable DataStatistic;
    std::optional<ShopDataVariable> DataShop;
    std::optional<TriggerDataVariable> DataTrigger;
    std::optional<CampaignDataVariable> DataCampaign;
    std::optional<HeroChallengeDataVariable> DataHeroChallenge;
    std::optional<UnitChallengeDataVariable> DataUnitChallenge;

    RECORD("Game.GameControlDataVariable", DataNormal, DataAI, DataPlayer, DataEvent, DataGod, DataTeach, DataStatistic,
           DataShop, DataTrigger, DataCampaign, DataHeroChallenge, DataUnitChallenge)
};

// The root of a save game: a game inside a person's turn, whose start has already run.
struct GameDataVariable {
    int Version = 0;
    GameControlDataVariable DataControl;
    Grid<MapDataVariable> DataMap;
    GameSetting DataSetting;

    RECORD("Game.GameDataVariable", Version, DataControl, DataMap, DataSetting)
};

// The save games in the user folder, by the names the player knows them under.
struct SaveFile {
    static constexpr const char* FOLDER = "/Save";
    static constexpr const char* EXTENSION = ".save";

    static std::string PathOf(const std::string& name) { return std::string(FOLDER) + "/" + name + EXTENSION; }
    static bool Exists(const std::string& name);

    // A record that a game can be built from, or nothing and a line in the log. The file is left as it is.
    static std::optional<GameDataVariable> Read(const std::string& name);
    // On false, which comes with a tip, an older file of that name is still whole.
    [[nodiscard]] static bool Write(const std::string& name, const GameDataVariable& data);
};

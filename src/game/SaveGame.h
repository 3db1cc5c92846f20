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

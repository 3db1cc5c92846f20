#pragma once

#include <optional>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

ENUM_IN("Count.Statistic", STATISTIC_TYPE, DamageUnit, DamageMagic, DamageBuff, HealUnit, HealMagic, HealBuff,
        UnitRecruit, UnitKill, UnitDie, HeroRecruit, HeroKill, HeroDie, NatureKill, AcientKill, BossKill, ItemGet,
        EpicGet, LegendGet, GoldGet, KnowledgeGet, HammerGet, ManaGet, KnowledgeUpgrade, HammerUpgrade, BuildingCreate,
        BuildingUpgrade, CastleExp, UnitExp);

struct StatisticDataVariable {
    // By player index, without the nature player.
    std::vector<OrderedMap<STATISTIC_TYPE, int>> ListStatistic;

    RECORD("Count.Statistic.StatisticDataVariable", ListStatistic)
};

// Counts only grow; at the end of their range they stay.
int AddCounts(int count, int value);

struct ConfigStatistic {
    // The pages of the game end screen.
    static const std::vector<std::vector<STATISTIC_TYPE>> ARRAY_STATISTIC_TYPE;
};

// What each player has done in this game. ManagerCount does the counting.
class GameControlStatistic {
public:
    void Initial(const std::optional<StatisticDataVariable>& data);
    const StatisticDataVariable& StatisticData() const { return m_DataVariable; }

    // The nature player is not counted.
    void AddNumberToPlayer(int playerIndex, STATISTIC_TYPE type, int value);
    int GetValue(int playerIndex, STATISTIC_TYPE type) const;

private:
    StatisticDataVariable m_DataVariable;
};

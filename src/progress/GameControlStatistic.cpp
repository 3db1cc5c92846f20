#include "progress/GameControlStatistic.h"

#include <algorithm>
#include <climits>

#include "game/GameSetting.h"
#include "game/MyGameManager.h"

using enum STATISTIC_TYPE;

const std::vector<std::vector<STATISTIC_TYPE>> ConfigStatistic::ARRAY_STATISTIC_TYPE{
    {DamageUnit, DamageMagic, DamageBuff, HealUnit, HealMagic, HealBuff},
    {UnitRecruit, UnitKill, UnitDie, HeroRecruit, HeroKill, HeroDie},
    {NatureKill, AcientKill, BossKill, ItemGet, EpicGet, LegendGet},
    {GoldGet, KnowledgeGet, HammerGet, ManaGet},
    {KnowledgeUpgrade, HammerUpgrade, BuildingCreate, BuildingUpgrade, CastleExp, UnitExp},
};

int AddCounts(int count, int value) {
    return static_cast<int>(std::clamp<long long>(static_cast<long long>(count) + value, INT_MIN, INT_MAX));
}

void GameControlStatistic::Initial(const std::optional<StatisticDataVariable>& data) {
    m_DataVariable = data.value_or(StatisticDataVariable{});
    m_DataVariable.ListStatistic.resize(CurrentSetting().ListPlayerSetting.size() - 1);
}

void GameControlStatistic::AddNumberToPlayer(int playerIndex, STATISTIC_TYPE type, int value) {
    if (playerIndex >= std::ssize(m_DataVariable.ListStatistic)) return;
    int& count = m_DataVariable.ListStatistic[playerIndex][type];
    count = AddCounts(count, value);
}

int GameControlStatistic::GetValue(int playerIndex, STATISTIC_TYPE type) const {
    if (playerIndex >= std::ssize(m_DataVariable.ListStatistic)) return 0;
    const int* count = m_DataVariable.ListStatistic[playerIndex].Find(type);
    return count ? *count : 0;
}

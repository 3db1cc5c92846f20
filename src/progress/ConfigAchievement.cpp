#include "progress/ConfigAchievement.h"

#include "progress/GameControlStatistic.h"

namespace {

using enum ACHIEVEMENT;

constexpr bool SUM = false;
constexpr bool BEST = true;

struct ThreeStars {
    ACHIEVEMENT Achievement;
    int Thresholds[3];
    bool IsMax;
};

// All other achievements have one star, for doing the thing once.
constexpr ThreeStars THREE_STARS[] = {
    {HeroChallengeWin, {10, 15, 19}, BEST},

    {DamageUnit, {200'000, 1'000'000, 5'000'000}, SUM},
    {DamageMagic, {40'000, 200'000, 800'000}, SUM},
    {DamageBuff, {40'000, 200'000, 800'000}, SUM},
    {HealUnit, {20'000, 100'000, 500'000}, SUM},
    {HealMagic, {20'000, 100'000, 500'000}, SUM},
    {HealBuff, {1000, 2000, 5000}, SUM},
    {UnitSingleDamage, {10'000, 50'000, 250'000}, BEST},
    {UnitAoeDamage, {40'000, 150'000, 500'000}, BEST},
    {MagicSingleDamage, {1000, 2000, 4000}, BEST},
    {MagicAoeDamage, {2000, 4000, 10'000}, BEST},

    {UnitRecruit, {100, 500, 2500}, SUM},
    {UnitKill, {500, 3000, 15'000}, SUM},
    {HeroRecruit, {10, 50, 250}, SUM},
    {HeroKill, {50, 250, 1250}, SUM},
    {UnitAoeKill, {5, 6, 7}, BEST},
    {MagicAoeKill, {11, 15, 19}, BEST},

    {NatureKill, {200, 1000, 5000}, SUM},
    {AcientKill, {20, 100, 400}, SUM},
    {BossKill, {2, 10, 20}, SUM},
    {ItemGet, {400, 2000, 10'000}, SUM},
    {EpicGet, {40, 200, 1000}, SUM},
    {LegendGet, {4, 20, 100}, SUM},

    {GoldGet, {10'000, 50'000, 200'000}, SUM},
    {KnowledgeGet, {10'000, 50'000, 200'000}, SUM},
    {HammerGet, {10'000, 50'000, 200'000}, SUM},
    {ManaGet, {5000, 25'000, 100'000}, SUM},

    {KnowledgeUpgrade, {20, 100, 400}, SUM},
    {HammerUpgrade, {20, 100, 400}, SUM},
    {BuildingCreate, {30, 150, 600}, SUM},
    {BuildingUpgrade, {50, 400, 1500}, SUM},
    {CastleExp, {10'000, 50'000, 250'000}, SUM},
    {UnitExp, {10'000, 50'000, 250'000}, SUM},
};

}  // namespace

ConfigAchievement::ConfigAchievement() {
    for (ACHIEVEMENT achievement : EnumValues<ACHIEVEMENT>()) {
        const auto group = static_cast<ACHIEVEMENT_TYPE>(static_cast<int>(achievement) / 1000 - 1);
        m_DicAchievement[achievement] = {group, {1}, SUM};
    }
    for (const ThreeStars& row : THREE_STARS) {
        AchievementNode& node = m_DicAchievement[row.Achievement];
        node.ArrayNum.assign(std::begin(row.Thresholds), std::end(row.Thresholds));
        node.IsMax = row.IsMax;
    }
}

const AchievementNode& ConfigAchievement::Get(ACHIEVEMENT achievement) const {
    return m_DicAchievement.at(achievement);
}

std::vector<ACHIEVEMENT> ConfigAchievement::GetListForType(ACHIEVEMENT_TYPE type) const {
    std::vector<ACHIEVEMENT> list;
    for (const auto& [achievement, node] : m_DicAchievement) {
        if (node.AchievementType == type) list.push_back(achievement);
    }
    return list;
}

std::optional<ACHIEVEMENT> ConfigAchievement::ForStatistic(STATISTIC_TYPE statistic) {
    return ParseEnum<ACHIEVEMENT>(EnumName(statistic));
}

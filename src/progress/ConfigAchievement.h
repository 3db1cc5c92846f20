#pragma once

#include <optional>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"

enum class STATISTIC_TYPE : int;

ENUM(ACHIEVEMENT_TYPE, Common, Damage, Unit, Adventure, Economy, Upgrade);

// In the order in which they are shown. The thousands of a value give its group.
ENUM_IN("Count.Achievement", ACHIEVEMENT,
     GameWin = 1001, GameLose, DragonWin, HumanWin = 1011, UndeadWin, SteamWin, WildWin,
     PangaeaWin = 1021, LandWin, HillWin, LakeWin, IslandWin, ContinentWin,
     RiverWin = 1033, CenterIslandWin, XRiverWin, HLandWin, BigRiverWin,
     HellWin = 1027, HeavenWin, NoHeroWin, NoDieWin, QuickWin, HeroChallengeWin,
     DamageUnit = 2001, DamageMagic, DamageBuff, HealUnit, HealMagic, HealBuff, UnitSingleDamage, UnitAoeDamage,
     MagicSingleDamage, MagicAoeDamage,
     UnitRecruit = 3001, UnitKill, HeroRecruit, HeroKill, UnitAoeKill, MagicAoeKill,
     NatureKill = 4001, AcientKill, BossKill, ItemGet, EpicGet, LegendGet, EmperorCloth, GodLightKill, GodDarkKill,
     WineBucket, KillSage, KillNobe, KillCraftsman, KillWizard, ChosenOne, PunishOne,
     GoldGet = 5001, KnowledgeGet, HammerGet, ManaGet,
     KnowledgeUpgrade = 6001, HammerUpgrade, BuildingCreate, BuildingUpgrade, CastleExp, UnitExp);

struct AchievementNode {
    ACHIEVEMENT_TYPE AchievementType{};
    // What each star takes.
    std::vector<int> ArrayNum;
    // The best single value counts, not the sum.
    bool IsMax = false;
};

class ConfigAchievement : public BaseSingleton<ConfigAchievement> {
public:
    ConfigAchievement();

    const OrderedMap<ACHIEVEMENT, AchievementNode>& All() const { return m_DicAchievement; }
    const AchievementNode& Get(ACHIEVEMENT achievement) const;
    std::vector<ACHIEVEMENT> GetListForType(ACHIEVEMENT_TYPE type) const;
    // The achievement of the same name; deaths have none.
    static std::optional<ACHIEVEMENT> ForStatistic(STATISTIC_TYPE statistic);

private:
    OrderedMap<ACHIEVEMENT, AchievementNode> m_DicAchievement;
};

#include "progress/ManagerCount.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/ActionResult.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerTeach.h"

namespace {

using enum STATISTIC_TYPE;

bool EarnsAchievements(int playerIndex) { return ManagerAchievement::Instance().CheckNeedAchievement(playerIndex); }

void Achieve(ACHIEVEMENT achievement, int value) { ManagerAchievement::Instance().AddValue(achievement, value); }

STATISTIC_TYPE GetHealthStatistic(RESULT_STATISTIC source, bool isHeal) {
    if (source == RESULT_STATISTIC::SpellActive) return isHeal ? HealUnit : DamageUnit;
    if (source == RESULT_STATISTIC::Magic) return isHeal ? HealMagic : DamageMagic;
    return isHeal ? HealBuff : DamageBuff;
}

STATISTIC_TYPE GetCreatureStatistic(const BaseUnit& creature) {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(creature.Info().UnitType);
    if (row.ItemDropType == ITEM_DROP_TYPE::BossBig) return BossKill;
    return creature.Info().IsAncient ? AcientKill : NatureKill;
}

// The records count the whole blow, also what goes beyond the target's health.
void CheckRecords(const DoResultBack& result, bool isMagic) {
    int single = 0;
    int total = 0;
    for (const ActionResultHealth& hit : result.DicHp) {
        const int loss = std::max(0, -hit.Health.Change);
        single = std::max(single, loss);
        total = AddCounts(total, loss);
    }
    Achieve(isMagic ? ACHIEVEMENT::MagicSingleDamage : ACHIEVEMENT::UnitSingleDamage, single);
    Achieve(isMagic ? ACHIEVEMENT::MagicAoeDamage : ACHIEVEMENT::UnitAoeDamage, total);
    Achieve(isMagic ? ACHIEVEMENT::MagicAoeKill : ACHIEVEMENT::UnitAoeKill, static_cast<int>(result.ListDead.size()));

    for (const BaseUnit* dead : result.ListDead) {
        if (dead->Info().UnitType == "BossGodLight") Achieve(ACHIEVEMENT::GodLightKill, 1);
        if (dead->Info().UnitType == "BossGodDark") Achieve(ACHIEVEMENT::GodDarkKill, 1);
    }
}

}  // namespace

void ManagerCount::AddResult(int playerIndex, const DoResultBack& result, RESULT_STATISTIC source) {
    for (const ActionResultHealth& hit : result.DicHp) {
        const int maximum = hit.Object->GetAttribute(GAME_ATTRIBUTE::Health);
        const int change = std::max(0, std::min(hit.Health.After(), maximum)) - hit.Health.Before;
        AddSpeValue(playerIndex, GetHealthStatistic(source, change > 0), std::abs(change));
    }
    for (const BaseUnit* dead : result.ListDead) {
        const bool isHero = dead->Info().IsHero;
        AddSpeValue(playerIndex, isHero ? HeroKill : UnitKill, 1);
        AddSpeValue(dead->PlayerIndex(), isHero ? HeroDie : UnitDie, 1);
        if (isHero) ManagerTeach::Instance().CompleteTeach(playerIndex, TEACH_ACTION::KillHero);
        if (CurrentGame().Player.IsNaturePlayer(dead->PlayerIndex()))
            AddSpeValue(playerIndex, GetCreatureStatistic(*dead), 1);
    }
    if (source != RESULT_STATISTIC::Effect && EarnsAchievements(playerIndex)) {
        CheckRecords(result, source == RESULT_STATISTIC::Magic);
    }
}

void ManagerCount::AddRecruit(const BaseUnit& unit) {
    if (EarnsAchievements(unit.PlayerIndex())) ManagerTeach::Instance().CompleteTeachRecruit(unit);
    AddSpeValue(unit.PlayerIndex(), unit.Info().IsHero ? HeroRecruit : UnitRecruit, 1);
}

void ManagerCount::AddItem(int playerIndex, const std::string& item) {
    const int level = ConfigItem::Instance().GetItemConfig(item).Level;
    AddSpeValue(playerIndex, level == 4 ? LegendGet : level == 3 ? EpicGet : ItemGet, 1);

    if (!EarnsAchievements(playerIndex)) return;
    if (item == "EmperorClothes") Achieve(ACHIEVEMENT::EmperorCloth, 1);
    if (item == "WineBucket") Achieve(ACHIEVEMENT::WineBucket, 1);
}

void ManagerCount::AddIncome(int playerIndex, const Income& income) {
    AddSpeValue(playerIndex, GoldGet, TruncateToInt(income.Gold));
    AddSpeValue(playerIndex, KnowledgeGet, TruncateToInt(income.Knowledge));
    AddSpeValue(playerIndex, HammerGet, TruncateToInt(income.Hammer));
    AddSpeValue(playerIndex, ManaGet, TruncateToInt(income.Mana));
}

void ManagerCount::AddSpeValue(int playerIndex, STATISTIC_TYPE type, int value) {
    CurrentGame().Statistic.AddNumberToPlayer(playerIndex, type, value);
    if (!EarnsAchievements(playerIndex)) return;
    if (const std::optional<ACHIEVEMENT> achievement = ConfigAchievement::ForStatistic(type))
        Achieve(*achievement, value);
}

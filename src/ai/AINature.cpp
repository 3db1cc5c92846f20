#include "ai/AINature.h"

#include "core/NormalFunction.h"
#include "game/ManagerNature.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

// A wanderer is roused by a blow, never by what it sees.
UNIT_AI_STATE CheckUnitActive(UNIT_AI_STATE state, bool isInBattle) {
    using enum UNIT_AI_STATE;
    if (state == Search || state == SearchActive) return isInBattle ? SearchActive : Search;
    return state == WanderActive && !isInBattle ? Wander : state;
}

bool IsBlow(const BaseUnit& unit, UnitFaker& faker, const UnitOption& option) {
    const BaseSpellActive& spell = ManagerSpellActive::Instance().GetSpell(option.Spell.SpellType);
    if (spell.Info().ResultType != SPELL_RESULT_TYPE::Damage) return false;
    const PretendedMove move(unit, faker, option.MoveRowCol, option.UsedMovePoint);
    const auto isFoe = [&unit](const BaseMapObject* target) { return target->Team() != unit.Team(); };
    return std::ranges::any_of(spell.GetTargetAll(faker, option.TargetRowCol), isFoe);
}

// What leaves the unit its blow, or calls others up to strike as well.
bool MayPrecedeBlow(const BaseUnit& unit, const UnitOption& option) {
    const SpellInfoActive& info = ManagerSpellActive::Instance().GetInfo(option.Spell.SpellType);
    const bool isCall = info.ResultType == SPELL_RESULT_TYPE::Nothing;
    return option.MoveRowCol == unit.GetRowCol() && !info.IsEndSpell && (isCall || !info.NeedAttackTime);
}

}  // namespace

// A god needs no mana, and tries each of its magics once in a turn.
BaseAI::Action BaseAINature::MagicStage() {
    const std::optional<GOD_TYPE> god = GetGodInGame();
    while (god && m_NextGodMagic < ConfigUpgradeGod::DIC_GOD_MAGIC[*god].size()) {
        if (Action cast = ChooseCast(ConfigUpgradeGod::DIC_GOD_MAGIC[*god][m_NextGodMagic++])) return cast;
    }
    m_NextGodMagic = 0;
    return {};
}

std::optional<GOD_TYPE> AINature::GetGodInGame() const {
    return ManagerUpgradeGod::Instance().IsGodInBattle() ? CurrentGame().God.FinalGod() : std::nullopt;
}

void AINature::PurchaseStage() { ManagerNature::Instance().CreateNature(); }

BaseUnit* AINature::GetNextUnit() const {
    for (BaseUnit* unit : CurrentMap().Units()) {
        if (unit->AIState() != UNIT_AI_STATE::Garrison && MayAct(*unit)) return unit;
    }
    return nullptr;
}

void AINature::SetUpUnitInfo(const BaseUnit& unit) {
    SetUpUnitReach(unit);
    m_InfoUnit.AIState = CheckUnitActive(unit.AIState(), m_InfoUnit.IsInBattle);
}

std::vector<UnitOption> AINature::GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const {
    if (m_InfoUnit.AIState != UNIT_AI_STATE::Search && m_InfoUnit.AIState != UNIT_AI_STATE::Wander) {
        return BaseAI::GetUnitOption(unit, faker);
    }
    std::vector<ReturnTableSpellRange> reach = m_InfoUnit.MoveTable;
    std::erase_if(reach, [](const ReturnTableSpellRange& entry) { return !entry.CanMove; });
    if (reach.empty()) return {GetUnitDefaultOption(faker, unit.GetRowCol(), 0)};
    const ReturnTableSpellRange goal = NormalFunction::GetRandomFromList(reach);
    return {GetUnitDefaultOption(faker, goal.Cell, unit.GetCurrentMovePoint() - goal.RemainMovePoint)};
}

std::optional<GOD_TYPE> AIHeroChallenge::GetGodInGame() const {
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(m_PlayerIndex)) {
        for (const GOD_TYPE god : ManagerUpgradeGod::GetCurrentGods()) {
            if (unit->Info().UnitType == ConfigUpgradeGod::DIC_GOD_UNIT[god].back()) return god;
        }
    }
    return {};
}

std::vector<UnitOption> AIHeroChallenge::GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const {
    std::vector<UnitOption> options = BaseAI::GetUnitOption(unit, faker);
    const auto isBlow = [&](const UnitOption& option) { return IsBlow(unit, faker, option); };
    if (std::ranges::any_of(options, isBlow)) {
        std::erase_if(options,
                      [&](const UnitOption& option) { return !MayPrecedeBlow(unit, option) && !isBlow(option); });
    }
    return options;
}

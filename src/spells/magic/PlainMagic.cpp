/*
 * Supplies the shared behaviour from which the magics of the races and gods are put together, so
 * that most of them need little more than numbers and effects. A magic's row and numbers are fixed
 * when it is built; at a cast, the caster's level and upgrades turn them into a health change, a
 * buff, an element or a unit. Hits on targets are described as attempts and returned, whereas
 * elements and units are put on the map directly in the use stage. Changes to the map never depend
 * on whether the cast is seen; vision decides about the cast's display and its pause.
 */
#include "spells/magic/PlainMagic.h"

#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/framework/Summon.h"

namespace magic {

SpellInfoMagic Row(SPELL_MAGIC id, SPELL_TARGET_TYPE target, SPELL_RESULT_TYPE result, Terms terms) {
    SpellInfoMagic row{.SpellMagic = id,
                       .TargetType = target,
                       .ResultType = result,
                       .ManaCost = terms.Mana,
                       .Range = terms.Range,
                       .CoolDown = terms.CoolDown,
                       .UnlockLevel = terms.Unlock,
                       .GodType = terms.God};
    // Heals and buffs keep an empty type. A class that wants another type for its damage must set
    // it after this, in its constructor body.
    if (result == SPELL_RESULT_TYPE::Damage) row.DamageType = DAMAGE_TYPE::Magic;
    return row;
}

// Results other than Damage and Heal end here without an attempt, before any number is read.
// Number 1 is read for heals alone, so a damage magic may have just number 0.
std::optional<ActionAttemptHealth> PlainMagic::GetSpellAttemptHealth(const MagicHit& hit) const {
    const bool isDamage = m_Info.ResultType == SPELL_RESULT_TYPE::Damage;
    if (!isDamage && m_Info.ResultType != SPELL_RESULT_TYPE::Heal) return {};
    return GetAttemptHealth(hit.Caster, hit.Target, isDamage ? ATTEMPT_HEALTH_TYPE::Damage : ATTEMPT_HEALTH_TYPE::Heal,
                            m_Info.DamageType.value_or(DAMAGE_TYPE::Holy), GetAmount(hit),
                            isDamage ? 0 : GetNumber(1, hit.Level));
}

// With number 0 at 100 and an upgrade of 50, an upgraded caster gets 150. The upgrade belongs to
// the caster's player, not to the target's.
int PlainMagic::GetAmount(const MagicHit& hit) const {
    const int amount = GetNumber(0, hit.Level);
    return m_AmountUpgradeIndex ? amount + GetNumberUpgrade(hit.Caster.PlayerIndex(), *m_AmountUpgradeIndex, hit.Level)
                                : amount;
}

// A magic with an upgraded buff but no word buff gives nothing until the player has the upgrade.
std::optional<BUFF_TYPE> PlainMagic::GetBuff(int playerIndex) const {
    return m_UpgradedBuff && HasUpgrade(playerIndex) ? m_UpgradedBuff : m_WordBuff;
}

ActionAttempt PlainMagic::GetSpellAttemptBuff(const MagicHit& hit) const {
    const int caster = hit.Caster.PlayerIndex();
    const std::optional<BUFF_TYPE> buff = GetBuff(caster);
    if (!buff) return {};
    // Without a stack index the buff has one stack. With one, number 1 is the base count, and as a
    // heal reads the same number as morale, the two uses would clash in one magic.
    const int stack = m_StackUpgradeIndex ? GetNumber(1, 0) + GetNumberUpgrade(caster, *m_StackUpgradeIndex, 0) : 1;
    return GetAttemptBuff(hit.Caster, hit.Target, hit.Level, *buff, stack);
}

ElementMagic::ElementMagic(SPELL_MAGIC id, ELEMENT_TYPE element, Terms terms, SpellNumbers numbers)
    : BaseSpellMagic(Row(id, SPELL_TARGET_TYPE::TileAll, SPELL_RESULT_TYPE::Nothing, terms), std::move(numbers)),
      m_Element(element) {}

// The element takes the caster's colour and level at the time of the cast. It is laid before the
// vision test, so it also exists for those who see nothing.
void ElementMagic::SpellStageUse(int playerIndex, RowCol cell, bool inVision) const {
    PlaceElement(m_Element, cell, ColorOf(playerIndex), GetSpellLevel(playerIndex));
    if (!inVision) return;
    QueueCastDisplay(playerIndex, cell);
    GameManagerAnimation::Instance().AddInterval(RESULT_STEP_TIME);
}

// Number 0 is the level of the unit. Derived classes append their own numbers behind it.
UnitMagic::UnitMagic(SPELL_MAGIC id, Terms terms)
    : BaseSpellMagic(Row(id, SPELL_TARGET_TYPE::Spe, SPELL_RESULT_TYPE::Nothing, terms),
                     {Linear(0, 1).UpToMaxLevelOfGame()}) {}

std::vector<RowCol> UnitMagic::GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const {
    return GetSitesAround(MapGame::Current().GetPlayerUnitList(playerIndex), TeamOf(playerIndex));
}

bool UnitMagic::IsSite(RowCol cell) {
    const MapGame& map = MapGame::Current();
    return !map.GetUnitInRowCol(cell) && !map.GetCityInRowCol(cell) && IsBuildingGround(cell);
}

// Sites come in the order of the units, and a cell next to two of them appears twice. Vision is
// that of the given team, so the units themselves may belong to anybody.
std::vector<RowCol> UnitMagic::GetSitesAround(const std::vector<BaseUnit*>& units, int team) {
    std::vector<RowCol> sites;
    for (const BaseUnit* unit : units) {
        for (const RowCol cell : Ring(unit->GetRowCol())) {
            if (IsSite(cell) && MapGame::Current().Vision().IsTileInVision(team, cell)) sites.push_back(cell);
        }
    }
    return sites;
}

// The type of the unit is the name of the magic's id, so the two names must stay equal. The
// display is queued first, because PlaceUnit queues the appearance that should follow it.
void UnitMagic::SpellStageUse(int playerIndex, RowCol cell, bool inVision) const {
    if (inVision) QueueCastDisplay(playerIndex, cell);
    PlaceUnit(playerIndex, cell, std::string(EnumName(Id())));
}

void UnitMagic::PlaceUnit(int playerIndex, RowCol cell, const std::string& unitType) const {
    const int level = GetNumber(0, GetSpellLevel(playerIndex));
    BaseUnit& unit =
        MapGame::Current().InitUnit(cell, {.UnitType = unitType, .Color = ColorOf(playerIndex), .Level = level});
    // Ends the new unit's turn at once, which keeps it from acting in the turn it arrives.
    unit.SetTurnOver(true);
    QueueAppearance(unit);
}

int TeamOf(int playerIndex) { return PlayerOf(playerIndex).Team(); }
PLAYER_COLOR ColorOf(int playerIndex) { return CurrentGame().Player.GetColorForPlayerIndex(playerIndex); }

}  // namespace magic

#include "spells/ManagerSpellAura.h"

#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/SpellFamilies.h"

ManagerSpellAura::ManagerSpellAura() : SpellRegistry(std::make_unique<BaseSpellAura>(SpellInfoAura{})) {
    aura::RegisterUnits(*this);
    aura::RegisterItems(*this);
    aura::RegisterCities(*this);
    aura::RegisterElements(*this);

    using enum SPELL_AURA;
    // clang-format off
    SortListed({{Chest, TauntRange}, {KingSword, CoolDownStone}, {Tornado, Smoke}, {Hospital, LavaStatue},
        {AuraFishQueen}, {AuraWhaleMove}, {AuraAntiAttack, AuraDwarfBishop}, {AuraDwarfGeneral}});
    // clang-format on
}

int ManagerSpellAura::GetSpellLevel(const GameSpellAura& spell, const BaseMapObject& carrier) const {
    if (spell.Level) return *spell.Level;
    const MAP_OBJECT_TYPE kind = carrier.ObjectType();
    const bool hasLevel = kind == MAP_OBJECT_TYPE::Unit || kind == MAP_OBJECT_TYPE::Element;
    return hasLevel ? carrier.GetAttribute(GAME_ATTRIBUTE::SpellLevel) : 0;
}

std::optional<int> ManagerSpellAura::GetAttritbuteChange(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                                         GAME_ATTRIBUTE attribute) const {
    const BaseSpellAura& aura = GetSpell(id);
    // Most reads are for attributes that the aura leaves alone, so that is asked first.
    const std::optional<int> change = aura.GetAttritbuteChange(unit, level, team, attribute);
    return change && aura.IsWorkOnUnit(unit, team) ? change : std::nullopt;
}

std::optional<int> ManagerSpellAura::GetMoveCostChange(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                                       TILE_TYPE tile) const {
    const BaseSpellAura& aura = GetSpell(id);
    return aura.IsWorkOnUnit(unit, team) ? aura.GetMoveCostChange(unit, level, team, tile) : std::nullopt;
}

std::optional<float> ManagerSpellAura::GetMoveCostBase(SPELL_AURA id, const BaseUnit& unit, int level, int team,
                                                       TILE_TYPE tile) const {
    const BaseSpellAura& aura = GetSpell(id);
    return aura.IsWorkOnUnit(unit, team) ? aura.GetMoveCostBase(unit, level, team, tile) : std::nullopt;
}

std::span<const BUFF_EFFECT> ManagerSpellAura::GetListEffect(SPELL_AURA id, const BaseUnit& unit, int team) const {
    const BaseSpellAura& aura = GetSpell(id);
    if (aura.Info().ListEffect.empty() || !aura.IsWorkOnUnit(unit, team)) return {};
    return aura.Info().ListEffect;
}

void ManagerSpellAura::OnTriggerUnitMove(SPELL_AURA id, BaseUnit& unit, int level, int team, RowCol cell) const {
    const BaseSpellAura& aura = GetSpell(id);
    if (aura.IsWorkOnUnit(unit, team)) aura.OnTriggerUnitMove(unit, level, team, cell);
}

void ManagerSpellAura::OnTriggerTurnUnit(SPELL_AURA id, BaseUnit& unit, int level, int team, RowCol cell,
                                         GAME_TURN_CHECK check) const {
    const BaseSpellAura& aura = GetSpell(id);
    const GameControlBase& game = CurrentGame();
    if (unit.PlayerIndex() != game.CurrentPlayerIndex() || !aura.IsWorkOnUnit(unit, team)) return;

    const ActionAttempt attempt = check == GAME_TURN_CHECK::Start
                                      ? aura.OnTriggerAttemptTurnStart(unit, level, team, cell)
                                      : aura.OnTriggerAttemptTurnEnd(unit, level, team, cell);
    ManagerActionResult::Instance().DoAttempt(attempt, &game.Player.GetNatureObject(), RESULT_STATISTIC::None,
                                              unit.GetRowCol());
}

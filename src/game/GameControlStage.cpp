#include "game/GameControlStage.h"

#include <algorithm>

#include "core/ConfigWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/ConfigMap.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellActive.h"

namespace {

const BaseSpellActive& SpellOf(SPELL_ACTIVE spell) { return ManagerSpellActive::Instance().GetSpell(spell); }

// What a unit is most likely selected for.
SPELL_ACTIVE GetDefaultSpell(const BaseUnit& unit) {
    for (const GameSpellActive& record : unit.GetSpellActiveList(ACTIVE_SPELL_VIEW::ReadyToUse)) {
        const BaseSpellActive& spell = SpellOf(record.SpellType);
        if (spell.Id() == SPELL_ACTIVE::Attack || spell.Id() == SPELL_ACTIVE::Heal) return spell.Id();
        if (spell.GetIsNeedTarget() && spell.Info().IsAttackSpell && !spell.Info().IsCommonSpell) return spell.Id();
    }
    return SPELL_ACTIVE::Move;
}

// Where the unit could go and strike in a fresh turn. Some shoot farther from a standstill than after a walk.
std::vector<ReturnTableSpellRange> GetNextReach(const BaseUnit& unit) {
    UnitFaker next(unit);
    next.SetUsedMovePoint(0);
    const float movePoint = next.GetCurrentMovePoint();
    const std::vector<ReturnTableSpellRange> standing = HelperUnit::GetReach(next, 0, false);
    next.SetUsedMovePoint(movePoint);
    std::vector<ReturnTableSpellRange> all = HelperUnit::GetReach(next, movePoint, false);
    for (const ReturnTableSpellRange& reach : standing) {
        const auto known = std::ranges::find(all, reach.Cell, &ReturnTableSpellRange::Cell);
        if (known == all.end()) {
            all.push_back(reach);
        } else {
            known->CanAttack |= reach.CanAttack;
        }
    }
    return all;
}

// For another player's unit.
void ShowReach(const BaseUnit& unit) {
    MapGame& map = CurrentMap();
    std::vector<RowCol> moves;
    std::vector<RowCol> attacks;
    for (const ReturnTableSpellRange& reach : GetNextReach(unit)) {
        if (!map.Vision().IsTileInCurrentVision(reach.Cell)) continue;
        // Without the invisible, whom a red cell would give away.
        const bool hasEnemy = HelperMap::IsTileHaveEnemy(unit.Team(), reach.Cell, false);
        if (reach.CanAttack && (hasEnemy || !reach.CanMove || reach.RemainMovePoint <= 0)) {
            attacks.push_back(reach.Cell);
        } else if (reach.CanMove) {
            moves.push_back(reach.Cell);
        }
    }
    map.HighLight().SetHighLight(unit.GetRowCol(), MAP_HIGHLIGHT_COLOR::Blue, moves);
    map.HighLight().SetHighLight(unit.GetRowCol(), MAP_HIGHLIGHT_COLOR::Red, attacks);
}

}  // namespace

bool GameControlStage::CanBeControledByPlayer() const { return m_GameControl.CanTouch() && !m_GameControl.IsAITurn(); }

bool GameControlStage::UnitIsControledByPlayer(const BaseUnit& unit) const {
    return unit.PlayerIndex() == m_GameControl.CurrentPlayerIndex() && !m_GameControl.IsAITurn();
}

void GameControlStage::OnSelectTile(std::optional<RowCol> cell, TOUCH_BUTTON_TYPE button) {
    if (!CanBeControledByPlayer()) return;
    if (!cell || !CurrentMap().Vision().IsTileInCurrentVision(*cell)) {
        UnSelectTarget();
    } else if (m_Stage == GAME_CONTROL_STAGE::SelectSpellTarget) {
        OnStageSelectSpellTarget(*cell, button);
    } else {
        OnStageSelectTarget(*cell, button);
    }
}

void GameControlStage::OnStageSelectTarget(RowCol cell, TOUCH_BUTTON_TYPE button) {
    if (const auto refusal = GetRefusal(cell, button)) ManagerUI::Instance().StartTips(*refusal);

    BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell);
    if (unit && !unit->CanBeSeen()) unit = nullptr;  // the cell looks empty, and a click must not tell
    BaseMapObject* city = CurrentMap().GetCityInRowCol(cell);
    if (button == TOUCH_BUTTON_TYPE::Right || (!unit && !city)) {
        UnSelectTarget();
        return;
    }
    // Taps on a unit in a city take turns between the two.
    const bool isCityNext = city && (!unit || m_CurrentTarget == unit);
    SelectTarget(*(isCityNext ? city : unit));
}

void GameControlStage::OnStageSelectSpellTarget(RowCol cell, TOUCH_BUTTON_TYPE button) {
    CurrentMap().HighLight().CloseHighLight();
    m_Stage = GAME_CONTROL_STAGE::SelectTarget;

    const bool mayOrder = button != TOUCH_BUTTON_TYPE::Left && GetCommandedUnit();
    if (mayOrder && ListContains(m_ListTargetTile, cell)) {
        Order(m_SpellInUse, cell);
    } else if (mayOrder && ListContains(m_ListMoveTile, cell)) {
        Order(SPELL_ACTIVE::Move, cell);
    } else {
        OnStageSelectTarget(cell, button);
    }
}

std::optional<std::string> GameControlStage::GetRefusal(RowCol cell, TOUCH_BUTTON_TYPE button) const {
    const BaseUnit* unit = button == TOUCH_BUTTON_TYPE::Left ? nullptr : GetCommandedUnit();
    if (!unit) return {};

    const char* idle = unit->GetIdleReason();
    const SPELL_ACTIVE aimed = idle ? SPELL_ACTIVE::Attack : m_SpellInUse;
    // Whoever has chosen no skill means the attack first, also when it is spent and a skill has taken its place.
    const bool isChosen = aimed != GetDefaultSpell(*unit);
    for (const SPELL_ACTIVE spell : {isChosen ? aimed : SPELL_ACTIVE::Attack, aimed}) {
        if (!unit->CheckSpell(spell)) continue;
        if (const auto refusal = SpellOf(spell).GetRefusal(*unit, cell)) return refusal;
    }
    // A finger taps the ground to deselect.
    if (!idle || button != TOUCH_BUTTON_TYPE::Right) return {};
    const auto movePoint = static_cast<float>(unit->GetAttribute(GAME_ATTRIBUTE::MovePoint));
    const bool isInReach = ListContains(HelperMap::GetUnitSpellRangeTableMove(*unit, {}, movePoint, true), cell);
    return isInReach ? std::optional(Word(idle)) : std::nullopt;
}

void GameControlStage::OnSelectSpell(GameSpellActive spell) {
    BaseUnit* unit = GetCommandedUnit();
    if (!CanBeControledByPlayer() || spell.CoolDown != 0 || !unit) return;

    CurrentMap().HighLight().CloseHighLight();
    if (SpellOf(spell.SpellType).GetIsNeedTarget()) {
        SelectSpellInUse(*unit, spell.SpellType);
    } else {
        Order(spell.SpellType, std::nullopt);
    }
}

void GameControlStage::SelectTarget(BaseMapObject& target) {
    if (&target != m_CurrentTarget) UnSelectTarget();
    m_CurrentTarget = &target;
    target.EffectSelect();
    // In front of whoever shares the cell. A city without a guard would only cover a chest that lies on it.
    if (CurrentMap().GetUnitInRowCol(target.GetRowCol())) target.SetZorder(ConfigMap::ZORDER_SELECT);

    PlayScreen& screen = PlayScreen::Current();
    screen.OpenObjectFace(target);
    screen.CloseCreator();

    BaseUnit* unit = target.AsUnit();
    if (unit && !UnitIsControledByPlayer(*unit)) {
        screen.OpenActionBar(*unit, false);
        ShowReach(*unit);
    } else if (unit && unit->CanUse()) {
        PrepareSpell(*unit, GetDefaultSpell(*unit));
    } else {
        CurrentMap().HighLight().SetHighLightForTile(MAP_HIGHLIGHT_COLOR::Self, target.GetRowCol());
        if (unit) screen.OpenActionBar(*unit, false);
    }
}

void GameControlStage::UnSelectTarget() {
    if (m_CurrentTarget && CurrentMap().IsOnMap(*m_CurrentTarget)) m_CurrentTarget->ResetPosition();
    m_CurrentTarget = nullptr;
    m_Stage = GAME_CONTROL_STAGE::SelectTarget;
    PlayScreen::Current().CloseObjectFace();
    PlayScreen::Current().CloseActionBar();
    CurrentMap().HighLight().CloseHighLight();
}

BaseUnit* GameControlStage::GetCommandedUnit() const {
    BaseUnit* unit = m_CurrentTarget ? m_CurrentTarget->AsUnit() : nullptr;
    return unit && CurrentMap().IsOnMap(*unit) && UnitIsControledByPlayer(*unit) ? unit : nullptr;
}

void GameControlStage::PrepareSpell(BaseUnit& unit, SPELL_ACTIVE spell) {
    PlayScreen::Current().OpenActionBar(unit, true);
    SelectSpellInUse(unit, spell);
    m_Stage = GAME_CONTROL_STAGE::SelectSpellTarget;
}

void GameControlStage::SelectSpellInUse(BaseUnit& unit, SPELL_ACTIVE spell) {
    m_SpellInUse = spell;
    m_ListMoveTile = SpellOf(SPELL_ACTIVE::Move).SelectAction(unit);
    m_ListTargetTile.clear();
    if (spell != SPELL_ACTIVE::Move) m_ListTargetTile = SpellOf(spell).SelectAction(unit);
    PlayScreen::Current().OnSelectSpell(spell);
}

// The record is a fresh one: the unit's own Move has a cooldown after the first step, and may still go on walking.
void GameControlStage::Order(SPELL_ACTIVE spell, std::optional<RowCol> cell) {
    m_Stage = GAME_CONTROL_STAGE::SelectSpellTarget;
    m_SpellInUse = {};
    m_ListMoveTile.clear();
    m_ListTargetTile.clear();
    m_GameControl.Action.MapObjectUseSpell(*GetCommandedUnit(), {spell}, cell);
}

void GameControlStage::AfterObjectAction() {
    if (m_Stage != GAME_CONTROL_STAGE::SelectSpellTarget) return;
    CurrentMap().HighLight().CloseHighLight();
    BaseUnit* unit = GetCommandedUnit();
    if (!unit || !unit->CanUse()) return UnSelectTarget();
    // Who is still aiming a skill, and only put on a sword meanwhile, goes on with it.
    const GameSpellActive aimed{m_SpellInUse};
    const bool isAiming = ListContains(unit->GetSpellActiveList(ACTIVE_SPELL_VIEW::ActionBar), aimed);
    PrepareSpell(*unit, isAiming ? m_SpellInUse : GetDefaultSpell(*unit));
}

#include "objects/BaseUnit.h"

#include <algorithm>
#include <utility>

#include "buffs/ManagerBuff.h"
#include "core/HelperWord.h"
#include "editor/ManagerTrigger.h"
#include "engine/base/Numbers.h"
#include "game/ConfigDamage.h"
#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "map/PlanningContext.h"
#include "objects/ConfigUnit.h"
#include "objects/Experience.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "progress/ManagerCount.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellPassive.h"
#include "upgrades/ManagerUpgradeHero.h"

namespace {

// What the heroes of a story have.
constexpr std::array FATEFUL_SPELLS{SPELL_PASSIVE::ChosenOne, SPELL_PASSIVE::ChosenOneUp, SPELL_PASSIVE::PunishOne,
                                    SPELL_PASSIVE::PunishOneUp};
constexpr float FATEFUL_DEATH_SECONDS = 1;

// The only dwarf buildings that take orders.
constexpr std::array<std::string_view, 3> MANNED_BUILDINGS{"DwarfCannon", "DwarfMortar", "DwarfHole"};

// Unlike std::clamp it takes a maximum below 0, which curses can make of morale.
int WithinMaximum(int value, int maximum) { return std::max(std::min(value, maximum), 0); }

}  // namespace

BaseUnit::BaseUnit(RowCol cell, UnitDataVariable saved, const UnitDataCreate& create)
    : BaseMapObject(MAP_OBJECT_TYPE::Unit, cell),
      m_BaseScale(ConfigUnit::Instance().GetUnitConstantData(create.Info.UnitType).Scale) {
    LoadData(std::move(saved), create, false);
}

void BaseUnit::LoadData(UnitDataVariable saved, const UnitDataCreate& create, bool isNewOwner) {
    m_InInit = true;
    m_DataVariable = std::move(saved);
    m_Info = create.Info;
    m_Attribute = create.DicAttribute;
    ResetTileTables();
    if (m_Info.IsHero && m_DataVariable.UpgradeHeroPoint.empty()) TakeBoardOf(*HelperUnit::GetHeroData(Id()));

    for (const GameSpellAttribute spell : GetSpellAttributeList())
        ManagerSpellAttribute::Instance().OnAdd(spell, *this);
    ReapplyBuffs();

    // Slot by slot, so that only the item that completes a set brings its bonus.
    const UnitItemSlots items = std::exchange(m_DataVariable.ItemArray, {});
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
        if (!items[slot]) continue;
        m_DataVariable.ItemArray[slot] = items[slot];
        if (isNewOwner)
            ManagerItem::Instance().OnAdd(*this, items[slot]->ItemType);
        else
            ManagerItem::Instance().OnInitial(*this, items[slot]->ItemType);
    }
    for (const UPGRADE_HERO_POINT point : m_DataVariable.GetChosenHeroPoints()) {
        ManagerUpgradeHero::Instance().OnInitial(*this, point);
    }

    if (m_DataVariable.Health == UnitDataVariable::FULL) SetToMaxHealth();
    if (m_DataVariable.Morale == UnitDataVariable::FULL) {
        m_DataVariable.Morale = std::max(GetAttribute(GAME_ATTRIBUTE::Morale), 0);
    }
    if (m_DataVariable.Name.empty()) m_DataVariable.Name = HelperWord::GetNameUnit(m_DataVariable.UnitType);
    m_InInit = false;
}

void BaseUnit::ResetTileTables() {
    m_TileMoveCostTable = ConfigUnit::GetTileMoveCostTable(m_Info.UnitKind);
    m_TileAttributeTable = ConfigUnit::GetTileAttributeTable(m_Info.UnitKind);
    RecheckVision();  // some units see further from some terrain
}

void BaseUnit::ChangeColor(PLAYER_COLOR color, bool turnOver) {
    const int oldOwner = PlayerIndex();
    const ManagerUnitData& units = ManagerUnitData::Instance();
    UnitDataVariable saved = units.GetVariableDataForNewOwner(m_DataVariable, color);
    saved.IsTurnOver = turnOver;
    LoadData(saved, units.GetCreateData(saved), true);
    AddHealth(0);  // the new owner's upgrades may allow less

    GameManagerAnimation::Instance().AddAnimation([this] { Screen().RebuildFigure(*this); }, 0.01f, /*noSkip=*/true);

    MapGame::Current().ChangeUnitPlayerIndex(*this, oldOwner, PlayerIndex());
    RecheckVision();
    RecheckAuras();
}

// ---- Attributes ----

int BaseUnit::GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read) const {
    const bool isRange = attribute == GAME_ATTRIBUTE::AttackRangeMin || attribute == GAME_ATTRIBUTE::AttackRangeMax;
    if (isRange && m_Info.AttackType == UNIT_ATTACK_TYPE::Melee) return 1;

    const int lasting = m_Attribute[attribute].Base + m_Attribute[attribute].Lasting;
    const auto fromCell = [&] { return HelperMap::GetUnitAttributeChangeForTile(*this, m_RowCol, attribute); };
    const auto unmodified = [&] {
        return lasting + fromCell() + ManagerSpellPassive::Instance().OnTriggerGetAttribute(*this, attribute) +
               m_DataVariable.Level * ConfigDamage::DIC_UNIT_LEVEL_VALUE[attribute];
    };
    switch (read) {
        case ATTRIBUTE_READ::Current:
            return ConfigAttribute::CheckAttributeValue(attribute, unmodified() + GetModifier(attribute));
        case ATTRIBUTE_READ::Lasting: return lasting;
        case ATTRIBUTE_READ::Situation: return fromCell() + GetModifier(attribute);
        case ATTRIBUTE_READ::Unmodified: return unmodified();
        case ATTRIBUTE_READ::Modifiers: return GetModifier(attribute);
        case ATTRIBUTE_READ::Stored: break;
    }
    return lasting + GetModifier(attribute);
}

// Slowing buffs are applied to every unit alike and left out here, so a unit may turn unstoppable at any time.
int BaseUnit::GetModifier(GAME_ATTRIBUTE attribute) const {
    const int modifier = m_Attribute[attribute].Modifier;
    if (attribute != GAME_ATTRIBUTE::MovePoint || m_DataVariable.BuffList.empty()) return modifier;
    if (!HasAttribute(GAME_ATTRIBUTE::BoolUnstoppable)) return modifier;
    return modifier - ManagerBuff::Instance().GetSlowing(m_DataVariable.BuffList);
}

void BaseUnit::AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel) {
    if (attribute == GAME_ATTRIBUTE::SpellLevel) {
        // Attribute spells come off at the level they went on with.
        const ManagerSpellAttribute& spells = ManagerSpellAttribute::Instance();
        for (const GameSpellAttribute spell : GetSpellAttributeList()) spells.OnRemove(spell, *this);
        BaseMapObject::AddAttribute(attribute, value, channel);
        for (const GameSpellAttribute spell : GetSpellAttributeList()) spells.OnAdd(spell, *this);
        RecheckAuras();
        return;
    }
    BaseMapObject::AddAttribute(attribute, value, channel);

    // A buff may run out with the very tick that kills its carrier, and must not lift it back to 1.
    if (m_InInit || m_DataVariable.Health < 1) return;
    const auto follow = [&](int& current) {
        current = std::max(std::min(current + value, GetAttribute(attribute)), 1);
    };
    if (attribute == GAME_ATTRIBUTE::Health) follow(m_DataVariable.Health);
    if (attribute == GAME_ATTRIBUTE::Morale) follow(m_DataVariable.Morale);
}

bool BaseUnit::IsFlyVision() const { return m_Info.UnitKind == UNIT_KIND::Fly || BaseMapObject::IsFlyVision(); }

// ---- Health, morale, experience ----

int BaseUnit::GetCurrentHealth() const {
    const PlanningContext::Prediction* prediction = PlanningContext::Current().FindPrediction(*this);
    return prediction ? prediction->Health : m_DataVariable.Health;
}

int BaseUnit::GetCurrentMorale() const {
    const PlanningContext::Prediction* prediction = PlanningContext::Current().FindPrediction(*this);
    return prediction ? prediction->Morale : m_DataVariable.Morale;
}

int BaseUnit::GetCurrentHealthPercent() const {
    const auto maximum = static_cast<float>(GetAttribute(GAME_ATTRIBUTE::Health));
    return TruncateToInt(static_cast<float>(GetCurrentHealth()) / maximum * 100);
}

void BaseUnit::AddHealth(int value) {
    m_DataVariable.Health = WithinMaximum(m_DataVariable.Health + value, GetAttribute(GAME_ATTRIBUTE::Health));
}

void BaseUnit::AddMorale(int value) {
    m_DataVariable.Morale = WithinMaximum(m_DataVariable.Morale + value, GetAttribute(GAME_ATTRIBUTE::Morale));
}

bool BaseUnit::AddExp(int value) {
    m_DataVariable.Exp += value;
    ManagerCount::Instance().AddSpeValue(PlayerIndex(), STATISTIC_TYPE::UnitExp, value);
    if (!ReachesNextLevel(m_DataVariable.Level, m_DataVariable.Exp, true)) return false;

    if (m_DataVariable.Health == GetAttribute(GAME_ATTRIBUTE::Health)) {
        m_DataVariable.Health += ConfigDamage::DIC_UNIT_LEVEL_VALUE[GAME_ATTRIBUTE::Health];
    }
    ++m_DataVariable.Level;
    // After the blow that has taught it.
    GameManagerAnimation::Instance().AddNoSkip([this] { ManagerTrigger::Instance().OnTriggerLevelUnit(*this); });
    return true;
}

void BaseUnit::SetLevelExp(int level, int exp) {
    m_DataVariable.Level = level;
    m_DataVariable.Exp = exp;
}

// ---- The turn ----

void BaseUnit::TurnCheck(GAME_TURN_CHECK check, int playerIndex) {
    const bool isOwnTurn = playerIndex == PlayerIndex();
    if (check == GAME_TURN_CHECK::StartPassive || check == GAME_TURN_CHECK::EndPassive) {
        if (isOwnTurn) TurnCheckSpellPassive(check);
        return;
    }
    if (check == GAME_TURN_CHECK::Start) {
        if (isOwnTurn) StartOwnTurn();
        m_DataVariable.IsTurnOver = false;
    }
    TurnCheckBuff(check, playerIndex);
}

void BaseUnit::StartOwnTurn() {
    m_DataVariable.UsedAttackTime = 0;
    m_DataVariable.UsedMovePoint = 0;
    ++m_DataVariable.NonAttackTurn;
    for (std::optional<UnitGameItem>& item : m_DataVariable.ItemArray) {
        if (item) item->IsLock = false;
    }
    if (!HasAttribute(GAME_ATTRIBUTE::BoolNoHpReg)) AddHealth(GetAttribute(GAME_ATTRIBUTE::Regenaration));
    AddMorale(GetAttribute(GAME_ATTRIBUTE::MoraleReg));
    AddExp(GetAttribute(GAME_ATTRIBUTE::ExpTurn));
    CountDown(m_DataVariable.SpellActiveList);
    CountDown(m_DataVariable.SpellPassiveList);
}

void BaseUnit::TurnCheckSpellPassive(GAME_TURN_CHECK check) {
    const ManagerActionResult& results = ManagerActionResult::Instance();
    const ActionResult result = results.GetGameTurnResult(check, *this);
    if (!result.ListHealth.empty() || !result.ListBuff.empty()) {
        results.DoResultAnimationAll(results.DoResult(result, this, RESULT_STATISTIC::Effect), m_RowCol);
    }
    OnMapObjectEvent(check == GAME_TURN_CHECK::StartPassive ? GAME_MAP_OBJECT_EVENT::TurnStart
                                                            : GAME_MAP_OBJECT_EVENT::TurnEnd);
}

void BaseUnit::OnMapObjectEvent(GAME_MAP_OBJECT_EVENT event, const MapObjectEventParams& params) {
    ManagerSpellPassive::Instance().OnTriggerMapObjectEvent(*this, event, params);
    switch (event) {
        case GAME_MAP_OBJECT_EVENT::Damage:
            m_DataVariable.NonAttackTurn = -1;
            if (AIState() == UNIT_AI_STATE::Alert && m_DataVariable.AlertNumber) {
                MapGame::Current().TriggerAlertUnit(*m_DataVariable.AlertNumber);
            }
            break;
        case GAME_MAP_OBJECT_EVENT::Damaged: m_DataVariable.NonAttackTurn = -1; break;
        case GAME_MAP_OBJECT_EVENT::Dead: OnDead(); break;
        case GAME_MAP_OBJECT_EVENT::Attacked:
            if (AIState() == UNIT_AI_STATE::Wander) SetAIState(UNIT_AI_STATE::WanderActive);
            break;
        default: break;
    }
}

void BaseUnit::OnDead() {
    m_DataVariable.Health = 0;
    StoreHeroData();
    if (IsFateful())
        GameManagerAnimation::Instance().AddAftermath(FATEFUL_DEATH_SECONDS, [] { CurrentGame().GameLose(); });
}

bool BaseUnit::IsFateful() const {
    return m_Info.IsHero &&
           std::ranges::any_of(FATEFUL_SPELLS, [this](SPELL_PASSIVE spell) { return CheckSpell(spell); });
}

bool BaseUnit::CanUse() const {
    if (CheckSpell(SPELL_PASSIVE::DwarfBuilding) && !ListContains(MANNED_BUILDINGS, m_Info.UnitType)) return false;
    return !GetIdleReason();
}

const char* BaseUnit::GetIdleReason() const {
    if (m_DataVariable.IsTurnOver) return "UI_WORD_TIPS_ORDER_TURNOVER";
    return CheckBuffEffect(BUFF_EFFECT::Stun) ? "BUFF_WORD_EFFECT_STUN" : nullptr;
}

float BaseUnit::GetCurrentMovePoint() const {
    if (HasAttribute(GAME_ATTRIBUTE::BoolNoMove)) return 0;
    return std::max(static_cast<float>(GetAttribute(GAME_ATTRIBUTE::MovePoint)) - m_DataVariable.UsedMovePoint, 0.0f);
}

int BaseUnit::GetCurrentAttackTime() const {
    return std::max(GetAttribute(GAME_ATTRIBUTE::AttackTime) - m_DataVariable.UsedAttackTime, 0);
}

BATTLE_STATE BaseUnit::BattleState() const {
    const bool isNeutral = m_DataVariable.Color == PLAYER_COLOR::Default;
    // A neutral guard keeps its shield even in a fight: it tells the player that it will not follow.
    if (AIState() == UNIT_AI_STATE::Garrison && (isNeutral || !IsInBattle())) return BATTLE_STATE::Defend;
    if (IsInBattle()) return BATTLE_STATE::Battle;
    if (!isNeutral) return AIState() == UNIT_AI_STATE::Alert ? BATTLE_STATE::Alert : BATTLE_STATE::Nothing;
    if (AIState() == UNIT_AI_STATE::Search) return BATTLE_STATE::Search;
    return AIState() == UNIT_AI_STATE::Wander ? BATTLE_STATE::Wander : BATTLE_STATE::Nothing;
}

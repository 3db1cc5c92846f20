#include "objects/BaseMapObject.h"

#include <algorithm>
#include <ranges>

#include "buffs/ManagerBuff.h"
#include "core/ManagerAudio.h"
#include "game/PlayScreen.h"
#include "map/ConfigMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"

namespace {

bool IsShruggedOffByUnstoppable(BUFF_EFFECT effect) {
    using enum BUFF_EFFECT;
    return effect == Stun || effect == SilenceActive || effect == SilencePassive || effect == MoveDown;
}

// A unit that is both strengthened and weakened shows both arrows.
void AppendModifierArrows(const BaseUnit& unit, std::vector<BUFF_EFFECT>& effects) {
    using enum GAME_ATTRIBUTE;
    const auto modifier = [&](GAME_ATTRIBUTE attribute) {
        return unit.GetAttribute(attribute, ATTRIBUTE_READ::Modifiers);
    };
    const auto append = [&](std::initializer_list<int> changes, BUFF_EFFECT down, BUFF_EFFECT up) {
        if (std::min(changes) < 0) effects.push_back(down);
        if (std::max(changes) > 0) effects.push_back(up);
    };
    append({modifier(Attack), modifier(RateDamageSend)}, BUFF_EFFECT::AttackDown, BUFF_EFFECT::AttackUp);
    append({modifier(DefendMelee), modifier(DefendRange), modifier(RateResistPhysic), modifier(RateResistMagic),
            modifier(RateResistSeige), -modifier(RateDamageGet)},
           BUFF_EFFECT::DefendDown, BUFF_EFFECT::DefendUp);
    append({modifier(MovePoint)}, BUFF_EFFECT::MoveDown, BUFF_EFFECT::MoveUp);
}

// Buff stages change the list, so walks go over this copy and look each buff up again.
std::vector<BUFF_TYPE> TypesLastToFirst(std::span<const UnitGameBuff> buffs) {
    std::vector<BUFF_TYPE> types;
    for (const UnitGameBuff& buff : std::views::reverse(buffs)) types.push_back(buff.BuffType);
    return types;
}

}  // namespace

void BaseMapObject::TurnCheck(GAME_TURN_CHECK check, int playerIndex) {
    if (check == GAME_TURN_CHECK::Start || check == GAME_TURN_CHECK::End) TurnCheckBuff(check, playerIndex);
}

BaseUnit* BaseMapObject::AsUnit() { return const_cast<BaseUnit*>(std::as_const(*this).AsUnit()); }
BaseCity* BaseMapObject::AsCity() { return const_cast<BaseCity*>(std::as_const(*this).AsCity()); }
BaseElement* BaseMapObject::AsElement() { return const_cast<BaseElement*>(std::as_const(*this).AsElement()); }

const BaseUnit* BaseMapObject::AsUnit() const {
    return m_ObjectType == MAP_OBJECT_TYPE::Unit ? static_cast<const BaseUnit*>(this) : nullptr;
}

const BaseCity* BaseMapObject::AsCity() const {
    return m_ObjectType == MAP_OBJECT_TYPE::City ? static_cast<const BaseCity*>(this) : nullptr;
}

const BaseElement* BaseMapObject::AsElement() const {
    return m_ObjectType == MAP_OBJECT_TYPE::Element ? static_cast<const BaseElement*>(this) : nullptr;
}

// ---- Attributes ----

int BaseMapObject::GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ) const { return m_Attribute[attribute].Sum(); }

void BaseMapObject::AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel) {
    using enum GAME_ATTRIBUTE;
    AttributeTriple& triple = m_Attribute[attribute];
    (channel == ATTRIBUTE_CHANNEL::Lasting ? triple.Lasting : triple.Modifier) += value;
    if (attribute == Vision || attribute == BoolFlyVision || attribute == BoolShareVision) RecheckVision();
}

void BaseMapObject::RecheckVision() {
    if (m_InInit || m_ObjectType == MAP_OBJECT_TYPE::PlayerObject) return;
    MapGame::Current().Vision().AddObjectToCheck(*this);
}

void BaseMapObject::RecheckAuras() {
    if (!m_InInit) MapGame::Current().Aura().AddObjectToCheck(*this);
}

// ---- Buffs ----

std::span<const UnitGameBuff> BaseMapObject::BuffList() const {
    const std::vector<UnitGameBuff>* buffs = SavedBuffs();
    return buffs ? std::span(*buffs) : std::span<const UnitGameBuff>();
}

std::vector<UnitGameBuff>& BaseMapObject::EditBuffs() { return *const_cast<std::vector<UnitGameBuff>*>(SavedBuffs()); }

const UnitGameBuff* BaseMapObject::FindBuff(BUFF_TYPE type) const {
    for (const UnitGameBuff& buff : BuffList()) {
        if (buff.BuffType == type) return &buff;
    }
    return nullptr;
}

UnitGameBuff* BaseMapObject::FindBuff(BUFF_TYPE type) {
    return const_cast<UnitGameBuff*>(std::as_const(*this).FindBuff(type));
}

std::optional<UnitGameBuff> BaseMapObject::GetBuff(BUFF_TYPE type) const {
    const UnitGameBuff* buff = FindBuff(type);
    return buff ? std::optional(*buff) : std::nullopt;
}

bool BaseMapObject::CheckBuff(BUFF_TYPE type) const { return AsUnit() && FindBuff(type); }

bool BaseMapObject::CheckBuffEffect(BUFF_EFFECT effect) const {
    const BaseUnit* unit = AsUnit();
    if (!unit) return false;
    const MapGameAura& auras = MapGame::Current().Aura();
    const bool isAffected = ListContains(m_BuffEffects, effect) ||
                            (auras.HasAura(m_RowCol) && auras.CheckEffectForTile(m_RowCol, *unit, effect));
    return isAffected && !(IsShruggedOffByUnstoppable(effect) && HasAttribute(GAME_ATTRIBUTE::BoolUnstoppable));
}

std::vector<BUFF_EFFECT> BaseMapObject::GetEffectList() const {
    const BaseUnit* unit = AsUnit();
    if (!unit) return {};
    std::vector<BUFF_EFFECT> effects = m_BuffEffects;
    for (const BUFF_EFFECT effect : MapGame::Current().Aura().GetEffectListForTile(m_RowCol, *unit)) {
        AppendOnce(effects, effect);
    }
    AppendModifierArrows(*unit, effects);
    if (HasAttribute(GAME_ATTRIBUTE::BoolUnstoppable)) std::erase_if(effects, IsShruggedOffByUnstoppable);
    return effects;
}

int BaseMapObject::GetBuffStackForBuff(BUFF_TYPE type) const {
    const UnitGameBuff* buff = FindBuff(type);
    return buff ? buff->Stack : 0;
}

int BaseMapObject::GetBuffStackForBuffEffect(BUFF_EFFECT effect) const {
    if (!ListContains(m_BuffEffects, effect)) return 0;
    int stacks = 0;
    for (const UnitGameBuff& buff : BuffList()) {
        if (ManagerBuff::Instance().GetInfo(buff).HasEffect(effect)) stacks += buff.Stack;
    }
    return stacks;
}

void BaseMapObject::AddBuff(UnitGameBuff buff) {
    if (!SavedBuffs()) return;
    if (FindBuff(buff.BuffType)) return MergeBuff(buff);
    if (buff.Stack < 1 || buff.Turn < 1) return;

    // The turns are left as given: events hand out buffs for longer than their rows say.
    buff.Stack = std::min(buff.Stack, ManagerBuff::Instance().GetMaxStack(buff.BuffType));
    ManagerBuff::Instance().OnBuffStage(buff, *this, BUFF_EFFECT_STAGE::Add);
    EditBuffs().push_back(buff);
    OnBuffsChanged();
}

void BaseMapObject::MergeBuff(UnitGameBuff buff) {
    const UnitGameBuff before = *FindBuff(buff.BuffType);
    const BuffConfig& row = ManagerBuff::Instance().GetInfo(buff);
    buff.Stack = std::min(before.Stack + buff.Stack, row.Stack);
    buff.Turn = std::min(before.Turn + buff.Turn, row.Turn);
    if (buff.Stack < 1 || buff.Turn < 1) return RemoveBuffByType(buff.BuffType);

    buff.Level = std::max(before.Level, buff.Level);
    // Else it would never hurt or heal while both who fight renew it, each in their own turn.
    if (row.HurtsOrHeals()) buff.PlayerIndex = before.PlayerIndex;
    ManagerBuff::Instance().OnBuffStage(buff, *this, BUFF_EFFECT_STAGE::Update, before);
    *FindBuff(buff.BuffType) = buff;
}

void BaseMapObject::RemoveBuffByType(BUFF_TYPE type) {
    const UnitGameBuff* buff = FindBuff(type);
    if (!buff) return;
    ManagerBuff::Instance().OnBuffStage(*buff, *this, BUFF_EFFECT_STAGE::Remove);
    std::erase_if(EditBuffs(), [type](const UnitGameBuff& held) { return held.BuffType == type; });
    OnBuffsChanged();
}

void BaseMapObject::RemoveBuffByEffect(BUFF_EFFECT effect) {
    for (const BUFF_TYPE type : TypesLastToFirst(BuffList())) {
        if (ManagerBuff::Instance().GetInfo(type).HasEffect(effect)) RemoveBuffByType(type);
    }
}

void BaseMapObject::CleanAllBuff() {
    for (const BUFF_TYPE type : TypesLastToFirst(BuffList())) {
        const BuffConfig& row = ManagerBuff::Instance().GetInfo(type);
        if (row.BuffKind == BUFF_KIND::Negative && !row.CantClean) RemoveBuffByType(type);
    }
}

void BaseMapObject::TurnCheckBuff(GAME_TURN_CHECK check, int playerIndex) {
    const ManagerBuff& buffs = ManagerBuff::Instance();
    for (const BUFF_TYPE type : TypesLastToFirst(BuffList())) {
        if (!IsExist()) return;
        UnitGameBuff* buff = FindBuff(type);
        if (!buff || buff->PlayerIndex != playerIndex || buffs.GetInfo(type).BuffTurnCheck != check) continue;

        --buff->Turn;
        buffs.OnBuffStage(*buff, *this, BUFF_EFFECT_STAGE::Turn);
        // The tick's damage sets off passives, which may have removed or renewed the buff.
        buff = FindBuff(type);
        if (buff && buff->Turn < 1) RemoveBuffByType(type);
    }
}

void BaseMapObject::ReapplyBuffs() {
    OnBuffsChanged();
    for (const UnitGameBuff& buff : BuffList())
        ManagerBuff::Instance().OnBuffStage(buff, *this, BUFF_EFFECT_STAGE::Add);
}

void BaseMapObject::OnBuffsChanged() {
    m_BuffEffects = ManagerBuff::Instance().GetEffectList(*SavedBuffs());
    RecheckVision();  // a passive may give sight while a buff lasts
}

// ---- Display ----

bool BaseMapObject::IsInCurrentVision() const { return MapGame::Current().Vision().IsTileInCurrentVision(m_RowCol); }

Vector3 BaseMapObject::GetStandPosition() const { return MapGame::Current().GetStandPosition(m_RowCol); }

Vector3 BaseMapObject::GetDisplayPosition() const {
    switch (m_ObjectType) {
        case MAP_OBJECT_TYPE::Tile:
            return MapGame::Current().GetTilePosition(m_RowCol) + Vector3{.z = ConfigMap::ZORDER_TILE};
        case MAP_OBJECT_TYPE::City: return GetStandPosition() + Vector3{.z = ConfigMap::ZORDER_CITY};
        case MAP_OBJECT_TYPE::Unit: return GetStandPosition() + Vector3{.z = ConfigMap::ZORDER_UNIT};
        default: return GetStandPosition();
    }
}

PlayScreen& BaseMapObject::Screen() const {
    static PlayScreen nowhere;
    return m_IsRemoved || m_ObjectType == MAP_OBJECT_TYPE::PlayerObject ? nowhere : PlayScreen::Current();
}

void BaseMapObject::RemoveSelf() {
    Screen().RemoveObject(*this);
    m_IsShown = false;
    m_IsRemoved = true;
}

void BaseMapObject::SetDisplayObject(bool show) {
    if (!m_IsDisplayStart || m_IsRemoved) return;
    m_IsShown = show;
    Screen().ShowObject(*this, show);
}

void BaseMapObject::ResetPosition(const std::optional<Vector3>& position) {
    Screen().PlaceObject(*this, position ? *position : GetDisplayPosition());
}

void BaseMapObject::SetZorder(int z) { Screen().SetObjectZorder(*this, z); }

void BaseMapObject::EffectSelect() {
    if (AsCity()) ManagerAudio::Instance().PlaySound("Common/Sound_Common_SelectBuilding");
    if (AsUnit()) ManagerAudio::Instance().PlaySound("Common/Sound_Common_SelectUnit");
    Screen().BounceObject(*this);
}

#include "objects/BaseElement.h"

#include <utility>

#include "game/GameManagerAnimation.h"
#include "game/PlayScreen.h"
#include "map/ConfigMap.h"
#include "map/MapGame.h"
#include "objects/ConfigElement.h"

BaseElement::BaseElement(RowCol cell, ElementDataVariable saved, const ElementDataCreate& create)
    : BaseMapObject(MAP_OBJECT_TYPE::Element, cell), m_DataVariable(std::move(saved)), m_Info(create.Info) {
    m_Attribute = create.DicAttribute;
}

const ElementDataConstant& BaseElement::Row() const {
    return ConfigElement::Instance().GetElementConstantData(m_Info.ElementType);
}

int BaseElement::Vision() const {
    const int vision = GetAttribute(GAME_ATTRIBUTE::Vision);
    return vision < 1 ? -1 : vision;
}

void BaseElement::SetSpellLevel(int level) {
    for (GameSpellAura& aura : m_DataVariable.ListSpellAura) aura.Level = level;
    RecheckAuras();
}

void BaseElement::TurnCheck(GAME_TURN_CHECK check, int playerIndex) {
    if (check != GAME_TURN_CHECK::Start || playerIndex != PlayerIndex()) return;
    if (--m_DataVariable.Turn != 0) return;
    MapGame::Current().RemoveElement(*this);
    MapGame::Current().AddDeadObject(*this);
    GameManagerAnimation::Instance().AddAnimation([this] { OnAnimationRemove(); });
}

// ---- Display ----

Vector3 BaseElement::GetDisplayPosition() const { return GetStandPosition() + Row().Pos; }

void BaseElement::UpdateDisplay(const std::optional<MapObjectDisplayInfo>&) {
    if (m_IsAppearing) return;
    SetDisplayObject(IsInCurrentVision());
    if (!IsShown()) return;
    ResetPosition();
    Screen().PlayElementNormal(*this);
}

void BaseElement::OnAnimationStart(std::function<void()> done, bool needZorder) {
    SetDisplayStart(true);
    m_IsAppearing = true;
    const auto settle = [this, done = std::move(done)] {
        m_IsAppearing = false;
        if (done) done();
        if (IsExist()) UpdateDisplay();  // it may have been used up meanwhile
    };
    SetDisplayObject(IsInCurrentVision());
    ResetPosition();
    if (!IsShown() || Row().AnimationStart.empty()) return settle();

    if (needZorder) SetZorder(ConfigMap::ZORDER_SELECT);
    Screen().PlayElementStart(*this, settle);
}

void BaseElement::OnAnimationRemove() {
    if (!IsShown() || Row().AnimationRemove.empty()) return RemoveSelf();
    SetZorder(ConfigMap::ZORDER_SELECT);
    Screen().PlayElementRemove(*this, [this] { RemoveSelf(); });
}

float BaseElement::GetRemoveAnimationTime() const {
    return Row().AnimationRemove.empty() ? 0 : Screen().GetAnimationTime(*this, Row().AnimationRemove);
}

#include "buffs/ConfigBuff.h"
#include "core/ManagerAudio.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "spells/SpellEffects.h"
#include "spells/framework/SpellDisplay.h"

namespace {

constexpr float APPEAR_SECONDS = 0.5f;
constexpr float DEATH_SECONDS = 0.5f;

// The light in which a new unit appears has a layer in front of it and one behind.
const SpellAnimationSkeleton START1{.Name = "Animation_Create",
                                    .Path = "Common/CreateUnit",
                                    .Pos = Vector3{0, -30, ConfigMap::ZORDER_ELEMENT_TOP},
                                    .Time = APPEAR_SECONDS};
const SpellAnimationSkeleton START2{.Name = "Animation_Create_2",
                                    .Path = "Common/CreateUnit",
                                    .Pos = Vector3{0, -30, ConfigMap::ZORDER_ELEMENT_BOTTOM},
                                    .Time = APPEAR_SECONDS};

}  // namespace

std::optional<MapObjectDisplayInfo> BaseUnit::GetDisplayInfo() const {
    return MapObjectDisplayInfo{.IsInVision = IsInCurrentVision(),
                                .Position = GetDisplayPosition(),
                                .Health = {m_DataVariable.Health, GetAttribute(GAME_ATTRIBUTE::Health)},
                                .Morale = {m_DataVariable.Morale, GetAttribute(GAME_ATTRIBUTE::Morale)},
                                .ImageColor = GetMainImageColor(),
                                .IsInvisible = IsInvisible(),
                                .BattleState = BattleState(),
                                .ListBuffEffect = GetEffectList()};
}

MAIN_IMAGE_COLOR BaseUnit::GetMainImageColor() const {
    if (m_DataVariable.IsTurnOver) return MAIN_IMAGE_COLOR::Gray;
    for (const BUFF_EFFECT effect : GetEffectList()) {
        if (const std::optional<MAIN_IMAGE_COLOR> color = ConfigBuff::GetEffectColor(effect)) return *color;
    }
    return MAIN_IMAGE_COLOR::Normal;
}

bool BaseUnit::CanBeSeen(std::optional<bool> isInvisible) const {
    return !(isInvisible ? *isInvisible : IsInvisible()) ||
           Team() == CurrentGame().Player.GetHumanPlayerObject().Team();
}

void BaseUnit::UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info) {
    if (!info && m_IsAppearing) return;
    m_IsAppearing = false;  // an order shows it sooner
    SetDisplayObject((info ? info->IsInVision : IsInCurrentVision()) || !ConfigGame::IS_PLAYER_VISION);
    if (!IsShown()) return;

    const MapObjectDisplayInfo look = info ? *info : *GetDisplayInfo();
    const bool canBeSeen = CanBeSeen(look.IsInvisible);
    ResetPosition(look.Position);
    UpdateDisplayImage(canBeSeen, look.ImageColor, look.IsInvisible);
    UpdateDisplayBuff(canBeSeen, look.ListBuffEffect);
    UpdateDisplayState(canBeSeen, look.Health, look.Morale, look.BattleState);
    Screen().ShowUpgradeArrow(*this,
                              CurrentGame().Player.IsAtScreen(PlayerIndex()) && HelperUnit::CanUpgradeUnit(*this));
}

void BaseUnit::UpdateDisplayImage(bool canBeSeen, MAIN_IMAGE_COLOR color, bool isInvisible) {
    if (!canBeSeen) return Screen().HideFigure(*this);
    Screen().ShowFigure(*this, color, isInvisible);
    PlayAnimation(UNIT_ANIMATION::Stand);
}

void BaseUnit::UpdateDisplayBuff(bool canBeSeen, const std::optional<std::vector<BUFF_EFFECT>>& effects) {
    Screen().ShowStateBar(*this, canBeSeen);
    if (canBeSeen) Screen().SetBuffIcons(*this, effects ? *effects : GetEffectList());
}

void BaseUnit::UpdateDisplayState(bool canBeSeen, std::optional<Gauge> health, std::optional<Gauge> morale,
                                  std::optional<BATTLE_STATE> state) {
    Screen().ShowStateBar(*this, canBeSeen);
    if (!canBeSeen) return;
    if (!health) health = {GetCurrentHealth(), GetAttribute(GAME_ATTRIBUTE::Health)};
    if (!morale) morale = {GetCurrentMorale(), GetAttribute(GAME_ATTRIBUTE::Morale)};
    Screen().SetStateBar(*this, *health, morale, state.value_or(BattleState()));
}

void BaseUnit::SetBaseScale(float scale) {
    m_BaseScale = scale;
    GameManagerAnimation::Instance().AddNoSkip([this, scale] { Screen().SetFigureScale(*this, scale); });
}

void BaseUnit::SetLeftRight(LEFT_RIGHT facing) { Screen().SetFigureFacing(*this, facing); }

std::string_view BaseUnit::GetAnimationName(UNIT_ANIMATION animation) const {
    const auto ownOr = [this](std::string_view name, UNIT_ANIMATION fallback) {
        return Screen().GetAnimationTime(*this, name) > 0 ? name : GetAnimationName(fallback);
    };
    switch (animation) {
        case UNIT_ANIMATION::Attack: return "attack";
        case UNIT_ANIMATION::Stand: return "stand";
        case UNIT_ANIMATION::Run: return "run";
        case UNIT_ANIMATION::Hurt: return "hurt";
        case UNIT_ANIMATION::Death: return "death";
        case UNIT_ANIMATION::Spe1: return ownOr("skill1", UNIT_ANIMATION::Attack);
        case UNIT_ANIMATION::Spe2: return ownOr("skill2", UNIT_ANIMATION::Spe1);
        case UNIT_ANIMATION::Spe3: return ownOr("skill3", UNIT_ANIMATION::Spe1);
    }
    return {};
}

void BaseUnit::PlayAnimation(UNIT_ANIMATION animation) {
    Screen().PlayFigure(*this, animation, GetAnimationName(animation));
}

float BaseUnit::GetAnimationTime(UNIT_ANIMATION animation) const {
    return Screen().GetAnimationTime(*this, GetAnimationName(animation));
}

void BaseUnit::OnAnimationStart(bool needAnimation) {
    SetDisplayStart(true);
    if (!IsInCurrentVision()) return;
    if (needAnimation) {
        PlaySkeletonAnimation(m_RowCol, START1);
        PlaySkeletonAnimation(m_RowCol, START2);
        ManagerAudio::Instance().PlaySound("Common/Sound_Common_CreateUnit");
    }
    m_IsAppearing = true;
    CurrentGame().After(APPEAR_SECONDS, [this] {
        if (!std::exchange(m_IsAppearing, false)) return;
        UpdateDisplay();
        if (IsShown()) Screen().BounceObject(*this);
    });
}

void BaseUnit::OnAnimationRemove() {
    if (!IsShown()) return RemoveSelf();
    PlayAnimation(UNIT_ANIMATION::Death);
    CurrentGame().After(DEATH_SECONDS, [this] { RemoveSelf(); });
}

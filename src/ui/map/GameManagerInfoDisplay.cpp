#include "ui/map/GameManagerInfoDisplay.h"

#include <algorithm>

#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "game/ManagerActionResult.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "ui/common/PlaceBox.h"
#include "ui/map/GameManagerCamera.h"
#include "ui/play/InfoDamage.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr float MIN_COUNT = 0.4f;         // until the forecast is worked out,
constexpr float DAMAGE_WAIT_TIME = 0.1f;  // and then until it is seen
constexpr float POINTER_GAP = 10;
constexpr Rect FIGURE_REACH{{-60, -60}, {60, 95}};  // in the world, with the bars below and above

Rect FigureOn(RowCol cell) {
    const UIScenePlay& screen = CurrentPlayUI();
    const Vector2 middle = screen.CameraManager().ToWorld(screen.ScreenPositionOf(cell));
    return {screen.CameraManager().ToScreen(middle + FIGURE_REACH.Min),
            screen.CameraManager().ToScreen(middle + FIGURE_REACH.Max)};
}

// To the right of the pointer and below it, as far as the screen and the two who fight allow.
void SetPositionForInfo(Node& panel, Vector2 pointer, RowCol attacker, RowCol target) {
    const Vector2 half = panel.WorldRect().Size() / 2;
    const Vector2 beside{pointer.x + POINTER_GAP * Window::Instance().Scale() + half.x, pointer.y - half.y};
    PlaceBox(panel, beside, {FigureOn(attacker), FigureOn(target)});
}

}  // namespace

void GameManagerInfoDisplay::SetInfoDamageList(const BaseUnit& unit, SPELL_ACTIVE spell,
                                               const std::vector<RowCol>& cells) {
    m_SpellUnit = &unit;
    m_Spell = spell;
    m_ListInfoDamageTarget = cells;
    CleanInfo();
}

void GameManagerInfoDisplay::CleanInfoDamageList() {
    m_ListInfoDamageTarget.clear();
    CleanInfo();
}

void GameManagerInfoDisplay::CleanInfo() {
    m_Count = 0;
    m_PreRowCol.reset();
    if (Node* panel = m_InfoDamage.Get()) panel->Destroy();
}

void GameManagerInfoDisplay::OnTouchOver(float dt, std::optional<RowCol> cell, Vector2 pointer) {
    if (!cell || cell != m_PreRowCol) {
        CleanInfo();
        m_PreRowCol = cell;
        return;
    }
    const bool wasWaiting = m_Count < MIN_COUNT;
    m_Count += dt;
    if (wasWaiting && m_Count >= MIN_COUNT) OpenInfoDamage(*cell);

    Node* panel = m_InfoDamage.Get();
    if (!panel || m_Count < MIN_COUNT + DAMAGE_WAIT_TIME) return;
    panel->SetActive(true);
    SetPositionForInfo(*panel, pointer, m_SpellUnit->GetRowCol(), *cell);
}

void GameManagerInfoDisplay::OpenInfoDamage(RowCol cell) {
    if (!ManagerLocalData::Instance().GetLocalSetting().InfoDamage) return;
    if (std::ranges::find(m_ListInfoDamageTarget, cell) == m_ListInfoDamageTarget.end()) return;
    const BaseSpellActive& spell = ManagerSpellActive::Instance().GetSpell(m_Spell);
    const BaseMapObject* consumer = spell.GetTargetSingle(*m_SpellUnit, cell);
    if (!consumer) return;
    std::vector attempts = ManagerActionResult::Instance().GetSpellAttempt(spell, *m_SpellUnit, cell).ListHealth;
    std::erase_if(attempts, [consumer](const ActionAttemptHealth& attempt) { return attempt.Consumer != consumer; });
    if (attempts.empty()) return;

    Node& panel = CreateView<InfoDamage>(*m_SpellUnit, *consumer, attempts).GetNode();
    panel.SetParent(ManagerUI::Instance().CanvasHolder());
    panel.SetActive(false);
    m_InfoDamage = panel;
}

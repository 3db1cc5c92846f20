#include "ui/play/ActionBar.h"

#include <algorithm>

#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "engine/base/Format.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "ui/common/BaseButton.h"
#include "ui/common/PlaceBox.h"
#include "ui/play/NodeSpell.h"
#include "ui/play/PlayPictures.h"
#include "ui/play/ScreenEdge.h"

namespace {

constexpr std::string_view KEYS = "1234567890";
constexpr float RESERVED_HEIGHT = 326;  // units of the left edge that the top bar and the object's panel take
constexpr float DETAILS_GAP = 28;
constexpr Color RESTING = Color::Hex(0x8A86A0);  // dark enough for the turns to be read on it

}  // namespace

class ButtonSpellActive : public BaseViewObject {
public:
    ButtonSpellActive(Node& parent, char key) : BaseViewObject("ScenePlay/ButtonSpellActive", &parent) {
        SetText("Image/Text", std::string(1, key));
        Get<BaseButton>().SetKey(key);
    }

    void SetSpell(GameSpellActive spell, const BaseUnit& unit, bool isControl) {
        m_Spell = spell.SpellType;
        const bool isReady = spell.CoolDown == 0;
        Image& icon = Get<Image>("ImageIcon");
        icon.SetSprite(GetSpellIcon(m_Spell));
        icon.Filter = isReady ? FILTER::None : FILTER::Gray;
        icon.Tint = isReady ? Color{} : RESTING;
        SetText("Text", isReady ? "" : ToText(spell.CoolDown));
        Child("ImageSelect").SetActive(false);
        Child("Image").SetActive(isControl && isReady && !ManagerInput::Instance().IsTouchControl());

        BaseButton& button = Get<BaseButton>();
        button.MouseOverFunc = [this, &unit] { return &ShowDetails(unit); };
        button.UpdateInfo();
        button.OnClick = {};
        if (!isControl) return;
        button.OnClick = [spell] { CurrentGame().Stage.OnSelectSpell(spell); };
    }

    void OnSelect(SPELL_ACTIVE spell) { Child("ImageSelect").SetActive(spell == m_Spell); }

private:
    NodeSpell& ShowDetails(const BaseUnit& unit) const {
        NodeSpell& details = CreateView<NodeSpell>(SPELL_LAYOUT::Play, ManagerUI::Instance().CanvasHolder());
        details.SetSpell(m_Spell, unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel), unit);

        const Rect icon = GetNode().WorldRect().Grown(DETAILS_GAP * Window::Instance().Scale(), 0);
        PlaceBox(details.GetNode(), icon.At({1, 0.5f}) + Vector2{details.GetNode().WorldRect().Width() / 2, 0}, {icon});
        return details;
    }

    SPELL_ACTIVE m_Spell{};
};

ActionBar::ActionBar(Node& parent) : BaseUI("ScenePlay/NodeAction", &parent) {
    Node& panel = Child("Panel");
    for (const char key : KEYS) m_ListButton.push_back(&CreateView<ButtonSpellActive>(panel, key));
    KeepClearOfEdge(panel, {88, 0});
    Close();
}

void ActionBar::Open(const BaseUnit& unit, bool isControl) {
    const std::vector<GameSpellActive> spells =
        unit.GetSpellActiveList(isControl ? ACTIVE_SPELL_VIEW::ActionBar : ACTIVE_SPELL_VIEW::Skills);
    SetActive(!spells.empty());
    for (std::size_t i = 0; i < m_ListButton.size(); ++i) {
        m_ListButton[i]->SetActive(i < spells.size());
        if (i < spells.size()) m_ListButton[i]->SetSpell(spells[i], unit, isControl);
    }

    Node& panel = Child("Panel");
    panel.SetScale(std::min(1.f, (panel.Parent()->Size().y - RESERVED_HEIGHT) / panel.Size().y));
}

void ActionBar::OnSelect(SPELL_ACTIVE spell) {
    for (ButtonSpellActive* button : m_ListButton) button->OnSelect(spell);
}

/*
 * Lets the player cycle tile styles and flip switches on `m_Choice`, a copy of what the opener
 * passed to `SetData`. Each tap changes the copy and redraws everything from it. Confirming hands
 * the copy to the opener's callback and closes, while the close button drops it.
 */
#include "ui/common/AdvancedSet.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/common/BaseButton.h"

namespace {

const RegisterPopUp<AdvancedSet> REGISTER_ADVANCED_SET;

}  // namespace

AdvancedSet::AdvancedSet() : BaseUIPopUp(NAME, "SceneEnterGame/AdvancedSet") {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    // The handlers are wired once, for the entries of the default `m_Choice`. They capture the
    // index rather than the value, so they still fit after `SetData` has replaced the choice.
    for (std::size_t i = 0; i < m_Choice.ListTileStyle.size(); ++i) {
        StylePanel(i).Get<BaseButton>("Button (0)").OnClick = [this, i] { OnTapStyle(i); };
    }
    for (std::size_t i = 0; i < m_Choice.ListAdvancedSet.size(); ++i) {
        // The word keys count from 1 and the rows from 0, so row 0 takes the word that ends in 1.
        SwitchRow(i).Get<Text>("Text").SetText(Word(Format("UI_WORD_SCENEENTERGAME_ADVANCEDSET_{0}", i + 1)));
        SwitchRow(i).Get<BaseButton>("Button").OnClick = [this, i] { OnTap(i); };
    }
    UpdateView();
}

void AdvancedSet::SetData(const AdvancedChoice& choice, std::function<void(const AdvancedChoice&)> onConfirm) {
    m_Choice = choice;
    // The callback is run unchecked, so it must not be empty. It gets the choice as it is at the
    // tap, not as it was passed in.
    Get<BaseButton>("Button1").OnClick = [this, onConfirm = std::move(onConfirm)] {
        onConfirm(m_Choice);
        Close();
    };
    UpdateView();
}

void AdvancedSet::UpdateView(const ViewParts&) {
    for (std::size_t i = 0; i < m_Choice.ListTileStyle.size(); ++i) {
        // The number of the style is part of the sprite's name, so renumbering `TILE_STYLE`
        // changes which picture is shown.
        StylePanel(i).Get<Image>("pf").SetSprite(ManagerTexture::Instance().GetSprite(
            Format("Image/UI_EnterGameScene/image_dtpf_0{0}", static_cast<int>(m_Choice.ListTileStyle[i]))));
    }
    for (std::size_t i = 0; i < m_Choice.ListAdvancedSet.size(); ++i)
        SwitchRow(i).Get<BaseButton>("Button").SetSwitch(m_Choice.ListAdvancedSet[i]);
}

Node& AdvancedSet::StylePanel(std::size_t index) const { return Child(Format("Panel/Image ({0})", index)); }

Node& AdvancedSet::SwitchRow(std::size_t index) const {
    return Child(Format("Scroll View/Viewport/Content/Image ({0})", index));
}

void AdvancedSet::OnTapStyle(std::size_t index) {
    TILE_STYLE& style = m_Choice.ListTileStyle[index];
    // The step may go past the last style. `IsNamed` then fails and the cycle starts over at
    // `Normal`, so a new style joins it if its number follows the last one.
    const auto next = static_cast<TILE_STYLE>(static_cast<int>(style) + 1);
    style = IsNamed(next) ? next : TILE_STYLE::Normal;
    UpdateView();
}

void AdvancedSet::OnTap(std::size_t index) {
    m_Choice.ListAdvancedSet[index].flip();
    UpdateView();
}

/*
 * Keeps pointer events and settings as flags and works out the button's look from them. Each
 * change of a flag that alters the look goes through UpdateLook, and a change of being
 * interactable or chosen also through UpdateLabel. The click is the last step of a release, when
 * the look is already up to date.
 */
#include "engine/widgets/Button.h"

#include <utility>

#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float SINK = 2;  // units that the content of a pressed button goes down

}  // namespace

void Button::SetInteractable(bool isInteractable) {
    if (std::exchange(m_IsInteractable, isInteractable) == isInteractable) return;
    if (Node* icon = GetNode().Find("Icon")) icon->Alpha = isInteractable ? 1 : 0.5f;
    UpdateLook();
    UpdateLabel();
}

void Button::SetChosen(bool isChosen) {
    if (std::exchange(m_IsChosen, isChosen) == isChosen) return;
    UpdateLook();
    UpdateLabel();
}

void Button::OnPointerEnter() {
    m_IsHovered = true;
    UpdateLook();
}

void Button::OnPointerExit() {
    m_IsHovered = false;
    UpdateLook();
}

bool Button::OnPress(Vector2) {
    m_IsPressed = true;
    UpdateLook();
    return true;
}

void Button::OnRelease(bool isClick) {
    const bool wasPressed = std::exchange(m_IsPressed, false);
    UpdateLook();
    if (isClick && wasPressed && m_IsInteractable) Click();
}

void Button::OnDisable() {
    // A release that comes later finds the flag cleared and so does not click.
    if (std::exchange(m_IsPressed, false)) UpdateLook();
}

// The action may replace itself, so a copy is run.
void Button::Click() {
    if (const auto action = OnClick) action();
}

void Button::UpdateLook() {
    // Dragged off while held, the button rises again.
    const bool isDown = m_IsInteractable && m_IsPressed && m_IsHovered;
    if (Node* glow = GetNode().Find("Glow")) glow->SetActive(m_IsChosen || (m_IsInteractable && m_IsHovered));
    Image* image = GetNode().TryGet<Image>();
    if (!image) return;
    // Chosen wins over off here, while in UpdateLabel off wins over chosen.
    image->SetSkinState(m_IsChosen          ? "Chosen"
                        : !m_IsInteractable ? "Off"
                        : isDown            ? "Pressed"
                        : m_IsHovered       ? "Hover"
                                            : "");

    // The move is relative, so it is made only on a change: content at 10 goes to 8 and back to
    // 10.
    if (std::exchange(m_IsSunk, isDown) == isDown) return;
    for (const char* name : {"Text", "Icon"})
        if (Node* content = GetNode().Find(name))
            content->SetLocalPosition(content->LocalPosition() + Vector3{0, isDown ? -SINK : SINK, 0});
}

void Button::UpdateLabel() {
    const Node* node = GetNode().Find("Text");
    Text* label = node ? node->TryGet<Text>() : nullptr;
    if (!label) return;
    // Stored only on leaving the normal look, so going from chosen to off does not take a state's
    // colour for its own.
    if (!m_LabelColor) m_LabelColor = label->Tint;
    label->Tint = !m_IsInteractable ? Palette::OFF : m_IsChosen ? Palette::TITLE : *std::exchange(m_LabelColor, {});
}

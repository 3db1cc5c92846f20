#pragma once

#include <functional>

#include "engine/widgets/Widget.h"

// Clicked when the left button goes down and up on it. It shows its state through the skin of its node's image,
// and through its children "Text" and "Icon" if it has them. A child "Glow" is seen while it is hovered or chosen.
class Button : public Widget {
public:
    using Widget::Widget;

    bool IsInteractable() const { return m_IsInteractable; }
    // Stops the click, but not hovering or the right button.
    void SetInteractable(bool isInteractable);
    // For tabs, rows, cards and switches.
    bool IsChosen() const { return m_IsChosen; }
    void SetChosen(bool isChosen);

    void OnPointerEnter() override;
    void OnPointerExit() override;
    bool OnPress(Vector2 position) override;
    void OnRelease(bool isClick) override;
    void OnDisable() override;

    std::function<void()> OnClick;

protected:
    virtual void Click();

private:
    void UpdateLook();
    void UpdateLabel();

    bool m_IsInteractable = true;
    bool m_IsChosen = false;
    bool m_IsHovered = false;
    bool m_IsPressed = false;
    bool m_IsSunk = false;
    std::optional<Color> m_LabelColor;  // its own, while it shows that of a state
};

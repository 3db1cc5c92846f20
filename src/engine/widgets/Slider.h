#pragma once

#include <functional>

#include "engine/widgets/Widget.h"

// A value from 0 to 1 along the node's width, shown by its children "Bar/Fill" and "Knob".
class Slider : public Widget {
public:
    using Widget::Widget;

    float Value() const { return m_Value; }
    // Doesn't call `OnChange`.
    void SetValue(float value);

    bool OnPress(Vector2 position) override;
    bool OnDragStart(Vector2) override { return true; }
    void OnDrag(Vector2 position) override;

    std::function<void(float)> OnChange;

private:
    float m_Value = 0;
};

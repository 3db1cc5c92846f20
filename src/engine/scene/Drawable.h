#pragma once

#include "engine/draw/Painter.h"
#include "engine/scene/Node.h"

// A component that draws, in the world or in the interface: the painter is already set to its node and its tint.
class Drawable : public Component {
public:
    using Component::Component;

    virtual void Draw(Painter& painter) = 0;
    // All that it may cover, in the node's units. What is off the screen is neither sorted nor drawn.
    virtual Rect Bounds() const = 0;

    Color Tint = Painter::PLAIN;
};

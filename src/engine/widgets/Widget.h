#pragma once

#include "engine/scene/Node.h"

// A component that answers the pointer. An event goes to the node that was hit and on up through its ancestors,
// until a widget answers true. Positions are screen pixels.
class Widget : public Component {
public:
    explicit Widget(Node& node) : Component(node) { node.CatchesPointer = true; }

    // The pointer is still inside while it is over a child.
    virtual void OnPointerEnter() {}
    virtual void OnPointerExit() {}

    // Whoever takes the left press gets the drags and the release.
    virtual bool OnPress(Vector2 /*position*/) { return false; }
    // The press has moved far enough to be a drag: whoever takes it now takes it from the pressed widget.
    virtual bool OnDragStart(Vector2 /*origin*/) { return false; }
    virtual void OnDrag(Vector2 /*position*/) {}
    virtual void OnRelease(bool /*isClick*/) {}
    virtual bool OnRightButton() { return false; }
    virtual bool OnWheel(float /*amount*/) { return false; }
    virtual void OnFocusLost() {}
};

#pragma once

#include "engine/scene/Node.h"

// Puts the advisor's mark on the upper right corner of `button`, or hides it if there is none.
inline void PlaceAdvisorMark(Node& mark, const Node* button) {
    mark.SetActive(button != nullptr);
    if (!button) return;
    const Vector2 corner = button->WorldRect().At({0.92f, 0.92f});
    mark.SetWorldPosition({corner.x, corner.y, 0});
}

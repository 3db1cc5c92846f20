#pragma once

#include <string>

#include "engine/templates/View.h"

// A small view without a canvas of its own: a card, a list row, a tip. Make it with `CreateView`.
class BaseViewObject : public View {
public:
    // From the template "UI/ViewObject/<dir>". Without a parent it has the screen's scale, which `SetParent` keeps.
    explicit BaseViewObject(const std::string& dir, Node* parent = nullptr);
    // On a node that is there already, as a rule part of a panel.
    explicit BaseViewObject(Node& node) : View(node) {}

    void SetPosition(Vector2 position) { GetNode().SetLocalPosition({position.x, position.y, 0}); }
    // For a row of a list.
    void FillWidth() { GetNode().SetSize({GetNode().Parent()->Size().x, GetNode().Size().y}); }
};

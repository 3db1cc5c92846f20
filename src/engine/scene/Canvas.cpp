#include "engine/scene/Canvas.h"

#include <tuple>

#include "engine/Window.h"
#include "engine/scene/Stage.h"

namespace {

int lastChangeNumber = 0;

}  // namespace

Canvas::Canvas(Node& node, int order) : Component(node), m_Order(order), m_ChangeNumber(++lastChangeNumber) {
    Stage::Instance().AddCanvas(*this);
    FitScreen();
}

void Canvas::SetOrder(int order) {
    if (order == m_Order) return;
    m_Order = order;
    m_ChangeNumber = ++lastChangeNumber;
}

bool Canvas::IsBehind(const Canvas& other) const {
    return std::tie(m_Order, m_ChangeNumber) < std::tie(other.m_Order, other.m_ChangeNumber);
}

void Canvas::FitScreen() {
    Node& node = GetNode();
    const Vector2 screen = Window::Instance().Size();
    const float scale = Window::Instance().Scale();
    node.SetScale(scale / node.Parent()->ToWorld().Magnification());
    node.SetSize({screen.x / scale, screen.y / scale});
    node.SetWorldPosition({screen.x / 2, screen.y / 2, 0});
}

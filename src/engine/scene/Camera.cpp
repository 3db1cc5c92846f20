#include "engine/scene/Camera.h"

#include "engine/Window.h"
#include "engine/scene/Stage.h"

Camera::Camera(Node& node) : Component(node) { Stage::Instance().MainCamera = this; }

Affine Camera::WorldToScreen() const {
    const Vector2 screen = Window::Instance().Size();
    const Vector3 eye = GetNode().WorldPosition();
    const float zoom = screen.y / (2 * HalfHeight);
    // The world moves by whole pixels, so that nothing shimmers while it pans.
    return {zoom, 0, 0, zoom, std::round(screen.x / 2 - eye.x * zoom), std::round(screen.y / 2 - eye.y * zoom)};
}

#include "engine/scene/Camera.h"

#include "engine/Window.h"
#include "engine/scene/Stage.h"

Camera::Camera(Node& node) : Component(node) { Stage::Instance().MainCamera = this; }

Affine Camera::WorldToScreen() const {
    const Vector2 screen = Window::Instance().Size();
    const Vector3 eye = GetNode().WorldPosition();
    const float zoom = screen.y / (2 * HalfHeight);
    return {zoom, 0, 0, zoom, screen.x / 2 - eye.x * zoom, screen.y / 2 - eye.y * zoom};
}

#include "ui/map/GameManagerCamera.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Tween.h"
#include "engine/scene/Camera.h"

namespace {

constexpr float BASE_SIZE = 400;
constexpr float MIN_SCALE = 0.5f;
constexpr float MAX_SCALE = 10;
constexpr float ADD = 200;
constexpr float DEFAULT_SPEED = 3000;

constexpr float ZOOM_LAG = 0.04f;       // seconds
constexpr float ZOOM_ARRIVED = 0.002f;  // of the size

}  // namespace

GameManagerCamera::GameManagerCamera(Node& node) : Component(node), m_Camera(node.Get<Camera>()) {
    m_Camera.HalfHeight = BASE_SIZE;
    EnableUpdate();
}

void GameManagerCamera::SetMapSize(Vector2 min, Vector2 max) { m_Bounds = Rect{min, max}.Grown(ADD, ADD); }

void GameManagerCamera::Scale(float factor) { m_BaseScale = std::clamp(m_BaseScale * factor, MIN_SCALE, MAX_SCALE); }

void GameManagerCamera::JumpTo(Vector2 place) { GetNode().SetLocalPosition({place.x, place.y, 0}); }

void GameManagerCamera::GlideTo(Vector2 place, std::function<void()> done) {
    const Vector2 goal = Clamped(place);
    Tweens::Instance().Stop(GetNode());
    Tween::On(GetNode()).MoveTo(goal, (goal - Position()).Length() / DEFAULT_SPEED).Call([this] {
        if (const auto arrive = std::exchange(m_OnArrival, {})) arrive();
    });
    if (const auto replaced = std::exchange(m_OnArrival, std::move(done))) replaced();
}

Vector2 GameManagerCamera::ToWorld(Vector2 pixel) const { return m_Camera.ToWorld(pixel); }

Vector2 GameManagerCamera::ToScreen(Vector2 place) const { return m_Camera.ToScreen(place); }

void GameManagerCamera::OnUpdate(float dt) {
    const float wanted = BASE_SIZE * m_BaseScale;
    const float left = (m_Camera.HalfHeight - wanted) * std::exp(-dt / ZOOM_LAG);
    m_Camera.HalfHeight = std::abs(left) < wanted * ZOOM_ARRIVED ? wanted : wanted + left;
}

Vector2 GameManagerCamera::Clamped(Vector2 place) const {
    return {std::min(std::max(place.x, m_Bounds.Min.x), m_Bounds.Max.x),
            std::min(std::max(place.y, m_Bounds.Min.y), m_Bounds.Max.y)};
}

#pragma once

#include "core/ManagerInput.h"
#include "engine/scene/Node.h"

class GameManagerCamera;

// Makes gestures on a map out of mouse, fingers and keys. It pans and zooms by itself; what a tap and a resting
// pointer mean is for the scene to say. Positions are screen pixels.
class BaseControlInput : public Component {
public:
    BaseControlInput(Node& node, GameManagerCamera& camera);

    void OnUpdate(float dt) override;

protected:
    virtual void OnSelectAction(Vector2 position, TOUCH_BUTTON_TYPE button) = 0;
    // In every frame in which the mouse is over the map with no button down. Fingers don't hover.
    virtual void OnTouchOverInfoAction(float dt, Vector2 position) = 0;
    // The mouse is over the interface, or busy with a drag.
    virtual void OnTouchOverEnd() = 0;
    // One step of a drag, which moves the map. True if it has done something else: the press is then no tap.
    virtual bool OnTouchMoveSingleAction(Vector2 from, Vector2 to);

    bool MayBeTap() const { return m_MayBeTap; }
    // Earlier in this press.
    bool HasPinched() const { return m_HasPinched; }

private:
    enum class GESTURE { None, Drag, Pinch };

    bool OnTouch(const TouchParams& params);
    void OnTouchMove(const TouchParams& params);
    void OnTouchEnd(const TouchParams& params);
    void Pinch(float distance);
    void PanAtEdge(const TouchParams& params);
    bool IsNearPress(Vector2 position) const;

    GameManagerCamera& m_Camera;
    GESTURE m_State = GESTURE::None;
    Vector2 m_BeginPosition;
    Vector2 m_PrePosition;
    float m_LastDistance = 0;
    bool m_MayBeTap = false;
    bool m_HasPinched = false;
    float m_SpeedFix = 0;
    Vector2 m_KeyDirection;
};

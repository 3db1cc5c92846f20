#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/Input.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

class Node;

enum class TOUCH_EVENT_TYPE { Start, Move, End, Cancel, MouseAbove, MouseAboveEnd };
enum class TOUCH_BUTTON_TYPE { Left, Right, All };

struct TouchParams {
    TOUCH_EVENT_TYPE EventType{};
    TOUCH_BUTTON_TYPE ButtonType{};
    std::vector<Vector2> Position;  // the mouse, or one for each finger; pixels from the lower left
    float Dt = 0;
    bool OnUI = false;  // over the interface now, wherever the press began
};

// Hands mouse, fingers and keys to the game's listeners. They may add and remove listeners,
// and lapse with their owner if they have one. Behind the curtain no key is read.
class ManagerInput : public BaseSingleton<ManagerInput> {
public:
    using TouchAction = std::function<bool(const TouchParams&)>;

    ManagerInput();

    // The last one added is asked first. All get `Start`; those that answer true get its `Move` and `End`, or `Cancel`
    // if something opens over the place where it began; a button there cancels only the end of what began on the map.
    // What began on the interface is held by one finger alone.
    void AddTouchListener(const std::string& name, TouchAction action, OwnerHandle owner = {});
    void RemoveTouchListener(const std::string& name);
    void AddWheelListener(std::function<void(float)> action, OwnerHandle owner = {});
    // When the key is released, or in every frame while it is held. Of each sort one fires a frame.
    void AddKeyBoardListener(KeyCode key, std::function<void()> action, bool isHold, OwnerHandle owner = {});
    void RemoveKeyBoardListener(KeyCode key);
    // Keys fire only while nobody keeps them off and no input field has the focus. Escape always does.
    void SetKeyBoardActive(const Owner& who, bool isActive) { SetActive(m_ListKeyBoardOff, who, isActive); }
    // The same for those keys alone that fire while they are held.
    void SetHeldKeysActive(const Owner& who, bool isActive) { SetActive(m_ListHeldKeysOff, who, isActive); }
    void Clean();

    bool IsTouchControl() const { return Input::Instance().IsTouchMode; }
    // Whether every point is over the interface.
    static bool IsPointerOverUIObject(const std::vector<Vector2>& points);

private:
    struct TouchListener {
        int Id = 0;
        std::string Name;
        TouchAction Action;
        OwnerHandle Holder;
    };
    struct WheelListener {
        std::function<void(float)> Action;
        OwnerHandle Holder;
    };
    struct KeyListener {
        KeyCode Key = 0;
        bool IsHold = false;
        std::function<void()> Action;
        OwnerHandle Holder;
    };

    static void SetActive(std::vector<OwnerHandle>& listOff, const Owner& who, bool isActive);
    void UpdateKeyBoard();
    void FireFirstKey(bool isHold);
    void UpdateMouse(float dt);
    void UpdateTouch(float dt);
    void Send(TOUCH_EVENT_TYPE type, TOUCH_BUTTON_TYPE button, TouchParams params);
    void BeginPress(const TouchParams& params);
    void GoOn(TOUCH_EVENT_TYPE type, const TouchParams& params);

    std::optional<TOUCH_BUTTON_TYPE> m_CurrentButtonType;
    Vector2 m_PressPosition;
    Handle<Node> m_UnderPress;  // null on the map
    std::vector<Vector2> m_PreTouchList;
    std::optional<std::int64_t> m_FirstFinger;
    int m_Id = 0;
    std::vector<int> m_ListTouch;  // who has captured the press
    std::vector<TouchListener> m_ListListener;
    std::vector<WheelListener> m_ListWheelListener;
    std::vector<KeyListener> m_ListKeyListener;
    std::vector<OwnerHandle> m_ListKeyBoardOff;
    std::vector<OwnerHandle> m_ListHeldKeysOff;
};

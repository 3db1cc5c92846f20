#pragma once

#include "ui/common/BaseViewObject.h"

// The box that a button shows while the pointer rests on it. `ManagerUI` takes it away again.
class NodeInfo : public BaseViewObject {
public:
    explicit NodeInfo(const std::string& text);
    NodeInfo(const std::string& title, const std::string& content);
};

// A short message in the middle of the screen. It makes room for the boxes that are open meanwhile, for newer tips and
// for a popup that has opened since.
class NodeTip : public BaseViewObject {
public:
    explicit NodeTip(const std::string& text);

    void OnUpdate(float) override;

private:
    void Place(Vector2 wantedMiddle);

    std::size_t m_PopUpsBelow;
};

#pragma once

#include "ui/common/BaseViewObject.h"

// The box that a button shows while the pointer rests on it. `ManagerUI` takes it away again.
class NodeInfo : public BaseViewObject {
public:
    explicit NodeInfo(const std::string& text);
    NodeInfo(const std::string& title, const std::string& content);

    Vector2 GetContentSize() const { return Child("Image").Size(); }
};

// A short message in the middle of the screen.
class NodeTip : public BaseViewObject {
public:
    explicit NodeTip(const std::string& text);
};

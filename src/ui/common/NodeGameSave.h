#pragma once

#include <functional>
#include <string>

#include "ui/common/BaseViewObject.h"

// One row in a list of files.
class NodeGameSave : public BaseViewObject {
public:
    NodeGameSave(const std::string& name, Node& list);

    void SetCallBack(std::function<void()> action);
    void OnSelect(bool isSelected);
    // What the player reads: a challenge's save bears the challenge's name.
    static std::string GetTitle(const std::string& saveName);

    const std::string SaveName;
};

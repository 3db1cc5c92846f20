#pragma once

#include <functional>
#include <string>

#include "core/BaseUI.h"

// Asks for one line of text. Whether it will do is the caller's question; the popup is gone by then.
class Rename : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Rename;

    Rename();
    void SetData(const std::string& text, std::function<void(const std::string&)> action);
    void OnStart() override;
};

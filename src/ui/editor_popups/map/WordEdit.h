#pragma once

#include <string>

#include "ui/editor_popups/BaseEditorPopUp.h"

// Asks for a text of any number of lines. It closes first and calls back then.
class WordEdit : public BaseEditorPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::WordEdit;

    WordEdit();
    void SetData(const std::string& text, std::function<void(const std::string&)> callBack);
};

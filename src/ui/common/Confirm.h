#pragma once

#include <functional>
#include <string>

#include "core/BaseUI.h"

// Confirmations close first and call back then, so an action finds the stack without them. Escape calls nothing.
class BaseConfirm : public BaseUIPopUp {
public:
    using BaseUIPopUp::BaseUIPopUp;
    using Action = std::function<void()>;

protected:
    void SetAnswer(std::string_view button, Action action);
};

// A question with yes and no.
class SmallConfirm : public BaseConfirm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::SmallConfirm;

    SmallConfirm();
    void SetData(const std::string& text, Action yes, Action no = {});

    // Asks the question, which is a text key, only if it `isNeeded`, and else takes the answer for yes.
    static void AskIf(bool isNeeded, std::string_view question, Action yes);
};

// A message with one button.
class SingleConfirm : public BaseConfirm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::SingleConfirm;

    SingleConfirm();
    void SetData(const std::string& text, Action action = {});
};

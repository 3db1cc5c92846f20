#pragma once

#include <functional>

#include "core/BaseUI.h"

struct TriggerEffectIntroduction;

// A page that a map's author has written. The game waits for `done`, so only the button closes it.
class Introduction : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Introduction;

    Introduction() : BaseUIPopUp(NAME, "ScenePlay/Introduction") {}
    void SetData(const TriggerEffectIntroduction& page, std::function<void()> done);
    void OnStart() override;
    bool CanBeAutoClose() const override { return false; }
};

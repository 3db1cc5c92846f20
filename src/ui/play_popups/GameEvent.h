#pragma once

#include <string>

#include "core/BaseUI.h"
#include "events/GameEventDisplayInfo.h"

// A random event speaks to a person. Only the main button leads out, so the event always gets its answer.
class GameEvent : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::GameEvent;

    GameEvent();
    void SetData(const std::string& image, const GameEventDisplayInfo& info, GameEventCallBack callBack = {});

    bool CanBeAutoClose() const override { return false; }

private:
    Node& Option(int index) const;
    void ShowOptions();
    void ShowOption(int index);
    bool CanSelect(int index) const;
    void OnSelect(int index);
    void OnConfirm();

    GameEventDisplayInfo m_Info;
    GameEventCallBack m_CallBack;
    int m_Index = -1;
};

#pragma once

#include <functional>

#include "core/BaseUI.h"
#include "game/SkirmishChoice.h"

// The tile styles and the switches of a skirmish. It edits a copy, which only its main button hands back.
class AdvancedSet : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::AdvancedSet;

    AdvancedSet();
    void SetData(const AdvancedChoice& choice, std::function<void(const AdvancedChoice&)> onConfirm);
    void UpdateView(const ViewParts& = {}) override;

private:
    Node& StylePanel(std::size_t index) const;
    Node& SwitchRow(std::size_t index) const;
    void OnTapStyle(std::size_t index);
    void OnTap(std::size_t index);

    AdvancedChoice m_Choice;
};

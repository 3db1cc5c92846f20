#pragma once

#include <vector>

#include "core/BaseUI.h"

class BaseUnit;
class ButtonSpellActive;
enum class SPELL_ACTIVE : int;

// The selected unit's active spells, down the left edge, on the keys 1 to 9 and 0.
class ActionBar : public BaseUI {
public:
    explicit ActionBar(Node& parent);

    // Without `isControl` the spells are only there to be read.
    void Open(const BaseUnit& unit, bool isControl);
    void Close() { SetActive(false); }
    // Marks the spell that is in use.
    void OnSelect(SPELL_ACTIVE spell);

private:
    std::vector<ButtonSpellActive*> m_ListButton;
};

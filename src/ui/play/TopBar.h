#pragma once

#include "core/BaseUI.h"

// The turn, the person's resources, and the buttons of the three upgrade popups.
class TopBar : public BaseUI {
public:
    explicit TopBar(Node& parent);

    void UpdateTurnValue();
    void UpdateResourceValue();
    void UpdatePopulationValue();
    void UpdateAdvisorValue();

    // An upgrade popup calls these when it opens and closes: the bar stays usable above it and marks its button.
    void OnUpgradeOpened(const BaseUIPopUp& popUp);
    void OnUpgradeClosed();

private:
    void SetStock(const std::string& path, int amount, float income, const std::string& limit = "");
};

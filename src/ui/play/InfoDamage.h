#pragma once

#include <vector>

#include "game/ActionResult.h"
#include "ui/common/BaseViewObject.h"

// The forecast of an order: who acts on whom, what it comes to, and for each of its attempts how that is made up.
// It is filled once. The target is a unit or a city.
class InfoDamage : public BaseViewObject {
public:
    InfoDamage(const BaseUnit& unit, const BaseMapObject& target, const std::vector<ActionAttemptHealth>& attempts);

private:
    void ShowSide(const BaseMapObject& object, std::string_view face, std::string_view healthLine) const;
};

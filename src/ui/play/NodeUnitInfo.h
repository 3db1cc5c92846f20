#pragma once

#include <optional>
#include <string>

#include "ui/common/BaseViewObject.h"

enum class UNIT_ATTACK_TYPE : int;

// "2-3", or the word for melee.
std::string GetRangeText(UNIT_ATTACK_TYPE type, int min, int max);

// What a unit type is good for, at a glance: the description of a recruit's card.
class NodeUnitInfo : public BaseViewObject {
public:
    explicit NodeUnitInfo(Node& parent) : BaseViewObject("ScenePlay/NodeUnitInfo", &parent) {}

    // As the player would recruit it; without one, as it stands in the table.
    void SetUnit(const std::string& unitType, std::optional<int> playerIndex = {});
};

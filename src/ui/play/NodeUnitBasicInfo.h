#pragma once

#include "ui/common/BaseViewObject.h"

class BaseUnit;
struct UnitDataConstant;

// A unit's description, and a chip for its kind, its range, its damage, each rule that sets it apart and its badge.
class NodeUnitBasicInfo : public BaseViewObject {
public:
    explicit NodeUnitBasicInfo(Node& node) : BaseViewObject(node) {}

    void SetUnit(const BaseUnit& unit);
    // Only the chips, for a unit type as it is recruited.
    static void ShowType(Node& chips, const UnitDataConstant& row);
};

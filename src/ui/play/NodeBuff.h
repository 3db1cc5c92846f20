#pragma once

#include "ui/common/BaseViewObject.h"

class BaseUnit;
struct UnitGameBuff;

// One line of a list of buffs: who cast it and with what, what it does, its stacks and its turns.
class NodeBuff : public BaseViewObject {
public:
    explicit NodeBuff(Node& parent) : BaseViewObject("ScenePlay/NodeBuff", &parent) {}

    void SetBuff(const UnitGameBuff& buff, const BaseUnit& carrier);
};

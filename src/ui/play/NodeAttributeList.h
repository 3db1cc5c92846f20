#pragma once

#include "ui/common/BaseViewObject.h"

class BaseMapObject;

// Those attributes of a unit or a city that are not 0, on a node of the block `AttributeList`.
class NodeAttributeList : public BaseViewObject {
public:
    explicit NodeAttributeList(Node& node) : BaseViewObject(node) {}

    void Show(const BaseMapObject& object);
};

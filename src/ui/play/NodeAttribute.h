#pragma once

#include "core/ConfigAttribute.h"
#include "ui/common/BaseViewObject.h"

enum class ATTRIBUTE_LAYOUT { Play, Encyclopedia };

// One line of a list of attributes. Resting on the name explains it.
class NodeAttribute : public BaseViewObject {
public:
    NodeAttribute(ATTRIBUTE_LAYOUT layout, Node& parent);

    void AddData(GAME_ATTRIBUTE attribute, int value);
};

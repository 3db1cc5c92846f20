#pragma once

#include "engine/base/BaseSingleton.h"
#include "objects/ElementData.h"

// Makes the two records that an element is built from.
class ManagerElementData : public BaseSingleton<ManagerElementData> {
public:
    ElementDataCreate GetCreateData(const ElementDataMapCreate& place) const;
    ElementDataVariable GetVariableData(int id, const ElementDataMapCreate& place) const;
};

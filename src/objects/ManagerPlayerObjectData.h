#pragma once

#include "engine/base/BaseSingleton.h"
#include "objects/PlayerObjectData.h"

struct PlayerObjectDataMapCreate;

// Makes the two records that a player object is built from.
class ManagerPlayerObjectData : public BaseSingleton<ManagerPlayerObjectData> {
public:
    PlayerObjectDataCreate GetCreateData(bool isNature) const;
    PlayerObjectDataVariable GetVariableData(int playerIndex, const PlayerObjectDataMapCreate& slot) const;
};

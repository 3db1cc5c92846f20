#pragma once

#include "core/ManagerLocalData.h"
#include "engine/scene/Node.h"

// Moves a panel inwards by that many units, if the player has asked to keep the screen's edges free.
inline void KeepClearOfEdge(Node& panel, Vector2 distance) {
    if (ManagerLocalData::Instance().GetLocalSetting().Ipx)
        panel.SetLocalPosition(panel.LocalPosition() + Vector3{distance.x, distance.y, 0});
}

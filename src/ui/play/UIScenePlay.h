#pragma once

#include "core/BaseUI.h"
#include "ui/map/MapScreen.h"

// The screen of a running game, and the open `PlayScreen` door for as long as it stands. The panels are here; all that
// lies in the world is in `MapScreen`.
class UIScenePlay : public BaseUISceneControl, public MapScreen {
public:
    UIScenePlay();

private:
    void OnDestroy() override;
};

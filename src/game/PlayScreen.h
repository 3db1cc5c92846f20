#pragma once

#include <functional>

#include "map/RowCol.h"

class BaseMapObject;
class BaseUnit;
struct TriggerEffectDialog;
struct TriggerEffectIntroduction;
enum class ACHIEVEMENT : int;
enum class SPELL_ACTIVE : int;

// The door through which the rules show a running game. Every function does nothing here, so a game runs without a
// window; the play scene derives from this class and opens the door with SetCurrent.
//
// The rules decide what is shown and when, the screen only draws. A function that is handed a `done` must call it in
// the end, whatever happens: the animation queue waits for it.
class PlayScreen {
public:
    virtual ~PlayScreen() = default;

    static PlayScreen& Current();
    // nullptr closes the door again.
    static void SetCurrent(PlayScreen* screen);

    // ---- Turns and panels ----

    virtual void OnStart() {}
    virtual void OnTurnEnd() {}
    virtual void OnTurnStartHuman(bool /*banner*/) {}
    virtual void OnTurnStartAI() {}

    virtual void OpenObjectFace(BaseMapObject& /*object*/) {}
    virtual void CloseObjectFace() {}
    virtual void UpdateObjectFace() {}
    // Without `control` the bar only shows the spells.
    virtual void OpenActionBar(BaseUnit& /*unit*/, bool /*control*/) {}
    virtual void CloseActionBar() {}
    virtual void OnSelectSpell(SPELL_ACTIVE /*spell*/) {}
    virtual void CloseCreator() {}
    virtual void UpdateCreator() {}
    virtual void UpdateSideButtons() {}

    virtual void UpdateTopBarValue() {}
    virtual void UpdatePopulationValue() {}
    virtual void UpdateResourceValue() {}
    virtual void UpdateAdvisorValue() {}

    virtual void AddDialog(const TriggerEffectDialog& /*dialog*/, std::function<void()> done) { done(); }
    virtual void AddIntroduction(const TriggerEffectIntroduction& /*text*/, std::function<void()> done) { done(); }
    virtual void AddAchievement(ACHIEVEMENT /*achievement*/, int /*value*/, int /*threshold*/, int /*star*/) {}
    virtual void UpdateQuestPage() {}
    virtual void UpdateCampaignTask() {}

    // ---- Camera ----

    virtual void SetCameraToMapPosition(RowCol /*cell*/) {}
    // A glide that another one replaces still calls its `done`.
    virtual void MoveCameraToMapPosition(RowCol /*cell*/, std::function<void()> done) { done(); }
    virtual void ResetCamera() {}

    // ---- Map: tiles, fog, highlights, castle areas ----

    // ---- Map objects: figures and bars ----

    // ---- Spells: effects and floating labels ----
};

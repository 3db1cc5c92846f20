#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "map/RowCol.h"
#include "objects/MapObjectDisplayInfo.h"

class BaseCity;
class BaseElement;
class BaseMapObject;
class BaseTile;
class BaseUnit;
class GameControlModeChallenge;
class MapGame;
struct ActionResult;
struct CameraBounds;
struct FogChange;
struct GameEventDisplayInfo;
struct PushMovePosition;
struct SpellAnimationSkeleton;
struct TileChangeValues;
struct TriggerEffectDialog;
struct TriggerEffectIntroduction;
enum class ACHIEVEMENT : int;
enum class MAP_HIGHLIGHT_COLOR : int;
enum class PLAYER_COLOR : int;
enum class SPELL_ACTIVE : int;
enum class SPELL_RESULT_TYPE : int;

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
    // The banner of a challenge's wave: the big one from 0, the small one from 1.
    virtual void StartHeroWaveAnimation(int /*big*/, int /*small*/) {}
    // Shows the offer that the challenge has open, and tells it the answer.
    virtual void OpenChallengePick(GameControlModeChallenge& /*challenge*/) {}

    virtual void OpenObjectFace(BaseMapObject& /*object*/) {}
    virtual void CloseObjectFace() {}
    // Without `control` the bar only shows the spells.
    virtual void OpenActionBar(BaseUnit& /*unit*/, bool /*control*/) {}
    virtual void CloseActionBar() {}
    virtual void OnSelectSpell(SPELL_ACTIVE /*spell*/) {}
    virtual void CloseCreator() {}

    // The top bar, the side buttons and the selected object's face.
    virtual void UpdatePanels() {}
    virtual void UpdateResourceValue() {}
    virtual void UpdateAdvisorValue() {}

    virtual void AddDialog(const TriggerEffectDialog& /*dialog*/, std::function<void()> done) { done(); }
    virtual void AddIntroduction(const TriggerEffectIntroduction& /*text*/, std::function<void()> done) { done(); }
    virtual void AddAchievement(ACHIEVEMENT /*achievement*/, int /*value*/, int /*threshold*/, int /*star*/) {}
    virtual void OpenRewardItem(int /*playerIndex*/, const std::string& /*itemType*/) {}
    // `done` gets the index of the answer. Without a screen that is the first one that costs nothing.
    virtual void OpenGameEvent(const std::string& image, const GameEventDisplayInfo& info,
                               std::function<void(int playerIndex, int select)> done);
    virtual void UpdateQuestPage() {}
    virtual void UpdateCampaignTask() {}

    // ---- Camera ----

    virtual void SetToMapPosition(RowCol /*cell*/) {}
    // A glide that another one replaces still calls its `done`.
    virtual void MoveToMapPosition(RowCol /*cell*/, std::function<void()> done) { done(); }
    virtual void ResetCamera() {}

    // ---- Map: tiles, fog, highlights, castle areas ----

    // A map was built while the screen stands. A screen that comes later builds its view from the map by itself.
    virtual void BuildMap(const MapGame& /*map*/) {}
    // Tiles, borders, marks and floating labels go.
    virtual void RemoveMap() {}
    // Its terrain or its fog has changed. The borders on a cell show and hide with its tile.
    virtual void UpdateTile(const BaseTile& /*tile*/) {}
    // The tile rises into place and the objects drop onto it, with a little overshoot, each in 0.8 to 1.2 times
    // MapGameVision::MOVE_TIME. That chance must not be drawn from the game's generator.
    virtual void PlayReveal(const FogChange& /*change*/) {}
    // The camera may pan 200 units beyond these cells.
    virtual void SetCameraBounds(const CameraBounds& /*bounds*/) {}
    virtual void TintCastleArea(RowCol /*castle*/, PLAYER_COLOR /*color*/) {}

    // Replaces the cell's highlight. The tile under one is grey.
    virtual void ShowHighLight(RowCol /*cell*/, MAP_HIGHLIGHT_COLOR /*color*/) {}
    // 40 units above the consumer's cell.
    virtual void ShowPredictBar(const BaseMapObject& /*producer*/, const BaseMapObject& /*consumer*/,
                                const std::vector<ActionResult>& /*results*/, SPELL_RESULT_TYPE /*type*/) {}
    virtual void ShowTileChange(RowCol /*cell*/, const TileChangeValues& /*values*/) {}
    // All highlights, forecast bars and terrain values, and the forecasts kept for hovering.
    virtual void ClearMarks() {}

    // ---- Map objects: figures and bars ----

    // An object's view is made when it is first named here, hidden, and lasts until RemoveObject.
    virtual void ShowObject(const BaseMapObject& /*object*/, bool /*show*/) {}
    virtual void PlaceObject(const BaseMapObject& /*object*/, Vector3 /*position*/) {}
    virtual void SetObjectZorder(const BaseMapObject& /*object*/, int /*z*/) {}
    virtual void RemoveObject(const BaseMapObject& /*object*/) {}
    // The picture bounces to 1.15, 0.8 and 1 times its scale, in 0.08, 0.09 and 0.12 seconds.
    virtual void BounceObject(const BaseMapObject& /*object*/) {}

    virtual void ShowUpgradeArrow(const BaseMapObject& /*object*/, bool /*show*/) {}
    virtual void ShowStateBar(const BaseMapObject& /*object*/, bool /*show*/) {}
    // A city has no morale.
    virtual void SetStateBar(const BaseMapObject& /*object*/, Gauge /*health*/, std::optional<Gauge> /*morale*/,
                             BATTLE_STATE /*state*/) {}
    virtual void SetBuffIcons(const BaseUnit& /*unit*/, const std::vector<BUFF_EFFECT>& /*effects*/) {}

    // The figure alone, without its bar. That of an invisible unit has its whole colour matrix halved.
    virtual void ShowFigure(const BaseUnit& /*unit*/, MAIN_IMAGE_COLOR /*tint*/, bool /*isInvisible*/) {}
    virtual void HideFigure(const BaseUnit& /*unit*/) {}
    // The unit has a new owner: its figure is made anew, in that colour and at the unit's BaseScale.
    virtual void RebuildFigure(const BaseUnit& /*unit*/) {}
    virtual void SetFigureScale(const BaseUnit& /*unit*/, float /*scale*/) {}
    // The side on which the unit stands of what it looks at: on the left it looks right.
    virtual void SetFigureFacing(const BaseUnit& /*unit*/, LEFT_RIGHT /*side*/) {}
    // Stand and Run loop, Death plays once, and all others play once and then return to "stand".
    virtual void PlayFigure(const BaseUnit& /*unit*/, UNIT_ANIMATION /*animation*/, std::string_view /*name*/) {}
    // Of a unit's or an element's figure, in seconds; 0 if it has no such animation.
    virtual float GetAnimationTime(const BaseMapObject& /*object*/, std::string_view /*name*/) { return 0; }

    // The picture for the city's race and colour.
    virtual void UpdateCityImage(const BaseCity& /*city*/) {}
    virtual void SetCityInMist(const BaseCity& /*city*/, bool /*inMist*/) {}

    // These play the animations of the element's row. So that neighbours do not move in step, the screen lets fires
    // appear, and every element resume its loop or pose, after a random wait of up to half a second.
    virtual void PlayElementStart(const BaseElement& /*element*/, std::function<void()> done) { done(); }
    virtual void PlayElementNormal(const BaseElement& /*element*/) {}
    virtual void PlayElementRemove(const BaseElement& /*element*/, std::function<void()> done) { done(); }

    // ---- Spells: effects and floating labels ----

    // Plays the effect once and removes it. It lies just before the cell, lower on water, moved by its own `Pos`; its
    // delays have already passed.
    virtual void PlaySpellEffect(RowCol /*cell*/, const SpellAnimationSkeleton& /*effect*/) {}
    // At constant speed and in front of everything, until it is next placed.
    virtual void SlideFigure(const BaseUnit& /*unit*/, RowCol /*to*/, float /*seconds*/) {}
    // The figure slides to its new cell, PUSH_TIME a cell, slowing down. In a crash it runs on halfway to
    // `PositionHit`, "Common/Sound_Common_PushHit" sounds, and it bounces back in PUSH_HIT_TIME while the `struck` unit
    // staggers.
    virtual void PushFigure(const PushMovePosition& /*move*/, const BaseUnit* /*struck*/) {}

    // Numbers that rise over an object, never 0. Negative is damage, positive healing.
    virtual void AddDamageLabel(int /*value*/, const BaseMapObject& /*object*/, bool /*isCrit*/) {}
    virtual void AddExpLabel(int /*value*/, const BaseMapObject& /*object*/) {}
    // Resting the pointer on one of these cells shows the spell's forecast, until the highlights close.
    virtual void SetInfoDamageList(const BaseUnit& /*unit*/, SPELL_ACTIVE /*spell*/,
                                   const std::vector<RowCol>& /*cells*/) {}
};

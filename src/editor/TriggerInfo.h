#pragma once

#include <array>
#include <deque>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "core/ConfigGame.h"
#include "core/GameLanguage.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "game/GameEnums.h"
#include "map/TileType.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellIds.h"

// The scripted rules of a map: when a trigger's conditions have happened, its effects run.

ENUM_IN("Trigger", TRIGGER_CONDITION_TYPE, And, Or);
ENUM_IN("Trigger", TRIGGER_EFFECT_TYPE, Sequence, Same);
ENUM(TRIGGER_CONDITION, TurnStart, TurnEnd, Alert, UnitDie, CaptureCity, MoveUnit, LevelUnit, Number);
ENUM(TRIGGER_EFFECT, Dialog, GameWin, GameLose, Alert, Introduction, AddResource, AddItem, CreateUnit, MoveCamera,
     ChangeTile, ChangeColor, CompleteTask, TurnTrigger, ChangeSpell, ChangeNumber);

// Row and column.
using TriggerCells = std::vector<std::array<int, 2>>;
// Older maps have no list, only the `Color` beside it; ManagerTrigger::UpdateTrigger makes the list from that.
using TriggerColors = std::optional<std::vector<PLAYER_COLOR>>;
using TriggerWords = OrderedMap<GAME_LANGUAGE, std::string>;

// ---- Conditions ----

// Holds from round `Turn` on.
struct TriggerConditionTurnStart {
    static constexpr const char* RECORD_BASE_NAME = "Trigger.TriggerConditionBase";

    int Turn = 0;
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};

    RECORD("Trigger.TriggerConditionTurnStart", Turn, Color, ListColor)
};

struct TriggerConditionTurnEnd {
    int Turn = 0;
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};

    RECORD("Trigger.TriggerConditionTurnEnd", Turn, Color, ListColor)
};

struct TriggerConditionAlert {
    int Index = 0;

    RECORD("Trigger.TriggerConditionAlert", Index)
};

struct TriggerConditionUnitDie {
    std::string UnitType;
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};

    RECORD("Trigger.TriggerConditionUnitDie", UnitType OR_NULL, Color, ListColor)
};

// Only the first cell counts.
struct TriggerConditionCaptureCity {
    bool NoNeedColor = false;
    std::optional<PLAYER_COLOR> Color{};
    TriggerColors ListColor{};
    TriggerCells ListTile{};

    RECORD("Trigger.TriggerConditionCaptureCity", NoNeedColor, Color, ListColor, ListTile)
};

// A move ends on one of the cells, in a person's turn.
struct TriggerConditionMoveUnit {
    bool NoNeedUnit = false;
    std::string UnitType{};
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};
    TriggerCells ListTile{};

    RECORD("Trigger.TriggerConditionMoveUnit", NoNeedUnit, UnitType OR_NULL, Color, ListColor, ListTile)
};

struct TriggerConditionLevelUnit {
    bool NoNeedUnit = false;
    std::string UnitType{};
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};
    int Level = 0;

    RECORD("Trigger.TriggerConditionLevelUnit", NoNeedUnit, UnitType OR_NULL, Color, ListColor, Level)
};

// The named counter changes to a value that is larger, the same or smaller, as the flags allow.
struct TriggerConditionNumber {
    std::string Name;
    bool IsLarge = false;
    bool IsSame = false;
    bool IsSmall = false;
    int Number = 0;

    RECORD("Trigger.TriggerConditionNumber", Name, IsLarge, IsSame, IsSmall, Number)
};

// ---- Effects ----

struct TriggerEffectDialog {
    static constexpr const char* RECORD_BASE_NAME = "Trigger.TriggerEffectBase";

    std::string UnitType;
    PLAYER_COLOR Color{};
    TriggerWords DicWord{};
    bool NeedCamera = false;

    RECORD("Trigger.TriggerEffectDialog", UnitType OR_NULL, Color, DicWord, NeedCamera)
};

struct TriggerEffectGameWin {
    RECORD_DERIVED("Trigger.TriggerEffectGameWin")
};

struct TriggerEffectGameLose {
    RECORD_DERIVED("Trigger.TriggerEffectGameLose")
};

struct TriggerEffectAlert {
    int Index = 0;

    RECORD("Trigger.TriggerEffectAlert", Index)
};

struct TriggerEffectIntroduction {
    TriggerWords DicWord;

    RECORD("Trigger.TriggerEffectIntroduction", DicWord)
};

struct TriggerEffectAddResource {
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};
    GAME_RESOURCE Resource{};
    int Number = 0;

    RECORD("Trigger.TriggerEffectAddResource", Color, ListColor, Resource, Number)
};

struct TriggerEffectAddItem {
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};
    std::string Item{};

    RECORD("Trigger.TriggerEffectAddItem", Color, ListColor, Item OR_NULL)
};

struct TriggerEffectCreateUnit {
    std::string UnitType;
    PLAYER_COLOR Color{};
    int Amount = 0;
    TriggerCells ListTile{};
    bool NeedCamera = false;
    UNIT_AI_STATE State{};

    RECORD("Trigger.TriggerEffectCreateUnit", UnitType OR_NULL, Color, Amount, ListTile, NeedCamera, State)
};

// To the first unit of that type and colour, or without a type to the first cell.
struct TriggerEffectMoveCamera {
    std::string UnitType;
    PLAYER_COLOR Color{};
    TriggerCells ListTile{};

    RECORD("Trigger.TriggerEffectMoveCamera", UnitType OR_NULL, Color, ListTile)
};

struct TriggerEffectChangeTile {
    TriggerCells ListTile;
    TILE_TYPE TileType{};
    bool NeedCamera = false;

    RECORD("Trigger.TriggerEffectChangeTile", ListTile, TileType, NeedCamera)
};

// Hands units and cities from the first colour to the second.
struct TriggerEffectChangeColor {
    PLAYER_COLOR Color1{};
    PLAYER_COLOR Color2{};
    bool NeedCity = false;
    bool NoNeedUnit = false;
    bool NeedArea = false;
    std::string UnitType{};
    TriggerCells ListTile{};

    RECORD("Trigger.TriggerEffectChangeColor", Color1, Color2, NeedCity, NoNeedUnit, NeedArea, UnitType OR_NULL,
           ListTile)
};

struct TriggerEffectCompleteTask {
    int Index = 0;

    RECORD("Trigger.TriggerEffectCompleteTask", Index)
};

// Switches another trigger on or off.
struct TriggerEffectTurnTrigger {
    bool IsOn = false;
    std::string Name;

    RECORD("Trigger.TriggerEffectTurnTrigger", IsOn, Name)
};

struct TriggerEffectChangeSpell {
    bool IsAdd = false;
    std::optional<SPELL_ACTIVE> SpellActive{};
    std::optional<SPELL_PASSIVE> SpellPassive{};
    std::optional<SPELL_AURA> SpellAura{};
    std::optional<SPELL_ATTRIBUTE> SpellAttribute{};
    std::string UnitType{};
    PLAYER_COLOR Color{};
    TriggerColors ListColor{};
    TriggerCells ListTile{};

    RECORD("Trigger.TriggerEffectChangeSpell", IsAdd, SpellActive, SpellPassive, SpellAura, SpellAttribute,
           UnitType OR_NULL, Color, ListColor, ListTile)
};

struct TriggerEffectChangeNumber {
    std::string Name;
    bool IsSet = false;
    bool IsAdd = false;
    bool IsMinus = false;
    int Number = 0;

    RECORD("Trigger.TriggerEffectChangeNumber", Name, IsSet, IsAdd, IsMinus, Number)
};

// ---- Triggers ----

// The alternatives stand in the order of their kinds.
using TriggerCondition = std::variant<TriggerConditionTurnStart, TriggerConditionTurnEnd, TriggerConditionAlert,
                                      TriggerConditionUnitDie, TriggerConditionCaptureCity, TriggerConditionMoveUnit,
                                      TriggerConditionLevelUnit, TriggerConditionNumber>;
using TriggerEffect =
    std::variant<TriggerEffectDialog, TriggerEffectGameWin, TriggerEffectGameLose, TriggerEffectAlert,
                 TriggerEffectIntroduction, TriggerEffectAddResource, TriggerEffectAddItem, TriggerEffectCreateUnit,
                 TriggerEffectMoveCamera, TriggerEffectChangeTile, TriggerEffectChangeColor, TriggerEffectCompleteTask,
                 TriggerEffectTurnTrigger, TriggerEffectChangeSpell, TriggerEffectChangeNumber>;

inline TRIGGER_CONDITION GetCondition(const TriggerCondition& condition) {
    return static_cast<TRIGGER_CONDITION>(condition.index());
}
inline TRIGGER_EFFECT GetEffect(const TriggerEffect& effect) { return static_cast<TRIGGER_EFFECT>(effect.index()); }

struct TriggerInfo {
    std::string Name{};
    std::string Group{};
    TRIGGER_CONDITION_TYPE ConditionType{};
    // The editor keeps it; effects always run one after the other.
    TRIGGER_EFFECT_TYPE EffectType{};
    bool Repeat = false;
    // Rounds that a repeating trigger rests after firing.
    int Interval = 0;
    // Only `RandomNumber` of the effects run, drawn anew each time.
    bool RandomEffect = false;
    int RandomNumber = 0;
    // In a deque they stay where they are when the author adds another while one of them is being edited.
    std::deque<TriggerCondition> ListCondition{};
    std::deque<TriggerEffect> ListEffect{};

    RECORD("Trigger.TriggerInfo", Name OR_NULL, Group OR_NULL, ConditionType, EffectType, Repeat, Interval,
           RandomEffect, RandomNumber, ListCondition, ListEffect)
};

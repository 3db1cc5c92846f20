#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/ConfigGame.h"
#include "events/GameControlGameEvent.h"
#include "map/RowCol.h"

class BasePlayerObject;
class BaseUnit;
enum class BUFF_TYPE : int;
enum class SPELL_PASSIVE : int;

// What events do to their entries and to the game. Buffs and damage come from the nature player.
struct HelperGameEvent {
    using Units = std::vector<BaseUnit*>;

    // ---- Entries. Notes come from save games, so whatever they hold reads as something that works. ----

    static int GetNumber(const GameEventSingleData& entry, const std::string& key);
    static RowCol GetCell(const GameEventSingleData& entry);
    // The unit whose id is noted, while it is on the map.
    static BaseUnit* GetUnit(const GameEventSingleData& entry, const std::string& key);
    // In the running entry, not in this copy of it.
    static void SetNumber(const GameEventSingleData& entry, const std::string& key, int value);
    // From 0 up to but without `count`, as a note.
    static std::string DrawNote(int count);
    static void Close(const GameEventSingleData& entry);
    // Of `stages` that follow each other at an interval, the one that falls on this turn; the first falls on 0.
    static const auto* GetDue(const auto& stages, int turn, int interval) {
        const bool isDue = turn >= 0 && turn % interval == 0 && turn / interval < std::ssize(stages);
        return isDue ? &stages[turn / interval] : nullptr;
    }

    // ---- Players ----

    static int Nature();
    static void AddResource(int playerIndex, GAME_RESOURCE resource, int value);
    static void AddRandomItem(int playerIndex, int level);
    static Units GetUnits(int playerIndex, bool isHero);
    static std::optional<RowCol> DrawCastle(int playerIndex);

    // ---- New units. They stay unseen until ShowUnits, or until the popup that tells of them has been read. ----

    // Null if the cell does not take it. One that joins the player whose turn it is has to wait for the next.
    // `needHero` promotes a unit whose type is no hero's.
    static BaseUnit* AddUnitToPos(const std::string& unitType, int playerIndex, RowCol cell, bool needHero = false);
    // Those for which there is room, each as near to `centre` as it can be.
    static Units AddUnitsNear(const std::vector<std::string>& unitTypes, int playerIndex, RowCol centre,
                              bool needHero = false);
    // None for a `host` without a capital.
    static Units AddUnitsAtCapital(const std::vector<std::string>& unitTypes, int playerIndex, int host);
    // A creature on every neighbouring cell that takes one.
    static Units Surround(RowCol centre, const std::string& unitType);
    static std::vector<std::string> LeaderWithEscort(const std::string& leader, const std::string& escort, int count);
    static void ShowUnits(Units units);

    // ---- Units on the map ----

    // It goes over to the nature player.
    static void Desert(BaseUnit& unit);
    static void AddBuffToPlayer(int playerIndex, BUFF_TYPE buff);
    static void AddBuffToUnit(BaseUnit& unit, BUFF_TYPE buff, int stack = 1);
    static void AddBuffToAllUnit(int playerIndex, BUFF_TYPE buff);
    // The player's units of a type, or of ManagerUnitData::ALL_UNIT, and all that will be made.
    static void AddSpellToUnitType(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell);
    // Wandering creatures are spared.
    static void AddDamageToAllUnit(DAMAGE_TYPE type, int damage);
};

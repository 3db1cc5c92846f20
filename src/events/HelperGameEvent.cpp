/*
 * Gives events a shared set of operations on their notes, on players and on the units of the
 * current map. Reads of notes fall back to a usable value, and writes go through the id to the
 * running entry, because events are handed copies. New units all pass through AddUnitToPos, which
 * either places one completely or changes nothing; the group functions build on it and return
 * those that were placed. Buffs and damage are handed to ManagerActionResult with the nature
 * player as their source and no statistics.
 */
#include "events/HelperGameEvent.h"

#include "buffs/ManagerBuff.h"
#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperUnit.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"

namespace {

// The target may be a unit or a player object, as both are map objects. The buff gets the longest
// duration that ManagerBuff gives for its type.
void GiveEventBuff(BaseMapObject& object, BUFF_TYPE buff, int stack) {
    const ActionResult result{.ListBuff = {{&object, buff, 0, stack, ManagerBuff::Instance().GetMaxTurn(buff)}}};
    ManagerActionResult::Instance().DoResult(result, &CurrentGame().Player.GetNatureObject(), RESULT_STATISTIC::None);
}

// The marked cells of a selected unit would no longer be true.
void DropStaleSelection() {
    if (!CurrentGame().IsAITurn()) CurrentGame().Stage.UnSelectTarget();
}

}  // namespace

// ---- Entries ----

int HelperGameEvent::GetNumber(const GameEventSingleData& entry, const std::string& key) {
    // A missing note and one that is not a number both read as 0, so a caller cannot tell them
    // from a stored 0.
    return ParseInt32(entry.DicData.GetOr(key)).value_or(0);
}

RowCol HelperGameEvent::GetCell(const GameEventSingleData& entry) {
    const RowCol cell{GetNumber(entry, "ROW"), GetNumber(entry, "COL")};
    // A save may name a cell that this map does not have; the centre then stands in, so that
    // callers can use the result as a position without a check.
    return CurrentMap().HasTile(cell) ? cell : HelperMap::GetMapCenter();
}

BaseUnit* HelperGameEvent::GetUnit(const GameEventSingleData& entry, const std::string& key) {
    return CurrentMap().GetUnitById(GetNumber(entry, key));
}

void HelperGameEvent::SetNumber(const GameEventSingleData& entry, const std::string& key, int value) {
    // The caller's entry keeps its old note, so a GetNumber on it afterwards still gives the old
    // value. Once the event has ended there is no running entry, and nothing is written.
    if (GameEventSingleData* running = CurrentGame().GameEvent.GetWorkData(entry.EventId))
        running->DicData[key] = std::to_string(value);
}

std::string HelperGameEvent::DrawNote(int count) { return std::to_string(NormalFunction::GetRandom(0, count)); }

void HelperGameEvent::Close(const GameEventSingleData& entry) { CurrentGame().GameEvent.CloseWorkEvent(entry.EventId); }

// ---- Players ----

int HelperGameEvent::Nature() { return CurrentGame().Player.GetNaturePlayerIndex(); }

void HelperGameEvent::AddResource(int playerIndex, GAME_RESOURCE resource, int value) {
    PlayerOf(playerIndex).AddResource(resource, value);
}

void HelperGameEvent::AddRandomItem(int playerIndex, int level) {
    const ManagerItem& items = ManagerItem::Instance();
    // If no item fits the level, the player gets nothing.
    if (const std::optional<std::string> item = items.GetRandomItemForLevel(level))
        items.AddItemToPlayer(playerIndex, *item);
}

HelperGameEvent::Units HelperGameEvent::GetUnits(int playerIndex, bool isHero) {
    Units units = CurrentMap().GetPlayerUnitList(playerIndex);
    std::erase_if(units, [isHero](const BaseUnit* unit) { return unit->Info().IsHero != isHero; });
    return units;
}

std::optional<RowCol> HelperGameEvent::DrawCastle(int playerIndex) {
    std::vector<BaseCity*> castles = CurrentMap().AllCastle();
    std::erase_if(castles, [playerIndex](const BaseCity* castle) { return castle->PlayerIndex() != playerIndex; });
    // A player may have lost every castle; this is settled here, before a draw from an empty list.
    if (castles.empty()) return {};
    return NormalFunction::GetRandomFromList(castles)->GetRowCol();
}

// ---- New units ----

BaseUnit* HelperGameEvent::AddUnitToPos(const std::string& unitType, int playerIndex, RowCol cell, bool needHero) {
    const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(unitType).UnitKind;
    // A negative move cost marks ground that this kind of unit cannot enter. This test and the
    // next come before any change, so a null result leaves the map and the selection as they were.
    if (ConfigUnit::GetTileMoveCostTable(kind)[CurrentMap().GetTileType(cell)] < 0) return nullptr;
    if (!HelperMap::IsTileEmpty(PlayerOf(playerIndex).Team(), cell, true)) return nullptr;

    DropStaleSelection();
    BaseUnit& unit = CurrentMap().InitUnit(cell, {.UnitType = unitType,
                                                  .Color = PlayerOf(playerIndex).DataVariable().Color,
                                                  .AIState = UNIT_AI_STATE::Search,
                                                  .NeedHero = needHero});
    // A type that already counts as a hero's for this player needs no promotion. For the others
    // the hero data is created with the unit's id, so the unit has to exist first, and the upgrade
    // follows once the data is there.
    if (needHero && !HelperUnit::IsHero(unitType, playerIndex)) {
        PlayerOf(playerIndex).CreateHeroData(unitType, unit.Id(), 0);
        unit.UpgradeToHero();
    }
    if (playerIndex == CurrentGame().CurrentPlayerIndex()) unit.SetTurnOver(true);
    GameControlAction::Refresh();
    return &unit;
}

HelperGameEvent::Units HelperGameEvent::AddUnitsNear(const std::vector<std::string>& unitTypes, int playerIndex,
                                                     RowCol centre, bool needHero) {
    Units placed;
    for (const std::string& unitType : unitTypes) {
        // The cell is looked up anew for each type, after the one before it has been placed, so
        // two units do not get the same cell. A type without a cell is left out: for a leader and
        // two escorts the result may hold just the escorts, so do not take its first unit for the
        // leader.
        const auto cell = HelperMap::GetRandomEmptyNearTileForUnit(PlayerOf(playerIndex).Team(), centre, unitType);
        if (BaseUnit* unit = cell ? AddUnitToPos(unitType, playerIndex, *cell, needHero) : nullptr)
            placed.push_back(unit);
    }
    return placed;
}

// `host` only says whose capital marks the place; the units belong to `playerIndex`, which may be
// another player.
HelperGameEvent::Units HelperGameEvent::AddUnitsAtCapital(const std::vector<std::string>& unitTypes, int playerIndex,
                                                          int host) {
    const BaseCity* capital = HelperMap::GetPlayerCapital(host);
    return capital ? AddUnitsNear(unitTypes, playerIndex, capital->GetRowCol()) : Units{};
}

HelperGameEvent::Units HelperGameEvent::Surround(RowCol centre, const std::string& unitType) {
    Units placed;
    for (const RowCol cell : HelperMap::GetAroundTable(centre, 1)) {
        // Cells that are taken or that the creature cannot enter give null and are passed over, so
        // the ring may have gaps.
        if (BaseUnit* unit = AddUnitToPos(unitType, Nature(), cell)) placed.push_back(unit);
    }
    return placed;
}

std::vector<std::string> HelperGameEvent::LeaderWithEscort(const std::string& leader, const std::string& escort,
                                                           int count) {
    // The leader stands first, so AddUnitsNear looks for its cell before the escorts take theirs.
    // With a count of 2 the list is leader, escort, escort.
    std::vector<std::string> unitTypes{leader};
    unitTypes.insert(unitTypes.end(), count, escort);
    return unitTypes;
}

void HelperGameEvent::ShowUnits(Units units) {
    // The function object owns the list, since the caller's may be gone by the time it runs. The
    // units themselves are only pointed to and have to exist until then.
    GameManagerAnimation::Instance().AddAnimation([units = std::move(units)] {
        for (BaseUnit* unit : units) unit->OnAnimationStart(true);
    });
}

// ---- Units on the map ----

void HelperGameEvent::Desert(BaseUnit& unit) {
    DropStaleSelection();
    unit.ChangeColor(PLAYER_COLOR::Default, true);
    GameControlAction::Refresh();
}

void HelperGameEvent::AddBuffToPlayer(int playerIndex, BUFF_TYPE buff) {
    GiveEventBuff(PlayerOf(playerIndex), buff, 1);
}

void HelperGameEvent::AddBuffToUnit(BaseUnit& unit, BUFF_TYPE buff, int stack) { GiveEventBuff(unit, buff, stack); }

// Reaches just the units the player has now; one made later does not get the buff from here.
void HelperGameEvent::AddBuffToAllUnit(int playerIndex, BUFF_TYPE buff) {
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(playerIndex)) AddBuffToUnit(*unit, buff);
}

void HelperGameEvent::AddSpellToUnitType(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell) {
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(playerIndex)) {
        if (unitType == ManagerUnitData::ALL_UNIT || unitType == unit->Info().UnitType) unit->AddSpell(spell);
    }
    // The loop above serves the units that exist. This records the spell for the type, so that
    // those made later have it too; without either half the player's units would differ.
    ManagerUnitData::Instance().AddSpellPassive(playerIndex, unitType, spell);
}

void HelperGameEvent::AddDamageToAllUnit(DAMAGE_TYPE type, int damage) {
    BasePlayerObject& nature = PlayerOf(Nature());
    for (BaseUnit* unit : CurrentMap().AllUnit()) {
        // Ownership plays no part here: the nature player's own units are hit as well, unless they
        // wander.
        if (unit->AIState() == UNIT_AI_STATE::Wander || !CurrentMap().IsOnMap(*unit)) continue;
        const ActionAttemptHealth attempt{.CastType = ATTEMPT_CAST_TYPE::Event,
                                          .HealthType = ATTEMPT_HEALTH_TYPE::Damage,
                                          .Producer = &nature,
                                          .Consumer = unit,
                                          .DamageType = type,
                                          .DamageConstant = damage};
        ManagerActionResult::Instance().DoAttempt(attempt, &nature, RESULT_STATISTIC::None, unit->GetRowCol());
    }
}

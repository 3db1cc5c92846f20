#pragma once

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "buffs/UnitGameBuff.h"
#include "game/ActionResult.h"
#include "game/ConfigDamage.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/ObjectEnums.h"
#include "spells/framework/BaseSpell.h"
#include "upgrades/UpgradeIds.h"

// What spells of every kind need again and again.

using CHANCE = DAMAGE_NUMBER_FACTOR_CHANCE;
using KIND = DAMAGE_NUMBER_FACTOR_KIND;

// A balanced bonus to an attribute; see ConfigDamage.
inline int Worth(GAME_ATTRIBUTE attribute, CHANCE chance, KIND kind, int level) {
    return ConfigDamage::GetDamageNumber(attribute, chance, kind, level);
}

// nullptr for a city, a player or nobody.
const BaseUnit* UnitOf(const BaseMapObject* object);
// Nothing resists holy damage.
int GetResist(const BaseUnit& unit, DAMAGE_TYPE type);

// ---- Tests on a unit, for rows to name ----

using UnitTest = bool (*)(const BaseUnit&);

bool IsMelee(const BaseUnit& unit);
bool IsRanged(const BaseUnit& unit);
bool IsFlying(const BaseUnit& unit);
bool IsHero(const BaseUnit& unit);
// Neither a hero nor an ancient.
bool IsRankAndFile(const BaseUnit& unit);
bool IsUnhurt(const BaseUnit& unit);

// What the worn items add to the attribute, without the bonuses of sets.
int SumOverItems(const BaseUnit& unit, GAME_ATTRIBUTE attribute);

// ---- Specialities ----

// A number of the speciality, or 0 for a unit that lacks it. Pass the spell level: its row says whether it grows.
int Speciality(const BaseUnit& unit, UPGRADE_UNIT_SPE speciality, int level, int index = 0);

// The buff that a spell gives: that of the first speciality the giver has, or else the plain one, if there is one.
struct BuffChoice {
    std::optional<BUFF_TYPE> Plain{};
    std::vector<std::pair<UPGRADE_UNIT_SPE, BUFF_TYPE>> ByUpgrade{};

    std::optional<BUFF_TYPE> For(const BaseUnit& giver) const;
};

// ---- Buffs ----

// The kind of plague that the unit spreads.
BUFF_TYPE PlagueBuff(const BaseUnit& giver);
// How many stacks of it the object bears, of any kind.
int PlagueOn(const BaseMapObject& object);
bool HasFullStack(const BaseMapObject& object, BUFF_TYPE buff);
// Its buffs of this kind that spells may take off, copy or spread, in the order in which it got them.
std::vector<UnitGameBuff> GetLooseBuffs(const BaseMapObject& object, BUFF_KIND kind);

// ---- Areas, in the order in which they are hit ----

// The cells within `radius`, without the centre.
inline std::vector<RowCol> Ring(RowCol centre, int radius = 1) { return HelperMap::GetAroundTable(centre, radius); }
// The cell, then those within `radius` of it.
std::vector<RowCol> Disc(RowCol centre, int radius);
// The same cells with the centre last, as fire spreads over them.
std::vector<RowCol> DiscFromRim(RowCol centre, int radius);
// The target's cell, then those that touch both it and the attacker's.
std::vector<RowCol> Flank(RowCol attacker, RowCol target);
// Up to `length` cells beyond the target, as seen from the attacker; none unless the two are on a straight line.
std::vector<RowCol> LineBehind(RowCol attacker, RowCol target, int length);

// Every unit on these cells, hidden and sheltered ones too.
std::vector<const BaseUnit*> UnitsOn(const std::vector<RowCol>& cells);
// Every unit of another team on these cells, hidden and sheltered ones too.
ObjectList EnemiesOn(const std::vector<RowCol>& cells, int team);
// Those of them that hide.
ObjectList HiddenEnemiesOn(const std::vector<RowCol>& cells, int team);

// How many cells within `radius` pass the test; the centre is not asked.
template <class Test>
int CountAround(RowCol centre, int radius, Test test) {
    // Attribute reads count neighbours, and those need no list.
    if (radius == 1) {
        const auto cells = HelperMap::GetNeighbours(centre, MapGame::Current().MapSize());
        const auto passes = [&](RowCol cell) { return MapGame::Current().HasTile(cell) && test(cell); };
        return static_cast<int>(std::ranges::count_if(cells, passes));
    }
    return static_cast<int>(std::ranges::count_if(HelperMap::GetAroundTable(centre, radius), test));
}

// ---- Attempts ----

// A fixed amount, without rate or critical hit.
ActionAttemptHealth FixedAmount(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer,
                                const BaseMapObject& consumer, ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType,
                                int amount, int morale);
// Takes all stacks of these buffs, which the object carries, off it.
ActionAttempt Strip(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseMapObject& object,
                    const std::vector<UnitGameBuff>& buffs);
// Strips the object of all its loose buffs of this kind.
ActionAttempt Cleanse(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseMapObject& object,
                      BUFF_KIND kind);
// Takes every buff that hides the unit off it and, if there was one, keeps it from hiding again.
ActionAttempt Reveal(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseUnit& unit, int level);

// ---- Changing the map ----

// Tells everything that the result is about to hurt who is attacking it.
void RaiseAttacked(const ActionResult& result, BaseMapObject& producer, std::optional<RowCol> cell);
// Moves the unit and lets the auras of the cell, a chest's among them, meet it.
void EnterCell(BaseUnit& unit, RowCol cell);
// Places an element of this strength and queues its appearance.
void PlaceElement(ELEMENT_TYPE type, RowCol cell, PLAYER_COLOR color, int level);
// The player's kind of fire, unless a stronger one burns there.
void AddFireToPosition(int playerIndex, RowCol cell, int level);

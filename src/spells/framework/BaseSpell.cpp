/*
 * Turns a spell's numbers into words and finds what a spell may aim at on a cell. GetTargetOnCell
 * asks about the city first and the unit second, each through its own test of target type and
 * team. A type that a test does not name gives false, so a type meant for cities never picks a
 * unit.
 */
#include "spells/framework/BaseSpell.h"

#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"

namespace {

bool IsUnitTarget(SPELL_TARGET_TYPE type, int team, const BaseUnit& unit) {
    using enum SPELL_TARGET_TYPE;
    const bool isFriend = unit.Team() == team;
    switch (type) {
        // Invisibility hides a unit only from other teams; its own side can still target it.
        case UnitAll: return isFriend || !unit.IsInvisible();
        case UnitEnemy:
        case AllEnemy: return !isFriend && !unit.IsInvisible();
        case UnitFriend: return isFriend;
        case UnitFriendInjury: return isFriend && unit.GetCurrentHealth() < unit.GetAttribute(GAME_ATTRIBUTE::Health);
        default: return false;
    }
}

bool IsCityTarget(SPELL_TARGET_TYPE type, int team, const BaseCity& city) {
    using enum SPELL_TARGET_TYPE;
    const bool isFriend = city.Team() == team;
    switch (type) {
        case CityAll: return true;
        case CityFriendHealth: return isFriend && city.Info().IsHealth;
        case CityEnemy: return !isFriend;
        case CityEnemyHealth:
            // Cities of the nature player are left out here, although CityEnemy accepts them.
            return !isFriend && city.Info().IsHealth && !CurrentGame().Player.IsNaturePlayer(city.PlayerIndex());
        case AllEnemy: return HelperMap::IsCityBlock(&city, team);
        default: return false;
    }
}

}  // namespace

std::vector<std::string> BaseSpell::GetWordString(int level) const {
    std::vector<std::string> words;
    // The words keep the order of the numbers, so a word's place equals the index that GetNumber
    // takes.
    for (const SpellNumber& number : m_Number) words.push_back(std::to_string(number.At(level)));
    return words;
}

const BaseMapObject* GetTargetOnCell(SPELL_TARGET_TYPE type, int team, RowCol cell) {
    const MapGame& map = MapGame::Current();
    if (const BaseCity* city = map.GetCityInRowCol(cell)) {
        if (IsCityTarget(type, team, *city)) return city;
        // An enemy city that blocks shields the unit on its cell from UnitEnemy. Under AllEnemy
        // the same city has already been returned as the target itself.
        if (type == SPELL_TARGET_TYPE::UnitEnemy && HelperMap::IsCityBlock(city, team)) return nullptr;
    }
    const BaseUnit* unit = map.GetUnitInRowCol(cell);
    return unit && unit->IsExist() && IsUnitTarget(type, team, *unit) ? unit : nullptr;
}

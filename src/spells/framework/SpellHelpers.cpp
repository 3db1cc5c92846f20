/*
 * Building blocks for spells: tests on units, lists of cells and of the units on them, and
 * attempts to change health or buffs. Those functions only read the game; an attempt merely
 * describes a change and hands it back to the caller. RaiseAttacked, EnterCell, PlaceElement and
 * AddFireToPosition act on the game at once. The functions that look up units walk the cells in
 * the order given, so the order in which an area is built is also the order in which its units are
 * listed.
 */
#include "spells/framework/SpellHelpers.h"

#include "buffs/ManagerBuff.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

bool IsMelee(const BaseUnit& unit) { return unit.Info().AttackType == UNIT_ATTACK_TYPE::Melee; }
bool IsRanged(const BaseUnit& unit) { return unit.Info().AttackType == UNIT_ATTACK_TYPE::Range; }
bool IsFlying(const BaseUnit& unit) { return unit.Info().UnitKind == UNIT_KIND::Fly; }
bool IsHero(const BaseUnit& unit) { return unit.Info().IsHero; }
bool IsRankAndFile(const BaseUnit& unit) { return !unit.Info().IsHero && !unit.Info().IsAncient; }
// Health above the attribute counts as unhurt too.
bool IsUnhurt(const BaseUnit& unit) { return unit.GetCurrentHealth() >= unit.GetAttribute(GAME_ATTRIBUTE::Health); }

const BaseUnit* UnitOf(const BaseMapObject* object) { return object ? object->AsUnit() : nullptr; }

int GetResist(const BaseUnit& unit, DAMAGE_TYPE type) {
    using enum GAME_ATTRIBUTE;
    switch (type) {
        case DAMAGE_TYPE::Physic: return unit.GetAttribute(RateResistPhysic);
        case DAMAGE_TYPE::Magic: return unit.GetAttribute(RateResistMagic);
        case DAMAGE_TYPE::Seige: return unit.GetAttribute(RateResistSeige);
        default: return 0;
    }
}

int SumOverItems(const BaseUnit& unit, GAME_ATTRIBUTE attribute) {
    int sum = 0;
    for (const std::optional<UnitGameItem>& item : unit.ItemArray()) {
        if (item) sum += ConfigItem::Instance().GetItemConfig(item->ItemType).DicAttribute.GetOr(attribute);
    }
    return sum;
}

int Speciality(const BaseUnit& unit, UPGRADE_UNIT_SPE speciality, int level, int index) {
    if (!unit.CheckUpgradeSpe(speciality)) return 0;
    // `index` is not checked here, so it must lie within the values that the speciality has at
    // this level.
    return ConfigUpgradeUnitSpe::Instance().GetUpgradeValue(speciality, level)[index];
}

std::optional<BUFF_TYPE> BuffChoice::For(const BaseUnit& giver) const {
    // The order of the list is a ranking: a giver with two of these specialities gets the buff of
    // the earlier one. If none matches and there is no plain buff the result is empty, so callers
    // must be ready for that.
    for (const auto& [speciality, buff] : ByUpgrade) {
        if (giver.CheckUpgradeSpe(speciality)) return buff;
    }
    return Plain;
}

BUFF_TYPE PlagueBuff(const BaseUnit& giver) {
    return giver.CheckUpgradeSpe(UPGRADE_UNIT_SPE::Undead_Plague_Up) ? BUFF_TYPE::UndeadPlagueUp
                                                                     : BUFF_TYPE::UndeadPlague;
}

// Asks by effect rather than by buff type, so it does not matter which plague buff brought the
// stacks.
int PlagueOn(const BaseMapObject& object) { return object.GetBuffStackForBuffEffect(BUFF_EFFECT::Plague); }

bool HasFullStack(const BaseMapObject& object, BUFF_TYPE buff) {
    return object.GetBuffStackForBuff(buff) >= ManagerBuff::Instance().GetMaxStack(buff);
}

// Returns copies, so the list stays usable while the object's own buffs are being taken off.
std::vector<UnitGameBuff> GetLooseBuffs(const BaseMapObject& object, BUFF_KIND kind) {
    std::vector<UnitGameBuff> buffs;
    for (const UnitGameBuff& buff : object.BuffList()) {
        const BuffConfig& row = ManagerBuff::Instance().GetInfo(buff);
        if (row.BuffKind == kind && !row.CantClean) buffs.push_back(buff);
    }
    return buffs;
}

std::vector<RowCol> Disc(RowCol centre, int radius) {
    if (radius < 1) return {centre};
    std::vector<RowCol> cells = HelperMap::GetAroundTable(centre, radius);
    // The ring comes without its centre, which therefore has to be put in front.
    cells.insert(cells.begin(), centre);
    return cells;
}

std::vector<RowCol> DiscFromRim(RowCol centre, int radius) {
    std::vector<RowCol> cells = Ring(centre, radius);
    cells.push_back(centre);
    return cells;
}

std::vector<RowCol> Flank(RowCol attacker, RowCol target) {
    std::vector<RowCol> cells = HelperMap::GetAdjacentTileInTwoTiles(attacker, target);
    cells.insert(cells.begin(), target);
    return cells;
}

std::vector<RowCol> LineBehind(RowCol attacker, RowCol target, int length) {
    std::vector<RowCol> cells;
    const std::optional<DIRECTION> direction = HelperMap::GetDirection(attacker, target);
    // Without a direction the loop never starts. Each turn steps on from the last cell found, at
    // first from the target, and the line ends early where there is no next cell: with a length of
    // 3 but only one cell left, one cell is returned.
    while (direction && std::ssize(cells) < length) {
        const std::optional<RowCol> next =
            HelperMap::GetRowColByDirection(cells.empty() ? target : cells.back(), *direction);
        if (!next) break;
        cells.push_back(*next);
    }
    return cells;
}

// Cells without a unit leave no gap, so a place in the result does not match the same place in
// `cells`.
std::vector<const BaseUnit*> UnitsOn(const std::vector<RowCol>& cells) {
    std::vector<const BaseUnit*> units;
    for (const RowCol cell : cells) {
        if (const BaseUnit* unit = MapGame::Current().GetUnitInRowCol(cell)) units.push_back(unit);
    }
    return units;
}

ObjectList EnemiesOn(const std::vector<RowCol>& cells, int team) {
    ObjectList enemies;
    for (const RowCol cell : cells) {
        const BaseUnit* unit = MapGame::Current().GetUnitInRowCol(cell);
        // Compares teams, not players, so the units of an ally are left out as well.
        if (unit && unit->Team() != team) enemies.push_back(unit);
    }
    return enemies;
}

ObjectList HiddenEnemiesOn(const std::vector<RowCol>& cells, int team) {
    ObjectList hidden = EnemiesOn(cells, team);
    // EnemiesOn lists nothing but units, so AsUnit needs no test for nullptr here.
    std::erase_if(hidden, [](const BaseMapObject* enemy) { return !enemy->AsUnit()->IsInvisible(); });
    return hidden;
}

// The attempt keeps pointers to both objects, which must therefore outlive it.
ActionAttemptHealth FixedAmount(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer,
                                const BaseMapObject& consumer, ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType,
                                int amount, int morale) {
    return {.CastType = castType,
            .HealthType = healthType,
            .Producer = &producer,
            .Consumer = &consumer,
            .DamageType = damageType,
            .DamageConstant = amount,
            .MoraleConstant = morale};
}

ActionAttempt Strip(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseMapObject& object,
                    const std::vector<UnitGameBuff>& buffs) {
    ActionAttempt attempt;
    for (const UnitGameBuff& buff : buffs) {
        // The change is the negative of the whole stack: a buff with 3 stacks gives an entry of -3
        // at the buff's own level.
        attempt.Add(ActionAttemptBuff{castType, &producer, &object, buff.BuffType, buff.Level, -buff.Stack});
    }
    return attempt;
}

ActionAttempt Cleanse(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseMapObject& object,
                      BUFF_KIND kind) {
    return Strip(castType, producer, object, GetLooseBuffs(object, kind));
}

ActionAttempt Reveal(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseUnit& unit, int level) {
    ActionAttempt attempt;
    for (const UnitGameBuff& buff : unit.BuffList()) {
        // Goes by the effect, whatever the buff's type. CantClean is not asked, so this also takes
        // off hiding buffs that Cleanse would leave.
        if (!ManagerBuff::Instance().GetInfo(buff).HasEffect(BUFF_EFFECT::Invisible)) continue;
        attempt.Add(ActionAttemptBuff{castType, &producer, &unit, buff.BuffType, level, -buff.Stack});
    }
    // Added after the removals, and only if there were some: a unit that was not hidden gets an
    // empty attempt, so it can still hide later.
    if (!attempt.IsEmpty()) attempt.Add(ActionAttemptBuff{castType, &producer, &unit, BUFF_TYPE::NoInvisible, 0, 1});
    return attempt;
}

void RaiseAttacked(const ActionResult& result, BaseMapObject& producer, std::optional<RowCol> cell) {
    for (const ActionResultHealth& entry : result.ListHealth) {
        // Healing and zero changes raise no event. An object with two harmful entries is told
        // twice.
        if (entry.Health.Change >= 0) continue;
        BaseMapObject& victim = ToChange(*entry.Object);
        victim.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Attacked,
                                {.Producer = &producer, .Consumer = &victim, .TargetPos = cell});
    }
}

void EnterCell(BaseUnit& unit, RowCol cell) {
    MapGame& map = MapGame::Current();
    // The move comes before the auras are told, so that they meet the unit with its new cell
    // already set.
    map.MoveUnit(unit, cell);
    map.Aura().OnTriggerUnitMove(cell, unit);
}

void PlaceElement(ELEMENT_TYPE type, RowCol cell, PLAYER_COLOR color, int level) {
    BaseElement& element = MapGame::Current().InitElement(cell, {type, color});
    // The element is on the map with its level at once; only its appearance waits in the queue.
    element.SetSpellLevel(level);
    GameManagerAnimation::Instance().AddAnimation([&element] { element.OnAnimationStart(); });
}

void AddFireToPosition(int playerIndex, RowCol cell, int level) {
    using enum ELEMENT_TYPE;
    const auto burns = [cell](ELEMENT_TYPE fire) { return MapGame::Current().GetElementByType(cell, fire) != nullptr; };
    const bool silences = ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(playerIndex, "FireSilence");
    // Fire_2 and Fire_4 keep their place against everyone, Fire_3 only against players without the
    // upgrade. Where Fire_3 burns, such a player changes nothing, while one with the upgrade
    // places Fire_3 again at the new level. Fire_1 holds off neither.
    if (burns(Fire_2) || burns(Fire_4) || (!silences && burns(Fire_3))) return;
    PlaceElement(silences ? Fire_3 : Fire_1, cell, PLAYER_COLOR::Default, level);
}

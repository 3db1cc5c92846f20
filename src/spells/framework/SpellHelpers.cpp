#include "spells/framework/SpellHelpers.h"

#include "buffs/ManagerBuff.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

int Speciality(const BaseUnit& unit, UPGRADE_UNIT_SPE speciality, int level, int index) {
    if (!unit.CheckUpgradeSpe(speciality)) return 0;
    return ConfigUpgradeUnitSpe::Instance().GetUpgradeValue(speciality, level)[index];
}

std::optional<BUFF_TYPE> BuffChoice::For(const BaseUnit& giver) const {
    for (const auto& [speciality, buff] : ByUpgrade) {
        if (giver.CheckUpgradeSpe(speciality)) return buff;
    }
    return Plain;
}

std::vector<RowCol> Disc(RowCol centre, int radius) {
    if (radius < 1) return {centre};
    std::vector<RowCol> cells = HelperMap::GetAroundTable(centre, radius);
    cells.insert(cells.begin(), centre);
    return cells;
}

std::vector<RowCol> Flank(RowCol attacker, RowCol target) {
    std::vector<RowCol> cells = HelperMap::GetAdjacentTileInTwoTiles(attacker, target);
    cells.insert(cells.begin(), target);
    return cells;
}

ObjectList EnemiesOn(const std::vector<RowCol>& cells, int team) {
    ObjectList enemies;
    for (const RowCol cell : cells) {
        const BaseUnit* unit = MapGame::Current().GetUnitInRowCol(cell);
        if (unit && unit->Team() != team) enemies.push_back(unit);
    }
    return enemies;
}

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

ActionAttempt Reveal(ATTEMPT_CAST_TYPE castType, const BaseMapObject& producer, const BaseUnit& unit, int level) {
    ActionAttempt attempt;
    for (const UnitGameBuff& buff : unit.BuffList()) {
        if (!ManagerBuff::Instance().GetInfo(buff).HasEffect(BUFF_EFFECT::Invisible)) continue;
        attempt.Add(ActionAttemptBuff{castType, &producer, &unit, buff.BuffType, level, -buff.Stack});
    }
    if (!attempt.IsEmpty()) attempt.Add(ActionAttemptBuff{castType, &producer, &unit, BUFF_TYPE::NoInvisible, 0, 1});
    return attempt;
}

void RaiseAttacked(const ActionResult& result, BaseMapObject& producer, std::optional<RowCol> cell) {
    for (const ActionResultHealth& entry : result.ListHealth) {
        if (entry.Health.Change >= 0) continue;
        BaseMapObject& victim = ToChange(*entry.Object);
        victim.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Attacked,
                                {.Producer = &producer, .Consumer = &victim, .TargetPos = cell});
    }
}

void EnterCell(BaseUnit& unit, RowCol cell) {
    MapGame& map = MapGame::Current();
    map.MoveUnit(unit, cell);
    map.Aura().OnTriggerUnitMove(cell, unit);
}

void PlaceElement(ELEMENT_TYPE type, RowCol cell, PLAYER_COLOR color, int level) {
    BaseElement& element = MapGame::Current().InitElement(cell, {type, color});
    element.SetSpellLevel(level);
    GameManagerAnimation::Instance().AddAnimation([&element] { element.OnAnimationStart(); });
}

void AddFireToPosition(int playerIndex, RowCol cell, int level) {
    using enum ELEMENT_TYPE;
    const auto burns = [cell](ELEMENT_TYPE fire) { return MapGame::Current().GetElementByType(cell, fire) != nullptr; };
    const bool silences = ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(playerIndex, "FireSilence");
    if (burns(Fire_2) || burns(Fire_4) || (!silences && burns(Fire_3))) return;
    PlaceElement(silences ? Fire_3 : Fire_1, cell, PLAYER_COLOR::Default, level);
}

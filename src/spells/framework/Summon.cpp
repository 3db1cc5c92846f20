/*
 * Decides where new units may stand and puts them on the map. RaiseUnit and SummonAround both test
 * the ground, create the unit at once and leave its figure to the animation queue, so the rules of
 * the game meet the unit before the player sees it. The caller supplies the unit's data, which
 * ServantOf and the item copies help to fill.
 */
#include "spells/framework/Summon.h"

#include "core/NormalFunction.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace {

constexpr int SUMMON_RADIUS = 5;

}  // namespace

bool IsFreeGround(RowCol cell, int team, UNIT_KIND kind) {
    // A move cost of zero or less marks terrain that this kind cannot enter.
    return ConfigUnit::GetTileMoveCostTable(kind)[MapGame::Current().GetTileType(cell)] > 0 &&
           HelperMap::IsTileEmpty(team, cell, true);
}

bool HasTomb(RowCol cell) { return MapGame::Current().GetElementByType(cell, ELEMENT_TYPE::Tomb) != nullptr; }

bool IsBuildingGround(RowCol cell) {
    const TILE_TYPE terrain = MapGame::Current().GetTileType(cell);
    return terrain != TILE_TYPE::Mountain && terrain != TILE_TYPE::WaterDeep;
}

UnitDataMapCreate ServantOf(const BaseUnit& master, std::string unitType) {
    return {
        .UnitType = std::move(unitType), .Color = master.DataVariable().Color, .Level = master.DataVariable().Level};
}

Array<std::string> CopyMainItems(const BaseUnit& unit) {
    Array<std::string> items;
    items.resize(UNIT_ITEM_SLOTS);
    // Copies slots 0, 2 and so on. The odd slots keep their default but stay in the array, so each
    // item has the same index as on the unit.
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; slot += 2) {
        if (const std::optional<UnitGameItem>& item = unit.ItemArray()[slot]) items[slot] = item->ItemType;
    }
    return items;
}

Array<std::string> CopySummonItems(const BaseUnit& summoner) {
    if (!summoner.CheckSpell(SPELL_PASSIVE::StaffCreator)) return {};
    return CopyMainItems(summoner);
}

void QueueAppearance(BaseUnit& unit, float delay) {
    QueueDelayed(delay, [&unit] { unit.OnAnimationStart(false); });
}

BaseUnit* RaiseUnit(const BaseUnit& raiser, RowCol cell, const UnitDataMapCreate& data, RiseTimes times) {
    if (!IsFreeGround(cell, raiser.Team())) return nullptr;
    BaseUnit& unit = MapGame::Current().InitUnit(cell, data);
    // Sight is judged now, not when the effect plays. The figure is queued either way.
    if (IsSeen(cell)) {
        QueueDelayed(times.Effect, [cell] {
            PlaySkeletonAnimation(cell, MagicEffect("Undead/RiseUndead", {0, -35}));
            PlayAudio(SpellAudio{"Undead/Sound_Undead_RiseUndead"});
        });
    }
    // Both delays count from the same point, as the queue waits for neither: after a kill the
    // effect starts at 2.6 seconds and the figure at 3, not at 5.6.
    QueueAppearance(unit, times.Figure);
    return &unit;
}

void SummonAround(RowCol centre, const UnitDataMapCreate& data, int count) {
    const int team = CurrentGame().Player.GetTeamForColor(data.Color);
    const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(data.UnitType).UnitKind;
    std::vector<RowCol> cells = Ring(centre, SUMMON_RADIUS);
    // Blocked cells go before the draw, so that none of the picks is spent on them.
    std::erase_if(cells, [=](RowCol cell) { return !IsFreeGround(cell, team, kind); });

    // A cell that is skipped below is not replaced, so fewer than `count` units may appear.
    for (const RowCol cell : NormalFunction::GetRandomNumberFromList(std::move(cells), count)) {
        if (!IsFreeGround(cell, team, kind)) continue;  // taken by the guards of a chest that the one before has opened
        BaseUnit& unit = MapGame::Current().InitUnit(cell, data);
        unit.SetTurnOver(true);
        // Passes true where QueueAppearance passes false, so these figures do come with the effect
        // of a recruit.
        GameManagerAnimation::Instance().AddAnimation([&unit] { unit.OnAnimationStart(true); });
    }
}

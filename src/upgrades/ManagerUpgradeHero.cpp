/*
 * Draws a hero's board at random and turns its points into attributes and spells on the unit. For
 * each point to place, GetRandomPosition picks a free slot and DrawPoint the content, with the
 * main points first because they restrict each other's places. Later OnAdd applies a chosen point
 * and OnRemove takes the same things away again.
 */
#include "upgrades/ManagerUpgradeHero.h"

#include <algorithm>

#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "upgrades/ConfigUpgradeHero.h"

namespace {

// A board while it is drawn; null for a free slot.
using WorkingBoard = std::array<const UpgradeUnitHeroPoint*, HERO_BOARD_SLOTS>;

int GetRandomPosition(bool isMain, const WorkingBoard& board, Random& random) {
    const auto holdsMain = [&](int slot) { return board[slot] && board[slot]->IsMain; };
    std::vector<int> slots;
    for (const UpgradeUnitHeroPositionNode& slot : ConfigUpgradeHero::Instance().GetPositionNodes()) {
        if (board[slot.Index]) continue;
        // Main points keep off the centre and away from each other. Other points may take any free
        // slot, also one beside a main point.
        if (isMain && (slot.Center || std::ranges::any_of(slot.ListAround, holdsMain))) continue;
        slots.push_back(slot.Index);
    }
    // At least one slot must have passed the tests above, so the main points of a unit have to be
    // few enough to fit apart.
    return slots[random.Range(0, static_cast<int>(slots.size()))];
}

// A spell leaves the candidates once it is drawn; bonuses may come again.
const UpgradeUnitHeroPoint& DrawPoint(std::vector<UPGRADE_HERO_POINT>& candidates, Random& random) {
    const auto drawn = candidates.begin() + random.Range(0, static_cast<int>(candidates.size()));
    // The reference is to the row in the config, not to the candidate list, so it stays valid
    // after the erase below.
    const UpgradeUnitHeroPoint& point = ConfigUpgradeHero::Instance().GetUpgradePoint(*drawn);
    // A point without attributes counts as a spell. One that has both attributes and a spell stays
    // in the list and can be drawn again.
    if (point.DicAttribute.empty()) candidates.erase(drawn);
    return point;
}

}  // namespace

std::vector<UPGRADE_HERO_POINT> ManagerUpgradeHero::GetRandomUpgradePointForUnit(const std::string& unitType,
                                                                                 Random& random) const {
    using enum UPGRADE_HERO_POINT_TYPE;
    const UPGRADE_HERO_UNIT_TYPE mix = ConfigUnit::Instance().GetUnitConstantData(unitType).UpgradeHeroType;

    WorkingBoard board{};
    for (const bool isMain : {true, false}) {  // main points first, while there is room to keep them apart
        for (const UPGRADE_HERO_POINT_TYPE type : {Spe, Defend, Attack}) {
            // Fetched once for all points of this type, so a spell that DrawPoint has removed
            // cannot come up a second time.
            auto candidates = ConfigUpgradeHero::Instance().GetAllPointForUnit(unitType, type, isMain);
            for (int left = ConfigUpgradeHero::GetPointCount(mix, type, isMain); left > 0; --left) {
                // Slot and content come from the same random source, so swapping the two draws
                // would change the board that a given random state yields.
                const int slot = GetRandomPosition(isMain, board, random);
                board[slot] = &DrawPoint(candidates, random);
            }
        }
    }

    std::vector<UPGRADE_HERO_POINT> points;
    // Every slot must be filled by now: the six counts asked for above have to add up to
    // HERO_BOARD_SLOTS.
    for (const UpgradeUnitHeroPoint* point : board) points.push_back(point->Name);
    return points;
}

std::vector<int> ManagerUpgradeHero::GetCanBeUpgradePoint(const std::vector<bool>& chosen) const {
    const auto isChosen = [&](int slot) { return chosen[slot]; };
    std::vector<int> slots;
    // With nothing chosen, just the centre qualifies. Once it is chosen it drops out, and the
    // slots that list it in ListAround come in.
    for (const UpgradeUnitHeroPositionNode& slot : ConfigUpgradeHero::Instance().GetPositionNodes())
        if (!chosen[slot.Index] && (slot.Center || std::ranges::any_of(slot.ListAround, isChosen)))
            slots.push_back(slot.Index);
    return slots;
}

void ManagerUpgradeHero::OnInitial(BaseUnit& unit, UPGRADE_HERO_POINT point) const {
    for (const auto& [attribute, value] : ConfigUpgradeHero::Instance().GetUpgradePoint(point).DicAttribute)
        unit.AddAttribute(attribute, value, ATTRIBUTE_CHANNEL::Lasting);
}

void ManagerUpgradeHero::OnAdd(BaseUnit& unit, UPGRADE_HERO_POINT point) const {
    OnInitial(unit, point);
    const UpgradeUnitHeroPoint& row = ConfigUpgradeHero::Instance().GetUpgradePoint(point);
    if (row.SpellPassive) unit.AddSpell(*row.SpellPassive);
    if (row.SpellAttribute) unit.AddSpell(*row.SpellAttribute);
}

void ManagerUpgradeHero::OnRemove(BaseUnit& unit, UPGRADE_HERO_POINT point) const {
    const UpgradeUnitHeroPoint& row = ConfigUpgradeHero::Instance().GetUpgradePoint(point);
    // Undoes OnInitial with the same values in the same channel: a bonus of 5 is taken back as -5.
    // It must therefore run only for a point whose bonuses the unit has.
    for (const auto& [attribute, value] : row.DicAttribute)
        unit.AddAttribute(attribute, -value, ATTRIBUTE_CHANNEL::Lasting);
    if (row.SpellPassive) unit.RemoveSpell(*row.SpellPassive);
    if (row.SpellAttribute) unit.RemoveSpell(*row.SpellAttribute);
}

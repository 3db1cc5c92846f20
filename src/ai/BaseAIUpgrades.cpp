// What a computer player does with hero points, knowledge, hammers and altars. It draws a goal by weight and saves up
// for it, or it would only ever buy what is cheap.
#include "ai/BaseAI.h"
#include "core/NormalFunction.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "upgrades/ManagerUpgradeGod.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

void UpgradeHero(BaseUnit& hero) {
    // The points are counted once, before the first upgrade. The slot is asked for anew each time,
    // since the last upgrade may have changed what comes next.
    for (int points = HelperUnit::GetRemainUpgradeExpPoint(hero); points > 0; --points) {
        const std::optional<int> slot = HelperUnit::GetNextUpgradePoint(hero);
        if (!slot) return;
        CurrentGame().Action.UpgradeUnitHero(hero, *slot);
    }
}

void UpgradeGod(int playerIndex) {
    // Collects the open slots of all gods first, so that one draw covers them together. A call
    // takes one slot at most.
    std::vector<std::pair<GOD_TYPE, int>> open;
    for (const GOD_TYPE god : ManagerUpgradeGod::GetCurrentGods()) {
        for (int slot = 0; slot < UpgradeGodDataVariable::SLOT_COUNT; ++slot) {
            if (ManagerUpgradeGod::Instance().CanTakeSlot(playerIndex, god, slot)) open.emplace_back(god, slot);
        }
    }
    if (open.empty()) return;
    const auto [god, slot] = NormalFunction::GetRandomFromList(open);
    CurrentGame().Action.UpgradeGod(playerIndex, god, slot);
}

}  // namespace

void BaseAI::UpgradeStage() {
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(m_PlayerIndex)) {
        if (unit->Info().IsHero) UpgradeHero(*unit);
    }
    UpgradeKnowledge();
    UpgradeHammer();
    UpgradeGod(m_PlayerIndex);
}

void BaseAI::UpgradeKnowledge() {
    const ManagerUpgradeKnowledge& research = ManagerUpgradeKnowledge::Instance();
    // A reference into the player's data: the goal stays from call to call until it is bought or
    // no longer open.
    std::string& next = m_DataVariable.NextKnowledge;
    const std::vector<std::string> open = research.GetAllCanUpgradeKnowledge(m_PlayerIndex);
    if (!ListContains(open, next))
        next = open.empty() ? "" : NormalFunction::GetRandomForRate(open, m_Config.DicKnowledge);
    if (next.empty()) return;
    // Too little knowledge leaves the goal standing, and nothing else is bought in its place.
    if (Player().DataVariable().Knowledge < ConfigPrice::Instance().GetPriceUpgradeKnowledge(m_PlayerIndex, next))
        return;

    if (const std::optional<KnowledgeCell> cell = research.GetUpgradePosition(m_PlayerIndex, next)) {
        CurrentGame().Action.UpgradeKnowledge(m_PlayerIndex, cell->Row, cell->Column, next);
    }
    // Cleared even if no cell was found, so that the next call draws anew instead of waiting on
    // the same goal.
    next.clear();
}

void BaseAI::UpgradeHammer() {
    std::string& unitType = m_DataVariable.NextHammerUnit;
    // unitType refers to NextHammerUnit, so UpdateNextHammer changes it in place. A new type is
    // drawn when the plan has no further step for the old one.
    if (!GetHammerChoice(unitType, GetHammerLevel(unitType))) UpdateNextHammer();
    // Filled again below only while the player is still saving for the upgrade.
    m_DataVariable.NextHammerSelect.clear();
    if (unitType.empty()) return;

    const int level = GetHammerLevel(unitType);
    // Has a value: either the test above passed, or UpdateNextHammer drew from types that have a
    // choice. The level was read again because the type may be new.
    const int choice = *GetHammerChoice(unitType, level);
    if (Player().DataVariable().Hammer <
        ConfigPrice::Instance().GetPriceUpgradeHammer(m_PlayerIndex, unitType, level)) {
        m_DataVariable.NextHammerSelect = {level, choice};
        return;
    }
    CurrentGame().Action.UpgradeUnitHammer(m_PlayerIndex, unitType, level, choice);
    unitType.clear();
}

void BaseAI::UpdateNextHammer() {
    ConfigAI::Weights weights;
    for (const std::string& unitType : GetMyUnitList(false)) {
        const int level = GetHammerLevel(unitType);
        if (!HelperUnit::IsUnitPalaceUnlock(unitType, m_PlayerIndex) || !GetHammerChoice(unitType, level)) continue;
        weights[unitType] = ConfigAI::HAMMER_UNIT_LEVEL_RATE[level];
    }
    m_DataVariable.NextHammerUnit = weights.empty() ? "" : NormalFunction::GetRandomForRate(weights);
}

// What the player's plan says. Nothing for a type that it cannot upgrade, and beyond the last level.
std::optional<int> BaseAI::GetHammerChoice(const std::string& unitType, int level) const {
    const std::vector<HammerPlan>* plans = ConfigAI::DIC_HAMMER_UNIT_TABLE.Find(unitType);
    const int path = m_DataVariable.DicHammerSelect.GetOr(unitType, -1);
    // A type without a path gets -1 and ends here. For a path of 1, 0, 2, level 1 gives 0 and
    // level 3 gives nothing.
    if (!plans || path < 0 || path >= std::ssize(*plans) || level >= std::ssize((*plans)[path])) return {};
    if (!Player().DataVariable().UpgradeHammer.contains(unitType)) return {};
    return (*plans)[path][level];
}

int BaseAI::GetHammerLevel(const std::string& unitType) const {
    const Array<int>* choices = Player().DataVariable().UpgradeHammer.Find(unitType);
    if (!choices) return 0;
    // A choice below zero is still open, so the level is the index of the first such entry: 1, 0,
    // -1 gives 2. Without one it is the length of the list.
    return static_cast<int>(std::ranges::find_if(*choices, [](int choice) { return choice < 0; }) - choices->begin());
}

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"

class BaseUnit;
struct GameHeroData;
struct ReturnTableSpellRange;

// Who is a hero, what a player may recruit, and other questions about units.
class HelperUnit : public BaseSingleton<HelperUnit> {
public:
    // A hero by its row, or a type of which the player has promoted a unit. The nature player has none.
    static bool IsHero(const std::string& unitType, int playerIndex);
    static bool IsHero(int id) { return GetHeroData(id) != nullptr; }
    // Whichever player has it; nullptr if nobody does.
    static const GameHeroData* GetHeroData(int id);
    // Fallen and rested, or new while there is room for one more.
    static bool IsHeroAvailable(const std::string& unitType, int playerIndex);
    // The turns that a fallen hero rests.
    static int GetHeroPurchaseCoolDown(int level);

    static bool IsUnitPalaceUnlock(const std::string& unitType, int playerIndex);
    // Population, gold and hammer. `maxPopulation` is a computer player's own limit.
    static bool CanPlayerPurchaseHero(const std::string& unitType, int playerIndex);
    static bool CanPlayerPurchaseUnit(const std::string& unitType, int playerIndex,
                                      std::optional<int> maxPopulation = {});

    // Whether it is a hero with board points left to spend.
    static bool CanUpgradeUnit(const BaseUnit& unit);
    static int GetRemainUpgradeExpPoint(const BaseUnit& hero);
    // The slot to choose next: a main point if one is in reach.
    static std::optional<int> GetNextUpgradePoint(const BaseUnit& hero);

    // Where the unit could go, and what it could strike from there or from where it stands.
    static std::vector<ReturnTableSpellRange> GetReach(const BaseUnit& unit, float movePoint, bool needVision);
    // Whether zones of control bind the unit.
    static bool IsUnitNeedZoc(const BaseUnit& unit);
    // Wakes the player's garrisons that could attack an enemy this turn.
    static void CheckAllHumanGarrison(int playerIndex);
};

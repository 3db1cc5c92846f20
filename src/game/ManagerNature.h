#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "map/RowCol.h"

struct ConfigNature {
    static constexpr int NUMBER_ADD_CASTLE = 8;
    static constexpr int MAX_UNIT_PER_CASTLE = 3;
    static constexpr int START_TURN_ADD = 5;

    // By how many stacks of their buff the ancient creatures are stronger in this game; negative for weaker.
    static int GetCurrentAncientFix();
};

// The nature player's creatures. They multiply around the cities, wherever nobody looks, as long as there are free
// castles; later turns bring more and stronger ones.
class ManagerNature : public BaseSingleton<ManagerNature> {
public:
    // Once in each turn of the nature player.
    void CreateNature() const;
    // At the start of a game on a random map.
    void InitAncientUnitBuff() const;

    // How many creatures a turn asks for, before the limit for each castle.
    int GetNeedNumber(int turn, int freeCastles) const;
    // The band of a turn, 0 to 3.
    int GetNextTurnIndex(int turn) const;
    // The weights of a race's creatures in a band; empty for a race without any.
    OrderedMap<std::string, int> GetUnitDicRate(int band, const std::string& race) const;
    // A cell beside two cities is listed twice.
    std::vector<RowCol> GetCreateTileForNature() const;

private:
    bool CreateCreature(RowCol cell, int band) const;
};

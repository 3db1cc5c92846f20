#pragma once

#include <array>

#include "mapcreator/InfoDataMapCreate.h"

// Evens out what lies around the players' starts. No deal of castles is fair where the towns happened to fall in a
// heap, so the small cities move, and trade places, for as long as that makes the starts more alike. Their numbers and
// the rules of where they may stand are kept.
class MapCreatorShare {
public:
    // The players have their castles and the areas their danger levels; no unit stands yet.
    explicit MapCreatorShare(InfoDataMapCreate& draft);

    // Returns the poorest start as a percentage of the richest, in whatever they differ most.
    int EvenOut();

private:
    enum Measure { CITIES, SITES, UNCONTESTED, DANGER, MEASURES };
    using Share = std::array<int, MEASURES>;

    void TryChange(RowCol from, RowCol to);
    void Exchange(RowCol from, RowCol to);
    // Adds the city on that cell, if any, to the shares and to its neighbours' crowding, or with -1 takes it off.
    void Count(RowCol cell, int sign);
    bool CanMoveTo(RowCol from, RowCol to) const;
    bool IsMovable(RowCol city) const;
    int Unevenness() const;
    int WorstMark() const;

    InfoDataMapCreate& m_Draft;
    std::vector<Share> m_Shares;  // in the order of the starts
    Grid<int> m_NearCities;       // how many stand too near for another one
};

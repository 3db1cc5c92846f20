#pragma once

#include <span>

#include "mapcreator/InfoDataMapCreate.h"

// Gives each player one of the neutral castles. Which castles a deal finds depends on the order in which it looks at
// them, so it deals many times in different orders and keeps the fairest outcome.
class MapCreatorStart {
public:
    // What lies this near to a start counts as the player's.
    static constexpr int NEIGHBOURHOOD = 10;

    static bool IsResource(const std::string& cityType);
    static int DistanceToNearest(RowCol cell, std::span<const RowCol> others);

    explicit MapCreatorStart(InfoDataMapCreate& draft);

    // Returns how fair the starts are, up to 100 for equally roomy ones that lie well apart; nothing when there are too
    // few castles that can be reached from each other on foot.
    std::optional<int> CreateRandomPlayer();

private:
    struct Castle {
        RowCol Cell;
        int Towns = 0;  // in its area
        int Resources = 0;
    };

    std::vector<Castle> FindConnectedCastles() const;
    Castle Survey(RowCol castle) const;
    std::vector<RowCol> Deal(const std::vector<Castle>& castles, std::size_t players) const;
    int RateFairness(const std::vector<RowCol>& starts) const;
    int RateSpacing(const std::vector<RowCol>& starts) const;

    InfoDataMapCreate& m_Draft;
    OrderedMap<RowCol, int> m_LandCells;  // of each area
    OrderedMap<RowCol, int> m_Room;       // the cells around each castle on which a city could stand
};

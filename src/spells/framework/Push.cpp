/*
 * Works out how far pushed units slide and what they crash into, then moves and animates them.
 * GetPushMovePosition turns an attempt into moves without touching the map; PushMove and
 * PushAnimation carry out such a list. The slides depend on where units stand, so the moves and
 * the crashed objects must be asked for before PushMove.
 */
#include "spells/framework/Push.h"

#include <algorithm>

#include "game/ActionResult.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"

namespace {

const BaseMapObject* GetObstacle(RowCol cell) {
    const MapGame& map = MapGame::Current();
    const BaseCity* city = map.GetCityInRowCol(cell);
    // A city blocks only while it has health left and does not belong to nature. It is tested
    // before the unit, so whoever stands behind such a wall is not the one struck.
    const bool isWall = city && city->Info().IsHealth && city->GetCurrentHealth() > 0 &&
                        !CurrentGame().Player.IsNaturePlayer(city->PlayerIndex());
    if (isWall) return city;
    return map.GetUnitInRowCol(cell);
}

// With a distance of 3, a free first cell and a unit on the second, the result is Distance 1,
// Position on the first cell and PositionHit on the second.
PushMovePosition Slide(const PushTarget& pushed, int distance, const std::vector<PushMovePosition>& earlier) {
    PushMovePosition move{.Target = pushed.Target, .Position = pushed.Target->GetRowCol()};
    for (; move.Distance < distance; ++move.Distance) {
        const std::optional<RowCol> next = HelperMap::GetRowColByDirection(move.Position, pushed.Direction);
        // The edge of the map stops the slide without a crash: PositionHit stays empty.
        if (!next) break;
        // Terrain that this unit cannot enter, with a cost of 0 or less in its own table, counts
        // as a crash even though no object is there.
        if (GetObstacle(*next) || pushed.Target->TileMoveCostTable()[MapGame::Current().GetTileType(*next)] <= 0) {
            move.PositionHit = next;
            break;
        }
        // Where two pushes meet, the later one stops short: a cell holds one unit.
        if (std::ranges::find(earlier, *next, &PushMovePosition::Position) != earlier.end()) break;
        move.Position = *next;
    }
    return move;
}

}  // namespace

const BaseUnit* GetPushTarget(RowCol cell) {
    const MapGame& map = MapGame::Current();
    const BaseUnit* unit = map.GetUnitInRowCol(cell);
    if (!unit || unit->CheckSpell(SPELL_PASSIVE::DwarfBuilding) || map.GetCityInRowCol(cell)) return nullptr;
    return unit;
}

std::vector<PushMovePosition> GetPushMovePosition(const PushAttempt& push) {
    std::vector<PushMovePosition> moves;
    // Each slide sees the ends of those before it, so the order of ListTarget decides who gets a
    // contested cell.
    for (const PushTarget& pushed : push.ListTarget) moves.push_back(Slide(pushed, push.Distance, moves));
    return moves;
}

ObjectList GetPushTargetAll(const PushAttempt& push) {
    ObjectList crashed;
    for (const PushMovePosition& move : GetPushMovePosition(push)) {
        if (!move.PositionHit) continue;
        crashed.push_back(move.Target);
        // Terrain adds no second object. An obstacle that two units run into is listed twice, once
        // for each crash.
        if (const BaseMapObject* obstacle = GetObstacle(*move.PositionHit)) crashed.push_back(obstacle);
    }
    return crashed;
}

void PushMove(const std::vector<PushMovePosition>& moves) {
    for (const PushMovePosition& move : moves) {
        // A unit that was blocked at once still has an entry, for its crash, but needs no move.
        if (move.Distance > 0) MapGame::Current().MoveUnit(ToChange(*move.Target), move.Position);
    }
}

void PushAnimation(const std::vector<PushMovePosition>& moves) {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    float longest = 0;
    for (const PushMovePosition& move : moves) {
        const BaseMapObject* obstacle = move.PositionHit ? GetObstacle(*move.PositionHit) : nullptr;
        const BaseUnit* struck = obstacle ? obstacle->AsUnit() : nullptr;
        queue.AddAnimation([move, struck] { PlayScreen::Current().PushFigure(move, struck); });
        const float bounce = move.PositionHit ? PUSH_HIT_TIME / 2 : 0;
        // The wait is that of the longest slide, not the sum: two cells without a crash take 2 *
        // PUSH_TIME, one cell with a crash PUSH_TIME plus half of PUSH_HIT_TIME, and the larger
        // counts.
        longest = std::max(longest, static_cast<float>(move.Distance) * PUSH_TIME + bounce);
    }
    queue.AddInterval(longest);
}

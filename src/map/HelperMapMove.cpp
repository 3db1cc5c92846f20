// The price of a step and the two searches built on it. They follow different rules on purpose: within a turn any move
// point that is left pays for a step, while the search over several turns lets a step that does not fit wait.

#include <algorithm>
#include <bit>
#include <cmath>

#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "map/SearchScratch.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"

namespace {

// Counts closed cells, not heap entries, so outdated entries that are skipped cost nothing. When
// the limit is met before the end is touched, SearchPath reports no way.
constexpr int MAX_EXPANSIONS = 200;
// A way of 49 steps still passes, one of 50 does not. GetMovePathList and GetShortMovePoint both
// answer a longer one with an empty optional.
constexpr int MAX_PATH = 49;
constexpr int MAX_LINE = 50;

constexpr int Bit(DIRECTION direction) { return 1 << static_cast<int>(direction); }

// The two neighbours between which a step in each direction passes.
constexpr EnumTable<DIRECTION, int, 6> FLANKS = [] {
    using enum DIRECTION;
    // The entries stand in the order of the enum, TopLeft first, so a change to the order of
    // DIRECTION has to be made here as well.
    return EnumTable<DIRECTION, int, 6>{{Bit(Left) | Bit(TopRight), Bit(TopLeft) | Bit(Right),
                                         Bit(TopLeft) | Bit(BottomLeft), Bit(TopRight) | Bit(BottomRight),
                                         Bit(Left) | Bit(BottomRight), Bit(Right) | Bit(BottomLeft)}};
}();

// Any positive remainder pays for an ordinary step: with 1 point left a cost of 2 is still met, as
// long as 2 is below FULL_TURN. A cost of FULL_TURN or more needs untouched points, compared
// exactly, so a unit that has spent some cannot take it. A negative cost means closed and is never
// paid.
bool CanPay(float movePoint, float needPoint, float maxPoint) {
    return needPoint >= 0 && movePoint > 0 && (needPoint < HelperMap::FULL_TURN || movePoint == maxPoint);
}

// A unit on its way. What the rules ask about it at every step is read once.
class Walker {
public:
    explicit Walker(const BaseUnit& unit)
        : m_Unit(unit), m_IsInvisible(unit.IsInvisible()), m_NeedsZoc(HelperUnit::IsUnitNeedZoc(unit)) {}

    // Calls `visit(neighbour, cost)` for each neighbour, in the order of the ring; zones of control are in the cost.
    void ForEachStep(RowCol from, const auto& visit) const {
        // Two passes, because a step's flanks may come later in the ring than the step itself: all
        // enemies must be known before the first cost goes out. With an enemy on Left, the steps
        // to TopLeft and BottomLeft cost FULL_TURN, while the step to Left keeps its own cost.
        int tiles = 0;
        int enemies = 0;
        for (DIRECTION direction : ConfigMap::RING_ORDER) {
            const RowCol cell = HelperMap::Step(from, direction);
            if (!m_Map.HasTile(cell)) continue;
            tiles |= Bit(direction);
            if (m_NeedsZoc && HasEnemy(cell)) enemies |= Bit(direction);
        }
        for (DIRECTION direction : ConfigMap::RING_ORDER) {
            if (!(tiles & Bit(direction))) continue;
            const RowCol cell = HelperMap::Step(from, direction);
            const float cost = CostOf(cell);
            // Costs of 0 and below pass unchanged, so a zone of control does not turn a closed
            // tile, whose cost is negative, into one that a fresh unit could pay for.
            visit(cell, cost > 0 && (enemies & FLANKS[direction]) ? HelperMap::FULL_TURN : cost);
        }
    }

    // Asks about passing through; ending there is up to MayStay. Invisibility is decided first and
    // looks at nothing but IsCityBlock, so a flying unit is held to that too while it is
    // invisible.
    bool MayEnter(RowCol cell) const {
        if (m_IsInvisible) return !HelperMap::IsCityBlock(cell, m_Unit.Team());
        return m_Unit.Info().UnitKind == UNIT_KIND::Fly || !HasEnemy(cell);
    }

    bool MayStay(RowCol cell) const { return IsBare(cell) || HelperMap::IsTileEmpty(m_Unit.Team(), cell, true); }

private:
    // The occupant is asked of PlanningContext and not simply read from the block, so the searches
    // go by the unit that the context answers with. A bare cell spares HasEnemy and MayStay their
    // helper calls.
    bool IsBare(RowCol cell) const {
        const MapBlock& block = m_Map.MapTable()[cell];
        return !block.City && !m_Context.UnitOn(cell, block.Unit);
    }

    bool HasEnemy(RowCol cell) const { return !IsBare(cell) && HelperMap::IsTileHaveEnemy(m_Unit.Team(), cell, false); }

    // The shortcut must agree with GetUnitMoveCostForTile. Without an aura that function can
    // change only a positive table cost below MIN_MOVE_COST, which it raises, so whatever is under
    // the minimum takes the long way.
    float CostOf(RowCol cell) const {
        const float cost = m_Unit.TileMoveCostTable()[m_Map.GetTileType(cell)];
        const bool isPlain = cost >= HelperMap::MIN_MOVE_COST && !m_Map.Aura().HasAura(cell);
        return isPlain ? cost : HelperMap::GetUnitMoveCostForTile(m_Unit, cell);
    }

    const MapGame& m_Map = MapGame::Current();
    const PlanningContext& m_Context = PlanningContext::Current();
    const BaseUnit& m_Unit;
    bool m_IsInvisible;
    bool m_NeedsZoc;
};

using ReachNode = SearchScratch::ReachNode;

// Takes the open cell with the most move points left, then with the most attack range, then the oldest.
int TakeBestOpen(std::vector<int>& open, const std::vector<ReachNode>& nodes) {
    const auto rankOf = [&](int node) { return std::pair(nodes[node].RemainMovePoint, nodes[node].RemainAttackPoint); };
    auto best = open.begin();
    auto bestRank = rankOf(*best);  // max_element would look it up again for every comparison
    for (auto each = best + 1; each != open.end(); ++each) {
        // Strictly greater, so the first of several equals wins. That is the oldest only because
        // new entries are appended and the erase below keeps their order; swapping with the last
        // entry instead would break ties differently.
        if (const auto rank = rankOf(*each); rank > bestRank) {
            best = each;
            bestRank = rank;
        }
    }
    const int index = *best;
    open.erase(best);
    return index;
}

// Spreads move points and attack range from the unit's cell. The result, good until the next search, leaves that cell
// out.
std::span<const ReachNode> FloodReach(const BaseUnit& unit, AttackRange range, float movePoint, bool needVision) {
    const MapGame& map = MapGame::Current();
    const Walker walker(unit);
    const float maxPoint = static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::MovePoint));
    const bool canMoveAndAttack = unit.HasAttribute(GAME_ATTRIBUTE::BoolMoveAttack);

    SearchScratch& scratch = PlanningContext::Current().Scratch();
    std::vector<ReachNode>& nodes = scratch.Reached;
    scratch.ReachIndex.StartSearch(map.MapSize());
    scratch.ReachIndex.Set(unit.GetRowCol(), 0);
    // Node 0 is the start and its own parent. Parents are kept as indices, since the vector may
    // move its nodes as it grows.
    nodes.assign(1, {unit.GetRowCol(), 0, movePoint, range.Max});
    scratch.ReachOpen.assign(1, 0);

    while (!scratch.ReachOpen.empty()) {
        const int picked = TakeBestOpen(scratch.ReachOpen, nodes);
        // A copy, because push_back in the visitor may reallocate the nodes and leave a reference
        // dangling.
        const ReachNode from = nodes[picked];
        // No other open cell ranks higher, so when the best has neither move points nor range
        // left, none of them can spread any further.
        if (from.RemainAttackPoint <= 0 && from.RemainMovePoint < 0) break;

        // A free cell reached with points to spare is a new position to attack from, so the range
        // starts afresh there. With range.Max 2 its neighbours get 1, the cells behind them 0 and
        // the next -1. A unit without BoolMoveAttack spreads its range from the start alone.
        const bool attacksFromHere = canMoveAndAttack && from.RemainMovePoint > 0 && !map.GetUnitInRowCol(from.Cell);
        const int attack = (attacksFromHere ? range.Max : from.RemainAttackPoint) - 1;
        if (attack < 0 && from.RemainMovePoint <= 0) continue;

        walker.ForEachStep(from.Cell, [&](RowCol cell, float cost) {
            if (needVision && !map.Vision().IsTileInVision(unit.Team(), cell)) return;
            const bool canStep = CanPay(from.RemainMovePoint, cost, maxPoint) && walker.MayEnter(cell);
            // -1 marks a cell that cannot be entered but may still be attacked, 0 one that is
            // entered with nothing left over. Overspending must therefore end at 0, or a step that
            // was paid for would read as closed.
            const float move = canStep ? std::max(0.0f, from.RemainMovePoint - cost) : -1;
            if (move < 0 && attack < 0) return;

            const int* index = scratch.ReachIndex.Find(cell);
            if (!index) {
                index = &scratch.ReachIndex.Set(cell, static_cast<int>(nodes.size()));
                scratch.ReachOpen.push_back(*index);
                nodes.push_back({cell, picked, move, attack});
            }
            ReachNode& node = nodes[*index];
            const bool isBetterTie =
                move == node.RemainMovePoint && from.RemainMovePoint > nodes[node.Parent].RemainMovePoint;
            // Cells are taken in falling order of move points, so the first find is mostly the
            // best. Zones of control break that, since the price then depends on the side one
            // comes from: a cell first met through a FULL_TURN step can be met again with more
            // points left.
            if (move > node.RemainMovePoint || isBetterTie) {
                node.RemainMovePoint = move;
                node.Parent = picked;
            }
            // The best range may come from another neighbour than Parent, which follows the move
            // points alone.
            node.RemainAttackPoint = std::max(node.RemainAttackPoint, attack);
            node.CanMove = node.CanMove || (node.RemainMovePoint >= 0 && walker.MayStay(cell));
            // range.Max minus what is left is the distance from the attacking position. With Min 2
            // and Max 3, a neighbour has 2 left, so its distance 1 is too near; the next cell has
            // 1 left and counts at distance 2. A mark once set stays.
            node.CanAttack |= node.RemainAttackPoint >= 0 && range.Max - node.RemainAttackPoint >= range.Min;
        });
    }
    // Without node 0 the others move down by one, so a Parent of 3 stands at place 2 of this span.
    return std::span(nodes).subspan(1);
}

std::vector<RowCol> CellsWith(bool ReachNode::* mark, std::span<const ReachNode> nodes) {
    std::vector<RowCol> cells;
    cells.reserve(nodes.size());
    for (const ReachNode& node : nodes) {
        if (node.*mark) cells.push_back(node.Cell);
    }
    return cells;
}

// A* that stops as soon as it touches the end, so the way is a good one but not always the best. Returns the end's
// place in the scratch's `PathNodes`, of which the start is the first.
std::optional<int> SearchPath(const BaseUnit& unit, RowCol start, RowCol end, float turnPoints,
                              SearchScratch& scratch) {
    const Walker walker(unit);
    std::vector<SearchScratch::PathNode>& nodes = scratch.PathNodes;
    std::vector<std::uint64_t>& open = scratch.PathOpen;
    scratch.PathIndex.StartSearch(MapGame::Current().MapSize());
    scratch.PathIndex.Set(start, 0);
    nodes.assign(1, {start, 0, 0});
    open.assign(1, 0);

    // Floats that are not negative sort like their bits, so one number orders by estimate and then by age.
    const auto push = [&](int index) {
        const float estimate = nodes[index].Cost + HelperMap::GetDistance(nodes[index].Cell, end);
        open.push_back(std::uint64_t{std::bit_cast<std::uint32_t>(estimate)} << 32 | static_cast<std::uint32_t>(index));
        // std::greater puts the smallest entry in front, and pop_heap has to be given the same
        // order.
        std::ranges::push_heap(open, std::greater());
    };

    for (int expansions = 0; expansions < MAX_EXPANSIONS && !open.empty();) {
        // The cast keeps the low 32 bits, which hold the node's index.
        const int picked = static_cast<std::uint32_t>(open.front());
        std::ranges::pop_heap(open, std::greater());
        open.pop_back();
        if (nodes[picked].IsClosed) continue;  // an older entry of a cell that became cheaper
        nodes[picked].IsClosed = true;
        ++expansions;

        const float spent = nodes[picked].Cost;
        const float spentThisTurn = std::fmod(spent, turnPoints);
        // Costs count move points over all turns, waiting included. With 3 points a turn and 7
        // spent, 1 belongs to the current turn: a step of 2 fits and gives 9, while a step of 3
        // waits until 9 and takes the whole next turn, 7 + 6 - 1 = 12. A step dearer than a full
        // turn is charged the same way.
        const float afterFullTurn = spentThisTurn == 0 ? spent + turnPoints : spent + 2 * turnPoints - spentThisTurn;
        walker.ForEachStep(nodes[picked].Cell, [&](RowCol cell, float step) {
            // Only a negative cost closes a cell here. MayEnter and vision are not asked, so the
            // way may lead through occupied cells, on which GetShortMovePoint then does not stop.
            if (step < 0) return;
            const float cost = step + spentThisTurn <= turnPoints ? spent + step : afterFullTurn;
            const int* index = scratch.PathIndex.Find(cell);
            if (!index) {
                nodes.push_back({cell, picked, cost});
                push(scratch.PathIndex.Set(cell, static_cast<int>(nodes.size()) - 1));
            } else if (!nodes[*index].IsClosed && cost < nodes[*index].Cost) {
                // The old heap entry stays behind and is skipped once this cheaper one has closed
                // the cell.
                nodes[*index] = {cell, picked, cost};
                push(*index);
            }
        });
        if (const int* found = scratch.PathIndex.Find(end)) return *found;
    }
    return {};
}

}  // namespace

float HelperMap::GetUnitMoveCostForTile(const BaseUnit& unit, RowCol cell) {
    const MapGame& map = MapGame::Current();
    const float base = map.Aura().GetMoveCostBase(cell, unit).value_or(unit.TileMoveCostTable()[map.GetTileType(cell)]);
    // Returned before any change is added, so GetMoveCostChange cannot open a closed tile; only a
    // new base from the aura can.
    if (base <= 0) return base;
    const float changed = std::max(MIN_MOVE_COST, base + map.Aura().GetMoveCostChange(cell, unit));
    // BoolUnstoppable ignores changes in both directions, but still pays a base that the aura has
    // replaced.
    return changed == base || unit.HasAttribute(GAME_ATTRIBUTE::BoolUnstoppable) ? base : changed;
}

std::vector<ReturnTableSpellRange> HelperMap::GetUnitSpellRangeTableAll(const BaseUnit& unit, AttackRange range,
                                                                        float movePoint, bool needVision) {
    const std::span<const ReachNode> nodes = FloodReach(unit, range, movePoint, needVision);
    std::vector<ReturnTableSpellRange> reach;
    reach.reserve(nodes.size());
    for (const ReachNode& node : nodes) {
        const RowCol parent = node.Parent == 0 ? unit.GetRowCol() : nodes[node.Parent - 1].Cell;
        reach.push_back({node.Cell, parent, node.RemainMovePoint, node.CanMove, node.CanAttack});
    }
    return reach;
}

std::vector<RowCol> HelperMap::GetUnitSpellRangeTableAttack(const BaseUnit& unit, AttackRange range, float movePoint,
                                                            bool needVision) {
    return CellsWith(&ReachNode::CanAttack, FloodReach(unit, range, movePoint, needVision));
}

std::vector<RowCol> HelperMap::GetUnitSpellRangeTableMove(const BaseUnit& unit, AttackRange range, float movePoint,
                                                          bool needVision) {
    return CellsWith(&ReachNode::CanMove, FloodReach(unit, range, movePoint, needVision));
}

std::vector<RowCol> HelperMap::GetUnitSpellRangeStraightAttack(const BaseUnit& unit, int range, bool needVision,
                                                               bool needCanMove, bool throughUnit) {
    const MapGame& map = MapGame::Current();
    std::vector<RowCol> cells;
    for (DIRECTION direction : EnumValues<DIRECTION>()) {
        RowCol cell = unit.GetRowCol();
        // At range 0 or less the line still looks one cell far, but returns that cell only if it
        // is no obstacle. From range 1 on, the obstacle that ends the line is returned too.
        for (int step = 1; step <= std::clamp(range, 1, MAX_LINE); ++step) {
            cell = Step(cell, direction);
            if (!map.HasTile(cell) || (needVision && !map.Vision().IsTileInVision(unit.Team(), cell))) break;
            const bool isObstacle = IsCityBlock(cell, unit.Team()) || (!throughUnit && IsTileHaveUnit(cell, true));
            if (!isObstacle || range >= 1) cells.push_back(cell);
            if (isObstacle || (needCanMove && unit.TileMoveCostTable()[map.GetTileType(cell)] <= 0)) break;
        }
    }
    return cells;
}

std::optional<std::vector<RowCol>> HelperMap::GetMovePathList(RowCol start, RowCol end,
                                                              const std::vector<ReturnTableSpellRange>& reach) {
    std::vector<RowCol> path;
    // Follows the parents backwards, so the path begins with the end and leaves out the start;
    // equal cells give an empty path. Cells merely in attack range have parents too, so a path
    // does not prove that the end can be entered.
    for (RowCol cell = end; cell != start;) {
        const auto link = std::ranges::find(reach, cell, &ReturnTableSpellRange::Cell);
        if (link == reach.end() || std::ssize(path) == MAX_PATH) return {};
        path.push_back(cell);
        cell = link->Parent;
    }
    return path;
}

std::optional<ReturnTableShortPathPoint> HelperMap::GetShortMovePoint(const BaseUnit& unit, RowCol start, RowCol end) {
    const auto turnPoints =
        static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::MovePoint, ATTRIBUTE_READ::Unmodified));
    // A result without a point means no way or nothing to do, whereas the empty optional below
    // means a way that is too long. Leaving at 0 points also keeps a zero divisor out of fmod and
    // the count of turns.
    if (turnPoints <= 0 || start == end) return ReturnTableShortPathPoint{};
    SearchScratch& scratch = PlanningContext::Current().Scratch();
    const std::optional<int> last = SearchPath(unit, start, end, turnPoints, scratch);
    if (!last) return ReturnTableShortPathPoint{};

    const std::vector<SearchScratch::PathNode>& nodes = scratch.PathNodes;
    const float pointsLeft = unit.GetCurrentMovePoint();
    ReturnTableShortPathPoint result;
    for (int index = *last, steps = 0; index != 0; index = nodes[index].Parent) {
        if (++steps > MAX_PATH) return {};
        // Seen from the end, the first cell that the points left can pay for and that holds no
        // unit is the farthest to stop on. With costs 2, 3 and 6 and 3 points left, that is the
        // cell at 3, or the one at 2 if a unit stands there. The loop then runs on so that the
        // length is still checked.
        if (result.Point || nodes[index].Cost > pointsLeft || IsTileHaveUnit(nodes[index].Cell, true)) continue;
        result = {nodes[index].Cell, static_cast<int>(std::ceil(nodes[*last].Cost / turnPoints))};
    }
    return result;
}

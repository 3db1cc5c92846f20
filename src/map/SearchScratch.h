#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Grid.h"

// One record for each cell that is never cleared: a record counts only while it carries the stamp of the running
// search.
template <class Record>
class StampedGrid {
public:
    void StartSearch(RowCol size) {
        if (++m_Stamp != 0 && m_Slots.Size() == size) return;
        m_Slots = Grid<Slot>(size);
        m_Stamp = 1;
    }

    Record* Find(RowCol cell) { return m_Slots[cell].Stamp == m_Stamp ? &m_Slots[cell].Value : nullptr; }
    Record& Set(RowCol cell, const Record& record) { return (m_Slots[cell] = {m_Stamp, record}).Value; }

private:
    struct Slot {
        std::uint32_t Stamp = 0;
        Record Value{};
    };

    Grid<Slot> m_Slots;
    std::uint32_t m_Stamp = 0;
};

// The working memory of the searches, kept from one to the next so that they need not allocate.
struct SearchScratch {
    // Nodes are listed in the order they are reached, the start first, and name their parents by place in that list.
    struct PathNode {
        RowCol Cell;
        int Parent;
        float Cost;  // in move points from the start, those wasted at the end of a turn included
        bool IsClosed = false;
    };
    struct ReachNode {
        RowCol Cell;
        int Parent;
        float RemainMovePoint;
        int RemainAttackPoint;  // how many steps further an attack still carries
        bool CanMove = false;
        bool CanAttack = false;
    };

    std::vector<PathNode> PathNodes;
    StampedGrid<int> PathIndex;
    std::vector<std::uint64_t> PathOpen;  // a heap

    std::vector<ReachNode> Reached;
    StampedGrid<int> ReachIndex;
    std::vector<int> ReachOpen;

    StampedGrid<float> Sight;  // the share of a viewer's sight that gets through each cell
};

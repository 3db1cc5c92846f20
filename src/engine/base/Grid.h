#pragma once

#include <cassert>
#include <compare>
#include <cstddef>
#include <vector>

// A cell of a map, counted from the top left; also the size of a map. Odd rows lie half a cell to the right.
struct RowCol {
    int Row = 0;
    int Col = 0;

    constexpr auto operator<=>(const RowCol&) const = default;
};

// One value for each cell of a map. Iterating goes row by row.
template <class T>
class Grid {
public:
    Grid() = default;
    explicit Grid(RowCol size) : m_Size(size), m_Cells(static_cast<std::size_t>(size.Row) * size.Col) {}

    RowCol Size() const { return m_Size; }
    bool Contains(RowCol cell) const {
        return cell.Row >= 0 && cell.Row < m_Size.Row && cell.Col >= 0 && cell.Col < m_Size.Col;
    }

    decltype(auto) operator[](RowCol cell) { return m_Cells[IndexOf(cell)]; }
    decltype(auto) operator[](RowCol cell) const { return m_Cells[IndexOf(cell)]; }

    auto begin() { return m_Cells.begin(); }
    auto end() { return m_Cells.end(); }
    auto begin() const { return m_Cells.begin(); }
    auto end() const { return m_Cells.end(); }

    bool operator==(const Grid&) const = default;

private:
    int IndexOf(RowCol cell) const {
        assert(Contains(cell));
        return cell.Row * m_Size.Col + cell.Col;
    }

    RowCol m_Size;
    std::vector<T> m_Cells;
};

#pragma once

#include <cassert>
#include <compare>
#include <cstddef>
#include <functional>
#include <vector>

// A cell of a map, counted from the top left; also the size of a map. Odd rows lie half a cell to the right.
struct RowCol {
    int Row = 0;
    int Col = 0;

    constexpr auto operator<=>(const RowCol&) const = default;
};

template <>
struct std::hash<RowCol> {
    std::size_t operator()(RowCol cell) const { return static_cast<std::size_t>(cell.Row) << 16 ^ cell.Col; }
};

// All cells of a map of that size, row by row: `for (RowCol cell : CellsOf(size))`.
class CellsOf {
public:
    struct Iterator {
        RowCol Cell;
        int Columns;

        RowCol operator*() const { return Cell; }
        void operator++() { Cell = Cell.Col + 1 < Columns ? RowCol{Cell.Row, Cell.Col + 1} : RowCol{Cell.Row + 1, 0}; }
        bool operator==(const Iterator&) const = default;
    };

    explicit CellsOf(RowCol size) : m_Size(size) {}

    Iterator begin() const { return {{0, 0}, m_Size.Col}; }
    Iterator end() const { return {{m_Size.Col > 0 ? m_Size.Row : 0, 0}, m_Size.Col}; }

private:
    RowCol m_Size;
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

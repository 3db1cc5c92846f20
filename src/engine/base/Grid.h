#pragma once

#include <cassert>
#include <cstddef>
#include <vector>

// A rectangle of values, kept and walked row by row. (Not for `bool`, which a vector hands out no reference to.)
template <class T>
class Grid {
public:
    Grid() = default;
    Grid(int rows, int columns, const T& value = {})
        : m_Rows(rows), m_Columns(columns), m_Cells(static_cast<size_t>(rows) * static_cast<size_t>(columns), value) {}

    int Rows() const { return m_Rows; }
    int Columns() const { return m_Columns; }
    bool Contains(int row, int column) const { return row >= 0 && row < m_Rows && column >= 0 && column < m_Columns; }

    T& operator()(int row, int column) { return m_Cells[IndexOf(row, column)]; }
    const T& operator()(int row, int column) const { return m_Cells[IndexOf(row, column)]; }

    auto begin() { return m_Cells.begin(); }
    auto end() { return m_Cells.end(); }
    auto begin() const { return m_Cells.begin(); }
    auto end() const { return m_Cells.end(); }
    size_t size() const { return m_Cells.size(); }

    bool operator==(const Grid&) const = default;

private:
    size_t IndexOf(int row, int column) const {
        assert(Contains(row, column));
        return static_cast<size_t>(row * m_Columns + column);
    }

    int m_Rows = 0;
    int m_Columns = 0;
    std::vector<T> m_Cells;
};

#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/ComponentFunction.h"
#include "core/ConfigAttribute.h"

// What the readers of the packaged tables share. Their JSON rows are flat: a list is a run of numbered columns, an
// attribute is a column of its name, and an empty text counts as no text.

// Converts the rows that have a key, in their order.
template <Record Json, class Convert>
auto BuildTable(std::string_view text, std::string Json::* keyColumn, Convert convert) {
    OrderedMap<std::string, std::invoke_result_t<Convert, const Json&>> table;
    for (const Json& json : ReadJsonRows<Json>(text)) {
        const std::string& key = json.*keyColumn;
        if (key.empty()) continue;
        try {
            if (table.contains(key)) throw std::runtime_error("the key occurs twice");
            table.Set(key, convert(json));
        } catch (const std::exception& error) {
            throw std::runtime_error(std::string(Json::RECORD_NAME) + " \"" + key + "\": " + error.what());
        }
    }
    return table;
}

template <NamedEnum E>
E Required(const std::optional<E>& cell) {
    if (!cell) throw std::runtime_error("it needs a " + DescribeEnum(E{}).StoredName());
    return *cell;
}

// The filled cells of a run of columns.
template <class E>
std::vector<E> FilledCells(std::initializer_list<std::optional<E>> cells) {
    std::vector<E> filled;
    for (const std::optional<E>& cell : cells)
        if (cell) filled.push_back(*cell);
    return filled;
}

inline std::vector<std::string> FilledCells(std::initializer_list<std::string> cells) {
    std::vector<std::string> filled(cells);
    std::erase(filled, "");
    return filled;
}

// The same for a run that counts only if its first cell is filled.
template <class Cell>
auto FilledRun(std::initializer_list<Cell> cells) {
    return *cells.begin() == Cell{} ? decltype(FilledCells(cells)){} : FilledCells(cells);
}

// The columns of type `Cell` that are named after an attribute, in the order of the record.
template <class Cell, Record Json>
OrderedMap<GAME_ATTRIBUTE, Cell> AttributeCells(const Json& json) {
    static const auto attributeOfColumn = [] {
        std::vector<std::optional<GAME_ATTRIBUTE>> attributes;
        for (const RecordType::Member& member : RecordTypeOf<Json>().Members)
            attributes.push_back(ParseEnum<GAME_ATTRIBUTE>(member.Name));
        return attributes;
    }();

    OrderedMap<GAME_ATTRIBUTE, Cell> cells;
    size_t column = 0;
    const auto take = [&]<class T>(const T& cell) {
        if constexpr (std::is_same_v<T, Cell>)
            if (attributeOfColumn[column]) cells.Set(*attributeOfColumn[column], cell);
        ++column;
    };
    json.WithMembers([&take](const auto&... members) { (take(members), ...); });
    return cells;
}

// Keys that differ only after a "_" share a picture. Empty pieces are skipped.
inline std::string KeyStem(std::string_view key) {
    for (const std::string_view piece : Split(key, '_'))
        if (!piece.empty()) return std::string(piece);
    return {};
}

#pragma once

#include <string_view>
#include <vector>

#include "engine/records/RecordType.h"

void ReadJsonValue(std::string_view text, const RecordType& type, void* target);

// Reads a JSON array of objects into records. Members are matched by name, enums by the name of their member; what is
// unknown is ignored, what is missing or null keeps its default, and an empty text gives no rows. Tables ship with the
// game, so a faulty one is our own mistake: it throws.
template <Record T>
std::vector<T> ReadJsonRows(std::string_view text) {
    std::vector<T> rows;
    ReadJsonValue(text, RecordTypeOf<std::vector<T>>(), &rows);
    return rows;
}

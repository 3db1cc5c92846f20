#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/records/RecordType.h"

// Records as [MS-NRBF] streams, the format of local data, maps and saves. Equal records give equal bytes.

// How an optional number, enum or record is written; the reader takes both.
enum class OPTIONAL_FORM {
    Plain,   // null or the value itself: maps and local data
    Wrapped  // a record of `value` and `has_value`: saves
};

std::string WriteRecordStream(const RecordType& type, const void* root, OPTIONAL_FORM form);
bool ReadRecordStream(std::string_view bytes, const RecordType& type, void* root);

template <Record T>
std::string WriteRecords(const T& root, OPTIONAL_FORM form = OPTIONAL_FORM::Plain) {
    return WriteRecordStream(RecordTypeOf<T>(), &root, form);
}

// Members are matched by name: unknown ones are skipped, missing ones keep their default. Nothing, and a line in the
// log, if the stream is damaged, has another root or asks for too much memory. The bytes may come from anyone, and so
// may the values: whether numbers, enums and keys make sense is for the caller to check.
template <Record T>
std::optional<T> ReadRecords(std::string_view bytes) {
    std::optional<T> root(std::in_place);
    if (!ReadRecordStream(bytes, RecordTypeOf<T>(), &*root)) root.reset();
    return root;
}

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"

// Makes a struct a record: its one list of members serves record files, JSON tables and `==`. `name` is the type's
// name in files. A member that the list lacks does not compile. Members may be:
//
//     bool, int, float, std::string    an ENUM or ENUM_IN           another record
//     std::vector<T>    a list         Array<T>, std::array<T, N>   an array          Grid<T>   an array of rank 2
//     OrderedMap<K, V>  a dictionary   std::optional<T>             a value or null
//     std::variant<A, B>               one of several records, stored under its own name
//
// A text or container that not every record has is listed as `Name OR_NULL`: while it is empty, files hold null for it.
// An empty text in an array is an empty slot, and null as well. Whatever else is empty, files hold an empty one.
//
// A member that is called like its type is declared `::AdvanceSet AdvanceSet;`.
#define RECORD(name, ...)                               \
    RECORD_MEMBER_LIST(name, #__VA_ARGS__, __VA_ARGS__) \
    void RecordListsEveryMember() const { [[maybe_unused]] const auto& [__VA_ARGS__] = *this; }

// Only the text of the list keeps this mark. Where such members can be there and yet be empty, the record tells the two
// apart: `bool LacksEmpty() const` is false as long as they are there.
#define OR_NULL

// For a record that inherits members; it lists those too. The compiler cannot count such a list. A base whose heirs
// share a variant says how files call it: `static constexpr const char* RECORD_BASE_NAME = "Trigger.Base";`.
#define RECORD_DERIVED(name, ...) RECORD_MEMBER_LIST(name, #__VA_ARGS__, __VA_ARGS__)

#define RECORD_MEMBER_LIST(name, text, ...)             \
    static constexpr const char* RECORD_NAME = name;    \
    static constexpr const char* RECORD_MEMBERS = text; \
    decltype(auto) WithMembers(const auto& recordVisitor) const { return recordVisitor(__VA_ARGS__); }

template <class T>
concept Record = requires { T::RECORD_MEMBERS; };

template <Record T>
bool operator==(const T& left, const T& right) {
    return left.WithMembers([&right](const auto&... ours) {
        return right.WithMembers([&ours...](const auto&... theirs) { return ((ours == theirs) && ...); });
    });
}

// A vector that files hold as a plain array and not as a list.
template <class T>
struct Array : std::vector<T> {
    using std::vector<T>::vector;
    Array() = default;
    Array(std::vector<T> values) : std::vector<T>(std::move(values)) {}
};

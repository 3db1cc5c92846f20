#pragma once

#include <algorithm>

// What the objects do to their short lists all the time.

bool ListContains(const auto& list, const auto& value) { return std::ranges::find(list, value) != std::end(list); }

void AppendOnce(auto& list, const auto& value) {
    if (!ListContains(list, value)) list.push_back(value);
}

void EraseFirst(auto& list, const auto& value) {
    if (const auto entry = std::ranges::find(list, value); entry != list.end()) list.erase(entry);
}

// The first record of a spell; nullptr if there is none.
auto* FindSpell(auto& records, auto spell) {
    const auto record = std::ranges::find_if(records, [spell](const auto& held) { return held.SpellType == spell; });
    return record == records.end() ? nullptr : &*record;
}

void EraseSpell(auto& records, auto spell) {
    if (const auto* record = FindSpell(records, spell)) records.erase(records.begin() + (record - records.data()));
}

// One turn passes for records that have a CoolDown.
void CountDown(auto& records) {
    for (auto& record : records) {
        if (record.CoolDown > 0) --record.CoolDown;
    }
}

// For what upgrades add to a type, each thing once. A save does not say in which order they were bought, so an order of
// their own is the only one that a loaded game can share.
template <class T>
void InsertInOrder(std::vector<T>& sorted, T value) {
    const auto place = std::ranges::lower_bound(sorted, value);
    if (place == sorted.end() || *place != value) sorted.insert(place, value);
}

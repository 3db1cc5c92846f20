#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// A map that is walked in the order of insertion, because in this game order decides results. It is a vector of pairs
// with a hash index beside it: adding or erasing moves the values, and a key must not be changed through an iterator.
template <class Key, class Value>
class OrderedMap {
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    using value_type = std::pair<Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) Set(key, value);
    }

    auto begin() { return m_Entries.begin(); }
    auto end() { return m_Entries.end(); }
    auto begin() const { return m_Entries.begin(); }
    auto end() const { return m_Entries.end(); }
    size_t size() const { return m_Entries.size(); }
    bool empty() const { return m_Entries.empty(); }
    bool contains(const Lookup& key) const { return IndexOf(key) < size(); }

    // Null if the key is missing.
    const Value* Find(const Lookup& key) const {
        const size_t index = IndexOf(key);
        return index < size() ? &m_Entries[index].second : nullptr;
    }
    Value* Find(const Lookup& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }

    const Value& at(const Lookup& key) const { return m_Entries.at(IndexOf(key)).second; }
    Value& at(const Lookup& key) { return m_Entries.at(IndexOf(key)).second; }

    Value GetOr(const Lookup& key, Value fallback = {}) const {
        const Value* value = Find(key);
        return value ? *value : fallback;
    }

    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        keys.reserve(size());
        for (const value_type& entry : m_Entries) keys.push_back(entry.first);
        return keys;
    }

    Value& operator[](const Lookup& key) {
        Value* value = Find(key);
        return value ? *value : Append(Key(key), Value{});
    }

    // A key that is there already keeps its place.
    Value& Set(const Lookup& key, Value value) {
        Value* old = Find(key);
        return old ? *old = std::move(value) : Append(Key(key), std::move(value));
    }

    bool erase(const Lookup& key) {
        const size_t index = IndexOf(key);
        if (index == size()) return false;
        m_Entries.erase(begin() + static_cast<std::ptrdiff_t>(index));
        Reindex();
        return true;
    }

    void clear() {
        m_Entries.clear();
        m_Slots.clear();
    }

    bool operator==(const OrderedMap& other) const { return m_Entries == other.m_Entries; }

private:
    static constexpr size_t UNINDEXED_SIZE = 8;  // so few are found faster by looking at each

    size_t FirstSlot(const Lookup& key) const {
        return (static_cast<uint64_t>(std::hash<Lookup>{}(key)) * 0x9E3779B97F4A7C15 >> 32) & (m_Slots.size() - 1);
    }
    size_t NextSlot(size_t slot) const { return (slot + 1) & (m_Slots.size() - 1); }

    // `size()` if the key is missing.
    size_t IndexOf(const Lookup& key) const {
        if (m_Slots.empty()) {
            size_t index = 0;
            while (index < size() && !(m_Entries[index].first == key)) ++index;
            return index;
        }
        for (size_t slot = FirstSlot(key); m_Slots[slot] != 0; slot = NextSlot(slot))
            if (m_Entries[m_Slots[slot] - 1].first == key) return m_Slots[slot] - 1;
        return size();
    }

    Value& Append(Key key, Value value) {
        m_Entries.emplace_back(std::move(key), std::move(value));
        if (size() * 2 > m_Slots.size())
            Reindex();
        else
            Index(size() - 1);
        return m_Entries.back().second;
    }

    void Index(size_t entry) {
        size_t slot = FirstSlot(m_Entries[entry].first);
        while (m_Slots[slot] != 0) slot = NextSlot(slot);
        m_Slots[slot] = static_cast<uint32_t>(entry + 1);
    }

    void Reindex() {
        m_Slots.clear();
        if (size() <= UNINDEXED_SIZE) return;
        m_Slots.resize(std::bit_ceil(size() * 3));
        for (size_t entry = 0; entry < size(); ++entry) Index(entry);
    }

    std::vector<value_type> m_Entries;
    std::vector<uint32_t> m_Slots;  // entry index + 1, or 0 for a free slot
};

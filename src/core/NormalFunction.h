#pragma once

#include <cassert>
#include <iterator>
#include <span>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"
#include "engine/base/Vector.h"

// Small computations that many parts of the game share. All draws come from `Random::Current()`, and no list that is
// drawn from may be empty.
class NormalFunction {
public:
    // From `low` up to but without `high`; `low` if the two are equal.
    static int GetRandom(int low, int high) { return Random::Current().Range(low, high); }

    // The first index whose running sum of weights lies above the draw, else 0. Weights may be 0 or negative.
    static size_t GetRandomIndexForRate(std::span<const int> rate);

    template <class T>
    static T GetRandomForRate(const std::vector<T>& list, std::span<const int> rate) {
        return list.at(GetRandomIndexForRate(rate));
    }

    // An item that `rates` does not name has the weight 0.
    template <class T>
    static T GetRandomForRate(const std::vector<T>& list, const OrderedMap<T, int>& rates) {
        std::vector<int> rate;
        for (const T& item : list) rate.push_back(rates.GetOr(item));
        return GetRandomForRate(list, rate);
    }

    template <class T>
    static T GetRandomForRate(const OrderedMap<T, int>& rates) {
        return GetRandomForRate(rates.Keys(), rates);
    }

    static auto GetRandomFromList(const auto& list) {
        assert(std::size(list) > 0);
        return std::begin(list)[GetRandom(0, static_cast<int>(std::size(list)))];
    }

    template <NamedEnum E>
    static E RandomEnum() {
        return GetRandomFromList(EnumValues<E>());
    }

    // Up to `count` entries, none of them twice, in the order of the draws.
    template <class T>
    static std::vector<T> GetRandomNumberFromList(std::vector<T> list, int count) {
        std::vector<T> drawn;
        while (std::ssize(drawn) < count && !list.empty()) {
            const auto entry = list.begin() + GetRandom(0, static_cast<int>(list.size()));
            drawn.push_back(std::move(*entry));
            list.erase(entry);
        }
        return drawn;
    }

    // The hexagon stands on a corner and `radius` is half its width. The border counts as inside.
    static bool PointInHexgon(Vector2 point, Vector2 centre, float radius);
};

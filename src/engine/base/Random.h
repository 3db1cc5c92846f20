#pragma once

#include <cstdint>

// The source of all chance. The same seed gives the same numbers on every machine, which the standard library's
// distributions do not promise. A copy goes on as the original would. Picks from lists: `NormalFunction`.
class Random {
public:
    explicit Random(uint64_t seed) : m_State(seed) {}

    // This thread's generator, seeded by the system. A test chooses its own: Random::Current() = Random(7);
    static Random& Current();

    uint64_t Next();

    // From `low` up to but without `high`; `low` if the two are equal.
    int Range(int low, int high);
    float Range(float low, float high);

    bool operator==(const Random&) const = default;

private:
    uint64_t m_State;
};

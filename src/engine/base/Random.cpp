/*
 * Makes repeatable chance from one word of state: Next moves it on and mixes it, and the two Range
 * methods cut a Next down to their limits.
 */
#include "engine/base/Random.h"

#include <cassert>
#include <cmath>
#include <random>

namespace {

uint64_t SystemSeed() {
    std::random_device device;
    return static_cast<uint64_t>(device()) << 32 | device();
}

}  // namespace

Random& Random::Current() {
    thread_local Random generator(SystemSeed());
    return generator;
}

// SplitMix64: neighbouring seeds give unrelated numbers, so games may simply be numbered.
uint64_t Random::Next() {
    m_State += 0x9E3779B97F4A7C15;
    uint64_t mixed = (m_State ^ m_State >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
}

int Random::Range(int low, int high) {
    assert(low <= high);
    // Nothing is drawn here, so the state stays as it was.
    if (high <= low) return low;
    // In 64 bits, as the span from -2000000000 to 2000000000 is beyond an int.
    const auto span = static_cast<uint64_t>(static_cast<int64_t>(high) - low);
    return static_cast<int>(low + static_cast<int64_t>(Next() % span));
}

float Random::Range(float low, float high) {
    // The 24 bits that remain fit a float exactly, so the share stays below 1.
    const float share = static_cast<float>(Next() >> 40) / (1 << 24);
    const float value = low + (high - low) * share;
    return value == high ? std::nextafter(high, low) : value;  // rounding can reach the open end
}

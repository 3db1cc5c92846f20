#pragma once

#include <random>

// Scatters things the same way on every build and every machine.
class Dice {
public:
    explicit Dice(unsigned seed) : m_Source(seed) {}

    double Between(double low, double high) { return low + (high - low) * m_Source() / std::mt19937::max(); }

private:
    std::mt19937 m_Source;
};

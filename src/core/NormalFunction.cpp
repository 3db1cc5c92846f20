#include "core/NormalFunction.h"

#include <numeric>

size_t NormalFunction::GetRandomIndexForRate(std::span<const int> rate) {
    const int total = std::accumulate(rate.begin(), rate.end(), 0);
    const int draw = total < 1 ? 0 : GetRandom(0, total);
    int sum = 0;
    for (size_t index = 0; index < rate.size(); ++index) {
        sum += rate[index];
        if (draw < sum) return index;
    }
    return 0;
}

bool NormalFunction::PointInHexgon(Vector2 point, Vector2 centre, float radius) {
    constexpr float ROOT_3 = 1.7320508f;
    const float dx = std::abs(point.x - centre.x);
    const float dy = std::abs(point.y - centre.y);
    const float halfHeight = 2 * radius / ROOT_3;
    return dx <= radius && halfHeight - dy >= dx / ROOT_3;
}

/*
 * Spreads ascending shares of a bar at least one step apart, then maps any fill share linearly
 * between the original and the spread places.
 */
#include "features/orders/MilestonePlaces.h"
#include <algorithm>

MilestonePlaces::MilestonePlaces(std::vector<float> byAmount, float apart) : from(std::move(byAmount)), to(from) {
    if (from.empty()) return;
    step = std::min(apart, 1 / static_cast<float>(from.size()));
    // From 0.1, 0.12, 0.9 and apart 0.1, this pass gives 0.02, 0.12, 0.9; the next lifts them to
    // 0.1, 0.2, 0.9.
    for (size_t i = to.size() - 1; i-- > 0;) to[i] = std::min(to[i], to[i + 1] - step);
    float least = std::min(from[0], step);
    for (float& place : to) {
        place = std::max(place, least);
        least += step;
    }
}

float MilestonePlaces::Of(float share) const {
    const auto next = std::ranges::lower_bound(from, share);
    if (next == from.end()) return to.empty() ? share : to.back();
    const auto i = static_cast<size_t>(next - from.begin());
    const float low = i ? from[i - 1] : 0, start = i ? to[i - 1] : 0;
    return *next > low ? start + (to[i] - start) * (share - low) / (*next - low) : to[i];
}

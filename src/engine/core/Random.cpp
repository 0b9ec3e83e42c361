/*
 * Draws the seeds of generators made without one from a single shared generator, under a lock
 * because threads may make them simultaneously.
 */
#include "engine/core/Random.h"
#include <mutex>
#include <random>

static std::mutex seedsLock;

static Random& Seeds() {
    static Random seeds(static_cast<uint64_t>(std::random_device()()) << 32 | std::random_device()());
    return seeds;
}

Random::Random() {
    std::lock_guard guard(seedsLock);
    _state = Seeds().Bits();
}

void Random::SeedNewOnes(uint64_t seed) {
    std::lock_guard guard(seedsLock);
    Seeds() = Random(seed);
}

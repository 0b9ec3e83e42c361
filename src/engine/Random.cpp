/*
 * Seeds the state with two draws from the system's random device, one for the upper and one for
 * the lower 32 bits.
 */
#include "engine/Random.h"
#include <random>

Random::Random() {
    std::random_device device;
    _state = static_cast<uint64_t>(device()) << 32 | device();
}

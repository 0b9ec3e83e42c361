#pragma once
#include <cstdint>
#include <string>

struct RawParticle {
    int id = 0;
    std::string emitter_name;
};

// A particle on a location.
struct RawParticleData {
    int event_id = 0, particle_id = 0, x = 0, y = 0;
    uint32_t place_below_objects = 0;
};

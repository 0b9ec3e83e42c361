#pragma once
#include "data/graphics/Particles.h"

// A particle emitter on a cell of a location.
class LocationParticleData : public ParticleData {
public:
    explicit LocationParticleData(const RawParticleData& raw)
        : ParticleData(raw.particle_id),
          eventId(raw.event_id),
          x(static_cast<float>(raw.x)),
          y(static_cast<float>(raw.y)),
          placeBelowObjects(raw.place_below_objects) {}

    const int eventId;
    const float x, y;
    const uint32_t placeBelowObjects;  // 1: below them
};

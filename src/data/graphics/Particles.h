#pragma once
#include "data/raw/Particles.h"
#include "engine/core/Object.h"

// An entry of the particle catalogue.
class ParticleConfig : public Object {
public:
    explicit ParticleConfig(const RawParticle& raw) : id(raw.id), emitterName(raw.emitter_name) {}

    const int id;
    const std::string emitterName;
};

// What a particle view needs.
class ParticleData : public Object {
public:
    explicit ParticleData(int particleId);

    const std::string emitterName;
};

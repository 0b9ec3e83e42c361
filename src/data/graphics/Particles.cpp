/*
 * Resolves a particle id to its emitter name through the Library, whose particles must be loaded
 * before layers are built; unknown ids throw.
 */
#include "data/graphics/Particles.h"
#include "data/library/Library.h"
#include "engine/core/Failure.h"

static std::string EmitterName(int particleId) {
    auto* config = Library::Instance().GetParticle(particleId);
    if (!config) throw DataError("Particle config must be not null. Particle id " + std::to_string(particleId));
    return config->emitterName;
}

ParticleData::ParticleData(int particleId) : emitterName(EmitterName(particleId)) {}

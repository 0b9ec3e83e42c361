/*
 * Lists the members of particles and of their placements on locations.
 */
#include "data/raw/Particles.h"
#include "engine/records/Record.h"

RECORD(RawParticle, id, emitter_name)
RECORD(RawParticleData, event_id, particle_id, x, y, place_below_objects)

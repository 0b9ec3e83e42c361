#include "data/raw/Particles.h"
#include "engine/Record.h"

RECORD(RawParticle, id)

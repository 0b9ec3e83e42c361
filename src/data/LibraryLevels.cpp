/*
 * Defines the level step with an empty body; the library stays unchanged.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitLevels(RawLibrary&) {}

/*
 * Defines the location steps with empty bodies; calls have no effect.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitLocationEntourage(RawLibrary&) {}
void Library::InitLocations(RawLibrary&) {}
void Library::UpdateLocationsNames() {}

/*
 * Defines the steps for objects, their layers, evolutions and names with empty bodies, so they
 * leave the library alone.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitObjectLayers(RawLibrary&) {}
void Library::InitObjects(RawLibrary&) {}
void Library::InitObjectEvolutions(RawLibrary&) {}
void Library::SetStoredResourceToObjects(RawLibrary&) {}
void Library::UpdateObjectNames() {}
void Library::UpdateObjectUpgradeNames() {}

/*
 * Defines the library's character steps with empty bodies, so calling them changes nothing.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitOutfits(RawLibrary&) {}
void Library::InitCharacterLayers(RawLibrary&) {}
void Library::InitCharacters(RawLibrary&) {}
void Library::UpdateCharacterNames() {}

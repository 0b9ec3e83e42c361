/*
 * Defines the file and effect steps with empty bodies; they read nothing.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitFiles(RawLibrary&) {}
void Library::InitAtlases(RawLibrary&) {}
void Library::InitParticles(RawLibrary&) {}
void Library::InitVisualEffects(RawLibrary&) {}

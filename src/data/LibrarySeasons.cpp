#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitEvents(RawLibrary&) {}
void Library::InitEpisodeCategories(RawLibrary&) {}
void Library::InitEpisodes(RawLibrary&) {}
void Library::InitSpawnObjects(RawLibrary&) {}
void Library::InitSeasons(RawLibrary&) {}
void Library::InitSeasonLevels(RawLibrary&) {}
void Library::InitLocalRating(RawLibrary&) {}
void Library::InitEventMilestones(RawLibrary&) {}
void Library::UpdateEventNames() {}
void Library::UpdateEpisodeNames() {}

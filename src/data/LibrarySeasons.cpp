/*
 * Loads local ratings and event milestones, and finds ratings, events and episodes by id. The
 * other steps here have empty bodies.
 */
#include "data/AddNew.h"
#include "data/EventMilestones.h"
#include "data/Events.h"
#include "data/Library.h"
#include "data/LocalRatings.h"
#include "data/RawLibrary.h"
#include "data/raw/Events.h"
#include "data/raw/LocalRatings.h"
#include "data/seasons/Episodes.h"

void Library::InitEvents(RawLibrary&) {}
void Library::InitEpisodeCategories(RawLibrary&) {}
void Library::InitEpisodes(RawLibrary&) {}
void Library::InitSpawnObjects(RawLibrary&) {}
void Library::InitSeasons(RawLibrary&) {}
void Library::InitSeasonLevels(RawLibrary&) {}

void Library::InitLocalRating(RawLibrary& raw) {
    // Cleared before the check, so raw data without ratings empties the list.
    localRatings.clear();
    if (!raw.local_rating) return;
    for (const RawLocalRatingData& rating : *raw.local_rating) localRatings.push_back(New<LocalRatingData>(rating));
}

void Library::InitEventMilestones(RawLibrary& raw) {
    // The other way round from the ratings: missing or empty data keeps the milestones already
    // loaded.
    if (!raw.event_milestone || raw.event_milestone->empty()) return;
    eventMilestones.clear();
    for (const IRawEventMilestoneData& milestone : *raw.event_milestone) AddNew(eventMilestones, milestone.id, New<EventMilestoneData>(milestone), "event milestone");
}

void Library::UpdateEventNames() {}
void Library::UpdateEpisodeNames() {}

namespace {
// Returns the first record with the id, or null if there is none. The pointer is a plain one into
// the list's records, so a caller who wants to keep the record past a reload needs a Ref.
template<class T> T* FindById(const std::vector<Ref<T>>& records, int id) {
    for (auto& record : records)
        if (record->id == id) return record;
    return nullptr;
}
}  // namespace

LocalRatingData* Library::GetLocalRating(int id) const { return FindById(localRatings, id); }
EventData* Library::GetEvent(int id) const { return FindById(events, id); }
EpisodeData* Library::GetEpisode(int id) const { return FindById(episodes, id); }

/*
 * Turns the event, episode, spawn object, season, local rating and milestone sections of a
 * RawLibrary into the library's own records, and answers lookups on them. An Init method passes
 * its section to MakeEach, whose callback builds a record and stores it in a member container; the
 * getters then hand out plain pointers into that container. Events and episodes also link to
 * areas, locations and file URLs, so those must be in the library before InitEvents and
 * InitEpisodes run. Translated names come in a separate pass, the Update methods, which work on
 * the records already stored.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "data/objects/SpawnObjects.h"
#include "data/raw/Events.h"
#include "data/raw/LocalRatings.h"
#include "data/seasons/Episodes.h"
#include "data/seasons/EventMilestones.h"
#include "data/seasons/Events.h"
#include "data/seasons/LocalRatings.h"
#include "data/seasons/Seasons.h"

namespace {
// Scans from the front, so with duplicate ids the record loaded first wins, and an unknown id
// gives null. The caller gets no ownership: the Ref in the vector holds the record, and the next
// Init clears that vector.
template<class T>
T* FindById(const std::vector<Ref<T>>& records, int id) {
    for (auto& record : records)
        if (record->id == id) return record;
    return nullptr;
}
}  // namespace

void Library::InitEvents(RawLibrary& raw) {
    events.clear();
    // Unlike the sections below that may be absent, this one has no early return: a missing list
    // is left to Need. The clear has already happened by then, so the old events are gone either
    // way.
    MakeEach(Need(raw.events, "events"), "[library] create event {0} error. {1}", [this](auto& record) {
        auto event = New<EventData>(record);
        EventUI& ui = event->ui;
        ui.panelImageUrl = GetFileUrl(ui.panelImageFileId);
        ui.eventBackgroundFileUrl = GetFileUrl(ui.eventBackgroundFileId);
        ui.contextImageFileUrl = GetFileUrl(ui.contextImageFileId);
        ui.endRewardImageUrl = GetFileUrl(ui.endRewardImageFileId);
        if (ui.panelImageUrl.empty() || !ui.eventBackgroundFileId || ui.endRewardImageUrl.empty())
            Log(LogKind::Error, fmt::format("[library] event {} images are not configured", event->id));
        // The link is resolved once, here, and kept in the event. Areas rebuilt later would not be
        // picked up until InitEvents runs again.
        event->areaData = GetAreaData(event->areaId);
        events.push_back(std::move(event));
    });
}

EventData* Library::GetEvent(int id) const { return FindById(events, id); }

bool Library::IsEventArea(int areaId) const {
    return std::ranges::any_of(events, [&](auto& event) { return event->areaId == areaId; });
}

void Library::InitEpisodeCategories(RawLibrary& raw) {
    episodeCategories.clear();
    if (!raw.episode_categories) return;
    MakeEach(*raw.episode_categories, "[library] create episode category {0} error. {1}",
             [this](auto& category) { episodeCategories.push_back(New<EpisodeCategoryData>(category)); });
    // Sorting waits until the whole section is built. Being stable, it keeps categories with the
    // same index in document order.
    std::ranges::stable_sort(episodeCategories, {}, [](auto& category) { return category->index; });
}

void Library::InitEpisodes(RawLibrary& raw) {
    episodes.clear();
    if (!raw.episodes) return;
    MakeEach(*raw.episodes, "[library] create episode {0} error.{1}", [this](auto& record) {
        if (!record.enabled) return;
        auto episode = New<EpisodeData>(record);
        episode->location = GetLocationByArea(episode->areaId);
        // An episode without a location must not get into the list, so the throw comes before both
        // the link below and the push_back.
        if (!episode->location)
            throw DataError(
                fmt::format("Episode {}: there is no location with the area {}", episode->id, episode->areaId));
        // Links back from the location to the episode that unlocks it. A location holds one such
        // id, so if two enabled episodes resolve to the same location, the later one in the
        // document stays.
        episode->location->unlockerEpisodeId = episode->id;
        if (auto& ui = episode->uiConfig) {
            ui->achievementBgrImageUrl = GetFileUrl(ui->achievementBgrImageFileId);
            ui->contextImageUrl = GetFileUrl(ui->contextImageFileId);
            ui->iconUrl = GetFileUrl(ui->iconFileId);
            ui->coverImageUrl = GetFileUrl(ui->coverImageFileId);
            ui->prolongCharacterImageUrl = GetFileUrl(ui->prolongCharacterImageFileId);
        }
        episodes.push_back(std::move(episode));
    });
}

EpisodeData* Library::GetEpisode(int id) const { return FindById(episodes, id); }

void Library::InitSpawnObjects(RawLibrary& raw) {
    spawnObjects.clear();
    if (!raw.spawn_objects) return;
    MakeEach(*raw.spawn_objects, "[library] create spawn object {0} error. {1}",
             [this](auto& object) { spawnObjects.push_back(New<SpawnObjectData>(object)); });
}

SpawnObjectData* Library::GetSpawnObject(int id) const { return FindById(spawnObjects, id); }

void Library::InitSeasons(RawLibrary& raw) {
    seasons.clear();
    if (!raw.seasons) return;
    MakeEach(*raw.seasons, "[library] unable to create season {0}. {1}",
             [this](auto& season) { seasons.push_back(New<SeasonData>(season)); });
}

SeasonData* Library::GetSeason(int id) const { return FindById(seasons, id); }

void Library::InitSeasonLevels(RawLibrary& raw) {
    seasonLevels.clear();
    if (!raw.season_levels) return;
    MakeEach(*raw.season_levels, "[library] create season level {0} error. {1}", [this](auto& level) {
        // The document keeps the levels of all seasons in one flat list; this groups them by
        // season, creating a season's list when its first record turns up. A season without level
        // records therefore has no entry at all.
        auto& levels = seasonLevels[level.season_id];
        // The first entry of each season is made here and not read from the document, so two
        // records for a season give a list of three. It also means that a stored list is not left
        // empty, which GetSeasonLevelData relies on.
        if (levels.empty()) levels.push_back(New<FirstSeasonLevelData>(level.season_id));
        levels.push_back(New<SeasonLevelData>(level));
    });
}

// Call it for seasons that had at least one level record; no list is created here for others.
const std::vector<Ref<SeasonLevelData>>& Library::GetSeasonLevels(int seasonId) const {
    return seasonLevels.at(seasonId);
}

SeasonLevelData* Library::GetSeasonLevelData(int seasonId, int level) const {
    auto& levels = GetSeasonLevels(seasonId);
    for (auto& data : levels)
        if (data->level == level) return data;
    // A level that is not found gets the last entry in load order: if the list ends with level 30,
    // asking for 35 returns the entry for 30. The list is not sorted, so this is the top level
    // only when the document lists levels in ascending order.
    return levels.back();
}

// The season is picked by the resource its points are counted in, and the first match is used.
// Null means no such season, no reward config, or a rank outside the award ranges.
SeasonRatingAwardData* Library::GetSeasonRatingAwards(int rank, int resourceId) const {
    auto season = std::ranges::find_if(seasons, [&](auto& data) { return data->pointResourceId == resourceId; });
    if (season == seasons.end() || !(*season)->ratingRewardConfig) return nullptr;
    // Both ends of a range are inclusive, and a `to` of 0 leaves it open. With ranges 4 to 10 and
    // 11 to 0, rank 10 gets the first and rank 500 the second. Where ranges overlap, the earlier
    // award wins.
    for (auto& award : (*season)->ratingRewardConfig->awards)
        if (award->from <= rank && (award->to == 0 || award->to >= rank)) return award;
    return nullptr;
}

void Library::InitLocalRating(RawLibrary& raw) {
    localRatings.clear();
    if (!raw.local_rating) return;
    MakeEach(*raw.local_rating, "[library] create local rating {0} error. {1}",
             [this](auto& rating) { localRatings.push_back(New<LocalRatingData>(rating)); });
}

LocalRatingData* Library::GetLocalRating(int id) const { return FindById(localRatings, id); }

void Library::InitEventMilestones(RawLibrary& raw) {
    // This check stands before the clear, so a missing or empty section keeps the milestones
    // loaded earlier.
    if (!raw.event_milestone || raw.event_milestone->empty()) return;
    eventMilestones.clear();
    MakeEach(*raw.event_milestone, "[library] create event milestone {0} error. {1}", [this](auto& milestone) {
        AddNew(eventMilestones, milestone.id, New<EventMilestoneData>(milestone), "event milestone");
    });
}

// Stores the translated text in the event, so it has to run after InitEvents, and again whenever
// the translations change.
void Library::UpdateEventNames() {
    for (auto& event : events) event->name = Translate(event->alias);
}

void Library::UpdateEpisodeNames() {
    for (auto& episode : episodes) episode->name = Translate(episode->alias);
}

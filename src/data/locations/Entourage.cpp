/*
 * Builds the entourage records of a location, with their animation timing and movement paths, from
 * raw data. Defaults for missing values are settled here.
 */
#include "data/locations/Entourage.h"
#include "engine/core/Failure.h"

LocationEntourageAnimationConfig::LocationEntourageAnimationConfig(const IRawLocationEntourageAnimationConfig& raw)
    : startTime(raw.start_time),
      spawnMinTime(raw.spawn_min_time),
      spawnMaxTime(raw.spawn_max_time),
      repeat(raw.repeat.value_or(1)),
      locationEntourageIds(Need(raw.location_entourage_ids, "location_entourage_ids")) {}

LocationEntourageConfig::LocationEntourageConfig(const IRawLocationEntourageConfig& raw)
    : totalTime(raw.total_time), index(raw.index) {
    for (auto& animation : raw.animations) animations.push_back(New<LocationEntourageAnimationConfig>(animation));
}

// A path without a type is stored as "linear", so readers of `type` do not meet an empty string.
LocationEntouragePath::LocationEntouragePath(const IRawLocationEntouragePath& raw)
    : type(raw.type.empty() ? "linear" : raw.type) {
    for (auto& point : raw.points) points.emplace_back(point);
}

LocationEntourageData::LocationEntourageData(const IRawLocationEntourageData& raw)
    : id(raw.id),
      locationId(raw.location_id),
      type(raw.type),
      entityIds(raw.entity_ids),
      path(raw.path ? CreatePath(*raw.path) : nullptr) {}

Ref<LocationEntouragePath> LocationEntourageData::CreatePath(const IRawLocationEntouragePath& raw) {
    // Only the exact text "curved" selects the curved class; any other type, including a missing
    // one, gets the base path.
    if (raw.type == "curved") return New<LocationEntourageCurvedPath>(raw);
    return New<LocationEntouragePath>(raw);
}

/*
 * Turns raw satellite records into walking parameters and a target to walk around, filling in
 * defaults for what a record leaves open.
 */
#include "data/graphics/SatelliteCharacters.h"
#include "foundation/MathUtils.h"

SatelliteCharacterParams::SatelliteCharacterParams(const RawSatelliteCharacterParams& raw)
    : id(MathUtils::GenerateFakeId()),
      characterId(raw.character_id),
      moveDistance(raw.move_area           ? -1
                   : raw.move_distance > 0 ? raw.move_distance
                                           : 5),
      moveArea(raw.move_area) {}

// At least one character, even for a count of 0.
StateCharacterParams::StateCharacterParams(const RawStateCharacterParams& raw)
    : SatelliteCharacterParams(raw), characterCount(std::max(raw.count, 1)) {}

// Without an area the bounds are a 1 by 1 rectangle at the spawn point.
static Rect Bounds(const RawSatelliteCharacterParams& raw) {
    if (!raw.move_area) return {raw.x, raw.y, 1, 1};
    return {raw.move_area->x, raw.move_area->y, static_cast<float>(raw.move_area->width),
            static_cast<float>(raw.move_area->height)};
}

LocationSatelliteCharacterTarget::LocationSatelliteCharacterTarget(const RawSatelliteCharacterParams& raw)
    : id(static_cast<int>(MathUtils::CorrectMathRandom(-10000, -2, false, true))),
      eventId(raw.event_id.value_or(0)),
      spawnPoint(raw.x, raw.y),
      bounds(Bounds(raw)),
      satelliteParams(New<SatelliteCharacterParams>(raw)) {}

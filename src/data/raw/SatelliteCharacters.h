#pragma once
#include <optional>

// A rectangle of cells in which a character walks.
struct MoveAreaParam {
    float x = 0, y = 0;
    int width = 0, height = 0;
};

// A character that walks on its own around a spot of a location, an area or an object.
struct RawSatelliteCharacterParams {
    float x = 0, y = 0;
    int character_id = 0, move_distance = 0;
    std::optional<int> event_id;
    std::optional<MoveAreaParam> move_area;
};

struct RawStateCharacterParams : RawSatelliteCharacterParams {
    int count = 0;
};

/*
 * Turns the raw records of what passes by on a location into objects for the game. A config holds
 * a timeline of animations, which name their entourages by id, and an entourage owns the path it
 * follows. Nearly all fields are const and so are fixed at construction, from the raw record.
 */
#pragma once
#include <string>
#include <vector>
#include "data/raw/LocationEntourage.h"
#include "engine/core/Object.h"

// When and what passes by, on a timeline of seconds.
class LocationEntourageAnimationConfig : public Object {
public:
    explicit LocationEntourageAnimationConfig(const IRawLocationEntourageAnimationConfig& raw);

    const int startTime, spawnMinTime, spawnMaxTime;
    const int repeat;  // -1: for ever
    const std::vector<int> locationEntourageIds;
};

class LocationEntourageConfig : public Object {
public:
    explicit LocationEntourageConfig(const IRawLocationEntourageConfig& raw);

    const int totalTime, index;
    std::vector<Ref<LocationEntourageAnimationConfig>> animations;
};

// Where something that passes by turns, waits or shows its other side.
struct LocationEntouragePathPoint {
    // Missing flipped, delay and duration become 0, and useInverseState is true for exactly 1, so
    // no reader of a point has to handle an absent value.
    explicit LocationEntouragePathPoint(const IRawLocationEntouragePathPoint& raw)
        : x(static_cast<float>(raw.x)),
          y(static_cast<float>(raw.y)),
          flipped(raw.flipped.value_or(0)),
          delay(raw.delay.value_or(0)),
          duration(raw.duration.value_or(0)),
          useInverseState(raw.use_inverse_state == 1) {}

    float x, y;
    int flipped, delay, duration;
    bool useInverseState;
};

class LocationEntouragePath : public Object {
public:
    explicit LocationEntouragePath(const IRawLocationEntouragePath& raw);
    // Points into the vector, so the pointer dies with the path and when points is changed. A path
    // without points gives null.
    const LocationEntouragePathPoint* GetStartPoint() const { return points.empty() ? nullptr : &points[0]; }

    const std::string type;
    std::vector<LocationEntouragePathPoint> points;
};

class LocationEntourageCurvedPath : public LocationEntouragePath {
public:
    // The base takes type and points from the same record. Unlike in a point, duration must be
    // there, while a missing delay becomes 0.
    explicit LocationEntourageCurvedPath(const IRawLocationEntouragePath& raw)
        : LocationEntouragePath(raw), duration(raw.duration), delay(raw.delay.value_or(0)) {}

    const int duration, delay;
};

// Objects or characters that pass by together.
class LocationEntourageData : public Object {
public:
    explicit LocationEntourageData(const IRawLocationEntourageData& raw);
    static Ref<LocationEntouragePath> CreatePath(const IRawLocationEntouragePath& raw);
    bool isObject() const { return type == TYPE_OBJECT; }

    static constexpr auto TYPE_OBJECT = "object";

    const int id, locationId;
    const std::string type;
    const std::vector<int> entityIds;
    const Ref<LocationEntouragePath> path;
};

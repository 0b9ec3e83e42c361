#pragma once
#include <optional>
#include "data/raw/SatelliteCharacters.h"
#include "engine/core/Object.h"
#include "foundation/Point.h"

class AbstractCharacterData;
class PlayerPreferences;
class SatelliteCharacterModel;

// Who walks around a spot, and how far.
class SatelliteCharacterParams : public Object {
public:
    explicit SatelliteCharacterParams(const RawSatelliteCharacterParams& raw);
    // In CharacterModel.cpp.
    virtual Ref<SatelliteCharacterModel> CreateSatelliteCharacterModel(AbstractCharacterData* character,
                                                                       PlayerPreferences* preferences);

    const int id;  // of this run only
    const int characterId;
    const int moveDistance;  // -1: it keeps to its moveArea
    const std::optional<MoveAreaParam> moveArea;
};

// Several of them that belong to the look of an object.
class StateCharacterParams : public SatelliteCharacterParams {
public:
    explicit StateCharacterParams(const RawStateCharacterParams& raw);

    const int characterCount;
};

// What satellites walk around.
class ISatelliteCharacterTarget {
public:
    virtual int GetSatelliteTargetId() const = 0;
    virtual Vec2 GetSatelliteSpawnPoint() const = 0;
    virtual Rect GetSatelliteMoveBounds() const = 0;
};

class LocationSatelliteCharacterTarget : public Object, public ISatelliteCharacterTarget {
public:
    explicit LocationSatelliteCharacterTarget(const RawSatelliteCharacterParams& raw);
    int GetSatelliteTargetId() const override { return id; }
    Vec2 GetSatelliteSpawnPoint() const override { return spawnPoint; }
    Rect GetSatelliteMoveBounds() const override { return bounds; }

    const int id, eventId;
    int AreaId = 0;
    const Point spawnPoint;
    const Rect bounds;
    const Ref<SatelliteCharacterParams> satelliteParams;
};

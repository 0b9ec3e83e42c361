/*
 * Holds the static data of a location: its layouts, backgrounds, icon, start points, sounds,
 * particles and satellite characters. What comes straight from the raw record is mostly const and
 * set by the constructor, while the public non-const fields are completed afterwards. The three
 * private dictionaries share one scheme, event id to list, and the getters without an event id
 * read the list under 0.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/assets/SoundData.h"
#include "data/raw/Atlases.h"
#include "data/raw/Locations.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"
#include "foundation/Point.h"

// Declarations are enough here because the class holds these types through Ref alone. Code that
// looks inside them must include their headers.
class DefaultObjectData;
class LocationEntourageConfig;
class LocationParticleData;

struct BackgroundData {
    explicit BackgroundData(const RawLocationBackgroundData& raw)
        : id(raw.id), location_id(raw.location_id), texture(raw.texture), atlas_id(raw.atlas_id), x(raw.x), y(raw.y) {}

    int id, location_id;
    std::string texture;
    int atlas_id;
    float x, y;
};

// The location on the map of all locations.
struct IconData {
    int fileId = 0;
    float x = 0, y = 0;
    std::string iconUrl;
};

// A sound that comes from a place of the map.
struct SoundPoint {
    // The same record feeds both the sound itself and its place, so the two can't get out of step.
    explicit SoundPoint(const RawLocationSound& raw)
        : soundData(raw), x(static_cast<float>(raw.x)), y(static_cast<float>(raw.y)), eventId(raw.event_id) {}

    UniqueSoundActionData soundData;
    float x, y;
    int eventId;
};

// One playable map. What belongs to an event is filed under its id, the rest under 0.
class LocationData : public Object {
public:
    explicit LocationData(const RawLocation& raw);
    ~LocationData() override;
    using Satellites = std::vector<Ref<LocationSatelliteCharacterTarget>>;
    using Particles = std::vector<Ref<LocationParticleData>>;

    const std::string& iconUrl() const { return iconData.iconUrl; }
    // Missing ids were turned into 0 by the constructor, so 0 means no limit. Event 0 with episode
    // 12 gives true; a season id alone gives false.
    bool isTimeLimited() const { return eventId > 0 || episodeId > 0; }
    bool containsArea(int areaId) const;

    void AddSatelliteCharacters(const Satellites& targets);
    const Satellites* GetSatelliteCharacters() const { return GetEventSatelliteCharacters(0); }
    // Gives a pointer into the location's own dictionary, not a copy, so it must not outlive the
    // location. Event characters are not mixed with those under 0: a caller that wants both must
    // ask twice.
    const Satellites* GetEventSatelliteCharacters(int eventId) const { return _satelliteCharacters.Find(eventId); }
    const Particles* GetParticles() const;
    const Particles* GetEventParticles(int eventId) const { return _particles.Find(eventId); }
    const std::vector<SoundPoint>* GetSounds() const { return GetEventSounds(0); }
    const std::vector<SoundPoint>* GetEventSounds(int eventId) const { return _sounds.Find(eventId); }
    std::vector<Ref<DefaultObjectData>> GetAreaDefaultObjects(int areaId) const;

    static constexpr auto WATER_CLICK_EFFECT_ID = "water_click";

    const int id;
    const std::string alias, descriptionAlias;
    // The constructor sets the two aliases above but not these texts, which stay empty until other
    // code assigns them.
    std::string name, description;
    const int layoutSize;
    const std::vector<int> isometricLayout, areasLayout;  // by cell, at x * layoutSize + y: its type, its area
    std::vector<BackgroundData> backgrounds;
    IconData iconData;
    std::vector<Point> startPoints;
    const int bgrSoundFileId, eventId, episodeId, seasonId;
    const bool uiNavigationEnabled;
    const std::string petLocationImageUrl;
    const std::optional<LocationCameraConfig> cameraConfig;
    // In the order of the raw record.
    std::vector<Ref<LocationEntourageConfig>> entourageConfig;

    // The library fills these in.
    std::vector<Ref<AreaData>> areas;
    std::vector<AtlasData> atlases;
    std::string waterImageUrl, landImageUrl, changeLocationImageUrl;
    int unlockerEpisodeId = 0;

private:
    void InitParticles(const std::optional<std::vector<RawParticleData>>& raw);
    // Keyed by event id. Writing through the index operator creates the list for a new id; the
    // getters use Find, which leaves the dictionary unchanged.
    Dictionary<int, Satellites> _satelliteCharacters;
    Dictionary<int, Particles> _particles;
    Dictionary<int, std::vector<SoundPoint>> _sounds;
};

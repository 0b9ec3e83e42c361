/*
 * Builds a location from its raw record and answers lookups on it. The constructor copies the
 * plain fields, files sounds and particles by event id, and throws when a layout fails its size
 * check. Areas and satellite characters come later from outside, so the area lookups find nothing
 * until then.
 */
#include "data/locations/Locations.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Entourage.h"
#include "data/locations/LocationParticles.h"
#include "foundation/Logger.h"

LocationData::LocationData(const RawLocation& raw)
    : id(raw.id),
      alias(raw.alias),
      descriptionAlias(raw.description_alias),
      layoutSize(raw.layout_size),
      isometricLayout(raw.decoded_map),
      areasLayout(raw.decoded_areas_map),
      bgrSoundFileId(raw.bgr_sound_file_id),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      seasonId(raw.season_id.value_or(0)),
      uiNavigationEnabled(raw.ui_navigation_enabled == 1),
      petLocationImageUrl(Library::Instance().GetFileUrl(raw.pet_location_image_file_id)),
      cameraConfig(raw.camera_config) {
    // Backgrounds and start points go through Need with their field name, while the icon may be
    // absent and then leaves iconData at its defaults.
    for (auto& background : Need(raw.backgrounds, "backgrounds")) backgrounds.emplace_back(background);
    if (auto& icon = raw.icon) iconData = {icon->file_id, static_cast<float>(icon->x), static_cast<float>(icon->y), ""};
    for (auto& point : Need(raw.start_points, "start_points"))
        startPoints.emplace_back(static_cast<float>(point.x), static_cast<float>(point.y));
    InitParticles(raw.particles);
    for (auto& sound : raw.sounds) _sounds[sound.event_id].emplace_back(sound);
    for (auto& config : raw.entourage_config) entourageConfig.push_back(New<LocationEntourageConfig>(config));

    for (auto [cells, name] :
         {std::pair(&isometricLayout, "decoded_map"), std::pair(&areasLayout, "decoded_areas_map")})
        if (static_cast<int>(std::sqrt(cells->size())) != layoutSize)
            throw DataError("Location " + std::to_string(id) + " " + name +
                            " items count must be equals to square of layout_size");
}

// Defined here because the header only declares the entourage and particle types ahead, and
// releasing their Refs needs the full types.
LocationData::~LocationData() = default;

void LocationData::InitParticles(const std::optional<std::vector<RawParticleData>>& raw) {
    if (!raw) return Logger::LogError("location data initParticles. data == null");
    for (auto& particle : *raw) {
        // The try stands inside the loop, so one bad particle is logged and left out while the
        // rest still load.
        try {
            auto data = New<LocationParticleData>(particle);
            // The list is made by the first particle that succeeds, so an event whose particles
            // all fail gets no entry.
            _particles[data->eventId].push_back(data);
        } catch (const std::exception& error) {
            Logger::LogError(std::string("location data particle create error. ") + error.what());
        }
    }
}

bool LocationData::containsArea(int areaId) const {
    return std::ranges::any_of(areas, [&](auto& area) { return area->id == areaId; });
}

// Adds to what is already filed: passing the same targets twice files them twice.
void LocationData::AddSatelliteCharacters(const Satellites& targets) {
    for (auto& target : targets) _satelliteCharacters[target->eventId].push_back(target);
}

// The message appears when there are no particles for any event. If some exist, but none under 0,
// nothing is logged.
const LocationData::Particles* LocationData::GetParticles() const {
    if (_particles.empty()) Logger::LogInfo("Location Data getParticles count = 0");
    return GetEventParticles(0);
}

// The first area with the id wins. The list is returned by value, so changing it leaves the area
// as it was; an unknown id gives an empty list.
std::vector<Ref<DefaultObjectData>> LocationData::GetAreaDefaultObjects(int areaId) const {
    for (auto& area : areas)
        if (area->id == areaId) return area->defaultObjects;
    return {};
}

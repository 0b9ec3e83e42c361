#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/locations/Areas.h"
#include "data/locations/Entourage.h"
#include "data/locations/Locations.h"
#include "data/raw/Atlases.h"

void Library::InitLocationEntourage(RawLibrary& raw) {
    if (!raw.location_entourage) return;
    _locationEntourage.clear();
    for (const IRawLocationEntourageData& entourage : *raw.location_entourage)
        AddNew(_locationEntourage, entourage.id, New<LocationEntourageData>(entourage), "location entourage");
}

LocationEntourageData* Library::GetLocationEntourage(int id) const { return _locationEntourage.at(id); }

void Library::InitLocations(RawLibrary& raw) {
    _locations.clear();
    areas.clear();
    if (!raw.locations || raw.locations->empty()) throw DataError("Locations data must be not null");
    for (const RawLocation& record : *raw.locations) {
        Ref<LocationData> location;
        try {
            location = New<LocationData>(record);
        } catch (const std::exception& error) {
            throw DataError(fmt::format("Create location {} error. {}", record.id, error.what()));
        }
        if (record.areas.empty())
            throw DataError(fmt::format("Location:{} ({}) areas must be not null", record.id, record.alias));
        if (!record.atlas_ids) continue;
        location->atlases = GetAtlases(*record.atlas_ids);
        for (const RawAreaData& area : record.areas) location->areas.push_back(CreateArea(area));
        location->AddSatelliteCharacters(CreateSatelliteTargets(record.animals));
        location->waterImageUrl = GetFilePath(record.water_image_file_id);
        location->landImageUrl = GetFilePath(record.land_image_file_id);
        if (record.icon) location->iconData.iconUrl = GetFilePath(location->iconData.fileId);
        location->changeLocationImageUrl = GetFileUrl(record.change_location_image_file_id);
        AddNew(_locations, record.id, location, "location");
    }
}

Ref<AreaData> Library::CreateArea(const RawAreaData& raw) {
    auto area = New<AreaData>(raw);
    area->satelliteCharacters = CreateSatelliteTargets(raw.default_characters);
    for (auto& target : area->satelliteCharacters) target->AreaId = area->id;
    areas[area->id] = area;
    return area;
}

std::vector<Ref<LocationSatelliteCharacterTarget>> Library::CreateSatelliteTargets(
    const std::vector<RawSatelliteCharacterParams>& raw) const {
    std::vector<Ref<LocationSatelliteCharacterTarget>> targets;
    for (const RawSatelliteCharacterParams& character : raw) {
        try {
            targets.push_back(New<LocationSatelliteCharacterTarget>(character));
        } catch (const std::exception& error) {
            throw DataError(fmt::format("Create satellite target {} error. {}", character.character_id, error.what()));
        }
    }
    return targets;
}

const Dictionary<int, Ref<LocationData>>& Library::GetLocations() const {
    if (_locations.empty()) Log(LogKind::Error, "[Library].getLocations  locations.Length == 0 or null");
    return _locations;
}

LocationData* Library::GetLocationData(int id) const {
    if (auto* location = _locations.Find(id)) return *location;
    Log(LogKind::Error, "LIBRARY getLocationData _locations == null");
    return nullptr;
}

AreaData* Library::GetAreaData(int id) const {
    auto* area = areas.Find(id);
    return area ? area->get() : nullptr;
}

LocationData* Library::GetLocationByArea(int areaId) const {
    auto* area = GetAreaData(areaId);
    return area ? GetLocationData(area->locationId) : nullptr;
}

void Library::UpdateLocationsNames() {
    for (auto& [id, location] : _locations) {
        location->name = Translate(location->alias);
        location->description = Translate(location->descriptionAlias);
    }
}

/*
 * Builds locations with their areas, satellite characters, atlases and image paths, and keeps the
 * areas in a second table for lookup by id. Atlases and paths are resolved while a location is
 * built, so InitFiles and InitAtlases must have run before InitLocations. Names are not set during
 * the build but by UpdateLocationsNames, which translates the stored aliases.
 */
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
    // A missing table keeps the entourage loaded earlier, because the return comes before the
    // clear.
    if (!raw.location_entourage) return;
    _locationEntourage.clear();
    MakeEach(*raw.location_entourage, "[library] create location entourage {0} error. {1}", [this](auto& entourage) {
        AddNew(_locationEntourage, entourage.id, New<LocationEntourageData>(entourage), "location entourage");
    });
}

LocationEntourageData* Library::GetLocationEntourage(int id) const { return _locationEntourage.at(id); }

void Library::InitLocations(RawLibrary& raw) {
    _locations.clear();
    areas.clear();
    // Both tables are already empty when this throws, so a failed load leaves no old locations
    // behind.
    if (!raw.locations || raw.locations->empty()) throw DataError("Locations data must be not null");
    MakeEach(*raw.locations, "[library] create location {0} error. {1}", [this](auto& record) {
        auto location = New<LocationData>(record);
        if (record.areas.empty())
            throw DataError(fmt::format("Location:{} ({}) areas must be not null", record.id, record.alias));
        // A location without an atlas list is left out entirely: neither it nor its areas reach
        // the tables.
        if (!record.atlas_ids) return;
        // These are copies of the atlas records, so a later InitAtlases does not change them.
        location->atlases = GetAtlases(*record.atlas_ids);
        MakeEach(record.areas, "[library] create area {0} error. {1}",
                 [&](auto& area) { location->areas.push_back(CreateArea(area)); });
        location->AddSatelliteCharacters(CreateSatelliteTargets(record.animals));
        location->waterImageUrl = GetFilePath(record.water_image_file_id);
        location->landImageUrl = GetFilePath(record.land_image_file_id);
        if (record.icon) location->iconData.iconUrl = GetFilePath(location->iconData.fileId);
        location->changeLocationImageUrl = GetFileUrl(record.change_location_image_file_id);
        // Storing comes last, so a record that throws above leaves no half-built location and no
        // areas of it in the tables.
        AddNew(_locations, record.id, location, "location");
        // The location and this table share the same area objects, so a change made through one is
        // seen through the other.
        for (auto& area : location->areas) areas[area->id] = area;
    });
}

Ref<AreaData> Library::CreateArea(RawAreaData& raw) const {
    auto area = New<AreaData>(raw);
    area->satelliteCharacters = CreateSatelliteTargets(raw.default_characters);
    // Characters created from an area record are tied to that area here; those made for the
    // location itself get no AreaId in this code.
    for (auto& target : area->satelliteCharacters) target->AreaId = area->id;
    return area;
}

std::vector<Ref<LocationSatelliteCharacterTarget>> Library::CreateSatelliteTargets(
    std::vector<RawSatelliteCharacterParams>& raw) const {
    std::vector<Ref<LocationSatelliteCharacterTarget>> targets;
    MakeEach(raw, "[library] create satellite target {0} error. {1}",
             [&](auto& character) { targets.push_back(New<LocationSatelliteCharacterTarget>(character)); });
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

// Goes from area to location through locationId. An unknown area gives null silently, while an
// area whose location is missing also logs an error.
LocationData* Library::GetLocationByArea(int areaId) const {
    auto* area = GetAreaData(areaId);
    return area ? GetLocationData(area->locationId) : nullptr;
}

// The aliases are left as they are, so this can run again when the translations change.
void Library::UpdateLocationsNames() {
    for (auto& [id, location] : _locations) {
        location->name = Translate(location->alias);
        location->description = Translate(location->descriptionAlias);
    }
}

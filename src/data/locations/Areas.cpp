/*
 * Converts raw area records into AreaData with its default objects, unlock stages, highlight and
 * helper arrow. Missing raw values get their defaults in the constructors, so later code reads
 * plain fields, while contradictory unlock data is refused with an exception. Construction runs
 * from AreaData through AreaUnlockData::Create to the buildups. Texts, icon URLs and unlock
 * entities are instead looked up on request, through Translate and the Library instance.
 */
#include "data/locations/Areas.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/economy/Resources.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/Library.h"
#include "foundation/IsoGridHelper.h"

// Missing ids and flags become 0, and negative coordinates are raised to 0: x = -3 is stored as 0.
// An eventId of 0 means that the object belongs to no event.
DefaultObjectData::DefaultObjectData(const RawDefaultObjectData& raw)
    : objectId(raw.object_id.value_or(0)),
      x(std::max(raw.x, 0.f)),
      y(std::max(raw.y, 0.f)),
      eventId(raw.event_id.value_or(0)),
      areaId(raw.area_id.value_or(0)),
      flipped(raw.flipped.value_or(0)),
      upgradeIndex(raw.upgrade_index.value_or(0)) {}

AreaUnlockBuildupData::AreaUnlockBuildupData(const RawBuildup& raw)
    : time(raw.time.value_or(0)),
      costs(CostData::CreateCosts(raw.costs)),
      index(raw.index.value_or(0)),
      workerCount(raw.worker_count.value_or(0)),
      animation(raw.animation.empty() ? "build" : raw.animation) {
    if (!raw.work_bounds) {
        // A stage with workers needs somewhere for them to build, so missing bounds are an error
        // then. Without workers they may be absent; the stage then keeps its default workBounds
        // and gets no action points, even if the record lists some.
        if (workerCount) throw DataError("Work bounds is null");
        return;
    }
    auto [x, y, w, h] = *raw.work_bounds;
    workBounds = {static_cast<float>(x), static_cast<float>(y), static_cast<float>(w), static_cast<float>(h)};
    // Each point also receives the width and height of the work bounds, so this has to come after
    // they are unpacked.
    for (auto& point : raw.action_points) actionPoints.push_back(New<ActionPointData>(point.x, point.y, w, h, point));
}

Point AreaUnlockBuildupData::GetRandomBottomInnerBorderPoint() const {
    return IsoGridHelper{workBounds}.GetRandomBottomInnerBorderPoint();
}

std::vector<Ref<AreaUnlockBuildupData>> AreaUnlockBuildupData::CreateBuildups(
    const std::optional<std::vector<RawBuildup>>& raw) {
    // A missing list is an error, while an empty one is accepted and gives an area with no stages.
    if (!raw) throw DataError("Buildups is null");
    std::vector<Ref<AreaUnlockBuildupData>> buildups;
    for (auto& buildup : *raw) buildups.push_back(New<AreaUnlockBuildupData>(buildup));
    std::ranges::stable_sort(buildups, {}, [](auto& buildup) { return buildup->index; });
    return buildups;
}

static std::string Or(const std::string& text, const char* fallback) { return text.empty() ? fallback : text; }

// Reads raw.attributes without a check, so go through Create, which returns null when there are
// none.
AreaUnlockData::AreaUnlockData(const RawAreaData& raw)
    : parentAreaIds(raw.parent_area_ids),
      requiredQuestIds(raw.required_quest_ids),
      level(raw.level.value_or(0)),
      buildupsData(AreaUnlockBuildupData::CreateBuildups(raw.attributes->buildups)),
      descriptionAlias(Or(raw.attributes->unlock_description_alias, "area_unlock_description")),
      buttonAlias(Or(raw.attributes->unlock_button_alias, "unlock_button_alias")),
      iconFileId(raw.attributes->unlock_icon_file_id) {}

Ref<AreaUnlockData> AreaUnlockData::Create(const RawAreaData& raw) {
    return raw.attributes ? New<AreaUnlockData>(raw) : nullptr;
}

AreaUnlockBuildupData* AreaUnlockData::GetBuildup(int index) const {
    // The argument is a position in the sorted list, not the stage's own `index` value: with
    // stages indexed 10, 20 and 30, GetBuildup(1) gives the one with 20. Negative or too large
    // positions give null, and testing for negatives first keeps the cast to size_t valid.
    return index >= 0 && index < GetBuildupsCount() ? buildupsData[static_cast<size_t>(index)].get() : nullptr;
}

AreaData::AreaData(const RawAreaData& raw)
    : id(raw.id),
      locationId(raw.location_id),
      index(raw.index),
      iconFileId(raw.icon_file_id),
      alias(raw.alias),
      descriptionAlias(raw.description_alias),
      unlockEntitiesConfig(raw.unlock_entities_config) {
    for (auto& object : raw.default_objects) {
        if (!object.visible) continue;
        // Event objects are filed under their event and the rest in defaultObjects, so an object
        // with event 12 does not appear among the ordinary ones.
        auto data = New<DefaultObjectData>(object);
        (data->eventId ? _eventDefaultObjects[data->eventId] : defaultObjects).push_back(data);
    }
    try {
        unlockData = AreaUnlockData::Create(raw);
    } catch (const std::exception& error) {
        // The inner messages, such as "Buildups is null", do not say which area they concern, so
        // the id is added here.
        throw DataError("Create area " + std::to_string(id) + " unlock data error. " + error.what());
    }
    if (!raw.attributes) return;
    if (auto& point = raw.attributes->helper_arrow_point)
        helperArrowPoint.emplace(static_cast<float>(point->x), static_cast<float>(point->y));
    if (raw.attributes->highlight) highlightData.emplace(*raw.attributes->highlight);
}

AreaData::~AreaData() = default;

// Translated on each call, so nothing needs refreshing when the language changes, unlike the
// stored names of wares or events.
std::string AreaData::name() const { return Translate(alias); }
std::string AreaData::description() const { return descriptionAlias.empty() ? "" : Translate(descriptionAlias); }
std::string AreaData::iconUrl() const { return Library::Instance().GetFileUrl(iconFileId); }
std::string AreaData::GetUnlockDescription() const { return Translate(unlockData->descriptionAlias); }
std::string AreaData::GetUnlockIconUrl() const { return Library::Instance().GetFileUrl(unlockData->iconFileId); }

const std::vector<IRenderableItem*>& AreaData::GetUnlockEntities() {
    if (!_unlockEntities) {
        // Created before the lookups, so an area without a config also caches its empty list and
        // is not worked out again.
        _unlockEntities.emplace();
        Library& library = Library::Instance();
        auto add = [&](const std::vector<int>& ids, auto find) {
            for (int entityId : ids)
                if (auto* entity = (library.*find)(entityId)) _unlockEntities->push_back(entity);
        };
        if (unlockEntitiesConfig) {
            // Order matters to callers that show the list: objects, then characters, then
            // resources. Ids unknown to the library are skipped silently, and the result is kept,
            // so the first call must wait until all three kinds are loaded.
            add(unlockEntitiesConfig->object_ids, &Library::GetObjectData);
            add(unlockEntitiesConfig->character_ids, &Library::GetCharacterData);
            add(unlockEntitiesConfig->resource_ids, &Library::GetResourceData);
        }
    }
    return *_unlockEntities;
}

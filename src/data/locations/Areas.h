/*
 * Describes the areas of a location: what stands on them at first, what opening them requires and
 * which stages that goes through. AreaData owns the default objects and, if the area can be
 * opened, one AreaUnlockData, which in turn owns its buildups in order. Most fields are const and
 * set from the raw record at construction. Accessors that pass through unlockData either return an
 * empty result without it or, where noted, require it.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/economy/CostData.h"
#include "data/objects/ActionPoints.h"
#include "data/objects/AreaUnlocks.h"
#include "data/raw/Locations.h"
#include "engine/core/Dictionary.h"
#include "foundation/Point.h"

class LocationsHandler;

// An object that stands on an area before the player owns it.
class DefaultObjectData : public Object {
public:
    explicit DefaultObjectData(const RawDefaultObjectData& raw);

    // The same for each default object, so it cannot tell them apart; objectId says what the
    // object is.
    const int id = -1;
    const int objectId;
    const float x, y;
    const int eventId, areaId, flipped, upgradeIndex;
};

// One stage of opening an area.
class AreaUnlockBuildupData : public Object {
public:
    explicit AreaUnlockBuildupData(const RawBuildup& raw);
    Point GetRandomBottomInnerBorderPoint() const;  // where a worker stands
    static std::vector<Ref<AreaUnlockBuildupData>> CreateBuildups(const std::optional<std::vector<RawBuildup>>& raw);

    const int time;  // in seconds
    const std::vector<CostData> costs;
    const int index, workerCount;
    const std::string animation;
    // Not const like its neighbours, because it is filled in the constructor body, and only when
    // the record has bounds.
    Rect workBounds;  // in cells: where its workers build
    ActionPoints actionPoints;
};

// How an area is opened.
class AreaUnlockData : public Object {
public:
    explicit AreaUnlockData(const RawAreaData& raw);
    static Ref<AreaUnlockData> Create(const RawAreaData& raw);  // none when nothing opens it
    // Takes a position from 0 to GetBuildupsCount() - 1 and returns null outside that range.
    AreaUnlockBuildupData* GetBuildup(int index) const;
    int GetBuildupsCount() const { return static_cast<int>(buildupsData.size()); }
    const std::string& GetDescriptionAlias() const { return descriptionAlias; }
    const std::string& GetButtonAlias() const { return buttonAlias; }

    const std::vector<int> parentAreaIds, requiredQuestIds;
    const int level;
    const std::vector<Ref<AreaUnlockBuildupData>> buildupsData;  // by index
    const std::string descriptionAlias, buttonAlias;
    const int iconFileId;
};

// Fills in what the record leaves out: alpha 0.2 and white. The raw colour is written without its
// "#", so "FF8800" becomes "#FF8800".
struct HighlightData {
    explicit HighlightData(const RawHighlight& raw)
        : alpha(raw.alpha.value_or(0.2f)), color("#" + (raw.color.empty() ? "FFFFFF" : raw.color)) {}

    float alpha;
    std::string color;
};

// A part of a location that the player opens as a whole.
class AreaData : public Object, public IAreaUnlocker {
public:
    explicit AreaData(const RawAreaData& raw);
    ~AreaData() override;
    int GetId() const override { return id; }
    int GetLocationId() const override { return locationId; }
    int UnlockAreaId() const override { return 0; }

    std::string name() const;
    std::string description() const;
    std::string iconUrl() const;
    // Returns a copy, empty when the area has no unlock data, so callers need no check of their
    // own.
    std::vector<int> requiredQuestIds() const { return unlockData ? unlockData->requiredQuestIds : std::vector<int>(); }

    // Null when the area has nothing for this event, so test the result before looping. Ordinary
    // objects are not included; they are in defaultObjects.
    const std::vector<Ref<DefaultObjectData>>* GetEventDefaultObjects(int eventId) const {
        return _eventDefaultObjects.Find(eventId);
    }
    // Null both for an area without unlock data and for a position outside its stages.
    AreaUnlockBuildupData* GetBuildup(int buildupIndex) const {
        return unlockData ? unlockData->GetBuildup(buildupIndex) : nullptr;
    }
    // Only for areas with unlockData.
    std::string GetUnlockDescription() const;
    const std::string& GetUnlockButtonAlias() const { return unlockData->buttonAlias; }
    std::string GetUnlockIconUrl() const;
    // the objects, characters and resources that its opening brings
    const std::vector<IRenderableItem*>& GetUnlockEntities();
    // Asks the config directly, so it works before GetUnlockEntities has run and also counts ids
    // that the library does not know.
    bool ContainsObjectById(int objectId) const {
        return unlockEntitiesConfig && std::ranges::count(unlockEntitiesConfig->object_ids, objectId);
    }

    const int id, locationId, index, iconFileId;
    const std::string alias, descriptionAlias;
    const std::optional<AreaUnlockedEntities> unlockEntitiesConfig;
    std::vector<Ref<DefaultObjectData>> defaultObjects;
    // Null when the raw record has no attributes; check it before using the unlock getters above.
    Ref<AreaUnlockData> unlockData;
    std::optional<HighlightData> highlightData;
    std::optional<Point> helperArrowPoint;
    // Not filled by the constructor.
    std::vector<Ref<LocationSatelliteCharacterTarget>> satelliteCharacters;

private:
    Dictionary<int, std::vector<Ref<DefaultObjectData>>> _eventDefaultObjects;
    // Empty until the first GetUnlockEntities call, which is why that method is not const. The
    // pointers do not own the entities.
    std::optional<std::vector<IRenderableItem*>> _unlockEntities;
};

/*
 * Leads the player to whatever unlocks an area or a location. For each area that is still locked
 * it gathers the unlockers from the library and notes which stand on the active location. From
 * that it either offers a choice of locations or points at the first unlocker that can be shown
 * here. After a journey a new helper repeats the search from the place reached. The location
 * variant only works out which areas to look for.
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "features/hud/actions/GoToActions.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "world/actions/LocationActions.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"

namespace {
// What opens an area: a gate, perhaps on another location, or the area itself.
class AreaUnlockHelper : public Helper {
public:
    AreaUnlockHelper(std::vector<int> areaIds, IUserData* userData, bool hasArrived = false)
        : Helper(userData), areaIds(std::move(areaIds)), hasArrived(hasArrived) {}
    void UpdateAction() override {
        // Cleared first, so that no earlier action survives when the search is left early or finds
        // nothing.
        action = nullptr;
        if (isVisiting()) return;
        std::vector<std::pair<IAreaUnlocker*, int>> here;
        std::vector<int> places;
        for (int areaId : areaIds) {
            if (userData->locationHandler()->areasHandler()->IsAreaUnlocked(areaId)) continue;
            for (auto* unlocker : GetAreaUnlockersData(areaId)) {
                auto* location = userData->locationHandler()->GetUserLocation(unlocker->GetLocationId(), false);
                if (!location) continue;
                // An unlocker on the active location counts in both lists, so places holds every
                // location that offers a way, each once.
                if (userData->locationHandler()->IsActiveLocation(location->id())) here.emplace_back(unlocker, areaId);
                if (!std::ranges::count(places, location->id())) places.push_back(location->id());
            }
        }
        // With nothing here, any other place brings up the choice. With something here, it appears
        // only if there are several places and none has been chosen yet: unlockers on locations 1
        // and 2 ask first, and after arrival the loop below takes over. If both lists are empty
        // the action stays null.
        if (here.empty() ? !places.empty() : places.size() > 1 && !hasArrived) {
            action = New<ShowUserLocationPopupAction>(places, userData, LookAnew());
            return;
        }
        for (auto& [unlocker, areaId] : here) {
            if (auto found = ShowThisLocationUnlockerAction(unlocker, areaId)) {
                action = CloseWindowsAnd(found);
                return;
            }
        }
    }

private:
    // Outside of quests nobody keeps this helper until the journey is over.
    std::function<void()> LookAnew() const {
        // Passing true keeps the choice from coming up again when the chosen location has an
        // unlocker, even if others have one too.
        return [areaIds = areaIds, userData = userData] { New<AreaUnlockHelper>(areaIds, userData, true)->LeadOnce(); };
    }

    static std::vector<IAreaUnlocker*> GetAreaUnlockersData(int areaId) {
        std::vector<IAreaUnlocker*> unlockers;
        for (auto* definition :
             Library::Instance().GetObjectsByTypes({ObjectType::TYPE_AREA_UNLOCK, ObjectType::TYPE_PHASE_AREA_UNLOCK}))
            if (auto* unlocker = As<IAreaUnlocker>(definition); unlocker && unlocker->UnlockAreaId() == areaId)
                unlockers.push_back(unlocker);
        // The area itself is added after its gates, so it is tried only when none of them could be
        // shown.
        if (auto* area = Library::Instance().GetAreaData(areaId); area && area->unlockData) unlockers.push_back(area);
        return unlockers;
    }

    // Null means that this unlocker can't be shown, and the caller goes on to the next.
    Ref<IAction> ShowThisLocationUnlockerAction(IAreaUnlocker* unlocker, int areaId) const {
        auto* locations = userData->locationHandler();
        if (auto* area = As<AreaData>(unlocker)) {
            auto point = UserAreaModel::GetHelperArrowPoint(*area, *locations);
            return point ? Ref<IAction>(New<ShowPointOnMap>(userData, *point).get()) : nullptr;
        }
        for (auto* type : {ObjectType::TYPE_AREA_UNLOCK, ObjectType::TYPE_PHASE_AREA_UNLOCK})
            for (auto& gate : locations->GetObjectsByType(type, false, true))
                if (gate->libraryId() == unlocker->GetId()) return New<ShowObjectOnMapAction>(gate);
        // The gate is defined in the library but isn't among the objects found on the location, so
        // the middle of the area it opens is shown instead.
        auto middle = locations->GetAreaAvgPoint(areaId);
        return middle ? Ref<IAction>(New<ShowPointOnMap>(userData, *middle).get()) : nullptr;
    }

    const std::vector<int> areaIds;
    const bool hasArrived;  // on a location that was chosen for it
};

// What opens a location from another one.
class LocationUnlockHelper : public AreaUnlockHelper {
public:
    LocationUnlockHelper(int locationId, IUserData* userData)
        : AreaUnlockHelper(GetLocationUnlockerAreaIds(locationId), userData) {}

private:
    // Static, because it runs before the base class is constructed. A gate inside the location is
    // no way into it: for location 5, a gate on location 2 that opens an area of 5 counts, while
    // one standing on 5 doesn't.
    static std::vector<int> GetLocationUnlockerAreaIds(int locationId) {
        std::vector<int> areaIds;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_AREA_UNLOCK})) {
            auto* gate = As<IAreaUnlocker>(definition);
            const LocationData* opened = gate ? Library::Instance().GetLocationByArea(gate->UnlockAreaId()) : nullptr;
            if (opened && opened->id == locationId && definition->locationId != locationId)
                areaIds.push_back(gate->UnlockAreaId());
        }
        return areaIds;
    }
};

const ConditionHelper areaUnlock("AreaUnlock", [](auto& condition, auto* userData) -> Ref<Helper> {
    return New<AreaUnlockHelper>(condition.attribute().area_ids, userData);
});
}  // namespace

Ref<Helper> CreateAreaUnlockHelper(std::vector<int> areaIds, IUserData* userData) {
    return New<AreaUnlockHelper>(std::move(areaIds), userData);
}

// The location must not be null; just its id is kept, so the helper doesn't depend on the model's
// lifetime.
Ref<Helper> CreateLocationUnlockHelper(const UserLocationModel* location, IUserData* userData) {
    return New<LocationUnlockHelper>(location->id(), userData);
}

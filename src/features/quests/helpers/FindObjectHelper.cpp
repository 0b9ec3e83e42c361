/*
 * Turns a list of object ids into the next action towards such an object. FindObjectHelper tries
 * what the player has built, then the storage, then the wares, then objects behind a fence; an
 * empty action passes the search on to the next step. Subclasses steer it by overriding the ids,
 * the filter, the merits or the way an object is shown. Crops among the wares go to
 * CropPlantHelper, which looks for a plot on the active location and arms the sowing.
 */
#include "features/quests/helpers/FindObjectHelper.h"
#include "app/base/IUserData.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/objects/stocks/StockActions.h"
#include "features/production/PlanActions.h"
#include "features/production/ProductionActions.h"
#include "features/production/crops/PlotModel.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

// Adds the objects behind the tags without repeating an id: ids {5} and tags for 5 and 8 give {5,
// 8}. The member needs this-> because the parameter of the same name has been moved from.
ObjectHelper::ObjectHelper(std::vector<int> objectIds, const Tags& objectTags, IUserData* userData)
    : Helper(userData), objectIds(std::move(objectIds)) {
    if (!objectTags || objectTags->empty()) return;
    for (int id : GetIdsFromTags(*objectTags))
        if (!std::ranges::count(this->objectIds, id)) this->objectIds.push_back(id);
}

std::vector<int> ObjectHelper::GetIdsFromTags(const std::vector<int>& objectTags) {
    std::vector<int> ids;
    for (auto* definition : Library::Instance().GetObjectsByTags(objectTags)) ids.push_back(definition->id);
    return ids;
}

// Calls GetObjectIds, so an override decides what is listed. Ids without library data are dropped.
ObjectHelper::Definitions ObjectHelper::GetLibraryObjects() {
    Definitions definitions;
    for (int id : GetObjectIds())
        if (auto* definition = Library::Instance().GetObjectData(id)) definitions.push_back(definition);
    return definitions;
}

// Returns the instance ids of the resources that hold the stored objects, not the ids of the
// objects. withEmpty also lets in resources with an amount of 0.
std::vector<int> ObjectHelper::GetRestorativeResourceIds(const Definitions& definitions, bool withEmpty) const {
    std::vector<int> ids;
    for (auto* definition : definitions) {
        if (!definition->restorable() || !definition->storableResource) continue;
        auto* resource = userData->resourcesHandler()->GetResource(definition->storableResource->id);
        if (resource && (withEmpty || resource->amount() > 0)) ids.push_back(resource->instanceId());
    }
    return ids;
}

// Lists each location once. It doesn't check restorable, so the caller has to filter first, as
// GetShowStoredObjectsAction does.
std::vector<int> ObjectHelper::GetRestorativeLocations(const Definitions& definitions, bool withEmpty) const {
    std::vector<int> places;
    for (auto* definition : definitions) {
        if (!definition->storableResource || std::ranges::count(places, definition->locationId)) continue;
        auto* resource = userData->resourcesHandler()->GetResource(definition->storableResource->id);
        if (resource && (withEmpty || resource->amount() > 0)) places.push_back(definition->locationId);
    }
    return places;
}

// Here, or where they belong.
Ref<IAction> ObjectHelper::GetShowStoredObjectsAction(Definitions definitions) {
    std::erase_if(definitions, [](auto* definition) { return !definition->restorable(); });
    // A copy, because the full list is needed again below if nothing is stored for the active
    // location.
    Definitions here = definitions;
    std::erase_if(here, [this](auto* definition) {
        return !userData->locationHandler()->IsActiveLocation(definition->locationId);
    });
    const auto stored = GetRestorativeResourceIds(here, false);
    if (!stored.empty()) return New<ShowStoredResourceWaresWindowAction>(userData, stored, false);
    return GetShowLocationsAction(GetRestorativeLocations(definitions, false));
}

// On a visit, the search for the player's own world is replaced by the one for helping there.
void FindObjectHelper::UpdateAction() {
    const std::vector<int> ids = GetObjectIds();
    action = isVisiting() ? GetVisitedWorldHelpAction(ids) : GetUserWorldHelpAction(ids);
}

// The order is the preference: an object already built makes the storage, the wares and the fenced
// ones irrelevant.
Ref<IAction> FindObjectHelper::GetUserWorldHelpAction(const std::vector<int>& ids) {
    if (auto found = GetShowBuiltObjectAction(ids)) return found;
    if (auto found = GetShowStorageAction(ids)) return found;
    if (auto found = GetShowWaresAction(ids)) return found;
    return GetShowDefaultObjectAction(ids);
}

// An object that the player has

FindObjectHelper::Objects FindObjectHelper::GetObjects(const std::vector<int>& ids) const {
    // FilterObjects is virtual, so a subclass can narrow the choice without touching the lookup.
    Objects found = userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy(ids));
    std::erase_if(found, [this](auto& object) { return !FilterObjects(object); });
    return found;
}

// Keeps objects whose location the handler returns; a null location turns into false.
bool FindObjectHelper::FilterObjects(ObjectModel* object) const {
    return userData->locationHandler()->GetUserLocation(object->locationId(), true);
}

// Positive means that object1 is better. Being on the active location outweighs any merits. Merits
// compare from left to right, so {1} beats {0, 9}, and a list that merely begins another is the
// smaller one.
int FindObjectHelper::PriorityFunction(ObjectModel* object1, ObjectModel* object2) const {
    auto* locations = userData->locationHandler();
    if (const int here =
            locations->IsActiveLocation(object1->locationId()) - locations->IsActiveLocation(object2->locationId()))
        return here;
    const auto merits1 = GetMerits(object1), merits2 = GetMerits(object2);
    return merits1 > merits2 ? 1 : merits1 < merits2 ? -1 : 0;
}

// Gives null for an empty list, so callers must check or pass at least one object.
ObjectModel* FindObjectHelper::SelectOptimalObject(const Objects& objects) const {
    const Vec2 avatar = userData->locationHandler()->GetAvatarPosition();
    ObjectModel* best = nullptr;
    for (auto& next : objects) {
        // The -1 makes the first object the best so far without comparing it. At equal priority
        // the distance to the avatar decides, and a comparison result of 0 lets the later object
        // win.
        const int preferred = best ? PriorityFunction(best, next) : -1;
        if (preferred < 0 || (preferred == 0 && PositionComparer::CompareByDistance(best, next.get(), avatar) < 1))
            best = next;
    }
    return best;
}

// With the priorities of this class, a best object elsewhere means that none is on the active
// location, so the locations of all candidates are offered.
Ref<IAction> FindObjectHelper::GetShowBuiltObjectAction(const std::vector<int>& ids) {
    const Objects candidates = GetObjects(ids);
    ObjectModel* best = SelectOptimalObject(candidates);
    if (!best) return {};
    return best->isOnActiveLocation() ? UpdateShowReadyObjectAction(best) : UpdateShowLocationPopupAction(candidates);
}

Ref<IAction> FindObjectHelper::UpdateShowLocationPopupAction(const Objects& objects) {
    std::vector<int> places;
    for (auto& object : objects) places.push_back(object->locationId());
    return GetShowLocationsAction(places);
}

// after is the action to run once the object is shown; null means none.
Ref<IAction> FindObjectHelper::GetShowOnMapAction(ObjectModel* object, bool showPointerArrow, IAction* after) const {
    return New<ShowObjectOnMapAction>(object, showPointerArrow, after);
}

// A pending object is just shown. For others, the action goes to exactly one of two places: behind
// the camera move if it has to wait, else beside it in CloseWindowsAnd. Passing it to both would
// run it twice.
Ref<IAction> FindObjectHelper::UpdateShowReadyObjectAction(ObjectModel* object) {
    if (object->IsPendingNow()) return CloseWindowsAnd(GetShowOnMapAction(object));
    Ref<IAction> show = GetShowObjectAction(object);
    // A menu around the object waits until the camera is there.
    const bool waits = As<ShowPanelAction>(show) || As<ShowBusyHintAction>(show) || As<ShowHintStockAction>(show);
    Ref<IAction> onMap = GetShowOnMapAction(object, GetShowPointerArrowFlag(show), waits ? show.get() : nullptr);
    return CloseWindowsAnd(onMap, waits ? Ref<IAction>() : show);
}

// No arrow when a window or a stock hint opens. A container is judged by its parts, so one window
// among them is enough to hide it.
bool FindObjectHelper::GetShowPointerArrowFlag(IAction* showAction) const {
    if (auto* all = As<ActionContainer>(showAction))
        return !all->Any([](IAction* one) { return As<ShowWindowAction>(one); });
    return !As<ShowWindowAction>(showAction) && !As<ShowHintStockAction>(showAction);
}

// An object that still offers a build window never gets to its main action.
Ref<IAction> FindObjectHelper::GetShowObjectAction(ObjectModel* object) {
    if (auto build = object->GetShowBuildWindowAction()) return build;
    return GetConstructedObjectAction(object);
}

// What would use it up at once is left to the player.
Ref<IAction> FindObjectHelper::GetConstructedObjectAction(ObjectModel* object) {
    // An empty result isn't a failure: the object is still shown on the map for the player to use.
    auto main = object->GetMainAction();
    if (As<ObjectUseAction>(main) || As<QueueFactoryTakeResultAction>(main) || As<GeneratorRecycleAction>(main))
        return {};
    return main;
}

// One that lies in the storage

Ref<IAction> FindObjectHelper::GetShowStorageAction(const std::vector<int>& ids) {
    // Works on the ids passed in and not on GetObjectIds, so a caller may search for a different
    // set.
    Definitions definitions;
    for (int id : ids)
        if (auto* definition = Library::Instance().GetObjectData(id)) definitions.push_back(definition);
    return GetShowStoredObjectsAction(definitions);
}

// One that can be built

Ref<IAction> FindObjectHelper::GetShowWaresAction(const std::vector<int>& ids) {
    auto* handler = userData->entityWaresHandler();
    if (!handler) return {};
    std::vector<Ref<ObjectWareModel>> wares;
    for (int id : ids) {
        auto* definition = Library::Instance().GetObjectData(id);
        // The evolution parents are passed along, so the list can hold wares whose objects aren't
        // among ids.
        auto* own = definition ? handler->GetObjectWares(id, definition->GetAffectWareEvolutionParentIds()) : nullptr;
        if (own) wares.insert(wares.end(), own->begin(), own->end());
    }
    // Wares for the wanted objects move to the front, and the stable partition keeps the order
    // within both groups.
    std::ranges::stable_partition(wares, [&](auto& ware) { return std::ranges::count(ids, ware->objectId()) > 0; });
    Wares here, elsewhere, social;
    std::vector<int> crops;
    for (auto& ware : wares) {
        if (!ware->isOffered() || !ware->isEnabledToBuild()) continue;
        // Social wares are sorted out before the level check, so one with too high a level still
        // lands here. GetShowSocialLocationWaresAction checks the level later.
        if (!ware->isCanBuildHere() && ware->isSocial()) social.push_back(ware);
        else if (!ware->isEnabledForLevel()) continue;
        else if (!ware->isCanBuildHere()) elsewhere.push_back(ware);
        else if (As<CropWareModel>(ware)) crops.push_back(ware->objectId());
        else here.push_back(ware);
    }
    // What can be built right here goes first, then crops, then other locations, then neighbours.
    // An empty answer from one group lets the next one try.
    if (auto found = GetShowThisLocationWaresAction(here)) return found;
    if (auto found = GetShowCropWaresAction(crops)) return found;
    if (auto found = GetShowOtherLocationWaresAction(elsewhere)) return found;
    return GetShowSocialLocationWaresAction(social);
}

Ref<IAction> FindObjectHelper::GetShowThisLocationWaresAction(const Wares& wares) {
    if (wares.empty()) return {};
    auto window = New<ShowWaresWindowAction>(userData);
    window->SetWares(wares);
    // A window that can't be executed counts as nothing found, so that the caller goes on to the
    // crops.
    return window->canExecute() ? Ref<IAction>(window.get()) : nullptr;
}

// A crop needs a plot and can't be placed like a building, so a separate helper takes over.
Ref<IAction> FindObjectHelper::GetShowCropWaresAction(const std::vector<int>& cropIds) {
    return cropIds.empty() ? Ref<IAction>() : Ref<IAction>(Ask(New<CropPlantHelper>(cropIds, Tags(), userData)));
}

Ref<IAction> FindObjectHelper::GetShowOtherLocationWaresAction(const Wares& wares) {
    std::vector<int> places;
    for (auto& ware : wares) places.push_back(ware->locationId());
    return GetShowLocationsAction(places);
}

// Only neighbours have a place for it.
Ref<IAction> FindObjectHelper::GetShowSocialLocationWaresAction(const Wares& wares) {
    std::vector<int> places;
    // The level check that GetShowWaresAction skipped for these wares.
    for (auto& ware : wares)
        if (ware->isEnabledForLevel()) places.push_back(ware->locationId());
    return GetShowFriendLocationsAction(places);
}

// One behind a fence: where the fewest other places must be opened first

Ref<IAction> FindObjectHelper::GetShowDefaultObjectAction(const std::vector<int>& ids) {
    // Needs the concrete LocationsHandler with a loaded location; without them the search ends
    // empty.
    auto* locations = As<LocationsHandler>(userData->locationHandler());
    if (!locations || !locations->GetLocationModel()) return {};
    DefaultObjectModel* best = nullptr;
    int fewest = 0;
    for (auto& object : locations->GetLocationModel()->objectsHandler->GetDefaultObjects()) {
        if (!std::ranges::count(ids, object->libraryId())) continue;
        const int unlocks = locations->CountMinUnlocks(object->areaId);
        // fewest means something only once best is set. With 3, 1 and 1 unlocks the second object
        // is kept, as a tie doesn't replace it.
        if (best && unlocks >= fewest) continue;
        best = object;
        fewest = unlocks;
    }
    // Points at a position on the map, and no window opens.
    return best ? CloseWindowsAnd(New<ShowPointOnMap>(userData, Point(best->GetPosition())).get()) : nullptr;
}

// Sowing

// What hasn't been thought of yet can't be sown, nor what comes with a later level.
Ref<IAction> GetLockedCropAction(const IUserData* userData, int crop) {
    // An empty result means that nothing blocks the crop, and also that its wares are unknown.
    auto* handler = userData->entityWaresHandler();
    auto* wares = handler ? handler->GetObjectWares(crop, {}) : nullptr;
    if (!wares) return {};
    // Research is checked before the level. One locked ware is enough to block the crop, even if
    // others aren't locked.
    const auto locked = std::ranges::find_if(*wares, [](auto& ware) { return ware->isLockedByResearch(); });
    if (locked != wares->end()) return New<CustomAction>([ware = *locked] { ware->ShowResearchWindow(); });
    const auto early = std::ranges::find_if(*wares, [](auto& ware) { return !ware->isEnabledForLevel(); });
    if (early == wares->end()) return {};
    // The level is turned into text now, while the message waits until the action is executed.
    return New<CustomAction>([ui = userData->uiModel(), level = std::to_string((*early)->level())] {
        ui->ShowErrorNotification(Translate("ui_level_required", {{"level", level}}));
    });
}

// The first crop that can be sown on the active location ends the search, whatever was collected
// before it.
void CropPlantHelper::UpdateAction() {
    action = nullptr;
    if (isVisiting()) return;
    Ref<IAction> locked;  // the way for what can't be sown yet, unless another crop will do
    std::vector<int> places;
    for (auto* crop : GetLibraryObjects()) {
        if (auto way = GetLockedCropAction(userData, crop->id)) {
            locked = way;
            continue;
        }
        if (userData->locationHandler()->IsActiveLocation(crop->locationId)) {
            action = GetActionForActiveLocation(crop->id);
            return;
        }
        places.push_back(crop->locationId);
    }
    // The way to unlock is used only if no sowable crop has a location to go to. Of several locked
    // crops, the last one counts.
    action = places.empty() && locked ? locked : GetShowLocationsAction(places);
}

// Assumes that the crop belongs to the active location and isn't locked; UpdateAction has checked
// both.
Ref<IAction> CropPlantHelper::GetActionForActiveLocation(int crop) {
    auto* locations = userData->locationHandler();
    const auto plots = locations->GetObjectsByType(ObjectType::TYPE_PLOT, true, false);
    if (plots.empty()) return GetBuyPlotAction();
    std::vector<Ref<ObjectModel>> empty, planted;
    // Plots that aren't on the active location land in neither list.
    for (auto& plot : plots)
        if (auto* one = As<PlotModel>(plot); one && one->isOnActiveLocation())
            (one->isPlanted() ? planted : empty).push_back(plot);
    // Planted plots are considered only when there is no empty one.
    ObjectModel* best = SelectOptimalObject(empty.empty() ? planted : empty, locations->GetAvatarPosition());
    if (!best) return {};
    auto main = best->GetMainAction();
    // Sowing help for the crop is enabled first, then the map moves to the plot, whose main action
    // follows as the after step.
    return CloseWindowsAnd(New<CropEnableHelperAction>(userData, crop).get(),
                           New<ShowObjectOnMapAction>(best, true, main.get()).get());
}

// Offers the kinds of plot that belong to the active location, or gives null if that window can't
// be executed.
Ref<IAction> CropPlantHelper::GetBuyPlotAction() const {
    std::vector<int> ids;
    for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_PLOT}))
        if (userData->locationHandler()->IsActiveLocation(definition->locationId)) ids.push_back(definition->id);
    auto wares = New<ShowObjectWaresWindowAction>(userData, ids);
    return wares->canExecute() ? CloseWindowsAnd(wares.get()) : nullptr;
}

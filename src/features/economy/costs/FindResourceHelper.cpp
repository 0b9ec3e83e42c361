/*
 * Finds the action that leads the player to where a resource can be got or spent, and gives back
 * an empty action when there is no such way. GetProductionAction and GetSpendAction try narrower
 * searches in a fixed order and take the first that yields an action, so the order of those calls
 * is the priority. The searches for producers and random givers read indexes from resource ids to
 * objects, which the Add, Remove, OnLevelChange and UpdateProductions methods have to keep
 * current. Where several objects qualify, a sort key picks one, and where the way lies in another
 * location, GetTravelAction offers the locations together with a search to run again.
 */
#include "features/economy/costs/FindResourceHelper.h"
#include "app/base/IUserData.h"
#include "data/economy/BoosterCategories.h"
#include "data/economy/Plans.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Wares.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/objects/Generators.h"
#include "features/economy/costs/SpendUnits.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/objects/stocks/StockModel.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderboardModel.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/production/ProductionActions.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "features/social/visit/VisitActions.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/Hints.h"
#include "world/actions/LocationActions.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/IProduction.h"
#include "world/objects/ObjectStrategies.h"

namespace {
class AllObjects : public FilteringStrategy<ObjectModel> {
protected:
    bool Fits(ObjectModel*) const override { return true; }
};

std::vector<int> IdsOf(const FindResourceHelper::Resources& resources) {
    std::vector<int> ids;
    for (auto& resource : resources) ids.push_back(resource->instanceId());
    return ids;
}

// Compares by value and stops at the first id of a that also occurs in b; if either list is empty
// the answer is false.
bool Share(const std::vector<int>& a, const std::vector<int>& b) {
    return std::ranges::any_of(a, [&](int id) { return std::ranges::count(b, id) > 0; });
}

// The one with the least key; of those about as good the last.
template<class List, class Key>
auto Best(const List& all, Key key) {
    // The list must not be empty, as its first element is dereferenced at once; callers return
    // before this when they have no candidates. With keys 3, 1, 1 the third element wins, because
    // an equal key also replaces the current best. The result is a bare pointer into the list, so
    // it has to be used while the list or another owner keeps the element alive.
    auto* best = all.front().get();
    for (auto& next : all)
        if (!(key(best) < key(next.get()))) best = next.get();
    return best;
}

// Rounding to whole units makes near equal distances tie: 3.6 and 4.4 both count as 4, and the
// choice then falls to list order.
int Distance(IUserData* userData, ObjectModel* object) {
    return static_cast<int>(
        std::nearbyint((object->GetPosition() - userData->locationHandler()->GetAvatarPosition()).length()));
}

// While none of its recipes is known, an idea leads to it.
Ref<IAction> GetRecipeResearchAction(const IUserData* userData, int resource) {
    // Zero stands for "no recipe found". Where several plans give the resource, the last one
    // walked decides which research is shown.
    int wanted = 0;
    for (auto& [id, plan] : Library::Instance().plans) {
        if (plan->reward.resourceId != resource) continue;
        auto* research = FindResearch(userData, plan->requiredResearchId);
        // One recipe with its research completed, or with no research entry at all, means the
        // resource can already be made, so the whole search ends instead of moving on to the next
        // plan.
        if (!research || research->completed) return nullptr;
        wanted = plan->requiredResearchId;
    }
    return wanted ? New<CustomAction>([=] { ShowResearchWindow(userData, wanted); }) : Ref<CustomAction>();
}

template<class T>
void AddOnce(std::vector<T>& list, T value) {
    // Keeps the order of first appearance, which a set would lose; the linear search suits the
    // short lists built here.
    if (!std::ranges::count(list, value)) list.push_back(value);
}
}  // namespace

FindResourceHelper::Objects FindResourceHelper::GetObjects() const {
    return userData->locationHandler()->GetObjectsByStrategy(AllObjects());
}

FindResourceHelper::Objects FindResourceHelper::GetObjectsOnMap(const Definitions& definitions) const {
    Objects found = GetObjects();
    // An object stays only if it is in the active location and its library id matches a
    // definition. With no definitions none_of is true for each object, so the result is empty
    // rather than everything.
    std::erase_if(found, [&](auto& object) {
        return !userData->locationHandler()->IsActiveLocation(object->locationId()) ||
               std::ranges::none_of(definitions,
                                    [&](auto* definition) { return definition->id == object->libraryId(); });
    });
    return found;
}

// An object that is being placed, or goes to a friend, leads nowhere.
FindResourceHelper::Objects FindResourceHelper::Placed(Objects objects) const {
    // The indexes can still hold objects that the location handler doesn't list, so its current
    // list decides which of them count.
    const Objects own = GetObjects();  // on all places
    std::erase_if(objects, [&own](auto& object) { return !std::ranges::count(own, object); });
    return objects;
}

FindResourceHelper::Definitions FindResourceHelper::GetProductionLibObjects(GameResource* resource) const {
    // Works on a copy, so the library's own list keeps its definitions for other locations.
    // GetOtherLocationsAction and GetLockedAreaAction need those and therefore read the static
    // model directly instead of calling this.
    Definitions here = resource->staticModel->GetProductionLibObjects();
    std::erase_if(here, [this](auto* definition) {
        return !userData->locationHandler()->IsActiveLocation(definition->locationId);
    });
    return here;
}

Ref<IAction> FindResourceHelper::CloseWindowsAnd(Ref<IAction> action) const {
    return New<LeaveWindowsAction>(userData->uiModel(), std::vector<Ref<IAction>>{action});
}

// An empty after is passed on as a null pointer, which is how GetBuildProductionAction asks for an
// object that is already constructed to be shown with no follow-up.
Ref<IAction> FindResourceHelper::GetShowOnMapAction(ObjectModel* object, Ref<IAction> after) const {
    return CloseWindowsAnd(New<ShowObjectOnMapAction>(object, true, after.get()));
}

Ref<IAction> FindResourceHelper::GetTravelAction(std::vector<int> locationIds,
                                                 std::function<Ref<IAction>()> search) const {
    // Drops what can't be a destination: the id 0, the location the player is already in, and
    // locations not unlocked yet. With ids 0, 2, 3, 4, where 2 is active and 4 is locked, only 3
    // is offered.
    std::erase_if(locationIds, [this](int id) {
        return id == 0 || userData->locationHandler()->IsActiveLocation(id) ||
               !userData->locationHandler()->IsLocationUnlocked(id);
    });
    // The search is stored rather than run now, because its outcome depends on which location is
    // active. It may find nothing when it does run, hence the test before Execute.
    auto popup = New<ShowUserLocationPopupAction>(locationIds, userData, [search = std::move(search)] {
        if (auto action = search()) action->Execute();
    });
    return popup->canExecute() ? Ref<IAction>(popup.get()) : nullptr;
}

// Who gives what

void FindResourceHelper::AddProduction(ObjectModel* object) {
    // Objects that aren't producers are ignored, so callers may pass any kind. This also gets
    // called again for objects already known, from OnLevelChange and UpdateProductions, which is
    // why the level list is checked for duplicates before the append.
    auto* production = As<IProduction>(object);
    if (!production) return;
    productions.Add(object, production->GetProductionResourceIds());
    if (!production->needRefreshOnLevelChange()) return;
    auto& listed = productionDependingUserLevel;
    if (std::find(listed.begin(), listed.end(), object) == listed.end()) listed.emplace_back(object);
}

void FindResourceHelper::RemoveProduction(ObjectModel* object) {
    productions.Remove(object);
    // Entries that have become null are swept out along with the removed object.
    std::erase_if(productionDependingUserLevel, [object](ObjectModel* one) { return !one || one == object; });
}

void FindResourceHelper::AddUseRandomProduction(ObjectModel* object) {
    // Indexes the object under the resource id of each of its random choices, so that
    // GetRandomProductionAction can look it up by any one of them.
    std::vector<int> ids;
    for (auto& choice : object->useRandom()) ids.push_back(choice->resourceId);
    useRandomProductions.Add(object, ids);
}

void FindResourceHelper::RemoveUseRandomProduction(ObjectModel* object) { useRandomProductions.Remove(object); }

void FindResourceHelper::OnLevelChange() {
    // Walks a copy because AddProduction works on the same vector, and an append during a loop
    // over it would invalidate the iterators. Entries may be null, so each is tested before use.
    for (ObjectModel* object : std::vector(productionDependingUserLevel))
        if (object) AddProduction(object);
}

void FindResourceHelper::UpdateProductions(const std::vector<int>& libraryObjectIds) {
    auto* locations = userData->locationHandler();
    // Without a location handler or an active location there are no objects to look up, and the
    // call does nothing.
    if (libraryObjectIds.empty() || !locations || !locations->GetActiveLocationModel()) return;
    for (auto& object : locations->GetObjectsByStrategy(ObjectStaticIdsStrategy(libraryObjectIds)))
        AddProduction(object);
}

// Where it comes from

Ref<IAction> FindResourceHelper::GetProductionAction(GameResource* resource) {
    const int id = resource->instanceId();
    // The search can call itself: GetBuildProductionAction may ask how to get the stored form of a
    // producer. The ids now being searched form a stack, and meeting one again ends that branch.
    // If 5 is made by an object stored as 7, and 7 in turn leads back to 5, the stack is 5, 7 and
    // the inner search for 5 returns empty.
    if (std::ranges::count(searched, id)) return nullptr;
    searched.push_back(id);
    // From here on the order is the priority, and each step runs only if the ones before it found
    // nothing. Every path must reach the pop_back below, so don't return early: an id left on the
    // stack would make all later searches for that resource come back empty.
    Ref<IAction> found = GetShopAction(resource);
    if (!found) found = GetShowBoosterWindowAction({resource});
    auto* resources = userData->resourcesHandler();
    if (!found && (resources->IsSocial(resource) || resources->IsSocialReward(resource)))
        found = GetShowFriendPanelAction();
    // Only the step through existing producers depends on alive(); the later steps are tried
    // either way.
    if (!found && resource->alive()) found = GetProducerAction({resource});
    const Definitions definitions = GetProductionLibObjects(resource);
    if (!found) found = GetCropPlantAction(definitions);
    if (!found) found = GetRecipeResearchAction(userData, id);
    if (!found) found = GetBuildProductionAction(definitions);
    if (!found) found = GetRandomProductionAction(resource);
    if (!found) found = GetShowResourceWaresAction(resource);
    if (!found) found = GetOtherLocationsAction(resource);
    if (!found) found = GetVipLevelAction(resource);
    if (!found) found = GetLockedAreaAction(resource);
    // Once the outermost search is done the stack is back to empty, so a search stored in a travel
    // action starts afresh when it runs.
    searched.pop_back();
    return found;
}

Ref<IAction> FindResourceHelper::GetMultiProductionAction(const Resources& resources) {
    // Unlike the search for one resource, this tries only existing producers and then objects to
    // build, and it drops resources that aren't alive from both. Definitions shared by several
    // resources are taken once.
    Resources offered = resources;
    std::erase_if(offered, [](auto& resource) { return !resource->alive(); });
    if (auto found = GetProducerAction(offered)) return found;
    Definitions definitions;
    for (auto& resource : offered)
        for (auto* definition : GetProductionLibObjects(resource)) AddOnce(definitions, definition);
    return GetBuildProductionAction(definitions);
}

Ref<IAction> FindResourceHelper::GetShopAction(GameResource* resource) {
    auto* resources = userData->resourcesHandler();
    return resources->IsPremium(resource) || resources->IsCoin(resource)
               ? Ref<IAction>(New<ShowShopWindowAction>(userData).get())
               : nullptr;
}

// Boosters contribute their type and their id, while energy contributes only the energetic type,
// as it is a reason to show those boosters and not a booster itself. Other resources are skipped,
// and if nothing is left there is no window to open.
Ref<IAction> FindResourceHelper::GetShowBoosterWindowAction(const Resources& resources) {
    std::vector<std::string> types;
    std::vector<int> ids;
    for (auto& resource : resources) {
        if (resource->category() == ResourceCategory::BOOSTER) {
            AddOnce(types, resource->type());
            ids.push_back(resource->instanceId());
        } else if (userData->resourcesHandler()->IsEnergy(resource)) {
            AddOnce(types, std::string(BoosterTypes::ENERGETIC));
        }
    }
    if (types.empty()) return nullptr;
    return New<BoosterShowWindowAction>(nullptr, userData, types, ids);
}

Ref<IAction> FindResourceHelper::GetShowFriendPanelAction() { return New<ShowFriendPanelAction>(userData); }

Ref<IAction> FindResourceHelper::GetProducerAction(const Resources& resources) {
    const std::vector<int> ids = IdsOf(resources);
    auto* locations = userData->locationHandler();
    std::vector<GameResource*> wanted;
    for (auto& resource : resources) wanted.push_back(resource);
    // AddProduction indexes only objects that cast to IProduction, and the unchecked casts below
    // rely on that.
    Objects producers = Placed(productions.Get(ids));
    // What made it for an event only doesn't any more.
    std::erase_if(producers, [&](auto& object) { return !As<IProduction>(object)->GetProductionAction(wanted); });
    if (producers.empty()) return nullptr;
    // False sorts before true, so a condition with "!" is a preference for it. The active location
    // comes first, then finished buildings, then those with the fewest buildups left. Among
    // finished ones here, a full one holding the wanted resource beats one busy making it, and
    // that beats an idle one, whatever the distance. One that is full of something else comes
    // after the idle one, since its slot in the key for isFull() is true.
    auto* best = Best(producers, [&](ObjectModel* object) {
        const bool built = object->isConstructed(),
                   filled = built && Share(As<IProduction>(object)->FilledWithResourceIds(), ids);
        return std::tuple(!locations->IsActiveLocation(object->locationId()), !built,
                          built ? 0 : object->CountBuildupsToConstruct(), !(filled && object->isFull()),
                          !(filled && object->isBusy()), object->isFull(), object->isBusy(),
                          Distance(userData, object));
    });
    if (locations->IsActiveLocation(best->locationId())) {
        // The production action is fetched now and run later, after the current hint has been
        // removed, so the old hint doesn't stay up over the new lead.
        return New<CustomAction>([way = As<IProduction>(best)->GetProductionAction(wanted)] {
            HintController::Instance()->RemoveHint(true);
            way->Execute();
        });
    }
    // The active location leads the key, so if the best producer is elsewhere, all the others are
    // too and each of their locations is worth offering.
    std::vector<int> places;
    for (auto& producer : producers) AddOnce(places, producer->locationId());
    // The captured self keeps this helper alive until the popup runs the search, and the resources
    // are copied for the same reason. A single resource gets the full search again, several get
    // the combined one.
    return GetTravelAction(places, [this, self = Ref(this), resources] {
        return resources.size() == 1 ? GetProductionAction(resources.front()) : GetMultiProductionAction(resources);
    });
}

Ref<IAction> FindResourceHelper::GetCropPlantAction(const Definitions& definitions) {
    // Only crop definitions are used, so for a resource that no crop yields this step passes and
    // the next one is tried.
    std::vector<int> crops;
    for (auto* definition : definitions)
        if (definition->type() == ObjectType::TYPE_CROP) crops.push_back(definition->id);
    if (crops.empty()) return nullptr;
    // The helper is kept in a member so that it outlives this call; the next call replaces it.
    // UpdateAction has to come before GetAction, which hands out the action it prepared.
    cropHelper = New<CropPlantHelper>(crops, Tags(), userData);
    cropHelper->UpdateAction();
    return cropHelper->GetAction();
}

Ref<IAction> FindResourceHelper::GetBuildProductionAction(const Definitions& definitions) {
    if (definitions.empty()) return nullptr;
    // An object already on the map comes before obtaining a new one. The list is sorted by
    // distance, so its front is the nearest, and if that one isn't constructed its build window
    // follows.
    if (const Objects placed = FindObjectsOnMap(definitions); !placed.empty()) {
        ObjectModel* nearest = placed.front();
        return GetShowOnMapAction(nearest, nearest->isConstructed()
                                               ? Ref<IAction>()
                                               : Ref<IAction>(nearest->GetShowBuildWindowAction().get()));
    }
    Resources stored;
    GameResource* firstStorable = nullptr;
    std::vector<int> ids;
    for (auto* definition : definitions) {
        ids.push_back(definition->id);
        auto* resource =
            definition->storableResource
                ? As<StoredObjectResource>(userData->resourcesHandler()->GetResource(definition->storableResource->id))
                : nullptr;
        // Remembers the first stored form even when it isn't restorable. If neither stored objects
        // nor wares help, the search goes on for how to get that resource, with the stack in
        // GetProductionAction guarding against a circle.
        if (!firstStorable) firstStorable = resource;
        if (resource && resource->restorable()) stored.push_back(resource);
    }
    if (auto found = GetShowStoredResourceWaresAction(stored)) return found;
    if (auto wares = New<ShowObjectWaresWindowAction>(userData, ids); wares->canExecute()) return wares;
    return firstStorable ? GetProductionAction(firstStorable) : nullptr;
}

// Serves any resources shown in that window: GetBuildProductionAction passes stored objects, and
// GetSpendAction passes loot boxes as well.
Ref<IAction> FindResourceHelper::GetShowStoredResourceWaresAction(const Resources& resources) {
    if (resources.empty()) return nullptr;
    auto wares = New<ShowStoredResourceWaresWindowAction>(userData, IdsOf(resources));
    return wares->canExecute() ? Ref<IAction>(wares.get()) : nullptr;
}

Ref<IAction> FindResourceHelper::GetRandomProductionAction(GameResource* resource) {
    auto* locations = userData->locationHandler();
    const Objects givers = Placed(useRandomProductions.Get({resource->instanceId()}));
    if (givers.empty()) return nullptr;
    // Prefers, in this order, the active location, constructed objects, those not under
    // construction, full ones and near ones. A full giver 30 away therefore beats one that isn't
    // full 5 away, if they are alike in the rest.
    auto* best = Best(givers, [&](ObjectModel* object) {
        return std::tuple(!locations->IsActiveLocation(object->locationId()), !object->isConstructed(),
                          object->isUnderConstruction(), !object->isFull(), Distance(userData, object));
    });
    if (locations->IsActiveLocation(best->locationId()))
        return CloseWindowsAnd(best->GetRandomProductionObjectAction());
    std::vector<int> places;
    for (auto& giver : givers) AddOnce(places, giver->locationId());
    // Holds its own reference to the resource as well as to this helper, since the raw pointer
    // passed in may not last until the popup calls back.
    return GetTravelAction(places,
                           [this, self = Ref(this), kept = Ref(resource)] { return GetRandomProductionAction(kept); });
}

Ref<IAction> FindResourceHelper::GetShowResourceWaresAction(GameResource* resource) {
    auto wares = New<ShowResourceWaresWindowAction>(userData, resource);
    return wares->canExecute() ? Ref<IAction>(wares.get()) : nullptr;
}

Ref<IAction> FindResourceHelper::GetOtherLocationsAction(GameResource* resource) {
    std::vector<int> places;
    Ref<IAction> locked;  // the way for what can't be had yet, unless something else gives it
    const Objects own = GetObjects();
    for (auto* definition : resource->staticModel->GetProductionLibObjects()) {
        // The locked crop check applies only to definitions with no object standing anywhere. The
        // others, and those for which the check gives no action, put their location on the list.
        const bool stands = std::ranges::count(own, definition->id, &ObjectModel::libraryId);
        if (auto way = stands ? nullptr : GetLockedCropAction(userData, definition->id)) locked = way;
        else AddOnce(places, definition->locationId);
    }
    auto travel =
        GetTravelAction(places, [this, self = Ref(this), kept = Ref(resource)] { return GetProductionAction(kept); });
    // Travelling wins over the locked way, which is used only when no location can be offered.
    return travel ? travel : locked;
}

Ref<IAction> FindResourceHelper::GetVipLevelAction(GameResource* resource) {
    const auto index =
        userData->resourcesHandler()->vipLevelHandler->GetVipLevelIndexByRewardId(resource->instanceId());
    if (!index) return nullptr;
    return New<ShowVipLevelHelperWindowAction>(userData, index);
}

// What makes it stands behind a fence, or in a place that is still closed.
Ref<IAction> FindResourceHelper::GetLockedAreaAction(GameResource* resource) {
    auto* locations = userData->locationHandler();
    const auto& definitions = resource->staticModel->GetProductionLibObjects();
    if (definitions.empty()) return nullptr;
    // The first definition alone decides between the two cases. If it belongs elsewhere, the popup
    // gets all locations unfiltered, including closed ones, which GetTravelAction would have
    // dropped; showing those is the point of this last step.
    if (!locations->IsActiveLocation(definitions.front()->locationId)) {
        std::vector<int> places;
        for (auto* definition : definitions) AddOnce(places, definition->locationId);
        auto popup = New<ShowUserLocationPopupAction>(places, userData);
        return popup->canExecute() ? Ref<IAction>(popup.get()) : nullptr;
    }
    if (!locations->areasHandler()) return nullptr;
    for (auto& [id, area] : Library::Instance().areas) {
        // Leaves only the areas of the active location that the player hasn't unlocked.
        if (!locations->IsActiveLocation(area->locationId) || locations->areasHandler()->IsAreaUnlocked(id)) continue;
        const int wanted = definitions.front()->id;
        // The object may be known to the area in either of two ways, so the area is skipped only
        // if both checks miss it.
        if (!area->ContainsObjectById(wanted) &&
            !std::ranges::count(area->defaultObjects, wanted, [](auto& object) { return object->objectId; }))
            continue;
        // An area without an arrow point is passed over and the next one is tried.
        if (auto point = UserAreaModel::GetHelperArrowPoint(*area, *locations))
            return CloseWindowsAnd(New<ShowPointOnMap>(userData, *point));
    }
    return nullptr;
}

Ref<IAction> FindResourceHelper::GetProductShowNearestObjectOnMapAction(GameResource* resource, Vec2 targetPosition) {
    const Objects placed = GetObjectsOnMap(GetProductionLibObjects(resource));
    if (placed.empty()) return nullptr;
    // Orders by rounded distance to the target position first; the distance to the avatar only
    // settles ties.
    return New<ShowObjectOnMapAction>(Best(placed, [&](ObjectModel* object) {
        return std::pair(std::nearbyint((object->GetPosition() - targetPosition).length()), Distance(userData, object));
    }));
}

FindResourceHelper::Objects FindResourceHelper::GetStockObjectsOnMap(GameResource* resource, Vec2 targetPosition) {
    std::vector<int> stocks;
    for (auto* definition : GetProductionLibObjects(resource))
        if (definition->type() == ObjectType::TYPE_STOCK) stocks.push_back(definition->id);
    // The nearest-object search is called on the concrete LocationsHandler, so any other handler
    // gives an empty list.
    auto* locations = As<LocationsHandler>(userData->locationHandler());
    return locations ? locations->FindNearestObjectsOnMap(stocks, targetPosition) : Objects();
}

Ref<IAction> FindResourceHelper::GetUnreadyCollectionAction(GameResource* resource) {
    // Takes the first collection that yields the resource without asking CanExchange;
    // GetReadyCollectionAction does ask, and goes on until one agrees.
    const auto collections = userData->collectionsHandler()->GetCollectionsWithResult(resource->instanceId());
    return collections.empty()
               ? nullptr
               : ShowCollectionWindowAction::OverAllWindows(userData, collections.front()->instanceId());
}

Ref<IAction> FindResourceHelper::GetReadyCollectionAction(GameResource* resource) {
    for (auto& collection : userData->collectionsHandler()->GetCollectionsWithResult(resource->instanceId()))
        if (collection->CanExchange())
            return ShowCollectionWindowAction::OverAllWindows(userData, collection->instanceId());
    return nullptr;
}

Ref<IAction> FindResourceHelper::GetShowStorageWindowAction(const Resources& resources) {
    // One resource in stock is enough. An empty list also ends here, as none_of is true for it.
    if (std::ranges::none_of(resources, [](auto& resource) { return resource->amount() > 0; })) return nullptr;
    return New<ShowStorageResourceSellWindowAction>(userData);
}

FindResourceHelper::Objects FindResourceHelper::FindObjectsOnMap(const Definitions& definitions) const {
    Objects found = GetObjectsOnMap(definitions);
    // The sort is stable, so objects at the same rounded distance keep the handler's order and the
    // first of them leads.
    std::ranges::stable_sort(found, {}, [this](auto& object) { return Distance(userData, object); });
    return found;
}

// Where it goes

std::vector<Ref<SpendUnit>> FindResourceHelper::GetPlanSpendUnits(GameResource* resource) const {
    // Collects the units of all three kinds of production building without choosing among them;
    // the amount of 0 means no particular quantity is asked for.
    std::vector<Ref<SpendUnit>> units;
    for (const char* type : {ObjectType::TYPE_FARM, ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY})
        for (auto& object : userData->locationHandler()->GetObjectsByType(type, false, false))
            for (auto& unit : GetSpendUnits(object, resource->instanceId(), 0)) units.push_back(unit);
    return units;
}

Ref<IAction> FindResourceHelper::GetSpendAction(const Resources& resources, int amount) {
    // Picks out the resources of one class. The argument is a null pointer that is never read and
    // serves only to let the compiler deduce T.
    auto of = [&]<class T>(T*) {
        Resources kind;
        for (auto& resource : resources)
            if (As<T>(resource)) kind.push_back(resource);
        return kind;
    };
    if (auto found = GetShowFertilizableTargetHelperAction(of(static_cast<FertilizerResource*>(nullptr)))) return found;
    if (auto found = GetShowStoredResourceWaresAction(of(static_cast<StoredObjectResource*>(nullptr)))) return found;
    if (auto found = GetShowStoredResourceWaresAction(of(static_cast<LootBoxResource*>(nullptr)))) return found;
    if (auto found = GetFindStockAction(resources)) return found;
    if (auto found = GetFindGeneratorAction(resources)) return found;
    Resources boosters = resources;
    // GetShowBoosterWindowAction also answers for energy, so only real boosters are passed on.
    // Without this filter, asking how to spend energy would open the window for getting more of
    // it.
    std::erase_if(boosters, [](auto& resource) { return resource->category() != ResourceCategory::BOOSTER; });
    if (auto found = GetShowBoosterWindowAction(boosters)) return found;
    auto* handler = userData->resourcesHandler();
    // The friend panel is right only if all the resources are social ones. The test for empty is
    // needed because all_of is true for an empty list.
    if (!resources.empty() && std::ranges::all_of(resources, [&](auto& resource) {
            return handler->IsSocial(resource) || handler->IsSocialEnergy(resource);
        }))
        return GetShowFriendPanelAction();
    // Wares are asked twice. This first pass covers only coins and the ids named in the config,
    // for which wares come before orders and objects; the second pass below takes any resource.
    if (auto found = GetSpendInWaresAction(resources, true)) return found;
    if (auto found = GetSpendInOrderboardAction(resources)) return found;
    if (auto found = GetSpendInObjectsAction(resources, amount, SpendObjectTypes::COMMON)) return found;
    if (auto found = GetSpendInWaresAction(resources, false)) return found;
    return GetShowMarketSaleWindowAction(resources);
}

Ref<IAction> FindResourceHelper::GetSpendInOrderboardAction(const Resources& resources) {
    const std::vector<int> ids = IdsOf(resources);
    auto asksForThem = [&](auto& order) {
        // An order counts if it is active and at least one of its costs is among the resources.
        return order->isActiveState() && std::ranges::any_of(order->costs(), [&](auto& cost) {
                   return std::ranges::count(ids, cost->resourceId()) > 0;
               });
    };
    for (const char* type : {ObjectType::TYPE_ORDERBOARD, ObjectType::TYPE_PHASE_ORDERBOARD})
        for (auto& object : userData->locationHandler()->GetObjectsByType(type, true, false)) {
            auto* board = As<BaseOrderboardModel>(object);
            if (!board || std::ranges::none_of(board->orderController()->orders(), asksForThem)) continue;
            // Takes a reference to the board and a copy of the resources, because the popup branch
            // runs this after the method has returned.
            auto lead = [board = Ref(board), resources] {
                return board->GetSpendAction({resources.begin(), resources.end()});
            };
            // The first board with a fitting order decides: whatever it returns here is the
            // answer, and no further board is tried.
            if (board->isOnActiveLocation()) return lead();
            if (board->type() == ObjectType::TYPE_ORDERBOARD)
                return New<ShowQuickAccessButtonAction>(userData, ObjectType::TYPE_ORDERBOARD);
            return board->GetShowLocationPopupAction([lead] { lead()->Execute(); });  // the overview lists no others
        }
    return nullptr;
}

Ref<IAction> FindResourceHelper::GetShowMarketSaleWindowAction(const Resources& resources) {
    const auto goods =
        std::ranges::find_if(resources, [](auto& resource) { return resource->amount() >= 1 && resource->sellable(); });
    const Objects stalls = userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_MARKET_SALE, true, false);
    // Needs both something in stock that may be sold and a stall to sell it at.
    if (goods == resources.end() || stalls.empty()) return nullptr;
    auto* nearest =
        As<MarketSaleObjectModel>(Best(stalls, [this](ObjectModel* stall) { return Distance(userData, stall); }));
    return CloseWindowsAnd(nearest->GetPointToResourceByIdAction(*goods));
}

Ref<IAction> FindResourceHelper::GetShowFertilizableTargetHelperAction(const Resources& resources) {
    if (resources.empty()) return nullptr;
    // Only the first resource is looked at, so further fertilizers in the list have no influence.
    const int fertilizer = resources.front()->instanceId();
    Objects targets = userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_GENERATOR, true, true);
    for (auto& bed : userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_PLOT, true, true))
        targets.push_back(bed);
    // Moves targets that aren't full to the front. The partition is stable, so within each half
    // generators stay ahead of plots.
    std::ranges::stable_partition(targets, [](auto& target) { return !target->isFull(); });
    auto sowAnything = [this] {
        const auto crops = Library::Instance().GetObjectsByTypes({ObjectType::TYPE_CROP});
        return GetCropPlantAction({crops.begin(), crops.end()});
    };
    const bool forCrops = As<FertilizerResource>(resources.front())->fertilizerGroupId() == "crop";
    // A planted bed that is already full doesn't count as growing. With one full bed and one empty
    // bed this is true, and the empty bed may then lead to sowing.
    const bool nothingGrows = std::ranges::none_of(targets, [](auto& target) {
        auto* bed = As<PlotModel>(target);
        return bed && bed->isPlanted() && !bed->isFull();
    });
    for (auto& target : targets) {
        if (auto* growing = As<FertilizableObjectModel>(target); growing && growing->CanUseFertilize(fertilizer))
            return CloseWindowsAnd(New<ShowObjectOnMapAction>(target, false, growing->GetMainAction().get()));
        // With a crop fertilizer and nothing growing to use it on, a bed that isn't full becomes
        // the reason to sow. Targets earlier in the list that accept the fertilizer have already
        // won by then.
        if (forCrops && nothingGrows && As<PlotModel>(target) && !target->isFull()) return sowAnything();
    }
    std::vector<int> kinds;
    for (auto& [id, definition] : Library::Instance().objects) {
        auto* one = As<GeneratorObjectData>(definition);
        if (!one || !one->CanUseFertilizer(fertilizer)) continue;
        // If the first fitting definition in the library is a crop, sowing is the answer. Once
        // another kind has been collected, later crops are merely added to the list for the wares
        // window.
        if (kinds.empty() && one->type() == ObjectType::TYPE_CROP) return sowAnything();
        kinds.push_back(id);
    }
    auto wares = New<ShowObjectWaresWindowAction>(userData, kinds);
    return wares->canExecute() ? Ref<IAction>(wares.get()) : nullptr;
}

Ref<IAction> FindResourceHelper::GetFindStockAction(const Resources& resources) {
    const std::vector<int> ids = IdsOf(resources);
    // A negative delta means the stock takes the resource: a cost of -3 counts as spending, one of
    // +3 doesn't.
    auto spendsThem = [&](auto& cost) { return cost->delta() < 0 && std::ranges::count(ids, cost->resourceId()) > 0; };
    Objects stocks = userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_STOCK, false, true);
    std::erase_if(stocks, [&](auto& object) {
        return !As<StockModel>(object) ||
               std::ranges::none_of(As<StockModel>(object)->extractStockCostsModels(), spendsThem);
    });
    if (stocks.empty()) return nullptr;
    return GetShowOnMapAction(Best(stocks, [this](ObjectModel* stock) { return Distance(userData, stock); }));
}

Ref<IAction> FindResourceHelper::GetFindGeneratorAction(const Resources& resources) {
    const std::vector<int> ids = IdsOf(resources);
    auto starts = [&](AbstractObjectData* definition) {
        auto* generator = As<GeneratorObjectData>(definition);
        // The type check is needed besides the cast, because crops are GeneratorObjectData too and
        // would otherwise be taken for generators.
        return generator && definition->type() == ObjectType::TYPE_GENERATOR &&
               std::ranges::any_of(generator->startCosts(),
                                   [&](auto& cost) { return std::ranges::count(ids, cost.resourceId) > 0; });
    };
    Definitions definitions;
    for (auto& [id, definition] : Library::Instance().objects)
        if (starts(definition)) definitions.push_back(definition);
    if (definitions.empty()) return nullptr;
    const Objects placed = GetObjectsOnMap(definitions);
    if (!placed.empty())
        return GetShowOnMapAction(Best(placed, [this](ObjectModel* object) {
            // Idle comes before near: an idle generator 40 away beats a busy one 3 away. Among
            // idle ones, those that aren't full come first.
            return std::tuple(object->isBusy(), object->isFull(), Distance(userData, object));
        }));
    std::vector<int> objectIds;
    for (auto* definition : definitions) objectIds.push_back(definition->id);
    auto wares = New<ShowObjectWaresWindowAction>(userData, objectIds);
    return wares->canExecute() ? Ref<IAction>(wares.get()) : nullptr;
}

Ref<IAction> FindResourceHelper::GetSpendInWaresAction(const Resources& resources, bool checkIsCoin) {
    const auto& config = Library::Instance().config->questHelperConfig;
    std::vector<GameResource*> wanted;
    // With checkIsCoin set, a resource passes if it is a coin or its id is in the config's list; a
    // missing config leaves only coins. Without it, all resources pass.
    for (auto& resource : resources)
        if (!checkIsCoin || userData->resourcesHandler()->IsCoin(resource) ||
            (config && std::ranges::count(config->check_ware_spend_resource_ids, resource->instanceId())))
            wanted.push_back(resource);
    if (wanted.empty() || !userData->entityWaresHandler()) return nullptr;
    auto all = userData->entityWaresHandler()->GetSpendWares(wanted), here = all;
    std::erase_if(here, [](auto& ware) { return !ware->isCanBuildHere(); });
    // Wares that can be built here settle the matter: if their window can't open, the result is
    // empty and no other location is offered.
    if (!here.empty()) {
        auto wares = New<ShowWaresWindowAction>(userData);
        wares->SetWares(here);
        return wares->canExecute() ? Ref<IAction>(wares.get()) : nullptr;
    }
    std::vector<int> places;
    for (auto& ware : all) AddOnce(places, ware->locationId());
    // Keeps the full resource list and the flag, so the repeated search filters again by the same
    // rule.
    return GetTravelAction(places, [this, self = Ref(this), resources, checkIsCoin] {
        return GetSpendInWaresAction(resources, checkIsCoin);
    });
}

Ref<IAction> FindResourceHelper::GetSpendInObjectsAction(const Resources& resources, int amount,
                                                         const std::vector<std::string>& objectTypes) {
    std::vector<Ref<SpendUnit>> units;
    for (auto& type : objectTypes)
        for (auto& object : userData->locationHandler()->GetObjectsByType(type, false, false))
            for (auto& resource : resources)
                for (auto& unit : GetSpendUnits(object, resource->instanceId(), amount)) units.push_back(unit);
    if (units.empty()) return nullptr;
    const BaseLocationModel* location = userData->locationHandler()->GetActiveLocationModel();
    // With no active location the units are asked about location 0.
    const int here = location ? location->id() : 0;
    return Best(units,
                [&](SpendUnit* unit) {
                    const bool enough = std::ranges::any_of(
                        resources, [&](auto& resource) { return unit->IsEnough(resource->amount()); });
                    // Earlier entries outrank later ones, so a unit whose level is enabled beats
                    // any that isn't, even if the latter is here and free. The delta for the
                    // amount only decides between units equal in all the rest: one with enough in
                    // stock and a delta of 4 beats one without enough and a delta of 0.
                    return std::tuple(!unit->IsLevelEnabled(), !unit->IsAvailableOnLocation(here),
                                      !unit->IsConstructed(), !unit->IsFree(), !enough, unit->GetOptimalDelta(amount));
                })
        ->GetAction();
}

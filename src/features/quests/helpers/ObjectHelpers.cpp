/*
 * Decides, for quest conditions about map objects, which object to lead to and what to open there.
 * The common search is FindObjectHelper's, and most classes here override single steps of it:
 * FilterObjects drops candidates, GetMerits ranks the rest, GetShowObjectAction chooses what is
 * shown. A few supply an UpdateAction of their own. The table at the end ties condition names to
 * helpers at startup, while the helper for plans is made through CreatePlanStartHelper.
 */
#include "app/base/IUserData.h"
#include "data/economy/Plans.h"
#include "data/library/Library.h"
#include "data/objects/Farms.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelActions.h"
#include "features/production/PlanActions.h"
#include "features/production/ProductionActions.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/generators/GeneratorModel.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "foundation/MathUtils.h"
#include "world/actions/LocationActions.h"
#include "world/objects/ObjectStrategies.h"

// Conditions about objects on the map: most differ only in which object they prefer, and in what is shown of it.
namespace {
class ObjectFinishWorkHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // Busy gives {1, 1, 1}, full but not busy {1, 0, 1}, neither {1, 0, 0}. An unbuilt one gives
    // {0} and already loses at the first number.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, object->isBusy(), object->isFull() || object->isBusy()};
    }
};

class ObjectStartWorkHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // The other way round from finishing: an idle one with room gives {1, 1, 1}, a busy one with
    // room {1, 0, 1}, a full one {1, 0, 0}.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, !object->isFull() && !object->isBusy(), !object->isFull()};
    }
};

// Rather what is ripe. A bed with a crop on it counts as a bed, too.
class ObjectGetResultHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    Objects GetObjects(const std::vector<int>& ids) const override {
        class PlacedStrategy : public ObjectStaticIdsStrategy {
        public:
            using ObjectStaticIdsStrategy::ObjectStaticIdsStrategy;

        protected:
            // The second test, on the static model's id, is what lets a planted bed pass when the
            // condition names the bed.
            bool Fits(ObjectModel* object) const override {
                return ObjectStaticIdsStrategy::Fits(object) || std::ranges::count(ids, object->staticModel->id);
            }
        };
        Objects found = userData->locationHandler()->GetObjectsByStrategy(PlacedStrategy(ids));
        // The list comes straight from the location handler, so the filter has to be applied here.
        std::erase_if(found, [this](auto& object) { return !FilterObjects(object); });
        return found;
    }
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, object->isFull(), object->isBusy()};
    }
};

// One that is still being built.
class ObjectHavePlacedHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    bool FilterObjects(ObjectModel* object) const override {
        return FindObjectHelper::FilterObjects(object) && !object->isConstructed();
    }
    // Negated so that fewer missing buildups rank higher: one left gives -1 and beats three left
    // with -3.
    Merits GetMerits(ObjectModel* object) const override { return {-object->CountBuildupsToConstruct()}; }
};

// A build window comes first; an object that is pending or has no upgrade gets whatever the build
// step gave, possibly nothing. Otherwise the main action is taken, but only if it opens an
// upgradable object's window, which is then told to show its upgrade button. Any other main action
// is dropped.
Ref<IAction> GetShowUpgradeAction(ObjectModel* object) {
    auto build = object->GetShowBuildWindowAction();
    if (As<ShowWindowAction>(build) || !object->HasUpgrade() || object->IsPendingNow()) return build;
    auto main = object->GetMainAction();
    auto* window = As<ShowUpgradableObjectWindowAction>(main);
    if (!window) return {};
    window->SetShowUpgradeButton(true);
    return main;
}

class ObjectHaveUpgradeHelper : public FindObjectHelper {
public:
    ObjectHaveUpgradeHelper(int upgradeIndex, std::vector<int> objectIds, const Tags& objectTags, IUserData* userData)
        : FindObjectHelper(std::move(objectIds), objectTags, userData), upgradeIndex(upgradeIndex) {}

protected:
    // Only objects short of the target count: for target 2, indexes 0 and 1 pass, 2 and above do
    // not.
    bool FilterObjects(ObjectModel* object) const override {
        return FindObjectHelper::FilterObjects(object) && object->upgradeIndex < upgradeIndex;
    }
    // The least construction left up to the target wins, again by negation; on a tie, one already
    // under construction goes first.
    Merits GetMerits(ObjectModel* object) const override {
        return {-object->CountConstruction(upgradeIndex), object->isUnderConstruction()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override { return GetShowUpgradeAction(object); }

private:
    const int upgradeIndex;
};

// Something to take up; a condition that names nothing takes whatever is nearest.
class ObjectTransformHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;
    // Named kinds go to the common search. Without names, the nearest movable object here supplies
    // its kind, which stays in objectIds, so later updates look for that kind again. Only if there
    // is none does the last step offer the location of the first movable object.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        auto* locations = userData->locationHandler();
        if (objectIds.empty())
            if (auto* nearest = locations->GetOptimalMovableObjectOnLocation()) objectIds = {nearest->libraryId()};
        if (!objectIds.empty()) return FindObjectHelper::UpdateAction();
        if (auto movable = locations->GetMovableObjects(); !movable.empty())
            action = New<ShowUserLocationPopupAction>(std::vector{movable.front()->locationId()}, userData);
    }

protected:
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        return New<ShowEditingModePanelAction>(object, userData, false);
    }
    bool GetShowPointerArrowFlag(IAction*) const override { return false; }
};

class ObjectMoveHelper : public ObjectTransformHelper {
public:
    using ObjectTransformHelper::ObjectTransformHelper;

protected:
    // Switches off the step that offers wares found only at a neighbour's.
    Ref<IAction> GetShowSocialLocationWaresAction(const Wares&) override { return {}; }
};

class ObjectFlipHelper : public ObjectTransformHelper {
public:
    using ObjectTransformHelper::ObjectTransformHelper;

protected:
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> edit = ObjectTransformHelper::GetShowObjectAction(object);
        // The cast is not checked because the parent's method creates this very type; if that
        // changes, this line must follow.
        As<ShowEditingModePanelAction>(edit)->showFlipButton = true;
        return edit;
    }
};

// The build menu, even if the player has such an object.
class ObjectPlaceHelper : public ObjectHelper {
public:
    using ObjectHelper::ObjectHelper;
    // One definition that belongs to the active location is enough to open the wares window with
    // the local ids; other places are offered only when nothing belongs here. With objects for
    // locations 1 and 2 while in 1, the window gets the first alone. If it cannot open, there is
    // no way, even if places were found.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        std::vector<int> here, places;
        for (auto* definition : GetLibraryObjects()) {
            if (userData->locationHandler()->IsActiveLocation(definition->locationId)) here.push_back(definition->id);
            else places.push_back(definition->locationId);
        }
        if (here.empty()) action = GetShowLocationsAction(places);
        else if (auto wares = New<ShowObjectWaresWindowAction>(userData, here); wares->canExecute())
            action = wares.get();
    }
};

class ObjectStoreHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        return New<ActionContainer>(
            std::vector<Ref<IAction>>{GetShowOnMapAction(object), New<ShowStoreModeButtonAction>(userData).get()});
    }
};

// Any of them, and nothing of it but where it stands.
class FindAndShowObjectOnMapHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // The draw is random, so repeated presses can lead to different objects. Those on the active
    // location go first: with two here and five elsewhere, it is between the two. The empty check
    // must precede the draw, which needs at least one index.
    ObjectModel* SelectOptimalObject(const Objects& objects) const override {
        Objects here = objects;
        std::erase_if(here, [](auto& object) { return !object->isOnActiveLocation(); });
        const Objects& choice = here.empty() ? objects : here;
        if (choice.empty()) return nullptr;
        return choice[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(choice.size())))];
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override { return object->GetShowBuildWindowAction(); }
};

// The first one, at a neighbour's, too.
class ObjectQuickAccessVisitHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    ObjectModel* SelectOptimalObject(const Objects& objects) const override {
        return objects.empty() ? nullptr : objects.front().get();
    }
    // At a neighbour's a build window counts as no way, like a missing object or action. Anything
    // else is shown after the open windows are left.
    Ref<IAction> GetVisitedWorldHelpAction(const std::vector<int>& ids) override {
        const Objects found = GetObjects(ids);
        Ref<IAction> show = found.empty() ? Ref<IAction>() : GetShowObjectAction(found.front());
        return !show || As<ShowBuildWindowAction>(show) ? Ref<IAction>() : CloseWindowsAnd(show);
    }
};

// A board of another place can be served from the overview, without the journey.
class OrderboardHelper : public ObjectQuickAccessVisitHelper {
public:
    using ObjectQuickAccessVisitHelper::ObjectQuickAccessVisitHelper;

protected:
    // Needs a non-empty list, as front is read unchecked. The first object alone decides: unless
    // it is a constructed order board, the usual popup is used.
    Ref<IAction> UpdateShowLocationPopupAction(const Objects& objects) override {
        const bool listed = objects.front()->type() == ObjectType::TYPE_ORDERBOARD && objects.front()->isConstructed();
        if (!listed) return ObjectQuickAccessVisitHelper::UpdateShowLocationPopupAction(objects);
        return New<ShowQuickAccessButtonAction>(userData, ObjectType::TYPE_ORDERBOARD);
    }
};

// Only new ones count, not those that stand already.
class FindObjectFromSpawn : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // Choosing nothing makes the search pass over the objects already placed.
    ObjectModel* SelectOptimalObject(const Objects&) const override { return nullptr; }
    Ref<IAction> GetShowSocialLocationWaresAction(const Wares&) override { return {}; }
};

class GeneratorCompleteHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    // More than a filter: GetMerits calls timeLeft on the same cast without a check, so nothing
    // but generators may get past here.
    bool FilterObjects(ObjectModel* object) const override {
        auto* generator = As<IGenerator>(object);
        return generator && FindObjectHelper::FilterObjects(object) && generator->canComplete();
    }
    // Among busy ones with room, the one done soonest wins: time left 30 gives -30 and beats 90
    // with -90.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, object->isBusy(), !object->isFull(), -As<IGenerator>(object)->timeLeft()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto show = FindObjectHelper::GetShowObjectAction(object);
        return As<BoosterShowWindowAction>(show) ? Ref<IAction>() : show;
    }
};

// Out of the storage, or to where it would come from; else the player must store it first.
class ObjectRestoreHelper : public ObjectHelper {
public:
    using ObjectHelper::ObjectHelper;
    void UpdateAction() override {
        const auto definitions = GetLibraryObjects();
        action = GetShowStoredObjectsAction(definitions);
        if (action) return;
        std::vector<int> places;
        // Popups for other places are only collected, since a later resource may have a direct
        // way, which wins at once. If one resource gives places 2 and 3, the next 3 and 4, and
        // none is direct, a single popup is asked for 2, 3 and 4.
        for (int id : GetRestorativeResourceIds(definitions, true)) {
            Ref<IAction> source = userData->resourcesHandler()->GetProductionAction(id);
            if (auto* elsewhere = As<ShowUserLocationPopupAction>(source)) {
                places.insert(places.end(), elsewhere->locationIds.begin(), elsewhere->locationIds.end());
            } else if (source) {
                action = source;
                return;
            }
        }
        action = GetShowLocationsAction(places);
        // Nobody keeps the new helper. Ask makes this one its asker, so a later look starts the
        // whole restore search again, not just the storing step.
        if (!action) action = Ask(New<ObjectStoreHelper>(objectIds, Tags(), userData));
    }
};

// Where a plan is worked, or what must be improved for it.
class PlanStartHelper : public FindObjectHelper {
public:
    PlanStartHelper(IUserData* userData, int planId) : FindObjectHelper({}, Tags(), userData), planId(planId) {}
    // The constructor passes no ids, so they are looked up on first use and kept. While nothing
    // matches, each call searches the library again.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        for (auto* definition : Library::Instance().GetObjectsByTypes(
                 {std::begin(ObjectType::PLAN_OBJECT_TYPES), std::end(ObjectType::PLAN_OBJECT_TYPES)})) {
            auto* farm = As<FarmObjectData>(definition);
            if (farm && std::ranges::any_of(farm->plans(), [this](auto& plan) { return plan->id == planId; }))
                objectIds.push_back(definition->id);
        }
        return objectIds;
    }

protected:
    // Having the plan outweighs being free: a busy farm with it starts {1, 1, 0} and beats a free
    // one without it, {1, 0, 1}. Unbuilt ones come last, fewest missing buildups first.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0, -object->CountBuildupsToConstruct()};
        auto* farm = As<FarmModel>(object);
        return {1, !LacksPlan(object), farm && farm->isFree(), object->isFull()};
    }
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        // Pending objects, those that lack the plan and those that are no farm take the inherited
        // step; only the rest open the plan itself.
        auto* farm = object->IsPendingNow() || LacksPlan(object) ? nullptr : As<FarmModel>(object);
        return farm ? farm->GetShowPlanByIdAction(planId)
                    : FindObjectHelper::UpdateShowReadyObjectAction(object);  // it moves the camera itself
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        return LacksPlan(object) ? GetShowUpgradeAction(object) : FindObjectHelper::GetShowObjectAction(object);
    }

private:
    // False for a farm with no upgrade left, even if the plan is missing, as there would be no
    // upgrade to lead to. A farm without a planController does not count as lacking either; that
    // test must stay ahead of the lookup.
    bool LacksPlan(ObjectModel* object) const {
        auto* farm = As<FarmModel>(object);
        return farm && farm->planController && farm->HasUpgrade() && !farm->planController->GetPlanByPlanId(planId);
    }
    const int planId;
};

class QueueFactorySlotBuyHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;
    // Ids given by the condition are used as they are. Ids found here are not stored, unlike in
    // PlanStartHelper, because buying a slot changes which factories qualify.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        std::vector<int> ids;
        for (auto& object : userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_QUEUE_FACTORY, true, false))
            if (auto* factory = As<QueueFactoryObjectModel>(object);
                factory && FilterObjects(object) && factory->HasLockedSlot())
                ids.push_back(object->libraryId());
        return ids;
    }

protected:
    Ref<IAction> GetConstructedObjectAction(ObjectModel* object) override {
        auto* factory = As<QueueFactoryObjectModel>(object);
        // Checked again because ids name kinds: those from the condition were not tested for a
        // locked slot, and another factory of the same kind may have none.
        if (!factory || !factory->HasLockedSlot()) return {};
        auto main = object->GetMainAction();
        if (auto* window = As<QueueFactoryShowWindowAction>(main)) window->ShowBuySlotHelper(true);
        return main;
    }
};

// Nothing reads this array; constructing its elements is what registers the makers, so a new kind
// needs just a line here. Kinds mapped to FindObjectHelper itself take the search unchanged.
const ConditionHelper objectHelpersTable[] = {
    {"ArtifactExchangeOnExchange", ForObjects<FindObjectHelper>},
    {"CropPlant", ForObjects<CropPlantHelper>},
    {"CustomDecorationSetState", ForObjects<FindAndShowObjectOnMapHelper>},
    {"DecorationLayerChange", ForObjects<FindObjectHelper>},
    {"FortuneWheelSpin", ForObjects<FindObjectHelper>},
    {"GeneratorComplete", ForObjects<GeneratorCompleteHelper>},
    {"IteratedExploringBroken", ForObjects<FindObjectHelper>},
    {"MergeOrderComplete", ForObjects<FindObjectHelper>},
    {"ObjectFinishWork", ForObjects<ObjectFinishWorkHelper>},
    {"ObjectFlip", ForObjects<ObjectFlipHelper>},
    {"ObjectGetFromSpawn", ForObjects<FindObjectFromSpawn>},
    {"ObjectGetResult", ForObjects<ObjectGetResultHelper>},
    {"ObjectHavePlaced", ForObjects<ObjectHavePlacedHelper>},
    {"ObjectHaveUpgraded",
     [](auto& condition, auto* userData) -> Ref<Helper> {
         // The index is needed besides the objects, so ForObjects will not do. The lambda must
         // capture nothing, or it could not become a plain function pointer. Without an index the
         // target is 0, which only an index below 0 falls short of.
         return New<ObjectHaveUpgradeHelper>(condition.attribute().upgrade_index.value_or(0), condition.objectIds(),
                                             condition.tags, userData);
     }},
    {"ObjectMove", ForObjects<ObjectMoveHelper>},
    {"ObjectPlace", ForObjects<ObjectPlaceHelper>},
    {"ObjectRecharge", ForObjects<FindObjectHelper>},
    {"ObjectRestore", ForObjects<ObjectRestoreHelper>},
    {"ObjectStartWork", ForObjects<ObjectStartWorkHelper>},
    {"ObjectStore", ForObjects<ObjectStoreHelper>},
    {"ObjectWishLevelHave", ForObjects<FindObjectHelper>},
    {"OpenObjectWindow", ForObjects<FindAndShowObjectOnMapHelper>},
    {"OrderComplete", ForObjects<OrderboardHelper>},
    {"OrderboardBonusGet", ForObjects<OrderboardHelper>},
    {"OrderboardItemComplete", ForObjects<FindObjectHelper>},
    {"OrderboardRewardGet", ForObjects<FindObjectHelper>},
    {"QuestMapPhaseCompleted", ForObjects<ObjectQuickAccessVisitHelper>},
    {"QuestMapPhaseStart", ForObjects<ObjectQuickAccessVisitHelper>},
    {"QuestSetGetBonus", ForObjects<FindObjectHelper>},
    {"QuestSetQuestComplete", ForObjects<FindObjectHelper>},
    {"QueueFactorySlotBuy", ForObjects<QueueFactorySlotBuyHelper>},
};
}  // namespace

Ref<Helper> CreatePlanStartHelper(IUserData* userData, int planId) { return New<PlanStartHelper>(userData, planId); }

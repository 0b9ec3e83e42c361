/*
 * Turns conditions about resources and the storage into an action: a way to get a resource, to
 * spend it, or to the storage window. The constructors copy what they need from the condition, and
 * UpdateAction works out the way from the user's present state on each call. Conditions with tags
 * pass a list of resources to the resource helper, those without pass a single id to the resources
 * handler. The table at the end ties condition names to these classes.
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/quests/helpers/Helper.h"

// Conditions about resources, whose finder knows the way, and about the storage.
namespace {
std::vector<int> TaggedResourceIds(const QuestConditionData& condition) {
    // Absent and empty tags are treated alike, and the library is not asked for either.
    if (!condition.tags || condition.tags->empty()) return {};
    return Library::Instance().GetResourceIdsFromTags(*condition.tags);
}

// Any resource with the condition's tags; without tags the one that it names.
class ResourceHelper : public Helper {
public:
    ResourceHelper(const QuestConditionData& condition, IUserData* userData)
        : Helper(userData),
          resourceId(condition.attribute().resource_id),
          amount(condition.capacity),
          hasTags(condition.tags && !condition.tags->empty()),
          resourceIds(TaggedResourceIds(condition)) {}

protected:
    // Ids for which the handler has no resource are left out, so the result can be shorter than
    // resourceIds, or empty.
    IFindResourceHelper::Resources GetResources() const {
        IFindResourceHelper::Resources found;
        for (int id : resourceIds)
            if (auto* resource = userData->resourcesHandler()->GetResource(id)) found.emplace_back(resource);
        return found;
    }

    const int resourceId, amount;
    const bool hasTags;
    // Not const like its neighbours, because StorageResourceSellHelper adds the named ids to it.
    std::vector<int> resourceIds;
};

class ResourceGetHelper : public ResourceHelper {
public:
    using ResourceHelper::ResourceHelper;
    void UpdateAction() override {
        if (hasTags) action = userData->resourceHelper()->GetMultiProductionAction(GetResources());
        else action = userData->resourcesHandler()->GetProductionAction(resourceId);
    }
};

class ResourceSpendHelper : public ResourceHelper {
public:
    using ResourceHelper::ResourceHelper;
    void UpdateAction() override {
        if (hasTags) {
            action = userData->resourceHelper()->GetSpendAction(GetResources(), amount);
            // With nothing to spend on, the way to produce the resources is offered instead. The
            // branch for a single id has no such second choice.
            if (!action) action = userData->resourceHelper()->GetMultiProductionAction(GetResources());
        } else if (resourceId) {
            action = userData->resourcesHandler()->GetSpendAction(resourceId, amount);
        }
    }
};

class ResourceSpendInObjectHelper : public ResourceHelper {
public:
    ResourceSpendInObjectHelper(const QuestConditionData& condition, IUserData* userData)
        : ResourceHelper(condition, userData), objectTypes(condition.objectTypes()) {}
    void UpdateAction() override {
        // Tags play no part here: without a named resource the action stays as it was.
        if (resourceId) action = userData->resourcesHandler()->GetSpendInObjectsAction(resourceId, amount, objectTypes);
    }

private:
    const std::vector<std::string> objectTypes;
};

// The storage's window, once its button was pointed out.
Ref<IAction> ShowStorage(IUserData* userData, int selectedItemId, bool showUpgradeHelper) {
    // The callback holds copies of the arguments, as it may run after this function has returned.
    return New<ShowStorageHudButtonAction>(userData, [=] {
        New<ShowStorageResourceSellWindowAction>(userData, selectedItemId, showUpgradeHelper)->Execute();
    });
}

// What the player has; else where it comes from.
class StorageResourceSellHelper : public ResourceHelper {
public:
    StorageResourceSellHelper(const QuestConditionData& condition, IUserData* userData)
        : ResourceHelper(condition, userData) {
        auto& named = condition.attribute().resource_ids;
        // Named ids go in front of the tagged ones, so GetWayToWanted tries them first. An id that
        // is in both lists does no harm, since the first match wins.
        resourceIds.insert(resourceIds.begin(), named.begin(), named.end());
    }
    void UpdateAction() override {
        // Any resource will do only if the condition gave no ids at all. Ids that lead nowhere end
        // in an empty action.
        Ref<IAction> way = resourceIds.empty() ? GetWayToAnything() : GetWayToWanted();
        action = way ? CloseWindowsAnd(way) : nullptr;
    }

private:
    Ref<IAction> GetWayToAnything() const {
        auto all = userData->resourcesHandler()->storageHandler->GetAllSellableResources();
        // The search for the largest amount below needs at least one element, because its result
        // is dereferenced at once. Of equal amounts the first is taken.
        if (all.empty()) return New<ShowStorageHudButtonAction>(userData);
        auto& most = *std::ranges::max_element(all, {}, [](auto& resource) { return resource->amount(); });
        return ShowStorage(userData, most->instanceId(), false);
    }
    Ref<IAction> GetWayToWanted() const {
        const auto wanted = GetResources();
        // Owning comes before producing across the whole list: if the first resource has 0 and the
        // second has 4, the second is shown even if the first could be produced.
        for (auto& resource : wanted)
            if (resource->amount() > 0) return ShowStorage(userData, resource->instanceId(), false);
        for (auto& resource : wanted)
            if (auto found = resource->GetProductionAction()) return found;
        return {};
    }
};

class StorageUpgradeHelper : public Helper {
public:
    StorageUpgradeHelper(const QuestConditionData&, IUserData* userData) : Helper(userData) {}
    void UpdateAction() override { action = CloseWindowsAnd(ShowStorage(userData, 0, true)); }
};

const ConditionHelper resourceKinds[] = {
    {"ResourceGet", ForCondition<ResourceGetHelper>},
    {"ResourceGive", ForCondition<ResourceGetHelper>},
    {"ResourceHave", ForCondition<ResourceGetHelper>},
    {"ResourceSpend", ForCondition<ResourceSpendHelper>},
    {"ResourceSpendInObject", ForCondition<ResourceSpendInObjectHelper>},
    {"StorageResourceSell", ForCondition<StorageResourceSellHelper>},
    {"StorageUpgrade", ForCondition<StorageUpgradeHelper>},
};
}  // namespace

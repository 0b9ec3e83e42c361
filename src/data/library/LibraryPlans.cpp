/*
 * Loads production plans and keeps up to date which resources can be made from which. Enabled
 * plans are linked as they load, and those of an event, episode or season are also cached under
 * its id. The Init and Clear methods for these ids then link or unlink the cached plans as a
 * group. The isLinked flag on the shared plan objects tells the unlinking which ways are still in
 * use.
 */
#include "data/economy/Plans.h"
#include "data/economy/Resources.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/raw/Plans.h"

using PlanList = std::vector<Ref<PlanData>>;

// Adds the ways from what goes into a plan to what comes out.
static void LinkPlan(const Library& library, PlanData& plan) {
    plan.isLinked = true;
    for (auto& ingredient : plan.ingredients)
        if (auto* resource = library.GetResourceData(ingredient.resourceId))
            resource->AddProductionResource(plan.rewardResource);
}

static bool IsMadeFrom(const Library& library, const AbstractResourceData* reward, int ingredientId) {
    // Looks through all plans, not just those of one event or season, since an ordinary plan may
    // go the same way.
    for (auto& [id, plan] : library.plans)
        if (plan->isLinked && plan->rewardResource == reward)
            for (auto& ingredient : plan->ingredients)
                if (ingredient.resourceId == ingredientId) return true;
    return false;
}

// A way that another plan still goes stays.
static void UnlinkPlan(const Library& library, PlanData& plan) {
    // Must be cleared before the loop, or IsMadeFrom would find this very plan and never let a way
    // go. If plans A and B both turn resource 1 into 7, unlinking A keeps the way and unlinking B
    // then removes it.
    plan.isLinked = false;
    for (auto& ingredient : plan.ingredients) {
        auto* resource = library.GetResourceData(ingredient.resourceId);
        if (resource && !IsMadeFrom(library, plan.rewardResource, ingredient.resourceId))
            resource->RemoveProductionResource(plan.rewardResource);
    }
}

static void UpdateProductionResources(const Library& library, const PlanList* plans,
                                      void (*operation)(const Library&, PlanData&)) {
    // No cached list means that no plan belongs to this id, which is a normal case.
    if (!plans) return;
    for (auto& plan : *plans) operation(library, *plan);
}

void Library::InitPlans(RawLibrary& raw) {
    // A missing table keeps the old plans and caches.
    if (!raw.plans) return;
    plans.clear();
    eventPlanCache.clear();
    episodePlanCache.clear();
    seasonPlanCache.clear();
    MakeEach(*raw.plans, "[library] create plan {0} error. {1}", [this](auto& record) {
        // Disabled plans enter neither the table nor the caches, so later linking cannot bring
        // them back.
        if (record.enabled == 0) return;
        auto plan = New<PlanData>(record, *resourceDataHelper);
        // An id of 0 means the plan belongs to no event; episodes and seasons work alike.
        if (plan->eventId != 0) eventPlanCache[plan->eventId].push_back(plan);
        if (plan->episodeId != 0) episodePlanCache[plan->episodeId].push_back(plan);
        if (plan->seasonId != 0) seasonPlanCache[plan->seasonId].push_back(plan);
        LinkPlan(*this, *plan);
        plans[plan->id] = plan;
    });
}

void Library::CreatePlanDataHelper(RawLibrary&) {
    // The callbacks read the plans when they are called, so the helper can be created before
    // InitPlans. They hold this, so the library must outlive them.
    planDataHelper = New<PlanDataHelper>([this](int objectId) { return GetObjectPlans(objectId); },
                                         [this](const std::vector<int>& ids) { return GetObjectPlansByIds(ids); });
}

PlanList Library::GetObjectPlans(int objectId) const {
    PlanList found;
    for (auto& [id, plan] : plans)
        if (plan->objectId == objectId) found.push_back(plan);
    return found;
}

PlanList Library::GetObjectPlansByIds(const std::vector<int>& ids) const {
    PlanList found;
    // The result follows the order of the plan table, not of ids, and a repeated id still gives
    // its plan once.
    for (auto& [id, plan] : plans)
        if (std::ranges::count(ids, id)) found.push_back(plan);
    return found;
}

void Library::InitEventPlanProductionResources(int eventId) {
    UpdateProductionResources(*this, eventPlanCache.Find(eventId), LinkPlan);
}

void Library::ClearEventPlanProductionResources(int eventId) {
    UpdateProductionResources(*this, eventPlanCache.Find(eventId), UnlinkPlan);
}

void Library::InitEpisodePlanProductionResources(int episodeId) {
    UpdateProductionResources(*this, episodePlanCache.Find(episodeId), LinkPlan);
}

void Library::ClearEpisodePlanProductionResources(int episodeId) {
    UpdateProductionResources(*this, episodePlanCache.Find(episodeId), UnlinkPlan);
}

void Library::ClearSeasonPlanProductionResources(int seasonId) {
    UpdateProductionResources(*this, seasonPlanCache.Find(seasonId), UnlinkPlan);
}

void Library::InitSeasonPlanProductionResources(int seasonId, int stageIndex) {
    if (auto* plans = seasonPlanCache.Find(seasonId))
        for (auto& plan : *plans)
            if (plan->seasonStageIndex <= stageIndex) LinkPlan(*this, *plan);
}

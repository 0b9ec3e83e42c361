/*
 * Loads the production plans and keeps the links that lead from a plan's ingredients to the
 * resource it yields. InitPlans fills the main table and three caches by event, episode and
 * season. The Init and Clear methods later use those caches to add or remove the links of one
 * event, episode or season. The add and remove paths share the same helpers and differ only in the
 * member function passed to them.
 */
#include "data/Library.h"
#include "data/Plans.h"
#include "data/RawLibrary.h"
#include "data/Resources.h"
#include "data/raw/Plans.h"

using PlanList = std::vector<Ref<PlanData>>;
using LinkOperation = void (AbstractResourceData::*)(AbstractResourceData*);

// Adds or removes a way from what goes into a plan to what comes out.
static void UpdateProductionResources(const Library& library, const PlanData& plan, LinkOperation operation) {
    // An ingredient whose resource isn't found is skipped silently, so resources must be loaded
    // before plans or the links would be missing without an error.
    for (auto& ingredient : plan.ingredients)
        if (auto* resource = library.GetResourceData(ingredient.resourceId)) (resource->*operation)(plan.rewardResource);
}

static void UpdateProductionResources(const Library& library, const Dictionary<int, PlanList>& cache, int id, LinkOperation operation) {
    // An id without cached plans is no error: nothing happens.
    if (auto* plans = cache.Find(id))
        for (auto& plan : *plans) UpdateProductionResources(library, *plan, operation);
}

void Library::InitPlans(RawLibrary& raw) {
    // Raw data without plans leaves the loaded ones in place.
    if (!raw.plans) return;
    // The caches are emptied along with the table, because plans are appended to them and a second
    // load would list them twice.
    plans.clear(), eventPlanCache.clear(), episodePlanCache.clear(), seasonPlanCache.clear();
    for (auto& record : *raw.plans) {
        if (record.enabled == 0) continue;
        auto plan = New<PlanData>(record, *resourceDataHelper);
        // Zero means that the plan isn't tied to an event, and likewise below. The three checks
        // are independent, so one plan can stand in several caches.
        if (plan->eventId != 0) eventPlanCache[plan->eventId].push_back(plan);
        if (plan->episodeId != 0) episodePlanCache[plan->episodeId].push_back(plan);
        if (plan->seasonId != 0) seasonPlanCache[plan->seasonId].push_back(plan);
        UpdateProductionResources(*this, *plan, &AbstractResourceData::AddProductionResource);
        plans[plan->id] = plan;
    }
}

void Library::CreatePlanDataHelper(RawLibrary&) {
    // The callbacks hold a plain pointer to this library, so the helper mustn't be used after it
    // is gone. They search at the time of the call and so see the plans loaded by then.
    planDataHelper = New<PlanDataHelper>([this](int objectId) { return GetObjectPlans(objectId); }, [this](const std::vector<int>& ids) { return GetObjectPlansByIds(ids); });
}

// Goes through the whole table at each call, and returns an empty list if the object has no plans.
PlanList Library::GetObjectPlans(int objectId) const {
    PlanList found;
    for (auto& [id, plan] : plans)
        if (plan->objectId == objectId) found.push_back(plan);
    return found;
}

// The result follows the order of the table, not of the ids. A repeated id gives its plan once, so
// {7, 7, 3} yields at most two plans, and unknown ids are left out.
PlanList Library::GetObjectPlansByIds(const std::vector<int>& ids) const {
    PlanList found;
    for (auto& [id, plan] : plans)
        if (std::ranges::count(ids, id)) found.push_back(plan);
    return found;
}

void Library::InitEventPlanProductionResources(int eventId) { UpdateProductionResources(*this, eventPlanCache, eventId, &AbstractResourceData::AddProductionResource); }
void Library::ClearEventPlanProductionResources(int eventId) { UpdateProductionResources(*this, eventPlanCache, eventId, &AbstractResourceData::RemoveProductionResource); }
void Library::InitEpisodePlanProductionResources(int episodeId) { UpdateProductionResources(*this, episodePlanCache, episodeId, &AbstractResourceData::AddProductionResource); }
void Library::ClearEpisodePlanProductionResources(int episodeId) { UpdateProductionResources(*this, episodePlanCache, episodeId, &AbstractResourceData::RemoveProductionResource); }
void Library::ClearSeasonPlanProductionResources(int seasonId) { UpdateProductionResources(*this, seasonPlanCache, seasonId, &AbstractResourceData::RemoveProductionResource); }

void Library::InitSeasonPlanProductionResources(int seasonId, int stageIndex) {
    // Links the plans up to and including the given stage: with stageIndex 1, those of stages 0
    // and 1 but not 2. The Clear method above goes over the season's plans of all stages.
    if (auto* plans = seasonPlanCache.Find(seasonId))
        for (auto& plan : *plans)
            if (plan->seasonStageIndex <= stageIndex) UpdateProductionResources(*this, *plan, &AbstractResourceData::AddProductionResource);
}

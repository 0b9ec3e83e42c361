/*
 * Sorts a reply's costs by sign into spent and gained, both kept by reason, beside the capacity
 * and time left of the touched resources. The constructor fills these collections and Add folds
 * another reply's into them. A feature that takes its reason out with SplitPositiveCosts thereby
 * keeps it out of a later MergePositiveCosts.
 */
#include "net/AppliedCostData.h"
#include "net/UserRecords.h"

AppliedCostData::AppliedCostData(const Costs& appliedCosts, const Records<RawResourceParam>& resources) {
    UpdateCommonParams(resources);
    UpdateResourceCosts(appliedCosts);
}

void AppliedCostData::UpdateCommonParams(const Records<RawResourceParam>& resources) {
    commonParams.clear();
    for (auto& [id, resource] : resources)
        if (resource) commonParams.push_back({{resource->id, 0}, resource->capacity, resource->time_left});
}

void AppliedCostData::UpdateResourceCosts(const Costs& appliedCosts) {
    negativeCosts.clear();
    positiveCosts.clear();
    // An amount of 0 goes with the gained ones. Under one reason, -5 and 2 end up in different
    // dictionaries.
    for (auto& [reason, costs] : appliedCosts)
        for (const Cost& cost : costs) (cost.delta < 0 ? negativeCosts : positiveCosts)[reason].push_back(cost);
}

std::vector<Cost> AppliedCostData::SplitPositiveCosts(const std::string& reason) {
    auto* found = positiveCosts.Find(reason);
    if (!found) return {};
    // Moved out before Remove, which ends the entry that found points to. A second call for the
    // reason gets an empty list.
    auto costs = std::move(*found);
    positiveCosts.Remove(reason);
    return costs;
}

std::vector<Cost> AppliedCostData::MergePositiveCosts() const {
    std::vector<Cost> merged;
    for (auto& [reason, costs] : positiveCosts)
        for (const Cost& cost : costs) ResourceMerge(merged, cost);
    return merged;
}

void AppliedCostData::ResourceMerge(std::vector<Cost>& costs, const Cost& mergedCost) {
    auto same = std::ranges::find(costs, mergedCost.resource_id, &Cost::resource_id);
    // 5 and then 3 of one resource leave a single entry of 8.
    if (same == costs.end()) costs.push_back(mergedCost);
    else same->delta += mergedCost.delta;
}

void AppliedCostData::AddCosts(Costs& to, const Costs& from) {
    for (auto& [reason, costs] : from) {
        if (auto* known = to.Find(reason))
            for (const Cost& cost : costs) ResourceMerge(*known, cost);
        else to[reason] = costs;
    }
}

AppliedCostData* AppliedCostData::Add(AppliedCostData* appliedCosts) {
    // Null adds nothing; the return value lets calls be chained either way.
    if (!appliedCosts) return this;
    AddCommonParams(appliedCosts->commonParams);
    AddPositiveCosts(appliedCosts->positiveCosts);
    AddNegativeCosts(appliedCosts->negativeCosts);
    return this;
}

void AppliedCostData::AddCommonParams(const std::vector<CommonResourceParam>& params) {
    for (auto& param : params) {
        auto known = std::ranges::find(commonParams, param.resource_id, &Cost::resource_id);
        if (known == commonParams.end()) {
            commonParams.push_back(param);
            continue;
        }
        // The larger value wins and a missing one counts as 0, so two missing ones become 0 and
        // are no longer empty.
        known->capacity = std::max(known->capacity.value_or(0), param.capacity.value_or(0));
        known->time_left = std::max(known->time_left.value_or(0), param.time_left.value_or(0));
    }
}

// The pointer leads into commonParams, so it holds only until that list changes. Null means that
// the resource wasn't touched.
const CommonResourceParam* AppliedCostData::GetResourceCommonParams(int id) const {
    auto found = std::ranges::find(commonParams, id, &Cost::resource_id);
    return found == commonParams.end() ? nullptr : &*found;
}

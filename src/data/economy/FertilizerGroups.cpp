/*
 * Builds fertilizer groups and finds them by linear search in the library's list, either by group
 * id or by a member resource. Both searches give null when nothing matches.
 */
#include "data/economy/FertilizerGroups.h"

FertilizerGroupData::FertilizerGroupData(const RawFertilizerGroup& raw)
    : id(raw.id), alias(raw.alias), resourceIds(raw.resource_ids) {
    // The keys made here are also what HasFertilizer tests.
    for (int resourceId : resourceIds) _costs[resourceId] = CostData(resourceId, -1);
}

std::vector<CostData> FertilizerGroupData::CreateFertilizeCosts(const std::vector<int>& resourceIds) {
    std::vector<CostData> costs;
    for (int resourceId : resourceIds) costs.emplace_back(resourceId, -1);
    return costs;
}

FertilizerGroupData* FertilizeGroupHelper::GetFertilizerGroup(const std::string& id) const {
    auto found = std::ranges::find_if(*_groups, [&](auto& group) { return group->id == id; });
    return found == _groups->end() ? nullptr : found->get();
}

// If two groups share a resource, the one earlier in the list wins.
FertilizerGroupData* FertilizeGroupHelper::GetFertilizerGroupByResource(int resourceId) const {
    auto found = std::ranges::find_if(*_groups, [&](auto& group) { return group->HasFertilizer(resourceId); });
    return found == _groups->end() ? nullptr : found->get();
}

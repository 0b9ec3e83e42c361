/*
 * Groups interchangeable fertilizers and finds the group for an id or a resource. A group fills
 * its cost table once, on construction, and answers both membership and price from it.
 */
#pragma once
#include "data/economy/CostData.h"
#include "data/raw/FertilizerGroups.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

// Fertilizers that serve the same generators; each costs one of itself.
class FertilizerGroupData : public Object {
public:
    explicit FertilizerGroupData(const RawFertilizerGroup& raw);
    // Null for a resource outside the group; otherwise the pointer leads into this group's table
    // and must not outlive the group.
    const CostData* GetFertilizeCost(int resourceId) const { return _costs.Find(resourceId); }
    bool HasFertilizer(int resourceId) const { return _costs.contains(resourceId); }
    static std::vector<CostData> CreateFertilizeCosts(const std::vector<int>& resourceIds);

    const std::string id, alias;
    const std::vector<int> resourceIds;
    std::string name;

private:
    Dictionary<int, CostData> _costs;
};

class FertilizeGroupHelper : public Object {
public:
    explicit FertilizeGroupHelper(const std::vector<Ref<FertilizerGroupData>>* groups) : _groups(groups) {}
    FertilizerGroupData* GetFertilizerGroup(const std::string& id) const;
    FertilizerGroupData* GetFertilizerGroupByResource(int resourceId) const;

private:
    // Not owned, so the list has to outlive this helper.
    const std::vector<Ref<FertilizerGroupData>>* _groups;  // the library's own list
};

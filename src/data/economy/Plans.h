#pragma once
#include <functional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/economy/CostData.h"
#include "engine/core/Object.h"

struct RawPlanData;
struct RawProlongPlanData;
struct RawWorkersConfigData;

// One recipe of a producing object.
class PlanData : public Object {
public:
    PlanData(const RawPlanData& raw, const ResourceDataHelper& resources);

    const std::string& iconUrl() const;
    const std::string& researchIconUrl() const { return iconUrl(); }
    const std::string& title() const;
    const std::string& researchTitle() const { return title(); }
    std::string GetDescription() const;
    const std::vector<AbstractResourceData*>& GetRewardProductionResources() const;

    const int id, objectId, cycleTime, index;
    const std::vector<CostData> ingredients;
    const CostData reward;  // as read, whatever its sign
    const std::vector<CostData> additionalRewards;
    AbstractResourceData* const rewardResource;
    const int eventId, episodeId, seasonId, seasonStageIndex;
    const int level;  // the highest among what goes in and comes out
    const int requiredResearchId;
    const bool isActionPlan;
    bool isLinked = false;  // its ingredients lead to its reward; not while its event, episode or season is over

private:
    int CalculateIngredientMaxLevel(const ResourceDataHelper& resources) const;
};

// The plans, for those who build objects from them.
class PlanDataHelper : public Object {
public:
    using Plans = std::vector<Ref<PlanData>>;
    PlanDataHelper(std::function<Plans(int)> byObject, std::function<Plans(const std::vector<int>&)> byIds)
        : _byObject(std::move(byObject)), _byIds(std::move(byIds)) {}
    Plans GetPlans(int objectId) const { return _byObject(objectId); }
    Plans GetPlansByIds(const std::vector<int>& ids) const { return _byIds(ids); }

private:
    std::function<Plans(int)> _byObject;
    std::function<Plans(const std::vector<int>&)> _byIds;
};

// What it costs to keep a hired or time-limited entity for longer.
class ProlongPlanData : public Object {
public:
    explicit ProlongPlanData(const RawProlongPlanData& raw);
    int time() const { return _time; }
    const std::vector<CostData>& costs() const { return _costs; }

private:
    int _time;
    std::vector<CostData> _costs;
};

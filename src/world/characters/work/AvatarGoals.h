/*
 * Declares goals that pair an object and an action with an animation state and a price. The state
 * is fixed at construction, while the costs stay open to derived goals.
 */
#pragma once
#include "world/characters/work/WorkerGoals.h"

class CropPlantAction;
class CropWareModel;

// Any use of an object, with its own look and price.
class ObjectUseGoal : public AvatarGoal {
public:
    ObjectUseGoal(ObjectModel* target, IAction* action, std::string stateName, std::vector<Ref<CostModel>> useCosts);
    ~ObjectUseGoal() override;
    std::vector<Ref<CostModel>> costs() const override;

protected:
    std::string GetObjectAnimationStateAlias() const override { return stateName; }

    // Protected so that FertilizeGoal can fill it after construction; costs() hands out a copy of
    // the list.
    std::vector<Ref<CostModel>> useCosts;

private:
    const std::string stateName;
};

// Uses the same "plant" state as sowing. SetFertilizeCost throws on null.
class FertilizeGoal : public ObjectUseGoal {
public:
    FertilizeGoal(ObjectModel* target, IAction* action);
    void SetFertilizeCost(CostModel* cost);
};

// Who has bought what was missing goes on sowing.
class CropPlantGoal : public ObjectUseGoal {
public:
    CropPlantGoal(ObjectModel* plot, CropPlantAction* action, CropWareModel* crop);
    ~CropPlantGoal() override;
    std::string iconUrl() const override;
    std::string purchaseDescription() const override;
    void OnPurchaseComplete() override;

private:
    const Weak<CropPlantAction> planting;
    const Ref<CropWareModel> crop;
};

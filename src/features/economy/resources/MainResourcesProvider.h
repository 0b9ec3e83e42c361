#pragma once
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/LevelModel.h"

// The resources with a role of their own, as the library's configuration names them. None where there is no such
// resource.
class MainResourcesProvider : public Object {
public:
    void InitLevel(GameResource* experience);
    int GetLevel() const { return levelModel->level(); }
    Signal<const std::vector<Cost>&>& onLvLChangeSignal() const { return levelModel->onLvLChangeSignal; }
    void UpdateLevel(int level, const std::vector<Cost>& costs) { levelModel->OnLevelUp(level, costs); }
    bool IsEnoughPremiumResource(int amount) const { return premium->IsEnough(amount); }
    Ref<CostModel> GetPremiumCostModel(int skipAmount) const { return CostModel::Create(premium, skipAmount); }
    Ref<CostModel> GetSocialObjectUseCost() const { return CostModel::Create(visitSocialEnergy, -1); }
    const std::vector<Ref<CostModel>>& GetSocialObjectUseCosts();

    Ref<GameResource> basic;  // coins
    Ref<RenewableResource> energy;
    Ref<GameResource> experience, premium, social, socialEnergy;
    Ref<GameResource> visitSocialEnergy;  // what the player may still do at a neighbour's
    Ref<GameResource> water;
    Ref<LevelModel> levelModel;

private:
    std::vector<Ref<CostModel>> socialObjectUseCosts;
};

/*
 * Implements the goals an avatar has when it uses an object, fertilizes, or plants a crop. The
 * base goal carries the animation state and the costs it was given; fertilizing gets its cost
 * later, and planting describes its purchase by the crop.
 */
#include "world/characters/work/AvatarGoals.h"
#include "app/base/Translator.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/ProductionActions.h"

ObjectUseGoal::ObjectUseGoal(ObjectModel* target, IAction* action, std::string stateName,
                             std::vector<Ref<CostModel>> useCosts)
    : AvatarGoal(target, action), useCosts(std::move(useCosts)), stateName(std::move(stateName)) {}
ObjectUseGoal::~ObjectUseGoal() = default;

std::vector<Ref<CostModel>> ObjectUseGoal::costs() const { return useCosts; }

FertilizeGoal::FertilizeGoal(ObjectModel* target, IAction* action) : ObjectUseGoal(target, action, "plant", {}) {}

void FertilizeGoal::SetFertilizeCost(CostModel* cost) {
    if (!cost) throw std::invalid_argument("Fertilize cost must be not null");
    // Replaces whatever was set before, so the goal has one cost at most. Until the first call it
    // has none, as the constructor passes an empty list.
    useCosts = {Ref(cost)};
}

CropPlantGoal::CropPlantGoal(ObjectModel* plot, CropPlantAction* action, CropWareModel* crop)
    : ObjectUseGoal(plot, action, "plant", {}), planting(action), crop(crop) {}
CropPlantGoal::~CropPlantGoal() = default;

std::string CropPlantGoal::iconUrl() const { return crop->iconUrl(); }

std::string CropPlantGoal::purchaseDescription() const {
    return Translate("ui_avatar_use_purchase_resource", {{"name", crop->GetName()}});
}

void CropPlantGoal::OnPurchaseComplete() {
    // The goal holds the action weakly, so after a purchase there may be no action left to
    // continue.
    if (planting) planting->PlantMode();
}

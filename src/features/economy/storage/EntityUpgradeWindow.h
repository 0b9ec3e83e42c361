/*
 * Declares what an entity must offer to be upgraded through the window, and the model that stands
 * between the two. The model adds no upgrade rules of its own: level check, costs and the upgrade
 * itself come from the entity.
 */
#pragma once
#include "features/economy/costs/CostModel.h"
#include "ui/windows/WindowBaseModel.h"

// What grows by its capacity: the next step of a storage or a stall.
class IEntityUpgradeModel {
public:
    virtual int64_t Capacity() const = 0;
    virtual std::string WindowDescriptionAlias() const = 0;
    virtual int Level() const = 0;  // that it asks for
    virtual bool IsLevelReached() const = 0;
    virtual std::vector<Ref<CostModel>> GetUpgradeCosts() const = 0;
    virtual void Upgrade() = 0;
};

class EntityUpgradeWindowModel : public WindowBaseModel {
public:
    EntityUpgradeWindowModel();
    void SetUpgradeData(IEntityUpgradeModel* entity);
    const std::vector<Ref<CostModel>>& upgradeCosts() const { return costModels; }
    bool isLevelReachedToUpgrade() const { return entityModel->IsLevelReached(); }
    int requiredLevel() const { return entityModel->Level(); }
    void HandleUpgradeButtonClick() { entityModel->Upgrade(); }
    std::string GetUpgradeButtonLabel() const;
    std::string GetWindowDescription() const;

private:
    // SetUpgradeData must be called before the window is shown, as all the getters except
    // upgradeCosts go through this reference.
    Ref<IEntityUpgradeModel> entityModel;
    std::vector<Ref<CostModel>> costModels;
};

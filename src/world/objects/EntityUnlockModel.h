#pragma once
#include "world/entities/ObjectModel.h"
#include "world/objects/IObjectDialog.h"

class IRenderableItem;

// An object that opens something else: it is built like others, and then the player pays for what it opens.
class EntityUnlockModel : public ObjectModel, public IUnlocker, public IObjectDialog {
public:
    using ObjectModel::ObjectModel;
    bool IsEnoughResourcesToUnlock() const override;
    bool IsLevelReachedToUnlock() const override;
    std::string GetUnlockButtonAlias() const override { return ""; }
    Costs GetUnlockCosts() const override { return {}; }
    int GetRequiredLevel() const override { return 0; }
    std::string GetIconUrl() const override;
    std::string GetDescription() const override;
    bool isEnabledToUnlock() const override { return true; }
    std::string GetBuildButtonAlias() const override { return ""; }

    virtual Ref<IEntityAction> CreateUnlockAction() = 0;
    virtual bool IsUnableToUnlock() const { return true; }  // what it opens is still closed
    virtual std::string GetWindowType() const;
    virtual std::vector<IRenderableItem*> GetUnlockEntities() const { return {}; }
    virtual std::vector<int> GetRequiredQuestIds() const { return {}; }
    void Unlock();

    Ref<IEntityAction> GetMainAction() override { return GetShowBuildWindowAction(); }
    Ref<IEntityAction> GetShowBuildWindowAction() override;

protected:
    virtual std::string GetUnlockIconFileUrl() const { return ""; }
    virtual std::string GetDescriptionAlias() const { return ""; }
    void SetBlockedConstructionQuests() override;
    void OnCostsRequirementsMet() override;  // once it is built, its sign is about the unlock
    void OnCostsRequirementsNotMet() override;
    void UpdateConstructedBubbleState() override;
};

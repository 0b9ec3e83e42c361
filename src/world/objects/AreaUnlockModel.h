/*
 * Declares the unlocker whose target is an area. It fills in the hooks of EntityUnlockModel for
 * price, requirements, texts and window, and adds queries about the location of the area, which
 * decide what can be shown once the area is open.
 */
#pragma once
#include "world/objects/EntityUnlockModel.h"
#include "world/windows/ObjectWindowModels.h"

class AreaData;
class UserAreaModel;
class UserLocationModel;

// Opens an area, perhaps of another location, and then shows the way there.
class AreaUnlockModel : public EntityUnlockModel {
public:
    AreaUnlockModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData);
    ~AreaUnlockModel() override;
    std::string GetUnlockButtonAlias() const override;
    Costs GetUnlockCosts() const override;
    int GetRequiredLevel() const override;
    std::string GetBuildButtonAlias() const override;
    Ref<IEntityAction> CreateUnlockAction() override;
    bool IsUnableToUnlock() const override;
    std::string GetWindowType() const override { return "area_unlock"; }
    std::vector<int> GetRequiredQuestIds() const override;
    std::vector<IRenderableItem*> GetUnlockEntities() const override;
    std::string GetQuestDescriptionAlias() const override { return "ui_area_unlocker_required_quest_descr"; }
    Ref<IEntityAction> GetMainAction() override;
    // Empty when the area lies in this object's own location. It does not check that the area is
    // open; GetMainAction does so by trying the base action first.
    Ref<IEntityAction> GetShowChangeLocationWindowAction();

    int GetUnlockAreaId() const;
    // May be null, and the methods built on it treat that as nothing to show.
    UserLocationModel* GetUserLocation() const;  // where the area lies
    bool isLocationUnlock() const;               // elsewhere
    // Needs another location that also has navigation enabled, so it can be false where
    // isLocationUnlock is true.
    bool needShowMapWindowAfterUnlock() const;
    void ShowMapWindow() const;
    void ShowMapHelperArrow() const;
    void HandleChangeLocation() const;
    EntityUnlockRewardData GetUnlockRewardData() const;

protected:
    void InitializeActive() override;
    float socialUseAlphaValue() const override { return 1; }
    std::string GetUnlockIconFileUrl() const override;
    std::string GetDescriptionAlias() const override;
    void UpdateConstructedBubbleParams() override;
    Sprite* GetBubbleRequirementsNotMetIcon() const override;
    Sprite* GetBubbleRequirementsMetIcon() const override;

private:
    void OnAreaUnlocked(UserAreaModel* area);
    // Never null after construction, and never exchanged.
    const Ref<AreaData> areaData;
};

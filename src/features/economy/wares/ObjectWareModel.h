/*
 * Declares the wares that stand for map objects and, derived from them, for crops. One ware
 * answers two sides: the menu through WareModel and the building process through IBuiltWare, whose
 * methods forward to the ware's own. The count of built objects includes those in storage, kept up
 * to date by a signal.
 */
#pragma once
#include "features/economy/wares/WareModel.h"
#include "ui/scrollers/Scroller.h"
#include "world/actions/ObjectOperations.h"

class AbstractObjectData;
class CropObjectData;
class ObjectWareData;

// A map object to build.
class ObjectWareModel : public WareModel, public IBuiltWare {
public:
    ObjectWareModel(ObjectWareData* data, IUserData* userData);

    AbstractObjectData* object() const;
    int objectId() const;
    bool IsPlot() const;
    const std::string& GetHarvestCountAlias() const;
    bool IsHidden() const override;  // the object of a wave set that is over
    int GetBuildObjectCount() const override;
    std::string GetDebugInfo() const override;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    void ShowBuiltObject() override;
    std::vector<Ref<RandomSetChoice>> GetRandomChoices() const override;
    std::string wareItemType() const override;
    BaseRenderableItem* RenderWareItem() override;
    BaseRenderableItem* ReRenderWareItem(BaseRenderableItem* item) override;

    // As the build sees it
    int wareId() const override { return libraryId(); }
    int premiumCost() const override { return GetPremiumCostAmount(); }
    std::string wareIconUrl() const override { return iconUrl(); }
    // The qualified name is needed: an unqualified call would reach this override again and never
    // return.
    bool CheckCostsAndConfirm() override { return WareModel::CheckCostsAndConfirm(); }
    bool canBuildMore() const override { return isEnabledToBuild(); }
    // Calls BuildWare virtually, so a crop goes on sowing here and ignores the position.
    void ContinueBuilding(bool flipped, Vec2 position) override { BuildWare(flipped, false, Point(position)); }

private:
    void OnStorableResourceAmountChange(int delta);  // what lies in the storage counts, too
};

// Something to sow.
class CropWareModel : public ObjectWareModel, public IRenderableEnhancedModel {
public:
    using ObjectWareModel::ObjectWareModel;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    CropObjectData* ObjectData() const;
    int GetResourceId() const;  // of its harvest
    GameResource* GetResourceModel() const;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    void ExecuteResearchHelper(IUserData*) override;
    // The iso reset here is the ware's own member, not the parameter of BuildWare that bears the
    // same name.
    void OnPurchaseComplete() override { iso.reset(); }
    std::string ItemTemplate(const std::string& itemType) override;

    // Set by ExecuteResearchHelper and not reset by the methods of this class.
    bool isCropHelperEnabled = false;  // the player was sent here to sow it
};

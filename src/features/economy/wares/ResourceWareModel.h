/*
 * Models a pack whose price can change with each purchase. The count lives in the entity counter,
 * the level limit is looked up from it, and changeCountSignal tells views when both may have
 * moved.
 */
#pragma once
#include "data/economy/Wares.h"
#include "features/economy/wares/WareModel.h"

struct RawUserWareData;

// A pack of resources for sale. It is bought at once, without a place on the map.
class ResourceWareModel : public WareModel {
public:
    ResourceWareModel(ResourceWareData* data, IUserData* userData) : WareModel(data, userData) {}
    void Update(const RawUserWareData& record);  // how often it has been bought
    bool ContainsResource(int resourceId) const { return data().ContainsResource(resourceId); }
    bool hasMultipleResources() const { return data().hasMultipleResources(); }
    std::string GetResourceCountText() const { return "x" + std::to_string(data().GetResourceCount()); }
    std::vector<Ref<CostModel>> GetResourceCostModels() const;
    std::string GetResourcesDescriptionText() const;  // a line for each
    // Looked up afresh on each call from the player's level and the number bought. Callers must
    // expect null.
    ResourceWareLevelLimit* GetLevelLimit() const { return data().GetLevelLimit(playerLevel(), GetBuildObjectCount()); }

    int GetBuildObjectCount() const override;
    bool isProcessing() const { return IsInUse(this); }
    bool isCanBuildHere() const override;
    void HandleBuild(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    // Goes through HandleBuild again, so all its checks are repeated before the pack is bought.
    void OnPurchaseComplete() override { HandleBuild(false, false, {}); }
    void HandleGetReward(const std::vector<Cost>& rewards);
    std::string wareItemType() const override { return "ResourceWareItem"; }

    Signal<> changeCountSignal;

private:
    // The cast holds because the constructor accepts no other kind of data.
    ResourceWareData& data() const { return static_cast<ResourceWareData&>(*staticModel.get()); }
    void ShowGetRewardNotifications(const std::vector<Cost>& rewards);
};

#pragma once
#include "data/economy/Modifiers.h"
#include "features/economy/costs/CostModel.h"

struct Point;

// The resources that can do more than be owned.

class EnergeticResource : public GameResource {
public:
    using GameResource::GameResource;
    int energyAmount() const { return data<EnergeticResourceData>().energyAmount; }  // of one
    void HandleEnergize(int useAmount);                                              // 0: all
    CostModel* GetEnergyRewardCostModel();
    int SortInsideCategory(const GameResource& itemB) const override;

private:
    Ref<CostModel> _energyRewardModel;
};

class FertilizerResource : public GameResource {
public:
    using GameResource::GameResource;
    std::string fertilizerGroupName() const { return data<FertilizerResourceData>().fertilizerGroupName(); }
    const std::string& fertilizerGroupId() const { return data<FertilizerResourceData>().fertilizerGroupId(); }
    int fertilizerEffect() const { return data<FertilizerResourceData>().fertilizerEffect; }
    int sortIndex() const { return data<FertilizerResourceData>().sortIndex; }
    void HandleStartFertilize();
    int SortInsideCategory(const GameResource& itemB) const override;
};

class LootModel;

class LootBoxResource : public GameResource {
public:
    using GameResource::GameResource;
    void OpenFromStorageHandler();
    void OpenFromRewardHandler();  // takes the box first
    void AfterStorageLootCollected();
    std::string splashImageUrl() const { return data<LootBoxResourceData>().splashImageUrl(); }
    const std::string& AnimationPath() const { return data<LootBoxResourceData>().AnimationPath(); }
    bool NeedAnimation() const { return !AnimationPath().empty(); }

    Signal<const std::vector<Ref<LootModel>>&> animateOpenSignal;
    Signal<> refreshStorageSignal;

private:
    bool openedInStorageWindow = false;
};

class MergeMiniGameChipResource : public GameResource {
public:
    using GameResource::GameResource;
    GameResource* targetResource() const;
};

class OutfitResource : public GameResource {
public:
    using GameResource::GameResource;
    int outfitId() const { return data<OutfitResourceData>().outfitId; }

protected:
    void OnAmountChange(int delta) override;
};

class ResearchResource : public GameResource {
public:
    using GameResource::GameResource;
};
class QuestChainOfferResource : public GameResource {
public:
    using GameResource::GameResource;
};
class QuestWaveSetPremiumPassResource : public GameResource {
public:
    using GameResource::GameResource;
};
class SeasonPremiumPassResource : public GameResource {
public:
    using GameResource::GameResource;
};

class COCardResource : public GameResource {
public:
    using GameResource::GameResource;
    int clientGroupId() const { return data<COCardResourceData>().clientGroupId; }
};

// An object of the map that the player has put away.
class StoredObjectResource : public GameResource {
public:
    using GameResource::GameResource;
    bool restorable() const { return data<StoredObjectResourceData>().restorable; }
    int storableObjectId() const { return data<StoredObjectResourceData>().objectId; }
    bool IsAvailableOnLocation(bool notify) const;
    void HandleResourceRestore();
    int GetObjectLocationId() const;  // -1: of no location
    void PlayUseSound() const override;
};

class StockDestroyerResource : public StoredObjectResource {
public:
    using StoredObjectResource::StoredObjectResource;
    int sortIndex() const { return data<StockDestroyerResourceData>().sortIndex(); }
    void ShowStoredResourceWares();  // of all of its kind, to place one
    int SortInsideCategory(const GameResource& itemB) const override;
};

// Switches a modifier on.
class PerkGameResource : public GameResource {
public:
    using GameResource::GameResource;
    bool IsUnlimited() const { return data<PerkResourceData>().IsUnlimited; }
    int ModifierId() const { return data<PerkResourceData>().modifierId; }
    float Time() const { return data<PerkResourceData>().time; }
    bool ShowBorder() const { return data<PerkResourceData>().showBorder; }
    std::optional<int> EndTime() const;  // in Unix seconds; 0: with none of the timed contents
    bool IsModifierActive() const;
    AbstractModifierData* GetModifierData() const;
    std::string BackgroundLargeIconUrl() const;
    std::string BackgroundSmallIconUrl() const;
    std::string GetInactiveModifierDescription();

    // "default": what it does now
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override {
        return itemType == "default" ? "PerkScrollItem" : GameResource::GetViewType(itemType);
    }

    Signal<> ModifierChangeSignal;      // its modifier has started or ended
    Ref<ModifierModel> ActiveModifier;  // the last one, also when it is over

protected:
    void AfterNew() override;

private:
    void OnModifierAdded(ModifierModel* modifier);
    void OnModifierRemove(ModifierModel*) { ModifierChangeSignal.Invoke(); }
};

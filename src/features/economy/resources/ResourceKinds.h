/*
 * Models for the kinds of resource with data or actions of their own. They read their fixed values
 * from the data record at each call and reach other resources through the handler.
 * SortInsideCategory orders resources of the same kind within a tab, after the tab's own tests
 * have found them equal.
 */
#pragma once
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/GameResource.h"

// The resources that can do more than be owned.

class EnergeticResource : public GameResource {
public:
    using GameResource::GameResource;
    int energyAmount() const { return data<EnergeticResourceData>().energyAmount; }  // of one
    void HandleEnergize(int useAmount);                                              // 0: all
    // The model belongs to this resource, so the pointer is good only as long as it keeps it.
    CostModel* GetEnergyRewardCostModel();
    // By the energy of one, least first; against other kinds by name.
    int SortInsideCategory(const GameResource& itemB) const override;

private:
    // Empty until GetEnergyRewardCostModel is first called.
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
    // By sortIndex, lowest first; against other kinds by name.
    int SortInsideCategory(const GameResource& itemB) const override;
};

class MergeMiniGameChipResource : public GameResource {
public:
    using GameResource::GameResource;
    // Looked up through the handler at each call, by the id in the chip's data.
    GameResource* targetResource() const;
};

class OutfitResource : public GameResource {
public:
    using GameResource::GameResource;
    int outfitId() const { return data<OutfitResourceData>().outfitId; }

protected:
    // Also tells the handler's outfit signal, so one listener can follow all outfits.
    void OnAmountChange(int delta) override;
};

// Adds nothing to GameResource but a type of its own, as do the three classes after it.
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
    // Whether the handler can restore the object on the location; notify is passed on to it.
    bool IsAvailableOnLocation(bool notify) const;
    // Does nothing unless the object is restorable and available on the location.
    void HandleResourceRestore();
    int GetObjectLocationId() const;  // -1: of no location
    // Takes the sound from the "click" action data.
    void PlayUseSound() const override;
};

// Restored like any stored object, but sorted by an index of its own.
class StockDestroyerResource : public StoredObjectResource {
public:
    using StoredObjectResource::StoredObjectResource;
    int sortIndex() const { return data<StockDestroyerResourceData>().sortIndex(); }
    void ShowStoredResourceWares();  // of all of its kind, to place one
    // Lowest index first; a stored object of another class is compared by name.
    int SortInsideCategory(const GameResource& itemB) const override;
};

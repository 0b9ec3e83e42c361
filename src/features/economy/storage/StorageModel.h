/*
 * Declares the model of one storage, which serves several sides at once: it gives the progress
 * display its figures, modifiers their target and resources their stock. The total capacity is
 * made of the basic or upgraded capacity and what modifiers add, and the room still free also
 * takes into account what is on its way. Windows follow it by its three signals.
 */
#pragma once
#include "data/raw/Storages.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/economy/resources/ResourceCategories.h"
#include "features/hud/panels/StorageProgressModel.h"

class CostModel;
class EntityUpgradeWindowModel;
class IUserData;
struct RawUserStorageData;

// A warehouse: all resources that name it share its room.
class StorageModel : public Object, public IModifiableEntity, public IStorageProgressDataProvider, public IStock {
public:
    using Resources = std::vector<Ref<GameResource>>;
    StorageModel(const RawUserStorageData& record, const RawStorageData* definition, IUserData* userData);
    void UpdateData(const RawUserStorageData& record);
    void RegisterResources(const Resources& all);  // takes its own of them
    void Dispose();

    int libraryId() const override { return id; }
    bool isProcessing() const { return IsInUse(this); }  // it is being enlarged
    int GetObjectId() const { return _storageData->object_id; }
    int upgradeIndex() const { return _upgradeIndex; }
    const Resources& resources() const { return _resources; }
    Resources GetResourcesByParams(const ICategoryStrategy<GameResource>& strategy) const {
        return strategy.GetItems(_resources);
    }

    int GetAmount() const override { return _amount; }
    // An upgrade's capacity replaces the basic one and is not added to it: 100 with an upgrade to
    // 150 gives 150.
    int64_t GetCapacity() const override { return actualUpgrade ? actualUpgrade->capacity : _storageData->capacity; }
    int64_t GetAdditionalCapacity() const override;  // what modifiers add
    bool CanStore(int amount) const;
    int64_t TotalCapacity() const { return GetCapacity() + GetAdditionalCapacity(); }
    // Also true when the storage holds more than fits, and when things on their way will fill it.
    bool IsFull() const { return !CanStore(1); }
    bool Take(int room) override;  // for what is on its way; the barn may overflow
    // The counterpart of Take for room that is not needed after all; it has to be given the same
    // number.
    void GiveBack(int room) override { _expected -= room; }
    bool HasAdditionalCapacityPerk() const;
    bool IsModifiedBy(const ModifierModel& modifier) const override;
    // The argument is ignored: any modifier change reported here counts as a change of capacity.
    void OnModifierChange(const std::string&) override { capacityChangeSignal.Invoke(); }

    bool hasNextUpgrade() const { return _storageData->GetNextUpgrade(_upgradeIndex); }
    bool IsLevelReachedForUpgrade(const StorageUpgradeData& upgradeData) const;
    std::vector<Ref<CostModel>> CreateUpgradeCosts(const StorageUpgradeData& upgradeData) const;
    void ShowUpgradeWindow(bool sendAnalytics);  // throws when there is no further upgrade
    void ShowUpgradeWindowAlert();
    void Upgrade(const StorageUpgradeData& upgradeData);
    void SellResource(GameResource* resource, int amount);

    // In one update the amount's signal comes before the upgrade's, so a listener of the first can
    // still read the old capacity.
    Signal<> amountChangeSignal, capacityChangeSignal, upgradeCompleteSignal;
    const int id;

protected:
    void AfterNew() override;

private:
    IUserData* userData;
    const RawStorageData* _storageData;  // the library's
    // Null while no upgrade applies.
    const StorageUpgradeData* actualUpgrade = nullptr;
    // _amount and _upgradeIndex repeat the last record; _expected is kept by Take, GiveBack and
    // UpdateData.
    int _amount = 0, _expected = 0, _upgradeIndex = 0;
    Resources _resources;
    // Null until the upgrade window is first shown, then reused.
    Ref<EntityUpgradeWindowModel> _upgradeWindowModel;
    Ref<EntityModifiersController> modifierController;
};

#pragma once
#include "features/economy/storage/EntityUpgradeWindow.h"

class IUserData;
class MarketSaleObjectAttributes;
class MarketSaleObjectModel;
class MarketSaleSlotController;
class SceneObject;
struct RawMarkerSlotResponse;

// The next step of a slot's capacity.
class MarketSaleEntityUpgradeModel : public Object, public IEntityUpgradeModel {
public:
    MarketSaleEntityUpgradeModel(IUserData* userData, MarketSaleSlotController* controller)
        : _userData(userData), _controller(controller) {}

    int Id() const { return _id; }
    int64_t Capacity() const override;
    std::string WindowDescriptionAlias() const override { return "ui_market_sale_slot_upgrade_description"; }
    int Level() const override { return _upgradeIndex + 1; }
    bool IsLevelReached() const override { return true; }
    std::vector<Ref<CostModel>> GetUpgradeCosts() const override;

    void UpdateData(int index, int upgradeIndex);
    void ShowUpgradeWindow();
    void Upgrade() override;  // or offers what is missing for it
    bool IsProcessing() const { return IsInUse(this); }

private:
    IUserData* const _userData;
    MarketSaleSlotController* const _controller;
    Weak<EntityUpgradeWindowModel> _upgradeWindowModel;
    int _id = 0, _upgradeIndex = 0;
};

// One basket of the stall: goods of one kind, and the coins that they have brought.
class MarketSaleSlotModel : public Object, public TemplatedItem {
public:
    enum class State { Empty, Ghost, BuyNew, Sold, NotEmpty };

    MarketSaleSlotModel(IUserData* userData, MarketSaleSlotController* controller, int index);

    int Index() const { return _index; }
    bool IsProcessing() const { return IsInUse(this); }
    int ResourceAmount() const { return _resourceAmount; }
    int TargetResourceAmount() const { return _targetResourceAmount; }  // the coins that wait
    int ResourceCapacity() const;
    int ResourceFreeSpace() const { return ResourceCapacity() - _resourceAmount; }
    bool IsFull() const { return ResourceFreeSpace() <= 0; }
    bool IsMaxUpgrade() const;
    bool NotEmpty() const { return _resourceAmount > 0; }
    bool IsEmpty() const { return _resourceAmount == 0 && _targetResourceAmount == 0; }
    bool IsCompletelySold() const { return _resourceAmount == 0 && _targetResourceAmount > 0; }
    bool IsBuySlot() const { return _isBuySlot; }
    void SetIsBuySlot(bool value);
    float ProfitCoef() const;
    State GetState() const;
    int GetBuySlotPrice() const;
    int GetPendingCoinAmount() const;  // that its goods will bring
    std::string GetResourceIconUrl() const { return ResourceData ? ResourceData->iconUrl() : ""; }
    std::string GetTargetResourceFullIconUrl() const;
    std::string GetLockedSlotImageUrl() const;

    void UpdateData(const RawMarkerSlotResponse& record);
    void Place(GameResource* resource, int amount);
    void Unlock();
    void GetTargetResource();
    void SelectSlot();
    void ShowUpgradeWindow() { upgradeModel->ShowUpgradeWindow(); }
    void SetSelectedView(bool value) { SlotSelectedSignal.Invoke(value); }

    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> ChangeStateSignal;
    Signal<> HideHintSignal;
    Signal<bool> SlotSelectedSignal;
    Signal<GameResource*, SceneObject*> ShowHintSignal;  // the choice of an amount of this, beside that view

    const Ref<MarketSaleEntityUpgradeModel> upgradeModel;
    Ref<GameResource> ResourceData;
    bool IsGhost = true;  // the server has never named it

private:
    IUserData* const _userData;
    MarketSaleSlotController* const _controller;
    const int _index;
    int _upgradeIndex = 0, _resourceAmount = 0, _targetResourceAmount = 0;
    bool _isBuySlot = false;
};

// The slots of a stall, and what the player does with them.
class MarketSaleSlotController : public Object {
public:
    MarketSaleSlotController(IUserData* userData, MarketSaleObjectModel* marketObject);

    int MarketInstanceId() const;
    const MarketSaleObjectAttributes& attributes() const;
    float ProfitCoef() const;
    MarketSaleSlotModel* GetSlotByIndex(int index) const;
    MarketSaleSlotModel* GetFirstEmptySlot() const;
    int GetTotalSellAmount() const;
    int GetPendingCoinAmount() const;

    void SlotUpdate(const std::vector<RawMarkerSlotResponse>& records);
    bool isClaiming() const;  // coins are on their way
    void Place(int slotIndex, GameResource* resource, int amount);
    void Buy(int slotIndex);
    void GetTargetResource(int slotIndex);
    void SlotSelect(MarketSaleSlotModel* slot) { SlotSelectedSignal.Invoke(slot); }

    Signal<int, int> OnGetTargetResourceFromSlotSignal;  // the slot, and its coins
    Signal<MarketSaleSlotModel*> SlotSelectedSignal;

    std::vector<Ref<MarketSaleSlotModel>> Slots;

private:
    MarketSaleSlotModel* GetReadySlot(int index) const;  // none while it waits for the server, and the player is told

    IUserData* const _userData;
    MarketSaleObjectModel* const _marketObject;
};

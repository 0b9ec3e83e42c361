#pragma once
#include "data/objects/MarketSale.h"
#include "features/orders/market/MarketSaleSlots.h"
#include "world/entities/ObjectModel.h"

class MarketSaleCustomerController;

// The stall. The server sells what lies in its slots, cycle by cycle; the coins wait there until the player takes them.
class MarketSaleObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    ~MarketSaleObjectModel() override;

    const MarketSaleObjectAttributes& MarketSaleAttributes() const;  // of the level it has reached
    float ProfitCoef() const { return MarketSaleAttributes().ProfitCoef.value_or(1); }
    BaseTimer* Timer() const { return _saleTimerBehavior ? _saleTimerBehavior->GetTimer() : nullptr; }
    bool isBusy() const override { return _saleTimerBehavior && _saleTimerBehavior->running(); }
    bool CanUpgrade() const override { return isOnActiveLocation(); }
    const std::vector<Ref<MarketSaleSlotModel>>& GetSlots() const { return SlotController->Slots; }
    // the coins that wait
    int GetTotalSellAmount() const { return SlotController ? SlotController->GetTotalSellAmount() : 0; }
    // and those to come
    int GetPendingCoinAmount() const { return SlotController ? SlotController->GetPendingCoinAmount() : 0; }

    void GetAllTargetResources();
    bool isClaiming() const { return SlotController->isClaiming(); }
    void SetWindowOpenStatus(bool isWindowOpened);
    void OnViewInit() override;
    void OnTrigger() override;

    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetBusyHintAction() override;
    Ref<IEntityAction> GetShowUpgradeWindowAction() override;
    // its window, with an arrow at these goods
    Ref<IEntityAction> GetPointToResourceByIdAction(GameResource* resource);

    Signal<> FirstSlotLoadedSignal;  // it begins to sell
    Signal<> LastSlotEmptySignal;    // it has nothing more to sell
    Signal<> SlotSoldSignal;         // a cycle is over
    Signal<> MarketSaleViewInitStated;

    Ref<MarketSaleSlotController> SlotController;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    void InitializeActive() override { ReportFirstUnlock(); }
    void AfterLastBuildup() override { ReportFirstUnlock(); }
    GraphicStateData* GetConstructedState() override;

    bool NeedToShowBuildupOrUpgradeBubble() const override;
    bool NeedToShowConstructedBubble() const override;
    ObjectBubble* CreateConstructedBubbleInstance() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    void OnCostsRequirementsNotMet() override;

private:
    bool IsOnlySelling() const { return GetTotalSellAmount() <= 0 && GetPendingCoinAmount() != 0; }
    void Prepare();
    void SellingCheck();
    void ShowClaimNotification() const;
    void ReportFirstUnlock() const;

    Ref<TimerBehavior> _saleTimerBehavior;
    Ref<MarketSaleCustomerController> _customerGroupController;
    bool _hasGoods = false;          // as the last record tells
    bool _isMarketsSelling = false;  // as the customers know
    bool _isWindowOpened = false;
};

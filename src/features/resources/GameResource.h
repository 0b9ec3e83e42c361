#pragma once
#include <functional>
#include "app/Timers.h"
#include "data/Cost.h"
#include "data/Resources.h"
#include "ui/CategoryModel.h"

struct CommonResourceParam;

// What the player has of one resource. After the start the amount moves only by deltas.
class GameResource : public Object, public IRenderableItem, public INotificationCounter {
public:
    GameResource(const RawResourceParam& resourceUserData, AbstractResourceData* model, ResourcesHandler* handler);

    int amount() const { return _amount; }
    int capacity() const { return _capacity; }       // 0: none
    int fakeAmount() const { return _fakeAmount; }   // without what open selections hold back
    void SetFakeAmount(int value);                   // a return to the owned amount is silent
    void ResetFakeAmount();
    int instanceId() const override { return staticModel->id; }
    const std::string& name() const { return staticModel->name; }
    const std::string& iconUrl() const { return staticModel->iconUrl; }
    bool canBePurchased() const { return staticModel->premiumExchangeRate > 0; }
    bool impactsStorageLimit() const { return staticModel->storageId >= 1 && staticModel->skipUpdateStorageAmount == 0; }
    int price();                                     // of one, in coins

    virtual void UpdateAmount(int delta, bool collectWindowRequired = false);
    void OnCollectLoot(int delta, bool collectWindowRequired) { UpdateAmount(delta, collectWindowRequired); }
    void SetCapacity(int value);
    void Update(const Cost& data);
    void Update(const CommonResourceParam& data);
    bool IsEnough(int requiredAmount) const { return _amount >= requiredAmount; }
    int GetSellPrice(float profitCoef) const;
    int GetPurchasePrice(int purchaseAmount) const;  // in premium currency
    void PurchaseResource(int amount, const std::string& costTarget);
    const std::string& GetDescription();
    std::string GetUpdateNotificationText(int delta) const;
    void AddNotificationCount(int delta);
    void ClearNotificationsCount() { _notificationsCount = 0; }
    int GetNotificationCount() const override { return _notificationsCount; }

    BaseRenderableItem* Render(const std::string& itemType) override { return staticModel->CreateItemView(itemType, this); }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override { return staticModel->UpdateItemView(itemType, this, item); }
    std::string GetViewType(const std::string& itemType) override { return staticModel->GetItemViewType(itemType); }
    virtual int SortInsideCategory(const GameResource& itemB) const { return name().compare(itemB.name()); }

    Signal<int> changeAmountSignal;                  // with the delta
    Signal<> changeCapacitySignal;
    Signal<> changeFakeAmountSignal;
    Ref<AbstractResourceData> staticModel;
    ResourcesHandler* handler;
    bool isProcessing = false;                       // a command about it awaits its reply

    // How it is bought with premium currency: resource, amount, what for. Until it is given, nothing can be bought.
    static std::function<void(GameResource*, int, const std::string&)> purchase;

protected:
    virtual void UpdateDomainProperties(const CommonResourceParam&) {}
    virtual void OnAmountChange(int delta) { changeAmountSignal.Invoke(delta); }

private:
    int _amount, _capacity = 0, _fakeAmount, _notificationsCount = 0, _price = 0;
    std::string description;
};

// Energy: the server renews it unit by unit.
class RenewableResource : public GameResource {
public:
    using GameResource::GameResource;
    int Cycle() const;                               // seconds for a unit
    BaseTimer* GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    void UpdateTimerBehavior(std::optional<int> time) { if (timerBehavior) timerBehavior->UpdateTime(time); }
    int GetTimeToRenewableComplete(int timeLeft) const { return std::max(0, capacity() - amount()) * timeLeft; }

    void FillToCapacity();                           // buys what is missing

    Signal<> ModifierChangeSignal;
    Signal<int> OnUpdateRenewableCompleteTimeSignal;  // the seconds until it is full
    Ref<TimerBehavior> timerBehavior;

protected:
    void UpdateDomainProperties(const CommonResourceParam& data) override;
    void OnAmountChange(int delta) override;
};

#pragma once
#include "app/base/Timers.h"
#include "data/economy/Cost.h"
#include "data/economy/Modifiers.h"
#include "data/economy/Resources.h"
#include "engine/core/Task.h"
#include "features/economy/modifiers/IModifiersHandler.h"
#include "features/events/TimeLimitedEntity.h"
#include "net/InUse.h"
#include "ui/lists/CategoryModel.h"

class BaseRenderableItem;
class CostModel;
class BaseModifierStrategy;
class EntityModifiersController;
class IAction;
class Sprite;
class ModifierModel;
struct CommonResourceParam;

// What the player has of one resource. After the start the amount moves only by deltas.
class GameResource : public TimeLimitedEntity, public IRenderableItem, public INotificationCounter, public IStock {
public:
    GameResource(const RawResourceParam& resourceUserData, AbstractResourceData* model, ResourcesHandler* handler);

    int amount() const { return std::max(0, _amount - _inUse); }  // what is paid is gone, answered or not
    int capacity() const { return _capacity; }                    // 0: none
    int fakeAmount() const { return _fakeAmount; }                // without what open selections hold back
    void SetFakeAmount(int value);                                // a return to the owned amount is silent
    void ResetFakeAmount();
    int price();                                         // of one, in coins
    bool isProcessing() const { return IsInUse(this); }  // it is being bought or opened

    int instanceId() const override { return staticModel->id; }
    const std::string& type() const { return staticModel->type(); }
    const std::string& category() const { return staticModel->category; }
    const std::string& name() const { return staticModel->name; }
    const std::string& iconUrl() const { return staticModel->iconUrl; }
    bool canBePurchased() const { return staticModel->premiumExchangeRate > 0; }
    bool sellable() const { return staticModel->sellable && alive(); }
    bool impactsStorageLimit() const {
        return staticModel->storageId >= 1 && staticModel->skipUpdateStorageAmount == 0;
    }
    int eventId() const override { return staticModel->eventId; }
    int episodeId() const override { return staticModel->episodeId; }
    int seasonId() const override { return staticModel->seasonId; }
    bool waitsForSeasonLevel() const override { return true; }
    bool ContainsTag(const std::vector<int>& tags) const { return staticModel->ContainsTag(tags); }

    bool Take(int used) override;
    void GiveBack(int used) override;
    int resourceId() const override { return instanceId(); }
    void UpdateAmount(int delta, bool collectWindowRequired = false);
    void OnCollectLoot(int delta, bool collectWindowRequired) { UpdateAmount(delta, collectWindowRequired); }
    void SetCapacity(int value);
    void Update(const Cost& data);
    void Update(const CommonResourceParam& data);

    bool IsEnough(int requiredAmount) const { return amount() >= requiredAmount; }
    bool IsEnoughForCost(const CostModel* cost) const;  // of what is not held back
    int GetMaxItemsByCost(const CostModel* cost) const;
    int GetSellPrice(float profitCoef) const;
    int GetPurchasePrice(int purchaseAmount) const;  // in premium currency
    void PurchaseResource(int amount, const std::string& costTarget);
    void PurchaseCostWithWindow(CostModel* cost);
    void Sell(int sellAmount);
    Ref<IAction> GetProductionAction() const;       // leads the player to where it comes from; or none
    Ref<IAction> GetSpendAction(int amount) const;  // and to where it goes
    Ref<CostModel> GetValueCost();

    const std::string& GetDescription();
    std::string GetUpdateNotificationText(int delta) const;
    void ShowItemNotification(int delta, Vec2 point) const;
    void ShowNotSellableErrorNotification() const;
    Task<Ref<Sprite>> GetNominalTexture(int count) const;  // the picture of its nominal of that index
    const ISoundActionData* GetSoundActionData(const std::string& alias) const;
    virtual void PlayUseSound() const;
    void AddNotificationCount(int delta);
    void ClearNotificationsCount() { _notificationsCount = 0; }
    int GetNotificationCount() const override { return _notificationsCount; }

    BaseRenderableItem* Render(const std::string& itemType) override {
        return staticModel->CreateItemView(itemType, this);
    }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override {
        return staticModel->UpdateItemView(itemType, this, item);
    }
    std::string GetViewType(const std::string& itemType) override { return staticModel->GetItemViewType(itemType); }
    virtual int SortInsideCategory(const GameResource& itemB) const;

    Signal<int> changeAmountSignal;  // with the delta
    Signal<> changeCapacitySignal;
    Signal<> changeFakeAmountSignal;
    Ref<AbstractResourceData> staticModel;
    ResourcesHandler* handler;  // none in a resource that stands alone
    bool isKnown = false;       // the player has had some of it

protected:
    template<class D>
    D& data() const {
        return static_cast<D&>(*staticModel.get());
    }
    virtual void UpdateDomainProperties(const CommonResourceParam&) {}
    virtual void OnAmountChange(int delta) { changeAmountSignal.Invoke(delta); }

private:
    void Change(int delta, int used);  // what the player owns, and what is in use of it

    int _amount, _inUse = 0, _capacity = 0, _fakeAmount, _notificationsCount = 0, _price = 0;
    std::string description;
};

// Energy: the server renews it unit by unit.
class RenewableResource : public GameResource, public ITriggerable, public IModifiableEntity {
public:
    RenewableResource(const RawResourceParam& resourceUserData, AbstractResourceData* model, ResourcesHandler* handler);
    int instanceId() const override { return GameResource::instanceId(); }
    void OnTrigger() override {}
    int Cycle() const;  // seconds for a unit
    BaseTimer* GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }
    void UpdateTimerBehavior(std::optional<int> time) {
        if (timerBehavior) timerBehavior->UpdateTime(time);
    }
    int GetTimeToRenewableComplete(int timeLeft) const;  // given the seconds until the next unit
    void UpdateRenewableCompleteState();
    void FillToCapacity();  // buys what is missing

    int libraryId() const override { return instanceId(); }
    bool IsModifiedBy(const ModifierModel& modifier) const override;
    void OnModifierChange(const std::string&) override;
    bool HasModifiers() const;
    ModifierModel* GetModifierByStrategyType(const std::string& type) const;
    float GetModifierValueByStrategyType(const std::string& type) const;
    ModifierModel* GetActiveCapacityModifier() const {
        return GetModifierByStrategyType(ModifierType::ENERGY_CAPACITY);
    }
    float GetCapacityModifierValue() const { return GetModifierValueByStrategyType(ModifierType::ENERGY_CAPACITY); }
    ModifierModel* GetActiveRestoreModifier() const { return GetModifierByStrategyType(ModifierType::ENERGY_RESTORE); }
    // of the cycle
    float GetRestoreModifierValue() const { return GetModifierValueByStrategyType(ModifierType::ENERGY_RESTORE); }

    Signal<> ModifierChangeSignal;
    Signal<int> OnUpdateRenewableCompleteTimeSignal;  // the seconds until it is full
    Ref<TimerBehavior> timerBehavior;
    Ref<EntityModifiersController> modifierController;

protected:
    void AfterNew() override;
    void UpdateDomainProperties(const CommonResourceParam& data) override;
    void OnAmountChange(int delta) override;

private:
    std::optional<int> _timeLeft;
};

/*
 * Declares the model of an object that wishes for resources. Its state is read from two things:
 * whether the wish timer runs, and what type the last record gave it. From these follow an active
 * wish, a cooldown or readiness for the next wish, and the bubble, notification and graphic state
 * build on them. The model serves at once as purchase, production source, quick access task and
 * carousel item.
 */
#pragma once
#include "data/objects/Wishes.h"
#include "features/economy/costs/Purchases.h"
#include "features/hud/QuickAccess.h"
#include "ui/scrollers/Scroller.h"
#include "world/objects/FakeWorkTargetModel.h"
#include "world/objects/IProduction.h"

class ObjectWishControllerBase;
struct RawObjectWish;

// Has a wish, rests after one, or asks the server for the next. Granted wishes raise its level.
class ObjectWishModel : public FakeWorkTargetModel,
                        public IPurchaseResource,
                        public IProduction,
                        public IQuickAccessTask,
                        public IRenderableEnhancedModel {
public:
    using CostModels = std::vector<Ref<CostModel>>;
    // Compared with the type in the record; a running timer of any other type counts as a
    // cooldown.
    static constexpr auto TIMER_TYPE_ACTIVE = "active";

    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~ObjectWishModel() override;

    const WishAttributes& attributes() const;
    int level() const { return _level; }
    int wishExp() const { return _wishExp; }
    int GetMinXPForLevel() const { return attributes().GetMinXPForLevel(_level); }
    int GetMaxXPForLevel() const;  // at the last level the same
    std::string levelUpDescription() const;
    std::string GetBackgroundImageUrl() const;

    // A reference to the live list, which the next record with wish data replaces; costs() returns
    // a copy.
    const CostModels& wishCost() const { return _wishCost; }
    CostModel* wishMainReward() const { return _mainReward; }
    CostModel* coinReward() const { return _wishCoinReward; }
    int expReward() const { return _wishExpReward; }
    CostModels GetRandoms() const;  // what its box may hold
    // Null, as the skip price is 0, until the first record has set up the timer behavior.
    BaseTimer* GetTimer() const { return wishTimerBehavior ? wishTimerBehavior->GetTimer() : nullptr; }
    int GetSkipPrice() const { return wishTimerBehavior ? wishTimerBehavior->GetSkipPrice() : 0; }

    // Exclusive with isOnCooldown, but both are false once the timer stops.
    bool hasActiveWish() const { return isTimerRunning() && timerType == TIMER_TYPE_ACTIVE; }
    bool isOnCooldown() const { return isTimerRunning() && timerType != TIMER_TYPE_ACTIVE; }
    bool isWishGenerated() const { return _mainReward; }
    bool isEnoughResourceToComplete() const;
    bool isReadyToGenerateWish() const {
        // A wish whose time has run out keeps the type active and so isn't ready: a record must
        // bring another type first.
        return !isTimerRunning() && timerType != TIMER_TYPE_ACTIVE && isConstructed() && isActive();
    }
    bool HasCompleteNotification() const override {
        return isWishGenerated() && !isOnCooldown() && isEnoughResourceToComplete();
    }
    Signal<>* UpdateNotificationSignal() override { return &updateNotificationSignal; }

    void AskForWish();    // where it has none and doesn't rest
    void WishComplete();  // or offers what is missing for it
    void WishCancel();
    void SkipCooldown();
    Ref<IEntityAction> GetMainAction() override;

    std::vector<int> GetProductionResourceIds() const override;
    std::vector<int> FilledWithResourceIds() const override { return {}; }
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;

    CostModels costs() const override { return _wishCost; }
    std::string iconUrl() const override { return FakeWorkTargetModel::iconUrl(); }
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override;

    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    // it has another wish, or the player another amount of what it wishes for
    Signal<> updateNotificationSignal;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    bool NeedToShowConstructedBubble() const override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

private:
    bool isTimerRunning() const { return wishTimerBehavior && wishTimerBehavior->running(); }
    void Prepare();
    void ClearWish();
    void UpdateWish(const RawObjectWish& wish);
    void UpdateLevel(int value);
    void OnCostAmountChange(int delta);

    Ref<ObjectWishControllerBase> objectWishController;
    // Set once by Prepare and kept; ClearBehaviors clears the timer but doesn't drop it.
    Ref<TimerBehavior> wishTimerBehavior;
    std::string timerType;
    int _wishExp = 0, _level = 0, _wishExpReward = 0;
    CostModels _wishCost;
    // An empty main reward means that there is no wish; the coin reward may be missing even with
    // one.
    Ref<CostModel> _mainReward, _wishCoinReward;
};

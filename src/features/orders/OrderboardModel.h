/*
 * Declares the boards on which orders are fulfilled: a shared base with the order controller, the
 * bonus flag and the signals, and a concrete board that adds a timed order count, modifiers and
 * quick access. State comes in through UpdateDomainProperties with a user record, after Prepare
 * has made the parts. A window is told things by signals alone: text keys over messageSignal, a
 * bonus over bonusSignal. It answers a bonus by calling UpdateBonus when the show has ended.
 */
#pragma once
#include <optional>
#include "data/objects/Orderboards.h"
#include "data/raw/Commentators.h"
#include "engine/core/Task.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/hud/QuickAccess.h"
#include "world/objects/FakeWorkTargetModel.h"
#include "world/objects/IProduction.h"

class ActionContainer;
class IOrderController;
class ObjectCardItem;
class ObjectTimerBehavior;
struct RawOrderboardLocationData;

// What a board tells the commentators of its window.
struct OrderboardMessages {
    // These are plain character pointers, while messageSignal carries a std::string reference.
    // Each Invoke therefore makes a temporary string that lives for that call, and a listener that
    // wants the key later must copy it.
    static constexpr auto WELCOME = "orderboard_welcome", OPEN_DETAILS = "order_open_details",
                          COMPLETE = "order_complete", CANCEL = "order_cancel", SKIP = "order_skip",
                          BONUS = "order_bonus", NOT_ALL_COOLDOWN = "order_not_all_cooldown",
                          ALL_COOLDOWN = "order_all_cooldown";
};

// A board on which the player fulfils orders. Kinds differ in their bonus.
class BaseOrderboardModel : public FakeWorkTargetModel, public IProduction {
public:
    using CostModels = std::vector<Ref<CostModel>>;
    using FakeWorkTargetModel::FakeWorkTargetModel;
    // Defined out of line, because IOrderController is only forward declared here and the Ref to
    // it is released by this destructor.
    ~BaseOrderboardModel() override;

    // The board keeps ownership; the pointer is for use while the board is alive.
    IOrderController* orderController() const { return _orderController; }
    // While this is true the window's Refresh returns at once, so the full counter, the details
    // and the cards stay as they are during the show.
    bool isBonusProcessStarted() const { return _isBonusProcessStarted; }
    BaseOrderboardAttributes& orderboardAttributes() const;
    int baseRewardResourceId() const { return orderboardAttributes().rewardResourceId; }
    int rareRewardResourceId() const { return orderboardAttributes().rareRewardResourceId; }
    const std::vector<IRawCommentatorData>& commentatorsData() const { return orderboardAttributes().commentators; }
    const std::vector<std::string>& GetUsualCardBgColor() const {
        return StaticAs<BaseOrderboardObjectData>().GetUsualOrderColor();
    }
    const std::vector<std::string>& GetRareCardBgColor() const {
        return StaticAs<BaseOrderboardObjectData>().GetRareOrderCardColor();
    }

    // From its window
    void SendWelcome() { messageSignal.Invoke(OrderboardMessages::WELCOME); }
    void SendOpenDetails() { messageSignal.Invoke(OrderboardMessages::OPEN_DETAILS); }

    // The bonus: first it is shown, then it is the player's.
    virtual void BonusProcess(const std::vector<Cost>& bonus);
    // The second half of BonusProcess. The window calls it when its animation completes, or at
    // once when it is off the screen or shows another board, so the bonus doesn't depend on being
    // seen.
    void UpdateBonus();

    // OrderboardModel hands out this same signal through UpdateNotificationSignal, so a call here
    // also reaches whoever watches the board as a quick access task.
    void UpdateNotification() { updateNotificationSignal.Invoke(); }
    void NotifyReadyToComplete();
    GameNotificationModel* GetReadyNotificationModel();

    // Opening the window is the main action of each kind of board; the kind decides how in
    // GetShowWindowAction. The quick access item executes this action too, and does nothing when
    // it is null.
    Ref<IEntityAction> GetMainAction() override { return GetShowWindowAction(); }
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    Ref<IAction> GetSpendAction(const std::vector<GameResource*>& resources);
    // Empty here; OrderboardModel overrides it with its own list.
    std::vector<int> GetProductionResourceIds() const override { return {}; }
    std::vector<int> FilledWithResourceIds() const override { return {}; }

    // The board travels with its bonus so that a listener can tell whether it still shows that
    // board, and can call UpdateBonus on the right one if it doesn't.
    Signal<const CostModels&, BaseOrderboardModel*> bonusSignal;
    Signal<const std::string&> messageSignal;
    Signal<> skipCompleteSignal;  // the player pays for the end of a cooldown
    Signal<> updateNotificationSignal;
    std::optional<Task<>> dropOrderLootWindowPromise;  // the rewards of orders are shown one after the other

protected:
    void InitRenderer() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    virtual void Prepare();  // its parts, before the first record
    virtual void UpdateOrderboardProperties(const RawOrderboardLocationData* data);
    // Pure, as are the skip below and nothing else among these hooks: a new kind of board must
    // supply both, while it may inherit the rest.
    virtual Ref<IEntityAction> GetShowWindowAction() = 0;
    virtual void SendComplete(int slotIndex, Vec2 notificationPosition);
    virtual void SendSkip(int slotIndex) = 0;
    void SendCancel(int slotIndex);
    void CreateVisit();  // somebody comes for his order
    void OnBonusComplete();

    Ref<IOrderController> _orderController;

private:
    // Only passes the remark on to the window; the state of the board isn't touched here.
    void OnSkipComplete() { messageSignal.Invoke(OrderboardMessages::SKIP); }
    Ref<IAction> LeadHere(IAction* target, bool showPointerArrow);

    bool _isBonusProcessStarted = false;
    bool activeState = false;  // the commentators know that there are orders
    std::vector<Cost> orderboardBonus;
    Ref<GameNotificationModel> readyNotificationModel;
};

// Enough orders within a time bring a bonus.
class OrderboardModel : public BaseOrderboardModel,
                        public IRenderableItem,
                        public IModifiableEntity,
                        public IQuickAccessTask {
public:
    using BaseOrderboardModel::BaseOrderboardModel;
    ~OrderboardModel() override;

    // Zero means a board without a bonus: the window then hides its progress and leaves the timer
    // and the rewards alone.
    int bonusOrderCount() const { return attributes().bonusOrderCount; }
    CostModels bonusRewards() const;  // new ones each time
    // Still owned by the board. The window reads its timer only when bonusOrderCount is above
    // zero.
    ObjectTimerBehavior* orderBonusTimeBehaviour() const { return _orderBonusTimeBehaviour; }
    const std::vector<Ref<RandomSetChoice>>& GetRandoms() const { return attributes().randomChoices(); }
    OrderboardLayout* layout() const { return attributes().layout(); }
    std::string rewardHolderImageUrl() const;

    bool ShowModifier() const;
    // The window asks this only after ShowModifier has said yes, so the banner goes with a visible
    // modifier pin.
    bool ShowPerkBanner() const;  // it advertises the pass of a season
    void OnPerkBannerClicked();
    float randomProbabilityBonus() const { return _randomProbabilityBonus; }

    void BonusProcess(const std::vector<Cost>& bonus) override;
    bool isBusy() const override;
    // The same list that the window shows as possible random rewards, so both stay in step.
    const std::vector<Ref<RandomSetChoice>>& useRandom() const override { return GetRandoms(); }
    std::vector<int> GetProductionResourceIds() const override;

    // The qualified name makes this a direct call. Without it the virtual call would come back
    // here and never end.
    int libraryId() const override { return BaseOrderboardModel::libraryId(); }
    bool IsModifiedBy(const ModifierModel& modifier) const override;
    void OnModifierChange(const std::string& type) override;

    bool HasCompleteNotification() const override;
    // Points at a member, so it is valid only as long as the board is.
    Signal<>* UpdateNotificationSignal() override { return &updateNotificationSignal; }

    // The name picks the view. The quick access item asks for "object-card-item" and treats the
    // result as an ObjectCardItem.
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    BaseRenderableItem* GetOrderboardQuickItem();
    BaseRenderableItem* GetObjectCardItem();

    // The window answers this by working out the modifier pin and the perk banner again.
    Signal<> ModifierChangeSignal;
    // A plain number that tells nobody when it changes: the window reads it when it draws its
    // content and at each Refresh.
    int orderCount = 0;  // towards the bonus

protected:
    void Prepare() override;
    void AfterRemove() override;
    void OnLastBuildupComplete() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void UpdateOrderboardProperties(const RawOrderboardLocationData* data) override;
    void DispatchChangeStateSignal() override;
    void ShowProcessing() override;
    GraphicStateData* GetConstructedState() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void SendComplete(int slotIndex, Vec2 notificationPosition) override;
    void SendSkip(int slotIndex) override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    bool NeedToShowBuildupOrUpgradeBubble() const override;
    void OnCostsRequirementsNotMet() override { ShowBubble(); }

private:
    // The cast is to a reference, so attributes of another kind throw std::bad_cast instead of
    // giving null. This class must be used with OrderboardAttributes.
    OrderboardAttributes& attributes() const { return dynamic_cast<OrderboardAttributes&>(orderboardAttributes()); }
    void OnModifiersInit();
    void CheckQuickAccessButton() const;

    Ref<ObjectTimerBehavior> _orderBonusTimeBehaviour;
    Ref<EntityModifiersController> _modifierController;
    Ref<ModifierModel> _randomModifier;
    // Zero until a modifier gives something.
    float _randomProbabilityBonus = 0;
};

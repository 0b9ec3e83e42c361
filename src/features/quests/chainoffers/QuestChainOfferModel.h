/*
 * Declares a chain offer and the items that stand for its quests. The offer owns the items, and
 * they point back to it without owning it. Changes travel upwards by signals, from quest to item
 * to offer, while the items read the payment from the offer whenever they are asked.
 */
#pragma once
#include "app/base/Timers.h"
#include "data/quests/QuestChainOffers.h"
#include "net/Forward.h"
#include "ui/scrollers/Scroller.h"

class CostModel;
class IUserData;
class QuestChainOfferModel;
class QuestChainOfferProductModel;
class QuestData;
class QuestModel;

// One quest of a chain, also before the player has it.
class QuestChainOfferQuestItemModel : public Object, public IRenderableEnhancedModel {
public:
    QuestChainOfferQuestItemModel(QuestData* questData, QuestChainOfferModel* offer, IUserData* userData);
    ~QuestChainOfferQuestItemModel() override;

    // Also starts to listen when it finds a quest model it did not know, so it is more than a
    // getter.
    QuestModel* GetQuestModel();  // none before its turn
    const std::string& Title() const;
    bool IsNew();
    bool IsActive();
    bool IsRewardAvailable();
    bool IsRewardTaken();
    bool IsPayed() const;
    bool CanHelp();

    // Before the purchase both lead to it.
    void Help();
    void GetReward();
    void OnDisplayQuest();
    void PlayShineAnimation() {
        // The whole chain can be asked to shine at once; only quests with a reward to take
        // respond.
        if (IsRewardAvailable()) PlayShineAnimationSignal.Invoke();
    }
    void AttractAttention() { AttractAttentionSignal.Invoke(); }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<> OnQuestStateChangeSignal, OnNewQuestNotificationChangeSignal, QuestUnavailableSignal,
        AttractAttentionSignal, PlayShineAnimationSignal;
    Ref<CostModel> Reward;  // its first, or none

private:
    void OnQuestStateChange();

    const Ref<QuestData> _questData;
    // Not owned: the offer holds this item in Quests, and a Ref back would make a cycle that keeps
    // both alive.
    QuestChainOfferModel* const _questChainOfferModel;
    IUserData* const _userData;
    // Weak, as the item does not own the quest, and a later lookup may bring another model.
    Weak<QuestModel> _questModel;
    // Whether the quest was new at the last change heard, to tell a change of newness from other
    // changes.
    bool _wasNew = false;
};

// A chain of quests that is for sale for a while.
class QuestChainOfferModel : public Object, public ITriggerable {
public:
    QuestChainOfferModel(QuestChainOfferData* libraryData, IUserData* userData);
    ~QuestChainOfferModel() override;

    int instanceId() const override { return _id; }
    BaseTimer* Timer() const { return _timerBehavior->GetTimer(); }
    // Depends on the timer alone, not on the payment or on quests left to do.
    bool IsActive() const { return _timerBehavior->running(); }
    bool HasNewQuest() const;
    bool HasAvailableReward() const { return GetAvailableRewardsCount() > 0; }
    int GetAvailableRewardsCount() const;

    void Update(const RawUserQuestChainOfferData* record);
    // Changes nothing in the offer itself; listeners are told to read its state again.
    void OnTrigger() override { OnStateChange.Invoke(); }
    void OnQuestAdded(const QuestModel* quest);
    void ShowPurchaseWindow();

    Signal<> OnStateChange, OnQuestNewNotificationChange;
    const std::string TitleAlias;
    const RawQuestChainOfferUiConfigData UiConfig;
    Ref<QuestChainOfferProductModel> Product;
    std::vector<Ref<QuestChainOfferQuestItemModel>> Quests;
    // Update sets it from the user's record, so a purchase counts here once that record has
    // arrived.
    bool IsPayed = false;

private:
    void AddQuestItemModel(QuestData* questData);
    void DispatchStateChangeSignal() { OnStateChange.Invoke(); }
    void DispatchQuestNewNotificationChangeSignal() { OnQuestNewNotificationChange.Invoke(); }

    const int _id;
    IUserData* const _userData;
    // Declared after _id because members are initialised in this order, and the behavior is handed
    // this offer while it is still being constructed.
    const Ref<TimerBehavior> _timerBehavior;
};

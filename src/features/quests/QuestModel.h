#pragma once
#include "app/base/Timers.h"
#include "data/Forward.h"
#include "data/quests/Dialogs.h"
#include "features/events/TimeLimitedEntity.h"
#include "features/quests/IQuestBookEntity.h"
#include "foundation/IRenderableItem.h"
#include "net/InUse.h"

class ConditionsHandler;
class CostModel;
class IUserData;
class QuestConditionModel;
struct CharacterQuestAction;
struct CostData;
struct RawUserQuestConditions;

struct QuestState {
    static constexpr auto ACTIVE = "active",
                          COMPLETED = "completed",  // its reward waits
        ARCHIVED = "archived";
};

// One quest of the player. The server says how far it is; the player takes it, follows it and claims its reward.
class QuestModel : public TimeLimitedEntity,
                   public IDialogModel,
                   public TemplatedItem,
                   public IQuestBookEntity,
                   public ITriggerable,
                   public IWaiting {
public:
    using Costs = std::vector<Ref<CostModel>>;
    using Conditions = std::vector<Ref<QuestConditionModel>>;

    QuestModel(QuestData* staticModel, IUserData* userData);
    ~QuestModel() override;

    int instanceId() const override;
    std::string name() const override;
    const std::string& description() const;
    const std::string& iconUrl() const;
    const std::string& questType() const;
    bool hidden() const;
    bool isActive() const { return state == QuestState::ACTIVE; }
    bool isCompleted() const override { return state == QuestState::COMPLETED; }
    bool isArchived() const override { return state == QuestState::ARCHIVED; }
    bool isNew() const override { return _isNew && isActive(); }
    bool isProcessing() const { return IsInUse(this); }
    void UpdateWaiting() override;
    bool IsStateEquals(const std::string& newState) const { return newState.empty() || newState == state; }
    int sortMajorIndex() const override;
    int sortMinorIndex() const override;
    int LocationId() const override;  // 0: everywhere
    bool IsCharacterQuest() const;
    std::string CharacterIconUrl() const;
    const std::vector<CostData>& rewards() const;
    const Costs& GetRewardModels();

    virtual bool isExpired() const;
    virtual void SetExpired(bool) {}
    virtual bool NeedToShowRewardWindow() const { return !hidden(); }
    virtual bool canBeAddedToQuestBook() const;
    virtual bool CanTakeRewardAutomatically() const { return isCompleted() && hidden(); }
    bool isDailyTask() const override { return false; }

    // Its time
    int eventId() const override;
    int episodeId() const override;
    int seasonId() const override;
    bool isTimeLimited() const override { return TimeLimitedEntity::isTimeLimited(); }
    // Can it be neither done nor read again? The archive keeps what is done.
    bool isOver() const override { return (_isGone && !isArchived()) || !alive(); }
    int QuestColorId() const;  // of its card
    bool isLifetimeLimited() const { return lifeTimer->running(); }
    BaseTimer* GetLifeTimer() const { return lifeTimer->GetTimer(); }
    void OnTrigger() override { changeStateSignal.Invoke(); }

    // Its conditions
    const Conditions& GetConditions() const;
    int GetConditionsCount() const { return static_cast<int>(GetConditions().size()); }
    int GetCompletedConditionsCount() const;
    int GetTotalConditionsCapacity() const;
    int GetTotalConditionsProgress() const;

    // What the player does with it
    virtual void OnDisplayQuest();        // he sees it
    virtual void HandlePanelItemClick();  // shows it, or claims its reward
    virtual void ExecuteNotificationAction() { HandlePanelItemClick(); }
    void SendGetRewardsCommand();
    virtual Ref<AbstractCommand> GetRewardCommand();
    virtual void OnGetRewardHandleComplete() {}

    // Its story
    virtual void ShowNewQuestNotification();
    void ShowDialog();  // what is due and wasn't seen
    void ShowViewDialog();
    bool hasDialogsToReview() const override;
    void ReviewDialogs() override;
    bool IsViewedDialog(const std::string& event) const { return std::ranges::count(viewedDialogs, event); }
    void LogDialogViewed() override;
    void LogDialogReviewed() override;
    void LogDialogSkip() override;

    const CharacterQuestAction* GetCharacterQuestAction(int characterId) const;
    std::vector<CharacterQuestAction> GetCharacterQuestActions() const;

    // Replies
    virtual void Init(const RawUserQuestData* data);  // the first one, if there is any
    void Update(const RawUserQuestData* data, bool notify);
    virtual void UpdateConditions(const RawUserQuestConditions& conditions);
    virtual void Dispose();
    virtual void ClearSignals();

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    std::string ItemTemplate(const std::string& itemType) override;  // empty: its definition draws itself
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/QuestWindow/QuestBookWindowItem";
    }

    // The order of the quest book: true when the first one comes first.
    static bool SortByIndexes(const IQuestBookEntity* a, const IQuestBookEntity* b);

    Signal<> changeStateSignal;  // after every record, changed or not
    Signal<> completeConditionSignal;
    const Ref<QuestData> staticModel;
    IUserData* const userData;
    const Ref<ConditionsHandler> conditionsHandler;

protected:
    virtual void OnCompleteCondition();
    virtual void ShowQuestNotification(const std::string& text);
    virtual void ShowCompleteQuestNotification();
    virtual void SendCompleteQuestAnalytics();
    virtual std::string GetNotificationText() const;
    bool notificationsEnabled() const;

    std::string state;
    bool _isNew = false;
    bool _isGone = false;  // done for good, or withdrawn

private:
    void SetState(const std::string& value, bool notify);
    void ShowInQuestBook();
    void OpenDialog(const DialogData* dialog);
    BaseRenderableItem* WithTick(BaseRenderableItem* item) const;

    Ref<TimerBehavior> lifeTimer;
    Costs rewardModels;
    std::vector<std::string> viewedDialogs;
};

// Which type of quest has which model, where it isn't the plain one. One line beside the model's class:
//     static const QuestKind daily(QuestType::DAILY_TASK, MakeQuest<DailyTaskQuestModel>);
class QuestKind {
public:
    using Maker = Ref<QuestModel> (*)(QuestData* staticModel, IUserData* userData);
    QuestKind(const char* type, Maker make);
};
template<class M>
Ref<QuestModel> MakeQuest(QuestData* staticModel, IUserData* userData) {
    return New<M>(staticModel, userData);
}

/*
 * Joins a world object, its timer and its quests into one model for windows, cards and quick
 * access. A record enters through UpdateDomainProperties, which sets the status and passes time
 * and quest ids on; InitQuests then has the controller build the quests. What is possible at the
 * moment is computed on each call from the status, the timer, the controller and isProcessing, so
 * nothing has to be kept in step. Changes reach the outside through the controller's signals and
 * messageSignal.
 */
#pragma once
#include "data/objects/QuestSets.h"
#include "features/hud/QuickAccess.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/sets/QuestSetController.h"
#include "world/objects/FakeWorkTargetModel.h"

class ObjectTimerBehavior;

// The status is kept as a std::string, so comparing it with these constants compares the text and
// not the pointers.
struct QuestSetStatus {
    static constexpr auto STATUS_ACTIVE = "active", STATUS_FINISHED = "finished", STATUS_RECHARGED = "recharged",
                          STATUS_END_GENERATIONS = "end_generations";
};

// What the commentators of a set's window hear of.
struct QuestSetAction {
    static constexpr auto ACTION_QUEST_COMPLETE = "quest_complete", ACTION_QUEST_GET_REWARD = "quest_get_reward",
                          ACTION_QUEST_SET_START = "quest_set_start",
                          ACTION_QUEST_SET_GET_BONUS = "quest_set_get_bonus",
                          ACTION_COOLDOWN_SPEED_UP = "cooldown_speed_up",
                          ACTION_MILESTONE_GET_REWARD = "milestone_get_reward";
};

// An object that offers a few quests for a while, and then rests. The server chooses the quests and leads from status
// to status.
class BaseQuestSetObjectModel : public FakeWorkTargetModel,
                                public IRenderableItem,
                                public IQuestHome,
                                public IQuickAccessTask {
public:
    // Also the key by which GetViewType and Render recognise the quick access item.
    static constexpr auto QuickAccessItemType = "quest-set-object-quick-access-item";
    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~BaseQuestSetObjectModel() override;

    bool isActiveState() const { return status == QuestSetStatus::STATUS_ACTIVE; }
    // The timer must have run out as well: a recharged set with time left cannot start yet.
    bool canStart() const { return !isTimerRunning() && status == QuestSetStatus::STATUS_RECHARGED && !isProcessing(); }
    virtual bool canFinish() const;
    virtual bool isOnCooldown() const = 0;
    // When true, the controller does not let active quests expire although no timer runs.
    virtual bool isActiveStateUnlimited() const { return false; }
    // Turns false during any processing, even though the quests themselves stay built.
    bool isQuestsReady() const { return questSetController->isQuestsReady() && !isProcessing(); }
    const IQuestSetController::Quests& quests() const { return questSetController->quests(); }
    Signal<>& questInitializedSignal() const { return questSetController->questsInitializedSignal(); }
    Signal<>& QuestStateChangeSignal() const { return questSetController->QuestStateChangeSignal(); }
    bool HasRewards() const { return questSetController->HasRewards(); }
    int skipAmount() const;
    BaseTimer* GetTimer() const;
    BaseQuestSetAttributes& baseQuestSetAttributes() const;
    const std::vector<IRawCommentatorData>& commentatorsData() const { return baseQuestSetAttributes().commentators; }
    // The attributes must have a layout, since the pointer is followed unchecked.
    const BaseQuestSetLayoutConfig& layoutConfig() const { return *baseQuestSetAttributes().layout; }

    virtual void Start() = 0;
    virtual void Skip() = 0;
    virtual void Finish() = 0;
    void ShowWindow();
    // The base opens the window without picking a quest; QuestSetObjectModel also remembers which
    // one was asked for.
    void ShowQuest(QuestModel*) override { ShowWindow(); }
    void InitQuests() override { questSetController->InitQuests(); }
    void AfterAreaUnlock() override {
        // An object that is not yet constructed builds no quests here.
        if (isConstructed()) InitQuests();
    }
    virtual Ref<IEntityAction> GetShowWindowAction() = 0;
    Ref<IEntityAction> GetMainAction() override { return GetShowWindowAction(); }

    bool HasCompleteNotification() const override { return HasRewards(); }
    // The notification depends on the state of the quests, so the signal that reports their
    // changes also tells when to look again.
    Signal<>* UpdateNotificationSignal() override { return &QuestStateChangeSignal(); }
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    Signal<const std::string&> messageSignal;  // a QuestSetAction
    // Written by the derived class from the record; the methods here only read it.
    std::string status;

protected:
    void AfterNew() override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    bool isTimerRunning() const;
    void UpdateQuestsAndTimer(const RawQuestSetData& data);

    // Set from AfterNew on and not null after that, be it the working controller or the idle one.
    Ref<IQuestSetController> questSetController;

private:
    // Stays null for an object without user data.
    Ref<ObjectTimerBehavior> timerBehavior;
};

// Gives a bonus once the rewards of all its quests are taken.
class QuestSetObjectModel : public BaseQuestSetObjectModel {
public:
    using BaseQuestSetObjectModel::BaseQuestSetObjectModel;
    ~QuestSetObjectModel() override;

    // The same timer measures the active time and the rest; a bonus already applied tells that it
    // is the rest.
    bool isOnCooldown() const override { return isTimerRunning() && isBonusApplied; }
    // All built quests must be archived while the set is still active. With two of three rewards
    // taken it is false, and HasRewards is true if the third one waits.
    bool canGetBonus() const { return !isBonusApplied && isActiveState() && questSetController->CanGetBonus(); }
    int completedQuestAmount() const { return questSetController->GetCompletedQuestAmount(); }
    // Counts the ids from the server, so it is known before the quests are built.
    int questsAmount() const { return questSetController->questsAmount(); }
    const std::vector<Ref<GameResource>>& GetRandomResources();
    const std::vector<Ref<RandomSetChoice>>& useRandom() const override;

    void Start() override;
    void Skip() override;
    void Finish() override;
    void GetBonus();
    void ShowQuest(QuestModel* quest) override;
    Ref<IEntityAction> GetShowWindowAction() override;
    // The bonus is added here because once all rewards are taken HasRewards is false, and the
    // notification would vanish with the bonus still waiting.
    bool HasCompleteNotification() const override { return HasRewards() || canGetBonus(); }

    bool isBonusApplied = false;
    // Weak, so the object does not keep a quest alive that has left the set.
    Weak<QuestModel> targetQuestModel;  // what the window shows first

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void OnLastBuildupComplete() override;
    void AfterRemove() override;

private:
    const std::vector<int>& randomResourceIds() const;
    void CheckQuickAccessButton() const;

    // No value means not looked up yet; an empty list is a result too and is not looked up again.
    std::optional<std::vector<Ref<GameResource>>> randoms;
    // Mutable because useRandom is const and fills it on first use.
    mutable std::vector<Ref<RandomSetChoice>> randomChoices;
};

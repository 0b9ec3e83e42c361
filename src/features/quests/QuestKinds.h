/*
 * Declares the quest models that behave differently from the plain QuestModel, mostly by
 * overriding the hooks it calls on clicks, replies, claims and notices. All but the story quest
 * derive from HomeQuestModel, which keeps them out of the quest book. Several hold a weak link to
 * an IQuestHome, which is told of clicks or claimed rewards and opens the window in their place.
 * Without a home those calls do nothing. The placeholder at the end is no quest, just an entry for
 * the book.
 */
#pragma once
#include "features/quests/QuestModel.h"

class AppliedCostData;
class SeasonData;
class SeasonModel;
class SeasonTaskPointsModifierModel;
struct Cost;

// Quests that live in a window of their own: the book doesn't list them.
class HomeQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool canBeAddedToQuestBook() const override { return false; }
    // Claims without looking at the state, so the caller makes sure that the quest is completed. A
    // call while the quest is in use is dropped by SendGetRewardsCommand.
    void GetReward() { SendGetRewardsCommand(); }
};

// Adds no behaviour; it gives contest quests a class of their own, which the maker table uses for
// two quest types.
class ContestQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
};

// How a quest stood, for whoever wants to know whether that has changed.
struct QuestStateSnapshot {
    // The defaulted comparison takes in every field, so a flag added below is compared without
    // further work. A quest seen as {new, active} and later as {active} gives two unequal
    // snapshots.
    bool operator==(const QuestStateSnapshot&) const = default;
    bool IsEquals(const QuestStateSnapshot& other) const { return *this == other; }

    bool isNew = false, isActive = false, isCompleted = false;
};

// Where a quest of a phase, a set or an unlocker belongs. That object puts itself in.
class IQuestHome {
public:
    // A home has to implement just ShowQuest. The defaults stand for one that hasn't failed and
    // takes no interest in claims or notices.
    virtual bool isFailed() const { return false; }
    virtual void ShowQuest(QuestModel* quest) = 0;  // opens its window
    virtual void OnQuestRewardClaimed(QuestModel*) {}
    virtual void ShowQuestNotification(QuestModel*, const std::string& /*text*/) {}
};

class QuestMapQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    // A quest without a phase counts as not failed.
    bool isFailed() const { return phase && phase->isFailed(); }
    void UpdateConditions(const RawUserQuestConditions& conditions) override;
    void OnGetRewardHandleComplete() override {
        if (phase) phase->OnQuestRewardClaimed(this);
    }
    // Replaces the base click, so a completed quest opens its window here instead of being claimed
    // at once. The claim has to come from elsewhere, such as GetReward.
    void HandlePanelItemClick() override {
        if (phase) phase->ShowQuest(this);
    }

    // Weak, so the quest doesn't keep its phase alive; test it before each use, as the methods
    // above do.
    Weak<IQuestHome> phase;

protected:
    void OnCompleteCondition() override;
};

class QuestSetModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    // Expiry is a flag set from outside, in place of the base's check of endTime against the
    // clock.
    bool isExpired() const override { return _isExpired; }
    // Tells the listeners even when the value is the same as before.
    void SetExpired(bool value) override {
        _isExpired = value;
        changeStateSignal.Invoke();
    }
    int difficulty() const;
    // A set is read through its first condition. The result is null when there are none, and the
    // pointer stays owned by the list of conditions.
    QuestConditionModel* GetCondition() const {
        return GetConditions().empty() ? nullptr : GetConditions().front().get();
    }
    void HandlePanelItemClick() override;
    // New sets raise no notice, and the empty OnCompleteCondition below drops the progress notice
    // along with completeConditionSignal. The notice of completion remains, with its text from
    // GetNotificationText.
    void ShowNewQuestNotification() override {}
    void ExecuteNotificationAction() override {
        if (target) target->ShowQuest(this);
    }
    std::string GetItemPrefab(const std::string&) const override { return "Prefabs/Items/QuestSet/QuestSetItem"; }
    void Dispose() override {
        HomeQuestModel::Dispose();
        // Written directly, not through SetExpired: the base has just removed the listeners that
        // it would call.
        _isExpired = false;
    }

    Weak<IQuestHome> target;
    Signal<> showWindowSignal;

protected:
    void OnCompleteCondition() override {}
    std::string GetNotificationText() const override;

private:
    bool _isExpired = false;
};

class QuestUnlockerQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void GetStageRewards() { SendGetRewardsCommand(); }
    // Runs through the weak link, so a claim that ends after the unlocker has gone is simply not
    // passed on.
    void OnGetRewardHandleComplete() override {
        if (target) target->OnQuestRewardClaimed(this);
    }
    void HandlePanelItemClick() override {
        if (target) target->ShowQuest(this);
    }

    Weak<IQuestHome> target;
};

class QuestWaveSetQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    // Defined out of line, where AppliedCostData can be a complete type. Here it is just
    // forward-declared, while _pendingReward holds a Ref to it.
    ~QuestWaveSetQuestModel() override;
    int RewardAmount() const;
    Ref<AbstractCommand> GetRewardCommand() override;
    void SetPendingReward(AppliedCostData* applied);
    void ApplyPendingReward();  // once its animation is over
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetConditions/QuestWaveSetTaskItem";
    }

    Signal<> OnGetRewardSignal;

protected:
    void SendCompleteQuestAnalytics() override;

private:
    Ref<AppliedCostData> _pendingReward;
};

class SeasonQuestModel : public HomeQuestModel {
public:
    SeasonQuestModel(QuestData* staticModel, IUserData* userData);
    ~SeasonQuestModel() override;
    int level() const;
    bool isLevelReached() const;
    int seasonResourceId() const;
    SeasonModel* seasonModel() const;                                                 // once it runs
    virtual SeasonTaskPointsModifierModel* pointModifier() const { return nullptr; }  // a perk that brings more points
    // The default is an optional that holds zero, so has_value() is true even where
    // pointModifier() returns null.
    virtual std::optional<float> pointModifierValue() const { return 0.f; }
    void ExecuteNotificationAction() override;
    void OnDisplayQuest() override;
    void GetRewards();
    bool canSkipQuest() const;
    void Skip();
    void ClearSignals() override;
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    Signal<> levelReachedSignal;
    // Const, so the constructor has to set it and the quest keeps the same season data for life.
    const Ref<SeasonData> seasonData;

protected:
    virtual std::string itemView() const { return "SeasonTaskQuestItem"; }

private:
    void OnLevelUp(int level, const std::vector<Cost>& rewards);
};

class SeasonDailyTaskQuestModel : public SeasonQuestModel {
public:
    using SeasonQuestModel::SeasonQuestModel;
    SeasonTaskPointsModifierModel* pointModifier() const override;
    std::optional<float> pointModifierValue() const override;
    // The signal must fire first: the base Dispose calls the virtual ClearSignals, which removes
    // the listeners of removeQuestSignal too. In the other order nobody would hear that the quest
    // is leaving.
    void Dispose() override {
        removeQuestSignal.Invoke();
        SeasonQuestModel::Dispose();
    }
    void ClearSignals() override {
        SeasonQuestModel::ClearSignals();
        removeQuestSignal.RemoveAll();
    }

    Signal<> removeQuestSignal;

protected:
    std::string itemView() const override { return "SeasonDailyTaskQuestItem"; }
};

class CharacterCollectionQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    // Stays false even for a hidden quest, which the base would claim by itself on completion.
    bool CanTakeRewardAutomatically() const override { return false; }
    Ref<AbstractCommand> GetRewardCommand() override;

protected:
    // Completion still runs through ShowCompleteQuestNotification, but its analytics step does
    // nothing for this kind.
    void SendCompleteQuestAnalytics() override {}
};

// Derives from QuestModel directly, so the book may list it under the usual rules on hidden,
// archived and location.
class QuestStoryQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    // The base says no for hidden quests; a story quest shows its reward window either way.
    bool NeedToShowRewardWindow() const override { return true; }
    bool CanTakeRewardAutomatically() const override { return false; }
    bool IsTargetQuestAvailable() const;
};

// The player's score in a local rating, and the way into one.
class LocalRatingGoalQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    int GetConditionProgress() const;

protected:
    // The base sends its new, progress and completion notices through this method, so emptying it
    // silences all three. The completion sound, analytics and signals are decided elsewhere and
    // aren't touched.
    void ShowQuestNotification(const std::string&) override {}
};

class LocalRatingUnlockQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void UpdateConditions(const RawUserQuestConditions& conditions) override;
    // Goes straight to the home; the base would treat the notice like a click on the quest's
    // panel.
    void ExecuteNotificationAction() override {
        if (target) target->ShowQuest(this);
    }

    Weak<IQuestHome> target;
};

class EventMilestoneGoalQuestModel : public LocalRatingGoalQuestModel {
public:
    using LocalRatingGoalQuestModel::LocalRatingGoalQuestModel;
};

class EventMilestoneUnlockQuestModel : public LocalRatingUnlockQuestModel {
public:
    using LocalRatingUnlockQuestModel::LocalRatingUnlockQuestModel;
    // Opens nothing, where the inherited version would ask the home to show the quest.
    void ExecuteNotificationAction() override {}

protected:
    // Hands the text to the home instead of raising a game notification. Without a home the notice
    // is dropped.
    void ShowQuestNotification(const std::string& text) override {
        if (target) target->ShowQuestNotification(this, text);
    }
};

// The only page of an empty quest book.
class ZeroQuestPlaceholderModel : public Object, public IQuestBookEntity {
public:
    // The values from here on are fixed and neutral, as no player record stands behind this entry.
    int instanceId() const override { return 0; }
    std::string name() const override { return ""; }
    int sortMajorIndex() const override { return 0; }
    int sortMinorIndex() const override { return 0; }
    bool isCompleted() const override { return false; }
    bool isNew() const override { return false; }
    bool isDailyTask() const override { return false; }
    bool isTimeLimited() const override { return false; }
    bool isArchived() const override { return false; }
    // Goes with the empty ReviewDialogs: there is nothing to replay.
    bool hasDialogsToReview() const override { return false; }
    void ReviewDialogs() override {}
    int LocationId() const override { return 0; }
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/QuestWindow/ZeroQuestPlaceholderItem";
    }
};

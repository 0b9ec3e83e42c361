/*
 * Adapts quests to local ratings and event milestones. A goal quest stays out of the quest book
 * and drops its notification, while an unlock quest hands its notification action to a target; the
 * milestone kind hands over the notification itself as well.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

// The player's score in a local rating, and the way into one.
class LocalRatingGoalQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool canBeAddedToQuestBook() const override { return false; }
    int GetConditionProgress() const;

protected:
    void ShowQuestNotification(const std::string&) override {}
};

class LocalRatingUnlockQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    void UpdateConditions(const RawUserQuestConditions& conditions) override;
    void ExecuteNotificationAction() override {
        if (target) target->ShowQuest(this);
    }

    // Weak, so that the quest doesn't keep its home alive. Both users test it first and do nothing
    // when it is unset or gone.
    Weak<IQuestHome> target;
};

class EventMilestoneGoalQuestModel : public LocalRatingGoalQuestModel {
public:
    using LocalRatingGoalQuestModel::LocalRatingGoalQuestModel;
};

class EventMilestoneUnlockQuestModel : public LocalRatingUnlockQuestModel {
public:
    using LocalRatingUnlockQuestModel::LocalRatingUnlockQuestModel;

protected:
    void ShowQuestNotification(const std::string& text) override {
        if (target) target->ShowQuestNotification(this, text);
    }
};

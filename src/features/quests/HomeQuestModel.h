#pragma once
#include "features/quests/QuestModel.h"

// Quests that live in a window of their own: the book doesn't list them. Their notices open that window, and so does
// whoever is led to them.
class HomeQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool canBeAddedToQuestBook() const override { return false; }
    void ExecuteNotificationAction() override = 0;
    void HandlePanelItemClick() override { ExecuteNotificationAction(); }
    void GetReward() { SendGetRewardsCommand(); }
};

class ContestQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool canBeAddedToQuestBook() const override { return false; }
};

// How a quest stood, for whoever wants to know whether that has changed.
struct QuestStateSnapshot {
    bool operator==(const QuestStateSnapshot&) const = default;
    bool IsEquals(const QuestStateSnapshot& other) const { return *this == other; }

    bool isNew = false, isActive = false, isCompleted = false;
};

// Where a quest of a phase, a set or an unlocker belongs. That object puts itself in.
class IQuestHome {
public:
    virtual bool isFailed() const { return false; }
    virtual void ShowQuest(QuestModel* quest) = 0;  // opens its window
    virtual void OnQuestRewardClaimed(QuestModel*) {}
    virtual void ShowQuestNotification(QuestModel*, const std::string& /*text*/) {}
};

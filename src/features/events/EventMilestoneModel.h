/*
 * Declares the client's side of one milestone track, which serves the side panel as a shortcut,
 * the qualification window as something to unlock, and its quests as a place to lead to. Data
 * comes in through Update, and views read the getters and listen to the signals. The lock and the
 * milestones are separate: the unlock chain decides isLocked, while points and index move with the
 * server's records.
 */
#pragma once
#include "features/events/IQualificationEntity.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "features/quests/HomeQuestModel.h"
#include "features/seasons/ratings/RatingQuestModels.h"

class EventMilestoneData;
class EventMilestoneUIConfig;
class IUserData;
class MilestoneData;
class QuestData;
struct IRawUserEventMilestoneData;

// A track of points with a reward at each milestone. The server counts and pays.
class EventMilestoneModel : public TemporaryPanelItemModel,
                            public IQualificationEntity,
                            public IQuestHome,
                            public ISubject {
public:
    EventMilestoneModel(IUserData* userData, EventMilestoneData* staticData);
    ~EventMilestoneModel() override;

    int instanceId() const override;
    // The base is named because a plain call to timer() would call this override again.
    BaseTimer* timer() const override { return TemporaryPanelItemModel::timer(); }
    const EventMilestoneUIConfig& ui() const;
    // This is about time alone; isLastMilestoneReached tells whether the milestones are done.
    bool isCompleted() const { return !timerBehavior->running(); }
    bool isOver() const override { return isCompleted(); }

    // Goes on counting across the rounds of a repeating track.
    int totalPoints() const { return _points; }
    int GetPoints() const;                                  // within the round, where the track repeats
    int milestoneIndex() const { return _milestoneIndex; }  // of the next one
    bool isLastMilestoneReached() const;
    const MilestoneData& GetCurrentMilestone() const;  // the next one; at the end the last
    int getMinMilestonePoint() const;
    int getMaxMilestonePoint() const;
    int GetFinalMilestoneRewardAmount() const;

    // The qualification
    const QualificationProgressBarConfig& qualificationProgressBarConfig() const override;
    bool isLocked() const override;
    int unlockQuestChainLength() const override { return static_cast<int>(unlockCompleteQuestChain.size()); }
    int GetActiveUnlockQuestIndex() const override;
    // Null while no step of the chain is being followed.
    QuestModel* unlockQuest() const override { return _unlockQuest; }
    bool IsUnlockQuest(const QuestModel* quest) const { return IndexInChain(quest) >= 0; }
    // Public because the handler also calls it when a quest arrives between two updates.
    void SetUnlockQuest(EventMilestoneUnlockQuestModel* quest);
    bool isSeen() const override;
    void SendWasSeen() override;
    void ShowQuest(QuestModel*) override { ShowWindow(); }
    void ShowQuestNotification(QuestModel* quest, const std::string& text) override;

    void Update(const IRawUserEventMilestoneData& data);
    // Call this before letting go of the model, since it stops the timer and takes the listener
    // off the quest.
    void Remove();
    void ShowWindow();
    void OnTrigger() override {}  // the server's answer ends or renews it
    void OnShortcutClick() override { ShowWindow(); }
    TemporaryPanelInternalItem* GetInternalItemPrefab() const override;
    std::string GetIconUrl() const override;
    std::string shortcutNameAlias() const override { return "ui_hud_milestones"; }

    Signal<> updateStateSignal;  // another unlock quest has begun
    // lastMilestoneCompleteSignal stays silent on a repeating track.
    Signal<> lastQuestCompleteSignal, changePointSignal, lastMilestoneCompleteSignal;

    const Ref<EventMilestoneData> eventMilestoneData;

private:
    void InitUnlockQuest();
    QuestModel* GetUnlockQuest() const;
    void RemoveUnlockQuest();
    void OnUnlockQuestChange();
    int IndexInChain(const QuestModel* quest) const;
    size_t currentIndex() const;

    IUserData* const userData;
    const std::vector<Ref<QuestData>> unlockCompleteQuestChain;
    // Change this through SetUnlockQuest and RemoveUnlockQuest, which keep the listener attached
    // just as long as the quest is held.
    Ref<EventMilestoneUnlockQuestModel> _unlockQuest;
    // Kept as the server sent them: the points are not cut to the round, and the index can lie
    // beyond the last milestone.
    int _points = 0, _milestoneIndex = 0;
};

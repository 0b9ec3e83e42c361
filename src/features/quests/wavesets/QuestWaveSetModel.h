#pragma once
#include "app/base/Timers.h"
#include "data/quests/QuestWaveSets.h"
#include "net/UserRecords.h"

class GameResource;
class IUserData;
class ProductModel;
class QuestWaveSetQuestModel;

// A campaign as the server keeps it: quests that open in waves, their points, and the milestones that these reach.
class QuestWaveSetModel : public Object, public ITriggerable {
public:
    using Milestone = RawQuestWaveSetMilestoneData;
    using Achieved = RawUserQuestWaveSetAchievedMilestoneData;
    static constexpr auto LastQuestWaveSetWaveIndexKey = "LastQuestWaveSetWaveIndex";

    QuestWaveSetModel(QuestWaveSetData* staticData, IUserData* userData);
    ~QuestWaveSetModel() override;

    int instanceId() const override { return StaticData->Id; }
    int PointsAmount() const { return _record.point_count.value_or(0); }
    BaseTimer* Timer() const { return _timerBehavior->GetTimer(); }
    BaseTimer* ActiveWaveTimer() const { return _activeWaveTimerBehavior->GetTimer(); }
    bool IsPremiumPassWasBought() const { return _record.premium_pass.value_or(0) != 0; }

    bool IsMilestonePassed(const Milestone& milestone) const { return PointsAmount() >= milestone.points; }
    const Milestone* GetMilestoneAbove(int points) const;       // the first that these don't reach, or none
    int GetIndexOfMilestone(const Milestone* milestone) const;  // of none: the last one's
    const Achieved* GetAchievedMilestoneData(int index) const;  // none: it isn't reached
    std::vector<Cost> GetAvailablePremiumRewards() const;

    std::vector<int> GetAvailableQuests() const;  // of all waves so far
    // those that the player has
    std::vector<Ref<QuestWaveSetQuestModel>> GetWaveQuestsByIds(const std::vector<int>& ids) const;
    bool HasAvailableQuests() const;
    int GetQuestIndex(int questId) const;  // within its wave; -1 in none
    void ApplyTasksRewards() const;        // that were held back for their flight

    void Update(const RawUserQuestWaveSetData& record);
    void OnTrigger() override { OnTriggerSignal.Invoke(); }
    void SendGetRewardCommand(int milestoneIndex);
    void SendGetPremiumRewardCommand(int milestoneIndex);
    void SendGetFinalRewardCommand();
    void OnGetReward(const std::vector<Cost>& costs);
    void BuyPremiumPass();
    void TryShowRewardsReminder();
    void CheckUpNewWave();

    Signal<> OnStateChange, OnTriggerSignal, OnClearSignal;
    const Ref<QuestWaveSetData> StaticData;
    const Ref<GameResource> PointResource;
    Ref<ProductModel> PremiumPassProduct;
    const Milestone* NextMilestone = nullptr;
    int NextMilestoneIndex = 0;
    bool IsActive = false, IsLastWave = false, HasNewWave = false;
    bool HasMilestoneReward = false, FinalRewardAvailable = false, FinalRewardTaken = false;

private:
    int currentWaveIndex() const { return _record.wave_index.value_or(0); }
    void End();
    void UpdateNextMilestone();
    void ScheduleWaveNotification() const;
    bool HasRewardToTake(const Achieved& achieved) const;

    IUserData* const _userData;
    const Ref<TimerBehavior> _timerBehavior, _activeWaveTimerBehavior;
    RawUserQuestWaveSetData _record;
    bool _needToShowRewardsReminder = false;
};

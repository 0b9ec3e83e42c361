/*
 * Declares the playtime reward's model, the handler that owns it and the model of its window. The
 * handler replaces or drops ActivePlaytimeReward as records arrive, and the window model looks it
 * up there on each call instead of storing it. Whoever needs one particular reward for longer has
 * to hold a Ref to it.
 */
#pragma once
#include "app/base/Timers.h"
#include "data/offers/PlaytimeRewards.h"
#include "net/UserRecords.h"
#include "ui/windows/WindowBaseModel.h"

class IUserData;

// Rewards for the time that the player spends in the game: one after the other, until the cycle ends and begins anew.
class PlaytimeRewardsModel : public Object, public ITriggerable {
public:
    PlaytimeRewardsModel(int instanceId, PlaytimeRewardData* staticData, IUserData* userData);
    ~PlaytimeRewardsModel() override;
    void Update(const RawUserPlaytimeRewardData& record);
    std::vector<RawPlaytimeRewardMilestoneData> GetCurrentRewardScaleMilestones() const;
    // Null if the milestone has not been reached. The pointer leads into AchievedMilestones, which
    // Update empties and refills, so it must not be kept across an update.
    const RawUserPlaytimeRewardMilestone* GetAchievedMilestone(int index) const {
        return AchievedMilestones.Find(index);
    }
    void SendGetRewardCommand(int milestoneIndex);
    void OnGetReward(const std::vector<Cost>& rewardCosts);
    bool IsLastMilestone() const;
    void Clear();
    int instanceId() const override { return _instanceId; }
    void OnTrigger() override { OnTriggerSignal.Invoke(); }
    BaseTimer* Timer() const { return _timerBehavior->GetTimer(); }
    BaseTimer* ActiveMilestoneTimer() const { return _activeMilestoneTimerBehavior->GetTimer(); }
    // Also true when no time has been set, since it asks whether the timer runs and not whether it
    // has ever run.
    bool MilestoneTimerEnded() const { return !ActiveMilestoneTimer()->running(); }

    Signal<> OnStateChange;    // news from the server
    Signal<> OnTriggerSignal;  // a time is up
    Signal<> OnClearSignal;    // it is over
    const Ref<PlaytimeRewardData> StaticData;
    bool HasReward = false;   // one waits to be taken
    int CurrentPlaytime = 0;  // of the milestone under way
    Dictionary<int, RawUserPlaytimeRewardMilestone> AchievedMilestones;

private:
    const int _instanceId;
    IUserData* const _userData;
    // The first times the whole cycle, the second the milestone under way. Update sets both and
    // Clear takes both times away.
    Ref<TimerBehavior> _timerBehavior, _activeMilestoneTimerBehavior;
    int _currentRewardScaleIndex = 0;
};

class PlaytimeRewardsWindowModel;

class PlaytimeRewardsHandler : public Object {
public:
    PlaytimeRewardsHandler(IUserData* userData, const Records<RawUserPlaytimeRewardData>& authData);
    ~PlaytimeRewardsHandler() override;
    void UpdatePlaytimeRewards(const Records<RawUserPlaytimeRewardData>& block);
    void ShowPlaytimeRewardsWindow();
    bool IsActive() const { return ActivePlaytimeReward; }

    Signal<> ActivePlaytimeRewardChangedSignal;
    Ref<PlaytimeRewardsModel> ActivePlaytimeReward;

private:
    void UpdateButton();
    IUserData* const _userData;
    Ref<PlaytimeRewardsWindowModel> _windowModel;
};

class PlaytimeRewardsWindowModel : public WindowBaseModel {
public:
    PlaytimeRewardsWindowModel(PlaytimeRewardsHandler* handler, IUserData* userData)
        : WindowBaseModel("playtime_rewards"), UserData(userData), _playtimeRewardsHandler(handler) {}
    std::string headerText() const override;
    std::string MessageText() const;
    // Null while no reward is active, and possibly another model on the next call.
    PlaytimeRewardsModel* PlaytimeRewards() const { return _playtimeRewardsHandler->ActivePlaytimeReward; }

    IUserData* const UserData;

private:
    // A plain pointer back, because the handler already holds a Ref to this model and a second Ref
    // would close a circle.
    PlaytimeRewardsHandler* const _playtimeRewardsHandler;
};

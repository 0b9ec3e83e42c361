/*
 * Declares the daily calendar: its days, its window's model and the handler that owns both. The
 * handler moves one timer from day to day, and a day can be taken when it is active and that timer
 * is not running. Views listen to a day's signals for its own changes and to the handler's signal
 * for a change of the active day. The month's reward passes from the handler to the window model,
 * which holds it until the window closes.
 */
#pragma once
#include "app/base/Timers.h"
#include "data/offers/DailyBonuses.h"
#include "features/economy/resources/LootModel.h"
#include "features/rewards/RewardWindowModels.h"
#include "net/UserRecords.h"

class DailyBonusHandler;
class DailyBonusTimerBehavior;

// One day of the calendar.
class DailyBonusDayModel : public Object, public TemplatedItem, public ITriggerable {
public:
    DailyBonusDayModel(DailyBonusDayData* staticModel, DailyBonusHandler* handler)
        : staticModel(staticModel), dailyBonusHandler(handler) {}
    int day() const { return staticModel->day; }
    int delta() const { return staticModel->delta; }
    AbstractResourceData* resource() const { return staticModel->resource; }
    int instanceId() const override { return day(); }
    // Nothing to do here: the timer's behaviour reports the end of the countdown to the handler,
    // which refreshes the active day.
    void OnTrigger() override {}
    bool isProcessing() const { return IsInUse(this); }

    const std::string& status() const { return _status; }
    void SetStatus(const std::string& value);  // "closed", "active", "used"
    bool isClosed() const { return _status == "closed"; }
    bool isActive() const { return _status == "active"; }
    bool isUsed() const { return _status == "used"; }
    BaseTimer* timer() const { return _timer; }
    void SetTimer(BaseTimer* value);  // while it is the active one
    // No timer counts as no wait. An active day with a running timer is not ready, and a used or
    // closed day never is.
    bool CanGetReward() const { return isActive() && !(_timer && _timer->running()); }
    void HandleGetReward();
    void Reset();

    std::string ItemTemplate(const std::string& itemType) override;

    // The first tells of a new status or an ended countdown, the second passes on the ticks of the
    // timer set at present.
    Signal<> refreshSignal, timerSignal;

private:
    void OnTick() { timerSignal.Invoke(); }
    const Ref<DailyBonusDayData> staticModel;
    // A bare pointer, because the handler holds the days by Ref and a Ref back would keep both
    // alive forever.
    DailyBonusHandler* const dailyBonusHandler;
    std::string _status = "closed";
    // Held by Ref, so the old timer still exists when SetTimer removes the listener from it.
    Ref<BaseTimer> _timer;
};

class DailyBonusWindowModel : public WindowBaseModel {
public:
    explicit DailyBonusWindowModel(DailyBonusHandler* handler);
    void HandleExtraReward(const std::vector<Ref<LootModel>>& loot);
    void GetDayReward();  // if it is ready
    // The handler's own list and not a copy. CreateModels clears and refills it, so do not keep
    // iterators.
    const std::vector<Ref<DailyBonusDayModel>>& days() const;

    Signal<const std::vector<Ref<LootModel>>&> extraRewardSignal;
    Signal<> redrawSignal;
    // Set with each status update once there are days, and cleared by the handler when the final
    // countdown ends.
    bool isCompleteMonth = false;
    Ref<BaseTimer> timer;
    std::vector<Ref<CostModel>> monthRewards;
    std::vector<Ref<LootModel>> extraReward;  // of the month, until it was seen

protected:
    // Makes sure that the loot is not shown again when the window is next opened.
    void AfterWindowClosed() override { extraReward.clear(); }

private:
    DailyBonusHandler* const dailyBonusHandler;
};

// A calendar of presents, one a day, and a chest for whoever took them all.
class DailyBonusHandler : public Object, public ITriggerable {
public:
    explicit DailyBonusHandler(IUserData* userData);
    ~DailyBonusHandler() override;
    void Init(const RawDailyBonusUserData& data);
    void UpdateDailyBonus(const RawDailyBonusUserData* data, const std::vector<Cost>& extraReward);
    void OnLocationLoad();
    bool IsLevelReached() const;
    void ShowHudButton();
    // Relies on _days being sorted by day. An empty calendar has no last day, so the answer is
    // false.
    bool IsLastDayUsed() const { return !_days.empty() && _days.back()->isUsed(); }
    bool CanGetReward() const { return _activeDay && _activeDay->CanGetReward(); }
    void GetDayReward();
    void RequestDoubleRewardAds(IAdsRewardReceiver* receiver);
    void GetExtraReward();
    void ShowDailyBonusWindow();
    void GreetPlayer();  // with a present that is ready
    void CloseWindows();
    void OnCountdownEnd();
    // 0 stands for no active day, as before Init or after the last day was taken.
    int instanceId() const override { return _activeDay ? _activeDay->day() : 0; }
    // Empty because the behaviour calls OnCountdownEnd directly.
    void OnTrigger() override {}
    const std::vector<Ref<DailyBonusDayModel>>& days() const { return _days; }
    DailyBonusDayModel* activeDay() const { return _activeDay; }

    // Fires when another day becomes active and also when the active day's countdown ends. It
    // comes after _activeDay is set, so listeners can read the new day.
    Signal<> OnUpdateActiveDaySignal;
    bool isInitialized = false;

private:
    void CreateModels(const RawDailyBonusUserData& data);
    void DailyBonusStatus(const std::vector<Cost>& extraReward);
    void OnFinalTimer();
    void OnCloseWindow();
    void OnLevelChange(const std::vector<Cost>&);

    IUserData* const userData;
    Ref<DailyBonusWindowModel> windowModel;
    Ref<DailyBonusTimerBehavior> timerBehavior;
    std::vector<Ref<DailyBonusDayModel>> _days;
    // One of the objects in _days or null, so days can be compared with it by identity.
    Ref<DailyBonusDayModel> _activeDay;
    // DailyBonusStatus fills it and GetExtraReward empties it. OnCloseWindow takes an empty list
    // to mean that nothing is left to give.
    std::vector<Cost> extraReward;  // waits to be shown
    bool isLocationLoaded = false;
};

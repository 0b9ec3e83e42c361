#pragma once
#include "app/base/Timers.h"
#include "world/locations/UserLocationModel.h"

class CostModel;
class EndEventNotificationScheduler;
class EventData;
class EventStartWindowModel;
class EventsHandler;
class EventUI;
class IUserData;

// A festival with a fixed end. It runs for everybody, and is started once the player has joined it.
class EventModel : public Object, public ITriggerable, public ITemporary, public ILocationHost {
public:
    static constexpr int CHANGE_LOCATION_MIN_TIME = 600;
    EventModel(IUserData* userData, EventsHandler* handler, EventData* staticModel);
    ~EventModel() override;

    int id() const;
    int instanceId() const override { return id(); }
    const std::string& name() const;
    const EventUI& ui() const;
    int minLevel() const;
    int locationId() const;
    int GetProgress() const;  // in percent
    bool started() const { return _started; }
    bool finalQuestCompleted() const { return _finalQuestCompleted; }
    bool isProcessing() const { return IsInUse(this); }
    bool HasStartNotification() const;  // the player hasn't seen its window

    // Its time
    BaseTimer* timer() const override { return timerBehavior->timer; }
    bool isExpired() const { return !timerBehavior->running(); }  // also before it has begun
    bool isEndless() const override { return false; }
    bool enableEntities() const override { return _started; }
    bool isTimerViewRequired() const override { return true; }
    bool changeLocationEnabled() const override { return timer()->secondsLeft >= CHANGE_LOCATION_MIN_TIME; }
    void InitStartSchedule(int timeLeft);
    void OnEventTimerStartTrigger();
    void SetDuration(int timeLeft) { timerBehavior->UpdateTime(timeLeft); }
    void OnTrigger() override;

    // What joining needs
    const std::vector<Ref<CostModel>>& GetStartCostModels();
    bool IsFree() const;
    bool IsLevelReachedToStart() const;
    bool canStart();

    // What the player does with it
    void HandleEventHelper();  // leads to it
    void HandleAreaClick(int areaId);
    void HandleStartEvent();
    void OnHandlePanel() { _started ? HandleEventHelper() : ShowStartWindow(); }
    void ShowStartWindow();

    void Start();  // the server has let the player in
    void Stop();
    void OnFinalQuestCompleted();

    Signal<> stateChangeSignal, onFinalQuestComplete;

    const Ref<EventData> staticModel;
    Ref<EndEventNotificationScheduler> closeLocationScheduler;

private:
    void SendStartEventCommand();
    bool HasLockedRequiredArea() const;
    bool LeadToRequiredArea();
    void CloseStartWindow();
    void Tell(const std::string& alias) const;

    IUserData* const userData;
    EventsHandler* const handler;
    Ref<TimerBehavior> timerBehavior, _startTimerBehavior;
    Weak<EventStartWindowModel> startWindowModel;
    std::vector<Ref<CostModel>> _startCostModels;
    Ref<Object> areaUnlocker;  // lives as long as the way that it shows
    bool _started = false, _finalQuestCompleted = false;
};

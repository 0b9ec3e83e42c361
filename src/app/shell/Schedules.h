/*
 * Declares the schedules, which hold a timer behavior each, and the schedulers that create them on
 * demand. Callers talk to a scheduler; it builds its schedule from the pointers it was given and
 * passes the seconds on, and the timer later leads to the schedule's OnTrigger. The plain pointers
 * are not owned, so what they point to must outlive these objects.
 */
#pragma once
#include <functional>
#include "app/base/Timers.h"

class UserInterfaceModel;

// Saves the player's progress again and again while the timers run.
class SaveSchedule : public Object, public ITriggerable {
public:
    SaveSchedule(TimerController* timerController, IDataAccessLayer* dataAccessLayer);
    void Schedule(int seconds);
    void UpdateTimer(std::optional<int> seconds) { timerBehavior->UpdateTime(seconds); }
    int instanceId() const override { return 0; }
    void OnTrigger() override;

private:
    // Interval of the last Schedule call, which OnTrigger uses to rearm the timer.
    int time = 0;
    IDataAccessLayer* dataAccessLayer;
    Ref<TimerBehavior> timerBehavior;
};

class SaveScheduler : public Object {
public:
    SaveScheduler(TimerController* timerController, IDataAccessLayer* dataAccessLayer)
        : timerController(timerController), dataAccessLayer(dataAccessLayer) {}
    void ScheduleSave();  // once, at the library's interval

private:
    TimerController* timerController;
    IDataAccessLayer* dataAccessLayer;
    // Empty until the first ScheduleSave; once set, it makes later calls end with a warning.
    Ref<SaveSchedule> saveSchedule;
};

// Counts down to the server's restart and leaves in time.
class RestartSchedule : public Object, public ITriggerable {
public:
    RestartSchedule(TimerController* timerController, UserInterfaceModel* uiModel,
                    std::function<void()> disconnectFromServer);
    void Schedule(int seconds);
    void UpdateRestartTimer(int seconds) { timerBehavior->UpdateTime(seconds); }
    void ShowRestartNotification();
    std::string GetNotificationMessage() const;
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    int instanceId() const override { return 0; }
    void OnTrigger() override;

private:
    UserInterfaceModel* uiModel;
    // Must hold something callable, as OnTrigger calls it without a check.
    std::function<void()> disconnectFromServer;
    Ref<TimerBehavior> timerBehavior;
};

class RestartScheduler : public Object {
public:
    RestartScheduler(TimerController* timerController, UserInterfaceModel* uiModel,
                     std::function<void()> disconnectFromServer)
        : timerController(timerController), uiModel(uiModel), disconnectFromServer(std::move(disconnectFromServer)) {}
    void Schedule(int seconds);

private:
    TimerController* timerController;
    UserInterfaceModel* uiModel;
    std::function<void()> disconnectFromServer;
    // Empty until the first Schedule; afterwards new times go to this same object.
    Ref<RestartSchedule> restartSchedule;
};

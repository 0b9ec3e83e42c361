/*
 * Keeps two countdowns: one sends the player's progress and rearms itself, the other closes the
 * interface and disconnects when a restart is due. A scheduler makes its schedule at the first
 * call and keeps it, and the schedule holds a timer behavior that has it as target. When the time
 * is up, the behavior leads back to the schedule's OnTrigger. Standard exceptions during the first
 * set-up are logged there and go no further.
 */
#include "app/shell/Schedules.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "net/IDataAccessLayer.h"
#include "net/commands/UserCommands.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"

namespace {
using UserSaveTimer = TypedTimer<TimerType::TYPE_USER_SAVE>;
class UserSaveTimerBehavior : public TimerBehaviorOf<UserSaveTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { target->OnTrigger(); }
};

using RestartTimer = TypedTimer<TimerType::TYPE_RESTART>;
class RestartTimerBehavior : public TimerBehaviorOf<RestartTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    // Goes through the controller, while the save timer above calls its target directly.
    void OnTrigger() override { timerController->TriggerTarget(target); }
};
}  // namespace

SaveSchedule::SaveSchedule(TimerController* timerController, IDataAccessLayer* dataAccessLayer)
    : dataAccessLayer(dataAccessLayer), timerBehavior(New<UserSaveTimerBehavior>(this, timerController)) {}

void SaveSchedule::Schedule(int seconds) {
    // Kept for OnTrigger, which needs the same interval again.
    time = seconds;
    UpdateTimer(time);
}

void SaveSchedule::OnTrigger() {
    dataAccessLayer->SendCommand(New<SaveProgressCommand>());
    // The timer is set anew after the command is sent; with Schedule(60) another save follows
    // about 60 seconds after this one.
    UpdateTimer(time);
}

void SaveScheduler::ScheduleSave() {
    if (saveSchedule) return Logger::LogWarn("[save scheduler] user save already scheduled");
    try {
        saveSchedule = New<SaveSchedule>(timerController, dataAccessLayer);
        const int interval = Library::Instance().config->userSaveIntervalSeconds;
        saveSchedule->Schedule(interval);
        Logger::LogWarn("[save scheduler] user save progress scheduled every " + std::to_string(interval) + " seconds");
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[save scheduler] schedule user save progress error. ") + fault.what());
    }
}

RestartSchedule::RestartSchedule(TimerController* timerController, UserInterfaceModel* uiModel,
                                 std::function<void()> disconnectFromServer)
    : uiModel(uiModel),
      disconnectFromServer(std::move(disconnectFromServer)),
      timerBehavior(New<RestartTimerBehavior>(this, timerController)) {}

void RestartSchedule::Schedule(int seconds) {
    // Read before the update, which may start the timer. Only the change from idle to running
    // shows the notification: Schedule(300) and then Schedule(120) during the countdown changes
    // the time but shows no second one.
    const bool running = timerBehavior->running();
    UpdateRestartTimer(seconds);
    if (!running && timerBehavior->running()) ShowRestartNotification();
}

void RestartSchedule::ShowRestartNotification() {
    uiModel->notificationService->ShowTimeLeftNotification(GetTimer(), GetNotificationMessage());
}
std::string RestartSchedule::GetNotificationMessage() const { return Translate("ui_notification_restart_message"); }

void RestartSchedule::OnTrigger() {
    uiModel->CloseAllWindowsAndPanels();
    disconnectFromServer();
}

void RestartScheduler::Schedule(int seconds) {
    // Unlike a repeated ScheduleSave, a repeated call still counts: the present schedule gets the
    // new time.
    if (restartSchedule) {
        Logger::LogWarn("[restart scheduler] already scheduled");
        return restartSchedule->Schedule(seconds);
    }
    try {
        restartSchedule = New<RestartSchedule>(timerController, uiModel, disconnectFromServer);
        restartSchedule->Schedule(seconds);
        Logger::LogWarn("[restart scheduler] restart scheduled in " + std::to_string(seconds) + " seconds");
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[restart scheduler] schedule restart error. $") + fault.what());
    }
}

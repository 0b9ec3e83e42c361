#include "world/locations/EndEventNotificationScheduler.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "foundation/Ticker.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"

namespace {
// The server hears nothing of it.
class PreEndEventNotificationTimerBehavior : public TimerBehaviorOf<TypedTimer<TimerType::TYPE_PRE_END_EVENT>> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { target->OnTrigger(); }
};
}  // namespace

EndEventNotificationScheduler::EndEventNotificationScheduler(ITemporary* eventModel, IUserData* userData)
    : eventModel(eventModel), userData(userData) {
    _timerBehavior = New<PreEndEventNotificationTimerBehavior>(this, userData->timerController());
}

void EndEventNotificationScheduler::AddEventLocation(UserLocationModel* location) {
    if (std::ranges::none_of(eventLocations, [=](auto& known) { return known == location; }))
        eventLocations.emplace_back(location);
    if (StartsCountdown(*location))
        _timerBehavior->UpdateTime(std::max(0, eventModel->timer()->secondsLeft - PRE_END_EVENT_NOTIFICATION_TIME));
}

void EndEventNotificationScheduler::OnTrigger() {
    auto* locations = As<LocationsHandler>(userData->locationHandler());
    if (locations->GetLocationModel()->isFirstInit)  // nobody would show it yet
        return locations->initializedSignal.AddOnce(this, &EndEventNotificationScheduler::ShowNotification);
    Ticker::SetTimeout(this, [this] { ShowNotification(); }, 0);
}

void EndEventNotificationScheduler::ShowNotification() {
    if (eventModel->timer()->running())
        userData->uiModel()->notificationService->ShowTimeLeftNotification(eventModel->timer(),
                                                                           GetNotificationMessage());
}

void EndEventNotificationScheduler::RemoveNotification() {
    userData->uiModel()->notificationService->RemoveTimeLeftNotification(eventModel->timer());
}

std::string EndEventNotificationScheduler::GetNotificationMessage() const {
    std::string names;
    for (auto& location : eventLocations)
        if (location) names += (names.empty() ? "" : ", ") + location->name();
    return Translate("ui_notification_close_location", {{"location_names", names}});
}

void EndEventNotificationScheduler::OnStopEvent() {
    _timerBehavior->Stop();
    RemoveNotification();  // an end before its time would leave it standing
    auto* locations = As<LocationsHandler>(userData->locationHandler());
    locations->ReplaceExpiredHomeLocationToMain();
    for (auto& location : eventLocations) {
        if (!location || !location->isActive()) continue;
        location->SetActive(false);
        if (locations->isVisiting()) continue;
        locations->ClearAvatarGoals();
        locations->SetHomeLocation();
    }
}

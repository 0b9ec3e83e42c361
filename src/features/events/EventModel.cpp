/*
 * Carries one event through its life: waiting for its opening, offering it, joining it and ending
 * it. The start timer sets the duration when the event opens, and the event timer stops it at the
 * end. HandleStartEvent checks what stands in the way before it sends EventStartCommand; sending
 * alone does not start the event, since _started is set in Start and cleared in Stop. Both of
 * these fire stateChangeSignal, so views can follow the state without asking the timers.
 */
#include "features/events/EventModel.h"
#include <algorithm>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/locations/Areas.h"
#include "data/seasons/Events.h"
#include "features/economy/resources/ConfirmData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventCommands.h"
#include "features/events/EventWindowModels.h"
#include "features/events/EventsHandler.h"
#include "features/quests/QuestProgress.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "foundation/Action.h"
#include "foundation/Ticker.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/EndEventNotificationScheduler.h"
#include "world/locations/ILocationHandler.h"

namespace {
using EventTimer = CommandTimer<TimerType::TYPE_EVENT, EventStopCommand, EventModel>;

// An event that the player never joined ends without a word to the server.
class EventTimerBehavior : public TimerBehaviorOf<EventTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override {
        // Read before the target is triggered, because EventModel::OnTrigger calls Stop and that
        // clears the flag.
        const bool wasStarted = static_cast<EventModel*>(target)->started();
        timerController->TriggerTarget(target);
        if (wasStarted) timerController->SendTrigger(timer);
    }
};

class EventStartTimerBehavior : public TimerBehavior {
public:
    EventStartTimerBehavior(EventsHandler* handler, EventModel* event, TimerController* timers)
        : TimerBehavior(event, timers), handler(handler) {}
    void OnTrigger() override {
        auto* event = static_cast<EventModel*>(target);
        // The model sets its duration first, so the handler meets an event whose time is already
        // running.
        event->OnEventTimerStartTrigger();
        handler->EventStartTimerTrigger(event);
    }

private:
    EventsHandler* const handler;
};
}  // namespace

EventModel::EventModel(IUserData* userData, EventsHandler* handler, EventData* staticModel)
    : staticModel(staticModel), userData(userData), handler(handler) {
    timerBehavior = New<EventTimerBehavior>(this, userData->timerController());
    closeLocationScheduler = New<EndEventNotificationScheduler>(this, userData);
}

EventModel::~EventModel() = default;

int EventModel::id() const { return staticModel->id; }
const std::string& EventModel::name() const { return staticModel->name; }
const EventUI& EventModel::ui() const { return staticModel->ui; }
int EventModel::minLevel() const { return staticModel->minLevel; }
int EventModel::locationId() const { return staticModel->areaData ? staticModel->areaData->locationId : 0; }
int EventModel::GetProgress() const {
    return PercentOfQuestsDone(*userData->questsHandler(), staticModel->progressQuestIds);
}
bool EventModel::HasStartNotification() const { return !handler->IsEventViewed(this); }
void EventModel::Tell(const std::string& alias) const { userData->uiModel()->ShowInfoNotification(Translate(alias)); }

// Its time

void EventModel::InitStartSchedule(int timeLeft) {
    // A new schedule replaces an earlier one; Stop lets go of it.
    _startTimerBehavior = New<EventStartTimerBehavior>(handler, this, userData->timerController());
    _startTimerBehavior->UpdateTime(timeLeft);
}

void EventModel::OnEventTimerStartTrigger() {
    // Time is measured again against the fixed end, so an event that opens late is shortened and
    // not moved. If the end has passed, no duration is set.
    if (const int left = userData->timerController()->GetTimeDifference(staticModel->endTime); left > 0)
        SetDuration(left);
}

void EventModel::OnTrigger() { Stop(); }

void EventModel::Start() {
    // A second Start without a Stop between them is an error of the caller.
    if (_started) throw std::logic_error(fmt::format("Event {} already started", id()));
    _started = true;
    stateChangeSignal.Invoke();
    // A free event has no price to agree to, so its window introduces it after the start, and just
    // if it has not been viewed. The zero timeout keeps the window from being opened inside this
    // call.
    if (IsFree() && HasStartNotification()) Ticker::SetTimeout(this, [this] { ShowStartWindow(); }, 0);
}

void EventModel::Stop() {
    // The flag and both timers are cleared before the handler and the listeners are told, so they
    // find an event that has ended.
    _started = false;
    timerBehavior->Stop();
    _startTimerBehavior = nullptr;
    handler->StopEvent(this);
    stateChangeSignal.Invoke();
    closeLocationScheduler->OnStopEvent();
}

void EventModel::OnFinalQuestCompleted() {
    _finalQuestCompleted = true;
    onFinalQuestComplete.Invoke();
}

// Joining

const std::vector<Ref<CostModel>>& EventModel::GetStartCostModels() {
    // Built at first use and then kept. An empty list counts as not yet built, so a free event
    // asks for its models again.
    if (_startCostModels.empty())
        _startCostModels =
            userData->resourcesHandler()->CreateCostModels(staticModel->startCosts, CostTarget::EVENT_START);
    return _startCostModels;
}

bool EventModel::IsFree() const { return staticModel->startCosts.empty(); }
bool EventModel::IsLevelReachedToStart() const { return userData->resourcesHandler()->CheckLevel(minLevel()); }
bool EventModel::canStart() {
    // The costs and the minimum level must both be met; the recommended level plays no part here.
    return userData->resourcesHandler()->CheckCostModels(GetStartCostModels()) && IsLevelReachedToStart();
}

void EventModel::HandleStartEvent() {
    // The checks run from what cannot be helped to what can: an expired event, a visit to another
    // location, a locked area and last the level. Just the first that applies is answered.
    if (isExpired()) return Tell("ui_event_expired");
    if (userData->locationHandler()->isVisiting()) return Tell("ui_notification_back_to_home_location");
    if (HasLockedRequiredArea()) {
        // If the player can be led to the area, that is the answer; the message is for when no
        // action is found.
        if (!LeadToRequiredArea()) Tell("ui_notification_back_to_home_location");
    } else if (userData->resourcesHandler()->CheckLevel(staticModel->recommendedLevel)) {
        SendStartEventCommand();
    } else {
        // Falling short of the recommended level does not bar the player, it only asks for
        // consent.
        userData->uiModel()->ShowConfirmWindow(
            New<ConfirmData>(Translate("ui_confirm_event_start"), New<CustomAction>([self = Weak(this)] {
                                 // The confirm window can outlive the event, hence the weak
                                 // reference. SendStartEventCommand checks for a running request
                                 // itself, as one may have begun while the window was open.
                                 if (self) self->SendStartEventCommand();
                             })));
    }
}

bool EventModel::HasLockedRequiredArea() const {
    AreasHandler* areas = userData->locationHandler()->areasHandler();
    // With no required areas nothing is locked, as any_of gives false for an empty list.
    return std::ranges::any_of(staticModel->requiredAreaIds, [=](int id) { return !areas->IsAreaUnlocked(id); });
}

bool EventModel::LeadToRequiredArea() {
    Ref<Helper> helper = CreateAreaUnlockHelper(staticModel->requiredAreaIds, userData);
    // The helper is kept in a member so that it lives on after this method returns.
    areaUnlocker = helper;
    helper->UpdateAction();
    // Leaves before the window is closed, so a failed attempt does not take the start window from
    // the player.
    if (!helper->GetAction()) return false;
    CloseStartWindow();
    helper->GetAction()->Execute();
    return true;
}

void EventModel::SendStartEventCommand() {
    // A second tap while a request is under way must not send another command.
    if (isProcessing()) return;
    CloseStartWindow();
    userData->SendCommand(New<EventStartCommand>(this));
}

// Its window

void EventModel::HandleEventHelper() {
    // Expiry is checked first, so a joined event whose time is up no longer leads to its target.
    if (isExpired()) Tell("ui_event_expired");
    else if (_started) handler->ShowEventTarget(this);
    else ShowStartWindow();
}

void EventModel::HandleAreaClick(int areaId) {
    // A tap on the event's own area offers it just while it is neither joined nor expired; other
    // areas are ignored.
    if (!_started && areaId == staticModel->areaId && !isExpired()) ShowStartWindow();
}

void EventModel::ShowStartWindow() {
    if (isProcessing()) return userData->AskToWait();
    Ref<EventStartWindowModel> window = static_cast<EventStartWindowModel*>(startWindowModel);
    // A model remembered from an earlier showing is used again, otherwise a new one is made.
    if (!window) window = New<EventStartWindowModel>(this);
    startWindowModel = window.get();
    userData->uiModel()->ShowWindow(window);
    // From here on the event counts as viewed, which HasStartNotification asks about, so Start
    // does not offer a free one again.
    handler->SetEventAsViewed(this);
}

void EventModel::CloseStartWindow() {
    // The remembered model may belong to a window that is already closed.
    if (startWindowModel && startWindowModel->isOpenWindow) startWindowModel->CloseWindow();
}

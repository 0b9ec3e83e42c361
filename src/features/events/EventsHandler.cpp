/*
 * Leads events from the start of the game to their end. Init schedules the coming ones and makes
 * the running one active, and TryStartEvent joins it or shows its window as soon as level and
 * location allow. The event id on the player decides whether it counts as started.
 * InitStartedEvent then has the other handlers add its things, and StopEvent has them removed.
 * These steps share _activeEvent, so it must be set before the first of them and cleared after the
 * last.
 */
#include "features/events/EventsHandler.h"
#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/seasons/Events.h"
#include "engine/core/Time.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/ConfirmData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventModel.h"
#include "features/events/EventWindowModels.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "features/social/PlayerModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Action.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
QuestsHandler& Quests(IUserData* userData) { return *As<QuestsHandler>(userData->questsHandler()); }
RightBottomPanelModel& Panel(IUserData* userData) { return *userData->uiModel()->panelModel->RightBottomPanel; }

// "12,15"; what is no number is passed over.
std::vector<int> ParseIds(const std::string& text) {
    // "12,x,15" is cut at 0-2, 3-4 and 5-7 and gives 12 and 15. After the last comma find returns
    // npos, which min turns into the text's size, so the loop ends there. An empty text gives an
    // empty list.
    std::vector<int> ids;
    for (size_t from = 0; from < text.size();) {
        const size_t to = std::min(text.find(',', from), text.size());
        int id = 0;
        const auto [end, fault] = std::from_chars(text.data() + from, text.data() + to, id);
        // The number must fill the whole piece, or "12a" would pass as 12.
        if (fault == std::errc() && end == text.data() + to) ids.push_back(id);
        from = to + 1;
    }
    return ids;
}

// Leads to what stands on the event's area while that is still closed.
class EventTargetObjectHelper : public FindObjectHelper {
public:
    EventTargetObjectHelper(std::vector<int> objectIds, IUserData* userData)
        : FindObjectHelper(std::move(objectIds), Tags(), userData) {}
    void UpdateAction() override {
        action = isVisiting() ? GetVisitedWorldHelpAction(objectIds) : GetShowDefaultObjectAction(objectIds);
    }
};

class ComingUpEventWindowData : public Object, public IInfoWindowData {
public:
    std::string headerAlias() const override { return Library::Instance().config->comingUpEventHeader; }
    std::string messageAlias() const override { return Library::Instance().config->comingUpEventMessage; }
    int imageFileId() const override { return Library::Instance().config->comingUpEventImageFileId; }
};

class EventStartHelper : public Helper {
public:
    EventStartHelper(IUserData* userData, int eventId) : Helper(userData), eventId(eventId) {}
    void UpdateAction() override {
        // Cleared first, so that a way found earlier doesn't outlast its conditions: the player is
        // at home and this very event is active. The action holds a Ref, which keeps the event
        // alive until it runs, even if StopEvent has let go of it by then.
        action = nullptr;
        EventsHandler* events = userData->eventsHandler();
        if (isVisiting() || !events || !events->activeEvent() || events->activeEventId() != eventId) return;
        action = CloseWindowsAnd(
            New<CustomAction>([event = Ref(events->activeEvent())] { event->HandleEventHelper(); }).get());
    }

private:
    const int eventId;
};

const ConditionHelper eventStart("EventStart", [](auto& condition, auto* userData) -> Ref<Helper> {
    return New<EventStartHelper>(userData, condition.attribute().event_id);
});
}  // namespace

// The quests handler and the panel model must exist by now, as their signals are joined here.
EventsHandler::EventsHandler(IUserData* userData)
    : userData(userData), _viewedEventIds(ParseIds(Preferences::GetText(VIEWED_EVENT_LIST))) {
    Quests(userData).questsUpdatedSignal.Add(this, &EventsHandler::DrawPanelButton);
    Panel(userData).showEventWindowSignal.Add(this, &EventsHandler::OnPanelButtonClick);
}

EventsHandler::~EventsHandler() = default;

int EventsHandler::activeEventId() const { return _activeEvent ? _activeEvent->id() : 0; }
bool EventsHandler::hasStartedEvent() const { return _activeEvent && _activeEvent->started(); }
EventModel* EventsHandler::GetStartedEvent(int id) const {
    return hasStartedEvent() && id == activeEventId() ? activeEvent() : nullptr;
}

// An id that the library doesn't know counts as not expired.
bool EventsHandler::IsEventExpired(int eventId) const {
    auto* event = Library::Instance().GetEvent(eventId);
    return event && userData->timerController()->IsTimeReached(event->endTime);
}

// The start

// Events after the first one that runs wait for the next start of the game.
void EventsHandler::Init() {
    const TimerController& timers = *userData->timerController();
    for (auto& data : Library::Instance().events) {
        // Both are counted from now. With 700 left and 100 ahead the event waits for its start.
        // With 500 left and -100 ahead it has begun, so it gets a duration of 500 and becomes
        // active. With less than 1 left it is over and gets no model.
        const int left = timers.GetTimeDifference(data->endTime), ahead = timers.GetTimeDifference(data->startTime);
        if (left < 1) continue;
        EventModel* event = events.emplace_back(New<EventModel>(userData, this, data));
        if (ahead > 0) {
            event->InitStartSchedule(ahead);
            continue;
        }
        event->SetDuration(left);
        _activeEvent = event;
        break;
    }
    userData->player()->changeEventSignal.Add(this, &EventsHandler::OnPlayerEventChanged);
    // This can mark the event as started but adds none of its things. That is left to
    // InitStartedEvent, which Init doesn't call.
    if (_activeEvent) CheckPlayerStartedEvent(userData->player()->eventId);
    else Logger::LogInfo("[events] no active event found");
}

// The order matters. The event must be active before the player's event id is compared with it,
// and it must be known whether he has joined before TryStartEvent chooses what to do.
void EventsHandler::EventStartTimerTrigger(EventModel* eventModel) {
    _activeEvent = eventModel;
    OnPlayerEventChanged();
    TryStartEvent();
}

// Goes through the conditions one by one. At the first that isn't met it joins the signal that may
// change this, and starts again from the top when the signal comes. A condition that is met takes
// its listener off, so later level-ups or moves don't offer the event again.
void EventsHandler::TryStartEvent() {
    if (!_activeEvent) return;
    DrawPanelButton();
    auto& levelUp = userData->player()->levelUpSignal;
    if (userData->player()->level() < _activeEvent->minLevel()) {
        levelUp.Add(this, &EventsHandler::OnLevelUp);
        return;
    }
    levelUp.Remove(this, &EventsHandler::OnLevelUp);
    auto& locations = dynamic_cast<LocationsHandler&>(*userData->locationHandler());
    if (locations.isVisiting()) {
        locations.locationChangedSignal.Add(this, &EventsHandler::TryStartEvent);
        return;
    }
    locations.locationChangedSignal.Remove(this, &EventsHandler::TryStartEvent);
    // A free event is joined without asking. In the other cases the window is shown, unless the
    // event's id is already on the viewed list.
    if (_activeEvent->IsFree() && !_activeEvent->started() && !_activeEvent->isExpired())
        _activeEvent->HandleStartEvent();
    else if (!IsEventViewed(_activeEvent)) _activeEvent->ShowStartWindow();
}

// The rest of the reply, and the level's own window, come first.
void EventsHandler::OnLevelUp(int, const std::vector<Cost>&) {
    Ticker::SetTimeout(this, [this] { TryStartEvent(); }, 0);
}

void EventsHandler::OnPlayerEventChanged() {
    CheckPlayerStartedEvent(userData->player()->eventId);
    InitStartedEvent();
    DrawPanelButton();
}

// Zero means that the player has joined no event. An id other than the active one is passed over
// without a word, and an id with no active event at all is logged as an error.
void EventsHandler::CheckPlayerStartedEvent(int eventId) {
    if (!eventId) return;
    if (!_activeEvent)
        return Logger::LogError(fmt::format("[event] unable to start event {}. Active event not found", eventId));
    if (eventId == activeEventId()) _activeEvent->Start();
}

// What belongs to the event

void EventsHandler::InitStartedEvent() {
    if (!hasStartedEvent()) return;
    Library::Instance().InitEventPlanProductionResources(activeEventId());
    userData->locationHandler()->InitEventEntities();
    userData->playerProfileHandler()->InitEventEntities();
    userData->collectionsHandler()->InitEventEntities();
    _activeEvent->onFinalQuestComplete.Add(this, &EventsHandler::DrawPanelButton);
    // Zero means that there is no final quest to watch. The callback holds a Weak, so the watch
    // doesn't keep the event alive and does nothing once it is gone.
    if (const int finalQuest = _activeEvent->ui().finalQuestId)
        Quests(userData).WatchFinalQuest(finalQuest, [event = Weak(activeEvent())] {
            if (event) event->OnFinalQuestCompleted();
        });
}

// The others still ask for the active event while they let go of its things.
void EventsHandler::StopEvent(EventModel* target) {
    userData->uiModel()->CloseAllWindowsAndPanels();
    Library::Instance().ClearEventPlanProductionResources(target->id());
    // An event that isn't active has no things in the handlers below, so closing the windows and
    // clearing its production plans is enough.
    if (target != activeEvent()) return;
    userData->locationHandler()->RemoveEventEntities();
    userData->resourcesHandler()->RemoveEventEntities(target->id());
    userData->playerProfileHandler()->RemoveEventEntities();
    userData->collectionsHandler()->RemoveEventEntities();
    _activeEvent = nullptr;
    DrawPanelButton();
}

// What the player sees of it

bool EventsHandler::IsEventViewed(const EventModel* eventModel) const {
    return std::ranges::count(_viewedEventIds, eventModel->id()) > 0;
}

void EventsHandler::SetEventAsViewed(const EventModel* eventModel) {
    // Returning here keeps each new id from being stored twice. The list is saved joined by
    // commas, the form that ParseIds reads at the next start.
    if (IsEventViewed(eventModel)) return;
    _viewedEventIds.push_back(eventModel->id());
    Preferences::SetText(VIEWED_EVENT_LIST, fmt::format("{}", fmt::join(_viewedEventIds, ",")));
    DrawPanelButton();
}

// The game data switch the button on with "hide_panel_button".
void EventsHandler::DrawPanelButton() {
    HudButtonModel& button = *Panel(userData).eventButton;
    EventModel* event = _activeEvent;
    if (!event || !event->ui().hidePanelButton) return button.Hide();
    // The "new" badge needs all three: not joined yet, window not seen, and able to start. A
    // completed final quest goes before it. A progress of 40 gives the note "40%".
    const bool offered = !event->started() && event->HasStartNotification() && event->canStart();
    button.Show({.badge = event->finalQuestCompleted() ? HudBadge::Complete
                          : offered                    ? HudBadge::New
                                                       : HudBadge::None,
                 .timer = event->timer(),
                 .iconUrl = event->ui().panelImageUrl,
                 .note = std::to_string(event->GetProgress()) + "%"});
}

void EventsHandler::OnPanelButtonClick() {
    if (_activeEvent) _activeEvent->OnHandlePanel();
}

void EventsHandler::HandleEventAreaClick(int areaId) {
    if (userData->locationHandler()->isVisiting()) return;
    if (_activeEvent) _activeEvent->HandleAreaClick(areaId);
    else userData->uiModel()->ShowInfoWindow(New<ComingUpEventWindowData>());
}

// At home the objects on the event's area come first. If they give no way and the player already
// stands on the event's location, the camera moves to its point, and without a point there is just
// a warning. From elsewhere, or from a visit, the way leads to the location.
void EventsHandler::ShowEventTarget(EventModel* eventModel) {
    if (eventModel != activeEvent()) return;
    ILocationHandler* locations = userData->locationHandler();
    const EventData& data = *eventModel->staticModel;
    if (!locations->isVisiting()) {
        if (!data.targetObjectIds.empty() && LeadBy(New<EventTargetObjectHelper>(data.targetObjectIds, userData)))
            return;
        if (locations->IsActiveLocation(eventModel->locationId())) {
            if (data.cameraPosition) locations->ShowPointOnMap({data.cameraPosition->x, data.cameraPosition->y}, false);
            else Logger::LogWarn("[event] camera position is not set");
            return;
        }
    }
    LeadBy(CreateLocationChangeHelper(eventModel->locationId(), userData));
}

bool EventsHandler::LeadBy(Ref<Helper> helper) {
    // Kept in the member because the way needs its helper after this call returns. This also lets
    // go of the helper of the former way. UpdateAction must run before GetAction, since it is what
    // sets the action.
    targetHelper = helper;
    helper->UpdateAction();
    IAction* way = helper->GetAction();
    if (way) way->Execute();
    return way;
}

namespace {
class ConfirmEntityActivationData : public ConfirmData {
public:
    ConfirmEntityActivationData(const std::string& entityName, std::function<void()> confirmAction)
        : ConfirmData(Translate("ui_confirm_event_entity_activation", {{"target_name", entityName}}),
                      New<CustomAction>(std::move(confirmAction))) {}
};
}  // namespace

void EventsHandler::ConfirmEventEntityActivation(const std::string& name, std::function<void()> confirmAction) {
    userData->uiModel()->ShowConfirmWindow(New<ConfirmEntityActivationData>(name, std::move(confirmAction)));
}

// Who has agreed may have to buy something first, and isn't asked the same again after that.
void EventsHandler::ConfirmActivation(IUpgradable* work, std::function<void()> confirmAction) {
    // Runs the work first and then looks whether it has begun. If it has, the agreement is used
    // up, and if not, it is kept with the time. Agreed at 100, a new try at 150 begins at once and
    // moves the time to 150, so one at 205 passes too, but one at 215 asks again. The Refs keep
    // handler and work alive while the question is open.
    const auto begin = [self = Ref(this), work = Ref(work), confirmAction = std::move(confirmAction)] {
        confirmAction();
        self->_agreedTo = work->isProcessing() ? nullptr : work.get();
        self->_agreedAt = Time::realTime;
    };
    if (_agreedTo == work && Time::realTime - _agreedAt < 60) begin();
    else ConfirmEventEntityActivation(work->GetName(), begin);
}

void EventsHandler::ShowExpiredEventEnd(int eventId, const std::vector<int>& takenResourceIds,
                                        std::function<void()> collect) {
    EventData* event = Library::Instance().GetEvent(eventId);
    // Without the event's data there is nothing to show, so the collecting happens at once instead
    // of being lost. Resources that the handler doesn't find are left out of the window.
    if (!event) return collect();
    ResourceConversionWindowModel::Resources taken;
    for (int id : takenResourceIds)
        if (auto* resource = userData->resourcesHandler()->GetResource(id)) taken.emplace_back(resource);
    userData->uiModel()->ShowWindow(New<EventEndWindowModel>(event, std::move(taken), std::move(collect)));
}

#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class EventModel;
class Helper;
class IUpgradable;
class IUserData;
struct Cost;

// Owns the event. At most one is active: it is offered to the player, and once he has joined it its things are in the
// game.
class EventsHandler : public Object {
public:
    static constexpr auto VIEWED_EVENT_LIST = "viewed_event_list";
    explicit EventsHandler(IUserData* userData);
    ~EventsHandler() override;

    EventModel* activeEvent() const { return _activeEvent; }
    int activeEventId() const;  // 0: none
    bool hasStartedEvent() const;
    EventModel* GetStartedEvent(int id) const;  // none while its things are not in the game
    bool IsEventExpired(int eventId) const;

    void Init();
    void InitStartedEvent();
    void OnLocationInitialized() { TryStartEvent(); }
    void EventStartTimerTrigger(EventModel* eventModel);
    void StopEvent(EventModel* target);

    bool IsEventViewed(const EventModel* eventModel) const;
    void SetEventAsViewed(const EventModel* eventModel);

    void HandleEventAreaClick(int areaId);  // a tap on a locked area of an event
    void ShowEventTarget(EventModel* eventModel);
    // The inbox tells what the player gets for what was left of an event. `collect` runs when the window goes.
    void ShowExpiredEventEnd(int eventId, const std::vector<int>& takenResourceIds, std::function<void()> collect);

    // Asks before a work on something that may not end in time.
    void ConfirmEventEntityActivation(const std::string& name, std::function<void()> confirmAction);
    void ConfirmActivation(IUpgradable* work, std::function<void()> confirmAction);  // but not twice in a minute

private:
    void TryStartEvent();
    void CheckPlayerStartedEvent(int eventId);
    void OnPlayerEventChanged();
    void OnLevelUp(int level, const std::vector<Cost>& rewards);
    bool LeadBy(Ref<Helper> helper);  // false: it knows no way
    void DrawPanelButton();
    void OnPanelButtonClick();

    IUserData* const userData;
    std::vector<int> _viewedEventIds;
    std::vector<Ref<EventModel>> events;  // also those that wait for their start
    Ref<EventModel> _activeEvent;
    Ref<Helper> targetHelper;     // lives as long as the way that it shows
    Weak<IUpgradable> _agreedTo;  // a work that hasn't begun yet, although the time for it is short
    double _agreedAt = 0;
};

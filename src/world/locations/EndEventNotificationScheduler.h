#pragma once
#include "app/base/Timers.h"

class IUserData;
class UserLocationModel;

// Tells the player an hour ahead that locations will close, and takes him off them when they do.
class EndEventNotificationScheduler : public Object, public ITriggerable {
public:
    static constexpr int PRE_END_EVENT_NOTIFICATION_TIME = 3600;
    EndEventNotificationScheduler(ITemporary* eventModel, IUserData* userData);

    int instanceId() const override { return 0; }
    void AddEventLocation(UserLocationModel* location);
    void OnTrigger() override;
    void OnStopEvent();
    void RemoveNotification();

protected:
    virtual bool StartsCountdown(const UserLocationModel&) const { return true; }
    virtual std::string GetNotificationMessage() const;

private:
    void ShowNotification();

    ITemporary* const eventModel;
    IUserData* const userData;
    std::vector<Weak<UserLocationModel>> eventLocations;
    Ref<TimerBehavior> _timerBehavior;
};

#pragma once
#include <string>
#include "services/Kit.h"

// The device's service that shows a notice at a set time, also while the game isn't running.
class NotificationsKit : public Object, public Kit<NotificationsKit> {
public:
    enum class Importance { Low, Default, High };
    struct Channel {
        std::string id, title, description;
        Importance importance = Importance::Default;
    };
    struct Notification {
        std::string title, text, smallIcon, largeIcon;
        int64_t fireTime = 0;  // in Unix seconds
        bool showInForeground = true;
    };

    virtual bool HasPermission(const std::string& permission) const = 0;
    virtual void RequestPermission(const std::string& permission) = 0;
    virtual void RegisterChannel(const Channel& channel) = 0;
    virtual int Send(const Notification& notification, const std::string& channelId) = 0;  // gives its id
    virtual void Cancel(int id) = 0;
    virtual void CancelAllScheduled() = 0;
};

#pragma once
#include "engine/core/Signal.h"

// The way to customer support.
class ISupportService {
public:
    static Ref<ISupportService> Create();  // over the device's kit; without one the web page

    virtual Signal<bool>& OnChangeNotificationStatusSignal() = 0;  // whether an answer is unread
    virtual void OnLocationInitialized() = 0;
    virtual void OnSocketDisconnect() = 0;
    virtual void OpenSupport() = 0;
    virtual void UpdateNotificationStatus(bool isUnreadMessageAvailable) = 0;
    virtual void RequestUnreadMessage() = 0;
    virtual bool IsUnreadMessageAvailable() const = 0;
};

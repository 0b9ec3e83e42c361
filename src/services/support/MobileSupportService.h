#pragma once
#include <optional>
#include "app/base/ISupportService.h"
#include "services/support/SupportKit.h"

// Picks the count of unread answers out of the kit's events.
class SupportNotificationEventListener : public Object {
public:
    void HandleSupportEvent(const std::string& eventName, const Value& eventData);

    Signal<bool> onGetResponse;
};

// Support on a device with a kit for it: questions and answers, a chat, and a badge while an answer is unread.
class MobileSupportService : public Object, public ISupportService {
public:
    MobileSupportService(SupportKit* supportSdk, std::string domainName, std::string applicationId);
    ~MobileSupportService() override { StopPolling(); }

    Signal<bool>& OnChangeNotificationStatusSignal() override { return _statusSignal; }
    bool IsUnreadMessageAvailable() const override { return _isUnreadMessageAvailable; }

    void Initialize();
    void OnLocationInitialized() override;
    void OnSocketDisconnect() override { StopPolling(); }
    void OpenSupport() override;
    void UpdateNotificationStatus(bool isUnreadMessageAvailable) override;
    void RequestUnreadMessage() override { _supportSdk->RequestUnreadMessageCount(true); }

private:
    void StopPolling();

    Ref<SupportKit> _supportSdk;
    std::string _domainName, _applicationId;
    bool initialized = false;
    std::optional<uint32_t> _tickerId;
    Ref<SupportNotificationEventListener> _eventListener;
    bool _isUnreadMessageAvailable = false;
    Signal<bool> _statusSignal;
};

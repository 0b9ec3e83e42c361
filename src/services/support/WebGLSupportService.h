#pragma once
#include "app/base/ISupportService.h"
#include "app/base/LocalSetting.h"

// Where there is no support service on the device, its web page opens.
class WebGLSupportService : public Object, public ISupportService {
public:
    Signal<bool>& OnChangeNotificationStatusSignal() override { return _statusSignal; }
    void OnLocationInitialized() override {}
    void OnSocketDisconnect() override {}
    void OpenSupport() override { Device::OpenUrl(LocalSetting::support_url()); }
    void UpdateNotificationStatus(bool) override {}
    void RequestUnreadMessage() override {}
    bool IsUnreadMessageAvailable() const override { return false; }

private:
    Signal<bool> _statusSignal;
};

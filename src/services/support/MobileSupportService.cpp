/*
 * Connects the game to the device's support kit, or to a web page where there is none. The kit's
 * events pass through the listener, which picks out the unread count, to UpdateNotificationStatus,
 * which keeps the status and signals it. Polling asks for the count until the socket disconnects
 * or the service goes.
 */
#include "services/support/MobileSupportService.h"
#include "app/base/LocalSetting.h"
#include "foundation/Ticker.h"
#include "services/support/WebGLSupportService.h"

Ref<ISupportService> ISupportService::Create() {
    Ref<SupportKit> kit = SupportKit::Open();
    if (!kit) return New<WebGLSupportService>();
    auto service = New<MobileSupportService>(kit.get(), LocalSetting::GetSupportSdkDomainName(),
                                             LocalSetting::GetSupportSdkApplicationId());
    service->Initialize();
    return service;
}

void SupportNotificationEventListener::HandleSupportEvent(const std::string& eventName, const Value& eventData) {
    if (eventName != "receivedUnreadMessageCount") return;
    // An event without a whole number under "count" is dropped, and the last status stays.
    const Value* count = eventData.Find("count");
    if (count && count->As<int>()) onGetResponse.Invoke(*count->As<int>() > 0);
}

MobileSupportService::MobileSupportService(SupportKit* supportSdk, std::string domainName, std::string applicationId)
    : _supportSdk(supportSdk), _domainName(std::move(domainName)), _applicationId(std::move(applicationId)) {}

void MobileSupportService::Initialize() {
    // A second call would add the listeners twice.
    if (std::exchange(initialized, true)) return;
    _supportSdk->Install(_applicationId, _domainName);
    _eventListener = New<SupportNotificationEventListener>();
    _supportSdk->eventSignal.Add(_eventListener.get(), &SupportNotificationEventListener::HandleSupportEvent);
    _eventListener->onGetResponse.Add(this, &MobileSupportService::UpdateNotificationStatus);
}

void MobileSupportService::OnLocationInitialized() {
    constexpr float fiveMinutes = 300'000;
    // The test keeps a single ticker however often a location loads. 300,000 milliseconds are 5 ×
    // 60 × 1000.
    if (!_tickerId) _tickerId = Ticker::SetInterval(this, [this] { RequestUnreadMessage(); }, fiveMinutes);
}

void MobileSupportService::OpenSupport() {
    if (_isUnreadMessageAvailable) _supportSdk->ShowConversation();
    else _supportSdk->ShowFaqs();
}

void MobileSupportService::UpdateNotificationStatus(bool isUnreadMessageAvailable) {
    _isUnreadMessageAvailable = isUnreadMessageAvailable;
    _statusSignal.Invoke(isUnreadMessageAvailable);
}

void MobileSupportService::StopPolling() {
    if (_tickerId) Ticker::ClearInterval(*_tickerId);
    // Emptied, so that the next location can start polling again.
    _tickerId.reset();
}

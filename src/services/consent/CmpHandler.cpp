/*
 * Carries one consent request from the notice on the device to a bool. RequestConsent opens the
 * notice, and the listener's callbacks complete the task: true when consent is given or no notice
 * is needed, false on an error.
 */
#include "services/consent/CmpHandler.h"
#include "app/base/LocalSetting.h"
#include "foundation/Logger.h"

Ref<ICmpHandler> ICmpHandler::Create() {
    if (ICmpNotice::platform) return New<CmpHandler>(LocalSetting::GetCmpNoticeAppKey());
    return New<MockedCmpHandler>();
}

Task<bool> CmpHandler::RequestConsent() {
    Logger::LogInfo(std::string("[cmp] consent requested, is apply GDPR forced:") +
                    (_forceApplyGDPR ? "True" : "False"));
    // Must exist before Initialize: Finish drops an answer that finds no Completion, and the task
    // would then stay open.
    _consentTask = std::make_unique<Completion<bool>>();
    Task<bool> task = _consentTask->task();
    _bridge = ICmpNotice::Open(_appKey, _forceApplyGDPR);
    _bridge->Initialize(this);
    return task;
}

void CmpHandler::OnReadyOnSuccess() {
    Logger::LogInfo("[cmp] notice is ready to show notice");
    _isCmpInitialized = true;
    // With the notice on screen the task stays open until OnConsentGiven or OnConsentGivenError.
    if (_bridge->Show()) return Logger::LogInfo("[cmp] notice displayed");
    Logger::LogInfo("[cmp] notice not displayed, look at your consent or GDPR country.");
    Finish(true);
}

void CmpHandler::OnReadyOnError(const std::string& error) {
    Logger::LogError("[cmp] unable to initialize. Error:" + error);
    _isCmpInitialized = false;
    Finish(false);
}

void CmpHandler::OnConsentGiven() {
    Logger::LogInfo("[cmp] consent given");
    Finish(true);
}

void CmpHandler::OnConsentGivenError(const std::string& error) {
    Logger::LogError("[cmp] an error as occurred, please read log. Error:" + error);
    Finish(false);
}

/*
 * Gets the player's consent and keeps it in the device's preferences. RequestConsent answers from
 * the saved keys if it can and otherwise shows the window; ReAcceptConsent shows the window
 * regardless and then tells the server. Either way the answer travels through a shared Completion,
 * which HandlePolicyConfirm fulfils after saving.
 */
#include "services/consent/AppPolicyHandler.h"
#include "app/base/LocalSetting.h"
#include "engine/platform/Preferences.h"
#include "foundation/LanguageUtil.h"
#include "net/Api.h"
#include "ui/windows/SystemAlerts.h"

// The presence of the key counts, not its value: storing 0 would still read as consent.
bool AppPolicyHandler::IsConsentReceived() const { return Preferences::Has(PrivacyConsentReceivedKey); }
bool AppPolicyHandler::GetPersonalizedAdsConfirmState() const {
    return Preferences::GetInt(PersonalizedAdsConfirmedKey) == 1;
}

void AppPolicyHandler::SaveConsentReceived() { Preferences::SetInt(PrivacyConsentReceivedKey, 1); }

void AppPolicyHandler::SavePersonalizedAdsState(bool confirmed) {
    Preferences::SetInt(PersonalizedAdsConfirmedKey, confirmed);
}

Task<AppPolicyConsentResult> AppPolicyHandler::RequestConsent() {
    auto answer = std::make_shared<Completion<AppPolicyConsentResult>>();
    if (IsConsentReceived())
        HandlePolicyConfirm(answer, AppPolicyConsentState::AlreadyAccepted, GetPersonalizedAdsConfirmState());
    else ShowPolicyWindow(answer);
    return answer->task();
}

// Saves before it sets the answer, so code that resumes on the answer finds the preferences up to
// date. For AlreadyAccepted it writes the saved choice back.
void AppPolicyHandler::HandlePolicyConfirm(const Answer& answer, AppPolicyConsentState state, bool personalAds) {
    SaveConsentReceived();
    SavePersonalizedAdsState(personalAds);
    answer->Set(AppPolicyConsentResult{state, personalAds});
}

void AppPolicyHandler::ShowPolicyWindow(const Answer& answer) {
    // The callback holds this Ref, so the handler lives as long as the window may still call it.
    Ref<AppPolicyHandler> self = this;
    SystemNotificationData data(
        PreloaderTranslator::Translate("ui_mobile_app_confirmation_description"),
        [self, answer] {
            // The static flag is read at the time of the click, so it has the last state of the
            // box.
            self->HandlePolicyConfirm(answer, AppPolicyConsentState::Accepted, IsPersonalizedAdsConfirmed);
        },
        [alerts = Weak(_systemAlertController)] {
            // Held weakly: once the controller is gone there is nothing to hide, and the call does
            // nothing.
            if (alerts) alerts->HideAlert();
        });
    data.header = PreloaderTranslator::Translate("ui_system_notification_policy_header");
    data.button_label_alias = "ui_button_confirm";
    data.canClose = false;
    _systemAlertController->ShowPolicyWindow(data);
}

Task<AppPolicyConsentResult> AppPolicyHandler::ReAcceptConsent() {
    auto answer = std::make_shared<Completion<AppPolicyConsentResult>>();
    ShowPolicyWindow(answer);
    Task<AppPolicyConsentResult> accepted = answer->task();
    // Otherwise this suspended coroutine would keep the Completion alive by itself, even after the
    // window and its callback are gone.
    answer = nullptr;  // it goes with the window
    const AppPolicyConsentResult result = co_await accepted;
    auto reply = co_await Api::Post<Value>("user/confirm-terms-privacy",
                                           {{"personalised_ads", result.IsPersonalizedAdsConfirmed ? "1" : "0"}});
    // The device has already saved the consent by now. A server error is thrown to the awaiting
    // caller and doesn't undo that.
    if (reply.error) throw std::runtime_error("Consent save error. Server error:" + reply.error->message);
    co_return result;
}

void AppPolicyHandler::PrivacyPolicyHandler() { Device::OpenUrl(LocalSetting::policy_url()); }
void AppPolicyHandler::TermsOfUseHandler() { Device::OpenUrl(LocalSetting::terms_url()); }

#pragma once
#include <memory>
#include "engine/core/Task.h"

class SystemAlertController;

enum class AppPolicyConsentState { Accepted, AlreadyAccepted };  // just now, or on this device before

struct AppPolicyConsentResult {
    bool AlreadyAccepted() const { return PolicyConsentState == AppPolicyConsentState::AlreadyAccepted; }
    AppPolicyConsentState PolicyConsentState = AppPolicyConsentState::Accepted;
    bool IsPersonalizedAdsConfirmed = false;
};

// Asks the player once per device to accept the terms and the privacy policy.
class AppPolicyHandler : public Object {
public:
    static constexpr auto PrivacyConsentReceivedKey = "privacy_consent_recieved",
                          PersonalizedAdsConfirmedKey = "personalized_ads_confirmed";
    explicit AppPolicyHandler(SystemAlertController* systemAlertController)
        : _systemAlertController(systemAlertController) {}

    Task<AppPolicyConsentResult> RequestConsent();
    Task<AppPolicyConsentResult> ReAcceptConsent();  // when the server asks for it; fails when it can't be told
    void UpdatePersonalizedAdsConfirmState(bool isPersonalizedAdsConfirmed) {
        SavePersonalizedAdsState(isPersonalizedAdsConfirmed);
    }
    bool IsConsentReceived() const;
    bool GetPersonalizedAdsConfirmState() const;

    static void ConfirmPersonalizedAds(bool value) { IsPersonalizedAdsConfirmed = value; }
    static void PrivacyPolicyHandler();  // opens its page
    static void TermsOfUseHandler();

    static inline bool IsPersonalizedAdsConfirmed = true;  // the box in the window

private:
    using Answer = std::shared_ptr<Completion<AppPolicyConsentResult>>;
    void HandlePolicyConfirm(const Answer& answer, AppPolicyConsentState state, bool personalAds);
    void ShowPolicyWindow(const Answer& answer);
    void SaveConsentReceived();
    void SavePersonalizedAdsState(bool confirmed);
    SystemAlertController* _systemAlertController;
};

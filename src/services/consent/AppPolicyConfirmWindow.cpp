/*
 * Wires up the window that asks for consent to the terms. The links open their pages, closing
 * quits the game, and the box writes its state to a static flag of AppPolicyHandler. The confirm
 * callback that AppPolicyHandler::ShowPolicyWindow passes in reads that flag, so the window itself
 * saves nothing.
 */
#include "engine/Engine.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/LanguageUtil.h"
#include "services/consent/AppPolicyHandler.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/windows/SystemAlerts.h"

namespace {
// The player agrees, or leaves.
class AppPolicyConfirmWindow : public SystemNotification {
    void OnFirstFrame() override {
        termsButton->SetLabelText(PreloaderTranslator::Translate("ui_btn_terms"));
        termsButton->OnButtonClickSignal.Add(this, [] { AppPolicyHandler::TermsOfUseHandler(); });
        privacyPolicyButton->SetLabelText(PreloaderTranslator::Translate("ui_btn_privacy_policy"));
        privacyPolicyButton->OnButtonClickSignal.Add(this, [] { AppPolicyHandler::PrivacyPolicyHandler(); });
        closeButton->OnButtonClickSignal.Add(this, [] { Engine::Quit(); });
        // Before the consent is told: the start goes on at once, and may need the layer for an alert.
        button->OnButtonClickSignal.Add(
            this,
            [this] {
                // An empty callback is skipped. The 1 after the lambda is what asks for the turn
                // ahead of the other handlers.
                if (hideCallback) hideCallback();
            },
            1);
        checkboxPersonalizedAds->SetLabel(PreloaderTranslator::Translate("ui_checkbox_personalized_ads"));
        // The box must start out equal to the flag: if the player never touches it,
        // CheckBoxHandler doesn't run and the flag is used as it stands, true by default. It is
        // set before the handler is connected, so this first change isn't reported back.
        checkboxPersonalizedAds->SetSelected(AppPolicyHandler::IsPersonalizedAdsConfirmed);
        checkboxPersonalizedAds->trigger.Add(this, &AppPolicyConfirmWindow::CheckBoxHandler);
    }
    void CheckBoxHandler(const std::string&) {
        AppPolicyHandler::ConfirmPersonalizedAds(checkboxPersonalizedAds->selected());
    }

    Ref<CheckboxSimple> checkboxPersonalizedAds;
    Ref<ButtonSimpleWithLabel> termsButton, privacyPolicyButton;
    Ref<BaseButtonSimple> closeButton;
    VIEW(AppPolicyConfirmWindow)
};
PARTS(AppPolicyConfirmWindow, SystemNotification, checkboxPersonalizedAds, MINOR, termsButton, MINOR,
      privacyPolicyButton, CLOSE, closeButton)
TEMPLATE(AppPolicyConfirmWindow, "Prefabs/Windows/AppPolicyConfirmWindow")
}  // namespace

/*
 * Runs the main settings page: switches for sound, music and vibration, account linking, support,
 * and buttons to the other pages. Init sets the fixed texts and connects the buttons;
 * AfterModelSet then fills in what depends on the model. A switch writes to the model and
 * DrawSwitches reads the result back, while account linking answers later through a callback that
 * redraws the two link buttons. Other pages are requested through the model's signals.
 */
#include "app/base/LocalSetting.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/login/LoginHandler.h"
#include "services/settings/SettingsModels.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/NotificationButtons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Sound, music, vibration, and the ways to everything else that isn't the game itself.
class SettingsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // These labels are the same for every model, so they are set once here. The link buttons'
        // labels depend on the login and are left to DrawLinks.
        auto label = [](auto& button, const char* alias) { button->SetLabelText(Translate(alias)); };
        descriptionLabel->SetText(Translate("ui_settings_description"));
        musicCaption->SetText(Translate("ui_settings_music"));
        soundCaption->SetText(Translate("ui_settings_sound"));
        vibrationCaption->SetText(Translate("ui_settings_vibration"));
        languageCaption->SetText(Translate("ui_settings_language"));
        giftCodeDescription->SetText(Translate("ui_settings_gift_code_description"));
        label(supportButton, "ui_settings_btn_support_and_faq");
        label(communityButton, "ui_settings_btn_community");
        label(notificationsButton, "ui_settings_btn_notification");
        label(additionalButton, "ui_settings_btn_additional");
        label(aboutButton, "ui_settings_btn_about");
        label(giftCodeButton, "ui_settings_gift_code_button");

        // The callback is made at the tap, and the labels change only when the login handler calls
        // it, not when the tap is handled.
        facebookButton->OnButtonClickSignal.Add(
            this, [this] { settings()->login()->HandleFacebookSignIn(AfterLinking(), true); });
        signInWithAppleButton->OnButtonClickSignal.Add(
            this, [this] { settings()->login()->HandleAppleSignIn(AfterLinking()); });
        // The click only notes the press. The switch itself waits for the end of the button's
        // animation, unlike sound and vibration, which change at once.
        musicButton->OnButtonClickSignal.Add(this, [this] { isMusicPressed = true; });
        musicButton->OnCompleteAnimationSignal.Add(this, &SettingsWindow::OnMusicAnimationEnd);
        soundButton->OnButtonClickSignal.Add(this, &SettingsWindow::ToggleSound);
        vibrationButton->OnButtonClickSignal.Add(this, &SettingsWindow::ToggleVibration);
        supportButton->OnButtonClickSignal.Add(this, &SettingsWindow::OpenSupport);
        communityButton->OnButtonClickSignal.Add(this, [] { Device::OpenUrl(LocalSetting::community_url()); });
        notificationsButton->OnButtonClickSignal.Add(this,
                                                     [this] { settings()->openSettingsWindowNotifications.Invoke(); });
        additionalButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowAdditional.Invoke(); });
        aboutButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowAbout.Invoke(); });
        languageButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowLanguage.Invoke(); });
        giftCodeButton->OnButtonClickSignal.Add(this, [this] { settings()->openGiftCodeWindow.Invoke(); });
        // Copies the bare id, because the caption and its colon sit in a separate field,
        // descriptionUserID.
        copyUserIDButton->OnButtonClickSignal.Add(this, [this] { Device::SetClipboard(userIdLabel->text()); });
        _checkboxShowConfirmationWindow->trigger.Add(this, &SettingsWindow::OnConfirmationChanged);
    }

    Ref<SceneObject> content;
    Ref<TextField> descriptionLabel, giftCodeDescription, descriptionUserID, userIdLabel;
    Ref<TextField> musicCaption, soundCaption, vibrationCaption, languageCaption;
    Ref<NotificationButtonWithLabel> supportButton;
    Ref<ButtonSimpleWithLabel> communityButton, notificationsButton, additionalButton, aboutButton, giftCodeButton;
    Ref<ButtonSimpleWithLabel> facebookButton, signInWithAppleButton;
    Ref<BaseButtonSimple> musicButton, soundButton, vibrationButton, languageButton, copyUserIDButton;
    Ref<FadeGroup> musicCanvasGroup, soundCanvasGroup, vibrationCanvasGroup;
    Ref<SceneObject> crossMusicIcon, crossSoundIcon, crossVibrationIcon;
    Ref<CheckboxSimple> _checkboxShowConfirmationWindow;

protected:
    void AfterModelSet() override {
        DrawSwitches();
        DrawLinks();
        // Asked for before the next line reads the state, so the badge shows what the service
        // knows after the request.
        settings()->RequestUnreadMessage();
        supportButton->DisplayNotification(settings()->IsUnreadMessageAvailable());
        _checkboxShowConfirmationWindow->SetSelected(settings()->preferences->confirmWindowRequired());
        _checkboxShowConfirmationWindow->SetLabel(Translate("ui_additional_checkbox_premium_currency"));
        descriptionUserID->SetText(Translate("ui_your_id") + ":");
        userIdLabel->SetText(settings()->userId);
    }

private:
    static constexpr float fadedIconsAlpha = 0.6f;
    // An unchecked cast, so the window must have a model, and one of this type, whenever a method
    // uses it.
    SettingsWindowModel* settings() const { return static_cast<SettingsWindowModel*>(model.get()); }

    // Called when the model is set and again after a sign-in. Only the label tells linked from
    // unlinked: neither button is disabled here once its account is linked.
    void DrawLinks() {
        const LoginHandler* login = settings()->login();
        facebookButton->SetLabelText(
            Translate(login->isFacebookLinked() ? "ui_btn_facebook_linked" : "ui_btn_connect_facebook"));
        // The Apple button is hidden where the login handler reports no support for it; the
        // Facebook button has no such condition.
        signInWithAppleButton->node->SetActive(login->isAppleAuthSupported());
        signInWithAppleButton->SetLabelText(
            Translate(login->isAppleLinked() ? "ui_btn_apple_linked" : "ui_btn_connect_appstore"));
    }
    // Sign-in can end after the window has closed, so the callback holds it weakly and does
    // nothing if the window or its model is gone. A captured plain pointer could dangle.
    std::function<void()> AfterLinking() {
        return [self = Weak<SettingsWindow>(this)] {
            if (self && self->model) self->DrawLinks();
        };
    }

    // Redraws all three switches from the model, whichever one changed. For one that is off, the
    // button is grey, the icon's alpha is 0.6 and the cross is shown; for one that is on, the
    // alpha is 1 and the cross is hidden.
    void DrawSwitches() {
        auto draw = [](BaseButtonSimple* button, FadeGroup* icon, SceneObject* cross, bool on) {
            button->node->Get<ButtonFace>()->SetDisabled(!on);  // grey, but it can be pressed
            icon->SetAlpha(on ? 1 : fadedIconsAlpha);
            cross->SetActive(!on);
        };
        draw(musicButton, musicCanvasGroup, crossMusicIcon, settings()->musicEnabled());
        draw(soundButton, soundCanvasGroup, crossSoundIcon, settings()->soundEnabled());
        draw(vibrationButton, vibrationCanvasGroup, crossVibrationIcon, settings()->vibrationEnabled());
    }

    // The volume comes first: whoever hears of the switch reads both.
    void ToggleSound() {
        // Sent before anything is written, so a listener that reads the model still finds the old
        // state.
        settings()->logAudioSettingAnalytics.Invoke("sound");
        // With the sound on, this gives false, then volume 0 and the switch off; from off it gives
        // volume 1 and the switch on. A volume in between isn't restored.
        const bool on = !settings()->soundEnabled();
        settings()->SoundVolume(on ? 1 : 0);
        settings()->SoundEnabled(on);
        DrawSwitches();
    }
    void OnMusicAnimationEnd() {
        // Reads and clears the flag in one step, so one press toggles once and an animation that
        // ends without a click changes nothing.
        if (std::exchange(isMusicPressed, false)) ToggleMusic();  // not for a press that has slid off the button
    }
    // Follows the same steps as ToggleSound: report, volume, switch, redraw. Keep the two alike
    // when either changes.
    void ToggleMusic() {
        settings()->logAudioSettingAnalytics.Invoke("music");
        const bool on = !settings()->musicEnabled();
        settings()->MusicVolume(on ? 1 : 0);
        settings()->MusicEnabled(on);
        DrawSwitches();
    }
    // Vibration has no volume and sends no analytics signal, so flipping the stored value is
    // enough.
    void ToggleVibration() {
        settings()->VibrationEnabled(!settings()->vibrationEnabled());
        DrawSwitches();
    }

    void OpenSupport() {
        settings()->OpenSupport();  // first, for it chooses its screen by what is unread
        // With nothing unread, the badge and the stored status are left alone.
        if (!settings()->IsUnreadMessageAvailable()) return;
        supportButton->DisplayNotification(false);
        // Clears the status in the service as well; hiding the badge alone would let AfterModelSet
        // show it again.
        settings()->UpdateNotificationStatus(false);
    }

    // The id is ignored because one box uses this handler; its own selected() gives the new value.
    void OnConfirmationChanged(const std::string&) {
        settings()->preferences->SetConfirmWindowRequired(_checkboxShowConfirmationWindow->selected());
        // Reads the setting back, so the box shows what was stored even if that differs from the
        // tap.
        _checkboxShowConfirmationWindow->SetSelected(settings()->preferences->confirmWindowRequired());
    }

    // Set by a click on the music button and cleared when its animation ends.
    bool isMusicPressed = false;
    VIEW(SettingsWindow)
};
PARTS(SettingsWindow, BaseWindow, content, descriptionLabel, giftCodeDescription, descriptionUserID, userIdLabel,
      musicCaption, soundCaption, vibrationCaption, languageCaption, supportButton, communityButton,
      notificationsButton, additionalButton, aboutButton, giftCodeButton, musicButton, soundButton, vibrationButton,
      languageButton, copyUserIDButton, musicCanvasGroup, soundCanvasGroup, vibrationCanvasGroup, crossMusicIcon,
      crossSoundIcon, crossVibrationIcon, _checkboxShowConfirmationWindow, facebookButton, signInWithAppleButton)
WINDOW(SettingsWindow, "settings", "SettingsWindow/SettingsWindow")
}  // namespace

/*
 * Builds the settings screens: a main window, four smaller ones that it asks the model to open,
 * and the items of the language list. Init connects taps to handlers, while AfterModelSet and
 * DrawContent fill in texts and states from the model. The windows keep almost nothing themselves:
 * a handler changes the model or the preferences, then most of them draw again from what is stored
 * there. A checkbox flips itself before its handler runs, and sends its checkId, so the ids have
 * to be set before the player taps.
 */
#include "app/LanguageOptions.h"
#include "app/LocalSetting.h"
#include "app/PlayerPreferences.h"
#include "app/PreferencesController.h"
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/Time.h"
#include "services/consent/AppPolicyHandler.h"
#include "services/login/LoginHandler.h"
#include "services/settings/SettingsModels.h"
#include "ui/BaseRenderableItem.h"
#include "ui/BaseWindow.h"
#include "ui/Checkboxes.h"
#include "ui/ItemLoaders.h"
#include "ui/NotificationButtons.h"
#include "ui/TextField.h"

namespace {
// Sound, music, vibration, and the ways to everything else that isn't the game itself.
class SettingsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // The parameter is auto because the buttons are of two types, NotificationButtonWithLabel
        // and ButtonSimpleWithLabel.
        auto label = [](auto& button, const char* alias) { button->SetLabelText(Translate(alias)); };
        descriptionLabel->SetText(Translate("ui_settings_description"));
        giftCodeDescription->SetText(Translate("ui_settings_gift_code_description"));
        label(supportButton, "ui_settings_btn_support_and_faq");
        label(communityButton, "ui_settings_btn_community");
        label(notificationsButton, "ui_settings_btn_notification");
        label(additionalButton, "ui_settings_btn_additional");
        label(aboutButton, "ui_settings_btn_about");
        label(giftCodeButton, "ui_settings_gift_code_button");

        // Signing in takes its own time, so the labels are drawn again by the callback from
        // AfterLinking and not here.
        facebookButton->OnButtonClickSignal.Add(this, [this] { settings()->login()->HandleFacebookSignIn(AfterLinking(), true); });
        signInWithAppleButton->OnButtonClickSignal.Add(this, [this] { settings()->login()->HandleAppleSignIn(AfterLinking()); });
        // The click only leaves a mark. The music switches in OnMusicAnimationEnd, once the button
        // has finished moving; sound and vibration switch at once.
        musicButton->OnButtonClickSignal.Add(this, [this] { isMusicPressed = true; });
        musicButton->OnCompleteAnimationSignal.Add(this, &SettingsWindow::OnMusicAnimationEnd);
        soundButton->OnButtonClickSignal.Add(this, &SettingsWindow::ToggleSound);
        vibrationButton->OnButtonClickSignal.Add(this, &SettingsWindow::ToggleVibration);
        supportButton->OnButtonClickSignal.Add(this, &SettingsWindow::OpenSupport);
        communityButton->OnButtonClickSignal.Add(this, [] { Device::OpenUrl(LocalSetting::community_url()); });
        notificationsButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowNotifications.Invoke(); });
        additionalButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowAdditional.Invoke(); });
        aboutButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowAbout.Invoke(); });
        languageButton->OnButtonClickSignal.Add(this, [this] { settings()->openSettingsWindowLanguage.Invoke(); });
        giftCodeButton->OnButtonClickSignal.Add(this, [this] { settings()->openGiftCodeWindow.Invoke(); });
        // Copies what the label shows, which AfterModelSet took from the model's userId.
        copyUserIDButton->OnButtonClickSignal.Add(this, [this] { Device::SetClipboard(userIdLabel->text()); });
        _checkboxShowConfirmationWindow->trigger.Add(this, &SettingsWindow::OnConfirmationChanged);
    }

    Ref<SceneObject> content;
    Ref<TextField> descriptionLabel, giftCodeDescription, descriptionUserID, userIdLabel;
    Ref<NotificationButtonWithLabel> supportButton;
    Ref<ButtonSimpleWithLabel> communityButton, notificationsButton, additionalButton, aboutButton, giftCodeButton;
    Ref<ButtonSimpleWithLabel> facebookButton, signInWithAppleButton;
    Ref<BaseButtonSimple> musicButton, soundButton, vibrationButton, languageButton, copyUserIDButton;
    Ref<FadeGroup> musicCanvasGroup, soundCanvasGroup, vibrationCanvasGroup;
    Ref<SceneObject> crossMusicIcon, crossSoundIcon, crossVibrationIcon;
    Ref<CheckboxSimple> _checkboxShowConfirmationWindow;

protected:
    // Everything that needs the model is done here and not in Init, since settings() reads it.
    // DrawSwitches and DrawLinks are separate because handlers call them again later, while the
    // other steps run only with a new model.
    void AfterModelSet() override {
        DrawSwitches();
        DrawLinks();
        settings()->RequestUnreadMessage();
        // The badge takes the status as it stands when the request returns; it doesn't wait for an
        // answer.
        supportButton->DisplayNotification(settings()->IsUnreadMessageAvailable());
        _checkboxShowConfirmationWindow->SetSelected(settings()->preferences->confirmWindowRequired());
        _checkboxShowConfirmationWindow->SetLabel(Translate("ui_additional_checkbox_premium_currency"));
        descriptionUserID->SetText(Translate("ui_your_id") + ":");
        userIdLabel->SetText(settings()->userId);
    }

private:
    // The alpha of an icon whose switch is off; one that is on has 1.
    static constexpr float fadedIconsAlpha = 0.6f;
    // The cast isn't checked at run time, so this window must be given a SettingsWindowModel and
    // no other. Handlers call it at the moment of the tap, and so get the current model.
    SettingsWindowModel* settings() const { return static_cast<SettingsWindowModel*>(model.get()); }

    // Runs when a model is set and again after each sign-in that calls back. The texts depend on
    // whether an account is linked, and the Apple button is hidden where that sign-in isn't
    // supported.
    void DrawLinks() {
        const LoginHandler* login = settings()->login();
        facebookButton->SetLabelText(Translate(login->isFacebookLinked() ? "ui_btn_facebook_linked" : "ui_btn_connect_facebook"));
        signInWithAppleButton->node->SetActive(login->isAppleAuthSupported());
        signInWithAppleButton->SetLabelText(Translate(login->isAppleLinked() ? "ui_btn_apple_linked" : "ui_btn_connect_appstore"));
    }
    // The window may be gone, or without its model, by the time a sign-in ends. So the callback
    // holds it weakly and tests both before drawing: a strong reference would keep a closed window
    // alive, and DrawLinks without a model would read through null.
    std::function<void()> AfterLinking() {
        return [self = Weak<SettingsWindow>(this)] { if (self && self->model) self->DrawLinks(); };
    }

    // Draws all three switches from the model, so any handler can call it whichever of them
    // changed. With sound off, its icon gets alpha 0.6 and the cross shows; with sound on, alpha 1
    // and no cross.
    void DrawSwitches() {
        auto draw = [](FadeGroup* icon, SceneObject* cross, bool on) { icon->SetAlpha(on ? 1 : fadedIconsAlpha), cross->SetActive(!on); };
        draw(musicCanvasGroup, crossMusicIcon, settings()->musicEnabled());
        draw(soundCanvasGroup, crossSoundIcon, settings()->soundEnabled());
        draw(vibrationCanvasGroup, crossVibrationIcon, settings()->vibrationEnabled());
    }

    // The volume comes first: whoever hears of the switch reads both.
    void ToggleSound() {
        // Analytics hear of the tap before anything changes, so a listener that reads the model
        // still finds the old state.
        settings()->logAudioSettingAnalytics.Invoke("sound");
        // Worked out once, before the setters: asked again after SoundEnabled, the model could
        // give the opposite answer.
        const bool on = !settings()->soundEnabled();
        settings()->SoundVolume(on ? 1 : 0);
        settings()->SoundEnabled(on);
        DrawSwitches();
    }
    void OnMusicAnimationEnd() {
        // The exchange reads the mark and clears it in one step, so a click switches the music
        // once, and an animation that ends without a click does nothing.
        if (std::exchange(isMusicPressed, false)) ToggleMusic();  // not for a press that has slid off the button
    }
    // Follows ToggleSound step by step, with the volume set before the switch for the same reason.
    void ToggleMusic() {
        settings()->logAudioSettingAnalytics.Invoke("music");
        const bool on = !settings()->musicEnabled();
        settings()->MusicVolume(on ? 1 : 0);
        settings()->MusicEnabled(on);
        DrawSwitches();
    }
    // Vibration has no volume and sends no analytics, so one call flips it.
    void ToggleVibration() {
        settings()->VibrationEnabled(!settings()->vibrationEnabled());
        DrawSwitches();
    }

    void OpenSupport() {
        settings()->OpenSupport();  // first, for it chooses its screen by what is unread
        // With nothing unread there is no badge to take away. Otherwise both places are cleared:
        // the button now, and the model's status, from which AfterModelSet would draw the badge
        // again.
        if (!settings()->IsUnreadMessageAvailable()) return;
        supportButton->DisplayNotification(false);
        settings()->UpdateNotificationStatus(false);
    }

    // The box has flipped itself already, so selected() is the player's new choice. It is then set
    // from the preferences, so that it shows what they hold even if they didn't take the value.
    // SetSelected doesn't fire the trigger, so this can't call itself.
    void OnConfirmationChanged(const std::string&) {
        settings()->preferences->SetConfirmWindowRequired(_checkboxShowConfirmationWindow->selected());
        _checkboxShowConfirmationWindow->SetSelected(settings()->preferences->confirmWindowRequired());
    }

    // True from a click on the music button until its animation ends.
    bool isMusicPressed = false;
    VIEW(SettingsWindow)
};
PARTS(SettingsWindow, BaseWindow, content, descriptionLabel, giftCodeDescription, descriptionUserID, userIdLabel, supportButton, communityButton, notificationsButton, additionalButton,
    aboutButton, giftCodeButton, musicButton, soundButton, vibrationButton, languageButton, copyUserIDButton, musicCanvasGroup, soundCanvasGroup, vibrationCanvasGroup,
    crossMusicIcon, crossSoundIcon, crossVibrationIcon, _checkboxShowConfirmationWindow, facebookButton, signInWithAppleButton)
TEMPLATE(SettingsWindow, "Prefabs/Windows/SettingsWindow/SettingsWindow")

class SettingsAboutWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // The two policy handlers need nothing from the model; the two below ask about() for it
        // when tapped, not now.
        privacyPolicyButton->OnButtonClickSignal.Add(this, &AppPolicyHandler::PrivacyPolicyHandler);
        termsButton->OnButtonClickSignal.Add(this, &AppPolicyHandler::TermsOfUseHandler);
        tapHereButton->OnButtonClickSignal.Add(this, [this] { about()->HandleAccountDeleteClick(); });
        cancelDeleteButton->OnButtonClickSignal.Add(this, [this] { about()->HandleAccountCancelDelete(); });
    }
    Ref<TextField> descriptionText, deleteDescription, cancelDescription;
    Ref<ButtonSimpleWithLabel> privacyPolicyButton, termsButton, tapHereButton, cancelDeleteButton;
    Ref<SceneObject> deleteButtonContainer, cancelButtonContainer;

protected:
    // These texts don't depend on the state of the account. What does is left to DrawContent.
    void AfterModelSet() override {
        descriptionText->SetText(Translate("ui_settings_about_bottom_label"));
        privacyPolicyButton->SetLabelText(Translate("ui_btn_privacy_policy"));
        termsButton->SetLabelText(Translate("ui_btn_terms"));
        deleteDescription->SetText(Translate("ui_btn_account_delete"));
        tapHereButton->SetLabelText(Translate("ui_btn_account_delete_tap_here"));
        cancelDescription->SetText(Translate("ui_account_delete_notification"));
        cancelDeleteButton->SetLabelText(Translate("ui_button_cancel"));
    }
    // Both containers follow the same flag, so one of them shows at a time: the way to delete the
    // account until a request is made, and the way to cancel it afterwards.
    void DrawContent() override {
        deleteButtonContainer->SetActive(!about()->deletionRequested());
        cancelButtonContainer->SetActive(about()->deletionRequested());
    }

private:
    SettingsWindowAboutModel* about() const { return As<SettingsWindowAboutModel>(model); }
    VIEW(SettingsAboutWindow)
};
PARTS(SettingsAboutWindow, BaseWindow, descriptionText, privacyPolicyButton, termsButton, deleteButtonContainer, deleteDescription, tapHereButton,
    cancelButtonContainer, cancelDescription, cancelDeleteButton)
TEMPLATE(SettingsAboutWindow, "Prefabs/Windows/SettingsWindow/SettingsWindowAbout")

// Two pairs of boxes; after each tap both follow what is set now.
class SettingsAdditionalWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Both boxes of a pair share one handler, which learns from the id which of them was
        // tapped.
        for (auto* box : {checkboxGraphicsSettingsHigh.get(), checkboxGraphicsSettingsLow.get()}) box->trigger.Add(this, &SettingsAdditionalWindow::SetQuality);
        for (auto* box : {checkboxFrameRateHigh.get(), checkboxFrameRateLow.get()}) box->trigger.Add(this, &SettingsAdditionalWindow::SetFrameRate);
    }
    Ref<SceneObject> content;
    Ref<TextField> textFieldGraphicsSettings, textFieldFrameRate;
    Ref<CheckboxSimple> checkboxGraphicsSettingsHigh, checkboxGraphicsSettingsLow, checkboxFrameRateHigh, checkboxFrameRateLow;

protected:
    void AfterModelSet() override {
        Time::targetFrameRate = preferences()->fps();
        textFieldGraphicsSettings->SetText(Translate("ui_settings_graphic_label"));
        textFieldFrameRate->SetText(Translate("ui_settings_fps_label"));
        // The id is what a tap hands to SetQuality or SetFrameRate, and they pass it on to the
        // preferences as it is. For the frame rates the id and the label differ: the label is the
        // number itself, written out.
        auto box = [](CheckboxSimple* checkbox, std::string id, const std::string& label) { checkbox->checkId = std::move(id), checkbox->SetLabel(label); };
        box(checkboxGraphicsSettingsHigh, GraphicQuality::HIGH, Translate("ui_graphics_checkbox_hi"));
        box(checkboxGraphicsSettingsLow, GraphicQuality::LOW, Translate("ui_graphics_checkbox_low"));
        box(checkboxFrameRateHigh, TargetFrameRate::HIGH_ID, std::to_string(TargetFrameRate::HIGH));
        box(checkboxFrameRateLow, TargetFrameRate::LOW_ID, std::to_string(TargetFrameRate::LOW));
        Mark();
    }

private:
    // Unchecked, like settings() in the main window: the model has to be a
    // SettingsWindowAdditionalModel.
    PlayerPreferences* preferences() const { return static_cast<SettingsWindowAdditionalModel*>(model.get())->preferences; }
    // Each box is compared with the stored value by itself, so if that is neither high nor low,
    // both stay empty. It also undoes a box's own flip: a tap on a ticked High box unticks it,
    // HIGH is stored again, and Mark puts the tick back.
    void Mark() {
        checkboxGraphicsSettingsHigh->SetSelected(preferences()->graphicQuality() == GraphicQuality::HIGH);
        checkboxGraphicsSettingsLow->SetSelected(preferences()->graphicQuality() == GraphicQuality::LOW);
        checkboxFrameRateHigh->SetSelected(preferences()->fps() == TargetFrameRate::HIGH);
        checkboxFrameRateLow->SetSelected(preferences()->fps() == TargetFrameRate::LOW);
    }
    // The preferences change first, for Mark reads them.
    void SetQuality(const std::string& id) { preferences()->SetGraphicQuality(id), Mark(); }
    void SetFrameRate(const std::string& id) { preferences()->SetFrameRate(id), Mark(); }
    VIEW(SettingsAdditionalWindow)
};
PARTS(SettingsAdditionalWindow, BaseWindow, content, textFieldGraphicsSettings, checkboxGraphicsSettingsHigh, checkboxGraphicsSettingsLow, textFieldFrameRate, checkboxFrameRateHigh,
    checkboxFrameRateLow)
TEMPLATE(SettingsAdditionalWindow, "Prefabs/Windows/SettingsWindow/SettingsWindowAdditional")

class SettingsNotificationsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // The keys aren't needed yet; AfterModelSet gives them to the boxes.
        for (auto& [key, box] : checkboxes()) box->trigger.Add(this, &SettingsNotificationsWindow::Switch);
    }
    Ref<CheckboxSimple> checkboxOrders, checkboxObjects, checkboxQuests;

protected:
    void AfterModelSet() override {
        checkboxOrders->SetLabel(Translate("ui_notification_checkbox_orders"));
        checkboxObjects->SetLabel(Translate("ui_notification_checkbox_objects"));
        checkboxQuests->SetLabel(Translate("ui_notification_checkbox_quests"));
        // The key becomes the box's id, so a later tap brings Switch the very key that the state
        // was read with.
        for (auto& [key, box] : checkboxes()) {
            box->checkId = key;
            box->SetSelected(preferences()->IsNotificationEnabled(key));
        }
    }

private:
    PlayerPreferences* preferences() const { return static_cast<SettingsWindowNotificationsModel*>(model.get())->preferences; }
    // The one place where a key meets its box, shared by Init and AfterModelSet. A further kind of
    // notification needs a row here besides its own box and label.
    std::vector<std::pair<std::string, CheckboxSimple*>> checkboxes() const {
        return {{NotificationSettingsName::ORDER, checkboxOrders}, {NotificationSettingsName::OBJECT, checkboxObjects}, {NotificationSettingsName::QUEST, checkboxQuests}};
    }
    // Only the key goes to the preferences, not the new state. The box has flipped itself by then
    // and isn't set from them again.
    void Switch(const std::string& key) { preferences()->SetNotificationEnabled(key); }
    VIEW(SettingsNotificationsWindow)
};
PARTS(SettingsNotificationsWindow, BaseWindow, checkboxOrders, checkboxObjects, checkboxQuests)
TEMPLATE(SettingsNotificationsWindow, "Prefabs/Windows/SettingsWindow/SettingsWindowNotifications")

// The language

class LanguageOptionItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // The order matters: the button first takes its state without notifying, and only then is the
    // handler added. Otherwise drawing the active language could count as the player choosing it.
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        _languageOptionModel = As<LanguageOptionModel>(renderedModel);
        // Stops here with an exception, because the lines below and DrawItem use the model without
        // a test.
        if (!_languageOptionModel) throw std::invalid_argument("a language option shows a language model only");
        if (_languageOptionModel->LanguageCode == _languageOptionModel->Controller->activeLanguage()) _radioButton->SelectWithoutNotify();
        else _radioButton->DeselectWithoutNotify();
        _radioButton->onValueChanged()->Add(this, &LanguageOptionItem::OnValueChanged);
    }
    // The text's key is built from the code: for "en" it is "ui_btn_lng_en". A new language
    // therefore needs a text under such a key.
    void DrawItem() override { _radioButton->SetLabel(Translate("ui_btn_lng_" + _languageOptionModel->LanguageCode)); }
    Ref<RadioButton> _radioButton;

private:
    // A tap on the chosen language turns its button off, and this turns it back on. It does so
    // without notifying, or the same language would be chosen anew.
    void OnValueChanged(bool on) {
        if (on) _languageOptionModel->OnLanguageButtonClick();
        else _radioButton->SelectWithoutNotify();  // one language is always chosen
    }
    Ref<LanguageOptionModel> _languageOptionModel;
    VIEW(LanguageOptionItem)
};
PARTS(LanguageOptionItem, BaseRenderableItem, _radioButton)
TEMPLATE(LanguageOptionItem, "Prefabs/Items/LanguageOptionItem")

class LanguageOptionItemEmpty : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Takes any model and keeps none, since there is nothing to draw; the item only holds a place
    // in its column.
    void Init(IRenderableItem*) override {}
    void DrawItem() override {}
    VIEW(LanguageOptionItemEmpty)
};
PARTS(LanguageOptionItemEmpty, BaseRenderableItem)
TEMPLATE(LanguageOptionItemEmpty, "Prefabs/Items/LanguageOptionItemEmpty")

// Two columns of the same length; a blank fills the right one.
class SettingsLanguageWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Both columns use the same item name; their data comes later, in DrawContent.
        for (auto* loader : {_leftColumnLoader.get(), _rightColumnLoader.get()}) loader->Init("language-option-item");
    }
    Ref<SimpleItemLoader> _leftColumnLoader, _rightColumnLoader;

protected:
    void DrawContent() override {
        using Options = std::vector<Ref<LanguageOptionModel>>;
        // The model's list is only read. Each column gets a copy, so the blank added below never
        // gets into the model.
        const Options& all = static_cast<SettingsWindowLanguageModel*>(model.get())->languageOptionModels;
        // Adding 1 before halving gives the odd option to the left. Of 7 options, 4 go left and 3
        // right, and a blank makes the right 4 as well; 8 split into 4 and 4 with no blank; an
        // empty list leaves both columns empty.
        const auto middle = all.begin() + static_cast<std::ptrdiff_t>((all.size() + 1) / 2);
        Options left(all.begin(), middle), right(middle, all.end());
        if (right.size() < left.size()) right.push_back(New<LanguageOptionEmptyModel>());
        _leftColumnLoader->SetData(left), _leftColumnLoader->DrawLoader();
        _rightColumnLoader->SetData(right), _rightColumnLoader->DrawLoader();
    }
    VIEW(SettingsLanguageWindow)
};
PARTS(SettingsLanguageWindow, BaseWindow, _leftColumnLoader, _rightColumnLoader)
TEMPLATE(SettingsLanguageWindow, "Prefabs/Windows/SettingsWindow/SettingsWindowLanguage")
}

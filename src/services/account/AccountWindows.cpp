/*
 * Draws the account windows and turns button presses into calls on their models. Init sets fixed
 * labels and connects the buttons, while text that depends on the model is set in AfterModelSet or
 * DrawContent. Button handlers look the model up when pressed, so they act on the one the window
 * has at that moment. A WINDOW line ties each window to a model type and a template; its first
 * string must equal the type that the model passes to its base.
 */
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/account/AccountWindowModels.h"
#include "services/login/LoginHandler.h"
#include "ui/buttons/NotificationButtons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TextInput.h"
#include "ui/windows/SharedWindows.h"
#include "ui/windows/WindowModels.h"

namespace {
// The confirm button stays inactive until the typed word is right. Each change of the input checks
// it again, so HandleConfirm needs no check of its own; a press on the inactive button explains
// what is wrong instead.
class ConfirmWithInputWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        actionButton->SetLabelText(Translate("ui_button_confirm"));
        actionButton->OnButtonClickSignal.Add(this, [this] { windowModel()->HandleConfirm(); });
        // A separate signal for presses while the button is inactive. Without it a wrong word
        // would get no answer at all.
        actionButton->onNonActiveButtonClick.Add(this, &ConfirmWithInputWindow::OnPrematurePress);
        confirmInput->Init();
        confirmInput->SetInputPlaceholder(Translate("ui_confirm_placeholder_text"));
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        confirmInput->changeSignal.Add(this, &ConfirmWithInputWindow::UpdateButton);
        // No change has been signalled yet at this point, so the button's first state is worked
        // out by hand: with an empty input it is inactive.
        UpdateButton(confirmInput->text());
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // Leaves nothing behind for the next showing. A word left in the input would make the
        // button active at once, and the player would no longer have to type it.
        confirmInput->SetText("");
        confirmInput->DisableErrorMessage();
        confirmInput->SetInputFieldDefaultHighlight();
    }

    Ref<TextField> confirmText;
    Ref<CharacterNameTextInput> confirmInput;
    Ref<ButtonSimpleWithLabel> actionButton;

protected:
    // The text is named by the model's alias, so the same window can ask about different things.
    void AfterModelSet() override { confirmText->SetText(Translate(windowModel()->confirmTextAlias)); }

private:
    ConfirmWithInputWindowModel* windowModel() const { return As<ConfirmWithInputWindowModel>(model); }
    // The argument is there to fit changeSignal; the text is read from the input, so a call from
    // anywhere gives the same result.
    void UpdateButton(const std::string&) {
        actionButton->SetInteractable(ConfirmWithInputWindowModel::IsConfirmation(confirmInput->text()));
    }
    void OnPrematurePress() {
        // Marks the mistake twice, with a notification and on the field itself. The highlight is
        // taken back when the window leaves the stage.
        windowModel()->ShowNotCorrectConfirmInputError();
        confirmInput->SetInputFieldErrorHighlight();
    }
    VIEW(ConfirmWithInputWindow)
};
PARTS(ConfirmWithInputWindow, BaseWindow, confirmText, confirmInput, actionButton)
WINDOW(ConfirmWithInputWindow, "confirm_with_input", "ConfirmWithInput/ConfirmWithInputWindow")

// The card of one farm.
class AccountSwitchDataView : public UIComponent {
public:
    using Component::Draw;
    // This overload would hide the Draw inherited from Component, which the using line above keeps
    // within reach. Figures are written as bare digits: a coin of 1250000 shows as "1250000", and
    // level 12 as the translated word, a space and "12".
    void Draw(const AccountData& account, const std::string& name, const std::string& visit) {
        title->SetText(name);
        level->SetText(Translate("ui_level") + " " + std::to_string(account.level));
        experience->SetText(std::to_string(account.experience));
        coin->SetText(std::to_string(account.coin));
        premium->SetText(std::to_string(account.premium));
        lastVisit->SetText(visit);
        actionButton->SetLabelText(Translate("ui_button_choose"));
    }

    // The window connects actionButton itself, since the card doesn't know which of the two
    // accounts it shows.
    Ref<TextField> title, level, experience, coin, premium, lastVisit;
    Ref<ButtonSimpleWithLabel> actionButton;
    VIEW(AccountSwitchDataView)
};
PARTS(AccountSwitchDataView, UIComponent, title, level, experience, coin, premium, lastVisit, actionButton)

class AccountSwitchWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Both buttons lead to the same call and differ only in the account they pass. The model
        // adds the sign-in type and token.
        localAccount->actionButton->OnButtonClickSignal.Add(
            this, [this] { choice()->HandleSwitchToAccount(choice()->data.localAccount); });
        serverAccount->actionButton->OnButtonClickSignal.Add(
            this, [this] { choice()->HandleSwitchToAccount(choice()->data.serverAccount); });
    }

    Ref<TextField> warningText;
    Ref<AccountSwitchDataView> localAccount, serverAccount;

protected:
    void DrawContent() override {
        const AccountSwitchData& data = choice()->data;
        // Only the server's farm needs a time: the one on this device is being played, so its card
        // says "now" in place of a date.
        const std::string since = DateTimeExtension::UnixTimeDiff(data.serverAccount.last_visit_time);
        warningText->SetText(Translate("ui_account_switch_warning"));
        localAccount->Draw(data.localAccount, Translate("ui_account_on_device"), Translate("ui_account_visit_now"));
        serverAccount->Draw(data.serverAccount, Translate("ui_account_server"),
                            Translate("ui_account_last_visit", {{"date", since}}));
    }

private:
    AccountSwitchWindowModel* choice() const { return As<AccountSwitchWindowModel>(model); }
    VIEW(AccountSwitchWindow)
};
PARTS(AccountSwitchWindow, BaseWindow, warningText, localAccount, serverAccount)
WINDOW(AccountSwitchWindow, "account_switch", "AccountSwitch/AccountSwitchWindow")

class AccountDeleteConfirmWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        warningText->SetText(Translate("ui_account_delete_confirm_warning_long"));
        confirmButton->SetLabelText(Translate("ui_button_confirm"));
        cancelButton->SetLabelText(Translate("ui_button_cancel"));
        // Confirming goes through the model, which closes the window and starts the next step.
        // Cancelling just closes, so nothing is asked of the server.
        confirmButton->OnButtonClickSignal.Add(this,
                                               [this] { As<AccountDeleteConfirmWindowModel>(model)->HandleConfirm(); });
        cancelButton->OnButtonClickSignal.Add(this, [this] { Close(); });
    }

    Ref<TextField> warningText;
    Ref<ButtonSimpleWithLabel> confirmButton, cancelButton;
    VIEW(AccountDeleteConfirmWindow)
};
PARTS(AccountDeleteConfirmWindow, BaseWindow, warningText, confirmButton, MINOR, cancelButton)
WINDOW(AccountDeleteConfirmWindow, "account_delete_confirm", "AccountDelete/AccountDeleteConfirmWindow")

class MessageDeletingAccount : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        warningText->SetText(Translate("ui_account_delete_support_message"));
        supportButton->SetLabelText(Translate("ui_settings_btn_support_and_faq"));
        // This kind of button can carry a notification mark, which is switched off here.
        supportButton->DisplayNotification(false);
        // The window stays open when support is opened: neither this handler nor the model closes
        // it.
        supportButton->OnButtonClickSignal.Add(this,
                                               [this] { As<MessageDeletingAccountModel>(model)->OnOpenSupport(); });
    }

    Ref<TextField> warningText;
    Ref<NotificationButtonWithLabel> supportButton;
    VIEW(MessageDeletingAccount)
};
PARTS(MessageDeletingAccount, BaseWindow, warningText, supportButton)
WINDOW(MessageDeletingAccount, "massage_deleting_account", "AccountDelete/MessageDeletingAccount")

class SurveyNotSignedInInfoWindow : public SimpleInfoWindow {
protected:
    std::string GetButtonText() const override { return Translate("ui_btn_connect_facebook"); }
    void OnButtonClick() override {
        // The info model may be missing or carry data of another kind. Both cases end as null, and
        // the press then does nothing.
        auto* survey = infoModel ? dynamic_cast<SurveyNotSignedInWindowData*>(infoModel->data()) : nullptr;
        if (!survey) return;
        survey->UserData->login()->HandleFacebookSignIn(
            [shown = Weak<WindowBaseModel>(model.get())] {
                if (shown) shown->CloseWindow();
            },
            true);
    }
    VIEW(SurveyNotSignedInInfoWindow)
};
PARTS(SurveyNotSignedInInfoWindow, SimpleInfoWindow)
WINDOW(SurveyNotSignedInInfoWindow, "survey_info", "SurveyNotSignedInInfoWindow")
}  // namespace

/*
 * Models behind the account windows: they hold texts, data and callbacks, while the windows draw
 * them and report presses. Each passes a type to WindowBaseModel that has to match the name its
 * window is registered under.
 */
#include "services/account/AccountWindowModels.h"
#include "app/base/ISupportService.h"
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "data/raw/WindowConfigs.h"
#include "ui/hints/NotificationService.h"

ConfirmWithInputWindowModel::ConfirmWithInputWindowModel(NotificationService* notificationService,
                                                         std::function<void()> callback, std::string confirmTextAlias,
                                                         std::string errorTextAlias)
    : WindowBaseModel("confirm_with_input"),
      confirmTextAlias(std::move(confirmTextAlias)),
      errorTextAlias(std::move(errorTextAlias)),
      _callback(std::move(callback)),
      _notificationService(notificationService) {
    _headerText = Translate("ui_window_header_confirm");
}

// The word is the same in every language.
bool ConfirmWithInputWindowModel::IsConfirmation(std::string typed) {
    // Lowers A to Z only, then compares the whole text: "Confirm" and "CONFIRM" pass, while
    // "confirm " with a space and an empty text don't.
    for (char& letter : typed)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return typed == "confirm";
}

void ConfirmWithInputWindowModel::ShowNotCorrectConfirmInputError() {
    _notificationService->ShowErrorNotification(Translate(errorTextAlias));
}

AccountSwitchWindowModel::AccountSwitchWindowModel(AccountSwitchData data, SwitchAction switchAction)
    : WindowBaseModel("account_switch"), data(std::move(data)), switchAction(std::move(switchAction)) {
    _headerText = Translate("ui_window_header_account_switch");
    // The player has to pick one of the farms, so closing the window is not offered as a way out.
    canClose = false;
}

// These windows come without sounds or a tutorial, whatever the library says.
static void AddDefaultWindowConfig(const std::string& type) {
    RawWindowConfigData config;
    config.type = type;
    // Filed under the window's type, which the base constructor has to set first; hence the calls
    // from the constructor bodies.
    Library::Instance().AddWindowConfig(type, New<WindowConfigData>(config));
}

AccountDeleteConfirmWindowModel::AccountDeleteConfirmWindowModel(std::function<void()> callback)
    : WindowBaseModel("account_delete_confirm"), callback(std::move(callback)) {
    _headerText = Translate("ui_window_header_confirm");
    AddDefaultWindowConfig(type);
}

void AccountDeleteConfirmWindowModel::HandleConfirm() {
    // Closes first, because the callback may open the next window and that one should stay open.
    CloseWindow();
    if (callback) callback();
}

// "massage" is part of the key: the window is registered with the same spelling, so change both
// together or neither.
MessageDeletingAccountModel::MessageDeletingAccountModel(ISupportService* supportService)
    : WindowBaseModel("massage_deleting_account"), supportService(supportService) {
    _headerText = Translate("ui_window_header_confirm");
    AddDefaultWindowConfig(type);
}

void MessageDeletingAccountModel::OnOpenSupport() { supportService->OpenSupport(); }

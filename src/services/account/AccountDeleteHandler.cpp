/*
 * Leads the player through two confirmation windows, posts the deletion request and keeps a
 * reminder in step with the answer. Each window gets a callback to the next step. LoginData holds
 * the pending state, so SetDependencies has to come before the windows and the request are used.
 */
#include "services/account/AccountDeleteHandler.h"
#include "app/base/ISupportService.h"
#include "app/base/Translator.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "services/account/AccountWindowModels.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"

struct AccountDeleteApiResponse {
    int deletion_requested = 0;
};
RECORD(AccountDeleteApiResponse, deletion_requested)

AccountDeleteHandler::AccountDeleteHandler(NotificationService* notificationService, ISupportService* supportService)
    : notificationService(notificationService), supportService(supportService) {}

// Without login data nothing counts as requested, and of the values only 1 does.
bool AccountDeleteHandler::deletionRequested() const { return loginData && loginData->deletionRequested == 1; }

void AccountDeleteHandler::SetDependencies(LoginData* data, UserInterfaceModel* ui) {
    loginData = data;
    uiModel = ui;
}

std::function<void()> AccountDeleteHandler::Callback(void (AccountDeleteHandler::*method)()) {
    // The windows keep this callback and may outlast the handler. The weak reference turns a late
    // press into nothing instead of a call on a dead object.
    return [self = Weak<AccountDeleteHandler>(this), method] {
        if (AccountDeleteHandler* handler = self) (handler->*method)();
    };
}

void AccountDeleteHandler::HandleAccountDelete() {
    if (isProcessing) return uiModel->ShowErrorNotification(Translate("ui_button_wait"));
    uiModel->ShowWindow(New<AccountDeleteConfirmWindowModel>(Callback(&AccountDeleteHandler::ShowTypedConfirmation)),
                        true);
}

void AccountDeleteHandler::ShowTypedConfirmation() {
    auto confirmed = Callback(&AccountDeleteHandler::OnConfirmed);
    uiModel->ShowWindow(
        New<ConfirmWithInputWindowModel>(notificationService.get(), confirmed, "ui_account_delete_confirm",
                                         "ui_account_delete_confirm_error"),
        true);
}

void AccountDeleteHandler::OnConfirmed() {
    // The input window's model doesn't close itself on confirmation, so it is done here.
    uiModel->CloseAllWindows();
    if (!isProcessing) RequestDeletion().Forget();
}

Task<> AccountDeleteHandler::RequestDeletion() {
    isProcessing = true;
    // If the post throws, this stays without data and the check below shows the same error as for
    // a refused request.
    RawApiResponseData<std::optional<AccountDeleteApiResponse>> reply;
    try {
        reply = co_await Api::Post<std::optional<AccountDeleteApiResponse>>("user/deletion-request");
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[account] deletion request failed. ") + fault.what());
    }
    // Cleared before the early return; otherwise one failed request would block every later
    // attempt.
    isProcessing = false;
    if (reply.error || !reply.data)
        co_return uiModel->ShowErrorNotification(Translate("ui_error_delete_account_error"));
    // Must be stored before UpdateNotificationStatus, which decides by it whether to show or
    // remove the reminder.
    loginData->deletionRequested = reply.data->deletion_requested;
    UpdateNotificationStatus();
    showSettingsAboutWindowSignal.Invoke();
}

void AccountDeleteHandler::ShowMessageDeletingAccount() {
    uiModel->ShowWindow(New<MessageDeletingAccountModel>(supportService.get()), true);
}

void AccountDeleteHandler::UpdateNotificationStatus() {
    if (!deletionRequested()) return notificationService->RemoveAccountDeleteNotification();
    notificationService->ShowAccountDeleteNotification(Callback(&AccountDeleteHandler::ShowMessageDeletingAccount),
                                                       Translate("ui_notification_account_delete"));
}

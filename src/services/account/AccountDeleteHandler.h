#pragma once
#include "engine/core/Signal.h"
#include "engine/core/Task.h"

class ISupportService;
class NotificationService;
class UserInterfaceModel;
struct LoginData;

// Asks twice, then asks the server to delete the account, and reminds the player of it for as long as that is pending.
class AccountDeleteHandler : public Object {
public:
    AccountDeleteHandler(NotificationService* notificationService, ISupportService* supportService);

    bool deletionRequested() const;
    void SetDependencies(LoginData* data, UserInterfaceModel* ui);
    void HandleAccountDelete();
    void HandleCancelAccountDelete() { ShowMessageDeletingAccount(); }
    void OnLocationInitialized() { UpdateNotificationStatus(); }

    Signal<> showSettingsAboutWindowSignal;

private:
    std::function<void()> Callback(void (AccountDeleteHandler::*method)());
    void ShowTypedConfirmation();
    void OnConfirmed();
    Task<> RequestDeletion();
    void ShowMessageDeletingAccount();
    void UpdateNotificationStatus();

    Ref<NotificationService> notificationService;
    Ref<ISupportService> supportService;
    LoginData* loginData = nullptr;
    UserInterfaceModel* uiModel = nullptr;
    bool isProcessing = false;
};

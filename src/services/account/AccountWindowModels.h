#pragma once
#include <functional>
#include "services/login/LoginData.h"
#include "ui/windows/WindowBaseModel.h"

class ISupportService;
class NotificationService;

// Before what can't be undone the player types a word. The callback closes the window, if it wants to.
class ConfirmWithInputWindowModel : public WindowBaseModel {
public:
    ConfirmWithInputWindowModel(NotificationService* notificationService, std::function<void()> callback,
                                std::string confirmTextAlias, std::string errorTextAlias);

    static bool IsConfirmation(std::string typed);
    void HandleConfirm() { _callback(); }
    void ShowNotCorrectConfirmInputError();

    const std::string confirmTextAlias, errorTextAlias;

private:
    std::function<void()> _callback;
    Ref<NotificationService> _notificationService;
};

// Two farms, of which the player has to choose one.
class AccountSwitchWindowModel : public WindowBaseModel {
public:
    using SwitchAction =
        std::function<void(const AccountData& account, const std::string& authType, const std::string& authToken)>;
    AccountSwitchWindowModel(AccountSwitchData data, SwitchAction switchAction);

    void HandleSwitchToAccount(const AccountData& account) { switchAction(account, data.authType, data.authToken); }

    const AccountSwitchData data;

private:
    SwitchAction switchAction;
};

class AccountDeleteConfirmWindowModel : public WindowBaseModel {
public:
    explicit AccountDeleteConfirmWindowModel(std::function<void()> callback);
    void HandleConfirm();

private:
    std::function<void()> callback;
};

// Only support can take a deletion back.
class MessageDeletingAccountModel : public WindowBaseModel {
public:
    explicit MessageDeletingAccountModel(ISupportService* supportService);
    void OnOpenSupport();

private:
    Ref<ISupportService> supportService;
};

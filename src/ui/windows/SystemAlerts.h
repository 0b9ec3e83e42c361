#pragma once
#include <functional>
#include <optional>
#include <string>
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class ISupportService;
class PreloaderModel;

struct SystemNotificationData {
    SystemNotificationData(std::string message, std::function<void()> callback = {},
                           std::function<void()> hideCallback = {})
        : message(std::move(message)), callback(std::move(callback)), hideCallback(std::move(hideCallback)) {}
    std::string header;  // none: the view's own
    std::string message;
    std::string button_label_alias = "btn_system_ok";
    std::function<void()> callback;  // at each press of the button
    std::function<void()> hideCallback;
    bool canClose = true;  // by its button
};

// A message of the application itself, in a frame of its own. Its texts are those that come with the game.
class AlertWindow : public UIComponent {
    VIEW(AlertWindow)
};

class SystemNotification : public AlertWindow {
public:
    void OnCreate() override;
    virtual void SetData(const SystemNotificationData& data);
    virtual void SetButtonLabel(const std::string& alias);

    Ref<TextField> headerTextBox, messageTextBox;
    Ref<ButtonSimpleWithLabel> button;

protected:
    virtual void OnButtonClick();
    std::function<void()> _callback, hideCallback;
    bool canClose = true;

private:
    VIEW(SystemNotification)
};

// Makes alerts; the layer above everything else shows one at a time.
class SystemAlertController : public Object {
public:
    SystemAlertController(PreloaderModel* preloaderModel, ISupportService* supportService);
    void ShowSystemAlert(const SystemNotificationData& data, bool hidePreloader = false);
    void ShowPolicyWindow(const SystemNotificationData& data);
    void ShowMaintenanceWindow() { Show("Prefabs/Windows/MaintenanceWindow"); }
    void ShowMaintenancePersonalWindow(const std::string& maintenanceReason, std::optional<int> maintenanceFinishTime);
    void ShowNotConnectedWindow() { Show("Prefabs/Windows/NotConnectedWindow"); }
    void ShowEscapeWindow();
    void ShowBannedAccountWindow();
    void HideAlert() { hideAlertSignal.Invoke(); }

    Signal<UIComponent*, bool> showAlertSignal;  // true: over an overlay
    Signal<> hideAlertSignal;

private:
    void Show(const char* path);
    Ref<PreloaderModel> _preloaderModel;
    Ref<ISupportService> supportService;
};

class SystemAlertViewController : public Object {
public:
    SystemAlertViewController(SystemAlertController* alertController, UIContainer* layer);

private:
    void OnShowSystemAlert(UIComponent* view, bool withOverlay);
    void OnHideSystemAlert();
    void DrawOverlay();
    Ref<SystemAlertController> alertController;
    Ref<UIContainer> layer;
};

/*
 * Makes the application's own alerts and puts them on their layer. The controller creates a view
 * from a prefab, fills it and sends it out by signal; the view controller listens, and either adds
 * it to the layer or destroys it when another alert is up. The second value of the signal asks for
 * an overlay beneath. Hiding travels the same way and empties the layer.
 */
#include "ui/windows/SystemAlerts.h"
#include "app/base/ISupportService.h"
#include "app/base/PreloaderModel.h"
#include "engine/scene/Parts.h"
#include "foundation/LanguageUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/windows/BannedAccountWindow.h"
#include "ui/windows/EscapeWindow.h"
#include "ui/windows/MaintenanceWindow.h"
#include "ui/windows/WindowLayers.h"

PARTS(AlertWindow, UIComponent)
PARTS(SystemNotification, AlertWindow, TITLE, headerTextBox, messageTextBox, button)
TEMPLATE(SystemNotification, "Prefabs/View/SystemNotification")

void SystemNotification::OnCreate() {
    AlertWindow::OnCreate();
    headerTextBox->SetText(PreloaderTranslator::Translate("ui_system_notification_header"));
    button->OnButtonClickSignal.Add(this, &SystemNotification::OnButtonClick);
}

void SystemNotification::SetData(const SystemNotificationData& data) {
    // An empty header leaves the default text that OnCreate has set.
    if (!data.header.empty()) headerTextBox->SetText(data.header);
    messageTextBox->SetText(data.message);
    _callback = data.callback;
    hideCallback = data.hideCallback;
    canClose = data.canClose;
    SetButtonLabel(data.button_label_alias);
}

void SystemNotification::SetButtonLabel(const std::string& alias) {
    button->SetLabelText(PreloaderTranslator::Translate(alias));
}

void SystemNotification::OnButtonClick() {
    // The callback runs first, while the notification still exists. If it can't be closed, it
    // stays and each further press calls back again.
    if (_callback) _callback();
    if (canClose) node->Destroy();
}

// Their making

SystemAlertController::SystemAlertController(PreloaderModel* preloaderModel, ISupportService* supportService)
    : _preloaderModel(preloaderModel), supportService(supportService) {}

void SystemAlertController::Show(const char* path) {
    showAlertSignal.Invoke(PrefabUtil::GetPrefabInstance<UIComponent>(path), true);
}

void SystemAlertController::ShowSystemAlert(const SystemNotificationData& data, bool hidePreloader) {
    // The preloader model may be null, in which case there is no progress to hide.
    if (hidePreloader && _preloaderModel) _preloaderModel->HideProgress();
    auto* view = PrefabUtil::GetPrefabInstance<SystemNotification>("Prefabs/View/SystemNotification");
    // The view is filled before the signal goes out, because a listener may destroy it during the
    // call if another alert is showing. Don't use it after that.
    view->SetData(data);
    showAlertSignal.Invoke(view, false);
}

void SystemAlertController::ShowPolicyWindow(const SystemNotificationData& data) {
    auto* view = PrefabUtil::GetPrefabInstance<SystemNotification>("Prefabs/Windows/AppPolicyConfirmWindow");
    view->SetData(data);
    showAlertSignal.Invoke(view, true);
}

void SystemAlertController::ShowMaintenancePersonalWindow(const std::string& maintenanceReason,
                                                          std::optional<int> maintenanceFinishTime) {
    auto* view = PrefabUtil::GetPrefabInstance<MaintenancePersonalWindow>("Prefabs/Windows/MaintenancePersonalWindow");
    // Despite its name, the time is passed on as seconds left, not as a moment on the clock: 90
    // starts a countdown from 90. Without a value the notice has no timer.
    view->Init(maintenanceReason, maintenanceFinishTime);
    showAlertSignal.Invoke(view, true);
}

void SystemAlertController::ShowEscapeWindow() {
    auto* view = PrefabUtil::GetPrefabInstance<EscapeWindow>("Prefabs/Windows/EscapeWindow");
    // The window needs this controller for its close button, which calls HideAlert.
    view->Init(this);
    showAlertSignal.Invoke(view, true);
}

void SystemAlertController::ShowBannedAccountWindow() {
    auto* view = PrefabUtil::GetPrefabInstance<BannedAccountWindow>("Prefabs/Windows/BannedAccountWindow");
    // Handed over before the window is shown, since its support button does nothing without the
    // service.
    view->SupportService = supportService;
    showAlertSignal.Invoke(view, true);
}

// Their layer

SystemAlertViewController::SystemAlertViewController(SystemAlertController* alertController, UIContainer* layer)
    : alertController(alertController), layer(layer) {
    // Until this object exists nobody here takes in the views, so it has to be built before the
    // first alert is sent.
    alertController->showAlertSignal.Add(this, &SystemAlertViewController::OnShowSystemAlert);
    alertController->hideAlertSignal.Add(this, &SystemAlertViewController::OnHideSystemAlert);
}

void SystemAlertViewController::OnShowSystemAlert(UIComponent* view, bool withOverlay) {
    // One alert at a time: a later one is destroyed, not queued. Children already marked for
    // destruction don't count, so an alert can follow in the same frame in which the last was
    // hidden. The test must come before DrawOverlay, as the overlay is a child of the layer too
    // and would make it fail.
    if (std::ranges::any_of(layer->node->children(), [](auto& child) { return !child->doomed(); }))
        return view->node->Destroy();
    HintController::Instance()->RemoveHint(true);  // it would lie over the alert
    // The overlay is added before the view, so it comes earlier among the children of the layer.
    if (withOverlay) DrawOverlay();
    layer->node->AddChild(view->node);
}

void SystemAlertViewController::DrawOverlay() {
    auto* overlay = PrefabUtil::GetPrefabInstance<WindowOverlay>("Prefabs/Windows/WindowOverlay", layer->node);
    overlay->SetAlpha(0.7f);
    overlay->SetSortingOrder(2);
}

// Removes the overlay along with the alert, since both are children of the layer.
void SystemAlertViewController::OnHideSystemAlert() { layer->node->DestroyChildren(); }

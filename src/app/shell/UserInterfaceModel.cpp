/*
 * Gives the game one front for windows, panels, hints, notifications, alerts and the loading
 * screen. Most calls go straight to the service that does the work; what is added here are the
 * rules between services, such as a tutorial that comes before a window or hints that go when a
 * window opens. Exceptions from showing or updating are logged here, and ShowDialog and ShowPanel
 * also throw again. A connection lost behind the loading screen is remembered by
 * OnSocketDisconnect and dealt with once more by HidePreloader.
 */
#include "ui/UserInterfaceModel.h"
#include "app/base/DeveloperPreferences.h"
#include "app/base/PreloaderModel.h"
#include "app/base/ReloadScene.h"
#include "app/base/Translator.h"
#include "app/shell/developer/DeveloperContextMenuModel.h"
#include "data/Tutorials.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/tutorial/TutorialService.h"
#include "foundation/LanguageUtil.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "services/settings/PreferencesController.h"
#include "ui/hints/Hints.h"
#include "ui/hints/NotificationService.h"
#include "ui/hints/TextNotifications.h"
#include "ui/windows/SystemAlerts.h"
#include "ui/windows/WindowModels.h"

UserInterfaceModel::UserInterfaceModel(IDataAccessLayer* dataAccessLayer, PreferencesController* preferencesController,
                                       PreloaderModel* preloadScreenModel, NotificationService* notificationService,
                                       WindowObjectService* windowObjectService,
                                       SystemAlertController* systemAlertController, TutorialService* tutorialService,
                                       PanelModelController* panelModel, HintService* hintService)
    : hintService(hintService),
      notificationService(notificationService),
      panelModel(panelModel),
      preloadScreenModel(preloadScreenModel),
      windowObjectService(windowObjectService),
      systemAlertController(systemAlertController),
      dataAccessLayer(dataAccessLayer),
      preferencesController(preferencesController),
      tutorialService(tutorialService) {
    // The names here mean the constructor's parameters, which hide the members. These three
    // services are used at once, so they must not be null.
    windowObjectService->onOpenModalWindowSignal.Add(this, &UserInterfaceModel::OnOpenModalWindowSignal);
    panelModel->invisibleModeSignal.Add(this, &UserInterfaceModel::SwitchHiddenStateHandler);
    tutorialService->ShowTutorialSignal.Add(this, &UserInterfaceModel::OnShowTutorial);
}

// Windows

void UserInterfaceModel::ShowWindow(WindowBaseModel* model, bool isModal, bool ignoreIfQueued) {
    // The type is read before the try block, so the model must not be null. A required tutorial
    // goes first and the window waits in its callback. That holds a Ref, since the caller may have
    // let go of the model by then, but a bare this, so this object has to outlive the tutorial.
    if (tutorialService->IsTutorialRequiredForWindow(model->type))
        return tutorialService->ShowTutorialForWindow(model->type, [this, model = Ref(model), isModal, ignoreIfQueued] {
            // Comes back through the whole method, not straight to the service, so the modal step
            // and the error handling still apply. The tutorial must no longer be required by now,
            // or it would be shown again in place of the window.
            ShowWindow(model, isModal, ignoreIfQueued);
        });
    if (isModal) model->about.Inherit();
    try {
        windowObjectService->ShowWindow(model, isModal, ignoreIfQueued);
    } catch (const std::exception& fault) {
        // The failure ends here: the caller gets no sign that the window is missing.
        Logger::LogError("[ui] unable to show window " + model->type + ". " + fault.what());
    }
}

// Differs from ShowWindow in two ways: no tutorial is looked for, and the caller learns of a
// failure by an exception.
void UserInterfaceModel::ShowDialog(WindowBaseModel* model) {
    try {
        windowObjectService->ShowDialog(model);
    } catch (const std::exception& fault) {
        const std::string message =
            "[ui] unable to show window {" + (model ? model->type : "") + "}. {" + fault.what() + "}";
        Logger::LogError(message);
        // A new runtime_error, so the original exception type is lost and only its text goes on.
        // Callers cannot catch by the type that the service threw.
        throw std::runtime_error(message);
    }
}

void UserInterfaceModel::UpdateWindow(WindowBaseModel* model) {
    // Checked up front because the handler below reads model->type for its message.
    if (!model) return Logger::LogError("[ui] unable to update window because window model is null");
    try {
        windowObjectService->UpdateCurrentWindow(model);
    } catch (const std::exception& fault) {
        Logger::LogError("[ui] unable to update window " + model->type + ". " + fault.what());
    }
}

void UserInterfaceModel::ShowInfoWindow(IInfoWindowData* data, bool isModal) {
    ShowWindow(New<InfoWindowModel>(data), isModal);
}
// Modal in each case, whereas ShowInfoWindow leaves that to its caller and ShowScreenshotWindow to
// the default.
void UserInterfaceModel::ShowConfirmWindow(IConfirmData* confirmData) {
    ShowWindow(New<ConfirmWindowBaseModel>(confirmData), true);
}
void UserInterfaceModel::ShowScreenshotWindow(Texture* picture) { ShowWindow(New<ScreenShotWindowModel>(picture)); }
void UserInterfaceModel::ShowTutorial(TutorialData* tutorialData, const std::string& tag,
                                      std::function<void()> onClose) {
    tutorialService->ShowTutorial(tutorialData, tag, std::move(onClose));
}

void UserInterfaceModel::CloseAllWindowsAndPanels(const std::function<void()>& callback) {
    // The callback is handed to the windows alone. It may run before the next two lines, so it
    // must not count on panels and hints being gone.
    CloseAllWindows(callback);
    CloseAllPanels();
    HideHintView();
}

// Also called for windows that are not modal, whatever the name says. With true only the hint goes
// and the panels stay; with false both go.
void UserInterfaceModel::OnOpenModalWindowSignal(bool isModal) {
    HideHintView();
    if (!isModal) CloseAllPanels();
}

void UserInterfaceModel::OnSocketDisconnect() {
    // Assigned on each call rather than only set. When HidePreloader calls again after the screen
    // has gone, visible() gives false, the flag is cleared and the second half of this method
    // runs.
    _isLostBehindPreloader = preloadScreenModel->visible();
    if (_isLostBehindPreloader) {  // what it waits for may never come
        preloadScreenModel->SetState(&PreloaderPhases::PRELOADER_DISCONNECT);
        ShowNotConnectedWindow();
        return;
    }
    HideHintView();
    windowObjectService->SetDisabled(true);  // first: a dialog that closes may lead to another
    // Goes to the service directly, since ShowWindow could put a tutorial in front.
    windowObjectService->ShowDisconnectWindow();
}

// Panels

void UserInterfaceModel::ShowPanel(PanelModelBase* model, bool ignoreIfQueued) {
    try {
        panelModel->ShowPanel(model, ignoreIfQueued);
    } catch (const std::exception& fault) {
        const std::string type = model ? model->type : "";
        Logger::LogError("[ui] unable to show panel " + type + ". " + fault.what());
        // Throws after logging, so the caller's next steps do not run as if the panel were there.
        throw std::runtime_error("Unable to show panel " + type + "." + fault.what());
    }
}

void UserInterfaceModel::CloseAllPanels() { panelModel->CloseAllActivePanel(); }
void UserInterfaceModel::HideRadialMenu() { panelModel->HideRadialMenu(); }
void UserInterfaceModel::ChangeHasPet(bool hasPets) { panelModel->ChangeHasPets(hasPets); }
void UserInterfaceModel::SetMainResourcesModel(MainResourcesProvider* provider) {
    panelModel->SetMainResourcesModel(provider);
}
// Called by the signal of panelModel. The preferences are looked up at the time of the call, so a
// replaced object is picked up without a new subscription.
void UserInterfaceModel::SwitchHiddenStateHandler() { preferencesController->preferences->SwitchHiddenStateHandler(); }
// A reference to the signal inside panelModel, not a copy: listeners added through it are added
// there, and it is valid only as long as panelModel is.
Signal<PetHouseModel*>& UserInterfaceModel::petCollectionSignal() const { return panelModel->openPetCollection(); }

void UserInterfaceModel::InitPreferencesDependencies() {
    // Needs the preferences in place, so it cannot be called before they are. The cast gives null
    // for preferences of another kind; contextMenuModel then stays as it was, while
    // InitDeveloperMode runs either way.
    auto* developer = As<DeveloperPreferences>(preferencesController->preferences);
    if (developer) contextMenuModel = New<DeveloperContextMenuModel>(developer, this, dataAccessLayer);
    panelModel->InitDeveloperMode();
}

void UserInterfaceModel::SetVisibleLayer(bool value) {
    // Stored before the signal, which carries no value: listeners have to read visibleLayer. It
    // fires even if the value is the same as before.
    visibleLayer = value;
    visibleLayerChangeSignal.Invoke();
}

// Hints

void UserInterfaceModel::ShowHintView(IHintView* view) {
    try {
        hintService->ShowHintView(view);
    } catch (const std::exception& fault) {
        // Only logged, so the caller goes on without the hint. A null view is allowed for in the
        // message.
        Logger::LogError(std::string("[ui] unable to show hint view. $") + fault.what() + " " +
                         (view ? view->node->name : ""));
    }
}

void UserInterfaceModel::ShowLocationsPopup(const Locations& locations, const std::function<void()>& onLocationLoaded,
                                            bool isAboveClick) {
    // Shows nothing itself: whoever listens to the signal does, and gets onLocationLoaded to call.
    // The service is not among the constructor's arguments and must be set before this is called.
    changeLocationPopupService->showLocationListSignal.Invoke(locations, onLocationLoaded, isAboveClick);
}

// Notifications

void UserInterfaceModel::ShowGameNotification(GameNotificationModel* model) {
    notificationService->ShowGameNotification(model);
}
// The overload below differs only in how the colour is given; each passes it on as it is.
void UserInterfaceModel::ShowTextNotification(const std::string& message, const std::string& hexColor,
                                              std::optional<Vec2> interfacePoint, bool directUp) {
    notificationService->ShowTextNotification(message, hexColor, interfacePoint, directUp);
}
void UserInterfaceModel::ShowTextNotification(const std::string& message, const Color& color,
                                              std::optional<Vec2> interfacePoint, bool directUp) {
    notificationService->ShowTextNotification(message, color, interfacePoint, directUp);
}
void UserInterfaceModel::ShowInfoNotification(const std::string& message) {
    notificationService->ShowInfoNotification(message);
}
void UserInterfaceModel::ShowErrorNotification(const std::string& message, std::optional<Vec2> interfacePoint,
                                               bool directUp) {
    notificationService->ShowErrorNotification(message, interfacePoint, directUp);
}
void UserInterfaceModel::ShowNotificationWithParameters(BaseTextNotificationModel* model) {
    notificationService->ShowNotificationWithParameters(model);
}
void UserInterfaceModel::HideAllNotifications() { notificationService->HideAllNotifications(); }

// Alerts

void UserInterfaceModel::ShowSystemAlert(const std::string& message, std::function<void()> callback) {
    // Leaves the progress on the loading screen alone, unlike the connection, maintenance and ban
    // alerts that follow.
    systemAlertController->ShowSystemAlert({message, std::move(callback)});
}
void UserInterfaceModel::ShowNotConnectedWindow() {
    // Progress goes first, so that it does not show along with the alert. OnSocketDisconnect
    // relies on this when the loading screen is up.
    preloadScreenModel->HideProgress();
    systemAlertController->ShowNotConnectedWindow();
}
void UserInterfaceModel::ShowMaintenanceWindow() {
    preloadScreenModel->HideProgress();
    systemAlertController->ShowMaintenanceWindow();
}
void UserInterfaceModel::ShowMaintenancePersonalWindow(const std::string& reason, std::optional<int> finishTime) {
    preloadScreenModel->HideProgress();
    systemAlertController->ShowMaintenancePersonalWindow(reason, finishTime);
}
void UserInterfaceModel::ShowBannedAccountWindow() {
    preloadScreenModel->HideProgress();
    systemAlertController->ShowBannedAccountWindow();
}
void UserInterfaceModel::ShowEscapeWindow() { systemAlertController->ShowEscapeWindow(); }
void UserInterfaceModel::ShowPolicyWindow(const std::string& header, const std::string& message,
                                          const std::string& buttonLabelAlias, std::function<void()> callback,
                                          std::function<void()> hideCallback, bool canClose) {
    // Both callbacks have the same type, so swapping them would compile without a word: the action
    // comes first, the one for hiding second.
    SystemNotificationData data(message, std::move(callback), std::move(hideCallback));
    data.header = header;
    data.button_label_alias = buttonLabelAlias;
    data.canClose = canClose;
    systemAlertController->ShowPolicyWindow(data);
}

// The loading screen

void UserInterfaceModel::ShowPreloader() { preloadScreenModel->Show(); }

Task<bool> UserInterfaceModel::HidePreloader() {
    // On false the flag is left alone, so a later call that does hide the screen can still deal
    // with the lost connection.
    if (!co_await preloadScreenModel->HideWhenWhole()) co_return false;
    if (_isLostBehindPreloader) {
        // The alert belonged to the loading screen. With that gone, it makes room for the usual
        // disconnect handling, which disables the windows and shows their own. The result is still
        // true: it says that the screen is hidden, not that there is a connection.
        systemAlertController->HideAlert();
        OnSocketDisconnect();
    }
    co_return true;
}

void UserInterfaceModel::SetPreloaderProgress(float percent) { preloadScreenModel->SetProgress(percent); }
void UserInterfaceModel::AddPreloaderProgress(float points) {
    // Adds to what is there: at 40, a call with 15 sets 55. No limit is applied here.
    preloadScreenModel->SetProgress(preloadScreenModel->GetProgress() + points);
}
// The last argument is ignored.
void UserInterfaceModel::SetPreloaderText(Phase* phase, const std::string& message, bool) {
    preloadScreenModel->SetState(phase, message);
}
// Nothing on the loading screen itself leads on.
static void OfferToTryAgain(SystemAlertController* alerts, const PreloaderPhase& phase) {
    SystemNotificationData alert(PreloaderTranslator::Translate(phase.alias),
                                 &ReloadScene::DestroyAllDontDestroyOnLoadObjects);
    alert.button_label_alias = "not_connected_button_retry";
    alerts->ShowSystemAlert(alert);
}

void UserInterfaceModel::SetPreloaderErrorMessage(Phase* phase, const std::string& message) {
    // The message is joined to the phase's text, so "timeout" is passed as ". timeout". A null
    // phase goes on to SetState as it is; only the alert below replaces it.
    preloadScreenModel->SetState(phase, ". " + message, true);
    if (!preloadScreenModel->visible()) return;
    // A delay of zero puts the offer after the current call, which gives the caller time to show a
    // more telling alert first. The controller is held weakly because it may be gone by then. The
    // phase is kept as a pointer and has to live that long, as the static ones in PreloaderPhases
    // do.
    Ticker::SetTimeout(
        [alerts = Weak<SystemAlertController>(systemAlertController),
         phase = phase ? phase : &PreloaderPhases::PRELOADER_MODELS_ERROR] {
            if (alerts) OfferToTryAgain(alerts, *phase);  // one that says more is there by now, and stays
        },
        0);
}
void UserInterfaceModel::SetNextState(Phase& phase) { preloadScreenModel->MoveToNextState(phase); }
void UserInterfaceModel::ShowUserIdOnPreloader(const std::string& userId) { preloadScreenModel->ShowUserId(userId); }
// Passes the task on without awaiting it, so the caller has to.
Task<bool> UserInterfaceModel::RequestStartInputPreloader() { return preloadScreenModel->RequestStartInput(); }

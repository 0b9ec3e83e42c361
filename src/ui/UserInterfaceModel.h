/*
 * Gathers the services of the interface behind one object, so that a feature needs only this class
 * to show something. The short methods written here hand a call straight to the window or hint
 * service, or send a signal of the static hint or location list; the others are only declared.
 * Windows and panels go through separate services, and CloseAllWindowsAndPanels is the call that
 * names both. The visible layer is this object's own state: a flag and a signal that go together.
 */
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Matrix.h"
#include "engine/core/Task.h"
#include "ui/hints/HintServices.h"
#include "ui/windows/WindowQueues.h"

// Named only, as this header handles them through pointers, references and Ref. A source that
// calls their methods must include their headers. The window and hint services are included in
// full because the inline methods below reach into them.
class BaseTextNotificationModel;
class DeveloperContextMenuModel;
class GameNotificationModel;
class IConfirmData;
class IDataAccessLayer;
class IInfoWindowData;
class MainResourcesProvider;
class NotificationService;
class PanelModelBase;
class PanelModelController;
class PetHouseModel;
class PreferencesController;
class PreloaderModel;
class SystemAlertController;
class Texture;
class TutorialService;
struct PreloaderPhase;

// How every feature reaches the interface: windows, dialogs, panels, hints, notifications, alerts and the loading
// screen.
//     userData->uiModel()->ShowWindow(New<GiftWindowModel>(gift), true);
class UserInterfaceModel : public Object {
public:
    using Locations = ChangeLocationPopupService::Locations;
    using Phase = const PreloaderPhase;

    // Nine services come from outside. The static hint service and the location popup service are
    // not among them: they are made with the object itself.
    UserInterfaceModel(IDataAccessLayer* dataAccessLayer, PreferencesController* preferencesController,
                       PreloaderModel* preloadScreenModel, NotificationService* notificationService,
                       WindowObjectService* windowObjectService, SystemAlertController* systemAlertController,
                       TutorialService* tutorialService, PanelModelController* panelModel, HintService* hintService);

    // Windows. A modal one shows at once on top, others wait for their turn.
    void ShowWindow(WindowBaseModel* model, bool isModal = false, bool ignoreIfQueued = false);
    void ShowDialog(WindowBaseModel* model);
    void UpdateWindow(WindowBaseModel* model);
    // Here and in the next two calls the caller gives the content and builds no WindowBaseModel.
    void ShowInfoWindow(IInfoWindowData* data, bool isModal = false);
    void ShowConfirmWindow(IConfirmData* confirmData);
    void ShowScreenshotWindow(Texture* picture);
    // Without onClose an empty function arrives. It has to be tested before the call, since
    // calling an empty std::function throws.
    void ShowTutorial(TutorialData* tutorialData, const std::string& tag, std::function<void()> onClose = {});
    void HideActiveWindow() { windowObjectService->HideActiveWindow(); }
    // The callback goes on to the window service as it is, the empty default included.
    void CloseAllWindows(const std::function<void()>& callback = {}) { windowObjectService->CloseAllWindow(callback); }
    void CloseAllWindowsAndPanels(const std::function<void()>& callback = {});
    void CloseAnyWindowOnTop(WindowBaseModel* model) { windowObjectService->CloseAnyWindowOnTop(model); }
    bool HasAnyWindow() const { return windowObjectService->HasAnyWindow(); }
    bool isCovered() const { return windowObjectService->isCovered(); }
    bool IsCurrentWindow(WindowBaseModel* model) const { return windowObjectService->IsCurrentWindow(model); }
    // The reference leads to the window service's own signal, so whoever listens through it is
    // bound to that service and not to this object.
    Signal<>& onOpenWindowSignal() const { return windowObjectService->onOpenWindowSignal; }
    Signal<>& onCloseWindowSignal() const { return windowObjectService->onCloseWindowSignal; }

    // Panels of the head-up display
    void ShowPanel(PanelModelBase* model, bool ignoreIfQueued = false);
    void CloseAllPanels();
    void HideRadialMenu();
    void ChangeHasPet(bool hasPets);
    void SetMainResourcesModel(MainResourcesProvider* provider);
    void SwitchHiddenStateHandler();
    Signal<PetHouseModel*>& petCollectionSignal() const;
    void Show() { SetVisibleLayer(true); }
    void Hide() { SetVisibleLayer(false); }

    // Hints and the list of locations
    void ShowHintView(IHintView* view);
    void HideHintView() { hintService->HideHintView(); }
    void MoveHint(float x, float y, float z = 0) { hintService->MoveHint(x, y, z); }
    // Unlike the hints above, a static hint is sent as a signal with its view and place. Something
    // has to be listening to it for the hint to appear.
    void ShowStaticHint(IHintView* view, float x, float y) { staticHintService->showHintSignal.Invoke(view, x, y); }
    void HideStaticHint() { staticHintService->hideHintSignal.Invoke(); }
    void ShowLocationsPopup(const Locations& locations, const std::function<void()>& onLocationLoaded,
                            bool isAboveClick);
    void HideLocationsPopup() { changeLocationPopupService->hideLocationListSignal.Invoke(); }

    // Notifications, without a window
    void ShowGameNotification(GameNotificationModel* model);
    // An interfacePoint left out is an empty optional, which is not the same as the point {0, 0}.
    void ShowTextNotification(const std::string& message, const std::string& hexColor,
                              std::optional<Vec2> interfacePoint = {}, bool directUp = true);
    void ShowTextNotification(const std::string& message, const Color& color, std::optional<Vec2> interfacePoint = {},
                              bool directUp = true);
    void ShowInfoNotification(const std::string& message);
    // Takes no colour, unlike the two text notifications above; the point and the direction have
    // the same defaults as there.
    void ShowErrorNotification(const std::string& message, std::optional<Vec2> interfacePoint = {},
                               bool directUp = true);
    void ShowNotificationWithParameters(BaseTextNotificationModel* model);
    void HideAllNotifications();

    // Alerts of the application itself
    void ShowSystemAlert(const std::string& message, std::function<void()> callback = {});
    void ShowNotConnectedWindow();
    void ShowMaintenanceWindow();
    // An empty finishTime means that no time is given, so it must not be read as 0.
    void ShowMaintenancePersonalWindow(const std::string& reason, std::optional<int> finishTime);
    void ShowBannedAccountWindow();
    void ShowEscapeWindow();
    void ShowPolicyWindow(const std::string& header, const std::string& message, const std::string& buttonLabelAlias,
                          std::function<void()> callback, std::function<void()> hideCallback, bool canClose);

    // The loading screen
    void ShowPreloader();
    // The answer comes only when the task ends. Code that goes on to the game after hiding has to
    // wait for it and look at the result.
    Task<bool> HidePreloader();  // false: it was shown again
    void SetPreloaderProgress(float percent);
    void AddPreloaderProgress(float points);
    // Phase is a const type, so a phase is only read through these calls. It comes as a pointer
    // here and as a reference in SetNextState, which therefore has no null to deal with.
    void SetPreloaderText(Phase* phase, const std::string& message = "", bool isError = false);
    void SetPreloaderErrorMessage(Phase* phase, const std::string& message);
    void SetNextState(Phase& phase);
    void ShowUserIdOnPreloader(const std::string& userId);
    Task<bool> RequestStartInputPreloader();

    // Steps of the start, and its end
    void InitPreferencesDependencies();
    // Passed on to the window service alone; panels and hints hear nothing of it from here.
    void OnLocationInitialized() { windowObjectService->OnLocationInitialized(); }
    void OnSocketDisconnect();

    Ref<ChangeLocationPopupService> changeLocationPopupService = New<ChangeLocationPopupService>();
    // Neither a constructor argument nor made here, so it has to be set from outside or by a later
    // step before it is used.
    Ref<DeveloperContextMenuModel> contextMenuModel;
    Ref<HintService> hintService;
    Ref<NotificationService> notificationService;
    Ref<PanelModelController> panelModel;
    Ref<PreloaderModel> preloadScreenModel;
    Ref<StaticHintService> staticHintService = New<StaticHintService>();
    Ref<WindowObjectService> windowObjectService;
    Ref<SystemAlertController> systemAlertController;
    // Carries no value: a listener reads visibleLayer, so the flag has to be changed before the
    // signal is invoked.
    Signal<> visibleLayerChangeSignal;
    bool visibleLayer = true;

private:
    void OnOpenModalWindowSignal(bool isModal);
    // Sends a tutorial's window down the same road as any other, with both flags unchanged.
    void OnShowTutorial(WindowBaseModel* model, bool isModal, bool ignoreIfQueued) {
        ShowWindow(model, isModal, ignoreIfQueued);
    }
    void SetVisibleLayer(bool value);

    // A plain pointer, unlike the Ref members around it: it does not keep its object alive, so
    // that object has to outlive this one.
    IDataAccessLayer* dataAccessLayer;
    Ref<PreferencesController> preferencesController;
    Ref<TutorialService> tutorialService;
    bool _isLostBehindPreloader = false;  // the line to the server
};

#pragma once
#include <functional>
#include <map>
#include "data/assets/SoundData.h"
#include "ui/windows/BaseWindow.h"

class Button;
class ChangeLocationPopupService;
class DialogService;
class StaticHintService;
class WindowService;

// The panels of the head-up display, which make room for windows.
class IPanelController {
public:
    virtual void CloseAndDisablePanels() = 0;
    virtual void ShowAndEnablePanels() = 0;
};

// Dims what is behind the windows of a layer, and takes the taps beside them.
class WindowOverlay : public UIComponent {
public:
    void OnCreate() override;
    void SetAlpha(float value);
    int sortingOrder() const;
    void SetSortingOrder(int value);
    Signal<>& onClick() const;

    Ref<Button> button;
    Ref<Picture> backgroundImage;
    Ref<Canvas> canvas;

    VIEW(WindowOverlay)
};

// The windows of one queue: their views, which are kept and used again, their stack, and their way in and out.
class WindowLayerHandler : public Object {
public:
    WindowLayerHandler(UIContainer* windowContainer, WindowOverlay* overlay, DialogService* windowService,
                       IPanelController* panelController);

    void OnOpenWindow(WindowBaseModel* model);
    BaseWindow* GetWindowInstance(const std::string& type);
    void ShowWindow(BaseWindow* view);
    void ShowOverlay();
    void HideOverlay();
    void HideWindows(int firstIndex, bool removeAllWindow, const std::function<void()>& callback = {});
    BaseWindow* GetActiveWindow();

    Signal<> onCloseWindowHandler;
    Signal<> overlayClickSignal;
    Ref<UIContainer> windowContainer;  // its children: the overlay and the windows, the top one last
    Ref<WindowOverlay> overlay;
    Weak<BaseWindow> activeWindow;

private:
    void Adopt(BaseWindow* view);
    void AddOverlayListeners(BaseWindow* view);
    void WindowCloseHandler(BaseWindow* view);
    std::vector<BaseWindow*> GetClosedWindow(int firstIndex, bool removeAllWindow);
    static bool CanCloseByParent(int index, int firstIndex, BaseWindow* window) {
        return index == firstIndex ? window->CanClose() : window->CanCloseByParent();
    }
    void OnHideWindowComplete(const std::vector<BaseWindow*>& windows);
    void ActivateTopWindow();  // or, without one, ends what windows bring with them
    void RemoveFromContainer(const std::vector<BaseWindow*>& windows);
    void CloseAllActiveWindowsComplete();
    void CloseWhatIsOver();
    bool isClosing(BaseWindow* view) const { return std::ranges::find(_closing, view) != _closing.end(); }
    void OverlayClickHandler();

    std::map<std::string, std::vector<Ref<BaseWindow>>> windowInstances;
    std::vector<BaseWindow*> _closing;  // still shown, on their way out
    Ref<DialogService> windowService;
    Weak<IPanelController> panelController;
    SoundActionData openWindowSound, closeWindowSound;
};

// The layer of the dialogs, which hides the one below it.
class DialogController : public Object {
public:
    DialogController(UIContainer* targetLayer, DialogService* windowService, float overlayAlpha,
                     IPanelController* panelController);

    void OnOpenWindow(WindowBaseModel* model);
    void CloseAllWindow(const std::function<void()>& callback) { windowLayerHandler->HideWindows(0, true, callback); }
    void OnOverlayClick();

    Ref<WindowOverlay> overlay;
    Ref<UIContainer> targetLayer;
    Ref<UIContainer> windowContainer;
    Ref<WindowLayerHandler> windowLayerHandler;
    Ref<DialogService> windowService;

protected:
    void AfterNew() override { AddListeners(); }
    virtual void OnWindowChange() { UpdateWindowActivity(); }
    virtual void AddListeners();
    virtual void UpdateWindowActivity();
    virtual void HideActiveWindow();

private:
    Ref<FadeGroup> canvasGroup;  // of the layer below
};

// The layer of the windows: only the top one is seen and takes input.
class WindowController : public DialogController {
public:
    WindowController(UIContainer* targetLayer, WindowService* windowService,
                     ChangeLocationPopupService* changeLocationPopupService, StaticHintService* staticHintService,
                     IPanelController* panelController, float overlayAlpha);
    std::vector<BaseWindow*> GetWindowsInContainer() const;

protected:
    void OnWindowChange() override;
    void AddListeners() override;
    void UpdateWindowActivity() override;
    void HideActiveWindow() override;

private:
    void HidePopups();
    Ref<ChangeLocationPopupService> changeLocationPopupService;
    Ref<StaticHintService> staticHintService;
};

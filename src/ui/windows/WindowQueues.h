#pragma once
#include <functional>
#include "foundation/QueueMorvendal.h"
#include "ui/windows/WindowBaseModel.h"

// A queue of window models before a layer of the interface. It shows them one at a time in the order of their requests,
// and modal ones at once on top. While no location is shown everything waits.
class DialogService : public Object {
public:
    void ShowWindow(WindowBaseModel* model, bool isModal, bool ignoreIfQueued = false, bool force = false);
    void ShowNextWindow();  // its layer calls it when its last window has closed
    bool IsWindowQueued(WindowBaseModel* model) const;
    void DispatchShowWindowSignal(WindowBaseModel* model);
    void ResetCurrentWindow() { currentWindowBaseModel = nullptr; }
    void HideActiveWindow() { closeWindowSignal.Invoke(); }
    void DispatchUpdateCurrentWindowSignal(WindowBaseModel* model) { currentWindowBaseModel->UpdateBy(model); }
    void OnLocationInitialized();
    void OnLocationLeft() { initialized = false; }

    Signal<const std::function<void()>&> closeAllWindowSignal;
    Signal<> closeWindowSignal;
    Signal<bool> enableTouchSignal;  // of the map
    Signal<WindowBaseModel*> openWindowSignal;
    Signal<> setMainCursorModeSignal;
    Ref<WindowBaseModel> currentWindowBaseModel;
    std::vector<Ref<WindowBaseModel>> topOpenedWindowModels;  // oldest first
    QueueMorvendal<Ref<WindowBaseModel>> WindowParamsQueueMorvendal;
    bool disabled = false;       // only forced requests are served
    bool initialized = false;    // a location is shown
    bool anyWindowOpen = false;  // a queued model is shown, and the queue waits for its layer

private:
    void BeginShowing();
    void RemoveOpened(WindowBaseModel* model);
};

class WindowService : public DialogService {
public:
    bool IsCurrentWindow(WindowBaseModel* model) const { return FindOpen(model); }
    void CloseAnyWindowOnTop(WindowBaseModel* target);
    void ShowDisconnectWindow();
    void UpdateCurrentWindow(WindowBaseModel* model);

    Signal<int> mouseWheelSignal;

private:
    WindowBaseModel* FindOpen(WindowBaseModel* model) const;
};

// Both queues: windows, and the dialogs above them.
class WindowObjectService : public Object {
public:
    WindowObjectService();

    void SetDisabled(bool value) { dialogService->disabled = windowService->disabled = value; }
    void ShowWindow(WindowBaseModel* model, bool isModal, bool ignoreIfQueued);
    void ShowDialog(WindowBaseModel* model);
    void DispatchOpenWindowSignal();
    // whether a queue is busy; windows that opened at once on top don't count
    bool HasAnyWindow() const { return dialogService->anyWindowOpen || windowService->anyWindowOpen; }
    bool isCovered() const;  // the map, by any window
    void HideActiveWindow();
    void CloseAllWindow(const std::function<void()>& callback);
    void ShowDisconnectWindow();
    bool IsCurrentWindow(WindowBaseModel* model) const { return windowService->IsCurrentWindow(model); }
    void CloseAnyWindowOnTop(WindowBaseModel* model) { windowService->CloseAnyWindowOnTop(model); }
    void UpdateCurrentWindow(WindowBaseModel* model);  // throws when it isn't open
    void HandleMouseWheel(int delta) { windowService->mouseWheelSignal.Invoke(delta); }
    void OnLocationInitialized();
    void OnLocationLeft();

    // Where the player is led waits until the windows that came in between are read; a later way takes its place.
    void WhenNoWindowIsOpen(std::function<void()> next);
    // A drag that uses one thing after the other is cut short only by its own questions, which are modal. What comes of
    // itself waits.
    void AfterSwipe(std::function<void()> next);
    void SetSwiping(bool value);

    Ref<DialogService> dialogService = New<DialogService>();
    Ref<WindowService> windowService = New<WindowService>();
    Signal<bool> enableTouchSignal;
    Signal<> onCloseWindowSignal;
    Signal<bool> onOpenModalWindowSignal;  // raised for every window; true: it is modal
    Signal<> onOpenWindowSignal;
    Signal<> setMainCursorModeSignal;
    bool touchEnabled = true;

private:
    void OnClose() { onCloseWindowSignal.Invoke(); }
    void DispatchCursorModeSignal() { setMainCursorModeSignal.Invoke(); }
    void DispatchEanbleTouchSignal(bool value);

    bool _isSwiping = false;
    std::vector<std::function<void()>> _afterSwipe;
    std::function<void()> _afterWindows;
};

/*
 * Opens, stacks and closes the windows of a layer. A controller listens to its service and passes
 * models to its WindowLayerHandler, which takes an idle view or has one made, gives it the model,
 * animates it in and draws it. Closing picks the windows, animates them out and, after the last,
 * either wakes the window below or asks the service for the next one. The order of the container's
 * children is the stacking order, with the overlay at index 0; input and fades follow from it.
 */
#include "ui/windows/WindowLayers.h"
#include "app/base/SoundManager.h"
#include "data/assets/AssetsBase.h"
#include "data/library/Library.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/HintServices.h"
#include "ui/hints/Hints.h"
#include "ui/windows/WindowCreator.h"
#include "ui/windows/WindowModels.h"
#include "ui/windows/WindowQueues.h"

PARTS(WindowOverlay, UIComponent, backgroundImage)
TEMPLATE(WindowOverlay, "Prefabs/Windows/WindowOverlay")

void WindowOverlay::OnCreate() {
    UIComponent::OnCreate();
    canvas = node->Need<Canvas>();
    button = node->Need<Button>();
    node->Fill();
    backgroundImage->node->Fill();
    SetSortingOrder(-1);
}
void WindowOverlay::SetAlpha(float value) { backgroundImage->SetColor(Color::Hex(0x162026).WithAlpha(value)); }
int WindowOverlay::sortingOrder() const { return canvas->order; }
void WindowOverlay::SetSortingOrder(int value) { canvas->order = value; }
Signal<>& WindowOverlay::onClick() const { return button->onClick; }

// The stack

WindowLayerHandler::WindowLayerHandler(UIContainer* windowContainer, WindowOverlay* overlay,
                                       DialogService* windowService, IPanelController* panelController)
    : windowContainer(windowContainer),
      overlay(overlay),
      windowService(windowService),
      panelController(panelController) {
    // Starting hidden lets the first ShowOverlay see a change and put the panels away.
    overlay->SetVisible(false);
    auto* sounds = Library::Instance().GetDefaultSounds("window");
    if (auto* open = sounds ? sounds->Find("open") : nullptr) openWindowSound = *open;
    if (auto* close = sounds ? sounds->Find("close") : nullptr) closeWindowSound = *close;
    Ticker::updateSignal.Add(this, &WindowLayerHandler::CloseWhatIsOver);
}

void WindowLayerHandler::OnOpenWindow(WindowBaseModel* model) {
    if (!model) return;
    // the game ends, and a window that went with it was to open another
    if (!windowContainer || windowContainer->isDestroyed()) return;
    HelperController::HideHelper(true);
    HintController::Instance()->RemoveHint(true);
    PanelArrowPointer::RemoveArrow();
    BaseWindow* view = nullptr;
    Ref<WindowBaseModel> shown = model;
    try {
        view = GetWindowInstance(model->type);
        if (!view) {
            view = WindowCreator::GetWindowPrefab<BaseWindow>("Prefabs/Windows/ComingSoonWindow");
            if (!view) throw std::runtime_error("no window for " + model->type);
            Adopt(view);
            shown = New<ComingSoonWindowModel>();
            shown->closeSignal.Add(model, [model] { model->closeSignal.Invoke(); }, 0, true);  // its queue waits for it
        }
        view->SetModel(shown);
        // Set before ShowWindow, because ShowOverlay picks the background by the active window.
        activeWindow = view;
        ShowWindow(view);
        view->DrawWindow();
    } catch (...) {
        // The queue must not wait for a window that never shows.
        if (view) RemoveFromContainer({view});
        else model->closeSignal.Invoke();
        ActivateTopWindow();
        // A fault in a view that was made goes on to the caller. A failed creation ends here, with
        // the model already reported as closed.
        if (view) throw;
    }
}

BaseWindow* WindowLayerHandler::GetWindowInstance(const std::string& type) {
    auto& views = windowInstances[type];
    // A view that is still running is passed over, so one type can be open several times. With one
    // "info" view running, a second request makes another, and from then on the list holds two to
    // choose from.
    for (auto& view : views)
        if (view && !view->running()) return view;
    BaseWindow* made = nullptr;
    try {
        made = WindowCreator::GetWindow(type);
    } catch (const std::exception& fault) {
        Logger::LogError("[window layer] unable to create `" + type + "` instance. Error: " + fault.what());
        // Passed on so that OnOpenWindow can raise the model's closeSignal.
        throw;
    }
    if (!made) return nullptr;
    // Done once, when the view is made; doing it at each use would add another close listener
    // every time.
    Adopt(made);
    views.push_back(made);
    return made;
}

void WindowLayerHandler::Adopt(BaseWindow* view) {
    view->CloseSignal.Add(this, [this, view] { WindowCloseHandler(view); });
}

void WindowLayerHandler::ShowWindow(BaseWindow* view) {
    if (!view || !windowContainer) return;
    auto* own = view->GetOpenWindowSoundData();
    SoundManager::PlayActionDataSound(own ? own : &openWindowSound);
    SoundManager::WindowSoundVolumeChange(true);
    ShowOverlay();
    windowContainer->node->AddChild(view->node);
    if (view->frame) view->frame->canvasScaler->Apply();  // only now has it a canvas to measure itself by
    view->SetVisible(true);
    // A view used again had its input switched off by HideWindows and may have been faded out by
    // UpdateWindowActivity.
    view->CanvasGroup()->SetAlpha(1);
    view->CanvasGroup()->blocksRays = true;
    // Without an animation the steps that otherwise wait for its end happen at once.
    if (!view->IsAnimated) {
        AddOverlayListeners(view);
        view->OnAnimationEnd();
        return;
    }
    SceneObject* content = view->frame->transformContent;
    // A tween left on the content would go on driving its scale against the new one.
    Tween::KillAll(content);
    content->SetScale(0);
    Animate::Scale(content, 1.f, 0.3f)->SetEase(Ease::OutBack)->OnComplete([this, view] {
        AddOverlayListeners(view);
        view->OnAnimationEnd();
    });
}

void WindowLayerHandler::ShowOverlay() {
    // The overlay is shown again for each further window, but the panels are put away only when it
    // goes from hidden to visible.
    const bool first = !overlay->visible();
    overlay->SetVisible(true);
    const bool holed = activeWindow && activeWindow->HasHoledBackground;
    overlay->backgroundImage->SetSprite(holed ? AssetsBase::GetWindowSprites().BackgroundHole.get() : nullptr);
    if (first && panelController) panelController->CloseAndDisablePanels();
}

void WindowLayerHandler::HideOverlay() {
    // Matches ShowOverlay: the panels come back only if the overlay was up.
    if (!overlay->visible()) return;
    overlay->SetVisible(false);
    if (panelController) panelController->ShowAndEnablePanels();
}

void WindowLayerHandler::AddOverlayListeners(BaseWindow* view) {
    // Clears the listener left by the previous window, so a window that cannot close leaves the
    // overlay without one.
    overlay->onClick().RemoveAll();
    if (view->CanClose()) overlay->onClick().Add(this, &WindowLayerHandler::OverlayClickHandler);
}

void WindowLayerHandler::CloseWhatIsOver() {
    if (!windowContainer) return;
    // Works on a copy, since closing a window can take it out of the container during the loop.
    for (auto& child : std::vector(windowContainer->node->children())) {
        auto* window = child->Get<BaseWindow>();
        // A window on its way out is still a child until its animation ends, so without the
        // isClosing test it would be closed again at each tick.
        if (!window || !window->model || !window->CanClose() || isClosing(window) || !window->model->about.isOver())
            continue;
        Logger::LogInfo("[window layer] " + window->model->type + " closes: what it is about is over");
        window->Close();
    }
}

void WindowLayerHandler::OverlayClickHandler() {
    // HideWindows switches blocksRays off, so taps are ignored while the active window is leaving.
    if (activeWindow && activeWindow->CanvasGroup()->blocksRays) overlayClickSignal.Invoke();
}

void WindowLayerHandler::WindowCloseHandler(BaseWindow* view) {
    // A view already taken out of the container has another parent and is ignored. HideWindows
    // starts at this view's index, so the windows above it are asked to close too.
    if (view->node->parent() == windowContainer->node) HideWindows(view->node->index(), false);
}

// A second tap may come while a window is on its way out: it closes once, and only once the queue is asked for the
// next.
void WindowLayerHandler::HideWindows(int firstIndex, bool removeAllWindow, const std::function<void()>& callback) {
    HintController::Instance()->RemoveHint(true);
    const auto windows = GetClosedWindow(firstIndex, removeAllWindow);
    // The callback runs even when nothing closes, so its caller does not wait in vain;
    // onCloseWindowHandler is not raised then.
    if (windows.empty()) {
        if (callback) callback();
        return;
    }
    // Marked before BeforeClose runs, so a close requested from there skips these windows.
    _closing.insert(_closing.end(), windows.begin(), windows.end());
    for (BaseWindow* window : windows) {
        Tween::KillAll(window->CanvasGroup());
        window->CanvasGroup()->blocksRays = false;
        window->BeforeClose();
    }
    // The count is shared by all copies of finish. With three windows it goes 3, 2, 1, 0, and only
    // the third call removes them, all together.
    auto left = std::make_shared<size_t>(windows.size());
    // Takes the list by value, because the tweens may end long after this method has returned.
    auto finish = [this, windows, callback, left] {
        if (--*left > 0) return;
        OnHideWindowComplete(windows);
        if (callback) callback();
    };
    for (BaseWindow* window : windows) {
        if (!window->IsAnimated) {
            // If no window is animated, the last of these calls does the removal before
            // HideWindows returns.
            finish();
            continue;
        }
        SceneObject* content = window->frame->transformContent;
        Tween::KillAll(content);
        Animate::Scale(content, 0.f, 0.2f)->SetEase(Ease::InBack)->OnComplete(finish);
    }
}

std::vector<BaseWindow*> WindowLayerHandler::GetClosedWindow(int firstIndex, bool removeAllWindow) {
    std::vector<BaseWindow*> windows;
    for (int i = firstIndex; i < windowContainer->node->childCount(); ++i) {
        auto* window = windowContainer->node->child(i)->Get<BaseWindow>();
        // The overlay has no BaseWindow, so starting at index 0 is fine.
        if (!window || isClosing(window)) continue;
        // The first window answers for itself, those above it by CanCloseByParent. With firstIndex
        // 1 and windows at 1, 2 and 3, the first needs CanClose and the other two
        // CanCloseByParent; one that refuses stays while the others go. removeAllWindow asks none
        // of them.
        if (!removeAllWindow && !CanCloseByParent(i, firstIndex, window)) continue;
        auto* own = window->GetCloseWindowSoundData();
        SoundManager::PlayActionDataSound(own ? own : &closeWindowSound);
        windows.push_back(window);
    }
    return windows;
}

void WindowLayerHandler::OnHideWindowComplete(const std::vector<BaseWindow*>& windows) {
    // Removal comes first, so that the search for the top window and the listeners of the signal
    // no longer find the closed ones.
    RemoveFromContainer(windows);
    ActivateTopWindow();
    onCloseWindowHandler.Invoke();
}

void WindowLayerHandler::ActivateTopWindow() {
    activeWindow = GetActiveWindow();
    if (activeWindow) {
        ShowOverlay();
        // The click listener is set anew, as this window may differ from the last in whether it
        // can be closed.
        AddOverlayListeners(activeWindow);
    } else {
        CloseAllActiveWindowsComplete();
    }
}

void WindowLayerHandler::RemoveFromContainer(const std::vector<BaseWindow*>& windows) {
    for (BaseWindow* window : windows) {
        std::erase(_closing, window);
        // Click listeners would otherwise carry over to the next use of the view.
        if (window->frame->buttonClose) window->frame->buttonClose->OnButtonClickSignal.RemoveAll();
        window->SetVisible(false);
        // The view only leaves the scene here; windowInstances keeps it for the next model of its
        // type.
        window->node->SetParent(nullptr);
        if (window->type.empty()) window->node->Destroy();  // one that stood in for a missing window
    }
}

BaseWindow* WindowLayerHandler::GetActiveWindow() {
    SceneObject* container = windowContainer->node;
    // Closing a window further down does not change the active one.
    if (activeWindow && activeWindow->node->parent() == container) return activeWindow;
    // Goes from the top down and stops before index 0, the overlay.
    for (int i = container->childCount() - 1; i > 0; --i)
        if (auto* window = container->child(i)->Get<BaseWindow>()) {
            window->SetVisible(true);
            return window;
        }
    return nullptr;
}

void WindowLayerHandler::CloseAllActiveWindowsComplete() {
    overlay->onClick().Remove(this, &WindowLayerHandler::OverlayClickHandler);
    // Must come before ShowNextWindow; the other way round, it would hide the overlay of a window
    // that had just opened.
    HideOverlay();
    windowService->ShowNextWindow();
}

// The layers

DialogController::DialogController(UIContainer* targetLayer, DialogService* windowService, float overlayAlpha,
                                   IPanelController* panelController)
    : targetLayer(targetLayer), windowService(windowService) {
    windowContainer = SceneObject::Make("UIContainer", targetLayer->node)->Add<UIContainer>();
    windowContainer->node->Fill();
    // Made before any window, so it takes index 0, on which GetActiveWindow and the child counts
    // rely.
    overlay = PrefabUtil::GetPrefabInstance<WindowOverlay>("Prefabs/Windows/WindowOverlay", windowContainer->node);
    overlay->SetAlpha(overlayAlpha);
    windowLayerHandler = New<WindowLayerHandler>(windowContainer, overlay, windowService, panelController);
    windowService->openWindowSignal.Add(this, &DialogController::OnOpenWindow);
    windowService->closeAllWindowSignal.Add(this, &DialogController::CloseAllWindow);
}

// Called from AfterNew, because a virtual call in the constructor would not reach the override in
// WindowController.
void DialogController::AddListeners() {
    windowLayerHandler->overlayClickSignal.Add(this, &DialogController::OnOverlayClick);
    windowLayerHandler->onCloseWindowHandler.Add(this, &DialogController::UpdateWindowActivity);
    windowService->closeWindowSignal.Add(this, &DialogController::HideActiveWindow);
}

void DialogController::OnOpenWindow(WindowBaseModel* model) {
    windowLayerHandler->OnOpenWindow(model);
    // Runs after the handler has added the view, so that the new window is counted.
    OnWindowChange();
}

void DialogController::OnOverlayClick() {
    // In this layer the window itself decides what a tap beside it does; WindowController closes
    // the top one instead.
    if (BaseWindow* window = windowLayerHandler->activeWindow) window->OnOverlayClick();
}
void DialogController::HideActiveWindow() {
    // The last child is the top window. With only the overlay left this is index 0, where nothing
    // is found to close.
    windowLayerHandler->HideWindows(windowContainer->node->childCount() - 1, false);
}

void DialogController::UpdateWindowActivity() {
    const int index = windowContainer->node->index();
    // At index 0 there is no layer below to fade.
    if (index < 1) return;
    if (!canvasGroup) canvasGroup = targetLayer->node->child(index - 1)->Need<FadeGroup>();
    // One child is just the overlay, so the layer below is shown and takes input; from two on, a
    // dialog is open and that layer fades to 0.
    const bool idle = windowContainer->node->childCount() < 2;
    canvasGroup->blocksRays = idle;
    Tween::KillAll(canvasGroup);
    Animate::Fade(static_cast<FadeGroup*>(canvasGroup), idle ? 1.f : 0.f, 0.5f);
}

WindowController::WindowController(UIContainer* targetLayer, WindowService* windowService,
                                   ChangeLocationPopupService* changeLocationPopupService,
                                   StaticHintService* staticHintService, IPanelController* panelController,
                                   float overlayAlpha)
    : DialogController(targetLayer, windowService, overlayAlpha, panelController),
      changeLocationPopupService(changeLocationPopupService),
      staticHintService(staticHintService) {}

void WindowController::AddListeners() {
    // The base version is not called, as it would bind OnOverlayClick as well and answer each tap
    // twice.
    windowLayerHandler->overlayClickSignal.Add(this, &WindowController::HideActiveWindow);
    windowLayerHandler->onCloseWindowHandler.Add(this, &WindowController::UpdateWindowActivity);
    windowService->closeWindowSignal.Add(this, &WindowController::HideActiveWindow);
}

void WindowController::OnWindowChange() {
    DialogController::OnWindowChange();
    HidePopups();
}
void WindowController::HideActiveWindow() {
    DialogController::HideActiveWindow();
    HidePopups();
}
void WindowController::HidePopups() {
    changeLocationPopupService->hideLocationListSignal.Invoke();
    staticHintService->hideHintSignal.Invoke();
}

std::vector<BaseWindow*> WindowController::GetWindowsInContainer() const {
    std::vector<BaseWindow*> windows;
    // Keeps the container's order, so the last entry is the top window.
    for (auto& child : windowContainer->node->children())
        if (auto* window = child->Get<BaseWindow>()) windows.push_back(window);
    return windows;
}

void WindowController::UpdateWindowActivity() {
    auto windows = GetWindowsInContainer();
    for (BaseWindow* window : windows) {
        // With A below B, A loses input and fades to 0 while B fades to 1. Once B is removed, A is
        // the last entry and comes back. An empty list never enters the loop, so back() is not
        // reached.
        const bool top = window == windows.back();
        FadeGroup* group = window->CanvasGroup();
        if (!top) window->FocusOut();
        group->blocksRays = top;
        // An earlier fade on this group would work against the new one.
        Tween::KillAll(group);
        Tween* fade = Animate::Fade(group, top ? 1.f : 0.f, 0.25f);
        // Focus comes only when the fade has ended, whereas FocusOut above is immediate.
        if (top) fade->OnComplete([window] { window->FocusIn(); });
    }
}

/*
 * Puts window requests in order: a queued model is shown once the one before it has gone, a modal
 * one opens at once over what is there. A request passes from WindowObjectService to one of its
 * two queues, which announces the model through openWindowSignal; the queue goes on when
 * ShowNextWindow is called. anyWindowOpen marks a queue as busy, while topOpenedWindowModels also
 * holds the modal windows, and the map's touch depends on both queues. Until OnLocationInitialized
 * the requests just pile up.
 */
#include "ui/windows/WindowQueues.h"
#include <typeinfo>
#include "app/base/SoundManager.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "ui/windows/WindowModels.h"

void DialogService::ShowWindow(WindowBaseModel* model, bool isModal, bool ignoreIfQueued, bool force) {
    if (disabled && !force) return;
    if (!model) return Logger::LogWarn("[ui] Window model must be not null");
    const bool repeated = ignoreIfQueued && IsWindowQueued(model);
    // Before a location is shown a modal request is queued like the others, and its modal flag
    // isn't kept.
    if (!initialized) {
        if (repeated)
            Logger::LogWarn("[ui] ignored window model:" + model->type +
                            " before initialized state. Model already in queue");
        else WindowParamsQueueMorvendal.Enqueue(model);
        return;
    }
    setMainCursorModeSignal.Invoke();
    if (isModal) return DispatchShowWindowSignal(model);
    if (repeated) return Logger::LogWarn("[ui] ignored window model " + model->type + ". Model already in queue");
    WindowParamsQueueMorvendal.Enqueue(model);
    if (!anyWindowOpen) BeginShowing();
}

void DialogService::BeginShowing() {
    // Set before the signal, because DispatchEanbleTouchSignal compares the value with
    // HasAnyWindow and would drop the false while no queue counts as busy.
    anyWindowOpen = true;
    enableTouchSignal.Invoke(false);
    ShowNextWindow();
}

void DialogService::ShowNextWindow() {
    Ref<WindowBaseModel> next;
    // A model that is over leaves the queue and has its closeSignal raised without a window, so
    // its listeners still hear of the end. With A over and B not, A is closed, next is empty again
    // and B is shown. After the location is left the loop doesn't start and the queue keeps its
    // models.
    while (initialized && !next && WindowParamsQueueMorvendal.HasNext()) {
        next = WindowParamsQueueMorvendal.GetNext();
        if (next->about.isOver()) std::exchange(next, nullptr)->closeSignal.Invoke();
    }
    if (!next) {
        anyWindowOpen = false;
        enableTouchSignal.Invoke(true);
        return;
    }
    currentWindowBaseModel = next;
    currentWindowBaseModel->closeSignal.AddOnce(this, &DialogService::ResetCurrentWindow);
    DispatchShowWindowSignal(currentWindowBaseModel);
}

bool DialogService::IsWindowQueued(WindowBaseModel* model) const {
    // Compares the model itself, not what it shows; the current one counts although it was already
    // taken from the queue.
    return currentWindowBaseModel == model || WindowParamsQueueMorvendal.Contains(model);
}

void DialogService::DispatchShowWindowSignal(WindowBaseModel* model) {
    if (!model) return;
    topOpenedWindowModels.push_back(model);
    // first: a window that can't open closes at once
    model->closeSignal.Add(this, [this, model] { RemoveOpened(model); }, 0, true);
    openWindowSignal.Invoke(model);
}

void DialogService::RemoveOpened(WindowBaseModel* model) {
    if (auto place = std::ranges::find(topOpenedWindowModels, Ref(model)); place != topOpenedWindowModels.end())
        topOpenedWindowModels.erase(place);
}

void DialogService::OnLocationInitialized() {
    // Comes first, since ShowNextWindow takes nothing from the queue without it.
    initialized = true;
    if (!anyWindowOpen && WindowParamsQueueMorvendal.HasNext()) BeginShowing();
}

WindowBaseModel* WindowService::FindOpen(WindowBaseModel* model) const {
    if (!model) return nullptr;
    for (auto& open : topOpenedWindowModels)
        if (open->ShowsSame(model)) return open;
    return nullptr;
}

void WindowService::CloseAnyWindowOnTop(WindowBaseModel* target) {
    // A copy, because a window that closes can make RemoveOpened erase from the list during the
    // loop. With A, B and C open and a target of B's type, C alone is closed; without a match
    // nothing is.
    const auto open = topOpenedWindowModels;
    auto place = std::ranges::find_if(open, [&](auto& one) { return typeid(*one) == typeid(*target); });
    if (place != open.end()) std::for_each(place + 1, open.end(), [](auto& above) { above->CloseWindow(); });
}

void WindowService::ShowDisconnectWindow() {
    WindowParamsQueueMorvendal.Clear();
    ShowWindow(New<DisconnectWindowModel>(), true, false, true);
}

// A modal window is open without being the queue's current one.
void WindowService::UpdateCurrentWindow(WindowBaseModel* model) {
    if (WindowBaseModel* open = FindOpen(model)) open->UpdateBy(model);
}

WindowObjectService::WindowObjectService() {
    for (DialogService* queue :
         {static_cast<DialogService*>(dialogService), static_cast<DialogService*>(windowService)}) {
        queue->setMainCursorModeSignal.Add(this, &WindowObjectService::DispatchCursorModeSignal);
        queue->enableTouchSignal.Add(this, &WindowObjectService::DispatchEanbleTouchSignal);
    }
}

void WindowObjectService::ShowWindow(WindowBaseModel* model, bool isModal, bool ignoreIfQueued) {
    // The Ref keeps the model alive until the swipe ends.
    if (_isSwiping && !isModal)
        return AfterSwipe([this, kept = Ref(model), ignoreIfQueued] { ShowWindow(kept, false, ignoreIfQueued); });
    // Asked before the queue gets the model, which could make HasAnyWindow true and so silence
    // onOpenWindowSignal.
    DispatchOpenWindowSignal();
    onOpenModalWindowSignal.Invoke(isModal);
    windowService->ShowWindow(model, isModal, ignoreIfQueued);
    if (model) model->closeSignal.Add(this, &WindowObjectService::OnClose);
}

void WindowObjectService::ShowDialog(WindowBaseModel* model) {
    if (_isSwiping) return AfterSwipe([this, kept = Ref(model)] { ShowDialog(kept); });
    DispatchOpenWindowSignal();
    dialogService->ShowWindow(model, false);
}

void WindowObjectService::DispatchOpenWindowSignal() {
    if (!HasAnyWindow()) onOpenWindowSignal.Invoke();
}

bool WindowObjectService::isCovered() const {
    return !dialogService->topOpenedWindowModels.empty() || !windowService->topOpenedWindowModels.empty();
}

void WindowObjectService::HideActiveWindow() {
    if (dialogService->anyWindowOpen) dialogService->HideActiveWindow();
    else windowService->HideActiveWindow();
}

void WindowObjectService::CloseAllWindow(const std::function<void()>& callback) {
    windowService->closeAllWindowSignal.Invoke(callback);
    dialogService->closeAllWindowSignal.Invoke({});
}

// A dialog would hide it, and no answer to a question arrives any more.
void WindowObjectService::ShowDisconnectWindow() {
    // Emptied first, or closing the open dialog could bring up the next one.
    dialogService->WindowParamsQueueMorvendal.Clear();
    dialogService->closeAllWindowSignal.Invoke({});
    windowService->ShowDisconnectWindow();
}

void WindowObjectService::UpdateCurrentWindow(WindowBaseModel* model) {
    if (!IsCurrentWindow(model))
        throw std::invalid_argument("Window " + (model ? model->type : "") + " is not current for update.");
    windowService->UpdateCurrentWindow(model);
}

void WindowObjectService::OnLocationInitialized() {
    windowService->OnLocationInitialized();
    dialogService->OnLocationInitialized();
}

void WindowObjectService::OnLocationLeft() {
    _afterWindows = {};
    windowService->OnLocationLeft();
    dialogService->OnLocationLeft();
}

// The map stays off while either queue is busy.
void WindowObjectService::DispatchEanbleTouchSignal(bool value) {
    if (value && !isCovered()) {
        SoundManager::WindowSoundVolumeChange(false);
        if (_afterWindows) Ticker::CallOnNextFrame(std::exchange(_afterWindows, {}));
    }
    // When the dialogs run out while the window queue is busy, value and HasAnyWindow are both
    // true and the map stays off. When the windows run out too, true meets false and touch
    // returns.
    if (value == touchEnabled || value == HasAnyWindow()) return;
    touchEnabled = value;
    enableTouchSignal.Invoke(value);
}

void WindowObjectService::WhenNoWindowIsOpen(std::function<void()> next) {
    // The earlier step is dropped even when the new one runs at once.
    _afterWindows = {};
    if (isCovered()) _afterWindows = std::move(next);
    else next();
}

void WindowObjectService::AfterSwipe(std::function<void()> next) {
    if (_isSwiping) _afterSwipe.push_back(std::move(next));
    else next();
}

void WindowObjectService::SetSwiping(bool value) {
    // Lowered before the kept calls run, or ShowWindow and ShowDialog would put them off again.
    // The list is swapped out below, so a call that adds to it doesn't disturb the loop.
    _isSwiping = value;
    if (value) return;
    for (auto& next : std::exchange(_afterSwipe, {})) Guarded(next);
}

/*
 * Runs the notifications at the side of the screen: cards, bars for timers, a notice about account
 * deletion, and texts, which it passes on to their own controller. Init connects it to the
 * service's signals and works out how many cards fit. A card's model waits in a queue until
 * ShowNextNotification finds a free place; when the card closes, its view goes to a pool, the next
 * model is drawn from the queue and the remaining cards move up. The deletion notice takes the
 * first place, so it pushes the cards down and hides the timer bars.
 */
#include "ui/hints/NotificationController.h"
#include "app/base/Timers.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/NotificationService.h"
#include "ui/hints/NotificationViews.h"

PARTS(NotificationController, UIComponent, notificationContainer)

// The controller

void NotificationController::OnCreate() {
    UIComponent::OnCreate();
    notificationContainer->SetPivot({1, 1});
    // With both anchors at one point the container does not stretch with its parent, so it is
    // given margins instead; Init later derives the number of cards from its height.
    if (notificationContainer->anchorLow() == notificationContainer->anchorHigh())
        notificationContainer->Fill(0, 200, 56, 300);
}

void NotificationController::KeepClearOfRightEdge(float width) {
    // The right margin is at least 56: a width of 100 gives 136, a width of 10 would give 46 and
    // so gets 56. It is negative because it is counted inwards from the upper right anchor.
    const Vec2 corner{-std::max(56.f, width + 36), notificationContainer->offsetHigh().y};
    if (corner != notificationContainer->offsetHigh())
        notificationContainer->SetOffsets(notificationContainer->offsetLow(), corner);
}

// No window reaches the screen's upper edge; below that stands the display. Who wants to keep the account finds the way
// in the settings, too.
void NotificationController::StandBesideWindow(bool value) {
    // Remembered, because a deletion notice that arrives while the window is open must start out
    // hidden.
    _besideWindow = value;
    timeLeftColumn->SetAnchoredPosition(value ? Vec2() : _columnPlace);
    if (deleteAccountNotification) deleteAccountNotification->SetVisible(!value);
}

// Must run before the other calls that use the text controller or the timer column, as both are
// made here.
void NotificationController::Init(UIContainer* textLayer, UIContainer* layer, NotificationService* service) {
    // Brings sizes up to date first, since the container's height is read at the end.
    Layout::Now(node);
    textNotificationController = New<TextNotificationViewController>(textLayer->node, Canvas::Of(node)->scaleFactor());
    systemLayer = layer;
    timeLeftColumn = Templates::Copy(Templates::Load("Prefabs/View/Notification/TimeLeftColumn"), layer->node);
    // The column's normal place, to which StandBesideWindow returns it.
    _columnPlace = timeLeftColumn->anchoredPosition();
    service->timeLeftNotificationSignal.Add(this, &NotificationController::OnTimeLeftNotification);
    service->addDeleteAccountNotificationSignal.Add(this, &NotificationController::OnAddAccountDeleteNotification);
    service->removeDeleteAccountNotificationSignal.Add(this,
                                                       &NotificationController::OnRemoveAccountDeleteNotification);
    service->showTextNotificationSignal.Add(this, &NotificationController::ShowTextNotification);
    service->hideAllNotificationsSignal.Add(this, &NotificationController::HideAllNotifications);
    service->showGameNotificationSignal.Add(this, &NotificationController::ShowGameNotification);
    service->removeTimeLeftNotificationSignal.Add(this, &NotificationController::OnTimeLeftNotificationRemove);
    service->initializeSignal.Add(this, &NotificationController::Initialize);
    UpdateNotificationCount(notificationContainer->size().y);
}

int NotificationController::CalculateNotificationCount(float freeHeight) {
    // One card takes 112 + 50 = 162. A height of 400 holds 2, one of 700 would hold 4 but is cut
    // to 3, and a negative one gives 0.
    return std::min(MAX_COUNT, std::max(0, static_cast<int>(freeHeight / (NOTIFICATION_HEIGHT + OFFSET_Y))));
}

void NotificationController::Initialize() {
    // Later calls do nothing. One round per place is enough, because each shows one card at most.
    if (std::exchange(_initialized, true)) return;
    for (int i = 0; i < notificationCount; ++i) ShowNextNotification();
}

void NotificationController::ShowGameNotification(GameNotificationModel* model) {
    notificationQueueMorvendal.Enqueue(model);
    ShowNextNotification();
}

float NotificationController::PlaceOf(size_t index) const {
    float y = deleteAccountNotification ? -(NOTIFICATION_HEIGHT + OFFSET_Y) : 0;  // that lies across the first place
    // Adds up the real heights of the cards before it. Behind two cards 112 high the place is
    // -324, or -486 with the deletion notice. An index equal to the number of cards gives the next
    // free place; a larger one is not allowed.
    for (size_t i = 0; i < index; ++i) y -= notifications[i]->baseHeight() + OFFSET_Y;
    return y;
}

void NotificationController::ShowNextNotification() {
    // With no free place the model stays in the queue until a card goes.
    if (static_cast<int>(notifications.size()) >= notificationCount) return;
    auto isShown = [this](const GameNotificationModel& wanted) {
        return std::ranges::any_of(notifications, [&](auto& view) { return wanted.SaysTheSame(*view->model); });
    };
    // Models that say the same as a card on screen are taken out and dropped, not put back.
    Ref<GameNotificationModel> model = notificationQueueMorvendal.GetNext();
    while (model && isShown(*model)) model = notificationQueueMorvendal.GetNext();
    if (!model) {
        // With nothing left to show, the next card starts again with the shortest time.
        indexCount = 0;
        return;
    }
    // The number of places may have shrunk since the last card. It is at least 1 here, as the
    // first check returns when it is 0, so the index cannot become negative.
    indexCount = std::min(indexCount, notificationCount - 1);
    GameNotificationView* view = GetNotificationRender(model);
    view->closeSignal.Add(this, &NotificationController::HideGameNotification);
    SceneObject* card = view->node;
    card->SetAnchoredPosition({card->anchoredPosition().x, PlaceOf(notifications.size())});
    // Cards shown in a row get longer times, so that they do not all go at once: 2700, 5400 and
    // 8100 with three places, then 8100 for those after.
    view->Render(NOTIFICATION_LIFETIME * 2 * static_cast<float>(indexCount + 1));
    Layout::Now(card);
    card->ToFirst();
    // Added only after PlaceOf has used the old count for this card's place.
    notifications.push_back(view);
    Animate::MoveX(card, 0, 0.4f)->SetEase(Ease::OutBack)->SetSnapping();
    // Who taps there just now means what it comes over.
    FadeGroup* group = view->canvasGroup();
    group->blocksRays = false;
    Tween::DelayedCall([group] { group->blocksRays = true; }, 0.8f)->SetTarget(card);
    indexCount = std::min(indexCount + 1, notificationCount - 1);
}

static std::string_view ViewClassOf(const Component* view) { return view->viewClass().name; }

// Takes a pooled view whose class name matches the model's type, or has the model create one. A
// model that overrides CreateView must therefore name that class in GetNotificationViewType, or
// its pooled views are not found for it.
GameNotificationView* NotificationController::GetNotificationRender(GameNotificationModel* model) {
    const std::string type = model->GetNotificationViewType();
    auto place = std::ranges::find_if(pooledNotifications, [&](auto& view) { return ViewClassOf(view) == type; });
    Ref<GameNotificationView> view;
    if (place != pooledNotifications.end()) {
        // Held here before the pool lets go of its reference.
        view = *place;
        pooledNotifications.erase(place);
    } else {
        view = model->CreateView();
        notificationContainer->AddChild(view->node);
    }
    view->Init(model);
    // A pooled view was hidden when it was put away and may have been faded out, so both are
    // reset.
    view->SetVisible(true);
    view->SetAlpha(1);
    // The start of the slide, out to the right: a card 400 wide is put at 450, one 300 wide at the
    // least of 430, each plus the width that lies outside the safe area.
    view->node->SetPosition(
        {Device::screenSize.x - Device::safeArea.width + std::max(430.f, view->width() + OFFSET_Y), 0});
    return view.get();
}

void NotificationController::HideGameNotification(GameNotificationView* view) {
    // Stops a fade that is already running. Until the new one ends, the card still counts as shown
    // and keeps its place.
    Tween::KillAll(view->canvasGroup());
    Animate::Fade(view->canvasGroup(), 0, 0.2f)->OnComplete([this, view] { OnHideNotificationComplete(view); });
}

void NotificationController::OnHideNotificationComplete(GameNotificationView* view) {
    view->SetVisible(false);
    view->Clear();
    // The order matters: the card must leave the list before a place is free, and be in the pool
    // before the next model looks for a view. The others are moved last, when the list is
    // complete.
    std::erase(notifications, Ref(view));
    pooledNotifications.push_back(view);
    ShowNextNotification();
    RedrawNotifications();
}

void NotificationController::RedrawNotifications() {
    for (size_t i = 0; i < notifications.size(); ++i)
        Animate::MoveY(notifications[i]->node, PlaceOf(i), 0.15f, Space::Anchored);
}

void NotificationController::HideAllNotifications() {
    textNotificationController->ClearAllNotification();
    notificationQueueMorvendal.Clear();
    // The list is emptied before the cards are cleared. Running fades are stopped, or their end
    // would put the same view into the pool a second time.
    for (auto& view : std::exchange(notifications, {})) {
        Tween::KillAll(view->canvasGroup());
        view->SetVisible(false);
        view->Clear();
        pooledNotifications.push_back(view);
    }
}

void NotificationController::OnTimeLeftNotification(BaseTimer* timer, const std::string& message) {
    // One bar per timer: a second request for it is ignored and the first message stays.
    if (timeLeftNotifications.count(timer)) return;
    auto* bar = PrefabUtil::GetPrefabInstance<RestartNotificationView>(
        "Prefabs/View/Notification/RestartNotificationView", timeLeftColumn);
    bar->Init(timer, message);
    bar->triggerSignal.Add(this, &NotificationController::OnTimeLeftNotificationRemove);
    timeLeftNotifications[timer] = bar;
    if (deleteAccountNotification) bar->SetVisible(false);
}

void NotificationController::OnTimeLeftNotificationRemove(BaseTimer* timer) {
    auto place = timeLeftNotifications.find(timer);
    if (place == timeLeftNotifications.end()) return;
    if (place->second) place->second->node->Destroy();
    timeLeftNotifications.erase(place);
}

void NotificationController::ChangeTimeLeftNotificationsVisibility(bool visible) {
    for (auto& [timer, bar] : timeLeftNotifications)
        if (bar) bar->SetVisible(visible);
}

void NotificationController::OnAddAccountDeleteNotification(const std::function<void()>& callback,
                                                            const std::string& message) {
    // Removes an earlier notice so that there is one at most. That makes the timer bars visible
    // again, so they are hidden after it.
    OnRemoveAccountDeleteNotification();
    ChangeTimeLeftNotificationsVisibility(false);
    deleteAccountNotification = PrefabUtil::GetPrefabInstance<AccountDeleteNotificationView>(
        "Prefabs/View/Notification/AccountDeleteNotificationView", systemLayer->node);
    deleteAccountNotification->Init(callback, message);
    deleteAccountNotification->SetVisible(!_besideWindow);
    // The cards move down to clear the first place, 162 units.
    RedrawNotifications();
}

void NotificationController::OnRemoveAccountDeleteNotification() {
    if (!deleteAccountNotification) return;
    deleteAccountNotification->node->Destroy();
    // Cleared before the redraw, because PlaceOf leaves room for the notice as long as this is
    // set.
    deleteAccountNotification = nullptr;
    RedrawNotifications();
    ChangeTimeLeftNotificationsVisibility(true);
}

static void Slide(SceneObject* panel, float to, float seconds, Ease ease) {
    // Stops a slide the other way; the new one starts from wherever the panel is now.
    Tween::KillAll(panel);
    Tween::To([panel] { return panel->offsetHigh().x; },
              [panel](float x) { panel->SetOffsets(panel->offsetLow(), {x, panel->offsetHigh().y}); }, to, seconds)
        ->SetEase(ease)
        ->SetTarget(panel);
}
void NotificationController::Hide(float toggleDuration) { Slide(node, 900, toggleDuration, Ease::InSine); }
void NotificationController::Show(float toggleDuration) { Slide(node, 0, toggleDuration, Ease::OutSine); }

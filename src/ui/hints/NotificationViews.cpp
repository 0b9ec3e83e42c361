/*
 * Fills and drives three notices: a card with an icon and two buttons, a message with the time
 * left, and a message with one button. Each Init fills its view and subscribes to signals, so it
 * comes first. For a card, Render then starts the timeout. The timeout and both buttons end in
 * closeSignal; the card doesn't remove itself. Clear cancels the timeout and undoes Init's button
 * subscriptions.
 */
#include "ui/hints/NotificationViews.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "foundation/Ticker.h"
#include "ui/hints/NotificationService.h"
#include "ui/images/ImageLoader.h"

PARTS(GameNotificationView, UIComponent, background, notificationIcon, notificationText, actionButton, closeButton)
TEMPLATE(GameNotificationView, "Prefabs/View/Notification/GameNotificationView")
PARTS(RestartNotificationView, UIComponent, messageView, timerView)
TEMPLATE(RestartNotificationView, "Prefabs/View/Notification/RestartNotificationView")
PARTS(AccountDeleteNotificationView, InteractiveUIComponent, messageView, infoButton)
TEMPLATE(AccountDeleteNotificationView, "Prefabs/View/Notification/AccountDeleteNotificationView")

// A card

void GameNotificationView::Init(GameNotificationModel* value) {
    model = value;
    InitImageLoader();
    isProcessing = false;
    // A click on this button hides it, so a view that is used again needs it back.
    actionButton->SetVisible(true);
    actionButton->SetLabelText(Translate("ui_button_show"));
    actionButton->OnButtonClickSignal.Add(this, &GameNotificationView::OnActionButtonClick);
    closeButton->SetVisible(true);
    closeButton->OnButtonClickSignal.Add(this, &GameNotificationView::OnCloseButtonClickHandler);
}

void GameNotificationView::InitImageLoader() {
    notificationIcon->Init(false);
    notificationIcon->onLoadErrorCallback.Add(this, &GameNotificationView::OnImageLoadError);
}

void GameNotificationView::Render(float lifetime) {
    // Init must have set the model, which is read below. The id is kept so that the action button
    // or Clear can cancel the close.
    timeout = Ticker::SetTimeout(this, [this] { DispatchCloseNotificationSignal(); }, lifetime);
    notificationIcon->LoadImage(model->iconUrl).Forget();
    notificationText->SetText(model->notificationText);
    actionButton->SetVisible(model->actionButtonVisible);
}

float GameNotificationView::baseHeight() const { return background->node->size().y; }

void GameNotificationView::OnCloseButtonClickHandler() {
    if (!std::exchange(isProcessing, true)) DispatchCloseNotificationSignal();
}
void GameNotificationView::OnActionButtonClick() {
    // The flag is set first, so a second click, or one on the close button, does nothing. The
    // timeout is cancelled before the model acts, or it could ask for a second close.
    if (std::exchange(isProcessing, true)) return;
    actionButton->SetVisible(false);
    Ticker::ClearTimeout(std::exchange(timeout, 0));
    model->ExecuteButtonAction();
    DispatchCloseNotificationSignal();
}
void GameNotificationView::OnImageLoadError() {
    // If the fallback fails too, the url already equals it and the loads end here.
    if (notificationIcon->url != model->fallbackIconUrl) notificationIcon->LoadImage(model->fallbackIconUrl).Forget();
}

void GameNotificationView::Clear() {
    Ticker::ClearTimeout(std::exchange(timeout, 0));
    actionButton->OnButtonClickSignal.Remove(this, &GameNotificationView::OnActionButtonClick);
    closeButton->OnButtonClickSignal.Remove(this, &GameNotificationView::OnCloseButtonClickHandler);
    DisposeImage();
    // Whoever uses the view again must add its close listener anew.
    closeSignal.RemoveAll();
}
void GameNotificationView::DisposeImage() { notificationIcon->Dispose(); }

// Bars and notices

void RestartNotificationView::Init(BaseTimer* timer, const std::string& message) {
    _timer = timer;
    timer->tickSignal.Add(this, &RestartNotificationView::UpdateTimerText);
    timer->triggerSignal.AddOnce(this, &RestartNotificationView::OnTimerTrigger);
    messageView->SetText(message);
    // Needs _timer, set above; without this call the time would not be written until the first
    // tick.
    UpdateTimerText();
}
void RestartNotificationView::UpdateTimerText() { timerView->SetText(_timer->GetTimeActiveFormat()); }
void RestartNotificationView::OnTimerTrigger() {
    _timer->tickSignal.Remove(this, &RestartNotificationView::UpdateTimerText);
    triggerSignal.Invoke(_timer);
}

void AccountDeleteNotificationView::Init(std::function<void()> callback, const std::string& message) {
    messageView->SetText(message);
    interactionCallback = std::move(callback);
    infoButton->OnButtonClickSignal.Add(this, &AccountDeleteNotificationView::OnInfoButtonClick);
}

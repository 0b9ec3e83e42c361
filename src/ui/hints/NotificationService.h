/*
 * Lets game code ask for notifications without knowing who shows them. Each method of the service
 * only invokes a signal or prepares a model for one, and the listeners do the work; the service
 * itself keeps no list of what is shown. A card is described by a model, which also creates its
 * view and decides whether it repeats another.
 */
#pragma once
#include "ui/hints/TextNotifications.h"

class BaseTimer;
class GameNotificationView;

// What a card at the side of the screen tells: something is ready, and where.
class GameNotificationModel : public Object {
public:
    // Used to find a used view in the pool, so it must be the class name of what CreateView
    // returns. A subclass that overrides one has to override the other to match.
    virtual std::string GetNotificationViewType() const { return "GameNotificationView"; }
    // Does nothing unless a subclass gives it an action.
    virtual void ExecuteButtonAction() {}
    virtual GameNotificationView* CreateView();
    void SetButtonVisible(bool value) { actionButtonVisible = value; }
    // Asked of a waiting model about each card on screen; true means that the waiting one is
    // dropped. Two cards with the same text and icon count as one even if their fallback icons or
    // button visibility differ.
    virtual bool SaysTheSame(const GameNotificationModel& other) const {  // side by side they tell no more than one
        return notificationText == other.notificationText && iconUrl == other.iconUrl;
    }

    std::string notificationText, iconUrl, fallbackIconUrl;
    // The button is shown unless SetButtonVisible turns it off.
    bool actionButtonVisible = true;
};

// Through it the game tells the player something without a window.
class NotificationService : public Object {
public:
    static constexpr Color NOTIFICATION_COLOR{28 / 255.f, 140 / 255.f, 19 / 255.f, 1 / 255.f};
    static constexpr Color NOTIFICATION_RED_COLOR{1, 0, 0, 1}, NOTIFICATION_GREEN_COLOR{0, 140 / 255.f, 0, 1};
    using Callback = std::function<void()>;

    // The card may not appear at once: with all places taken the controller keeps the model
    // waiting.
    void ShowGameNotification(GameNotificationModel* model) { showGameNotificationSignal.Invoke(model); }
    void ShowTextNotification(const std::string& message, const Color& color, std::optional<Vec2> interfacePoint = {},
                              bool directUp = true);
    void ShowTextNotification(const std::string& message, const std::string& hexColor,
                              std::optional<Vec2> interfacePoint = {}, bool directUp = true);
    void ShowInfoNotification(const std::string& message) { ShowTextNotification(message, NOTIFICATION_GREEN_COLOR); }
    void ShowErrorNotification(const std::string& message, std::optional<Vec2> interfacePoint = {},
                               bool directUp = true) {
        ShowTextNotification(message, NOTIFICATION_RED_COLOR, interfacePoint, directUp);
    }
    // For callers that have filled in a model themselves; the text overloads also end here.
    void ShowNotificationWithParameters(BaseTextNotificationModel* model) { showTextNotificationSignal.Invoke(model); }
    // The timer also identifies the notification: a second call with the same one changes nothing
    // while its bar stands, and RemoveTimeLeftNotification needs the same pointer.
    void ShowTimeLeftNotification(BaseTimer* timer, const std::string& message) {
        timeLeftNotificationSignal.Invoke(timer, message);
    }
    void RemoveTimeLeftNotification(BaseTimer* timer) { removeTimeLeftNotificationSignal.Invoke(timer); }
    // Replaces a notice that is already shown.
    void ShowAccountDeleteNotification(const Callback& interactionCallback, const std::string& message) {
        addDeleteAccountNotificationSignal.Invoke(interactionCallback, message);
    }
    void RemoveAccountDeleteNotification() { removeDeleteAccountNotificationSignal.Invoke(); }
    // Also drops the cards that still wait, but leaves the timer bars and the deletion notice.
    void HideAllNotifications() { hideAllNotificationsSignal.Invoke(); }
    void Initialize() { initializeSignal.Invoke(); }

    Signal<GameNotificationModel*> showGameNotificationSignal;
    Signal<BaseTextNotificationModel*> showTextNotificationSignal;
    Signal<const Callback&, const std::string&> addDeleteAccountNotificationSignal;
    Signal<> removeDeleteAccountNotificationSignal;
    Signal<> hideAllNotificationsSignal;
    Signal<BaseTimer*, const std::string&> timeLeftNotificationSignal;
    Signal<> initializeSignal;
    Signal<BaseTimer*> removeTimeLeftNotificationSignal;
};

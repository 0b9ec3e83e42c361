/*
 * Connects game code that has something to tell with the views that show it. The inline calls of
 * NotificationService only raise signals; the service keeps no queue and no views, so a call made
 * while nothing listens shows nothing. NotificationController has handlers with matching
 * arguments, holds the models that wait and the views, and passes floating texts on to its
 * TextNotificationViewController. Signals pass models as plain pointers, while the queue and the
 * cards hold a Ref.
 */
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include "foundation/QueueMorvendal.h"
#include "ui/hints/TextNotifications.h"

class BaseTimer;
class GameNotificationView;
class WindowBaseModel;

// What a card at the side of the screen tells: something is ready, and where.
class GameNotificationModel : public Object {
public:
    virtual std::string GetNotificationViewType() const { return "GameNotificationView"; }
    // Does nothing here, so the button of a plain card just closes it. The card calls this before
    // it asks to be closed.
    virtual void ExecuteButtonAction() {}
    virtual GameNotificationView* CreateView();
    void SetButtonVisible(bool value) { actionButtonVisible = value; }

    // The card loads iconUrl first and turns to fallbackIconUrl when that load fails. Render
    // copies text and button state into the view, so a later change doesn't reach a card already
    // drawn.
    std::string notificationText, iconUrl, fallbackIconUrl;
    bool actionButtonVisible = true;
};

// Through it the game tells the player something without a window.
class NotificationService : public Object {
public:
    static constexpr Color NOTIFICATION_COLOR{28 / 255.f, 140 / 255.f, 19 / 255.f, 1 / 255.f};
    // Components run from 0 to 1. The divisor is a float because 140 / 255 in integers would be 0,
    // while 140 / 255.f is about 0.55.
    static constexpr Color NOTIFICATION_RED_COLOR{1, 0, 0, 1}, NOTIFICATION_GREEN_COLOR{0, 140 / 255.f, 0, 1};
    using Callback = std::function<void()>;

    // A listener that needs the model after this call has to hold it in a Ref, as the controller's
    // queue does.
    void ShowGameNotification(GameNotificationModel* model) { showGameNotificationSignal.Invoke(model); }
    void ShowTextNotification(const std::string& message, const Color& color, std::optional<Vec2> interfacePoint = {},
                              bool directUp = true);
    void ShowTextNotification(const std::string& message, const std::string& hexColor,
                              std::optional<Vec2> interfacePoint = {}, bool directUp = true);
    // Takes no point and no direction; call ShowTextNotification where they matter.
    void ShowInfoNotification(const std::string& message) { ShowTextNotification(message, NOTIFICATION_GREEN_COLOR); }
    void ShowErrorNotification(const std::string& message, std::optional<Vec2> interfacePoint = {},
                               bool directUp = true) {
        ShowTextNotification(message, NOTIFICATION_RED_COLOR, interfacePoint, directUp);
    }
    void ShowNotificationWithParameters(BaseTextNotificationModel* model) { showTextNotificationSignal.Invoke(model); }
    // The same timer later names the notice to remove, so the caller has to keep hold of it.
    void ShowTimeLeftNotification(BaseTimer* timer, const std::string& message) {
        timeLeftNotificationSignal.Invoke(timer, message);
    }
    void RemoveTimeLeftNotification(BaseTimer* timer) { removeTimeLeftNotificationSignal.Invoke(timer); }
    // Removal takes no argument, as the controller has a single slot for this notice.
    void ShowAccountDeleteNotification(const Callback& interactionCallback, const std::string& message) {
        addDeleteAccountNotificationSignal.Invoke(interactionCallback, message);
    }
    void RemoveAccountDeleteNotification() { removeDeleteAccountNotificationSignal.Invoke(); }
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

class GameNotificationView : public UIComponent {
public:
    using UIComponent::Init;
    virtual void Init(GameNotificationModel* model);
    virtual void InitImageLoader();
    void Render(float lifetime);  // in milliseconds
    // Also runs when the view leaves the stage, so it has to bear a second call: the first one
    // sets timeout to 0.
    void Clear();
    void DisposeImage();
    float baseHeight() const override;
    void AfterRemovedFromStage() override { Clear(); }

    Signal<GameNotificationView*> closeSignal;
    Ref<Graphic> background;
    Ref<ImageLoader> notificationIcon;
    Ref<TextField> notificationText;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<BaseButtonSimple> closeButton;
    Ref<GameNotificationModel> model;

private:
    void DispatchCloseNotificationSignal() { closeSignal.Invoke(this); }
    void OnCloseButtonClickHandler();
    void OnActionButtonClick();
    void OnImageLoadError();
    uint32_t timeout = 0;
    bool isProcessing = false;
    VIEW(GameNotificationView)
};

// A message with the time that is left.
class RestartNotificationView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(BaseTimer* timer, const std::string& message);

    Signal<BaseTimer*> triggerSignal;
    Ref<TextField> messageView, timerView;

private:
    void UpdateTimerText();
    void OnTimerTrigger();
    // Read without a check on each tick, so Init needs a real timer, not null.
    Ref<BaseTimer> _timer;
    VIEW(RestartNotificationView)
};

class AccountDeleteNotificationView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(std::function<void()> interactionCallback, const std::string& message);

    Ref<TextField> messageView;
    Ref<BaseButtonSimple> infoButton;

private:
    void OnInfoButtonClick() {
        if (interactionCallback) interactionCallback();
    }
    std::function<void()> interactionCallback;
    VIEW(AccountDeleteNotificationView)
};

// On the right of the screen: cards in up to three places, the others wait.
class NotificationController : public UIComponent {
public:
    static constexpr int MAX_COUNT = 3;
    static constexpr float NOTIFICATION_HEIGHT = 112, OFFSET_Y = 50, NOTIFICATION_LIFETIME = 1350;

    void OnCreate() override;
    using UIComponent::Init;
    void Init(UIContainer* textLayer, UIContainer* systemLayer, NotificationService* service);
    void Initialize();
    void ShowGameNotification(GameNotificationModel* model);
    void ShowTextNotification(BaseTextNotificationModel* model) {
        // The text controller is used unchecked, here and in OnWindowOpen, so it must be set
        // before either runs.
        textNotificationController->ShowTextNotification(model);
    }
    void HideGameNotification(GameNotificationView* view);
    void HideAllNotifications();
    void OnTimeLeftNotification(BaseTimer* timer, const std::string& message);
    void OnTimeLeftNotificationRemove(BaseTimer* timer);
    void OnAddAccountDeleteNotification(const std::function<void()>& callback, const std::string& message);
    void OnRemoveAccountDeleteNotification();
    static int CalculateNotificationCount(float freeHeight);
    // Just the number changes here; cards already on the screen stay until other code acts on it.
    void UpdateNotificationCount(float freeHeight) { notificationCount = CalculateNotificationCount(freeHeight); }
    // The window itself isn't used. Older texts are dropped, and those younger than a quarter of a
    // second float again once windows stand still.
    void OnWindowOpen(WindowBaseModel*) { textNotificationController->MakeRoomForWindow(); }
    void StandBesideWindow(bool value);      // what stays for long must not cover an open window
    void KeepClearOfRightEdge(float width);  // where the display has its buttons
    void Hide(float toggleDuration);
    void Show(float toggleDuration);

    Ref<SceneObject> notificationContainer;

private:
    float PlaceOf(size_t index) const;  // below those before it
    void ShowNextNotification();
    GameNotificationView* GetNotificationRender(GameNotificationModel* model);
    void OnHideNotificationComplete(GameNotificationView* view);
    void RedrawNotifications();
    void ChangeTimeLeftNotificationsVisibility(bool visible);

    bool _initialized = false, _besideWindow = false;
    int indexCount = 0, notificationCount = 0;
    Vec2 _columnPlace;
    QueueMorvendal<Ref<GameNotificationModel>> notificationQueueMorvendal;
    // Both lists own their views through Refs, so a view that moves between them must be held by
    // the new list, or by a local Ref, before it leaves the old one.
    std::vector<Ref<GameNotificationView>> notifications, pooledNotifications;
    Ref<UIContainer> systemLayer;
    Ref<SceneObject> timeLeftColumn;
    Ref<TextNotificationViewController> textNotificationController;
    // One notice per timer. The key is a plain pointer and doesn't keep the timer alive; the
    // view's own _timer does that after Init.
    std::map<BaseTimer*, Ref<RestartNotificationView>> timeLeftNotifications;
    Ref<AccountDeleteNotificationView> deleteAccountNotification;
    VIEW(NotificationController)
};

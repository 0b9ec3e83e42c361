/*
 * Declares the controller for cards, timer bars, the deletion notice and passing texts. The views
 * on screen, the pool of used ones and the queue of waiting models work together: a view is either
 * shown or pooled, and a model waits until a place is free.
 */
#pragma once
#include "foundation/QueueMorvendal.h"
#include "ui/hints/NotificationViews.h"
#include "ui/hints/TextNotifications.h"

class BaseTimer;
class GameNotificationModel;
class NotificationService;
class WindowBaseModel;

// On the right of the screen: cards in up to three places, the others wait.
class NotificationController : public UIComponent {
public:
    static constexpr int MAX_COUNT = 3;
    static constexpr float NOTIFICATION_HEIGHT = 112, OFFSET_Y = 50, NOTIFICATION_LIFETIME = 1350;

    void OnCreate() override;
    using UIComponent::Init;
    void Init(UIContainer* textLayer, UIContainer* systemLayer, NotificationService* service);
    // Fills the free places from the queue, once; later calls have no effect.
    void Initialize();
    void ShowGameNotification(GameNotificationModel* model);
    void ShowTextNotification(BaseTextNotificationModel* model) {
        textNotificationController->ShowTextNotification(model);
    }
    // Starts the fade; the place becomes free only when that has ended.
    void HideGameNotification(GameNotificationView* view);
    void HideAllNotifications();
    void OnTimeLeftNotification(BaseTimer* timer, const std::string& message);
    void OnTimeLeftNotificationRemove(BaseTimer* timer);
    void OnAddAccountDeleteNotification(const std::function<void()>& callback, const std::string& message);
    void OnRemoveAccountDeleteNotification();
    static int CalculateNotificationCount(float freeHeight);
    // Does not itself add or remove cards: a smaller number counts from the next attempt to show
    // one.
    void UpdateNotificationCount(float freeHeight) { notificationCount = CalculateNotificationCount(freeHeight); }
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
    // How many cards were shown in a row, capped at the last place, which sets how long the next
    // one stays; and how many places there are, 0 until Init.
    int indexCount = 0, notificationCount = 0;
    Vec2 _columnPlace;
    QueueMorvendal<Ref<GameNotificationModel>> notificationQueueMorvendal;
    // The order of the shown cards is their order from top to bottom. Pooled views are hidden and
    // cleared, ready for another model.
    std::vector<Ref<GameNotificationView>> notifications, pooledNotifications;
    Ref<UIContainer> systemLayer;
    Ref<SceneObject> timeLeftColumn;
    Ref<TextNotificationViewController> textNotificationController;
    // Keyed by the timer's address, which is only compared here.
    std::map<BaseTimer*, Ref<RestartNotificationView>> timeLeftNotifications;
    // Also serves as the sign that the first place is taken; null when there is no notice.
    Ref<AccountDeleteNotificationView> deleteAccountNotification;
    VIEW(NotificationController)
};

/*
 * Prepares the notifications about map objects, sent gifts and quests, and tells why an object
 * can't be removed. The constructors fill in the text, and the icon where the model brings one;
 * ExecuteButtonAction holds what the button does. A quest's icon comes from its own view instead,
 * which the model creates from a prefab.
 */
#include "world/windows/ObjectNotifications.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/images/ImageLoader.h"
#include "world/entities/ObjectModel.h"

// The pointer must be valid here, as its icon is read at once. Afterwards it is held weakly, and
// the action does nothing if the object has gone.
ObjectGameNotificationModel::ObjectGameNotificationModel(ObjectModel* target) : target(target) {
    notificationText = Translate("ui_notification_collect_result");
    iconUrl = target->iconUrl();
}
void ObjectGameNotificationModel::ExecuteButtonAction() {
    if (target) target->ShowObjectOnMap();
}

GiftSendNotification::GiftSendNotification(std::string giftIconUrl) {
    notificationText = Translate("ui_notification_gift_sent");
    iconUrl = std::move(giftIconUrl);
    actionButtonVisible = false;
}

namespace {
class QuestGameNotificationView : public GameNotificationView {
    void InitImageLoader() override { notificationIcon->SetImage(AssetsBase::commonSprites().QuestIcon); }
    VIEW(QuestGameNotificationView)
};
PARTS(QuestGameNotificationView, GameNotificationView)
TEMPLATE(QuestGameNotificationView, "Prefabs/View/Notification/QuestGameNotificationView")
}  // namespace

QuestGameNotificationModel::QuestGameNotificationModel(std::string text, std::function<void()> notificationAction)
    : notificationAction(std::move(notificationAction)) {
    notificationText = std::move(text);
}
GameNotificationView* QuestGameNotificationModel::CreateView() {
    return PrefabUtil::GetPrefabInstance<GameNotificationView>("Prefabs/View/Notification/QuestGameNotificationView");
}

// The flags are checked apart: with both set two notices appear, with neither none.
void TellWhyItStays(const ObjectModel& object, bool isBusy, bool isFull) {
    if (isBusy) object.ShowObjectNotification(Translate("ui_notification_remove_is_busy"));
    if (isFull) object.ShowObjectNotification(Translate("ui_notification_remove_is_full"));
}

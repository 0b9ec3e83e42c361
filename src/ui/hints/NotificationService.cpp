/*
 * Builds the default card view and packs the parameters of a text notification into a model, which
 * then goes out through the service's signal.
 */
#include "ui/hints/NotificationService.h"
#include "foundation/MathUtils.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/NotificationViews.h"

GameNotificationView* GameNotificationModel::CreateView() {
    return PrefabUtil::GetPrefabInstance<GameNotificationView>("Prefabs/View/Notification/GameNotificationView");
}

// The other overloads and the info and error shortcuts end up here.
void NotificationService::ShowTextNotification(const std::string& message, const Color& color,
                                               std::optional<Vec2> interfacePoint, bool directUp) {
    auto model = New<BaseTextNotificationModel>();
    model->Message = message;
    model->Color = color;
    // Stays empty when the caller names no point.
    model->InterfacePoint = interfacePoint;
    model->DirectUp = directUp;
    ShowNotificationWithParameters(model);
}
void NotificationService::ShowTextNotification(const std::string& message, const std::string& hexColor,
                                               std::optional<Vec2> interfacePoint, bool directUp) {
    // Turns the text into a colour and passes the rest on unchanged.
    ShowTextNotification(message, ColorUtil::HexToColor(hexColor), interfacePoint, directUp);
}

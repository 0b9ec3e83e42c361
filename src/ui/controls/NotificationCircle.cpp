/*
 * Shows, fades in and hides a badge, drawn by the graphic it is given or by a BadgeView. Show
 * starts a fade to hasAlfa, and Hide puts the tint back to noAlfa so that the next Show can fade
 * in again. The fade pauses while the component is disabled.
 */
#include "ui/controls/NotificationCircle.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(NotificationCircle, UIComponent, noAlfa, hasAlfa, OPTIONAL, notificationCircle)
PARTS(BadgeView, PlateView, sprite)

void BadgeView::Draw(Painter& painter, const Rect& rect) {
    PlateView::Draw(painter, rect);
    if (sprite) {
        // The smaller ratio keeps the proportions and fits the picture inside. A sprite of 100 by
        // 50 in a square of 52 gets 0.52 * 0.66 = 0.343, so about 34 by 17.
        const float scale = std::min(rect.width / sprite->size().x, rect.height / sprite->size().y) * 0.66f;
        const Vec2 half = sprite->size() * (scale / 2), middle = rect.center();
        return painter.DrawSprite(sprite, Rect{middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2}, color());
    }
    const Color before = painter.tint;
    // Multiplied in so that the mark fades along with the badge, and put back afterwards for
    // whatever is painted next.
    painter.tint = before * color();
    _mark.Draw(painter, rect);
    painter.tint = before;
}

void PlaceBadge(SceneObject* badge) {
    badge->SetAnchors({1, 1}, {1, 1});
    badge->SetPivot({0.5f, 0.5f});
    badge->SetSizeDelta({52, 52});
    // The centre lies 14 inside the corner and half the size is 26, so the badge sticks out by 12.
    badge->SetAnchoredPosition({-14, -14});
}

void NotificationCircle::OnCreate() {
    UIComponent::OnCreate();
    if (!IsPlaced(node)) PlaceBadge(node);
    if (notificationCircle) return;
    notificationCircle = node->Get<Graphic>() ? node->Get<Graphic>() : node->Add<BadgeView>();
    // Presses go through to what the badge lies on.
    notificationCircle->hitTarget = false;
    // If SetVisible was called before this point, its decision stands.
    if (!_asked) node->SetActive(false);
}

void NotificationCircle::SetVisible(bool value) {
    _asked = true;
    UIComponent::SetVisible(value);
}

// Any number but 0 shows the badge, a negative one too.
void NotificationCircle::SetNotificationNumber(int num) { num == 0 ? SetVisible(false) : Show(); }

void NotificationCircle::Show() {
    // The sequence is made first, so that an OnEnable caused by SetVisible finds the new one.
    StartAppearingTween();
    SetVisible(true);
}

void NotificationCircle::SetNotificationImage(Sprite* sprite) {
    if (auto* picture = As<Picture>(notificationCircle)) picture->SetSprite(sprite);
    auto* badge = As<BadgeView>(notificationCircle);
    if (!badge) return;
    // These two pictures are badges themselves: the plate stands for them.
    const NotificationIcons& icons = AssetsBase::GetSupportedNotificationIcons();
    const bool done = sprite == icons.IconCheckmarkCircle.get();
    badge->plate = done || sprite == icons.IconGift.get() ? Plate::GoodBadge : Plate::Badge;
    // The checkmark becomes a drawn tick. The exclamation picture becomes no sprite at all, for
    // which BadgeView draws its own mark.
    badge->sprite = done ? DrawnSprite("tick") : sprite == icons.IconExclamationCircle.get() ? nullptr : sprite;
}

void NotificationCircle::Hide() {
    ResetAnimation();
    SetVisible(false);
}

void NotificationCircle::ResetAnimation() {
    // Killed before the tint is reset, or a running fade would go on changing it.
    if (appearSequenceTween) appearSequenceTween->Kill();
    if (notificationCircle) notificationCircle->SetColor(noAlfa);
    node->SetScale(1);
}

void NotificationCircle::StartAppearingTween() {
    if (!notificationCircle) return;
    appearSequenceTween = New<Sequence>();
    appearSequenceTween->Append(Animate::Tint(static_cast<Graphic*>(notificationCircle), hasAlfa, 0.6f));
}

void NotificationCircle::OnEnable() {
    UIComponent::OnEnable();
    if (appearSequenceTween) appearSequenceTween->Resume();
}

void NotificationCircle::OnDisable() {
    UIComponent::OnDisable();
    if (appearSequenceTween) appearSequenceTween->Pause();
}

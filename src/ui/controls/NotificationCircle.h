#pragma once
#include "engine/scene/Canvas.h"
#include "ui/UIComponent.h"

class Sequence;

// A badge's look without art: a red disc with a picture or an exclamation mark.
class BadgeView : public PlateView {
public:
    BadgeView() {
        plate = Plate::Badge;
        _mark.SetStyle(theme.Style("badge"));
        _mark.SetText("!");
    }
    void Draw(Painter& painter, const Rect& rect) override;
    Ref<Sprite> sprite;

private:
    TextLayout _mark;
    VIEW(BadgeView)
};

// The badge that says: look here. It shows no number.
class NotificationCircle : public UIComponent {
public:
    void Init() override { SetVisible(false); }
    void SetNotificationNumber(int num);
    void Show();
    void SetNotification(const std::string&) { Show(); }
    void SetNotificationImage(Sprite* sprite);
    void PlayAnimation() { StartAppearingTween(); }
    void Hide();
    void ResetAnimation();

    void SetVisible(bool value) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Ref<Graphic> notificationCircle;
    Color noAlfa{1, 1, 1, 0}, hasAlfa{1, 1, 1, 1};

private:
    void StartAppearingTween();
    Ref<Sequence> appearSequenceTween;
    bool _asked = false;  // without art it stays away until somebody shows it
    VIEW(NotificationCircle)
};

void PlaceBadge(SceneObject* badge);  // on its parent's upper right corner

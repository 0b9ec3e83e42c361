/*
 * Declares two kinds of category tab on different bases: BaseCategoryButton builds on LabelButton
 * and its up and down hooks, CategoryButton on BaseButtonSimple and a model that supplies icon and
 * count. Both pass their counts to a NotificationCircle.
 */
#pragma once
#include "engine/scene/Controls.h"
#include "ui/buttons/Buttons.h"
#include "ui/lists/CategoryModel.h"

// Tabs. The chosen one can't be pressed.
class BaseCategoryButton : public LabelButton {
public:
    using LabelButton::Init;
    // Overrides the label version, so the tab starts up and its mark is ready as soon as it has
    // its text.
    void Init(const std::string& label) override;
    void SetNotificationNumber(int count);
    void SetNotification(const std::string& text);
    Ref<NotificationCircle> notificationView;

protected:
    void OnStateUp() override;
    void OnStateDown() override;

private:
    VIEW(BaseCategoryButton)
};

NAMED_ENUM(NotificationPosition, TopLeft, TopRight)

class CategoryButton : public BaseButtonSimple {
public:
    // Mirrors x and keeps y: TopLeft gives (-56, 43.5), TopRight (56, 43.5).
    static Vec2 NotificationPositions(NotificationPosition position) {
        return {position == NotificationPosition::TopLeft ? -56.f : 56.f, 43.5f};
    }
    CategoryButton() { plate = Plate::Tab; }

    // Can be called again with another model; the tab then follows the new one.
    void Init(CategoryModelBase* model);
    void Init(const std::string&, const std::string&) {}
    void SetCategoryIcon();
    void SetStateUp();
    void SetStateDown();
    void SetNotificationNumber(int count);
    void ShowNotification();
    void HideNotification();
    void SetNotificationImage(Sprite* sprite);
    void SetNotificationCirclePosition(NotificationPosition position);
    void ApplyLockStateFilter();
    void RotateBackground(float zAxisAngle);
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Ref<ImageLoader> imageLoader;
    Ref<Button> button;
    Ref<Graphic> background;
    Ref<NotificationCircle> notificationCircle;
    // Change it through SetNotificationCirclePosition, which moves the circle as well.
    NotificationPosition notificationPosition = NotificationPosition::TopRight;
    std::vector<Ref<UIEffect>> effects;
    // Null until Init; OnEnable and OnDisable allow for that.
    Ref<CategoryModelBase> model;

private:
    void UpdateNotification();
    VIEW(CategoryButton)
};
class NeighbourPanelFilterButton : public CategoryButton {
    VIEW(NeighbourPanelFilterButton)
};
class FavoriteNeighbourFilterButton : public NeighbourPanelFilterButton {
    VIEW(FavoriteNeighbourFilterButton)
};

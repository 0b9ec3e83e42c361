/*
 * Runs the tabs that pick a category and carry a notification mark. BaseCategoryButton ties its up
 * and down states to whether it can be pressed. CategoryButton takes its name, icon and count from
 * a model and listens to that model only while it is running: Init, OnEnable and OnDisable share
 * the work of adding and removing the one subscription.
 */
#include "ui/buttons/CategoryButton.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

PARTS(BaseCategoryButton, LabelButton, notificationView)
PARTS(CategoryButton, BaseButtonSimple, imageLoader, notificationCircle, notificationPosition, OPTIONAL, button,
      background, effects)
PARTS(NeighbourPanelFilterButton, CategoryButton)
PARTS(FavoriteNeighbourFilterButton, NeighbourPanelFilterButton)
TEMPLATE(CategoryButton, "Prefabs/Buttons/CategoryButton")

void BaseCategoryButton::Init(const std::string& label) {
    // The label comes first, then the tab is put up, which also makes it pressable.
    // notificationView must be set.
    LabelButton::Init(label);
    SetStateUp();
    notificationView->Init();
}
void BaseCategoryButton::OnStateUp() {
    LabelButton::OnStateUp();
    SetInteractable(true);
}
// A chosen tab can't be pressed again until it is put up.
void BaseCategoryButton::OnStateDown() {
    LabelButton::OnStateDown();
    SetInteractable(false);
}
void BaseCategoryButton::SetNotificationNumber(int count) { notificationView->SetNotificationNumber(count); }
void BaseCategoryButton::SetNotification(const std::string& text) {
    // An empty text hides the mark instead of showing an empty one.
    text.empty() ? notificationView->SetVisible(false) : notificationView->SetNotification(text);
}

void CategoryButton::OnCreate() {
    BaseButtonSimple::OnCreate();
    if (!button) button = node->Need<Button>();
    // Relies on BaseButtonSimple::OnCreate having filled imageButton, so the base call must stay
    // first.
    if (!background) background = imageButton;
    // The circle is moved only on a button without a drawn face.
    if (!HasFace(this)) SetNotificationCirclePosition(notificationPosition);
}

// The old model has to be let go before it is replaced, or its changes would go on updating this
// tab. A tab that isn't running subscribes later, in OnEnable. The model must not be null.
void CategoryButton::Init(CategoryModelBase* value) {
    if (running() && model) model->notificationCountChangeSignal.Remove(this, &CategoryButton::UpdateNotification);
    model = value;
    if (running()) model->notificationCountChangeSignal.Add(this, &CategoryButton::UpdateNotification);
    node->name = model->name();
    SetCategoryIcon();
    SetStateUp();
    // Shows the present count at once; the signal tells only of later changes.
    UpdateNotification();
}

void CategoryButton::SetCategoryIcon() {
    // A texture name "food" gives the frame "ui_ico_ctg_food".
    imageLoader->SetImage(UIAssets::GetFrame("ui_ico_ctg_" + model->GetIconTextureName()));
}

void CategoryButton::SetStateUp() {
    button->SetInteractable(true);
    if (auto* face = node->Get<ButtonFace>()) face->SetState(PlateState::Rest);
}
void CategoryButton::SetStateDown() {
    button->SetInteractable(false);
    if (auto* face = node->Get<ButtonFace>()) face->SetState(PlateState::Chosen);
}

void CategoryButton::OnEnable() {
    BaseButtonSimple::OnEnable();
    if (model) model->notificationCountChangeSignal.Add(this, &CategoryButton::UpdateNotification);
}
// Pairs with OnEnable: a hidden tab doesn't follow its model.
void CategoryButton::OnDisable() {
    BaseButtonSimple::OnDisable();
    if (model) model->notificationCountChangeSignal.Remove(this, &CategoryButton::UpdateNotification);
}

// Asks the model for the filtered count each time, so a model must be set.
void CategoryButton::UpdateNotification() { SetNotificationNumber(model->GetFilteredNotificationCount()); }
void CategoryButton::SetNotificationNumber(int count) { notificationCircle->SetNotificationNumber(count); }
void CategoryButton::ShowNotification() { notificationCircle->Show(); }
void CategoryButton::HideNotification() { notificationCircle->Hide(); }
void CategoryButton::SetNotificationImage(Sprite* sprite) { notificationCircle->SetNotificationImage(sprite); }
void CategoryButton::SetNotificationCirclePosition(NotificationPosition position) {
    notificationPosition = position;
    notificationCircle->node->SetAnchoredPosition(NotificationPositions(position));
}
void CategoryButton::ApplyLockStateFilter() {
    for (auto& effect : effects)
        if (effect) effect->SetEffectFactor(0.85f);
    // With no effects listed, the one on the icon's node is used instead.
    if (effects.empty()) imageLoader->node->Need<UIEffect>()->SetEffectFactor(0.85f);
}
void CategoryButton::RotateBackground(float zAxisAngle) { background->node->SetRotation(zAxisAngle); }

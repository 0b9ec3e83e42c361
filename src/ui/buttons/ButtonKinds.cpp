/*
 * Carries out what the kinds of buttons do beyond their base: texts and icons, grey looks, badges,
 * tabs, coloured plates and clicks while held. A button may have art of its own or a ButtonFace
 * drawn by the theme, so methods ask HasFace, or look for a missing part, to serve both. OnCreate
 * stores the colours, offsets and fallback parts that later calls use, and Init then fills in the
 * content. In label buttons a change of state goes through EnabledParams and DisabledParams, which
 * write labelText again. Tabs and held buttons also listen to signals, and stop listening when
 * they are disabled or destroyed.
 */
#include "ui/buttons/ButtonKinds.h"
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "data/quests/Dialogs.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/DeviceUtils.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

// Names after OPTIONAL may be absent: the code below tests each of them for null or finds a
// substitute in OnCreate. Parts named before it are mostly used without a test, so moving one
// behind OPTIONAL means adding that test.
PARTS(ActionButton, LabelButton, id)
PARTS(ActionButtonSmall, ActionButton)
PARTS(ActionButtonMiddle, ActionButton)
PARTS(ActionButtonLarge, ActionButton)
PARTS(ActionButtonExtraSmall, ActionButton)
PARTS(YellowActionButton, ActionButton)
PARTS(ActionButtonBig, ActionButton)
PARTS(ActionButtonWithIcon, ActionButton, OPTIONAL, imageUiEffect)
PARTS(AcceptOfferButton, ActionButtonWithIcon)
PARTS(ActionButtonBigWithResource, ActionButtonBig, OPTIONAL, imageUiEffect)
PARTS(ActionButtonGreenWide, ActionButton, timerView)
PARTS(ActionGreenLongButton, ActionButtonGreenWide)
PARTS(UseButton, LabelButton)
PARTS(UseButtonBig, UseButton)
PARTS(UseButtonSmall, LabelButton)
PARTS(UseButtonExtraSmall, LabelButton)
PARTS(SupportButton, UseButtonSmall)
PARTS(EpisodeButton, LabelButton)
PARTS(SocialConnectButton, LabelButton)
PARTS(RemoveCharacterButton, LabelButton)
PARTS(ReviewButton, LabelButton)
PARTS(ListField, LabelButton)
PARTS(PremiumButtonExtraSmall, LabelButton, OPTIONAL, iconEffect)
PARTS(PremiumButtonSmall, PremiumButtonExtraSmall)
PARTS(PremiumButtonBig, PremiumButtonSmall)
PARTS(PremiumButtonLarge, PremiumButtonBig)
PARTS(PremiumButtonExtraLarge, PremiumButtonBig)
PARTS(PremiumButtonWide, PremiumButtonBig, timerTF)
PARTS(NotificationBaseButton, LabelButton, notificationView)
PARTS(HudBaseButton, NotificationBaseButton)
PARTS(HudLargeButton, HudBaseButton)
PARTS(FlagButton, NotificationBaseButton)
PARTS(NeighbourBookButton, NotificationBaseButton)
PARTS(NotificationButton, BaseButtonSimple, notificationCircle)
PARTS(BaseCategoryButton, LabelButton, notificationView)
PARTS(CategoryButton, BaseButtonSimple, imageLoader, notificationCircle, notificationPosition, OPTIONAL, button,
      background, effects)
PARTS(NeighbourPanelFilterButton, CategoryButton)
PARTS(FavoriteNeighbourFilterButton, NeighbourPanelFilterButton)
PARTS(AddButton, BaseButton)
PARTS(BlacklistButton, BaseButton)
PARTS(ButtonArrow, BaseButton)
PARTS(FollowButton, BaseButton)
PARTS(GroupLeaveButton, BaseButton)
PARTS(MiniChatControlButton, BaseButton)
PARTS(TinyBlueButton, BaseButton)
PARTS(TinyYellowButton, BaseButton)
PARTS(UpgradeButton, BaseButton)
PARTS(FavouriteButton, BaseButton, inactiveBackground)
PARTS(HideButton, BaseButton)
PARTS(CircleArrowButton, BaseButton)
PARTS(ChooseOptionButton, ButtonSimpleWithLabel, buttonRed, buttonBlue, buttonGreen, buttonDefault)
PARTS(ResourceBuyButton, BaseButtonSimple, categoryName)
PARTS(RibbonButton, LabelButton, OPTIONAL, goldLayer, greenLayer)
PARTS(ToggleInvisibleModeButton, BaseButtonSimple, OPTIONAL, _activeState, _nonActiveState)
PARTS(ArrowButton, BaseButtonSimple)
PARTS(ButtonSimpleWithIcon, ButtonSimpleWithLabel, _icon)
PARTS(VisitButton, ButtonSimpleWithLabel, _icon)
PARTS(CounterButton, BaseButtonSimple)
PARTS(SpinnerButton, CounterButton, enabledSprite, disabledSprite, OPTIONAL, uiShinyExtended)
PARTS(ButtonExt, Button)
PARTS(QuestProgressIndicator, UIContainer, activeStateLayer)
TEMPLATE(CategoryButton, "Prefabs/Buttons/CategoryButton")

static bool HasFace(const Component* button) { return button->node->Get<ButtonFace>(); }

// Keeps the text in labelText as well as showing it, because EnabledParams and DisabledParams
// write labelText again at a change of state. Without the first line the old label would come back
// then.
void ActionButton::SetLabel(const std::string& value) {
    labelText = value;
    SetText(labelText);
}

// Remembers the label's colour as the enabled one. It has to run before Show first recolours the
// label, or a disabled colour could be taken for the enabled one. Without a label the stored
// colour stays as it was.
void ButtonColors::Take(const BaseButton*, TextField* label) {
    if (label) _enabledColor = label->color();
}

// Leaves a button with a face alone, since the plate has its own disabled look and its texts
// follow the plate's colours. Otherwise it recolours the label and turns the icon grey, each only
// if it exists.
void ButtonColors::Show(const BaseButton* button, TextField* label, UIEffect* effect, bool enabled) const {
    if (HasFace(button)) return;
    if (label) label->SetColor(enabled ? _enabledColor : _disabledColor);
    if (effect) effect->SetGreyscale(!enabled);
}

// The base goes first, and then the label still has the colour of its template for Take to store.
void ActionButtonWithIcon::OnCreate() {
    ActionButton::OnCreate();
    colors.Take(this, labelTB);
}
void ActionButtonWithIcon::EnabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, true);
}
void ActionButtonWithIcon::DisabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, false);
}

// Besides the colour it stores the label's offsets as the template set them. UpdateTextSize
// changes the upper one later, so this is the only record of the layout with an icon. The label
// must exist here, though Take would do without it.
void ActionButtonBigWithResource::OnCreate() {
    ActionButtonBig::OnCreate();
    colors.Take(this, labelTB);
    offsetMin = labelTB->node->offsetLow();
    offsetMax = labelTB->node->offsetHigh();
}
void ActionButtonBigWithResource::EnabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, true);
}
void ActionButtonBigWithResource::DisabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, false);
}
// The pointer turns into a bool: a null sprite means no icon, and the label gets the room.
void ActionButtonBigWithResource::SetIcon(Sprite* sprite) {
    UpdateTextSize(sprite);
    ActionButtonBig::SetIcon(sprite);
}
// The address alone decides about the room, before any picture has arrived, so the label doesn't
// jump when loading ends.
void ActionButtonBigWithResource::SetIconUrl(const std::string& url, bool useCache) {
    UpdateTextSize(!url.empty());
    ActionButtonBig::SetIconUrl(url, useCache);
}
// With an icon the label's upper x offset is the stored one; without, it mirrors the left inset.
// With offsetMin.x = 20 and offsetMax.x = -90 the label ends 90 before the right edge beside an
// icon, and 20 before it when there is none. Working from the stored values and not from the
// current ones lets the icon come and go any number of times.
void ActionButtonBigWithResource::UpdateTextSize(bool hasIcon) {
    if (HasFace(this)) return;  // its row shares the room
    labelTB->node->SetOffsets(labelTB->node->offsetLow(), {hasIcon ? offsetMax.x : -offsetMin.x, offsetMax.y});
}

void ActionButtonGreenWide::SetTime(const std::string& text) { timerView->SetTimerText(text); }
// The timer is told of the state too, so that it changes together with the label. It is not
// optional here.
void ActionButtonGreenWide::EnabledParams() {
    SetText(labelText);
    timerView->EnabledParams();
}
void ActionButtonGreenWide::DisabledParams() {
    SetText(labelText);
    timerView->DisabledParams();
}

// Calls LabelButton::Init directly and so passes over UseButtonSmall::Init, whose empty label
// would be replaced at once.
void SupportButton::Init() {
    LabelButton::Init();
    SetLabel(Translate("ui_btn_support"));
}

// Premium buttons

void PremiumButtonExtraSmall::Init(const std::string& label) {
    // The label is stored but kept out of the price: SetPrice shows it only when _labelVisible is
    // true. The gem's picture comes from the library, so Library has to be ready before Init.
    labelText = label;
    _labelVisible = false;
    SetLabel(label);
    SetIconUrl(Library::Instance().premiumResourceIconUrl(), true);
}
// The base sets _labelVisible to false, so it has to be set to true after that call and not
// before.
void PremiumButtonSmall::Init(const std::string& label) {
    PremiumButtonExtraSmall::Init(label);
    _labelVisible = true;
}
// With the label "Buy" and the price "50" this shows "Buy 50" where _labelVisible is true, and
// "50" alone where it is false. labelText itself stays unchanged, so a second price replaces the
// first and isn't added to it.
void PremiumButtonExtraSmall::SetPrice(const std::string& price) {
    SetText(_labelVisible ? labelText + " " + price : price);
}
void PremiumButtonExtraSmall::SetPrice(int price) { SetPrice(std::to_string(price)); }
// The icon has an effect of its own, which is set here: factor 0 while the button can be pressed,
// 0.75 while it can't. The base call does the rest and is needed even without an icon effect.
void PremiumButtonExtraSmall::SetInteractable(bool value) {
    if (iconEffect) iconEffect->SetEffectFactor(value ? 0 : 0.75f);
    LabelButton::SetInteractable(value);
}
void PremiumButtonBig::SetStateWait() { SetLabel(Translate("ui_button_wait")); }

// Badges

void NotificationBaseButton::Init(const std::string& label) {
    // The badge starts from zero, so a button that is set up again doesn't keep an old count.
    LabelButton::Init(label);
    SetNotificationNumber(0);
}
void NotificationBaseButton::SetNotificationNumber(int num) {
    if (notificationView) notificationView->SetNotificationNumber(num);
}
void NotificationBaseButton::DisplayNotification(bool value) {
    if (notificationView) notificationView->SetVisible(value);
}

// Init(name) goes to the version with a label, which also sets the badge to zero; the icon
// follows.
void FlagButton::Init(const std::string& name, Sprite* icon) {
    Init(name);
    SetIcon(icon);
}
// NotificationBaseButton overrides only the Init that takes a label, so this one sets the badge to
// zero by itself.
void NeighbourBookButton::Init() {
    NotificationBaseButton::Init();
    SetLabel(Translate("ui_btn_neighbours"));
    SetNotificationNumber(0);
}
void NotificationButton::SetNotificationVisible(bool setVisible) {
    setVisible ? notificationCircle->Show() : notificationCircle->Hide();
}

// Tabs

void BaseCategoryButton::Init(const std::string& label) {
    // Starts as a tab that isn't chosen and can be pressed. Unlike NotificationBaseButton, this
    // class uses its badge without a test for null, so the badge must be there.
    LabelButton::Init(label);
    SetStateUp();
    notificationView->Init();
}
void BaseCategoryButton::OnStateUp() {
    LabelButton::OnStateUp();
    SetInteractable(true);
}
// Being chosen takes away the press, so a second tap on the open tab does nothing. OnStateUp gives
// it back; the two have to stay a pair.
void BaseCategoryButton::OnStateDown() {
    LabelButton::OnStateDown();
    SetInteractable(false);
}
void BaseCategoryButton::SetNotificationNumber(int count) { notificationView->SetNotificationNumber(count); }
// An empty text hides the badge and leaves its old text in place.
void BaseCategoryButton::SetNotification(const std::string& text) {
    text.empty() ? notificationView->SetVisible(false) : notificationView->SetNotification(text);
}

// Fills in what a template may leave out: the Button of its own node and the background, for which
// imageButton stands in. The badge is moved only on a button without a face, because a ButtonRow
// puts the badge on the corner itself.
void CategoryButton::OnCreate() {
    BaseButtonSimple::OnCreate();
    if (!button) button = node->Need<Button>();
    if (!background) background = imageButton;
    if (!HasFace(this)) SetNotificationCirclePosition(notificationPosition);
}

// Swaps the model and the signal together. The old model is left first, or its changes would go on
// calling this tab; giving the same model again therefore still ends with one subscription. While
// the tab isn't running, nothing is added here and OnEnable does it later. The model must not be
// null, as its name, icon and count are read at once.
void CategoryButton::Init(CategoryModelBase* value) {
    if (running() && model) model->notificationCountChangeSignal.Remove(this, &CategoryButton::UpdateNotification);
    model = value;
    if (running()) model->notificationCountChangeSignal.Add(this, &CategoryButton::UpdateNotification);
    node->name = model->name();
    SetCategoryIcon();
    SetStateUp();
    UpdateNotification();
}

// The model's texture name is added to a fixed prefix: "food" would ask for the frame
// "ui_ico_ctg_food".
void CategoryButton::SetCategoryIcon() {
    imageLoader->SetImage(UIAssets::GetFrame("ui_ico_ctg_" + model->GetIconTextureName()));
}

// The Button takes the press, and the face, if there is one, shows the state. Both are set here
// and in SetStateDown, so that look and behaviour agree.
void CategoryButton::SetStateUp() {
    button->SetInteractable(true);
    if (auto* face = node->Get<ButtonFace>()) face->SetState(PlateState::Rest);
}
void CategoryButton::SetStateDown() {
    button->SetInteractable(false);
    if (auto* face = node->Get<ButtonFace>()) face->SetState(PlateState::Chosen);
}

// Listens only while enabled, in step with OnDisable. The model is null until Init, and then Init
// itself subscribes if the tab is already running.
void CategoryButton::OnEnable() {
    BaseButtonSimple::OnEnable();
    if (model) model->notificationCountChangeSignal.Add(this, &CategoryButton::UpdateNotification);
}
void CategoryButton::OnDisable() {
    BaseButtonSimple::OnDisable();
    if (model) model->notificationCountChangeSignal.Remove(this, &CategoryButton::UpdateNotification);
}

// Needs a model. It is called by Init and by the model's signal, so both show the same filtered
// count.
void CategoryButton::UpdateNotification() { SetNotificationNumber(model->GetFilteredNotificationCount()); }
void CategoryButton::SetNotificationNumber(int count) { notificationCircle->SetNotificationNumber(count); }
void CategoryButton::ShowNotification() { notificationCircle->Show(); }
void CategoryButton::HideNotification() { notificationCircle->Hide(); }
void CategoryButton::SetNotificationImage(Sprite* sprite) { notificationCircle->SetNotificationImage(sprite); }
// Stores the position and moves the badge at once, on a button with a face as well; only the call
// in OnCreate leaves such a button out.
void CategoryButton::SetNotificationCirclePosition(NotificationPosition position) {
    notificationPosition = position;
    notificationCircle->node->SetAnchoredPosition(NotificationPositions(position));
}
// Puts the effect on each listed part, skipping empty entries. With no list it falls on the icon
// alone. No method of this class sets the factor back, so a tab that is unlocked again needs that
// done from outside.
void CategoryButton::ApplyLockStateFilter() {
    for (auto& effect : effects)
        if (effect) effect->SetEffectFactor(0.85f);
    if (effects.empty()) imageLoader->node->Need<UIEffect>()->SetEffectFactor(0.85f);
}
void CategoryButton::RotateBackground(float zAxisAngle) { background->node->SetRotation(zAxisAngle); }

// Signs

void UpgradeButton::EnabledParams() { onClick().Add(this, &UpgradeButton::TellClick); }
// Takes off exactly the handler that EnabledParams adds, so both must name the same method.
void UpgradeButton::DisabledParams() { onClick().Remove(this, &UpgradeButton::TellClick); }

// The hints name what a press would do: in the disabled state, when the neighbour is no favourite,
// it offers to add, and in the enabled state to remove.
void FavouriteButton::Init() {
    BaseButton::Init();
    SetBackground(UIAssets::GetFrame("ui_icon_bookmark"));
    disabledHintText = Translate("ui_button_add_favorite");
    enabledHintText = Translate("ui_button_remove_favorite");
    inactiveBackground = UIAssets::GetFrame("ui_icon_bookmark_disabled");
}
// Only the background is switched, not the button's own node, so the button is still there to be
// pressed when the bookmark is hidden.
void FavouriteButton::EnabledParams() {
    if (background) background->node->SetActive(true);
}
void FavouriteButton::DisabledParams() {
    if (background) background->node->SetActive(false);
}

void HideButton::Init() {
    BaseButton::Init();
    SetBackground(UIAssets::GetFrame("ui_btn_exit_red"));
}

// Chooses what turns: the background where there is art, or a sign made here where there is a
// face, so that the plate keeps still. The sign takes the colour of the plate's style and is no
// hit target, which leaves the press to the button beneath. The background must exist in both
// cases, since it is read before the face is looked for.
void CircleArrowButton::OnCreate() {
    BaseButton::OnCreate();
    turning = background->node;
    if (!HasFace(this)) return;
    auto* sign = SceneObject::Make("arrow", node)->Add<SignView>();
    sign->sign = Sign::Up;
    sign->SetColor(theme.ButtonStyle(plate).color);
    sign->hitTarget = false;
    sign->node->SetSizeDelta({44, 44});
    sign->node->SetAnchoredPosition({0, 6});
    turning = sign->node;
}

void CircleArrowButton::TurnTo(float degrees) {
    const float part = std::sin(turning->worldRotation() * 0.0087266463f);
    Animate::Rotate(turning, degrees, RotationAnimationDuration * std::abs(part - 180));
}

// Sets sprite and plate together, so that the answer gets its colour with art and with a face
// alike. Red, green and blue are told apart by their subtype; a subtype that matches none of them
// gets the default sprite and the plain plate.
void ChooseOptionButton::Init(const std::string& label, const std::string& subType) {
    SetLabelText(label);
    if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_RED) {
        SetButtonSprite(buttonRed);
        SetPlate(Plate::CloseButton);
    } else if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_GREEN) {
        SetButtonSprite(buttonGreen);
        SetPlate(Plate::MainButton);
    } else if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_BLUE) {
        SetButtonSprite(buttonBlue);
        SetPlate(Plate::QuietButton);
    } else {
        SetButtonSprite(buttonDefault);
        SetPlate(Plate::PlainButton);
    }
}

void RibbonButton::Init(const std::string& label) {
    LabelButton::Init(label);
    ActivateGreenLayer();
}
// Exactly one of the two layers is shown, and the plate follows for a ribbon without layers. Both
// methods set both layers, so they can be called in any order and repeatedly.
void RibbonButton::ActivateGreenLayer() {
    if (goldLayer) goldLayer->SetActive(false);
    if (greenLayer) greenLayer->SetActive(true);
    SetPlate(Plate::MainButton);
}
void RibbonButton::ActivateGoldLayer() {
    if (goldLayer) goldLayer->SetActive(true);
    if (greenLayer) greenLayer->SetActive(false);
    SetPlate(Plate::PlainButton);
}

// With art the two layers take turns and the method ends there. Without _activeState the eye sign
// and the plate tell the state: plain when enabled, quiet when not.
void ToggleInvisibleModeButton::SetState(bool enabled) {
    if (_activeState) _activeState->SetActive(enabled);
    if (_nonActiveState) _nonActiveState->SetActive(!enabled);
    if (_activeState) return;
    SetSymbol("👁️");
    SetPlate(enabled ? Plate::PlainButton : Plate::QuietButton);
}

// Clears the old picture first, so that a reused button doesn't show the former icon while the new
// one loads. Forget means that nobody waits for the loading to end.
void ButtonSimpleWithIcon::DrawIcon(const std::string& iconUrl) {
    _icon->ClearImage();
    _icon->LoadImage(iconUrl).Forget();
}
void VisitButton::LoadImage(const std::string& url) { _icon->LoadImage(url).Forget(); }

// Held buttons

void CounterButton::OnCreate() {
    // The counter is made here, so SetEnable(false) and the pointer methods need OnCreate to have
    // run.
    BaseButtonSimple::OnCreate();
    pressLongCounter = New<PressLongCounter>(this);
    pressLongCounter->counterSignal.Add(this, &CounterButton::OnCounterSignal);
}
// Leaves the signal before the base is torn down, so that the counter can't call a button that is
// gone. The test covers a button destroyed before its counter was made.
void CounterButton::OnDestroy() {
    if (pressLongCounter) pressLongCounter->counterSignal.Remove(this, &CounterButton::OnCounterSignal);
    BaseButtonSimple::OnDestroy();
}
// Switching off in the middle of a hold stops the clicks at once. Switching on doesn't start them:
// that takes a new press.
void CounterButton::SetEnable(bool value) {
    if (!value) pressLongCounter->StopCounter();
    _isCounterEnabled = value;
}
void CounterButton::OnPointerDown(PointerEvent&) {
    if (!_isCounterEnabled) return;
    pressLongCounter->StartCounter();
    if (auto* face = node->Get<ButtonFace>()) face->Press();
}
// Doesn't ask _isCounterEnabled, unlike OnPointerDown. A button switched off while held must still
// release its face, or it would stay pressed.
void CounterButton::OnPointerUp(PointerEvent&) {
    pressLongCounter->StopCounter();
    if (auto* face = node->Get<ButtonFace>()) face->Release();
}

// If the template names no shiny effect, the one of its own node is used, so the two methods below
// needn't test for null.
void SpinnerButton::OnCreate() {
    CounterButton::OnCreate();
    if (!uiShinyExtended) uiShinyExtended = node->Need<UIShinyExtended>();
}
void SpinnerButton::ShowShinyEffect() { uiShinyExtended->Play(true, 0); }
void SpinnerButton::StopShinyEffect() { uiShinyExtended->Stop(true); }

// The mark starts hidden and SetStateCompleted shows it; calling Init again is the way back.
void QuestProgressIndicator::Init() {
    UIContainer::Init();
    activeStateLayer->node->SetActive(false);
}
void QuestProgressIndicator::SetStateCompleted() { activeStateLayer->node->SetActive(true); }

/*
 * Declares the kinds of buttons, built on the label, sign and plain bases, and what sets each
 * apart. A constructor picks the plate and sign for a button without art; a subclass's constructor
 * runs later and may replace them. Content comes through Init, one-time setup through OnCreate and
 * looks through EnabledParams and DisabledParams, so a new kind overrides only the step it changes
 * and calls its base from Init and OnCreate. Classes with nothing but VIEW differ from their base
 * by type alone. Public members such as timerView and imageLoader are parts, named in the PARTS
 * lists of the source file.
 */
#pragma once
#include "engine/scene/Controls.h"
#include "ui/buttons/Buttons.h"
#include "ui/lists/CategoryModel.h"

class CostModel;
class PressLongCounter;
class UIShinyExtended;

// Buttons that do something: green.
class ActionButton : public LabelButton {
public:
    // The plate is set in the constructor, so it is known before OnCreate runs.
    ActionButton() { plate = Plate::MainButton; }
    void SetLabel(const std::string& value) override;
    int id = 0;

protected:
    // Both states write the stored label, so a text shown by SetText alone is lost at the next
    // change of state. Use SetLabel for one that should last.
    void EnabledParams() override { SetText(labelText); }
    void DisabledParams() override { SetText(labelText); }

private:
    VIEW(ActionButton)
};
class ActionButtonSmall : public ActionButton {
    VIEW(ActionButtonSmall)
};
class ActionButtonMiddle : public ActionButton {
    VIEW(ActionButtonMiddle)
};
class ActionButtonLarge : public ActionButton {
    VIEW(ActionButtonLarge)
};
class ActionButtonExtraSmall : public ActionButton {
    VIEW(ActionButtonExtraSmall)
};
class YellowActionButton : public ActionButton {
public:
    // Runs after ActionButton's constructor, so PlainButton replaces the MainButton set there.
    YellowActionButton() { plate = Plate::PlainButton; }
    VIEW(YellowActionButton)
};
class ActionButtonBig : public ActionButton {
    VIEW(ActionButtonBig)
};

// What makes buttons with art grey; the theme's own plates have a look for it.
class ButtonColors {
public:
    // Call Take once from OnCreate, then Show at each change of state. Show does nothing for a
    // button with a face.
    void Take(const BaseButton* button, TextField* label);
    void Show(const BaseButton* button, TextField* label, UIEffect* effect, bool enabled) const;
    Color _enabledColor, _disabledColor;
};

class ActionButtonWithIcon : public ActionButton {
public:
    void OnCreate() override;
    Ref<UIEffect> imageUiEffect;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
    // A member and not a base class, so that ActionButtonBigWithResource, which has another
    // parent, can use the same colours.
    ButtonColors colors;
    VIEW(ActionButtonWithIcon)
};
class AcceptOfferButton : public ActionButtonWithIcon {
    VIEW(AcceptOfferButton)
};

// Its label takes the icon's room when there is none.
class ActionButtonBigWithResource : public ActionButtonBig {
public:
    void SetIcon(Sprite* sprite) override;
    // The default for useCache belongs to the type through which the call is made, as with any
    // virtual function in C++, so keep it equal to the base's.
    void SetIconUrl(const std::string& url, bool useCache = true) override;
    void OnCreate() override;
    Ref<UIEffect> imageUiEffect;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
    // Call it before the icon is set, with whether there will be one. It relies on the offsets
    // stored by OnCreate.
    void UpdateTextSize(bool hasIcon);
    ButtonColors colors;
    // The label's offsets as the template gave them, with room for an icon. Nothing after OnCreate
    // writes them.
    Vec2 offsetMin, offsetMax;
    VIEW(ActionButtonBigWithResource)
};

class ActionButtonGreenWide : public ActionButton {
public:
    void SetTime(const std::string& text);
    // Used without a test for null by SetTime and by both states.
    Ref<SimpleTimerView> timerView;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
    VIEW(ActionButtonGreenWide)
};
class ActionGreenLongButton : public ActionButtonGreenWide {
    VIEW(ActionGreenLongButton)
};

class UseButton : public LabelButton {
    VIEW(UseButton)
};
class UseButtonBig : public UseButton {
    VIEW(UseButtonBig)
};
class UseButtonSmall : public LabelButton {
public:
    using LabelButton::Init;
    // This Init empties the label, so a text has to be set after it. The using line above keeps
    // the base's other Init versions callable, which this override would otherwise hide.
    void Init() override {
        LabelButton::Init();
        SetLabel("");
    }
    VIEW(UseButtonSmall)
};
class UseButtonExtraSmall : public LabelButton {
public:
    using LabelButton::Init;
    void Init() override {
        LabelButton::Init();
        SetLabel("");
    }
    VIEW(UseButtonExtraSmall)
};
class SupportButton : public UseButtonSmall {
public:
    using UseButtonSmall::Init;
    void Init() override;
    VIEW(SupportButton)
};
class EpisodeButton : public LabelButton {
    VIEW(EpisodeButton)
};
class SocialConnectButton : public LabelButton {
    VIEW(SocialConnectButton)
};
class RemoveCharacterButton : public LabelButton {
    VIEW(RemoveCharacterButton)
};
class ReviewButton : public LabelButton {
    VIEW(ReviewButton)
};
class ListField : public LabelButton {
    VIEW(ListField)
};

// Prices in premium currency: plum, with its gem.
class PremiumButtonExtraSmall : public LabelButton {
public:
    PremiumButtonExtraSmall() { plate = Plate::PremiumButton; }
    using LabelButton::Init;
    // Also loads the gem's picture and hides the label beside the price. PremiumButtonSmall and
    // the kinds built on it show the label again.
    void Init(const std::string& label) override;
    void SetPrice(const std::string& price);
    // Turns the number into text without grouping, so 1500 is shown as "1500". For another format
    // pass the text yourself.
    void SetPrice(int price);
    void SetInteractable(bool value) override;
    Ref<UIEffect> iconEffect;
    VIEW(PremiumButtonExtraSmall)
};
class PremiumButtonSmall : public PremiumButtonExtraSmall {
public:
    using PremiumButtonExtraSmall::Init;
    void Init(const std::string& label) override;
    VIEW(PremiumButtonSmall)
};
class PremiumButtonBig : public PremiumButtonSmall {
public:
    void SetStateWait() override;

protected:
    // These two bring back labelText at a change of state; the smaller premium buttons don't
    // override them.
    void EnabledParams() override { SetText(labelText); }
    void DisabledParams() override { SetText(labelText); }

private:
    VIEW(PremiumButtonBig)
};
class PremiumButtonLarge : public PremiumButtonBig {
    VIEW(PremiumButtonLarge)
};
class PremiumButtonExtraLarge : public PremiumButtonBig {
    VIEW(PremiumButtonExtraLarge)
};
class PremiumButtonWide : public PremiumButtonBig {
public:
    // Does nothing on a button without a timer text.
    void UpdateTime(const std::string& value) {
        if (timerTF) timerTF->SetText(value);
    }
    Ref<TextField> timerTF;
    VIEW(PremiumButtonWide)
};

// With a badge.
class NotificationBaseButton : public LabelButton {
public:
    using LabelButton::Init;
    void Init(const std::string& label) override;
    void SetNotificationNumber(int num);
    // Shows or hides the badge and leaves its number as it is.
    void DisplayNotification(bool value);
    Ref<NotificationCircle> notificationView;
    VIEW(NotificationBaseButton)
};
class HudBaseButton : public NotificationBaseButton {
    VIEW(HudBaseButton)
};
class HudLargeButton : public HudBaseButton {
    VIEW(HudLargeButton)
};
class FlagButton : public NotificationBaseButton {
public:
    using NotificationBaseButton::Init;
    // A further overload and not an override: calls through a base class reach only the versions
    // with one text or none.
    void Init(const std::string& name, Sprite* icon);
    VIEW(FlagButton)
};
class NeighbourBookButton : public NotificationBaseButton {
public:
    using NotificationBaseButton::Init;
    void Init() override;
    VIEW(NeighbourBookButton)
};
class NotificationButton : public BaseButtonSimple {
public:
    void SetNotificationVisible(bool setVisible);
    Ref<NotificationCircle> notificationCircle;
    VIEW(NotificationButton)
};

// Tabs. The chosen one can't be pressed.
class BaseCategoryButton : public LabelButton {
public:
    using LabelButton::Init;
    // Sets the tab to the state up, so choose a tab after Init and not before.
    void Init(const std::string& label) override;
    void SetNotificationNumber(int count);
    void SetNotification(const std::string& text);
    Ref<NotificationCircle> notificationView;

protected:
    // Both hooks also switch whether the tab can be pressed. An override should call these
    // versions, or the chosen tab could be pressed again.
    void OnStateUp() override;
    void OnStateDown() override;

private:
    VIEW(BaseCategoryButton)
};

// A new position needs a name in the list below and an offset in NotificationPositions, which
// sends everything but TopLeft to the right.
enum class NotificationPosition { TopLeft, TopRight };
ENUM_NAMES(NotificationPosition, "TopLeft, TopRight")

class CategoryButton : public BaseButtonSimple {
public:
    // The offsets mirror each other: TopLeft gives {-56, 43.5} and TopRight {56, 43.5}, so only
    // the side changes and the height stays.
    static Vec2 NotificationPositions(NotificationPosition position) {
        return {position == NotificationPosition::TopLeft ? -56.f : 56.f, 43.5f};
    }
    CategoryButton() { plate = Plate::Tab; }

    // Needs a model that isn't null. It may be called again with another one: the tab then leaves
    // the old model's signal.
    void Init(CategoryModelBase* model);
    // Does nothing: a tab gets its name, icon and count from the model, so a call with two texts
    // leaves it unfilled.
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
    // The part that RotateBackground turns; imageButton when the template names none.
    Ref<Graphic> background;
    Ref<NotificationCircle> notificationCircle;
    NotificationPosition notificationPosition = NotificationPosition::TopRight;
    // What ApplyLockStateFilter dims. Entries may be empty, and an empty list stands for the icon
    // alone.
    std::vector<Ref<UIEffect>> effects;
    // Null until Init. OnEnable and OnDisable test for that, while SetCategoryIcon and
    // UpdateNotification don't.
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

// Signs
class AddButton : public BaseButton {
public:
    AddButton() {
        symbol = "Plus";
        plate = Plate::MainButton;
    }
    VIEW(AddButton)
};
class BlacklistButton : public BaseButton {
public:
    BlacklistButton() {
        symbol = "🚫";
        plate = Plate::QuietButton;
    }
    VIEW(BlacklistButton)
};
class ButtonArrow : public BaseButton {
public:
    ButtonArrow() { symbol = "Right"; }
    VIEW(ButtonArrow)
};
class FollowButton : public BaseButton {
public:
    FollowButton() {
        symbol = "💚";
        plate = Plate::QuietButton;
    }
    VIEW(FollowButton)
};
class GroupLeaveButton : public BaseButton {
public:
    GroupLeaveButton() {
        symbol = "🚪";
        plate = Plate::QuietButton;
    }
    VIEW(GroupLeaveButton)
};
class MiniChatControlButton : public BaseButton {
public:
    MiniChatControlButton() {
        symbol = "💬";
        plate = Plate::QuietButton;
    }
    VIEW(MiniChatControlButton)
};
class TinyBlueButton : public BaseButton {
public:
    TinyBlueButton() { plate = Plate::QuietButton; }
    VIEW(TinyBlueButton)
};
class TinyYellowButton : public BaseButton {
    VIEW(TinyYellowButton)
};

// Tells its click only while it is enabled.
class UpgradeButton : public BaseButton {
public:
    UpgradeButton() { symbol = "Up"; }
    // Listen to this one and not to onClick, which this class uses for itself and which isn't tied
    // to the enabled state.
    Signal<> mouseClickSignal;

protected:
    void EnabledParams() override;
    void DisabledParams() override;
    // Left empty on purpose of the override: the base's own step on disabling is not run, and only
    // DisabledParams acts.
    void DisabledBaseParams() override {}

private:
    void TellClick() { mouseClickSignal.Invoke(); }
    VIEW(UpgradeButton)
};

// Seen while a neighbour is a favourite; it can be pressed either way.
class FavouriteButton : public BaseButton {
public:
    FavouriteButton() {
        symbol = "⭐";
        plate = Plate::QuietButton;
    }
    using BaseButton::Init;
    void Init() override;
    std::string disabledHintText, enabledHintText;
    Ref<Sprite> inactiveBackground;

protected:
    void EnabledParams() override;
    void DisabledParams() override;
    // Enabled and disabled here mean favourite or not, and not whether a press is possible. So
    // both base steps are replaced by a mere refresh, and the button can be pressed in either
    // state.
    void EnabledBaseParams() override { RefreshUI(); }
    void DisabledBaseParams() override { RefreshUI(); }

private:
    VIEW(FavouriteButton)
};

class HideButton : public BaseButton {
public:
    HideButton() {
        symbol = "Cross";
        plate = Plate::CloseButton;
    }
    using BaseButton::Init;
    void Init() override;
    VIEW(HideButton)
};

class CircleArrowButton : public BaseButton {
public:
    static constexpr float RotationAnimationDuration = 0.002f;  // for a degree
    // Down is 180 degrees and up is 0, because the sign made in OnCreate points up when it isn't
    // turned.
    void ArrowDown() { TurnTo(180); }
    void ArrowUp() { TurnTo(0); }
    void OnCreate() override;

private:
    void TurnTo(float degrees);
    Ref<SceneObject> turning;  // the background; without art only the sign on its plate
    VIEW(CircleArrowButton)
};

// An answer in a story's dialog.
class ChooseOptionButton : public ButtonSimpleWithLabel {
public:
    // The subtype is compared with the names in DialogLayerData and chooses both sprite and plate.
    // Rewards aren't touched; they come by SetRewards.
    void Init(const std::string& label, const std::string& subType);
    void SetRewards(const std::vector<Ref<CostModel>>& value) { rewards = value; }
    std::vector<Ref<CostModel>> rewards;  // what the answer brings
    Ref<Sprite> buttonRed, buttonBlue, buttonGreen, buttonDefault;
    VIEW(ChooseOptionButton)
};

// Opens the purchase of its resource.
class ResourceBuyButton : public BaseButtonSimple {
public:
    ResourceBuyButton() {
        symbol = "Plus";
        plate = Plate::MainButton;
    }
    std::string categoryName;
    VIEW(ResourceBuyButton)
};

class RibbonButton : public LabelButton {
public:
    using LabelButton::Init;
    void Init(const std::string& label) override;
    // Init calls this one, so a golden ribbon has to ask for ActivateGoldLayer after Init.
    void ActivateGreenLayer();
    void ActivateGoldLayer();
    Ref<SceneObject> goldLayer, greenLayer;
    VIEW(RibbonButton)
};

class ToggleInvisibleModeButton : public BaseButtonSimple {
public:
    // With layers the parts do the work; a button without _activeState changes sign and plate
    // instead.
    void SetState(bool enabled);
    Ref<SceneObject> _activeState, _nonActiveState;
    VIEW(ToggleInvisibleModeButton)
};

// A mirrored arrow keeps its size.
class ArrowButton : public BaseButtonSimple {
public:
    ArrowButton() { symbol = "Right"; }
    // The sign of the first scale decides: an arrow mirrored to x = -1 gives -1 and so keeps
    // pointing the other way when it is scaled. A zero counts as mirrored too.
    int GetScaleXDirection() const override { return initialScale.x > 0 ? 1 : -1; }
    VIEW(ArrowButton)
};

class ButtonSimpleWithIcon : public ButtonSimpleWithLabel {
public:
    void DrawIcon(const std::string& iconUrl);
    Ref<ImageLoader> _icon;
    VIEW(ButtonSimpleWithIcon)
};
class VisitButton : public ButtonSimpleWithLabel {
public:
    void LoadImage(const std::string& url);
    Ref<ImageLoader> _icon;
    VIEW(VisitButton)
};

// Clicks while it is held, faster and faster; a tap alone is no click.
class CounterButton : public BaseButtonSimple {
public:
    // False ends a hold that is going on; true only allows the next press to begin one.
    void SetEnable(bool value);
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    // Each signal of the counter becomes one click, so listeners needn't know whether the button
    // was tapped or held.
    void OnCounterSignal() { OnButtonClickSignal.Invoke(); }
    Ref<PressLongCounter> pressLongCounter;
    bool _isCounterEnabled = true;
    VIEW(CounterButton)
};
class SpinnerButton : public CounterButton {
public:
    // Takes the call and changes nothing.
    void SetFilter(bool) {}
    void ShowShinyEffect();
    void StopShinyEffect();
    void OnCreate() override;
    Ref<Sprite> enabledSprite, disabledSprite;
    Ref<UIShinyExtended> uiShinyExtended;
    VIEW(SpinnerButton)
};

// Tells the press and the release, too.
class ButtonExt : public Button {
public:
    // The base handles the event first, so listeners of onDown find the button already in its
    // pressed state. onUp follows the same order.
    void OnPointerDown(PointerEvent& event) override {
        Button::OnPointerDown(event);
        onDown.Invoke();
    }
    void OnPointerUp(PointerEvent& event) override {
        Button::OnPointerUp(event);
        onUp.Invoke();
    }
    Signal<> onDown, onUp;
    VIEW(ButtonExt)
};

class QuestProgressIndicator : public UIContainer {
public:
    void Init() override;
    // Needs Init before it, as Init hides the layer again.
    void SetStateCompleted();
    Ref<UIBitmap> activeStateLayer;
    VIEW(QuestProgressIndicator)
};

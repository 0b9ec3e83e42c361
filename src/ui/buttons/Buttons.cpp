/*
 * Runs two families of buttons. BaseButton leans on the engine's Button: it listens for its look
 * changes, redraws the plate to match and hangs the click sound on its onClick. BaseButtonSimple
 * takes the press itself: OnPointerDown starts the shrinking and, if asked for, a repeating click,
 * while OnPointerUp decides whether the release was a tap and raises the signals. In OnCreate both
 * draw a face from plate and symbol when their node has no graphic, so these two are set either
 * before that or through their setters. The labelled and priced kinds add little more than their
 * texts.
 */
#include "ui/buttons/Buttons.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/hints/Hints.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

// The two names after OPTIONAL are the ones OnCreate fills in when they are missing.
PARTS(BaseButton, InteractiveUIComponent, iconLoaderNew, plate, symbol, _iconOffsetX, _iconOffsetY, OPTIONAL,
      background, button)
PARTS(LabelButton, BaseButton, labelTB)
PARTS(CancelSearchButton, BaseButton)
PARTS(BaseButtonSimple, UIElementSimple, plate, symbol, activeSelf, _isScrollable, needAnimation, onHoldClickInterval,
      OnPointerDownScale, OnPointerDownTime, OnPointerUpScale, OnPointerUpTime, ToDefaultTime, OPTIONAL, imageButton,
      rectTransformButton, rectTransformContent, uiEffects)
PARTS(ButtonSimpleWithLabel, BaseButtonSimple, textFieldLabel)
PARTS(ButtonSimpleFaded, ButtonSimpleWithLabel)
PARTS(ButtonSimplePremium, ButtonSimpleWithLabel, labelRepeatableText)
PARTS(ButtonSimpleWithResourcesIcon, ButtonSimpleWithLabel, icon)
PARTS(ButtonSimpleWithHint, BaseButtonSimple)
PARTS(ButtonWithOldPrice, BaseButtonSimple, oldPrice, newPrice)

// With other words or another price it is another button.
static void Say(TextField* label, const std::string& text, SceneObject* button) {
    // The comparison has to come before SetText, which makes both texts equal. Going from "10" to
    // "20" marks the button, setting "20" again does not.
    if (label->text() != text) button->MarkAppeared();
    label->SetText(text);
}

// A graphic already on the node wins over a drawn face. The last call brings the look in line with
// the starting state, since onLookChange tells only of later changes.
void BaseButton::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!button) button = node->Need<Button>();
    if (!background) background = node->Get<Graphic>() ? node->Get<Graphic>() : AddFace(node, plate, symbol, true);
    button->onLookChange.Add(this, &BaseButton::OnLookChange);
    OnLookChange();
}

// Does nothing for a button with its own art. A pressed face is left on its old plate; the plate
// is drawn again once the press is over, so it then shows whether the button can be used.
void BaseButton::OnLookChange() {
    auto* face = node->Get<ButtonFace>();
    if (!face) return;
    if (button->pressed()) return face->Press();
    face->Release();
    DrawFace(node, plate, interactable());
}

void BaseButton::SetPlate(Plate value) {
    plate = value;
    DrawFace(node, plate, interactable());
}

// Without a face the symbol is just kept, and OnCreate hands it to AddFace later.
void BaseButton::SetSymbol(const std::string& value) {
    symbol = value;
    if (auto* face = node->Get<ButtonFace>()) face->symbol = value;
}

// PlaySound is virtual, so a derived button can change its sound without touching the
// subscription.
void BaseButton::AfterAddedToStage() {
    if (button) Hear(button->onClick, &BaseButton::PlaySound);
}
// Drops every listener of the click, also those that others added through onClick().
void BaseButton::OnDestroy() {
    if (button.get()) button.get()->onClick.RemoveAll();
    InteractiveUIComponent::OnDestroy();
}

// Without a button this answers true, and SetInteractable has no effect.
bool BaseButton::interactable() const { return button ? button->interactable() : true; }
void BaseButton::SetInteractable(bool value) {
    if (button) button->SetInteractable(value);
}
// also before it was first shown
Signal<>& BaseButton::onClick() const {
    return (button ? static_cast<Button*>(button) : node->Need<Button>())->onClick;
}

// The derived class's hook runs first and the base one, which sets interactable, runs last.
// SetStateDisabled keeps the same order.
void BaseButton::SetStateEnabled() {
    EnabledParams();
    EnabledBaseParams();
}
void BaseButton::SetStateDisabled() {
    DisabledParams();
    DisabledBaseParams();
}

// A null texture falls back to CreateBackground, and if that gives null too, to the placeholder
// texture with an error in the log. Only a Picture can take the sprite; any other graphic stays as
// it is.
void BaseButton::SetBackground(Sprite* texture) {
    Ref<Sprite> sprite = texture ? texture : CreateBackground();
    if (!sprite) {
        Logger::LogError("BaseButton. Background texture must be not null");
        sprite = UIAssets::GetUnknownBitmapTexture();
    }
    if (auto* picture = As<Picture>(background); picture && sprite) picture->SetSprite(sprite);
}

// Replaces the whole colour, so a tint is lost: 0.5 gives white at half opacity.
void BaseButton::SetBackgroundAlpha(float value) {
    if (background) background->SetColor({1, 1, 1, value});
}
void BaseButton::SetAlpha(float value) {
    SetBackgroundAlpha(value);
    if (iconLoaderNew) iconLoaderNew->SetAlpha(value);
}
void BaseButton::PlaySound() { SoundManager::PlayClickSound(); }

void BaseButton::SetStateUp() {
    OnStateUp();
    RefreshUI();
}
void BaseButton::SetStateDown() {
    OnStateDown();
    RefreshUI();
}
// Flips the state: while _isActive is true it goes up, which clears the flag, otherwise down,
// which sets it.
void BaseButton::ChangeState() {
    _isActive ? OnStateUp() : OnStateDown();
    RefreshUI();
}

// A null sprite clears the icon and hides its loader.
void BaseButton::SetIcon(Sprite* sprite) {
    if (!iconLoaderNew) return;
    iconLoaderNew->ClearImage();
    iconLoaderNew->SetImage(sprite);
    iconLoaderNew->SetVisible(sprite);
    RefreshUI();
}

// The cache flag is ignored here. The handler is added before the load starts, so that even a load
// which ends at once reaches OnIconLoadComplete. The call does not wait for the picture.
void BaseButton::SetIconUrl(const std::string& url, bool) {
    if (!iconLoaderNew) return;
    iconLoaderNew->onLoadComplete.Add(this, &BaseButton::OnIconLoadHandler);
    iconLoaderNew->ClearImage();
    iconLoaderNew->SetVisible(true);
    iconLoaderNew->LoadImage(url).Forget();
}

bool BaseButton::hasIcon() const { return iconLoaderNew && iconLoaderNew->hasIcon(); }

// LabelButton

void LabelButton::Init(const std::string& label) {
    Init();
    SetLabelFilter();
    SetLabel(label);
}

// labelText keeps the value even when there is no text field, whereas label() reads the field and
// then answers with an empty string.
void LabelButton::SetLabel(const std::string& value) {
    labelText = value;
    SetText(value);
}
void LabelButton::SetText(const std::string& value) {
    if (labelTB) Say(labelTB, value, node);
}
std::string LabelButton::label() const { return labelTB ? labelTB->text() : ""; }

// Overwrites labelText as well, so the caller has to set both the label and the interactable state
// again when the wait is over.
void LabelButton::SetStateWait() {
    SetInteractable(false);
    SetLabel(Translate("ui_button_wait"));
}
// Goes straight to the engine's button, past any override of SetInteractable.
void LabelButton::SetStateDisabledActiveCursor(bool value) {
    if (button) button->SetInteractable(value);
}

// Switches off only the two drawn parts. The node itself stays active, and SetVisible() without an
// argument undoes this.
void LabelButton::SetInvisible() {
    if (background) background->SetEnabled(false);
    if (labelTB) labelTB->SetVisible(false);
}
void LabelButton::SetVisible() {
    if (background) background->SetEnabled(true);
    if (labelTB) labelTB->SetVisible(true);
}

// BaseButtonSimple

const std::map<ButtonSize, Vec2>& BaseButtonSimple::ButtonSizes() {
    using enum ButtonSize;
    // Built on the first call and never destroyed, so the reference stays valid even while other
    // statics are being torn down.
    static const auto& sizes = *new std::map<ButtonSize, Vec2>{
        {size1, {86, 86}},   {size2, {206, 86}},  {size3, {246, 86}},  {size4, {380, 86}},   {size5, {522, 86}},
        {size6, {162, 86}},  {size7, {130, 130}}, {size8, {180, 130}}, {size9, {338, 86}},   {size10, {162, 66}},
        {size11, {196, 66}}, {size12, {66, 66}},  {size13, {360, 86}}, {size14, {390, 130}}, {size15, {174, 194}},
        {size16, {170, 54}}, {size17, {216, 66}}, {size18, {60, 54}},  {size21, {300, 86}},  {size22, {580, 194}},
        {size23, {234, 54}},
    };
    return sizes;
}

// The order matters in two places: initialScale must be read before GetScaleXDirection, which
// looks at its sign, and imageButton must be there before SetInteractable draws the face.
// SetInteractable runs only for a button that starts inactive, to switch its effects on and draw
// it so.
void BaseButtonSimple::OnCreate() {
    UIElementSimple::OnCreate();
    if (!imageButton) imageButton = node->Get<Graphic>() ? node->Get<Graphic>() : AddFace(node, plate, symbol, false);
    if (!rectTransformButton) rectTransformButton = node;
    // These three pass the button's own signals on to those that IBaseButton hands out. Without
    // them, listeners that know only the interface would hear nothing.
    OnButtonClickSignal.Add(this, &BaseButtonSimple::RaiseClick);
    OnPressedDownSignal.Add(this, &BaseButtonSimple::RaisePressedDown);
    OnReleasedSignal.Add(this, &BaseButtonSimple::RaiseReleased);
    initialScale = node->scale();
    _scaleXDirection = GetScaleXDirection();
    if (!activeSelf) SetInteractable(false);
}

// A button that was hidden in the middle of its animation comes back at its own size.
void BaseButtonSimple::OnEnable() {
    if (needAnimation) node->SetScale(initialScale);
}
void BaseButtonSimple::OnDisable() {
    Tween::KillAll(node, true);
    if (auto* face = node->Get<ButtonFace>()) face->Release();
}

// Doesn't block presses: an inactive button still gives way, and ClickHandler sends its tap to
// onNonActiveButtonClick. activeSelf changes before the signal, so listeners already read the new
// value. The signal comes even when the value is the same as before.
void BaseButtonSimple::SetInteractable(bool value) {
    activeSelf = value;
    onActiveChange.Invoke(value);
    for (auto& effect : uiEffects)
        if (effect) effect->SetEnabled(!value);
    DrawFace(node, plate, value);
}

void BaseButtonSimple::SetPlate(Plate value) {
    plate = value;
    DrawFace(node, plate, activeSelf);
}

void BaseButtonSimple::SetSymbol(const std::string& value) {
    symbol = value;
    if (auto* face = node->Get<ButtonFace>()) face->symbol = value;
}

// A size without an entry in the table, such as sizeFree, leaves the button as it is.
void BaseButtonSimple::ChangeButtonSize(ButtonSize buttonSize) {
    auto found = ButtonSizes().find(buttonSize);
    if (found != ButtonSizes().end()) rectTransformButton->SetSizeDelta(found->second);
}

void BaseButtonSimple::SetButtonSprite(Sprite* sprite) {
    if (auto* picture = As<Picture>(imageButton)) picture->SetSprite(sprite);
}
void BaseButtonSimple::SetButtonColor(const Color& color) {
    if (imageButton) imageButton->SetColor(color);
}
void BaseButtonSimple::SetButtonAlpha(float alpha) {
    if (imageButton) imageButton->SetAlpha(alpha);
}

bool BaseButtonSimple::IsButtonMoved(const PointerEvent& event) const {
    // The limit grows with the parent's scale: 5 without a parent, 10 at scale 2, and never less
    // than 0.5, since the scale counts as at least 0.1. A delta of exactly the limit is not yet a
    // move.
    return event.delta.length() > 5 * std::max(0.1f, node->parent() ? node->parent()->worldMatrix().scale() : 1);
}

// As large as it was when the finger came: it has shrunk under it.
bool BaseButtonSimple::IsButtonHovered(const PointerEvent& event) const {
    // The scale is put back after the test, so the running animation isn't disturbed. A button 100
    // wide is 90 wide at scale 0.9: a finger 48 from its centre would miss it then, but hits it at
    // full size.
    const Vec2 shrunk = node->scale();
    if (needAnimation) node->SetScale(initialScale);
    const bool hovered = !Input::HitAll(event.position, node).empty();  // or a name beside it
    node->SetScale(shrunk);
    return hovered;
}

// On a scrollable button a press that comes with movement is ignored altogether: no animation, no
// repeat and no signal.
void BaseButtonSimple::OnPointerDown(PointerEvent& event) {
    if (_isScrollable && IsButtonMoved(event)) return;
    if (needAnimation) PlayOnPointerDownAnimation();
    if (auto* face = node->Get<ButtonFace>()) face->Press();
    // The coroutine is kept so that OnPointerUp can stop it.
    if (onHoldClickInterval > 0) holdCoroutine = Start(&BaseButtonSimple::ClickCoroutine);
    Input::Select(node);
    OnPressedDownSignal.Invoke();
}

// Stopping the repeat, the animation and the face come before any return, so a release that ends a
// drag still lets the button go. OnReleasedSignal comes only after a release that counts as a tap;
// don't rely on one for each OnPressedDownSignal.
void BaseButtonSimple::OnPointerUp(PointerEvent& event) {
    holdCoroutine.Stop();
    if (needAnimation) PlayOnPointerUpAnimation();
    if (auto* face = node->Get<ButtonFace>()) face->Release();
    const bool scrolled = event.dragged && node->IsBelow(event.dragged);  // the list around it has taken over
    if (scrolled || (_isScrollable && IsButtonMoved(event)) || !IsButtonHovered(event)) return;
    event.tapped = node;
    // A repeating button has already clicked while it was held, so the release adds no further
    // click.
    if (onHoldClickInterval == 0) ClickHandler();
    Input::Select(nullptr);
    OnReleasedSignal.Invoke();
}

// The sound plays for an inactive button too; only the signal differs.
void BaseButtonSimple::ClickHandler() {
    if (!As<IPointerClick>(this)) SoundManager::PlayClickSound();  // those that take clicks play it there
    (activeSelf ? OnButtonClickSignal : onNonActiveButtonClick).Invoke();
}

// Clicks first and waits afterwards: with an interval of 0.5 the clicks come at 0, 0.5 and 1
// second. The loop has no end of its own and runs until holdCoroutine is stopped.
Task<> BaseButtonSimple::ClickCoroutine() {
    for (;;) {
        ClickHandler();
        co_await Seconds(onHoldClickInterval);
    }
}

// The direction goes into x alone, so a mirrored button stays mirrored: with -1 and 0.9 it shrinks
// to (-0.9, 0.9).
void BaseButtonSimple::PlayOnPointerDownAnimation() {
    Tween::KillAll(node, true);
    Animate::Scale(node, Vec2{OnPointerDownScale * static_cast<float>(_scaleXDirection), OnPointerDownScale},
                   OnPointerDownTime);
}

// Overshoots first, then settles: with the default values it grows to 1.1 in 0.2 and returns to
// initialScale in another 0.2, and only then is OnCompleteAnimationSignal raised. The sequence
// gets the node as its target, the same key that KillAll is given at the next press.
void BaseButtonSimple::PlayOnPointerUpAnimation() {
    Tween::KillAll(node, true);
    New<Sequence>()
        ->Append(Animate::Scale(node, Vec2{OnPointerUpScale * static_cast<float>(_scaleXDirection), OnPointerUpScale},
                                OnPointerUpTime))
        ->Append(Animate::Scale(node, initialScale, ToDefaultTime))
        ->Call([this] { OnCompleteAnimationSignal.Invoke(); })
        ->SetTarget(node);
}

// Its kinds

void ButtonSimpleWithLabel::SetLabelText(const std::string& text) { Say(textFieldLabel, text, node); }
void ButtonSimpleWithLabel::SetStateWait() { SetLabelText(Translate("ui_button_wait")); }

// Doesn't call the base version, so a press raises no OnPressedDownSignal and starts no repeat. It
// only animates and lifts the veil.
void ButtonSimpleFaded::OnPointerDown(PointerEvent& event) {
    if (IsButtonMoved(event)) return;
    if (needAnimation) PlayOnPointerDownAnimation();
    SetButtonColor(ColorBase);
}

// An inactive button stops here: unlike its base class it raises no onNonActiveButtonClick.
// Otherwise the veil returns before the base class decides about the tap.
void ButtonSimpleFaded::OnPointerUp(PointerEvent& event) {
    if (!activeSelf || IsButtonMoved(event)) {
        if (needAnimation) PlayOnPointerUpAnimation();
        return;
    }
    SetButtonColor(ColorFaded);
    BaseButtonSimple::OnPointerUp(event);
}

void ButtonSimplePremium::OnCreate() {
    ButtonSimpleWithLabel::OnCreate();
    // An Icon that is already below the node is kept, so no second gem is added.
    if (!node->GetBelow<Icon>()) AddButtonPicture(node, "gem", AssetsBase::ResourceSprites().PremiumResource);
}

// With "Again" as the repeatable text a price of 25 reads "Again 25"; without one it is just "25".
void ButtonSimplePremium::SetPrice(const std::string& price) {
    SetLabelText(labelRepeatableText.empty() ? price : labelRepeatableText + " " + price);
}
void ButtonSimplePremium::SetPrice(int price) { SetPrice(std::to_string(price)); }

// The icon must be set. The call returns before the picture has arrived.
void ButtonSimpleWithResourcesIcon::LoadImage(const std::string& iconURL) { icon->LoadImage(iconURL).Forget(); }

// ClickHandler leaves the sound to classes that take IPointerClick, so an override that wants the
// sound has to play it or call this one.
void ButtonSimpleWithHint::OnMouseClickHandler() { SoundManager::PlayClickSound(); }

// Needs both text fields; neither is checked.
void ButtonWithOldPrice::Setup(const std::string& oldPriceText, const std::string& newPriceText) {
    oldPrice->SetText(oldPriceText);
    newPrice->SetText(newPriceText);
}

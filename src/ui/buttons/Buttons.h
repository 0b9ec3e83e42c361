/*
 * Declares the buttons that the rest of the interface builds on. BaseButton wraps the engine's
 * Button and offers hooks for the enabled, disabled, up and down states, which its public setters
 * call in a fixed order. BaseButtonSimple keeps its own active flag, receives the pointer events
 * directly and reports through signals, twice over: its own, and those of IBaseButton, to which
 * the first are forwarded. The smaller classes derive from one of the two and add labels, prices,
 * icons or hints.
 */
#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"

class Sequence;

// What the engine's own button does, with a plate, an icon and looks for on and off.
class BaseButton : public InteractiveUIComponent {
public:
    virtual bool interactable() const;
    virtual void SetInteractable(bool value);
    // Goes through the hooks, unlike SetInteractable, which changes only the button.
    void SetEnable(bool value) { value ? SetStateEnabled() : SetStateDisabled(); }
    void SetStateEnabled();
    void SetStateDisabled();

    using InteractiveUIComponent::Init;
    // The plain Init() stays visible through the using line above; without it this overload would
    // hide it.
    virtual void Init(Sprite* backgroundTexture) { SetBackground(backgroundTexture); }
    void SetBackground(Sprite* texture);
    void SetBackgroundAlpha(float value);
    void SetAlpha(float value);
    virtual void PlaySound();
    void SetStateUp();
    void SetStateDown();
    void ChangeState();
    bool isActive() const { return _isActive; }
    virtual void SetIcon(Sprite* sprite);
    virtual void SetIconUrl(const std::string& url, bool useCache = true);
    void SetIconNewUrl(const std::string& url, bool useCache = true) { SetIconUrl(url, useCache); }
    bool hasIcon() const;
    float iconOffsetX() const { return _iconOffsetX; }
    float iconOffsetY() const { return _iconOffsetY; }
    void IconOffsetX(float value) { _iconOffsetX = value; }
    void IconOffsetY(float value) { _iconOffsetY = value; }
    // Hands out the engine button's own signal. Listeners added here are removed when this button
    // is destroyed.
    Signal<>& onClick() const;
    void SetPlate(Plate value);
    void SetSymbol(const std::string& value);

    void OnCreate() override;
    void OnDestroy() override;
    void AfterAddedToStage() override;

    Ref<Graphic> background;
    Ref<Button> button;
    // May be null: the icon methods then do nothing, and hasIcon() is false.
    Ref<ImageLoader> iconLoaderNew;
    Plate plate = Plate::PlainButton;  // its look without art
    std::string symbol;                // an emoji, or a sign: "Cross", "Left"

protected:
    // Asked when SetBackground gets a null texture. Returning null here leads to the placeholder
    // and an error in the log.
    virtual Sprite* CreateBackground() { return nullptr; }
    virtual void EnabledBaseParams() { SetInteractable(true); }
    virtual void DisabledBaseParams() { SetInteractable(false); }
    // Hooks for derived looks. They run before the base params, which have the last word on
    // whether the button is interactable.
    virtual void EnabledParams() {}
    virtual void DisabledParams() {}
    // An override has to call this version, or _isActive stays as it was and ChangeState goes the
    // same way again.
    virtual void OnStateUp() { _isActive = false; }
    virtual void OnStateDown() { _isActive = true; }
    virtual void OnIconLoadComplete() {}
    // Empty, since the click is handled through the engine button's onClick.
    void OnMouseClickHandler() override {}

    float _iconOffsetX = 0, _iconOffsetY = 0;
    // True while the button is down, not while it can be used.
    bool _isActive = false;

private:
    void OnLookChange();
    // Gives the loader's signal a fixed method to call, while derived classes override
    // OnIconLoadComplete.
    void OnIconLoadHandler() { OnIconLoadComplete(); }
    VIEW(BaseButton)
};

// Adds a text to BaseButton. SetLabel is the way in: it remembers the text and passes it to
// SetText, which derived classes may override to show it in another form.
class LabelButton : public BaseButton {
public:
    using BaseButton::Init;
    virtual void Init(const std::string& label);
    // Wraps the literal and calls the virtual overload, so overrides such as RibbonButton's are
    // reached. The pointer must not be null.
    void Init(const char* label) { Init(std::string(label)); }
    void InitLabelField() { SetLabelFilter(); }
    virtual void SetLabel(const std::string& value);
    std::string label() const;
    virtual void SetStateWait();
    void SetStateDisabledActiveCursor(bool value);
    void SetInvisible();
    void SetVisible();
    using BaseButton::SetVisible;

    Ref<TextField> labelTB;

protected:
    // Called by Init before the first label is set, and on its own through InitLabelField.
    virtual void SetLabelFilter() {}
    virtual void SetText(const std::string& value);

    bool _labelVisible = false;
    // The last text given to SetLabel. A direct call of SetText doesn't change it.
    std::string labelText;

private:
    VIEW(LabelButton)
};

// Clears a search.
class CancelSearchButton : public BaseButton {
public:
    // Set in the constructor, so it is there when OnCreate draws the face.
    CancelSearchButton() { symbol = "Cross"; }
    VIEW(CancelSearchButton)
};

// Each value equals the number in its name: counting from sizeFree at 0 makes size18 equal 18, and
// size21 is given by hand to jump over the gap. A new entry in the middle would shift those after
// it up to size18. Sizes other than sizeFree have their measures in
// BaseButtonSimple::ButtonSizes().
enum class ButtonSize {
    sizeFree,
    size1,
    size2,
    size3,
    size4,
    size5,
    size6,
    size7,
    size8,
    size9,
    size10,
    size11,
    size12,
    size13,
    size14,
    size15,
    size16,
    size17,
    size18,
    size21 = 21,
    size22,
    size23,
};

// Lets code listen to a button and show or hide it without knowing its class.
class IBaseButton {
public:
    virtual Signal<>& onButtonClickEvent() = 0;
    virtual Signal<>& onPressedDownEvent() = 0;
    virtual Signal<>& onReleasedEvent() = 0;
    virtual bool visible() const = 0;
    virtual void SetVisible(bool value) = 0;
};

// A button that handles the press itself: it gives way under the finger, tells a tap from a drag of its list, and may
// repeat.
class BaseButtonSimple : public UIElementSimple, public IBaseButton, public IPointerDown, public IPointerUp {
public:
    // IBaseButton's pure methods aren't fulfilled by those of UIElementSimple, an unrelated base,
    // so they are forwarded by hand.
    bool visible() const override { return UIElementSimple::visible(); }
    void SetVisible(bool value) override { UIElementSimple::SetVisible(value); }
    bool interactable() const { return activeSelf; }
    bool GetActive() const { return activeSelf; }
    void SetInteractable(bool value);
    void ChangeButtonSize(ButtonSize buttonSize);
    void SetButtonSprite(Sprite* sprite);
    void SetButtonColor(const Color& color);
    void SetButtonAlpha(float alpha);
    void SetPlate(Plate value);
    void SetSymbol(const std::string& value);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    virtual void PlayOnPointerDownAnimation();
    virtual void PlayOnPointerUpAnimation();
    // Tells a mirrored button by the sign of its width: -1 for a scale of (-1, 1), otherwise 1,
    // also for zero. OnCreate stores the result, so an override is asked once.
    virtual int GetScaleXDirection() const { return initialScale.x < 0 ? -1 : 1; }

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Signal<> OnButtonClickSignal;     // a tap while it is active
    Signal<> onNonActiveButtonClick;  // a tap while it is not
    // Raised by a press that was accepted, whether or not the button is active.
    Signal<> OnPressedDownSignal;
    Signal<> OnReleasedSignal;
    Signal<bool> onActiveChange;
    Signal<> OnCompleteAnimationSignal;  // back at its own size
    // What IBaseButton hands out. They follow the signals above, and a tap on an inactive button
    // doesn't reach them.
    Signal<> onButtonClick, onPressedDown, onReleased;

    Signal<>& onButtonClickEvent() override { return onButtonClick; }
    Signal<>& onPressedDownEvent() override { return onPressedDown; }
    Signal<>& onReleasedEvent() override { return onReleased; }

    static const std::map<ButtonSize, Vec2>& ButtonSizes();

    Ref<Graphic> imageButton;              // what is pressed, on its own object
    Ref<SceneObject> rectTransformButton;  // what ChangeButtonSize sizes
    Ref<SceneObject> rectTransformContent;
    std::vector<Ref<UIEffect>> uiEffects;  // on while it can't be used
    Plate plate = Plate::PlainButton;      // its look without art
    std::string symbol;                    // an emoji, or a sign: "Cross", "Left"
    bool _isScrollable = false;            // a press or release that moves is no tap
    bool needAnimation = true;
    float onHoldClickInterval = 0;  // above 0 it repeats its click while it is held
    // Scales are absolute, not factors of initialScale: a button of scale 1 goes to 0.9 under the
    // finger, to 1.1 on release and back to 1.
    float OnPointerDownScale = 0.9f, OnPointerDownTime = 0.3f;
    float OnPointerUpScale = 1.1f, OnPointerUpTime = 0.2f, ToDefaultTime = 0.2f;

protected:
    bool IsButtonMoved(const PointerEvent& event) const;
    bool IsButtonHovered(const PointerEvent& event) const;
    void ClickHandler();
    // Change it through SetInteractable, which also updates the effects, the face and the
    // listeners.
    bool activeSelf = true;
    // Read from the node once, in OnCreate. With needAnimation on, a release and OnEnable bring
    // the node back to it, so a scale set on the node later doesn't last.
    Vec2 initialScale{1, 1};
    int _scaleXDirection = 1;

private:
    Task<> ClickCoroutine();
    void RaiseClick() { onButtonClick.Invoke(); }
    void RaisePressedDown() { onPressedDown.Invoke(); }
    void RaiseReleased() { onReleased.Invoke(); }
    // The repeating click, alive from an accepted press to the release.
    Routine holdCoroutine;
    VIEW(BaseButtonSimple)
};

// A changed text also marks the button as appeared; the same text again doesn't.
class ButtonSimpleWithLabel : public BaseButtonSimple {
public:
    void SetLabelText(const std::string& text);
    void SetStateWait();

    Ref<TextField> textFieldLabel;

    VIEW(ButtonSimpleWithLabel)
};

// Lies under a dark veil until it is pressed.
class ButtonSimpleFaded : public ButtonSimpleWithLabel {
public:
    // Black at half opacity and fully transparent. The veil is imageButton itself, coloured
    // through SetButtonColor.
    static constexpr Color ColorFaded{0, 0, 0, 0.5f}, ColorBase{0, 0, 0, 0};
    void OnFirstFrame() override { SetButtonColor(ColorFaded); }
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    VIEW(ButtonSimpleFaded)
};

// A price in premium currency, behind a text of its own.
class ButtonSimplePremium : public ButtonSimpleWithLabel {
public:
    // The plate is chosen here, before OnCreate draws a face with it.
    ButtonSimplePremium() { plate = Plate::PremiumButton; }
    void SetPrice(const std::string& price);
    void SetPrice(int price);
    void OnCreate() override;

    // Put before the price with a space between them. A change shows only at the next SetPrice.
    std::string labelRepeatableText;

    VIEW(ButtonSimplePremium)
};

class ButtonSimpleWithResourcesIcon : public ButtonSimpleWithLabel {
public:
    void LoadImage(const std::string& iconURL);

    Ref<ImageLoader> icon;

    VIEW(ButtonSimpleWithResourcesIcon)
};

class ButtonSimpleWithHint : public BaseButtonSimple, public HintOwner, public IPointerClick {
public:
    SceneObject* gameObject() const override { return node; }
    void OnPointerClick(PointerEvent& event) override {
        // Other pointer buttons are ignored, so they make no click sound.
        if (event.button == 0) OnMouseClickHandler();
    }

protected:
    virtual void OnMouseClickHandler();

private:
    VIEW(ButtonSimpleWithHint)
};

class ButtonWithOldPrice : public BaseButtonSimple {
public:
    void Setup(const std::string& oldPriceText, const std::string& newPriceText);

    Ref<TextField> oldPrice, newPrice;

    VIEW(ButtonWithOldPrice)
};

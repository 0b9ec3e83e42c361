/*
 * Declares the family of action buttons, which differ mainly in plate, icon and timer.
 * ActionButton holds the shared text handling; the variants with an icon or a timer override the
 * two state hooks, and those with an icon share ButtonColors to do it.
 */
#pragma once
#include "ui/buttons/Buttons.h"

// Buttons that do something: green.
class ActionButton : public LabelButton {
public:
    ActionButton() { plate = Plate::MainButton; }
    void SetLabel(const std::string& value) override;
    int id = 0;

protected:
    // A change of state writes the text again, so an override that does not call this one has to
    // do the same.
    void EnabledParams() override { SetText(labelText); }
    void DisabledParams() override { SetText(labelText); }

private:
    VIEW(ActionButton)
};
// This and the other variants with nothing but VIEW inside behave as their base does; they are
// types of their own and no more.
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
    // The base constructor runs first and sets MainButton, so this value is the one that stays.
    YellowActionButton() { plate = Plate::PlainButton; }
    VIEW(YellowActionButton)
};
class ActionButtonBig : public ActionButton {
    VIEW(ActionButtonBig)
};

// What makes buttons with art grey; the theme's own plates have a look for it.
class ButtonColors {
public:
    void Take(const BaseButton* button, TextField* label);
    void Show(const BaseButton* button, TextField* label, UIEffect* effect, bool enabled) const;
    Color _enabledColor, _disabledColor;
};

// Label colour and icon greyness follow the state, but only on a button with art.
class ActionButtonWithIcon : public ActionButton {
public:
    void OnCreate() override;
    Ref<UIEffect> imageUiEffect;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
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
    void SetIconUrl(const std::string& url, bool useCache = true) override;
    void OnCreate() override;
    Ref<UIEffect> imageUiEffect;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
    void UpdateTextSize(bool hasIcon);
    ButtonColors colors;
    // The label's offsets as found in OnCreate. They stay unchanged afterwards, so the icon can
    // come and go any number of times without the label drifting.
    Vec2 offsetMin, offsetMax;
    VIEW(ActionButtonBigWithResource)
};

// The timer follows the button's state. Both hooks and SetTime use timerView without a test, so it
// has to be there.
class ActionButtonGreenWide : public ActionButton {
public:
    void SetTime(const std::string& text);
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

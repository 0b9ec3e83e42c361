/*
 * Declares buttons that report more than a tap: one that clicks while held, a spinner with a shine
 * on top of it, and an engine Button that also signals press and release.
 */
#pragma once
#include "engine/scene/Controls.h"
#include "ui/buttons/Buttons.h"

class PressLongCounter;
class UIShinyExtended;

// Clicks while it is held, faster and faster; a tap alone is no click.
class CounterButton : public BaseButtonSimple {
public:
    void SetEnable(bool value);
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnCreate() override;

private:
    // Raised whatever activeSelf says; SetEnable is what holds the clicks back.
    void OnCounterSignal() { OnButtonClickSignal.Invoke(); }
    // Made in OnCreate, so SetEnable must not be called earlier.
    Ref<PressLongCounter> pressLongCounter;
    bool _isCounterEnabled = true;
    VIEW(CounterButton)
};
class SpinnerButton : public CounterButton {
public:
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
    void OnPointerDown(PointerEvent& event) override {
        // The engine's button handles the event first, so listeners find it already updated.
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

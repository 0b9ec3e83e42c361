#pragma once
#include "ui/buttons/Buttons.h"

class ButtonArrow : public BaseButton {
public:
    ButtonArrow() { symbol = "Right"; }
    VIEW(ButtonArrow)
};

class CircleArrowButton : public BaseButton {
public:
    static constexpr float RotationAnimationDuration = 0.002f;  // for a degree
    void ArrowDown() { TurnTo(180); }
    void ArrowUp() { TurnTo(0); }
    void OnCreate() override;

private:
    void TurnTo(float degrees);
    Ref<SceneObject> turning;  // the background; without art only the sign on its plate
    VIEW(CircleArrowButton)
};

// A mirrored arrow keeps its size.
class ArrowButton : public BaseButtonSimple {
public:
    ArrowButton() { symbol = "Right"; }
    int GetScaleXDirection() const override { return initialScale.x > 0 ? 1 : -1; }
    VIEW(ArrowButton)
};

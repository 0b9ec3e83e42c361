#pragma once
#include "ui/UIComponent.h"

class Tween;
class UIShinyExtended;

// The button of the top panel that asks for a survey, with a shine and a pulse from time to time.
class SurveyView : public UIComponent {
public:
    static constexpr float IconAnimationDuration = 1.6f, IconScaleAnimationPartDuration = 0.35f,
                           IconRecoveryAnimationDuration = 0.1f, IconMaxScale = 1.15f, IconMinScale = 0.95f;
    void Init() override;
    void Show();
    void Hide();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    Signal<>& OnTakeSurveyClickSignal() const;

    Ref<ButtonSimpleWithLabel> takeSurveyButton;
    Ref<UIShinyExtended> shinyExtended;
    Ref<SceneObject> icon;
    float animationLoopDelay = 10;

private:
    void StartAnimations();
    void StartIconAnimation();
    Ref<Tween> fadeTween, iconAnimationSequence;
    VIEW(SurveyView)
};

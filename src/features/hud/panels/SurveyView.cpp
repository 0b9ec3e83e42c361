/*
 * Fades a survey button in and out and draws the eye to it with a shine and a pulsing icon. Both
 * animations start when the fade-in ends, or when the view comes back on stage with no fade
 * running, and stop when it leaves the stage.
 */
#include "features/hud/panels/SurveyView.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/Effects.h"

PARTS(SurveyView, UIComponent, takeSurveyButton, shinyExtended, icon, animationLoopDelay)
TEMPLATE(SurveyView, "Prefabs/View/SurveyView")

void SurveyView::Init() { takeSurveyButton->SetLabelText(Translate("ui_button_take_survey")); }
Signal<>& SurveyView::OnTakeSurveyClickSignal() const { return takeSurveyButton->OnButtonClickSignal; }

void SurveyView::Show() {
    SetVisible(true);
    // A fade-out in progress must go first, or it would work against this one and hide the view at
    // its end.
    if (fadeTween) fadeTween->Kill();
    fadeTween = Animate::Fade(canvasGroup(), 1, 0.5f)->OnComplete([this] { StartAnimations(); });
}

// Its panel leaves the stage for every window.
void SurveyView::AfterAddedToStage() {
    // While a fade-in runs, its completion starts the animations, so starting them here as well
    // would begin them twice.
    if (!fadeTween || !fadeTween->active()) StartAnimations();
}

void SurveyView::StartAnimations() {
    shinyExtended->Play(true, animationLoopDelay);
    StartIconAnimation();
}

void SurveyView::Hide() {
    if (fadeTween) fadeTween->Kill();
    // The view stays visible until the fade is done; hiding it at once would cut the fade off.
    fadeTween = Animate::Fade(canvasGroup(), 0, 0.5f)->OnComplete([this] { SetVisible(false); });
}

void SurveyView::StartIconAnimation() {
    if (iconAnimationSequence) iconAnimationSequence->Kill();
    auto pulses = New<Sequence>();
    // The icon waits for the length of one shine before it moves.
    pulses->AppendPause(shinyExtended->duration);
    // One turn takes 0.35 + 0.35 + 0.1 = 0.8, so two make the 1.6 of IconAnimationDuration. Change
    // these together.
    for (int i = 0; i < 2; ++i)
        pulses->Append(Animate::Scale(icon, IconMaxScale, IconScaleAnimationPartDuration))
            ->Append(Animate::Scale(icon, IconMinScale, IconScaleAnimationPartDuration))
            ->Append(Animate::Scale(icon, 1, IconRecoveryAnimationDuration));
    // With the default delay of 10 this pause is 8.4, so a round lasts the shine's duration plus
    // 10. A delay under 1.6 would make it negative.
    pulses->AppendPause(animationLoopDelay - IconAnimationDuration)->SetLoops(-1);
    iconAnimationSequence = pulses;
}

void SurveyView::AfterRemovedFromStage() {
    shinyExtended->Stop();
    // The sequence loops without end, so it has to be killed by hand.
    if (iconAnimationSequence) iconAnimationSequence->Kill();
}

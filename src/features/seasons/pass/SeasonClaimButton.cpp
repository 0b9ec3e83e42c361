/*
 * Turns a press into a claim in two steps: the button shrinks, then claimSignal is raised. The
 * press sets tryGetReward and Claim clears it, so one press gives one signal, whether the tween
 * ends or the button is hidden or disabled first.
 */
#include "features/seasons/pass/SeasonClaimButton.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/Effects.h"

PARTS(SeasonClaimButton, ButtonSimpleWithLabel, showSeconds, hideSeconds, shines)

void SeasonClaimButton::Show(const char* labelAlias) {
    // A claim is shrinking away: going on would kill the tween that is to make it.
    if (tryGetReward) return;
    const bool shown = visible();
    SetVisible(true);
    SetLabelText(Translate(labelAlias));
    Tween::KillAll(holder());
    // A button already in view keeps its full size and just changes its label; a hidden one grows
    // from 0.
    holder()->SetScale(shown ? 1 : 0);
    if (shown) return;
    Animate::Scale(holder(), 1, showSeconds)->SetEase(Ease::OutBack)->OnComplete([this] {
        if (shines) node->Need<UIShiny>()->Play();
    });
}

void SeasonClaimButton::Hide() {
    Tween::KillAll(holder());
    SetVisible(false);
    Claim();
}

void SeasonClaimButton::OnCreate() {
    ButtonSimpleWithLabel::OnCreate();
    OnButtonClickSignal.Add(this, &SeasonClaimButton::OnClick);
}

void SeasonClaimButton::OnDisable() {
    ButtonSimpleWithLabel::OnDisable();
    Claim();
}

void SeasonClaimButton::OnClick() {
    if (std::exchange(tryGetReward, true)) return;
    Tween::KillAll(holder());
    Animate::Scale(holder(), 0, hideSeconds)->SetEase(Ease::InBack)->OnComplete([this] { Claim(); });
}

// The flag is cleared before the signal goes out, so a listener that hides the button does not
// claim twice.
void SeasonClaimButton::Claim() {
    if (std::exchange(tryGetReward, false)) claimSignal.Invoke();
}

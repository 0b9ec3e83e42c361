/*
 * Builds the endless pulse and shine of a button and clears up after it. Both starts go through
 * Repeat, which stops the former run first.
 */
#include "ui/buttons/ButtonAttention.h"
#include "foundation/AnimationUtil.h"
#include "ui/images/Effects.h"

Tween* ButtonAttention::Shine(SceneObject* node, float seconds) {
    auto* shine = node->Need<UIShiny>();
    return Tween::Run(seconds, [] {}, [shine](float at) { shine->SetEffectFactor(at); })->SetTarget(shine);
}

void ButtonAttention::PulseAndShine(SceneObject* button, float delay) {
    auto shines = New<Sequence>();
    // Two shines of 0.6 seconds fill 1.2 seconds beside the pulse; the pause of 3 follows.
    shines->Append(Shine(button, 0.6f))->Append(Shine(button, 0.6f));
    auto steps = New<Sequence>();
    steps->Append(AnimationUtil::Pulse(button, 1.15f, 0.3f, 2))->Join(shines)->AppendPause(3)->SetDelay(delay);
    Repeat(button, steps);
}

void ButtonAttention::Repeat(SceneObject* button, Sequence* steps) {
    Stop();
    target = button;
    running = steps->SetLoops(-1);
}

void ButtonAttention::Stop() {
    if (auto tween = std::exchange(running, nullptr)) tween->Kill();
    SceneObject* button = std::exchange(target, nullptr);
    if (!button) return;
    // The run may end in the middle of a pulse, so the scale is set back.
    button->SetScale(1);
    if (auto* shine = button->Get<UIShiny>()) shine->Stop();
}

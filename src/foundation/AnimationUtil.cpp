/*
 * Builds the shared animations out of the engine's tweens and sequences. Those that start from a
 * changed scale end at scale 1, whatever the target had before, while the shake and the sideways
 * jump read the target's current state when called and work from that.
 */
#include "foundation/AnimationUtil.h"

static Tween* ScaleFrom(SceneObject* target, float scale, float seconds) {
    // The jump to the starting scale is immediate; only the way back to 1 is animated.
    target->SetScale(scale);
    return Animate::Scale(target, 1, seconds);
}

Tween* AnimationUtil::AnimationIncrease(SceneObject* target) { return ScaleFrom(target, 1.3f, 0.3f); }
Tween* AnimationUtil::AnimationDecrease(SceneObject* target) { return ScaleFrom(target, 0.7f, 0.3f); }
void AnimationUtil::AnimateClick(SceneObject* target, float scale) { ScaleFrom(target, scale, 0.2f); }

Sequence* AnimationUtil::Pulse(SceneObject* target, float scale, float duration, int count) {
    auto sequence = New<Sequence>();
    // A count of 2 appends four tweens, up, down, up, down, lasting 4 * duration. Zero or less
    // gives an empty sequence.
    while (count-- > 0)
        sequence->Append(Animate::Scale(target, scale, duration))->Append(Animate::Scale(target, 1, duration));
    return sequence.get();
}

Sequence* AnimationUtil::AnimationShake(SceneObject* target) {
    auto sequence = New<Sequence>();
    const float rest = target->rotation();
    // Even steps turn to +3, odd ones to -3. The last step, 23, ends at -3, hence the extra tween
    // back to rest.
    for (int i = 0; i < 24; ++i) sequence->Append(Animate::Rotate(target, rest + (i % 2 ? -3.f : 3.f), 0.18f));
    return sequence->Append(Animate::Rotate(target, rest, 0.1f));
}

Tween* AnimationUtil::Bounce(SceneObject* target, float duration) {
    return Animate::Shake(target, {0, 9}, duration, 4, 1, false);
}

Tween* AnimationUtil::DoLocalJumpX(SceneObject* target, Vec2 end, float jumpPower, int numJumps, float duration,
                                   bool snapping) {
    const auto jumps = static_cast<float>(std::max(numJumps, 1));
    const Vec2 start = target->position();
    return Tween::Run(
               duration, {},
               [=](float share) {
                   // hop runs from 0 to 1 within each jump, and 4 * hop * (1 - hop) peaks at 1
                   // halfway. With two jumps, a share of 0.25 gives hop 0.5 and the full
                   // jumpPower; a share of 1 gives 0, so the target lands on end.
                   const float hop = share * jumps - std::floor(share * jumps);
                   Vec2 at{start.x + jumpPower * 4 * hop * (1 - hop) + (end.x - start.x) * Eased(Ease::OutQuad, share),
                           start.y + (end.y - start.y) * share};
                   if (snapping) at = {std::round(at.x), std::round(at.y)};
                   target->SetPosition(at);
               })
        ->SetTarget(target)
        ->SetEase(Ease::Linear);
}

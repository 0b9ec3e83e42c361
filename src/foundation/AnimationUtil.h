#pragma once
#include "engine/scene/NodeTweens.h"

// Animations that views across the game share.
class AnimationUtil {
public:
    static Tween* AnimationIncrease(SceneObject* target);  // from a little too big
    static Tween* AnimationDecrease(SceneObject* target);  // from a little too small
    static void AnimateClick(SceneObject* target, float scale);
    static Sequence* Pulse(SceneObject* target, float scale, float duration, int count);
    static Sequence* AnimationShake(SceneObject* target);  // rocks for 4.42 s
    static Tween* Bounce(SceneObject* target, float duration);
    // hops sideways
    static Tween* DoLocalJumpX(SceneObject* target, Vec2 end, float jumpPower, int numJumps, float duration,
                               bool snapping = false);
};

/*
 * Swells a chest picture, 0.4 s wide and flat, then 0.7 s back to scale 1; a new swell or leaving
 * the stage kills the one under way.
 */
#include "features/rewards/AnimatedInteractiveImage.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"

PARTS(AnimatedInteractiveImage, DailyTaskInteractiveImage)

void AnimatedInteractiveImage::AnimateChest() {
    if (tween) tween->Kill();
    tween = New<Sequence>();
    tween->Append(Animate::Scale(image->node, Vec2{1.2f, 0.9f}, 0.4f))->Append(Animate::Scale(image->node, 1, 0.7f));
}

void AnimatedInteractiveImage::AfterRemovedFromStage() {
    if (tween) tween->Kill();
    ImageWithRewardHint::AfterRemovedFromStage();
}

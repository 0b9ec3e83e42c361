/*
 * Switches the shine on a reward's picture and keeps one snapshot of its position, scale and
 * rotation, which a restore puts back.
 */
#include "features/quests/book/DailyTaskInteractiveImage.h"
#include "engine/scene/Parts.h"
#include "ui/images/Effects.h"

PARTS(DailyTaskInteractiveImage, ImageWithRewardHint, OPTIONAL, shine)

void DailyTaskInteractiveImage::ShowShineEffect(bool value) {
    if (shine) shine->SetVisible(value);
}

void DailyTaskInteractiveImage::StoreOriginal() {
    original = Pose{image->node->position(), image->node->scale(), image->node->rotation()};
}

void DailyTaskInteractiveImage::RestoreOriginal() {
    // With nothing stored the picture stays as it is.
    if (!original) return;
    image->node->SetPosition(original->position);
    image->node->SetScale(original->scale);
    image->node->SetRotation(original->rotation);
}

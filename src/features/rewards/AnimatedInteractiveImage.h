#pragma once
#include "features/quests/book/DailyTaskInteractiveImage.h"

class Sequence;

// A chest that tells on a tap what is inside, and swells when something goes in or out.
class AnimatedInteractiveImage : public DailyTaskInteractiveImage {
public:
    void AnimateChest();
    void ResetScale() { image->node->SetScale(1); }
    void AfterRemovedFromStage() override;

private:
    Ref<Sequence> tween;
    VIEW(AnimatedInteractiveImage)
};

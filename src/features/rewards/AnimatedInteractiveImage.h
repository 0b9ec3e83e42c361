#pragma once
#include "features/hud/InterfaceHints.h"

class Sequence;

// A chest that tells on a tap what is inside, and swells when something goes in or out.
class AnimatedInteractiveImage : public ImageWithRewardHint {
public:
    void AnimateChest();
    void ResetScale() { image->node->SetScale(1); }
    void AfterRemovedFromStage() override;

private:
    Ref<Sequence> tween;
    VIEW(AnimatedInteractiveImage)
};

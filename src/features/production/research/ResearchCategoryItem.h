#pragma once
#include "ui/lists/BaseRenderableItem.h"

class Sequence;

// What a tab of the research centre's window shows. It goes with an animation, for which the window waits.
class ResearchCategoryItemBase : public BaseRenderableItem {
public:
    virtual void PlayHideAnim() {}
    void Clear() override { EndHideAnim(); }

    bool IsHideAnimPlaying = false;

protected:
    void RunHideAnim(Sequence* animation);
    virtual void AfterHideAnim() {}  // takes its shape again, also when the animation was cut short

private:
    void EndHideAnim();
    Ref<Sequence> hideAnimation;
    VIEW(ResearchCategoryItemBase)
};

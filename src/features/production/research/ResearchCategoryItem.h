#pragma once
#include "ui/lists/BaseRenderableItem.h"

// What a tab of the research centre's window shows. It goes with an animation, for which the window waits.
class ResearchCategoryItemBase : public BaseRenderableItem {
public:
    virtual void PlayHideAnim() {}

    bool IsHideAnimPlaying = false;

private:
    VIEW(ResearchCategoryItemBase)
};

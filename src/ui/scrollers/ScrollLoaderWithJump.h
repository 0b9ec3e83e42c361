#pragma once
#include "ui/lists/PlainLoaders.h"

class CircleArrowButton;

// A list in which one row matters most: while it isn't in the middle, a round button leads to it. A kind of the list
// sets targetItem as it draws its rows.
class ScrollLoaderWithJump : public ScrollableItemLoader {
public:
    virtual BaseRenderableItem* GetTargetItem() const { return targetItem; }
    // the scroll position that shows it in the middle
    virtual float CalculateDestinationPercent(const BaseRenderableItem* item) const;
    float moveIntervalY() const;
    void RemoveItems() override;
    void ClearTargetAnimationTween();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    void OnCreate() override;

    Ref<CircleArrowButton> jumpButton;
    Ref<BaseRenderableItem> targetItem;
    float targetItemScaleValue = 1.037f;

protected:
    void UpdateJumpButton(float);

private:
    void ShowJumpButton();
    void HideJumpButton();
    void UpdateJumpButtonDirection(float destination, float now);
    void OnJumpClick();
    void Jump();
    void OnDragEnd(DraggedDirection) { scroll->HideScrollbar(); }
    Ref<Sequence> targetAnimationTween;
    VIEW(ScrollLoaderWithJump)
};

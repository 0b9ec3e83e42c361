#pragma once
#include "ui/scrollers/Scroller.h"

// A cell of a carousel, whose body shrinks and moves aside with it. Without a body of its own the cell itself shrinks.
class CarouselDrawableItem : public DrawableCell {
public:
    void SetBodyScale(float scale) { (Body ? static_cast<SceneObject*>(Body) : node)->SetScale(scale); }
    void SetBodyAlign(float x) {
        if (Body) Body->SetAnchoredPosition({x, Body->anchoredPosition().y});
    }

    Ref<SceneObject> Body;
    Ref<BaseButtonSimple> blackoutPanelButton;

    VIEW(CarouselDrawableItem)
};

// A recycling list that always rests on a cell: those beside the middle one are smaller, and a short swipe is enough
// for the next.
class CarouselEnhancedScroller : public RenderableEnhancedScroller {
public:
    // so that the first and the last cell can stand in the middle; only the first call counts
    void CalculatePaddings(float cellWidth);
    const std::vector<Ref<EnhancedScrollerCellView>>& GetActiveCells() const { return activeCells(); }
    void ReloadData(float scrollPositionFactor = 0) override;
    void Snap() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnLateFrame() override;
    void OnCreate() override;

    Signal<> ScrollCloseSignal;
    Vec2 initialWindowScale{0.5f, 0.5f};
    float swipeMinDistance = 40;
    float _alignOffsetMultiplier = 120;
    // how far from the middle, in widths of the list, a body has shrunk to nothing
    float _scaleFactor = 1;
    std::function<float(float)> _aligneOffsetCurve = [](float distance) { return -std::abs(distance); };

protected:
    void _AddCellView(int cellIndex, ListPosition listPosition) override;

private:
    static bool IsLeft(float normalizedPosX) { return normalizedPosX < 0; }
    void FitPaddings();
    void ChangeScale();
    int AffectSwipeOnIndex(int index) const;
    float startDragPos = 0;
    std::optional<float> centredCellWidth;
    VIEW(CarouselEnhancedScroller)
};

// On an item's button: a tap brings the whole item into view.
class ItemLoaderScrollPositioner : public Component {
public:
    void OnCreate() override;

private:
    void OnButtonClick();
    VIEW(ItemLoaderScrollPositioner)
};

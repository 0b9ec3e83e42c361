#pragma once
#include "engine/scene/ScrollArea.h"

class Tween;

// Turns a row of pages (the content's children) one at a time.
class ScrollSetterPosition : public Component {
public:
    void NextPage() { ShowPage(GetNextIndex(true), true); }
    void BackPage() { ShowPage(GetNextIndex(false), false); }
    int GetNextIndex(bool isNext) const { return GetCurrentIndex() + (isNext ? 1 : -1); }
    int GetCurrentIndex() const;
    void ScrollReset();
    void OnCreate() override;
    void OnEnable() override;

    Vec2 zeroScrollPosition;
    Ref<ScrollArea> scrollRect;

private:
    float LeftEdge(int child) const;  // from the first one's
    void ShowPage(int page, bool isNext);
    float horizontalNormalizedPosition = 0;
    int index = 0;
    Ref<Tween> tween;
    VIEW(ScrollSetterPosition)
};

// Tells which child stands in the middle once a scroll has ended.
class SwipeScrool : public Component {
public:
    void OnScrool(bool isScrool);  // whether it scrolls now
    void WhichBtnClicked(int numberItem) {
        if (node->childCount()) btnNumber = numberItem;
    }
    void OnCreate() override { isScrollZeroPosition = isReset; }
    void OnEnable() override;
    void OnFrame() override;

    Signal<int> OnCenterCellPosition;
    Ref<ScrollArea> scrollRect;
    bool isReset = false;  // back to the start whenever it is shown
    int btnNumber = 0;

private:
    float position() const;
    bool isScrool = false, isSelectItem = false, isScrollZeroPosition = false;
    float time = 0;
    VIEW(SwipeScrool)
};

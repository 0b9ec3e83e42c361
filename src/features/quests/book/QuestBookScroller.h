#pragma once
#include "ui/scrollers/CarouselScroller.h"

// The quest book's carousel: a tap beside the cards closes it.
class QuestBookEnhancedScroller : public CarouselEnhancedScroller {
public:
    void OnCreate() override;
    Ref<BaseButtonSimple> scrollCloseArea;

private:
    void OnCloseClick() { ScrollCloseSignal.Invoke(); }
    VIEW(QuestBookEnhancedScroller)
};

// Others may watch its cells, too.
class QuestBookScrollerDelegate : public RenderableScrollerDelegate {
public:
    QuestBookEnhancedScroller* book() const;
    void OnCreate() override;

protected:
    void WatchCells() override;

private:
    VIEW(QuestBookScrollerDelegate)
};

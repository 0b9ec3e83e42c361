#pragma once
#include "engine/scene/ScrollArea.h"

class ScrollRectWithSignals : public ScrollArea {
public:
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Signal<> onBeginDragSignal, onEndDragSignal;
    std::function<void(float)> turnPage;  // takes the wheel's notches in place of a free move

protected:
    void OnWheel() override;

private:
    VIEW(ScrollRectWithSignals)
};

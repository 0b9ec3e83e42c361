#pragma once
#include "engine/core/Signal.h"
#include "ui/scrollers/Scroller.h"

class ObjectWishModel;

// The carousel of a location's wishing objects. It always comes to rest on one of them.
class ObjectWishLoader : public RenderableScrollerDelegate {
public:
    int count() const { return static_cast<int>(data().size()); }

    void Init() override;
    void JumpToSelectedObjectWish(ObjectWishModel* object);

    Signal<ObjectWishModel*> ScrollSnappedSignal;
    Signal<> OnBeginDragSignal;  // or an arrow is pressed

    Ref<Arrows> _arrows;

protected:
    void DropEnded() override;  // it stays with the one that is shown

private:
    void OnBeginDrag() { OnBeginDragSignal.Invoke(); }
    void OnEndDrag();
    void ShowPrevious() { TurnBy(-1); }
    void ShowNext() { TurnBy(1); }
    void TurnBy(int step);
    void SnapTo(int index);
    void SetCurrentDataIndex(int index);

    int _currentDataIndex = 0;
    VIEW(ObjectWishLoader)
};

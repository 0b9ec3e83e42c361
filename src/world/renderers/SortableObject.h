#pragma once
#include "world/renderers/IsoObjectView.h"

// A view in the world's order of drawing: what lies flat comes first, then what stands farther back.
class SortableObject {
public:
    explicit SortableObject(IsoObjectView* view) : view(view) {}

    IsoObjectView* wrapped() const { return view; }
    bool isDestroyed() const { return !view; }
    void Destroy() { view = nullptr; }
    void SetSortingOrder(int value) const {
        if (view) view->ChangeSortingOrder(value);
    }

    // Read once before a sort, which asks for them again and again. Both are 0 for what has been destroyed.
    void ReadPlace() {
        _flatten = view ? view->flatten() : 0;
        _depth = view ? view->depth() : 0;
    }
    int Flatten() const { return _flatten; }
    float Depth() const { return _depth; }
    bool operator<(const SortableObject& other) const {
        return _flatten != other._flatten ? _flatten > other._flatten : _depth < other._depth;
    }

private:
    Weak<IsoObjectView> view;
    int _flatten = 0;
    float _depth = 0;
};

#pragma once
#include "ui/lists/BaseRenderableItem.h"

// The geometry of a scrolling list: which items a scroll position shows, where each one stands, which page it is.
// Indices and pages count from 0; an index range ends before its second number.
class ItemLoaderAxisSystem : public Object {
public:
    struct Range {
        float min, max;
    };
    struct Window {
        int start = 0, end = 0;
        bool operator==(const Window&) const = default;
    };

    virtual int currentPage() const = 0;  // under the middle of the view; -1 without items
    virtual int pagesCount() const = 0;
    // After a move (before - now, in normalized positions): whether others must be drawn, and which.
    virtual bool ScrollValueChangedHandler(Vec2 velocity, Window* window) = 0;
    virtual Window GetVisibleIndexRange() const = 0;
    virtual Window GetViewportIndexRange() const = 0;  // one page from the first column in view
    virtual int CalculateColumn(int itemIndex) const = 0;
    virtual int CalculateRow(int itemIndex) const = 0;
    virtual Range GetRange(const BaseRenderableItem* item) const = 0;  // on the screen, along the axis
    virtual void CalculateItemsPerPageCount() = 0;
    virtual int GetNextPage(int fromPage, Vec2 swipeDirection) const = 0;
    virtual Vec2 GetPageSize() const = 0;
    float GetItemXPosition(const BaseRenderableItem* item, float positionX, int indexX, float itemOffsetX) const;
    float GetItemYPosition(const BaseRenderableItem* item, int index, float itemOffsetY) const;

    void UpdateBounds(const std::vector<Ref<BaseRenderableItem>>& items);
    void SetRecyclingBounds();
    void SetItemSize(Vec2 size) { itemSize = size; }

    Ref<SceneObject> viewport, content;
    float swipeThreshold = 0.1f;
    float recyclingThreshold = 0.25f;  // of the view's size: that far beyond its edges items are kept
    float minCoverage = 2;             // how many views' lengths of items exist
    Vec2 itemSize, itemOffset;
    Rect padding;  // left, right, top, bottom
    Rect recyclableViewBounds;
    int itemsPerAxis = 1, itemsPerPage = 1, preferredRenderCount = 1;
    int itemsCount = 0;
    Ref<BaseRenderableItem> mostMinItem, mostMaxItem;
    bool boundsUpdated = false;

protected:
    ItemLoaderAxisSystem(SceneObject* viewport, SceneObject* content, Rect padding, Vec2 itemOffset)
        : viewport(viewport), content(content), itemOffset(itemOffset), padding(padding) {}
    Vec2 pitch() const { return itemSize + itemOffset; }
    int Turn(int page, float way, bool forward) const;
};

// Columns from left to right, each filled from the top.
class ItemLoaderHorizontalSystem : public ItemLoaderAxisSystem {
public:
    ItemLoaderHorizontalSystem(SceneObject* viewport, SceneObject* content, int rows, Rect padding, Vec2 itemOffset)
        : ItemLoaderAxisSystem(viewport, content, padding, itemOffset), rows(std::max(1, rows)) {}
    int currentPage() const override;
    int pagesCount() const override;
    bool ScrollValueChangedHandler(Vec2 velocity, Window* window) override;
    Window GetVisibleIndexRange() const override;
    Window GetViewportIndexRange() const override;
    int CalculateColumn(int itemIndex) const override;
    int CalculateRow(int itemIndex) const override;
    Range GetRange(const BaseRenderableItem* item) const override;
    void CalculateItemsPerPageCount() override;
    int GetNextPage(int fromPage, Vec2 swipeDirection) const override;
    Vec2 GetPageSize() const override;

protected:
    enum class Edge { None, Start, End };
    Edge Reached(Vec2 velocity);  // which end of what is drawn comes near the view
    Window GetIndexRange() const;
    int GetNextPageHandler(int page, Vec2 swipeDirection) const;
    int rows;
};

// Pages side by side, each filled row by row.
class ItemLoaderHorizontalPagedSystem : public ItemLoaderHorizontalSystem {
public:
    using ItemLoaderHorizontalSystem::ItemLoaderHorizontalSystem;
    bool ScrollValueChangedHandler(Vec2 velocity, Window* window) override;
    int CalculateColumn(int itemIndex) const override;
    int CalculateRow(int itemIndex) const override;
    void CalculateItemsPerPageCount() override;

protected:
    virtual Window Limit(Window window) const { return {std::max(window.start, 0), std::min(window.end, itemsCount)}; }
};

// Without ends: its indices go below 0 and beyond the last one.
class ItemLoaderHorizontalLoopPagedSystem : public ItemLoaderHorizontalPagedSystem {
public:
    using ItemLoaderHorizontalPagedSystem::ItemLoaderHorizontalPagedSystem;
    int currentPage() const override;
    Window GetVisibleIndexRange() const override;
    int GetNextPage(int fromPage, Vec2 swipeDirection) const override {
        return GetNextPageHandler(fromPage, swipeDirection);
    }

protected:
    Window Limit(Window window) const override { return window; }
};

// Rows from the top down, each filled from the left.
class ItemLoaderVerticalSystem : public ItemLoaderAxisSystem {
public:
    ItemLoaderVerticalSystem(SceneObject* viewport, SceneObject* content, int cols, Rect padding, Vec2 itemOffset)
        : ItemLoaderAxisSystem(viewport, content, padding, itemOffset), cols(std::max(1, cols)) {}
    int currentPage() const override;
    int pagesCount() const override;
    bool ScrollValueChangedHandler(Vec2 velocity, Window* window) override;
    Window GetVisibleIndexRange() const override;
    Window GetViewportIndexRange() const override;
    int CalculateColumn(int itemIndex) const override { return itemIndex % cols; }
    int CalculateRow(int itemIndex) const override;
    Range GetRange(const BaseRenderableItem* item) const override;
    void CalculateItemsPerPageCount() override;
    int GetNextPage(int fromPage, Vec2 swipeDirection) const override;
    Vec2 GetPageSize() const override;

private:
    int cols;
};

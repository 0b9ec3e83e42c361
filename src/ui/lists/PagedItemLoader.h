#pragma once
#include "ui/controls/ScrollRectWithSignals.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/Pagination.h"
#include "ui/lists/SimpleItemLoader.h"

class Arrows;

// Places a list's items on pages side by side, each as wide as the view.
class PageGrid : public LayoutGroup {
public:
    int columns = 5, rows = 2;
    LayoutSize MeasureWidth() override { return {}; }
    LayoutSize MeasureHeight() override { return {}; }
    void ApplyWidth() override;
    void ApplyHeight() override;
    VIEW(PageGrid)
};

// Has two places for a part of a window.
class OffsetToggleComponent : public Component {
public:
    void SetOffset(bool value) { target->SetAnchoredPosition(value ? offset : normal); }
    Ref<SceneObject> target;
    Vec2 normal, offset;
    VIEW(OffsetToggleComponent)
};

// Pages of rowsCount x columnCount items that are turned by drags, arrows and the buttons of its pages:
//
//     Ref<BaseItemLoader> gifts;                        // in the window, and in its PARTS
//     gifts->rowsCount = 2, gifts->columnCount = 4;     // unless 2 x 5 suit
//     gifts->Fill("gift-item", models);
//
// Every item has a view: for hundreds of them take ItemLoader::ScrollableItemLoader.
class BaseItemLoader : public SimpleItemLoader, public IItemList {
public:
    static constexpr float wholeScrollTime = 0.3f;

    virtual bool pageVisible() const { return true; }
    void SetUsePageArrowShifting(bool value);
    int itemCountPerPage() const { return rowsCount * columnCount; }
    int currentPageNumber() const { return pagination ? pagination->currentPageNumber() : 0; }
    void SetCurrentPageNumber(int value) {
        if (pagination) pagination->SetCurrentPageNumber(value);
    }

    void SetChips(float size) override;
    void SetSize(float width, float height) override;
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawLoader() override;
    void Clear() override;
    BaseRenderableItem* GetItem(int itemIndex) override;
    void OnMouseWheel(float delta) override;
    virtual void Redraw();
    virtual void RefreshPagination();
    void ShowArrows();

    void ShowPage(int pageNumber) { ShowPageHandler(pageNumber, true, false); }
    void ShowPageByPagination(int pageNumber) { ShowPageHandler(pageNumber, false, false); }
    void ShowFirstPage() { ShowPageHandler(1, true, false); }
    void ShowLastPage();
    void ShowNextPage() { ShowNextPageHandler(false); }
    void ShowPreviousPage() { ShowPreviousPageHandler(); }
    void OnShowNextPage() { ShowNextPageHandler(false); }
    void OnShowPreviousPage() { ShowPreviousPageHandler(); }
    void OnCenterItemInScrollView(int itemIndex) { ShowPageHandler(itemIndex + 1, true, false); }
    virtual void ShowItemByIndex(int itemIndex) { ShowPageHandler(itemIndex / itemCountPerPage() + 1, true, false); }
    bool ShowConcreteItem(IRenderableItem* itemData);  // false: it isn't among them
    virtual void ShowPageHandler(int pageNumber, bool render, bool isHolding);
    void ScrollHorizontalToBegin(float time);
    void ScrollHorizontalToEnd(float time);
    void PaginationOffsetY(float value) {
        if (pagination) pagination->PaginationOffsetY(value);
    }
    void SetPageVisibility(bool value) {
        if (pagination) pagination->SetPageVisibility(value);
    }
    void OnBecameInVisible() { Clear(); }
    void RemoveArrowSignals();

    void OnCreate() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Signal<> changeTargetItemSignal;  // after every change of the page
    Ref<Pagination> pagination;
    Ref<Arrows> arrows;
    Ref<ScrollRectWithSignals> scrollRect;
    float pageWidth = 0;  // 0: the view's
    bool enableLoopPagination = false;
    bool showEmptyItems = false;
    int shift = 0;

protected:
    virtual void ShowNextPageHandler(bool isHolding);
    virtual void ShowPreviousPageHandler();
    virtual void CreatePagination();
    virtual std::string GetPaginationType() const { return Pagination::DIGITAL_TYPE; }
    virtual int GetPagesInRow() const { return 9; }
    virtual void ShiftIndexes(int value) { ShiftIndexesHandler(value); }
    virtual void ShiftIndexesHandler(int value);
    virtual void AnimateShift(int, bool) {}
    virtual void AfterShowPage(int pageNumber);
    virtual void MakeParts();  // what a template without places lacks
    void AfterDataSet() override;
    void CreateArrows();
    void MakeControls();
    float pageStep() const;
    Ref<Tween> pagePositionTween, shiftTween;
    Ref<SceneObject> view;  // of its items, above the controls; none where a template places them
    float chipSize = 0;     // above 0: one row on its board, without pages

private:
    void AddArrowSignals();
    void UpdateIndexes(int) { RenderItems(0, 0); }
    void StartShiftIndexesHandler(int value);
    void StopShiftIndexesHandler();
    void OnBeginDrag();
    void OnEndDrag();
    void PageCloser();
    VIEW(BaseItemLoader)
};

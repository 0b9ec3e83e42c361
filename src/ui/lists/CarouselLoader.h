#pragma once
#include "ui/lists/PagedItemLoader.h"

// A ring of items: the one in the middle is the active one, its neighbours stand back. It turns by drags, taps and
// arrows:
//
//     Ref<CarouselLoader> plans;                        // in the window, and in its PARTS
//     plans->Fill("plan-item", models);
//     plans->changeTargetItemSignal, plans->activeItem  // whatever is in the middle now
class CarouselLoader : public BaseItemLoader, public IDrag {
public:
    static int RepeatInt(float t, int length);
    int activeItemIndex() const { return pagination->currentPageNumber() - 1; }
    int viewportItemCount() const { return 2 * itemOffsetCount + 1; }
    float position() const { return _position; }
    void SetPosition(float value);  // in items around the ring

    void DrawLoader() override;
    void RemoveItems() override;
    void RenderItems(int, int) override {}
    void RefreshPagination() override {}
    void Clear() override;
    BaseRenderableItem* GetItem(int index) override {
        return _itemArray.at(
            static_cast<size_t>(RepeatInt(static_cast<float>(index), static_cast<int>(_itemArray.size()))));
    }
    std::vector<Ref<BaseRenderableItem>> GetItems() const;
    void ShowPageHandler(int pageNumber, bool render, bool isHolding) override;
    void OnItemClick(BaseRenderableItem* item) { ShowPage(item->dataIndex + 1); }
    void OnLeftItemClick() { ShowNeighbour(-1); }
    void OnRightItemClick() { ShowNeighbour(1); }
    void OnLeftArrowClick() { ShowNeighbour(-1); }
    void OnRightArrowClick() { ShowNeighbour(1); }
    void RedrawRenderedItems();
    void RenderCarouselItems();

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnCreate() override;
    void OnRectChanged() override { roomChanged = true; }
    void OnLateFrame() override;

    float inactiveItemAlpha = 0.4f;
    float itemScaleRatio = 0.17f;  // how much smaller the neighbours are
    float offSet = 0;              // between the items
    int itemOffsetCount = 1;       // how many stand on each side
    float minDragDelta = 20;
    float maxDragDelta = 200;
    Ref<BaseRenderableItem> activeItem;

protected:
    std::string GetPaginationType() const override { return Pagination::ROUND_TYPE; }
    void MakeParts() override;
    void AnimateShift(int target, bool isHolding) override { TurnTo(static_cast<float>(target), isHolding); }
    virtual float GetScaleRatio(int i) const { return 1 - static_cast<float>(i + 1) * itemScaleRatio; }
    virtual void RenderActiveItemComplete(BaseRenderableItem*) {}
    virtual void AddSpecialSignals(BaseRenderableItem*) {}
    virtual void RemoveSpecialSignals(BaseRenderableItem*) {}

private:
    void InitItems();
    void CreateItem(int index);
    void ShowNeighbour(int way);
    void SetActiveItem(BaseRenderableItem* item);
    void RenderItem(int activeIndex, int offset);
    void TurnTo(float target, bool isHolding);
    void StopTurning();
    float GetPitch(float cardWidth) const;

    std::vector<Ref<BaseRenderableItem>> renderedItems;
    float _position = 0, itemWidth = 0, totalDragDelta = 0;
    int activeItemIndexOnBeginDrag = 0;
    bool roomChanged = false;
    WheelNotches wheel;
    VIEW(CarouselLoader)
};

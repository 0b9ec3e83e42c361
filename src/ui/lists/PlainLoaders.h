#pragma once
#include "ui/lists/ItemBoard.h"
#include "ui/lists/ItemLoader.h"
#include "ui/lists/ScrollPane.h"
#include "ui/lists/SimpleItemLoader.h"

// To take for the one purpose that each names. For a long list ItemLoader::ScrollableItemLoader is the right one.

// A centred row whose items come in from nothing.
class DailyBonusExtraRewardLoader : public SimpleItemLoader {
public:
    void RenderItems(int startIndex, int endIndex) override;
    float rewardItemOffsetX = 20, rewardItemWidth = 132;
    VIEW(DailyBonusExtraRewardLoader)
};

// A few items that scroll down when they need more room. A template's "ScrollableItemLoader" is this one.
class ScrollableItemLoader : public SimpleItemLoader, public IItemList {
public:
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType, float, float) { Init(itemType); }
    bool OnWheel(float delta) { return scroll && scroll->OnWheel(delta); }
    void ResetScrollPosition();                        // with the next frame
    bool ShowConcreteItem(IRenderableItem* itemData);  // false: it isn't among them
    void ShowItemByIndex(int itemIndex);
    void SetChips(float size) override {
        if (size > 0) node->Need<ItemBoard>()->chipSize = size;
    }  // too few to scroll
    void OnCreate() override;

    Ref<BaseScrollPane> scroll;  // none: all are in view

private:
    VIEW(ScrollableItemLoader)
};

class ScrollableCostLoader : public ItemLoader::ScrollableItemLoader {
    VIEW(ScrollableCostLoader)
};
class CompactItemLoader : public ItemLoader::ScrollableItemLoader {
    VIEW(CompactItemLoader)
};

// Fills up a row of five with empty slots.
class EmptySlotLoader : public ItemLoader::ScrollableItemLoader {
public:
    static constexpr int ROWS_COUNT = 1, COLS_COUNT = 5;
    int itemCountPerPage() const { return ROWS_COUNT * COLS_COUNT; }
    void SetDataLength(int value) { _dataLength = value; }  // how many of the five are taken
    void SetSlotCreator(BaseRenderableItem* value) { _slotCreator = value; }
    int totalItemCount() const override { return std::max(0, itemCountPerPage() - _dataLength); }
    using ItemLoader::ScrollableItemLoader::Init;
    void Init() override;
    void DrawLoader() override;
    void RemoveItem(BaseRenderableItem* item) override;

    Signal<> emptySlotClickSignal;

protected:
    BaseRenderableItem* GetRenderableItem(const Data& data, int count) override;
    void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &EmptySlotLoader::OnSlotClick); }
    void RemoveListeners(BaseRenderableItem* item) override {
        item->onClick.Remove(this, &EmptySlotLoader::OnSlotClick);
    }

private:
    void OnSlotClick(BaseRenderableItem*) { emptySlotClickSignal.Invoke(); }
    int _dataLength = 0;
    Ref<BaseRenderableItem> _slotCreator;  // each slot is a copy of it
    VIEW(EmptySlotLoader)
};

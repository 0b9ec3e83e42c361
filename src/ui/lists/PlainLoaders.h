#pragma once
#include "ui/lists/ItemLoader.h"
#include "ui/lists/PagedItemLoader.h"

class Row;

// Short lists for one purpose each. A window names them in its PARTS and fills them:
//     Ref<CostItemLoader> costs;
//     costs->Init();
//     costs->SetData(models), costs->DrawLoader();

// What something costs.
class SimpleCostItemLoader : public BaseItemLoader {
public:
    using BaseItemLoader::Init;
    void Init(const std::string& itemType) override { BaseItemLoader::Init(itemType.empty() ? "cost-item" : itemType); }
    void InactivateItems() {
        for (auto& item : items()) DrawInactiveView(item);
    }
    virtual void DrawInactiveView(BaseRenderableItem* item);
    void BlockRefreshItems() {
        for (auto& item : items()) item->Clear();
    }  // they stay, and follow nothing any more

protected:
    void MakeParts() override;

private:
    VIEW(SimpleCostItemLoader)
};

// The same under a title: "Required:".
class CostItemLoader : public SimpleCostItemLoader {
public:
    void SetChips(float size) override { chipSize = size; }
    void Init() override;
    void Init(const std::string& itemType) override;
    void SetTitleText(const std::string& value);
    void SetTitleVisibility(bool value);
    void SetBackgroundVisibility(bool value) { background->SetActive(value); }
    void SetCostsVisibility(bool value) { SetVisible(value); }
    void DrawLoader() override;
    float ItemOffsetX() const;
    void SetItemOffsetX(float value);

    Ref<TextField> titleTF;
    Ref<Row> horizontalLayoutGroup;
    Ref<SceneObject> background;

protected:
    void MakeParts() override;

private:
    VIEW(CostItemLoader)
};

class SmallCostLoader : public SimpleItemLoader {
    VIEW(SmallCostLoader)
};

class FarmCostsLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override {
        SimpleItemLoader::Init(itemType);
        itemOffsetX = 18;
    }
    VIEW(FarmCostsLoader)
};

// A centred row whose items come in from nothing.
class DailyBonusExtraRewardLoader : public SimpleItemLoader {
public:
    void RenderItems(int startIndex, int endIndex) override;
    float rewardItemOffsetX = 20, rewardItemWidth = 132;
    VIEW(DailyBonusExtraRewardLoader)
};

// All items at once, in a view that scrolls down when they need more room.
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

// A strip with arrows, as soon as it has more than five items.
class MaskedItemLoader : public SimpleItemLoader, public IItemList, public ILayoutPart {
public:
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawLoader() override;
    void ShowArrows();
    void UpdateArrows(Vec2 position);  // of the scroll area
    void SetChips(float size) override { chipSize = size; }
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override {
        return chipSize > 0 && !_data.empty() ? LayoutSize{chipSize, chipSize, -1} : LayoutSize{};
    }
    void OnCreate() override;

    Ref<Arrows> arrows;
    Ref<ScrollArea> scrollRect;
    int maxVisibleCount = 5;

private:
    void Turn(int way);
    void ShowNext() { Turn(1); }
    void ShowPrevious() { Turn(-1); }
    float step() const;
    float chipSize = 0;
    VIEW(MaskedItemLoader)
};

// Small pictures over a line of text, inside a hint.
class IconLoader : public UIComponent {
public:
    template<class T>
    void SetData(const std::vector<Ref<T>>& value) {
        SetData(std::vector<Ref<IRenderableIcon>>(value.begin(), value.end()));
    }
    void SetData(std::vector<Ref<IRenderableIcon>> value);
    void DrawItems() { RenderItems(); }
    void SetDescriptionText(const std::string& value);
    void OnCreate() override;

    Ref<TextField> descriptionTF;
    Vec2 cellSize{72, 72};

protected:
    virtual void AfterDataSet() {}
    virtual std::string GetIconUrl(IRenderableIcon* item) const { return item->portraitIconUrl(); }

private:
    void RenderItems();
    std::vector<Ref<IRenderableIcon>> _data;
    VIEW(IconLoader)
};

class PortraitIconLoader : public IconLoader {
    VIEW(PortraitIconLoader)
};

#pragma once
#include <deque>
#include "engine/scene/Layout.h"
#include "ui/lists/AxisSystem.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/ItemLoaderConfigurator.h"
#include "ui/lists/ItemViews.h"

class RenderReady;

// To take for anything that may be long, and where in doubt: only the items in sight have views.
//
//     Ref<ItemLoader::ScrollableItemLoader> skins;  // in the window, and in its PARTS
//     skins->Fill("skin-item", models);             // each time they change: draws what is in view, keeps its place
//
// Without a word more it suits itself to its items and its room: rows of text scroll down, cards sideways, few of them
// stand centred and larger. Settings lie beside it in the template (see ItemLoaderConfigurator) or come from its owner,
// before the first Fill:
//
//     skins->settings()->axis = ItemLoader::Axis::Vertical;
//     skins->settings()->cellsCount = 3;
//
// A list that does more with its items is a class of its own: AddListeners and RemoveListeners bind their signals.
//
//     class SkinLoader : public ItemLoader::ScrollableItemLoader {
//         void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &SkinLoader::Choose); }
//         ...
//     PARTS(SkinLoader, ItemLoader::ScrollableItemLoader)
namespace ItemLoader {

// What the lists below have in common: settings, and a place for their views.
class AbstractItemLoader : public ItemViews, public IItemList, public ILayoutPart {
public:
    virtual void SetupHandler(ItemLoaderConfigurator* configurator);
    ItemLoaderConfigurator* settings();  // before the first Init
    using ItemViews::Init;
    void Init(const std::string& itemType) override;  // once
    void DrawLoader() override;
    virtual void RemoveItems();
    virtual void RemoveItem(BaseRenderableItem* item) { Destroy(item); }
    void OnCreate() override;
    void SetChips(float size) override { chipSize = size; }
    LayoutSize MeasureWidth() override { return {}; }
    LayoutSize MeasureHeight() override { return {}; }

    Ref<SceneObject> itemContainer;

protected:
    virtual void AddedToLoader(BaseRenderableItem*, IRenderableItem*) {}

    Ref<ItemLoaderConfigurator> configurator;
    float chipSize = 0;  // above 0: one row of small items of this size

private:
    VIEW(AbstractItemLoader)
};

// All views at once, row by row from the upper left corner.
class SimpleItemLoader : public AbstractItemLoader {
public:
    using FitLayout = ItemLoaderConfigurator::Layout;

    virtual int totalItemCount() const { return static_cast<int>(_data.size()); }
    virtual float itemOffsetX() const { return _itemOffsetX; }
    virtual void SetItemOffsetX(float value) { _itemOffsetX = value; }
    virtual float itemOffsetY() const { return _itemOffsetY; }
    virtual void SetItemOffsetY(float value) { _itemOffsetY = value; }
    void SetColumnCount(int value) {
        _columnCount = value;
        columnsGiven = true;
    }
    virtual void SetRowsCount(int value) { _rowsCount = value; }
    void SetAnimationDelayIndex(int seconds) { _animationDelayIndex = static_cast<float>(seconds); }
    void SetItemContainerOffsetX(float value) { _itemContainerOffsetX = value; }
    virtual void SetItemContainerOffsetY(float value) { _itemContainerOffsetY = value; }
    void SetItemTypeValue(const std::string& value) { itemType = value; }
    virtual float containerHeight() const { return _containerHeight; }
    float containerWidth() const { return _containerWidth; }
    float hintItemOffsetY() const { return 2; }

    void SetupHandler(ItemLoaderConfigurator* configurator) override;
    using AbstractItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawLoader() override;
    virtual void FitSizeByChildrenHandler();
    virtual void RenderItems(int startIndex, int endIndex);
    virtual BaseRenderableItem* RenderItem(int i);
    virtual void Clear() { RemoveItems(); }
    virtual void Animate(float delay, int repeat);  // the items come in one after the other
    void StopHighlight();
    virtual BaseRenderableItem* GetItem(int itemIndex) { return GetItems().at(static_cast<size_t>(itemIndex)); }
    virtual int GetDataIndex(int index) const { return index; }
    virtual int GetMaxItemCount() { return endIndex; }
    void ClearIndexes() { startIndex = endIndex = 0; }
    void UpdateItemPosition(int i, int startIndex, BaseRenderableItem* item);
    static SceneObject* CreateItemContainer(SceneObject* parent);
    void AfterRemovedFromStage() override;
    void OnRectChanged() override { roomChanged = true; }
    void OnLateFrame() override {
        if (std::exchange(roomChanged, false)) FitToRoom();
    }
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;

    bool isCentered = false;       // the last row, if it isn't full
    bool addItemToBottom = false;  // each under those drawn before it
    FitLayout horizontalLayout = FitLayout::None, verticalLayout = FitLayout::None;
    Rect padding;              // left, right, top, bottom
    Ref<SceneObject> content;  // sized by the views, if asked

protected:
    using AbstractItemLoader::RenderItem;
    virtual int CalculateColumn(int itemIndex) const;
    virtual int CalculateRow(int itemIndex) const;
    virtual float GetItemXPosition(BaseRenderableItem* item, float positionX, int indexX, int i);
    virtual float GetItemYPosition(BaseRenderableItem* item, int beginIndex, int index);
    virtual void CalculateContainerWidth(BaseRenderableItem* item, int indexX);
    void CalculateContainerHeight(BaseRenderableItem* item, int indexY);
    virtual void AlignItemsContainer() {}
    virtual Vec2 SizeFor(const ItemLook* look);  // for items whose template gives them none
    void GiveSize(BaseRenderableItem* item);

    float _animationDelayIndex = 0.06f, _containerHeight = 0, _containerWidth = 0, _itemContainerOffsetX = 0,
          _itemContainerOffsetY = 0;
    float _itemOffsetX = 10, _itemOffsetY = 20, positionX = 0;
    int _columnCount = 5, _rowsCount = 2, startIndex = 0, endIndex = 0;
    Ref<Tween> animationTween;
    bool roomChanged = false;

private:
    void FitToRoom();  // without settings and sizes: as large as all still fit
    bool columnsGiven = false;
    void StartAnimate(int repeat);
    VIEW(SimpleItemLoader)
};

// Views that wait for their next model, one queue for each class.
class ItemLoaderPool : public Object {
public:
    static Ref<ItemLoaderPool> Create(const std::string& itemType, SceneObject* parent, bool hideItemsInPool);
    ItemLoaderPool(std::string itemType, SceneObject* poolContainer, bool hideItemsInPool);
    BaseRenderableItem* GetItemInstance(IRenderableItem* model);
    void StoreItemInstance(BaseRenderableItem* item);
    void Clear();
    size_t idle() const;

private:
    std::string itemType;
    Ref<SceneObject> poolContainer;
    bool hideItemsInPool;  // off: they wait outside the view, still active
    std::map<std::string, std::deque<Ref<BaseRenderableItem>>> itemsPool;
    std::map<const BaseRenderableItem*, std::string> viewTypes;  // as the models name them
};

// The simple list for what is drawn anew often: its views are used again.
class PooledItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override;
    void OnDestroy() override;
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawLoader() override;
    void RemoveItems() override;
    void RemoveItem(BaseRenderableItem* item) override;

    Signal<BaseRenderableItem*> onAddedToLoaderSignal, onBeforeRemoveFromLoaderSignal;
    Signal<> completeDrawSignal;
    Vec2 itemSize;  // of the first item ever
    bool itemSizeSet = false;

protected:
    using SimpleItemLoader::RenderItem;
    BaseRenderableItem* RenderItem(IRenderableItem* renderable) override { return pool->GetItemInstance(renderable); }
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;
    void BeforeRemoveFromLoader(BaseRenderableItem* item) override;
    virtual void CalcItemSize();
    Ref<ItemLoaderPool> pool;

private:
    VIEW(PooledItemLoader)
};

// Only the items around the view exist; the others come and go as it scrolls.
class ScrollableItemLoader : public SimpleItemLoader {
public:
    void SetupHandler(ItemLoaderConfigurator* configurator) override;
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override { Init(itemType, ""); }
    virtual void Init(const std::string& itemType, const std::string& itemContainerPrefab);
    void DrawLoader() override;  // keeps its place
    void Redraw();               // from the start
    void RenderItems(int start, int end) override { RenderItems(start, end, false); }
    void RenderItems(int start, int end, bool force);
    void UpdateViewportItems();
    void GetVisibleIndexRange(int* start, int* end) const;
    void GetViewportIndexRange(int* start, int* end) const;
    int currentPageIndex() const { return axisSystem ? axisSystem->currentPage() : 0; }
    void SetVerticalScrollVisible(bool value) {
        if (scroll) scroll->SetVerticalScrollVisible(value);
    }
    void SetHorizontalScrollVisible(bool value) {
        if (scroll) scroll->SetHorizontalScrollVisible(value);
    }
    void SetItemContainerOffsetY(float value) override;
    void SetHorizontalFit(FitLayout fit) { horizontalLayout = fit; }
    void ChangeHorizontalScrollEnabled(bool enabled) {
        if (scroll) scroll->SetHorizontal(enabled);
    }
    void SetIndexRange(int start, int end) {
        startIndex = start;
        endIndex = end;
    }
    void ClearIndexRange() { ClearIndexes(); }
    Task<> WhenLayoutIsRendered();
    void SetPosition(Vec2 position);
    void ResetScrollPosition() { ResetWhenReady().Forget(); }
    void UpdateArrows();
    void FitSizeByChildrenHandler() override;
    int GetDataIndex(int index) const override;
    void RemoveItems() override;
    void RemoveItem(BaseRenderableItem* item) override;

    // Moving to an item or a page. False: the list hasn't got it.
    bool ShowConcreteItem(IRenderableItem* itemData, std::function<void()> callback = {}, bool attractAttention = true,
                          float offset = 0);
    bool ShowConcreteItemWithoutRedraw(IRenderableItem* itemData, std::function<void()> callback = {},
                                       bool attractAttention = true, float offset = 0);
    void AttractAttentionToItem(IRenderableItem* itemData);
    void ScrollToItemAt(int index, std::function<void()> callback = {});
    // that share of it to that of the view
    void SpringToItemAt(int index, float share, std::function<void()> callback = {});
    void ShowPage(int pageNumber) { ShowPageHandler(pageNumber); }
    Vec2 GetItemScrollPosition(int index) const;
    Vec2 GetPagePosition(int page) const;
    int GetPageByItemIndex(int index) const { return index / axisSystem->itemsPerPage; }

    void OnCreate() override;
    void OnDestroy() override;
    LayoutSize MeasureWidth() override;  // in less room it scrolls
    void OnLateFrame() override;

    Signal<int> changePageSignal;
    Signal<> changeTargetItemSignal;  // the page asked for is drawn
    Signal<> completeDrawSignal;
    Signal<BaseRenderableItem*> onAddedToLoaderSignal, onAddedItemToPoolSignal, onRemoveItemFromPoolrSignal,
        onBeforeRemoveFromLoaderSignal;
    Ref<Arrows> arrows;
    Ref<BaseScrollPane> scroll;  // none for ControlType::None
    Ref<SceneObject> viewport;
    Ref<ItemLoaderAxisSystem> axisSystem;
    Axis axis = Axis::Horizontal;
    ControlType controlType = ControlType::Drag;
    bool looped = false;
    bool scrollbarAutoHide = true;
    Vec2 itemSize;
    bool itemSizeSet = false;

protected:
    using SimpleItemLoader::RenderItem;
    BaseRenderableItem* RenderItem(IRenderableItem* renderable) override;
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;
    void BeforeRemoveFromLoader(BaseRenderableItem* item) override;
    void AfterDataSet() override;
    int CalculateColumn(int itemIndex) const override;
    int CalculateRow(int itemIndex) const override;
    float GetItemXPosition(BaseRenderableItem* item, float positionX, int indexX, int i) override;
    float GetItemYPosition(BaseRenderableItem* item, int beginIndex, int index) override;
    virtual void RenderNewItemsInRange(int start, int end);
    virtual void AfterRenderItems() { axisSystem->UpdateBounds(_itemArray); }
    virtual void NextPageHandler() { TurnPage({-1, 0}); }
    virtual void PreviousPageHandler() { TurnPage({1, 0}); }
    virtual void DragStartHandler() { scroll->ShowScrollbar(); }
    virtual void DragEndHandler(DraggedDirection draggedDirection);
    virtual void ShowPageHandler(int pageNumber);
    virtual void AfterShowPage(int) { changeTargetItemSignal.Invoke(); }
    virtual float GetItemY(int index) const;
    Vec2 SizeFor(const ItemLook* look) override { return itemSizeSet ? itemSize : SimpleItemLoader::SizeFor(look); }

    Ref<ItemLoaderPool> pool;

private:
    void InitPool(const std::string& itemContainerPrefab);
    void InitScroll();
    Ref<ItemLoaderAxisSystem> GetAxisSystem();
    void AddScrollListeners();
    void PrepareLoaderDraw();
    void CalcItemSize();
    void FitToRoom(const ItemLook* look);
    void CountLines();
    void UpdateContentContainer();
    void UpdateContentCentering();
    Task<> RenderLoader(std::function<void()> callback = {});
    void GoTo(std::function<Vec2()> place, std::function<void()> callback);
    Vec2 OnAxis(Vec2 position) const;
    Task<> ResetWhenReady();
    void ScrollHandler(Vec2);
    void UpdatePageIndex(int page);
    void SwipeStartHandler();
    void SwipeHandler(Vec2 swipeDirection);
    void TurnPage(Vec2 swipeDirection);
    void StartShiftIndexesHandler(int shift);
    void StopShiftIndexesHandler();
    void ScrollToRest(bool further);
    void ScrollTo(Vec2 position, std::function<void()> callback, bool springs = false);
    void BeforeScrollToPosition();
    void AfterScrollToPosition();
    bool JumpToItem(IRenderableItem* itemData, bool redraw, std::function<void()> callback, bool attractAttention,
                    float offset);

    Weak<RenderReady> renderReady;
    // of the item container: lets presses through while it moves by itself
    Ref<FadeGroup> canvasGroup;
    Vec2 originalContentAnchorMin, originalContentAnchorMax, originalContentPivot;
    std::function<Vec2()> wantedPlace;  // of a jump that waits for the layout
    Vec2 prevScrollValue, fittedRoom;
    bool preventScrollHandler = false, automatic = false, sizedByRoom = false;
    int prevPageIndex = -1, shift = 0, swipeStartPage = 0;
    VIEW(ScrollableItemLoader)
};
}  // namespace ItemLoader

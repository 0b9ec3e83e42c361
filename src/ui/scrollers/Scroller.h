#pragma once
#include "engine/scene/Canvas.h"
#include "foundation/IRenderableEnhancedModel.h"
#include "ui/About.h"
#include "ui/lists/ItemBoard.h"
#include "ui/scrollers/EnhancedScroller.h"

class Arrows;

// Recycling lists for cells that are no list items: cards of any length, and grids by rows.
//
//     class SkinCell : public DrawableCellView<SkinModel> {
//         std::string GetTitle() const override { return model->name; }
//         VIEW(SkinCell)
//     };
//     PARTS(SkinCell, DrawableCellView, title, icon)  // of title, description and icon those that it has
//     TEMPLATE(SkinCell, "Prefabs/Items/SkinCell")
//
//     EnhancedScrollerCellView* SkinModel::GetItemPrefab(const std::string&) {
//         return PrefabUtil::GetPrefab<SkinCell>("Prefabs/Items/SkinCell");
//     }
//
//     Ref<RenderableScrollerDelegate> skins;  // in the window, and in its PARTS; or a GridItemLoader
//     skins->Fill("skin-item", models);

// Clear comes before it gets other data.
class RenderableCellView : public EnhancedScrollerCellView {
public:
    void SetSize(float width, float height) { node->SetSizeDelta({width, height}); }
    virtual void Clear() { StopHearing(); }
    VIEW(RenderableCellView)
};

// What draws a model. Lists know it by this side alone.
class IDrawableCell {
public:
    virtual void Bind(Object* model) = 0;
    virtual void DrawItem() = 0;
};
template<class T>
class IDrawableCellView {
public:
    virtual void Init(T* model) = 0;
};

class DrawableCell : public RenderableCellView, public IDrawableCell {
public:
    void Bind(Object*) override {}
    void DrawItem() override;
    bool active() const { return isActive; }
    void SetActive(bool value);  // chosen, and drawn so
    void OnCreate() override;

    Ref<TextField> title, description;
    Ref<ImageLoader> icon;
    Plate plate = Plate::Card;  // its look without art

protected:
    virtual void Redraw() { isActive ? DrawActiveView() : DrawInactiveView(); }
    virtual void DrawInactiveView() { ShowChosen(false); }
    virtual void DrawActiveView() { ShowChosen(true); }
    virtual std::string GetIconUrl() const { return ""; }
    virtual std::string GetDescription() const { return ""; }
    virtual std::string GetTitle() const { return ""; }
    virtual void SetTitleText(const std::string& text);
    virtual void SetDescriptionText(const std::string& text);
    virtual void SetIconUrl(const std::string& url) {
        if (icon) LoadIcon(url);
    }
    virtual void LoadIcon(const std::string& url);

private:
    void ShowChosen(bool value);
    VIEW(DrawableCell)  // known to templates as DrawableCellView
};

template<class T>
class DrawableCellView : public DrawableCell, public IDrawableCellView<T>, public ISpeaker {
public:
    using DrawableCell::Init;
    void Bind(Object* value) override { Init(dynamic_cast<T*>(value)); }
    void Init(T* value) override { model = value; }
    bool HasEqualData(const T* other) const { return model.get() == other; }
    void AddSubjects(About& about) const override {
        if (model) about.Add(As<ISubject>(ObjectOf(model.get())));
    }

    Ref<T> model;
};

// The recycling list with arrows that turn its pages, and signals of its drags.
class RenderableEnhancedScroller : public EnhancedScroller {
public:
    static constexpr float TOLERANCE = 0.01f;

    void SetCountItemsToScrollByArrows(int value);
    void ArrowsVisibility(bool isVisible);
    void SetMovementType(int value) { movement = static_cast<ScrollMovement>(value); }
    void SetIsScrolled(bool value);
    void SetContainerPosition(float value) { SetAlong(value); }
    Vec2 containerSize() const { return content->size(); }
    SceneObject* rectTransform() const { return node; }
    void ClearAndRefreshActiveCellViews();
    void SetDataBeforeSimpleJump(int cellViewIndex);

    void ReloadData(float scrollPositionFactor = 0) override;
    void ClearActive() override;
    void ClearRecycled() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnCreate() override;
    void OnEnable() override;

    Signal<> OnDrawCompleted, OnBeginDragSignal, OnEndDragSignal;
    Ref<Arrows> arrows;
    float scrollerOffset = 0;  // where in the view a page begins: 0 its start, 1 its end
    bool isDragging = false;

protected:
    void ClearCell(EnhancedScrollerCellView* cell) override;
    void _RefreshActive() override;
    void SnapJumpComplete() override;

private:
    void SetAlong(float value);
    void ShowPreviousPage() { TurnPage(-1); }
    void ShowNextPage() { TurnPage(1); }
    void TurnPage(int way);
    VIEW(RenderableEnhancedScroller)
};

// Holds the models of a recycling list and draws their cells.
class RenderableScrollerDelegate : public UIComponent, public IEnhancedScrollerDelegate, public IItemList {
public:
    using Data = std::vector<Ref<IRenderableEnhancedModel>>;

    const Data& data() const { return _data; }
    template<class T>
    T* model(int index) const {
        return dynamic_cast<T*>(ObjectOf(_data.at(static_cast<size_t>(index)).get()));
    }
    template<class T>
    void SetData(const std::vector<Ref<T>>& value) {
        SetData(Data(value.begin(), value.end()));
    }
    virtual void SetData(Data value);  // shows it from the start
    template<class T>
    void Fill(const std::string& type, const std::vector<Ref<T>>& models) {
        itemType = type;
        if (scroll->Delegate() != this) Init();
        SetData(models);
    }
    void Init() override;  // once
    void EnableScroll(bool value);
    void SetDirection(ScrollDirection value);  // else it follows the look of its cells
    void SetChips(float size) override { chipSize = size; }
    int GetNumberOfCells(EnhancedScroller* scroller) override;
    float GetCellViewSize(EnhancedScroller* scroller, int dataIndex) override;
    EnhancedScrollerCellView* GetCellView(EnhancedScroller* scroller, int dataIndex, int cellIndex) override;
    void JumpToDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = true,
                         TweenType tweenType = TweenType::immediate, float tweenTime = 0,
                         std::function<void()> jumpComplete = {},
                         LoopJumpDirection loopJumpDirection = LoopJumpDirection::Closest,
                         bool forceCalculateRange = false);
    void OnCreate() override;
    void OnFrame() override {
        if (_about.isOver()) DropEnded();
    }

    Ref<RenderableEnhancedScroller> scroll;
    std::string itemType;

protected:
    virtual void DrawCellView(IDrawableCell* cell, Object* model);
    virtual EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* model);
    virtual void AddListeners(EnhancedScrollerCellView*) {}
    virtual void RemoveListeners(EnhancedScrollerCellView*) {}
    virtual void WatchCells();
    void OnCellVisibilityChanged(EnhancedScrollerCellView* cell) {
        cell->isActive ? AddListeners(cell) : RemoveListeners(cell);
    }
    virtual ScrollDirection DirectionFor(const ItemLook* look) const;
    virtual void DropEnded();
    Data _data;
    float chipSize = 0;  // above 0: a row of small cells

private:
    About _about;
    bool followsCells = false;
    VIEW(RenderableScrollerDelegate)
};

// A row of a grid: cells that it keeps and fills anew.
class RenderableRowItem : public EnhancedScrollerCellView {
public:
    void DrawCells(const std::vector<Ref<IRenderableEnhancedModel>>& data, int startIndex, int cellsPerRow);
    std::vector<Ref<DrawableCell>>& GetCellItems() { return activeCells; }
    void OnRectChanged() override { PlaceCells(); }

    Signal<DrawableCell*> onEnableCellSignal;
    std::vector<Ref<DrawableCell>> cachedRowCellViews, activeCells;  // idle, drawn
    float spacing = 20;
    int places = 1;
    bool isOnlyRow = false;  // it stands in the middle

private:
    void PlaceCells();
    VIEW(RenderableRowItem)
};

// The same list as a grid: its cells are rows. Its data come in as many columns as asked, or as many as fit.
class GridItemLoader : public RenderableScrollerDelegate {
public:
    int GetRowByCellIndex(int cellIndex) const {
        return static_cast<int>(std::floor(static_cast<float>(cellIndex) / static_cast<float>(columns())));
    }
    int GetNumberOfCells(EnhancedScroller* scroller) override;
    float GetCellViewSize(EnhancedScroller* scroller, int dataIndex) override;
    EnhancedScrollerCellView* GetCellView(EnhancedScroller* scroller, int dataIndex, int cellIndex) override;

    Signal<const std::vector<Ref<DrawableCell>>&> AfterDrawRowSignal;
    Ref<RenderableRowItem> renderableRowItemPrefab;  // none: rows of the models' own cells
    int cellsPerRow = 0;

protected:
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Vertical; }
    virtual void OnEnableCellHandler(DrawableCell*) {}
    virtual void AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) { AfterDrawRowSignal.Invoke(items); }

private:
    int columns() const;
    VIEW(GridItemLoader)
};

// A model that can be the chosen one of its list.
class IRenderableSelectable {
public:
    virtual void Select() = 0;
    virtual void Deselect() = 0;
};

// Keeps one model of a recycling list chosen.
class EnhancedItemSelector : public Object {
public:
    explicit EnhancedItemSelector(RenderableScrollerDelegate* scrollerDelegate) : scrollerDelegate(scrollerDelegate) {}
    void SelectItem(Object* itemModel, bool dispatchSignal);
    void SelectConcreteItem(Object* data);  // one that the list hasn't got: its first
    void SelectConcreteItemWithJump(Object* data);
    void AfterShowItem(Object* itemModel) {
        if (itemModel && selectedItem && ObjectOf(selectedItem.get()) == itemModel) SelectItem(itemModel, false);
    }
    void Clear();
    virtual int GetDataItemIndex(const Object* data) const;

    Signal<> changeSignal;
    Ref<IRenderableSelectable> selectedItem;

protected:
    void DeselectAll();
    RenderableScrollerDelegate* scrollerDelegate;
};

class EnhanceGridItemSelector : public EnhancedItemSelector {
public:
    explicit EnhanceGridItemSelector(GridItemLoader* loader)
        : EnhancedItemSelector(loader), scrollerDelegate_(loader) {}
    int GetDataItemIndex(const Object* data) const override {
        return scrollerDelegate_->GetRowByCellIndex(EnhancedItemSelector::GetDataItemIndex(data));
    }

private:
    GridItemLoader* scrollerDelegate_;
};

#pragma once
#include <optional>
#include "engine/scene/ScrollArea.h"
#include "ui/UIComponent.h"

class EnhancedScroller;
class Tween;

// A cell of a recycling list. Its list places it, and gives it other data once it has scrolled away.
class EnhancedScrollerCellView : public UIContainer {
public:
    virtual void RefreshCellView() {}

    std::string cellIdentifier;  // cells of the same one replace each other
    int cellIndex = 0;           // among all, a looped list's copies included
    int dataIndex = 0;
    bool isActive = false;  // shown now

private:
    VIEW(EnhancedScrollerCellView)
};

// Whoever has the data of a recycling list.
class IEnhancedScrollerDelegate {
public:
    virtual int GetNumberOfCells(EnhancedScroller* scroller) = 0;
    virtual float GetCellViewSize(EnhancedScroller* scroller, int dataIndex) = 0;  // along the way it scrolls
    virtual EnhancedScrollerCellView* GetCellView(EnhancedScroller* scroller, int dataIndex, int cellIndex) = 0;
};

NAMED_ENUM(ScrollDirection, Vertical, Horizontal)
NAMED_ENUM(TweenType, immediate, linear, easeOut, spring)
enum class LoopJumpDirection { Closest, Up, Down };
enum class ListPosition { First, Last };

// A scroll area with one line of cells of any sizes, of which only those in view exist.
class EnhancedScroller : public ScrollArea {
public:
    IEnhancedScrollerDelegate* Delegate() const { return _delegate; }
    void SetDelegate(IEnhancedScrollerDelegate* value);  // the list is read anew with the next frame
    int NumberOfCells() const { return _delegate ? _count : 0; }
    float ScrollSize() const;  // how far it can scroll
    float ScrollRectSize() const { return Along(frameSize()); }
    float ScrollPosition() const;         // from the start
    void SetScrollPosition(float value);  // with the cells that belong there
    float NormalizedScrollPosition() const { return ScrollSize() > 0 ? ScrollPosition() / ScrollSize() : 0; }
    int GetCellViewIndexAtPosition(float position) const;
    float GetScrollPositionForCellViewIndex(int cellIndex) const;
    float GetScrollPositionForDataIndex(int dataIndex) const {
        return GetScrollPositionForCellViewIndex(loopedFirst() + dataIndex);
    }
    const std::vector<Ref<EnhancedScrollerCellView>>& activeCells() const { return _activeCellViews; }
    EnhancedScrollerCellView* GetCellViewAtDataIndex(int dataIndex) const;
    void SetDirection(ScrollDirection value);
    bool loop() const { return _loop; }
    void SetLoop(bool value);

    virtual void ReloadData(float scrollPositionFactor = 0);
    void RefreshActiveCellViews();
    void ClearAll();
    virtual void ClearActive();
    virtual void ClearRecycled();
    EnhancedScrollerCellView* GetCellView(EnhancedScrollerCellView* cellPrefab);  // one that waits, or a new one
    // Brings the point at `cellOffset` of the cell to the point at `scrollerOffset` of the view, both from 0 to 1.
    // It waits for the first layout and outlasts a change of the room; new data, a drag or another jump drop it.
    virtual void JumpToDataIndex(int dataIndex, float scrollerOffset = 0, float cellOffset = 0, bool useSpacing = true,
                                 TweenType tweenType = TweenType::immediate, float tweenTime = 0,
                                 std::function<void()> jumpComplete = {},
                                 LoopJumpDirection loopJumpDirection = LoopJumpDirection::Closest,
                                 bool forceCalculateRange = false);
    virtual void Snap();
    void Resize(bool keepPosition);  // after a change of sizes, spacing or padding

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    std::function<void(EnhancedScrollerCellView*)> cellViewVisibilityChanged, cellViewWillRecycle;
    std::function<void(EnhancedScroller*, int cellIndex, int dataIndex, EnhancedScrollerCellView*)> scrollerSnapped;
    std::function<void(EnhancedScroller*, Vec2 value, float scrollPosition)> scrollerScrolled;
    std::function<void(EnhancedScroller*, bool tweening)> scrollerTweeningChanged;

    ScrollDirection scrollDirection = ScrollDirection::Vertical;
    float spacing = 20;
    Rect padding{26, 26, 26, 26};  // left, right, top, bottom
    bool snapping = false;
    float snapVelocityThreshold = 0;  // below it a coasting list comes to rest on a cell; 0: it never does
    float snapWatchOffset = 0.5f, snapJumpToOffset = 0.5f, snapCellCenterOffset = 0.5f;
    bool snapUseCellSpacing = false, snapWhileDragging = false, loopWhileDragging = true;
    TweenType snapTweenType = TweenType::easeOut;
    float snapTweenTime = 0.3f;
    bool IsTweening = false;
    static constexpr float usualSnapVelocity = 120;

protected:
    virtual void _AddCellView(int cellIndex, ListPosition listPosition);
    void _RecycleCell(EnhancedScrollerCellView* cellView);
    virtual void ClearCell(EnhancedScrollerCellView*) {}  // it is to get other data
    virtual void _RefreshActive();
    virtual void _ScrollRect_OnValueChanged(Vec2 value);
    virtual void SnapJumpComplete();
    void OnWheel() override;
    void PrepareSnap(int cellIndex);
    void SnapTo(int cellIndex);
    int WatchedCell() const;
    void PlaceCell(EnhancedScrollerCellView* cell);
    int loopedFirst() const { return _loop ? _cells / 3 : 0; }  // the cell that shows the first data, in the middle lap
    bool isHorizontal() const { return scrollDirection == ScrollDirection::Horizontal; }
    float Along(Vec2 size) const { return isHorizontal() ? size.x : size.y; }
    Vec2 frameSize() const { return viewport ? viewport->size() : node->size(); }

    std::vector<Ref<EnhancedScrollerCellView>> _activeCellViews, _recycledCellViews;
    std::vector<float> _cellViewSizeArray, _cellViewOffsetArray;  // with the space before it; where it ends
    int _snapCellViewIndex = 0, _snapDataIndex = 0, _dragFingerCount = 0;
    bool _snapJumping = false, _snapInertia = true, _snapBeforeDrag = false, _loopBeforeDrag = false;

private:
    struct Jump {
        int dataIndex = 0;
        float scrollerOffset = 0, cellOffset = 0;
        bool useSpacing = true;
        TweenType tweenType = TweenType::immediate;
        float tweenTime = 0;
        std::function<void()> complete;
        LoopJumpDirection loopDirection = LoopJumpDirection::Closest;
        bool snaps = false, started = false, arrived = false;
        float end = 0;
    };
    bool restsOnCells() const { return snapping && snapVelocityThreshold > 0; }
    void PlaceContent(float position);
    float JumpTarget(const Jump& jump) const;
    void StartJump();
    void FinishJump();
    void StopJump();
    void SetTweening(bool value);
    void ReloadKeepingJump(float scrollPositionFactor);
    void KeepInLap();
    IEnhancedScrollerDelegate* _delegate = nullptr;
    Weak<Object> _delegateKept;
    int _count = 0, _cells = 0;  // data; cells with the copies of a looped list
    float _lead = 0;             // a row that fits stands in the middle
    bool _loop = false, _reloadData = false;
    bool _letGo = false;  // after a drag, until it rests on a cell
    Vec2 _seenSize;
    std::optional<Jump> _jump;  // the last one: waiting, under way or arrived
    Ref<Tween> _positionTween;
    VIEW(EnhancedScroller)
};

#pragma once
#include "engine/scene/Layout.h"
#include "ui/buttons/ArrowButton.h"
#include "ui/buttons/CounterButton.h"

// The two arrows beside a list: they turn its pages, or shift it for as long as they are held.
class Arrows : public Component {
public:
    static inline const std::string ALIGN_CENTER = "center", ALIGN_TOP = "top", ALIGN_BOTTOM = "bottom";

    virtual bool visible() const { return node->activeSelf(); }
    virtual void SetVisible(bool value) { node->SetActive(value); }
    virtual void SetSize(float width, float height) { node->SetSizeDelta({width, height}); }
    int shiftAmount() const { return _shiftAmount; }
    void SetShiftAmount(int value) { _shiftAmount = value; }
    void SetRightArrowVisibility(bool value);
    void SetLeftArrowVisibility(bool value);
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

    Signal<> showPreviousPage, showNextPage, showFirstPage, showLastPage;
    Signal<int> shiftIndexes;
    Signal<int> startShiftIndexes;                    // pressed
    Signal<> stopShiftIndexes;                        // let go
    Signal<int> startLongPress;                       // held for half a second
    float leftArrowOffset = 0, rightArrowOffset = 0;  // outwards, in units
    bool useOnlyShifting = false;                     // a click shifts by shiftAmount instead of turning a page
    std::string _align = ALIGN_CENTER;
    Ref<SceneObject> _leftArrowGameobject, _rightArrowGameobject;

protected:
    virtual void RightArrowClickHandler();
    virtual void LeftArrowClickHandler();

private:
    IBaseButton* _leftArrow() const;
    IBaseButton* _rightArrow() const;
    void Press(bool* down, int shift);
    void Release(bool* down);
    void RightArrowDownHandler() { Press(&rightDown, _shiftAmount); }
    void RightArrowUpHandler() { Release(&rightDown); }
    void LeftArrowDownHandler() { Press(&leftDown, -_shiftAmount); }
    void LeftArrowUpHandler() { Release(&leftDown); }
    int _shiftAmount = 1;
    bool rightDown = false, leftDown = false;
    VIEW(Arrows)
};

class PageTurnerView : public UIContainer {
public:
    void Init() override;
    void OnCreate() override;

    Signal<int> nextClickSignal, prevClickSignal;  // with 1 and -1
    Ref<ArrowButton> leftArrow, rightArrow;

private:
    void OnNextClick() { nextClickSignal.Invoke(1); }
    void OnPrevClick() { prevClickSignal.Invoke(-1); }
    VIEW(PageTurnerView)
};

// A number between a minus and a plus: a tap counts one, holding them counts on.
class Spinner : public UIComponent, public ILayoutPart {
public:
    void Init() override;
    void ChangeCount(int value);
    void ResetCounter() { ChangeCount(1); }
    int count() const { return _count; }
    void OnCreate() override;
    LayoutSize MeasureWidth() override { return {340, 340, -1}; }
    LayoutSize MeasureHeight() override { return {96, 96, -1}; }

    Signal<int> changeCountSignal;
    Ref<SpinnerButton> minusButton, plusButton;
    Ref<TextField> countTB;
    int maxCount = 2147483647, minCount = 1;  // beyond one it goes on at the other

private:
    void UpdateText();
    void LeftSpinnerClick() {
        counted = true;
        ChangeCount(_count - 1);
    }
    void RightSpinnerClick() {
        counted = true;
        ChangeCount(_count + 1);
    }
    void OnPress() { counted = false; }
    void Tap(int step) {
        if (!counted) ChangeCount(_count + step);
    }
    int _count = 0;
    bool counted = false;  // while it is held
    VIEW(Spinner)
};

class ScrollBar : public UIComponent {
public:
    void SetBar(UIContainer* value);

private:
    Ref<UIContainer> _bar;
    VIEW(ScrollBar)
};

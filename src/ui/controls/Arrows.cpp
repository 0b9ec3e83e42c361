/*
 * Runs the arrows and counters that move through lists and numbers. Arrows makes the buttons it
 * was not given, listens to them between OnEnable and OnDisable, and turns clicks, presses and
 * releases into its own signals. A held flag for each arrow ties together the release event, the
 * frame check and the long press timer. PageTurnerView and Spinner join their click signals in
 * Init, while OnCreate lays out parts that no template has placed.
 */
#include "ui/controls/Arrows.h"
#include "engine/scene/Parts.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(Arrows, Component, leftArrowOffset, rightArrowOffset, useOnlyShifting, _align, _shiftAmount, OPTIONAL,
      _leftArrowGameobject, _rightArrowGameobject)
PARTS(PageTurnerView, UIContainer, leftArrow, rightArrow)
PARTS(Spinner, UIComponent, minusButton, plusButton, countTB, maxCount, minCount)
PARTS(ScrollBar, UIComponent)

static constexpr float arrowSize = 96, longPress = 500;  // units, milliseconds

// Half over the sides of the list.
static SceneObject* MakeArrow(Arrows* arrows, const char* name, const char* sign, float side, float offset) {
    auto* button = SceneObject::Make(name, arrows->node)->Add<ArrowButton>();
    button->SetSymbol(sign);
    const float height = arrows->_align == Arrows::ALIGN_TOP ? 1 : arrows->_align == Arrows::ALIGN_BOTTOM ? 0 : 0.5f;
    button->node->SetAnchors({side, height}, {side, height});
    button->node->SetSizeDelta({arrowSize, arrowSize});
    button->node->SetAnchoredPosition({offset, 0});
    return button->node;
}

void Arrows::OnCreate() {
    // The left offset is negated so that both count outwards: an offset of 10 puts the left arrow
    // at x -10 and the right one at x 10 from its side.
    if (!_leftArrowGameobject) _leftArrowGameobject = MakeArrow(this, "leftArrow", "Left", 0, -leftArrowOffset);
    if (!_rightArrowGameobject) _rightArrowGameobject = MakeArrow(this, "rightArrow", "Right", 1, rightArrowOffset);
}

IBaseButton* Arrows::_leftArrow() const {
    return _leftArrowGameobject ? _leftArrowGameobject->Get<IBaseButton>() : nullptr;
}
IBaseButton* Arrows::_rightArrow() const {
    return _rightArrowGameobject ? _rightArrowGameobject->Get<IBaseButton>() : nullptr;
}

void Arrows::OnEnable() {
    if (IBaseButton* right = _rightArrow()) {
        right->onButtonClickEvent().Add(this, &Arrows::RightArrowClickHandler);
        right->onPressedDownEvent().Add(this, &Arrows::RightArrowDownHandler);
        right->onReleasedEvent().Add(this, &Arrows::RightArrowUpHandler);
    }
    if (IBaseButton* left = _leftArrow()) {
        left->onButtonClickEvent().Add(this, &Arrows::LeftArrowClickHandler);
        left->onPressedDownEvent().Add(this, &Arrows::LeftArrowDownHandler);
        left->onReleasedEvent().Add(this, &Arrows::LeftArrowUpHandler);
    }
}

void Arrows::OnDisable() {
    if (IBaseButton* right = _rightArrow()) {
        right->onButtonClickEvent().Remove(this, &Arrows::RightArrowClickHandler);
        right->onPressedDownEvent().Remove(this, &Arrows::RightArrowDownHandler);
        right->onReleasedEvent().Remove(this, &Arrows::RightArrowUpHandler);
    }
    if (IBaseButton* left = _leftArrow()) {
        left->onButtonClickEvent().Remove(this, &Arrows::LeftArrowClickHandler);
        left->onPressedDownEvent().Remove(this, &Arrows::LeftArrowDownHandler);
        left->onReleasedEvent().Remove(this, &Arrows::LeftArrowUpHandler);
    }
    // A long press timer that finds its flag cleared starts nothing. No stopShiftIndexes is sent
    // from here.
    rightDown = leftDown = false;
}

void Arrows::RightArrowClickHandler() { useOnlyShifting ? shiftIndexes.Invoke(_shiftAmount) : showNextPage.Invoke(); }
void Arrows::LeftArrowClickHandler() {
    useOnlyShifting ? shiftIndexes.Invoke(-_shiftAmount) : showPreviousPage.Invoke();
}

void Arrows::Press(bool* down, int shift) {
    *down = true;
    startShiftIndexes.Invoke(shift);
    // A release does not cancel the timer. It reads the flag when it fires after 500 milliseconds,
    // so what counts is whether the arrow is down at that moment.
    Ticker::SetTimeout(
        this,
        [this, down, shift] {
            if (running() && *down) startLongPress.Invoke(shift);
        },
        longPress);
}

void Arrows::Release(bool* down) {
    *down = false;
    stopShiftIndexes.Invoke();
}

// A finger that has left the arrow gives no release there; the list must stop nonetheless.
void Arrows::OnFrame() {
    if (Input::buttonHeld) return;
    if (rightDown) RightArrowUpHandler();
    if (leftDown) LeftArrowUpHandler();
}

void Arrows::SetRightArrowVisibility(bool value) {
    IBaseButton* arrow = _rightArrow();
    if (!arrow) return;
    // The hold is ended before the arrow goes, so that a list shifting for it is told to stop.
    if (arrow->visible() && !value && rightDown) RightArrowUpHandler();
    arrow->SetVisible(value);
}
void Arrows::SetLeftArrowVisibility(bool value) {
    IBaseButton* arrow = _leftArrow();
    if (!arrow) return;
    if (arrow->visible() && !value && leftDown) LeftArrowUpHandler();
    arrow->SetVisible(value);
}

void PageTurnerView::OnCreate() {
    UIContainer::OnCreate();
    if (IsPlaced(leftArrow->node)) return;
    leftArrow->SetSymbol("Left");
    float side = 0;
    for (ArrowButton* arrow : {leftArrow.get(), rightArrow.get()}) {
        arrow->node->SetAnchors({side, 0.5f}, {side, 0.5f});
        // Pivot and anchor share the side, 0 and then 1, which keeps both arrows within the edges
        // of the view.
        arrow->node->SetPivot({side, 0.5f});
        arrow->node->SetSizeDelta({arrowSize, arrowSize});
        side = 1;
    }
}

void PageTurnerView::Init() {
    UIContainer::Init();
    leftArrow->OnButtonClickSignal.Add(this, &PageTurnerView::OnPrevClick);
    rightArrow->OnButtonClickSignal.Add(this, &PageTurnerView::OnNextClick);
}

// The spinner

void Spinner::OnCreate() {
    UIComponent::OnCreate();
    for (SpinnerButton* button : {minusButton.get(), plusButton.get()}) {
        const int step = button == plusButton ? 1 : -1;
        auto* tap = button->node->Need<ButtonExt>();  // a counter button itself keeps silent until it is held
        // A short tap counts on its click. A hold has already counted through OnButtonClickSignal,
        // which sets counted, so the click at its end adds nothing; the next press clears the
        // flag.
        tap->onDown.Add(this, &Spinner::OnPress);
        tap->onClick.Add(this, [this, step] { Tap(step); });
    }
    if (IsPlaced(countTB->node)) return;
    plusButton->SetSymbol("Plus");
    auto* minus = SceneObject::Make("minus", minusButton->node)->Add<Picture>();
    minus->SetColor(theme.ButtonStyle(minusButton->plate).color);
    minus->hitTarget = false;
    minus->node->SetSizeDelta({34, 8});
    minus->node->SetAnchoredPosition({0, 5});
    float side = 0;
    for (SpinnerButton* button : {minusButton.get(), plusButton.get()}) {
        button->node->SetAnchors({side, 0.5f}, {side, 0.5f});
        button->node->SetPivot({side, 0.5f});
        button->node->SetSizeDelta({arrowSize, arrowSize});
        side = 1;
    }
    // Leaves 96 + 12 = 108 free on each side: at a width of 340 the number gets 124.
    countTB->node->Fill(arrowSize + 12, 0, arrowSize + 12, 0);
    TextStyle style = theme.Style("heading");
    style.wrap = false;
    countTB->SetStyle(style);
}

void Spinner::Init() {
    UIComponent::Init();
    minusButton->OnButtonClickSignal.Add(this, &Spinner::LeftSpinnerClick);
    plusButton->OnButtonClickSignal.Add(this, &Spinner::RightSpinnerClick);
}

// Goes round at the ends: with a range of 1 to 5, a 6 becomes 1 and a 0 becomes 5. The equality
// test comes before that, so with a range of 1 to 1 a step to 2 comes back to 1 and is still
// signalled.
void Spinner::ChangeCount(int value) {
    if (value == _count) return;
    if (value > maxCount) value = minCount;
    if (value < minCount) value = maxCount;
    _count = value;
    UpdateText();
    changeCountSignal.Invoke(value);
}

void Spinner::UpdateText() { countTB->SetText(std::to_string(_count)); }

// Takes the bar over as a child and destroys the one before it, so value must not be the bar
// already held. Null leaves no bar.
void ScrollBar::SetBar(UIContainer* value) {
    if (_bar) _bar->node->Destroy();
    _bar = value;
    if (value) value->node->SetParent(node);
}

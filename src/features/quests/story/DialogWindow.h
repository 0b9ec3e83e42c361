/*
 * Splits a dialog window in two: the window handles taps and closing, while the layout inside it
 * moves header, footer and slots and leaves the slides to its DialogLoader. The window gets its
 * layout in DrawWindow, so that must run before ShowNextSlide or BeforeClose. closeSignal goes the
 * other way, from layout to window.
 */
#pragma once
#include "ui/windows/BaseWindow.h"

class ButtonSimpleFaded;
class DialogLoader;
class DialogWindowModel;

// A story told by the people of the farm: it slides in over the map, and a tap goes on.
class DialogWindowLayout : public UIComponent {
public:
    using UIComponent::Init;
    // Virtual, so that the layout with answers can add its condition.
    virtual void Init(DialogWindowModel* model);
    void DrawLayout();
    void SetOpenState();
    void SetOptionsState(bool enabled);
    void SetClosedState(std::function<void()> hideHandler);
    void BeforeClose();
    void ShowNextSlide();

    Signal<> closeSignal;
    Ref<SceneObject> dialogHeaderRectTransform, dialogFooterRectTransform;
    Ref<FadeGroup> dialogSlotsCanvasGroup, dialogBubbleCanvasGroup;
    Ref<ButtonSimpleFaded> buttonRepeat, buttonSkip;
    Ref<DialogLoader> dialogLoader;
    int dialogHeaderHideY = 140, dialogHeaderShowY = -10;
    float dialogHeaderTransitionTime = 0.1f;
    // Keep these in rising order: SetOptionsState takes a footer above dialogFooterShowY as one
    // raised for answers.
    int dialogFooterHideY = -510, dialogFooterShowY = -160, dialogFooterOpionsY = 0;
    float dialogFooterTransitionTime = 0.15f;
    float dialogSlotsHideAlpha = 0, dialogSlotsShowAlpha = 1, dialogSlotsAlphaTransitionTime = 0.1f;
    DialogWindowModel* model = nullptr;  // it keeps this layout

private:
    void OnPlayerClose() { closeSignal.Invoke(); }
    void OnReview();
    void OnChooseSignal(bool enabled);
    // offersAnswers picks the footer's height in SetOpenState. closing is set by SetClosedState
    // and cleared by SetOpenState.
    bool offersAnswers = false, closing = false;
    VIEW(DialogWindowLayout)
};

class OptionDialogWindowLayout : public DialogWindowLayout {
public:
    using DialogWindowLayout::Init;
    void Init(DialogWindowModel* model) override;
    VIEW(OptionDialogWindowLayout)
};

class DialogWindow : public BaseWindow {
public:
    DialogWindow() { IsAnimated = false; }  // its layout moves by itself
    void ShowNextSlide() { layout->ShowNextSlide(); }
    void DrawWindow() override;
    void BeforeClose() override { layout->BeforeClose(); }
    void OnOverlayClick() override { ShowNextSlide(); }

    Ref<SceneObject> content;
    Ref<DialogWindowLayout> layout;

protected:
    void CloseButtonClick() override;

private:
    VIEW(DialogWindow)
};

/*
 * Declares a hint that sends its button's click on as a signal, so whoever listens decides what
 * follows.
 */
#pragma once
#include "ui/hints/Hints.h"

class ButtonSimpleWithLabel;

// A name, and on demand a button that leads there.
class HintCostView : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(const std::string& name, const std::string& description, float verticalOffset = 0,
              float horizontalOffset = 0) override;
    // Call it after Init, which hides the button again.
    void DisplayHelperButton();
    // Changes the text alone and leaves the button's visibility as it is.
    void SetHelperButtonLabel(const std::string& text);
    void OnCreate() override;

    Signal<> OnHelperClickSignal;

private:
    void OnHelperClick() { OnHelperClickSignal.Invoke(); }

    Ref<ButtonSimpleWithLabel> _buttonHelp;
    VIEW(HintCostView)
};

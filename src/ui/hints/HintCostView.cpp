/*
 * Shows a hint with a name only and a help button that stays hidden until it is asked for; a click
 * on it is passed on through OnHelperClickSignal.
 */
#include "ui/hints/HintCostView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/Buttons.h"

PARTS(HintCostView, HintBaseView, MINOR, _buttonHelp)
TEMPLATE(HintCostView, "Prefabs/Hints/HintViews/HintCostView")

void HintCostView::OnCreate() {
    HintBaseView::OnCreate();
    _buttonHelp->OnButtonClickSignal.Add(this, &HintCostView::OnHelperClick);
}

void HintCostView::Init(const std::string& name, const std::string&, float verticalOffset, float horizontalOffset) {
    // The description is dropped here: the empty text makes the base class hide that field.
    HintBaseView::Init(name, "", verticalOffset, horizontalOffset);
    _buttonHelp->SetVisible(false);
}

void HintCostView::DisplayHelperButton() { _buttonHelp->SetVisible(true); }
void HintCostView::SetHelperButtonLabel(const std::string& text) { _buttonHelp->SetLabelText(text); }

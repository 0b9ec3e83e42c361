/*
 * Passes a tap on the button of a locked item on to onClickSignal, and writes the hint text only
 * when DrawDescription is called.
 */
#include "features/production/research/LockedResearchView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

PARTS(LockedResearchView, UIComponent, button, labelTF)

void LockedResearchView::OnCreate() {
    UIComponent::OnCreate();
    button->OnButtonClickSignal.Add(this, &LockedResearchView::OnButtonClick);
}

void LockedResearchView::DrawDescription() { labelTF->SetText(Translate("ui_research_complete_to_unlock")); }

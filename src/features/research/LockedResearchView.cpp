/*
 * Binds the button to its handler once, at creation, and sets a translated label that tells the
 * player to complete research to unlock.
 */
#include "features/research/LockedResearchView.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "ui/Buttons.h"
#include "ui/TextField.h"

PARTS(LockedResearchView, UIComponent, button, labelTF)

void LockedResearchView::OnCreate() {
    UIComponent::OnCreate();
    button->OnButtonClickSignal.Add(this, &LockedResearchView::OnButtonClick);
}

void LockedResearchView::DrawDescription() { labelTF->SetText(Translate("ui_research_complete_to_unlock")); }

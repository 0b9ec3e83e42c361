/*
 * Draws a requirement that is met through a quest: its text, and a button that carries the quest's
 * name and leads to its window. The click handler is attached while the view is on stage and
 * detached when it leaves.
 */
#include "features/quests/LockedQuestView.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "data/Quests.h"
#include "engine/Parts.h"
#include "features/hud/HelperController.h"
#include "ui/Buttons.h"

PARTS(LockedQuestView, LockedRequirementView, questButton)

void LockedQuestView::DrawDescription(const std::string& text) {
    SetRequirementText(data && data->HasDebugInfo() ? text + "\n" + data->DebugInfo : text);
    // The quest may be unknown to the library, or there may be no data; the button then gets the
    // general "go" label.
    QuestData* quest = data ? Library::Instance().GetQuest(data->id) : nullptr;
    questButton->SetLabelText(quest ? quest->name : Translate("ui_button_go"));
}

void LockedQuestView::AfterAddedToStage() {
    LockedRequirementView::AfterAddedToStage();
    questButton->OnButtonClickSignal.Add(this, &LockedQuestView::OnIconClick);
}

void LockedQuestView::AfterRemovedFromStage() {
    questButton->OnButtonClickSignal.Remove(this, &LockedQuestView::OnIconClick);
    Clear();
    LockedRequirementView::AfterRemovedFromStage();
}

void LockedQuestView::OnIconClick() {
    HelperController::HideHelper(true);
    // Both the data and its callback may be absent; a click then only hides the helper.
    if (data && data->showQuestWindowCallback) data->showQuestWindowCallback(data->id);
}

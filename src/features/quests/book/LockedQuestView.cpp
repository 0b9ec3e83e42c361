/*
 * Fills in a locked requirement's text, labels its button with the quest's name and, 0.3 seconds
 * after coming on stage, points the helper at the button. A click hides the helper and hands the
 * quest's id to the callback in the data.
 */
#include "features/quests/book/LockedQuestView.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/HelperController.h"

PARTS(LockedQuestView, LockedRequirementView, questButton)

void LockedQuestView::DrawDescription(const std::string& text) {
    SetRequirementText(data && data->HasDebugInfo() ? text + "\n" + data->DebugInfo : text);
    QuestData* quest = data ? Library::Instance().GetQuest(data->id) : nullptr;
    questButton->SetLabelText(quest ? quest->name : Translate("ui_button_go"));
}

void LockedQuestView::AfterAddedToStage() {
    LockedRequirementView::AfterAddedToStage();
    Hear(questButton->OnButtonClickSignal, &LockedQuestView::OnIconClick);
    helperDelay = Tween::DelayedCall([this] { ShowHelper(); }, 0.3f)->SetTarget(this);
}

void LockedQuestView::AfterRemovedFromStage() {
    // The delayed call captures this, so it is stopped before the view leaves the stage.
    if (helperDelay) helperDelay->Kill();
    Clear();
    LockedRequirementView::AfterRemovedFromStage();
}

void LockedQuestView::ShowHelper() {
    if (!isAddedToStage) return;
    auto hand = New<HelperData>(questButton->node);
    hand->Id = "questButton";
    // The helper keeps this function for itself, so a weak reference lets the view go meanwhile.
    hand->ShowHelper = [self = Weak(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(hand);
}

void LockedQuestView::OnIconClick() {
    HelperController::HideHelper(true);
    if (data && data->showQuestWindowCallback) data->showQuestWindowCallback(data->id);
}

/*
 * Shows the construction of an object as a bar of stages and keeps it in step with the object's
 * state. DrawContent sets the bar to the current stage; a later state change moves it through
 * MoveProgress, and SetLevelComplete redraws the window when the bar arrives. While the bar moves,
 * progressMoves holds back further moves and the frame updates. If the target is also an
 * IObjectDialog, its dialog is shown on entering the stage and can be reviewed by a button.
 */
#include "world/windows/BuildWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/TextField.h"
#include "world/entities/ObjectModel.h"
#include "world/objects/IObjectDialog.h"

// The parts after OPTIONAL can be null and are tested before use; progress is used without a test.
PARTS(BuildWindow, UpgradeWindow, progress, OPTIONAL, stageText, reviewDialogButton)
WINDOW(BuildWindow, "build", "ObjectWindow/UpgradeWindow/BuildWindow")

void BuildWindow::Init() {
    UpgradeWindow::Init();
    progress->OnComplete.Add(this, &BuildWindow::SetLevelComplete);
    if (!reviewDialogButton) return;
    reviewDialogButton->SetSymbol("💬");
    reviewDialogButton->OnButtonClickSignal.Add(this, &BuildWindow::OnReviewDialogButtonClick);
}

// Its story

IObjectDialog* BuildWindow::story() const { return As<IObjectDialog>(target); }

void BuildWindow::AfterAddedToStage() {
    UpgradeWindow::AfterAddedToStage();
    if (story()) story()->ShowViewDialog();
}

// Needs a story. DrawContent hides the button when there is none.
void BuildWindow::OnReviewDialogButtonClick() { story()->ReviewDialogs(); }

// What is built

std::string BuildWindow::GetConstructionTimeLeftDescription() const {
    return Translate("ui_buildup_time_left_description");
}
bool BuildWindow::IsEnableToDraw() const { return unlockTarget() && !unlockTarget()->isConstructed(); }
int BuildWindow::GetRequiredConstructionLevel() const { return unlockTarget()->GetBuildupLevel(); }
int BuildWindow::GetRequiredWorkerCount() const { return unlockTarget()->GetBuildupWorkerCount(); }
BuildWindow::Costs BuildWindow::GetConstructionCosts() const { return unlockTarget()->GetBuildupCosts(); }
bool BuildWindow::IsEnoughResourceToConstruction() const { return target->isEnoughResourcesToBuild(); }
bool BuildWindow::IsLevelReachedToConstruction() const { return unlockTarget()->IsLevelReachedToBuild(); }
int BuildWindow::GetConstructionTime() const { return unlockTarget()->GetBuildupTime(); }
std::string BuildWindow::GetIconUrl() const { return target->GetBuildupIconUrl(); }

std::string BuildWindow::GetBuildButtonLabel() const {
    const std::string alias = unlockTarget()->GetUpgradeButtonAlias();
    return Translate(alias.empty() ? "ui_button_build" : alias);
}

// Its stages

int BuildWindow::GetProgressSegmentCount() const { return unlockTarget()->GetBuildupCount(); }

int BuildWindow::GetProgressIndex() const {
    // An index of -1 counts as all stages done: with 3 buildups it gives 3, a full bar.
    const int index = unlockTarget()->GetBuildupIndexInUpgrades();
    return index == -1 ? unlockTarget()->GetBuildupCount() : index;
}

void BuildWindow::DrawStages(int count) {
    // A single stage needs neither bar nor caption.
    progress->node->SetActive(count > 1);
    progress->Initialize(shownStage, count);
    if (!stageText) return;
    stageText->SetVisible(count > 1);
    // The index starts at 0 and the caption at 1. With 3 stages, index 0 reads as stage 1, and
    // index 3, when all are done, is held at 3.
    stageText->SetText(Translate("ui_build_stage", {{"stage", std::to_string(std::min(shownStage + 1, count))},
                                                    {"count", std::to_string(count)}}));
}

void BuildWindow::DrawContent() {
    if (!IsEnableToDraw()) return Close();
    shownStage = GetProgressIndex();
    progressMoves = false;
    DrawStages(GetProgressSegmentCount());
    if (reviewDialogButton) reviewDialogButton->SetVisible(story() && story()->dialogData());
    UpgradeWindow::DrawContent();
}

void BuildWindow::AfterRemovedFromStage() {
    progress->Clear();
    UpgradeWindow::AfterRemovedFromStage();
}

void BuildWindow::OnObjectStateChange() {
    // Construction and waiting are handled before the bar, so it moves just for a finished stage.
    // A change during a move is left to the redraw at its end.
    if (unlockTarget()->isUnderConstruction()) Redraw();
    else if (unlockTarget()->IsPendingNow()) Close();  // the player wakes it on the map
    else if (!progressMoves) MoveProgress(GetProgressIndex());
}

// The window is drawn anew, or closes, when the bar has arrived.
void BuildWindow::MoveProgress(int stage) {
    // From shown stage 1 to 2 the bar is sent off and OnComplete finishes the job. If the stage is
    // already shown, the bar has nowhere to go, so the completion is called directly.
    progressMoves = stage != shownStage;
    shownStage = stage;
    if (!progressMoves) return SetLevelComplete();
    progress->SetLevel(stage);
    buildButton->SetInteractable(false);
    skipButton->SetInteractable(false);
}

void BuildWindow::SetLevelComplete() {
    Redraw();
    // The target is tested again because the redraw may have closed the window.
    if (unlockTarget() && !unlockTarget()->isProcessing()) TrySelectWorkers();
}

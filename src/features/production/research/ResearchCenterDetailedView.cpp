/*
 * Draws one research in full and turns clicks on its buttons into calls to the centre's model.
 * DrawView notes the wish and shrinks away what is shown, if anything; Show then moves the
 * listeners to the new centre and research and redraws. From then on timer ticks, purchases and
 * changes in the number of characters each redraw their own part. AfterRemovedFromStage takes the
 * listeners off and forgets centre and research, so the next DrawView shows its research at once,
 * without the animation.
 */
#include "features/production/research/ResearchCenterDetailedView.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/characters/selection/WorkerSelector.h"
#include "features/economy/costs/CostButtons.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/HelperController.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

PARTS(ResearchRewardLoader, ItemLoader::ScrollableItemLoader)
PARTS(ResearchCenterDetailedView, UIComponent, containerForAnimation, title, stageProgress, rewardLoader,
      characterSelector, timerView, buttonSpend, skipButton, headerRibbon, researchCompleteText, startCaption)

void ResearchRewardLoader::AddListeners(BaseRenderableItem* item) {
    As<ResearchRewardItem>(item)->showHelperSignal.Add(this, &ResearchRewardLoader::OnShowHelper);
}

void ResearchRewardLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    ScrollableItemLoader::AddedToLoader(item, model);
    // The flag is read as the card is added, so MainDraw sets it before it fills the loader.
    As<ResearchRewardItem>(item)->SetHelpButtonVisible(helpButtonVisible);
}

void ResearchCenterDetailedView::Init() {
    characterSelector->executeSlotWorkerHelperSignal.Add(this, &ResearchCenterDetailedView::ExecuteSlotHelper);
    buttonSpend->OnButtonClickSignal.Add(this, &ResearchCenterDetailedView::StartResearch);
    // DrawSpendButton makes the button non-interactive while the centre is busy; a click on it is
    // then answered with this notice.
    buttonSpend->onNonActiveButtonClick.Add(
        this, [this] { objectModel->ShowObjectNotification(Translate("ui_btn_upgrade_hint_disabled")); });
    rewardLoader->showHelperSignal.Add(this, &ResearchCenterDetailedView::OnRewardHelp);
    startCaption->SetText(Translate("ui_button_start"));
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &ResearchCenterDetailedView::OnSkipButtonClick);
    researchCompleteText->SetText(Translate("ui_research_completed"));
}

WorkersController* ResearchCenterDetailedView::workerController() const {
    return objectModel->userData->locationHandler()->workerController();
}

void ResearchCenterDetailedView::DrawView(ResearchCenterObjectModel* centre, ResearchModel* research,
                                          bool showArrowPointer) {
    // Compared with the wish, not with what is shown: a second call for the same research while
    // the old one still shrinks does not start the animation again.
    if (std::exchange(wantedResearch, research) == research) return;
    // Killing a running animation also drops the Show that was waiting in it, so a research passed
    // over by quick clicks is never drawn.
    StopAnimation();
    // With nothing on show there is nothing to shrink, so the research appears at once.
    if (!activeResearch) return Show(centre, research, showArrowPointer);
    SceneObject* middle = containerForAnimation->node;
    FadeGroup* fading = containerForAnimation->canvasGroup();
    // Until the swap the buttons still act on the old research, so the container takes no clicks.
    containerForAnimation->SetHitAreaEnabled(false);
    drawAnimationSequence = New<Sequence>();
    drawAnimationSequence->Append(Animate::Scale(middle, 0.f, 0.2f))->Join(Animate::Fade(fading, 0, 0.2f));
    // Runs at scale 0 and alpha 0, so the swap is not seen. The Refs keep centre and research
    // alive for the 0.2 s until then.
    drawAnimationSequence->Call([this, centre = Ref(centre), research = Ref(research), showArrowPointer] {
        HelperController::HideHelper(true);
        containerForAnimation->SetHitAreaEnabled(true);
        Show(centre, research, showArrowPointer);
    });
    drawAnimationSequence->Append(Animate::Fade(fading, 1, 0.2f))->Join(Animate::Scale(middle, 0.6f, 0.2f));
    // After reaching 0.6 during the fade, the scale overshoots to 1.05, falls back to 0.97 and
    // settles at 1. Shrinking takes 0.2 s and growing 0.8 s, one second in all.
    for (float scale : {1.05f, 0.97f, 1.f}) drawAnimationSequence->Append(Animate::Scale(middle, scale, 0.2f));
}

void ResearchCenterDetailedView::StopAnimation() {
    if (drawAnimationSequence) std::exchange(drawAnimationSequence, nullptr)->Kill();
    // The animation may be killed at any point, so scale, alpha and hit area are all put back.
    // Otherwise a kill before the swap would leave the container deaf to clicks.
    containerForAnimation->node->SetScale(1);
    containerForAnimation->SetAlpha(1);
    containerForAnimation->SetHitAreaEnabled(true);
}

void ResearchCenterDetailedView::Show(ResearchCenterObjectModel* centre, ResearchModel* research,
                                      bool showArrowPointer) {
    // Has to come before the two assignments below, because it finds the signals to leave through
    // the old centre and research.
    StopListening();
    objectModel = centre;
    activeResearch = research;
    research->OnPurchaseCompleteSignal.Add(this, &ResearchCenterDetailedView::OnCostsChange);
    centre->GetTimer()->tickSignal.Add(this, &ResearchCenterDetailedView::OnTimerTick);
    workerController()->characterCountChangeSignal.Add(this, &ResearchCenterDetailedView::DrawWorkerLoader);
    MainDraw();
    // MainDraw has by now drawn the slots for this research's number of workers, which the
    // selection is to fill.
    TrySelectWorkers();
    // MainDraw has also settled whether the start button is visible; a research that cannot be
    // started here gets no arrow.
    if (showArrowPointer && buttonSpend->visible()) PanelArrowPointer::ShowArrowPointerAt(buttonSpend.get(), 0, 0, 6);
}

void ResearchCenterDetailedView::StopListening() {
    // Centre and research are set together and cleared together, so this one check covers
    // objectModel too.
    if (!activeResearch) return;
    activeResearch->OnPurchaseCompleteSignal.Remove(this, &ResearchCenterDetailedView::OnCostsChange);
    if (auto* timer = objectModel->GetTimer()) timer->tickSignal.Remove(this, &ResearchCenterDetailedView::OnTimerTick);
    if (auto* workers = workerController())
        workers->characterCountChangeSignal.Remove(this, &ResearchCenterDetailedView::DrawWorkerLoader);
    PanelArrowPointer::RemoveArrow();
}

void ResearchCenterDetailedView::AfterRemovedFromStage() {
    // The listeners go first, while the pointers they are reached through are still set.
    StopListening();
    StopAnimation();
    characterSelector->Clear();
    // Without this, DrawView would take the same research for already drawn when the view comes
    // back.
    wantedResearch = nullptr;
    activeResearch = nullptr;
    objectModel = nullptr;
}

// Drawing

void ResearchCenterDetailedView::MainDraw() {
    const bool open = activeResearch->status() == ResearchModel::UNLOCKED;
    title->SetText(activeResearch->title());
    stageProgress->DrawStages(*activeResearch);
    // Set before Fill, and the old cards are removed, so that the new ones are added with the
    // present value.
    rewardLoader->helpButtonVisible = activeResearch->isResearchStarted();
    rewardLoader->RemoveItems();
    rewardLoader->Fill("research_reward_item", activeResearch->rewardModels);
    headerRibbon->SetActive(!open);
    characterSelector->SetVisible(open && activeResearch->workerCount() > 0);
    DrawWorkerLoader();
    DrawSlotLoader();
    timerView->SetVisible(open);
    timerView->DrawView(Translate("ui_research_takes"), activeResearch->GetStringCycleTime(), true);
    // Hidden to begin with; OnTimerTick below shows it again only if this very research is under
    // way here and its timer can be skipped.
    skipButton->SetVisible(false);
    DrawSpendButton();
    OnTimerTick();
    objectModel->DrawViewDispatch();
}

void ResearchCenterDetailedView::DrawWorkerLoader() {
    characterSelector->SetWorkCycleTime(activeResearch->cycleTime());
    characterSelector->SetRecruitButtonVisibility(workerController()->GetRecruitButtonEnabled());
    characterSelector->SetCharacterLoaderVisible(!objectModel->isBusy());
    characterSelector->DrawCharacterLoader(workerController());
}

// Who was chosen for another research stays chosen, as far as there are places.
void ResearchCenterDetailedView::DrawSlotLoader() {
    const bool busy = objectModel->isBusy();
    // An idle centre keeps the present choice. A centre busy with this research shows the
    // characters at work on it, and one busy with another research shows empty slots; in both
    // cases the slots are locked.
    WorkerSelector::Characters engaged = busy ? WorkerSelector::Characters() : characterSelector->selectedWorkers;
    if (isCurrentResearchActive()) engaged = objectModel->GetWorkingCharacters();
    characterSelector->DrawSlotLoader(engaged, activeResearch->workerCount());
    busy ? characterSelector->Lock() : characterSelector->Unlock();
}

void ResearchCenterDetailedView::DrawSpendButton() {
    // While the centre works on this research the button is gone; while it works on another one
    // the button stays visible but cannot be used.
    buttonSpend->SetVisible(activeResearch->status() == ResearchModel::UNLOCKED && !isCurrentResearchActive());
    buttonSpend->SetInteractable(!objectModel->isBusy());
    buttonSpend->SetCosts(activeResearch->costs(), "cost-item-with-outline");
    DrawSpendPlate(0);
    for (auto& cost : activeResearch->costs())
        Hear(cost->changeAmountSignal(), &ResearchCenterDetailedView::DrawSpendPlate);
}

// The argument only fits the signal and is not used: the plate depends on all costs together, so
// they are read anew.
void ResearchCenterDetailedView::DrawSpendPlate(int) {
    buttonSpend->SetPlate(PlateFor(activeResearch->costs()));
    // Reads the plate that the line above has just set, so the two cannot change places.
    startCaption->SetStyle(
        theme.ButtonStyle(buttonSpend->plate, objectModel->isBusy() ? PlateState::Disabled : PlateState::Rest));
}

void ResearchCenterDetailedView::OnTimerTick() {
    // The timer belongs to the centre and ticks for whatever it works on, so ticks are ignored
    // while another research is on show.
    if (!isCurrentResearchActive()) return;
    const BaseTimer* timer = objectModel->GetTimer();
    timerView->UpdateTime(timer->GetTimeActiveFormat());
    skipButton->SetVisible(timer->canSkip());
    skipButton->SetPrice(objectModel->skipAmount());
}

// Workers and buttons

void ResearchCenterDetailedView::TrySelectWorkers() {
    if (activeResearch->isEnoughResourceToStart()) SelectWorkers();
}

void ResearchCenterDetailedView::SelectWorkers() {
    for (int i = 0; i < activeResearch->workerCount(); ++i) characterSelector->SelectWorkerByPriority(false);
}

void ResearchCenterDetailedView::OnCostsChange() {
    DrawSpendButton();
    TrySelectWorkers();
}

void ResearchCenterDetailedView::StartResearch() {
    if (!activeResearch) return;
    // TrySelectWorkers picks workers ahead only when the resources suffice; with too few, the
    // picking is made up for here.
    if (!activeResearch->isEnoughResourceToStart()) SelectWorkers();  // nothing is bought that nobody can work with
    // The number has to match exactly: with two places and one worker chosen, nothing starts and
    // the player gets a hint. A research that needs no workers passes with none chosen.
    if (characterSelector->GetSelectedWorkerCount() != activeResearch->workerCount()) {
        characterSelector->ShowWorkerHelper(true);
        return objectModel->ShowObjectNotification(Translate("ui_error_select_worker_first"));
    }
    if (workerController()->IsCharactersCanStartWork(characterSelector->selectedWorkers,
                                                     static_cast<float>(activeResearch->cycleTime()), true))
        objectModel->StartResearch(activeResearch, characterSelector->GetSelectedWorkerIds());
}

void ResearchCenterDetailedView::OnSkipButtonClick() {
    // The button may be pressed some time after the last tick, so the timer is asked again.
    if (objectModel && objectModel->GetTimer()->canSkip()) objectModel->SkipResearch(activeResearch);
}

void ResearchCenterDetailedView::ExecuteSlotHelper() {
    workerController()->ExecuteSlotWorkerHelper(objectModel->GetRandomBottomInnerBorderPoint(),
                                                characterSelector->GetWorkCycleTime(), [](auto&) {});
}

/*
 * Declares the full view of one research and the loader for its reward cards. The view holds a
 * centre and a research as a pair: Show sets both and removal from the stage clears both, and most
 * private methods count on the pair being there. DrawView is the way in; the buttons and signals
 * lead to the private methods.
 */
#pragma once
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/production/research/ResearchItems.h"
#include "ui/lists/ItemLoader.h"

class ButtonSimplePremium;
class ButtonSpend;
class ObjectTimerView;
class Sequence;
class WorkerSelector;
class WorkersController;

class ResearchRewardLoader : public ItemLoader::ScrollableItemLoader {
public:
    // Taken over by a card when it is added; changing it does not touch the cards already there.
    bool helpButtonVisible = false;
    Signal<IResearchReward*> showHelperSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;

private:
    void OnShowHelper(IResearchReward* reward) { showHelperSignal.Invoke(reward); }
    VIEW(ResearchRewardLoader)
};

// One research in full: what it unlocks, how far it is, and where its next stage is started or skipped.
class ResearchCenterDetailedView : public UIComponent {
public:
    void Init() override;
    void DrawView(ResearchCenterObjectModel* centre, ResearchModel* research, bool showArrowPointer);
    void AfterRemovedFromStage() override;

private:
    // Both conditions are needed: the centre's research is found by a stored id, which alone does
    // not say that work is going on. Needs objectModel to be set.
    bool isCurrentResearchActive() const {
        return objectModel->activeResearch() == activeResearch.get() && objectModel->isBusy();
    }
    // Reached through the centre's user data, so it can be called only while objectModel is set.
    WorkersController* workerController() const;
    void Show(ResearchCenterObjectModel* centre, ResearchModel* research, bool showArrowPointer);
    void StopAnimation();
    void MainDraw();
    void DrawWorkerLoader();
    void DrawSlotLoader();
    void DrawSpendButton();
    void DrawSpendPlate(int);
    void TrySelectWorkers();
    void SelectWorkers();
    void OnTimerTick();
    void OnCostsChange();
    void StartResearch();
    void OnSkipButtonClick();
    void ExecuteSlotHelper();
    void OnRewardHelp(IResearchReward* reward) { activeResearch->RewardHelper(reward); }
    void StopListening();

    Ref<UIContainer> containerForAnimation;
    Ref<TextField> title, researchCompleteText;
    Ref<ResearchProgressView> stageProgress;
    Ref<ResearchRewardLoader> rewardLoader;
    Ref<WorkerSelector> characterSelector;
    Ref<ObjectTimerView> timerView;
    Ref<ButtonSpend> buttonSpend;
    Ref<TextField> startCaption;  // on it, before its price
    Ref<ButtonSimplePremium> skipButton;
    Ref<SceneObject> headerRibbon;
    Ref<ResearchCenterObjectModel> objectModel;
    Ref<ResearchModel> activeResearch;
    Ref<ResearchModel> wantedResearch;  // it is shown once the one before has shrunk away
    // Kept so that a new wish or the removal from the stage can cut it short, together with the
    // Show waiting in it.
    Ref<Sequence> drawAnimationSequence;
    VIEW(ResearchCenterDetailedView)
};

/*
 * Runs the window of a quest set through its rest states and its active state. InitParameters
 * binds the set, DrawContent picks the view, and RemoveTargetListeners lets the set go. When a
 * reward is taken, the progress bar steps ahead at once and a counter flies to the gift box.
 * CheckSetEnd runs both when a quest's state changes and when a counter lands, and it acts once no
 * counter is in flight: it claims the bonus, offers to finish, or corrects the bar.
 */
#include "app/base/Translator.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/GameResource.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "features/quests/sets/QuestSetViews.h"
#include "foundation/AnimationUtil.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/TimerViews.h"
#include "ui/controls/UseRandomView.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "world/windows/ObjectWindow.h"

TEMPLATE(TextField, "Prefabs/Items/QuestSet/QuestSetFlyingCounter")

namespace {
class QuestSetBonusView : public InteractiveImageLoader {
public:
    void AfterAddedToStage() override { onClick().Add(this, &QuestSetBonusView::OnBonusClick); }

protected:
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    void InitHint() override { As<HintBaseView>(hint)->Init("", Translate("quest_set_bonus_hint_description")); }

private:
    void OnBonusClick() { ShowHint(); }
    VIEW(QuestSetBonusView)
};
PARTS(QuestSetBonusView, InteractiveImageLoader)

// The way to the bonus, a step for each quest; when the time is over, the button that ends the set.
class QuestSetProgressView : public UIComponent {
public:
    Vec2 giftBoxPosition() const { return _bonusView->node->worldPosition(); }

    void Init() override {
        _finishButton->SetLabelText(Translate("ui_btn_quest_set_finish"));
        _finishButton->OnButtonClickSignal.Add(this, &QuestSetProgressView::OnFinishButtonClick);
    }
    // Sets the bar to the model's own count. With 2 of 5 quests completed it starts at level 2 of
    // 5, and shownLevel becomes 2. A layout of another type has no bonus image, so an empty
    // address is passed.
    void InitParameters(QuestSetObjectModel* set) {
        _model = set;
        auto* layout = As<const QuestSetLayoutConfig>(&set->layoutConfig());
        _bonusView->LoadBox(layout ? layout->bonusImageUrl() : "");
        _segmentedProgress->Initialize(set->completedQuestAmount(), set->questsAmount());
        shownLevel = set->completedQuestAmount();
    }
    // A reward counts before its reply, which may refuse it, or may come to a window that was opened meanwhile.
    void ShowAnswered() {
        // Say 2 quests are completed and the bar was moved ahead to 3. If the reward is accepted
        // the count becomes 3 and nothing is redrawn; if it is refused the count stays 2 and the
        // bar goes back.
        if (shownLevel != _model->completedQuestAmount()) InitParameters(_model);
    }
    void DrawProgress(int value) {
        // The pulse belongs to the finish button, which the bar now replaces.
        attention.Stop();
        ShowOnly(_barContainer, {_finishViewContainer});
        _segmentedProgress->SetLevel(value);
        shownLevel = value;
    }
    void DrawFinishView() {
        const std::string progress =
            std::to_string(_model->completedQuestAmount()) + "/" + std::to_string(_model->questsAmount());
        ShowOnly(_finishViewContainer, {_barContainer});
        _finishDescription->SetText(Translate("ui_quest_set_finish_description", {{"progress", progress}}));
        // The button stays locked while a request is under way; drawing this view again afterwards
        // unlocks it.
        _finishButton->SetInteractable(!_model->isProcessing());
        attention.PulseAndShine(_finishButton->node, 1.5f);
    }
    void AnimateGiftBox() { AnimationUtil::Pulse(_bonusView->node, 1.2f, 0.3f, 1); }
    void AfterRemovedFromStage() override { attention.Stop(); }

    Ref<UIContainer> _barContainer, _finishViewContainer;
    Ref<SegmentedProgress> _segmentedProgress;
    Ref<QuestSetBonusView> _bonusView;
    Ref<TextField> _finishDescription;
    Ref<ButtonSimpleWithLabel> _finishButton;

private:
    void OnFinishButtonClick() {
        // Locked before the call, so a second tap can't send Finish twice.
        _finishButton->SetInteractable(false);
        if (_model) _model->Finish();
    }

    // Weak, so the bar doesn't keep a set alive after the window has released it.
    Weak<QuestSetObjectModel> _model;
    ButtonAttention attention;
    // The level on show, which may run one ahead of the model's count until the reply arrives.
    int shownLevel = 0;
    VIEW(QuestSetProgressView)
};
PARTS(QuestSetProgressView, UIComponent, _barContainer, _finishViewContainer, _segmentedProgress, _bonusView,
      _finishDescription, _finishButton)

// Shows a set before its start, while it runs, or while it rests.
class QuestSetWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        for (UIComponent* view : std::initializer_list<UIComponent*>{startView, activeView, cooldownView, progressView})
            view->Init();
        taskTitle->SetText(Translate("ui_quest_set_task_title"));
        randomView->Init("user-random-reward-small");
        startView->startSignal.Add(this, &QuestSetWindow::StartSetHandler);
        cooldownView->skipSignal.Add(this, &QuestSetWindow::SkipCooldownHandler);
        activeView->loader->messageSignal.Add(this, &QuestSetWindow::ShowActionComment);
        activeView->loader->animateSignal.Add(this, &QuestSetWindow::AnimateRewardSignal);
        activeView->loader->questGetRewardSignal.Add(this, &QuestSetWindow::OnQuestGetReward);
    }
    void OnAnimationEnd() override {
        // The target may already have been removed by the time the opening animation ends. The
        // set's messages are heard from here on, after the commentators have their data.
        if (!set) return;
        commentatorController->SetCommentatorsData(set->commentatorsData());
        commentatorController->DrawCommentators(true);
        Hear(set->messageSignal, &QuestSetWindow::ShowActionComment);
    }
    void BeforeClose() override {
        ObjectWindow::BeforeClose();
        MoveCommentators(offScreen);
    }

    Ref<QuestSetStartView> startView;
    Ref<QuestSetActiveView> activeView;
    Ref<QuestSetCooldownView> cooldownView;
    Ref<QuestSetProgressView> progressView;
    Ref<TextField> taskTitle;
    Ref<ObjectTimerView> timerView;
    Ref<UseRandomView> randomView;
    Ref<CommentatorViewController> commentatorController;

protected:
    void InitParameters() override {
        // The cast to a reference throws std::bad_cast for a target of another type, so the rest
        // of the window can rely on set.
        set = &dynamic_cast<QuestSetObjectModel&>(*target);
        objectTimer = set->GetTimer();
        Hear(objectTimer->tickSignal, &QuestSetWindow::UpdateView);
        Hear(set->QuestStateChangeSignal(), &QuestSetWindow::CheckSetEnd);
        activeView->SetModel(set);
        // Hides all three views until DrawContent has chosen one.
        DrawState(nullptr);
        // A move still running from before would pull the commentators away from the position set
        // next. Starting off screen lets the first MoveCommentators slide them in.
        Tween::KillAll(commentatorController->node);
        commentatorController->node->SetAnchoredPosition({offScreen, 0});
    }
    void RemoveTargetListeners() override {
        if (!set) return;
        // The list drops its subscription while the set is still held; clearing set comes last and
        // marks the window as unbound for OnAnimationEnd and for a repeated call.
        activeView->SetModel(nullptr);
        commentatorController->ClearCommentators();
        for (auto& counter : std::exchange(_animatedTexts, {})) counter->Destroy();
        set = nullptr;
    }
    void DrawContent() override {
        // While a request is under way the view on show stays as it is.
        if (set->isProcessing()) return;
        if (set->canStart()) DrawStartState();
        else if (set->isOnCooldown()) DrawCooldownState();
        else DrawActiveState();
    }

private:
    // Horizontal anchored positions of the commentators: hidden, next to the running set, and
    // inside the window during a rest state.
    static constexpr float offScreen = -2000, besideWindow = 0, inWindow = 340;

    void DrawState(UIContainer* view) { ShowOnly(view, {startView, activeView, cooldownView}); }
    void DrawRestState(QuestSetRestView* view) {
        commentatorController->HideComments();
        DrawState(view);
        view->SetRandoms(set->GetRandomResources());
        MoveCommentators(inWindow);
    }
    void DrawStartState() {
        DrawRestState(startView);
        startView->SetDescription(set->layoutConfig().startDescription());
    }
    void DrawCooldownState() {
        DrawRestState(cooldownView);
        UpdateView();
    }
    void DrawActiveState() {
        MoveCommentators(besideWindow);  // also on a tablet, where the window leaves them room
        // A bonus that is ready is claimed at once, and the quest list isn't drawn for it.
        if (set->canGetBonus()) return set->GetBonus();
        DrawState(activeView);
        activeView->DrawView();
        auto& randoms = set->GetRandomResources();
        randomView->Init(AbstractItemLoader::Data(randoms.begin(), randoms.end()));
        HideLostBonus();
        timerView->SetVisible(objectTimer->running());
        timerView->DrawView(Translate("ui_quest_set_time_left_descr"), objectTimer->GetTimeUSFormat(), false);
        // The order matters. DrawProgress makes the bar visible, the layout then gives it a width,
        // and InitParameters builds the steps and replaces the level 0 with the real one.
        // DrawFinishView comes last because it hides the bar and reads the model that
        // InitParameters has set.
        progressView->DrawProgress(0);
        Layout::Now(frame->transformContent);  // the bar's steps need its width
        progressView->InitParameters(set);
        if (set->canFinish()) progressView->DrawFinishView();
    }
    // It is for those who do all errands in time.
    void HideLostBonus() {
        // One expired quest is enough to lose the bonus.
        if (std::ranges::any_of(set->quests(), &QuestSetModel::isExpired)) randomView->SetVisible(false);
    }
    void UpdateView() {
        // The timer ticks in both states, so the tick goes to whichever display the set's state
        // calls for.
        if (set->isOnCooldown()) cooldownView->UpdateTimer(objectTimer, set->skipAmount());
        else timerView->UpdateTime(objectTimer->GetTimeUSFormat());
    }
    void MoveCommentators(float x) {
        Tween::KillAll(commentatorController->node);
        Animate::MoveX(commentatorController->node, x, 0.5f, Space::Anchored);
    }

    void StartSetHandler() { set->Start(); }
    void SkipCooldownHandler() {
        if (!objectTimer->canSkip()) return;
        set->Skip();
        cooldownView->SetSkipButtonEnabled(false);
    }
    void ShowActionComment(const std::string& action) { commentatorController->ShowActionComment(action); }
    // Moves the bar before the model has counted the quest: with 2 completed it shows 3.
    // CheckSetEnd brings it back if the count doesn't follow.
    void OnQuestGetReward() { progressView->DrawProgress(set->completedQuestAmount() + 1); }

    // A counter flies from a quest's button into the gift box.
    void AnimateRewardSignal(Vec2 startPosition) {
        Ref<SceneObject> counter =
            PrefabUtil::GetPrefabInstance<TextField>("Prefabs/Items/QuestSet/QuestSetFlyingCounter", frame->node)->node;
        counter->SetWorldPosition(startPosition);
        counter->SetScale(0);
        // Keeping the counter in this list is what makes CheckSetEnd wait for its landing, and
        // lets RemoveTargetListeners destroy it if the set goes first.
        _animatedTexts.push_back(counter);
        // It grows for 0.2 s, flies for 0.5 s and shrinks for 0.2 s, so it lands about 0.9 s after
        // the start.
        New<Sequence>()
            ->Append(Animate::Scale(counter, 1, 0.2f))
            ->Append(Animate::Move(counter, progressView->giftBoxPosition(), 0.5f, Space::World))
            ->Append(Animate::Scale(counter, 0, 0.2f))
            ->SetTarget(counter)
            ->OnComplete([this, flown = counter.get()] { OnAnimationCompete(flown); });
    }
    void OnAnimationCompete(SceneObject* counter) {
        // Must come before CheckSetEnd, which returns early while the list holds a counter. With
        // two in flight, the first to land leaves the end of the set to the second.
        std::erase_if(_animatedTexts, [=](auto& one) { return one.get() == counter; });
        counter->Destroy();
        CheckSetEnd();
        progressView->AnimateGiftBox();
    }
    // After whichever comes last: the counter, or the reply.
    void CheckSetEnd() {
        HideLostBonus();
        // Outside the active view there is no bar to correct and no end to offer.
        if (!_animatedTexts.empty() || !activeView->visible()) return;
        // The bonus goes before the finish button. The bar is compared with the model only when no
        // quest is processing, since a pending reply could still make the early step true.
        if (set->canGetBonus()) set->GetBonus();
        else if (set->canFinish()) DrawInactiveView();
        else if (std::ranges::none_of(set->quests(), &QuestModel::isProcessing)) progressView->ShowAnswered();
    }
    void DrawInactiveView() {
        activeView->DrawListInactive();
        progressView->DrawFinishView();
    }

    Ref<QuestSetObjectModel> set;
    Ref<BaseTimer> objectTimer;
    std::vector<Ref<SceneObject>> _animatedTexts;
    VIEW(QuestSetWindow)
};
PARTS(QuestSetWindow, ObjectWindow, startView, activeView, cooldownView, progressView, taskTitle, timerView, randomView,
      commentatorController)
WINDOW(QuestSetWindow, "quest_set", "ObjectWindow/QuestSet/QuestSetWindow")
}  // namespace

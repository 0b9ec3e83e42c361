/*
 * Draws the window of a phase quest set: a progress bar with milestone boxes on top, and below it
 * one of four state views. InitParameters subscribes to the set, its timer, its quests and its
 * point resource; DrawContent then picks the view, and the later signals refresh just the parts
 * they touch. Clicks go back to the model, which runs the actions. Claiming travels from a box
 * through its signal to the progress view and on to GetReward. When the target goes,
 * RemoveTargetListeners clears the views and drops the set, so a new target starts from empty
 * ones.
 */
#include "app/base/Translator.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/GameResource.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/orders/MilestonePlaces.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "features/quests/sets/PhaseQuestSetObjectModel.h"
#include "features/quests/sets/QuestSetViews.h"
#include "ui/buttons/ActionButton.h"
#include "ui/buttons/PremiumPriceButtons.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// A box on the bar. It wobbles while its reward can be taken, and is a tick afterwards.
class PhaseQuestSetMilestoneView : public UIComponent {
public:
    using UIComponent::Init;
    // Run once for each new box, since it adds a click handler. The caller sets stageIndex
    // afterwards, which is early enough because the handler reads it at the click.
    void Init(const PhaseMilestone& milestone, const std::string& defaultBoxUrl, const std::string& hintText) {
        amount = milestone.milestoneData->amount;
        amountTextBox->SetText(std::to_string(amount));
        pointTextBox->SetText(Translate("ui_phase_quest_set_milestone_point"));
        const std::string& ownUrl = milestone.milestoneData->boxFileUrl;
        boxView->LoadBox(ownUrl.empty() ? defaultBoxUrl : ownUrl);
        boxView->Init(ImageWithRewardHint::HintType::RewardHint);
        boxView->SetHintTitle(hintText);
        boxView->SetHintRewards(milestone.rewards);
        milestoneButton->onClick.Add(this, &PhaseQuestSetMilestoneView::HandleClick);
    }
    void DrawTick() {
        // Takes away the button, the light and the wobble first, or a claimed box could still be
        // clicked.
        ClearRewardReachedView();
        boxView->SetVisible(false);
        tickImage->SetActive(true);
    }
    void DrawBox() {
        boxView->SetVisible(true);
        tickImage->SetActive(false);
    }
    void DrawRewardReachedView() {
        milestoneButton->node->SetActive(true);
        light->Show();
        // Redraws can come while the box already wobbles; the check keeps a second sequence from
        // fighting over the same node.
        if (!animationSequence) StartAnimation();
    }
    void ClearRewardReachedView() {
        milestoneButton->node->SetActive(false);
        light->Hide();
        // The field is emptied as the sequence is killed, so the next reached state can start a
        // new one. With no sequence running this does nothing.
        if (auto wobble = std::exchange(animationSequence, nullptr)) wobble->Kill();
    }

    Signal<int> getRewardSignal;
    Ref<ImageWithRewardHint> boxView;
    Ref<Button> milestoneButton;
    Ref<ShineEffectView> light;
    Ref<SceneObject> tickImage, delimiter;
    Ref<TextField> amountTextBox, pointTextBox;
    int stageIndex = 0, amount = 0;

private:
    void HandleClick() { getRewardSignal.Invoke(stageIndex); }
    void StartAnimation() {
        // Seven steps of 0.1 make a wobble of 0.7 seconds, which ends at angle 0 and scale 1 so
        // that a repeat starts from rest.
        constexpr float step = 0.1f;
        SceneObject* box = boxView->node;
        animationSequence = New<Sequence>();
        animationSequence->Append(Animate::Rotate(box, 5, step))
            ->Append(Animate::Rotate(box, -10, step))
            ->Append(Animate::Scale(box, 1.1f, step));
        for (float angle : {5.f, -10.f, 0.f}) animationSequence->Append(Animate::Rotate(box, angle, step));
        // The delay grows with the position, so neighbouring boxes don't move in step: box 0
        // starts at once, box 2 after 0.6 seconds. The loop count of -1 repeats until the sequence
        // is killed.
        animationSequence->Append(Animate::Scale(box, 1, step))
            ->SetDelay(static_cast<float>(stageIndex) * 0.3f)
            ->SetLoops(-1);
    }

    Ref<Sequence> animationSequence;
    VIEW(PhaseQuestSetMilestoneView)
};
PARTS(PhaseQuestSetMilestoneView, UIComponent, boxView, milestoneButton, light, tickImage, delimiter, amountTextBox,
      pointTextBox)
TEMPLATE(PhaseQuestSetMilestoneView, "Prefabs/Items/PhaseQuestSet/PhaseQuestSetMilestoneView")

// The set's points, with the milestones at their places.
class PhaseQuestSetProgressView : public UIComponent {
public:
    void Init() override { label->SetText(Translate("ui_phase_quest_set_total_point_label")); }
    void DrawView(PhaseQuestSetObjectModel* set) {
        // Images and boxes are built once per set; later calls for the same set refresh the points
        // alone. Clear resets the model, so the same set is built again after it.
        if (model != set) {
            model = set;
            fill->LoadImage(set->layout().progressFillUrl()).Forget();
            if (GameResource* resource = set->GetTargetResource()) pointIcon->LoadImage(resource->iconUrl()).Forget();
            DrawMilestones();
        }
        totalPointAmount->SetText(std::to_string(set->points()));
        DrawProgress();
    }
    void Clear() {
        // The tween's callbacks read the model, so they must be stopped before it is dropped.
        Tween::KillAll(this);
        milestoneContainer->DestroyChildren();
        milestones.clear();
        model = nullptr;
    }

    Ref<TextField> label, totalPointAmount;
    Ref<ImageLoader> pointIcon, fill;
    Ref<SceneObject> fillMask, milestoneContainer;

private:
    float ShareOf(float points) const {
        // The last milestone stands for the full bar. If it needs 200, then 50 points give 0.25
        // and 300 points are capped at 1. The lower bound of 1 avoids a division by zero when
        // there are no milestones.
        return std::min(1.f, points / static_cast<float>(std::max(1, model->maxMilestoneAmount())));
    }
    float PlaceOf(float points) const { return places.Of(ShareOf(points)); }
    void DrawMilestones() {
        const std::string hintText =
            model->milestonesHintAlias().empty() ? "" : Translate(model->milestonesHintAlias());
        std::vector<float> shares;
        for (auto& milestone : model->GetMilestones())
            shares.push_back(ShareOf(static_cast<float>(milestone->milestoneData->amount)));
        // Must be filled before the loop below, because PlaceOf looks up its positions there. The
        // bar's edge uses the same lookup, which keeps it in line with the boxes.
        places = {std::move(shares), 0.12f};
        for (auto& milestone : model->GetMilestones()) {
            auto* view = PrefabUtil::GetPrefabInstance<PhaseQuestSetMilestoneView>(
                "Prefabs/Items/PhaseQuestSet/PhaseQuestSetMilestoneView", milestoneContainer);
            view->Init(*milestone, model->GetDefaultMilestoneBoxUrl(), hintText);
            // The size before the box is added is its own position, counted from 0. Claims and
            // IsMilestoneRewarded use this number, so boxes must be added in the model's order.
            view->stageIndex = static_cast<int>(milestones.size());
            // The last box has no neighbour to be parted from.
            view->delimiter->SetActive(milestone != model->GetMilestones().back());
            view->getRewardSignal.Add(this, &PhaseQuestSetProgressView::GetRewardHandler);
            const Vec2 place{PlaceOf(static_cast<float>(view->amount)), 0.5f};
            view->node->SetAnchors(place, place);
            milestones.emplace_back(view);
        }
        UpdateMilestonesView();
    }
    void DrawProgress() {
        const auto points = static_cast<float>(model->points());
        // Stops an earlier run of the bar. The progress it had reached stays in the field, so a
        // new run goes on from there instead of jumping.
        Tween::KillAll(this);
        // A drop to zero, as when the points are reset, is shown at once. Equal points are also
        // set again, because the places may have been rebuilt for another set.
        if (points == 0 || progress == points) {
            SetProgress(points);
            return UpdateMilestonesView();
        }
        // The bar takes half a second, and the boxes change when it arrives. Going from 30 to 80
        // with a milestone at 50, that box lights up at the end of the run, not as the edge passes
        // it.
        Tween::To([this] { return progress; }, [this](float value) { SetProgress(value); }, points, 0.5f)
            ->SetTarget(this)
            ->OnComplete([this] { UpdateMilestonesView(); });
    }
    void SetProgress(float points) {
        progress = points;
        fillMask->SetActive(points > 0);
        fillMask->SetAnchors({0, 0}, {PlaceOf(points), 1});
    }
    void UpdateMilestonesView() {
        for (auto& view : milestones) {
            // A claim counts before the points do. With 60 points and boxes at 20, 50 and 100, of
            // which the first is claimed, they show a tick, a wobbling box and a plain box.
            const bool rewarded = model->IsMilestoneRewarded(view->stageIndex);
            if (!rewarded) view->DrawBox();  // a new round takes the ticks of the last one away
            if (rewarded) view->DrawTick();
            else if (model->points() < view->amount) view->ClearRewardReachedView();
            else view->DrawRewardReachedView();
        }
    }
    void GetRewardHandler(int index) { model->GetReward(index); }

    Ref<PhaseQuestSetObjectModel> model;
    std::vector<Ref<PhaseQuestSetMilestoneView>> milestones;
    MilestonePlaces places;
    float progress = 0;  // the points that the bar shows
    VIEW(PhaseQuestSetProgressView)
};
PARTS(PhaseQuestSetProgressView, UIComponent, label, totalPointAmount, pointIcon, fill, fillMask, milestoneContainer)

// What stands below the bar while the set doesn't run.
class PhaseQuestSetStateView : public UIComponent {
public:
    virtual void DrawView(PhaseQuestSetObjectModel* value) { model = value; }

protected:
    Ref<PhaseQuestSetObjectModel> model;
    VIEW(PhaseQuestSetStateView)
};
PARTS(PhaseQuestSetStateView, UIComponent)

class PhaseQuestSetFinishView : public PhaseQuestSetStateView {
public:
    void DrawView(PhaseQuestSetObjectModel* value) override {
        // Stores the model first, since GetDescription reads it. A subclass changes the text by
        // overriding that method alone.
        PhaseQuestSetStateView::DrawView(value);
        description->SetText(GetDescription());
    }

    Ref<TextField> description;

protected:
    virtual std::string GetDescription() const { return model->layout().finishDescription(); }
    VIEW(PhaseQuestSetFinishView)
};
PARTS(PhaseQuestSetFinishView, PhaseQuestSetStateView, description)

class PhaseQuestSetStartView : public PhaseQuestSetFinishView {
public:
    void Init() override {
        PhaseQuestSetFinishView::Init();
        startButton->SetLabel(Translate("ui_button_start"));
        startButton->onClick().Add(this, &PhaseQuestSetStartView::OnStartClick);
    }
    // The pulse runs while the view is on stage, and is stopped when it leaves.
    void AfterAddedToStage() override { attention.PulseAndShine(startButton->node, 0); }
    void AfterRemovedFromStage() override { attention.Stop(); }

    Ref<ActionButton> startButton;

protected:
    std::string GetDescription() const override { return model->layout().startDescription(); }

private:
    void OnStartClick() { model->Start(); }

    ButtonAttention attention;
    VIEW(PhaseQuestSetStartView)
};
PARTS(PhaseQuestSetStartView, PhaseQuestSetFinishView, startButton)

class PhaseQuestSetCooldownView : public PhaseQuestSetStateView {
public:
    void Init() override {
        PhaseQuestSetStateView::Init();
        skipButton->Init(Translate("ui_button_skip"));
        skipButton->onClick().Add(this, &PhaseQuestSetCooldownView::OnSkipClick);
    }
    void DrawView(PhaseQuestSetObjectModel* value) override {
        PhaseQuestSetStateView::DrawView(value);
        description->SetText(model->layout().cooldownDescription());
        // Fills in time and price at once, so the view doesn't show old values until the next
        // tick.
        OnTimerTick();
    }
    void OnTimerTick() {
        const BaseTimer* timer = model->GetTimer();
        timerView->SetTimerText(timer->GetTimeActiveFormat());
        // Both are read again on each tick, since whether the rest can be skipped, and its price,
        // may change as time passes.
        skipButton->SetInteractable(timer->canSkip());
        skipButton->SetPrice(model->skipAmount());
    }

    Ref<TextField> description;
    Ref<ConstructionTimerView> timerView;
    Ref<PremiumButtonBig> skipButton;

private:
    void OnSkipClick() { model->Skip(); }
    VIEW(PhaseQuestSetCooldownView)
};
PARTS(PhaseQuestSetCooldownView, PhaseQuestSetStateView, description, timerView, skipButton)

// Below its quests stands the time that is left, or the button that ends the round.
class PhaseQuestSetActiveView : public QuestSetActiveView {
public:
    void Init() override {
        QuestSetActiveView::Init();
        timerView->rubber = false;
        finishButton->SetLabel(Translate("ui_btn_quest_set_finish"));
        finishButton->onClick().Add(this, &PhaseQuestSetActiveView::OnFinishClick);
    }
    void DrawView() override {
        QuestSetActiveView::DrawView();
        // Exactly one of the three shows: the button if the round can be finished, otherwise the
        // ornament for a round without a time limit, or else the timer.
        const bool canFinish = _model->canFinish(), unlimited = _model->isActiveStateUnlimited();
        finishButton->SetVisible(canFinish);
        decor->SetVisible(!canFinish && unlimited);
        timerView->SetVisible(!canFinish && !unlimited);
        DrawTimer();
    }
    void DrawTimer() {
        auto& layout = As<PhaseQuestSetObjectModel>(_model)->layout();
        const BaseTimer* timer = _model->GetTimer();
        // An expired timer has a text of its own, so a round whose time is up but which can't be
        // finished yet still explains itself.
        if (timer->running()) timerView->DrawView(layout.activeTimerDescription(), timer->GetTimeUSFormat(), true);
        else timerView->DrawExpiredTimerView(layout.expiredTimerDescription());
    }

    Ref<ObjectTimerView> timerView;
    Ref<YellowActionButton> finishButton;
    Ref<DecorationOrnamentView> decor;

protected:
    void AfterDrawList() override {}  // the list keeps its place

private:
    void OnFinishClick() { _model->Finish(); }
    VIEW(PhaseQuestSetActiveView)
};
PARTS(PhaseQuestSetActiveView, QuestSetActiveView, timerView, finishButton, decor)

class PhaseQuestSetWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        for (UIComponent* view :
             std::initializer_list<UIComponent*>{milestonesView, startView, activeView, cooldownView})
            view->Init();
        // Comments raised in the quest list are spoken by the same commentators as those of the
        // set.
        activeView->loader->messageSignal.Add(this, &PhaseQuestSetWindow::ShowActionComment);
    }
    void OnAnimationEnd() override {
        // The set may already be gone by the time the opening animation ends.
        if (!set) return;
        commentatorController->SetCommentatorsData(set->commentatorsData());
        commentatorController->DrawCommentators(true);
    }

    Ref<PhaseQuestSetProgressView> milestonesView;
    Ref<PhaseQuestSetStartView> startView;
    Ref<PhaseQuestSetFinishView> finishedView;
    Ref<PhaseQuestSetActiveView> activeView;
    Ref<PhaseQuestSetCooldownView> cooldownView;
    Ref<CommentatorViewController> commentatorController;

protected:
    // Whether a round can be finished also depends on its quests and points, which a reply changes after the set
    // itself.
    void InitParameters() override {
        // Throws std::bad_cast if the window is opened for an object of another kind.
        set = &dynamic_cast<PhaseQuestSetObjectModel&>(*target);
        timer = set->GetTimer();
        Hear(timer->tickSignal, &PhaseQuestSetWindow::OnTimerTick);
        Hear(set->messageSignal, &PhaseQuestSetWindow::ShowActionComment);
        Hear(set->QuestStateChangeSignal(), &PhaseQuestSetWindow::OnQuestChange);
        // A set whose resource isn't found goes without this subscription.
        if (GameResource* points = set->GetTargetResource())
            Hear(points->changeAmountSignal, &PhaseQuestSetWindow::OnResourceChangeAmount);
        activeView->SetModel(set);
        // Hides the four state views until DrawContent has chosen one.
        DrawState(nullptr);
    }
    void RemoveTargetListeners() override {
        // Without a set there is nothing to take down. Otherwise the views let go of it first, and
        // the field is emptied last.
        if (!set) return;
        activeView->SetModel(nullptr);
        milestonesView->Clear();
        commentatorController->ClearCommentators();
        set = nullptr;
    }
    void DrawContent() override {
        // While a request is under way the present view stays, so the window doesn't flash a state
        // that the reply is about to change.
        if (set->isProcessing()) return;
        milestonesView->DrawView(set);
        // The order matters, as the first match wins: a finished set is shown as such before
        // asking whether it can start, and the active view is what remains.
        if (set->isFinished()) {
            finishedView->DrawView(set);
            DrawState(finishedView);
        } else if (set->canStart()) {
            startView->DrawView(set);
            DrawState(startView);
        } else if (set->isOnCooldown()) {
            cooldownView->DrawView(set);
            DrawState(cooldownView);
        } else {
            DrawState(activeView);
            activeView->DrawView();
        }
    }

private:
    void DrawState(UIContainer* view) { ShowOnly(view, {finishedView, startView, cooldownView, activeView}); }
    void OnTimerTick() {
        // The visible view decides who gets the tick; the start and finish views show no time and
        // are left alone.
        if (cooldownView->visible()) cooldownView->OnTimerTick();
        else if (activeView->visible()) activeView->DrawTimer();
    }
    void OnQuestChange() {
        // Redraws the quests and the finish button in place. During a request it waits, as
        // DrawContent does.
        if (activeView->visible() && !set->isProcessing()) activeView->DrawView();
    }
    void OnResourceChangeAmount(int) {
        // More points can move the bar, and a newly reached reward can take the finish button away
        // until it is claimed, so both parts are drawn again.
        milestonesView->DrawView(set);
        OnQuestChange();
    }
    void ShowActionComment(const std::string& action) { commentatorController->ShowActionComment(action); }

    Ref<PhaseQuestSetObjectModel> set;
    Ref<BaseTimer> timer;
    VIEW(PhaseQuestSetWindow)
};
PARTS(PhaseQuestSetWindow, ObjectWindow, milestonesView, startView, finishedView, activeView, cooldownView,
      commentatorController)
WINDOW(PhaseQuestSetWindow, "phase_quest_set", "ObjectWindow/PhaseQuestSet/PhaseQuestSetWindow")
}  // namespace

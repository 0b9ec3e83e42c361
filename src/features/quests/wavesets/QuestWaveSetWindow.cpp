/*
 * Runs the wave set window: its two tabs, the bar of points, the main timer and the panel that
 * sells the premium pass. The model must be set first, since drawing and listening both use the
 * set taken from it. Points of a claimed task fly as particles from the row to the bar, which
 * counts them on screen only, and they are applied to the set when the flight ends. Buying the
 * pass plays an unlock animation behind a blocker and leads to the rewards tab, and a first visit
 * adds timed hints.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/platform/Preferences.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/quests/wavesets/QuestWaveSetTabs.h"
#include "features/quests/wavesets/QuestWaveSetWindowModels.h"
#include "features/rewards/FakeBars.h"
#include "features/rewards/ParticleImageAnimationControllerBase.h"
#include "features/shop/ProductModel.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CategoryLoader.h"

namespace {
// Used both to register the template and to start the particle controller, which have to name the
// same prefab.
constexpr auto emitterPath = "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetParticleImage";
TEMPLATE(ParticleImage, emitterPath)

// The points on the way to the next milestone. It counts on, and rolls over, while points fly in.
class QuestWaveSetProgressBar : public BaseProgressBar {
public:
    using BaseProgressBar::Init;
    void Init(QuestWaveSetModel* value) {
        Init();
        set = value;
        set->PointResource->changeAmountSignal.Add(this, &QuestWaveSetProgressBar::OnAmountChange);
        // The argument is ignored, as OnAmountChange reads the full amount from the resource. This
        // call just draws the starting state.
        OnAmountChange(0);
    }
    // Moves only the number on screen. The next real change of the resource overwrites it with the
    // true amount, so the two can't drift apart for good.
    void FakeChangeAmount(int delta) { ShowPoints(shownPoints + delta); }

    Ref<TextField> _milestoneNumber;

protected:
    void DrawText(std::optional<int>) override {
        barFill->SetText(GetAbbreviatedValue(value()) + "/" + std::to_string(maximum()));
    }

private:
    void OnAmountChange(int) { ShowPoints(set->PointResource->amount()); }
    void ShowPoints(int points) {
        const QuestWaveSetModel::Milestone* next = set->GetMilestoneAbove(points);
        shownPoints = points;
        // With 40 points and the next milestone at 100 the bar stands at 40 of 100. Once no
        // milestone is left above, the points are their own maximum, for example 250 of 250, and
        // the bar is full.
        SetMaximum(next ? next->points : points);
        SetValue(points);
        Redraw();
        _milestoneNumber->SetText(std::to_string(set->GetIndexOfMilestone(next) + 1));
    }

    Ref<QuestWaveSetModel> set;
    int shownPoints = 0;
    VIEW(QuestWaveSetProgressBar)
};
PARTS(QuestWaveSetProgressBar, BaseProgressBar, _milestoneNumber)

// Where a task's points fly to. The bar is always there, so nothing pops up.
class FakeQuestWaveSetBar : public ParticleImageTargetBase {
public:
    void Show() override {}
    void Hide() override {}
    void IterateFakePointAmount() override {
        ShowArrival();
        // One point per call, so the bar climbs step by step; the resource itself isn't touched.
        _progressBar->FakeChangeAmount(1);
    }

    Ref<QuestWaveSetProgressBar> _progressBar;
    VIEW(FakeQuestWaveSetBar)
};
PARTS(FakeQuestWaveSetBar, ParticleImageTargetBase)

class QuestWaveSetWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        _leftPanelTitle->SetText(Translate("ui_quest_wave_set_left_panel_title"));
        _leftPanelDescription->SetText(Translate("ui_quest_wave_set_left_panel_description"));
        _mainTimerView->DrawDescription(Translate("ui_quest_wave_set_main_timer_description"));
        // The particle target isn't given its bar by its own PARTS line, so the window sets it
        // here, before any points can fly.
        _targetProgressBarForParticles->_progressBar = _progressBar;
        _particleImageAnimationController->Init(emitterPath);
        _particleImageAnimationController->OnCompleteGetRewardsSignal.Add(this, &QuestWaveSetWindow::ApplyTaskRewards);
        _categories->changeCategorySignal.Add(this, &QuestWaveSetWindow::OnCategoryChange);
        _buyPremiumButton->OnButtonClickSignal.Add(this, &QuestWaveSetWindow::OnBuyPremiumClick);
    }
    void AfterAddedToStage() override {
        Hear(set->OnStateChange, &QuestWaveSetWindow::UpdateContentWithCategoryRedraw);
        Hear(set->OnClearSignal, &QuestWaveSetWindow::OnSetEnd);
        Hear(set->Timer()->tickSignal, &QuestWaveSetWindow::UpdateMainTimerView);
        Hear(_model->handler->PassBoughtSignal, &QuestWaveSetWindow::StartUnlockAnimation);
        _model->handler->UnlockAnimationFinishedSignal.Add(this, &QuestWaveSetWindow::OnUnlocked);
        // Held weakly, so that AfterRemovedFromStage can tell whether the handler has outlived the
        // window.
        _handler = _model->handler;
    }
    void AfterRemovedFromStage() override {
        _particleImageAnimationController->ResetAnimation();
        _leftPanelAnimation.Stop();
        // Cancels the steps started with Later and the other tweens that target the window, so
        // that none of them runs on a closed window.
        Tween::KillAll(this);
        RemoveActiveCategory();
        HelperController::HideHelper(true);
        if (!_handler) return;  // the game has ended with the window open
        // Closing may have cut a flight short, so its points are applied here. This comes before
        // the reminder, which then works on a set that already has them.
        ApplyTaskRewards();
        set->TryShowRewardsReminder();
    }
    void OnAnimationEnd() override { TryScrollToAvailableReward(); }

    Ref<CategoryLoader> _categories;
    Ref<SceneObject> _contentTransform, _leftPanel, _premiumBoughtCheckmark, _uiBlocker;
    Ref<TextField> _leftPanelTitle, _leftPanelDescription, _passCaption;
    Ref<ImageLoader> _passImage, _pointImage;
    Ref<ObjectTimerView> _mainTimerView;
    Ref<QuestWaveSetProgressBar> _progressBar;
    Ref<FakeQuestWaveSetBar> _targetProgressBarForParticles;
    Ref<ButtonSimpleWithLabel> _buyPremiumButton;
    Ref<UIContainer> _arrowPointer;
    Ref<ParticleImageAnimationControllerBase> _particleImageAnimationController;

protected:
    void AfterModelSet() override {
        _model = &dynamic_cast<QuestWaveSetWindowModel&>(*model);
        set = _model->set;
        // Must be read before DrawContent, which marks the window as opened; read afterwards, it
        // would be false even on the first visit.
        _needHelper = !_model->IsWindowOpenedPreviously();
        _progressBar->Init(set);
        _arrowPointer->SetVisible(false);
        DisableUIBlocker();
    }
    void DrawContent() override {
        _pointImage->LoadImage(set->PointResource->iconUrl()).Forget();
        if (set->PremiumPassProduct) _passImage->LoadImage(set->PremiumPassProduct->iconUrl()).Forget();
        // The tabs have to be in the loader before one of them can be made active. The selection
        // in turn precedes UpdateContent, so a view exists by the time later state changes redraw
        // it.
        _categories->SetItems(_model->GetCategories());
        SelectCategory(_model->handler->GetActiveCategory());
        UpdateContent();
        _model->SetWindowOpenedPreviously();
    }

    void OnFocusIn() override {
        // Only the rewards tab is drawn again when the window gets its focus back.
        if (showsRewards()) _activeCategoryView->DrawItem();
    }

private:
    void UpdateContent() {
        _model->UpdateCategoriesNotifications();
        UpdateMainTimerView();
        DrawPremiumPassBuyButton();
        HighlightPremiumPassWithDelay();
    }
    void UpdateContentWithCategoryRedraw() {
        UpdateContent();
        _activeCategoryView->DrawItem();
        TryScrollToAvailableReward();
        // While points are flying, the end of the flight applies them. Applying them here would
        // let the bar jump ahead of the particles.
        if (!pointsFly) ApplyTaskRewards();  // of a task whose row is out of view
    }
    void UpdateMainTimerView() { _mainTimerView->UpdateTime(set->Timer()->GetTimeUSFormat()); }
    void OnSetEnd() { Close(); }
    void Later(float seconds, void (QuestWaveSetWindow::*step)()) {
        // The window is the target, so Tween::KillAll(this) drops the steps that are still
        // waiting.
        Tween::DelayedCall([this, step] { (this->*step)(); }, seconds)->SetTarget(this);
    }

    // Tabs

    bool showsRewards() const { return As<QuestWaveSetRewardsCategoryItem>(_activeCategoryView); }
    void SelectCategory(const std::string& name) {
        _categories->SetActiveItem(name);
        RenderCategory(_categories->GetActiveCategory());
    }
    void RenderCategory(CategoryModelBase* category) {
        // The old view is cleared before the new one is made active, so just one tab listens and
        // animates at a time.
        RemoveActiveCategory();
        _activeCategoryView = As<QuestWaveSetCategoryModelBase>(category)->Render("");
        _activeCategoryView->node->SetParent(_contentTransform);
        _activeCategoryView->node->Fill();
        _activeCategoryView->SetVisible(true);
        if (auto* tasks = As<QuestWaveSetTasksCategoryItem>(_activeCategoryView))
            tasks->GetRewardSignal.Add(this, &QuestWaveSetWindow::GetTaskReward);
        // Needed also for a view that was shown before, because Clear has stopped its listening
        // and its animation.
        _activeCategoryView->DrawItem();
    }
    void RemoveActiveCategory() {
        // The member is emptied first, and the local reference keeps the view alive while it is
        // cleared and hidden. Before the first tab is drawn there is nothing to remove.
        Ref<BaseRenderableItem> view = std::exchange(_activeCategoryView, nullptr);
        if (!view) return;
        view->Clear();
        view->SetVisible(false);
    }
    void OnCategoryChange(CategoryModelBase* category) {
        RenderCategory(category);
        TryScrollToAvailableReward();
    }
    void TryScrollToAvailableReward() {
        if (auto* rewards = As<QuestWaveSetRewardsCategoryItem>(_activeCategoryView))
            rewards->ScrollToAvailableReward();
    }

    // A task's points count only once they have flown into the bar.

    void GetTaskReward(int rewardAmount, Vec2 rewardPosition) {
        // Once raised, the flag stays up until ApplyTaskRewards lowers it. A task worth 0 points
        // neither raises it nor cancels a flight that another task has begun.
        pointsFly = pointsFly || rewardAmount > 0;
        const int before = set->PointResource->amount();
        // The point icon loads asynchronously and may have no texture yet; then a sprite from the
        // common resources flies instead.
        if (Texture* point = _pointImage->texture())
            _particleImageAnimationController->Play(rewardAmount, before, _targetProgressBarForParticles,
                                                    rewardPosition, false, point);
        else
            _particleImageAnimationController->Play(rewardAmount, before, _targetProgressBarForParticles,
                                                    rewardPosition, false,
                                                    AssetsBase::ResourceSprites().SeasonPassTaskPoint.get());
    }
    // Called at the end of a flight, on a state change with nothing in flight, and when the window
    // leaves the stage.
    void ApplyTaskRewards() {
        pointsFly = false;
        set->ApplyTasksRewards();
    }

    // The pass

    void DrawPremiumPassBuyButton() {
        // If the pass is bought, the checkmark shows. If it isn't but there is a product, the
        // button shows with its price. With neither, button and checkmark are both hidden and the
        // caption is empty.
        const bool bought = set->IsPremiumPassWasBought();
        if (set->PremiumPassProduct) _buyPremiumButton->SetLabelText(set->PremiumPassProduct->storePrice());
        _buyPremiumButton->SetVisible(!bought && set->PremiumPassProduct);
        _premiumBoughtCheckmark->SetActive(bought);
        _passCaption->SetText(bought                    ? Translate("ui_season_pass_bought_alias")
                              : set->PremiumPassProduct ? Translate("ui_button_buy_for")
                                                        : "");
        // Puts back what animations may have left behind: the pulse changes the button's scale,
        // and the unlock animation takes the button to scale 0 and alpha 0.
        for (SceneObject* view : {_buyPremiumButton->node, _premiumBoughtCheckmark.get()}) {
            view->SetScale(1);
            view->Need<FadeGroup>()->SetAlpha(1);
        }
    }
    void HighlightPremiumPassWithDelay() {
        // Runs on every content update, so the previous loop has to stop first, and it isn't
        // started again once the pass is bought.
        _leftPanelAnimation.Stop();
        if (set->IsPremiumPassWasBought()) return;
        SceneObject* buy = _buyPremiumButton->node;
        auto steps = New<Sequence>();
        // The helper call sits inside the repeated sequence, but ShowFirstLaunchHelper lets only
        // the first call through.
        steps->Append(ButtonAttention::Shine(_leftPanel, 1))
            ->Call([this] { ShowFirstLaunchHelper(); })
            ->AppendPause(0.5f);
        steps->Append(Animate::Scale(buy, 1.15f, 0.25f))
            ->Append(Animate::Scale(buy, 0.95f, 0.25f))
            ->Append(Animate::Scale(buy, 1, 0.1f));
        // The button's shine is inserted at 1.5, which is the panel's shine of 1 plus the pause of
        // 0.5. It therefore starts with the pulse and, at 0.6, lasts as long as its steps of 0.25
        // + 0.25 + 0.1.
        steps->Insert(1.5f, ButtonAttention::Shine(buy, 0.6f))->AppendPause(10)->SetDelay(0.5f);
        _leftPanelAnimation.Repeat(buy, steps);
    }
    void OnBuyPremiumClick() { set->BuyPremiumPass(); }
    void StartUnlockAnimation() {
        _uiBlocker->SetActive(true);
        // A redraw after the purchase may have hidden the button already, and it has to be visible
        // to shrink away.
        _buyPremiumButton->SetVisible(true);
        _premiumBoughtCheckmark->SetScale(0);
        auto* buttonFade = _buyPremiumButton->node->Need<FadeGroup>();
        auto* checkmarkFade = _premiumBoughtCheckmark->Need<FadeGroup>();
        checkmarkFade->SetAlpha(0);
        // Ends the pulse that targets the button, which would otherwise change its scale at the
        // same time as the sequence below.
        Tween::KillAll(_buyPremiumButton->node);
        New<Sequence>()
            ->Append(Animate::Scale(_buyPremiumButton->node, 0, 0.4f))
            ->Join(Animate::Fade(buttonFade, 0, 0.4f))
            ->Call([this] { MoveToRewardCategory(); })
            ->Append(Animate::Scale(_premiumBoughtCheckmark, 1, 0.4f))
            ->Join(Animate::Fade(checkmarkFade, 1, 0.4f))
            ->SetTarget(this);
    }
    void MoveToRewardCategory() {
        _buyPremiumButton->SetVisible(false);
        _premiumBoughtCheckmark->SetActive(true);
        if (!showsRewards()) SelectCategory(QuestWaveSetHandler::CategoryRewards);
        // The blocker goes after 4 seconds at the latest, about 4.4 after the start of the
        // animation, even if the signal that calls OnUnlocked doesn't come.
        Later(4, &QuestWaveSetWindow::DisableUIBlocker);
    }
    void DisableUIBlocker() { _uiBlocker->SetActive(false); }
    // The new rank that came with the pass may have covered it: then the locks open once more.
    void OnUnlocked() {
        DisableUIBlocker();
        if (CanBeFocused) return;
        Preferences::SetInt(QuestWaveSetRewardsCategoryItem::QuestWaveSetIsPassBuyAnimationPlayed, 1);
    }

    // The first visit

    void ShowFirstLaunchHelper() {
        // The exchange lets the hints run once for each time that AfterModelSet asks for them.
        if (!std::exchange(_needHelper, false)) return;
        ShowHelper("buyQuestWaveSetPremiumHelper",
                   New<HelperData>(_buyPremiumButton->node->worldRect().center() + Vec2{75, -5}));
        Later(0.75f, &QuestWaveSetWindow::ShowHelperArrow);
        Later(1, &QuestWaveSetWindow::HighlightPremiumRewards);
        Later(2.2f, &QuestWaveSetWindow::ShowSwitchCategoryHelper);
    }
    void ShowHelper(const char* id, HelperData* hand) {
        hand->Id = id;
        // The hint is placed in this window's frame and not in the helper's usual container.
        hand->customHelperContainer = frame->node;
        HelperController::ShowHelper(hand);
    }
    void ShowSwitchCategoryHelper() {
        const CategoryButton* tab = _categories->GetCategoryButton(QuestWaveSetHandler::CategoryTasks);
        // The hint to switch tabs makes sense only while the player is still on the rewards tab;
        // in the 2.2 seconds before it they may have switched already.
        if (tab && showsRewards()) ShowHelper("switchQuestWaveSetTabHelper", New<HelperData>(tab->node));
    }
    void HighlightPremiumRewards() {
        if (showsRewards()) _model->rewards->StartHighlightPremiumAnimationSignal.Invoke();
    }
    void ShowHelperArrow() {
        _arrowPointer->SetVisible(true);
        _arrowPointer->SetAlpha(0);
        auto steps = New<Sequence>();
        // Four moves of 0.5 seconds make 2 seconds. The arrow fades in until 0.3 and out from 1.8
        // to 2.1, so it is still moving as it begins to vanish, and it is hidden when the sequence
        // completes.
        for (float y : {120.f, -120.f, 120.f, -120.f})
            steps->Append(Animate::MoveY(_arrowPointer->node, y, 0.5f, Space::Anchored));
        steps->Insert(0, Animate::Fade(_arrowPointer.get(), 1, 0.3f))
            ->Insert(1.8f, Animate::Fade(_arrowPointer.get(), 0, 0.3f));
        steps->SetTarget(this)->OnComplete([this] { _arrowPointer->SetVisible(false); });
    }

    Ref<QuestWaveSetWindowModel> _model;
    Weak<QuestWaveSetHandler> _handler;
    Ref<QuestWaveSetModel> set;
    Ref<BaseRenderableItem> _activeCategoryView;
    ButtonAttention _leftPanelAnimation;
    // pointsFly is true from the first claimed points until they are applied to the set.
    bool _needHelper = false, pointsFly = false;
    VIEW(QuestWaveSetWindow)
};
PARTS(QuestWaveSetWindow, BaseWindow, _categories, _contentTransform, _leftPanel, _premiumBoughtCheckmark, _uiBlocker,
      _leftPanelTitle, _leftPanelDescription, _passCaption, _passImage, _pointImage, _mainTimerView, _progressBar,
      _targetProgressBarForParticles, _buyPremiumButton, _arrowPointer, _particleImageAnimationController)
WINDOW(QuestWaveSetWindow, "quest_wave_set", "ObjectWindow/QuestWaveSet/QuestWaveSetWindow")
}  // namespace

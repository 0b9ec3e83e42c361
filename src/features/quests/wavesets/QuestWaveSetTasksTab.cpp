/*
 * Draws the tasks tab of the wave set window: the task rows, the wave timer and the panel with the
 * final reward. DrawItem fills the scroller from the category model, and each row claims its
 * quest's points once the quest is completed. Claims also come from the loader, which walks over
 * the finished tasks after the tab is put on stage or after new tasks arrive. Either way the
 * quest's own signal leads back to its row, which sends the amount and a position through the
 * loader and the tab to the window.
 */
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostItems.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/sets/QuestCell.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "features/quests/wavesets/QuestWaveSetTabs.h"
#include "features/quests/wavesets/QuestWaveSetWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"

namespace {
class QuestWaveSetTaskCostItem : public SmallCostItem {
    VIEW(QuestWaveSetTaskCostItem)
};
PARTS(QuestWaveSetTaskCostItem, SmallCostItem)
TEMPLATE(QuestWaveSetTaskCostItem, "Prefabs/Items/Resource/Cost/QuestWaveSetConditionReward")

// These are made by name alone, in ConditionLayouts.cpp.
class QuestWaveSetConditionItem : public QuestConditionItemBase {
    VIEW(QuestWaveSetConditionItem)
};
PARTS(QuestWaveSetConditionItem, QuestConditionItemBase)

class QuestWaveSetConditionFakeWorkItem : public ConditionFakeWorkItem {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(QuestWaveSetConditionFakeWorkItem)
};
PARTS(QuestWaveSetConditionFakeWorkItem, ConditionFakeWorkItem)

class QuestWaveSetConditionResourceGiveItem : public ConditionResourceGiveItem {
public:
    void DrawItem() override {
        ConditionResourceGiveItem::DrawItem();
        const std::string resource = As<ConditionResourceGiveModel>(condition)->resourceCost()->iconURL();
        // The extra icon is shown only if it differs from the item's own, so the same picture
        // isn't drawn twice.
        _resourceGiveIcon->SetVisible(resource != GetIconUrl());
        _resourceGiveIcon->LoadImage(resource).Forget();
    }

    Ref<ImageLoader> _resourceGiveIcon;

private:
    VIEW(QuestWaveSetConditionResourceGiveItem)
};
PARTS(QuestWaveSetConditionResourceGiveItem, ConditionResourceGiveItem, _resourceGiveIcon)

// Shows its tick before the reply, so that nothing is handed over twice.
class QuestWaveSetGiveButtonContainer : public QuestGiveButtonContainer {
protected:
    void OnActionButtonClick() override {
        // With too few resources the buttons stay, and the click goes straight to the base class,
        // so the player can press again.
        if (resourceGiveCondition->resourceCost()->isEnough()) {
            RemoveButtons();
            ShowCompleteIcon(true);
        }
        QuestGiveButtonContainer::OnActionButtonClick();
    }
    VIEW(QuestWaveSetGiveButtonContainer)
};
PARTS(QuestWaveSetGiveButtonContainer, QuestGiveButtonContainer)

// One task: its condition and its points, which it claims by itself.
class QuestWaveSetTaskItem : public QuestCell<QuestWaveSetQuestModel> {
public:
    using QuestCell::Init;
    void Init(QuestWaveSetQuestModel* quest) override {
        QuestCell::Init(quest);
        // The flag belongs to the quest and not to the row: a row that is given another quest must
        // be able to claim that one too.
        _claimed = false;
        Hear(quest->OnGetRewardSignal, &QuestWaveSetTaskItem::OnGetReward);
    }
    void DrawItem() override {
        DrawCondition();
        _costLoader->Fill("quest-wave-set-task-reward", model->GetRewardModels());
        DrawBackground();
    }

    Signal<int, Vec2> GetRewardSignal;
    Ref<SceneObject> _conditionContainer;
    Ref<SimpleItemLoader> _costLoader;

protected:
    void QuestChangeHandler() override {
        if (_conditionItem) _conditionItem->DrawItem();
        // The exchange runs only if the quest is completed, so changes on the way there don't use
        // up the single claim. The first completed change finds false, stores true and claims;
        // later ones find true and do nothing.
        if (model->isCompleted() && !std::exchange(_claimed, true)) model->GetReward();
    }

private:
    void DrawCondition() {
        // The old condition view is removed first, as DrawItem can run again on the same row. Only
        // the first condition gets a view, and a quest without conditions leaves the container
        // empty and _conditionItem null, which QuestChangeHandler checks for.
        _conditionContainer->DestroyChildren();
        _conditionItem = model->GetConditions().empty()
                             ? nullptr
                             : model->GetConditions().front()->Render("quest-wave-set-condition-item");
        if (!_conditionItem) return;
        _conditionItem->node->SetParent(_conditionContainer);
        _conditionItem->node->Fill();
        _conditionItem->DrawItem();
    }
    void DrawBackground() { ShowDone(model->isArchived()); }
    void OnGetReward() {
        // The done look waits 0.6 seconds, while the points set out at once. The tween has the row
        // as its target, so that it can be killed along with the row's other tweens.
        Tween::DelayedCall([this] { DrawBackground(); }, 0.6f)->SetTarget(this);
        if (!model->rewards().empty())
            GetRewardSignal.Invoke(model->RewardAmount(), _costLoader->node->worldRect().center());
    }

    Ref<BaseRenderableItem> _conditionItem;
    bool _claimed = false;  // what was refused isn't claimed again by itself
    VIEW(QuestWaveSetTaskItem)
};
PARTS(QuestWaveSetTaskItem, DrawableCellView, _conditionContainer, _costLoader)
TEMPLATE(QuestWaveSetTaskItem, "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetConditions/QuestWaveSetTaskItem")
}  // namespace

class QuestWaveSetConditionsLoader : public RenderableScrollerDelegate {
public:
    void CollectRewards() { Start(&QuestWaveSetConditionsLoader::CollectRewardsWithDelay); }

    Signal<int, Vec2> GetRewardSignal;

protected:
    // Passes on the signal of task rows only; the cast gives null for other cells. RemoveListeners
    // must mirror this, or a reused cell would report its points twice.
    void AddListeners(EnhancedScrollerCellView* cell) override {
        if (auto* item = As<QuestWaveSetTaskItem>(cell))
            item->GetRewardSignal.Add(this, &QuestWaveSetConditionsLoader::DispatchGetRewardSignal);
    }
    void RemoveListeners(EnhancedScrollerCellView* cell) override {
        if (auto* item = As<QuestWaveSetTaskItem>(cell))
            item->GetRewardSignal.Remove(this, &QuestWaveSetConditionsLoader::DispatchGetRewardSignal);
    }

private:
    void DispatchGetRewardSignal(int rewardAmount, Vec2 rewardPosition) {
        GetRewardSignal.Invoke(rewardAmount, rewardPosition);
    }

    // The points of the rows in view set out one after another.
    Task<> CollectRewardsWithDelay() {
        co_await Seconds(1);
        // The size is read again on each pass, since the list can be filled anew during a pause.
        // Only rows in view cost half a second. With three finished tasks, the first two in view,
        // the claims go out at 1, 1.5 and 2 seconds, and nothing is waited for after the third.
        for (int index = 0; index < static_cast<int>(data().size()); ++index) {
            auto* task = As<QuestWaveSetQuestModel>(model<QuestCellModel>(index)->quest);
            if (!task->isCompleted()) continue;
            task->GetReward();
            if (scroll->GetCellViewAtDataIndex(index)) co_await Seconds(0.5f);
        }
    }
    VIEW(QuestWaveSetConditionsLoader)
};
PARTS(QuestWaveSetConditionsLoader, RenderableScrollerDelegate)

PARTS(QuestWaveSetTasksCategoryItem, BaseRenderableItem, _conditionsLoader, _waveTimerView, _allTasksAvailableText,
      _finalRewardTitle, _finalRewardDescription, _rewardReceivedText, _finalRewardIcon, _checkmark, _getRewardButton)
TEMPLATE(QuestWaveSetTasksCategoryItem,
         "Prefabs/Windows/ObjectWindow/QuestWaveSet/Categories/QuestWaveSetTasksCategoryItem")

void QuestWaveSetTasksCategoryItem::Init(IRenderableItem* renderedModel) {
    _model = As<QuestWaveSetTasksCategoryModel>(renderedModel);
    _finalRewardTitle->SetText(Translate("ui_quest_wave_set_final_reward_title"));
    _rewardReceivedText->SetText(Translate("ui_quest_wave_set_final_reward_received"));
    _allTasksAvailableText->SetText(Translate("ui_quest_wave_set_all_tasks_available"));
    _waveTimerView->DrawDescription(Translate("ui_quest_wave_set_wave_timer_description"));
    _getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
    _getRewardButton->OnButtonClickSignal.Add(this, &QuestWaveSetTasksCategoryItem::TakeFinalReward);
    _conditionsLoader->GetRewardSignal.Add(this, &QuestWaveSetTasksCategoryItem::DispatchGetRewardSignal);
}

// The first collection starts here and not in DrawTasks, so that the points don't set out before
// the tab is on stage.
void QuestWaveSetTasksCategoryItem::AfterAddedToStage() { _conditionsLoader->CollectRewards(); }

void QuestWaveSetTasksCategoryItem::DrawItem() {
    // The timer is fetched at every draw, as the active wave may have changed. It must be set
    // before DrawWaveTimerView, which reads it both here and on each tick.
    _waveTimer = _model->GetActiveQuestWaveSet()->ActiveWaveTimer();
    Hear(_waveTimer->tickSignal, &QuestWaveSetTasksCategoryItem::DrawWaveTimerView);
    DrawWaveTimerView();
    DrawFinalRewardPanel();
    DrawTasks();
}

void QuestWaveSetTasksCategoryItem::Clear() {
    StopHearing();
    _finalRewardButtonAnimation.Stop();
    // A cleared tab counts as showing no tasks, so the next DrawItem fills the list again even if
    // the number of tasks is the same.
    shownTasks = 0;
}

void QuestWaveSetTasksCategoryItem::DrawWaveTimerView() {
    // The last wave has no next one to count down to, so a text takes the timer's place.
    const bool isLastWave = _model->GetActiveQuestWaveSet()->IsLastWave;
    _allTasksAvailableText->SetVisible(isLastWave);
    _waveTimerView->SetVisible(!isLastWave);
    _waveTimerView->UpdateTime(_waveTimer->GetTimeActiveFormat());
}

void QuestWaveSetTasksCategoryItem::DrawFinalRewardPanel() {
    const QuestWaveSetModel* set = _model->GetActiveQuestWaveSet();
    const std::string& descriptionAlias = set->StaticData->FinalRewardDescriptionAlias;
    _finalRewardIcon->LoadImage(_model->GetFinalRewardIconUrl()).Forget();
    _finalRewardDescription->SetText(descriptionAlias.empty() ? "" : Translate(descriptionAlias));
    // Three states come out of the two flags. Not yet available: the description alone. Available
    // but not taken: the checkmark and the button. Available and taken: the checkmark and the text
    // that it was received.
    _finalRewardDescription->SetVisible(!set->FinalRewardAvailable);
    _checkmark->SetActive(set->FinalRewardAvailable);
    _rewardReceivedText->SetVisible(set->FinalRewardTaken);
    _getRewardButton->SetVisible(set->FinalRewardAvailable && !set->FinalRewardTaken);
    if (_getRewardButton->visible()) StartFinalRewardButtonAnimation();
    else _finalRewardButtonAnimation.Stop();
}

void QuestWaveSetTasksCategoryItem::StartFinalRewardButtonAnimation() {
    SceneObject* pulsing = _getRewardButton->node;
    auto steps = New<Sequence>();
    // One pulse takes 0.3 + 0.4 + 0.15 = 0.85 seconds, so two pulses and the pause of 5 repeat
    // every 6.7 seconds. Each pulse ends at scale 1, which leaves the button at its normal size
    // during the pause.
    for (int pulse = 0; pulse < 2; ++pulse)
        steps->Append(::Animate::Scale(pulsing, 1.15f, 0.3f))
            ->Append(::Animate::Scale(pulsing, 0.9f, 0.4f))
            ->Append(::Animate::Scale(pulsing, 1, 0.15f));
    _finalRewardButtonAnimation.Repeat(pulsing, steps->AppendPause(5));
}

// The same tasks keep their order and their rows, which follow them by themselves.
void QuestWaveSetTasksCategoryItem::DrawTasks() {
    const auto tasks = _model->GetAvailableTasks();
    // Only the number of tasks is compared. Going from 0 to 5 fills the list without collecting,
    // from 5 to 5 returns early, and from 5 to 8 fills it and collects. The early return also
    // keeps a row in place while its points are being claimed.
    const size_t before = std::exchange(shownTasks, tasks.size());
    if (before == tasks.size()) return;
    _conditionsLoader->Fill("quest-wave-set-task-item", QuestCellModel::Of(tasks));
    if (before > 0) _conditionsLoader->CollectRewards();  // a new wave may bring what is done already
}

void QuestWaveSetTasksCategoryItem::TakeFinalReward() { _model->GetActiveQuestWaveSet()->SendGetFinalRewardCommand(); }

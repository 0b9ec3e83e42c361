/*
 * Draws the daily task's card in the quest book: a row of days with a bonus chest, the tasks of
 * the day and their reward. The model's signals drive it: a refresh leads to Redraw(), which shows
 * the task list or the finished text, and a ready bonus brings up the chest instead. Signals are
 * connected when the card enters the stage. When it leaves, rewards not yet taken are collected a
 * moment later, unless the same card is back by then.
 */
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/quests/DailyTaskModel.h"
#include "features/quests/book/QuestBookCards.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/rewards/ExtraRewardLayout.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"

namespace {
// One of the five days.
class DailyTaskDayView : public InteractiveUIComponent {
public:
    void SetDayLabel(const std::string& text) { dayLabel->SetText(text); }
    void ResetStateToDefault() {
        StopAnimation();
        // The days are drawn again with each refresh; without this, click handlers would pile up
        // and one tap would send several commands.
        onDayClickSignal.RemoveAll();
        Dress(PlateState::Rest, false);
    }
    void DrawActiveState() { Dress(PlateState::Chosen, false); }
    void DrawCompleteState() { Dress(PlateState::Done, true); }
    void Animate() {  // there is something to take
        // Ends a running swing first, so that two loops never turn the same icon.
        StopAnimation();
        // Waits half a second, then swings to one side, to the other and back in 0.2 + 0.2 + 0.1 =
        // 0.5 seconds, over and over. The target set at the end is what StopAnimation() finds it
        // by.
        New<Sequence>()
            ->Append(Animate::Rotate(dayIcon, -15, 0.2f))
            ->Append(Animate::Rotate(dayIcon, 15, 0.2f))
            ->Append(Animate::Rotate(dayIcon, 0, 0.1f))
            ->SetDelay(0.5f)
            ->SetLoops(-1)
            ->SetTarget(this);
    }
    void AfterRemovedFromStage() override { ResetStateToDefault(); }

    Signal<> onDayClickSignal;
    Ref<SceneObject> dayIcon;
    Ref<ConditionCheckmark> tick;
    Ref<TextField> dayLabel;

protected:
    void OnMouseClickHandler() override { onDayClickSignal.Invoke(); }

private:
    void Dress(PlateState state, bool done) {
        if (auto* plate = node->Get<PlateView>()) plate->SetState(state);
        tick->SetVisible(done);
        dayIcon->SetActive(!done);
    }
    void StopAnimation() {
        Tween::KillAll(this);
        // A swing can be cut off at any angle, so the icon is set upright again.
        dayIcon->SetRotation(0);
    }
    VIEW(DailyTaskDayView)
};
PARTS(DailyTaskDayView, InteractiveUIComponent, dayIcon, tick, dayLabel)

// The chest after the last day. A tap tells what is in it.
class SuperBonusDayView : public DailyTaskDayView {
public:
    using DailyTaskDayView::Init;
    // Only stores what the hint will show; the hint itself is filled in InitHint().
    void Init(HintIcons::Choices bonusRandoms, HintIcons::Costs bonusRewards) {
        randoms = std::move(bonusRandoms);
        rewards = std::move(bonusRewards);
    }

protected:
    // Replaces the day's handler without calling it, so a tap on the chest doesn't send
    // onDayClickSignal.
    void OnMouseClickHandler() override { ShowHint(); }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintRewardWithRandom>("Prefabs/Hints/HintRewardWithRandom");
    }
    void InitHint() override {
        As<HintRewardWithRandom>(hint)->Init(Translate("ui_daily_task_super_bonus_alias"), "", rewards, randoms, -15);
    }

private:
    HintIcons::Choices randoms;
    HintIcons::Costs rewards;
    VIEW(SuperBonusDayView)
};
PARTS(SuperBonusDayView, DailyTaskDayView)

class DailyTaskDaysProgress : public UIComponent {
public:
    void UpdateProgress(DailyTaskModel* model) {
        // Days count from 1 and the vector from 0, hence the day - 1 below.
        for (int day = 1; day <= static_cast<int>(days.size()); ++day) {
            DailyTaskDayView* view = days[static_cast<size_t>(day - 1)];
            view->ResetStateToDefault();
            view->SetDayLabel(Translate("ui_daily_task_day_alias") + " " + std::to_string(day));
            // On day 3, days 1 and 2 are done, 3 is chosen, and 4 and 5 stay as the reset left
            // them. Once day 3 is completed it is drawn as done, too.
            if (day < model->day || (day == model->day && model->isCompleted())) view->DrawCompleteState();
            else if (day == model->day) view->DrawActiveState();
            // Only the current day can be tapped for a reward, and only while one is ready.
            if (day != model->day || !model->readyToReward()) continue;
            view->onDayClickSignal.Add(model, &DailyTaskModel::SendGetDayRewardCommand);
            view->Animate();
        }
        superBonusView->ResetStateToDefault();
        superBonusView->SetDayLabel(Translate("ui_daily_task_super_bonus_alias"));
        // Completing an earlier day isn't enough; the chest is ticked off with the last one.
        if (model->isLastDay() && model->isCompleted()) superBonusView->DrawCompleteState();
    }

    std::vector<Ref<DailyTaskDayView>> days;
    Ref<SuperBonusDayView> superBonusView;

private:
    VIEW(DailyTaskDaysProgress)
};
PARTS(DailyTaskDaysProgress, UIComponent, days, superBonusView)

// One task, which is its one condition.
class DailyTaskItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        auto* quest = As<DailyTaskQuestModel>(renderedModel);
        if (!quest) throw std::invalid_argument("[daily task] only a daily task has such an item");
        // The same quest again: its condition item is kept and not built anew.
        if (quest == model) return;
        // Must come before the assignment, because Clear() sets model to null and stops listening
        // to the old quest.
        Clear();
        model = quest;
        BaseRenderableItem::Init(renderedModel);
        Hear(model->changeStateSignal, &DailyTaskItem::DrawItem);
        // A task without a condition leaves the item empty, which DrawItem() and Clear() both
        // allow for.
        if (!model->GetCondition()) return;
        conditionItem = model->GetCondition()->Render("daily-task-condition-item");
        conditionItem->node->SetParent(node);
    }
    void DrawItem() override {
        if (conditionItem) conditionItem->DrawItem();
    }
    void Clear() override {
        StopHearing();
        model = nullptr;
        // The member is emptied before the old item is taken apart, so a call that comes back here
        // meanwhile finds nothing to clear twice.
        auto shown = std::exchange(conditionItem, nullptr);
        if (!shown) return;
        shown->Clear();
        shown->node->Destroy();
    }

private:
    Ref<DailyTaskQuestModel> model;
    Ref<BaseRenderableItem> conditionItem;
    VIEW(DailyTaskItem)
};
PARTS(DailyTaskItem, BaseRenderableItem)
TEMPLATE(DailyTaskItem, "Prefabs/Controls/Item/DailyTask/DailyTaskItem")
using DailyTaskLoader = RenderableItemLoader<DailyTaskItem, DailyTaskQuestModel>;

// The tasks of the day: always the first card of the book.
class DailyTaskWindowItem : public QuestBookWindowItemBase {
public:
    using QuestBookWindowItemBase::Init;
    void Init(IQuestBookEntity* entity) override {
        QuestBookWindowItemBase::Init(entity);
        model = As<DailyTaskModel>(entity);
        // Init() can run again for the same card; the loader is made once and keeps its items.
        if (!tasks) tasks = New<DailyTaskLoader>("daily-task-item", taskContainer);
        extraRewardLayout->Init(model->closeChestFileUrl, model->openChestFileUrl, "resource-reward-big");
        extraRewardLayout->extraReward->chestSize = 130;
        daysProgress->superBonusView->Init(model->GetBonusRandoms(), model->GetBonusRewards());
        tutorialButton->SetVisible(model->hasTutorial());
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
        completedTasksHeader->SetText(Translate("ui_daily_task_completed_header"));
        completedTasksDescription->SetText(Translate("ui_daily_task_completed_description"));
    }
    void DrawItem() override {
        QuestBookWindowItemBase::DrawItem();
        Redraw();
        model->ShowFirstUsageTutorial();
    }
    void DrawConditions() override {
        // A copy, so dropping the null entries leaves the model's own list as it was.
        auto quests = model->quests;
        std::erase(quests, nullptr);
        // The conditions learn whether the card is blocked before the loader draws them.
        for (auto& quest : quests)
            if (auto* condition = quest->GetCondition()) condition->IsCardBlocked = IsCardBlocked;
        tasks->DrawLoader(quests);
    }
    void AfterAddedToStage() override {
        QuestBookWindowItemBase::AfterAddedToStage();
        // Connected here and not in Init(), so the card follows the model only from the time it is
        // on the stage.
        Hear(model->refreshSignal, &DailyTaskWindowItem::Redraw);
        Hear(model->readyBonusRewardSignal, &DailyTaskWindowItem::OnReadyBonusReward);
        Hear(model->GetTimer()->tickSignal, &DailyTaskWindowItem::OnTimerTick);
        tutorialButton->OnButtonClickSignal.Add(model.get(), &DailyTaskModel::ShowTutorial);
        getRewardButton->OnButtonClickSignal.Add(model.get(), &DailyTaskModel::SendGetDayRewardCommand);
        extraRewardLayout->onGetRewardSignal.Add(this, &DailyTaskWindowItem::OnGetBonusRewards);
        Redraw();
        // A bonus that became ready while the card was off the stage had no listener here, so its
        // chest is brought up by hand.
        if (model->HasBonusCosts()) OnReadyBonusReward(model->GetBonus());
    }
    // Nothing that was won stays behind, unless the card is only drawn anew, as all are when a quest comes or goes.
    // While the day's reward covers the book, its chest is still to come.
    void AfterRemovedFromStage() override {
        QuestBookWindowItemBase::AfterRemovedFromStage();
        tutorialButton->OnButtonClickSignal.RemoveAll();
        getRewardButton->OnButtonClickSignal.RemoveAll();
        extraRewardLayout->onGetRewardSignal.RemoveAll();
        // Put off with a delay of 0 because a card that is only drawn anew comes straight back.
        // The weak card may be gone by then, while the model is held by the lambda. Whether the
        // chest was showing is noted now, as the card can't be asked later.
        Ticker::SetTimeout(
            [card = Weak(this), left = model, chest = extraRewardLayout->visible()] {
                if (card && card->isAddedToStage && card->model == left) return;
                if (left->readyToReward()) {
                    // Set before the command goes out, since no card is left on which the player
                    // could open the chest that follows.
                    left->needAutoBonusReward = true;
                    left->SendGetDayRewardCommand();
                } else if (chest) left->GetBonusReward();
            },
            0);
    }

    Ref<BaseButtonSimple> tutorialButton;
    Ref<ButtonSimpleWithLabel> getRewardButton;
    Ref<QuestBookWindowRewardPanel> rewardPanel;
    Ref<DailyTaskDaysProgress> daysProgress;
    Ref<SimpleTimerView> timerView;
    Ref<SceneObject> taskList, completedStateContainer;
    Ref<ItemContainer> taskContainer;
    Ref<ExtraRewardLayout> extraRewardLayout;  // the chest
    Ref<TextField> completedTasksHeader, completedTasksDescription;

private:
    enum class State { Tasks, Chest, Finished };
    // The three areas exclude each other, so they are switched together and only here, apart from
    // OnGetBonusRewards(), which hides the chest.
    void Show(State state) {
        taskList->SetActive(state == State::Tasks);
        extraRewardLayout->SetVisible(state == State::Chest);
        completedStateContainer->SetActive(state == State::Finished);
    }
    void Redraw() override {
        SetDone(model->readyToReward() || model->isCompleted());
        SetActiveCompletedIcon(model->readyToReward());
        OnTimerTick();
        daysProgress->UpdateProgress(model);
        rewardPanel->DrawConditions(model->rewards);
        rewardPanel->SetState(model->readyToReward());
        getRewardButton->SetVisible(model->readyToReward());
        // A refresh must not replace a chest that is waiting to be opened. The parts above are
        // still brought up to date.
        if (model->HasBonusCosts() && extraRewardLayout->visible()) return;
        // A completed day with a bonus outstanding doesn't count as finished; it keeps the task
        // list until OnReadyBonusReward() shows the chest.
        const bool finished = model->isCompleted() && !model->HasBonusCosts();
        Show(finished ? State::Finished : State::Tasks);
        if (!finished) DrawConditions();
    }
    void OnTimerTick() { timerView->SetTimerText(model->GetTimer()->GetTimeActiveFormat()); }
    void OnReadyBonusReward(const DailyTaskModel::Costs& bonus) {
        daysProgress->UpdateProgress(model);
        Show(State::Chest);
        extraRewardLayout->DrawLayout(bonus);
    }
    void OnGetBonusRewards() {
        // Hidden first: as long as the chest is visible and the model has bonus costs, Redraw()
        // returns early and the card would stay on it.
        extraRewardLayout->SetVisible(false);
        model->GetBonusReward();
    }

    Ref<DailyTaskModel> model;
    Ref<DailyTaskLoader> tasks;
    VIEW(DailyTaskWindowItem)
};
PARTS(DailyTaskWindowItem, QuestBookWindowItemBase, tutorialButton, getRewardButton, rewardPanel, daysProgress,
      timerView, taskList, taskContainer, extraRewardLayout, completedStateContainer, completedTasksHeader,
      completedTasksDescription)
TEMPLATE(DailyTaskWindowItem, "Prefabs/Windows/QuestWindow/DailyTaskWindowItem")
}  // namespace

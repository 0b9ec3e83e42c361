#include "features/seasons/tasks/SeasonTaskItems.h"
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/CostItems.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/quests/book/QuestButtons.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/seasons/SeasonNames.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "foundation/PrefabUtil.h"
#include "net/ExternalLogger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"

static const std::string itemsFolder = "Prefabs/Controls/Item/Season/Task/";

// The parts of a card

namespace {
class SeasonTaskConditionItem : public QuestConditionItemBase {
public:
    void InitButtonContainer() override {}
    std::string GetDescription() const override { return ""; }
    void OnUpdateConditionData() override {
        SetTitleText(GetTitle());
        if (!bar) return;
        bar->SetFillAmount(static_cast<float>(condition->GetProgress()) /
                           static_cast<float>(std::max(1, condition->capacity())));
    }

    Ref<BarFilling> bar;

private:
    VIEW(SeasonTaskConditionItem)
};
PARTS(SeasonTaskConditionItem, QuestConditionItemBase, OPTIONAL, bar)
TEMPLATE(SeasonTaskConditionItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskConditionItem")

// Gives, or offers what is missing. Its word stands over the amount: a card is too narrow for both in one line.
class SeasonTaskGiveButtonContainer : public QuestGiveButtonContainer {
public:
    void UpdateButtons() override {
        UpdateGiveButton();
        giveButton->costView->imageLoader->SetVisible(false);  // the card shows it
    }
    void UpdateSkipButton() override {}
    void ShowCompleteIcon(bool) override {}

protected:
    void OnActionButtonClick() override {
        CostModel* cost = resourceGiveCondition->resourceCost();
        cost->isEnough() ? QuestGiveButtonContainer::OnActionButtonClick() : cost->PurchaseWithWindow();
    }
    VIEW(SeasonTaskGiveButtonContainer)
};
PARTS(SeasonTaskGiveButtonContainer, QuestGiveButtonContainer)

class SeasonTaskConditionGiveItem : public SeasonTaskConditionItem {
public:
    void InitButtonContainer() override { questConditionButtonContainer->Init(condition); }
    std::string GetTitle() const override { return ""; }
    void OnUpdateConditionData() override { questConditionButtonContainer->UpdateState(); }
    VIEW(SeasonTaskConditionGiveItem)
};
PARTS(SeasonTaskConditionGiveItem, SeasonTaskConditionItem)
TEMPLATE(SeasonTaskConditionGiveItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskConditionGiveItem")

class SeasonPriceCostTaskItem : public BaseRenderableItem {
public:
    std::string GetTitle() const override { return "x" + std::to_string(cost()->GetAbsoluteDelta()); }
    std::string GetIconUrl() const override { return cost()->iconURL(); }

private:
    CostModel* cost() const { return As<CostModel>(baseModel); }
    VIEW(SeasonPriceCostTaskItem)
};
PARTS(SeasonPriceCostTaskItem, BaseRenderableItem)
TEMPLATE(SeasonPriceCostTaskItem, "Prefabs/Controls/Item/Season/Task/SeasonPriceCostTaskItem")
}  // namespace

// The card

PARTS(SeasonTaskItem, BaseRenderableItem)
PARTS(SeasonTaskQuestItem, SeasonTaskItem, rewardBlock, _doneMark, _doneTextField, skipButton)
TEMPLATE(SeasonTaskQuestItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskQuestItem")

void SeasonTaskQuestItem::OnCreate() {
    SeasonTaskItem::OnCreate();
    _doneTextField->SetText(Translate("ui_task_done_alias"));
    skipButton->SetLabelText(Translate("ui_btn_skip"));
    skipButton->OnButtonClickSignal.Add(this, [this] {
        skipButton->SetVisible(false);
        quest->Skip();
    });
}

void SeasonTaskQuestItem::Init(IRenderableItem* renderedModel) {
    quest = As<SeasonQuestModel>(renderedModel);
    SeasonTaskItem::Init(renderedModel);
    _pointsWait = !quest->isArchived();
}

void SeasonTaskQuestItem::AfterAddedToStage() {
    Hear(quest->changeStateSignal, &SeasonTaskQuestItem::OnQuestStateChange);
    Hear(quest->levelReachedSignal, &SeasonTaskQuestItem::DrawItem);
}

void SeasonTaskQuestItem::AfterRemovedFromStage() {
    if (auto running = std::exchange(_completeStateTween, nullptr)) running->Kill();
    skipButton->SetVisible(false);
}

bool SeasonTaskQuestItem::isDone() const { return quest->isCompleted() || quest->isArchived(); }
std::string SeasonTaskQuestItem::GetDescription() const { return quest->name(); }

void SeasonTaskQuestItem::DrawItem() {
    SeasonTaskItem::DrawItem();
    RenderCondition();
    content->SetActive(quest->isLevelReached());
    rewardBlock->SetActive(quest->isLevelReached());
    if (!quest->isLevelReached()) return DrawLockedByLevelView();
    As<PlateView>(background)->SetState(isDone() ? PlateState::Done : PlateState::Rest);
    DrawRewards();
    if (isDone()) DrawCompleteStateWithAnimation();
}

void SeasonTaskQuestItem::RenderCondition() {
    if (conditionItem) return;
    if (quest->GetConditions().empty())
        return ExternalLogger::LogError(
            fmt::format("[season] unable to render condition for quest {}. Conditions are empty", quest->instanceId()));
    condition = quest->GetConditions().front();
    conditionItem = condition->Render(SeasonItemType::SEASON_TASK_CONDITION_ITEM);
    conditionItem->node->SetParent(content);
    conditionItem->clickEventEnabled = false;
    conditionItem->DrawItem();
}

void SeasonTaskQuestItem::DrawLockedByLevelView() {
    As<PlateView>(background)->SetState(PlateState::Locked);
    SetTitleText(Translate("ui_level_requirement") + " " + std::to_string(quest->level()));
    if (condition) SetIconUrl(condition->iconUrl());
}

void SeasonTaskQuestItem::DrawRewards() {
    for (auto& shown : rewardBlock->children()) shown->SetActive(false);
    rewardBlock->DestroyChildren();
    for (auto& cost : quest->GetRewardModels()) {
        const bool raised = quest->pointModifier() && quest->pointModifier()->pointResourceId() == cost->resourceId();
        cost->SetDeltaMultiplier(raised ? quest->pointModifierValue().value_or(1) : 1);
        auto* item =
            PrefabUtil::GetPrefabInstance<BaseRenderableItem>(itemsFolder + "SeasonPriceCostTaskItem", rewardBlock);
        item->Init(cost.get());
        item->DrawItem();
    }
}

void SeasonTaskQuestItem::DrawCompleteStateWithAnimation() {
    if (_doneMark->visible()) return;
    As<PlateView>(background)->SetState(PlateState::Done);
    _doneMark->SetVisible(true);
    _doneMark->SetAlpha(0);
    auto* progress = content->Need<FadeGroup>();
    progress->blocksRays = false;
    _completeStateTween = New<Sequence>()
                              ->Append(Animate::Fade(progress, 0, 0.5f))
                              ->Append(Animate::Fade(_doneMark.get(), 1, 0.5f))
                              ->SetTarget(this);
}

void SeasonTaskQuestItem::OnQuestStateChange() {
    if (!isDone()) return;
    DrawCompleteStateWithAnimation();
    if (quest->isArchived()) StartRewardAnimation();
    else if (!std::exchange(_rewardAsked, true)) quest->GetRewards();
}

// Once, and after its tick has come.
void SeasonTaskQuestItem::StartRewardAnimation() {
    if (!std::exchange(_pointsWait, false)) return;
    if (_completeStateTween && _completeStateTween->playing())
        _completeStateTween->OnComplete([this] { LetPointsFly(); });
    else LetPointsFly();
}

void SeasonTaskQuestItem::LetPointsFly() {
    for (auto& cost : quest->GetRewardModels())
        if (cost->resourceId() == quest->seasonResourceId())
            animateRewardSignal.Invoke(cost->GetAbsoluteDelta(), rewardBlock->worldPosition());
}

void SeasonTaskQuestItem::OnMouseClickHandler() {
    SeasonTaskItem::OnMouseClickHandler();
    if (condition && !isDone()) OnOpenTaskClick();
    skipButton->SetVisible(!skipButton->visible() && quest->canSkipQuest());
}

IHintView* SeasonTaskQuestItem::CreateHint() {
    auto* view =
        PrefabUtil::GetPrefabInstance<ActionSeasonPassHint>("Prefabs/Hints/HintViews/ActionSeasonPassHint", node);
    view->onActionButtonClick.Add(this, &SeasonTaskQuestItem::OnClickHelp);
    hintBase = view;
    return view;
}

void SeasonTaskQuestItem::InitHint() {
    hintBase->Init(
        quest->isLevelReached() ? condition->GetDescription() : Translate("ui_season_quest_level_requirement_descr"),
        "");
    condition->UpdateHelperAction();
    const bool leads = quest->isLevelReached() && condition->CanHelp() && !As<ConditionResourceGiveModel>(condition);
    As<ActionSeasonPassHint>(hintBase)->actionButton->SetVisible(leads);
}

void SeasonTaskQuestItem::OnClickHelp() {
    HintController::Instance()->RemoveHint(false);
    if (!condition->completed()) condition->Help();
}

namespace {
// A day's task goes when its reward is taken.
class SeasonDailyTaskQuestItem : public SeasonTaskQuestItem {
public:
    void AfterAddedToStage() override {
        SeasonTaskQuestItem::AfterAddedToStage();
        Hear(task()->removeQuestSignal, &SeasonDailyTaskQuestItem::OnQuestRemove);
    }

protected:
    void OnOpenTaskClick() override {
        auto* give = As<ConditionResourceGiveModel>(condition);
        if (!give || !quest->isLevelReached()) ShowHint();
        else if (!give->isProcessing()) give->Give();
    }

private:
    SeasonDailyTaskQuestModel* task() const { return As<SeasonDailyTaskQuestModel>(quest); }
    void OnQuestRemove() {
        if (quest->isCompleted()) StartRewardAnimation();
    }
    VIEW(SeasonDailyTaskQuestItem)
};
PARTS(SeasonDailyTaskQuestItem, SeasonTaskQuestItem)
TEMPLATE(SeasonDailyTaskQuestItem, "Prefabs/Controls/Item/Season/Task/SeasonDailyTaskQuestItem")

// The card of its task, or the time until the next one.
class SeasonDailyTaskSlotItem : public SeasonTaskItem {
public:
    using SeasonTaskItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        slot = As<SeasonDailyTaskSlotModel>(renderedModel);
        timer = slot->GetTimer();
        SeasonTaskItem::Init(renderedModel);
    }
    void DrawItem() override {
        const bool rests = slot->IsOnCooldown() || (slot->isProcessing() && !slot->quest());
        cooldownView->SetActive(rests);
        if (rests || activeQuest != slot->quest()) RemoveQuestView();
        if (rests) return UpdateTimer();
        try {
            DrawQuest();
        } catch (const std::exception& fault) {
            Value missing;
            if (!slot->quest()) missing["slot quest"] = "null";
            if (!questItem) missing["quest item"] = "null";
            ExternalLogger::LogError("[season] draw daily task slot error:", missing, &fault);
        }
    }
    void Redraw() override {
        DrawItem();
        if (!slot->isProcessing() && activeQuest) activeQuest->OnDisplayQuest();
    }
    void OnCreate() override {
        SeasonTaskItem::OnCreate();
        caption->SetText(Translate("ui_season_next_task_in"));
        skipButton->OnButtonClickSignal.Add(this, [this] { slot->SkipCooldown(); });
    }
    void AfterAddedToStage() override {
        Hear(slot->changeStateSignal, &SeasonDailyTaskSlotItem::Redraw);
        Hear(timer->tickSignal, &SeasonDailyTaskSlotItem::UpdateTimer);
    }

    Ref<SceneObject> cooldownView;
    Ref<TextField> caption;
    Ref<SimpleTimerView> _timerView;
    Ref<ButtonSimplePremium> skipButton;

private:
    void DrawQuest() {
        if (!slot->quest()) throw std::invalid_argument("The slot has no task");
        if (!questItem) {
            activeQuest = slot->quest();
            questItem = As<SeasonTaskQuestItem>(activeQuest->Render(SeasonItemType::SEASON_TASK));
            questItem->animateRewardSignal.Add(this, &SeasonDailyTaskSlotItem::DispatchAnimateRewardSignal);
            questItem->node->SetParent(node);
            questItem->node->Fill();
        }
        questItem->DrawItem();
    }
    void RemoveQuestView() {
        activeQuest = nullptr;
        if (auto card = std::exchange(questItem, nullptr)) card->node->Destroy();
    }
    void DispatchAnimateRewardSignal(int amount, Vec2 position) {
        auto card = std::exchange(questItem, nullptr);
        Animate::Scale(card->node, 0, 0.3f);
        card->node->Destroy(0.3f);
        animateRewardSignal.Invoke(amount, position);
        DrawItem();
    }
    void UpdateTimer() {
        constexpr float narrow = 200;  // only the price has room there
        _timerView->SetTimerText(timer->GetTimeActiveFormat());
        skipButton->labelRepeatableText = node->size().x < narrow ? "" : Translate("ui_btn_skip");
        skipButton->SetVisible(timer->canSkip());
        if (timer->canSkip()) skipButton->SetPrice(slot->GetSkipPrice());
    }

    Ref<SeasonDailyTaskSlotModel> slot;
    Ref<BaseTimer> timer;
    Ref<SeasonDailyTaskQuestModel> activeQuest;
    Ref<SeasonTaskQuestItem> questItem;
    VIEW(SeasonDailyTaskSlotItem)
};
PARTS(SeasonDailyTaskSlotItem, SeasonTaskItem, cooldownView, caption, _timerView, skipButton)
TEMPLATE(SeasonDailyTaskSlotItem, "Prefabs/Controls/Item/Season/Task/SeasonDailyTaskSlotItem")
}  // namespace

/*
 * Draws a season task card and takes it from open to done to rewarded. A completed quest fades to
 * its done mark and has its rewards requested once; an archived one sends its points off through
 * animateRewardSignal, after the fade if that is still playing. Clicks open a hint by default,
 * while derived cards may act on the condition instead. The flags _rewardAsked and _pointsWait
 * keep repeated state signals from starting either step twice.
 */
#include "features/seasons/tasks/SeasonTaskItems.h"
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/seasons/SeasonNames.h"
#include "features/seasons/tasks/SeasonQuestModel.h"
#include "foundation/PrefabUtil.h"
#include "net/ExternalLogger.h"

static const std::string itemsFolder = "Prefabs/Controls/Item/Season/Task/";

// The card

PARTS(SeasonTaskItem, BaseRenderableItem)
PARTS(SeasonTaskQuestItem, SeasonTaskItem, rewardBlock, _doneMark, _doneTextField, skipButton)
TEMPLATE(SeasonTaskQuestItem, "Prefabs/Controls/Item/Season/Task/SeasonTaskQuestItem")

void SeasonTaskQuestItem::OnCreate() {
    SeasonTaskItem::OnCreate();
    _doneTextField->SetText(Translate("ui_task_done_alias"));
    skipButton->SetLabelText(Translate("ui_btn_skip"));
    skipButton->OnButtonClickSignal.Add(this, [this] {
        // Hidden before the command goes out, so the same button can't be pressed twice in a row.
        skipButton->SetVisible(false);
        quest->Skip();
    });
}

void SeasonTaskQuestItem::Init(IRenderableItem* renderedModel) {
    quest = As<SeasonQuestModel>(renderedModel);
    SeasonTaskItem::Init(renderedModel);
    // A card opened on an already archived quest has no points left to show, so its reward
    // animation is ruled out from the start.
    _pointsWait = !quest->isArchived();
}

void SeasonTaskQuestItem::AfterAddedToStage() {
    Hear(quest->changeStateSignal, &SeasonTaskQuestItem::OnQuestStateChange);
    Hear(quest->levelReachedSignal, &SeasonTaskQuestItem::DrawItem);
}

void SeasonTaskQuestItem::AfterRemovedFromStage() {
    // The field is cleared before the tween is killed, so no later call finds a dead tween in it.
    if (auto running = std::exchange(_completeStateTween, nullptr)) running->Kill();
    skipButton->SetVisible(false);
}

bool SeasonTaskQuestItem::isDone() const { return quest->isCompleted() || quest->isArchived(); }
std::string SeasonTaskQuestItem::GetDescription() const { return quest->name(); }

void SeasonTaskQuestItem::DrawItem() {
    SeasonTaskItem::DrawItem();
    // Comes before the level check because the locked view, too, takes its icon from the
    // condition.
    RenderCondition();
    content->SetActive(quest->isLevelReached());
    rewardBlock->SetActive(quest->isLevelReached());
    if (!quest->isLevelReached()) return DrawLockedByLevelView();
    As<PlateView>(background)->SetState(isDone() ? PlateState::Done : PlateState::Rest);
    DrawRewards();
    if (isDone()) DrawCompleteStateWithAnimation();
}

void SeasonTaskQuestItem::RenderCondition() {
    // The condition item is made once and kept through later drawings. Only the quest's first
    // condition is shown; with none, condition stays null, which is why other methods check it.
    if (conditionItem) return;
    if (quest->GetConditions().empty())
        return ExternalLogger::LogError(
            fmt::format("[season] unable to render condition for quest {}. Conditions are empty", quest->instanceId()));
    condition = quest->GetConditions().front();
    conditionItem = condition->Render(SeasonItemType::SEASON_TASK_CONDITION_ITEM);
    conditionItem->node->SetParent(content);
    // The card handles the click as a whole, so the item inside it takes none.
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
        // Only the reward in the modifier's own resource is raised: with a value of 1.5, season
        // points get 1.5 and coins get 1. The 1 is set explicitly so that no earlier multiplier
        // remains on a cost.
        cost->SetDeltaMultiplier(raised ? quest->pointModifierValue().value_or(1) : 1);
        auto* item =
            PrefabUtil::GetPrefabInstance<BaseRenderableItem>(itemsFolder + "SeasonPriceCostTaskItem", rewardBlock);
        item->Init(cost.get());
        item->DrawItem();
    }
}

void SeasonTaskQuestItem::DrawCompleteStateWithAnimation() {
    // The visible mark doubles as the sign that this has run, so a redraw of a done card doesn't
    // restart the fade.
    if (_doneMark->visible()) return;
    As<PlateView>(background)->SetState(PlateState::Done);
    _doneMark->SetVisible(true);
    _doneMark->SetAlpha(0);
    auto* progress = content->Need<FadeGroup>();
    // The faded content stays in place, so it must stop catching clicks meant for the card.
    progress->blocksRays = false;
    // The steps follow each other: half a second for the content to vanish, then half a second for
    // the mark to appear.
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
    // The first call uses up the flag. For a daily task both the archived state and the removal
    // can lead here, and only one may send points.
    if (!std::exchange(_pointsWait, false)) return;
    if (_completeStateTween && _completeStateTween->playing())
        _completeStateTween->OnComplete([this] { LetPointsFly(); });
    else LetPointsFly();
}

// The card makes room then, also where it has brought none.
void SeasonTaskQuestItem::LetPointsFly() {
    int points = 0;
    // Other resources don't fly: rewards of 50 season points and 200 coins give 50.
    for (auto& cost : quest->GetRewardModels())
        if (cost->resourceId() == quest->seasonResourceId()) points += cost->GetAbsoluteDelta();
    // Keep this as the last step, because the daily slot answers the signal by detaching the card
    // and scheduling its destruction.
    animateRewardSignal.Invoke(points, rewardBlock->worldPosition());
}

void SeasonTaskQuestItem::OnMouseClickHandler() {
    SeasonTaskItem::OnMouseClickHandler();
    if (condition && !isDone()) OnOpenTaskClick();
    // A second click hides the button again, and it appears only where canSkipQuest allows it.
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
    // The button leads to where the condition can be met, so it is left out for locked quests, for
    // conditions without help, and for those met by giving resources.
    const bool leads = quest->isLevelReached() && condition->CanHelp() && !As<ConditionResourceGiveModel>(condition);
    As<ActionSeasonPassHint>(hintBase)->actionButton->SetVisible(leads);
}

void SeasonTaskQuestItem::OnClickHelp() {
    HintController::Instance()->RemoveHint(false);
    // The condition may have been completed while the hint was open; then the click only closes
    // it.
    if (!condition->completed()) condition->Help();
}

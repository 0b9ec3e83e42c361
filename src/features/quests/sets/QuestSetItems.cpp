/*
 * Draws the rows of a set's quests and runs their reward buttons. Init builds the view of the
 * quest's condition, DrawItem draws the row at rest, and QuestChangeHandler draws it again with
 * animation and then reports the change. A press shrinks the button, sends out its position and
 * asks the model for the reward. The loader listens to its cells, passes their signals on and
 * scrolls to the rows that matter.
 */
#include "features/quests/sets/QuestSetItems.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/sets/QuestSetConditionItems.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "ui/buttons/ButtonAttention.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/lists/SimpleItemLoader.h"

PARTS(QuestSetItem, DrawableCellView, _conditionContainer, _rewardsLoader, _getRewardButton)
TEMPLATE(QuestSetItem, "Prefabs/Items/QuestSet/QuestSetItem")
PARTS(QuestSetItemLoader, RenderableScrollerDelegate)

static constexpr float buttonTime = 0.6f;

void QuestSetItem::OnCreate() {
    QuestCell::OnCreate();
    _getRewardButton->OnButtonClickSignal.Add(this, &QuestSetItem::OnGetRewardButtonClick);
    rewardButtonShiny = _getRewardButton->node->Need<UIShinyExtended>();
}

void QuestSetItem::Init(QuestSetModel* quest) {
    QuestCell::Init(quest);
    // A cell can be given another quest, so the view of the former condition has to go before the
    // new one is put in.
    _conditionContainer->DestroyChildren();
    // A quest without conditions leaves conditionItem null, and DrawCondition then draws nothing.
    conditionItem = quest->GetCondition()
                        ? As<QuestSetConditionItemBase>(quest->GetCondition()->Render(GetConditionItemType()))
                        : nullptr;
    if (conditionItem) {
        conditionItem->node->SetParent(_conditionContainer);
        conditionItem->node->Fill();
    }
    _getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
    _getRewardButton->SetVisible(false);
    // A press on the former quest must not keep the button of this one visible.
    isPressed = false;
}

// The first drawing shows the final state at once: the button at full size and the tick without
// its pop.
void QuestSetItem::DrawItem() { Draw(Drawing::First); }

void QuestSetItem::Draw(Drawing drawing) {
    DrawCondition(drawing);
    UpdateGetRewardButtonStatus(drawing);
    ShowDone(model->isArchived());
    _rewardsLoader->Fill("quest-set-reward-item", model->GetRewardModels());
}

void QuestSetItem::DrawCondition(Drawing drawing) {
    if (!conditionItem) return;
    conditionItem->DrawItem();
    // Expired has to be asked before active: an expired quest is still active by its state, so the
    // other order would never show the cross.
    if (model->isExpired()) conditionItem->RenderExpiredState();
    else if (model->isActive()) return;
    else if (drawing == Drawing::First) conditionItem->RenderCompleteState();
    else conditionItem->ReRenderCompleteState();
}

// Brings the button in line with the quest. It may be called repeatedly for the same state, so it
// has to tell a button that is already on offer from one that has yet to appear or was pressed.
void QuestSetItem::UpdateGetRewardButtonStatus(Drawing drawing) {
    // A pressed button is visible but not interactable, so it does not count as offered and can be
    // brought back if the quest is still completed.
    const bool offered = _getRewardButton->visible() && _getRewardButton->interactable();
    if (!model->isCompleted()) {
        if (!isPressed) _getRewardButton->SetVisible(false);  // else it shrinks away
        return;
    }
    // The button already stands there; going on would make it shrink to 0 and grow again at every
    // change.
    if (offered) return;
    isPressed = false;
    SceneObject* button = _getRewardButton->node;
    // A shrinking tween may still run from a press, and its end would hide the button that is
    // shown here.
    Tween::KillAll(button);
    _getRewardButton->SetVisible(true);
    // While a command is under way the button shows but cannot be pressed. It then does not count
    // as offered, so the next change sets it up again.
    _getRewardButton->SetInteractable(!model->isProcessing());
    // On a change the button starts at 0 and grows to 1 in 0.6 seconds; on the first drawing it is
    // at 1 straight away.
    button->SetScale(drawing == Drawing::First ? 1.f : 0.f);
    if (drawing == Drawing::Again) Animate::Scale(button, 1, buttonTime)->SetEase(Ease::InBack);
    PlayRewardButtonShine();
}

// The delay equals buttonTime, so after a change the shine starts when the button has reached its
// full size. The loader calls this too, to point at a row.
void QuestSetItem::PlayRewardButtonShine() { ButtonAttention::Shine(rewardButtonShiny->node, 0.8f)->SetDelay(0.6f); }

void QuestSetItem::OnGetRewardButtonClick() {
    SceneObject* button = _getRewardButton->node;
    getRewardSignal.Invoke();
    _getRewardButton->SetInteractable(false);
    // This has to be set before the model is asked below: a change that arrives while the button
    // shrinks would otherwise hide it at once.
    isPressed = true;
    // The place is read before the shrinking starts.
    animateSignal.Invoke(button->worldPosition());
    Animate::Scale(button, 0, buttonTime)->SetEase(Ease::InBack)->OnComplete([this] {
        _getRewardButton->SetVisible(false);
    });
    model->HandlePanelItemClick();
}

// The row is drawn before the signal goes out, so listeners meet it in its new state. A quest that
// is neither archived nor completed, such as one that has just expired, is redrawn without a
// message.
void QuestSetItem::QuestChangeHandler() {
    Draw(Drawing::Again);
    if (model->isArchived()) questChangeStateSignal.Invoke(this, QuestSetAction::ACTION_QUEST_GET_REWARD);
    else if (model->isCompleted()) questChangeStateSignal.Invoke(this, QuestSetAction::ACTION_QUEST_COMPLETE);
}

namespace {
// A row without the animated redraw: a change draws it as if for the first time.
class PhaseQuestSetItem : public QuestSetItem {
protected:
    std::string GetConditionItemType() const override { return "phase-quest-set-condition-item"; }
    void QuestChangeHandler() override {
        DrawItem();
        // Here the message of completion comes with the archived state, and a quest that is merely
        // completed sends none.
        if (model->isArchived()) questChangeStateSignal.Invoke(this, QuestSetAction::ACTION_QUEST_COMPLETE);
    }
    VIEW(PhaseQuestSetItem)
};
PARTS(PhaseQuestSetItem, QuestSetItem)
TEMPLATE(PhaseQuestSetItem, "Prefabs/Items/PhaseQuestSet/PhaseQuestSetItem")

// Of a quest that is over only its picture stays.
class QuestSetGridItem : public QuestSetItem {
protected:
    void DrawCondition(Drawing drawing) override {
        QuestSetItem::DrawCondition(drawing);
        // A completed quest whose reward still waits keeps its text; it goes once the quest is
        // archived or expired.
        if (conditionItem) conditionItem->description->SetVisible(!model->isArchived() && !model->isExpired());
    }
    VIEW(QuestSetGridItem)
};
PARTS(QuestSetGridItem, QuestSetItem)
constexpr auto gridItemPath = "Prefabs/Items/QuestSet/QuestSetGridItem";
// GetItemPrefab uses the same path, so the template and the grid cells stay on one prefab.
TEMPLATE(QuestSetGridItem, gridItemPath)
}  // namespace

// The list

EnhancedScrollerCellView* QuestSetItemLoader::GetItemPrefab(IRenderableEnhancedModel* model) {
    if (!hasGridLayout) return RenderableScrollerDelegate::GetItemPrefab(model);
    auto* original = PrefabUtil::GetPrefab<EnhancedScrollerCellView>(gridItemPath);
    // The scroller reuses cells by their identifier. Its own identifier keeps grid cells from
    // being handed out as plain rows.
    original->cellIdentifier = gridItemPath;
    return original;
}

// Each signal added here has to be removed in RemoveListeners, or a reused cell would report
// twice.
void QuestSetItemLoader::AddListeners(EnhancedScrollerCellView* cell) {
    auto* item = As<QuestSetItem>(cell);
    if (!item) return;
    item->getRewardSignal.Add(this, &QuestSetItemLoader::OnGetReward);
    item->animateSignal.Add(this, &QuestSetItemLoader::OnAnimate);
    item->questChangeStateSignal.Add(this, &QuestSetItemLoader::DispatchQuestChangeStateSignal);
}

void QuestSetItemLoader::RemoveListeners(EnhancedScrollerCellView* cell) {
    auto* item = As<QuestSetItem>(cell);
    if (!item) return;
    item->getRewardSignal.Remove(this, &QuestSetItemLoader::OnGetReward);
    item->animateSignal.Remove(this, &QuestSetItemLoader::OnAnimate);
    item->questChangeStateSignal.Remove(this, &QuestSetItemLoader::DispatchQuestChangeStateSignal);
}

// A row at the lower edge comes into the middle, so that the next ones can be seen.
void QuestSetItemLoader::DispatchQuestChangeStateSignal(QuestSetItem* cell, const std::string& message) {
    messageSignal.Invoke(message);
    auto& shown = scroll->activeCells();
    // With rows 2 to 5 shown, a change in row 4 or 5 scrolls, while one in row 3 leaves the list
    // where it is.
    if (!shown.empty() && cell->cellIndex >= shown.back()->cellIndex - 1) JumpTo(cell->cellIndex);
}

// Gives the first index whose quest fits. The entries of the list must be QuestCellModels.
template<class F>
int QuestSetItemLoader::IndexOf(F fits) const {
    for (int index = 0; index < static_cast<int>(data().size()); ++index)
        if (fits(*model<QuestCellModel>(index)->quest)) return index;
    return -1;
}

// Takes the result of IndexOf as it is: -1 means no such row, and the list stays put.
void QuestSetItemLoader::JumpTo(int index) {
    if (index >= 0) JumpToDataIndex(index, 0.5f, 0.5f, true, TweenType::spring, 1);
}

// A reward that waits goes before work to be done. With the states active, completed, active the
// list goes to index 1; without a completed quest it goes to the first active one that has not
// expired.
void QuestSetItemLoader::ScrollToActiveQuest() {
    const int completed = IndexOf([](const QuestModel& quest) { return quest.isCompleted(); });
    JumpTo(completed >= 0 ? completed
                          : IndexOf([](const QuestModel& quest) { return quest.isActive() && !quest.isExpired(); }));
}

void QuestSetItemLoader::ShowTargetQuestSetModel(const QuestModel* quest) {
    // The quest is found by its address, so it must be the very model that the list holds.
    const int index = IndexOf([=](const QuestModel& one) { return &one == quest; });
    JumpTo(index);
    // The jump is animated, so a row that is still far out of view has no cell yet and gets no
    // shine.
    if (auto* item = As<QuestSetItem>(scroll->GetCellViewAtDataIndex(index))) item->PlayRewardButtonShine();
}

/*
 * Keeps the state of the merge board beneath its views: what lies in a cell, how much the deck
 * still holds, and which chip is chosen or thrown away. An item raises signals, the cell that
 * holds it listens, and the cell passes moves and merges on to the game model with itself as the
 * source. A cell's content changes through UpdateCell, which also tells the view to redraw. The
 * undo of a throw is shared: the recycler handler remembers the cell and the cell remembers the
 * item, so a revert needs both halves.
 */
#include "features/pastimes/merge/MergeCells.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/pastimes/merge/MergeCommands.h"
#include "features/pastimes/merge/MergeItems.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "foundation/PrefabUtil.h"
#include "services/analytics/AnalyticsHandler.h"

namespace {
// Offers to end the deck's rest for premium currency. Price and state are read from the deck
// whenever they are asked for, so the offer follows the timer while it runs on.
class MergeMiniGameDeckSkipCooldownAction : public SpendPremiumAction, public ISubject {
public:
    MergeMiniGameDeckSkipCooldownAction(MergeMiniGameModel* objectModel, MergeMiniGameDeckModel* deckModel)
        : objectModel(objectModel), deckModel(deckModel) {}
    int confirmAmount() const override { return deckModel->GetSkipPrice(); }
    bool confirmationRequired() const override { return true; }
    std::vector<std::string> iconUrls() const override { return {deckModel->closeIconUrl()}; }
    std::string descriptionText() const override { return Translate("ui_window_confirm_skip_crop"); }
    void Execute() override { userData->resourcesHandler()->Purchase(this, false); }
    bool isOver() const override { return !deckModel->isCooldownState(); }
    void ConfirmAction() override {
        SpendPremiumAction::ConfirmAction();
        // The amount is read again after the base has confirmed; it isn't kept from the moment of
        // the offer.
        Analytics().MergeMiniGameDeckCooldownSkip(objectModel->libraryId(), confirmAmount());
    }

protected:
    Ref<AbstractCommand> command() override { return New<MergeMiniGameSkipDeckCooldownCommand>(objectModel); }
    // Ties the command to the deck, the same object that SendSkipCooldown checks before it makes
    // another offer.
    void IsProcessing(AbstractCommand* sent) override { sent->Use(deckModel); }

private:
    const Ref<MergeMiniGameModel> objectModel;
    const Ref<MergeMiniGameDeckModel> deckModel;
};
}  // namespace

// A chip

MergeChipItemModel::MergeChipItemModel(MergeMiniGameChipResource* resource) : resource(resource) {}
int MergeChipItemModel::resourceId() const { return resource->instanceId(); }
std::string MergeChipItemModel::resourceIconUrl() const { return resource->iconUrl(); }

std::string MergeChipItemModel::targetResourceIconUrl() const {
    GameResource* target = resource->targetResource();
    return target ? target->iconUrl() : resourceIconUrl();
}

MergeBaseItem* MergeChipItemModel::CreateItem() {
    return PrefabUtil::CreateItem<MergeChipItem>(this, "Prefabs/Windows/MergeMiniGame/MergeChipItem");
}

// The deck

MergeMiniGameDeckModel::MergeMiniGameDeckModel(IUserData* userData, MergeMiniGameModel* objectModel)
    : objectModel(objectModel),
      timerBehavior(New<MergeMiniGameDeckTimerBehavior>(objectModel, userData->timerController())) {}

// The running timer is the whole state of rest; there is no flag beside it that could disagree.
bool MergeMiniGameDeckModel::isCooldownState() const { return timerBehavior->running(); }
std::string MergeMiniGameDeckModel::openIconUrl() const { return objectModel->layout().openDeckImageUrl; }
std::string MergeMiniGameDeckModel::closeIconUrl() const { return objectModel->layout().closeDeckImageUrl; }
std::string MergeMiniGameDeckModel::deckAnimationUrl() const { return objectModel->layout().deckAnimationUrl; }
BaseTimer* MergeMiniGameDeckModel::GetTimer() const { return timerBehavior->GetTimer(); }
int MergeMiniGameDeckModel::GetSkipPrice() const { return timerBehavior->GetSkipPrice(); }
RawMergeMiniGameDeckData MergeMiniGameDeckModel::GetData() const { return {position, amount, {}}; }
void MergeMiniGameDeckModel::UpdateTimeLeftValue(std::optional<int> timeLeft) { timerBehavior->UpdateTime(timeLeft); }
void MergeMiniGameDeckModel::ClearBehaviors() { timerBehavior->Clear(); }

MergeBaseItem* MergeMiniGameDeckModel::CreateItem() {
    return PrefabUtil::CreateItem<MergeDeckItem>(this, "Prefabs/Windows/MergeMiniGame/MergeDeckItem");
}

// The game model must place the chip before the count drops, so a chip that finds no place costs
// nothing. With an amount of 1, a tap places the chip, brings the amount to 0, redraws the deck
// and saves.
void MergeMiniGameDeckModel::GenerateNewChip() {
    if (isCooldownState()) return SendSkipCooldown();
    if (amount <= 0 || !objectModel->GenerateNewChip()) return;
    --amount;
    onAmountChangeSignal.Invoke();
    // Must follow the decrement, because the command copies field and deck the moment it is made.
    // Going from 3 to 2 saves nothing from here.
    if (amount < 1) objectModel->SaveState();
}

void MergeMiniGameDeckModel::SendSkipCooldown() {
    if (!MustWait(IsInUse(this))) New<MergeMiniGameDeckSkipCooldownAction>(objectModel, this)->Execute();
}

// A cell

std::optional<int> MergeMiniGameCellModel::resourceId() const {
    // The type decides, not the number: a deck would answer with the base model's -1, but here it
    // gives no value, just like an empty cell.
    return As<MergeChipItemModel>(_item) ? std::optional(_item->resourceId()) : std::nullopt;
}

void MergeMiniGameCellModel::UpdateCell(MergeMiniGameItemBaseModel* item, bool withAnimation) {
    // A cell takes off its own listeners and no others. Moving an item therefore needs an update
    // of both cells, or the one it left would still answer for it.
    if (_item) RemoveItemListeners();
    _item = item;
    if (_item) {
        _item->position = index;
        AddItemListeners();
        UpdateOrderMark();
    }
    // Fires for an emptied cell too, since the view has to take the old item away.
    onRedrawChipItemSignal.Invoke(withAnimation);
}

void MergeMiniGameCellModel::UpdateOrderMark() {
    if (_item) _item->isReadyToComplete = objectModel->IsChipReadyForOrder(_item->resourceId());
}

void MergeMiniGameCellModel::AddItemListeners() {
    _item->onCellChangeSignal.Add(this, &MergeMiniGameCellModel::OnItemCellChange);
    _item->onMergeSignal.Add(this, &MergeMiniGameCellModel::OnItemsMerge);
    _item->onItemSelectSignal.Add(this, &MergeMiniGameCellModel::OnItemSelect);
    _item->onDeselectSignal.Add(this, &MergeMiniGameCellModel::OnDeselect);
}

void MergeMiniGameCellModel::RemoveItemListeners() {
    _item->onCellChangeSignal.Remove(this, &MergeMiniGameCellModel::OnItemCellChange);
    _item->onMergeSignal.Remove(this, &MergeMiniGameCellModel::OnItemsMerge);
    _item->onItemSelectSignal.Remove(this, &MergeMiniGameCellModel::OnItemSelect);
    _item->onDeselectSignal.Remove(this, &MergeMiniGameCellModel::OnDeselect);
}

void MergeMiniGameCellModel::OnItemCellChange(int destination, MergeMiniGameItemBaseModel* item) {
    objectModel->OnItemCellChange(destination, this, item);
}
void MergeMiniGameCellModel::OnItemsMerge(int destination) { objectModel->OnItemsMerge(destination, this); }

// Both sides must be chips. If this cell holds 7 and 8 follows it in the set, a dropped 7 gives
// true and a dropped 5 gives false without a message.
bool MergeMiniGameCellModel::CanMergeWith(std::optional<int> itemResourceId) const {
    const std::optional<int> own = resourceId();
    if (!itemResourceId || !own) return false;
    const GameResource* next = objectModel->GetNextResourceInSet(*own);
    // The end of a set shows as no next resource or as the resource itself; both lead to the
    // message below.
    if (next && next->instanceId() != *own) return itemResourceId == own;
    objectModel->ShowErrorNotification(Translate("ui_merge_mini_game_last_tir_in_set"));
    return false;
}

void MergeMiniGameCellModel::DeselectItem() {
    // Gives up a chip thrown away from this cell as well: a later RevertItem finds nothing.
    storedItem = nullptr;
    onRemoveSelectionSignal.Invoke();
}

void MergeMiniGameCellModel::RemoveItem() {
    // Has to be kept first, as UpdateCell lets go of the item.
    storedItem = _item;
    UpdateCell(nullptr);
    onRemoveSelectionSignal.Invoke();
}

void MergeMiniGameCellModel::RevertItem() {
    const auto removed = std::exchange(storedItem, nullptr);
    // If something else has been laid here meanwhile, it stays and the removed chip is dropped.
    if (removed && isEmpty()) UpdateCell(removed);
}

// Throwing away

void MergeMiniGameRecyclerHandler::SelectItem(MergeMiniGameCellModel* cell) {
    // Choosing the same cell again skips this, but the signal below still fires.
    if (cellWithSelectedItem && cellWithSelectedItem != cell) cellWithSelectedItem->DeselectItem();
    cellWithSelectedItem = cell;
    onItemSelect.Invoke();
}

void MergeMiniGameRecyclerHandler::DeselectItem() {
    if (isKept) return;
    onItemDeselect.Invoke();
    // The field is emptied before the cell raises its signal, so a listener that comes back here
    // finds nothing chosen.
    if (auto cell = std::exchange(cellWithSelectedItem, nullptr)) cell->DeselectItem();
}

void MergeMiniGameRecyclerHandler::RemoveItem() {
    if (!cellWithSelectedItem) return;
    // Just one throw can be taken back: the next one overwrites the cell remembered here.
    cellWithStoredItem = std::exchange(cellWithSelectedItem, nullptr);
    cellWithStoredItem->RemoveItem();
}

void MergeMiniGameRecyclerHandler::RevertItem() {
    if (auto cell = std::exchange(cellWithStoredItem, nullptr)) cell->RevertItem();
}

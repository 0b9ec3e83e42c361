/*
 * Runs the merge game between the window, the field and order controllers and the server. Server
 * records go to the orders, then to the field and its pool; moves go to the field controller, then
 * out as signals, sounds and saves. Handing in an order and taking a reward both raise the
 * processing flag, which holds back saves and the laying out of records until the matching end
 * method lowers it. Where a signal has listeners, the step waits for the callback; otherwise it
 * runs at once.
 */
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/pastimes/merge/MergeCommands.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "ui/UserInterfaceModel.h"
#include "world/renderers/ObjectBubble.h"

namespace {
class MergeMiniGameShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        // The cast relies on GetMainAction, which makes this action with the game itself.
        return New<MergeMiniGameWindowModel>(As<MergeMiniGameModel>(target));
    }
};
}  // namespace

void MergeMiniGameModel::AfterNew() {
    // Controllers come before the base's AfterNew, because overrides such as
    // NeedToShowConstructedBubble use them without a null check.
    CreateControllers();
    CreateChipSets();
    FakeWorkTargetModel::AfterNew();
}

// A hub that has no controllers to give lets the game only be looked at.
void MergeMiniGameModel::CreateControllers() {
    fieldController = userData->CreateMergeMiniGameFieldController();
    orderController = userData->CreateMergeMiniGameOrderController();
    if (!fieldController) fieldController = New<MergeMiniGameVisitFieldController>();
    if (!orderController) orderController = New<MergeMiniGameVisitOrderController>();
    fieldController->Init(this, userData, recyclerHandler);
    orderController->Init(this, userData);
    // An order controller may offer no reward signal, and then nothing is connected.
    if (auto* onGetReward = orderController->onGetReward()) onGetReward->Add(this, &MergeMiniGameModel::OnGetReward);
}

// The order of ids in a record is the order of tiers. An unknown id is logged and left out, which
// joins its neighbours: of 11, 12 and 13 without 12, chip 11 merges into 13.
void MergeMiniGameModel::CreateChipSets() {
    for (auto& record : attributes().chipSets) {
        ChipSet& set = chipSets.emplace_back();
        for (int id : record.resource_ids) {
            if (GameResource* chip = userData->resourcesHandler()->GetResource(id)) set.emplace_back(chip);
            else Logger::LogError(fmt::format("MergeMiniGameModel. Chip resource is null! Resource id:{0}", id));
        }
    }
}

void MergeMiniGameModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    fieldController->Clear();
    orderController->Clear();
}

// The orders come first: they decide which chips are marked.
void MergeMiniGameModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawMergeMiniGameUserObjectData*>(&record);
    if (!own || !own->merge_game_object) return Logger::LogWarn("MergeMiniGameModel. Data must be not null");
    orderController->Update(*own->merge_game_object);
    fieldController->Update(*own->merge_game_object);
    fieldController->UpdateChipsInPool(*own->merge_game_object);
    orderController->UpdateTimer();
    for (auto& cell : fieldController->cells()) cell->UpdateOrderMark();  // a pause hides one of the orders
    UpdateBubble();
}

void MergeMiniGameModel::AfterAreaUnlock() {
    FakeWorkTargetModel::AfterAreaUnlock();
    if (isConstructed()) fieldController->UpdateStartCells();
}

Ref<IEntityAction> MergeMiniGameModel::GetMainAction() { return New<MergeMiniGameShowWindowAction>(this, userData); }
void MergeMiniGameModel::PlaySound(const char* name) const {
    SoundManager::PlayActionDataSound(GetSoundActionData(name));
}

void MergeMiniGameModel::ShowErrorNotification(const std::string& text) const {
    // Without a user interface the message is dropped.
    if (auto* ui = userData->uiModel()) ui->ShowErrorNotification(text);
}

// The bubble

bool MergeMiniGameModel::NeedToShowConstructedBubble() const {
    return FakeWorkTargetModel::NeedToShowConstructedBubble() && fieldController->canShowBubble();
}

void MergeMiniGameModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble()) ShowBubble();
    else HideBubble();
}

void MergeMiniGameModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    // The bubble has to be an ObjectBubbleWithIcon here, since a failed cast to a reference
    // throws. One cooldown, of the deck or of the orders, is enough for the cooldown icon.
    dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView)
        .SetIcon(isCooldownState() || isOrdersInCooldown() ? icons.IconCooldown : icons.IconCheckmark);
}

// The field

MergeMiniGameModel::ChipSet MergeMiniGameModel::GetSetContainsResourceId(int resourceId) const {
    for (const ChipSet& set : chipSets)
        if (std::ranges::any_of(set, [=](auto& chip) { return chip->instanceId() == resourceId; })) return set;
    Logger::LogError(fmt::format("MergeMiniGameModel. Cannot find resource in sets! id={0}", resourceId));
    return {};
}

GameResource* MergeMiniGameModel::GetNextResourceInSet(int resourceId) const {
    const ChipSet set = GetSetContainsResourceId(resourceId);
    if (set.empty()) return nullptr;
    // The set was chosen because it has the id, so the search can't fail and the step forward is
    // valid. In 11, 12, 13 the chip 12 gives 13, and 13 gives itself. The pointer outlives this
    // local copy because chipSets holds the same resources.
    const auto next = std::ranges::find(set, resourceId, [](auto& chip) { return chip->instanceId(); }) + 1;
    return next == set.end() ? set.back().get() : next->get();
}

bool MergeMiniGameModel::GenerateNewChip() {
    const std::optional<int> cell = fieldController->GenerateNewChip();
    // A full board or an empty pool ends here, with no signal, save or sound.
    if (!cell) return false;
    onNewChipGeneratedSignal.Invoke(*cell, fieldController->deckPosition());
    SaveSoon();
    PlaySound(SoundList::MERGE_GAME_GENERATE);
    return true;
}

void MergeMiniGameModel::OnItemCellChange(int destination, MergeMiniGameCellModel* source,
                                          MergeMiniGameItemBaseModel* item) {
    fieldController->OnItemCellChange(destination, source, item);
    PlaySound(SoundList::MERGE_GAME_MOVE);
}

void MergeMiniGameModel::OnItemsMerge(int destination, MergeMiniGameCellModel* source) {
    fieldController->OnItemsMerge(destination, source);
    onFieldUpdateSignal.Invoke();
    SaveSoon();
    PlaySound(SoundList::MERGE_GAME_MERGE);
}

void MergeMiniGameModel::OnItemRemove() {
    fieldController->OnItemRemove();
    onFieldUpdateSignal.Invoke();
    PlaySound(SoundList::MERGE_GAME_MOVE);
}

void MergeMiniGameModel::OnItemRevert() {
    fieldController->OnItemRevert();
    onFieldUpdateSignal.Invoke();
    SaveSoon();
}

// Without a deck there is no field of the player's own, and an empty one must not replace what the server has. Nor must
// an old one replace a new cycle's: an order that is under way has brought it along.
void MergeMiniGameModel::SaveState() {
    // Drops a pending delayed save, as this call takes its place. The 0 lets SaveSoon start a new
    // one, also when the timer itself led here.
    Ticker::ClearTimeout(std::exchange(saving, 0));
    if (!isOver() && !_isResponseProcessing && fieldController->deckPosition() >= 0)
        userData->SendCommand(New<MergeMiniGameSaveStateCommand>(this));
}

// Every few seconds, also of one who never pauses: when the line breaks, it is too late.
void MergeMiniGameModel::SaveSoon() {
    // A running timer isn't pushed back by further moves: changes after 0, 2 and 4 seconds all go
    // out together at 5. Restarting it each time could put the save off for as long as the player
    // keeps going.
    if (!saving) saving = Ticker::SetTimeout(this, [this] { SaveState(); }, 5000);
}

// Orders and rewards

void MergeMiniGameModel::SetResponseProcessing(bool value) {
    // The flag changes before the signal, so a listener that asks isResponseProcessing gets the
    // new answer.
    _isResponseProcessing = value;
    onProcessingChangeSignal.Invoke(!value);
}

void MergeMiniGameModel::CompleteOrder(MergeMiniGameOrderModel* order) {
    // A second order can't start while one is under way, or both could claim the same chips. The
    // chips are picked now but leave their cells only in HandIn.
    if (_isResponseProcessing) return;
    SetResponseProcessing(true);
    const MergeCells taken =
        fieldController->GetCellsWithResourceToCompleteOrder(order->resourceId, order->resourceAmount);
    // With a listener, HandIn waits for the callback. That holds the game and the order by Ref and
    // its own copy of the cells, so they last through the animation.
    if (completeOrderSignal.numListeners() == 0) return HandIn(order, taken);
    completeOrderSignal.Invoke(taken, order->index,
                               [self = Ref(this), order = Ref(order), taken] { self->HandIn(order, taken); });
}

void MergeMiniGameModel::HandIn(MergeMiniGameOrderModel* order, const MergeCells& taken) {
    for (auto& cell : taken) {
        // Kept before the cell is emptied, because OnOrderRefused needs the same items to put them
        // back.
        handedInChips.emplace_back(cell->mergeBaseItemModel());
        cell->UpdateCell(nullptr);
    }
    orderController->CompleteOrder(order);
}

// The order went through, so the chips kept for a refusal are let go. Records that came in
// meanwhile were only stored by the field; UpdateCells now lays out the latest.
void MergeMiniGameModel::OnOrderComplete() {
    handedInChips.clear();
    SetResponseProcessing(false);
    fieldController->UpdateCells();
    afterOrderCompleteSignal.Invoke();
    DispatchChangeStateSignal();
}

void MergeMiniGameModel::OnOrderRefused() {
    const MergeCells all = cells();
    // Each chip returns to the cell its position names, and the list is left empty for the next
    // order.
    for (auto& chip : std::exchange(handedInChips, {})) all.at(static_cast<size_t>(chip->position))->UpdateCell(chip);
    SetResponseProcessing(false);
    afterOrderCompleteSignal.Invoke();
    DispatchChangeStateSignal();
    // Comes after the flag is lowered, since SaveState sends nothing while it is up.
    SaveState();
}

void MergeMiniGameModel::OnGetReward(const MergeCallback& showRewards) {
    // From here on the field stores new records without laying them out, so the old board stays
    // until the reward has been shown.
    SetResponseProcessing(true);
    // Holds the game by Ref and a copy of the callback, as a listener may call it long after this
    // method has returned.
    const MergeCallback finish = [self = Ref(this), showRewards] {
        showRewards();
        self->AfterGetReward();
    };
    if (onGetRewardSignal.numListeners() == 0) finish();
    else onGetRewardSignal.Invoke(finish);
}

// Where the new chips lie only the client knows, and the window that would save them may be closed already.
void MergeMiniGameModel::AfterGetReward() {
    // Old orders and chips go before new ones come. The orders are renewed ahead of the chips,
    // whose marks depend on them, and UpdateStartCells then deals the start pool that Update held
    // back. The flag has to be down before SaveState, which would otherwise send nothing.
    orderController->ClearOrders();
    fieldController->ClearAllCells();
    orderController->UpdateOrders();
    fieldController->UpdateStartCells();
    SetResponseProcessing(false);
    orderController->UpdateTimer();
    DispatchChangeStateSignal();
    SaveState();
}

/*
 * Keeps the board in step with two sources: the server's records and the player's moves, which can
 * run ahead of them. Update stores a record and then deals the start chips, lays the record out
 * or, while an order or a reward is under way, leaves that for later. A move marks the field as
 * unsent; OnFieldSent turns the mark into a count of commands under way, and OnFieldAnswered
 * counts it down. While the client is ahead, UpdateCells leaves the chips alone. Init has to come
 * first, since the other methods use the objects and cells it sets up.
 */
#include "features/pastimes/merge/MergeMiniGameFieldController.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "foundation/Collections.h"
#include "foundation/Logger.h"

void MergeMiniGameFieldController::Init(MergeMiniGameModel* owner, IUserData* hub,
                                        MergeMiniGameRecyclerHandler* recycler) {
    objectModel = owner;
    userData = hub;
    recyclerHandler = recycler;
    // Tops the list up to 25 cells, so a second Init adds neither cells nor listeners. A cell's
    // index is its place in the list, which GetCell relies on.
    while (std::ssize(_cells) < GRID_MAX_COUNT) {
        auto cell = New<MergeMiniGameCellModel>(owner, static_cast<int>(_cells.size()));
        cell->onItemSelectSignal.Add(recycler, &MergeMiniGameRecyclerHandler::SelectItem);
        cell->onDeselectSignal.Add(recycler, &MergeMiniGameRecyclerHandler::DeselectItem);
        _cells.push_back(cell);
    }
}

MergeMiniGameCellModel* MergeMiniGameFieldController::GetCell(int index) const {
    // An index outside the grid gives null, including the -1 that deckPosition returns while there
    // is no deck.
    return index >= 0 && index < std::ssize(_cells) ? _cells[static_cast<size_t>(index)].get() : nullptr;
}

MergeMiniGameChipResource* MergeMiniGameFieldController::GetChip(int resourceId) const {
    return As<MergeMiniGameChipResource>(userData->resourcesHandler()->GetResource(resourceId));
}

// The server's records

void MergeMiniGameFieldController::Update(const RawMergeMiniGameData& value) {
    const bool isFirst = !deckModel;
    // The previous start pool is taken out before the new record overwrites it. A record that
    // comes during a reward may have no pool, and the chips of the new cycle would otherwise be
    // lost.
    const auto startPool = std::exchange(data, value).start_pool;
    if (objectModel->isResponseProcessing()) {
        if (data.start_pool.empty()) data.start_pool = startPool;  // it is laid out once the reward has been shown
    } else if (isFirst && data.cells.empty()) {
        UpdateStartCells();
    } else {
        UpdateCells();
    }
    // The selected chip may just have been replaced by the record.
    recyclerHandler->DeselectItem();
}

// A record that is older than the player's last move would lay out a second time what has been moved or merged since.
void MergeMiniGameFieldController::UpdateCells() {
    if (!UpdateDeck()) return;
    if (!isAheadOfServer()) {
        PlaceDeck();
        PlaceRecordedChips();
    }
    // The marks are renewed even when the chips stay as they are, because the orders can have
    // changed without them.
    for (auto& cell : _cells) cell->UpdateOrderMark();
    deckModel->UpdateTimeLeftValue(data.deck->time_left);  // last: a time that is over sends the field at once
}

bool MergeMiniGameFieldController::UpdateDeck() {
    if (!data.deck || !GetCell(data.deck->position)) {
        Logger::LogError("MergeMiniGameFieldController. The deck has no place on the field.");
        return false;
    }
    if (!deckModel) deckModel = New<MergeMiniGameDeckModel>(userData, objectModel);
    // With more than one command under way the record's amount is out of date, so the current one
    // stays and OnFieldAnswered catches up when the count reaches 0. Otherwise deals that haven't
    // been sent are taken off: a recorded 10 with 2 unsent deals gives 8, and the result never
    // falls below 0.
    hasOldDeck = commandsUnderWay > 1;
    if (!hasOldDeck) deckModel->amount = std::max(0, data.deck->amount - unsentDeals);
    return true;
}

void MergeMiniGameFieldController::PlaceDeck() {
    MergeMiniGameCellModel *from = GetCell(deckModel->position), *to = GetCell(data.deck->position);
    if (to->mergeBaseItemModel() == deckModel.get()) return;
    // The old cell is emptied only if the deck still lies there. After ClearAllCells it doesn't,
    // and the cell may hold something else.
    if (from->mergeBaseItemModel() == deckModel.get()) from->UpdateCell(nullptr);
    to->UpdateCell(deckModel);
}

// Records without a chip are skipped and no cell is emptied here. A cell that already has the
// recorded resource is left alone, which keeps its present view. The deck's cell is refused, since
// a chip put there would push the deck off the board.
void MergeMiniGameFieldController::PlaceRecordedChips() {
    for (auto& record : data.cells) {
        if (record.resource_id < 1) continue;
        MergeMiniGameCellModel* cell = GetCell(record.index);
        MergeMiniGameChipResource* chip = GetChip(record.resource_id);
        if (!chip) Logger::LogError("MergeMiniGameFieldController. Update cells. Resource is empty!");
        else if (!cell || record.index == deckPosition())
            Logger::LogError("MergeMiniGameFieldController. A chip has no place on the field.");
        else if (cell->resourceId() != record.resource_id) cell->UpdateCell(New<MergeChipItemModel>(chip));
    }
}

// Deals the start pool to random cells. The deck is placed first so that its cell can be taken out
// of the slots: of 25 cells 24 remain, and a pool of 30 would fill those and drop the other 6. An
// id that gives no chip leaves its slot empty.
void MergeMiniGameFieldController::UpdateStartCells() {
    if (!UpdateDeck()) return;
    PlaceDeck();
    MergeCells slots = ArrayUtils::ShuffleArray(_cells);
    ArrayUtils::RemoveFromArray(slots, GetCell(deckPosition()));
    // Taking the pool out of the record keeps a later call from dealing the same chips again.
    const auto startPool = std::exchange(data.start_pool, {});
    for (size_t i = 0; i < std::min(slots.size(), startPool.size()); ++i) {
        if (auto* chip = GetChip(startPool[i])) slots[i]->UpdateCell(New<MergeChipItemModel>(chip));
        else Logger::LogError("MergeMiniGameFieldController. Update start cells. Resource from start pool is empty!");
    }
    // Set before the time is updated, because that can send the field at once and OnFieldSent then
    // clears the mark. Set afterwards, it would stay on for a field already sent.
    hasUnsentMoves = true;
    deckModel->UpdateTimeLeftValue(data.deck->time_left);
}

// New chips go to the end of the pool, where dealing starts. The trim therefore takes the last
// ones: from a record of 5 with 2 unsent deals the first 3 stay. It never takes more than the
// record brought.
void MergeMiniGameFieldController::UpdateChipsInPool(const RawMergeMiniGameData& record) {
    if (record.main_pool.empty()) return Logger::LogWarn("MergeMiniGameModel. Main pool of chips is empty!");
    for (int id : record.main_pool) {
        MergeMiniGameChipResource* chip = GetChip(id);
        if (!chip) return Logger::LogWarn("MergeMiniGameModel. Chip is null! " + std::to_string(id));
        mainPool.emplace_back(chip);
    }
    // What has been dealt since it was written isn't dealt again.
    mainPool.resize(mainPool.size() - std::min(record.main_pool.size(), static_cast<size_t>(unsentDeals)));
}

// What was unsent is now part of a command, so the deals are no longer subtracted from later
// records; the command count takes over as the sign that the client may be ahead.
void MergeMiniGameFieldController::OnFieldSent() {
    hasUnsentMoves = false;
    unsentDeals = 0;
    ++commandsUnderWay;
}

// The last answer need not bring the field again.
void MergeMiniGameFieldController::OnFieldAnswered() {
    if (--commandsUnderWay == 0 && hasOldDeck) UpdateDeck();
}

// The player's moves

std::optional<int> MergeMiniGameFieldController::GenerateNewChip() {
    // The first empty cell of a shuffled copy is a random free cell; the board itself keeps its
    // order. Both checks come before anything changes, so a full board or an empty pool costs no
    // chip and leaves no unsent mark.
    const MergeCells shuffled = ArrayUtils::ShuffleArray(_cells);
    const auto free = std::ranges::find_if(shuffled, [](auto& cell) { return cell->isEmpty(); });
    if (free == shuffled.end()) {
        objectModel->ShowErrorNotification(Translate("ui_merge_mini_game_all_cells_are_filled"));
        return {};
    }
    if (mainPool.empty()) {
        Logger::LogError("MergeMiniGameFieldController. Can't generate new chip. Main pool is empty.");
        return {};
    }
    hasUnsentMoves = true;
    ++unsentDeals;
    (*free)->UpdateCell(New<MergeChipItemModel>(ListExtension::Pop(mainPool)));
    return (*free)->index;
}

void MergeMiniGameFieldController::OnItemCellChange(int destination, MergeMiniGameCellModel* source,
                                                    MergeMiniGameItemBaseModel* item) {
    MergeMiniGameCellModel* target = GetCell(destination);
    // Held by a Ref because the next update takes it off the target. A chip dragged from 3 to 7
    // swaps with the one at 7; if 7 was empty, this is null and cell 3 ends up empty.
    const Ref<MergeMiniGameItemBaseModel> displaced = target->mergeBaseItemModel();
    hasUnsentMoves = true;
    target->UpdateCell(item);
    source->UpdateCell(displaced);
}

void MergeMiniGameFieldController::OnItemsMerge(int destination, MergeMiniGameCellModel* source) {
    // Worked out before the source is emptied, since it is read from there. Only the source's chip
    // is looked at, so whether the two may merge has to be settled by the caller.
    auto* next = As<MergeMiniGameChipResource>(objectModel->GetNextResourceInSet(source->resourceId().value_or(0)));
    if (!next) return;
    hasUnsentMoves = true;
    source->UpdateCell(nullptr);
    GetCell(destination)->UpdateCell(New<MergeChipItemModel>(next), true);
}

void MergeMiniGameFieldController::OnItemRemove() {
    hasUnsentMoves = true;
    recyclerHandler->RemoveItem();
}

void MergeMiniGameFieldController::OnItemRevert() {
    hasUnsentMoves = true;
    recyclerHandler->RevertItem();
}

// Takes the deck off its cell too, but deckModel stays, so the next PlaceDeck can put the same
// deck back.
void MergeMiniGameFieldController::ClearAllCells() {
    for (auto& cell : _cells) cell->UpdateCell(nullptr);
}

// What lies there

std::vector<RawMergeMiniGameCellData> MergeMiniGameFieldController::GetCellsData() const {
    std::vector<RawMergeMiniGameCellData> records;
    for (auto& cell : _cells)
        if (const auto chip = cell->resourceId()) records.push_back({cell->index, *chip});
    return records;
}

int MergeMiniGameFieldController::GetAmountOfResourceById(int resourceId) const {
    return static_cast<int>(
        std::ranges::count_if(_cells, [=](auto& cell) { return cell->resourceId() == resourceId; }));
}

// Takes matches from the lowest index up: for 2 of a chip lying at 3, 8 and 14 it returns 3 and 8.
// With too few on the board it returns what there is, so the size can be below neededAmount.
MergeCells MergeMiniGameFieldController::GetCellsWithResourceToCompleteOrder(int resourceId, int neededAmount) const {
    MergeCells found;
    for (auto& cell : _cells)
        if (cell->resourceId() == resourceId && std::ssize(found) < neededAmount) found.push_back(cell);
    return found;
}

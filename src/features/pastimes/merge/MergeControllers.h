/*
 * Splits the game into two halves behind interfaces: the field with its deck and cells, and the
 * orders with their timer. Cells, commands and views reach them through the game model, so the
 * same calls work on the player's own game and on a neighbour's. The visit versions do nothing and
 * answer with empty values, which callers must be ready for: null pointers, empty lists and -1.
 */
#pragma once
#include <functional>
#include "features/pastimes/merge/MergeCells.h"
#include "net/UserObjectData.h"

class MergeMiniGameOrderModel;

using MergeCells = std::vector<Ref<MergeMiniGameCellModel>>;
using MergeOrders = std::vector<Ref<MergeMiniGameOrderModel>>;
using MergeCallback = std::function<void()>;

// The field's side. Cells report what the player did, commands read the field for their payload,
// and the server's data comes in through Update.
class IMergeFieldController {
public:
    virtual bool canShowBubble() const = 0;
    virtual bool isCooldownState() const = 0;
    virtual int deckPosition() const = 0;
    virtual MergeCells cells() const = 0;  // by their index

    virtual void Init(MergeMiniGameModel* objectModel, IUserData* userData,
                      MergeMiniGameRecyclerHandler* recyclerHandler) = 0;
    virtual void Update(const RawMergeMiniGameData& data) = 0;  // while the game awaits an answer it is only kept
    virtual void UpdateCells() = 0;
    virtual void UpdateStartCells() = 0;
    virtual void UpdateChipsInPool(const RawMergeMiniGameData& data) = 0;
    // No value means that no chip was placed; the deck then keeps its count.
    virtual std::optional<int> GenerateNewChip() = 0;  // the cell it went to
    // The source is the cell that heard the item's signal, thus the one it was dragged from; the
    // destination is the index of the cell it was dropped on.
    virtual void OnItemCellChange(int destination, MergeMiniGameCellModel* source,
                                  MergeMiniGameItemBaseModel* item) = 0;
    virtual void OnItemsMerge(int destination, MergeMiniGameCellModel* source) = 0;
    virtual void OnItemRemove() = 0;
    virtual void OnItemRevert() = 0;
    // Called at the end of MergeFieldCommand's constructor, before the command is on its way.
    virtual void OnFieldSent() = 0;  // a command carries the field as it is now
    // Follows on success and on refusal alike, so it says that the wait is over, not that the
    // field was accepted.
    virtual void OnFieldAnswered() = 0;
    // Goes into the payload as it is, one index and resource id per entry.
    virtual std::vector<RawMergeMiniGameCellData> GetCellsData() const = 0;
    virtual RawMergeMiniGameDeckData GetDeckData() const = 0;
    virtual int GetAmountOfResourceById(int resourceId) const = 0;
    virtual MergeCells GetCellsWithResourceToCompleteOrder(int resourceId, int neededAmount) const = 0;
    virtual void ClearAllCells() = 0;
    virtual void Clear() = 0;
};

// The orders' side. It decides which chips are wanted and when a cycle is over, and holds back the
// cycle's rewards until they can be shown.
class IMergeOrderController {
public:
    // May be null, as it is on a visit, so check it before adding a listener.
    virtual Signal<const MergeCallback&>* onGetReward() = 0;  // a cycle is over; the callback shows what it has brought
    virtual MergeOrders orders() const = 0;
    virtual int completedCount() const = 0;
    virtual bool isCooldown() const = 0;

    virtual void Init(MergeMiniGameModel* objectModel, IUserData* userData) = 0;
    virtual void Update(const RawMergeMiniGameData& data) = 0;
    virtual void UpdateOrders() = 0;
    virtual void UpdateTimer() = 0;  // once the field is laid out: a time that is over sends it at once
    virtual void ClearOrders() = 0;
    virtual void CompleteOrder(MergeMiniGameOrderModel* order) = 0;  // its chips have left the field
    virtual BaseTimer* GetTimer() const = 0;
    // Feeds the tick on a chip: cells ask the game model about their item's id whenever the item
    // changes.
    virtual bool IsResourceReadyToOrder(int resourceId) const = 0;
    virtual void Clear() = 0;
};

// A neighbour's game only stands on the map.

class MergeMiniGameVisitFieldController : public Object, public IMergeFieldController {
public:
    bool canShowBubble() const override { return false; }
    bool isCooldownState() const override { return false; }
    // Not the index of a cell, so comparing it with one finds no deck.
    int deckPosition() const override { return -1; }
    MergeCells cells() const override { return {}; }
    void Init(MergeMiniGameModel*, IUserData*, MergeMiniGameRecyclerHandler*) override {}
    void Update(const RawMergeMiniGameData&) override {}
    void UpdateCells() override {}
    void UpdateStartCells() override {}
    void UpdateChipsInPool(const RawMergeMiniGameData&) override {}
    std::optional<int> GenerateNewChip() override { return {}; }
    void OnItemCellChange(int, MergeMiniGameCellModel*, MergeMiniGameItemBaseModel*) override {}
    void OnItemsMerge(int, MergeMiniGameCellModel*) override {}
    void OnItemRemove() override {}
    void OnItemRevert() override {}
    void OnFieldSent() override {}
    void OnFieldAnswered() override {}
    std::vector<RawMergeMiniGameCellData> GetCellsData() const override { return {}; }
    RawMergeMiniGameDeckData GetDeckData() const override { return {}; }
    // Below any real amount, even 0: an order that needs 1 isn't met, but adding this up would
    // count one too few.
    int GetAmountOfResourceById(int) const override { return -1; }
    MergeCells GetCellsWithResourceToCompleteOrder(int, int) const override { return {}; }
    void ClearAllCells() override {}
    void Clear() override {}
};

// Stands in where there are no orders to fill. With no cooldown and no timer, nothing here can
// send a trigger.
class MergeMiniGameVisitOrderController : public Object, public IMergeOrderController {
public:
    Signal<const MergeCallback&>* onGetReward() override { return nullptr; }
    MergeOrders orders() const override { return {}; }
    int completedCount() const override { return -1; }
    bool isCooldown() const override { return false; }
    void Init(MergeMiniGameModel*, IUserData*) override {}
    void Update(const RawMergeMiniGameData&) override {}
    void UpdateOrders() override {}
    void UpdateTimer() override {}
    void ClearOrders() override {}
    void CompleteOrder(MergeMiniGameOrderModel*) override {}
    // Null even though isCooldown can be asked: look at the state before using the timer.
    BaseTimer* GetTimer() const override { return nullptr; }
    bool IsResourceReadyToOrder(int) const override { return false; }
    void Clear() override {}
};

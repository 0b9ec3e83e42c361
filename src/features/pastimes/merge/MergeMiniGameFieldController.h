/*
 * Declares the playable board behind the IMergeFieldController interface, together with the state
 * that tells the client's field from the server's. Cells and deck hold what the player sees, while
 * the stored record holds what the server last said. The unsent marks and the count of commands
 * under way decide which of the two wins when a record arrives.
 */
#pragma once
#include "features/pastimes/merge/MergeControllers.h"

// The board. It is played on the client; the server learns of it with each command of the game.
class MergeMiniGameFieldController : public Object, public IMergeFieldController {
public:
    static constexpr int GRID_MAX_COUNT = 25;

    bool canShowBubble() const override { return true; }
    bool isCooldownState() const override { return deckModel && deckModel->isCooldownState(); }
    // The -1 also tells the model that there is no field to save yet.
    int deckPosition() const override { return deckModel ? deckModel->position : -1; }
    MergeCells cells() const override { return _cells; }

    void Init(MergeMiniGameModel* objectModel, IUserData* userData,
              MergeMiniGameRecyclerHandler* recyclerHandler) override;
    void Update(const RawMergeMiniGameData& data) override;
    void UpdateCells() override;
    void UpdateStartCells() override;
    void UpdateChipsInPool(const RawMergeMiniGameData& data) override;
    std::optional<int> GenerateNewChip() override;
    void OnItemCellChange(int destination, MergeMiniGameCellModel* source, MergeMiniGameItemBaseModel* item) override;
    void OnItemsMerge(int destination, MergeMiniGameCellModel* source) override;
    void OnItemRemove() override;
    void OnItemRevert() override;
    void OnFieldSent() override;
    void OnFieldAnswered() override;
    std::vector<RawMergeMiniGameCellData> GetCellsData() const override;
    RawMergeMiniGameDeckData GetDeckData() const override {
        return deckModel ? deckModel->GetData() : RawMergeMiniGameDeckData();
    }
    int GetAmountOfResourceById(int resourceId) const override;
    MergeCells GetCellsWithResourceToCompleteOrder(int resourceId, int neededAmount) const override;
    void ClearAllCells() override;
    // Stops the deck's behaviours only; the cells, the pool and the stored record stay.
    void Clear() override {
        if (deckModel) deckModel->ClearBehaviors();
    }

private:
    // A single command under way doesn't count as being ahead, but a second one does.
    bool isAheadOfServer() const { return hasUnsentMoves || commandsUnderWay > 1; }
    MergeMiniGameCellModel* GetCell(int index) const;
    MergeMiniGameChipResource* GetChip(int resourceId) const;
    bool UpdateDeck();  // false: the record has none
    void PlaceDeck();
    void PlaceRecordedChips();

    MergeMiniGameModel* objectModel = nullptr;
    IUserData* userData = nullptr;
    Ref<MergeMiniGameRecyclerHandler> recyclerHandler;
    MergeCells _cells;
    // Null until a record with a valid deck position arrives; Update takes that as the sign of the
    // first record.
    Ref<MergeMiniGameDeckModel> deckModel;
    std::vector<Ref<MergeMiniGameChipResource>> mainPool;  // dealt from its end
    // The last record, kept because UpdateCells can run later than Update. Its start pool is
    // emptied once dealt.
    RawMergeMiniGameData data;
    bool hasUnsentMoves = false, hasOldDeck = false;
    // Deals since the field was last sent, and commands sent but not yet answered.
    int unsentDeals = 0, commandsUnderWay = 0;
};

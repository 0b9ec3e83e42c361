#pragma once
#include "data/objects/MergeGames.h"
#include "features/hud/QuickAccess.h"
#include "features/pastimes/merge/MergeControllers.h"
#include "world/objects/FakeWorkTargetModel.h"
#include "world/windows/ObjectWindowModels.h"

// The merge game: chips are dealt from a deck, merged into higher tiers and handed in for orders.
// Two signals wait for an animation: their listener must call the callback. Without a listener the game goes on at
// once.
class MergeMiniGameModel : public FakeWorkTargetModel, public IQuickAccessTask {
public:
    using ChipSet = std::vector<Ref<GameResource>>;  // from the lowest tier to the highest
    using FakeWorkTargetModel::FakeWorkTargetModel;

    MergeCells cells() const { return fieldController->cells(); }
    MergeOrders orders() const { return orderController->orders(); }
    int completedCount() const { return orderController->completedCount(); }
    bool isCooldownState() const { return fieldController->isCooldownState(); }  // of the deck
    bool isOrdersInCooldown() const { return orderController->isCooldown(); }
    bool isResponseProcessing() const { return _isResponseProcessing; }  // an order or a reward is under way
    const CostData& mainReward() const { return attributes().mainReward; }
    const MergeMiniGameLayoutConfig& layout() const { return attributes().layoutConfig; }
    bool HasCompleteNotification() const override {
        return NeedToShowConstructedBubble() && !isCooldownState() && !isOrdersInCooldown();
    }
    Ref<IEntityAction> GetMainAction() override;
    void AfterAreaUnlock() override;

    // The field
    bool GenerateNewChip();
    void OnItemCellChange(int destination, MergeMiniGameCellModel* source, MergeMiniGameItemBaseModel* item);
    void OnItemsMerge(int destination, MergeMiniGameCellModel* source);
    void OnItemRemove();
    void OnItemRevert();
    ChipSet GetSetContainsResourceId(int resourceId) const;
    GameResource* GetNextResourceInSet(int resourceId) const;  // of the highest tier: itself
    int GetAmountOfResourceById(int resourceId) const { return fieldController->GetAmountOfResourceById(resourceId); }
    std::vector<RawMergeMiniGameCellData> GetCellsData() const { return fieldController->GetCellsData(); }
    RawMergeMiniGameDeckData GetDeckData() const { return fieldController->GetDeckData(); }
    void SaveState();
    void ShowErrorNotification(const std::string& text) const;

    // The orders
    bool IsChipReadyForOrder(int resourceId) const { return orderController->IsResourceReadyToOrder(resourceId); }
    BaseTimer* GetOrdersTimer() const { return orderController->GetTimer(); }
    void CompleteOrder(MergeMiniGameOrderModel* order);
    void OnOrderComplete();
    void OnOrderRefused();

    Signal<bool> onProcessingChangeSignal;      // true: the field takes input again
    Signal<int, int> onNewChipGeneratedSignal;  // its cell, and the deck's
    Signal<> onFieldUpdateSignal, afterOrderCompleteSignal;
    Signal<const MergeCallback&> onGetRewardSignal;
    // whose chips go to the order of that index
    Signal<const MergeCells&, int, const MergeCallback&> completeOrderSignal;
    Ref<IMergeFieldController> fieldController;
    Ref<IMergeOrderController> orderController;
    const Ref<MergeMiniGameRecyclerHandler> recyclerHandler = New<MergeMiniGameRecyclerHandler>();

protected:
    void AfterNew() override;
    void ClearBehaviors() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    bool NeedToShowConstructedBubble() const override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

private:
    const MergeMiniGameAttributes& attributes() const { return staticModel->AttributesAs<MergeMiniGameAttributes>(); }
    void CreateControllers();
    void CreateChipSets();
    void SaveSoon();
    void SetResponseProcessing(bool value);
    void HandIn(MergeMiniGameOrderModel* order, const MergeCells& taken);
    void OnGetReward(const MergeCallback& showRewards);
    void AfterGetReward();
    void PlaySound(const char* name) const;

    std::vector<ChipSet> chipSets;
    std::vector<Ref<MergeMiniGameItemBaseModel>> handedInChips;  // until the server has taken them
    uint32_t saving = 0;
    bool _isResponseProcessing = false;
};

class MergeMiniGameWindowModel : public ObjectWindowModel {
public:
    explicit MergeMiniGameWindowModel(MergeMiniGameModel* target) : ObjectWindowModel(target, "merge_mini_game") {}
};

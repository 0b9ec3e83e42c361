#pragma once
#include "data/objects/Stocks.h"
#include "world/entities/ObjectModel.h"
#include "world/objects/IProduction.h"
#include "world/view/WorldView.h"

// A pile of one resource, which the avatar takes away use by use until the server removes it. Some are gifts.
class StockModel : public ObjectModel, public IProduction, public IGroundRolled, public IStock {
public:
    static constexpr int SocialGiftTag = 22;

    using ObjectModel::ObjectModel;
    ~StockModel() override;

    const StockAttributes& attributes() const { return staticModel->AttributesAs<StockAttributes>(); }
    bool isSocialGift() const { return ContainsTag({SocialGiftTag}); }
    GameResource* stockResource() const;                           // none: it only stands in the way
    int delta() const { return std::max(1, attributes().Delta); }  // what one use takes
    int left() const { return amount - taken; }                    // what no use under way takes
    bool Take(int used) override;
    void GiveBack(int used) override;
    bool canIncreaseFakeDelta() const { return fakeDelta < amount; }
    Costs extractStockCostsModels() const;

    bool isFull() const override { return true; }
    bool isUseLimitReached() const override;
    bool canHandleActions() const override { return isActive() && !engaged && !isInUseQueue(); }
    void AddToUseQueue() override;
    void OnCharacterInteraction() override { characterInteractionSignal.Invoke(); }
    void SelectGround(bool selected) override;
    void DispatchExtractEffectSignal();

    Ref<IEntityAction> GetMainAction() override;  // first the hint, then the use
    Ref<IEntityAction> GetLongPressAction() override;
    void CutStock();

    std::vector<int> GetProductionResourceIds() const override;
    std::vector<int> FilledWithResourceIds() const override { return GetProductionResourceIds(); }
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    Ref<IAction> GetRandomProductionObjectAction() override;

    Signal<> onHintLongPressSignal;
    int amount = 0;
    int fakeDelta = 0;     // what blasts under way will take
    bool engaged = false;  // somebody works at it

protected:
    void InitRenderer() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    ObjectHintBase* CreateHint() override;
    void UpdateHint() override;
    void AfterRemove() override;

private:
    void UpdateUseLimit();
    void TryShowNearestStock();
    int taken = 0;
};

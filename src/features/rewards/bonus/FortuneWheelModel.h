#pragma once
#include "features/economy/costs/Purchases.h"
#include "world/objects/FakeWorkTargetModel.h"
#include "world/windows/ObjectWindowModels.h"

class FortuneWheelAttributes;

// One sector of a wheel.
class WheelSectorModel : public Object {
public:
    bool isResourceType() const { return sectorType == "resource"; }
    bool isRespinType() const { return sectorType == "retry"; }
    bool isWinType() const { return sectorType == "star"; }
    int GetAmount() const { return costModel ? costModel->GetDelta() : 0; }

    std::string sectorType;
    Ref<CostModel> costModel;  // of a resource
    std::string imageId;       // an address; of a star the name of its picture
};

// The wheel of fortune. The server says beforehand where the next spin will end, and afterwards what it has brought;
// while its window is open it keeps that for the window to show.
class FortuneWheelModel : public FakeWorkTargetModel, public IPurchaseResource {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~FortuneWheelModel() override;

    Ref<CostModel> GetSpinCost() const;  // of the next spin; none: there is none before the pause
    bool canSpin() const { return GetSpinCost(); }
    bool isFreeSpin() const;
    bool hasReward() const { return !spinReward.empty(); }
    bool isExtraReward() const { return prevRewardIndex == 0; }
    int skipPrice() const { return timerBehavior->GetSkipPrice(); }
    void Spin();
    void Skip();
    void SetRewards(const std::vector<Cost>& reward, const std::vector<Cost>& jackpot);
    void UpdateAllRewards();  // gives the player what was kept
    std::vector<Ref<WheelSectorModel>> GetSectors() const;
    std::vector<Ref<CostModel>> GetExtraRewards();
    CostModel* GetCurrentExtraRewardModel() const;
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    void ShowPurchaseResourceWindow();
    Ref<IEntityAction> GetMainAction() override { return GetShowWindowAction(); }
    Ref<IEntityAction> GetShowWindowAction();
    const FortuneWheelAttributes& attributes() const;

    std::vector<Ref<CostModel>> costs() const override;
    std::string purchaseDescription() const override;
    std::string iconUrl() const override { return FakeWorkTargetModel::iconUrl(); }
    std::string purchaseButtonText() const override;
    void OnPurchaseComplete() override { updateSignal.Invoke(); }

    Signal<> updateSignal;  // a spin's price has been bought
    bool uiIsShown = false;
    bool isResponded = true;  // not between a request and its answer
    int winCount = 0, payedCount = 0, rewardIndex = 0, spinStatus = -1, prevWinCount = 0, prevRewardIndex = 0;

protected:
    void AfterNew() override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;

private:
    void DropJackpot(const std::vector<Cost>& jackpot);
    Ref<TimerBehavior> timerBehavior;
    std::vector<Ref<CostModel>> extraRewards;
    std::vector<Cost> spinReward, jackpotReward;
};

class FortuneWheelWindowModel : public UpgradableObjectWindowModel {
public:
    explicit FortuneWheelWindowModel(FortuneWheelModel* target)
        : UpgradableObjectWindowModel(target, "fortune_wheel") {}
};

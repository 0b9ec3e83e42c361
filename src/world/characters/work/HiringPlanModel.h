/*
 * Models the two kinds of paid offer about characters: hiring a recruit and giving more time to
 * something already there. A hiring card reads its costs, checks the limit on temporary workers
 * and then what the player can pay, and ends either in a hire or in the window for buying
 * resources. Both models implement IPurchaseResource, which supplies the texts, icon and costs of
 * a purchase. Results come back as signals, so the windows listen to a model and the model knows
 * nothing of them.
 */
#pragma once
#include "features/economy/costs/Purchases.h"
#include "foundation/IRenderableItem.h"
#include "foundation/Point.h"
#include "ui/scrollers/Scroller.h"

class BaseTimer;
class CharacterModel;
class HireCharacterPlanData;
class ProlongEntityPlanData;
class RecruitData;

// One offer: a recruit, for so long, at such a price.
class HiringPlanModel : public Object, public IPurchaseResource, public IRenderableEnhancedModel {
public:
    HiringPlanModel(HireCharacterPlanData* staticModel, IUserData* userData);
    ~HiringPlanModel() override;

    // RecruitWindowModel compares this with its workTime and leaves out plans that don't last
    // longer.
    int time() const;  // in seconds
    RecruitData* character() const;
    int characterId() const;
    int characterLocationId() const;
    std::string titleBgrImageUrl() const;
    std::string titleTextColor() const;
    // Nothing else marks a special offer: an empty background URL means an ordinary one.
    bool isProfitable() const { return !titleBgrImageUrl().empty(); }  // drawn as a special offer
    std::string characterPreviewUrl() const;
    // Defined in RecruitWindow.cpp, beside the card that it returns.
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const std::vector<Ref<CostModel>>& GetCosts();
    bool IsCostsEnough();
    int GetPremiumCostAmount();

    bool IsEnableToHire() const;  // there may be one more recruit
    // The card calls this before it looks at costs, and gives up the tap when the answer is false.
    bool CheckTemporaryWorkerLimitAndNotify() const;
    void Hire(std::optional<Point> startPoint);  // none: he comes where there is room
    void OnHired(const std::vector<Ref<CharacterModel>>& characters) { onHireComplete.Invoke(characters); }
    void ShowBuyResourceWindow();

    // Copies _costs as it stands; it doesn't go through GetCosts.
    std::vector<Ref<CostModel>> costs() const override { return _costs; }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    std::string purchaseButtonText() const override;
    // Only fires the signal; no hire is started from here.
    void OnPurchaseComplete() override { changeButtonStateSignal.Invoke(); }

    Signal<> changeButtonStateSignal, closeSignal;
    Signal<const std::vector<Ref<CharacterModel>>&> onHireComplete;
    const Ref<HireCharacterPlanData> staticModel;

private:
    // A plain pointer that isn't owned, so the user data must outlive the plan.
    IUserData* const userData;
    std::vector<Ref<CostModel>> _costs;
};

class ProlongHiringPlanModel;

// What can be given more time.
class IProlongTarget {
public:
    // The target does the prolonging itself; the plan only tells it what was chosen.
    virtual void Prolong(ProlongHiringPlanModel* plan) = 0;
    virtual void ProlongDiscard() = 0;
    virtual std::string GetProlongHeaderAlias() const = 0;
    virtual std::string GetName() const = 0;
    virtual std::string GetProlongDescription() const = 0;
    virtual std::vector<Ref<ProlongHiringPlanModel>> GetProlongPlans() = 0;
    virtual BaseTimer* GetTimer() const = 0;
    virtual std::string GetLocationContextImageUrl() const = 0;
    virtual std::string GetProlongCharacterPreviewUrl() const = 0;
    virtual std::string GetProlongConfirmDescription() const = 0;
};

// So many days more of it, at a price.
class ProlongHiringPlanModel : public Object, public IPurchaseResource, public TemplatedItem {
public:
    ProlongHiringPlanModel(IProlongTarget* target, ProlongEntityPlanData* planData, IUserData* userData);
    ~ProlongHiringPlanModel() override;

    std::string characterName() const { return target->GetName(); }
    std::string prolongTime() const;  // "2d 5h"
    int prolongLibTime() const;       // in seconds
    // Whole days only, the rest is dropped: 2d 5h is 190800 seconds and gives 2, and anything
    // under 86400 gives 0.
    int GetProlongDays() const { return prolongLibTime() / 86400; }
    const std::string& GetTitle();
    bool isCostsEnough();
    int GetPremiumAmount();
    int GetPremiumCostDelta() const;
    bool hasSinglePremiumCost() const;
    int oldPrice() const;
    // Zero or less means that there is no earlier price to show.
    bool hasOldPrice() const { return oldPrice() > 0; }
    void Prolong();
    // Tells the listeners of confirmSignal and doesn't call Prolong itself.
    void AfterConfirm() { confirmSignal.Invoke(); }
    // its card, in ProlongWindow.cpp
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/ProlongPlanItem"; }

    std::vector<Ref<CostModel>> costs() const override;
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    std::string purchaseButtonText() const override;

    Signal<> confirmSignal;

private:
    // Not owned and never replaced: the target must live as long as its plans do.
    IProlongTarget* const target;
    const Ref<ProlongEntityPlanData> planData;
    IUserData* const userData;
    // Mutable so that costs(), which is const, may write to it.
    mutable std::vector<Ref<CostModel>> _costs;
    std::string title;
};

#pragma once
#include "features/economy/costs/CostModel.h"
#include "foundation/Action.h"
#include "ui/windows/WindowModels.h"

class IUserData;

// Tells the player if it does; a second command about the same thing waits for the first one's answer.
bool MustWait(bool isProcessing);

// Who wants its costs completed with premium currency, and goes on when they are.
class IPurchaseResource {
public:
    virtual std::vector<Ref<CostModel>> costs() const = 0;
    virtual std::string purchaseDescription() const = 0;
    virtual std::string iconUrl() const { return ""; }
    virtual int spinnerMaxCount() const { return 1; }
    virtual std::string purchaseButtonText() const;
    virtual void OnPurchaseComplete() {}
};

// A price that the player is asked about before it is paid, and whose missing parts can be bought.
class IConfirmPurchaseResource : public IConfirmPurchase, public IPurchaseResource {
public:
    std::vector<Ref<CostModel>> confirmCosts() const override { return costs(); }
};

class PurchaseSingleCostData : public Object, public IPurchaseResource {
public:
    explicit PurchaseSingleCostData(CostModel* cost) : cost(cost) {}
    std::vector<Ref<CostModel>> costs() const override { return {cost}; }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override { return cost->iconURL(); }
    void OnPurchaseComplete() override { cost = nullptr; }

private:
    Ref<CostModel> cost;
};

class PurchaseResourceDefaultImpl : public Object, public IPurchaseResource {
public:
    PurchaseResourceDefaultImpl(std::vector<Ref<CostModel>> costs, std::string description)
        : _costs(std::move(costs)), description(std::move(description)) {}
    std::vector<Ref<CostModel>> costs() const override { return _costs; }
    std::string purchaseDescription() const override { return description; }

private:
    std::vector<Ref<CostModel>> _costs;
    std::string description;
};

// What a work lacks, as long as it could begin then: those who were chosen may leave while the player is asked.
class WorkPurchase : public Object, public IPurchaseResource, public ISubject {
public:
    WorkPurchase(IPurchaseResource* missing, std::function<bool()> canBegin)
        : missing(missing), canBegin(std::move(canBegin)) {}
    WorkPurchase(IPurchaseResource* missing, const std::vector<int>& workerIds, int seconds);
    std::vector<Ref<CostModel>> costs() const override { return missing->costs(); }
    std::string purchaseDescription() const override { return missing->purchaseDescription(); }
    void OnPurchaseComplete() override { missing->OnPurchaseComplete(); }
    bool isOver() const override;

private:
    const Ref<IPurchaseResource> missing;
    const std::function<bool()> canBegin;
};

// Spends premium currency, after a question where much is at stake, and sends a command.
class SpendPremiumAction : public Object, public IConfirmPurchase, public IAction {
public:
    SpendPremiumAction();
    void Execute() override;
    void ConfirmAction() override;

    std::vector<std::string> iconUrls() const override { return {}; }
    std::string descriptionText() const override { return ""; }
    static std::string GetPremiumResourceName();

    IUserData* userData;

protected:
    virtual Ref<AbstractCommand> command() { return nullptr; }
    virtual void SendCommand();
    virtual const ISoundActionData* skipSound() const;
    virtual Signal<>* skipCompleteSignal() { return nullptr; }
    virtual void IsProcessing(AbstractCommand*) {}  // names what it uses
    virtual void LogFbEvent() {}                    // tells the analytics
};

class BuyResourceAction : public SpendPremiumAction {
public:
    BuyResourceAction(GameResource* model, int amount, std::string costTarget)
        : model(model), costTarget(std::move(costTarget)), missing(amount), wanted(model->amount() + amount) {}
    std::vector<std::string> iconUrls() const override { return {model->iconUrl()}; }
    std::string descriptionText() const override;
    int confirmAmount() const override { return model->GetPurchasePrice(units()); }
    void ConfirmAction() override { units() > 0 ? SpendPremiumAction::ConfirmAction() : CancelAction(); }

    const Ref<GameResource> model;
    const std::string costTarget;

protected:
    Ref<AbstractCommand> command() override;
    const ISoundActionData* skipSound() const override { return model->GetSoundActionData("skip"); }
    void IsProcessing(AbstractCommand* sent) override { sent->Use(model); }
    void LogFbEvent() override;

private:
    int units() const { return std::clamp(wanted - model->amount(), 0, missing); }  // some may have come meanwhile
    const int missing, wanted;
};

// So many units of a resource, and what they cost.
struct CostPurchasePayload {
    int resource_id = 0, amount = 0, price = 0;
};

// All that is missing, at once. What comes while the player is asked isn't bought any more.
class BuyCostsAction : public SpendPremiumAction {
public:
    using PurchaseCompleteHandler = std::function<void()>;
    BuyCostsAction(std::vector<Ref<CostModel>> costs, PurchaseCompleteHandler onComplete)
        : costs(std::move(costs)), onCompleteHandler(std::move(onComplete)) {}
    void Execute() override;
    int confirmAmount() const override { return CostModel::GetSummaryPrice(costs); }
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

    const std::vector<Ref<CostModel>> costs;

protected:
    Ref<AbstractCommand> command() override;
    void IsProcessing(AbstractCommand* sent) override;
    void LogFbEvent() override;

private:
    std::vector<CostPurchasePayload> costsPurchasePayload;  // what has been sent
    PurchaseCompleteHandler onCompleteHandler;
};

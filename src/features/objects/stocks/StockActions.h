#pragma once
#include "features/economy/costs/Purchases.h"
#include "world/actions/ObjectOperations.h"

class StockModel;

// The avatar walks there and takes as many uses at once as are queued and can be paid.
class StockExtractAction : public ObjectUseAction {
public:
    StockExtractAction(StockModel* stock, IUserData* userData);
    static int GetMinimumUseCount(const StockModel& stock);

    bool hasWorkerGoal() const override { return true; }
    Ref<AvatarGoal> workerGoal() override;
    bool mouseHoldEnabled() const override { return true; }
    int count() const override { return useCount; }
    bool CanCollectUseRewards() const override;

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    StockModel& stock;
    int useCount = 1;
};

class ShowHintStockAction : public ShowHintAction {
public:
    ShowHintStockAction(ObjectModel* target, IUserData* userData, bool hasArrowPointer)
        : ShowHintAction(target, userData), hasArrowPointer(hasArrowPointer) {}

protected:
    void AfterExecute() override;

private:
    const bool hasArrowPointer;
};

// The player is always asked first, and sees what it costs.
class StockDestroyerStartAction : public AbstractObjectAction, public IConfirmPurchaseResource {
public:
    StockDestroyerStartAction(ObjectModel* target, IUserData* userData, std::vector<CostData> startCosts)
        : AbstractObjectAction(target, userData), startCosts(std::move(startCosts)) {}
    std::string cursorIconTextureName() const override { return "show_window"; }

    int confirmAmount() const override;
    bool confirmationRequired() const override { return true; }
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;
    void ConfirmAction() override;

    std::vector<Ref<CostModel>> costs() const override;
    std::string purchaseDescription() const override { return descriptionText(); }
    std::string iconUrl() const override;
    void OnPurchaseComplete() override { ConfirmAction(); }
    bool isOver() const override;  // the avatar may clear the last pile while the player is asked

protected:
    void BeforeExecute() override {}  // nothing waits before the command is sent
    void AfterExecute() override;

private:
    bool hasWork() const;
    const std::vector<CostData> startCosts;
};

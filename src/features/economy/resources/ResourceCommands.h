#pragma once
#include <functional>
#include "net/Command.h"

class CostModel;
class GameResource;
class LootBoxResource;
struct CostPurchasePayload;

class ResourcesBuyCommand : public BaseCommand {
public:
    ResourcesBuyCommand(const std::vector<CostPurchasePayload>& payloadData,
                        std::function<void()> purchaseCompleteHandler);
    ResourcesBuyCommand(GameResource* resource, int amount, int price);

protected:
    void OnHandleComplete() override;
    void ProcessErrorResponse() override { OnHandleComplete(); }

private:
    std::function<void()> purchaseCompleteHandler;
};

// Turns energy boosters into energy.
class EnergizeCommand : public BaseCommand {
public:
    EnergizeCommand(int resourceId, int count);
};

// Opens a loot box. From the storage its gains are shown in a window, from a reward they fly out of it.
class LootBoxOpenCommand : public BaseCommand {
public:
    LootBoxOpenCommand(LootBoxResource* lootBox, bool fromReward);
    ~LootBoxOpenCommand() override;

protected:
    bool repeatable() const override { return true; }  // a reward may hold several of one kind
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void ProcessErrorResponse() override;

private:
    Ref<LootBoxResource> lootBox;
    bool fromReward;
};

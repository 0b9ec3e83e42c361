#pragma once
#include <optional>
#include "net/Command.h"

// About the slots of a stall. They take the player's orders again once the answer is there.
class MarketSaleCommand : public BaseCommand {
protected:
    MarketSaleCommand(const char* name, int marketObjectInstanceId);
};

class MarketSaleResourcePlaceCommand : public MarketSaleCommand {
public:
    MarketSaleResourcePlaceCommand(int marketObjectInstanceId, int slotIndex, int resourceId, int amount);
};

// The server opens the next one.
class MarketSaleSlotBuyCommand : public MarketSaleCommand {
public:
    explicit MarketSaleSlotBuyCommand(int marketObjectInstanceId);
};

class MarketSaleSlotUpgradeCommand : public MarketSaleCommand {
public:
    MarketSaleSlotUpgradeCommand(int marketObjectInstanceId, int slotIndex);
};

// Takes the coins of one slot, or of all.
class MarketSaleTargetResourceGet : public DropLootCommand {
public:
    MarketSaleTargetResourceGet(int marketObjectInstanceId, std::optional<int> slotIndex);
};

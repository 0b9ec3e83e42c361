/*
 * Builds the requests that a stall sends about its slots. Three of them share a base constructor
 * that writes the stall's instance id as user_object_id, then add the fields they need. The claim
 * for coins descends from DropLootCommand instead, so it writes that id itself.
 */
#include "features/orders/market/MarketSaleCommands.h"
#include "net/CommandTypes.h"

MarketSaleCommand::MarketSaleCommand(const char* name, int marketObjectInstanceId)
    : BaseCommand(name, {{"user_object_id", marketObjectInstanceId}}) {}

MarketSaleResourcePlaceCommand::MarketSaleResourcePlaceCommand(int marketObjectInstanceId, int slotIndex,
                                                               int resourceId, int amount)
    : MarketSaleCommand(CommonCommandTypes::MARKET_SALE_RESOURCE_PLACE, marketObjectInstanceId) {
    payload["slot_index"] = slotIndex;
    payload["resource_id"] = resourceId;
    payload["amount"] = amount;
}

MarketSaleSlotBuyCommand::MarketSaleSlotBuyCommand(int marketObjectInstanceId)
    : MarketSaleCommand(CommonCommandTypes::MARKET_SALE_SLOT_BUY, marketObjectInstanceId) {}

MarketSaleSlotUpgradeCommand::MarketSaleSlotUpgradeCommand(int marketObjectInstanceId, int slotIndex)
    : MarketSaleCommand(CommonCommandTypes::MARKET_SALE_SLOT_UPGRADE, marketObjectInstanceId) {
    payload["slot_index"] = slotIndex;
}

MarketSaleTargetResourceGet::MarketSaleTargetResourceGet(int marketObjectInstanceId, std::optional<int> slotIndex)
    : DropLootCommand(CommonCommandTypes::MARKET_SALE_TARGET_RESOURCE_GET,
                      {{"user_object_id", marketObjectInstanceId}}) {
    // Without an index the key is left out, as in a claim for the whole stall. An index of 0 is
    // still sent, because the test asks whether there is a value.
    if (slotIndex) payload["slot_index"] = *slotIndex;
}

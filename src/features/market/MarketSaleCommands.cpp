/*
 * Builds the requests that a market stall sends: placing a resource, buying or upgrading a slot,
 * and getting the target resource. The constructors fill the payload, and an error response ends
 * the stall's waiting through ReleaseSlots.
 */
#include "features/market/MarketSaleCommands.h"
#include "app/IUserData.h"
#include "features/market/MarketSaleObjectModel.h"
#include "net/CommandTypes.h"
#include "world/locations/ILocationHandler.h"

// The stall is looked up by its id when the error arrives, so the commands hold no pointer to it;
// if the cast finds no market stall, nothing is done. StopWaiting gets no slot index: it is called
// on the controller of the whole stall.
static void ReleaseSlots(IUserData* userData, int stallId) {
    if (auto* stall = As<MarketSaleObjectModel>(userData->locationHandler()->GetObjectInstance(stallId))) stall->SlotController->StopWaiting();
}

MarketSaleCommand::MarketSaleCommand(const char* name, int marketObjectInstanceId) : BaseCommand(name), marketObjectInstanceId(marketObjectInstanceId) {
    payload["user_object_id"] = marketObjectInstanceId;
}

void MarketSaleCommand::ProcessErrorResponse() { ReleaseSlots(userData, marketObjectInstanceId); }

MarketSaleResourcePlaceCommand::MarketSaleResourcePlaceCommand(int marketObjectInstanceId, int slotIndex, int resourceId, int amount)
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

// Its base is DropLootCommand and not MarketSaleCommand, so it keeps the id and releases the slots
// itself. Without a slotIndex the key is left out of the payload.
MarketSaleTargetResourceGet::MarketSaleTargetResourceGet(int marketObjectInstanceId, std::optional<int> slotIndex)
    : DropLootCommand(CommonCommandTypes::MARKET_SALE_TARGET_RESOURCE_GET), marketObjectInstanceId(marketObjectInstanceId) {
    payload["user_object_id"] = marketObjectInstanceId;
    if (slotIndex) payload["slot_index"] = *slotIndex;
}

void MarketSaleTargetResourceGet::ProcessErrorResponse() { ReleaseSlots(userData, marketObjectInstanceId); }

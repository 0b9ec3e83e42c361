/*
 * Builds the commands that tell the server about an object's wish; they share one payload, the
 * instance id under user_object_id, and differ in their command name. Completing a wish also
 * handles the costs that were applied.
 */
#include "features/orders/wishes/ObjectWishCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"

ObjectWishCommand::ObjectWishCommand(const char* name, int instanceId)
    : BaseCommand(name, {{"user_object_id", instanceId}}) {}

ObjectWishTrigger::ObjectWishTrigger(int instanceId)
    : ObjectWishCommand(CommonCommandTypes::OBJECT_WISH_TRIGGER, instanceId) {}
ObjectWishGenerate::ObjectWishGenerate(int instanceId)
    : ObjectWishCommand(CommonCommandTypes::OBJECT_WISH_GENERATE, instanceId) {}
ObjectWishCancel::ObjectWishCancel(int instanceId)
    : ObjectWishCommand(CommonCommandTypes::OBJECT_WISH_CANCEL, instanceId) {}
ObjectWishSkipCooldown::ObjectWishSkipCooldown(int instanceId)
    : ObjectWishCommand(CommonCommandTypes::OBJECT_WISH_SKIP, instanceId) {}
ObjectWishComplete::ObjectWishComplete(int instanceId)
    : ObjectWishCommand(CommonCommandTypes::OBJECT_WISH_COMPLETE, instanceId) {}

// Spent amounts are booked at once, while gains pass through the loot filter into the drop window.
// Booking the gains here too would credit them before that window closes.
void ObjectWishComplete::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    userData->ProcessDropWindowLoot(ResourcesHandler::FilterResourcesForLoot(appliedCosts->positiveCosts), "");
}

/*
 * Tells whether the player has a group hall by searching his locations' objects by type.
 */
#include "features/social/GroupHandler.h"
#include "app/base/IUserData.h"
#include "data/objects/ObjectType.h"
#include "world/locations/ILocationHandler.h"

bool GroupHandler::hasGroupHall() const {
    return !userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_GROUP_HALL, true, false).empty();
}

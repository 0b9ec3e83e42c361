/*
 * Looks up each id in the current user's location and hands that character to the command's Use.
 */
#include "world/characters/work/SendHelpers.h"
#include "app/base/IUserData.h"
#include "net/Command.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"

void SendHelpers(AbstractCommand* command, const std::vector<int>& ids) {
    for (const int id : ids) command->Use(IUserData::current->locationHandler()->GetCharacter(id));
}

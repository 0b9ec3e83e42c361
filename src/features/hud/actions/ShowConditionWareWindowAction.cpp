/*
 * Opens the build menu on the active wares among the given ids and reports it to the server, or
 * shows a notice if none can be offered where the player is.
 */
#include "features/hud/actions/ShowConditionWareWindowAction.h"
#include "app/base/IUserData.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/quests/QuestCommands.h"

void ShowConditionWareWindowAction::Execute() {
    if (!canExecute()) return ShowNotAvailableWareNotification();
    ShowWaresWindowAction::Execute();
    // Only the first id is sent, even when the menu shows several wares.
    userData->SendCommand(New<WareShowCommand>(waresIds.front()));
}

ShowConditionWareWindowAction::Wares ShowConditionWareWindowAction::GetWares(const std::vector<int>& ids) const {
    return As<EntityWaresHandler>(userData->entityWaresHandler())->GetConcreteActiveWares(ids, false);
}

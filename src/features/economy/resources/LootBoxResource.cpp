/*
 * Opening a box sends a LootBoxOpenCommand. Once the loot of a box from storage has been
 * collected, the storage is refreshed and the build panel may be asked for again.
 */
#include "features/economy/resources/LootBoxResource.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "ui/UserInterfaceModel.h"

void LootBoxResource::OpenFromStorageHandler() { handler->SendCommand(New<LootBoxOpenCommand>(this, false)); }
void LootBoxResource::OpenFromRewardHandler() {
    handler->CollectResourceLoot(this, 1, false);  // its window is open already
    handler->SendCommand(New<LootBoxOpenCommand>(this, true));
}

void LootBoxResource::AfterStorageLootCollected() {
    refreshStorageSignal.Invoke();
    // The flag is cleared as it is read, so one opening asks for the panel at most once.
    if (!std::exchange(isMenuAside, false)) return;
    IUserData::current->uiModel()->windowObjectService->WhenNoWindowIsOpen(
        [] { IUserData::current->entityWaresHandler()->OnShowBuildPanelRequest(); });
}

#include "features/economy/resources/LootBoxResource.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/wares/IEntityWaresHandler.h"

// The last box leaves the storage's window before its reward is taken.
void LootBoxResource::OpenFromStorageHandler() {
    openedInStorageWindow = refreshStorageSignal.numListeners() > 0;
    handler->SendCommand(New<LootBoxOpenCommand>(this, false));
}
void LootBoxResource::OpenFromRewardHandler() {
    handler->CollectResourceLoot(this, 1, true);
    handler->SendCommand(New<LootBoxOpenCommand>(this, true));
}

// The build menu made way for the reward; the storage's window stayed below it, and would be closed by the menu.
void LootBoxResource::AfterStorageLootCollected() {
    refreshStorageSignal.Invoke();
    if (!openedInStorageWindow) IUserData::current->entityWaresHandler()->OnShowBuildPanelRequest();
}

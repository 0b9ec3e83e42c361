/*
 * Holds the default answers of an object to the player's operations. The getters return an empty
 * Ref, so a caller has to check for one before it executes anything; the long press alone depends
 * on the object's state, and ContinueRestoring alone hands work on.
 */
#include "app/IUserData.h"
#include "world/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

// The operations that the player can start on an object. Kinds replace those that they carry out in their own way.

Ref<IEntityAction> ObjectModel::GetAction(AbstractCursorMode*) { return {}; }
Ref<IEntityAction> ObjectModel::GetMainAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetShowBuildWindowAction() { return {}; }
// A busy object answers with whatever GetBusyHintAction gives, which is empty here too.
Ref<IEntityAction> ObjectModel::GetLongPressAction() { return isBusy() ? GetBusyHintAction() : Ref<IEntityAction>(); }
Ref<IEntityAction> ObjectModel::GetBusyHintAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetMoveAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetRemoveAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetStoreAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetRestoreAction(StoredObjectResource*) { return {}; }
Ref<IEntityAction> ObjectModel::GetFlipAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetVisitAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetBuildAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetMultiBuildAction() { return {}; }
Ref<IEntityAction> ObjectModel::GetSocialUseAction() { return {}; }

void ObjectModel::ContinueBuilding(bool, ObjectWareModel*) {}
// Passes on this object's present position, so the restored one starts out from where this one is.
void ObjectModel::ContinueRestoring(StoredObjectResource* resource, bool flipped) { userData->locationHandler()->PrepareToRestoreObject(resource, flipped, GetPosition()); }
void ObjectModel::Upgrade(const std::vector<int>&, bool) {}
void ObjectModel::UpgradeSkip() {}

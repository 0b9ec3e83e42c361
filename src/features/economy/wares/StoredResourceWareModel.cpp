/*
 * Lets resources that the player owns appear as wares, so stored objects and loot boxes can stand
 * in the same lists as things for sale. The data classes copy the descriptive fields from the
 * resource once, while the models ask it for its amount and notifications each time. Building or
 * opening is passed on to the resource.
 */
#include "features/economy/wares/StoredResourceWareModel.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourceKinds.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/UserEntityCounter.h"

// Fills in by hand what describes a ware: one category, index 0 in it, and a single default level
// limit so that the list is not empty.
StorableWareData::StorableWareData(GameResource* resource) : resource(resource) {
    id = resource->instanceId();
    alias = resource->staticModel->alias;
    name = resource->name();
    descriptionAlias = resource->staticModel->descriptionAlias;
    iconUrl = resource->iconUrl();
    placeMode = PLACE_MODE_MULTI;
    categories = {WareCategory::STORAGE_OBJECTS};
    index[WareCategory::STORAGE_OBJECTS] = 0;
    levelLimits = {New<LevelLimitData>()};
}

StoredResourceWareData::StoredResourceWareData(StoredObjectResource* resource) : StorableWareData(resource) {}
int StoredResourceWareData::locationId() const { return As<StoredObjectResource>(resource)->GetObjectLocationId(); }
Ref<WareModel> StoredResourceWareData::CreateWareModel(IUserData* userData) {
    return New<StoredResourceWareModel>(this, userData);
}

LootBoxWareData::LootBoxWareData(LootBoxResource* resource) : StorableWareData(resource) {
    actionAlias = "open_lootbox";
}
Ref<WareModel> LootBoxWareData::CreateWareModel(IUserData* userData) { return New<LootBoxWareModel>(this, userData); }

int StorableWareModel::Amount() const { return resource->amount(); }
int StorableWareModel::GetNotificationCount() const {
    // Notifications count just in the active location; elsewhere the result is 0, though the
    // resource keeps its own number.
    return userData->locationHandler()->IsActiveLocation(locationId()) ? resource->GetNotificationCount() : 0;
}

void StorableWareModel::ClearNotifications() {
    // Cleared before the signal, so listeners that ask for the count get the new one.
    resource->ClearNotificationsCount();
    OnClearNotificationsSignal.Invoke();
}

StoredObjectResource* StoredResourceWareModel::stored() const { return As<StoredObjectResource>(resource); }
int StoredResourceWareModel::objectId() const { return stored()->storableObjectId(); }
// Asks the entity counter for the object, not the resource for what is in storage; that is
// Amount().
int StoredResourceWareModel::GetBuildObjectCount() const { return entityCounter()->GetObjectCount(objectId()); }
void StoredResourceWareModel::BuildWare(bool, bool, std::optional<Point>) { stored()->HandleResourceRestore(); }

bool LootBoxWareModel::NeedAnimation() const { return As<LootBoxResource>(resource)->NeedAnimation(); }
const std::string& LootBoxWareModel::AnimationPath() const { return As<LootBoxResource>(resource)->AnimationPath(); }

void LootBoxWareModel::Open() {
    auto* box = As<LootBoxResource>(resource);
    // A box that is already being opened, or an amount of 0, makes the call do nothing.
    if (!box->isProcessing() && Amount() > 0) box->OpenFromStorageHandler();
}

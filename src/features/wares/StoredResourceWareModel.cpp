/*
 * Turns an object in storage into a ware that can be listed beside those for sale. The data copies
 * names, icon and id from the resource once, when it is made, while the model asks the resource
 * again for amounts and notifications. Building such a ware restores the stored object.
 */
#include "features/wares/StoredResourceWareModel.h"
#include "app/IUserData.h"
#include "features/resources/ResourceKinds.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseRenderableItem.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/UserEntityCounter.h"

StoredResourceWareData::StoredResourceWareData(StoredObjectResource* resource) : resource(resource) {
    id = resource->instanceId();
    alias = resource->staticModel->alias;
    name = resource->name();
    descriptionAlias = resource->staticModel->descriptionAlias;
    iconUrl = resource->iconUrl();
    placeMode = PLACE_MODE_MULTI;
    categories = {WareCategory::STORAGE_OBJECTS};
    index[WareCategory::STORAGE_OBJECTS] = 0;
    // One default limit stands in for the level list, as a stored object has no library entry to
    // take it from.
    levelLimits = {New<LevelLimitData>()};
}
int StoredResourceWareData::locationId() const { return resource->GetObjectLocationId(); }
Ref<WareModel> StoredResourceWareData::CreateWareModel(IUserData* userData) { return New<StoredResourceWareModel>(this, userData); }

StoredResourceWareModel::StoredResourceWareModel(StoredResourceWareData* data, IUserData* userData) : WareModel(data, userData), resource(data->resource) {}
StoredResourceWareModel::~StoredResourceWareModel() = default;
int StoredResourceWareModel::objectId() const { return resource->storableObjectId(); }
int StoredResourceWareModel::Amount() const { return resource->amount(); }
// Notifications count only while the ware's location is active: 3 new objects stored for another
// location give 0 here.
int StoredResourceWareModel::GetNotificationCount() const { return userData->locationHandler()->IsActiveLocation(locationId()) ? resource->GetNotificationCount() : 0; }
int StoredResourceWareModel::GetBuildObjectCount() const { return entityCounter()->GetObjectCount(objectId()); }
// The arguments are ignored; the resource handles the restoring without them.
void StoredResourceWareModel::BuildWare(bool, bool, std::optional<Point>) { resource->HandleResourceRestore(); }

void StoredResourceWareModel::ClearNotifications() {
    // The count is cleared before the signal, so listeners that read it get the new value.
    resource->ClearNotificationsCount();
    OnClearNotificationsSignal.Invoke();
}

BaseRenderableItem* StoredResourceWareModel::RenderWareItem() { return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/StoredResourceWareItem"); }
BaseRenderableItem* StoredResourceWareModel::ReRenderWareItem(BaseRenderableItem* item) {
    // An item is reused in place only if its view class matches wareItemType(); the null check has
    // to come before the cast is used.
    if (item && static_cast<Component*>(item)->viewClass().Is(wareItemType())) item->Init(this);
    return item;
}

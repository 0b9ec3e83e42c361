#include "features/social/LocationListItemModel.h"
#include "data/locations/Locations.h"
#include "engine/scene/Templates.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "ui/lists/BaseRenderableItem.h"

static constexpr auto popupItem = "location-popup-item";

LocationListItemModel::LocationListItemModel(LocationData* staticModel, NeighbourModel* neighbourModel, bool unlocked)
    : staticModel(staticModel), neighbourModel(neighbourModel), _unlocked(unlocked) {}

int LocationListItemModel::id() const { return staticModel->id; }
std::string LocationListItemModel::iconUrl() const { return staticModel->iconUrl(); }
std::string LocationListItemModel::name() const { return staticModel->name; }

void LocationListItemModel::ChangeLocation(const std::function<void()>& onLocationReady) {
    if (!neighbourModel) return;
    if (_unlocked) neighbourModel->HandleVisit(id(), onLocationReady);
    else neighbourModel->handler->ShowLocationLockedNotification();
}

BaseRenderableItem* LocationListItemModel::Render(const std::string& itemType) {
    return itemType == popupItem
               ? ReRender(itemType, Templates::Create<BaseRenderableItem>("Prefabs/Items/LocationListItem"))
               : nullptr;
}

BaseRenderableItem* LocationListItemModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (itemType != popupItem) throw std::invalid_argument("LocationListItemModel can't render.");
    if (item) item->Init(this);
    return item;
}

std::string LocationListItemModel::GetViewType(const std::string& itemType) {
    if (itemType != popupItem) throw std::invalid_argument("LocationListItemModel can't rerender.");
    return "LocationListItem";
}

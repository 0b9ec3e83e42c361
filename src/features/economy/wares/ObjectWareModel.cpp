/*
 * Connects a ware with the map object it builds: counts what the player owns, prepares the object
 * for placing, and finds a built one on the map. Appearance and random choices are asked of the
 * object data. CropWareModel replaces placing with sowing: its BuildWare switches the cursor to
 * planting, and the resource it deals with is the one its harvest gives.
 */
#include "features/economy/wares/ObjectWareModel.h"
#include "app/base/IUserData.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Wares.h"
#include "data/objects/Generators.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/CropWareItems.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/grid/IsometricUtil.h"
#include "world/input/CursorModeController.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/UserEntityCounter.h"

static constexpr std::string_view sowingItem = "ware-crop-item";

Ref<WareModel> ObjectWareData::CreateWareModel(IUserData* userData) { return New<ObjectWareModel>(this, userData); }
Ref<WareModel> CropWareData::CreateWareModel(IUserData* userData) { return New<CropWareModel>(this, userData); }

// Adds what lies in storage to the object's count, once per object: GetObjectWares finds an
// earlier ware of the same object, and this one then stays out. Two subscribed wares would count 3
// stored pieces as 6.
ObjectWareModel::ObjectWareModel(ObjectWareData* data, IUserData* userData) : WareModel(data, userData) {
    auto* stored = data->object->storableResource;
    GameResource* resource = stored ? userData->resourcesHandler()->GetResource(stored->id) : nullptr;
    auto* wares = userData->entityWaresHandler();
    if (!resource || (wares && wares->GetObjectWares(objectId(), {}))) return;  // its first ware counts
    // The whole amount is passed as the first change, counted from zero: 3 in storage add 3, and a
    // later change of -1 leaves 2.
    OnStorableResourceAmountChange(resource->amount());
    resource->changeAmountSignal.Add(this, &ObjectWareModel::OnStorableResourceAmountChange);
}

void ObjectWareModel::OnStorableResourceAmountChange(int delta) {
    entityCounter()->ChangeObjectCount(objectId(), delta);
}
AbstractObjectData* ObjectWareModel::object() const { return static_cast<ObjectWareData&>(*staticModel).object; }
int ObjectWareModel::objectId() const { return object()->id; }
bool ObjectWareModel::IsPlot() const { return object()->type() == ObjectType::TYPE_PLOT; }
const std::string& ObjectWareModel::GetHarvestCountAlias() const {
    return static_cast<ObjectWareData&>(*staticModel).harvestCountAlias;
}
bool ObjectWareModel::IsHidden() const {
    // Without a wave set handler nothing counts as ended, so the ware isn't hidden.
    return userData->questWaveSetHandler() && userData->questWaveSetHandler()->IsEnded(objectId());
}
int ObjectWareModel::GetBuildObjectCount() const { return entityCounter()->GetObjectCount(objectId()); }
std::string ObjectWareModel::GetDebugInfo() const {
    return WareModel::GetDebugInfo() + "\n[obj_id:" + std::to_string(objectId()) + "]";
}
std::string ObjectWareModel::wareItemType() const { return object()->wareItemType(); }
BaseRenderableItem* ObjectWareModel::RenderWareItem() { return object()->RenderWareItem(this); }
BaseRenderableItem* ObjectWareModel::ReRenderWareItem(BaseRenderableItem* item) {
    return object()->ReRenderWareItem(this, item);
}

std::vector<Ref<RandomSetChoice>> ObjectWareModel::GetRandomChoices() const { return object()->useRandomChoices(); }

// Without a position the object starts at the centre of the screen. The drag flag has no use here;
// it matters to the crop's override. Gifts need the cast to LocationsHandler, as the call that
// prepares them is made on that class.
void ObjectWareModel::BuildWare(bool flipped, bool, std::optional<Point> position) {
    buildSignal.Invoke();
    const Point place = position ? *position : IsometricUtil::GetScreenCenterIso();
    if (isSocial())
        As<LocationsHandler>(userData->locationHandler())
            ->PrepareToPlaceSocialGiftObject(this, GetPlaceMode(), GetCursorTextureName(), flipped, place);
    else
        userData->locationHandler()->PrepareToPlaceObject(objectId(), this, GetPlaceMode(), GetCursorTextureName(),
                                                          flipped, place);
}

void ObjectWareModel::ShowBuiltObject() {
    auto* locations = userData->locationHandler();
    const Vec2 avatar = locations->GetAvatarPosition();
    ObjectModel* best = nullptr;
    // Pairs compare by their first part, and false comes before true, so a finished object wins
    // over an unfinished one and distance to the avatar decides between equals: finished at 9
    // beats unfinished at 2.
    auto order = [avatar](ObjectModel* one) {
        return std::pair(!one->isConstructed(), (one->GetPosition() - avatar).length());
    };
    for (auto& placed : locations->GetObjectsByStrategy(ObjectStaticIdsStrategy({objectId()})))
        if (locations->IsActiveLocation(placed->locationId()) && (!best || order(placed) < order(best))) best = placed;
    // Nothing built in an active location: the windows stay open.
    if (!best) return;
    userData->uiModel()->CloseAllWindows();
    best->ShowObjectOnMap();
}

CropObjectData* CropWareModel::ObjectData() const { return As<CropObjectData>(object()); }
int CropWareModel::GetResourceId() const { return ObjectData()->collectReward().resourceId; }
GameResource* CropWareModel::GetResourceModel() const {
    return userData->resourcesHandler()->GetResource(GetResourceId());
}

std::string CropWareModel::ItemTemplate(const std::string& itemType) {
    return itemType == sowingItem ? "Prefabs/Items/CropPanelItem" : ObjectWareModel::ItemTemplate(itemType);
}

EnhancedScrollerCellView* CropWareModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/CropLoaderItem");
}

void CropWareModel::ExecuteResearchHelper(IUserData*) {
    if (auto way = GetResourceModel()->GetProductionAction()) way->Execute();
    // Set even when the resource offers no action to execute.
    isCropHelperEnabled = true;
}

void CropWareModel::BuildWare(bool, bool activatedDrag, std::optional<Point>) {
    buildSignal.Invoke();
    // Without a drag, or with a location handler of another class, locations is null and the
    // cursor gets an empty action in place of one for a free plot.
    auto* locations = activatedDrag ? dynamic_cast<LocationsHandler*>(userData->locationHandler()) : nullptr;
    userData->cursorModesController()->SetModePlant(
        New<PlantCursorParams>(this, locations ? locations->GetFreePlotPlantAction(this) : Ref<IEntityAction>()));
}

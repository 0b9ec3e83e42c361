/*
 * Feeds the server's object records into the player's location, searches the objects there, and
 * puts new things under the cursor to be placed. Two models are in play: locationModel is the
 * player's own, while activeModel is the one on show and may be a neighbour's. The placing methods
 * first set the cursor's mode, then create a model, fetch its action and hand both over as the
 * movable entity. For objects the mode decides which action comes back, so that order has to be
 * kept.
 */
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/crops/PlotModel.h"
#include "features/social/gifts/InboxObjectsHandler.h"
#include "foundation/Logger.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

// What the server sets up of its own accord is told like what the player has placed.
void LocationsHandler::UpdateObjects(const UserObjects& records) {
    // Gathered before the update, since afterwards every record that was taken in would be known.
    // With records 5 and 6 and only 5 known, the list is just 6, and the signal goes out for 6
    // alone.
    std::vector<int> unknown;
    for (auto& [id, record] : records)
        if (record && !GetObjectInstance(record->id)) unknown.push_back(record->id);
    locationModel->objectsHandler->UpdateObjects(records);
    // Looked up again, because a record need not have led to an object.
    for (int id : unknown)
        if (ObjectModel* brought = GetObjectInstance(id)) UpdatePlacedObjectSignal.Invoke(brought);
}
void LocationsHandler::UpdatePlacedObject(ObjectModel* placed, const UserObjects& records) {
    // Here the signal goes out before the records are applied, the other way round from
    // UpdateObjects.
    UpdatePlacedObjectSignal.Invoke(placed);
    locationModel->objectsHandler->UpdatePlacedObject(placed, records);
}

void LocationsHandler::UpdateSpawnObject(const UserObjects& records) {
    locationModel->objectsHandler->UpdateObjectsByPosition(records);
}
// Called by UserAreaModel::OnAreaUnlock with the objects of the reply that opened the area.
void LocationsHandler::HandleObjectsAfterAreaUnlock(const UserObjects& records) {
    locationModel->objectsHandler->HandleObjectsAfterAreaUnlock(records);
}

// Away from home, or on the way, they wait for the next location that is drawn.
void LocationsHandler::AddInboxObjects(const Dictionary<std::string, RawInboxObject>& records) {
    // Returns before Init, so an empty set does not disturb what is already waiting.
    if (records.empty()) return Logger::LogWarn("[inbox objects] unable to add inbox objects with null data");
    inboxObjects->Init(records);
    if (!isVisiting() && !isLocationLoading) inboxObjects->PlaceObjects();
}

// Searches the player's own model even during a visit. When the search is not limited to this
// location, 0 is passed in place of its id.
LocationsHandler::Objects LocationsHandler::GetObjectsByType(const std::string& objectType, bool isConstructed,
                                                             bool onlyThisLocation) const {
    return locationModel->objectsHandler->GetObjectsByType(objectType, isConstructed,
                                                           onlyThisLocation ? locationModel->id() : 0);
}
LocationsHandler::Objects LocationsHandler::GetMovableObjects() const {
    // Asks the model on show, unlike GetObjectsByType.
    return activeModel->objectsHandler->GetMovableObjects();
}

// Leaves out what is still being built; SelectOptimalObject then chooses with regard to where the
// avatar stands.
ObjectModel* LocationsHandler::GetOptimalMovableObjectOnLocation() const {
    Objects movable;
    for (auto& object : activeModel->objectsHandler->GetLocationObjects())
        if (object->movable() && object->isConstructed()) movable.push_back(object);
    return SelectOptimalObject(movable, GetAvatarPosition());
}

// Keeps the order of the input and leaves the input itself unchanged.
LocationsHandler::Objects LocationsHandler::FilterProductionsForActiveLocation(const Objects& objects) const {
    Objects here;
    std::ranges::copy_if(objects, std::back_inserter(here),
                         [this](auto& object) { return IsActiveLocation(object->locationId()); });
    return here;
}

LocationsHandler::Objects LocationsHandler::FindNearestObjectsOnMap(const std::vector<int>& libObjectIds,
                                                                    Vec2 target) const {
    auto objects = FilterProductionsForActiveLocation(GetObjectsByStrategy(ObjectStaticIdsStrategy(libObjectIds)));
    // Nearest first: with the target at (0, 0), an object at (0, 2) comes before one at (3, 4), as
    // 2 is less than 5.
    std::ranges::sort(objects, {}, [=](auto& object) { return (object->GetPosition() - target).length(); });
    return objects;
}

// Sorts the caller's list in place and returns the same list.
LocationsHandler::Objects& LocationsHandler::SortObjects(Objects& objects, Comparison comparison) const {
    // Read once, so that all distances in one sort are measured from the same point.
    const Vec2 avatar = GetAvatarPosition();
    auto distance = [=](ObjectModel* object) { return (object->GetPosition() - avatar).length(); };
    std::ranges::sort(objects, [&](ObjectModel* one, ObjectModel* other) {
        // A negative comparison puts the first one ahead, and equal ones yield false, as the sort
        // requires. Without a comparison the farthest from the avatar comes first: distances 2 and
        // 5 end up as 5, 2.
        return comparison ? comparison(one, other) < 0 : distance(one) > distance(other);
    });
    return objects;
}

PlotModel* LocationsHandler::GetFreePlotAction() const {
    // The search takes in all locations, so the loop itself checks that the plot lies in the
    // active one. The first constructed plot with nothing planted wins; null means there is none.
    for (auto& object : GetObjectsByType(ObjectType::TYPE_PLOT, true, false))
        if (auto* plot = As<PlotModel>(object); plot && IsActiveLocation(plot->locationId()) && !plot->isPlanted())
            return plot;
    return nullptr;
}

// Gives an empty Ref when no plot is free, so callers have to test it.
Ref<IEntityAction> LocationsHandler::GetFreePlotPlantAction(CropWareModel* crop) const {
    auto* plot = GetFreePlotAction();
    return plot ? plot->GetPlantAction(crop) : Ref<IEntityAction>();
}

void LocationsHandler::ShowNearestStockObject(ObjectModel* stockModel) {
    auto stocks = GetObjectsByType(ObjectType::TYPE_STOCK, true, true);
    // The object the player comes from must go, or it would be its own nearest neighbour. Those in
    // the use queue are passed over too.
    std::erase_if(stocks, [=](auto& stock) { return stock == stockModel || stock->isInUseQueue(); });
    auto* next = NearestObjectWithLimitStrategy(stockModel, 3).GetObject(stocks);
    auto action = next ? next->GetMainAction() : Ref<IEntityAction>();
    // With no further stock object, or one without a main action, the current input state is
    // cancelled instead.
    if (action) action->Execute();
    else if (auto* input = userData->cursorModesController()->inputStateHandler()) input->Cancel();
}

// Placing things: the cursor's mode says what a placed object is for.

void LocationsHandler::PrepareToPlaceObject(int objectId, ObjectWareModel* ware, const std::string& placeMode,
                                            const std::string& cursorTextureName, bool flipped, Point iso) {
    // The mode has to be set first, because SetMovableObject asks the controller for the action
    // that belongs to it.
    userData->cursorModesController()->SetModeBuild(placeMode, cursorTextureName);
    SetMovableObject(objectId, flipped, iso, ware);
}

void LocationsHandler::PrepareToPlaceSocialGiftObject(ObjectWareModel* ware, const std::string& placeMode,
                                                      const std::string& cursorTextureName, bool flipped, Point iso) {
    userData->cursorModesController()->SetModeSocialGiftObjectBuild(placeMode, cursorTextureName);
    // The object's id comes from the ware here, not from the caller.
    SetMovableObject(ware->objectId(), flipped, iso, ware);
}

void LocationsHandler::PrepareToRestoreObject(StoredObjectResource* resource, bool flipped, Point iso) {
    auto* modes = userData->cursorModesController();
    // With none left to restore, the cursor goes back to its main mode and nothing is created.
    if (resource->fakeAmount() == 0) return modes->SetModeMain();
    modes->SetModeRestore(resource);
    // No ware is passed: the object comes out of storage and is not bought.
    SetMovableObject(resource->storableObjectId(), flipped, iso, nullptr);
}

void LocationsHandler::SetMovableObject(int objectId, bool flipped, Point iso, ObjectWareModel* ware) {
    auto model = activeModel->CreateObjectInstance(objectId, flipped, iso);
    if (!model) return;
    auto action = userData->cursorModesController()->GetEntityAction(model);
    // Only a build action takes the ware; for other kinds of action it is ignored.
    if (auto* build = As<ObjectBuildAction>(action)) build->SetTargetWare(ware);
    activeModel->SetMovableEntity(model, action);
}

void LocationsHandler::PrepareToPlaceCharacter(CharacterWareModel* ware, const std::string& placeMode,
                                               const std::string& cursorTextureName, HiringPlanModel* plan) {
    userData->cursorModesController()->SetModeBuild(placeMode, cursorTextureName);
    // A hiring plan decides which character is made; the ware's own character is used when there
    // is no plan. At least one of the two has to be given.
    auto model = locationModel->charactersHandler->CreateCharacterModelWithDefaultData(plan ? plan->characterId()
                                                                                            : ware->characterId());
    auto action = model ? model->GetBuyAction(plan) : nullptr;
    // The build mode is already on at this point, so it has to be undone when there is no
    // character or no action for it.
    if (!action) return userData->cursorModesController()->SetModeMain();
    if (auto* buy = As<CharacterBuyAction>(action)) buy->SetWare(ware);
    // Characters are placed through the player's own model, objects through the one on show.
    locationModel->SetMovableEntity(model, action);
}

void LocationsHandler::OnCancelMode() {
    if (auto* avatar = GetAvatar()) avatar->OnCancelAvatarGoal();
}

/*
 * Fills a neighbour's location from the server's data, points to a first place to help once it is
 * drawn, and takes it all down again. Init comes first, then OnVisitLocationDrawComplete, which
 * starts a timer for the hint, and finally DisposeVisitedLocation, which stops it. The objects
 * belong to the visited location, while the avatar's goals and position are asked of the home
 * handler.
 */
#include "features/social/visit/VisitedLocationHandler.h"
#include "app/base/IUserData.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/gifts/InboxObjectsHandler.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/IEntityAction.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

using Objects = ILocationHandler::Objects;

// inboxObjects is built from locationModel, so that member has to stay declared before it.
VisitedLocationHandler::VisitedLocationHandler(IUserData* userData, ILocationHandler* home,
                                               LocationIsometricLayout* isometricLayout)
    : userData(userData),
      home(home),
      _areasHandler(New<AreasHandler>(userData)),
      _customDecorationHandler(New<CustomDecorationHandler>()),
      locationModel(New<BaseLocationModel>(userData, isometricLayout, nullptr)),
      inboxObjects(New<VisitedInboxObjectsHandler>(locationModel, userData)) {}

VisitedLocationHandler::~VisitedLocationHandler() = default;

// The stages fail differently. Without areas the load ends, with the stage named in the new
// exception. A fault among the entities is only logged, and the inbox objects are still read.
void VisitedLocationHandler::Init(const ILocationData& data) {
    try {
        _areasHandler->Init(data.areas);
    } catch (const std::exception& fault) {
        throw std::runtime_error(std::string("Init areas error. ") + fault.what());
    }
    try {
        locationModel->InitEntities(data, {});
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("Init entities error: ") + fault.what());
    }
    inboxObjects->Init(data.inbox_objects);
}

void VisitedLocationHandler::OnVisitLocationDrawComplete() {
    // Connects the signals and sets the energy before the hint is prepared.
    userData->visitHandler()->OnVisitLocationDrawComplete();
    if (locationModel->avatar->RequireVisitPortal) locationModel->avatar->InitVisitPortal();
    ShowWhereToHelp();
}

void VisitedLocationHandler::ShowWhereToHelp() {
    // The callback uses this object, so the id is kept for DisposeVisitedLocation to cancel it.
    closestToAvatarInteractableObjectTimeout =
        Ticker::SetTimeout(this, [this] { ShowClosestToAvatarInteractableObject(); }, 1000);
}

// Shows where help can begin, unless the player has found something to do already.
void VisitedLocationHandler::ShowClosestToAvatarInteractableObject() {
    const NeighbourModel* host = userData->visitHandler()->target();
    // The visit may have ended while the timer ran. These cases give up for good, whereas a
    // covered screen below starts the timer again.
    if (!host || host->visitEnergyAmount() < 1 || !home->IsAvatarGoalsEmpty()) return;
    if (userData->uiModel()->isCovered()) return ShowWhereToHelp();  // once it is read
    if (userData->neighboursHandler()->neighbourPanel->isOpenPanel) return;
    Objects objects = locationModel->objectsHandler->GetLocationObjects();
    // Looks at the whole list before it is filtered, so a hint on an object that can't be selected
    // counts as well.
    if (std::ranges::any_of(objects, [](auto& object) { return object->isShowHint; })) return;
    std::erase_if(objects, [](auto& object) { return !object->selectable(); });
    // There may be no object left to choose, and then nothing is shown.
    if (ObjectModel* closest = SelectOptimalObject(objects, home->GetAvatarPosition()))
        closest->GetSocialUseAction()->Execute();
}

// Empties the model alone. The timer, areas and inbox objects wait for DisposeVisitedLocation.
void VisitedLocationHandler::ClearActiveLocation() { locationModel->Clear(); }

void VisitedLocationHandler::DisposeVisitedLocation() {
    // The stored id goes back to 0 in the same step, so a second call doesn't cancel an old timer
    // again.
    Ticker::ClearTimeout(std::exchange(closestToAvatarInteractableObjectTimeout, 0));
    _areasHandler->Clear();
    inboxObjects->Clear();
    locationModel->Dispose();
}

bool VisitedLocationHandler::IsActiveLocation(int id) const { return id == locationModel->id(); }

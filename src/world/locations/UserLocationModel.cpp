/*
 * Joins the fixed library data of a location with what the player's record says of it, and decides
 * what happens when the player picks it. Records change the unlocked flag, and SetActive() marks
 * entering and leaving; both tell listeners through changeStateSignal. Questions of time go to the
 * event or episode that the location belongs to. The move itself is left to the LocationsHandler.
 */
#include "world/locations/UserLocationModel.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "features/events/EventModel.h"
#include "features/events/episodes/EpisodeModel.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/locations/LocationsHandler.h"

// Runs inside the initializer list, so a null pointer stops construction and the getters below can
// read staticModel unchecked.
static LocationData* Need(LocationData* data) {
    return data ? data : throw std::invalid_argument("Location data must be not null");
}

UserLocationModel::UserLocationModel(LocationData* staticModel, LocationsHandler* handler)
    : staticModel(Need(staticModel)), handler(handler) {}
UserLocationModel::~UserLocationModel() = default;

void UserLocationModel::Update(const RawUserLocationData& record) {
    // This may signal at once, so listeners run while deleted and spawnObjectIds still hold their
    // former values.
    UpdateUnlock(record);
    deleted = record.deleted == 1;
    spawnObjectIds = record.spawn_objects;
}

void UserLocationModel::UpdateUnlock(const RawUserLocationData& record) {
    // A record without the flag changes nothing. With _unlocked false, a 1 flips it and signals; a
    // second 1 compares equal and stays silent.
    if (!record.unlocked || (*record.unlocked != 0) == _unlocked) return;
    _unlocked = !_unlocked;
    changeStateSignal.Invoke();
}

void UserLocationModel::SetActive(bool value) {
    _isActive = value;
    // Signals even if the value is the same as before.
    changeStateSignal.Invoke();
}

int UserLocationModel::id() const { return staticModel->id; }
std::string UserLocationModel::name() const { return staticModel->name; }
std::string UserLocationModel::description() const { return Translate(staticModel->descriptionAlias); }
std::string UserLocationModel::iconUrl() const { return staticModel->iconUrl(); }
std::string UserLocationModel::changeLocationImageUrl() const { return staticModel->changeLocationImageUrl; }
std::string UserLocationModel::GetLocationContextImageUrl(bool isWaterObject) const {
    return isWaterObject ? staticModel->waterImageUrl : staticModel->landImageUrl;
}
bool UserLocationModel::isNavigationEnabled() const { return staticModel->uiNavigationEnabled; }
int UserLocationModel::episodeId() const { return staticModel->episodeId; }
int UserLocationModel::eventId() const { return staticModel->eventId; }
bool UserLocationModel::ContainsArea(int areaId) const { return staticModel->containsArea(areaId); }
bool UserLocationModel::isHome() const { return ContainsArea(Library::Instance().config->mainLocationId); }

// With its event or episode

bool UserLocationModel::changeLocationEnabled() const {
    const EventModel* ownEvent = eventModel();
    const EpisodeModel* ownEpisode = episode();
    // A time-limited location with neither an event nor an episode stays closed to a change.
    return !isTimeLimited() || (ownEvent && ownEvent->changeLocationEnabled()) ||
           (ownEpisode && ownEpisode->changeLocationEnabled());
}

bool UserLocationModel::IsEnoughTimeForWork(int seconds) const {
    const EpisodeModel* ownEpisode = episode();
    if (!isTimeLimited() || (ownEpisode && ownEpisode->isEndless())) return true;
    const ILocationHost* host = temporaryModel();
    // The work must end before the time does: with 60 seconds left, 59 fit and 60 do not. A
    // missing host or timer counts as too little time.
    return host && host->timer() && seconds < host->timer()->secondsLeft;
}

// Picking it

void UserLocationModel::HandleChangeLocation(const std::function<void()>& onLocationReady) {
    if (!alive()) return;
    // With an empty callback there is nothing to run here, so the pick goes on to the checks
    // below.
    if (_isActive && !handler->isVisiting() && onLocationReady) return onLocationReady();  // the player is there
    // A locked location is shown on the map window, but that needs the access handler; without one
    // the change is requested directly.
    if (_unlocked || !handler->episodesAccessHandler()) return ChangeLocation(onLocationReady);
    handler->ShowOnMapWindow(this);
}

void UserLocationModel::ChangeLocation(const std::function<void()>& onLocationReady) {
    handler->ChangeLocation(this, onLocationReady);
}

std::string UserLocationModel::ItemTemplate(const std::string& itemType) {
    if (itemType == "map-window-item") return "Prefabs/Items/MapWindowItem";
    if (itemType == "location-popup-item") return "Prefabs/Items/LocationListItem";
    throw std::invalid_argument("Not supported item type");
}

#include "world/locations/LocationsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/seasons/Episodes.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "features/social/gifts/InboxObjectsHandler.h"
#include "foundation/Logger.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/FakeCharacters.h"
#include "world/characters/work/PopulationHandler.h"
#include "world/input/CursorModeController.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/InitStep.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

LocationsHandler::LocationsHandler(IUserData* userData)
    : userData(userData), _customDecorationHandler(New<CustomDecorationHandler>()) {}
CustomDecorationHandler* LocationsHandler::customDecorationHandler() const { return _customDecorationHandler; }
LocationsHandler::~LocationsHandler() = default;

// The start

void LocationsHandler::Init(const ILocationData& data) {
    InitStep("Init locations error", StepCause::Untold, [&] { InitLocations(data.locations); });
    InitStep("Init areas error", StepCause::Untold, [&] { InitAreas(data.areas); });
    InitStep("Init isometric layout error", StepCause::Untold, [&] {
        isometricLayout = New<LocationIsometricLayout>();
        isometricLayout->InitAreasHandler(_areasHandler);
    });
    InitStep("Init population handler error ", [&] { InitPopulation(); });
    InitStep("Init custom decorations handler error ",
             [&] { _customDecorationHandler->Update(data.decoration_states); });
    InitStep("Init location model error : ", [&] { InitLocationModel(data); });
    InitStep("Init inbox objects handler error ", [&] {
        inboxObjects = New<InboxObjectsHandler>(locationModel, userData);
        inboxObjects->Init(data.inbox_objects);
    });
    InitStep("Init map window handler error ", [&] { _episodesAccessHandler = New<EpisodesAccessHandler>(userData); });
    if (auto* modes = userData->cursorModesController())
        modes->cancelModeSignal.Add(this, &LocationsHandler::OnCancelMode);
}

void LocationsHandler::InitLocations(const Records<RawUserLocationData>& records) {
    locations.clear();
    for (auto& [id, data] : Library::Instance().GetLocations()) locations.push_back(New<UserLocationModel>(data, this));
    UpdateLocations(records);
}

void LocationsHandler::InitAreas(const Records<RawUserAreaData>& records) {
    _areasHandler = New<AreasHandler>(userData);
    try {
        _areasHandler->Init(records);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[location] init areas handler error. ") + error.what());
    }
    _areasHandler->areaUnlockedSignal.Add(this, &LocationsHandler::OnAreaUnlocked);
    _areasHandler->areaLockedSignal.Add(this, &LocationsHandler::OnAreaLocked);
}

void LocationsHandler::InitPopulation() {
    populationHandler = New<PopulationHandler>();
    auto* panel = populationHandler->populationPanel.get();
    townHallConstructedSignal.Add(panel, &PopulationListModel::OnTownHallConstructed);
    if (auto* ui = userData->uiModel()) ui->panelModel->topPanelModel->populationListModel = panel;
}

void LocationsHandler::InitLocationModel(const ILocationData& data) {
    auto model = New<BaseLocationModel>(userData, isometricLayout, populationHandler);
    model->InitEntities(data, GetOutdatedLocationIds());
    model->avatar = model->charactersHandler->GetAvatar();
    if (!model->avatar) throw DataError("Avatar model must be not null");
    model->townHallConstructedSignal.Add(this, &LocationsHandler::OnTownHallConstructed);
    locationModel = model;
}

// Of episodes that are over for good.
std::vector<int> LocationsHandler::GetOutdatedLocationIds() const {
    std::vector<int> ids;
    auto* timers = userData->timerController();
    for (auto& location : locations) {
        auto* episode = location->episodeId() ? Library::Instance().GetEpisode(location->episodeId()) : nullptr;
        if (timers && episode && episode->hasEndDate() && !episode->canProlong() &&
            timers->IsTimeReached(episode->endDate))
            ids.push_back(location->id());
    }
    return ids;
}

UserLocationModel* LocationsHandler::GetEntryLocation(int savedLocationId) const {
    auto* saved = GetUserLocation(savedLocationId, false);
    return saved ? saved : GetMainLocation();
}

// The player's locations

UserLocationModel* LocationsHandler::FindLocation(int id) const {
    for (auto& location : locations)
        if (location->id() == id) return location;
    return nullptr;
}

void LocationsHandler::UpdateLocations(const Records<RawUserLocationData>& records) {
    for (auto& [id, record] : records) {
        if (!record) {
            DeleteLocation(id);
            continue;
        }
        try {
            UpdateLocation(*record);
        } catch (const std::exception& error) {
            Logger::LogError(fmt::format("[location] update location {} error. {}", record->id, error.what()));
        }
    }
}

void LocationsHandler::UpdateLocation(const RawUserLocationData& record) {
    if (auto* location = FindLocation(record.id)) location->Update(record);
    else Logger::LogInfo(fmt::format("Location: data.id = {} not found", record.id));
}

void LocationsHandler::DeleteLocation(int id) {
    if (!std::erase_if(locations, [=](auto& location) { return location->id() == id && !location->deleted; }))
        Logger::LogError(fmt::format("[location] unable to delete location {}. Model not found", id));
}

UserLocationModel* LocationsHandler::GetUserLocation(int locationId, bool ignoreEvent) const {
    for (auto& location : locations)
        if (location->id() == locationId && !location->deleted && (ignoreEvent || location->alive())) return location;
    return nullptr;
}

UserLocationModel* LocationsHandler::GetLocationModelByArea(int areaId) const {
    for (auto& location : locations)
        if (location->ContainsArea(areaId)) return location;
    return nullptr;
}

UserLocationModel* LocationsHandler::GetMainLocation() const {
    auto* avatar = GetAvatar();
    auto* home = avatar ? GetObjectInstance(avatar->dwellingId()) : nullptr;
    auto* place = home ? GetUserLocation(home->locationId(), false) : nullptr;  // none where an event has ended
    return place ? place : GetUserLocation(Library::Instance().config->startAreaId, false);
}

bool LocationsHandler::IsLocationUnlocked(int id) const {
    auto* location = GetUserLocation(id, false);
    return location && location->unlocked();
}

bool LocationsHandler::IsActiveLocation(int id) const {
    return id == 0 || (locationModel && locationModel->id() == id);
}

// Areas

void LocationsHandler::UpdateAreas(const Records<RawUserAreaData>& records) { _areasHandler->Update(records); }
UserAreaModel* LocationsHandler::GetLocationArea(int id) const { return _areasHandler->GetArea(id); }
int LocationsHandler::GetObjectAreaId(const LocationEntityModel* entity) const {
    return isometricLayout->GetNodeAreaId(entity->isoX(), entity->isoY());
}
std::optional<Point> LocationsHandler::GetAreaAvgPoint(int areaId) const {
    return isometricLayout->GetAreaAveragePint(areaId);
}
void LocationsHandler::OnAreaUnlocked(UserAreaModel* area) { locationModel->RemoveDefaultEntitiesFromArea(area->id); }
void LocationsHandler::OnAreaLocked(UserAreaModel* area) { RedrawAreaDefaultObjects(area->id); }

void LocationsHandler::RedrawAreaDefaultObjects(int areaId) {
    if (!locationModel->isShown) return;  // entering it places them
    locationModel->RemoveDefaultEntitiesFromArea(areaId);
    locationModel->AddDefaultObjectsFromArea(areaId);
}

static int TargetArea(BaseObjectModel* object) {
    auto* unlocker = As<IAreaUnlocker>(object->staticModel);
    return unlocker ? unlocker->UnlockAreaId() : 0;
}

BaseObjectModel* LocationsHandler::GetOptimalAreaUnlocker(int areaId) const {
    std::vector<Ref<BaseObjectModel>> fitting;
    for (auto& [type, constructed] :
         {std::pair(ObjectType::TYPE_AREA_UNLOCK, false), std::pair(ObjectType::TYPE_PHASE_AREA_UNLOCK, true)})
        for (auto& object : GetObjectsByType(type, constructed, false))
            if (TargetArea(object) == areaId && IsActiveLocation(object->locationId())) fitting.emplace_back(object);
    if (fitting.empty() && activeModel)
        for (auto& object : activeModel->objectsHandler->GetDefaultObjects())
            if (TargetArea(object) == areaId) fitting.emplace_back(object);
    return SelectOptimalObject(fitting, GetAvatarPosition());
}

int LocationsHandler::CountMinUnlocks(int areaId, int accumulator) const {
    constexpr int never = std::numeric_limits<int>::max();
    if (_areasHandler->IsAreaUnlocked(areaId)) return accumulator;
    for (auto& object : GetObjectsByType(ObjectType::TYPE_AREA_UNLOCK, false, false))
        if (TargetArea(object) == areaId) return accumulator + 1;
    auto* area = Library::Instance().GetAreaData(areaId);
    int least = never;
    const bool isRing = accumulator >= static_cast<int>(Library::Instance().areas.size());  // of parents
    if (area && area->unlockData && !isRing)
        for (int parent : area->unlockData->parentAreaIds)
            least = std::min(least, CountMinUnlocks(parent, accumulator + 1));
    return least;
}

bool LocationsHandler::IsAdjacentArea(AreaData* area) const {
    for (auto& object : GetObjectsByType(ObjectType::TYPE_AREA_UNLOCK, false, false))
        if (TargetArea(object) == area->id) return true;
    return area->unlockData && std::ranges::any_of(area->unlockData->parentAreaIds, [this](int parent) {
               return _areasHandler->IsAreaUnlocked(parent);
           });
}

void LocationsHandler::UpdateAppearancesByLevel(int level) {
    locationModel->charactersHandler->UpdateAppearancesByLevel(level);
}

// Characters

std::string LocationsHandler::GetAvatarGenderDeterminer() const {
    return GetAvatar() ? GetAvatar()->possessiveDeterminer() : "";
}
AvatarModel* LocationsHandler::GetAvatar() const {
    return locationModel ? locationModel->charactersHandler->GetAvatar() : nullptr;
}
std::string LocationsHandler::GetAvatarName() const { return GetAvatar() ? GetAvatar()->name : ""; }
Vec2 LocationsHandler::GetAvatarPosition() const { return GetAvatar() ? GetAvatar()->GetPosition() : Vec2(); }
LocationsHandler::Characters LocationsHandler::GetCharactersByLibraryId(int id) const {
    return locationModel->charactersHandler->GetCharacterModelsByLibraryId(id);
}

void LocationsHandler::ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests) {
    locationModel->charactersHandler->ProcessChangedStatusCharacters(quests);
}
void LocationsHandler::UpdateLocationCharacterCount() { populationHandler->UpdateLocationCharacterCount(); }

void LocationsHandler::CreateFakeCharacterGoal(const std::string& action, const FakeCharacterGoalsConfig* config,
                                               ObjectModel* object) {
    if (object->isOnActiveLocation())
        locationModel->charactersHandler->fakeGoalsController->CreateGoal(action, config, object);
}
LocationsHandler::Customers LocationsHandler::AddMarketSaleCharacters(
    const std::vector<RawMarketSaleCustomerData>& customers, const Rect& buildingBounds, int distance) {
    return locationModel ? locationModel->charactersHandler->AddMarketSaleCustomer(customers, buildingBounds, distance)
                         : Customers();
}
void LocationsHandler::RemoveMarketSaleCharacters(MarketSaleCustomerModel* customer,
                                                  const std::vector<Point>& deSpawnPoints) {
    if (locationModel) locationModel->charactersHandler->AddWalkingMarkerSaleCustomer(customer, deSpawnPoints);
}
void LocationsHandler::RemoveMarketSaleCharactersInstant(const Customers& customers) {
    if (locationModel) locationModel->charactersHandler->RemoveMarketSaleCustomersInstant(customers);
}

bool LocationsHandler::IsAvatarGoalsEmpty() const { return !GetAvatar() || !GetAvatar()->HasGoal(); }

void LocationsHandler::ClearAvatarGoals() {
    if (auto* avatar = GetAvatar()) avatar->ClearGoals();
    else Logger::LogError("[location] unable to clear avatar goals. Avatar model not found");
}

// The view

void LocationsHandler::MoveCameraToAvatar() { activeModel->MoveCameraToAvatar(); }
void LocationsHandler::ShowPointOnMap(Point point, bool showPointer) {
    activeModel->MoveCameraToPoint(point, showPointer);
}
void LocationsHandler::InitVisitPortal(int isoX, int isoY) {
    activeModel->objectsHandler->InitVisitPortal(static_cast<float>(isoX), static_cast<float>(isoY), activeModel->id());
}

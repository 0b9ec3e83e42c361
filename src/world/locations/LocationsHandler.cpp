#include "world/locations/LocationsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PreloaderModel.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/characters/Appearances.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "data/seasons/Episodes.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "features/social/gifts/InboxObjectsHandler.h"
#include "features/social/visit/VisitData.h"
#include "features/social/visit/VisitHandler.h"
#include "features/social/visit/VisitedLocationHandler.h"
#include "foundation/Logger.h"
#include "foundation/PerformanceReporter.h"
#include "net/Command.h"
#include "net/ExternalLogger.h"
#include "net/IDataAccessLayer.h"
#include "net/Network.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/FakeCharacters.h"
#include "world/characters/HiringPlanModel.h"
#include "world/characters/PopulationHandler.h"
#include "world/entities/Entourage.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

namespace {
// The place is loaded only once the server has let the player in.
class LocationChangeCommand : public BaseCommand {
public:
    LocationChangeCommand(LocationsHandler* handler, UserLocationModel* target, ILocationHandler::Ready onLocationReady)
        : BaseCommand("location-change"),
          handler(handler),
          target(target),
          onLocationReady(std::move(onLocationReady)) {}

protected:
    void GetParams() override { payload["location_id"] = std::to_string(target->id()); }
    void ProcessErrorResponse() override {  // back to where the player was
        handler->SetLocation(handler->activeUserLocation, {}, true);
    }
    void OnHandleComplete() override { handler->SetLocation(target, std::move(onLocationReady), true); }

private:
    Ref<LocationsHandler> handler;
    Ref<UserLocationModel> target;
    ILocationHandler::Ready onLocationReady;
};

// The avatar has still something to do here.
class ChangeLocationConfirm : public Object, public IConfirmData {
public:
    ChangeLocationConfirm(LocationsHandler* handler, UserLocationModel* target) : handler(handler), target(target) {}
    std::string descriptionText() const override { return Translate("ui_confirm_descr_change_location"); }
    std::string confirmButtonDescription() const override { return Translate("ui_button_confirm"); }
    std::string cancelButtonDescription() const override { return Translate("ui_button_cancel"); }
    void ConfirmAction() override { handler->ConfirmChangeLocation(target, {}); }
    void CancelAction() override {}

private:
    Ref<LocationsHandler> handler;
    Ref<UserLocationModel> target;
};
}  // namespace

LocationsHandler::LocationsHandler(IUserData* userData)
    : userData(userData), _customDecorationHandler(New<CustomDecorationHandler>()) {}
CustomDecorationHandler* LocationsHandler::customDecorationHandler() const { return _customDecorationHandler; }
LocationsHandler::~LocationsHandler() = default;

// The start

template<class F>
static void InitStep(const std::string& failure, bool withCause, F step) {
    try {
        step();
    } catch (const std::exception& error) {
        Logger::LogError(error);
        throw std::runtime_error(withCause ? failure + error.what() : failure);
    }
}

void LocationsHandler::Init(const ILocationData& data) {
    InitStep("Init locations error", false, [&] { InitLocations(data.locations); });
    InitStep("Init areas error", false, [&] { InitAreas(data.areas); });
    InitStep("Init isometric layout error", false, [&] {
        isometricLayout = New<LocationIsometricLayout>();
        isometricLayout->InitAreasHandler(_areasHandler);
    });
    InitStep("Init population handler error ", true, [&] { InitPopulation(); });
    InitStep("Init custom decorations handler error ", true,
             [&] { _customDecorationHandler->Update(data.decoration_states); });
    InitStep("Init location model error : ", true, [&] { InitLocationModel(data); });
    InitStep("Init inbox objects handler error ", true, [&] {
        inboxObjects = New<InboxObjectsHandler>(locationModel, userData);
        inboxObjects->Init(data.inbox_objects);
    });
    InitStep("Init map window handler error ", true,
             [&] { _episodesAccessHandler = New<EpisodesAccessHandler>(userData); });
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
    model->drawCompleteSignal.Add(this, &LocationsHandler::OnLocationDrawn);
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
    return GetUserLocation(home ? home->locationId() : Library::Instance().config->startAreaId, false);
}

bool LocationsHandler::IsLocationUnlocked(int id) const {
    auto* location = GetUserLocation(id, false);
    return location && location->unlocked();
}

bool LocationsHandler::IsActiveLocation(int id) const {
    return id == 0 || (locationModel && locationModel->id() == id);
}

// Entering one

void LocationsHandler::SetLocation(UserLocationModel* target, Ready onLocationReady, bool ignorePhase) {
    if (!target) throw std::invalid_argument("There is no location to enter");
    if (activeUserLocation) activeUserLocation->SetActive(false);
    activeUserLocation = target;
    target->SetActive(true);
    isometricLayout->InitAreasHandler(_areasHandler);
    ChangeLocationModel({target->id(), locationModel, false, std::move(onLocationReady), ignorePhase}).Forget();
}

Task<> LocationsHandler::ChangeLocationModel(ChangeLocationParams params) {
    activeModel = params.LocationModel;
    Ref<LocationData> data = Library::Instance().GetLocationData(params.LocationId);
    activeModel->SetStaticModel(data);
    activeModel->avatar = locationModel->charactersHandler->GetAvatar();
    if (!activeModel->avatar) throw std::logic_error("Avatar model must be not null");
    activeModel->avatar->randomizeStartPoint = params.RandomizeAvatarStartPoint;
    activeModel->InitLayout();
    locationReadyHandler = params.OnLocationReady;

    auto* ui = userData->uiModel();
    if (ui && params.IgnorePhase) ui->SetPreloaderText(&PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS);
    else if (ui) ui->SetNextState(PreloaderPhases::PRELOADER_ENTRY_LOCATION_ASSETS);
    Logger::Time("load atlases");
    try {
        auto onProgress = [ui, before = 0](int percentage) mutable {
            if (ui) ui->AddPreloaderProgress(static_cast<float>(percentage - std::exchange(before, percentage)));
        };
        co_await AssetsBase::LoadAtlases(data->atlases, onProgress);
    } catch (const NotEnoughSpaceException& error) {
        Logger::LogError(fmt::format("[assets] not enough space for location {} atlases. {}", data->id, error.what()));
        userData->HandleNotEnoughSpace();
        co_return;
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("[assets] load location {} atlases error {}", data->id, error.what()));
        if (ui) ui->SetPreloaderErrorMessage(&PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS_IO, error.what());
        co_return;
    }
    const int64_t milliseconds = Logger::TimeEnd("load atlases");
    ExternalReportService().Send(PerformanceReportFactory().CreateLocationDownloadReport(
        milliseconds,
        {{PerformanceReportParams::ParamLocationId, std::to_string(data->id)},
         {PerformanceReportParams::ParamSeconds, fmt::format("{}", static_cast<float>(milliseconds) * 0.001f)}}));
    if (ui) ui->SetNextState(PreloaderPhases::PRELOADER_INITIALIZING);
    InitActiveLocation();
}

void LocationsHandler::InitActiveLocation() {
    try {
        activeModel->Init();
        isLocationLoading = false;
        locationChangedSignal.Invoke();
    } catch (const std::exception& error) {
        if (auto* ui = userData->uiModel())
            ui->SetPreloaderErrorMessage(&PreloaderPhases::PRELOADER_INITIALIZING,
                                         std::string("Asserts initializing error:") + error.what());
        return Logger::LogError(std::string("Init active location error ") + error.what());
    }
    if (activeUserLocation && !activeUserLocation->alive() && !isVisiting()) SetHomeLocation();
}

void LocationsHandler::OnLocationDrawn() {
    if (locationModel->isFirstInit) {
        initializedSignal.Invoke();
        locationModel->AfterFirstInit();
    }
    locationModel->objectsHandler->PlaceSpawnObjects(activeUserLocation->spawnObjectIds, activeUserLocation->id());
    if (auto* modes = userData->cursorModesController()) {
        modes->SetModeMain();
        modes->OnEntityRollOut();
    }
    if (auto* ui = userData->uiModel()) {
        ui->HidePreloader();
        ui->Show();
    }
    OnLocationReady();
}

void LocationsHandler::OnLocationReady() {
    if (auto ready = std::exchange(locationReadyHandler, {})) ready();
}

// Leaving it for another

void LocationsHandler::ShowError(const std::string& alias) const {
    if (auto* ui = userData->uiModel()) ui->ShowErrorNotification(Translate(alias));
}

void LocationsHandler::ChangeLocation(UserLocationModel* target, Ready onLocationReady) {
    if (isLocationLoading) return ShowError("ui_button_wait");
    if (!target) return Logger::LogError("[location] there is no location to go to");
    if (target->isActive() && !isVisiting()) return ShowError("ui_location_already_active");
    if (!target->unlocked()) return ShowLocationUnlocker(target);
    auto* ui = userData->uiModel();
    if (IsAvatarGoalsEmpty() || !ui) return ConfirmChangeLocation(target, std::move(onLocationReady));
    ui->ShowConfirmWindow(New<ChangeLocationConfirm>(this, target).get());
}

void LocationsHandler::ShowLocationUnlocker(UserLocationModel* location) {
    ShowError("ui_location_locked");
    if (userData->uiModel()) CreateLocationUnlockHelper(location, userData)->UpdateAndExecute();
}

void LocationsHandler::ShowOnMapWindow(UserLocationModel* location) {
    if (auto* ui = userData->uiModel()) ui->CloseAllWindows();
    _episodesAccessHandler->ShowMapWindow(location->id(), false);
}

void LocationsHandler::ConfirmChangeLocation(UserLocationModel* target, Ready onLocationReady) {
    isLocationLoading = true;
    SoundManager::SetEnable(false);
    if (isVisiting()) userData->visitHandler()->OnBackToHome();
    ClearAvatarGoals();
    if (auto* ui = userData->uiModel()) {
        ui->ShowPreloader();
        ui->CloseAllWindowsAndPanels();
        ui->HideAllNotifications();
        ui->Hide();
    }
    ClearActiveLocation();
    if (isVisiting()) _visitData->DisposeVisit();
    userData->SendCommand(New<LocationChangeCommand>(this, target, std::move(onLocationReady)));
}

void LocationsHandler::SetHomeLocation() {
    if (isLocationLoading) return Logger::LogWarn("[location] unable to set home location while loading");
    const bool canReturn = activeUserLocation && activeUserLocation->changeLocationEnabled();
    ChangeLocation(canReturn ? activeUserLocation.get() : GetMainLocation(), {});
}

void LocationsHandler::ReplaceExpiredHomeLocationToMain() {
    if (activeUserLocation && !activeUserLocation->changeLocationEnabled() && !isLocationLoading)
        activeUserLocation = GetMainLocation();
}

void LocationsHandler::ClearActiveLocation() {
    if (!activeModel) return;
    try {
        activeModel->Clear();
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[location] clear active location ") + error.what());
    }
}

void LocationsHandler::OnDisconnect() {
    if (!activeModel) return;
    ClearAvatarGoals();
    activeModel->locationEntourageHandler->Clear();
}

// At a neighbour's

VisitData* LocationsHandler::visitData() {
    if (_visitData) return _visitData;
    _visitData = New<VisitData>(userData, isometricLayout.get());
    _visitData->locationHandler()->GetActiveLocationModel()->drawCompleteSignal.Add(this,
                                                                                    &LocationsHandler::OnLocationReady);
    return _visitData;
}

void LocationsHandler::OnVisitStart() {
    isLocationLoading = true;
    ClearAvatarGoals();
    ClearActiveLocation();
    if (isVisiting()) _visitData->DisposeVisit();
}

void LocationsHandler::HandleVisitNeighbour(int locationId, const ILocationData& data, int groupId,
                                            Ready onLocationReady) {
    ILocationHandler* visited = visitData()->locationHandler();
    isometricLayout->InitAreasHandler(visited->areasHandler());
    _visitData->SetGroupId(groupId);
    _visitData->researchHandler()->Update(data.researches);
    try {
        visited->Init(data);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[visit] init visit location data error. ") + error.what());
    }
    ChangeLocationModel({locationId, visited->GetActiveLocationModel(), true, std::move(onLocationReady), true})
        .Forget();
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

// Objects

void LocationsHandler::UpdateObjects(const UserObjects& records) {
    locationModel->objectsHandler->UpdateObjects(records);
}
void LocationsHandler::UpdatePlacedObject(ObjectModel* placed, const UserObjects& records) {
    UpdatePlacedObjectSignal.Invoke(placed);
    locationModel->objectsHandler->UpdatePlacedObject(placed, records);
}
void LocationsHandler::UpdateAppearancesByLevel(int level) {
    locationModel->charactersHandler->UpdateAppearancesByLevel(level);
}

void LocationsHandler::UpdateSpawnObject(const UserObjects& records) {
    locationModel->objectsHandler->UpdateObjectsByPosition(records);
}
void LocationsHandler::HandleObjectsAfterAreaUnlock(const UserObjects& records) {
    locationModel->objectsHandler->HandleObjectsAfterAreaUnlock(records);
}

// Away from home, or on the way, they wait for the next location that is drawn.
void LocationsHandler::AddInboxObjects(const Dictionary<std::string, RawInboxObject>& records) {
    if (records.empty()) return Logger::LogWarn("[inbox objects] unable to add inbox objects with null data");
    inboxObjects->Init(records);
    if (!isVisiting() && !isLocationLoading) inboxObjects->PlaceObjects();
}

ObjectModel* LocationsHandler::GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return locationModel->objectsHandler->GetObjectByStrategy(strategy);
}
LocationsHandler::Objects LocationsHandler::GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return locationModel->objectsHandler->GetObjectsByStrategy(strategy);
}
LocationsHandler::Objects LocationsHandler::GetObjectsByType(const std::string& objectType, bool isConstructed,
                                                             bool onlyThisLocation) const {
    return locationModel->objectsHandler->GetObjectsByType(objectType, isConstructed,
                                                           onlyThisLocation ? locationModel->id() : 0);
}
ObjectModel* LocationsHandler::GetObjectInstance(int id) const {
    return locationModel->objectsHandler->GetObjectInstance(id);
}
bool LocationsHandler::IsObjectOnLocation(ObjectModel* model) const {
    return locationModel->objectsHandler->IsObjectOnLocation(model);
}
LocationsHandler::Objects LocationsHandler::GetMovableObjects() const {
    return activeModel->objectsHandler->GetMovableObjects();
}

ObjectModel* LocationsHandler::GetOptimalMovableObjectOnLocation() const {
    Objects movable;
    for (auto& object : activeModel->objectsHandler->GetLocationObjects())
        if (object->movable() && object->isConstructed()) movable.push_back(object);
    return SelectOptimalObject(movable, GetAvatarPosition());
}

LocationsHandler::Objects LocationsHandler::FilterProductionsForActiveLocation(const Objects& objects) const {
    Objects here;
    std::ranges::copy_if(objects, std::back_inserter(here),
                         [this](auto& object) { return IsActiveLocation(object->locationId()); });
    return here;
}

LocationsHandler::Objects LocationsHandler::FindNearestObjectsOnMap(const std::vector<int>& libObjectIds,
                                                                    Vec2 target) const {
    auto objects = FilterProductionsForActiveLocation(GetObjectsByStrategy(ObjectStaticIdsStrategy(libObjectIds)));
    std::ranges::sort(objects, {}, [=](auto& object) { return (object->GetPosition() - target).length(); });
    return objects;
}

LocationsHandler::Objects& LocationsHandler::SortObjects(Objects& objects, Comparison comparison) const {
    const Vec2 avatar = GetAvatarPosition();
    auto distance = [=](ObjectModel* object) { return (object->GetPosition() - avatar).length(); };
    std::ranges::sort(objects, [&](ObjectModel* one, ObjectModel* other) {
        return comparison ? comparison(one, other) < 0 : distance(one) > distance(other);
    });
    return objects;
}

PlotModel* LocationsHandler::GetFreePlotAction() const {
    for (auto& object : GetObjectsByType(ObjectType::TYPE_PLOT, true, false))
        if (auto* plot = As<PlotModel>(object); plot && IsActiveLocation(plot->locationId()) && !plot->isPlanted())
            return plot;
    return nullptr;
}

Ref<IEntityAction> LocationsHandler::GetFreePlotPlantAction(CropWareModel* crop) const {
    auto* plot = GetFreePlotAction();
    return plot ? plot->GetPlantAction(crop) : Ref<IEntityAction>();
}

void LocationsHandler::ShowNearestStockObject(ObjectModel* stockModel) {
    auto stocks = GetObjectsByType(ObjectType::TYPE_STOCK, true, true);
    std::erase_if(stocks, [=](auto& stock) { return stock == stockModel || stock->isInUseQueue(); });
    auto* next = NearestObjectWithLimitStrategy(stockModel, 3).GetObject(stocks);
    auto action = next ? next->GetMainAction() : Ref<IEntityAction>();
    if (action) action->Execute();
    else if (auto* input = userData->cursorModesController()->inputStateHandler()) input->Cancel();
}

// Placing things: the cursor's mode says what a placed object is for.

void LocationsHandler::PrepareToPlaceObject(int objectId, ObjectWareModel* ware, const std::string& placeMode,
                                            const std::string& cursorTextureName, bool flipped, Point iso) {
    userData->cursorModesController()->SetModeBuild(placeMode, cursorTextureName);
    SetMovableObject(objectId, flipped, iso, ware);
}

void LocationsHandler::PrepareToPlaceSocialGiftObject(ObjectWareModel* ware, const std::string& placeMode,
                                                      const std::string& cursorTextureName, bool flipped, Point iso) {
    userData->cursorModesController()->SetModeSocialGiftObjectBuild(placeMode, cursorTextureName);
    SetMovableObject(ware->objectId(), flipped, iso, ware);
}

void LocationsHandler::PrepareToRestoreObject(StoredObjectResource* resource, bool flipped, Point iso) {
    auto* modes = userData->cursorModesController();
    if (resource->fakeAmount() == 0) return modes->SetModeMain();
    modes->SetModeRestore(resource);
    SetMovableObject(resource->storableObjectId(), flipped, iso, nullptr);
}

void LocationsHandler::SetMovableObject(int objectId, bool flipped, Point iso, ObjectWareModel* ware) {
    auto model = activeModel->CreateObjectInstance(objectId, flipped, iso);
    if (!model) return;
    auto action = userData->cursorModesController()->GetEntityAction(model);
    if (auto* build = As<ObjectBuildAction>(action)) build->SetTargetWare(ware);
    activeModel->SetMovableEntity(model, action);
}

void LocationsHandler::PrepareToPlaceCharacter(CharacterWareModel* ware, const std::string& placeMode,
                                               const std::string& cursorTextureName, HiringPlanModel* plan) {
    userData->cursorModesController()->SetModeBuild(placeMode, cursorTextureName);
    auto model = locationModel->charactersHandler->CreateCharacterModelWithDefaultData(plan ? plan->characterId()
                                                                                            : ware->characterId());
    auto action = model ? model->GetBuyAction(plan) : nullptr;
    if (!action) return userData->cursorModesController()->SetModeMain();
    if (auto* buy = As<CharacterBuyAction>(action)) buy->SetWare(ware);
    locationModel->SetMovableEntity(model, action);
}

void LocationsHandler::OnCancelMode() {
    if (auto* avatar = GetAvatar()) avatar->OnCancelAvatarGoal();
}

// Characters

void LocationsHandler::UpdateCharacters(const Records<RawCharacterLocationData>& records) {
    locationModel->charactersHandler->UpdateCharacters(records);
}
void LocationsHandler::UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) {
    locationModel->charactersHandler->UpdateCharacterAppearances(records);
}
LocationsHandler::Characters LocationsHandler::AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                                                std::optional<Point> startPoint) {
    return locationModel->charactersHandler->AddNewCharacters(records, startPoint);
}
void LocationsHandler::UpdatePlacedCharacter(CharacterModel* placed, const Records<RawCharacterLocationData>& records) {
    locationModel->charactersHandler->UpdatePlacedCharacter(placed, records);
}
std::string LocationsHandler::GetAvatarGenderDeterminer() const {
    return GetAvatar() ? GetAvatar()->possessiveDeterminer() : "";
}
AvatarModel* LocationsHandler::GetAvatar() const {
    return locationModel ? locationModel->charactersHandler->GetAvatar() : nullptr;
}
std::string LocationsHandler::GetAvatarName() const { return GetAvatar() ? GetAvatar()->name : ""; }
Vec2 LocationsHandler::GetAvatarPosition() const { return GetAvatar() ? GetAvatar()->GetPosition() : Vec2(); }
CharacterModel* LocationsHandler::GetCharacter(int id) const {
    return locationModel->charactersHandler->GetCharacterModel(id);
}
LocationsHandler::Characters LocationsHandler::GetCharactersByLibraryId(int id) const {
    return locationModel->charactersHandler->GetCharacterModelsByLibraryId(id);
}
LocationsHandler::Characters LocationsHandler::GetSettlers() const {
    return locationModel->charactersHandler->GetSettlers();
}
LocationsHandler::Characters LocationsHandler::GetSettledCharactersInDwelling(int id) const {
    return locationModel->charactersHandler->GetSettledCharactersInDwelling(id);
}
LocationsHandler::Characters LocationsHandler::GetWorkingCharactersInObject(int id) const {
    return locationModel->charactersHandler->GetWorkingCharactersInObject(id);
}
LocationsHandler::Characters LocationsHandler::GetWorkingCharactersInArea(int id) const {
    return locationModel->charactersHandler->GetWorkingCharactersInArea(id);
}

WorkersController* LocationsHandler::workerController() const {
    return locationModel ? locationModel->charactersHandler->workerController.get() : nullptr;
}
void LocationsHandler::ProcessChangedStatusCharacters(const Records<RawUserQuestData>& quests) {
    locationModel->charactersHandler->ProcessChangedStatusCharacters(quests);
}
void LocationsHandler::UpdateLocationCharacterCount() { populationHandler->UpdateLocationCharacterCount(); }

void LocationsHandler::CreateFakeCharacterGoal(const std::string& action, const FakeCharacterGoalsConfig* config,
                                               ObjectModel* object) {
    if (!isVisiting()) locationModel->charactersHandler->fakeGoalsController->CreateGoal(action, config, object);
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

std::string LocationsHandler::GetLocationContextImageUrl(bool isWaterObject) const {
    return locationModel ? locationModel->GetLocationContextImageUrl(isWaterObject) : "";
}
void LocationsHandler::MoveCameraToAvatar() { activeModel->MoveCameraToAvatar(); }
void LocationsHandler::ShowPointOnMap(Point point, bool showPointer) {
    activeModel->MoveCameraToPoint(point, showPointer);
}
void LocationsHandler::InitVisitPortal(int isoX, int isoY) {
    activeModel->objectsHandler->InitVisitPortal(static_cast<float>(isoX), static_cast<float>(isoY), activeModel->id());
}

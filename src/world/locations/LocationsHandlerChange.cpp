/*
 * Takes the player out of one location and into another, his own or a neighbour's. A change
 * between his own places passes ChangeLocation, ConfirmChangeLocation and LeaveLocation, waits for
 * the server's reply and then goes through SetLocation; a visit comes in through
 * HandleVisitNeighbour. Both ways meet in the coroutine ChangeLocationModel, which loads the
 * pictures, initialises the model, has it drawn and lastly runs the caller's callback.
 * LeaveLocation sets isLocationLoading, which turns away further requests until Init is done.
 * During a visit activeUserLocation stays the player's own place, while activeModel is the
 * neighbour's.
 */
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/PreloaderModel.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/helpers/PlaceHelpers.h"
#include "features/social/visit/VisitData.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/Logger.h"
#include "foundation/PerformanceReporter.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ExternalLogger.h"
#include "net/Network.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/entities/Entourage.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/input/CursorModeController.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectsHandler.h"

namespace {
// The place is loaded only once the server has let the player in.
class LocationChangeCommand : public BaseCommand {
public:
    LocationChangeCommand(LocationsHandler* handler, UserLocationModel* target, ILocationHandler::Ready onLocationReady)
        : BaseCommand(CommonCommandTypes::LOCATION_CHANGE, {{"location_id", std::to_string(target->id())}}),
          handler(handler),
          target(target),
          onLocationReady(std::move(onLocationReady)) {}

protected:
    void ProcessErrorResponse() override {  // back to where the player was
        // SetLocation has not run for the target, so activeUserLocation is still the old place.
        // The callback is dropped, since it was meant for a place the player did not reach.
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
    ChangeLocationConfirm(LocationsHandler* handler, UserLocationModel* target, ILocationHandler::Ready onLocationReady)
        : handler(handler), target(target), onLocationReady(std::move(onLocationReady)) {}
    std::string descriptionText() const override { return Translate("ui_confirm_descr_change_location"); }
    void ConfirmAction() override {  // an event may have ended while he was asked, and its place with it
        if (target->alive()) handler->ConfirmChangeLocation(target, onLocationReady);
    }

private:
    Ref<LocationsHandler> handler;
    Ref<UserLocationModel> target;
    ILocationHandler::Ready onLocationReady;
};
}  // namespace

// Entering one

void LocationsHandler::SetLocation(UserLocationModel* target, Ready onLocationReady, bool ignorePhase) {
    // Thrown before any state changes, so a null target leaves the present location active.
    if (!target) throw std::invalid_argument("There is no location to enter");
    // Off before on: after a refused change the target is the very location that is active, and
    // the other order would leave it inactive.
    if (activeUserLocation) activeUserLocation->SetActive(false);
    activeUserLocation = target;
    target->SetActive(true);
    // A visit points the layout at the neighbour's areas, so entering one's own place has to point
    // it back.
    isometricLayout->InitAreasHandler(_areasHandler);
    ChangeLocationModel({target->id(), locationModel, false, std::move(onLocationReady), ignorePhase}).Forget();
}

// The url is taken by value so that it outlives the wait. An empty one leaves the last backdrop in
// place.
static Task<> LoadBackdrop(std::string url) {
    if (!url.empty()) theme.backdrop = co_await UIAssets::LoadImagePromise(url);
}

// The whole way into a location, the player's own or a neighbour's.
Task<> LocationsHandler::ChangeLocationModel(ChangeLocationParams params) {
    // May be null; the entry then runs through without the steps that need a UI.
    auto* ui = userData->uiModel();
    activeModel = params.LocationModel;
    activeModel->SetStaticModel(Library::Instance().GetLocationData(params.LocationId));
    // The player's own avatar walks in a neighbour's model too. For his own model this assigns the
    // avatar to itself.
    activeModel->avatar = locationModel->avatar;
    activeModel->avatar->randomizeStartPoint = params.RandomizeAvatarStartPoint;
    activeModel->InitLayout();
    // Parked here until OnLocationReady. If the entry ends early it stays, and the next entry
    // overwrites it.
    locationReadyHandler = std::move(params.OnLocationReady);

    // With IgnorePhase just the text changes; without it the loading screen moves on to its next
    // phase.
    if (ui && params.IgnorePhase) ui->SetPreloaderText(&PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS);
    else if (ui) ui->SetNextState(PreloaderPhases::PRELOADER_ENTRY_LOCATION_ASSETS);
    // LoadPictures has already reported the failure. isLocationLoading is left as it stands.
    if (!co_await LoadPictures(activeModel->staticModel)) co_return;
    // Not awaited, so the backdrop may come in after the location is drawn.
    LoadBackdrop(activeModel->staticModel->landImageUrl).Forget();
    if (ui) ui->SetPreloaderText(&PreloaderPhases::PRELOADER_INITIALIZING);

    try {
        activeModel->Init();
        // Cleared before the signals, so that listeners can already place objects or ask for
        // another location: AddInboxObjects and ChangeLocation both look at this flag. If Init
        // throws, it stays as it was.
        isLocationLoading = false;
        locationChangedSignal.Invoke();        // the view draws it, with the avatar in the middle
        if (!activeModel->isShown) co_return;  // the loading screen says why
        if (isVisiting()) _visitData->OnVisitLocationDrawComplete();
        else OnLocationDrawn();
        activeModel->drawCompleteSignal.Invoke();  // what others have sent is placed
    } catch (const std::exception& error) {
        // The try covers the signals as well, so an exception from a listener also ends up here
        // and stops the entry before the preloader is hidden.
        if (ui)
            ui->SetPreloaderErrorMessage(&PreloaderPhases::PRELOADER_INITIALIZING,
                                         std::string("Asserts initializing error:") + error.what());
        Logger::LogError(std::string("Init active location error ") + error.what());
        co_return;
    }
    // The place may have expired during loading. SetHomeLocation refuses to run while the flag is
    // set, so it has to come after the flag is cleared. If it does set out, LeaveLocation sets the
    // flag again and the next line ends this run.
    if (!isVisiting() && !activeUserLocation->alive()) SetHomeLocation();
    if (isLocationLoading) co_return;  // the way leads on at once

    if (ui) {
        // The waiting windows open before OnLocationReady is called, so its wait for no open
        // window takes them in. If HidePreloader yields false, the callback is not run.
        ui->Show();
        ui->OnLocationInitialized();  // the windows that have waited open
        if (!co_await ui->HidePreloader()) co_return;
    }
    OnLocationReady();
}

// Returns false when the atlases could not be loaded, after logging the reason and passing it on.
Task<bool> LocationsHandler::LoadPictures(Ref<LocationData> location) {
    auto* ui = userData->uiModel();
    auto onProgress = [ui](int percentage) {
        if (ui) ui->preloadScreenModel->ShowDownload(percentage);
    };
    Logger::Time("load atlases");
    try {
        co_await AssetsBase::LoadAtlases(location->atlases, onProgress);
    } catch (const NotEnoughSpaceException& error) {
        // Handlers are tried from the top, so this narrow one has to stay above the general one.
        // Lack of space goes to userData instead of the loading screen's error text.
        Logger::LogError(
            fmt::format("[assets] not enough space for location {} atlases. {}", location->id, error.what()));
        userData->HandleNotEnoughSpace();
        co_return false;
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("[assets] load location {} atlases error {}", location->id, error.what()));
        if (ui) ui->SetPreloaderErrorMessage(&PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS_IO, error.what());
        co_return false;
    }
    // Reached on success alone, so a failed load sends no report. The time goes out in seconds:
    // 2500 ms becomes 2.5.
    const int64_t milliseconds = Logger::TimeEnd("load atlases");
    ExternalReportService().Send(PerformanceReportFactory().CreateLocationDownloadReport(
        milliseconds,
        {{PerformanceReportParams::ParamLocationId, std::to_string(location->id)},
         {PerformanceReportParams::ParamSeconds, fmt::format("{}", static_cast<float>(milliseconds) * 0.001f)}}));
    co_return true;
}

// Runs for the player's own location; a visit calls OnVisitLocationDrawComplete in its place.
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
}

// What the player came for comes once he has read what had waited for him.
void LocationsHandler::OnLocationReady() {
    // The field is emptied before the callback runs, so it runs once at most, and a callback that
    // starts a further change can park a new one without having it wiped.
    auto ready = std::exchange(locationReadyHandler, {});
    if (!ready) return;
    if (auto* ui = userData->uiModel()) ui->windowObjectService->WhenNoWindowIsOpen(std::move(ready));
    else ready();
}

// Leaving it for another

void LocationsHandler::ShowError(const std::string& alias) const {
    if (auto* ui = userData->uiModel()) ui->ShowErrorNotification(Translate(alias));
}

void LocationsHandler::ChangeLocation(UserLocationModel* target, Ready onLocationReady) {
    if (isLocationLoading) return ShowError("ui_button_wait");
    if (!target) return Logger::LogError("[location] there is no location to go to");
    // The player's own location stays marked active during a visit, so choosing it then is the way
    // home and must be let through.
    if (target->isActive() && !isVisiting()) return ShowError("ui_location_already_active");
    if (!target->unlocked()) return ShowLocationUnlocker(target);
    auto* ui = userData->uiModel();
    // Without goals there is nothing to lose, and without a UI nobody can be asked; both go
    // straight on.
    if (IsAvatarGoalsEmpty() || !ui) return ConfirmChangeLocation(target, std::move(onLocationReady));
    ui->ShowConfirmWindow(New<ChangeLocationConfirm>(this, target, std::move(onLocationReady)).get());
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
    // The visit handler is told while the visit still stands, as LeaveLocation goes on to dispose
    // of it.
    if (isVisiting()) userData->visitHandler()->OnBackToHome();
    LeaveLocation();
    // Comes after LeaveLocation, which brings up the preloader that shows this text.
    if (auto* ui = userData->uiModel()) ui->SetPreloaderText(&PreloaderPhases::PRELOADER_VISITING, target->name());
    userData->SendCommand(New<LocationChangeCommand>(this, target, std::move(onLocationReady)));
}

// The loading screen comes before it, until another one is entered.
void LocationsHandler::LeaveLocation() {
    // Set first, so that a request raised by one of the steps below is answered with the wait
    // message.
    isLocationLoading = true;
    SoundManager::SetEnable(false);
    ClearAvatarGoals();
    if (auto* ui = userData->uiModel()) {
        ui->ShowPreloader();
        ui->windowObjectService->OnLocationLeft();
        ui->CloseAllWindowsAndPanels();
        ui->HideAllNotifications();
        ui->Hide();
    }
    auto* preferences = userData->userPreferences();
    if (preferences && preferences->hiddenStateEnabled) preferences->SwitchHiddenStateHandler();
    // The active model may be the visit's own, so it is cleared before the visit is disposed of.
    ClearActiveLocation();
    if (isVisiting()) _visitData->DisposeVisit();
}

void LocationsHandler::SetHomeLocation() {
    if (isLocationLoading) return Logger::LogWarn("[location] unable to set home location while loading");
    // After a visit this is the place the player set out from, unless it can no longer be entered;
    // then the main location takes over.
    const bool canReturn = activeUserLocation && activeUserLocation->changeLocationEnabled();
    ChangeLocation(canReturn ? activeUserLocation.get() : GetMainLocation(), {});
}

// Swaps the record alone: nothing is loaded or drawn, and the next SetHomeLocation leads to the
// main location. Left alone during loading, because a refused change falls back on
// activeUserLocation.
void LocationsHandler::ReplaceExpiredHomeLocationToMain() {
    if (activeUserLocation && !activeUserLocation->changeLocationEnabled() && !isLocationLoading)
        activeUserLocation = GetMainLocation();
}

// Errors are logged and go no further, so that LeaveLocation can finish its remaining steps.
void LocationsHandler::ClearActiveLocation() {
    if (!activeModel) return;
    try {
        activeModel->Clear();
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[location] clear active location ") + error.what());
    }
}

// The avatar's goals and the entourage go, but the active model itself stays in place.
void LocationsHandler::OnDisconnect() {
    if (!activeModel) return;
    ClearAvatarGoals();
    activeModel->locationEntourageHandler->Clear();
}

// At a neighbour's

VisitData* LocationsHandler::visitData() {
    // Made at the first visit and kept for later ones.
    if (_visitData) return _visitData;
    return _visitData = New<VisitData>(userData, isometricLayout.get());
}

void LocationsHandler::HandleVisitNeighbour(int locationId, const ILocationData& data, int groupId,
                                            Ready onLocationReady) {
    // visitData() creates _visitData when needed, so this call has to come before the direct uses
    // below.
    ILocationHandler* visited = visitData()->locationHandler();
    isometricLayout->InitAreasHandler(visited->areasHandler());
    _visitData->SetGroupId(groupId);
    _visitData->researchHandler()->Update(data.researches);
    try {
        visited->Init(data);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[visit] init visit location data error. ") + error.what());
    }
    // The first true asks for a random start point for the avatar, the second for a mere change of
    // text. activeUserLocation is not touched, which is how SetHomeLocation finds the way back.
    ChangeLocationModel({locationId, visited->GetActiveLocationModel(), true, std::move(onLocationReady), true})
        .Forget();
}

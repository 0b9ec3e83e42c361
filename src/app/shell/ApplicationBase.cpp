/*
 * Builds the scene and takes the game from the engine's first frame to the entry location.
 * BuildScene makes the objects and gives the new UserData to ApplicationBase, which keeps it in a
 * static that GetUserData, the focus check and the reload share. On the first frame Init sets up
 * the basics and Run starts as a coroutine: it ties PresentationLayer to the hub, awaits the hub's
 * own InitLayer, lets the views subscribe and then sets the entry location. A failure on the way
 * ends the start and is shown or logged.
 */
#include "app/shell/ApplicationBase.h"
#include "app/base/LocalSetting.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/PreloaderModel.h"
#include "app/base/SoundManager.h"
#include "app/shell/InterfaceView.h"
#include "app/shell/Script.h"
#include "app/shell/StartTimes.h"
#include "app/shell/UnhandledExceptionLogger.h"
#include "app/shell/UserData.h"
#include "engine/Engine.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"
#include "engine/scene/World.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "net/DataAccessLayer.h"
#include "net/ExternalLogger.h"
#include "net/Network.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/input/LocationInput.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectsHandler.h"
#include "world/view/LocationViewController.h"

PARTS(PresentationLayer, Component, OPTIONAL, interfaceView, locationController)
PARTS(ApplicationBase, Component, OPTIONAL, presentationLayer)

Ref<UserData> ApplicationBase::_userData;

void PresentationLayer::Init(UserData* data) {
    userData = data;
    interfaceView->SetModel(data);
}

// Runs one step of the start and turns an exception into false, after putting its text on the
// loading screen and in the log. Callers join the steps with &&, so the first failure keeps the
// later ones from running.
bool PresentationLayer::Try(const PreloaderPhase& phase, const char* message, const std::function<void()>& step) {
    try {
        step();
        return true;
    } catch (const std::exception& fault) {
        userData->uiModel()->SetPreloaderErrorMessage(&phase, fault.what());
        Logger::LogError(message + std::string(fault.what()));
        return false;
    }
}

bool PresentationLayer::InitLayer() {
    // The order matters: interfaceView->Init creates the pointerArrowController that the next line
    // gives to the location controller, and LocationInput is made only once both earlier steps
    // have succeeded.
    return Try(PreloaderPhases::CONTROLLER_ERROR, "Set location controller dependencies error ",
               [this] {
                   locationController->SetDependencies(userData->userPreferences());
                   auto* locations = userData->locationsHandler.get();
                   locations->locationChangedSignal.Add(this, &PresentationLayer::OnLocationChanged);
                   locationController->drawErrorSignal.Add(this, &PresentationLayer::OnDrawError);
                   locations->hideLocationPointerArrowSignal.Add(locationController.get(),
                                                                 &LocationViewController::HideLocationPointerArrow);
               }) &&
           Try(PreloaderPhases::INTERFACE_ERROR, "Init interface view error ",
               [this] {
                   interfaceView->Init();
                   locationController->SetPointerArrowController(interfaceView->pointerArrowController);
               }) &&
           Try(PreloaderPhases::INTERFACE_ERROR, "Init location controller ",
               [this] { locationInput = New<LocationInput>(locationController.get(), userData.get()); });
}

void PresentationLayer::OnLocationChanged() {
    StartTimes::Mark("location's pictures");
    locationController->OnLocationChanged(userData->locationsHandler->GetActiveLocationModel());
}

// Drawing faults arrive here by signal, outside Try, and so need their own way to the loading
// screen.
void PresentationLayer::OnDrawError(const std::string& message) {
    userData->uiModel()->SetPreloaderErrorMessage(&PreloaderPhases::DRAW_LOCATION_ERROR, message);
}

// The scene: the camera, the location, the interface and the application itself.
void ApplicationBase::BuildScene() {
    StartTimes::Begin();
    LocalSetting::Init();
    LocalSetting::reload = [] { Reload(); };
    auto userData = New<UserData>();
    SceneObject::Make("MainCamera")->Add<Camera>();
    SceneObject::Make("SafeAreaDetection")->Add<SafeAreaDetection>();
    // The references between the parts are set by hand here, before OnFirstFrame and Run make use
    // of them.
    auto* layer = SceneObject::Make("PresentationLayer")->Add<PresentationLayer>();
    layer->locationController = SceneObject::Make("LocationViewController")->Add<LocationViewController>();
    layer->interfaceView = InterfaceView::Create();
    // above everything
    PrefabUtil::GetPrefabInstance<UnhandledExceptionLogger>("Prefabs/View/UnhandledExceptionLogger",
                                                            layer->interfaceView->node);
    auto* application = SceneObject::Make("Application")->Add<ApplicationBase>();
    application->presentationLayer = layer;
    // The local reference holds the hub until this call; from here on the static one does.
    application->Construct(userData);
    Script::ConnectToGame();
}

void ApplicationBase::Construct(Ref<UserData> userData) { _userData = std::move(userData); }

void ApplicationBase::OnFirstFrame() {
    Init();
    Start(&ApplicationBase::Run);  // a reload ends it, wherever it waits
}

void ApplicationBase::Init() {
    RootGameObject::SetCanvas(this);
    Logger::LogInfo("Device id: " + Device::id());
    Ticker::Init();
    Time::targetFrameRate = TargetFrameRate::HIGH;
    _userData->reminders->RequestAuthorization();
}

// Each early co_return leaves the game without an entry location. The handlers in the second try
// block choose what the player is told, by the kind of failure.
Task<> ApplicationBase::Run() {
    // A reference of its own keeps the hub alive across the co_await below, even if OnDestroy
    // clears the static one meanwhile.
    Ref<UserData> hub = _userData;
    UserInterfaceModel* uiModel = hub->uiModel();
    try {
        presentationLayer->Init(hub);
    } catch (const std::exception& fault) {
        // The loading screen is itself made in presentationLayer->Init, so a failure there can't
        // count on it and goes only to the logs.
        Logger::LogError(std::string("Unable to create presentation layer ") + fault.what());
        ExternalLogger::LogError(std::string("Unable to create presentation layer. ") + fault.what());
        co_return;
    }
    uiModel->ShowPreloader();
    StartTimes::Mark("program");
    hub->dataAccess->InitFileCache();
    // The callback holds the hub weakly: the controller doesn't prolong its life, and once the hub
    // is gone the answer is false.
    VibrationController::Instance()->Init(
        [hub = Weak<UserData>(hub)] { return hub && hub->userPreferences()->vibrationEnabled(); });
    try {
        // False is a failure the hub reports without an exception; the ones it throws go to the
        // handlers below.
        if (!co_await hub->InitLayer()) {
            hub->HandleInitializationFail();
            co_return;
        }
        SoundManager::Initialize(hub->userPreferences());
        // First who draws the location: it may be there at once.
        if (!presentationLayer->InitLayer()) co_return;
        hub->SetEntryLocation();
    } catch (const NotEnoughSpaceException&) {
        hub->HandleNotEnoughSpace();
        co_return;
    } catch (const NetworkUnreachableException&) {
        hub->HandleNotConnected();
        co_return;
    } catch (const std::exception& fault) {
        const std::string message = std::string("Unable to init business logic layer. ") + fault.what();
        Logger::LogError(message);
        ExternalLogger::LogError(message);
        uiModel->SetPreloaderErrorMessage(&PreloaderPhases::PRELOADER_MODELS_ERROR, fault.what());
    }
}

// Coming back to a game whose line was lost starts it again.
void ApplicationBase::OnFocus(bool hasFocus) {
    // The state is read when the timeout fires, not when the focus changes. The callback touches
    // only static members, so it doesn't depend on this component still being there, and it
    // returns if the hub has been released. A reload needs all three: the line is down, the server
    // layer had been initialized, and the internet can be reached.
    Ticker::SetTimeout(
        [hasFocus] {
            if (!hasFocus || !_userData) return;
            DataAccessLayer* server = _userData->dataAccess;
            if (!server->connected() && server->initialized() && server->CheckInternetReachability()) Reload();
        },
        50);
}

void ApplicationBase::OnDestroy() {
    // Must come before the static reference is cleared, since it reaches the hub through it.
    BeforeApplicationReload();
    _userData = nullptr;
}

void ApplicationBase::BeforeApplicationReload() {
    if (_userData) _userData->BeforeApplicationReload();
}
void ApplicationBase::Reload() { Engine::Reload(); }
void ApplicationBase::Exit() { Engine::Quit(); }

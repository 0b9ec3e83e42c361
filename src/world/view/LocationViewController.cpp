/*
 * Draws a loaded location into a WorldView, keeps it running frame by frame and takes it down
 * again. OnLocationChanged sets up the camera and the view, draws the background, objects and
 * characters, and only then sets _enable, which OnFrame and OnLateFrame wait for. From then on the
 * model speaks through the signals bound in BindModel, and the handlers add entities, move the
 * camera or shake the view. OnLocationClear unbinds them and destroys the view. worldView and
 * locationModel are static and weak: other code can read them, but they keep nothing alive.
 */
#include "world/view/LocationViewController.h"
#include <fmt/format.h>
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "data/assets/AssetsBase.h"
#include "data/locations/Locations.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Action.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "world/entities/Entourage.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/renderers/Particles.h"

PARTS(LocationViewController, Component)

void LocationViewController::OnCreate() {
    cameraController = New<LocationCameraController>();
    // The location's sounds depend on the zoom, so each new camera size is passed on to them.
    cameraController->onCameraZoom.Add(this, [](float size) { SoundManager::SetLocationSoundParams(size); });
}

// Can be called again with other preferences: the old ones are unsubscribed first, so that they no
// longer change this view. The new ones must not be null. The closing call takes over the present
// quality setting without waiting for a change.
void LocationViewController::SetDependencies(PlayerPreferences* preferences) {
    if (userPreferences)
        userPreferences->changePropertySignal.Remove(this, &LocationViewController::OnChangePreferences);
    userPreferences = preferences;
    cameraController->ReadZoomConfig();
    preferences->changePropertySignal.Add(this, &LocationViewController::OnChangePreferences);
    OnChangePreferences();
}

void LocationViewController::OnChangePreferences() {
    characterRandomBehaviorEnabled = userPreferences->isHighGraphicQuality();
}

void LocationViewController::OnOpenWindow() {
    if (DrawnLocation* model = locationModel) model->OnStageClick();
}

// The rhythm of the drawn location

void LocationViewController::OnFrame() {
    DrawnLocation* model = locationModel;
    if (!_enable || !worldView || !model) return;
    // The exchange stores the new size and returns the old one, so the zoom is worked out once per
    // change of size and not in each frame.
    if (std::exchange(screenSize, Device::screenSize) != Device::screenSize)  // no view beyond the map's edge
        cameraController->RecalculateZoom(CameraController::orthographicSize());
    // Runs from 0 up to and including VIEW_FPS, then starts over. The random walks below are tied
    // to the value 1, so they come once per round.
    frameCounter = frameCounter == WorldViewConfig::VIEW_FPS ? 0 : frameCounter + 1;
    worldView->OnEnterFrameUpdate();
    // Time is handed over in view frames: a frame that lasts 1 / VIEW_FPS counts as 1, one twice
    // as long as 2, so the walking speed does not hang on the real frame rate.
    model->UpdateCharacterPositions(Time::frameTime * WorldViewConfig::VIEW_FPS);
    if (characterRandomBehaviorEnabled && frameCounter == 1) model->MoveCharactersToRandomPosition();
}

void LocationViewController::OnLateFrame() {
    // Sorting is spread out: it runs just in frames whose counter divides by
    // ENTER_FRAME_DENOMINATOR.
    if (_enable && worldView && frameCounter % WorldViewConfig::ENTER_FRAME_DENOMINATOR == 0) worldView->Sort();
}

// Drawing a location

void LocationViewController::OnLocationChanged(DrawnLocation* model) {
    HideLocationPointerArrow();
    locationModel = model;
    cameraController->SetLocationConfig(model->cameraConfig());
    try {
        // A view that is still there is used again and only gets the new layout.
        if (!worldView) worldView = SceneObject::Make("WorldView", node)->Add<WorldView>();
        worldView->Init(model->isometricLayout());
    } catch (const std::exception& error) {
        Logger::LogError(std::string("Init location view error") + error.what());
        return drawErrorSignal.Invoke(". Init location view error");
    }
    // Bound before drawing, unlike the signals in BindModel, so that an entity the model adds
    // while it is being drawn gets its view too.
    model->entityAddSignal.Add(this, &LocationViewController::OnEntityAdd);
    try {
        DrawLocationView(*model);
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("Draw location {} error : {}", model->id(), error.what()));
        // Leaves with _enable still false and BindModel not called, so the frame methods do not
        // touch a half-drawn location. Failures inside a DrawStep do not come here, but a failed
        // background does.
        return drawErrorSignal.Invoke(error.what());
    }
    InitActiveEvent(*model);
    Logger::LogInfo("[location] draw view complete");
    _enable = true;
    worldView->Sort();
    BindModel(model, true);
    ParticleController::Instance()->RemoveDestroyedViews();
    // The sounds get the size the camera has now, without waiting for the next zoom signal.
    SoundManager::SetLocationSoundParams(CameraController::orthographicSize());
    locationReadySignal.Invoke();
    model->OnDrawViewComplete();
    // nobody sees the way to the avatar, behind the loading screen
    Tween::KillAll(CameraController::cameraTransform(), true);
}

// Each step stands for itself: what fails is logged, and the rest is drawn.
template<class F>
static void DrawStep(const char* failure, F step) try {
    step();
} catch (const std::exception& error) {
    Logger::LogError(std::string(failure) + error.what());
}

void LocationViewController::DrawLocationView(DrawnLocation& model) {
    Logger::Time("draw location view");
    try {
        worldView->DrawBackground(model.GetBackgroundTextures());
    } catch (const std::exception& error) {
        const std::string text = std::string("Draw background textures error. ") + error.what();
        Logger::LogError(text);
        // Thrown on, unlike the failures of the steps below: without its background the location
        // counts as not drawn, and OnLocationChanged reports it.
        throw std::runtime_error(text);
    }
    DrawStep("Draw location effects error. ", [&] { worldView->DrawLocationEffect(model.id()); });
    DrawStep("Draw default objects error. ", [&] { DrawEntities(model.GetDefaultObjects()); });
    DrawStep("Draw particles error. ", [&] {
        for (auto& particle : model.GetLocationParticles()) worldView->AddParticle(particle);
    });
    DrawStep("Draw satellite characters error. ", [&] { DrawEntities(model.GetSatelliteCharacters()); });
    DrawStep("Draw objects error. ", [&] { DrawEntities(model.GetLocationObjects()); });
    // Has to stay between the objects and the characters: it prepares the characters that the next
    // step draws.
    DrawStep("Init characters before draw error. ", [&] { model.InitCharactersBeforeDraw(); });
    DrawStep("Draw characters error. ", [&] { DrawEntities(model.GetLocationCharacters()); });
    SendLocationDrawReport(model.id(), Logger::TimeEnd("draw location view"));
}

void LocationViewController::DrawEntities(const DrawnLocation::Entities& entities) {
    for (auto& entity : entities) DrawEntity(entity);
}

// A view that fails is logged here and not thrown on, so one bad entity does not cost the others
// theirs: if the second of three fails, the first and third are still drawn. The failed one also
// engages no nodes.
void LocationViewController::DrawEntity(LocationEntityModel* model) {
    if (!model) return Logger::LogError("[LocationViewController].DrawEntity  Model must be not null");
    try {
        worldView->AddEntityView(model);
    } catch (const std::exception& error) {
        Logger::LogError(
            fmt::format("[location] add entity view error. Entity {}. {}", model->GetDebugInfo(), error.what()));
        return ExternalLogger::LogError(fmt::format("Draw entity {} error. {}", model->libraryId(), error.what()));
    }
    if (!model->requiredEngageNodes()) return;
    // The position is settled first, because EngageNodes works with the position the entity has at
    // that moment.
    locationModel->FixObjectPosition(model);
    locationModel->isometricLayout()->EngageNodes(model, true);
}

void LocationViewController::InitActiveEvent(DrawnLocation& model) {
    const int event = model.activeEventId();
    // Zero or less means that no event is active.
    if (event <= 0) return;
    for (auto& particle : model.GetEventParticles(event)) worldView->AddParticle(particle);
    DrawEntities(model.GetEventSatelliteCharacters(event));
}

// The time goes out twice: in milliseconds for the report itself and in seconds in the payload, so
// 2000 becomes 2.
void LocationViewController::SendLocationDrawReport(int locationId, int64_t milliseconds) const {
    const PerformanceReport::Data payload{
        {PerformanceReportParams::ParamLocationId, std::to_string(locationId)},
        {PerformanceReportParams::ParamSeconds, fmt::format("{}", static_cast<float>(milliseconds) * 0.001f)}};
    ExternalReportService().Send(PerformanceReportFactory().CreateLocationDrawReport(milliseconds, payload));
}

// One list serves for both binding and unbinding, so a signal added here is also released when the
// location is cleared. entityAddSignal is handled apart, since it is needed earlier.
void LocationViewController::BindModel(DrawnLocation* model, bool bind) {
    auto each = [&](auto& signal, auto method) {
        if (bind) signal.Add(this, method);
        else signal.Remove(this, method);
    };
    each(model->clearViewSignal, &LocationViewController::OnLocationClear);
    each(model->setMovableEntitySignal, &LocationViewController::SetMovableEntity);
    each(model->entityEffectSignal, &LocationViewController::OnEntityEffect);
    each(model->moveCameraToEntitySignal, &LocationViewController::MoveCameraToEntity);
    each(model->moveCameraToPointSignal, &LocationViewController::MoveCameraToPoint);
    each(model->showHintSignal, &LocationViewController::OnShowHint);
    each(model->showCameraEffectSignal, &LocationViewController::ShowCameraEffect);
}

void LocationViewController::OnLocationClear(bool clearTextures) {
    // Goes out first, so that listeners end the input while the model is still bound and the view
    // still stands.
    locationClearedSignal.Invoke();
    if (DrawnLocation* model = locationModel) {
        BindModel(model, false);
        model->entityAddSignal.Remove(this, &LocationViewController::OnEntityAdd);
    }
    if (clearTextures) AssetsBase::ClearCachedTextures();
    RemoveLocationView();
}

// Reached both from OnLocationClear and from OnDestroy; the second call finds no view and returns.
// _enable goes off before anything is destroyed.
void LocationViewController::RemoveLocationView() {
    _enable = false;
    WorldView* view = worldView;
    if (!view) return;
    view->Clean();
    view->node->Destroy();
    worldView = nullptr;
    Logger::LogInfo("[location] view clear complete");
}

// What the location asks for

void LocationViewController::OnEntityAdd(LocationEntityModel* entity) {
    // Entourage has its own way into the view and passes by DrawEntity, so it does not engage
    // nodes.
    auto* passing = As<EntourageObjectModel>(entity);
    if (!passing) return DrawEntity(entity);
    try {
        worldView->AddEntourageEntity(passing);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[location] add entity view error. ") + error.what());
    }
}

void LocationViewController::OnEntityEffect(VisualEffectData* effect, Vec2 position, const Rect& bounds) {
    worldView->CreateVisualEffect(effect, position, bounds);
}

void LocationViewController::ShowCameraEffect(const std::string& type, const std::string&) {
    if (type != CameraEffectType::EXPLOSION) return;
    Tween::KillAll(worldView->node, true);  // another one's shake ends where it began
    // The view's node is shaken, not the camera, so a camera move under way is not disturbed.
    Animate::Shake(worldView->node, {8, 8}, 0.6f, 10, 0, false)->SetLoops(2);
}

void LocationViewController::SetMovableEntity(LocationEntityModel* entity, IEntityAction* action) {
    if (!entity) return Logger::LogWarn("[location] Can't create movable entity. Model must be not null");
    if (!action) return Logger::LogWarn("[location] Movable entity action not found");
    // Added directly and not through DrawEntity: the entity has yet to be placed, so it must not
    // engage nodes.
    worldView->AddEntityView(entity);
    moveModeSignal.Invoke(entity, action);
}

void LocationViewController::MoveCameraToPoint(Point point, bool showPointer) {
    // The camera needs the point in screen coordinates, while the arrow takes it unconverted.
    cameraController->MoveCameraToPosition(IsometricUtil::WorldToScreen(point),
                                           showPointer ? PointThere(Vec2(point), nullptr) : nullptr);
}

void LocationViewController::MoveCameraToEntity(LocationEntityModel* entity, Vec2 offset, bool showPointer,
                                                IAction* onCompleteAction) {
    if (!entity) return;
    // The camera takes a single action for its arrival. With a pointer, the caller's action is
    // therefore wrapped and runs after the arrow is shown; without one it is passed as it is.
    cameraController->MoveCameraToTarget(
        entity, offset,
        showPointer ? PointThere({entity->isoX(), entity->isoY()}, onCompleteAction) : Ref(onCompleteAction));
    if (!showPointer) return;
    // An earlier countdown would cut the new cursor short: if this call comes 1 second after the
    // last, the old one would hide the cursor after 1.7 seconds instead of 2.7.
    if (hideIsoTween) hideIsoTween->Kill();
    if (worldView) {
        worldView->ShowHelperIsoCursor(entity);
        hideIsoTween = Tween::DelayedCall(
                           [] {
                               // Tested again, since the location may have been cleared during the
                               // delay.
                               if (worldView) worldView->HideHelperIsoCursor();
                           },
                           2.7f)
                           ->SetTarget(this);
    }
}

// The arrow waits for the camera, so that all its bounces are seen.
Ref<IAction> LocationViewController::PointThere(Vec2 place, IAction* next) {
    // The weak self lets the controller go while the camera is still travelling; next is held
    // strongly and runs even if the controller or its arrow is gone.
    return New<CustomAction>([self = Weak(this), place, next = Ref(next)] {
        if (self && self->pointerArrowController) self->pointerArrowController->ShowPointerArrow(place.x, place.y);
        if (next) next->Execute();
    });
}

void LocationViewController::OnShowHint(LocationEntityModel*) {
    // The countdown has nothing left to do, as the cursor is hidden right away.
    if (hideIsoTween) hideIsoTween->Kill();
    if (worldView) worldView->HideHelperIsoCursor();
    HideLocationPointerArrow();
}

/*
 * Sends objects along paths of points across a location, again and again at random intervals. The
 * handler makes a spawn point for each animation of a config; after a start delay, the point draws
 * an entity, builds its model at the start of the path and hands it out by signal. The model's
 * controller moves it with one tween per leg. At the end the model reports to its spawn point and
 * removes itself. A spawn point whose timer has stopped and whose last object has arrived asks the
 * handler to drop it.
 */
#include "world/entities/Entourage.h"
#include "app/base/IUserData.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/locations/Entourage.h"
#include "data/objects/EntourageObjects.h"
#include "engine/scene/Tween.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/UserObjectData.h"
#include "world/objects/ObjectKinds.h"

// The way

void EntourageObjectAnimationController::RunAnimation(LocationEntouragePath* newPath) {
    // A path that is set marks a walk in progress; ClearAnimation must free it before another can
    // start.
    if (path) return Logger::LogError("Entourage animation already running");
    path = newPath;
    const auto& start = *path->GetStartPoint();
    position = {start.x, start.y};
    // A curved path first waits where it begins.
    pointCounter = path->type == "curved" ? 0 : 1;
    // With three points, a curved path goes through 0, 1 and 2, others through 1 and 2. A path of
    // one point that isn't curved has no leg to walk and ends at once.
    if (pointCounter < path->points.size()) MoveToPoint(pointCounter, position);
    else OnPointReached();
}

// The duration belongs to the point that is approached, so each point tells how long the way to it
// takes. From x 10 to x 30, a way of 0.25 gives 15.
void EntourageObjectAnimationController::MoveToPoint(size_t index, Point from) {
    const auto& target = path->points[index];
    timeLine =
        Tween::Run(static_cast<float>(target.duration), {}, [this, from, to = Point{target.x, target.y}](float way) {
            position = {from.x + way * (to.x - from.x), from.y + way * (to.y - from.y)};
            updatePositionSignal.Invoke(position);
        })->OnComplete([this] { OnPointReached(); });
}

void EntourageObjectAnimationController::OnPointReached() {
    Ref<EntourageObjectAnimationController> self(this);  // its owner may go
    // The counter may already lie past the end: a path of one point starts at 1, and the limit
    // brings it back to 0.
    const auto& reached = path->points[std::min(pointCounter, path->points.size() - 1)];
    if (++pointCounter < path->points.size()) return MoveToPoint(pointCounter, {reached.x, reached.y});
    // Sent only at the last point, so flips and states set on points in between have no effect on
    // the way.
    targetPointReachedSignal.Invoke(reached.flipped == 1, reached.useInverseState);
    // A listener may have cleared the controller; then there is no completion to report.
    if (!path) return;
    // Comes before the signal, so that a listener can start a new path; RunAnimation refuses one
    // while the old is set.
    ClearAnimation();
    completeSignal.Invoke();
}

void EntourageObjectAnimationController::ClearAnimation() {
    path = nullptr;
    if (auto running = std::exchange(timeLine, nullptr)) running->Kill();
}

void EntourageObjectAnimationController::Clear() {
    ClearAnimation();
    completeSignal.RemoveAll();
    targetPointReachedSignal.RemoveAll();
}

// Who takes it

EntourageObjectModel::EntourageObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel,
                                           IUserData* userData)
    : ObjectModel(record, staticModel, userData), animationController(New<EntourageObjectAnimationController>()) {
    animationController->updatePositionSignal.Add(this, &EntourageObjectModel::OnPositionUpdate);
    animationController->targetPointReachedSignal.Add(this, &EntourageObjectModel::OnTargetPointReached);
    animationController->completeSignal.Add(this, &EntourageObjectModel::OnAnimationComplete);
}

// The path must have a start point, as SpawnObject has checked. Its state is taken over now, so
// that the first look is already right.
void EntourageObjectModel::SetPath(LocationEntouragePath* value) {
    path = value;
    useInverseState = path->GetStartPoint()->useInverseState;
}

// Null if the attributes are of another kind; the object then has no state to show.
GraphicStateData* EntourageObjectModel::GetConstructedState() {
    auto* attributes = As<EntourageObjectAttributes>(objectAttributes);
    return !attributes ? nullptr : useInverseState ? attributes->InverseState.get() : attributes->state.get();
}

bool EntourageObjectModel::addAboveObjects() const {
    auto* attributes = As<EntourageObjectAttributes>(objectAttributes);
    return attributes && attributes->AddAboveObjects;
}

void EntourageObjectModel::OnTargetPointReached(bool turned, bool inverse) {
    // FlipHorizontal turns the object relative to how it stands, so it is called only when the
    // wanted side differs.
    if (turned != flipped()) FlipHorizontal();
    useInverseState = inverse;
    // Comes last, so that listeners choosing the look again see the new useInverseState.
    changeStateSignal.Invoke();
}

void EntourageObjectModel::OnAnimationComplete() {
    // The listener in the spawn point drops its Ref, which may be the last one, and Remove still
    // needs the object.
    Ref<EntourageObjectModel> self(this);
    onAnimationCompleteSignal.Invoke(this);
    Remove(true);
}

void EntourageObjectModel::ClearSpecifiedSignals() {
    ObjectModel::ClearSpecifiedSignals();
    onAnimationCompleteSignal.RemoveAll();
}

void EntourageObjectModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    // Ends a running tween, whose callbacks hold a bare pointer to the controller.
    animationController->Clear();
}

// Who sends them

namespace {
// Nobody but the spawn point hears of it.
using LocationEntourageSpawnTimer = TypedTimer<TimerType::TYPE_LOCATION_ENTOURAGE>;

class LocationEntourageSpawnTimerBehavior : public TimerBehaviorOf<LocationEntourageSpawnTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override { target->OnTrigger(); }
};

// Shared by the spawn points of all handlers, so no two get the same index; the first gets 1.
int lastSpawnPoint = 0;
}  // namespace

LocationEntourageSpawnPoint::LocationEntourageSpawnPoint(LocationEntourageHandler* handler, IUserData* userData,
                                                         LocationEntourageAnimationConfig* animationConfig,
                                                         int configIndex)
    : configIndex(configIndex),
      handler(handler),
      userData(userData),
      animationConfig(animationConfig),
      index(++lastSpawnPoint) {}
LocationEntourageSpawnPoint::~LocationEntourageSpawnPoint() = default;

void LocationEntourageSpawnPoint::AfterNew() {
    timerBehavior = New<LocationEntourageSpawnTimerBehavior>(this, userData->timerController());
    // The call is tied to this object so that StopSpawn can cancel it by KillAll; the lambda
    // itself doesn't keep the spawn point alive.
    Tween::DelayedCall([this] { Spawn(); }, static_cast<float>(animationConfig->startTime))->SetTarget(this);
}

bool LocationEntourageSpawnPoint::finished() const {
    // A repeat of -1 never finishes; 0 is finished before the first spawn.
    return animationConfig->repeat != -1 && repeatCount >= animationConfig->repeat;
}

void LocationEntourageSpawnPoint::Spawn() {
    if (finished()) return StopSpawn();
    // Counted before the timer is set: with a repeat of 1, the count is now 1, UpdateTimer returns
    // early and no further round is planned.
    ++repeatCount;
    UpdateTimer();
    for (int id : animationConfig->locationEntourageIds) {
        LocationEntourageData* entourage = nullptr;
        try {
            entourage = Library::Instance().GetLocationEntourage(id);
        } catch (const std::exception&) {
            // An unknown id ends this round, and the ids after it are not tried. The timer has
            // been set already, so the next round doesn't depend on this one.
            return Logger::LogError("LocationEntourageSpawnHandler. Location entourage data not found. Id " +
                                    std::to_string(id));
        }
        // The id of the entourage is the key to the entities drawn so far, so spawn points of this
        // handler that use the same entourage share one sequence.
        const int entityId = handler->GetRandomEntityId(entourage->entityIds, id);
        if (entourage->isObject()) SpawnObject(entityId, entourage->path);
    }
}

void LocationEntourageSpawnPoint::UpdateTimer() {
    if (finished()) return;
    const auto from = static_cast<float>(animationConfig->spawnMinTime),
               to = static_cast<float>(animationConfig->spawnMaxTime);
    // The cast cuts off the fraction, and the lower limit of 1 keeps a draw such as 0.6 from
    // becoming 0.
    timerBehavior->UpdateTime(std::max(1, static_cast<int>(MathUtils::CorrectMathRandom(from, to, false, true))));
}

void LocationEntourageSpawnPoint::SpawnObject(int id, LocationEntouragePath* path) {
    AbstractObjectData* definition = Library::Instance().GetObjectData(id);
    if (!definition)
        return Logger::LogError("LocationEntourageSpawnHandler. Location entourage object data not found. Id" +
                                std::to_string(id));
    auto* start = path ? path->GetStartPoint() : nullptr;
    if (!start) return Logger::LogError("LocationEntourageSpawnPoint. Start point not found");
    // There is no server record for such an object, so one is made up from the start of the path.
    RawUserObjectData record;
    record.x = start->x;
    record.y = start->y;
    record.flipped = start->flipped;
    Ref<ObjectModel> made = ObjectKinds::Create(record, definition, userData);
    Ref<EntourageObjectModel> model = As<EntourageObjectModel>(made);
    if (!model)
        return Logger::LogError("LocationEntourageSpawnPoint. Object " + std::to_string(id) + " is no entourage");
    model->onAnimationCompleteSignal.Add(this, &LocationEntourageSpawnPoint::OnObjectAnimationComplete);
    model->SetPath(path);
    spawnedObjects.push_back(model);
    // Comes last: whoever receives the model finds its path set and the spawn point already
    // listening for its end.
    addEntitySignal.Invoke(model);
}

void LocationEntourageSpawnPoint::OnObjectAnimationComplete(EntourageObjectModel* model) {
    std::erase(spawnedObjects, model);
    // Both conditions are needed: a running timer will bring more objects, and those still on
    // their way need their listener. The handler answers by clearing this spawn point, so nothing
    // may follow the signal.
    if (!timerBehavior->running() && spawnedObjects.empty()) removeSignal.Invoke(this);
}

void LocationEntourageSpawnPoint::StopSpawn() {
    Tween::KillAll(this);
    if (timerBehavior) timerBehavior->Stop();
}

void LocationEntourageSpawnPoint::ClearObjects() {
    // The list is emptied first, so whatever a removal sets off can't change it during the loop.
    for (auto& model : std::exchange(spawnedObjects, {})) model->Remove(true);
}

void LocationEntourageSpawnPoint::Clear() {
    StopSpawn();
    if (auto before = std::exchange(timerBehavior, nullptr)) before->Clear();
    // The signals go before the objects, so the handler hears nothing more from a point that is
    // being cleared.
    addEntitySignal.RemoveAll();
    removeSignal.RemoveAll();
    ClearObjects();
}

void LocationEntourageHandler::Init(const std::vector<Ref<LocationEntourageConfig>>& entourageConfig) {
    for (auto& config : entourageConfig) OnStartConfigAnimation(config);
}

void LocationEntourageHandler::OnStartConfigAnimation(LocationEntourageConfig* config) {
    for (auto& animation : config->animations) {
        auto point = New<LocationEntourageSpawnPoint>(this, userData, animation, config->index);
        point->addEntitySignal.Add(this, &LocationEntourageHandler::AddEntityToLocation);
        point->removeSignal.Add(this, &LocationEntourageHandler::RemoveSpawnPoint);
        configSpawnPoints[config->index].push_back(point);
    }
}

void LocationEntourageHandler::RemoveSpawnPoint(LocationEntourageSpawnPoint* target) {
    // Erasing drops the handler's Ref, yet configIndex and Clear are still needed below.
    Ref<LocationEntourageSpawnPoint> self(target);
    auto& points = configSpawnPoints[target->configIndex];
    std::erase(points, target);
    if (points.empty()) configSpawnPoints.erase(target->configIndex);
    target->Clear();
}

void LocationEntourageHandler::Clear() {
    // The map is taken out first, so a call back into the handler can't change it during the loop.
    for (auto& [index, points] : std::exchange(configSpawnPoints, {}))
        for (auto& point : points) point->Clear();
}

// Draws without repeating until each id has had its turn. From {4, 7, 9}, a 7 leaves 4 and 9;
// after the third draw the list starts afresh, so the last id of one turn may also be the first of
// the next. A single id needs no record.
int LocationEntourageHandler::GetRandomEntityId(const std::vector<int>& entityIds, int pointIndex) {
    if (entityIds.size() == 1) return entityIds[0];
    auto& drawn = entityIdsCache[pointIndex];
    auto left = [&] {
        std::vector<int> ids;
        std::ranges::copy_if(entityIds, std::back_inserter(ids),
                             [&](int id) { return !std::ranges::count(drawn, id); });
        return ids;
    };
    auto ids = left();
    if (ids.empty()) {  // all have been there: from the beginning
        drawn.clear();
        ids = left();
    }
    // Still empty after the reset means that entityIds itself is empty, and there is nothing to
    // draw from.
    if (ids.empty()) return 0;
    drawn.push_back(ids[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(ids.size())))]);
    return drawn.back();
}

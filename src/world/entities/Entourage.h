/*
 * Sends travellers across a location along set paths. The handler keeps spawn points grouped under
 * an int key, a spawn point holds the object models it has sent out, and each model owns a
 * controller that leads it along its path. Control runs down by calls (OnTrigger, Spawn,
 * RunAnimation), while news runs back up by signals: positions, points reached, the end of a run.
 * New entities leave through addEntitySignal, since nothing here places them on the location
 * itself.
 */
#pragma once
#include <map>
#include "app/base/Timers.h"
#include "data/Forward.h"
#include "world/entities/ObjectModel.h"

class LocationEntourageAnimationConfig;
class LocationEntourageConfig;
class LocationEntourageHandler;
class LocationEntouragePath;
class Tween;

// Leads something along a path, from point to point.
class EntourageObjectAnimationController : public Object {
public:
    ~EntourageObjectAnimationController() override { ClearAnimation(); }
    void RunAnimation(LocationEntouragePath* path);
    void Clear();
    void ClearAnimation();

    Signal<> completeSignal;
    Signal<bool, bool> targetPointReachedSignal;  // flipped, and whether its other side is seen
    Signal<Point> updatePositionSignal;
    Point position{0, 0};

private:
    void MoveToPoint(size_t index, Point from);
    void OnPointReached();

    Ref<Tween> timeLine;
    Ref<LocationEntouragePath> path;
    size_t pointCounter = 0;
};

// A boat, a cart or a balloon: it crosses the location and is gone.
class EntourageObjectModel : public ObjectModel {
public:
    EntourageObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData);
    void SetPath(LocationEntouragePath* value);
    // The path is read from the field at this moment, so it has to be set before the call.
    void RunAnimation() { animationController->RunAnimation(path); }
    bool addAboveObjects() const;
    GraphicStateData* GetConstructedState() override;

    Signal<EntourageObjectModel*> onAnimationCompleteSignal;
    Ref<LocationEntouragePath> path;

protected:
    void ClearSpecifiedSignals() override;
    void ClearBehaviors() override;

private:
    // Goes through Move, so the screen position, the bounds and the depth follow each step; a step
    // to the same place is dropped there.
    void OnPositionUpdate(Point point) { Move(point.x, point.y); }
    void OnTargetPointReached(bool flipped, bool inverse);
    void OnAnimationComplete();

    // One controller serves the model for its whole life; the reference can't be exchanged, only
    // the animation in it.
    const Ref<EntourageObjectAnimationController> animationController;
    bool useInverseState = false;
};

// Sends the same travellers off again and again.
class LocationEntourageSpawnPoint : public Object, public ITriggerable {
public:
    LocationEntourageSpawnPoint(LocationEntourageHandler* handler, IUserData* userData,
                                LocationEntourageAnimationConfig* animationConfig, int configIndex);
    ~LocationEntourageSpawnPoint() override;
    // Triggers know the spawn point by its own index, which is a different number from
    // configIndex.
    int instanceId() const override { return index; }
    void OnTrigger() override { Spawn(); }
    void Spawn();
    void StopSpawn();
    void ClearObjects();
    void Clear();

    Signal<LocationEntityModel*> addEntitySignal;
    Signal<LocationEntourageSpawnPoint*> removeSignal;
    const int configIndex;

protected:
    void AfterNew() override;

private:
    bool finished() const;
    void UpdateTimer();
    void SpawnObject(int id, LocationEntouragePath* path);
    void OnObjectAnimationComplete(EntourageObjectModel* model);

    // Held as plain pointers, without a share in ownership: the handler and the user data must
    // outlive the spawn point.
    LocationEntourageHandler* const handler;
    IUserData* const userData;
    const Ref<LocationEntourageAnimationConfig> animationConfig;
    Ref<TimerBehavior> timerBehavior;
    // Keeps the travellers alive for as long as they are listed here.
    std::vector<Ref<EntourageObjectModel>> spawnedObjects;
    int repeatCount = 0;
    const int index;
};

// What passes by on a location from time to time.
class LocationEntourageHandler : public Object {
public:
    explicit LocationEntourageHandler(IUserData* userData) : userData(userData) {}
    // Clear may already have run when the location was left, so it must cope with having nothing
    // left to clear.
    ~LocationEntourageHandler() override { Clear(); }
    void Init(const std::vector<Ref<LocationEntourageConfig>>& entourageConfig);
    void Clear();                                                              // the location is left
    int GetRandomEntityId(const std::vector<int>& entityIds, int pointIndex);  // each one once before any comes again

    Signal<LocationEntityModel*> addEntitySignal;

private:
    void OnStartConfigAnimation(LocationEntourageConfig* config);
    void AddEntityToLocation(LocationEntityModel* model) { addEntitySignal.Invoke(model); }
    void RemoveSpawnPoint(LocationEntourageSpawnPoint* target);

    IUserData* const userData;
    std::map<int, std::vector<Ref<LocationEntourageSpawnPoint>>> configSpawnPoints;
    std::map<int, std::vector<int>> entityIdsCache;
};

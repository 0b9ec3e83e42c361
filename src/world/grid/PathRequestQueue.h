#pragma once
#include <climits>
#include <vector>
#include "engine/core/Object.h"
#include "foundation/Point.h"
#include "world/Forward.h"

// The more urgent, the smaller.
enum class PathRequestPriority { Avatar = 0, AvatarPet = 2, Default = 3, Visitor = 4, Pet = 4, RandomMove = INT_MAX };

// An entity that asks for ways.
class IPathWalker {
public:
    virtual void OnPathFound(const std::vector<Point>& path) = 0;
    virtual void OnPathNotFound() = 0;
    virtual void OnLockedPointRequest() = 0;
};

// One that leaps over long distances: the avatar.
class ITeleporting {
public:
    virtual void TeleportAndMove(Point teleport, Point moveTo) = 0;
    virtual void TeleportImmediately(Point to, bool isWaterUnderCharacter) = 0;
};

struct PathRequest {
    PathRequestPriority priority = PathRequestPriority::Default;
    Ref<LocationEntityModel> character;  // an IPathWalker
    Point position;
    bool ignorePassableTile = false;  // it may be inside what stands there
    int ignoreLockedAreaId = 0;       // the locked area that may be entered; -1: all
};

class ICharacterTeleportController {
public:
    virtual bool TryToTeleport(LocationEntityModel* character, Point to) = 0;
};

class CharacterTeleportController : public Object, public ICharacterTeleportController {
public:
    explicit CharacterTeleportController(LocationIsometricLayout* isometricLayout);
    ~CharacterTeleportController() override;
    bool TryToTeleport(LocationEntityModel* character, Point to) override;

    static constexpr int TeleportDistance = 20;
    static constexpr float TeleportGap = 5;

private:
    Ref<LocationIsometricLayout> isometricLayout;
};

// Finds the ways of all characters, the urgent ones first. A found way may make its character ask for another one:
// workerCount says how many such searches may lie within each other.
class PathRequestQueueController : public Object {
public:
    PathRequestQueueController(LocationIsometricLayout* isometricLayout,
                               Ref<ICharacterTeleportController> teleportController, int workerCount);
    ~PathRequestQueueController() override;
    void RequestPath(LocationEntityModel* character, Point position, bool ignorePassableTile, int ignoreLockedAreaId,
                     PathRequestPriority priority);
    static bool IsNodeInGridBoundsAndAvailable(LocationIsometricLayout* layout, Point point);

private:
    void AddToQueue(PathRequest request);
    void Continue();
    void PushToWorks(const PathRequest& next);
    void HandlePathRequest(const PathRequest& request);

    Ref<LocationIsometricLayout> isometricLayout;
    Ref<ICharacterTeleportController> teleportController;
    const int workerCount;
    int currentWorks = 0;
    std::vector<PathRequest> queue;  // at most one of each character
};

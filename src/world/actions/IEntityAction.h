#pragma once
#include <string>
#include "engine/core/Object.h"
#include "foundation/Action.h"

class AvatarGoal;

// What cursor modes and the map's input know of an operation on an entity.
class IEntityAction : public IAction {
public:
    virtual bool hasWorkerGoal() const = 0;    // the avatar walks there and carries it out
    virtual Ref<AvatarGoal> workerGoal() = 0;  // a new one; it keeps the action until the avatar is there
    virtual std::string cursorIconTextureName() const = 0;
    virtual bool isMovableViewRequired() const = 0;
    virtual void OnStartMove() = 0;  // the entity follows the pointer from now on
    virtual void OnStopMove() = 0;   // it is put down
    virtual void OnCancelMove() = 0;
    virtual std::string mouseDragGroup() const = 0;  // a drag goes on with the same group's actions of other entities
    virtual bool mouseHoldEnabled() const = 0;
    virtual bool isMainModeRequired() const = 0;  // the cursor's main mode follows
    virtual bool canFlip() const = 0;
    virtual void Flip() = 0;
};

#pragma once
#include "net/Command.h"

// About the wish of an object.
class ObjectWishCommand : public BaseCommand {
protected:
    ObjectWishCommand(const char* name, int instanceId);
};

class ObjectWishTrigger : public ObjectWishCommand {
public:
    explicit ObjectWishTrigger(int instanceId);
};
class ObjectWishGenerate : public ObjectWishCommand {
public:
    explicit ObjectWishGenerate(int instanceId);
};
class ObjectWishCancel : public ObjectWishCommand {
public:
    explicit ObjectWishCancel(int instanceId);
};
class ObjectWishSkipCooldown : public ObjectWishCommand {
public:
    explicit ObjectWishSkipCooldown(int instanceId);
};

// Its rewards are shown in a window, and credited when that closes.
class ObjectWishComplete : public ObjectWishCommand {
public:
    explicit ObjectWishComplete(int instanceId);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
};

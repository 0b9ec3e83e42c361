#pragma once
#include "engine/core/Signal.h"
#include "net/Command.h"

class BaseObjectModel;
class ObjectModel;

// What the server is told of one placed object.

class ObjectBuildCommand : public DropLootCommand {
public:
    ObjectBuildCommand(ObjectModel* target, int wareId);

protected:
    void OnUpdateObjects(const UserObjects& objects) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;  // it goes from the map again

    const Ref<ObjectModel> target;
};

// A flip is a move, too.
class ObjectMoveCommand : public BaseCommand {
public:
    ObjectMoveCommand(int userObjectId, int isoX, int isoY, bool flipped);
};
using ObjectFlipCommand = ObjectMoveCommand;

class ObjectRemoveCommand : public DropLootCommand {
public:
    explicit ObjectRemoveCommand(ObjectModel* target);
};

class ObjectStoreCommand : public DropLootCommand {
public:
    explicit ObjectStoreCommand(ObjectModel* target);

protected:
    bool CollectWindowRequired() const override { return false; }
};

// Puts a stored object back on the map.
class ObjectRestoreCommand : public BaseCommand {
public:
    ObjectRestoreCommand(int resourceId, ObjectModel* target);

    Signal<> responseSignal;  // its objects are there, or it was refused

protected:
    void OnUpdateObjects(const UserObjects& objects) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const Ref<ObjectModel> target;
};

class ObjectUpgradeCommand : public DropLootCommand {
public:
    ObjectUpgradeCommand(ObjectModel* target, const std::vector<int>& workerIds);

protected:
    void OnHandleComplete() override;

private:
    const Ref<ObjectModel> target;
};

class ObjectUpgradeSkipCommand : public BaseCommand {
public:
    explicit ObjectUpgradeSkipCommand(ObjectModel* target);
};

// Ends a construction that waits for the player.
class ObjectCompleteCommand : public BaseCommand {
public:
    explicit ObjectCompleteCommand(ObjectModel* target);

protected:
    void OnHandleComplete() override;

private:
    const Ref<ObjectModel> target;
};

// The plain use of an object: its rewards fly off from where it stands.
class ObjectUseCommand : public DropLootCommand {
public:
    ObjectUseCommand(ObjectModel* userObject, int useCount);

protected:
    bool repeatable() const override { return true; }
    void UpdateResources(AppliedCostData* appliedCosts) override;
    std::string GetDropLootPosition() const override { return "target-position"; }
    std::optional<Vec2> GetDropLootPoint() const override;
    void ProcessErrorResponse() override;

    const Ref<ObjectModel> userObject;
};

class TaxesCollectCommand : public ObjectUseCommand {
public:
    explicit TaxesCollectCommand(ObjectModel* userObject) : ObjectUseCommand(userObject, 1) {}

protected:
    std::string GetDropLootPosition() const override { return "world-center"; }
};

#pragma once
#include "features/production/ProductionCommands.h"
#include "net/commands/WindowCollectLootCommand.h"

// Sends workers out to explore, or to mend what they explore.
class ExploringStartCommand : public ProductionCommand {
public:
    ExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds);

protected:
    ExploringStartCommand(const char* name, ObjectModel* object, const std::vector<int>& workersIds);
};
struct IteratedExploringStartCommand : ExploringStartCommand {
    IteratedExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds);
};
struct IteratedExploringRepairCommand : ExploringStartCommand {
    IteratedExploringRepairCommand(ObjectModel* object, const std::vector<int>& workersIds);
};

// What only names the object: the end of an exploration, or other prices for the next one.
class ExploringCommand : public BaseCommand {
public:
    ExploringCommand(const char* name, int userObjectId) : BaseCommand(name, {{"user_object_id", userObjectId}}) {}
};
struct ExploringSkipCommand : ExploringCommand {
    explicit ExploringSkipCommand(int userObjectId);
};
struct IteratedExploringSkipCommand : ExploringCommand {
    explicit IteratedExploringSkipCommand(int userObjectId);
};
struct IteratedExploringChangeCostCommand : ExploringCommand {
    explicit IteratedExploringChangeCostCommand(int userObjectId);
};
struct IteratedExploringChangeRepairCostCommand : ExploringCommand {
    explicit IteratedExploringChangeRepairCostCommand(int userObjectId);
};
struct TargetExploringSkipCommand : ExploringCommand {
    explicit TargetExploringSkipCommand(int userObjectId);
};

class TargetExploringStartCommand : public ExploringStartCommand {
public:
    TargetExploringStartCommand(ObjectModel* object, const std::vector<int>& workersIds, int targetResourceId);
};

// The server doesn't know yet what the player has chosen to look for: its reply must not take that away.
class TargetExploringChangeCostCommand : public ExploringCommand {
public:
    explicit TargetExploringChangeCostCommand(int userObjectId);

protected:
    void OnUpdateObjects(const UserObjects& objects) override;

private:
    const int userObjectId;
};

// The finds come in a box that the player taps open.
class ExploringUseCommand : public WindowCollectLootCommand {
public:
    ExploringUseCommand(ObjectModel* object, int targetResourceId);  // what was looked for lies on top; 0: nothing was
    ~ExploringUseCommand() override;

protected:
    void ShowRewardWindow(const std::vector<Cost>& gains) override;
    void ProcessErrorResponse() override;

private:
    const Ref<ObjectModel> object;
    const int targetResourceId;
};

/*
 * Declares two families of commands that differ in their payload: one sends a list of workers
 * along with an object, the other just the object's id. The concrete commands add nothing but a
 * fixed name, chosen in their constructors, and inherit GetParams from their family's base.
 */
#pragma once
#include "features/production/ProductionCommands.h"

// Sends workers out to explore, or to mend what they explore.
class ExploringStartCommand : public ProductionCommand {
public:
    ExploringStartCommand(ObjectModel* object, std::vector<int> workersIds);

protected:
    // Open to derived commands only, which send the same payload under another name.
    ExploringStartCommand(const char* name, ObjectModel* object, std::vector<int> workersIds);
    void GetParams() override;
    // The command's own list, so a later change of the selection does not reach it.
    const std::vector<int> workersIds;
};
struct IteratedExploringStartCommand : ExploringStartCommand { IteratedExploringStartCommand(ObjectModel* object, std::vector<int> workersIds); };
struct IteratedExploringRepairCommand : ExploringStartCommand { IteratedExploringRepairCommand(ObjectModel* object, std::vector<int> workersIds); };

// What only names the object: the end of an exploration, or other prices for the next one.
class ExploringCommand : public BaseCommand {
public:
    ExploringCommand(const char* name, int userObjectId) : BaseCommand(name), userObjectId(userObjectId) {}

protected:
    void GetParams() override { payload["user_object_id"] = userObjectId; }
    const int userObjectId;
};
struct ExploringSkipCommand : ExploringCommand { explicit ExploringSkipCommand(int userObjectId); };
struct IteratedExploringSkipCommand : ExploringCommand { explicit IteratedExploringSkipCommand(int userObjectId); };
struct IteratedExploringChangeCostCommand : ExploringCommand { explicit IteratedExploringChangeCostCommand(int userObjectId); };
struct IteratedExploringChangeRepairCostCommand : ExploringCommand { explicit IteratedExploringChangeRepairCostCommand(int userObjectId); };

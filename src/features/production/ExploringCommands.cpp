/*
 * Gives each exploring command the name it is sent under and writes the workers into the payload.
 * Starts and repairs carry worker ids on top of what ProductionCommand adds, while skips and cost
 * changes hand just an id to ExploringCommand.
 */
#include "features/production/ExploringCommands.h"
#include "net/CommandTypes.h"

using namespace CommonCommandTypes;

// The other constructors that take workers end up here, so one payload serves three command names.
ExploringStartCommand::ExploringStartCommand(const char* name, ObjectModel* object, std::vector<int> workersIds) : ProductionCommand(name, object), workersIds(std::move(workersIds)) {}
ExploringStartCommand::ExploringStartCommand(ObjectModel* object, std::vector<int> workersIds) : ExploringStartCommand(EXPLORING_PLAN_START, object, std::move(workersIds)) {}
// Adds the ids to the payload and leaves the rest to the base, whose fields would be missing
// without the call.
void ExploringStartCommand::GetParams() {
    payload["bot_ids"] = workersIds;
    ProductionCommand::GetParams();
}

IteratedExploringStartCommand::IteratedExploringStartCommand(ObjectModel* object, std::vector<int> workersIds) : ExploringStartCommand(ITERATED_EXPLORING_PLAN_START, object, std::move(workersIds)) {}
IteratedExploringRepairCommand::IteratedExploringRepairCommand(ObjectModel* object, std::vector<int> workersIds) : ExploringStartCommand(ITERATED_EXPLORING_REPAIR, object, std::move(workersIds)) {}
ExploringSkipCommand::ExploringSkipCommand(int id) : ExploringCommand(EXPLORING_PLAN_SKIP, id) {}
IteratedExploringSkipCommand::IteratedExploringSkipCommand(int id) : ExploringCommand(ITERATED_EXPLORING_PLAN_SKIP, id) {}
IteratedExploringChangeCostCommand::IteratedExploringChangeCostCommand(int id) : ExploringCommand(ITERATED_EXPLORING_GENERATE_COSTS, id) {}
IteratedExploringChangeRepairCostCommand::IteratedExploringChangeRepairCostCommand(int id) : ExploringCommand(ITERATED_EXPLORING_GENERATE_REPAIR_COSTS, id) {}

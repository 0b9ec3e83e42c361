/*
 * Builds the requests behind the developer tools, plus the one that resets progress. The classes
 * hold no logic beyond filling in a command type and a payload; what happens with a reply is up to
 * the base class chosen for each.
 */
#pragma once
#include "net/Command.h"
#include "net/CommandTypes.h"

class DeveloperGetNextLevelCommand : public BaseCommand {
public:
    // Shares its command type with DeveloperGetResourcesCommand, so only the counts tell them
    // apart: one level and no resources here, no level and 10000 resources there.
    DeveloperGetNextLevelCommand()
        : BaseCommand(CommonCommandTypes::DEVELOPER_GET_RESOURCES, {{"level_count", 1}, {"resource_count", 0}}) {}
};

class DeveloperGetResourcesCommand : public DropLootCommand {
public:
    DeveloperGetResourcesCommand()
        : DropLootCommand(CommonCommandTypes::DEVELOPER_GET_RESOURCES,
                          {{"level_count", 0}, {"resource_count", 10000}}) {}
};

class DeveloperPetLevelUp : public DropLootCommand {
public:
    DeveloperPetLevelUp() : DropLootCommand(CommonCommandTypes::DEVELOPER_PET_LEVEL_UP, {{"level_count", 1}}) {}
};

class DeveloperResetResourcesCommand : public BaseCommand {
public:
    DeveloperResetResourcesCommand() : BaseCommand(CommonCommandTypes::DEVELOPER_RESET_RESOURCES) {}
};

class DeveloperStockCleaner : public DropLootCommand {
public:
    DeveloperStockCleaner() : DropLootCommand(CommonCommandTypes::DEVELOPER_STOCK_CLEANER) {}
};

class DeveloperVipLevelUpCommand : public DropLootCommand {
public:
    DeveloperVipLevelUpCommand() : DropLootCommand(CommonCommandTypes::DEVELOPER_VIP_LEVEL_UP) {}
};

class DeveloperVipLevelDownCommand : public DropLootCommand {
public:
    DeveloperVipLevelDownCommand() : DropLootCommand(CommonCommandTypes::DEVELOPER_VIP_LEVEL_DOWN) {}
};

// Its reply changes no model: the new player is there at the next start.
class ResetProgressCommand : public AbstractCommand {
public:
    explicit ResetProgressCommand(const std::string& data = "") : AbstractCommand(CommonCommandTypes::RESET_PROGRESS) {
        // Without data the key is left out altogether rather than sent empty.
        if (!data.empty()) payload["receipt"] = data;
    }
};

#pragma once
#include "net/Command.h"

// Tells the server that a countdown is over. Its reply brings what follows from that.
class TriggerCommand : public BaseCommand {
public:
    TriggerCommand(std::string name, int id, std::string timerType)
        : BaseCommand(std::move(name), {{"id", id}, {"type", std::move(timerType)}}) {}
};

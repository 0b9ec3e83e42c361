#pragma once
#include "net/Command.h"

// Tells the server that a countdown is over. Its reply brings what follows from that.
class TriggerCommand : public BaseCommand {
public:
    TriggerCommand(std::string name, int id, std::string type)
        : BaseCommand(std::move(name)), id(id), type(std::move(type)) {}

    const int id;
    const std::string type;  // a TimerType

protected:
    void GetParams() override {
        payload["id"] = id;
        payload["type"] = type;
    }
};

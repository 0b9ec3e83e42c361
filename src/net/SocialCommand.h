#pragma once
#include "net/Command.h"

// A command or push about other players: once its reply is applied, it changes whom it is about.
class SocialCommand : public BaseCommand {
public:
    using BaseCommand::BaseCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        BaseCommand::ProcessUpdate(response);
        UpdateTarget(response);
    }
    virtual void UpdateTarget(ServerResponse&) {}
};

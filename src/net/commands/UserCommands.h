#pragma once
#include "net/Command.h"

// Keeps the session alive, and the player's time with it.
class SaveProgressCommand : public AbstractCommand {
public:
    SaveProgressCommand();
    void HandleResponse(const std::string& data) override;
    void HandleError(const SocketCommandError& error) override;
};

class UserSetSettingsCommand : public BaseCommand {
public:
    explicit UserSetSettingsCommand(const RawSettingsData& settingsObject);
};

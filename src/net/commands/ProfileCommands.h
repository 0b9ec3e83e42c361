#pragma once
#include <functional>
#include "engine/core/Task.h"
#include "net/Command.h"

// Opens the player's session. Its reply is the player's whole state; nothing applies it by itself:
//   auto command = New<AuthCommand>(token); userData->SendCommand(command); auto state = co_await command->result();
class AuthCommand : public AbstractCommand {
public:
    explicit AuthCommand(std::string authToken);                               // the session's, from the login
    Task<std::shared_ptr<AuthResponse>> result() const { return tsc.task(); }  // fails with the server's message
    void HandleResponse(const std::string& data) override;
    void HandleError(const SocketCommandError& error) override;

protected:
    int GetSlowResponseTimeThreshold() const override { return 60; }

private:
    Completion<std::shared_ptr<AuthResponse>> tsc;
};

class SetAvatarIconCommand : public BaseCommand {
public:
    SetAvatarIconCommand(int avatarIconId, std::function<void()> resolve,
                         std::function<void(const std::exception&)> reject);
    void HandleError(const SocketCommandError& error) override;

protected:
    void ProcessUpdate(ServerResponse& response) override;

private:
    std::function<void()> resolve;
    std::function<void(const std::exception&)> reject;
};

class UnlockAvatarIconCommand : public BaseCommand {
public:
    UnlockAvatarIconCommand(int iconId, int resourceId);  // 0: nothing that the player has is spent
};

class LinkClickCommand : public BaseCommand {
public:
    explicit LinkClickCommand(const std::string& linkType);  // "community", "news" or "faq"
};

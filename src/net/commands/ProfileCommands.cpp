/*
 * Commands for the session and the player's profile, each building its payload in the constructor.
 * AuthCommand reads its own reply and hands it on through a task; the others leave replies to
 * BaseCommand, and SetAvatarIconCommand adds callbacks.
 */
#include "net/commands/ProfileCommands.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "net/CommandTypes.h"
#include "net/ExternalLogger.h"
#include "net/ServerResponse.h"

AuthCommand::AuthCommand(std::string authToken)
    : AbstractCommand(CommonCommandTypes::AUTH, {{"token", std::move(authToken)}}) {}

void AuthCommand::HandleResponse(const std::string& data) {
    // Time and TimeEnd find each other by this label, so both must use the same one.
    static const std::string label = "auth command deserialization";
    Logger::Time(label);
    auto response = std::make_shared<AuthResponse>();
    try {
        ReadJson(data, KindOf<AuthResponse>::kind, response.get());
    } catch (const DataError&) {
        // Whoever awaits result() gets the failure through the task; the rethrow lets the caller
        // of HandleResponse see it too.
        tsc.Fail(std::current_exception());
        throw;
    }
    ExternalReportService().Send(PerformanceReportFactory().CreateAuthDeserializationReport(Logger::TimeEnd(label)));
    tsc.Set(response);
}

void AuthCommand::HandleError(const SocketCommandError& error) {
    tsc.Fail(std::make_exception_ptr(std::runtime_error(error.message)));
}

SetAvatarIconCommand::SetAvatarIconCommand(int avatarIconId, std::function<void()> resolve,
                                           std::function<void(const std::exception&)> reject)
    : BaseCommand(CommonCommandTypes::SET_AVATAR_ICON, {{"icon_id", avatarIconId}}),
      resolve(std::move(resolve)),
      reject(std::move(reject)) {}

void SetAvatarIconCommand::ProcessUpdate(ServerResponse& response) {
    // The base class handles the reply first, so resolve runs after that work and not before it.
    BaseCommand::ProcessUpdate(response);
    resolve();
}

void SetAvatarIconCommand::HandleError(const SocketCommandError& error) {
    BaseCommand::HandleError(error);
    reject(std::runtime_error(error.message));
}

UnlockAvatarIconCommand::UnlockAvatarIconCommand(int iconId, int resourceId)
    : BaseCommand(CommonCommandTypes::UNLOCK_AVATAR_ICON, {{"icon_id", iconId}}) {
    // With 0 the payload is icon_id alone; with 7 it also carries resource_id 7.
    if (resourceId > 0) payload["resource_id"] = resourceId;
    once = true;
}

LinkClickCommand::LinkClickCommand(const std::string& linkType)
    : BaseCommand(CommonCommandTypes::LINK_CLICK, {{"type", linkType}}) {}

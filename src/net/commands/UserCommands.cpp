/*
 * Saves progress and sends settings; the reply to a save is only logged, its text unread.
 */
#include "net/commands/UserCommands.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "net/CommandTypes.h"
#include "net/UserRecords.h"

SaveProgressCommand::SaveProgressCommand() : AbstractCommand(CommonCommandTypes::SAVE_PROGRESS) {}
void SaveProgressCommand::HandleResponse(const std::string&) { Logger::LogInfo("[user] progress saved"); }
void SaveProgressCommand::HandleError(const SocketCommandError& error) {
    Logger::LogError("[user] progress save error. " + error.message);
}

UserSetSettingsCommand::UserSetSettingsCommand(const RawSettingsData& settingsObject)
    : BaseCommand(CommonCommandTypes::USER_SET_SETTINGS) {
    // A reference, so what is written below lands in the payload itself.
    Value& settings = payload["settings"];
    // Goes by the record's table, so a new single-value field listed there is sent without a
    // change here.
    for (auto& field : TableOf<RawSettingsData>().fields())
        settings[field.name] = GetMember(settingsObject, field.name);
    settings["seenSeasons"] = settingsObject.seenSeasons;  // lists have no value by name
    settings["tutorialViewed"] = settingsObject.tutorialViewed;
}

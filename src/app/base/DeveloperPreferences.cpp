/*
 * Gives a developer's account its console commands and its extra settings. Constructing
 * DeveloperPreferences shows the console and registers the commands in a static table, where
 * DebugConsole::Run finds them by the first word of a line. InitSettings copies stored values into
 * the fields, and GetSettingsData writes them back into the record to be saved.
 */
#include "app/base/DeveloperPreferences.h"
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"

Dictionary<std::string, DebugConsole::Command> DebugConsole::commands;
bool DebugConsole::visible = false;

bool DebugConsole::Run(const std::string& line) {
    // For "change-server stage" the blank is at 13, so the name is the first 13 characters and the
    // argument starts at 14. For "set-dev" there is no blank: min turns npos into the size 7, the
    // whole line is the name and the argument is empty. The second min keeps substr from starting
    // past the end, which would throw.
    const size_t blank = std::min(line.find(' '), line.size());
    auto* command = commands.Find(line.substr(0, blank));
    if (!command) return false;
    command->run(line.substr(std::min(blank + 1, line.size())));
    return true;
}

DeveloperPreferences::DeveloperPreferences() {
    DebugConsole::visible = true;
    // The command table is static and outlives this object, so the commands hold it weakly and do
    // nothing once it is gone.
    const Weak<DeveloperPreferences> self(this);
    auto change = [self](const std::string& name) {
        if (self) self->ChangeEnvironmentFromConsole(name);
    };
    DebugConsole::commands["set-dev"] = {"Change environment to dev",
                                         [change](const std::string&) { change(EnvironmentData::Dev); }};
    DebugConsole::commands["set-stage"] = {"Change environment to stage",
                                           [change](const std::string&) { change(EnvironmentData::Stage); }};
    DebugConsole::commands["set-live"] = {"Change environment to live",
                                          [change](const std::string&) { change(EnvironmentData::Live); }};
    DebugConsole::commands["change-server"] = {"Change environment", change};
    DebugConsole::commands["collect-analytics"] = {"Collect developer analytics", [self](const std::string&) {
                                                       if (self) self->EnableAnalyticsEventsForDeveloper();
                                                   }};
}

void DeveloperPreferences::InitSettings(const RawSettingsData& data) {
    PlayerPreferences::InitSettings(data);
    _debugPanelVisible = data.debugPanelVisible == 1;
    _developerTipsVisible = data.developerTipsVisible == 1;
    _showAliases = data.showAliases == 1;
    _seasonDeveloperMode = data.seasonDeveloperMode == 1;
    Translator::showAliases = _showAliases;
    // SetSpeedMode rather than ChangeSpeedMode, because loading must not ask for a save. The one
    // change signal comes below, when all the fields are in place.
    SetSpeedMode(data.speedMode.value_or(0));
    changePropertySignal.Invoke();
}

const RawSettingsData& DeveloperPreferences::GetSettingsData() {
    // The base goes first, and the developer's own fields are then written into the same
    // _settings.
    PlayerPreferences::GetSettingsData();
    _settings->debugPanelVisible = _debugPanelVisible;
    _settings->developerTipsVisible = _developerTipsVisible;
    _settings->showAliases = _showAliases;
    _settings->seasonDeveloperMode = _seasonDeveloperMode;
    _settings->speedMode = _speedMode->index();
    Logger::LogInfo(std::string("[settings] before save showAliases ") + (_showAliases ? "True" : "False"));
    return *_settings;
}

void DeveloperPreferences::ChangeSpeedMode(int index) {
    SetSpeedMode(index);
    changePropertySignal.Invoke();
    saveSettingsSignal.Invoke();
}

void DeveloperPreferences::SetSpeedMode(int index) { _speedMode = GetSpeedMode(index); }

DebugSpeedMode* DeveloperPreferences::GetSpeedMode(int index) const {
    for (auto& mode : speedModes)
        if (mode->index() == index) return mode;
    // An index that no mode has, such as one from an old record, ends at the normal speed.
    return speedModes[0];
}

void DeveloperPreferences::EnableAnalyticsEventsForDeveloper() {
    // Neither InitSettings nor GetSettingsData touches this flag, so it starts as false with each
    // new object and has to be turned on again by the command.
    _analyticsEnabled = true;
    Logger::LogInfo("[developer] now you can send analytics events");
}

void DeveloperPreferences::ChangeEnvironmentFromConsole(const std::string& name) {
    LocalSetting::ChangeEnvironment(name);
}

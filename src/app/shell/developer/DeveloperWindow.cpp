/*
 * Shows the developer menu as a window of buttons and text inputs. Init gives the buttons their
 * labels and click handlers, and AfterModelSet then connects the window to the preferences and
 * draws the switches. Most clicks go to an operation of the menu model, while season, vibration,
 * log and console actions call their own services directly. A switch isn't redrawn by its click
 * handler: the handler changes the preferences, their change signal fires, and DrawSwitches writes
 * the labels anew from the current values.
 */
#include "app/base/DeveloperPreferences.h"
#include "app/base/IUserData.h"
#include "app/base/LocalSetting.h"
#include "app/shell/AppUpdateHandler.h"
#include "app/shell/developer/DeveloperContextMenuModel.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Ticker.h"
#include "net/ExternalLogger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TextInput.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Only developers see it: none of its texts is translated.
class DeveloperWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // The handlers bound from here on look up the menu model when clicked, not now, so Init
        // needs no model yet.
        BindCheats();
        BindSwitches();
        BindTools();
        // The pairs come from a temporary list, so the handler captures its own copy of the name.
        // A reference would dangle by the time of the click.
        for (auto [button, name] : environmentButtons())
            Bind(button, name, [this, name = name] { menuModel()->OnChangeEnvironment(name); });
        deviceId->SetText("Device ID: " + DeviceIdentifier::GetUniqueDeviceId());
    }

    Ref<SceneObject> content;
    Ref<ButtonSimpleWithLabel> speedModeButton, debugPanelButton, developerTipsButton, showAliasesButton,
        buttonCollectAnalytics;
    Ref<ButtonSimpleWithLabel> developerResourcesButton, resetResourcesButton, nextLevelButton, nextPetLevelButton,
        _vipLevelUp, _vipLevelDown;
    Ref<ButtonSimpleWithLabel> clearStockButton, stopEventButton, saveProgressButton, resetProgressButton;
    Ref<ButtonSimpleWithLabel> stopSeasonButton, seasonModeButton;
    Ref<ButtonSimpleWithLabel> showInitLogButton, testSpamErrorLogButton, clearPreferencesButton;
    Ref<ButtonSimpleWithLabel> vibrateButton, vibratePopButton, vibratePeekButton, vibrateNopeButton;
    Ref<ButtonSimpleWithLabel> devButton, stageButton, liveButton, buttonStartDialog, buttonChangeUser;
    Ref<TextInput> inputDialogId, inputUserId, inputCommand;
    Ref<ButtonSimpleWithLabel> buttonRunCommand;
    // Shows the device id at first, and later the list of commands once RunCommand has failed to
    // find one.
    Ref<TextField> deviceId;

protected:
    void AfterModelSet() override {
        // From here on a changed preference redraws the switches, whichever code changed it.
        Hear(menuModel()->preferences->changePropertySignal, &DeveloperWindow::DrawSwitches);
        // The button of the active environment is switched off: with Stage active, the dev and
        // live buttons can be clicked and the stage button can't. DrawSwitches leaves these
        // buttons alone, so this is worked out only when a model is set.
        for (auto [button, name] : environmentButtons())
            button->SetInteractable(name != LocalSetting::GetActiveEnvironmentName());
        DrawSwitches();
    }

private:
    using Menu = DeveloperContextMenuModel;
    // The cast is unchecked, so this window may only be given a DeveloperWindowModel, and may only
    // call this once a model is set.
    Menu* menuModel() const { return static_cast<DeveloperWindowModel*>(model.get())->menuModel; }

    // The one table of buttons and environments. Init binds clicks from it and AfterModelSet
    // enables buttons from it, so a new environment button needs its entry just here, besides its
    // field and its place in PARTS.
    std::vector<std::pair<ButtonSimpleWithLabel*, std::string>> environmentButtons() const {
        return {{devButton, EnvironmentData::Dev},
                {stageButton, EnvironmentData::Stage},
                {liveButton, EnvironmentData::Live}};
    }

    // The handler is added with the window as its owner and runs on each click; both overloads end
    // up here.
    void Bind(ButtonSimpleWithLabel* button, const std::string& label, std::function<void()> action) {
        button->SetLabelText(label);
        button->OnButtonClickSignal.Add(this, std::move(action));
    }
    // Wraps an operation of the menu that takes no arguments. The model is fetched inside the
    // lambda, so a click reaches the menu of the model that is set at that moment.
    void Bind(ButtonSimpleWithLabel* button, const std::string& label, void (Menu::*operation)()) {
        Bind(button, label, [this, operation] { (menuModel()->*operation)(); });
    }

    void BindCheats() {
        Bind(developerResourcesButton, "Get resources", &Menu::OnGetDeveloperResourcePack);
        Bind(resetResourcesButton, "Reset resources", &Menu::OnResetResources);
        Bind(nextLevelButton, "Next level", &Menu::OnGetNextLevel);
        Bind(nextPetLevelButton, "Next pet level", &Menu::OnPetLevelUp);
        Bind(_vipLevelUp, "VIP up", &Menu::OnVipLevelUp);
        Bind(_vipLevelDown, "VIP down", &Menu::OnVipLevelDown);
        Bind(clearStockButton, "Clear stocks", &Menu::OnClearStocks);
        Bind(stopEventButton, "Stop event", &Menu::OnEventStop);
        // The season is stopped through the user's seasons handler, with no operation of the menu
        // in between.
        Bind(stopSeasonButton, "Stop season", [] { IUserData::current->seasonsHandler()->StopSeasonForDeveloper(); });
        Bind(saveProgressButton, "Save progress", &Menu::OnSaveProgress);
        Bind(resetProgressButton, "Reset progress", &Menu::OnResetProgress);
    }

    // The five switches get their real labels in DrawSwitches, since these depend on the
    // preferences. The analytics button isn't a switch, so its label is fixed here.
    void BindSwitches() {
        Bind(speedModeButton, "", &Menu::OnChangeSpeedMode);
        Bind(debugPanelButton, "", &Menu::OnChangeDebugPanelVisible);
        Bind(developerTipsButton, "", &Menu::OnChangeDeveloperTipsVisibleChange);
        Bind(showAliasesButton, "", [this] {
            // The menu is reached through the window's model, so a Ref is taken first. It keeps
            // the menu alive for the call after Close(), whatever closing does to the model.
            Ref<Menu> menu = menuModel();
            Close();
            menu->OnShowAliasesChange();
        });
        // Flips the preference directly, and the label follows through the change signal as with
        // the other switches.
        Bind(seasonModeButton, "", [this] {
            DeveloperPreferences& preferences = *menuModel()->preferences;
            preferences.SetSeasonDeveloperMode(!preferences.seasonDeveloperMode());
        });
        Bind(buttonCollectAnalytics, "Send analytics", &Menu::OnCollectAnalytics);
    }

    void BindTools() {
        Bind(showInitLogButton, "Start-up log", [] {
            // Both logs leave as the message of an exception, joined by a line break, so the
            // handler ends here and the text goes to whatever catches it.
            throw std::runtime_error(Library::Instance().InitLog + "\n" + AppUpdateHandler::GetCheckVersionLog());
        });
        Bind(testSpamErrorLogButton, "Test error log", [this] {
            // The earlier timer is cleared first, so that clicking again replaces it. Without
            // this, two clicks would leave two timers logging side by side.
            if (m_spawnErrorIntervalId) Ticker::ClearInterval(*m_spawnErrorIntervalId);
            m_spawnErrorIntervalId = Ticker::SetInterval([] { ExternalLogger::LogError("[test] test error"); }, 5000);
        });
        Bind(clearPreferencesButton, "Clear device\npreferences", &Menu::OnClearPreferences);
        Bind(vibrateButton, "Vibrate", [] { Device::Vibrate(Vibration::Default); });
        Bind(vibratePopButton, "Vibrate: pop", [] { Device::Vibrate(Vibration::Pop); });
        Bind(vibratePeekButton, "Vibrate: peek", [] { Device::Vibrate(Vibration::Peek); });
        Bind(vibrateNopeButton, "Vibrate: nope", [] { Device::Vibrate(Vibration::Nope); });
        inputDialogId->SetInputPlaceholder("Dialog id");
        // The field is read at the click, so the text in it at that moment counts. The same holds
        // for the user id and the command.
        Bind(buttonStartDialog, "Start dialog", [this] { menuModel()->OnStartDialog(inputDialogId->text()); });
        inputUserId->SetInputPlaceholder("User id");
        Bind(buttonChangeUser, "Change user", [this] { menuModel()->OnUserChangeRequest(inputUserId->text()); });
        inputCommand->SetInputPlaceholder("Command");
        Bind(buttonRunCommand, "Run", [this] { RunCommand(); });
    }

    // An unknown command brings the list of those that there are.
    void RunCommand() {
        if (DebugConsole::Run(inputCommand->text())) return;
        std::string names;
        // Each name brings its own leading space, so commands "a" and "b" read "Commands: a b".
        for (auto& [name, command] : DebugConsole::commands) names += " " + name;
        deviceId->SetText("Commands:" + names);
    }

    void DrawSwitches() {
        // Draws all five labels whichever preference changed, so it needs no word on what changed
        // and can be run at any time once a model is set.
        const DeveloperPreferences& preferences = *menuModel()->preferences;
        auto text = [](bool flag) { return std::string(flag ? "True" : "False"); };
        speedModeButton->SetLabelText("Speed Mode:\n" + preferences.speedModeName());
        debugPanelButton->SetLabelText("Debug Panel:\n" + text(preferences.debugPanelVisible()));
        developerTipsButton->SetLabelText("Developer Tips:\n" + text(preferences.developerTipsVisible()));
        seasonModeButton->SetLabelText("Season Tester:\n" + text(preferences.seasonDeveloperMode()));
        showAliasesButton->SetLabelText("Show Aliases:\n" + text(preferences.showAliases()));
    }

    // Empty until the test error log is first started, then the id of the latest timer.
    std::optional<uint32_t> m_spawnErrorIntervalId;
    VIEW(DeveloperWindow)
};
// Names the scene parts of the window. It covers all the Ref fields above, so a field added there
// belongs here too; the timer id is no part of the scene and stays out.
PARTS(DeveloperWindow, BaseWindow, content, speedModeButton, debugPanelButton, developerTipsButton, showAliasesButton,
      buttonCollectAnalytics, developerResourcesButton, resetResourcesButton, nextLevelButton, nextPetLevelButton,
      _vipLevelUp, _vipLevelDown, clearStockButton, stopEventButton, saveProgressButton, resetProgressButton,
      showInitLogButton, testSpamErrorLogButton, clearPreferencesButton, vibrateButton, vibratePopButton,
      vibratePeekButton, vibrateNopeButton, devButton, stageButton, liveButton, buttonStartDialog, buttonChangeUser,
      inputDialogId, inputUserId, deviceId, stopSeasonButton, seasonModeButton, inputCommand, buttonRunCommand)
WINDOW(DeveloperWindow, "developer", "Developer/DeveloperWindow")
}  // namespace

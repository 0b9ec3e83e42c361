/*
 * Carries out what the developer window's buttons ask for. Some operations flip local preferences,
 * others send a command object to the server through the data access layer, and the rest show a
 * dialog, switch the environment or reload as another user. The menu enters the interface through
 * a signal of the top panel, which opens a window whose model points back to this object. Ids
 * arrive as typed text and go through one strict parser before use.
 */
#include "app/shell/developer/DeveloperContextMenuModel.h"
#include <charconv>
#include "app/base/DeveloperPreferences.h"
#include "app/base/IUserData.h"
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/developer/DeveloperCommands.h"
#include "data/library/Library.h"
#include "data/quests/Dialogs.h"
#include "engine/platform/Preferences.h"
#include "features/events/EventCommands.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "net/IDataAccessLayer.h"
#include "net/commands/UserCommands.h"
#include "services/login/LoginRequestParams.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"

// Accepts a text only if the whole of it is one int: "42" gives 42 and "-5" gives -5, while "", "
// 42", "+42" and "42a" throw, as does a number too large for an int.
static int ParseId(const std::string& text) {
    int id = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), id);
    // from_chars stops quietly at the first character that doesn't fit, so "42a" yields 42 without
    // an error. Comparing the end pointer is what catches the rest.
    if (fault != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("\"" + text + "\" is no number");
    return id;
}

DeveloperContextMenuModel::DeveloperContextMenuModel(DeveloperPreferences* preferences, UserInterfaceModel* uiModel,
                                                     IDataAccessLayer* dataAccessLayer)
    : preferences(preferences), uiModel(uiModel), dataAccessLayer(dataAccessLayer) {
    // The panel model and its top panel model must already exist when the menu is built, since the
    // subscription goes straight through both.
    uiModel->panelModel->topPanelModel->showDeveloperWindowSignal.Add(this, &DeveloperContextMenuModel::ShowWindow);
}

// Defined here because DeveloperPreferences is only forward-declared in the header, and releasing
// the Ref to it can need the full type.
DeveloperContextMenuModel::~DeveloperContextMenuModel() = default;

void DeveloperContextMenuModel::ShowWindow() { uiModel->ShowWindow(New<DeveloperWindowModel>(this), true, true); }

void DeveloperContextMenuModel::OnChangeSpeedMode() { preferences->ChangeSpeedMode(); }
void DeveloperContextMenuModel::OnChangeDebugPanelVisible() {
    preferences->SetDebugPanelVisible(!preferences->debugPanelVisible());
}
void DeveloperContextMenuModel::OnChangeDeveloperTipsVisibleChange() {
    preferences->SetDeveloperTipsVisible(!preferences->developerTipsVisible());
}
void DeveloperContextMenuModel::OnCollectAnalytics() { preferences->EnableAnalyticsEventsForDeveloper(); }

void DeveloperContextMenuModel::OnShowAliasesChange() {
    // The static flag is read back from the preferences after the change, so the translator
    // follows what they hold rather than a flip of its own.
    preferences->SetShowAliases(!preferences->showAliases());
    Translator::showAliases = preferences->showAliases();
}

void DeveloperContextMenuModel::OnClearStocks() { dataAccessLayer->SendCommand(New<DeveloperStockCleaner>()); }
void DeveloperContextMenuModel::OnGetDeveloperResourcePack() {
    dataAccessLayer->SendCommand(New<DeveloperGetResourcesCommand>());
}
void DeveloperContextMenuModel::OnGetNextLevel() { dataAccessLayer->SendCommand(New<DeveloperGetNextLevelCommand>()); }
void DeveloperContextMenuModel::OnResetResources() {
    dataAccessLayer->SendCommand(New<DeveloperResetResourcesCommand>());
}
void DeveloperContextMenuModel::OnPetLevelUp() { dataAccessLayer->SendCommand(New<DeveloperPetLevelUp>()); }
void DeveloperContextMenuModel::OnVipLevelUp() { dataAccessLayer->SendCommand(New<DeveloperVipLevelUpCommand>()); }
void DeveloperContextMenuModel::OnVipLevelDown() { dataAccessLayer->SendCommand(New<DeveloperVipLevelDownCommand>()); }
void DeveloperContextMenuModel::OnResetProgress() { dataAccessLayer->SendCommand(New<ResetProgressCommand>()); }
void DeveloperContextMenuModel::OnSaveProgress() { dataAccessLayer->SendCommand(New<SaveProgressCommand>()); }

void DeveloperContextMenuModel::OnEventStop() {
    Ref<EventModel> event = IUserData::current->eventsHandler()->activeEvent();
    if (!event) return uiModel->ShowErrorNotification("[DEV] No active event");
    // The event is stopped locally before the command goes out, and the local Ref keeps it alive
    // for both steps.
    event->Stop();
    dataAccessLayer->SendCommand(New<EventStopCommand>(event));
}

void DeveloperContextMenuModel::OnChangeEnvironment(const std::string& name) {
    if (!LocalSetting::ChangeEnvironment(name))
        uiModel->ShowErrorNotification("Already changed environment to " + name);
}

void DeveloperContextMenuModel::OnStartDialog(const std::string& text) {
    // A number that matches no dialog does nothing, unlike a text that is no number, which throws
    // in ParseId.
    if (auto* dialog = Library::Instance().GetDialogById(ParseId(text)))
        uiModel->ShowDialog(New<DialogWindowModel>(dialog, New<DialogModelDummy>()));
}

void DeveloperContextMenuModel::OnUserChangeRequest(const std::string& text) {
    const int id = ParseId(text);
    // Zero and negative ids parse well but are dropped here, before anything is stored or
    // reloaded.
    if (id <= 0) return;
    // The id has to be stored before the reload, because it is handed over through the preferences
    // and not as an argument.
    Preferences::SetInt(ChangeUserStorageKey::CHANGE_USER_ID, id);
    ApplicationBase::Reload();
}

void DeveloperContextMenuModel::OnClearPreferences() { Preferences::DeleteAll(); }

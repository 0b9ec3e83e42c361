/*
 * Carries out small actions that lead the player somewhere: to a place on the map, a link, a
 * window or a button of the panels. Each Execute passes the work on to the user data, the
 * interface model or a panel's signal and keeps no state of its own. Links are reported to the
 * server side through LinkClickCommand.
 */
#include "features/actions/GoToActions.h"
#include "app/IUserData.h"
#include "app/LocalSetting.h"
#include "engine/Device.h"
#include "features/hud/PanelModelController.h"
#include "net/commands/ProfileCommands.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

void CloseAllWindowAction::Execute() { ui->CloseAllWindowsAndPanels(callback); }

ShowObjectOnMapAction::ShowObjectOnMapAction(ObjectModel* objectModel, bool showPointerArrow, IAction* onCompleteAction)
    : objectModel(objectModel), showPointerArrow(showPointerArrow), onCompleteAction(onCompleteAction) {}
// Only a plain pointer to the follow-up action is handed on; the holder stays in this object.
void ShowObjectOnMapAction::Execute() { objectModel->ShowObjectOnMap({}, showPointerArrow, onCompleteAction.get()); }
void ShowPointOnMap::Execute() { userData->locationHandler()->ShowPointOnMap(targetPoint, true); }

void FollowCommunityAction::Execute() {
    // This action opens the address itself and then reports the click. The news and FAQ actions
    // below only send the command.
    Device::OpenUrl(LocalSetting::community_url());
    userData->SendCommand(New<LinkClickCommand>("community"));
}
void ShowNewsAction::Execute() { userData->SendCommand(New<LinkClickCommand>("news")); }
void ShowFaqAction::Execute() { userData->SendCommand(New<LinkClickCommand>("faq")); }

static PanelModelController& Panels(IUserData* userData) { return *userData->uiModel()->panelModel; }

// The helper is shown from the callback of the closing. The callback captures userData and not
// this, so it does not depend on the action still being there when it runs.
void ShowLevelGetHelperAction::Execute() { userData->uiModel()->CloseAllWindows([data = userData] { Panels(data).ShowExperienceBarHelper(); }); }
void ShowReturnHomeButtonAction::Execute() { Panels(userData).RightBottomPanel->HighlightButton(RightBottomPanelModel::ButtonHome); }
void ShowSeasonPassButtonAction::Execute() { Panels(userData).showSeasonPassButton.Invoke(); }
void ShowStoreModeButtonAction::Execute() { Panels(userData).RightBottomPanel->showStoreButtonSignal.Invoke(); }
void ShowQuickAccessButtonAction::Execute() { Panels(userData).leftPanelModel->showArrowOnOrderButtonSignal.Invoke(tabName); }
void ShowStorageHudButtonAction::Execute() { Panels(userData).RightBottomPanel->HighlightButton(RightBottomPanelModel::ButtonStorage, afterHighlight); }

void ShowShopWindowAction::Execute() {
    // Closing comes first, so that it cannot take the newly opened shop with it.
    userData->uiModel()->CloseAllWindowsAndPanels();
    Panels(userData).topPanelModel->DelegateShowShopWindow();
}

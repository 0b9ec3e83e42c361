/*
 * Carries out the single steps that guide a player: closing windows, moving the camera, opening a
 * window or pointing out a button. An action holds its target and, when executed, hands the work
 * to the window, location, quest or panel code that does it. Those that point out a button raise a
 * signal or call a method on the panel models, so they never touch a view here. Where windows must
 * go first, the rest of the work runs in a callback.
 */
#include "features/hud/actions/GoToActions.h"
#include "app/base/IUserData.h"
#include "app/base/LocalSetting.h"
#include "engine/platform/Device.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "net/commands/ProfileCommands.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowQueues.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/RecruitWindow.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/windows/ObjectWindowModels.h"

void CloseAllWindowAction::Execute() { ui->CloseAllWindowsAndPanels(callback); }
void LeaveWindowsAction::Execute() {
    ui->CloseAllWindowsAndPanels();
    // The callback holds a reference to this action, since its owner may let go of it before the
    // last window closes. The base class is named because a plain Execute() would be dispatched
    // back to this override, and the contained actions would never run.
    ui->windowObjectService->WhenNoWindowIsOpen([self = Ref(this)] { self->ActionContainer::Execute(); });
}

ShowObjectOnMapAction::ShowObjectOnMapAction(ObjectModel* objectModel, bool showPointerArrow, IAction* onCompleteAction)
    : objectModel(objectModel), showPointerArrow(showPointerArrow), onCompleteAction(onCompleteAction) {}
void ShowObjectOnMapAction::Execute() { objectModel->ShowObjectOnMap({}, showPointerArrow, onCompleteAction.get()); }
void ShowCharacterOnMapAction::Execute() { character->ShowOnMap({}, false, false); }
void ShowPointOnMap::Execute() { userData->locationHandler()->ShowPointOnMap(targetPoint, true); }

void FollowCommunityAction::Execute() {
    Device::OpenUrl(LocalSetting::community_url());
    // Opening the page tells the server nothing, so the click is sent as well. The news and FAQ
    // actions below send only their command and open nothing themselves.
    userData->SendCommand(New<LinkClickCommand>("community"));
}
void ShowNewsAction::Execute() { userData->SendCommand(New<LinkClickCommand>("news")); }
void ShowFaqAction::Execute() { userData->SendCommand(New<LinkClickCommand>("faq")); }

static PanelModelController& Panels(IUserData* userData) { return *userData->uiModel()->panelModel; }

void ShowLevelGetHelperAction::Execute() {
    // The hub's pointer is copied in place of capturing this, so the callback doesn't depend on
    // the action still being alive when it runs.
    userData->uiModel()->CloseAllWindows([data = userData] { Panels(data).ShowExperienceBarHelper(); });
}
void ShowReturnHomeButtonAction::Execute() {
    Panels(userData).RightBottomPanel->HighlightButton(RightBottomPanelModel::ButtonHome);
}
void ShowSeasonPassButtonAction::Execute() { Panels(userData).showSeasonPassButton.Invoke(); }
void ShowStoreModeButtonAction::Execute() { Panels(userData).RightBottomPanel->showStoreButtonSignal.Invoke(); }
void ShowQuickAccessButtonAction::Execute() {
    Panels(userData).leftPanelModel->showArrowOnOrderButtonSignal.Invoke(tabName);
}
void ShowStorageHudButtonAction::Execute() {
    Panels(userData).RightBottomPanel->HighlightButton(RightBottomPanelModel::ButtonStorage, afterHighlight);
}

void ShowShopWindowAction::Execute() {
    userData->uiModel()->CloseAllWindowsAndPanels();
    Panels(userData).topPanelModel->DelegateShowShopWindow();
}

void ShowVipLevelHelperWindowAction::Execute() {
    userData->resourcesHandler()->vipLevelHandler->ShowVipLevelsWindow(helperLevelIndex);
}

void ShowStorageResourceSellWindowAction::Execute() {
    userData->uiModel()->HideHintView();
    userData->resourcesHandler()->storageHandler->ShowMainStorageWindow(selectedItemId, showUpgradeHelper);
}

void ShowMapWindowAction::Execute() {
    EpisodesAccessHandler* map = userData->locationHandler()->episodesAccessHandler();
    // Without a map handler the action quietly does nothing, as does the episode action below.
    if (!map) return;
    map->ShowMainCategoryHelper();
    map->ShowMapWindow(locationId, false);
}

void ShowEpisodeWindowAction::Execute() {
    if (EpisodesAccessHandler* map = userData->locationHandler()->episodesAccessHandler())
        map->ShowEpisodesWindow(targetEpisodeId);
}

void ShowHireWindowAction::Execute() {
    // The list must hold at least one ware, as at(0) throws on an empty one. Later wares are
    // ignored.
    auto* ware = dynamic_cast<IRecruitWare*>(characterWares.at(0).get());
    userData->uiModel()->ShowWindow(
        New<RecruitWindowModel>(userData->locationHandler()->workerController(), std::nullopt, ware), true);
}

void ShowAreaUnlockWindowAction::Execute() {
    // The area has to be set through SetAreaModel before this runs; canExecute tells a caller
    // whether it was.
    userData->locationHandler()->HideLocationPointerArrow();
    userData->uiModel()->ShowWindow(New<AreaBuildWindowModel>(area));
}

bool ShowQuestWindowAction::isArchivedQuest() const { return quest && quest->isArchived(); }
void ShowQuestWindowAction::Execute() {
    // The quest may be null, for instance when FindQuest came back with nothing; the tap then has
    // no effect.
    if (quest) quest->ExecuteNotificationAction();
}

static QuestModel* FindQuest(const std::vector<int>& ids, const IQuestsHandler* quests) {
    QuestModel* found = nullptr;
    for (int id : ids)
        if (found = quests->GetQuestModel(id); found && !found->isArchived()) break;
    return found;
}
// The quest is picked here, at construction, and isn't looked for again when the action is
// executed.
FindAndShowQuestAction::FindAndShowQuestAction(IUserData* userData, const std::vector<int>& questIds)
    : ShowQuestWindowAction(FindQuest(questIds, userData->questsHandler())) {}

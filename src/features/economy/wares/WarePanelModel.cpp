/*
 * Sends the player to other locations through a popup and passes it a callback that brings this
 * panel back.
 */
#include "features/economy/wares/WarePanelModel.h"
#include "app/base/IUserData.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/LocationActions.h"

void WarePanelModel::ShowLocationPopup(const std::vector<int>& locationIds) {
    IUserData* userData = IUserData::current;
    // The Ref keeps this model alive for as long as the callback exists, even if the panel has let
    // go of it.
    auto showAgain = [userData, self = Ref<WarePanelModel>(this)] {
        userData->uiModel()->HideHintView();
        userData->uiModel()->ShowPanel(self);
    };
    New<ShowUserLocationPopupAction>(locationIds, userData, showAgain)->Execute();
}

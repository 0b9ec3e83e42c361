#pragma once
#include "features/hud/actions/GoToActions.h"
#include "world/actions/LocationActions.h"

class NeighbourModel;

// The panel of friends, with an arrow at one of them if one is named.
class ShowFriendPanelAction : public HubAction {
public:
    explicit ShowFriendPanelAction(IUserData* userData, NeighbourModel* neighbourModel = nullptr);
    void Execute() override;

private:
    const Ref<NeighbourModel> neighbourModel;
};

// Those of these locations that the visited neighbour has opened.
class ShowFriendLocationPopupAction : public ShowLocationPopupAction {
public:
    ShowFriendLocationPopupAction(const std::vector<int>& locationIds, IUserData* userData,
                                  std::function<void()> onLocationReady = {});
};

#pragma once
#include <functional>
#include <vector>
#include "foundation/Action.h"
#include "ui/hints/HintServices.h"

class IUserData;

// Offers the way to some locations. What was to follow does when one has loaded.
class ShowLocationPopupAction : public Object, public IAction {
public:
    using Locations = ChangeLocationPopupService::Locations;
    ShowLocationPopupAction(Locations locations, IUserData* userData, std::function<void()> onLocationReady,
                            bool isAboveClick = false);
    bool canExecute() const { return !locations.empty(); }
    void Execute() override;

protected:
    const Locations locations;

private:
    IUserData* const userData;
    const std::function<void()> onLocationReady;
    const bool isAboveClick;
};

// Those of the player that can be entered now.
class ShowUserLocationPopupAction : public ShowLocationPopupAction {
public:
    ShowUserLocationPopupAction(const std::vector<int>& locationIds, IUserData* userData,
                                std::function<void()> onLocationReady = {}, bool isAboveClick = false);

    const std::vector<int> locationIds;  // as they were asked for
};

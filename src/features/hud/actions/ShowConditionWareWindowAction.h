#pragma once
#include "features/hud/actions/WareActions.h"

// The build menu on some wares; the server hears which one was shown.
class ShowConditionWareWindowAction : public ShowWaresWindowAction {
public:
    ShowConditionWareWindowAction(IUserData* userData, const std::vector<int>& waresIds, bool ignoreLocation)
        : ShowWaresWindowAction(userData, waresIds, ignoreLocation), waresIds(waresIds) {}

    void Execute() override;

protected:
    Wares GetWares(const std::vector<int>& ids) const override;

private:
    const std::vector<int> waresIds;
};

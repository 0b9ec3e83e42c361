#pragma once
#include "data/economy/Cost.h"
#include "net/Command.h"

// Its gains are shown in a window, and are the player's when that closes.
class WindowCollectLootCommand : public BaseCommand {
public:
    using BaseCommand::BaseCommand;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    virtual void ShowRewardWindow(const std::vector<Cost>& gains);
};

#include "net/commands/WindowCollectLootCommand.h"
#include "app/IUserData.h"
#include "features/resources/AppliedCostData.h"

void WindowCollectLootCommand::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    if (auto gains = appliedCosts->MergePositiveCosts(); !gains.empty()) ShowRewardWindow(gains);
}

void WindowCollectLootCommand::ShowRewardWindow(const std::vector<Cost>& gains) { userData->ProcessDropWindowLoot(gains, ""); }

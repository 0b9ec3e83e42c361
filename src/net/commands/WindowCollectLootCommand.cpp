/*
 * Applies a reply's negative costs at once, then passes its merged gains to ShowRewardWindow,
 * which is skipped when there are none.
 */
#include "net/commands/WindowCollectLootCommand.h"
#include "app/base/IUserData.h"
#include "net/AppliedCostData.h"

void WindowCollectLootCommand::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    if (auto gains = appliedCosts->MergePositiveCosts(); !gains.empty()) ShowRewardWindow(gains);
}

void WindowCollectLootCommand::ShowRewardWindow(const std::vector<Cost>& gains) {
    userData->ProcessDropWindowLoot(gains, "");
}

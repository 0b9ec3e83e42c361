#pragma once
#include "ui/lists/CostItemLoader.h"
#include "ui/windows/BaseWindow.h"

class ContextImagePreview;

// A window that tells of something new, with a picture and, where there are any, its rewards.
class UnlockedItemWindow : public BaseWindow {
public:
    void Init() override;

    Ref<ContextImagePreview> contextImage;
    Ref<CostItemLoader> rewardLoader;
    std::string itemTypeValue = "small-cost-item-vertical";

protected:
    virtual void InitRewardLoader();
    virtual void DrawRewards(const std::vector<Ref<IRenderableItem>>& items);
    VIEW(UnlockedItemWindow)
};

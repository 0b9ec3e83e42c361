#pragma once
#include "features/economy/resources/LootModel.h"
#include "ui/windows/WindowBaseModel.h"

class ResourcesHandler;

// Thanks for a purchase in the store. What was bought is credited when it closes.
class OrderCompletedWindowModel : public WindowBaseModel {
public:
    using Loot = std::vector<Ref<LootModel>>;
    OrderCompletedWindowModel(ResourcesHandler* handler, const std::vector<Cost>& loot,
                              const std::vector<Cost>& honour);

    Loot resources;  // boxes that are opened in the window change them
    const Loot vipRewards;
};

// Credits the honour, then the loot as it is by then, once the window closes. The loot is the window's own.
void CollectPurchaseOnClose(WindowBaseModel* window, ResourcesHandler* handler,
                            const std::vector<Ref<LootModel>>& vipRewards, const std::vector<Ref<LootModel>>& loot);

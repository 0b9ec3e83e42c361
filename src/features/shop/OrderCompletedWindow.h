#pragma once
#include "features/resources/LootModel.h"
#include "ui/WindowBaseModel.h"

class ResourcesHandler;
class ProductsHandler;

// Thanks for a purchase in the store. What was bought is credited when it closes.
class OrderCompletedWindowModel : public WindowBaseModel {
public:
    using Loot = std::vector<Ref<LootModel>>;
    OrderCompletedWindowModel(class ProductsHandler* productsHandler, Loot resources, Loot vipRewards);
    static Ref<OrderCompletedWindowModel> Create(class ProductsHandler* productsHandler, ResourcesHandler* handler, const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards);

    class ProductsHandler* const ProductsHandler;  // none as long as there is no shop
    const Loot resources, vipRewards;
};

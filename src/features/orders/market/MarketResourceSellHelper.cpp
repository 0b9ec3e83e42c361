/*
 * Leads a player who has to sell certain resources to a market stall, or to the source of those
 * resources when there are none to sell. UpdateAction decides: it sets a production action, or
 * leaves the choice to FindObjectHelper, for which GetObjectIds names the stalls and
 * GetShowObjectAction points at the goods. The object at the end ties the helper to the condition
 * name "MarketResourceSell".
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "world/actions/IEntityAction.h"

namespace {
// To the stall, with an arrow at the goods; while none are in the barn or on sale, first to where they come from.
class MarketResourceSellHelper : public FindObjectHelper {
public:
    // The object ids start empty and are looked up by GetObjectIds. Ids found by tag are added
    // behind the given ones without repeats: {5, 7} with tags giving {7, 9} becomes {5, 7, 9}. The
    // order counts, since the searches below take the first match.
    MarketResourceSellHelper(IUserData* userData, std::vector<int> ids, const Tags& tags)
        : FindObjectHelper({}, tags, userData), resourceIds(std::move(ids)) {
        for (int id : Library::Instance().GetResourceIdsFromTags(tags.value_or(std::vector<int>())))
            if (!std::ranges::count(resourceIds, id)) resourceIds.push_back(id);
    }
    void UpdateAction() override {
        // Null stands for going to the stall. That also happens when GetWayToGoods finds no
        // source, so the player still gets a target.
        action = isVisiting() || GetGoodsInStorage() || AreOnSale() ? nullptr : GetWayToGoods();
        if (!action) FindObjectHelper::UpdateAction();
    }
    std::vector<int> GetObjectIds() override {
        // The library is searched once and the result kept, unless it holds no stalls.
        if (!objectIds.empty()) return objectIds;
        for (auto* stall : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_MARKET_SALE}))
            objectIds.push_back(stall->id);
        return objectIds;
    }

protected:
    // Gives no action for a stall that is not built yet, or when storage holds none of the goods.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto* stall = As<MarketSaleObjectModel>(object);
        if (!stall || !stall->isConstructed()) return {};
        GameResource* goods = GetGoodsInStorage();
        return goods ? stall->GetPointToResourceByIdAction(goods) : nullptr;
    }

private:
    bool AreOnSale() {
        for (auto& object : GetObjects(GetObjectIds())) {
            auto* stall = As<MarketSaleObjectModel>(object);
            // A stall without a slot controller is passed over before its slots are asked for.
            if (!stall || !stall->SlotController) continue;
            for (auto& slot : stall->GetSlots())
                if (GameResource* goods = slot->NotEmpty() ? slot->ResourceData.get() : nullptr;
                    goods && std::ranges::count(resourceIds, goods->instanceId()))
                    return true;
        }
        return false;
    }
    // Takes the first resource in the list that has a production action, not the nearest or
    // quickest one.
    Ref<IAction> GetWayToGoods() const {
        for (int id : resourceIds)
            if (auto source = userData->resourcesHandler()->GetProductionAction(id)) return source;
        return {};
    }
    // Without ids, the first sellable resource in storage will do. Otherwise the first id in stock
    // wins: with none of 5 and three of 7, it returns 7.
    GameResource* GetGoodsInStorage() const {
        ResourcesHandler* resources = userData->resourcesHandler();
        if (resourceIds.empty()) {
            const auto sellable = resources->storageHandler->GetAllSellableResources();
            return sellable.empty() ? nullptr : sellable.front().get();
        }
        for (int id : resourceIds)
            if (GameResource* resource = resources->GetResource(id); resource && resource->amount() > 0)
                return resource;
        return nullptr;
    }

    std::vector<int> resourceIds;
};

const ConditionHelper kind{"MarketResourceSell",
                           [](const QuestConditionData& condition, IUserData* userData) -> Ref<Helper> {
                               return New<MarketResourceSellHelper>(userData, condition.resourceIds(), condition.tags);
                           }};
}  // namespace

/*
 * Leads the player to wares given by id or by tag. The registration at the end merges both into
 * one list of ids, and the helper tries its ways in a fixed order, each only if the one before
 * gave nothing. Places serves the last two ways with the same scan, its flag turning round which
 * wares count.
 */
#include "app/base/IUserData.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/actions/ShowConditionWareWindowAction.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/helpers/Helper.h"
#include "world/actions/LocationActions.h"
#include "world/input/CursorModeController.h"

namespace {
// To a ware that the player should see: here, on another of his locations, or at a neighbour's.
class ShowConditionWareWindowHelper : public Helper {
public:
    ShowConditionWareWindowHelper(IUserData* userData, std::vector<int> waresIds)
        : Helper(userData), waresIds(std::move(waresIds)) {}
    void UpdateAction() override {
        // The window action is asked whether it can run before the wares are scanned for other
        // places.
        if (auto here = New<ShowConditionWareWindowAction>(userData, waresIds, false); here->canExecute()) {
            action = here;
            return;
        }
        action = GetShowLocationsAction(Places(false));
        if (!action) action = GetShowFriendLocationsAction(Places(true));
    }

private:
    // A neighbour's place has what the player's own research still locks.
    std::vector<int> Places(bool social) const {
        std::vector<int> places;
        for (auto& ware :
             As<EntityWaresHandler>(userData->entityWaresHandler())->GetConcreteActiveWares(waresIds, true)) {
            // Both comparisons must match the flag: false wants wares that are neither social nor
            // locked by research, true wants those that are both. A social ware that is already
            // unlocked fits neither call.
            const bool fits = ware->isSocial() == social && ware->isLockedForStoreByResearch() == social &&
                              ware->alive() && ware->isEnabledForVipLevel() && !ware->isCanBuildHere();
            // Several fitting wares in one place add it once, in the order of first appearance.
            if (fits && !std::ranges::count(places, ware->locationId())) places.push_back(ware->locationId());
        }
        return places;
    }

    const std::vector<int> waresIds;
};

const ConditionHelper showWare("ShowWare", [](const QuestConditionData& condition, IUserData* userData) -> Ref<Helper> {
    // A copy, because the tagged ids are appended to it and the condition has to stay as it is.
    std::vector<int> ids = condition.attribute().ware_ids;
    if (condition.tags && !condition.tags->empty())
        for (auto* ware : Library::Instance().GetWaresByTags(condition.tags)) ids.push_back(ware->id);
    return New<ShowConditionWareWindowHelper>(userData, std::move(ids));
});
}  // namespace

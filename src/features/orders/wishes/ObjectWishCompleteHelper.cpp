/*
 * Helps the player find an object for a wish-completing task, preferring objects with an active
 * wish and choosing what to open there.
 */
#include "features/orders/wishes/ObjectWishModel.h"
#include "features/quests/helpers/FindObjectHelper.h"

namespace {
// Rather to an object that has a wish.
class ObjectWishCompleteHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;

protected:
    std::vector<int> GetMerits(ObjectModel* object) const override {
        // One merit, 1 with an active wish and 0 otherwise, also for objects of another type.
        auto* wishing = As<ObjectWishModel>(object);
        return {wishing && wishing->hasActiveWish()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto* wishing = As<ObjectWishModel>(object);
        if (!wishing) return {};
        // The build window goes first; an object resting after a wish yields no action.
        if (auto build = wishing->GetShowBuildWindowAction()) return build;
        return wishing->hasActiveWish() ? wishing->GetMainAction() : Ref<IEntityAction>();
    }
};

const ConditionHelper kind{"ObjectWishComplete", ForObjects<ObjectWishCompleteHelper>};
}  // namespace

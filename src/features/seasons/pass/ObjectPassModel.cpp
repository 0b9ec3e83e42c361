/*
 * Ties an object on the map to the season it stands for. The object's main action calls back into
 * the model, which looks the season up again on every tap and then opens its window or shows a
 * notice.
 */
#include "features/seasons/pass/ObjectPassModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "world/actions/ObjectActions.h"

namespace {
class ShowObjectPassWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    void ShowWindow() override { As<ObjectPassModel>(target)->ShowPassWindow(); }
};
}  // namespace

SeasonModel* ObjectPassModel::ObjectPass() const {
    return userData->seasonsHandler() ? userData->seasonsHandler()->GetObjectPass(libraryId()) : nullptr;
}

Ref<IEntityAction> ObjectPassModel::GetMainAction() { return New<ShowObjectPassWindowAction>(this, userData); }

void ObjectPassModel::ShowPassWindow() {
    SeasonModel* season = ObjectPass();
    // The level is tested first, so a season that waits for the player names the level it needs. A
    // missing season falls through to the expired text below.
    if (season && !season->isLevelReached())
        return ShowObjectNotification(
            Translate("ui_season_from_level", {{"level", std::to_string(season->staticData->minLevel)}}));
    if (!season || season->isNeedDisable()) return ShowObjectNotification(Translate("ui_season_expired_timer_descr"));
    season->ShowSeasonWindow();
}

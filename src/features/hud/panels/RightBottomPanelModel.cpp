/*
 * Stores what the lower right panel shows and then signals it, in that order, because the signals
 * carry no values and listeners read the fields back.
 */
#include "features/hud/panels/RightBottomPanelModel.h"
#include "features/hud/UIResourcePoint.h"

RightBottomPanelModel::RightBottomPanelModel(UIResourcePoint* animationPoints) : animationPoints(animationPoints) {}
void RightBottomPanelModel::SetEpisodes(std::vector<HudEpisodeButton> value) {
    // Moved, as value is already this call's own copy.
    episodes = std::move(value);
    episodesChangedSignal.Invoke();
}

void RightBottomPanelModel::ShowVisitViews(bool value) {
    VisitViewsVisible = value;
    visitViewVisibleSignal.Invoke();
}

void RightBottomPanelModel::UpdateBuildButtonNotifications(int notificationsCount) {
    BuildButtonNotifications = notificationsCount;
    OnUpdateBuildButtonNotifications.Invoke();
}

/*
 * Answers the top panel's questions about resources by asking the resources provider anew at each
 * call, so nothing is cached here. The provider has to be set first: the getters, the water action
 * and the survey check use it without a test.
 */
#include "features/hud/panels/TopPanelModel.h"
#include "app/base/IUserData.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/hud/UIResourcePoint.h"
#include "features/hud/actions/WareActions.h"
#include "features/social/PlayerModel.h"

GameResource* TopPanelModel::experience() const { return mainResourcesProvider->experience; }
GameResource* TopPanelModel::premium() const { return mainResourcesProvider->premium; }
GameResource* TopPanelModel::basic() const { return mainResourcesProvider->basic; }
GameResource* TopPanelModel::water() const { return mainResourcesProvider->water; }
GameResource* TopPanelModel::social() const { return mainResourcesProvider->social; }
RenewableResource* TopPanelModel::energy() const { return mainResourcesProvider->energy; }
LevelModel* TopPanelModel::levelModel() const { return mainResourcesProvider->levelModel; }
void TopPanelModel::OnShowWaterResource() {
    New<ShowResourceWaresWindowAction>(IUserData::current, water(), true)->Execute();
}

TopPanelModel::TopPanelModel(UIResourcePoint* animationPoints) : animationPoints(animationPoints) {}

bool TopPanelModel::IsSurveyEnabled() const {
    // Both conditions must hold, and the level bound is inclusive: with a minimal level of 5,
    // level 5 passes and level 4 does not.
    const GameConfig& config = *Library::Instance().config;
    return config.surveyEnabled && levelModel()->level() >= config.minimalSurveyLevel;
}

void TopPanelModel::UpdatePremiumResourceBarNotification(bool hasNotification) {
    // The signal carries no value and its listener reads this flag back, so the flag is set first.
    HasPremiumResourceBarNotification = hasNotification;
    UpdatePremiumResourceBarNotificationSignal.Invoke();
}

/*
 * Works out what the display's models answer and announce: landing points for rewards, the
 * player's resources and the notification flags. The update methods store the new state and then
 * fire a signal without arguments, so the fields must be set first for listeners to read them. The
 * resource getters go straight to the provider, which SetMainResourcesModel has to supply before
 * they are called.
 */
#include "features/hud/PanelModels.h"
#include "data/GameConfig.h"
#include "data/Library.h"
#include "features/resources/MainResourcesProvider.h"
#include "features/social/PlayerModel.h"

Vec2 UIResourcePoint::GetCenter(const SceneObject* place) { return place ? place->worldRect().center() : Vec2(); }

Vec2 UIResourcePoint::GetPointByResourceId(int id) const {
    // The ids come from the config, so the table is built on each call. The first matching id ends
    // the search even when its bar is unset: that gives the default point from GetCenter, not the
    // storage.
    const GameConfig& config = *Library::Instance().config;
    const std::pair<int, SceneObject*> places[] = {{config.experienceResourceId, resExpTransform}, {config.energyResourceId, resEnergyTransform}, {config.basicResourceId, resBasicTransform},
        {config.premiumResourceId, resPremiumTransform}, {config.waterResourceId, resWaterTransform}, {config.socialResultResourceId, resSocialTransform}, {config.vipResourceId, resVipTransform}};
    for (auto& [resource, place] : places) if (resource == id) return GetCenter(place);
    return storage();
}

GameResource* TopPanelModel::experience() const { return mainResourcesProvider->experience; }
GameResource* TopPanelModel::premium() const { return mainResourcesProvider->premium; }
GameResource* TopPanelModel::basic() const { return mainResourcesProvider->basic; }
GameResource* TopPanelModel::water() const { return mainResourcesProvider->water; }
GameResource* TopPanelModel::social() const { return mainResourcesProvider->social; }
RenewableResource* TopPanelModel::energy() const { return mainResourcesProvider->energy; }
LevelModel* TopPanelModel::levelModel() const { return mainResourcesProvider->levelModel; }

bool TopPanelModel::IsSurveyEnabled() const {
    const GameConfig& config = *Library::Instance().config;
    // With surveys off the level model is not touched. The bound is inclusive: for a minimal level
    // of 5, level 5 passes and level 4 does not.
    return config.surveyEnabled && levelModel()->level() >= config.minimalSurveyLevel;
}

void TopPanelModel::UpdatePremiumResourceBarNotification(bool hasNotification) {
    HasPremiumResourceBarNotification = hasNotification;
    UpdatePremiumResourceBarNotificationSignal.Invoke();
}

void LeftPanelModel::UpdateQuestBookNotification() {
    // A completed quest outranks a new one, so this flag is set first and the next line reads it.
    // With both waiting, only the completed flag is on; with just an open daily task, only the new
    // one. Without a handler both are off.
    QuestBookCompletedQuestNotificationActive = questsHandler && questsHandler->HasCompletedQuest();
    QuestBookNewQuestNotificationActive = questsHandler && !QuestBookCompletedQuestNotificationActive && (questsHandler->HasOpenDailyTask() || questsHandler->HasNewQuest());
    updateQuestNotificationsSignal.Invoke();
}

void RightBottomPanelModel::ShowVisitViews(bool value) {
    VisitViewsVisible = value;
    visitViewVisibleSignal.Invoke();
}

void RightBottomPanelModel::UpdateBuildButtonNotifications(int notificationsCount) {
    BuildButtonNotifications = notificationsCount;
    OnUpdateBuildButtonNotifications.Invoke();
}

/*
 * Opens the windows around the player's profile and adds up the number for its badge. Changes in
 * achievements, avatar icons, customization and character collections all end in
 * updateNotificationCount. That signal carries no number, so whoever hears it has to ask
 * GetNotificationsCount, which counts achievements and icons anew and adds the two counts stored
 * here.
 */
#include "features/social/profile/PlayerProfileHandler.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/pastimes/achievements/AchievementCategories.h"
#include "features/quests/QuestsHandler.h"
#include "foundation/Ticker.h"
#include "services/settings/PreferencesController.h"
#include "ui/UserInterfaceModel.h"

std::string UserAvatarsWindowModel::headerText() const { return Translate("ui_category_avatar_icon"); }
std::string UserProfileWindowModel::headerText() const { return Translate("ui_user_profile"); }
// Gives an empty text while there are no preferences, so callers need no null check of their own.
std::string UserProfileWindowModel::UserId() const {
    return userData->preferences() ? userData->preferences()->userId() : "";
}

PlayerProfileHandler::PlayerProfileHandler(IUserData* userData, QuestsHandler* questsHandler,
                                           UserInterfaceModel* uiModel)
    : avatarIconHandler(New<AvatarIconHandler>(userData)),
      questsHandler(questsHandler),
      uiModel(uiModel),
      avatarsWindowModel(New<UserAvatarsWindowModel>(avatarIconHandler)),
      profileWindowModel(New<UserProfileWindowModel>(userData, this)),
      achievementsWindowModel(New<AchievementWindowModel>(std::vector<Ref<AchievementCategoryModel>>{
          New<AchievementCategoryModel>(questsHandler, "achievement"),
          New<EventAchievementCategoryModel>(questsHandler, "event_achievement")})) {
    // These sources share one dispatcher because each can change the total: an achievement moves
    // on, an icon is looked at or its resource changes, or an icon is unlocked.
    questsHandler->updateAchievementsNotificationSignal.Add(this,
                                                            &PlayerProfileHandler::DispatchUpdateNotificationsSignal);
    avatarIconHandler->updateNewAvatarIconSignal.Add(this, &PlayerProfileHandler::DispatchUpdateNotificationsSignal);
    avatarIconHandler->unlockAvatarIconSignal.Add(this, &PlayerProfileHandler::DispatchUpdateNotificationsSignal);
    uiModel->panelModel->topPanelModel->showUserProfileWindowSignal.Add(this,
                                                                        &PlayerProfileHandler::ShowUserProfileWindow);
}
PlayerProfileHandler::~PlayerProfileHandler() = default;

// The icons have to be built before the signal goes out. Until then their list is empty and they
// would add 0 to the badge.
void PlayerProfileHandler::OnLocationInitialized() {
    avatarIconHandler->OnLocationInitialized();
    updateNotificationCount.Invoke();
}

void PlayerProfileHandler::OnUpdateCustomizationNotifications(int count) {
    // Stored before the signals fire, because they pass no value and a listener that asks for the
    // total would otherwise get the old one.
    CustomizationNotificationsCount = count;
    profileWindowModel->OnUpdateCustomizationNotificationsSignal.Invoke();
    profileWindowModel->OnUpdateCharacterCollectionNotificationsSignal.Invoke();
    updateNotificationCount.Invoke();
}
void PlayerProfileHandler::OnUpdateCharacterCollectionNotifications(int count) {
    CharacterCollectionNotificationsCount = count;
    profileWindowModel->OnUpdateCharacterCollectionNotificationsSignal.Invoke();
    updateNotificationCount.Invoke();
}

int PlayerProfileHandler::GetCompletedAchievementsCount() const {
    return questsHandler->GetCompletedAchievementsCount();
}
int PlayerProfileHandler::GetNewAchievementsCount() const { return questsHandler->GetNewAchievementsCount(); }
// With 2 completed and 1 new achievement, 3 notified icons and stored counts of 0 and 4, the total
// is 10.
int PlayerProfileHandler::GetNotificationsCount() const {
    return GetCompletedAchievementsCount() + GetNewAchievementsCount() + GetNotifiedAvatarsCount() +
           CustomizationNotificationsCount + CharacterCollectionNotificationsCount;
}

void PlayerProfileHandler::ShowUserProfileWindow() { uiModel->ShowWindow(profileWindowModel); }
void PlayerProfileHandler::ShowUserAvatarsWindow() { uiModel->ShowWindow(avatarsWindowModel, true); }
void PlayerProfileHandler::ShowAchievementsWindow() { uiModel->ShowWindow(achievementsWindowModel, true); }
// Sets the category on the achievements window's model and opens nothing.
void PlayerProfileHandler::ChangeActiveCategoryProfileWindow(const std::string& category) {
    achievementsWindowModel->activeCategoryName = category;
}
// Opens the profile window, not the achievements. The category is stored at once, so it is in
// place when the delayed helper signal reaches the profile window.
void PlayerProfileHandler::ShowAchievementsHelper(const std::string& category) {
    ShowUserProfileWindow();
    ChangeActiveCategoryProfileWindow(category);
    // once it has opened
    Ticker::SetTimeout(this, [this] { profileWindowModel->ShowAchievementsHelper(); }, 500);
}

// No icon is taken out of the handler's list. GetIcons tests the time of each icon whenever it is
// asked, so firing the signal is enough to have the badge counted without those that have ended.
void PlayerProfileHandler::RemoveEventEntities() {
    avatarIconHandler->updateNewAvatarIconSignal.Invoke();
    HidePlayerProfileWindow();
}

/*
 * Holds the models of the profile and avatars windows, and the handler that owns them, opens them
 * and counts what is new. The handler keeps its models by Ref, while the profile model points back
 * with a plain pointer, so the two do not keep each other alive.
 */
#pragma once
#include "features/social/profile/AvatarIcons.h"
#include "ui/windows/WindowBaseModel.h"

class AchievementWindowModel;
class PlayerProfileHandler;
class QuestsHandler;
class UserInterfaceModel;

class UserAvatarsWindowModel : public WindowBaseModel {
public:
    explicit UserAvatarsWindowModel(class AvatarIconHandler* handler)
        : WindowBaseModel("user_avatars"), AvatarIconHandler(handler) {}
    std::string headerText() const override;
    // The field has the same name as its type and hides it inside this class, so the type is
    // written with "class" in front.
    const Ref<class AvatarIconHandler> AvatarIconHandler;
};

// Who the player is, and the ways from there.
class UserProfileWindowModel : public WindowBaseModel {
public:
    UserProfileWindowModel(IUserData* userData, PlayerProfileHandler* handler)
        : WindowBaseModel("user_profile"), userData(userData), handler(handler) {}
    std::string headerText() const override;
    std::string UserId() const;
    // Reaches only a window that is already listening, which is why the handler calls it after a
    // delay.
    void ShowAchievementsHelper() { ShowAchievementsHelperSignal.Invoke(); }

    Signal<> OnUpdateCustomizationNotificationsSignal, ShowAchievementsHelperSignal,
        OnUpdateCharacterCollectionNotificationsSignal;
    IUserData* const userData;
    PlayerProfileHandler* const handler;
};

// The player's profile: its windows, and the counts behind the badge on his face.
class PlayerProfileHandler : public Object {
public:
    PlayerProfileHandler(IUserData* userData, QuestsHandler* questsHandler, UserInterfaceModel* uiModel);
    ~PlayerProfileHandler() override;
    void OnLocationInitialized();
    void OnUpdateCustomizationNotifications(int count);
    void OnUpdateCharacterCollectionNotifications(int count);

    int GetCompletedAchievementsCount() const;
    int GetNewAchievementsCount() const;
    int GetNotifiedAvatarsCount() const { return avatarIconHandler->CountNotifiedAvatarIcons(); }
    int GetNotificationsCount() const;  // all of them

    void ShowUserProfileWindow();
    void ShowUserAvatarsWindow();
    void ShowAchievementsWindow();
    void ChangeActiveCategoryProfileWindow(const std::string& category);
    void ShowAchievementsHelper(const std::string& category);
    // Closes the avatars window; the profile window itself stays as it is.
    void HidePlayerProfileWindow() { avatarsWindowModel->CloseWindow(); }

    // Icons come and go with their event, episode or season. Their window closes at the end: it may show one of them.
    void InitEventEntities() { avatarIconHandler->updateNewAvatarIconSignal.Invoke(); }
    void RemoveEventEntities();
    // The number is not needed, here or in the three methods below: each icon knows its own
    // episode or season, so any such change leads to the same refresh.
    void AddEpisodeEntities(int) { InitEventEntities(); }
    void RemoveEpisodeEntities(int) { RemoveEventEntities(); }
    void AddSeasonEntities(int) { InitEventEntities(); }
    void RemoveSeasonEntities(int) { RemoveEventEntities(); }

    Signal<> updateNotificationCount;
    Signal<> showCustomizationSignal, showCharacterCollectionsSignal;  // their buttons show while somebody listens
    // Change these through the two OnUpdate methods, which also fire the signals. A direct write
    // would leave the badge at its old number.
    int CustomizationNotificationsCount = 0, CharacterCollectionNotificationsCount = 0;
    // Must stay above avatarsWindowModel: fields are built in the order of their declaration, and
    // that model is given this handler in the constructor.
    const Ref<AvatarIconHandler> avatarIconHandler;

private:
    void DispatchUpdateNotificationsSignal() { updateNotificationCount.Invoke(); }
    QuestsHandler* const questsHandler;
    UserInterfaceModel* const uiModel;
    // These models live as long as the handler and are shown again each time, so what is set on
    // them, such as the active category, stays until something changes it.
    const Ref<UserAvatarsWindowModel> avatarsWindowModel;
    const Ref<UserProfileWindowModel> profileWindowModel;
    const Ref<AchievementWindowModel> achievementsWindowModel;
};

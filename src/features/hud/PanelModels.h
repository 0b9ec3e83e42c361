/*
 * Models that stand between the display's own panels and the features. A tap reaches a model's
 * Handle or Show method, which fires a signal that a feature may answer; in the other direction a
 * feature calls an update method, and the view listens for its signal. Some updates keep their
 * value in a field for views to read later, while others only send it along. Both the top and the
 * right panel's models hold a UIResourcePoint, which tells where flying rewards should end.
 */
#pragma once
#include "data/Forward.h"
#include "engine/Scene.h"
#include "engine/Signal.h"

class GameResource;
class LevelModel;
class MainResourcesProvider;
class ModifierModel;
class PlayerModel;
class QuestModel;
class RenewableResource;

// The models of the head-up display's own panels. Features listen to what the player asks for, and change what is shown.

// Where flying rewards land, in pixels.
class UIResourcePoint : public Object {
public:
    Vec2 GetPointByResourceId(int id) const;  // what has no bar of its own goes to the storage
    static Vec2 GetCenter(const SceneObject* place);
    // Pet coins are not in the table of GetPointByResourceId, so their point has to be asked for
    // here.
    Vec2 petCoin() const { return GetCenter(petCoinTransform); }
    Vec2 storage() const { return GetCenter(storageRectTransform); }

    // The rectangles are read at each request, so a bar that has moved is followed. An unset place
    // gives a default Vec2 instead of failing.
    Ref<SceneObject> resExpTransform, resEnergyTransform, resBasicTransform, resPremiumTransform, resWaterTransform, resSocialTransform, petCoinTransform, resVipTransform,
        storageRectTransform;
};

class TopPanelModel : public Object {
public:
    explicit TopPanelModel(UIResourcePoint* animationPoints) : animationPoints(animationPoints) {}
    void SetPlayerProfile(PlayerModel* value) { player = value; }
    // The resource getters, levelModel and IsSurveyEnabled follow this pointer without a check
    // when they need it, so call this before them.
    void SetMainResourcesModel(MainResourcesProvider* provider) { mainResourcesProvider = provider; }
    GameResource* experience() const;
    GameResource* premium() const;
    GameResource* basic() const;
    GameResource* water() const;
    GameResource* social() const;
    RenewableResource* energy() const;
    LevelModel* levelModel() const;
    bool IsSurveyEnabled() const;

    // Neither value is stored, so a listener that subscribes later knows nothing of them until the
    // next call. UpdatePremiumResourceBarNotification differs: it keeps its flag.
    void UpdateCollectionNotifications(int count, bool hasNew) { collectionNotificationsChangeSignal.Invoke(count, hasNew); }
    void UpdatePremiumResourceBarNotification(bool hasNotification);
    void MoveCameraToAvatar() { moveCameraToAvatarSignal.Invoke(); }
    void DelegateShowShopWindow() { showShopWindowSignal.Invoke(); }
    void ShowBoosterWindow() { showBoosterWindowSignal.Invoke(); }
    void ShowUserProfileWindow() { showUserProfileWindowSignal.Invoke(); }
    // Fires this model's own signal, which has no argument. PanelModelController has another
    // signal of the same name that carries an int, and this does not reach it.
    void OnPerkClick() { OpenPerkWindowSignal.Invoke(); }

    Signal<> moveCameraToAvatarSignal, showUserProfileWindowSignal, showCollectionsWindowSignal, showShopWindowSignal, showBoosterWindowSignal, ShowExperienceBarHelperSignal,
        UpdatePremiumResourceBarNotificationSignal, OpenPerkWindowSignal;
    Signal<const std::vector<Ref<ModifierModel>>&> UpdatePerkButtonSignal;  // those that the player holds now
    Signal<int, bool> collectionNotificationsChangeSignal;  // how many, and whether there are more than before
    const Ref<UIResourcePoint> animationPoints;
    Ref<MainResourcesProvider> mainResourcesProvider;
    Ref<PlayerModel> player;
    bool HasPremiumResourceBarNotification = false;
};

// What the quest book's button has to say. The quests handler answers.
class IQuestBookState {
public:
    // Asked first by LeftPanelModel::UpdateQuestBookNotification; when it is true, the other two
    // are not asked.
    virtual bool HasCompletedQuest() const = 0;
    virtual bool HasNewQuest() const = 0;
    // Has a default so that a handler without daily tasks need not override it.
    virtual bool HasOpenDailyTask() const { return false; }
};

class LeftPanelModel : public Object {
public:
    void UpdateQuestBookNotification();
    void HighlightQuestBookButton() { HighlightQuestBookButtonSignal.Invoke(); }
    // A tap on the button names no quest, hence the null; listeners have to accept it.
    void HandleQuestBookMenuClick() { showQuestBookWindowSignal.Invoke(nullptr); }
    void HandleNeighbourButtonClick() { showNeighbourPanelSignal.Invoke(); }
    void HandleEpisodeAccessButtonClick() { showEpisodeAccessWindowSignal.Invoke(); }

    Signal<> showNeighbourPanelSignal, showEpisodeAccessWindowSignal, updateQuestNotificationsSignal, HighlightQuestBookButtonSignal;
    Signal<QuestModel*> showQuestBookWindowSignal;          // none: where it was
    // Not owned: whoever sets it must keep it alive or reset it to null. Null is allowed and turns
    // both notification flags off at the next update.
    IQuestBookState* questsHandler = nullptr;
    // After an update at most one of the two is true. They do not follow the handler by
    // themselves, so UpdateQuestBookNotification must be called when quests change.
    bool QuestBookNewQuestNotificationActive = false, QuestBookCompletedQuestNotificationActive = false;
};

// What the storage holds, for its gauge.
class IStorageProgressDataProvider {
public:
    virtual int GetAmount() const = 0;
    virtual int GetCapacity() const = 0;
    virtual int GetAdditionalCapacity() const = 0;
};

// The storage's fill, which is seen while loot arrives.
class StorageProgressModel : public Object {
public:
    // The provider is not owned and is null until set, so a reader has to check it and its owner
    // has to outlast this model's use of it.
    void SetProgressDataProvider(IStorageProgressDataProvider* provider) { ProgressDataProvider = provider; }
    void HandleShowStorage() { showStorageSignal.Invoke(); }
    void ShowStorageProgress() { showStorageProgressSignal.Invoke(); }
    // Passes on the change, not the total; the total has to be read from ProgressDataProvider.
    void UpdateStorageProgress(int resourceDelta) { UpdateStorageProgressSignal.Invoke(resourceDelta); }
    void ShowStorageOverflowAnimation() { showStorageOverflowAnimationSignal.Invoke(); }

    Signal<> showStorageSignal, showStorageProgressSignal, showStorageOverflowAnimationSignal;
    Signal<int> UpdateStorageProgressSignal;
    IStorageProgressDataProvider* ProgressDataProvider = nullptr;
};

class RightBottomPanelModel : public Object {
public:
    // These are plain character pointers. Compare them with the std::string that
    // highlightButtonSignal delivers, which compares the text; two pointers would compare
    // addresses.
    static constexpr auto ButtonBuildMenu = "build_menu", ButtonSocialBuildMenu = "social_build_menu", ButtonStorage = "storage", ButtonHome = "home";

    explicit RightBottomPanelModel(UIResourcePoint* animationPoints) : animationPoints(animationPoints) {}
    // An arrow points at a button; its next tap runs the callback instead of its own work.
    void HighlightButton(const std::string& buttonName, const std::function<void()>& afterHighlight = {}) { highlightButtonSignal.Invoke(buttonName, afterHighlight); }
    void HandleBuildMenuClick() { showBuildMenuSignal.Invoke(); }
    void HandleSocialBuildMenuClick() { showSocialBuildMenuSignal.Invoke(); }
    void HandleHomeButtonClick() { backToHomeSignal.Invoke(); }
    // The storage's request lives in the progress model, so a tap travels through
    // HandleShowStorage to showStorageSignal there.
    void HandleStorageMenuClick() { storageProgressModel->HandleShowStorage(); }
    void ShowVisitViews(bool value);
    void UpdateBuildButtonNotifications(int notificationsCount);

    // Both arguments are references that may be temporaries of the HighlightButton call, so a
    // listener that runs the callback later must copy it. The callback is empty when only a name
    // was given, and calling an empty std::function throws.
    Signal<const std::string&, const std::function<void()>&> highlightButtonSignal;
    Signal<> showBuildMenuSignal, showSocialBuildMenuSignal, backToHomeSignal, visitViewVisibleSignal, OnUpdateBuildButtonNotifications;
    const Ref<UIResourcePoint> animationPoints;
    // Const and made with the panel's model, so listeners can subscribe to its signals from the
    // start and it is never replaced.
    const Ref<StorageProgressModel> storageProgressModel = New<StorageProgressModel>();
    int BuildButtonNotifications = 0;
    bool VisitViewsVisible = false;  // at a neighbour's
};

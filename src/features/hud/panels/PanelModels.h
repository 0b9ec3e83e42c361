/*
 * Holds the state and signals behind the head-up display's panels and draws nothing itself. A tap
 * reaches a model as a method call, which invokes a signal for whichever feature has subscribed,
 * so panels and features needn't know each other. In the other direction a feature stores a value
 * in a model and a signal tells the view, which usually reads the field back because many of the
 * change signals carry no values. Models that belong to a panel for good, such as its buttons, are
 * const Refs made with it, so both sides reach the same object.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "data/Forward.h"
#include "engine/core/Signal.h"
#include "engine/scene/Scene.h"

// These types are only pointed to or held by Ref here, so source that uses their members has to
// include their own headers.
class BaseTimer;
class GameResource;
class LevelModel;
class MainResourcesProvider;
class ModifierModel;
class NeighbourModel;
class PanelModelController;
class PetHouseModel;
class PetModel;
class PlayerModel;
class PopulationListModel;
class QuestModel;
class QuickAccessHandler;
class RenewableResource;
class TemporaryPanelItemModel;

// The models of the head-up display's own panels. Features listen to what the player asks for, and change what is
// shown. A button that only opens something shows while somebody listens to its signal; one with a state of its own
// when its feature says so.

// A feature's button: model->questStoryButton->Show({.badge = HudBadge::Gift})
enum class HudBadge { None, New, Complete, Gift };
// Describes a button's look in one value; the defaults stand for a plain button. C++ wants
// designated initializers in the order of declaration, so {.badge = HudBadge::Gift, .note = "40%"}
// compiles and the reverse doesn't. Moving a field here can therefore break callers.
struct HudButtonState {
    HudBadge badge = HudBadge::None;
    // A bare pointer that keeps nothing alive: the timer must live at least until Show has
    // returned.
    BaseTimer* timer = nullptr;         // counts down on it
    std::string iconUrl;                // in place of the button's own picture
    std::string note{};                 // on its upper edge: "40%"
    std::string multiplier{}, count{};  // on its left, and under its badge: of chain offers
    std::string label{};                // in place of its name
};
// What one button shows at present, kept apart from the button that draws it. A feature writes by
// Show and Hide, and a view is bound to the model. The fields mirror those of HudButtonState,
// except that the timer is held by a Ref here.
class HudButtonModel : public Object {
public:
    // Without an argument it is given a state with no badge, no timer and empty texts.
    void Show(const HudButtonState& state = {});
    void Hide();

    // Carries nothing, so a listener reads the fields below to learn what is new.
    Signal<> changeSignal;
    // False at first, so a new model counts as hidden until it is told otherwise.
    bool visible = false;
    HudBadge badge = HudBadge::None;
    std::string iconUrl, note, multiplier, count, label;
    Ref<BaseTimer> timer;
};

// Where flying rewards land, in pixels.
class UIResourcePoint : public Object {
public:
    Vec2 GetPointByResourceId(int id) const;  // what has no bar of its own goes to the storage
    // Static, as it needs nothing but the place. petCoin and storage call it anew each time, so
    // the point is that of the place as it stands now, even after a panel has moved.
    static Vec2 GetCenter(const SceneObject* place);
    Vec2 petCoin() const { return GetCenter(petCoinTransform); }
    Vec2 storage() const { return GetCenter(storageRectTransform); }

    // Filled in from outside: RightBottomPanelView, for one, puts its storage button's node into
    // storageRectTransform during Init. Before that there is no place to aim at.
    Ref<SceneObject> resExpTransform, resEnergyTransform, resBasicTransform, resPremiumTransform, resWaterTransform,
        resSocialTransform, petCoinTransform, resVipTransform, storageRectTransform;
};

// The pet that follows the player.
class PetPanelModel : public Object {
public:
    void SetPet(PetModel* value);
    void Clear();
    void ChangeHasPets(bool value);
    bool hasAnyPets() const { return _hasAnyPet; }

    // None of these three carries a value; a listener looks at pet and hasAnyPets() instead.
    Signal<> petSetSignal, clearSignal, changeHasAnyPetsSignal;
    Signal<PetHouseModel*> openCollectionWindow;  // none: any
    Ref<PetModel> pet;

private:
    // A flag of its own rather than a test of pet, so that having pets and having one set can
    // differ.
    bool _hasAnyPet = false;
};

// Stands between the top bar and the features behind it. Its signals fall into two kinds:
// requests, which ask a feature to open something, and updates, which tell the bar what to draw.
// The resource getters return bare pointers, which give the caller no ownership.
class TopPanelModel : public Object {
public:
    explicit TopPanelModel(UIResourcePoint* animationPoints);
    // This setter and the two after it store their value without invoking a signal. Whatever reads
    // these fields while it is set up needs them filled in beforehand.
    void SetPlayerProfile(PlayerModel* value) { player = value; }
    void SetMainResourcesModel(MainResourcesProvider* provider) { mainResourcesProvider = provider; }
    void InitDeveloperMode() { developerButtonEnabled = true; }
    GameResource* experience() const;
    GameResource* premium() const;
    GameResource* basic() const;
    GameResource* water() const;
    GameResource* social() const;
    RenewableResource* energy() const;
    LevelModel* levelModel() const;
    bool IsSurveyEnabled() const;

    // The count travels in the signal alone and isn't stored, so a listener that subscribes later
    // can't ask this model for it. The same holds for the collections below.
    void UpdatePetCustomizationCount(int count) { petCustomizationCountChangeSignal.Invoke(count); }
    void UpdateCollectionNotifications(int count, bool hasNew) {
        collectionNotificationsChangeSignal.Invoke(count, hasNew);
    }
    // Unlike the counts above, this notification has a field, HasPremiumResourceBarNotification,
    // and its signal carries nothing.
    void UpdatePremiumResourceBarNotification(bool hasNotification);
    void MoveCameraToAvatar() { moveCameraToAvatarSignal.Invoke(); }
    void DelegateShowShopWindow() { showShopWindowSignal.Invoke(); }
    void ShowBoosterWindow() { showBoosterWindowSignal.Invoke(); }
    void ShowUserProfileWindow() { showUserProfileWindowSignal.Invoke(); }
    void ShowCollectionsWindow() { showCollectionsWindowSignal.Invoke(); }
    void ShowDeveloperWindow() { showDeveloperWindowSignal.Invoke(); }
    void ShowPlayerProfileHelper() { showPlayerProfileHelperSignal.Invoke(); }
    void ShowExperienceBarHelper() { ShowExperienceBarHelperSignal.Invoke(); }
    void OnPerkClick() { OpenPerkWindowSignal.Invoke(); }
    void OnShowWaterResource();  // what produces it
    void DispatchHideTopPanelDropDownSignal() { hideTopPanelDropDownSignal.Invoke(); }
    void DispatchSetNeighbourSignal(NeighbourModel* neighbour) { onSetNeighbourSignal.Invoke(neighbour); }
    void ChangeNeighbourVisitPanelVisible(bool visible) { onVisitPanelVisibleChangeSignal.Invoke(visible); }

    Signal<> moveCameraToAvatarSignal, showUserProfileWindowSignal, showCollectionsWindowSignal, showShopWindowSignal,
        showBoosterWindowSignal, showDeveloperWindowSignal, showPlayerProfileHelperSignal,
        ShowExperienceBarHelperSignal, UpdatePremiumResourceBarNotificationSignal, OpenPerkWindowSignal,
        hideTopPanelDropDownSignal;
    Signal<int> petCustomizationCountChangeSignal;
    Signal<int, bool> collectionNotificationsChangeSignal;  // how many, and whether they have just become more
    Signal<NeighbourModel*> onSetNeighbourSignal;
    Signal<bool> onVisitPanelVisibleChangeSignal;
    // Hands over a reference to the caller's list, so a listener that needs it after the call has
    // to copy it.
    Signal<const std::vector<Ref<ModifierModel>>&> UpdatePerkButtonSignal;
    // The Ref is const but the object isn't: panels can go on writing their places into it, while
    // the model can't be switched to another set of points.
    const Ref<UIResourcePoint> animationPoints;
    const Ref<PetPanelModel> petPanelModel = New<PetPanelModel>();
    Ref<PopulationListModel> populationListModel;  // the population handler's
    Ref<MainResourcesProvider> mainResourcesProvider;
    Ref<PlayerModel> player;
    bool HasPremiumResourceBarNotification = false, developerButtonEnabled = false;
};

// What the quest book's button has to say. The quests handler answers.
class IQuestBookState {
public:
    virtual bool HasCompletedQuest() const = 0;
    virtual bool HasNewQuest() const = 0;
    // The one question with a default answer, so that an implementer without daily tasks can leave
    // it out.
    virtual bool HasOpenDailyTask() const { return false; }
};

// Carries taps on the left panel to the features, and keeps the notification flags of the quest
// book and of quick access as plain fields. Writing such a field tells nobody; the matching update
// signal has to follow before a listener can notice.
class LeftPanelModel : public Object {
public:
    void InitQuickAccess(QuickAccessHandler* handler);
    void UpdateQuestBookNotification();
    void HighlightQuestBookButton() { HighlightQuestBookButtonSignal.Invoke(); }
    // A tap on the button names no quest, hence the null. Code that wants a certain quest opened
    // can invoke the signal with that quest.
    void HandleQuestBookMenuClick() { showQuestBookWindowSignal.Invoke(nullptr); }
    void HandleNeighbourButtonClick() { showNeighbourPanelSignal.Invoke(); }
    void HandleEpisodeAccessButtonClick() { showEpisodeAccessWindowSignal.Invoke(); }
    void HandCustomizationButtonClick() { showCustomizationWindowSignal.Invoke(); }
    void HandleQuickAccessButtonClick() { ShowQuickAccessWindowSignal.Invoke(); }
    // Nothing is checked at this point: the call goes straight to the signal's listeners, who look
    // at the state themselves.
    void CheckQuickAccessButtonVisibility() { showQuickAccessButtonSignal.Invoke(); }

    Signal<> showNeighbourPanelSignal, showEpisodeAccessWindowSignal, showCustomizationWindowSignal,
        ShowQuickAccessWindowSignal, UpdateQuickAccessButtonSignal, showQuickAccessButtonSignal,
        updateQuestNotificationsSignal, HighlightQuestBookButtonSignal;
    Signal<> showMapHelperArrow;                    // a new place has opened
    Signal<QuestModel*> showQuestBookWindowSignal;  // none: where it was
    Signal<const std::string&> showArrowOnOrderButtonSignal;
    // Null until somebody sets it, and not owned, unlike the handler below. Whoever answers has to
    // outlive this model or take the pointer back.
    IQuestBookState* questsHandler = nullptr;
    Ref<QuickAccessHandler> quickAccessHandler;
    bool QuestBookNewQuestNotificationActive = false, QuestBookCompletedQuestNotificationActive = false;
    bool HasQuickAccessCompleteNotification = false, HasQuickAccessExclamationNotification = false,
         HasQuickAccessActiveCategories = false;

private:
    void UpdateQuickAccessNotifications();
};

// A column of features below the player's face. Each shows its button while it has something to offer.
class LeftMiddleHUDPanelModel : public Object {
public:
    static constexpr auto PlaytimeRewardsWindowForceShownKey = "playtime_rewards_window_force_shown";
    // Static like its setter, so the flag can be read and written without a model at hand.
    static bool PlaytimeRewardsWindowForceShown();
    static void SetPlaytimeRewardsWindowForceShown(bool value);

    void ShowDailyBonusButton() { showDailyBonusButtonSignal.Invoke(); }
    void SetDailyBonusNotification(bool hasNotification);
    void OnDailyBonusButtonClick() { showDailyBonusWindowSignal.Invoke(); }
    void OnPlaytimeRewardsButtonClick() { showPlaytimeRewardsWindowSignal.Invoke(); }
    void OnQuestWaveSetButtonClick() { showQuestWaveSetWindowSignal.Invoke(); }
    void OnQuestStoryButtonClick() { ShowQuestStoryWindowSignal.Invoke(); }
    void SetNeighbourVisiting(bool isVisiting);
    void onLocationLoaded();

    Signal<> updateNotificationsSignal, showDailyBonusButtonSignal, showDailyBonusWindowSignal,
        showPlaytimeRewardsWindowSignal, showQuestWaveSetWindowSignal, ShowQuestStoryWindowSignal,
        onLocationLoadedSignal;
    Signal<bool> visitNeighbourSignal;
    // Created together with the model and fixed for its life. A feature calls Show or Hide on one
    // of these, and the view that is bound to the same object follows.
    const Ref<HudButtonModel> dailyBonusButton = New<HudButtonModel>(), playtimeRewardsButton = New<HudButtonModel>(),
                              questWaveSetButton = New<HudButtonModel>(), questStoryButton = New<HudButtonModel>();
    bool hasDailyBonusNotification = false, isVisiting = false;
};

// The state of a strip that folds out. The two flags tell apart who unfolded it.
class BaseDropdownPanelModel : public Object {
public:
    // Means that the player has opened it, not that it is unfolded: when notifications unfold the
    // strip, FastAccessDropDown sets this back to false and sets the flag below to true.
    bool isOpen = false;
    bool isExpandByNotifications = false;  // not by the player
};

// News, settings, and the switch that hides what stands in the way.
class FastAccessDropDownModel : public BaseDropdownPanelModel {
public:
    explicit FastAccessDropDownModel(PanelModelController* panelModel) : PanelModel(panelModel) {}
    bool hiddenStateEnabled() const;
    // The hidden state counts as a notification, so that the switch which ends it isn't folded
    // away. With no news, no settings message and the hidden state on, this is true, and
    // FastAccessDropDown::Close leaves that one button in sight.
    bool hasNotifications() const { return newsHasNotification || settingsHasNotification || hiddenStateEnabled(); }
    void UpdateNewsNotification(bool hasNotification);
    void OnChangeSupportNotificationStatus(bool status);
    void ShowHiddenButtonHelper() { showHiddenButtonHelperSignal.Invoke(); }
    void ShowSettings() { OpenSettingsWindowSignal.Invoke(); }
    void ShowNews() { OpenNewsWindowSignal.Invoke(); }

    Signal<> OpenSettingsWindowSignal, OpenNewsWindowSignal, updateNotificationsSignal, showHiddenButtonHelperSignal;
    bool newsHasNotification = false, settingsHasNotification = false;
    // Not owned and never changed afterwards, so the controller has to outlive this model.
    PanelModelController* const PanelModel;
};

// Offers, and shortcuts to what runs for a while.
class RightPanelModel : public Object {
public:
    using Shortcuts = std::vector<Ref<TemporaryPanelItemModel>>;
    explicit RightPanelModel(PanelModelController* panelModel);

    // Outside code can read the list, but can change it only as a whole, by SetLocalRatings.
    const Shortcuts& localRatings() const { return _localRatings; }
    void SetLocalRatings(Shortcuts value);
    void DelegateOpenSpecialOfferWindow();
    void DelegateOpenQuestChainOfferWindow();
    void OnVisit() { onVisitSignal.Invoke(); }
    void OnBackToHome() { onGoHomeSignal.Invoke(); }
    void OnChangeSupportNotificationStatus(bool status) {
        FastAccessModelDropDown->OnChangeSupportNotificationStatus(status);
    }

    Signal<> onGoHomeSignal, onVisitSignal, localRatingsChangedSignal;
    // Unlike the local ratings, these items are passed along and not kept here; RightPanelView
    // adds a shortcut for each that it lacks.
    Signal<const Shortcuts&> updateEventMilestonesViewSignal;
    const Ref<HudButtonModel> specialOffersButton = New<HudButtonModel>(),
                              questChainOfferButton = New<HudButtonModel>();
    const Ref<FastAccessDropDownModel> FastAccessModelDropDown;
    PanelModelController* const panelModel;

private:
    Shortcuts _localRatings;
};

// What the storage holds, for its gauge.
class IStorageProgressDataProvider {
public:
    // The amount is an int while both capacities have 64 bits, so widen it before working out a
    // fill: 100 * GetAmount() in int overflows above 21,474,836.
    virtual int GetAmount() const = 0;
    virtual int64_t GetCapacity() const = 0;
    virtual int64_t GetAdditionalCapacity() const = 0;
};

// The storage's fill, which is seen while loot arrives.
class StorageProgressModel : public Object {
public:
    void SetProgressDataProvider(IStorageProgressDataProvider* provider) { ProgressDataProvider = provider; }
    // A tap on the storage button ends here by way of RightBottomPanelModel, so whoever opens the
    // storage subscribes to this model and not to the panel's.
    void HandleShowStorage() { showStorageSignal.Invoke(); }
    void ShowStorageProgress() { showStorageProgressSignal.Invoke(); }
    // Takes the change, not the new total.
    void UpdateStorageProgress(int resourceDelta) { UpdateStorageProgressSignal.Invoke(resourceDelta); }
    void ShowStorageOverflowAnimation() { showStorageOverflowAnimationSignal.Invoke(); }

    Signal<> showStorageSignal, showStorageProgressSignal, showStorageOverflowAnimationSignal;
    Signal<int> UpdateStorageProgressSignal;
    // Weak, so the gauge doesn't keep the storage alive. It can turn to none at a later time, so
    // test it at each use.
    Weak<IStorageProgressDataProvider> ProgressDataProvider;  // none: there is no storage
};

// An episode that runs: the way to its location. The episodes handler makes them.
struct HudEpisodeButton {
    int instanceId = 0;
    std::string iconUrl;
    int progress = 0;  // in percent
    Ref<BaseTimer> timer;
    // Empty by default, and calling an empty std::function throws, so fill it in before the button
    // can be tapped.
    std::function<void()> go;
};

class RightBottomPanelModel : public Object {
public:
    // The names by which HighlightButton finds its target. The view registers its buttons under
    // these same constants, and a name it doesn't know gets no arrow.
    static constexpr auto ButtonBuildMenu = "build_menu", ButtonSocialBuildMenu = "social_build_menu",
                          ButtonStorage = "storage", ButtonHome = "home";

    explicit RightBottomPanelModel(UIResourcePoint* animationPoints);
    // An arrow points at a button; its next tap runs the callback instead of its own work.
    void HighlightButton(const std::string& buttonName, const std::function<void()>& afterHighlight = {}) {
        // The callback is passed by reference; the view copies it into a map, as it has to outlast
        // this call.
        highlightButtonSignal.Invoke(buttonName, afterHighlight);
    }
    void HandleBuildMenuClick() { showBuildMenuSignal.Invoke(); }
    void HandleSocialBuildMenuClick() { showSocialBuildMenuSignal.Invoke(); }
    void HandleHomeButtonClick() { backToHomeSignal.Invoke(); }
    void HandleStorageMenuClick() { storageProgressModel->HandleShowStorage(); }
    void HandleEventClick() { showEventWindowSignal.Invoke(); }
    void ShowVisitViews(bool value);
    void UpdateBuildButtonNotifications(int notificationsCount);
    void SetEpisodes(std::vector<HudEpisodeButton> value);

    Signal<const std::string&, const std::function<void()>&> highlightButtonSignal;
    Signal<> showBuildMenuSignal, showSocialBuildMenuSignal, backToHomeSignal, visitViewVisibleSignal,
        OnUpdateBuildButtonNotifications, showStoreButtonSignal, showEventWindowSignal, episodesChangedSignal;
    const Ref<UIResourcePoint> animationPoints;
    const Ref<StorageProgressModel> storageProgressModel = New<StorageProgressModel>();
    // Shown and hidden by the event's feature through the button's own model, while its tap comes
    // back through HandleEventClick.
    const Ref<HudButtonModel> eventButton = New<HudButtonModel>();
    std::vector<HudEpisodeButton> episodes;
    int BuildButtonNotifications = 0;
    bool VisitViewsVisible = false;  // at a neighbour's
};

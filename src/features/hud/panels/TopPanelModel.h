/*
 * Stands between the top panel's view and the code that drives it. Callers use small methods that
 * fire signals, and the view, which subscribes in its Init, reacts to them; clicks travel the
 * other way through the same signals. Little is stored, so a signal fired before the view listens
 * is lost. The player, the provider, the population model and the developer flag are read during
 * that Init and must be set by then.
 */
#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "features/characters/pets/PetPanelModel.h"

class GameResource;
class LevelModel;
class MainResourcesProvider;
class ModifierModel;
class NeighbourModel;
class PlayerModel;
class PopulationListModel;
class RenewableResource;
class UIResourcePoint;

class TopPanelModel : public Object {
public:
    explicit TopPanelModel(UIResourcePoint* animationPoints);
    void SetPlayerProfile(PlayerModel* value) { player = value; }
    void SetMainResourcesModel(MainResourcesProvider* provider) { mainResourcesProvider = provider; }
    // Works only before the view's Init, which reads the flag once and hides the button if it is
    // not set.
    void InitDeveloperMode() { developerButtonEnabled = true; }
    GameResource* experience() const;
    GameResource* premium() const;
    GameResource* basic() const;
    GameResource* water() const;
    GameResource* social() const;
    RenewableResource* energy() const;
    LevelModel* levelModel() const;
    bool IsSurveyEnabled() const;

    void UpdatePetCustomizationCount(int count) { petCustomizationCountChangeSignal.Invoke(count); }
    void UpdateCollectionNotifications(int count, bool hasNew) {
        collectionNotificationsChangeSignal.Invoke(count, hasNew);
    }
    void UpdatePremiumResourceBarNotification(bool hasNotification);
    void MoveCameraToAvatar() { moveCameraToAvatarSignal.Invoke(); }
    void DelegateShowShopWindow() { showShopWindowSignal.Invoke(); }
    void ShowBoosterWindow() { showBoosterWindowSignal.Invoke(); }
    void ShowUserProfileWindow() { showUserProfileWindowSignal.Invoke(); }
    void ShowCollectionsWindow() { showCollectionsWindowSignal.Invoke(); }
    void ShowPlayerProfileHelper() { showPlayerProfileHelperSignal.Invoke(); }
    void ShowExperienceBarHelper() { ShowExperienceBarHelperSignal.Invoke(); }
    void OnPerkClick() { OpenPerkWindowSignal.Invoke(); }
    void OnShowWaterResource();  // what produces it
    void DispatchHideTopPanelDropDownSignal() { hideTopPanelDropDownSignal.Invoke(); }
    void DispatchSetNeighbourSignal(NeighbourModel* neighbour) { onSetNeighbourSignal.Invoke(neighbour); }
    void ChangeNeighbourVisitPanelVisible(bool visible) { onVisitPanelVisibleChangeSignal.Invoke(visible); }

    // The view counts the listeners of the shop and booster signals in its Init to decide whether
    // a purse gets its plus, so whoever opens those windows subscribes earlier.
    Signal<> moveCameraToAvatarSignal, showUserProfileWindowSignal, showCollectionsWindowSignal, showShopWindowSignal,
        showBoosterWindowSignal, showDeveloperWindowSignal, showPlayerProfileHelperSignal,
        ShowExperienceBarHelperSignal, UpdatePremiumResourceBarNotificationSignal, OpenPerkWindowSignal,
        hideTopPanelDropDownSignal;
    Signal<int> petCustomizationCountChangeSignal;
    Signal<int, bool> collectionNotificationsChangeSignal;  // how many, and whether they have just become more
    Signal<NeighbourModel*> onSetNeighbourSignal;
    Signal<bool> onVisitPanelVisibleChangeSignal;
    Signal<const std::vector<Ref<ModifierModel>>&> UpdatePerkButtonSignal;
    // The pointer is fixed, but the view fills in the points behind it as it sets up its bars.
    const Ref<UIResourcePoint> animationPoints;
    const Ref<PetPanelModel> petPanelModel = New<PetPanelModel>();
    // May stay null; the view then builds no population list.
    Ref<PopulationListModel> populationListModel;  // the population handler's
    Ref<MainResourcesProvider> mainResourcesProvider;
    Ref<PlayerModel> player;
    // The notification flag is kept as state so that a view created after the change can still
    // show it.
    bool HasPremiumResourceBarNotification = false, developerButtonEnabled = false;
};

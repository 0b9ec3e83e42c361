/*
 * Declares the top bar and the player's face that sits in it. The face reports a click through its
 * signal, and the bar turns it into requests on its model; texts about resources and survey clicks
 * leave the bar through its own two signals. The bar is created first, then given its model by
 * Init, and only then can AddVisitPanel be called. Several parts are made on the way and are null
 * until their step has run.
 */
#pragma once
#include "features/economy/costs/ResourceBars.h"
#include "features/hud/panels/TopPanelModel.h"
#include "features/social/UserItems.h"

class HudRoundButton;
class NeighbourVisitPanelView;
class PanelModelController;
class PerkPanelView;
class PetPanelView;
class PlayerProfileHandler;
class PopulationListPanel;
class SurveyView;
class VisitPanelItem;

// The player's face, without his level.
class TopPanelPlayerItem : public UserItemBase {
public:
    // Set in the constructor so that the choice stands before OnCreate builds the item.
    TopPanelPlayerItem() { plate = Plate::Face; }
    void OnCreate() override;
    using UserItemBase::Init;
    void Init(PlayerModel* player, PlayerProfileHandler* profileHandler);
    void OnUpdateNotificationCount();

    Signal<> OnPlayerItemClick;
    Ref<NotificationCircle> notificationCircle;

protected:
    void DrawLevelView() override {}
    void OnMouseClickHandler() override;
    virtual int GetNotificationsCount() const;  // what waits in the profile
    virtual bool HasRewardToTake() const;       // its badge is a tick then

    // Not owned, and null when there is no current user; both methods above test it.
    PlayerProfileHandler* handler = nullptr;
    VIEW(TopPanelPlayerItem)
};

// The bar along the top of the screen: who the player is, and what there is to spend.
class TopPanelView : public BasePanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(TopPanelModel* value);
    void OnRectChanged() override;
    void AddVisitPanel(PanelModelController* panels);
    void SetPlaceName(const std::string& name) { placeName->SetText(name); }

    // The position is in world coordinates, just below the bar the text is about.
    Signal<const std::string&, Vec2> showNotificationTextSignal;  // about a bar, and where
    Signal<> OnTakeSurveyClickSignal;
    Ref<TopPanelPlayerItem> playerItemView;
    Ref<ExperienceProgressBar> experienceProgressBar;
    Ref<TextField> placeName;
    Ref<EnergyProgressBar> _energyProgressBar;
    Ref<ResourceProgressBar> basicResourceBar, premiumResourceBar, waterResourceBar, socialResourceBar;
    Ref<NotificationCircle> _premiumResourceBarNotification;
    Ref<SceneObject> features;  // a row of small buttons below the purses
    Ref<HudRoundButton> collectionsButton, developerButton;
    // Null until the survey's conditions are first met.
    Ref<SurveyView> _surveyView;
    Ref<PerkPanelView> _perkView;
    Ref<PetPanelView> petPanel;
    // Stays null when the model has no population list.
    Ref<PopulationListPanel> populationListPanel;
    // This and the panel below are null until AddVisitPanel runs.
    Ref<VisitPanelItem> visitPanelItemView;
    Ref<NeighbourVisitPanelView> neighbourVisitPanel;

private:
    HudRoundButton* AddFeature(const char* name, const char* picture, const char* nameAlias, Signal<>& request);
    void ChangeVisitElementsVisible(bool visible);
    void OnVisitPanelVisibleChange(bool visible);
    void InitPetPanel();
    void InitSurvey();
    void OnWaterChange(int delta);
    void OnPremiumNotification();
    void OnCollectionsChange(int count, bool hasNew);
    void ShowPlayerProfileHelper();
    void ShowExperienceBarHelper();
    void UseBuyButton(ResourceProgressBar* bar, Signal<>& request);
    // Writes the bar's animation point into landing, unless the resource is null.
    void InitBar(ResourceProgressBar* bar, GameResource* resource, Ref<SceneObject>& landing);
    void OnPlayerClick();
    void OnBarNotification(ResourceProgressBar* bar, const std::string& text);
    // Null until Init, which OnRectChanged relies on to know how much it may lay out.
    Ref<TopPanelModel> model;
    VIEW(TopPanelView)
};

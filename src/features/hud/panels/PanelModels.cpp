/*
 * Keeps the state behind the display's own panels and tells the views when it changes. Setters
 * store the new value before they fire a signal; many of these signals carry no value, so
 * listeners read the model back and rely on that order. Notification flags are worked out from the
 * quest and quick access handlers, with the more important mark hiding the lesser one. Requests to
 * open offers go the other way, from the right panel's model up to PanelModelController.
 */
#include "features/hud/panels/PanelModels.h"
#include "app/base/IUserData.h"
#include "app/base/Timers.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/hud/QuickAccess.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "features/social/PlayerModel.h"
#include "services/settings/PreferencesController.h"

// Replaces the whole state instead of merging it: a call that names just a badge also resets the
// icon, timer, count and label to what HudButtonState holds by default.
void HudButtonModel::Show(const HudButtonState& state) {
    visible = true;
    badge = state.badge;
    iconUrl = state.iconUrl;
    timer = state.timer;
    note = state.note;
    multiplier = state.multiplier;
    count = state.count;
    label = state.label;
    changeSignal.Invoke();
}
// Lets go of the timer but leaves the badge, icon and label as they were; the next Show overwrites
// them.
void HudButtonModel::Hide() {
    visible = false;
    timer = nullptr;
    changeSignal.Invoke();
}

// A place that has not been set yields a default Vec2, so callers need no check of their own.
Vec2 UIResourcePoint::GetCenter(const SceneObject* place) { return place ? place->worldRect().center() : Vec2(); }

// The ids come from the game's configuration, so the table is built on each call. If two entries
// had the same id, the earlier would win.
Vec2 UIResourcePoint::GetPointByResourceId(int id) const {
    const GameConfig& config = *Library::Instance().config;
    const std::pair<int, SceneObject*> places[] = {
        {config.experienceResourceId, resExpTransform}, {config.energyResourceId, resEnergyTransform},
        {config.basicResourceId, resBasicTransform},    {config.premiumResourceId, resPremiumTransform},
        {config.waterResourceId, resWaterTransform},    {config.socialResultResourceId, resSocialTransform},
        {config.vipResourceId, resVipTransform}};
    for (auto& [resource, place] : places)
        if (resource == id) return GetCenter(place);
    // Reached only when no id matches. A listed resource whose place is null does not fall back to
    // storage; it gets the default point from GetCenter.
    return storage();
}

// Compares pointers, so setting the same pet object again fires nothing, even if its contents have
// changed.
void PetPanelModel::SetPet(PetModel* value) {
    if (pet == value) return;
    pet = value;
    petSetSignal.Invoke();
}
void PetPanelModel::Clear() {
    pet = nullptr;
    clearSignal.Invoke();
}
void PetPanelModel::ChangeHasPets(bool value) {
    // exchange stores the new value and returns the old one: false then true fires once, and a
    // second true fires nothing. Listeners already see the new flag.
    if (std::exchange(_hasAnyPet, value) != value) changeHasAnyPetsSignal.Invoke();
}

// This getter and those below read through mainResourcesProvider, which must be set before any of
// them is called.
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
    const GameConfig& config = *Library::Instance().config;
    // The level limit is inclusive: with a minimum of 5, level 5 passes and level 4 does not.
    // While the survey is switched off, the level is not read, so no provider is needed.
    return config.surveyEnabled && levelModel()->level() >= config.minimalSurveyLevel;
}

void TopPanelModel::UpdatePremiumResourceBarNotification(bool hasNotification) {
    HasPremiumResourceBarNotification = hasNotification;
    UpdatePremiumResourceBarNotificationSignal.Invoke();
}

// The left panels

void LeftPanelModel::InitQuickAccess(QuickAccessHandler* handler) {
    // The handler must not be null. The flags are not worked out here; they change when the
    // handler next fires its signal.
    quickAccessHandler = handler;
    handler->UpdateNotificationSignal.Add(this, &LeftPanelModel::UpdateQuickAccessNotifications);
}

void LeftPanelModel::UpdateQuickAccessNotifications() {
    HasQuickAccessActiveCategories = quickAccessHandler->HasActiveCategories();
    // With no active categories the two notification flags keep their former values, so read them
    // only while HasQuickAccessActiveCategories is true.
    if (HasQuickAccessActiveCategories) {
        HasQuickAccessCompleteNotification = quickAccessHandler->HasCompleteNotification();
        // A completed item outranks an exclamation: if both apply, only the complete flag is set
        // and the handler is not asked about the other.
        HasQuickAccessExclamationNotification =
            !HasQuickAccessCompleteNotification && quickAccessHandler->HasExclamationNotification();
    }
    UpdateQuickAccessButtonSignal.Invoke();
}

void LeftPanelModel::UpdateQuestBookNotification() {
    // Without a quests handler both flags become false. With a completed quest and a new one at
    // once, only the completed flag is set, so the button never has two marks to show.
    QuestBookCompletedQuestNotificationActive = questsHandler && questsHandler->HasCompletedQuest();
    QuestBookNewQuestNotificationActive = questsHandler && !QuestBookCompletedQuestNotificationActive &&
                                          (questsHandler->HasOpenDailyTask() || questsHandler->HasNewQuest());
    updateQuestNotificationsSignal.Invoke();
}

bool LeftMiddleHUDPanelModel::PlaytimeRewardsWindowForceShown() {
    return Preferences::GetInt(PlaytimeRewardsWindowForceShownKey) == 1;
}
void LeftMiddleHUDPanelModel::SetPlaytimeRewardsWindowForceShown(bool value) {
    // The bool is stored as 1 or 0, and PlaytimeRewardsWindowForceShown takes nothing but 1 as
    // shown.
    Preferences::SetInt(PlaytimeRewardsWindowForceShownKey, value);
    Preferences::Save();
}

void LeftMiddleHUDPanelModel::SetDailyBonusNotification(bool hasNotification) {
    hasDailyBonusNotification = hasNotification;
    // The button fires its own changeSignal here, before updateNotificationsSignal, so the flag
    // above has to be set first.
    hasNotification ? dailyBonusButton->Show({.badge = HudBadge::New}) : dailyBonusButton->Hide();
    updateNotificationsSignal.Invoke();
}

void LeftMiddleHUDPanelModel::SetNeighbourVisiting(bool value) {
    isVisiting = value;
    visitNeighbourSignal.Invoke(value);
}

// The player learns once that there are rewards for playing.
void LeftMiddleHUDPanelModel::onLocationLoaded() {
    onLocationLoadedSignal.Invoke();
    // Checked after the signal, so a listener that has just made the button visible counts. If the
    // button is hidden, nothing is recorded and the next load tries again.
    if (!playtimeRewardsButton->visible || PlaytimeRewardsWindowForceShown()) return;
    OnPlaytimeRewardsButtonClick();
    SetPlaytimeRewardsWindowForceShown(true);
}

// The right panels

bool FastAccessDropDownModel::hiddenStateEnabled() const {
    // Without preferences the hidden state counts as off.
    return PanelModel->preferencesController && PanelModel->preferencesController->hiddenStateEnabled();
}
// Shares its signal with the settings mark below, so listeners should read both flags again
// whichever of them changed.
void FastAccessDropDownModel::UpdateNewsNotification(bool hasNotification) {
    newsHasNotification = hasNotification;
    updateNotificationsSignal.Invoke();
}
void FastAccessDropDownModel::OnChangeSupportNotificationStatus(bool status) {
    settingsHasNotification = status;
    updateNotificationsSignal.Invoke();
}

// Runs while the controller is still being constructed; the pointer is just kept and handed on.
RightPanelModel::RightPanelModel(PanelModelController* panelModel)
    : FastAccessModelDropDown(New<FastAccessDropDownModel>(panelModel)), panelModel(panelModel) {}
void RightPanelModel::DelegateOpenSpecialOfferWindow() { panelModel->DelegateOpenSpecialOfferWindow(); }
void RightPanelModel::DelegateOpenQuestChainOfferWindow() { panelModel->DelegateOpenQuestChainOfferWindow(); }
// The list is taken by value and moved in, replacing the former one whole.
void RightPanelModel::SetLocalRatings(Shortcuts value) {
    _localRatings = std::move(value);
    localRatingsChangedSignal.Invoke();
}

RightBottomPanelModel::RightBottomPanelModel(UIResourcePoint* animationPoints) : animationPoints(animationPoints) {}
void RightBottomPanelModel::SetEpisodes(std::vector<HudEpisodeButton> value) {
    episodes = std::move(value);
    episodesChangedSignal.Invoke();
}

void RightBottomPanelModel::ShowVisitViews(bool value) {
    // The signal has no argument, unlike the one in SetNeighbourVisiting, so listeners depend on
    // this flag being set first.
    VisitViewsVisible = value;
    visitViewVisibleSignal.Invoke();
}

void RightBottomPanelModel::UpdateBuildButtonNotifications(int notificationsCount) {
    // The count replaces the former one and is not added to it: 3 followed by 1 leaves 1.
    BuildButtonNotifications = notificationsCount;
    OnUpdateBuildButtonNotifications.Invoke();
}

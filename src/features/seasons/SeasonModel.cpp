/*
 * Runs a season from its creation to its removal. AfterNew builds the timers, tabs and modifiers
 * that later calls rely on; Update then copies each server record into the model and announces the
 * change, and Activate links the running season to the game once. Dispose stops and disconnects
 * everything, and Release drops the objects held. The window methods create their models on first
 * use and show them again later, while the state signal keeps the panel shortcut in step.
 */
#include "features/seasons/SeasonModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/seasons/QuickAccessSeasonButton.h"
#include "features/seasons/SeasonCategories.h"
#include "features/seasons/SeasonTimers.h"
#include "features/seasons/SeasonWindowModels.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/pass/SeasonLevels.h"
#include "features/seasons/ratings/SeasonRating.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"

Ref<SeasonModel> SeasonData::CreateModel(IUserData* userData) { return New<SeasonModel>(this, userData); }

SeasonModel::SeasonModel(SeasonData* staticData, IUserData* userData)
    : staticData(staticData),
      userData(userData),
      uiModel(userData->uiModel()),
      mainResource(userData->resourcesHandler()->GetResource(staticData->pointResourceId)) {}

SeasonModel::~SeasonModel() = default;

// Must run before Update, which uses the timers unchecked. The helpers are given the model itself,
// whose plain fields the constructor has already set.
void SeasonModel::AfterNew() {
    activeTimerBehavior = New<SeasonTimerBehavior>(this, userData->timerController());
    resetTimerBehavior = New<SeasonDailyTaskResetTimerBehavior>(this, userData->timerController());
    ratingTimerBehavior = New<SeasonRatingTimerBehavior>(this, userData->timerController());
    CreateCategories();
    modifierController = New<EntityModifiersController>(userData->modifiersHandler(), this);
    modifierController->InitEntityModifiers();
    InitLevelModel();
    // Connected last, so a state signal raised during the set-up wouldn't reach the shortcut.
    changeStateSignal.Add(this, &SeasonModel::UpdateShortcut);
}

bool SeasonModel::isLevelReached() const { return userData->player()->level() >= staticData->minLevel; }
bool SeasonModel::isRatingEnabled() const {
    // The count converts to bool: 0 is false, any match is true.
    return std::ranges::count(Library::Instance().config->ratingResourceIds, staticData->pointResourceId);
}
bool SeasonModel::isSeasonSeen() const {
    return std::ranges::count(userData->userPreferences()->seenSeasons, instanceId());
}
bool SeasonModel::canSkipResetTimer() const { return userData->userPreferences()->seasonDeveloperMode(); }

// Its life

void SeasonModel::InitStartSchedule(int timeLeft) {
    // The start countdown exists only for seasons that pass through here, which is why Dispose
    // checks it for null.
    startTimerBehavior = New<SeasonStartTimerBehavior>(userData->seasonsHandler(), this, userData->timerController());
    startTimerBehavior->UpdateTime(timeLeft);
}

void SeasonModel::Update(const RawUserSeasonData& data) {
    isNew = data.is_new == 1;
    activeTimerBehavior->UpdateTime(data.time_left);
    resetTimerBehavior->UpdateTime(data.reset_time_left);
    ratingTimerBehavior->UpdateTime(data.rating_delay_time_left);
    if (enableEntities()) SetPremiumPassActivated(data.premium_pass == 1);  // before anything that can fail
    // Fields missing from the record become 0 instead of keeping their last value.
    levelSkipCount = data.skip_count.value_or(0);
    ranking = data.ranking.value_or(0);
    UpdateDailyTaskSlots(data);
    if (enableEntities() && data.global_task_stage) UpdateGlobalTaskStage(*data.global_task_stage);
    UpdateAchievedLevels(data);
    if (enableEntities()) UpdatePremiumPassProduct();
    UpdateLevel(data.level.value_or(0));
    // Comes after the fields, slots and levels are filled, so listeners such as UpdateShortcut
    // don't see a half-updated season.
    changeStateSignal.Invoke();
    RewardCategory()->UpdateCategoryNotificationsCount();
}

void SeasonModel::Start() {
    if (!isProcessing()) userData->SendCommand(New<SeasonStartCommand>(this));
}

void SeasonModel::Activate() {
    // Lets repeated calls through harmlessly: the first successful one does the work. While the
    // entities are disabled the flag stays false, so a later call can still activate the season.
    if (!enableEntities() || isActivated) return;
    isActivated = true;
    // Uses the stage index that UpdateGlobalTaskStage stores, so the record should be applied
    // before activation.
    Library::Instance().InitSeasonPlanProductionResources(instanceId(), _activeStageIndex);
    userData->seasonsHandler()->LinkEntities(this);
    InitView();
    UpdatePerkCategory();
}

void SeasonModel::InitView() {
    uiModel->panelModel->AddSeason(this);
    // The panel gets the season in any case, but the start window waits for all three conditions.
    // If only the location isn't ready, isNew stays true and a later call can still show the
    // window.
    if (!isNew || !enableEntities() || !userData->seasonsHandler()->isLocationReady) return;
    // Cleared before the window opens, so another call meanwhile doesn't open it twice.
    isNew = false;
    ShowStartSeasonWindow();
    // Reports that the season was presented; the local flag alone lasts only until Update reads
    // is_new again.
    userData->SendCommand(New<SeasonViewCommand>(this));
}

void SeasonModel::Dispose() {
    for (auto& countdown : {startTimerBehavior, activeTimerBehavior, resetTimerBehavior, ratingTimerBehavior})
        if (countdown && countdown->timer) countdown->Clear();
    ClearDailyTaskSlots();
    // The list is emptied before the stages are cleared, so code reached from Clear finds no stage
    // that is half gone.
    for (auto& stage : std::exchange(_stageModels, {})) stage->Clear();
    // Must precede the RemoveAll calls and tells the panel to drop the season. Afterwards
    // UpdateShortcut is disconnected, so a late state change can't bring the button back.
    OnClearSignal.Invoke(this);
    changeStateSignal.RemoveAll();
    updateCategorySignal.RemoveAll();
    stageChangeSignal.RemoveAll();
    skipLevelCompleteSignal.RemoveAll();
    completeSignal.RemoveAll();
}

// Lets go of slots, stages, levels and tabs. Several were created with this model as their
// argument, so dropping them also ends links back to it.
void SeasonModel::Release() {
    dailyTaskSlots.clear();
    _stageModels.clear();
    levelModels.clear();
    categories.clear();
    premiumPassProductModel = nullptr;
}

void SeasonModel::SkipResetTimer() { userData->SendCommand(New<DeveloperSeasonResetTimerSkip>(this)); }

// Its tabs

void SeasonModel::CreateCategories() {
    // Kept in its own field whether or not it is listed, so UpdatePerkCategory can add the same
    // tab later.
    PerkCategory = New<SeasonPerksCategoryModel>(this);
    categories.push_back(New<SeasonTaskCategoryModel>(this));
    categories.push_back(New<SeasonRewardCategoryModel>(this));
    if (isRatingEnabled()) categories.push_back(New<SeasonRatingCategoryModel>(this));
    UpdatePerkCategory();
}

// Perks count only while their season runs, so their tab may come late.
void SeasonModel::UpdatePerkCategory() {
    // The name check prevents a second copy, as this runs at creation and again on activation. A
    // tab once added isn't taken out here when the perks disappear.
    if (!GetPerks().empty() && !GetCategoryByName(SeasonCategoryName::PERKS)) categories.push_back(PerkCategory);
}

SeasonCategoryModelBase* SeasonModel::GetCategoryByName(const std::string& name) const {
    auto found = std::ranges::find(categories, name, [](auto& category) { return category->name(); });
    // Null when the season has no such tab, as with perks that haven't arrived.
    return found == categories.end() ? nullptr : found->get();
}

// Its windows

void SeasonModel::ShowSeasonWindow(const std::string& activeCategoryName) {
    // A season still to come gets the countdown window, whatever tab was asked for.
    if (isNotStarted()) return ShowComingSeasonWindow();
    if (!windowModel) windowModel = New<SeasonPassWindowModel>(this);
    // The model is reused, so the tab is set on every call; otherwise the window would reopen on
    // the last one requested.
    windowModel->activeCategoryName = activeCategoryName.empty() ? SeasonCategoryName::TASK : activeCategoryName;
    uiModel->ShowWindow(windowModel);
}

void SeasonModel::ShowComingSeasonWindow() {
    if (!upcomingSeasonWindowModel) upcomingSeasonWindowModel = New<SeasonPassUpcomingWindowModel>(this);
    uiModel->ShowWindow(upcomingSeasonWindowModel);
}

void SeasonModel::ShowStartSeasonWindow() {
    if (!startSeasonWindowModel) startSeasonWindowModel = New<SeasonPassStartWindowModel>(this);
    uiModel->ShowWindow(startSeasonWindowModel, false, true);
}

void SeasonModel::ShowCompletedTasks() {
    if (!completedTaskWindowModel) completedTaskWindowModel = New<SeasonTaskWindowModel>(this);
    uiModel->ShowWindow(completedTaskWindowModel, true);
    userData->analytics()->SeasonCompletedTasksView(instanceId());
}

void SeasonModel::ShowBasicPassNotification() {
    uiModel->ShowInfoNotification(Translate("ui_season_basic_pass_notification"));
}

void SeasonModel::AfterSeasonPassWindowOpen() {
    TakeNewQuests();
    userData->seasonsHandler()->showPassWindowSignal.Invoke();
    // New quests are taken first and rewards after a delay. If the season is still processing by
    // then, GetCompletedQuestRewards sends nothing.
    Ticker::SetTimeout(this, [this] { GetCompletedQuestRewards(); }, 500);
}

void SeasonModel::SendSeasonWasSeen() { userData->userPreferences()->SaveLastSeenSeason(instanceId()); }

// A season without dates of its own has begun when the player came to it.
std::string SeasonModel::GetFormattedAvailableDate() const {
    // Now plus the time left. With now at 1,000,000, 3,600 left and a length of 86,400, the end is
    // 1,003,600 and the start 917,200. Each fixed date replaces its own computed one
    // independently, so the two kinds can mix.
    const int ownEnd = DateTimeExtension::TimeFrom1970() + timer()->time();
    const int start = staticData->startTime ? staticData->startTime : ownEnd - staticData->time;
    const int end = staticData->endTime ? staticData->endTime : ownEnd;
    return StringUtils::ConvertUnixTimeToDate(start) + " - " + StringUtils::ConvertUnixTimeToDate(end);
}

// Its button

TemporaryPanelInternalItem* SeasonModel::GetInternalItemPrefab() const {
    return PrefabUtil::GetPrefab<QuickAccessSeasonButton>("Prefabs/Buttons/QuickAccessSeasonButton");
}

void SeasonModel::OnShortcutClick() {
    // With the entities disabled only the rating is of interest. Otherwise 2 waiting rewards open
    // the reward tab and 0 the task tab.
    if (!enableEntities()) return ShowSeasonWindow(SeasonCategoryName::RATING);
    ShowSeasonWindow(GetAvailableRewardsCount() > 0 ? SeasonCategoryName::REWARD : SeasonCategoryName::TASK);
}

// Picks one of two signals and raises it with this season: a change keeps the button up to date, a
// clear removes it.
void SeasonModel::UpdateShortcut() { (hasShortcut() ? OnChangeSignal : OnClearSignal).Invoke(this); }

/*
 * Works out what a build menu entry means to the player now, by setting its static record against
 * his level, location, research, season and number of objects built. UpdateDataByLevel picks the
 * record's entry for a level and has to run before the limits, level or rewards are read. The
 * separate locks come together in isOffered and canUse. HandleBuild remembers turn and position
 * before it calls BuildWare, and OnPurchaseComplete takes them up again once the missing resources
 * are bought. Prices and rewards are made on demand and cached.
 */
#include "features/economy/wares/WareModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Wares.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/WareCategories.h"
#include "features/events/EventModel.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/hud/actions/WareActions.h"
#include "features/production/research/ResearchHandler.h"
#include "features/seasons/SeasonModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/visit/VisitHandler.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/UserEntityCounter.h"

WareModel::WareModel(AbstractWareData* staticModel, IUserData* userData)
    : staticModel(staticModel), userData(userData), questLocker(New<QuestLocker>(userData)) {
    questLocker->SetQuestIds(staticModel->requiredQuestIds);
}
// Kept out of the header, which only declares in advance the record types that its Ref members
// hold.
WareModel::~WareModel() = default;

UserEntityCounter* WareModel::entityCounter() const { return userData->entityCounter(); }
int WareModel::playerLevel() const { return userData->resourcesHandler()->GetLevel(); }

int WareModel::libraryId() const { return staticModel->id; }
const std::vector<std::string>& WareModel::categories() const { return staticModel->categories; }
int WareModel::locationId() const { return staticModel->locationId(); }
bool WareModel::isSocial() const { return staticModel->isSocial(); }
std::string WareModel::GetName() const {
    auto* preferences = userData->userPreferences();
    // There may be no preferences yet, which counts as tips being off. With them on, a ware titled
    // Barn with id 12 reads "Barn [id:12]", in the purchase text too.
    return preferences && preferences->developerTipsVisible() ? GetDebugInfo() : title();
}
std::string WareModel::GetDebugInfo() const { return title() + " [id:" + std::to_string(libraryId()) + "]"; }
const std::string& WareModel::title() const { return staticModel->name; }
std::string WareModel::iconUrl() const { return staticModel->iconUrl; }
const std::string& WareModel::GetDescription() {
    // Translated on first use and then kept; only an empty text is looked up again.
    return description.empty() ? description = Translate(staticModel->descriptionAlias) : description;
}
const std::string& WareModel::GetActionButtonLabel() const {
    if (actionText.empty())
        actionText = Translate(staticModel->actionAlias.empty() ? "ui_button_build" : staticModel->actionAlias);
    return actionText;
}
std::string WareModel::purchaseDescription() const {
    return Translate("ui_buy_resource_ware_object") + "\n'" + GetName() + "'";
}
std::string WareModel::requiredQuestDescription() const {
    return Translate(AbstractWareData::RequiredQuestDescription);
}
const std::string& WareModel::GetPlaceMode() const { return staticModel->placeMode; }
const std::string& WareModel::GetCursorTextureName() const { return staticModel->cursorIconTextureName(); }
int WareModel::GetIndex(const std::string& category) const { return staticModel->GetIndex(category); }
bool WareModel::IsBelongToCategory(const std::string& category) const {
    return staticModel->IsBelongsToCategory(category);
}
int WareModel::seasonStageIndex() const { return staticModel->seasonStageIndex; }
bool WareModel::levelUpDisabled() const { return staticModel->levelUpDisabled; }

// Levels

void WareModel::UpdateDataByLevel(int level) {
    // The cached rewards belong to the old entry and nothing else would notice the change, so they
    // have to go before the new entry is used.
    ResetCosts();
    levelLimitData = GetWareDataByLevel(level, false);
}
LevelLimitData* WareModel::GetWareDataByLevel(int level, bool canGetNull) const {
    return staticModel->GetLevelLimitData(level, canGetNull);
}
int WareModel::level() const { return levelLimitData->level; }
int WareModel::GetBuildLimit() const { return levelLimitData->limit; }
int WareModel::GetUnlockedLimit() const {
    // Compares with the level just below this entry's own, not below the player's. With a limit of
    // 5 here and 3 before, the result is 2. The first entry has nothing before it and gives 0, not
    // its whole limit.
    LevelLimitData* before = GetWareDataByLevel(level() - 1, true);
    return before ? levelLimitData->limit - before->limit : 0;
}
// Compares the entries themselves, not their values: new means that the first entry of the record
// is the current one. The record needs at least one.
bool WareModel::IsNew() const { return levelLimitData == staticModel->levelLimits.front(); }

// Locks

bool WareModel::isEnabledForLevel() const { return playerLevel() >= level(); }
bool WareModel::hasRequiredResearch() const { return staticModel->requiredResearchId > 0; }
BaseResearchModel* WareModel::GetLockedResearch() const {
    return FindResearch(userData, staticModel->requiredResearchId);
}
bool WareModel::isLockedByResearch() const { return GetLockedResearch() && !GetLockedResearch()->completed; }
// Milder than isLockedByResearch, which holds until the research is completed. Between start and
// completion the ware is therefore offered in the menu but can't be used.
bool WareModel::isLockedForStoreByResearch() const {
    return GetLockedResearch() && !GetLockedResearch()->isResearchStarted();
}
void WareModel::ShowResearchWindow() const { ::ShowResearchWindow(userData, staticModel->requiredResearchId); }
bool WareModel::IsLockedBySeasonStage() const {
    const SeasonModel* running = season();
    // Without a running season nothing is locked here. A ware for stage 2 is locked while stage 1
    // is active and opens when stage 2 begins.
    return running && running->activeStageIndex() < seasonStageIndex();
}
bool WareModel::isEnabledForVipLevel() const {
    // Level 0 asks for nothing, not even a player; any higher one is refused while there is no
    // player model.
    return staticModel->vipLevel == 0 || (userData->player() && userData->player()->vipLevel >= staticModel->vipLevel);
}
bool WareModel::isCanBuildHere() const {
    // On a visit only presents for the visited location can be placed; at home it is the reverse,
    // and presents are refused everywhere.
    if (userData->locationHandler()->isVisiting())
        return isSocial() && locationId() == userData->visitHandler()->locationId;
    return !isSocial() && userData->locationHandler()->IsActiveLocation(locationId());
}
bool WareModel::isOffered() const {
    // Level, quest and season stage are left out on purpose of showing the ware with its lock;
    // they count in canUse.
    return alive() && !IsHidden() && !isLockedForStoreByResearch() && isEnabledForVipLevel();
}
bool WareModel::canUse() const {
    return !isOver() && isOffered() && isEnabledForLevel() && !isLockedByQuest() && !isLockedByResearch() &&
           isEnabledToBuild() && isCanBuildHere() && !IsLockedBySeasonStage();
}

// Time

int WareModel::eventId() const { return staticModel->eventId; }
int WareModel::episodeId() const { return staticModel->episodeId; }
int WareModel::seasonId() const { return staticModel->seasonId; }

int WareModel::GetTime() const {
    // The first host with a timer decides, in the order event, episode, season. A host without a
    // timer is passed over, and with none at all the result is 0.
    for (const ILocationHost* host : std::initializer_list<const ILocationHost*>{eventModel(), episode(), season()})
        if (host && host->timer()) return host->timer()->time();
    return 0;
}

// Prices

const std::vector<Ref<CostModel>>& WareModel::GetBuildCostModels() const {
    // The entry depends on the player's level and on how many he has built, so each new object can
    // bring another price. It is looked up on every call, and the cached models are kept only
    // while it stays the same. The returned reference shows the new prices after a rebuild.
    LevelLimitData* entry = staticModel->GetLevelLimitDataByBuildCount(playerLevel(), GetBuildObjectCount());
    if (buildCostModels.empty() || entry != pricedBy)
        buildCostModels = userData->resourcesHandler()->CreateCostModels(entry->costs, CostTarget::WARE);
    pricedBy = entry;
    return buildCostModels;
}

void WareModel::SetBuildCostModels(std::vector<Ref<CostModel>> value) {
    buildCostModels = std::move(value);
    // Marks the given prices as belonging to the present entry; otherwise the next
    // GetBuildCostModels could replace them at once. They last until the entry changes or
    // ResetCosts runs, and an empty list is not kept.
    pricedBy = staticModel->GetLevelLimitDataByBuildCount(playerLevel(), GetBuildObjectCount());
}

void WareModel::ResetCosts() {
    // pricedBy can stay as it is, since an empty list is rebuilt whatever the entry.
    buildCostModels.clear();
    socialRewards.clear();
}

const std::vector<Ref<CostModel>>& WareModel::GetSocialRewards() {
    // An empty result doesn't count as cached, so a ware without social rewards goes through the
    // steps below on each call.
    if (!socialRewards.empty()) return socialRewards;
    ResourcesHandler* resources = userData->resourcesHandler();
    socialRewards = resources->CreateCostModels(levelLimitData->rewards, "");
    // Filtered before sorting, and sorted by resource id so that the order doesn't depend on the
    // record.
    std::erase_if(socialRewards, [=](auto& reward) { return !resources->IsSocialReward(reward->resource); });
    std::ranges::sort(socialRewards, {}, [](auto& reward) { return reward->resourceId(); });
    return socialRewards;
}

std::vector<Ref<RandomSetChoice>> WareModel::GetRandomChoices() const { return {}; }

bool WareModel::isEnoughResourcesToBuild() {
    return userData->resourcesHandler()->CheckCostModels(GetBuildCostModels());
}
bool WareModel::CheckCostsAndConfirm() {
    // A ware whose time is over gives false without opening the purchase window; only missing
    // resources open it.
    if (isOver()) return false;
    const bool enough = isEnoughResourcesToBuild();
    if (!enough) ShowPurchaseResourceWindow();
    return enough;
}
void WareModel::ShowPurchaseResourceWindow() { userData->resourcesHandler()->OpenPurchaseWindow(this); }
int WareModel::GetPremiumCostAmount() const {
    return ResourcesHandler::GetPremiumAmountFromCosts(GetBuildCostModels());
}
int WareModel::spinnerMaxCount() const {
    // With several entries the price can change from one object to the next, so only one is bought
    // at a time. With a single entry the rest of the limit is open: a limit of 10 with 4 built
    // gives 6.
    if (staticModel->levelLimits.size() > 1) return 1;
    return levelLimitData->limit < 1 ? 0 : levelLimitData->limit - GetBuildObjectCount();
}
// Takes the remembered turn and position and clears them in the same step, so that a later
// purchase doesn't build at an old place. The drag isn't resumed.
void WareModel::OnPurchaseComplete() { BuildWare(std::exchange(isFlipped, false), false, std::exchange(iso, {})); }

// Building

void WareModel::HandleBuild(bool flipped, bool activatedDrag, std::optional<Point> position) {
    // Things may have changed since the card was drawn, so time, count, level and place are tested
    // again. A refusal returns the cursor to its main mode and leaves the remembered position
    // alone.
    if (isOver() || !isEnabledToBuild() || !isEnabledForLevel() || !isCanBuildHere())
        return userData->cursorModesController()->SetModeMain();
    // Stored before BuildWare, so that a purchase begun in there finds both values in
    // OnPurchaseComplete.
    iso = position;
    isFlipped = flipped;
    BuildWare(flipped, activatedDrag, position);
}

void WareModel::ExecuteResearchHelper(IUserData*) {
    auto show = New<ShowWaresWindowAction>(userData, std::vector{libraryId()});
    // Shown from the callback, after the closing; opened earlier, the window would be closed with
    // the others.
    userData->uiModel()->CloseAllWindows([show] { show->Execute(); });
}

void WareModel::NavigateToWarePanel() {
    // Passes this ware as the only concrete one, so the panel opens on it. Presents are skipped.
    if (!isSocial()) userData->entityWaresHandler()->ShowWaresPanel(GetWareCategoryModels(), {}, {this}, false);
}

std::vector<Ref<WareCategoryModel>> WareModel::GetWareCategoryModels() const {
    std::vector<Ref<WareCategoryModel>> tabs;
    for (auto& category : userData->entityWaresHandler()->GetCategories()) {
        tabs.push_back(New<WareCategoryModel>(category->name()));
        // The tab for new wares is locked even if the ware belongs to it. WarePanelView takes a
        // locked tab together with a single ware as the sign to centre the card.
        tabs.back()->isLocked = category->name() == WareCategory::NEW || !IsBelongToCategory(category->name());
    }
    return tabs;
}

// In lists

BaseRenderableItem* WareModel::Render(const std::string& itemType) {
    // Only this type goes through the virtual hook, where subclasses can change the card. The
    // hook's default calls TemplatedItem directly; calling Render again would never end.
    return itemType == "ware-item" ? RenderWareItem() : TemplatedItem::Render(itemType);
}
BaseRenderableItem* WareModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    return itemType == "ware-item" ? ReRenderWareItem(item) : TemplatedItem::ReRender(itemType, item);
}
std::string WareModel::ItemTemplate(const std::string& itemType) {
    // The name from wareItemType becomes the prefab's path, so BaseWareItem gives
    // "Prefabs/Items/BaseWareItem".
    if (itemType == "ware-item") return "Prefabs/Items/" + wareItemType();
    if (itemType == "ware-social-item") return "Prefabs/Items/WareSocialItem";
    if (itemType == "unlocked-item") return "Prefabs/Items/WareUnlockedItem";
    if (itemType == "unlocked-item-big") return "Prefabs/Items/WareUnlockedItemBig";
    return ResearchTemplate(itemType);
}

void WareModel::ReportPurchase() {
    const int premium = GetPremiumCostAmount();
    // Wares with id 0 and purchases without premium currency are not reported. Of several
    // categories the first one stands for the ware.
    if (libraryId() && premium > 0)
        Analytics().BuyWare(libraryId(), premium, categories().empty() ? "" : categories().front());
}

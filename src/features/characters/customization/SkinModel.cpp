/*
 * Answers whether an outfit can be listed, bought or unlocked, and passes on what the player asks
 * for. Fixed facts come from SkinData, while stock, research and VIP level are asked of the user's
 * handlers on each call, so those answers follow the game; the level flag and the cost models are
 * kept in the model. Views learn of changes through changeSignal. BuyHandler starts a purchase and
 * UnlockHandler the use of a token, and both refuse while the outfit is in use or its time is
 * over.
 */
#include "features/characters/customization/SkinModel.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/research/ResearchHandler.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "foundation/PrefabUtil.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/windows/ObjectWindowModels.h"

SkinModel::SkinModel(SkinData* staticModel, IUserData* userData)
    : staticModel(staticModel), userData(userData), questLocker(New<QuestLocker>(userData)) {
    questLocker->SetQuestIds(staticModel->requiredQuestIds());
}
SkinModel::~SkinModel() = default;

int SkinModel::id() const { return staticModel->id; }
int SkinModel::outfitId() const { return staticModel->outfitId; }
int SkinModel::index() const { return staticModel->index; }
int SkinModel::outfitLevel() const { return staticModel->level(); }
// OutfitUnlockCommand calls Use on this same outfit, so a second tap is refused while the first
// purchase is under way.
bool SkinModel::isProcessing() const { return IsInUse(staticModel->outfit); }
bool SkinModel::isFree() const { return staticModel->isFree(); }
std::string SkinModel::description() const { return staticModel->description(); }
std::string SkinModel::iconUrl() const {
    // The portrait stands in when the data names no preview.
    return staticModel->previewFileUrl.empty() ? portraitIconUrl : staticModel->previewFileUrl;
}
std::string SkinModel::GetName() const { return Translate(staticModel->alias); }
std::string SkinModel::GetDebugTitle() const {
    return fmt::format("{} id:{}, outfitId:{}", GetName(), id(), outfitId());
}

std::string SkinModel::GetTitle() const {
    auto* preferences = userData->userPreferences();
    return preferences && preferences->developerTipsVisible() ? GetDebugTitle() : GetName();
}

EntityUnlockRewardData SkinModel::GetUnlockRewardData() const {
    return {.headerText = Translate("ui_share_header_outfit"),
            .descriptionText = Translate("ui_share_outfit_unlock_description", {{"outfit_name", GetName()}}),
            .backgroundImageUrl = userData->locationHandler()->GetLocationContextImageUrl(false),
            .iconUrl = iconUrl()};
}

void SkinModel::Change(bool& flag, bool value) {
    // Setting a flag to the value it already has sends no signal, which spares the views a
    // needless redraw.
    if (std::exchange(flag, value) != value) DispatchChangeSignal();
}

void SkinModel::DispatchChangeSignal() { changeSignal.Invoke(); }

EnhancedScrollerCellView* SkinModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/SkinItem");
}

// Its locks

bool SkinModel::isAvailable() const {
    // A token that is out of stock hides the outfit, unless it has a price as well or is among the
    // unlocked ones.
    const bool canBeHad = isSetInUnlockedOutfits || !isLockedByOutfitResource() || hasPrice();
    // An outfit whose time has ended stays listed only for a player who has it.
    return isEnableForVipLevel() && canBeHad && (alive() || _unlocked) && !isLockedForLoaderByResearch();
}

bool SkinModel::isWithinReach() const {
    // An unlocked outfit passes at once; level, time, quest and research matter only for a locked
    // one.
    return _unlocked || (_isEnableForLevel && !isOver() && !IsLockedByQuest() && !IsLockedByResearch());
}
// This works in one direction: once the level was reached, a lower number doesn't lock the outfit
// again. For an outfit of level 5 that starts locked, calls with 4, 5 and 3 give false, true and
// true.
void SkinModel::UpdateByLevel(int level) { _isEnableForLevel = _isEnableForLevel || level >= outfitLevel(); }

bool SkinModel::isEnableForVipLevel() const {
    // 0 or less means that no VIP level is asked for. Where one is, a missing VIP handler counts
    // as not having it.
    if (staticModel->vipLevel() <= 0) return true;
    VipLevelHandler* vip = userData->resourcesHandler()->vipLevelHandler;
    return vip && vip->Level() >= staticModel->vipLevel();
}

GameResource* SkinModel::requiredResource() const {
    const int resourceId = staticModel->requiredResourceId();
    return resourceId ? userData->resourcesHandler()->GetResource(resourceId) : nullptr;
}

bool SkinModel::isLockedByOutfitResource() const {
    return !_unlocked && requiredResource() && requiredResource()->amount() == 0;
}
bool SkinModel::isEnabledForUnlockByResource() const { return requiredResource() && requiredResource()->amount() > 0; }
int SkinModel::unlockerResourceId() const {
    // 0 tells ConfirmSkinBuyAction and OutfitUnlockCommand to charge the price instead of a token.
    return isEnabledForUnlockByResource() ? staticModel->requiredResourceId() : 0;
}

bool SkinModel::IsResearchRequire() const { return staticModel->requiredResearchId() > 0; }
void SkinModel::ShowResearchWindow() { ::ShowResearchWindow(userData, staticModel->requiredResearchId()); }

bool SkinModel::IsLockedByResearch() const {
    // An outfit without a matching research isn't locked by it. This lock lasts until the research
    // is completed, the one for the loader only until it has started, so in between the outfit can
    // be listed with its research lock still on.
    auto* research = FindResearch(userData, staticModel->requiredResearchId());
    return research && !research->completed;
}

bool SkinModel::isLockedForLoaderByResearch() const {
    auto* research = FindResearch(userData, staticModel->requiredResearchId());
    return research && !research->isResearchStarted();
}

bool SkinModel::hasPrice() const {
    // Entries of 0 don't count, so a list made up of them is no price.
    return std::ranges::any_of(staticModel->costs(), [](const CostData& cost) { return cost.delta != 0; });
}
bool SkinModel::isEnoughToUnlock() const { return userData->resourcesHandler()->CheckCostModels(GetCosts()); }

const std::vector<Ref<CostModel>>& SkinModel::GetCosts() const {
    // The cost models are made on first use and kept; a list that comes out empty is asked for
    // again on the next call.
    if (_costs.empty())
        _costs = userData->resourcesHandler()->CreateCostModels(staticModel->costs(), CostTarget::SKIN_UNLOCK);
    return _costs;
}

// Its time

int SkinModel::eventId() const { return staticModel->eventId(); }
int SkinModel::episodeId() const { return staticModel->episodeId(); }
int SkinModel::seasonId() const { return staticModel->seasonId(); }

// The badge

bool SkinModel::HasNotification() const {
    auto* customization = userData->customizationHandler();
    // An outfit that the player already has, or can't get yet for want of level or research, has
    // no badge, even if it was never viewed.
    return customization && !customization->WasOutfitViewed(outfitId()) && !_unlocked && _isEnableForLevel &&
           !IsLockedByResearch();
}

void SkinModel::OnOutfitViewed() {
    // This check also protects the next line: HasNotification is false without a customization
    // handler, so the handler exists from here on.
    if (!HasNotification()) return;
    userData->customizationHandler()->OnOutfitViewed(outfitId());
    OnOutfitViewedSignal.Invoke();
}

// What the player asks for

void SkinModel::Apply() { applySkinSignal.Invoke(outfitId()); }
Signal<>& SkinModel::OnOutfitUnlockCompleteSignal() const {
    // The signal is found by outfit id in the handler, not kept in this model, so a listener added
    // through one model also hears of a purchase made through another model of the same outfit.
    return userData->customizationHandler()->outfitUnlockSignals[outfitId()];
}

void SkinModel::BuyHandler() {
    if (isProcessing() || isOver()) return;
    // If the player has too little, the purchase window opens and nothing is unlocked by this
    // call.
    if (isEnoughToUnlock()) Unlock();
    else ShowBuyResourceWindow();
}

void SkinModel::UnlockHandler() {
    // The token is checked again at the tap, since it may have been spent after the button was
    // drawn.
    if (!isProcessing() && !isOver() && isEnabledForUnlockByResource()) Unlock();
}

void SkinModel::ShowBuyResourceWindow() { userData->resourcesHandler()->OpenPurchaseWindow(this); }
std::string SkinModel::purchaseDescription() const { return Translate("ui_buy_resource_skin"); }
std::string SkinModel::purchaseButtonText() const { return Translate("ui_button_buy"); }

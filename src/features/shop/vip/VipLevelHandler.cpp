/*
 * Builds the table of VIP levels from the library and works out the player's level, the next one
 * and the bonuses of all levels reached. SetLevel derives all of this state: the constructor calls
 * it quietly, while UpdateLevel calls it and then tells the listeners, along with the costs that
 * belong to the new level. The level models find their way back to the handler through
 * ResourcesHandler, so its vipLevelHandler must be set before they are asked for the VIP resource
 * or a previous level.
 */
#include "features/shop/vip/VipLevelHandler.h"
#include "app/base/IUserData.h"
#include "data/WindowConfigs.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/vip/VipLevelsWindowModel.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"

GameResource* VipLevelModel::VipResource() const { return resourcesHandler->vipLevelHandler->VipResource; }

// Made at the first call and then kept. A level without rewards stays empty, so it asks again each
// time.
const VipLevelModel::Costs& VipLevelModel::Rewards() {
    if (rewards.empty()) rewards = resourcesHandler->CreateCostModels(staticModel->rewards, "");
    return rewards;
}
const VipLevelModel::Costs& VipLevelModel::AdditionalRewards() {
    if (additionalRewards.empty()) additionalRewards = GetAdditionalRewards();
    return additionalRewards;
}
VipLevelModel::Costs VipLevelModel::GetAdditionalRewards() const {
    return resourcesHandler->CreateCostModels(staticModel->additionalRewards, "");
}
// Copies the list, so callers may change it without touching the cached one. The plain rewards in
// it are still the cached models, the additional ones are new.
VipLevelModel::Costs VipLevelModel::GetTotalRewards() {
    Costs total = Rewards();
    for (auto& cost : GetAdditionalRewards()) total.push_back(cost);
    return total;
}

// Levels 0 and 1 have no previous level; level 3 looks up level 2.
VipLevelModel* VipLevelModel::GetPreviousLevel() const {
    return Level() < 2 ? nullptr : resourcesHandler->vipLevelHandler->GetVipLevelDataByLevel(Level() - 1);
}
bool VipLevelModel::HasResourceReward(int resourceId) const {
    return std::ranges::any_of(staticModel->additionalRewards,
                               [=](auto& cost) { return cost.resourceId == resourceId; });
}

// The member pointer says which icon's file id to read, so one function serves all the icons. A
// level without a ui config gets an empty URL.
static std::string Url(const VipLevelData& level, int VipLevelUIConfig::* file) {
    return level.uiConfig ? Library::Instance().GetFileUrl((*level.uiConfig).*file) : "";
}
std::string VipLevelModel::LockIconUrl() const { return Url(*staticModel.get(), &VipLevelUIConfig::lockFileId); }
std::string VipLevelModel::UnlockIconUrl() const { return Url(*staticModel.get(), &VipLevelUIConfig::unlockFileId); }
std::string VipLevelModel::EmptyLockIconUrl() const {
    return Url(*staticModel.get(), &VipLevelUIConfig::emptyLockFileId);
}
EnhancedScrollerCellView* VipLevelModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/VipLevelScrollItem");
}

VipLevelHandler::VipLevelHandler(IUserData* userData, ResourcesHandler* resourcesHandler)
    : VipResource(resourcesHandler->GetResource(Library::Instance().config->vipResourceId)),
      userData(userData),
      resourcesHandler(resourcesHandler) {
    for (auto& data : Library::Instance().vipLevels) LevelModels.push_back(New<VipLevelModel>(data, resourcesHandler));
    // Must follow the filling of LevelModels, which SetLevel walks through. Without a player the
    // level is 0.
    SetLevel(userData->player() ? userData->player()->vipLevel : 0);
}
// Stands here because VipLevelsWindowModel, which a member refers to, is a complete type in this
// file and only declared in the header.
VipLevelHandler::~VipLevelHandler() = default;

VipLevelModel* VipLevelHandler::GetZeroLevelModel() {
    // The data object is a temporary; the model's own Ref to it keeps it alive.
    if (!zeroLevel) zeroLevel = New<VipLevelModel>(New<ZeroVipLevelData>().get(), resourcesHandler);
    return zeroLevel;
}

VipLevelModel* VipLevelHandler::GetVipLevelDataByLevel(int level) {
    for (auto& model : LevelModels)
        if (model->Level() == level) return model;
    // Never null. With levels 1 to 10, 12 gives level 10, while 0 or a number missing from the
    // middle gives the zero level. This relies on the last entry being the highest.
    return !LevelModels.empty() && LevelModels.back()->Level() < level ? LevelModels.back().get() : GetZeroLevelModel();
}

void VipLevelHandler::SetLevel(int level) {
    const GameConfig& config = *Library::Instance().config;
    // Starts again from the configured base, so repeated calls don't pile up bonuses. With a base
    // of 50 and bonuses of 5, 10 and 20 for levels 1 to 3, level 2 gives 50 + 5 + 10 = 65.
    FollowingLimit = config.followingLimit;
    MaxEnergyPerVisit = config.maxEnergyPerVisit;
    for (auto& model : LevelModels) {
        model->Unlocked = level >= model->Level();
        model->IsNext = model->Level() == level + 1;
        if (!model->Unlocked) continue;
        FollowingLimit += model->FollowingBonus();
        MaxEnergyPerVisit += model->SocialEnergyBonus();
    }
    VipLevel = GetVipLevelDataByLevel(level);
    // At the top of the table this finds the top level again, so NextVipLevel equals VipLevel
    // there and no model has IsNext set.
    NextVipLevel = GetVipLevelDataByLevel(VipLevel->Level() + 1);
}

// Sets the new state first, so listeners already see the new level. Costs may be null; otherwise
// the list is changed in place and loses what the signal carries.
void VipLevelHandler::UpdateLevel(int level, std::vector<Cost>* costs) {
    SetLevel(level);
    OnLevelChangeSignal.Invoke(VipLevel, costs ? GetSplitLevelUpCosts(level, *costs) : std::vector<Cost>());
}

// Both the resource and the amount must match: 100 of a resource is no match for a reward of 50 of
// it.
bool VipLevelHandler::HasReward(const Cost& cost, const VipLevelModel::Costs& rewards) {
    return std::ranges::any_of(rewards, [&](auto& reward) {
        return reward->resourceId() == cost.resource_id && reward->delta() == cost.delta;
    });
}

std::vector<Cost> VipLevelHandler::GetSplitLevelUpCosts(int level, std::vector<Cost>& costs) {
    std::vector<Cost> share;
    // Looks for the exact level instead of using GetVipLevelDataByLevel, so an unknown level takes
    // nothing out of the costs.
    auto model = std::ranges::find(LevelModels, level, [](auto& one) { return one->Level(); });
    if (model == LevelModels.end()) return share;
    const auto rewards = (*model)->GetTotalRewards();
    // The index moves on only when nothing is taken, because erasing shifts the next cost into the
    // same place. If costs A 100, B 3 and C 5 meet rewards A 100 and C 5, A and C go to the share
    // and B stays. The search ends once the share is as long as the rewards.
    for (size_t i = 0; i < costs.size() && share.size() < rewards.size();) {
        if (!HasReward(costs[i], rewards)) {
            ++i;
            continue;
        }
        share.push_back(costs[i]);
        costs.erase(costs.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return share;
}

std::optional<int> VipLevelHandler::GetVipLevelIndexByRewardId(int resourceId) const {
    // The result is a zero-based index, so a present of level 3 gives 2. The first level that has
    // it wins.
    for (auto& model : LevelModels)
        if (model->HasResourceReward(resourceId)) return model->Level() - 1;
    return {};
}

void VipLevelHandler::ShowVipLevelsWindow(std::optional<int> levelIndex) {
    userData->uiModel()->CloseAllWindows();
    // Made when first needed and used again afterwards.
    if (!windowModel) windowModel = New<VipLevelsWindowModel>(userData, this);
    if (levelIndex) windowModel->TrySetLevelIndex(*levelIndex);
    userData->uiModel()->ShowWindow(windowModel);
}

void VipLevelHandler::ShowTutorial() {
    auto* config = Library::Instance().GetWindowConfig("vip_levels");
    if (config && config->HasTutorial()) userData->uiModel()->ShowTutorial(config->GetTutorial(), "");
}

/*
 * Tracks how far a player is with a research and turns what it unlocks into rewards to draw and
 * follow up. Records enter through Update, which sets the stage count and the completed flag; the
 * status, the next stage, its costs and its time are worked out from these and the unlock
 * resource. Rewards are built once, in the constructor, and those for outfits and plans can lead
 * the player on. GetShowResearchWindowAction picks the way to the research by whether a centre
 * stands, is busy or lies on another location.
 */
#include "features/production/research/ResearchModel.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/economy/Plans.h"
#include "data/library/Library.h"
#include "engine/platform/Preferences.h"
#include "features/economy/costs/FindResourceHelper.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/production/research/ResearchActions.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"

namespace {
class OutfitReward : public ResearchRewardModel {
public:
    explicit OutfitReward(OutfitData* outfit) : outfit(outfit) {}
    std::string researchTitle() const override { return outfit->title(); }
    std::string researchIconUrl() const override { return outfit->iconUrl(); }
    // Only the first character kind listed for the outfit is looked up. With no such kind, or no
    // character of it, the player gets the notification instead of a window.
    void ExecuteResearchHelper(IUserData* userData) override {
        const auto kinds = Library::Instance().GetCharacterIdsByOutfitId(outfit->id);
        const auto wearers = kinds.empty() ? ILocationHandler::Characters()
                                           : userData->locationHandler()->GetCharactersByLibraryId(kinds.front());
        if (wearers.empty())
            return userData->uiModel()->ShowErrorNotification(Translate("ui_notification_not_unlocked_character"));
        // The callback takes copies of the wearer and the id, because it may run after the local
        // list is gone.
        userData->uiModel()->CloseAllWindowsAndPanels(
            [wearer = wearers.front(), id = outfit->id] { wearer->ShowCustomizationWindow({}, {id}, false); });
    }

private:
    const Ref<OutfitData> outfit;
};

class PlanReward : public ResearchRewardModel {
public:
    explicit PlanReward(PlanData* plan) : plan(plan) {}
    std::string researchTitle() const override { return plan->researchTitle(); }
    std::string researchIconUrl() const override { return plan->researchIconUrl(); }
    void ExecuteResearchHelper(IUserData* userData) override {
        // Held in a member so that it outlives this call; a second call puts a new helper in its
        // place.
        helper = CreatePlanStartHelper(userData, plan->id);
        helper->UpdateAndExecute();
    }

private:
    const Ref<PlanData> plan;
    Ref<Helper> helper;  // its way may lead over another location
};
}  // namespace

// What every reader sees

BaseResearchModel::BaseResearchModel(ResearchData* staticModel, IUserData* userData)
    : staticModel(staticModel),
      unlockResource(userData->resourcesHandler()->GetResource(staticModel->resourceId)),
      userData(userData) {}

// Completion outranks the resource, and stageIndex plays no part. An uncompleted research is
// locked with 0 of its unlock resource and unlocked with 1; a missing resource counts like 0.
std::string_view BaseResearchModel::status() const {
    if (completed) return COMPLETED;
    return unlockResource && unlockResource->amount() > 0 ? UNLOCKED : LOCKED;
}

// GetStage is asked by number from 1, while stageIndex counts the stages done: 0 done asks for
// stage 1, 2 done for stage 3.
const RawStageData* BaseResearchModel::stage() const { return staticModel->GetStage(stageIndex + 1); }

std::string BaseResearchModel::GetStringCycleTime() const { return StringUtils::TimeInUSFormat(cycleTime(), 2); }

// A record without a stage index means that no stage is done. Completion comes from the status
// alone, not from comparing stageIndex with stagesCount.
void BaseResearchModel::Update(const RawResearchResponse& record) {
    stageIndex = record.stage_index.value_or(0);
    completed = record.status == COMPLETED;
}

// Rewards

ResearchRewardModel::Rewards ResearchRewardModel::CreateRewards(const RawResearchUnlockedEntities& entities,
                                                                IUserData* userData) {
    // The order is wares, outfits, plans. Ids that the library doesn't know add nothing, so the
    // list can be shorter than the ids; of these only plans are logged.
    Rewards rewards;
    if (auto* wares = As<EntityWaresHandler>(userData->entityWaresHandler()))
        for (auto& ware : wares->GetConcreteEnabledWares(entities.ware_ids)) rewards.emplace_back(ware.get());
    for (int id : entities.outfit_ids)
        if (auto* outfit = Library::Instance().GetOutfitById(id)) rewards.push_back(New<OutfitReward>(outfit));
    for (int id : entities.plan_ids) {
        if (auto* plan = Library::Instance().plans.Find(id)) rewards.push_back(New<PlanReward>(plan->get()));
        else Logger::LogErrorOnce("[research] there is no plan " + std::to_string(id));
    }
    return rewards;
}

std::string IResearchReward::ResearchTemplate(const std::string& itemType) {
    const std::string folder = "Prefabs/Items/ResearchCenter/";
    if (itemType == "research_reward_item") return folder + "ResearchRewardItem";
    if (itemType == "research_unlocked-item") return folder + "ResearchCompleteUnlockedItem";
    return itemType == "research_unlocked-item-big" ? folder + "ResearchCompleteUnlockedBigItem" : "";
}

// The player's own

ResearchModel::ResearchModel(ResearchData* staticModel, IUserData* userData)
    : BaseResearchModel(staticModel, userData),
      rewardModels(ResearchRewardModel::CreateRewards(staticModel->unlockedEntities, userData)),
      notificationPlayerPrefsKey("isResearchCenterNotificationNeeded" + std::to_string(staticModel->id)),
      isNotificationNeeded(Preferences::GetInt(notificationPlayerPrefsKey) == 1) {
    // stageIndex is still 0 here, so these are the costs of the first stage until a record
    // arrives.
    UpdateIngredients();
}

void ResearchModel::Update(const RawResearchResponse& record) {
    // Has to be read before the base overwrites stageIndex. Going from 0 to 1 stages done
    // refreshes the productions, going from 1 to 2 doesn't.
    const bool wasStarted = isResearchStarted();
    BaseResearchModel::Update(record);
    UpdateIngredients();
    if (isResearchStarted() != wasStarted) UpdateProductions();
}

// Objects make what it opens from its first stage on.
void ResearchModel::UpdateProductions() const {
    std::vector<int> objectIds;
    for (int id : staticModel->unlockedEntities.plan_ids)
        if (auto* plan = Library::Instance().plans.Find(id)) objectIds.push_back((*plan)->objectId);
    if (auto* finder = As<FindResourceHelper>(userData->resourceHelper())) finder->UpdateProductions(objectIds);
}

// Follows stageIndex, so it has to run after each change of it. Clearing first leaves no old costs
// behind once stage() gives none.
void ResearchModel::UpdateIngredients() {
    ingredients.clear();
    if (stage())
        ingredients = userData->resourcesHandler()->CreateCostModels(CostData::CreateCosts(stage()->costs), "");
}

bool ResearchModel::isEnoughResourceToStart() const {
    return userData->resourcesHandler()->CheckCostModels(ingredients);
}
std::string ResearchModel::purchaseDescription() const { return Translate("ui_object_wish_buy_resource"); }
std::string ResearchModel::purchaseButtonText() const { return Translate("ui_btn_complete"); }

// The constructor takes only a stored 1 for yes. Field and preference are both set before the
// signal, so its listeners read the new state.
void ResearchModel::SetIsNotificationNeeded(bool value) {
    isNotificationNeeded = value;
    Preferences::SetInt(notificationPlayerPrefsKey, value ? 1 : 0);
    notificationChangeSignal.Invoke();
}

void ResearchModel::ShowResearchWindow() {
    if (auto action = GetShowResearchWindowAction(false)) action->Execute();
}

Ref<IAction> ResearchModel::GetShowResearchWindowAction(bool withArrow) {
    const auto centres = userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy({objectId()}));
    auto* centre = centres.empty() ? nullptr : As<ResearchCenterObjectModel>(centres.front());
    // Without a centre the way leads to the window for building one. If that can't run either, the
    // result is null, which callers have to check as ShowResearchWindow does.
    if (!centre) {
        auto build = New<ShowObjectWaresWindowAction>(userData, std::vector{objectId()});
        return build->canExecute() ? Ref<IAction>(build.get()) : nullptr;
    }
    Ref<IAction> action = centre->GetShowBuildWindowAction().get();
    // A full centre, or one busy with another research, is only shown on the map, even if there is
    // a build window. Otherwise the build window goes before the research itself.
    if (centre->isFull() || (centre->activeResearch() && centre->activeResearch() != this))
        action = New<ShowObjectOnMapAction>(centre).get();
    else if (!action) action = New<ShowConcreteResearchAction>(centre, this, withArrow).get();
    // For a centre elsewhere, the action becomes the callback of the location popup. The lambdas
    // hold it by value, so it lives until they run.
    if (!centre->isOnActiveLocation()) return centre->GetShowLocationPopupAction([action] { action->Execute(); });
    return New<CustomAction>(
        [ui = userData->uiModel(), action] { ui->CloseAllWindowsAndPanels([action] { action->Execute(); }); });
}

std::string ResearchModel::ItemTemplate(const std::string& itemType) {
    return itemType == "research-scroll-item" ? "Prefabs/Items/ResearchCenter/ScrollResearchItem"
                                              : "Prefabs/Items/ResearchCenter/ScrollResearchGroupItem";
}

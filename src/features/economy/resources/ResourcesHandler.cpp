/*
 * Builds the player's resource models and handles how they are updated, spent, gained and used.
 * Init makes the models from the library and the server's answer, then the storages, VIP levels
 * and main resources, in an order where later steps read earlier ones. Server changes go through
 * UpdateResourceArray, while spending is checked on cost models, and a shortage leads to a
 * notification, a booster or purchase window, or the shop. Gains become loot models that fly
 * through lootAddedSignal, wait for a reward window to close, or land at once. Several paths also
 * work without a UI model and then apply gains directly.
 */
#include "features/economy/resources/ResourcesHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/economy/BoosterCategories.h"
#include "data/economy/Plans.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "data/objects/Generators.h"
#include "engine/platform/Device.h"
#include "features/characters/pets/PetModel.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/BoosterWindowModel.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/WareModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/shop/PurchaseWindows.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/AppliedCostData.h"
#include "net/ServerResponse.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/NotificationService.h"
#include "ui/windows/WindowQueues.h"
#include "world/actions/LocationActions.h"
#include "world/grid/IsometricUtil.h"
#include "world/input/CursorModeController.h"
#include "world/locations/ILocationHandler.h"

// Zero means there is nothing left to wait for, so the pending reminder is cancelled; another
// value schedules it. Both branches use the same key, so a cancel addresses the reminder that was
// scheduled before.
static void UpdateRenewableEnergyPushNotification(IUserData* userData, int renewableCompleteTime) {
    auto* reminders = userData->pushNotificationsHandler();
    if (!reminders) return;
    const std::string key = PushNotificationsId::RENEWABLE_ENERGY_NOTIFICATIONS_ID;
    if (renewableCompleteTime == 0) reminders->CancelNotification(key);
    else reminders->ScheduleNotification(key, key, renewableCompleteTime);
}

ResourcesHandler::ResourcesHandler(IUserData* userData)
    : storageHandler(New<StorageHandler>(userData)),
      inboxHandler(New<InboxResourceHandler>(userData)),
      userData(userData) {
    // Without a UI model there is no panel to listen to, and the handler still works; later
    // methods test uiModel() for the same reason wherever they can run without one.
    if (auto* ui = userData->uiModel())
        ui->panelModel->topPanelModel->showBoosterWindowSignal.Add(this, &ResourcesHandler::ShowBoosterWindow);
}
ResourcesHandler::~ResourcesHandler() = default;
TimerController* ResourcesHandler::timerController() const { return userData->timerController(); }
void ResourcesHandler::SendCommand(AbstractCommand* command) { userData->SendCommand(command); }

// The order matters. Storages are built over the finished resource list, and InitMainResources
// reads MaxEnergyPerVisit from vipLevelHandler, so that handler has to exist before it runs.
void ResourcesHandler::Init(const AuthResponse& data) {
    InitResources(data);
    storageHandler->InitStorages(data.storages, GetResources());
    vipLevelHandler = New<VipLevelHandler>(userData, this);
    vipLevelHandler->OnLevelChangeSignal.Add(this, &ResourcesHandler::OnVipLevelChange);
    InitMainResources();
    inboxHandler->Init(data.inbox_resources);
}

// Makes one model for each library record, with the server's data where there is some and the
// record's defaults otherwise. An id that only the server knows gets no model, since the loop runs
// over the library.
void ResourcesHandler::InitResources(const AuthResponse& data) {
    ResourcesProvider::List resources;
    // The try block is the body of the loop, so a record that throws is logged and left out while
    // the remaining ones are still created.
    for (auto& [id, record] : Library::Instance().resources) try {
            // Find can give nothing, or an entry that is itself empty; both count as not known and
            // lead to the default data.
            auto* known = data.resources.Find(id);
            const bool isKnown = known && *known;
            resources.push_back(record->CreateUserModel(isKnown ? **known : record->GetDefaultUserData(), this));
            // Set only after the model exists, so code that runs inside CreateUserModel can't rely
            // on this flag.
            resources.back()->isKnown = isKnown;
        } catch (const std::exception& fault) {
            Logger::LogError("[resource] create model error. Resource id:" + std::to_string(id) + ". " + fault.what());
        }
    resourcesProvider->SetResources(std::move(resources));
}

// Picks the resources with a special role by the ids in the config. Experience, premium and basic
// currency are required and throw when absent, which also ends Init before the inbox is set up.
// Energy, water and the social ones may be null, so users of those must check.
void ResourcesHandler::InitMainResources() {
    const GameConfig& config = *Library::Instance().config;
    MainResourcesProvider& main = *mainResourcesProvider;
    auto need = [this](int id, const char* role) {
        GameResource* resource = GetResource(id);
        return resource ? resource : throw std::runtime_error(std::string("there is no resource for ") + role);
    };
    main.InitLevel(need(config.experienceResourceId, "experience"));
    main.premium = need(config.premiumResourceId, "premium currency");
    main.basic = need(config.basicResourceId, "basic currency");
    // The cast gives null too when the configured resource exists but is not a renewable one; the
    // reminder code below is then skipped.
    main.energy = As<RenewableResource>(GetResource(config.energyResourceId));
    if (main.energy)
        main.energy->OnUpdateRenewableCompleteTimeSignal.Add(
            this, [this](int seconds) { UpdateRenewableEnergyPushNotification(userData, seconds); });
    // Has to come after the subscription above, or a completion time signalled by this call would
    // not reach the reminder.
    if (main.energy) main.energy->UpdateRenewableCompleteState();  // the start has cancelled its reminder
    main.water = GetResource(config.waterResourceId);
    main.social = GetResource(config.socialResultResourceId);
    main.socialEnergy = GetResource(config.socialEnergyResourceId);
    main.levelModel->onLvLChangeSignal.Add(this, &ResourcesHandler::OnLevelChange);
    // A visit gets its own energy model, made from the same static record and id as socialEnergy
    // but starting at amount 0 and with the VIP level's limit as capacity. It is not put into the
    // resource list here, so it is held apart from the player's own stock.
    if (main.socialEnergy) {
        const int id = main.socialEnergy->instanceId();
        main.visitSocialEnergy =
            main.socialEnergy->staticModel->CreateUserModel({id, 0, vipLevelHandler->MaxEnergyPerVisit, {}}, this);
        main.visitSocialEnergy->changeCapacitySignal.Add(this, &ResourcesHandler::OnSocialEnergyCapacityChange);
    }
    // Comes last, so the UI receives a provider whose fields are already filled.
    if (auto* ui = userData->uiModel()) ui->SetMainResourcesModel(mainResourcesProvider);
}

void ResourcesHandler::OnSocialEnergyCapacityChange() {
    if (auto* neighbours = userData->neighboursHandler()) neighbours->OnSocialEnergyCapacityChange();
}

void ResourcesHandler::RemoveEventEntities(int eventId) {
    // Loops over a copy of the list, because RemoveResource changes the original and would upset a
    // running iteration over it.
    for (auto& resource : ResourcesProvider::List(GetResources()))
        if (resource->staticModel->eventId == eventId) resourcesProvider->RemoveResource(resource);
}

IModifiersHandler* ResourcesHandler::modifiersHandler() const { return userData->modifiersHandler(); }
// Gives null while there is no modifiers handler, so callers have to be ready for a missing
// strategy.
BaseModifierStrategy* ResourcesHandler::GetModifierStrategy(const std::string& type) const {
    return modifiersHandler() ? modifiersHandler()->GetStrategy(type) : nullptr;
}

// Replies

void ResourcesHandler::UpdateResourceCosts(const Costs& costs) {
    // The reasons play no part here. Each one is applied as its own batch, so three reasons raise
    // changeResourcesSignal three times.
    for (auto& [reason, data] : costs) UpdateResourceArray(data);
}

// Shared by both reply types, which need only a resource_id and a matching Update overload.
// Changes for unknown ids are skipped without a log entry.
template<class T>
static void UpdateAll(ResourcesHandler& handler, const std::vector<T>& data) {
    for (auto& change : data)
        if (GameResource* resource = handler.GetResource(change.resource_id)) resource->Update(change);
    // Raised once after the whole batch, so listeners see all its changes together and not a
    // half-updated state. An empty batch raises it as well.
    handler.changeResourcesSignal.Invoke();
}
void ResourcesHandler::UpdateResourceArray(const std::vector<Cost>& data) { UpdateAll(*this, data); }
void ResourcesHandler::UpdateResourceArray(const std::vector<CommonResourceParam>& data) { UpdateAll(*this, data); }

// Costs

Ref<CostModel> ResourcesHandler::CreateCostModel(const CostData& cost, const std::string& costTarget) const {
    // An unknown resource throws here, unlike in CreateLootModels, which logs and goes on: a price
    // with a part left out would be too low.
    GameResource* resource = GetResource(cost.resourceId);
    if (!resource)
        throw std::runtime_error("[resources] Set user resource to cost error. User resource " +
                                 std::to_string(cost.resourceId) + " not found");
    auto model = New<CostModel>(resource, cost);
    model->costTarget = costTarget;
    return model;
}

// One unknown id makes the whole call throw; no shortened list is returned.
ResourcesHandler::CostModels ResourcesHandler::CreateCostModels(const std::vector<CostData>& costs,
                                                                const std::string& costTarget) const {
    CostModels models;
    for (auto& cost : costs) models.push_back(CreateCostModel(cost, costTarget));
    return models;
}

// Merges the entries first, so that they are turned into cost models in their combined form.
// Unknown ids throw, as in CreateCostModel.
ResourcesHandler::CostModels ResourcesHandler::CreateMergedCostModel(const std::vector<Cost>& data) const {
    return CreateCostModels(CostData::CreateRewards(MergeCostsForLoot(data)), "");
}

// True for an empty list. A cost whose resource is still being processed fails even if the amount
// is enough, so false doesn't prove that something is short; NotifyNotEnough tells the two cases
// apart.
bool ResourcesHandler::CheckCostModels(const CostModels& costs) const {
    return std::ranges::all_of(
        costs, [](auto& cost) { return cost->isEnough() && !(cost->resource && cost->isProcessing()); });
}

// A target without costs of its own is priced by its confirmAmount in premium currency. Free
// entries are removed at the end, so an empty result means there is nothing to pay, which Purchase
// relies on.
ResourcesHandler::CostModels ResourcesHandler::GetCosts(const IConfirmPurchase* target) const {
    CostModels costs = target->confirmCosts();
    if (costs.empty()) costs = GetPremiumCostModels(target->confirmAmount());
    std::erase_if(costs, [](auto& cost) { return cost->isFree(); });
    return costs;
}

// Only enters the costs in the command: it neither checks that they can be paid nor sends
// anything. The same command is returned so that calls can be chained.
AbstractCommand* ResourcesHandler::Pay(AbstractCommand* command, const CostModels& costs) {
    for (auto& cost : costs)
        if (!cost->isFree()) command->Use(cost->resource.get(), cost->GetAbsoluteDelta());
    return command;
}
AbstractCommand* ResourcesHandler::PayPremium(AbstractCommand* command, int amount) const {
    command->Use(premiumResource(), amount);
    return command;
}

// Enters the storage in the command in the way Pay enters a resource, with amount as the room
// concerned. Resources that don't count towards a storage limit add nothing.
void ResourcesHandler::KeepRoom(AbstractCommand* command, const GameResource* resource, int amount) const {
    if (resource->impactsStorageLimit())
        command->Use(storageHandler->GetStorageModel(resource->staticModel->storageId), amount);
}

// If the check fails only because a resource is being processed, the text is empty, and
// NotifyNotEnough treats that as a case for waiting.
bool ResourcesHandler::CheckCostsAndNotify(const std::vector<CostData>& costs) const {
    const CostModels models = CreateCostModels(costs, "");
    if (CheckCostModels(models)) return true;
    NotifyNotEnough(GetNotificationTextOfNotEnoughCosts(models));
    return false;
}

// Empty names carry a meaning: nothing is short, so the cause must be a purchase that is still
// running. MustWait is told this and can end the call before the error is shown.
void ResourcesHandler::NotifyNotEnough(const std::string& names) const {
    if (MustWait(names.empty())) return;  // all is there, but more of it is being bought
    userData->uiModel()->ShowErrorNotification(Translate("ui_notification_not_enough_resources") + " " + names);
}

// Lists just the costs that are short, each followed by a space, so two of them read "A B ".
// Callers test the result for being empty to learn whether anything is short.
std::string ResourcesHandler::GetNotificationTextOfNotEnoughCosts(const CostModels& costs) {
    std::string names;
    for (auto& cost : costs)
        if (!cost->isEnough()) names += cost->GetNotEnoughText() + " ";
    return names;
}

// Takes the first premium cost and ignores later ones; 0 means the list holds none.
int ResourcesHandler::GetPremiumAmountFromCosts(const CostModels& costs) {
    for (auto& cost : costs)
        if (cost->IsPremium()) return cost->GetAbsoluteDelta();
    return 0;
}

// Walks the costs and stops at the first that blocks the action. The notification names everything
// that is short, but the window that opens depends on that first short cost alone: for energy and
// fertilizer a booster window, otherwise the purchase window.
bool ResourcesHandler::CheckAvatarUseCosts(IPurchaseResource* model) {
    const CostModels costs = model->costs();
    // While a booster window opened from here is still up, further actions with a cost are refused
    // silently, so repeated taps don't stack windows. Actions without costs go through.
    if (!costs.empty() && avatarGoalWindow && avatarGoalWindow->isOpenWindow) return false;
    for (auto& cost : costs) {
        // Refused without a message, because the resource is already being dealt with.
        if (cost->resource && cost->isProcessing()) return false;
        if (cost->isEnough()) continue;
        NotifyNotEnough(GetNotificationTextOfNotEnoughCosts(costs));
        if (cost->IsEnergy()) avatarGoalWindow = BoosterWindowModel::Show(userData, {BoosterTypes::ENERGETIC});
        else if (As<FertilizerResource>(cost->resource))
            avatarGoalWindow = BoosterWindowModel::Show(userData, {BoosterTypes::FERTILIZER});
        else OpenPurchaseWindow(model);
        return false;
    }
    return true;
}

// Ids that the library has no resource for are dropped silently, so the result can be shorter than
// the configured list.
ResourcesHandler::CostModels ResourcesHandler::GetSocialUseRewards() const {
    CostModels rewards;
    for (const Cost& cost : Library::Instance().config->socialUsageCostsRaw)
        if (GameResource* resource = GetResource(cost.resource_id))
            rewards.push_back(CostModel::Create(resource, cost.delta));
    return rewards;
}

// Looks at the first social cost only, so that list must not be empty. The cost has to be covered
// twice, by its own resource and by the social energy.
bool ResourcesHandler::CheckSocialUseCosts() const {
    const CostModel* cost = GetSocialUseCosts().front();
    if (cost->isEnough() && socialEnergyResource()->IsEnoughForCost(cost)) return true;
    NotifyNotEnough(cost->GetName());
    return false;
}

// The model is made on the first call that finds a price and kept afterwards, so later calls don't
// pick up a changed library price. While resettling is free the list stays empty and the price is
// read again next time.
const ResourcesHandler::CostModels& ResourcesHandler::GetResettleCosts() {
    const CostData& cost = Library::Instance().GetResettleCost();
    if (resettleCosts.empty() && !cost.isFree()) resettleCosts.push_back(CreateCostModel(cost, CostTarget::RESETTLE));
    return resettleCosts;
}

// Storages

bool ResourcesHandler::CanCollectResource(const GameResource* resource, int amount, bool canOverflow) const {
    return storageHandler->CanCollectResource(resource, amount, canOverflow);
}
bool ResourcesHandler::CanCollectRewards(const CostModels& rewards) const {
    return storageHandler->CanCollectRewards(rewards);
}
void ResourcesHandler::SellResource(GameResource* resource, int amount) {
    storageHandler->SellResource(resource, amount);
}

void ResourcesHandler::ShowStorageWindow() {
    userData->uiModel()->HideHintView();
    storageHandler->ShowMainStorageWindow();
}

// The resource's category has to be a storage category as well; if it isn't, the problem is logged
// and nothing is subscribed.
void ResourcesHandler::AddToStorageNotifiers(GameResource* resource) {
    if (auto* category = storageHandler->GetStorageCategoryByName(resource->category()))
        return category->SubscribeForNotifications(resource);
    Logger::LogError("[resources] unable to add " + resource->staticModel->alias +
                     " to category notifications. Category " + resource->category() + " is not storage category");
}

// Sources

Ref<IAction> ResourcesHandler::GetProductionAction(int resourceId) const {
    // Null stands for no action, either because the resource is unknown or because there is no
    // helper.
    GameResource* resource = GetResource(resourceId);
    return resource && userData->resourceHelper() ? userData->resourceHelper()->GetProductionAction(resource) : nullptr;
}

Ref<IAction> ResourcesHandler::GetSpendAction(int resourceId, int amount) const {
    GameResource* resource = GetResource(resourceId);
    // With none in stock there is nothing to spend, so the player is led to where it is produced.
    // GetProductionAction tests the resource and the helper again, so the other two conditions end
    // in null there.
    if (!resource || resource->amount() == 0 || !userData->resourceHelper()) return GetProductionAction(resourceId);
    return userData->resourceHelper()->GetSpendAction({resource}, amount);
}

Ref<IAction> ResourcesHandler::GetSpendInObjectsAction(int resourceId, int amount,
                                                       const std::vector<std::string>& objectTypes) const {
    GameResource* resource = GetResource(resourceId);
    // Same fallback as in GetSpendAction: an amount of 0 leads to production, and an unknown
    // resource or absent helper to null.
    if (!resource || resource->amount() == 0 || !userData->resourceHelper()) return GetProductionAction(resourceId);
    return userData->resourceHelper()->GetSpendInObjectsAction({resource}, amount, objectTypes);
}

Ref<IAction> ResourcesHandler::FindNearestStockResource(int resourceId, Vec2 targetPosition) const {
    GameResource* resource = GetResource(resourceId);
    return resource && userData->resourceHelper()
               ? userData->resourceHelper()->GetProductShowNearestObjectOnMapAction(resource, targetPosition)
               : nullptr;
}

std::vector<Ref<ObjectModel>> ResourcesHandler::GetStockResourceObjects(int resourceId, Vec2 targetPosition) const {
    GameResource* resource = GetResource(resourceId);
    return resource && userData->resourceHelper()
               ? userData->resourceHelper()->GetStockObjectsOnMap(resource, targetPosition)
               : std::vector<Ref<ObjectModel>>();
}

bool ResourcesHandler::IsSocialReward(const GameResource* resource) const {
    auto& config = *Library::Instance().config;
    return resource->instanceId() == config.socialPositiveResourceId ||
           resource->instanceId() == config.socialNegativeResourceId;
}

// Premium currency

bool ResourcesHandler::HasPremium(IConfirmPurchase* target) {
    // More than a test: when the balance is too low it cancels the target and opens the shop.
    // Callers must simply return on false and not touch the target again.
    if (mainResourcesProvider->IsEnoughPremiumResource(target->confirmAmount())) return true;
    target->CancelAction();
    ShowShopWindow();
    return false;
}

// A target can demand the question itself. Otherwise the amount must lie above the limit and the
// player must have left the confirmation on: with a limit of 10, paying 10 goes through unasked,
// and 11 asks.
static bool IsAsked(IUserData* userData, IConfirmPurchase* target) {
    return target->confirmationRequired() ||
           (target->confirmAmount() > Library::Instance().config->premiumSpendLimitAmount &&
            userData->userPreferences()->confirmWindowRequired());
}

// The zero test comes first, so a free action never reaches the balance check or a window. After
// that the target is cancelled by HasPremium, confirmed here, or handed to the window, which then
// has to settle it.
void ResourcesHandler::ConfirmSpendPremiumResource(IConfirmPurchase* target) {
    if (target->confirmAmount() == 0) return target->ConfirmAction();
    if (!HasPremium(target)) return;
    if (!IsAsked(userData, target)) return target->ConfirmAction();
    userData->uiModel()->ShowWindow(New<ConfirmPurchaseWindowModel>(userData->userPreferences(), target,
                                                                    GetPremiumCostModels(target->confirmAmount()),
                                                                    ConfirmPurchaseType::SPEND_PREMIUM),
                                    true);
}

// GetCosts only decides whether anything has to be paid; the balance check and the price in the
// window both go by confirmAmount in premium currency.
void ResourcesHandler::Purchase(IConfirmPurchase* target, bool checkSpendLimit) {
    if (GetCosts(target).empty()) return target->ConfirmAction();
    if (!HasPremium(target)) return;
    // With checkSpendLimit false, neither the limit nor the player's preference is asked about,
    // and the window appears in any case where something must be paid.
    if (checkSpendLimit && !IsAsked(userData, target)) return target->ConfirmAction();
    userData->uiModel()->ShowWindow(
        New<PurchaseWindowModel>(userData->userPreferences(), target, GetPremiumCostModels(target->confirmAmount()),
                                 ConfirmPurchaseType::SPEND_PREMIUM),
        true);
}

// Offers to buy what is short, unless part of it can't be bought. If an action needs wood and a
// key, both short, and only wood is for sale, the player is told about the key and no window
// opens.
void ResourcesHandler::OpenPurchaseWindow(IPurchaseResource* model) {
    UserInterfaceModel* ui = userData->uiModel();
    CostModels costs = model->costs();
    // Has to be taken before the erase below, which leaves only the costs that are short and can't
    // be bought.
    const CostModels missing = CostModel::GetNotEnoughCosts(costs);
    // Read before the erase too, because a premium cost that is covered would be gone afterwards.
    const int gems = GetPremiumAmountFromCosts(costs);  // these can't buy what is missing
    std::erase_if(costs, [](auto& cost) { return cost->isEnough() || cost->canBePurchased(); });
    const std::string unsold = GetNotificationTextOfNotEnoughCosts(costs);
    if (missing.empty() || !unsold.empty()) return NotifyNotEnough(unsold);  // the rest would be bought in vain
    HelperController::HideHelper(true);
    // The action's own premium cost and the price of the missing resources come from one balance.
    // With 5 for the action and 8 for the resources, a balance of 10 covers either one but not the
    // 13 together, so the shop opens. Without a premium cost this test is left out.
    if (gems > 0 && !mainResourcesProvider->IsEnoughPremiumResource(gems + CostModel::GetSummaryPrice(missing)))
        return ShowShopWindow();
    ui->ShowWindow(New<PurchaseResourceWindowModel>(model, missing, ui), true);
}

// The passed costs are used for the check and the window, but OpenPurchaseWindow reads the
// target's own costs(). It also takes the case where nothing is short and a resource is merely
// being processed.
void ResourcesHandler::ConfirmSpendResource(IConfirmPurchaseResource* target, const CostModels& costs) {
    if (target->confirmAmount() == 0) return target->ConfirmAction();
    if (!CheckCostModels(costs)) return OpenPurchaseWindow(target);
    userData->uiModel()->ShowWindow(
        New<ConfirmPurchaseWindowModel>(userData->userPreferences(), target, costs, ConfirmPurchaseType::SPEND), true);
}

void ResourcesHandler::ConfirmSell(IConfirmPurchase* target, const CostModels& sellCosts) {
    userData->uiModel()->ShowWindow(
        New<ConfirmSellWindowModel>(userData->userPreferences(), target, sellCosts, ConfirmPurchaseType::SELL), true);
}

void ResourcesHandler::ShowShopWindow() { userData->uiModel()->panelModel->topPanelModel->DelegateShowShopWindow(); }

// Gains

void ResourcesHandler::CollectResourceLoot(GameResource* resource, int delta, bool collectWindowRequired) {
    resource->OnCollectLoot(delta, collectWindowRequired);
    // Raised for each collected entry, unlike UpdateAll, which raises it once for a whole batch.
    changeResourcesSignal.Invoke();
}

// Keeps one model per entry without merging. Unknown ids are logged and skipped, so the result can
// be shorter than the input or empty, and callers that open a window or raise a signal should
// check for that.
ResourcesHandler::Loot ResourcesHandler::CreateLootModels(const std::vector<Cost>& costs) const {
    Loot loot;
    for (auto& cost : costs) {
        if (GameResource* resource = GetResource(cost.resource_id))
            loot.push_back(New<LootModel>(CostModel::Create(resource, cost.delta)));
        else
            Logger::LogError("[resources] unable to add loot. Resource model not found. " +
                             std::to_string(cost.resource_id));
    }
    return loot;
}

// Merges before creating the models, for windows that should show combined entries;
// DropLocationLoot leaves them separate.
ResourcesHandler::Loot ResourcesHandler::GetLootModelsForLoot(const std::vector<Cost>& costs,
                                                              bool collectWindowRequired) const {
    Loot loot = CreateLootModels(MergeCostsForLoot(costs));
    for (auto& one : loot) one->collectWindowRequired = collectWindowRequired;
    return loot;
}

std::vector<Cost> ResourcesHandler::MergeCostsForLoot(const std::vector<Cost>& costs) {
    std::vector<Cost> merged;
    for (auto& cost : costs) AppliedCostData::ResourceMerge(merged, cost);
    return merged;
}

// Flattens the groups into one list. The reasons are lost, each entry is kept, and a resource that
// appears under two reasons still appears twice.
std::vector<Cost> ResourcesHandler::FilterResourcesForLoot(const Costs& costs) {
    std::vector<Cost> all;
    for (auto& [reason, data] : costs) all.insert(all.end(), data.begin(), data.end());
    return all;
}

// Without anybody who lets it fly, loot lands at once.
void ResourcesHandler::DropPetCoinFakeLoot(int amount, const std::string& position, PetModel* pet) {
    if (petCoinAddedSignal.numListeners()) petCoinAddedSignal.Invoke(amount, position, pet);
    else pet->UpdatePetCoinAmount(amount);
}

void ResourcesHandler::DispatchDropLootSignal(const Loot& loot, const std::string& position,
                                              std::optional<Vec2> point) {
    // A listener takes over the duty of collecting the loot, hence the return: collecting here as
    // well would count it twice.
    if (lootAddedSignal.numListeners()) return lootAddedSignal.Invoke(loot, position, point);
    for (auto& one : loot) CollectResourceLoot(one->resource(), one->delta(), one->collectWindowRequired);
}

// Loot without a position starts at the avatar. If no known resource is among the costs, nothing
// is raised.
void ResourcesHandler::DropLocationLoot(const std::vector<Cost>& costs, const std::string& position,
                                        bool collectWindowRequired, std::optional<Vec2> point) {
    Loot loot = CreateLootModels(costs);
    for (auto& one : loot) one->collectWindowRequired = collectWindowRequired;
    if (!loot.empty()) DispatchDropLootSignal(loot, position.empty() ? DropLootPosition::AVATAR : position, point);
}

void ResourcesHandler::ProcessDropLocationLoot(const Costs& costs, const std::string& position,
                                               bool collectWindowRequired, std::optional<Vec2> point) {
    DropLocationLoot(FilterResourcesForLoot(costs), position, collectWindowRequired, point);
}

// What it shows when it closes is the player's: boxes may have been opened in it.
void ResourcesHandler::ShowAndCollect(FramelessRewardWindowModel* window) {
    // The lambda holds a plain pointer on purpose: a counted reference stored in the window's own
    // signal would keep the window alive for good. The rewards are read on closing, not now, and
    // are collected without asking for another collect window.
    window->closeSignal.Add(
        this,
        [this, window] {
            for (auto& one : window->Rewards) CollectResourceLoot(one->resource(), one->delta(), false);
        },
        0, true);
    UserInterfaceModel* ui = userData->uiModel();
    // The display is put off until a swipe is over, and callers may pass a temporary, so the
    // lambda keeps its own reference to the window until then.
    ui->windowObjectService->AfterSwipe([ui, kept = Ref(window)] { ui->ShowWindow(kept, true); });
}

// Splits the order's rewards. With rare id 7, rewards 3 and 7 and a random reward 5, resource 3 is
// common and gets a small notification, while 7 and 5 are special and share a window.
// positiveCosts is taken by value, so the coroutine owns what Find points into.
Task<Ref<WindowBaseModel>> ResourcesHandler::ProcessDropOrderLoot(int rareRewardResourceId, Costs positiveCosts,
                                                                  Vec2 notificationPosition) {
    std::vector<Cost> common, special;
    if (auto* rewards = positiveCosts.Find("orderboard_rewards"))
        for (auto& cost : *rewards) (cost.resource_id == rareRewardResourceId ? special : common).push_back(cost);
    if (auto* randoms = positiveCosts.Find("orderboard_random_rewards"))
        special.insert(special.end(), randoms->begin(), randoms->end());

    // Messages start 300 apart: the first at 0, the second at 300, the third at 600. Each is also
    // shifted by 5% of the screen height, so at a height of 1000 the third stands 100 away from
    // the first.
    float delay = 0;
    const Vec2 line{0, Device::screenSize.y * 0.05f};
    for (auto& cost : MergeCostsForLoot(common)) {
        GameResource* resource = GetResource(cost.resource_id);
        if (!resource) {
            Logger::LogError("Drop orderboard resource error. Resource id " + std::to_string(cost.resource_id) +
                             " not found");
            continue;
        }
        // The amount is booked before any message and also without a UI; the check below skips
        // only the notification.
        UpdateResourceArray(std::vector{cost});
        if (!userData->uiModel()) continue;
        auto gain = New<NotificationWithIconModel>();
        gain->Message = "+" + std::to_string(cost.delta) + " " + resource->name();
        gain->IconUrl = resource->iconUrl();
        gain->Color = NotificationService::NOTIFICATION_GREEN_COLOR;
        gain->InterfacePoint = notificationPosition;
        // The lambda keeps the finished notification, whose position is already copied, so the
        // shift below affects only the next one.
        Ticker::SetTimeout(this, [this, gain] { userData->uiModel()->ShowNotificationWithParameters(gain); }, delay);
        delay += 300;
        notificationPosition -= line;  // they end at one height, and could not be read there
    }
    if (special.empty()) co_return nullptr;
    // Leaves the small notifications time before the window appears. The handler must outlive this
    // wait, as the next line runs on it.
    if (userData->uiModel()) co_await Seconds(0.7f);
    co_return DropWindowLoot(special);
}

Ref<WindowBaseModel> ResourcesHandler::DropWindowLoot(const std::vector<Cost>& costs, const std::string& message) {
    return DropWindowLoot(costs, FramelessRewardContentData{"", message});
}

// An empty result means no window: either no known resource was among the costs, or there is no UI
// and the loot has already been dropped. With a window, the loot is collected only when that
// closes.
Ref<WindowBaseModel> ResourcesHandler::DropWindowLoot(const std::vector<Cost>& costs,
                                                      const FramelessRewardContentData& content) {
    const Loot loot = GetLootModelsForLoot(costs, true);
    if (loot.empty()) return {};
    if (!userData->uiModel()) {
        DropInterfaceLoot(loot);
        return {};
    }
    auto window = New<FramelessRewardWindowModel>(loot, content);
    ShowAndCollect(window);
    return window;
}

// Unlike DropWindowLoot, this opens the window immediately, even with no loot, and lets the caller
// choose whether it is modal. On closing, the rewards it then holds go through DropInterfaceLoot
// instead of being collected directly.
void ResourcesHandler::ShowInteractiveRewardWindow(IAnimatedRewardData* rewardData, const std::vector<Cost>& costs,
                                                   const FramelessRewardContentData& content, bool isModal) {
    auto window = New<FramelessInteractiveRewardWindowModel>(GetLootModelsForLoot(costs, true), rewardData, content);
    window->closeSignal.Add(this, [this, shown = window.get()] { DropInterfaceLoot(shown->Rewards); }, 0, true);
    userData->uiModel()->ShowWindow(window, isModal);
}

// Of two at once the second waits, or it would lie on top.
void ResourcesHandler::ShowVipLevelUpWindow(int level, const std::vector<Cost>& costs) {
    const Loot loot = GetLootModelsForLoot(costs, true);
    if (loot.empty()) return;
    for (auto& open : userData->uiModel()->windowObjectService->windowService->topOpenedWindowModels)
        if (As<FramelessVipLevelUpWindowModel>(open)) {
            // Level and costs are copied, because the caller's list may be gone when the open
            // window closes. The loot models are then made afresh, and the same check for an open
            // window runs again.
            auto show = [this, level, costs] { ShowVipLevelUpWindow(level, costs); };
            // Waiting for the next frame lets the closing window finish its close signal before a
            // new one is opened.
            open->closeSignal.Add(this, [this, show] { Ticker::CallOnNextFrame(this, show); }, 0, true);
            return;
        }
    ShowAndCollect(New<FramelessVipLevelUpWindowModel>(
        level, loot, FramelessRewardContentData{Translate("ui_vip_level_up_label"), Translate("ui_window_reward")}));
}

// For display only: nothing is attached to the closing, so the amounts shown have to be credited
// elsewhere.
void ResourcesHandler::ShowFramelessRewardWindow(const std::vector<Cost>& costs,
                                                 const FramelessRewardContentData& content) {
    if (!costs.empty())
        userData->uiModel()->ShowWindow(New<FramelessRewardWindowModel>(GetLootModelsForLoot(costs, true), content),
                                        true);
}

// The gains are booked right away and the returned models are there to be shown. Collecting them
// again would add the same amounts a second time.
ResourcesHandler::Loot ResourcesHandler::HandleExtraRewardLoot(const std::vector<Cost>& costs) {
    UpdateResourceArray(costs);
    return CreateLootModels(costs);
}

void ResourcesHandler::ShowResourceCollectWindow(GameResource* resource, int delta) {
    // The description is optional, and an empty alias is passed on as empty text instead of being
    // translated.
    const std::string& message = resource->staticModel->collectWindowDescriptionAlias;
    ShowFramelessRewardWindow({{resource->instanceId(), delta}}, {"", message.empty() ? "" : Translate(message)});
}

// Levels

void ResourcesHandler::OnLevelChange(const std::vector<Cost>& rewards) {
    // Gathers what the new level unlocks, wares first and then plan resources, for the level
    // window. Without a UI the rewards are dropped at once; otherwise the window receives the
    // command for fetching them.
    std::vector<Ref<IRenderableItem>> unlocked;
    if (auto* wares = As<EntityWaresHandler>(userData->entityWaresHandler()))
        for (auto& ware : wares->GetUnlockedWares(GetLevel())) unlocked.push_back(ware.get());
    for (auto& resource : GetUnlockedPlanResources()) unlocked.push_back(resource.get());
    const Loot loot = CreateLootModels(rewards);
    if (!userData->uiModel()) return DropInterfaceLoot(loot);
    userData->uiModel()->ShowWindow(New<LevelUpWindowModel>(GetLevel(), loot, unlocked, New<GetRewardsCommand>(this)));
}

// Takes the VIP gains out of the applied costs and lends them to UpdateLevel, which may use up
// part of them. What remains goes back under the same key for a later call.
void ResourcesHandler::UpdateVipLevel(int level, AppliedCostData* appliedCosts) {
    auto gains = appliedCosts ? appliedCosts->SplitPositiveCosts("vip_level_up") : std::vector<Cost>();
    vipLevelHandler->UpdateLevel(level, &gains);
    if (!gains.empty()) appliedCosts->positiveCosts["vip_level_up"] = std::move(gains);  // the next level's
    // Comes after UpdateLevel because the limit can change with the level. If it goes from 5 to 7,
    // the visit energy gets capacity 7; an equal value is left alone. The model is null when no
    // social energy is configured.
    auto* energy = mainResourcesProvider->visitSocialEnergy.get();
    if (energy && energy->capacity() != vipLevelHandler->MaxEnergyPerVisit)
        energy->SetCapacity(vipLevelHandler->MaxEnergyPerVisit);
}

void ResourcesHandler::OnVipLevelChange(VipLevelModel* level, const std::vector<Cost>& rewards) {
    ShowVipLevelUpWindow(level->Level(), rewards);
}

// Takes only resources whose own level equals the current one: at level 7, one of level 6 is not
// listed again. Several plans can reward the same resource, so duplicates are filtered out.
ResourcesProvider::List ResourcesHandler::GetUnlockedPlanResources() const {
    ResourcesProvider::List unlocked;
    for (auto& [id, plan] : Library::Instance().plans) {
        GameResource* resource = GetResource(plan->reward.resourceId);
        if (resource && !resource->isTimeLimited() && !resource->staticModel->levelUpDisabled &&
            resource->staticModel->level == GetLevel() &&
            std::find(unlocked.begin(), unlocked.end(), resource) == unlocked.end())
            unlocked.push_back(resource);
    }
    return unlocked;
}

// Using them

void ResourcesHandler::ShowBoosterWindow() { BoosterWindowModel::Show(userData); }
void ResourcesHandler::UseEnergetic(EnergeticResource* resource, int useAmount) {
    SendCommand(New<EnergizeCommand>(resource->instanceId(), useAmount));
}

// An unknown location still gives a message, with an empty name in it.
static void TellOnlyAt(int location, const IUserData* userData) {
    auto* place = Library::Instance().GetLocationData(location);
    userData->uiModel()->ShowInfoNotification(
        Translate("ui_available_only_on_location", {{"location_name", place ? place->name : ""}}));
}

// Where something takes it. None: everywhere.
static std::set<int> PlacesFor(GameResource* booster) {
    // A stock destroyer belongs to one location, a fertilizer to those with a generator that
    // accepts it. The set removes repeats, so ten such generators on location 2 give just {2}. A
    // fertilizer that no generator accepts yields an empty set too and thus counts as
    // unrestricted.
    if (auto* destroyer = As<StockDestroyerResource>(booster)) return {destroyer->GetObjectLocationId()};
    std::set<int> places;
    if (!As<FertilizerResource>(booster)) return places;
    for (auto& [id, definition] : Library::Instance().objects)
        if (auto* one = As<GeneratorObjectData>(definition); one && one->CanUseFertilizer(booster->instanceId()))
            places.insert(one->locationId);
    return places;
}

// Tests first whether a suitable location is active or unlocked, then, for stock destroyers alone,
// whether a stock pile really stands there. Each failure shows its own message.
bool ResourcesHandler::HasOpenPlaceFor(GameResource* booster) const {
    const auto places = PlacesFor(booster);
    auto* locations = userData->locationHandler();
    auto isOpen = [=](int id) { return locations->IsActiveLocation(id) || locations->IsLocationUnlocked(id); };
    if (!places.empty() && std::ranges::none_of(places, isOpen)) {
        // The set is ordered and not empty here, so the message names the location with the lowest
        // id: 3 out of {3, 5}.
        TellOnlyAt(*places.begin(), userData);
        return false;
    }
    auto isThere = [&](auto& pile) { return places.contains(pile->locationId()); };
    if (!As<StockDestroyerResource>(booster) ||
        std::ranges::any_of(locations->GetObjectsByType(ObjectType::TYPE_STOCK, true, false), isThere))
        return true;
    userData->uiModel()->ShowErrorNotification(Translate("ui_stock_destroyer_nothing"));
    return false;
}

// Else the way to where something takes it is offered.
static bool IsOfUseHere(FertilizerResource* fertilizer, IUserData* userData) {
    // Asks for the active location, where HasOpenPlaceFor is content with an unlocked one. False
    // also covers the case where the popup was offered, so the caller must stop; the popup's
    // callback starts the fertilizing again and holds a reference to the resource until then.
    const auto places = PlacesFor(fertilizer);
    auto isHere = [&](int id) { return userData->locationHandler()->IsActiveLocation(id); };
    if (places.empty() || std::ranges::any_of(places, isHere)) return true;
    auto popup = New<ShowUserLocationPopupAction>(std::vector(places.begin(), places.end()), userData,
                                                  [kept = Ref(fertilizer)] { kept->HandleStartFertilize(); });
    if (popup->canExecute()) popup->Execute();
    else TellOnlyAt(*places.begin(), userData);
    return false;
}

// Switches the cursor to fertilizing and hides the active window so that the map can be used; no
// command is sent from here.
void ResourcesHandler::UseFertilizer(FertilizerResource* resource) {
    if (!useFertilizeEnabled)
        return userData->uiModel()->ShowErrorNotification(Translate("ui_visit_fertilize_not_available"));
    if (!IsOfUseHere(resource, userData)) return;
    userData->cursorModesController()->SetModeFertilize({resource});
    userData->uiModel()->HideActiveWindow();
}

void ResourcesHandler::UseStoredObject(StoredObjectResource* resource, std::optional<Point> iso) {
    if (!useStorableResourceEnabled)
        return userData->uiModel()->ShowErrorNotification(Translate("ui_visit_restore_not_available"));
    // Without a given point the object is placed at the centre of the screen.
    userData->locationHandler()->PrepareToRestoreObject(resource, false,
                                                        iso ? *iso : IsometricUtil::GetScreenCenterIso());
}

// Returns -1 for an unknown object, which IsObjectRestorableOnLocation takes as not restorable.
int ResourcesHandler::GetObjectLocationId(int objectId) const {
    if (auto* object = Library::Instance().GetObjectData(objectId)) return object->locationId;
    Logger::LogError("[resources] unable to check object restorable on location. Object " + std::to_string(objectId) +
                     " not found");
    return -1;
}

// The notify flag affects only the messages, not the answer. An unknown object is merely logged,
// even with notify set, and an unlocked location is not enough: it has to be the active one.
bool ResourcesHandler::IsObjectRestorableOnLocation(int objectId, bool notify) const {
    if (!useStorableResourceEnabled) {
        if (notify) userData->uiModel()->ShowErrorNotification(Translate("ui_visit_restore_not_available"));
        return false;
    }
    const int location = GetObjectLocationId(objectId);
    if (location == -1) return false;
    if (userData->locationHandler()->IsActiveLocation(location)) return true;
    if (notify) TellOnlyAt(location, userData);
    return false;
}

void ResourcesHandler::ShowItemNotification(const std::string& message, const Color& color, Vec2 point) const {
    userData->uiModel()->ShowTextNotification(message, color, point);
}
void ResourcesHandler::ShowNotSellableErrorNotification() const {
    userData->uiModel()->ShowErrorNotification(Translate("ui_notification_not_sellable"));
}

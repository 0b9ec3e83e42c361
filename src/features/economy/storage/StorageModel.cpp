/*
 * Keeps the amount, room and upgrade step of one storage, and turns selling and enlarging into
 * commands that are sent through the user data. The figures change when UpdateData brings a new
 * record, not when a command is sent; room for things on their way is counted apart until then. An
 * upgrade runs from the window's entity model to StorageModel::Upgrade and on to an action that
 * checks the costs, then either pays and sends the command or opens the purchase window. Changes
 * are announced by signals, which the storage window listens to.
 */
#include "features/economy/storage/StorageModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/EntityUpgradeWindow.h"
#include "features/economy/storage/StorageWindowModels.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"

namespace {
class StorageResourceSellCommand : public BaseCommand {
public:
    StorageResourceSellCommand(StorageModel* storage, GameResource* resource, int amount)
        : BaseCommand(StorageCommandName::SELL,
                      {{"storage_id", storage->id}, {"resource_id", resource->instanceId()}, {"amount", amount}}) {
        // Names the resource and not the storage, so a sale on its way does not make
        // isProcessing() hold back an upgrade.
        Use(resource, amount);
    }

protected:
    bool repeatable() const override { return true; }  // one more is sold while the first is on its way
};

class StorageUpgradeCommand : public BaseCommand {
public:
    explicit StorageUpgradeCommand(StorageModel* storage)
        : BaseCommand(StorageCommandName::UPGRADE, {{"storage_id", storage->id}}) {
        // This is what isProcessing() asks about, so a second upgrade is refused while this one is
        // on its way.
        Use(storage);
    }
};

class StorageUpgradeAction : public Object, public IPurchaseResource, public IAction {
public:
    StorageUpgradeAction(StorageModel* storage, const StorageUpgradeData& upgradeData, IUserData* userData,
                         EntityUpgradeWindowModel* upgradeWindowModel)
        : storage(storage),
          userData(userData),
          upgradeWindowModel(upgradeWindowModel),
          upgradeCosts(storage->CreateUpgradeCosts(upgradeData)),
          upgradeIndex(upgradeData.index) {}
    std::vector<Ref<CostModel>> costs() const override { return upgradeCosts; }
    std::string purchaseDescription() const override { return Translate("ui_buy_resource_storage_upgrade"); }

    void Execute() override {
        ResourcesHandler* resources = userData->resourcesHandler();
        // When the costs are not covered, nothing is paid or sent, and the upgrade window stays
        // open. The action hands itself over, so that the purchase window can ask it for the costs
        // and the description.
        if (!resources->CheckCostModels(upgradeCosts)) return resources->OpenPurchaseWindow(this);
        userData->SendCommand(ResourcesHandler::Pay(New<StorageUpgradeCommand>(storage), upgradeCosts));
        Analytics().StorageUpgrade(storage->id, upgradeIndex);
        // There is no window model if the upgrade was started without ShowUpgradeWindow having run
        // before.
        if (upgradeWindowModel) upgradeWindowModel->CloseWindow();
    }

private:
    const Ref<StorageModel> storage;
    IUserData* userData;
    const Ref<EntityUpgradeWindowModel> upgradeWindowModel;
    // Made once in the constructor, so the costs that are checked are the very ones that are paid.
    const std::vector<Ref<CostModel>> upgradeCosts;
    const int upgradeIndex;
};

class StorageUpgradeEntityModel : public Object, public IEntityUpgradeModel {
public:
    StorageUpgradeEntityModel(StorageModel* storage, const StorageUpgradeData& upgradeData)
        : storage(storage), upgradeData(upgradeData) {}
    // Includes what modifiers add now: a step to 200 with 25 from modifiers is shown as 225.
    int64_t Capacity() const override { return upgradeData.capacity + storage->GetAdditionalCapacity(); }
    std::string WindowDescriptionAlias() const override { return "ui_storage_upgrade_description"; }
    // Level 0 in the data counts as 1. IsLevelReachedForUpgrade applies the same floor, so the
    // level shown and the level checked agree.
    int Level() const override { return std::max(1, upgradeData.level); }
    bool IsLevelReached() const override { return storage->IsLevelReachedForUpgrade(upgradeData); }
    std::vector<Ref<CostModel>> GetUpgradeCosts() const override { return storage->CreateUpgradeCosts(upgradeData); }
    void Upgrade() override { storage->Upgrade(upgradeData); }

private:
    StorageModel* storage;                  // whose window keeps this
    const StorageUpgradeData& upgradeData;  // the library's
};
}  // namespace

StorageModel::StorageModel(const RawUserStorageData& record, const RawStorageData* definition, IUserData* userData)
    : id(record.id), userData(userData), _storageData(definition) {
    // The record is compared with the zeros the fields start from. With upgrade_index 0
    // actualUpgrade therefore stays null, and GetCapacity falls back to the storage's basic
    // capacity.
    UpdateData(record);
}

void StorageModel::AfterNew() {
    // Done after construction, because the controller is handed this storage and should not meet a
    // half-built one.
    modifierController = New<EntityModifiersController>(userData->modifiersHandler(), this);
    modifierController->InitEntityModifiers();
}

void StorageModel::UpdateData(const RawUserStorageData& record) {
    // Comes before the new amount is stored, so listeners of amountChangeSignal find both figures
    // up to date. If 5 are expected and Settle returns 3, then 2 remain.
    _expected -= AbstractCommand::Settle(this, _expected);
    // exchange stores the new value and returns the old one, so the signal is sent only on a real
    // change.
    if (std::exchange(_amount, record.amount) != record.amount) amountChangeSignal.Invoke();
    if (std::exchange(_upgradeIndex, record.upgrade_index) == record.upgrade_index) return;
    // Looked up before the signal, because listeners read the capacity, which depends on it.
    actualUpgrade = _storageData->GetUpgradeData(_upgradeIndex);
    upgradeCompleteSignal.Invoke();
}

// Adds to what is already held and does not look for duplicates; only Dispose empties the list.
void StorageModel::RegisterResources(const Resources& all) {
    for (auto& resource : all)
        if (resource->staticModel->storageId == id) _resources.push_back(resource);
}

void StorageModel::Dispose() {
    _resources.clear();
    modifierController->Clear();
}

int64_t StorageModel::GetAdditionalCapacity() const {
    auto* handler = userData->modifiersHandler();
    // Without a handler there is nothing to add, and the capacity is the plain one.
    if (!handler) return 0;
    BaseModifierStrategy* strategy = handler->GetStrategy(ModifierType::STORAGE_ADDITIONAL_CAPACITY);
    // The cast cuts off a fraction: 12.7 would count as 12.
    return static_cast<int64_t>(strategy->GetModifiersValue(handler->Modifiers()));
}

bool StorageModel::CanStore(int amount) const {
    if (amount < 0) throw std::invalid_argument("Parameter `amount` must be not negative");
    // Counts what is on its way, too: with 90 stored, 5 expected and room for 100, 5 more fit and
    // 6 do not. The sum is made in 64 bits, so large amounts cannot overflow an int.
    return int64_t{_amount} + _expected + amount <= TotalCapacity();
}

bool StorageModel::Take(int room) {
    // Room is taken without asking CanStore; who cares about the limit has to ask first.
    _expected += room;
    return true;
}

bool StorageModel::HasAdditionalCapacityPerk() const {
    auto* handler = userData->modifiersHandler();
    return handler && handler->HasModifier(ModifierType::STORAGE_ADDITIONAL_CAPACITY);
}
bool StorageModel::IsModifiedBy(const ModifierModel& modifier) const {
    return modifier.Type() == ModifierType::STORAGE_ADDITIONAL_CAPACITY;
}

bool StorageModel::IsLevelReachedForUpgrade(const StorageUpgradeData& upgradeData) const {
    return userData->resourcesHandler()->CheckLevel(std::max(1, upgradeData.level));
}
std::vector<Ref<CostModel>> StorageModel::CreateUpgradeCosts(const StorageUpgradeData& upgradeData) const {
    return userData->resourcesHandler()->CreateCostModels(CostData::CreateCosts(upgradeData.costs),
                                                          CostTarget::STORAGE_UPGRADE);
}

void StorageModel::ShowUpgradeWindow(bool sendAnalytics) {
    if (isProcessing()) return userData->AskToWait();  // the next step will cost something else
    const StorageUpgradeData* next = _storageData->GetNextUpgrade(_upgradeIndex);
    // Callers check hasNextUpgrade() first, as the storage window does by hiding its button.
    if (!next) throw std::logic_error("Next upgrade not found");
    if (!_upgradeWindowModel) _upgradeWindowModel = New<EntityUpgradeWindowModel>();
    // The window model is kept between openings, but the step is new each time, because capacity,
    // level and costs depend on the current upgrade index.
    _upgradeWindowModel->SetUpgradeData(New<StorageUpgradeEntityModel>(this, *next));
    if (sendAnalytics) Analytics().StorageUpgradeShow(id);
    userData->uiModel()->ShowWindow(_upgradeWindowModel, true);
}

void StorageModel::ShowUpgradeWindowAlert() {
    userData->uiModel()->ShowWindow(New<StorageUpgradeAlertWindowModel>(this), true);
}

void StorageModel::Upgrade(const StorageUpgradeData& upgradeData) {
    // Asked again here, because the window can still be open when an upgrade is already on its
    // way.
    if (isProcessing()) return userData->AskToWait();
    New<StorageUpgradeAction>(this, upgradeData, userData, _upgradeWindowModel)->Execute();
}

void StorageModel::SellResource(GameResource* resource, int amount) {
    // Refuses only negative numbers. That no more is sold than there is must be seen to by the
    // caller, as the selling hint does.
    if (amount < 0) throw std::invalid_argument("Must be not negative");
    userData->SendCommand(New<StorageResourceSellCommand>(this, resource, amount));
    Analytics().StorageResourceSell(resource->instanceId(), amount, amount);
}

/*
 * Tracks how much of a resource the player has, what open commands have claimed of it, and what
 * selections hold back. Updates enter through Update and UpdateAmount, claims through Take and
 * GiveBack, and both end in Change, which signals only when the usable amount moves. Prices, texts
 * and sounds are worked out from the static record. The energy part adds a timer and modifiers,
 * and announces the seconds until it is full when the amount or a modifier changes.
 */
#include "features/economy/resources/GameResource.h"
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Letters.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/UserRecords.h"
#include "net/commands/TriggerCommand.h"

// A missing or negative capacity becomes 0, which means none. _fakeAmount copies _amount, which
// works because _amount is declared first.
GameResource::GameResource(const RawResourceParam& resourceUserData, AbstractResourceData* model,
                           ResourcesHandler* handler)
    : staticModel(model),
      handler(handler),
      _amount(resourceUserData.amount),
      _capacity(std::max(0, resourceUserData.capacity.value_or(0))),
      _fakeAmount(_amount) {}

void GameResource::UpdateAmount(int delta, bool collectWindowRequired) {
    if (delta == 0) return;
    if (collectWindowRequired && delta > 0 && staticModel->collectWindowRequired && handler) {
        if (As<LootBoxResource>(this)) {  // it can be opened there, so it is credited when the window closes
            handler->DropWindowLoot({{instanceId(), delta}});
            return;
        }
        // Unlike a loot box, this gain is still credited right below.
        handler->ShowResourceCollectWindow(this, delta);
    }
    // Never takes more than is owned: with 5 owned, -8 becomes -5.
    delta = std::max(delta, -_amount);
    // What Settle returns leaves _inUse along with the spent amount. With 10 owned and 3 in use, 7
    // are usable; a delta of -3 with 3 settled gives 7 owned and 0 in use, still 7, so no signal
    // is raised.
    Change(delta, -AbstractCommand::Settle(this, -delta));
    AddNotificationCount(delta);
}

void GameResource::Change(int delta, int used) {
    const int before = amount();
    isKnown = isKnown || delta > 0;
    _amount += delta;
    _inUse += used;
    const int change = amount() - before;
    if (change == 0) return;
    // Moves by the same step, so what selections hold back stays held: at 10 owned and 6 fake, a
    // gain of 5 gives 15 and 11. Done before both signals, so listeners see the two amounts in
    // step.
    _fakeAmount += change;
    OnAmountChange(change);
    changeFakeAmountSignal.Invoke();
}

bool GameResource::Take(int used) {
    // With 10 owned and 7 in use, a request for 5 is refused, since only 3 are free.
    if (used > amount() && used <= _amount) return false;
    Change(0, used);
    if (handler) handler->changeResourcesSignal.Invoke();
    return true;
}

void GameResource::GiveBack(int used) {
    // Must return what an earlier Take claimed and UpdateAmount has not settled; otherwise _inUse
    // can drop below zero and amount() exceed what is owned.
    Change(0, -used);
    if (handler) handler->changeResourcesSignal.Invoke();
}

void GameResource::AddNotificationCount(int delta) {
    if (staticModel->notifyStorage) _notificationsCount = std::max(0, _notificationsCount + delta);
}

void GameResource::SetFakeAmount(int value) {
    if (value == _fakeAmount) return;
    _fakeAmount = value;
    if (value != amount()) changeFakeAmountSignal.Invoke();
}

void GameResource::ResetFakeAmount() {
    if (_fakeAmount == amount()) return;
    _fakeAmount = amount();
    // Here the return to the owned amount is announced, which SetFakeAmount leaves out.
    changeFakeAmountSignal.Invoke();
}

void GameResource::SetCapacity(int value) {
    if (value < 0)
        return Logger::LogWarn("GameResource. Unable to set negative capacity (" + std::to_string(value) + ")");
    _capacity = value;
    changeCapacitySignal.Invoke();
}

void GameResource::Update(const Cost& data) { UpdateAmount(data.delta, true); }

void GameResource::Update(const CommonResourceParam& data) {
    // Capacity goes first and the timer last: energy works out its time to full when the amount
    // moves, and again once the timer is set.
    if (data.capacity) SetCapacity(*data.capacity);
    UpdateAmount(data.delta);
    UpdateDomainProperties(data);
}

static int CoinValue() {
    Library& library = Library::Instance();
    auto* coins = library.GetResourceData(library.config->basicResourceId);
    // At least 1, also when the coin record is missing, because prices divide by it.
    return std::max(1, coins ? coins->nominalValue : 1);
}

int GameResource::price() {
    // 0 means not worked out yet. The division drops the remainder: a nominal value of 250 with a
    // coin of 100 gives 2, and 40 gives 1 through the minimum.
    if (_price == 0) _price = std::max(1, staticModel->nominalValue / CoinValue());
    return _price;
}

int GameResource::GetSellPrice(float profitCoef) const {
    // Rounds up, unlike price(): 250 at a coefficient of 0.5 with a coin of 100 is 1.25, so 2.
    return std::max(1, static_cast<int>(std::ceil(static_cast<float>(staticModel->nominalValue) * profitCoef /
                                                  static_cast<float>(CoinValue()))));
}

int GameResource::GetPurchasePrice(int purchaseAmount) const {
    const float units = GameConfig::RoundPrice(staticModel->premiumExchangeRate * static_cast<float>(purchaseAmount));
    const GameConfig& config = *Library::Instance().config;
    return config.HasPremiumResourceExchangeConfig() ? config.CalculateAdaptivePremiumAmountForResource(units)
                                                     : static_cast<int>(units);
}

// A cost has a negative delta: with 6 not held back, -6 passes and -7 fails. A null cost passes.
bool GameResource::IsEnoughForCost(const CostModel* cost) const { return !cost || _fakeAmount + cost->GetDelta() >= 0; }
int GameResource::GetMaxItemsByCost(const CostModel* cost) const {
    // Counts from the usable amount, not the fake one. A null or zero cost gives 0, which also
    // avoids dividing by zero.
    return cost && cost->GetDelta() ? amount() / cost->GetAbsoluteDelta() : 0;
}

void GameResource::PurchaseResource(int amount, const std::string& costTarget) {
    if (MustWait(isProcessing())) return;
    const std::string failure = "[resource] unable to purchase resource " + std::to_string(instanceId());
    if (amount == 0) return Logger::LogError(failure + ". Amount = 0");
    if (!canBePurchased()) return Logger::LogError(failure + ". Exchange rate is 0");
    New<BuyResourceAction>(this, amount, costTarget)->Execute();
}

void GameResource::PurchaseCostWithWindow(CostModel* cost) {
    handler->OpenPurchaseWindow(New<PurchaseSingleCostData>(cost));
}

void GameResource::Sell(int sellAmount) { handler->SellResource(this, sellAmount); }
Ref<IAction> GameResource::GetProductionAction() const {
    return handler ? handler->GetProductionAction(instanceId()) : nullptr;
}
Ref<IAction> GameResource::GetSpendAction(int amount) const {
    return handler ? handler->GetSpendAction(instanceId(), amount) : nullptr;
}

Ref<CostModel> GameResource::GetValueCost() { return CostModel::Create(handler->basicResource(), price()); }

const std::string& GameResource::GetDescription() {
    if (description.empty()) description = Translate(staticModel->descriptionAlias);
    return description;
}

std::string GameResource::GetUpdateNotificationText(int delta) const {
    return (delta >= 0 ? "+" : "") + std::to_string(delta) + " " + name();
}

void GameResource::ShowItemNotification(int delta, Vec2 point) const {
    handler->ShowItemNotification("+" + std::to_string(delta), staticModel->notificationColor, point);
}
void GameResource::ShowNotSellableErrorNotification() const { handler->ShowNotSellableErrorNotification(); }

Task<Ref<Sprite>> GameResource::GetNominalTexture(int count) const {
    // Copied before the wait, so nothing refers to the list while the coroutine is suspended. at()
    // throws for an index outside the list.
    const AtlasParams params = staticModel->nominalTextures().at(static_cast<size_t>(count)).atlasParams;
    co_return co_await AssetsBase::GetAtlasTexture(params.atlasId, params.texture);
}

const ISoundActionData* GameResource::GetSoundActionData(const std::string& alias) const {
    if (auto* own = staticModel->sounds.GetSoundData(alias)) return own;
    auto* sounds = Library::Instance().GetDefaultSounds("resource");
    return sounds ? sounds->Find(alias) : nullptr;
}

void GameResource::PlayUseSound() const { SoundManager::PlayActionDataSound(GetSoundActionData("use")); }

// Energy

namespace {
class ResourceTrigger : public TriggerCommand {
public:
    explicit ResourceTrigger(GameResource* resource)
        : TriggerCommand("trigger", resource->instanceId(), TimerType::TYPE_RESOURCE) {}
};

using RenewableResourceTimer = CommandTimer<TimerType::TYPE_RESOURCE, ResourceTrigger, RenewableResource>;
using ResourceTimerBehavior = TimerBehaviorOf<RenewableResourceTimer>;
}  // namespace

RenewableResource::RenewableResource(const RawResourceParam& resourceUserData, AbstractResourceData* model,
                                     ResourcesHandler* handler)
    : GameResource(resourceUserData, model, handler), _timeLeft(resourceUserData.time_left) {}

void RenewableResource::AfterNew() {
    // Without a handler or timer controller there is neither timer nor modifiers; the getters then
    // answer null or 0 and no time to full is announced.
    if (!handler || !handler->timerController()) return;
    timerBehavior = New<ResourceTimerBehavior>(this, handler->timerController());
    // Has no effect before timerBehavior exists, so it follows its creation; until then the
    // constructor's _timeLeft keeps the time.
    UpdateTimerBehavior(_timeLeft);
    modifierController = New<EntityModifiersController>(handler->modifiersHandler(), this);
}

bool RenewableResource::IsModifiedBy(const ModifierModel& modifier) const {
    return instanceId() == Library::Instance().config->energyResourceId &&
           (modifier.Type() == ModifierType::ENERGY_CAPACITY || modifier.Type() == ModifierType::ENERGY_RESTORE);
}
void RenewableResource::OnModifierChange(const std::string&) {
    ModifierChangeSignal.Invoke();
    UpdateRenewableCompleteState();
}
bool RenewableResource::HasModifiers() const { return modifierController && modifierController->hasModifiers(); }
ModifierModel* RenewableResource::GetModifierByStrategyType(const std::string& type) const {
    return modifierController ? modifierController->GetOptimalModifier(handler->GetModifierStrategy(type)) : nullptr;
}
float RenewableResource::GetModifierValueByStrategyType(const std::string& type) const {
    return modifierController ? modifierController->GetModifiersValue(handler->GetModifierStrategy(type)) : 0;
}

// A visit's energy has none.
int RenewableResource::Cycle() const {
    auto* record = As<RenewableResourceData>(staticModel);
    return record ? record->Cycle() : 0;
}

void RenewableResource::UpdateDomainProperties(const CommonResourceParam& data) {
    UpdateTimerBehavior(data.time_left);
    UpdateRenewableCompleteState();
}

void RenewableResource::OnAmountChange(int delta) {
    GameResource::OnAmountChange(delta);
    UpdateRenewableCompleteState();
}

// The next unit comes in that time, the others in a cycle each, which a modifier shortens for as long as it lasts.
int RenewableResource::GetTimeToRenewableComplete(int timeLeft) const {
    int missing = capacity() - amount();
    if (missing < 1) return 0;
    --missing;
    int time = timeLeft;
    // With a capacity of 10, 4 owned, 20 seconds left and a cycle of 100, 5 units remain after the
    // next. A modifier of 0.25 with 320 seconds to run makes the cycle 75, so (320 - 20) / 75 = 4
    // units come sooner: 20 + 4 * 75 + 1 * 100 = 420 seconds.
    if (ModifierModel* modifier = GetActiveRestoreModifier()) {
        const float saved = std::nearbyint(GetRestoreModifierValue() * static_cast<float>(Cycle()));
        // At least 1, as the next line divides by it.
        const int shorter = std::max(1, Cycle() - static_cast<int>(saved));
        const int inTime = modifier->IsActive() ? (modifier->GetTimer()->time() - timeLeft) / shorter : missing;
        // A modifier that ends before the next unit could count below zero, and a long one beyond
        // what is missing.
        const int sooner = std::clamp(inTime, 0, missing);
        time += sooner * shorter;
        missing -= sooner;
    }
    return time + missing * Cycle();
}

void RenewableResource::UpdateRenewableCompleteState() {
    if (BaseTimer* timer = GetTimer())
        OnUpdateRenewableCompleteTimeSignal.Invoke(GetTimeToRenewableComplete(timer->time()));
}

void RenewableResource::FillToCapacity() {
    // At or above capacity nothing is bought; otherwise the checks of PurchaseResource apply.
    if (capacity() > amount()) PurchaseResource(capacity() - amount(), CostTarget::ENERGY_TO_CAPACITY);
}

int GameResource::SortInsideCategory(const GameResource& itemB) const { return Letters::Compare(name(), itemB.name()); }

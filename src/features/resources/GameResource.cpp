/*
 * Keeps the owned amount and capacity of a resource, tells listeners when they change, and works
 * out its prices. Replies come in through the two Update methods, which clear isProcessing and
 * pass a delta to UpdateAmount. That moves the amounts and then calls OnAmountChange, where
 * subclasses add signals of their own. Buying is handed to a static function that must be set from
 * outside.
 */
#include "features/resources/GameResource.h"
#include "app/Translator.h"
#include "data/GameConfig.h"
#include "data/Library.h"
#include "features/resources/AppliedCostData.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"

// A missing or negative capacity becomes 0. The fake amount can start from _amount because that
// member is declared, and so initialized, before it.
GameResource::GameResource(const RawResourceParam& resourceUserData, AbstractResourceData* model, ResourcesHandler* handler)
    : staticModel(model), handler(handler), _amount(resourceUserData.amount), _capacity(std::max(0, resourceUserData.capacity.value_or(0))), _fakeAmount(_amount) {}

void GameResource::UpdateAmount(int delta, bool) {
    if (delta == 0) return;
    if (static_cast<int64_t>(_amount) + delta < 0) _amount = delta = 0;
    _amount += delta;
    // Moves by the same delta, so what is held back stays held back: 10 owned and 7 shown become
    // 15 and 12 after a gain of 5.
    _fakeAmount += delta;
    OnAmountChange(delta);
    changeFakeAmountSignal.Invoke();
    AddNotificationCount(delta);
}

// Losses lower the count too, but not below 0: a count of 3 after a loss of 5 is 0.
void GameResource::AddNotificationCount(int delta) { if (staticModel->notifyStorage) _notificationsCount = std::max(0, _notificationsCount + delta); }

void GameResource::SetFakeAmount(int value) {
    if (value == _fakeAmount) return;
    _fakeAmount = value;
    if (value != _amount) changeFakeAmountSignal.Invoke();
}

void GameResource::ResetFakeAmount() {
    if (_fakeAmount == _amount) return;
    _fakeAmount = _amount;
    // Unlike SetFakeAmount with the owned amount, this return is announced.
    changeFakeAmountSignal.Invoke();
}

void GameResource::SetCapacity(int value) {
    if (value < 0) return Logger::LogWarn("GameResource. Unable to set negative capacity (" + std::to_string(value) + ")");
    _capacity = value;
    changeCapacitySignal.Invoke();
}

void GameResource::Update(const Cost& data) {
    isProcessing = false;
    UpdateAmount(data.delta, true);
}

void GameResource::Update(const CommonResourceParam& data) {
    isProcessing = false;
    // The capacity comes first, so listeners to the amount already see the new limit.
    if (data.capacity) SetCapacity(*data.capacity);
    UpdateAmount(data.delta);
    UpdateDomainProperties(data);
}

static int CoinValue() {
    Library& library = Library::Instance();
    auto* coins = library.GetResourceData(library.config->basicResourceId);
    return std::max(1, coins ? coins->nominalValue : 1);
}

int GameResource::price() {
    // 0 means not yet worked out, and the minimum of 1 keeps a result from looking like that. The
    // division drops the remainder: 250 against a coin value of 100 gives 2.
    if (_price == 0) _price = std::max(1, staticModel->nominalValue / CoinValue());
    return _price;
}

int GameResource::GetSellPrice(float profitCoef) const {
    // Rounds up, unlike price(): 250 at a coefficient of 0.5 and a coin value of 100 is 1.25, so
    // 2.
    return std::max(1, static_cast<int>(std::ceil(static_cast<float>(staticModel->nominalValue) * profitCoef / static_cast<float>(CoinValue()))));
}

int GameResource::GetPurchasePrice(int purchaseAmount) const {
    const float units = std::ceil(staticModel->premiumExchangeRate * static_cast<float>(purchaseAmount));
    const GameConfig& config = *Library::Instance().config;
    return config.HasPremiumResourceExchangeConfig() ? config.CalculateAdaptivePremiumAmountForResource(units) : static_cast<int>(units);
}

std::function<void(GameResource*, int, const std::string&)> GameResource::purchase;

void GameResource::PurchaseResource(int amount, const std::string& costTarget) {
    if (isProcessing) return;
    const std::string failure = "[resource] unable to purchase resource " + std::to_string(instanceId());
    if (amount == 0) return Logger::LogError(failure + ". Amount = 0");
    if (!canBePurchased()) return Logger::LogError(failure + ". Exchange rate is 0");
    // Calling an empty std::function would throw, hence the check.
    if (purchase) purchase(this, amount, costTarget);
}

const std::string& GameResource::GetDescription() {
    if (description.empty()) description = Translate(staticModel->descriptionAlias);
    return description;
}

std::string GameResource::GetUpdateNotificationText(int delta) const { return (delta >= 0 ? "+" : "") + std::to_string(delta) + " " + name(); }

int RenewableResource::Cycle() const { return dynamic_cast<RenewableResourceData&>(*staticModel).Cycle(); }
void RenewableResource::UpdateDomainProperties(const CommonResourceParam& data) { UpdateTimerBehavior(data.time_left); }

void RenewableResource::OnAmountChange(int delta) {
    GameResource::OnAmountChange(delta);
    // The amount has already moved by now, so the missing units are counted from the new one.
    if (BaseTimer* timer = GetTimer()) OnUpdateRenewableCompleteTimeSignal.Invoke(GetTimeToRenewableComplete(timer->time()));
}

// At or above capacity nothing is asked for, so PurchaseResource does not get an amount of 0 or
// less from here.
void RenewableResource::FillToCapacity() { if (capacity() > amount()) PurchaseResource(capacity() - amount(), "energy_to_capacity"); }

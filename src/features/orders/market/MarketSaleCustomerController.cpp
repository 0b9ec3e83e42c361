/*
 * Keeps the crowd at a stall in step with its sales, driven by four signals of the stall. The
 * start of selling fills the crowd up, a finished cycle swaps one random customer for another, the
 * end of the goods sends them off one by one, and a new view removes them at once. _characters
 * tells who is present and _currentIntervals which departures were scheduled. The location handler
 * does the actual adding and removing.
 */
#include "features/orders/market/MarketSaleCustomerController.h"
#include "app/base/IUserData.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "foundation/Ticker.h"
#include "world/characters/CharacterKinds.h"
#include "world/locations/ILocationHandler.h"

MarketSaleCustomerController::MarketSaleCustomerController(MarketSaleObjectModel* stall, IUserData* userData)
    : _marketSaleObjectModel(stall), _userData(userData) {
    stall->FirstSlotLoadedSignal.Add(this, &MarketSaleCustomerController::SpawnCustomers);
    stall->LastSlotEmptySignal.Add(this, &MarketSaleCustomerController::DespawnAllCustomers);
    stall->SlotSoldSignal.Add(this, &MarketSaleCustomerController::SpawnCustomerWithGoods);
    stall->MarketSaleViewInitStated.Add(this, &MarketSaleCustomerController::DespawnAllCustomersInstant);
}

MarketSaleCustomerController::~MarketSaleCustomerController() = default;

const MarketSaleCustomerConfig& MarketSaleCustomerController::customerConfig() const {
    return _marketSaleObjectModel->MarketSaleAttributes().CustomerConfig;
}

bool MarketSaleCustomerController::IsStallInView() const {
    return _marketSaleObjectModel->HasObjectTarget() &&
           _userData->locationHandler()->IsObjectOnLocation(_marketSaleObjectModel);
}

// Coming

bool MarketSaleCustomerController::IsCustomerAlreadySpawned(const RawMarketSaleCustomerData& customer) const {
    return std::ranges::any_of(
        _characters, [&](auto& present) { return present->CachedCustomerData.character_id == customer.character_id; });
}

// Draws without replacement from a copy of the configured list. With 5 kinds configured, 2 of them
// present and 4 wanted, 3 candidates remain: an error is logged and those 3 are returned.
std::vector<RawMarketSaleCustomerData> MarketSaleCustomerController::RandomizedCustomers(int customersCount) const {
    std::vector<RawMarketSaleCustomerData> candidates = customerConfig().Customers, chosen;
    std::erase_if(candidates, [this](auto& customer) { return IsCustomerAlreadySpawned(customer); });
    if (std::ssize(candidates) < customersCount)
        Logger::LogError("Character type count is less then character count needed");
    while (std::ssize(chosen) < customersCount && !candidates.empty()) {
        const auto drawn = candidates.begin() + MathUtils::Random.Next(static_cast<int>(candidates.size()));
        chosen.push_back(*drawn);
        candidates.erase(drawn);
    }
    return chosen;
}

void MarketSaleCustomerController::SpawnCharacters(int count) {
    if (count <= 0 || !IsStallInView()) return;
    auto* locations = _userData->locationHandler();
    for (auto& customer : locations->AddMarketSaleCharacters(RandomizedCustomers(count), _marketSaleObjectModel->bounds,
                                                             customerConfig().Distance))
        _characters.push_back(customer);
}

void MarketSaleCustomerController::SpawnCustomers() {
    // Departures left over from the last sell-out would otherwise go on thinning the crowd while
    // the stall sells again.
    StopTickers();
    // Customers who had not left yet count: with a maximum of 4 and 3 still here, one comes. A
    // result of zero or less adds nobody.
    SpawnCharacters(customerConfig().MaxCustomers - static_cast<int>(_characters.size()));
}

void MarketSaleCustomerController::SpawnCustomerWithGoods() {
    if (_characters.empty()) return;
    // One leaves before the other is drawn, so there is a free kind even when all kinds were
    // present. The same kind may come straight back.
    DespawnCharacter(MathUtils::Random.Next(static_cast<int>(_characters.size())));
    SpawnCharacters(1);
}

// Going

void MarketSaleCustomerController::DespawnCharacter(int place) {
    if (place >= std::ssize(_characters)) return;
    // This reference keeps the customer alive after the list has dropped it, until the location
    // has been told.
    const Ref<MarketSaleCustomerModel> customer = _characters[static_cast<size_t>(place)];
    _characters.erase(_characters.begin() + place);
    if (IsStallInView())
        _userData->locationHandler()->RemoveMarketSaleCharacters(customer, customerConfig().CustomerDespawnPoints);
}

void MarketSaleCustomerController::DespawnAllCustomers() {
    // Each timer removes whoever is then at the front, so they leave in the order in which they
    // came. With 3 customers and a delay of 500 the timers are set to 500, 1000 and 1500.
    for (size_t turn = 1; turn <= _characters.size(); ++turn) {
        auto leave = [self = Weak(this)] {
            if (self) self->DespawnCharacter(0);
        };
        _currentIntervals.push_back(
            Ticker::SetTimeout(leave, customerConfig().DelayBetweenCustomersLeave * static_cast<float>(turn)));
    }
}

void MarketSaleCustomerController::DespawnAllCustomersInstant() {
    StopTickers();
    // The list is emptied before the location is called. Unlike a single departure, this doesn't
    // ask whether the stall is in view, only whether there is a location handler.
    const auto present = std::exchange(_characters, {});
    if (auto* locations = _userData->locationHandler(); locations && !present.empty())
        locations->RemoveMarketSaleCharactersInstant(present);
}

void MarketSaleCustomerController::StopTickers() {
    for (uint32_t departure : std::exchange(_currentIntervals, {})) Ticker::ClearTimeout(departure);
}

#pragma once
#include <cstdint>
#include <vector>
#include "engine/core/Object.h"

class IUserData;
class MarketSaleCustomerModel;
class MarketSaleObjectModel;
struct MarketSaleCustomerConfig;
struct RawMarketSaleCustomerData;

// The crowd at a stall: it gathers while the stall sells, one is served in each cycle, and it breaks up when the goods
// are gone.
class MarketSaleCustomerController : public Object {
public:
    MarketSaleCustomerController(MarketSaleObjectModel* stall, IUserData* userData);
    ~MarketSaleCustomerController() override;

    void DespawnAllCustomersInstant();

private:
    const MarketSaleCustomerConfig& customerConfig() const;
    bool IsStallInView() const;  // it sells on while the player is elsewhere
    bool IsCustomerAlreadySpawned(const RawMarketSaleCustomerData& customer) const;
    // of the kinds that are not here yet
    std::vector<RawMarketSaleCustomerData> RandomizedCustomers(int customersCount) const;
    void SpawnCustomers();
    void SpawnCustomerWithGoods();
    void SpawnCharacters(int count);
    void DespawnCharacter(int place);
    void DespawnAllCustomers();
    void StopTickers();

    MarketSaleObjectModel* const _marketSaleObjectModel;
    IUserData* const _userData;
    std::vector<Ref<MarketSaleCustomerModel>> _characters;  // in the order in which they came
    std::vector<uint32_t> _currentIntervals;                // their departures
};

#include "server/Game.h"
#include "server/rules/Rules.h"

// Buying and selling resources, and larger storages.

static void Buy(Game& game, const Value& params) {
    double price = 0;
    for (auto& entry : List(params, "resources")) {
        const int resource = Int(entry, "resource_id"), amount = Int(entry, "amount");
        const double rate = Real(game.Find("resources", resource).At("premium_exchange_rate"));
        game.Need(rate > 0 && amount > 0, "resource", "that isn't for sale");
        price += game.TieredPrice("resource", std::ceil(rate * amount - 1e-6));
        game.Apply("resources_buy", resource, amount);
    }
    game.Need(price > 0, "resource", "nothing was chosen");
    game.PayPremium(price);
}

// The barn's trader pays in experience: a star for goods worth this many coins. What is left over counts for the next
// sale.
static constexpr double coinsForStar = 6;

static void Sell(Game& game, const Value& params) {
    const int resource = Int(params, "resource_id"), amount = IntParam(params, "amount");
    const Value& definition = game.Find("resources", resource);
    game.Change("storages", Int(params, "storage_id"));
    game.Need(
        amount > 0 && Int(definition, "sellable") == 1 && Int(definition, "storage_id") == Int(params, "storage_id"),
        "resource", "that can't be sold");
    game.Apply("storage_resource_sell", resource, -amount);
    const Value& coin = game.Find("resources", game.Config("main_resources", "basic", 1));
    const double worth = amount * Real(definition.At("nominal_value")) / std::max(1.0, Real(coin.At("nominal_value")));
    const double sum = Real(game.state["own"].At("sold_worth")) + worth, stars = std::floor(sum / coinsForStar + 1e-6);
    game.state["own"]["sold_worth"] = sum - stars * coinsForStar;
    const bool isTop = game.level() == Int(game.Table("levels").back(), "id");  // where stars lead nowhere: coins
    const int payment = isTop ? Int(coin, "id") : game.Config("main_resources", "experience", 3);
    if (stars > 0) game.Apply("storage_resource_sell", payment, static_cast<int>(stars));
    game.Happened("storage_resource_sell", "resource_ids", resource, amount);
}

static void Enlarge(Game& game, const Value& params) {
    const int id = Int(params, "storage_id");
    Value& storage = game.Change("storages", id);
    for (auto& upgrade : List(game.Find("storages", id), "upgrades"))
        if (Int(upgrade, "index") > Int(storage, "upgrade_index")) {
            game.NeedLevel(upgrade);
            game.Apply("storage_upgrade", List(upgrade, "costs"));
            storage["upgrade_index"] = Int(upgrade, "index");
            return;
        }
    throw Refusal{"storage", "it is as large as it gets"};
}

static const CommandTable commands{
    {"resources-buy", Buy}, {"storage/resource-sell", Sell}, {"storage/upgrade", Enlarge}};

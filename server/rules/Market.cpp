/*
 * Lets a player buy resources for premium currency, sell them for experience or the basic
 * resource, and enlarge a storage step by step. Each handler reads its ids from the command's
 * params, checks them against the game's tables and books the result through Game. The table at
 * the end ties the handlers to their command names.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Buying and selling resources, and larger storages.

static void Buy(Game& game, const Value& params) {
    double price = 0;
    for (auto& entry : List(params, "resources")) {
        const int resource = Int(entry, "resource_id"), amount = Int(entry, "amount");
        const double rate = Real(game.Find("resources", resource).At("premium_exchange_rate"));
        game.Need(rate > 0 && amount > 0, "resource", "that isn't for sale");
        // Each entry is rounded up and priced by itself. The 1e-6 keeps a product such as
        // 3.0000000001 at 3, where a bare ceil would make it 4.
        price += game.TieredPrice("resource", std::ceil(rate * amount - 1e-6));
        game.Apply("resources_buy", resource, amount);
    }
    game.Need(price > 0, "resource", "nothing was chosen");
    game.PayPremium(price);
}

static void Sell(Game& game, const Value& params) {
    const int resource = Int(params, "resource_id"), amount = IntParam(params, "amount");
    const Value& definition = game.Find("resources", resource);
    game.Change("storages", Int(params, "storage_id"));
    game.Need(
        amount > 0 && Int(definition, "sellable") == 1 && Int(definition, "storage_id") == Int(params, "storage_id"),
        "resource", "that can't be sold");
    game.Apply("storage_resource_sell", resource, -amount);
    // a star for each thing; where stars lead nowhere, a coin
    const bool isTop = game.level() == Int(game.Table("levels").back(), "id");
    game.Apply("storage_resource_sell", game.Config("main_resources", isTop ? "basic" : "experience", isTop ? 1 : 3),
               amount);
    game.Happened("storage_resource_sell", "resource_ids", resource, amount);
}

static void Enlarge(Game& game, const Value& params) {
    const int id = Int(params, "storage_id");
    Value& storage = game.Change("storages", id);
    // The first entry above the current index wins, so the list must ascend: at upgrade_index 1,
    // entries 1, 2, 3 lead to 2, never straight to 3.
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

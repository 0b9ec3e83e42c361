/*
 * Trades goods for goods in two ways. A timed exchange keeps its state in the object's record: the
 * start notes slot and amount and takes the offer, the end of the time removes "time_end", and
 * only then can Collect pay out. So "slot_id" together with "time_end" means running, "slot_id"
 * alone means ready, and without it the object is free. A collection keeps no such state:
 * ingredients and reward change hands within one command.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Trades without money: goods for a rare thing of the same worth, and a whole collection for its reward.

namespace {
constexpr const char* exchangeType = "artifact_exchange";

// The state of an exchange sits in the object's record under the name of its type, so the type is
// checked before that name is used as a key.
Value& ExchangeOf(Game& game, int id) {
    Value& object = game.Change("objects", id);
    game.Need(Text(object, "type") == exchangeType, "object", "that is another thing");
    return object[exchangeType];
}

const Value& TargetOf(const Game& game, const Value& attributes, int slot) {
    auto& targets = List(attributes, "slots");
    // Both bounds are checked before the cast, which would turn a slot of -1 into a huge index.
    game.Need(slot >= 0 && slot < std::ssize(targets), "exchange", "that isn't to be had here");
    return targets[static_cast<size_t>(slot)];
}

double WorthOf(const Game& game, int resource) { return Real(game.Find("resources", resource).At("nominal_value")); }

// The offer must be worth at least coef times the worth of what is wanted. With coef 1.5, a
// nominal value of 10 and an amount of 4 the price is 60, which a delta of -30 in goods worth 2
// each just meets. A higher offer passes too, and nothing of it is given back.
void CheckOffer(const Game& game, const Value& attributes, const Value& target, const Value::List& offer) {
    const int wanted = Int(target, "resource_id");
    game.Need(std::ssize(offer) <= Int(attributes, "exchange_limit"), "exchange", "there aren't so many slots");
    double worth = 0;
    for (auto& cost : offer) {
        const int resource = Int(cost, "resource_id"), delta = Int(cost, "delta");
        // StartExchange applies this same list as it stands, so a positive delta would hand goods
        // out instead of taking them.
        game.Need(delta < 0 && resource != wanted && Contains(List(attributes, "exchange_resources"), resource),
                  "exchange", "that isn't taken here");
        worth -= WorthOf(game, resource) * delta;
    }
    const double price = Real(attributes.At("coef")) * WorthOf(game, wanted) * Int(target, "amount");
    // Products of fractions can come out a hair too small, so a millionth of the price may be
    // lacking.
    game.Need(worth >= price * (1 - 1e-6), "exchange", "that isn't enough");
}

void StartExchange(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), slot = IntParam(params, "slot_index");
    Value& exchange = ExchangeOf(game, id);
    const Value& object = *game.Look("objects", id);
    const Value &attributes = AttributesOf(game, object), &target = TargetOf(game, attributes, slot);
    const int definition = Int(object, "object_id");
    // Goods that are ready but not collected still have their slot_id, so they block a new start
    // as well.
    game.Need(!exchange.Find("slot_id"), "busy", "an exchange is under way");
    game.NeedLevel(game.Find("resources", Int(target, "resource_id")));
    CheckOffer(game, attributes, target, List(params, "exchanged_costs"));
    exchange["slot_id"] = slot;
    // The amount is fixed now, while Collect looks the resource up again by its slot.
    exchange["resource_amount"] = Int(target, "amount");
    game.Start(exchange, "time_left", Int(attributes, "time"));
    game.Apply("artifact_exchange", List(params, "exchanged_costs"));
    game.Apply("artifact_exchange_start", List(attributes, "exchange_costs"));
    game.Happened("artifact_exchange_on_exchange", "object_ids", definition);
}

void ExchangeCollection(Game& game, const Value& params) {
    // Bounds the product with count below: at 1000, an int has room for a delta of about two
    // million.
    constexpr int mostAtOnce = 1000;
    const int id = Int(params, "collection_id"), count = IntParam(params, "count");
    const Value& collection = game.Find("collections", id);
    game.Need(Int(collection, "enabled") == 1 && count >= 1 && count <= mostAtOnce, "collection",
              "that can't be exchanged");
    const int event = Int(collection, "event_id");
    const int season = Int(collection, "season_id");
    const Value* seasonState = season ? game.Look("seasons", season) : nullptr;
    // A running event or a season with time left is enough. A collection that names neither is
    // open at all times.
    const bool runs = (event && EventRuns(game, event)) || (seasonState && game.Left(*seasonState, "time_left") > 0);
    game.Need(runs || (!event && !season), "collection", "its time is over, or yet to come");
    game.Apply("collection_exchange", List(collection, "ingredients"), count);
    game.Apply("collection_exchange", Int(collection, "resource_id"), Int(collection, "delta") * count);
    game.Happened("collection_exchange", "collection_id", id, count);
}
}  // namespace

static void Collect(Game& game, int id, const Value&) {
    Value& exchange = ExchangeOf(game, id);
    game.Need(exchange.Find("slot_id") && !exchange.Find("time_end"), "not_ready", "it isn't ready yet");
    const Value& object = *game.Look("objects", id);
    const Value& attributes = AttributesOf(game, object);
    const int resource = Int(TargetOf(game, attributes, Int(exchange, "slot_id")), "resource_id");
    // Slot and amount must be read before the two erasures below, which make the object free for
    // the next exchange.
    const int amount = Int(exchange, "resource_amount"), definition = Int(object, "object_id");
    Erase(exchange, "slot_id");
    Erase(exchange, "resource_amount");
    game.CheckRoom(resource, amount);
    game.Apply("usage_costs", List(attributes, "usage_costs"));
    game.Apply("usage_costs", resource, amount);
    game.Happened("object_get_result", "object_ids", definition);
}

// The end of the time leaves slot_id in place, so the object counts as busy until Collect has
// erased it.
static const ObjectKinds kinds{{.type = exchangeType,
                                .end = [](Game& game, int id) { Erase(ExchangeOf(game, id), "time_end"); },
                                .use = Collect,
                                .isBusy = [](const Value& exchange) { return exchange.Find("slot_id") != nullptr; }}};

static const CommandTable commands{
    {"artifact-exchange-skip", SkipObjectTime},
    {"artifact-exchange-start", StartExchange},
    {"collection-exchange", ExchangeCollection},
};

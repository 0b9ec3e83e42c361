/*
 * Shrinks stocks by use, by a blast or by a developer command; all three go through Take, which
 * gives the resource and removes what is empty. A destroyer takes two commands: the start pays for
 * it and lights the fuse, and the activation hits those of the named stocks that lie within reach
 * and uses the destroyer up. BringStocks puts back cleared stocks from the beginning state.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Piles that are taken away piece by piece, and what blasts them.

// Gives what it has taken, and removes an empty stock.
static void Take(Game& game, int id, int wanted, const std::string& reason) {
    Value& object = game.Change("objects", id);
    // Both are read while the object exists, because the definition is still needed for the event
    // after its removal.
    const int definition = Int(object, "object_id"), resource = Int(AttributesOf(game, object), "resource_id");
    // With 5 there, a wish for 2 leaves 3 and the object stays. A wish for 8 takes 5, leaves 0 and
    // removes it. A stock that was at 0 already is removed too.
    const int there = Int(object["stock"], "amount"), taken = std::min(wanted, there);
    object["stock"]["amount"] = there - taken;
    // A stock without a resource still shrinks, but gives nothing.
    if (resource && taken > 0) game.Apply(reason, resource, taken);
    game.Happened("object_get_result", "object_ids", definition);
    if (taken < there) return;
    game.Remove("objects", id);
    game.Happened("object_remove", "object_ids", definition);
}

static void NewStock(Game&, const Value& attributes, Value& object) {
    object["stock"]["amount"] = Int(attributes, "amount", 1);
}

static void Extract(Game& game, int id, const Value& params) {
    const Value& object = game.Change("objects", id);
    const Value& attributes = AttributesOf(game, object);
    const int delta = std::max(1, Int(attributes, "delta", 1)), there = Int(object.At("stock"), "amount");
    // nobody pays for more than there is
    const int uses = std::clamp(IntParam(params, "count", 1), 1, std::max(1, (there + delta - 1) / delta));
    // Asks for room for what will really be taken, 7 and not 9 in that case, and does so before
    // the costs are applied.
    if (const int resource = Int(attributes, "resource_id")) game.CheckRoom(resource, std::min(there, uses * delta));
    game.Apply("usage_costs", List(attributes, "costs"), uses);
    // Fetched before Take, which may remove the object whose object_id leads to it.
    const Value::List& finds = List(game.Find("objects", Int(object, "object_id")), "use_randoms");
    Take(game, id, uses * delta, "usage_costs");
    // One draw for each use, not for each piece taken.
    for (int use = 0; use < uses; ++use) DrawRandomRewards(game, finds, "usage_costs");
}

// What was cleared away lies there again a day later, but for presents.
void BringStocks(Game& game) {
    for (auto& [id, object] : Map(game.Beginning(), "objects")) {
        // Only missing ids are brought back; a stock that is partly used keeps the amount it has.
        if (Text(object, "type") != "stock" || game.Look("objects", std::atoi(id.c_str()))) continue;
        const bool isPresent = Int(AttributesOf(game, object), "is_object_gift") == 1;
        if (!isPresent) game.Add("objects", OnFreeGround(game, object));
    }
}

static Value& DestroyerOf(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(object, "type") == "stock_destroyer", "destroyer", "that blasts nothing");
    return object;
}

static void StartDestroyer(Game& game, const Value& params) {
    Value& object = DestroyerOf(game, params);
    const Value& attributes = AttributesOf(game, object);
    // A time_end on the record means that the fuse is lit.
    game.Need(!object["stock_destroyer"].Find("time_end"), "busy", "it burns already");
    game.Apply("stock_destroyer_start", List(attributes, "start_costs"));
    game.Start(object["stock_destroyer"], "time_left", std::max(1, Int(attributes, "time")));
}

// What was paid for isn't lost while the player is away: it goes off when he is back.
static void EndFuse(Game& game, int id) { game.Start(game.Change("objects", id)["stock_destroyer"], "time_left", 1); }

static bool Reaches(const Game& game, const Value& destroyer, const Value& stock) {
    // Whole numbers: a size of 5 reaches 2 fields beyond each edge.
    const int reach = Int(AttributesOf(game, destroyer), "size") / 2;
    // A flipped object swaps its sides, so its length across is its iso_height.
    auto length = [&](const Value& object, bool across) {
        return Int(game.Find("objects", Int(object, "object_id")),
                   across == !Int(object, "flipped") ? "iso_width" : "iso_height", 1);
    };
    auto meets = [&](const char* axis, bool across) {
        const int own = Int(destroyer, axis), other = Int(stock, axis);
        // Two spans overlap when each begins before the other ends. A destroyer at 10, 2 wide and
        // with a reach of 2, covers 8 to 13: a stock at 13 is hit, one at 14 isn't.
        return other < own + length(destroyer, across) + reach && own - reach < other + length(stock, across);
    };
    return Text(stock, "type") == "stock" && Int(stock, "location_id") == Int(destroyer, "location_id") &&
           meets("x", true) && meets("y", false);
}

static void ActivateDestroyer(Game& game, const Value& params) {
    // A copy, because the objects change in the loop while its place and size are still needed.
    const Value destroyer = DestroyerOf(game, params);
    const Value& attributes = AttributesOf(game, destroyer);
    // A destroyer without start costs needs no fuse and can go off at once.
    if (!List(attributes, "start_costs").empty()) game.CheckDue(destroyer.At("stock_destroyer"), "time_left");
    // A set, so that a stock named twice in the request is hit only once.
    std::set<int> stocks;
    for (auto& id : List(params, "stock_ids")) stocks.insert(Int(id));
    for (int id : stocks)
        if (auto* stock = game.Look("objects", id); stock && Reaches(game, destroyer, *stock))
            Take(game, id, Int(attributes, "count"), "stock_destroyer");
    // It is used up even if no stock was within reach.
    game.Remove("objects", Int(destroyer, "id"));
}

// For developers: all stocks where the player is.
static void ClearStocks(Game& game, const Value&) {
    const int location = Int(game.state.At("user"), "location_id", 1);
    // Goes through a list of ids, since Take removes objects along the way.
    for (int id : game.Ids("objects")) {
        const Value& object = *game.Look("objects", id);
        // Asks for the stock record and not for the type. Taking the full amount empties the
        // object, so it goes as well.
        if (auto* stock = object.Find("stock"); stock && Int(object, "location_id") == location)
            Take(game, id, Int(*stock, "amount"), "developer");
    }
}

static const ObjectKinds kinds{{.type = "stock", .begin = NewStock, .use = Extract},
                               {.type = "stock_destroyer", .end = EndFuse}};

static const CommandTable commands{{"developer/stock-cleaner", ClearStocks},
                                   {"stock-destroyer/activate", ActivateDestroyer},
                                   {"stock-destroyer/start", StartDestroyer}};

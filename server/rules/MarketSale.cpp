/*
 * Keeps a stall's state in its "market_sale" block: a list of slots and one end time that they
 * share. Place fills a slot and starts the clock if it stands still; EndSaleCycle turns goods into
 * waiting coins and prolongs the clock while goods are left; TakeCoins pays the coins out. BuySlot
 * and UpgradeSlot look up the next step in the stall's attributes and charge its costs. A slot's
 * index is also its position in the list, which FindSlot and BuySlot rely on.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// The stall: in each cycle one piece from every slot is sold, and its coins wait in the slot.

namespace {
const Value& Rule(const Game& game, const Value& stall, std::string_view key) {
    return AttributesOf(game, stall).At(key);
}

// The entry with this index of one of its lists, or none.
const Value* Numbered(const Game& game, const Value& stall, std::string_view key, int index) {
    // An attribute that isn't a list gives null, just like an index that no entry has.
    if (auto* entries = Rule(game, stall, key).As<Value::List>())
        for (auto& entry : *entries)
            if (Int(entry, "index") == index) return &entry;
    return nullptr;
}

double CycleTime(const Game& game, const Value& stall) {
    // Never below 1, so that a prolonged cycle always ends later than the one before.
    return std::max(1, Int(Rule(game, stall, "sale_cycle_time_min"), 60));
}

int Capacity(const Game& game, const Value& stall, const Value& slot) {
    // A slot whose upgrade_index has no entry, as may be the case for a new one at 0, has the
    // default capacity.
    const Value* step = Numbered(game, stall, "slot_upgrades", Int(slot, "upgrade_index"));
    return step ? Int(*step, "capacity") : Int(Rule(game, stall, "slot_default_capacity"));
}

// In single precision, as the player's game has promised it.
int Price(const Game& game, const Value& stall, int resource) {
    auto worth = [&](int id) { return static_cast<float>(Real(game.Find("resources", id).At("nominal_value"))); };
    const float profit = static_cast<float>(Real(Rule(game, stall, "profit_coef"), 1));
    const float coin = std::max(1.f, worth(game.Config("main_resources", "basic", 1)));
    // Rounded up, and at least 1: a worth of 50 with a profit of 1.5 and a coin worth 20 makes
    // 3.75, so 4 coins. The lower bound on coin keeps the division away from zero.
    return std::max(1, static_cast<int>(std::ceil(worth(resource) * profit / coin)));
}

Value::List& SlotsOf(Value& stall) {
    Value& slots = stall["market_sale"]["slots"];
    // The list is made on first use, so NewStall can add slots to an object that has none yet.
    if (slots.isNone()) slots.MakeList();
    return *slots.As<Value::List>();
}

void AddSlot(Value& stall) {
    Value slot;
    // Taken before the push, so the first slot gets 0 and the index equals the position.
    slot["index"] = static_cast<int>(SlotsOf(stall).size());
    for (auto* key : {"upgrade_index", "resource_id", "resource_amount", "target_resource_amount"}) slot[key] = 0;
    SlotsOf(stall).push_back(std::move(slot));
}

Value& FindStall(Game& game, const Value& params) {
    Value& stall = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(stall, "type") == "market_sale" && !NeedsBuilding(game, stall), "market_sale", "that is no stall");
    return stall;
}

Value& FindSlot(Game& game, Value& stall, const Value& params) {
    const int index = IntParam(params, "slot_index");
    game.Need(index >= 0 && index < std::ssize(SlotsOf(stall)), "market_sale", "the stall has no such slot");
    return SlotsOf(stall)[static_cast<size_t>(index)];
}

void Place(Game& game, const Value& params) {
    Value& stall = FindStall(game, params);
    Value& slot = FindSlot(game, stall, params);
    const int resource = Int(params, "resource_id"), amount = IntParam(params, "amount"),
              there = Int(slot, "resource_amount");
    game.Need(amount > 0 && Int(game.Find("resources", resource), "sellable") == 1, "resource", "that can't be sold");
    // Only the amount decides whether a slot is free; an empty one takes any sellable resource.
    game.Need(there == 0 || Int(slot, "resource_id") == resource, "market_sale", "other goods lie there");
    game.Need(amount <= Capacity(game, stall, slot) - there, "market_sale", "the slot has no room for that many");
    game.Apply("market_sale_resource_place", resource, -amount);
    slot["resource_id"] = resource;
    slot["resource_amount"] = there + amount;
    // A running cycle isn't started afresh: goods that come in halfway are sold at its end with
    // the rest.
    if (!game.Left(stall["market_sale"], "time_left"))
        game.Start(stall["market_sale"], "time_left", CycleTime(game, stall));
}

void TakeCoins(Game& game, const Value& params) {
    Value& stall = FindStall(game, params);
    // Without a slot_index the coins of all slots are taken. With one, the loop finds the slot by
    // its address, which holds because nothing is added to the list meanwhile.
    const Value* only = params.Find("slot_index") ? &FindSlot(game, stall, params) : nullptr;
    int coins = 0;
    for (Value& slot : SlotsOf(stall)) {
        if (only && only != &slot) continue;
        coins += Int(slot, "target_resource_amount");
        slot["target_resource_amount"] = 0;
    }
    game.Need(coins > 0, "market_sale", "nothing has been sold");
    game.Apply("market_sale_target_resource_get", game.Config("main_resources", "basic", 1), coins);
}

void BuySlot(Game& game, const Value& params) {
    Value& stall = FindStall(game, params);
    // Indexes count from 0, so a stall with two slots asks for entry 2.
    const Value* next = Numbered(game, stall, "slots", static_cast<int>(SlotsOf(stall).size()));
    game.Need(next, "market_sale", "all slots are open");
    game.Apply("market_sale_slot_buy", List(*next, "costs"));
    AddSlot(stall);
}

void UpgradeSlot(Game& game, const Value& params) {
    Value& stall = FindStall(game, params);
    Value& slot = FindSlot(game, stall, params);
    const Value* next = Numbered(game, stall, "slot_upgrades", Int(slot, "upgrade_index") + 1);
    game.Need(next, "market_sale", "it is as large as it gets");
    game.Apply("market_sale_slot_upgrade", List(*next, "costs"));
    slot["upgrade_index"] = Int(*next, "index");
}
}  // namespace

// With the slots that cost nothing.
static void NewStall(Game&, const Value& attributes, Value& object) {
    for (auto& slot : List(attributes, "slots")) {
        // Stops at the first slot with a price, even if free ones follow, so the free slots have
        // to come first in the list.
        if (!List(slot, "costs").empty()) return;
        AddSlot(object);
    }
}

static void EndSaleCycle(Game& game, int id) {
    Value& stall = game.Change("objects", id);
    bool goodsLeft = false;
    for (Value& slot : SlotsOf(stall)) {
        const int resource = Int(slot, "resource_id"), left = Int(slot, "resource_amount") - 1;
        // An empty slot comes to -1 here and is passed over; a slot with its last piece comes to 0
        // and still sells it.
        if (left < 0) continue;
        slot["target_resource_amount"] = Int(slot, "target_resource_amount") + Price(game, stall, resource);
        slot["resource_amount"] = left;
        if (left == 0) slot["resource_id"] = 0;
        goodsLeft |= left > 0;
        game.Happened("market_resource_sell", "resource_id", resource);
    }
    Value& sale = stall["market_sale"];
    // Counted from the old end and not from now, so a late call loses no time: an end at 100 with
    // a cycle of 60, handled at 130, becomes 160. With nothing left the clock is removed, and the
    // next Place starts it.
    if (goodsLeft) sale["time_end"] = Real(sale.At("time_end")) + CycleTime(game, stall);
    else Erase(sale, "time_end");
}

static const ObjectKinds kinds{{.type = "market_sale", .begin = NewStall, .end = EndSaleCycle}};

static const CommandTable commands{{"market-sale/resource-place", Place},
                                   {"market-sale/slot-buy", BuySlot},
                                   {"market-sale/slot-upgrade", UpgradeSlot},
                                   {"market-sale/target-resource-get", TakeCoins}};

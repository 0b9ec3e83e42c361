/*
 * Runs the shop on the player's records, using definitions from the library's tables. OpenOffers
 * clears what has run out and lays out a new set once a day; Sell then checks a purchase, updates
 * the record behind it and hands out the goods. Chain steps, bought or given, go through Advance,
 * and the bank's content is measured by the progress of a quest. EndOfferTime and EndChain close
 * what has reached its end.
 */
#include "server/Game.h"
#include "server/Rules.h"

// The shop: a sample store that asks for no money, offers for a day, a chain of offers, a bank that fills, and ranks of honour.

namespace {
constexpr int dayLength = 24 * 60 * 60, bankPause = 60 * 60;

const Value* FirstOf(const Game& game, std::string_view table) {
    auto& records = game.Table(table);
    return records.empty() ? nullptr : &records[0];
}

bool IsOffer(const Value& product) { return Text(product, "type") == "graphic_offer" || Text(product, "type") == "graphic_bundle"; }

// Ends where nobody plays on: the client hears of it by a missing record.
void End(Game& game, std::string_view block, int id) {
    // A record that is gone already is no error, so ending twice does no harm.
    if (!game.Look(block, id)) return;
    game.Remove(block, id);
    if (block == "special_offers") game.Happened("offer_fail");
}

// The index is the item's own field, not its position in the list.
const Value* StepOf(const Value& chain, int index) {
    for (auto& item : List(chain, "items"))
        if (Int(item, "index") == index) return &item;
    return nullptr;
}

// The step is done, and the next one opens; after the last one the chain is over.
void Advance(Game& game, int chainId, int index) {
    Value& chain = game.Change("purchase_chain", chainId);
    game.Need(Contains(List(chain, "active_items"), index), "purchase_chain", "that isn't its turn");
    // A copy, so that the search below counts the step just done. With items 1, 2, 3 and 1
    // completed, finishing 2 gives [1, 2] and opens 3; finishing 3 finds no next item, and the
    // record is removed.
    Value::List completed = List(chain, "completed_items");
    completed.push_back(index);
    auto& items = List(game.Find("purchase_chain", chainId), "items");
    auto next = std::find_if(items.begin(), items.end(), [&](auto& item) { return !Contains(completed, Int(item, "index")); });
    chain["completed_items"] = completed;
    chain["active_items"] = next == items.end() ? Value::List() : Value::List{Int(*next, "index")};
    if (next == items.end()) game.Remove("purchase_chain", chainId);
}

// The player's chain, or 0 for none; the callers test it as a truth value, so a chain can't have
// the id 0.
int RunningChain(const Game& game) {
    const auto ids = game.Ids("purchase_chain");
    return ids.empty() ? 0 : ids[0];
}

void TakeGift(Game& game, const Value& params) {
    const int chain = RunningChain(game), index = IntParam(params, "item_index");
    game.Need(chain, "purchase_chain", "there is no chain");
    // Find gives the library's definition, not the player's record, so the step can still be read
    // after Advance has removed a finished chain.
    const Value* step = StepOf(game.Find("purchase_chain", chain), index);
    game.Need(step && Text(*step, "type") == "gift", "purchase_chain", "that is no present");
    // Advance checks that it is this step's turn, so it has to come before the gift is handed out.
    Advance(game, chain, index);
    game.Apply("purchase_chain_gift", List(*step, "gift"));
}

void BeginBank(Game& game, const Value& definition) {
    const int quest = Int(definition, "quest_id");
    // A quest left from an earlier round goes first, so that the bank doesn't carry its old
    // progress on.
    if (game.Look("quests", quest)) game.Remove("quests", quest);
    BeginQuest(game, game.Find("quests", quest));
}

// The start amount plus the coefficient times the progress of the quest's first condition, rounded
// down and capped. With start 100, coefficient 0.5 and progress 31 it is 115, or 110 if the
// maximum is 110. Without a quest or a condition the progress counts as 0.
int FillOf(const Game& game, const Value& bank) {
    double counted = 0;
    if (auto* quest = game.Look("quests", Int(bank, "quest_id")))
        if (auto& conditions = Map(*quest, "conditions"); !conditions.empty()) counted = Real(Member(Member(conditions[0].second, "state"), "progress"));
    return static_cast<int>(std::min<double>(Int(bank, "resource_max"), std::floor(Int(bank, "start_count") + Real(Member(bank, "coefficient")) * counted)));
}

void SellBank(Game& game, const Value& product) {
    for (int id : game.Ids("piggy_banks")) {
        Value& record = game.Change("piggy_banks", id);
        if (Int(record, "product_id") != Int(product, "id")) continue;
        const Value& bank = game.Find("piggy_bank", Int(record, "piggy_bank_id"));
        // Must be read before the quest ends below, as the quest holds the progress.
        const int fill = FillOf(game, bank);
        game.Need(game.Left(record, "cooldown_time_left") == 0 && fill >= Int(bank, "resource_min"), "piggy_bank", "there isn't enough in it");
        record["purchase_count"] = Int(record, "purchase_count") + 1;
        // The pause starts and the counting quest ends together; EndOfferTime starts a new quest
        // when the pause is over.
        game.Start(record, "cooldown_time_left", bankPause);
        End(game, "quests", Int(bank, "quest_id"));
        return game.Apply("piggy_bank_bought", Int(bank, "resource_id"), fill);
    }
    // Reached only when no record belongs to the product, since a sale returns from inside the
    // loop.
    game.Need(false, "piggy_bank", "there is no such bank");
}

void Sell(Game& game, const Value& params) {
    const std::string storeId = Text(params, "store_id");
    auto& products = game.Table("products");
    auto product = std::find_if(products.begin(), products.end(), [&](auto& one) { return Text(one, "google_store_id") == storeId; });
    // An empty store id is refused by itself, because it would match a product that has none. A
    // product without "active" counts as sold.
    game.Need(!storeId.empty() && product != products.end() && Int(*product, "active", 1) != 0, "product", "that isn't sold");
    const int id = Int(*product, "id");
    const std::string type = Text(*product, "type");
    // The resource of the first cost tells which pass or chain offer is meant; 0 when the product
    // lists no costs.
    const int opens = List(*product, "costs").empty() ? 0 : Int(List(*product, "costs")[0], "resource_id");
    if (type == "quest_wave_set_premium_pass") game.Need(SellsWaveSetPass(game, opens), "product", "that pass isn't sold now");
    if (type == "quest_chain_offer") game.Need(SellsChainOffer(game, opens), "product", "that offer isn't sold now");
    if (IsOffer(*product)) {
        // OpenOffers files each offer under its product's id, so the product's id finds it here.
        Value& offer = game.Change("special_offers", id);
        game.Need(Int(offer, "count") > 0 && game.Left(offer, "time_left") > 0, "special_offer", "the offer is over");
        offer["count"] = Int(offer, "count") - 1;
        // Remove instead of End, since End would report "offer_fail" for an offer that was bought.
        // The reference to the offer must not be used after this.
        if (Int(offer, "count") == 0) game.Remove("special_offers", id);
        game.Happened("offer_buy");
    } else if (type == "chain_item") {
        const int chain = RunningChain(game);
        game.Need(chain, "purchase_chain", "there is no chain");
        auto& items = List(game.Find("purchase_chain", chain), "items");
        // The step must both sell this product and be active: the same product in a later step
        // doesn't let the player skip ahead.
        auto step = std::find_if(items.begin(), items.end(), [&](auto& item) { return Int(item, "product_id") == id && Contains(List(*game.Look("purchase_chain", chain), "active_items"), Int(item, "index")); });
        game.Need(step != items.end(), "purchase_chain", "that isn't its turn");
        Advance(game, chain, Int(*step, "index"));
    }
    if (type == "season_premium_pass") SellSeasonPass(game, *product);
    // The else belongs to this test alone. A bank pays out its fill in place of the listed costs,
    // while offers, chain items and the season pass also get their costs applied here.
    if (type == "piggy_bank") SellBank(game, *product);
    else game.Apply("order_complete", List(*product, "costs"));
    game.Apply("order_vip_rewards", List(*product, "vip_rewards"));
    Value order;
    order["product_id"] = id;
    order["user_id"] = Int(Member(game.state, "user"), "id", 1);
    order["completed"] = 1;
    game.Add("orders", std::move(order));
    game.AnswerByPush("order/paid");
}

void ViewOffer(Game& game, const Value& params) { game.Change("special_offers", Int(params, "product_id"))["is_new"] = 0; }
// Without a running chain this does nothing.
void ViewChain(Game& game, const Value&) { if (const int chain = RunningChain(game)) game.Change("purchase_chain", chain)["is_new"] = 0; }
void EndChain(Game& game, const Value&) {
    const int chain = RunningChain(game);
    if (!chain) return;
    // The client asks for the end, but the chain's own time is checked before it is removed.
    game.CheckDue(game.Change("purchase_chain", chain), "time_left");
    End(game, "purchase_chain", chain);
}
}

// Whatever is offered stays for a day; whoever comes back later finds it anew.
void OpenOffers(Game& game) {
    for (auto* block : {"special_offers", "purchase_chain", "piggy_banks"})
        for (int id : game.Ids(block))
            if (auto* end = game.Look(block, id)->Find("time_end"); end && Real(*end) <= game.now) End(game, block, id);
    Value& own = game.state["own"];
    // A missing mark reads as 0, so a new farm gets its offers at once. Otherwise nothing new is
    // laid out until the day is over, even if the player has bought everything.
    if (Real(Member(own, "offers_end")) > game.now) return;
    // Must be read before the next line sets the mark. The very first set isn't flagged as new.
    const bool first = !own.Find("offers_end");
    game.state["own"]["offers_end"] = game.now + dayLength;
    auto begin = [&](const char* block, int id, Value record) {
        record["id"] = id;
        record["is_new"] = first ? 0 : 1;
        game.Start(record, "time_left", dayLength);
        game.Add(block, std::move(record));
    };
    for (auto& product : game.Table("products")) {
        if (!IsOffer(product)) continue;
        Value offer;
        offer["product_id"] = Int(product, "id");
        offer["count"] = 1;
        begin("special_offers", Int(product, "id"), std::move(offer));
    }
    if (auto* chain = FirstOf(game, "purchase_chain"); chain && !List(*chain, "items").empty()) {
        Value record;
        // Only the first item is open at the start; Advance opens the others one by one.
        record["active_items"] = Value::List{Int(List(*chain, "items")[0], "index")};
        record["completed_items"] = Value::List();
        begin("purchase_chain", Int(*chain, "id"), std::move(record));
    }
    auto* bank = FirstOf(game, "piggy_bank");
    auto& products = game.Table("products");
    auto product = std::find_if(products.begin(), products.end(), [](auto& one) { return Text(one, "type") == "piggy_bank"; });
    // The bank needs both a definition and a product that sells it; with either missing, the
    // offers and the chain above still stand.
    if (!bank || product == products.end()) return;
    BeginBank(game, *bank);
    Value record;
    record["piggy_bank_id"] = Int(*bank, "id");
    record["product_id"] = Int(*product, "id");
    record["purchase_limit"] = 1;
    record["purchase_count"] = 0;
    begin("piggy_banks", Int(*bank, "id"), std::move(record));
}

// The type picks the timer: the bank's pause, a special offer, or for any other type the bank
// itself. When the pause is over the bank stays and its quest begins anew; in the other two cases
// the record is removed.
void EndOfferTime(Game& game, const std::string& type, int id) {
    if (type == "piggy_bank_cooldown") {
        Value& record = game.Change("piggy_banks", id);
        game.CheckDue(record, "cooldown_time_left");
        Erase(record, "cooldown_time_end");
        return BeginBank(game, game.Find("piggy_bank", Int(record, "piggy_bank_id")));
    }
    const char* block = type == "special_offer" ? "special_offers" : "piggy_banks";
    game.CheckDue(game.Change(block, id), "time_left");
    End(game, block, id);
}

void RaiseVipLevel(Game& game) {
    // Read once, so points that come with the rewards below count only at the next call.
    const int points = game.Amount(game.Config("main_resources", "vip", 10));
    for (auto& level : game.Table("vip_levels")) {
        // The current level is read anew for each row, so one call can climb several levels if the
        // table ascends. From level 1 with 250 points, and levels 2, 3 and 4 at 100, 200 and 400,
        // it reaches 3 and gives the rewards of both steps.
        if (Int(level, "id") != Int(Member(game.state, "user"), "current_vip_level") + 1 || Int(level, "amount") > points) continue;
        game.state["user"]["current_vip_level"] = Int(level, "id");
        game.ChangeUser();
        game.Apply("vip_level_up", List(level, "rewards"));
        game.Apply("vip_level_up", List(level, "additional_rewards"));
    }
}

std::vector<Command> ShopCommands() {
    return {{"purchase-chain/chain-view", ViewChain}, {"purchase-chain/item-get-gift", TakeGift, Refused::Error}, {"purchase-chain/trigger", EndChain},
            {"sample-store/purchase", Sell, Refused::Error}, {"special-offer-view", ViewOffer}};
}

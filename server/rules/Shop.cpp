/*
 * Sells products and keeps up to three kinds of timed records: special offers, a purchase chain
 * and banks. BeginOffers creates the records and moves own.offers_end a day ahead; OpenOffers and
 * PushOffers read that time to decide whether a new round may begin. Sell finds the product by its
 * store id, settles the record its type needs, applies the goods and then notes order and payment.
 * A chain moves on only through Advance, whether its step is bought or taken as a gift.
 * Definitions are read with Table and Find, the player's own records with Look and Change, often
 * under the same block name.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// The shop: a sample store that asks for no money, offers for a day, a chain of offers, a bank that fills, and ranks of
// honour.

namespace {
// Seconds, like game.now: 86400, 604800, 3600 and 600. bankPause is the wait between two purchases
// of one bank, offersPause the gap after offers_end before PushOffers may begin a new round.
constexpr int dayLength = 24 * 60 * 60, weekLength = 7 * dayLength, bankPause = 60 * 60, offersPause = 10 * 60;

// Null for an empty table. BeginOffers takes its chain and its bank from here, so later records of
// those tables are not offered.
const Value* FirstOf(const Game& game, std::string_view table) {
    auto& records = game.Table(table);
    return records.empty() ? nullptr : &records[0];
}

// Both types share the block "special_offers", keyed by product id. BeginOffers makes records
// there for these products alone, and Sell demands one before it sells them.
bool IsOffer(const Value& product) {
    const std::string type(Text(product, "type"));
    return type == "graphic_offer" || type == "graphic_bundle";
}

// Ends where nobody plays on: the client hears of it by a missing record.
void End(Game& game, std::string_view block, int id) {
    // A record that is already gone is no error: SellBank, for one, may end a quest that no longer
    // has one.
    if (!game.Look(block, id)) return;
    game.Remove(block, id);
    // Only an offer that ran out counts as failed. One that sold out is removed directly in Sell
    // and doesn't come through here.
    if (block == "special_offers") game.Happened("offer_fail");
}

// The index is a field of the item, not its place in the list. Null when no item carries it, which
// TakeGift tests before it reads the step.
const Value* StepOf(const Value& chain, int index) {
    for (auto& item : List(chain, "items"))
        if (Int(item, "index") == index) return &item;
    return nullptr;
}

// The step is done, and the next one opens; after the last one the chain is over.
void Advance(Game& game, int chainId, int index) {
    Value& chain = game.Change("purchase_chain", chainId);
    // Only an index in active_items may be completed, so no step can be done twice or ahead of its
    // turn.
    game.Need(Contains(List(chain, "active_items"), index), "purchase_chain", "that isn't its turn");
    Value::List completed = List(chain, "completed_items");
    completed.push_back(index);
    // The items come from the definition, not from the player's record, so they outlast the
    // removal of the chain below.
    auto& items = List(game.Find("purchase_chain", chainId), "items");
    // The next step is the first in list order not yet completed. With indexes 1, 2, 3, completed
    // [1] and step 2 just done, completed is [1, 2] and step 3 opens; once 3 is done nothing is
    // found and the chain is removed.
    auto next =
        std::find_if(items.begin(), items.end(), [&](auto& item) { return !Contains(completed, Int(item, "index")); });
    chain["completed_items"] = completed;
    chain["active_items"] = next == items.end() ? Value::List() : Value::List{Int(*next, "index")};
    if (next == items.end()) game.Remove("purchase_chain", chainId);
}

// 0 stands for no chain, and callers test it as false. Should there be several, the first id
// counts.
int RunningChain(const Game& game) {
    const auto ids = game.Ids("purchase_chain");
    return ids.empty() ? 0 : ids[0];
}

void TakeGift(Game& game, const Value& params) {
    const int chain = RunningChain(game), index = IntParam(params, "item_index");
    game.Need(chain, "purchase_chain", "there is no chain");
    const Value* step = StepOf(game.Find("purchase_chain", chain), index);
    game.Need(step && Text(*step, "type") == "gift", "purchase_chain", "that is no present");
    // Advance checks the turn, so it must come before the gift is applied. The step still stands
    // afterwards even if this was the last one, since it belongs to the definition.
    Advance(game, chain, index);
    game.Apply("purchase_chain_gift", List(*step, "gift"));
}

// Used for a new bank and again after its pause. Removing the old quest record first drops its
// progress, so the bank fills from its start count again.
void BeginBank(Game& game, const Value& definition) {
    const int quest = Int(definition, "quest_id");
    if (game.Look("quests", quest)) game.Remove("quests", quest);
    BeginQuest(game, game.Find("quests", quest));
}

// The bank stores no fill of its own; it is worked out from the progress of its quest's first
// condition. With start_count 100, coefficient 0.5 and progress 75, 37.5 is gained, 137.5 is
// floored to 137, and resource_max caps the result. Without a quest record or conditions the fill
// is the start count.
int FillOf(const Game& game, const Value& bank) {
    float counted = 0;
    if (auto* quest = game.Look("quests", Int(bank, "quest_id")))
        if (auto& conditions = Map(*quest, "conditions"); !conditions.empty())
            counted = static_cast<float>(Int(conditions[0].second.At("state"), "progress"));
    const float gained = static_cast<float>(Real(bank.At("coefficient"))) * counted;  // rounded as the game does
    const float fill = std::floor(static_cast<float>(Int(bank, "start_count")) + gained);
    return static_cast<int>(std::min(static_cast<float>(Int(bank, "resource_max")), fill));
}

// The record is found by its product_id, which BeginOffers has put there. The product's own costs
// play no part: what is paid out is the amount in the bank.
void SellBank(Game& game, const Value& product) {
    for (int id : game.Ids("piggy_banks")) {
        Value& record = game.Change("piggy_banks", id);
        if (Int(record, "product_id") != Int(product, "id")) continue;
        const Value& bank = game.Find("piggy_bank", Int(record, "piggy_bank_id"));
        // Must be read before the quest ends below, since the fill comes from that quest's
        // progress.
        const int fill = FillOf(game, bank);
        game.Need(game.Left(record, "cooldown_time_left") == 0 && fill >= Int(bank, "resource_min"), "piggy_bank",
                  "there isn't enough in it");
        record["purchase_count"] = Int(record, "purchase_count") + 1;
        // With a limit of 3 the first two purchases each start an hour's pause and the third
        // removes the bank. With a limit of 1 it is gone after one purchase.
        if (Int(record, "purchase_count") >= Int(record, "purchase_limit")) game.Remove("piggy_banks", id);
        else game.Start(record, "cooldown_time_left", bankPause);
        // The bank stops counting during its pause; EndOfferTime begins the quest again when the
        // pause is over.
        End(game, "quests", Int(bank, "quest_id"));
        return game.Apply("piggy_bank_bought", Int(bank, "resource_id"), fill);
    }
    game.Need(false, "piggy_bank", "there is no such bank");
}

// The game spares paying players its videos.
void UpdateAverageCheck(Game& game) {
    Value::List payments = List(game.state.At("own"), "payments");
    // Nothing paid so far leaves the user record untouched.
    if (payments.empty()) return;
    // A payment exactly 14 days old still counts.
    std::erase_if(payments, [&](auto& payment) { return Real(payment.At("time")) < game.now - 14 * dayLength; });
    double sum = 0;
    for (auto& payment : payments) sum += Real(payment.At("price"));
    // Payments of 4 and 8 give 6. When all of them have aged out the sum is 0, and the divisor of
    // at least 1 turns that into an average of 0 rather than a division by zero.
    game.state["user"]["check_average_last_two_weeks"] = sum / std::max(1.0, static_cast<double>(payments.size()));
    game.state["own"]["payments"] = std::move(payments);
    game.ChangeUser();
}

void NotePayment(Game& game, const Value& product) {
    Value::List payments = List(game.state.At("own"), "payments");
    // This refers into the local copy, so it has to be filled before the list is moved into the
    // state.
    Value& payment = payments.emplace_back();
    payment["time"] = game.now;
    payment["price"] = Real(product.At("price"));
    game.state["own"]["payments"] = std::move(payments);
    UpdateAverageCheck(game);
}

// Each special type has its own check, and each comes before the order and the payment are noted,
// so a refused purchase leaves neither. The code relies on Need not returning when its condition
// fails: the product is dereferenced right after it.
void Sell(Game& game, const Value& params) {
    const std::string storeId = Text(params, "store_id");
    auto& products = game.Table("products");
    auto product = std::find_if(products.begin(), products.end(),
                                [&](auto& one) { return Text(one, "google_store_id") == storeId; });
    // An empty store id is refused first, as it would match a product whose google_store_id is
    // empty. A product without "active" counts as sold.
    game.Need(!storeId.empty() && product != products.end() && Int(*product, "active", 1) != 0, "product",
              "that isn't sold");
    const int id = Int(*product, "id");
    const std::string type = Text(*product, "type");
    // The resource of the first cost entry tells which pass or chain offer is meant; 0 when there
    // are no costs.
    const int opens = List(*product, "costs").empty() ? 0 : Int(List(*product, "costs")[0], "resource_id");
    if (type == "quest_wave_set_premium_pass")
        game.Need(SellsWaveSetPass(game, opens), "product", "that pass isn't sold now");
    if (type == "quest_chain_offer") game.Need(SellsChainOffer(game, opens), "product", "that offer isn't sold now");
    if (IsOffer(*product)) {
        Value& offer = game.Change("special_offers", id);
        // Both must hold: something left to buy and time left to buy it in.
        game.Need(Int(offer, "count") > 0 && game.Left(offer, "time_left") > 0, "special_offer", "the offer is over");
        offer["count"] = Int(offer, "count") - 1;
        // A count of 2 becomes 1 and the offer stays; the next purchase makes it 0 and removes it.
        if (Int(offer, "count") == 0) game.Remove("special_offers", id);
        game.Happened("offer_buy");
    } else if (type == "chain_item") {
        const int chain = RunningChain(game);
        game.Need(chain, "purchase_chain", "there is no chain");
        auto& items = List(game.Find("purchase_chain", chain), "items");
        // The same product may stand in several steps, so the product id isn't enough: the step
        // must be active too.
        auto step = std::find_if(items.begin(), items.end(), [&](auto& item) {
            return Int(item, "product_id") == id &&
                   Contains(List(*game.Look("purchase_chain", chain), "active_items"), Int(item, "index"));
        });
        game.Need(step != items.end(), "purchase_chain", "that isn't its turn");
        Advance(game, chain, Int(*step, "index"));
    }
    if (type == "season_premium_pass") SellSeasonPass(game, *product);
    // SellBank pays out the bank's fill in place of the product's costs. All other types, passes
    // and chain items included, go through order_complete.
    if (type == "piggy_bank") SellBank(game, *product);
    else game.Apply("order_complete", List(*product, "costs"));
    game.Apply("order_vip_rewards", List(*product, "vip_rewards"));
    NotePayment(game, *product);
    Value order;
    order["product_id"] = id;
    order["user_id"] = Int(game.state.At("user"), "id", 1);
    order["completed"] = 1;
    game.Add("orders", std::move(order));
    game.AnswerByPush("order/paid");
}

void ViewOffer(Game& game, const Value& params) {
    game.Change("special_offers", Int(params, "product_id"))["is_new"] = 0;
}
void ViewChain(Game& game, const Value&) {
    if (const int chain = RunningChain(game)) game.Change("purchase_chain", chain)["is_new"] = 0;
}
void EndChain(Game& game, const Value&) {
    const int chain = RunningChain(game);
    if (!chain) return;
    game.CheckDue(game.Change("purchase_chain", chain), "time_left");
    End(game, "purchase_chain", chain);
}

// OpenOffers clears what has expired from these blocks, and PushOffers waits until all three are
// empty.
constexpr const char* offerBlocks[] = {"special_offers", "purchase_chain", "piggy_banks"};

// AtStart only writes the records into the state, ByPush also queues a push for each, and InAnswer
// hands them to game.Add and opens no window.
enum class Told { AtStart, ByPush, InAnswer };

// What is new opens its window by itself: one a day, the same once a week, and none on the first day, in the middle of
// the player's work or while letters wait.
bool OpensByItself(Game& game, Told told, int offer) {
    Value& own = game.state["own"];
    const std::string key = std::to_string(offer);
    const Value* last = own.Find("offer_opened");
    // On the very first call there is no offer_opened: now is noted and nothing opens, which keeps
    // the first day quiet. If that was at time T, a window can open from T + 86400 on, and that
    // same offer not again for another 604800 seconds.
    const bool opens = last && told != Told::InAnswer && game.now >= Real(*last) + dayLength &&
                       game.now >= Real(own.At("offers_opened").At(key)) + weekLength &&
                       game.All("inbox_resources").empty();
    if (!last || opens) own["offer_opened"] = game.now;
    // Noting the time at once also holds back the rest of the round: the second offer begun in the
    // same call finds offer_opened at now and gets is_new 0.
    if (opens) own["offers_opened"][key] = game.now;
    return opens;
}

// Whatever is offered stays for a day. What waits for a level (its "from_level") is offered once that is reached.
void BeginOffers(Game& game, Told told, int levelBefore = 0) {
    auto isDue = [&](const char* block, const Value& offer) {
        const int from = std::max(1, Int(offer, "from_level"));
        // in a farm from before it had a level
        const bool runs = levelBefore > 0 && game.Look(block, Int(offer, "id"));
        // After a rise from level 4 to 6, an offer from level 5 is due, but one from level 4 is
        // not, since it was due before. With levelBefore 0 whatever the level allows is due,
        // because from is at least 1, and running records are replaced.
        return !runs && levelBefore < from && from <= game.level();
    };
    auto begin = [&](const char* block, const char* push, int id, Value record) {
        // Each offer begun moves the end of the round, also one begun by a new level. If nothing
        // is due the time stays as it was.
        game.state["own"]["offers_end"] = game.now + dayLength;
        record["id"] = id;
        record["is_new"] = OpensByItself(game, told, id) ? 1 : 0;
        game.Start(record, "time_left", dayLength);
        // Add makes the record part of the answer at hand. The line further down writes straight
        // into the state, where a push may tell of it.
        if (told == Told::InAnswer) {
            game.Add(block, std::move(record));
            return;
        }
        game.state[block][std::to_string(id)] = std::move(record);
        if (told == Told::ByPush) game.PushAfterAnswer(push, block, id);
    };
    auto& products = game.Table("products");
    for (auto& product : products) {
        if (!IsOffer(product) || !isDue("special_offers", product)) continue;
        Value offer;
        offer["product_id"] = Int(product, "id");
        offer["count"] = Int(product, "purchase_limit", 1);
        begin("special_offers", "special-offer-added", Int(product, "id"), std::move(offer));
    }
    // A chain without items isn't begun, as its first item becomes the one active step.
    if (auto* chain = FirstOf(game, "purchase_chain");
        chain && isDue("purchase_chain", *chain) && !List(*chain, "items").empty()) {
        Value record;
        record["active_items"] = Value::List{Int(List(*chain, "items")[0], "index")};
        record["completed_items"] = Value::List();
        begin("purchase_chain", "purchase-chain-added", Int(*chain, "id"), std::move(record));
    }
    auto* bank = FirstOf(game, "piggy_bank");
    auto product = std::ranges::find(products, "piggy_bank", [](auto& one) { return Text(one, "type"); });
    // A bank needs a product to be sold by: SellBank finds it through the record's product_id.
    // This return leaves the whole function, so offers added after this point would be skipped
    // along with the bank.
    if (!bank || !isDue("piggy_banks", *bank) || product == products.end()) return;
    BeginBank(game, *bank);
    Value record;
    record["piggy_bank_id"] = Int(*bank, "id");
    record["product_id"] = Int(*product, "id");
    record["purchase_limit"] = Int(*bank, "purchase_limit", 1);
    record["purchase_count"] = 0;
    begin("piggy_banks", "piggy-bank-added", Int(*bank, "id"), std::move(record));
}
}  // namespace

// Nobody travels to look at offers.
static bool IsOnJourney(const Game& game) {
    // A location counts as a journey when its episode_id isn't 0. An unknown location doesn't.
    auto* place = game.TryFind("locations", Int(game.state.At("user"), "location_id"));
    return place && Int(*place, "episode_id");
}

// Whoever comes back later finds the offers anew.
void OpenOffers(Game& game) {
    UpdateAverageCheck(game);
    // What has expired goes first, so that a new round doesn't start beside old records. A record
    // without time_end is kept.
    for (auto* block : offerBlocks)
        for (int id : game.Ids(block))
            if (auto* end = game.Look(block, id)->Find("time_end"); end && Real(*end) <= game.now) End(game, block, id);
    const Value* end = game.state.At("own").Find("offers_end");
    // The very first round begins even on a journey; later ones wait until the player is back.
    if (!end || (Real(*end) <= game.now && !IsOnJourney(game))) BeginOffers(game, Told::AtStart);
}

void PushOffers(Game& game) {
    if (game.now - game.playedAt < 10) return;  // it would open a window in the middle of his work
    if (IsOnJourney(game)) return;
    const Value* end = game.state.At("own").Find("offers_end");
    // Without offers_end the first round is left to OpenOffers. With an end at 1000 this goes on
    // from 1600.
    if (!end || game.now < Real(*end) + offersPause) return;
    if (std::ranges::all_of(offerBlocks, [&](auto* block) { return game.All(block).empty(); }))
        BeginOffers(game, Told::ByPush);
}

// The old level limits the round to offers whose from_level was passed just now.
void OfferWhatIsNew(Game& game, int levelBefore) { BeginOffers(game, Told::InAnswer, levelBefore); }

void EndOfferTime(Game& game, const std::string& type, int id) {
    if (type == "piggy_bank_cooldown") {
        if (!game.Look("piggy_banks", id)) return;  // both its times have ended at once
        Value& record = game.Change("piggy_banks", id);
        game.CheckDue(record, "cooldown_time_left");
        // With the end time erased the bank no longer counts as waiting, and its quest starts
        // anew.
        Erase(record, "cooldown_time_end");
        return BeginBank(game, game.Find("piggy_bank", Int(record, "piggy_bank_id")));
    }
    // Any type other than special_offer is taken for a bank here. The chain ends through its own
    // command, EndChain.
    const char* block = type == "special_offer" ? "special_offers" : "piggy_banks";
    game.CheckDue(game.Change(block, id), "time_left");
    End(game, block, id);
}

void RaiseVipLevel(Game& game) {
    const int points = game.Amount(game.Config("main_resources", "vip", 10));
    for (auto& level : game.Table("vip_levels")) {
        // Only the level right above the current one is taken, but the current one is read anew
        // for each entry, so one call can climb several if the table is in rising order. With 250
        // points and amounts 100, 200 and 400, a player at 0 reaches level 2. Points are read
        // once, so those gained from these rewards count at the next call.
        if (Int(level, "id") != Int(game.state.At("user"), "current_vip_level") + 1 || Int(level, "amount") > points)
            continue;
        game.state["user"]["current_vip_level"] = Int(level, "id");
        game.ChangeUser();
        game.Apply("vip_level_up", List(level, "rewards"));
        game.Apply("vip_level_up", List(level, "additional_rewards"));
    }
}

static const CommandTable commands{{"purchase-chain/chain-view", ViewChain},
                                   {"purchase-chain/item-get-gift", TakeGift},
                                   {"purchase-chain/trigger", EndChain},
                                   {"sample-store/purchase", Sell},
                                   {"special-offer-view", ViewOffer}};

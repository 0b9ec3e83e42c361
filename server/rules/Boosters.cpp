/*
 * Spends boosters, boxes and money for wares, and turns the modifiers that are on into an energy
 * limit and a renewal time. Adding or removing a modifier must be followed by FitEnergy, which
 * works both out again through EnergyBonus and RenewalTime, and these rest on ModifierValue. The
 * bonus last added to the limit is remembered in the player's own state, so that it can be taken
 * off before the new one goes on.
 */
#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"

// What is bought without being placed, what gives energy, boxes with surprises, and perks: each switches a modifier on
// for a while.

static const Value& DefinitionOf(const Game& game, const Value& modifier) {
    return game.Find("modifiers", Int(modifier, "modifier_id"));
}

// Modifiers in "include" mode add up, while of the others the best one counts, and the larger
// result wins. Two included ones of 10 and 15 beside another of 20 give max(25, 20) = 25. With no
// match the answer is 0.
double ModifierValue(const Game& game, std::string_view type, std::string_view attribute) {
    double together = 0, best = 0;
    for (auto& [id, modifier] : game.All("modifiers")) {
        const Value& definition = DefinitionOf(game, modifier);
        if (Text(definition, "type") != type) continue;
        const double value = Real(definition.At("attributes").At(attribute));
        Text(definition, "effect_mode") == "include" ? together += value : best = std::max(best, value);
    }
    return std::max(together, best);
}

double RenewalTime(const Game& game, const Value& resource) {
    const bool energy = Int(resource, "id") == game.Config("main_resources", "energy", 4);
    // A cycle of 60 with a speed-up of 25 gives 60 * 0.75 = 45. A speed-up of 100 or more would
    // leave no wait at all, so 1 is the least. Other resources keep their full cycle.
    return std::max(1.0, std::round(Int(resource, "cycle", 60) *
                                    (1 - (energy ? ModifierValue(game, "energy_restore", "speed_up") * 0.01 : 0))));
}

// What perks, the VIP level and those who live in houses add to the energy's limit
int EnergyBonus(const Game& game) {
    int bonus =
        WithVipBonus(game, static_cast<int>(ModifierValue(game, "energy_capacity", "bonus_capacity")), "energy_bonus");
    // The bonus is counted per resident, so a house where two characters live adds it twice.
    for (auto& [id, character] : game.All("characters"))
        if (auto* home = game.Look("objects", Int(character, "home_id")); home && Text(*home, "type") == "dwelling")
            bonus += Int(AttributesOf(game, *home), "bonus");
    return bonus;
}

// Its next unit comes no later than the modifiers promise.
void FitEnergy(Game& game) {
    const int id = game.Config("main_resources", "energy", 4);
    if (!game.Look("resources", id)) return;
    Value& energy = game.Change("resources", id);
    const int bonus = EnergyBonus(game);
    // The stored capacity already contains the old bonus. With a capacity of 60, an old bonus of
    // 10 and a new one of 15, it becomes 65; a second call with nothing changed leaves it there.
    energy["capacity"] = Int(energy, "capacity") + bonus - Int(game.state.At("own"), "energy_bonus");
    game.state["own"]["energy_bonus"] = bonus;
    const double wait = RenewalTime(game, game.Find("resources", id)), left = game.Left(energy, "time_left");
    // Full energy needs no timer. With a wait of 45, a remaining time of 50 is cut to 45, while 30
    // stays, so that progress already made isn't lost.
    if (Int(energy, "amount") >= Int(energy, "capacity")) Erase(energy, "time_end");
    else if (left == 0 || left > wait) game.Start(energy, "time_left", wait);
}

void GrantPerk(Game& game, const Value& perk) {
    const double time = Real(perk.At("time"));
    for (int id : game.Ids("modifiers"))
        if (Int(*game.Look("modifiers", id), "resource_id") == Int(perk, "id")) {  // it lasts longer
            Value& modifier = game.Change("modifiers", id);
            if (time > 0) game.Start(modifier, "time_left", game.Left(modifier, "time_left") + time);
            return;
        }
    Value modifier;
    modifier["modifier_id"] = Int(perk, "modifier_id");
    modifier["resource_id"] = Int(perk, "id");
    if (time > 0) game.Start(modifier, "time_left", time);
    game.Add("modifiers", std::move(modifier));
    FitEnergy(game);
}

void EndModifier(Game& game, int id) {
    game.Remove("modifiers", id);
    FitEnergy(game);
}

static void Energize(Game& game, const Value& params) {
    const int id = Int(params, "resource_id"), count = IntParam(params, "count");
    const Value& booster = game.Find("resources", id);
    // A negative count would turn the payment below into a gain, so it is refused first.
    game.Need(count > 0 && Int(booster, "energy_amount") > 0, "resource", "that gives no energy");
    game.Apply("energize", id, -count);
    game.Apply("energize", game.Config("main_resources", "energy", 4), Int(booster, "energy_amount") * count);
    game.Happened("energize", "resource_ids", id, count);
}

// Two of the things that can be in it.
static void OpenBox(Game& game, const Value& params) {
    const int id = Int(params, "resource_id");
    Value::List loot = List(game.Find("resources", id), "loot");
    game.Need(!loot.empty(), "resource", "that can't be opened");
    game.Apply("usage_costs", id, -1);
    // Shuffling a copy and keeping its front draws two different entries; a box with a single
    // entry gives just that one.
    std::ranges::shuffle(loot, game.random);
    loot.resize(std::min<size_t>(loot.size(), 2));
    game.Apply("loot_box", loot);
    game.Happened("loot_box_open", "resource_ids", id);
}

static void BuyWare(Game& game, const Value& params) {
    const int id = Int(params, "ware_id");
    const Value& ware = game.Find("wares", id);
    game.NeedLevel(ware);
    const auto& pack = List(ware.At("attributes"), "resource_costs");
    game.Need(!pack.empty(), "ware", "that can't be bought so");
    game.Apply("ware_resource_costs", PriceOf(game, ware));
    game.Apply("ware_resource_buy", pack);
    if (!game.Look("ware_resources", id)) {
        Value record;
        record["id"] = id;
        record["count"] = 0;
        game.Add("ware_resources", std::move(record));
    }
    Value& record = game.Change("ware_resources", id);
    record["count"] = Int(record, "count") + 1;
}

static const CommandTable commands{{"energize", Energize}, {"loot-box-open", OpenBox}, {"ware-resource-buy", BuyWare}};

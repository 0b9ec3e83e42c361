/*
 * Builds a neighbour's location out of fixed layouts and lets the player help there. Visit checks
 * the level and the block list, sends the built records and notes neighbour and location under
 * "own"/"visit"; Help relies on that note and looks up the same layout again. Objects are numbered
 * by their place in the layout, which is how Help finds the one that was touched. The last help
 * allowed in a period makes the neighbour help in return, on one of the player's own objects.
 */
#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"

// Visits: what a neighbour's locations look like, the player's help there, and the neighbour's help in return.

static constexpr double helpAgainAfter = 8 * 3600;

// [object, x, y] or [object, x, y, flipped]. What grows there depends on the owner, and is the same at every visit.
static Value NeighbourObject(Game& game, const Value::List& thing, const Value& neighbour, int location, int id) {
    Value place;
    place["location_id"] = location;
    place["x"] = thing.at(1);
    place["y"] = thing.at(2);
    place["flipped"] = thing.size() > 3 ? Int(thing[3]) : 0;
    Value object = NewObject(game, Int(thing[0]), place);
    object["id"] = id;
    const Value& definition = game.Find("objects", Int(thing[0]));
    // Walks the steps until no buildup is left ahead, so the object stands fully built but not
    // improved further. With buildups 1 and 2 and another kind of step 3, the index goes to 1,
    // then 2, and stays there.
    for (auto& upgrade : List(definition, "upgrades"))
        if (NeedsBuilding(game, object)) object["upgrade_index"] = Int(upgrade, "index");
    const std::string type = Text(definition, "type");
    if (type == "generator") {
        Erase(object[type], "time_end");
        // Shown full and without a running time. The attributes are read after the loop above has
        // set the final upgrade_index.
        object[type]["amount"] = Int(AttributesOf(game, object), "capacity", 1);
    } else if (auto& crops = List(neighbour, "crop_object_ids"); type == "plot" && !crops.empty()) {
        // Plots take crops in groups of three ids: 3 to 5 get the second crop, 6 to 8 the third,
        // and with four crops 12 starts again at the first. No chance is involved, and an empty
        // list never gets here, so the remainder is always defined.
        object["crop"]["object_id"] = crops[static_cast<size_t>(id / 3) % crops.size()];
        object["crop"]["amount"] = 1;
        object["crop"]["fertilized"] = 0;
        object["crop"]["cycles_left"] = 0;
    }
    return object;
}

// Finds which settlement the neighbour has at this location. Visit and Help both come through
// here, so an object's number means the same thing to both.
static const Value& LayoutOf(const Game& game, const Value& neighbour, int location) {
    for (auto& place : List(neighbour, "locations"))
        if (Int(place, "location_id") == location) return game.Find("settlements", Int(place, "settlement"));
    throw Refusal{"location", "the neighbour hasn't opened that location"};
}

// Each villager moves into the next house.
static void AddVillagers(const Game& game, const Value& layout, int location, Value& blocks) {
    // The objects must be in blocks already, since the homes are gathered from them.
    std::vector<int> homes;
    for (auto& [id, object] : Map(blocks, "objects"))
        if (Text(object, "type") == "dwelling") homes.push_back(Int(object, "id"));
    int id = 0;
    for (auto& who : List(layout, "character_ids")) {
        const std::string key = std::to_string(++id);
        Value& appearance = blocks["appearances"][key];
        appearance["id"] = id;
        appearance["character_id"] = who;
        appearance["appearance_id"] = Int(List(game.Find("characters", Int(who)), "appearances").at(0), "id");
        appearance["outfit_id"] = 0;
        Value& character = blocks["characters"][key];
        character["id"] = id;
        character["character_id"] = who;
        character["location_id"] = location;
        character["status"] = "active";
        // Three villagers and two dwellings give homes 1, 2, 1. Without a dwelling the key is left
        // out.
        if (!homes.empty()) character["home_id"] = homes[static_cast<size_t>(id - 1) % homes.size()];
    }
}

Value NeighbourSettlement(Game& game, int neighbourId, int location) {
    const Value& neighbour = game.Find("neighbours", neighbourId);
    const Value& layout = LayoutOf(game, neighbour, location);
    Value blocks;
    for (auto& area : List(game.Find("locations", location), "areas")) {
        Value& record = blocks["areas"][std::to_string(Int(area, "id"))];
        record["id"] = Int(area, "id");
        record["area_id"] = Int(area, "id");
        record["unlocked"] = 1;
        record["buildup_index"] = 0;
    }
    // Ids count from 1 in the order of the layout; Help subtracts 1 to get back to the entry.
    // Skipping or reordering things here would make it reward the wrong object.
    int id = 0;
    for (auto& thing : List(layout, "things")) {
        Value object = NeighbourObject(game, *thing.As<Value::List>(), neighbour, location, ++id);
        blocks["objects"][std::to_string(id)] = std::move(object);
    }
    AddVillagers(game, layout, location, blocks);
    blocks["inbox_objects"] = LeftObjects(game, neighbourId);
    return blocks;
}

static void Visit(Game& game, const Value& params) {
    const int id = Int(params, "user_id"), location = Int(params, "location_id");
    game.Need(game.level() >= game.Config("social", "visit_min_level"), "level", "visits begin at a higher level");
    game.Need(!IsBlocked(game, id), "social", "that player is blocked");
    // The settlement is built before the visit is noted, so a location the neighbour hasn't opened
    // is refused without leaving a note.
    game.TellOnce("visit", NeighbourSettlement(game, id, location));
    game.state["own"]["visit"]["user_id"] = id;
    game.state["own"]["visit"]["location_id"] = location;
    CountVisit(game, id);
}

void EndVisit(Game& game) { Erase(game.state["own"], "visit"); }

// The friend's turn: the player's crop, tree or animal that has longest to go is ready now.
static void HelpInReturn(Game& game, int neighbour) {
    int slowest = 0;
    double longest = 0;
    for (auto& [id, object] : game.All("objects"))
        for (auto* part : {"crop", "generator"}) {
            const Value& work = object.At(part);
            // Starting from 0 leaves out work that is finished or not running. Work with
            // recharge_costs is passed over, and of two equal times the first one found stays.
            if (const double left = game.Left(work, "time_left"); left > longest && !work.Find("recharge_costs")) {
                longest = left;
                slowest = Int(object, "id");
            }
        }
    if (!slowest) return;
    EndObjectTime(game, slowest);
    // Records which object was helped, in the follower's entry; the list holds that one id.
    game.Change("followers", neighbour)["used_object_indexes"] = Value::List{slowest};
}

static void GiveFinds(Game& game, const Value& definition) {
    DrawRandomRewards(game, List(definition, "friend_use_randoms"), "social_use");
}

// True for the last help that is allowed for now. The waiting time begins with the first.
static bool CountHelp(Game& game, int neighbour) {
    Value& relation = game.Change("following", neighbour);
    if (Real(relation.At("visit_time_end")) <= game.now + 2) {  // the player's clock may be a little ahead
        relation["visit_energy_used"] = 0;
        game.Start(relation, "visit_time_left", helpAgainAfter);
    }
    // With 5 allowed, the fifth help returns true and the sixth is refused. The VIP bonus is
    // worked out at each help, so the limit can change within a period.
    const int used = Int(relation, "visit_energy_used") + 1,
              most = WithVipBonus(game, game.Config("social", "max_energy_per_visit"), "social_energy_bonus");
    game.Need(used <= most, "limit", "enough help for now");
    relation["visit_energy_used"] = used;
    return used == most;
}

static void Help(Game& game, const Value& params) {
    // A copy, so the ids stay as they were whatever the calls below change in the state.
    const Value visit = game.state.At("own").At("visit");
    const int neighbour = Int(visit, "user_id"), index = Int(params, "object_id") - 1;
    // Visit doesn't ask for friendship, so a stranger's place can be seen but not helped in.
    game.Need(IsFriend(game, neighbour), "social", "only a friend's guest can help");
    auto& things = List(LayoutOf(game, game.Find("neighbours", neighbour), Int(visit, "location_id")), "things");
    game.Need(index >= 0 && index < std::ssize(things), "not_found", "there is no such object");
    // Counted before the energy is charged, so that help beyond the limit is refused before it
    // costs anything.
    const bool last = CountHelp(game, neighbour);
    game.Apply("social_use", game.Config("main_resources", "social_energy", 6), -1);
    game.Apply("social_use", List(game.Library().At("config").At("social"), "usage_result"));
    const Value& helped = game.Find("objects", Int(things[static_cast<size_t>(index)].As<Value::List>()->at(0)));
    GiveFinds(game, helped);
    HelpWithPet(game, helped);
    game.Happened("social");
    if (last) HelpInReturn(game, neighbour);
}

static const CommandTable commands{{"social/object-use", Help}, {"social/visit", Visit}};

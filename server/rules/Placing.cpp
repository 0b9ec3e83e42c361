/*
 * Puts objects on the map and takes them off again. Build, Restore and PlaceSpawned make a record
 * with NewObject, have CheckFree test its ground and only then add it; Move and CommitPosition
 * change a record that exists and test it afterwards. Build pays what PriceOf finds for the ware,
 * which depends on how many the player owns. RemoveObject and Store both go through TakeAway,
 * which refuses busy objects and takes worker and pet along. Storage turns an object into a
 * resource, with its upgrade steps kept in a list beside it for Restore.
 */
#include <set>
#include "server/Game.h"
#include "server/rules/Rules.h"

// Where objects stand: build, move, flip, remove, store and take out again.

const Value& AttributesOf(const Game& game, const Value& object) {
    // "object_id" names the definition in the game's data, "id" the player's own object. If no
    // stage fits the upgrade index, the definition's plain attributes hold.
    const Value& definition = game.Find("objects", Int(object, "object_id"));
    for (auto& stage : List(definition, "upgrades"))
        if (Text(stage, "type") == "upgrade" && Int(stage, "index") == Int(object, "upgrade_index"))
            return stage.At("upgrade_attributes");  // the world has laid them over the object's
    return definition.At("attributes");
}

// Makes a record but doesn't add it or check its ground, which is left to the caller. "place" may
// be sparse: what it lacks gets a default, such as the user's present location. The id stays 0
// until the object is added.
Value NewObject(Game& game, int definition, const Value& place) {
    const Value& data = game.Find("objects", definition);
    const ObjectKind* kind = FindKind(Text(data, "type"));
    Value object;
    if (kind) object["type"] = kind->type;  // the player's game knows no other type in an answer
    object["id"] = 0;
    object["object_id"] = definition;
    object["location_id"] = Int(place, "location_id", Int(game.state.At("user"), "location_id", 1));
    object["x"] = Int(place, "x");
    object["y"] = Int(place, "y");
    object["flipped"] = Int(place, "flipped") ? 1 : 0;
    object["movable"] = Int(place, "movable", 1);
    object["removable"] = Int(place, "removable", 1);
    object["upgrade_index"] = Int(place, "upgrade_index");
    object["upgrade_ready"] = 0;
    if (const int life = Int(data, "life_time")) game.Start(object, "life_time_left", life);
    // An object of a kind unknown to FindKind stays without "type" and without a part of its own.
    if (!kind) return object;
    object[kind->type].MakeMap();
    // Comes after "upgrade_index" is set, because AttributesOf picks the stage by it.
    if (kind->begin) kind->begin(game, AttributesOf(game, object), object);
    return object;
}

namespace {
// The rectangle of cells that an object covers, reaching from x and y towards higher numbers.
struct Ground {
    int x, y, width, height;
};

Ground GroundOf(const Value& definition, const Value& object) {
    int width = Int(definition, "iso_width", 1), height = Int(definition, "iso_height", 1);
    // Flipping swaps the sides: an object of 3 by 2 covers 2 by 3.
    if (Int(object, "flipped")) std::swap(width, height);
    return {Int(object, "x"), Int(object, "y"), width, height};
}
}  // namespace

// Refuses unless the object fits on the map, on the right sort of cell, in unlocked areas and
// clear of other objects. It reads position, flip and location from the record, so they must be
// written before the call.
void CheckFree(const Game& game, const Value& object) {
    const Value& definition = game.Find("objects", Int(object, "object_id"));
    const Value& location = game.Find("locations", Int(object, "location_id"));
    const Ground ground = GroundOf(definition, object);
    const int size = Int(location, "layout_size");
    auto need = [&](bool free) { game.Need(free, "place", "nothing can stand there"); };
    // Positions start at 1, and the far edge may touch the map's size: with size 40, an object 3
    // wide fits at x 37 but not at 38.
    need(ground.x > 0 && ground.y > 0 && ground.x < size && ground.y < size && ground.x + ground.width <= size &&
         ground.y + ground.height <= size);
    auto &cells = List(location, "decoded_map"), &areas = List(location, "decoded_areas_map");
    const int wanted = Int(definition, "aquatic") == 1 ? 2 : 0, keptForQuests = 4;
    const bool blasts = Text(definition, "type") == "stock_destroyer";
    for (int x = ground.x; x < ground.x + ground.width; ++x)
        for (int y = ground.y; y < ground.y + ground.height; ++y) {
            // The maps are flat lists in which x picks the run and y the place in it: with size
            // 40, cell 3, 5 is at 125.
            const size_t cell = static_cast<size_t>(x) * size + y;
            need(cell < cells.size() && cell < areas.size());
            need(Int(cells[cell]) == wanted || (blasts && Int(cells[cell]) == keptForQuests));
            // Areas that the player has no record of count as locked.
            auto* area = game.Look("areas", Int(areas[cell]));
            need(area && Int(*area, "unlocked") == 1);
        }
    if (blasts) return;  // it stands on whatever it is to blast
    const bool climbs = Int(definition.At("attributes"), "can_be_placed_on_flat_decorations", 1) != 0;
    for (auto& [id, other] : game.All("objects")) {
        // An object that is being moved is in the list already and would otherwise collide with
        // its own old record. Objects elsewhere or not yet placed take up no ground here.
        if (Int(other, "id") == Int(object, "id") || Int(other, "location_id") != Int(object, "location_id") ||
            Int(other, "is_not_placed"))
            continue;
        auto* its = game.TryFind("objects", Int(other, "object_id"));
        if (!its || (climbs && Int(its->At("attributes"), "support_decorations_above") == 1)) continue;
        const Ground taken = GroundOf(*its, other);
        // Two rectangles are apart if, on one axis at least, one ends where the other begins or
        // before. An object at x 5 with width 2 leaves x 7 free.
        need(taken.x >= ground.x + ground.width || ground.x >= taken.x + taken.width ||
             taken.y >= ground.y + ground.height || ground.y >= taken.y + taken.height);
    }
}

// Turns a refusal into false for callers that only want to ask; other exceptions pass through.
bool StandsFree(const Game& game, const Value& object) {
    try {
        CheckFree(game, object);
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

// Busy means being upgraded, at work by the rule of its own kind, or being some character's home
// or workplace.
bool IsBusy(const Game& game, const Value& object) {
    if (object.Find("upgrade_time_end")) return true;  // a crop goes with its field
    if (auto* kind = FindKind(Text(object, "type")); kind && kind->isBusy && kind->isBusy(object.At(kind->type)))
        return true;
    for (auto& [id, character] : game.All("characters"))
        if (Int(character, "home_id") == Int(object, "id") || Int(character, "work_object_id") == Int(object, "id"))
            return true;
    return false;
}

// The object itself, and what it grows into for as long as that counts against its limit.
static std::set<int> CountedAs(const Game& game, int definition) {
    std::set<int> kinds;
    // The loop ends when a kind comes up a second time. That is so when the last one leads no
    // further, and also if evolutions run in a circle. If 10 grows into 11 and 11 into 12, both
    // counting against the limit, and 12 leads on without counting, the set is 10, 11 and 12.
    while (kinds.insert(definition).second) {
        const Value& evolution = game.Find("objects", definition).At("evolution");
        if (Int(evolution, "affect_ware_limit") == 1) definition = Int(evolution, "object_id");
    }
    return kinds;
}

// Counts objects of the kind and of what it counts as, plus those in storage, where only the kind
// itself is looked for. Two on the map, one evolved and three stored make 6.
static int Placed(const Game& game, int definition) {
    const std::set<int> kinds = CountedAs(game, definition);
    int count = 0;
    for (auto& [id, object] : game.All("objects")) count += kinds.contains(Int(object, "object_id"));
    for (auto& [id, kept] : game.All("resources"))
        if (auto* resource = game.TryFind("resources", Int(kept, "id"));
            resource && Text(*resource, "type") == "stored_object" && Int(*resource, "object_id") == definition)
            count += Int(kept, "amount");
    return count;
}

// Gives the costs of the next piece, or refuses if the ware can't be bought now. It has to be
// asked before the new object is added, which would otherwise count as owned.
const Value::List& PriceOf(const Game& game, const Value& ware) {
    NeedSeason(game, ware);
    NeedResearch(game, ware);
    const int event = Int(ware, "event_id"), episode = Int(ware, "episode_id");
    game.Need(!event || EventRuns(game, event), "event", "that is sold only during its event");
    game.Need(!episode || EpisodeRuns(game, episode), "episode", "that is sold only during its episode");
    const int rank = Int(game.state.At("user"), "current_vip_level");
    game.Need(rank >= Int(ware, "vip_level"), "vip_level", "that is for a higher rank");
    const Value& attributes = ware.At("attributes");
    int owned = 0;
    // What counts as owned depends on the ware: objects, characters of that kind, or else the
    // number of earlier purchases.
    if (const int object = Int(attributes, "object_id")) owned = Placed(game, object);
    else if (const int who = Int(attributes, "character_id"))
        for (auto& [id, character] : game.All("characters")) owned += Int(character, "character_id") == who;
    else if (auto* bought = game.Look("ware_resources", Int(ware, "id"))) owned = Int(*bought, "count");
    // "last" is the highest step that the player's level has reached and sets the limit; "price"
    // is the lowest reached step with room left and sets the costs. With limit 1 from level 1 and
    // limit 2 from level 5, a player at level 6 pays the first step's costs for the first piece,
    // the second step's for the second, and is refused a third.
    const Value *last = nullptr, *price = nullptr;
    for (auto& step : List(ware, "level_limits")) {
        if (Int(step, "level") > game.level()) continue;
        if (!last || Int(step, "level") >= Int(*last, "level")) last = &step;
        if (Int(step, "limit") > owned && (!price || Int(step, "level") < Int(*price, "level"))) price = &step;
    }
    game.Need(last && Int(ware, "enabled", 1), "level", "that can't be had yet");
    // A limit of 0 means no limit. Such a step can't become "price", so unless another step has
    // room, the costs are those of "last".
    game.Need(Int(*last, "limit") == 0 || owned < Int(*last, "limit"), "limit", "there are as many as allowed");
    return List(price ? *price : *last, "costs");
}

// Takes only position and flip from the player; what else NewObject reads from a place, such as
// "upgrade_index", stays out of the player's hands.
static Value PlaceIn(const Value& params) {
    Value place;
    place["x"] = IntParam(params, "x");
    place["y"] = IntParam(params, "y");
    place["flipped"] = IntParam(params, "flipped", 0);
    return place;
}

static void Build(Game& game, const Value& params) {
    const Value& ware = game.Find("wares", Int(params, "ware_id"));
    const int definition = Int(ware.At("attributes"), "object_id");
    game.Apply("object_build", PriceOf(game, ware));
    Value object = NewObject(game, definition, PlaceIn(params));
    CheckFree(game, object);
    Value& built = game.Add("objects", std::move(object));
    // The worker's id is kept in the object, so that TakeAway can remove the worker along with it.
    if (built.Find("local_worker_object"))
        built["local_worker_object"]["character_index"] =
            MoveInWorker(game, Int(game.Find("objects", definition).At("attributes"), "character_id"));
    // Needs the house to be added already, since MoveInPet looks it up by its id. For other
    // objects it does nothing.
    MoveInPet(game, Int(built, "id"));
    game.Happened("object_place", "object_ids", definition);
}

// Gives a place to an object that exists but stands nowhere yet. This works once: without
// "is_not_placed" the next try is refused, and Move is the way to shift it.
static void CommitPosition(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Int(object, "is_not_placed") == 1, "fixed", "this object has its place already");
    object["x"] = IntParam(params, "x");
    object["y"] = IntParam(params, "y");
    Erase(object, "is_not_placed");
    Erase(object, "area_ids");
    CheckFree(game, object);
}

static void Move(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Int(object, "movable") == 1, "fixed", "this object stays where it is");
    // Both are worked out before the record is overwritten, as afterwards there would be no
    // difference left to see. One command can count as a move and a flip, or as neither.
    const bool flips = Int(object, "flipped") != IntParam(params, "flipped", 0);
    const bool moves = Int(object, "x") != IntParam(params, "x") || Int(object, "y") != IntParam(params, "y");
    object["x"] = IntParam(params, "x");
    object["y"] = IntParam(params, "y");
    object["flipped"] = IntParam(params, "flipped", 0) ? 1 : 0;
    CheckFree(game, object);
    const int definition = Int(object, "object_id");
    if (moves) game.Happened("object_move", "object_ids", definition);
    if (flips) game.Happened("object_flip", "object_ids", definition);
}

// The object's record is gone afterwards, so callers read or copy what they still need before the
// call. Worker and pet go first because their ids stand in that record.
static void TakeAway(Game& game, int id) {
    const Value& object = game.Change("objects", id);
    game.Need(!IsBusy(game, object), "busy", "this object is in use");
    if (const int worker = Int(object.At("local_worker_object"), "character_index")) game.Remove("characters", worker);
    MoveOutPet(game, object);
    game.Remove("objects", id);
}

static void RemoveObject(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const Value& object = game.Change("objects", id);
    const int definition = Int(object, "object_id");
    game.Need(Int(object, "removable") == 1, "fixed", "this object stays");
    TakeAway(game, id);
    if (auto& price = game.Find("objects", definition).At("sell_cost"); Int(price, "delta"))
        game.Apply("object_remove", {price});
    game.Happened("object_remove", "object_ids", definition);
}

// Stores the object as one unit of the first storable resource that stands for it. If there is
// none, it returns false and has changed nothing.
bool KeepInStorage(Game& game, const Value& object) {
    for (auto& resource : game.Table("resources")) {
        if (Text(resource, "type") != "stored_object" || Int(resource, "object_id") != Int(object, "object_id") ||
            Int(resource, "storable") != 1)
            continue;
        game.Apply("object_store", Int(resource, "id"), 1);
        // it comes back as far built as it went
        Value& steps = game.state["own"]["stored"][std::to_string(Int(resource, "id"))];
        Value::List indexes = steps.isNone() ? Value::List() : *steps.As<Value::List>();
        // The list works as a stack, from which Restore takes the last entry. After storing one at
        // step 0 and then one at step 2, step 2 comes back first.
        indexes.push_back(Int(object, "upgrade_index"));
        steps = std::move(indexes);
        return true;
    }
    return false;
}

static void Store(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    // A copy, not a reference: the record is removed before KeepInStorage reads it.
    const Value object = game.Change("objects", id);
    TakeAway(game, id);
    game.Need(KeepInStorage(game, object), "storage", "this object can't be stored");
    game.Happened("object_store", "object_ids", Int(object, "object_id"));
}

static void Restore(Game& game, const Value& params) {
    const int id = Int(params, "resource_id");
    const Value& resource = game.Find("resources", id);
    const std::string type = Text(resource, "type");
    game.Need((type == "stored_object" || type == "stock_destroyer") && Int(resource, "restorable") == 1, "storage",
              "that is no stored object");
    game.Apply("object_restore", id, -1);
    Value place = PlaceIn(params);
    // With no steps kept for this resource, the object comes back at upgrade index 0.
    if (Value& steps = game.state["own"]["stored"][std::to_string(id)];
        steps.As<Value::List>() && !steps.As<Value::List>()->empty()) {
        Value::List indexes = *steps.As<Value::List>();
        place["upgrade_index"] = indexes.back();
        indexes.pop_back();
        steps = std::move(indexes);
    }
    Value object = NewObject(game, Int(resource, "object_id"), place);
    CheckFree(game, object);
    // A pet house gets a new pet with "petcoin" 0, since the old one was removed when the house
    // was stored.
    MoveInPet(game, Int(game.Add("objects", std::move(object)), "id"));
    game.Happened("object_restore", "object_ids", Int(resource, "object_id"));
}

static void ViewDialog(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    const std::string type = Text(object, "type");
    game.Need(type == "character_unlock" || type == "place_locker", "dialog", "that object has no dialog");
    // The type is also the name of the part of the record that belongs to it, so one line serves
    // both types.
    object[type]["is_dialog_viewed"] = true;
}

// Doesn't ask whether the object is in use, unlike TakeAway; its workers are set free instead,
// before the object they point to is gone.
static void EndLife(Game& game, const Value& params) {
    const int id = Int(params, "id");
    game.CheckDue(game.Change("objects", id), "life_time_left");
    FreeWorkers(game, "work_object_id", id);
    game.Remove("objects", id);
}

// One place for each object that the location has waiting; 0, 0: it found none, and is forgone.
static void PlaceSpawned(Game& game, const Value& params) {
    const int location = Int(game.state.At("user"), "location_id", 1);
    // Copied because the list in the location is emptied before the loop reads from it.
    const Value::List waiting = List(game.Change("locations", location), "spawn_objects");
    const Value::List& places = List(params, "spawn_objects");
    // Places and waiting objects are matched by their position in the lists, so the lengths have
    // to agree.
    game.Need(places.size() == waiting.size(), "spawn", "these are not the objects that wait here");
    game.Change("locations", location)["spawn_objects"] = Value::List();
    for (size_t i = 0; i < places.size(); ++i) {
        // 0, 0 can't be meant as a real place, since CheckFree wants both above 0.
        if (Int(places[i], "x") == 0 && Int(places[i], "y") == 0) continue;
        Value place;
        place["x"] = Int(places[i], "x");
        place["y"] = Int(places[i], "y");
        Value object = NewObject(game, Int(game.Find("spawn_objects", Int(waiting[i])), "object_id"), place);
        object["removable"] = 0;  // it is cleared away, not sold
        CheckFree(game, object);
        // Added before the next one is checked, so two objects of the same command can't be put on
        // the same ground.
        game.Add("objects", std::move(object));
    }
}

static const CommandTable commands{{"object/dialog-view", ViewDialog},
                                   {"object/trigger-life-time", EndLife},
                                   {"spawned-objects-place", PlaceSpawned},
                                   {"object/build", Build},
                                   {"object/commit-position", CommitPosition},
                                   {"object/move", Move},
                                   {"object/remove", RemoveObject},
                                   {"object/store", Store},
                                   {"object/restore", Restore}};

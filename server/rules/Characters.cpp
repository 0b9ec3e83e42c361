/*
 * Brings characters into the game by purchase, hire or meeting, houses them, and sends them to
 * work that exists for a quest alone. Buy, Hire, Join and MoveInWorker go through AddCharacter,
 * which also sees to the looks. A character record has its own "id", while "character_id" names
 * the definition, and the commands differ in which of the two they receive. Recruits have a time
 * limit that EndCharacterTime handles. Fake work keeps its state on the object and ends in
 * EndFakeWork, whether its time ran out or was skipped.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Who lives where, and what they are called.

static bool IsFull(const Game& game, const Value& dwelling, int newcomer = 0) {
    // The newcomer isn't counted, so somebody can be settled again in the house he lives in: with
    // room for two and both places taken, one of the two counts 1 and passes. Without a capacity
    // the house holds one.
    const auto living = std::ranges::count_if(game.All("characters"), [&](auto& one) {
        auto& [id, character] = one;
        return Int(character, "home_id") == Int(dwelling, "id") && Int(character, "id") != newcomer;
    });
    return living >= Int(AttributesOf(game, dwelling), "capacity", 1);
}

static void Settle(Game& game, const Value& params) {
    const int home = Int(params, "object_id"), id = Int(params, "character_id");
    Value& character = game.Change("characters", id);
    auto* dwelling = game.Look("objects", home);
    game.Need(dwelling && Text(*dwelling, "type") == "dwelling", "home", "nobody can live there");
    game.Need(!IsFull(game, *dwelling, id), "home", "the house is full");
    character["home_id"] = home;
    character["status"] = "active";
    game.Happened("character_settle", "character_ids", Int(character, "character_id"));
}

// Only a move to another place costs something.
static void Resettle(Game& game, const Value& params) {
    // Settle makes all the checks first, so the object is known to exist when its location is read
    // below. A move within the same location ends before the cost.
    Settle(game, params);
    Value& character = game.Change("characters", Int(params, "character_id"));
    const int place = Int(*game.Look("objects", Int(params, "object_id")), "location_id");
    if (Int(character, "location_id") == place) return;
    character["location_id"] = place;
    if (auto& cost = game.Library().At("config").At("resettle_cost"); Int(cost, "delta"))
        game.Apply("character_resettle", {cost});
}

static void Evict(Game& game, const Value& params) {
    Value& character = game.Change("characters", Int(params, "character_id"));
    // Somebody at work keeps his home until he is free. Afterwards just the home is erased; the
    // character stays in the game and at his location.
    game.Need(!character.Find("work_object_id") && !character.Find("work_area_id"), "busy", "the character is at work");
    Erase(character, "home_id");
    game.Happened("character_evict", "character_ids", Int(character, "character_id"));
}

static void GiveLooks(Game& game, int who) {
    auto& appearances = List(game.Find("characters", who), "appearances");
    // Looks belong to the definition, not to the single character, so a second helper of the same
    // kind shares the record that is there.
    for (auto& [id, looks] : game.All("appearances"))
        if (Int(looks, "character_id") == who) return;
    // The first appearance becomes the one worn and the one unlocked, so an empty list has to be
    // refused before it is read.
    game.Need(!appearances.empty(), "character", "the character has no looks");
    Value looks;
    looks["id"] = 0;
    looks["character_id"] = who;
    looks["appearance_id"] = Int(appearances[0], "id");
    looks["outfit_id"] = 0;
    looks["unlocked_appearances"] = std::vector<int>{Int(appearances[0], "id")};
    looks["unlocked_outfits"] = std::vector<int>{0};
    game.Add("appearances", std::move(looks));
}

// The newcomer starts where the player is, without a home or a time limit; callers add those to
// the record returned. The id is set to 0 here, and MoveInWorker reads it from the record that Add
// gives back.
Value& AddCharacter(Game& game, int who) {
    GiveLooks(game, who);
    Value character;
    character["id"] = 0;
    character["character_id"] = who;
    character["location_id"] = Int(game.state.At("user"), "location_id", 1);
    character["status"] = "active";
    return game.Add("characters", std::move(character));
}

int MoveInWorker(Game& game, int who) { return Int(AddCharacter(game, who), "id"); }

// A new neighbour moves into a house that is finished and has room, if there is one.
static void Buy(Game& game, const Value& params) {
    const int who = Int(params, "character_id");
    const Value* ware = nullptr;
    // There is no break, so if several wares sell the same character, the last one sets the price.
    for (auto& each : game.Table("wares"))
        if (Text(each, "type") == "character" && Int(each.At("attributes"), "character_id") == who) ware = &each;
    game.Need(ware && Text(game.Find("characters", who), "type") != "recruit", "character", "nobody sells that");
    game.Apply("character_buy", PriceOf(game, *ware));
    Value& character = AddCharacter(game, who);
    // The first house that fits is taken. It must stand at the newcomer's location, and if none is
    // found, the purchase still holds and the character has no home.
    for (auto& [id, object] : game.All("objects")) {
        if (Text(object, "type") != "dwelling" || Int(object, "location_id") != Int(character, "location_id") ||
            NeedsBuilding(game, object) || IsFull(game, object))
            continue;
        character["home_id"] = Int(object, "id");
        break;
    }
}

// Those who come for an event don't count.
static bool IsLimited(const Game& game, int who) {
    auto* definition = game.TryFind("characters", who);
    return definition && Text(*definition, "type") == "recruit" && !Int(*definition, "event_recruit");
}

static void NeedRoomForRecruit(const Game& game, int who) {
    if (!IsLimited(game, who)) return;
    const int here = Int(game.state.At("user"), "location_id", 1);
    // With a limit of 3, two limited recruits at this location let a third in, and three refuse a
    // fourth. Those at other locations aren't counted.
    const auto hired = std::ranges::count_if(game.All("characters"), [&](auto& one) {
        return Int(one.second, "location_id") == here && IsLimited(game, Int(one.second, "character_id"));
    });
    game.Need(hired < game.Config("temporary_worker", "limit"), "limit", "there are helpers enough");
}

static void Hire(Game& game, const Value& params) {
    const int who = Int(params, "character_id"), time = IntParam(params, "hiring_time");
    const Value& definition = game.Find("characters", who);
    const Value* plan = nullptr;
    // The time asked for must match a plan exactly, so time and costs come from the same entry.
    for (auto& each : List(definition, "hiring_plans"))
        if (Int(each, "time") == time) plan = &each;
    game.Need(plan && Text(definition, "type") == "recruit", "character", "nobody can be hired like that");
    NeedRoomForRecruit(game, who);
    game.Apply("character_hire", List(*plan, "costs"));
    game.Start(AddCharacter(game, who), "time_left", time);
    game.Happened("character_hire", "character_ids", who);
}

// A recruit leaves, but finishes what he has begun.
void EndCharacterTime(Game& game, int id) {
    Value& character = game.Change("characters", id);
    if (IsPet(game, character)) return EndPetTime(game, id);
    if (!character.Find("work_object_id") && !character.Find("work_area_id")) return game.Remove("characters", id);
    // A busy recruit gets a new time of 5 whenever this runs, and goes the first time it finds him
    // without work.
    character["waiting"] = true;  // and takes nothing new
    game.Start(character, "time_left", 5);
}

static void Speak(Game& game, const Value& params) {
    Value& character = game.Change("characters", Int(params, "user_character_id"));
    game.Need(Int(character, "has_quest"), "quest", "the character has nothing to ask for");
    // Erased before the quests open, so a second request is refused until the flag is set again.
    Erase(character, "has_quest");
    OpenQuests(game);
}

// Somebody joins the player at an object that is built.
static void Join(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const Value& object = game.Change("objects", id);
    const Value& attributes = AttributesOf(game, object);
    game.Need(Text(object, "type") == "character_unlock" && !NeedsBuilding(game, object), "character",
              "nobody waits there");
    game.NeedLevel(attributes);
    const int who = Int(attributes, "character_id");
    const bool stays = Text(game.Find("characters", who), "type") != "recruit";
    // Room is checked before the costs, or a full location would take payment for a helper who
    // can't come. Characters who aren't limited recruits pass straight through.
    NeedRoomForRecruit(game, who);
    game.Apply("character_unlock", List(attributes, "costs"));
    Value& character = AddCharacter(game, who);
    // Who stays for good uses up the object. For a recruit it remains, so he can be called again,
    // and he gets a time of at least 1, or 60 if none is given.
    if (stays) game.Remove("objects", id);
    else game.Start(character, "time_left", std::max(1, Int(attributes, "temporary_worker_cycle", 60)));
}

// Zero means that no fake work is going on; the callers rely on that.
static int WorkFor(const Value& object) { return Int(object.At("fake_work"), "condition_id"); }

// A quest sends a character to an object, where nothing is made.
static void StartFakeWork(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), condition = Int(params, "condition_id");
    const Value& definition = game.Find("quest_conditions", condition);
    auto* quest = game.Look("quests", Int(definition, "quest_id"));
    // The condition must belong to a quest the player has and still be open. The checks on the
    // pointers come first, so a quest he doesn't have is refused and not read.
    auto* state = quest ? quest->At("conditions").Find(std::to_string(condition)) : nullptr;
    game.Need(state && !Int(*state, "completed") && Text(definition, "type") == "character_fake_work", "quest",
              "no quest asks for that");
    Value& object = game.Change("objects", id);
    game.Need(!WorkFor(object) && !NeedsBuilding(game, object), "busy", "nobody can work there now");
    Value workers;
    // SendWorkers gets the workers as a list under "bot_ids", so the single one from the command
    // is wrapped up.
    workers["bot_ids"] = std::vector<int>{Int(params, "bot_id")};
    SendWorkers(game, workers, 1, "work_object_id", id);
    Value& work = object["fake_work"];
    work["condition_id"] = condition;
    game.Start(work, "time_left", std::max(1, Int(definition.At("attributes"), "time", 60)));
}

void EndFakeWork(Game& game, int id) {
    Value& object = game.Change("objects", id);
    // Kept before it is set to 0 below, because MeetCondition needs it at the end, when the object
    // is idle and its worker free.
    const int condition = WorkFor(object);
    Erase(object["fake_work"], "time_end");
    object["fake_work"]["condition_id"] = 0;  // the game must hear that it is over
    FreeWorkers(game, "work_object_id", id);
    MeetCondition(game, condition);
}

static void FakeWorkIsOver(Game& game, const Value& params) {
    const Value& object = game.Change("objects", Int(params, "user_object_id"));
    // Work that has already ended is no error here, so a late or repeated message changes nothing.
    // SkipFakeWork refuses the same case, since it would charge for it.
    if (!WorkFor(object)) return;
    game.CheckDue(object.At("fake_work"), "time_left");
    EndFakeWork(game, Int(object, "id"));
}

static void SkipFakeWork(Game& game, const Value& params) {
    const Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(WorkFor(object), "idle", "nobody works there");
    // The price depends on the time left, so it is worked out before EndFakeWork erases the end
    // time.
    game.PaySkip(game.Left(object.At("fake_work"), "time_left"));
    EndFakeWork(game, Int(object, "id"));
}

static void SetName(Game& game, const Value& params) {
    std::string name = Text(params, "name");
    // The size is in bytes, not letters: in UTF-8, a name in letters of two bytes each can have
    // 100 of them.
    game.Need(!name.empty() && name.size() <= 200, "name", "that is no name");
    Value& character = game.Change("characters", Int(params, "user_character_id"));
    character["name"] = name;
    // The avatar stands for the player, so his name is copied to the user as well; other
    // characters keep theirs to themselves.
    if (Text(game.Find("characters", Int(character, "character_id")), "type") != "avatar") return;
    game.state["user"]["name"] = std::move(name);
    game.ChangeUser();
}

static const CommandTable commands{
    {"character/add-quest-set", Speak}, {"character/unlock", Join},         {"character/buy", Buy},
    {"character/evict", Evict},         {"character/hire", Hire},           {"character/resettle", Resettle},
    {"fake-work-skip", SkipFakeWork},   {"fake-work-start", StartFakeWork}, {"fake-work-trigger", FakeWorkIsOver},
    {"character/set-name", SetName},    {"character/settle", Settle}};

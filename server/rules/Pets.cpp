/*
 * Runs the life of pets. A hungry pet is fed or made to think of another meal; a fed one can be
 * taken along as the follower, whose id stands in the user's "pet_id", 0 for none. EndPetTime
 * closes either time, turns to the next meal and sends the follower home. Meals and finds raise
 * "petcoin", from which LevelOf works out the level, and the level decides rewards, feeding time
 * and possible finds. CountPetFinds counts towards a find, which GiveFind pays out at once or when
 * TakeFind asks for it.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Pets. One time runs in a pet's record: how long it stays fed or, while "is_shuffling", how long it takes to think of
// another meal. Its kind lists what it likes to eat in "meals"; it goes through them in turn.

static const Value& KindOf(const Game& game, const Value& pet) {
    // "character_id" names the kind in the game's data, "id" the pet's own record in the player's
    // state. The two are different numbers and can't stand in for one another.
    return game.Find("characters", Int(pet, "character_id"));
}
static int FollowerId(const Game& game) { return Int(game.state.At("user"), "pet_id"); }
// No "time_end" means hungry, "time_end" alone means fed, and "time_end" with "is_shuffling" means
// thinking.
static bool IsFed(const Value& pet) { return pet.Find("time_end") && !Int(pet, "is_shuffling"); }

bool IsPet(const Game& game, const Value& character) { return Text(KindOf(game, character), "type") == "pet"; }

bool IsFreePet(const Game& game, const Value& pet) {
    return IsPet(game, pet) && IsFed(pet) && !pet.Find("work_object_id") && Int(pet, "id") != FollowerId(game);
}

// The level isn't stored but worked out from "petcoin", and the order of the list doesn't matter.
// With level 1 from 0, level 2 from 10 and level 3 from 30, a pet with 12 is at level 2. The first
// entry counts as reached whatever its threshold; an empty list makes at(0) throw.
static const Value& LevelOf(const Game& game, const Value& pet) {
    auto& levels = List(KindOf(game, pet), "pet_levels");
    const Value* reached = &levels.at(0);
    for (auto& level : levels)
        if (Int(level, "petcoin") <= Int(pet, "petcoin") && Int(level, "level") > Int(*reached, "level"))
            reached = &level;
    return *reached;
}

// Takes the id of a kind, not of a record, and gives 0 if the player has no such pet. MoveInPet
// relies on that 0 to keep a kind from moving in twice.
int PetLevel(const Game& game, int who) {
    for (auto& [id, character] : game.All("characters"))
        if (Int(character, "character_id") == who && IsPet(game, character))
            return Int(LevelOf(game, character), "level");
    return 0;
}

static Value& Pet(Game& game, int id) {
    Value& pet = game.Change("characters", id);
    game.Need(IsPet(game, pet), "pet", "that is no pet");
    return pet;
}

static void SetFollower(Game& game, int id) {
    game.state["user"]["pet_id"] = id;
    game.ChangeUser();
}

// "meal" runs on without wrapping and is cut to the list only here: with 3 meals, meal 4 is the
// one at index 1. A kind without meals keeps whatever costs the pet had.
static void ChooseMeal(const Game& game, Value& pet, int meal) {
    auto& meals = List(KindOf(game, pet), "meals");
    pet["meal"] = meal;
    if (!meals.empty()) pet["supply_costs"] = meals[static_cast<size_t>(meal) % meals.size()];
}

// An empty "character_ids" matches pets of whatever kind; otherwise the kind has to be listed.
static void CountInteraction(Game& game, const Value& pet, std::string_view action) {
    CountIf(game, "pet_interact", [&](const Value& attributes) {
        auto& kinds = List(attributes, "character_ids");
        return Text(attributes, "action") == action && (kinds.empty() || Contains(kinds, Int(pet, "character_id")));
    });
}

// Its house

void MoveInPet(Game& game, int house) {
    const Value& object = *game.Look("objects", house);
    if (Text(object, "type") != "pet_house") return;
    const int who = Int(AttributesOf(game, object), "character_id");
    // Has to come before AddCharacter, or the new pet itself would be found.
    game.Need(PetLevel(game, who) == 0, "pet", "this pet has a house already");
    Value& pet = AddCharacter(game, who);
    pet["location_id"] = Int(object, "location_id");
    pet["petcoin"] = 0;
    ChooseMeal(game, pet, 0);
    Value& home = game.Change("objects", house);
    // The house keeps the id of the pet's record, by which MoveOutPet finds it again.
    home["pet_house"]["character_id"] = Int(pet, "id");
    home["removable"] = 0;  // the pet would go with it
}

void MoveOutPet(Game& game, const Value& house) {
    const int id = Int(house.At("pet_house"), "character_id");
    // Objects that house no pet end here, so TakeAway can pass whatever it removes.
    if (!id) return;
    game.Need(id != FollowerId(game) && !Pet(game, id).Find("work_object_id"), "busy", "its pet is out");
    game.Remove("characters", id);
}

// Meals

void EndPetTime(Game& game, int id) {
    Value& pet = Pet(game, id);
    Erase(pet, "time_end");
    Erase(pet, "is_shuffling");
    ChooseMeal(game, pet, Int(pet, "meal") + 1);
    // Following takes a fed pet, and from here on it is hungry.
    if (FollowerId(game) == id) SetFollower(game, 0);
}

// Refuses a pet that is fed as well as one that is thinking, since "time_end" is there in both
// cases.
static Value& HungryPet(Game& game, int id) {
    Value& pet = Pet(game, id);
    game.Need(!pet.Find("time_end"), "pet", "it wants nothing now");
    return pet;
}

static void Supply(Game& game, const Value& params) {
    Value& pet = HungryPet(game, Int(params, "character_id"));
    // Chosen before "petcoin" rises, so rewards, step and cycle are those of the level at which
    // the pet was fed, even if this meal lifts it to the next.
    const Value& level = LevelOf(game, pet);
    game.Apply("pet_supply", List(pet, "supply_costs"));
    // Rewards are rolled one by one, so a meal can bring several or none. The clamp is there
    // because bernoulli_distribution takes only values from 0 to 1.
    for (auto& reward : List(level, "reward"))
        if (std::bernoulli_distribution(std::clamp(Real(reward.At("probability")), 0.0, 1.0))(game.random))
            game.Apply("pet_reward", {reward});
    pet["petcoin"] = Int(pet, "petcoin") + Int(level, "petcoin_step");
    game.Start(pet, "time_left", Int(level, "cycle", 60));
    CountInteraction(game, pet, "supply");
}

static void Reshuffle(Game& game, const Value& params) {
    Value& pet = HungryPet(game, Int(params, "character_index"));
    pet["is_shuffling"] = true;
    game.Start(pet, "time_left", Int(KindOf(game, pet), "reshuffle_time", 60));
}

static void SkipReshuffle(Game& game, const Value& params) {
    const Value& pet = Pet(game, Int(params, "character_index"));
    game.Need(Int(pet, "is_shuffling"), "idle", "it knows what it wants");
    // The price depends on the time left, so it is paid before EndPetTime erases that time.
    game.PaySkip(game.Left(pet, "time_left"));
    EndPetTime(game, Int(pet, "id"));
}

// Walks

static void Follow(Game& game, const Value& params) {
    const Value& pet = Pet(game, Int(params, "character_id"));
    // Besides being fed and without work, the pet must find the place free: there is one follower
    // at a time.
    game.Need(IsFreePet(game, pet) && !FollowerId(game), "pet", "it can't come along now");
    SetFollower(game, Int(pet, "id"));
    CountInteraction(game, pet, "follow");
}

static void Dismiss(Game& game, const Value& params) {
    const Value& pet = Pet(game, Int(params, "character_id"));
    game.Need(Int(pet, "id") == FollowerId(game), "pet", "it doesn't follow");
    SetFollower(game, 0);
    CountInteraction(game, pet, "dismiss");
}

// What it finds on the way

static void DrawFrom(Game& game, const Value& set) {
    auto& choices = List(set, "choices");
    std::vector<int> chances;
    for (auto& choice : choices) chances.push_back(Int(choice, "chance"));
    // Over no weights the distribution would yield 0, and choices[0] doesn't exist in an empty
    // list.
    if (choices.empty()) return;
    // Chances are weights against each other, not percent: with 1 and 3, the second is drawn three
    // times out of four.
    const Value& choice = choices[std::discrete_distribution<size_t>(chances.begin(), chances.end())(game.random)];
    // The upper bound is lifted to the lower one, as the distribution needs them in order: "min" 3
    // without "max" gives exactly 3.
    const int least = Int(choice, "min", 1), most = std::max(least, Int(choice, "max", 1));
    game.Apply("pet_reward", Int(choice, "resource_id"), std::uniform_int_distribution(least, most)(game.random));
}

// Looks the modifier up at the pet's present level, which may have risen since a waiting find was
// made. If that level has no modifier with this index nothing is drawn, but "petcoin" still grows.
// It grows once, however many sets are drawn.
static void GiveFind(Game& game, Value& pet, int index) {
    const Value& level = LevelOf(game, pet);
    for (auto& modifier : List(level, "basic_modifiers")) {
        if (Int(modifier, "index") != index) continue;
        for (auto& name : List(modifier, "random_sets"))
            for (auto& set : game.Table("random_sets"))
                if (name.As<std::string>() && Text(set, "id") == *name.As<std::string>()) DrawFrom(game, set);
    }
    pet["petcoin"] = Int(pet, "petcoin") + Int(level, "on_use_petcoin_reward");
}

// Says how far one command advances a modifier: by 1 for a fitting object use, otherwise by the
// amount spent of its resource. Gains aren't set off against spending: deltas of -5, +2 and -1
// make 6.
static int EventsIn(const Game& game, const Value& modifier, const std::string& command, const Value& costs,
                    const Value& params) {
    if (Text(modifier, "eventType") == "object-use") {
        auto& kinds = List(modifier, "object_ids");
        auto* object = game.Look("objects", Int(params, "user_object_id"));
        return command == "object/use" && (kinds.empty() || (object && Contains(kinds, Int(*object, "object_id"))));
    }
    int spent = 0;
    if (auto* reasons = costs.As<Value::Map>())
        for (auto& [reason, list] : *reasons)
            for (auto& cost : *list.As<Value::List>())
                if (Int(cost, "resource_id") == Int(modifier, "resource_id")) spent += std::max(0, -Int(cost, "delta"));
    return spent;
}

// The counting is the server's own business: the pet's record is told only with a find.
void CountPetFinds(Game& game, const std::string& command, const Value& costs, const Value& params) {
    const int id = FollowerId(game);
    // Without this check the indexing below would create a record for a pet that isn't there.
    if (!game.Look("characters", id)) return;
    for (auto& modifier : List(LevelOf(game, *game.Look("characters", id)), "basic_modifiers")) {
        const int index = Int(modifier, "index"), events = EventsIn(game, modifier, command, costs, params);
        if (!events) continue;
        Value& progress = game.state["characters"][std::to_string(id)]["modifiers"][std::to_string(index)];
        // While a find waits to be taken, nothing more is counted for this modifier; TakeFind
        // clears the mark.
        if (Int(progress, "state_reward")) continue;
        const int count = Int(progress, "count") + events;
        const bool found = count >= Int(modifier, "count"), waits = found && Text(modifier, "reward_mode") != "auto";
        progress["index"] = index;
        // What goes beyond the goal is dropped: at 8 of 10, 5 more events make one find and leave
        // 0, not 3.
        progress["count"] = found ? 0 : count;
        progress["state_reward"] = waits ? 1 : 0;
        if (!found) continue;
        Value& pet = game.Change("characters", id);
        if (!waits) GiveFind(game, pet, index);
    }
}

// With its chance in percent, a pet digs up a resource of its own, or one of what a tree or an animal gives.
void HelpWithPet(Game& game, const Value& definition) {
    auto* pet = game.Look("characters", FollowerId(game));
    if (!pet) return;
    for (auto& modifier : List(LevelOf(game, *pet), "social_modifiers")) {
        auto& kinds = List(modifier, "object_ids");
        if (!kinds.empty() && !Contains(kinds, Int(definition, "id"))) continue;
        // The roll is 0 to 99, so a chance of 25 passes on 0 to 24, 100 passes every time and 0
        // not at all. Modifiers roll separately, so several may help at once.
        if (std::uniform_int_distribution(0, 99)(game.random) >= Int(modifier, "chance")) continue;
        if (Text(modifier, "type") == "resource")
            game.Apply("social_use", Int(modifier, "resource_id"), Int(modifier, "amount", 1));
        else if (Text(modifier, "type") == "generator" && Text(definition, "type") == "generator")
            game.Apply("social_use", Int(definition.At("attributes"), "resource_id"), 1);
    }
}

static void TakeFind(Game& game, const Value& params) {
    Value& pet = Pet(game, Int(params, "character_id"));
    const int index = IntParam(params, "modifier_index");
    Value& progress = pet["modifiers"][std::to_string(index)];
    game.Need(Int(progress, "state_reward"), "pet", "it has found nothing");
    // Cleared before the payout, so that one find is paid once and CountPetFinds can count again.
    progress["state_reward"] = 0;
    GiveFind(game, pet, index);
}

// For developers: the one that follows grows, if any does.
static void LevelUp(Game& game, const Value& params) {
    if (!FollowerId(game)) return;
    Value& pet = Pet(game, FollowerId(game));
    const int wanted = Int(LevelOf(game, pet), "level") + IntParam(params, "level_count", 1);
    // Lifts "petcoin" to the highest threshold up to the wanted level and, through max, doesn't
    // lower it. With thresholds 0, 10 and 30, a pet with 12 that gains one level ends at 30; past
    // the last level it stops at the last threshold.
    for (auto& level : List(KindOf(game, pet), "pet_levels"))
        if (Int(level, "level") <= wanted) pet["petcoin"] = std::max(Int(pet, "petcoin"), Int(level, "petcoin"));
}

// The two reshuffle commands send the pet's id as "character_index", the others that name a pet as
// "character_id".
static const CommandTable commands{{"developer/pet-level-up", LevelUp},
                                   {"pet-dismiss", Dismiss},
                                   {"pet-follow", Follow},
                                   {"pet-modifier-reward-get", TakeFind},
                                   {"pet-reshuffle-supply", Reshuffle},
                                   {"pet-reshuffle-supply-skip", SkipReshuffle},
                                   {"pet-supply", Supply}};

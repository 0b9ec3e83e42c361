/*
 * Lets a character change clothes and buy new appearances and outfits. A command finds the
 * character's record in the "appearances" block, checks the request against that record and the
 * game's definitions, and then alters it. Choosing demands that both parts are unlocked, so the
 * unlock commands must come before. The two functions without "static" test a condition's
 * attributes against the same records: one looks at what is worn now, the other at what is owned.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// What characters wear. The wardrobe belongs to a kind of character, not to one of them.

static Value& Looks(Game& game, const Value& params) {
    const int who = Int(params, "character_id");
    for (int id : game.Ids("appearances"))
        if (Int(*game.Look("appearances", id), "character_id") == who) return game.Change("appearances", id);
    throw Refusal{"not_found", "the character has no looks"};
}

static bool HasOutfit(const Value& appearance, int outfit) {
    return std::ranges::any_of(List(appearance, "skins"),
                               [=](const Value& skin) { return Int(skin, "outfit_id") == outfit; });
}

// A list that a condition leaves empty means everything.
static bool Means(const Value& attributes, const char* key, int id) {
    return List(attributes, key).empty() || Contains(List(attributes, key), id);
}

// All three lists must agree on the same record. With character_ids {3} and the other two empty,
// character 3 fits in whatever he wears, and character 4 doesn't.
static bool Fits(const Value& attributes, const Value& looks) {
    return Means(attributes, "character_ids", Int(looks, "character_id")) &&
           Means(attributes, "appearance_ids", Int(looks, "appearance_id")) &&
           Means(attributes, "outfit_ids", Int(looks, "outfit_id"));
}

bool Wears(const Game& game, const Value& attributes) {
    return std::ranges::any_of(game.All("appearances"), [&](auto& looks) { return Fits(attributes, looks.second); });
}

// Adds one for every unlocked outfit that outfit_ids admits: with {5, 6}, a character who owns 5,
// 6 and 9 adds 2. What is worn plays no part, and appearance_ids isn't read.
int OutfitsOwned(const Game& game, const Value& attributes) {
    int count = 0;
    for (auto& [id, looks] : game.All("appearances"))
        if (Means(attributes, "character_ids", Int(looks, "character_id")))
            for (auto& outfit : List(looks, "unlocked_outfits")) count += Means(attributes, "outfit_ids", Int(outfit));
    return count;
}

static void SetAppearance(Game& game, const Value& params) {
    Value& looks = Looks(game, params);
    const int appearance = Int(params, "appearance_id"), outfit = Int(params, "outfit_id");
    const bool owned =
        Contains(List(looks, "unlocked_appearances"), appearance) && Contains(List(looks, "unlocked_outfits"), outfit);
    game.Need(owned, "appearance", "that must be bought first");
    // Owning both parts isn't enough: the appearance must also have a skin for this outfit.
    game.Need(HasOutfit(game.Find("appearances", appearance), outfit), "appearance", "that doesn't fit");
    looks["appearance_id"] = appearance;
    looks["outfit_id"] = outfit;
    // Comes after the two writes, because the condition reads the record by reference and must see
    // the new clothes.
    CountIf(game, "character_set_appearance", [&](const Value& attributes) { return Fits(attributes, looks); });
}

// The list is copied, lengthened and put back whole. Both callers apply the costs after this call,
// so an id that is there already is refused before anything is paid.
static void Unlock(Game& game, Value& looks, const char* list, int id) {
    Value::List unlocked = List(looks, list);
    game.Need(!Contains(unlocked, id), "appearance", "it is there already");
    unlocked.push_back(id);
    looks[list] = std::move(unlocked);
}

static void UnlockAppearance(Game& game, const Value& params) {
    Value& looks = Looks(game, params);
    // Find gives the definition with its costs and owner, while Look and Change above give the
    // player's own record, though both go by the name "appearances".
    const Value& appearance = game.Find("appearances", Int(params, "appearance_id"));
    game.Need(Int(appearance, "character_id") == Int(looks, "character_id"), "appearance", "that is somebody else's");
    Unlock(game, looks, "unlocked_appearances", Int(appearance, "id"));
    game.Apply("appearance_unlock", List(appearance, "costs"));
}

static void NeedOutfitTerms(const Game& game, const Value& character, const Value& outfit) {
    game.NeedLevel(outfit);
    game.Need(IsTimeForQuest(game, outfit), "appearance", "its event or episode doesn't run");
    game.Need(Int(game.state.At("user"), "current_vip_level") >= Int(outfit, "vip_level"), "level",
              "that is for guests of honour");
    // The first pet level that lists the outfit decides. If level 4 lists it, a pet of level 3 is
    // refused and one of level 4 passes; an outfit that no level lists needs no pet.
    for (auto& level : List(character, "pet_levels"))
        if (Contains(List(level, "unlocked_outfits"), Int(outfit, "id")))
            return game.Need(PetLevel(game, Int(character, "id")) >= Int(level, "level"), "level",
                             "the pet must grow first");
}

// An outfit is paid for with its token, or else with its price.
static void UnlockOutfit(Game& game, const Value& params) {
    Value& looks = Looks(game, params);
    const int id = Int(params, "outfit_id"), who = Int(looks, "character_id");
    const Value &character = game.Find("characters", who), &outfit = game.Find("outfits", id);
    const bool fits = std::ranges::any_of(List(character, "appearances"),
                                          [=](const Value& appearance) { return HasOutfit(appearance, id); });
    game.Need(fits, "appearance", "that is somebody else's");
    NeedOutfitTerms(game, character, outfit);
    Unlock(game, looks, "unlocked_outfits", id);
    const int token = Int(outfit, "required_resource_id");
    // With token 40 and a price, a request that names resource 40 gives one token, and any other
    // pays the price. Without a price the token is taken even if the request doesn't name it; a
    // token of 0 means that there is none.
    if (token && (Int(params, "resource_id") == token || List(outfit, "costs").empty()))
        game.Apply("skin_unlock", token, -1);
    else game.Apply("skin_unlock", List(outfit, "costs"));
}

static const CommandTable commands{{"character/set-appearance", SetAppearance},
                                   {"character/unlock-appearance", UnlockAppearance},
                                   {"character/unlock-outfit", UnlockOutfit}};

/*
 * Keeps letters and parcels until the player takes them. Each entry goes through Keep, which
 * numbers it and files it in its block; then the game is told, by a changed block or by a push
 * that names the number. Accepting a letter applies its resources and erases it. Placing a parcel
 * turns it into an object on the player's ground, marked as new until it has been viewed.
 */
#include "server/rules/Inbox.h"
#include "server/Game.h"
#include "server/rules/Rules.h"

// The game knows these entries by ids that are texts.
static int Keep(Game& game, std::string_view block, Value entry) {
    // Letters and parcels share one counter that only goes up, so a number isn't used again after
    // its entry is erased.
    const int number = Int(game.state.At("own"), "last_id") + 1;
    game.state["own"]["last_id"] = number;
    entry["id"] = std::to_string(number);
    game.state[block][std::to_string(number)] = std::move(entry);
    return number;
}

// Letters

static Value Letter(const char* type, const std::string& caption, const std::string& message, Value::List resources) {
    Value letter;
    letter["type"] = type;
    letter["caption"] = caption;
    letter["message"] = message;
    letter["resources"] = std::move(resources);
    return letter;
}

// Told as a changed block, unlike the gifts below, which are pushed.
void LeaveLetter(Game& game, Value letter) {
    Keep(game, "inbox_resources", std::move(letter));
    game.ChangeBlock("inbox_resources");
}

void LeaveLetter(Game& game, const char* type, const std::string& caption, const std::string& message,
                 Value::List resources) {
    // Without resources no letter is left at all.
    if (!resources.empty()) LeaveLetter(game, Letter(type, caption, message, std::move(resources)));
}

// The answer tells of the letters that are left, too: the game goes on with them. One that is gone already gives
// nothing.
static void AcceptLetters(Game& game, const Value& params) {
    Value told;
    // A copy made before anything is erased, so the accepted letters are still in it and can be
    // marked.
    told.MakeMap() = game.All("inbox_resources");
    for (auto& one : List(params, "inbox_resource_ids")) {
        const std::string id = std::to_string(Int(one));
        const Value* letter = game.state.At("inbox_resources").Find(id);
        // This also covers an id named twice: the first turn erased the letter, so it pays once.
        if (!letter) continue;
        // The list is copied, and the letter isn't read again after this call, so it doesn't
        // matter if applying changes the block.
        game.Apply("inbox_resource", Value::List(List(*letter, "resources")));
        Erase(game.state["inbox_resources"], id);
        told[id]["state"] = "accepted";
    }
    game.TellOnce("inbox_resources", std::move(told));
}

// An unknown code is told apart from one that has expired or that this player has used. The latter
// two give the same result.
CodeResult ApplyGiftCode(Game& game, const std::string& code) {
    auto& codes = game.Table("gift_codes");
    const auto found = std::ranges::find_if(codes, [&](const Value& one) { return Text(one, "code") == code; });
    if (found == codes.end()) return CodeResult::Unknown;
    if (Int(*found, "expired") || game.state.At("own").At("used_codes").Find(code)) return CodeResult::Spent;
    int letter = 0;
    game.Change([&] {
        // The code is marked as used in the same change that files the letter. The number is
        // carried out of the lambda for the push.
        game.state["own"]["used_codes"][code] = 1;
        letter = Keep(game, "inbox_resources",
                      Letter("active_link", "gift_code_caption", "gift_code_message", List(*found, "rewards")));
    });
    game.PushAfterAnswer("inbox-resource-sent", "inbox_resources", letter);
    return CodeResult::Applied;
}

void SendNewsGift(Game& game, const std::string& postId, Value::List resources) {
    int letter = 0;
    game.Change([&] {
        // The post is only noted here, not looked up: a second call with the same postId would
        // leave a second letter.
        game.state["own"]["news_gifts"][postId] = 1;
        letter = Keep(game, "inbox_resources",
                      Letter("news_gift", "news_gift_caption", "news_gift_message", std::move(resources)));
    });
    game.PushAfterAnswer("inbox-resource-sent", "inbox_resources", letter);
}

// Parcels

void SendParcel(Game& game, Value parcel) {
    // Keep runs first, as an argument, so the parcel is already filed under the number that is
    // pushed.
    game.PushAfterAnswer("inbox-object-sent", "inbox_objects", Keep(game, "inbox_objects", std::move(parcel)));
}

static void PlaceParcels(Game& game, const Value& params) {
    for (auto& [id, place] : Map(params, "inbox_objects")) {
        game.Need(game.state.At("inbox_objects").Find(id), "not_found", "no such parcel waits");
        // A copy, because the next line erases the entry. The place comes from the player,
        // everything else from the parcel.
        Value parcel = game.state.At("inbox_objects").At(id);
        Erase(game.state["inbox_objects"], id);
        parcel["x"] = Int(place, "x");
        parcel["y"] = Int(place, "y");
        Value object = NewObject(game, Int(parcel, "object_id"), parcel);
        object["from_user_id"] = Int(parcel, "from_user_id");
        object["is_anonymous"] = Int(parcel, "from_user_id") ? 0 : 1;
        object["is_new"] = 1;
        // Parcels are placed one after another, so each is checked against those added before it.
        CheckFree(game, object);
        game.Add("objects", std::move(object));
    }
}

static void ViewParcels(Game& game, const Value& params) {
    // Ids of objects that no longer exist are passed over.
    for (auto& id : List(params, "user_object_ids"))
        if (game.Look("objects", Int(id))) game.Change("objects", Int(id))["is_new"] = 0;
}

static const CommandTable commands{
    {"inbox-resource-accept", AcceptLetters}, {"object/gift-view", ViewParcels}, {"social/object-place", PlaceParcels}};

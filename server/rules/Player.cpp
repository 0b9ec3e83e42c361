#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"

// The player's own settings, and the times that the player's game says are over.

void RenewResource(Game& game, int id) {
    Value& record = game.Change("resources", id);
    const double end = Real(record.At("time_end"), game.now);
    Erase(record, "time_end");
    if (Int(record, "amount") >= Int(record, "capacity")) return;
    game.Apply("renewal", id, 1);
    if (record.Find("time_end")) record["time_end"] = end + RenewalTime(game, game.Find("resources", id));
}

static void SetSettings(Game& game, const Value& params) {
    game.Need(params.At("settings").As<Value::Map>(), "settings", "no settings came");
    game.state["user"]["settings"] = params.At("settings");
}

static void SetAvatar(Game& game, const Value& params) {
    const int icon = Int(params, "icon_id");
    const Value& data = game.Find("avatar_icons", icon);
    const bool free = Int(data, "enabled") == 1 && List(data, "costs").empty() && !Int(data, "required_resource_id");
    game.Need(free || Contains(List(game.state.At("user"), "unlocked_avatar_icons"), icon), "avatar",
              "that icon must be unlocked first");
    game.state["user"]["avatar_icon_id"] = icon;
    game.ChangeUser();
}

static void UnlockAvatar(Game& game, const Value& params) {
    const Value& icon = game.Find("avatar_icons", Int(params, "icon_id"));
    Value::List unlocked = List(game.state.At("user"), "unlocked_avatar_icons");
    game.Need(Int(icon, "enabled") == 1 && !Contains(unlocked, Int(icon, "id")), "avatar",
              "that icon can't be unlocked");
    const int token = IntParam(params, "resource_id", 0);  // who has it pays nothing
    if (token)
        game.Need(token == Int(icon, "required_resource_id") && Int(game.Change("resources", token), "amount") > 0,
                  "avatar", "that doesn't unlock the icon");
    else {
        game.Need(!List(icon, "costs").empty(), "avatar", "that icon has no price");
        NeedSeason(game, icon);
        game.Need(IsTimeForQuest(game, icon), "avatar", "its event or episode doesn't run");
        game.Apply("avatar_icon_unlock", List(icon, "costs"));
    }
    unlocked.push_back(Int(icon, "id"));
    game.state["user"]["unlocked_avatar_icons"] = std::move(unlocked);
    game.ChangeUser();
}

// The player's clock may be early, and an answer may have been lost: then the record tells how things stand.
static void Trigger(Game& game, const Value& params) {
    const std::string type = Text(params, "type");
    const int id = Int(params, "id");
    // What leaves when its time is up may have done so with a command whose answer is still on its way.
    if ((type == "object" || type == "character" || type == "modifier") && !game.Look(type + "s", id)) return;
    if (type == "object") {
        for (auto& [key, part] : *game.Change("objects", id).As<Value::Map>())
            if (part.Find("time_end")) {
                game.CheckDue(part, "time_left");
                return EndObjectTime(game, id);
            }
    } else if (type == "upgrade") {
        game.CheckDue(game.Change("objects", id), "upgrade_time_left");
        EndUpgrade(game, id);
    } else if (type == "area") {
        game.CheckDue(game.Change("areas", id), "buildup_time_left");
        EndBuildup(game, id);
    } else if (type == "character") {
        game.CheckDue(game.Change("characters", id), "time_left");
        EndCharacterTime(game, id);
    } else if (type == "resource") {
        Value& resource = game.Change("resources", id);
        if (!resource.Find("time_end")) return;  // full by now, as its record says
        game.CheckDue(resource, "time_left");
        RenewResource(game, id);
    } else if (type == "event_spawn_object" || type == "event_milestone") {
        EndEventTime(game, type, id);
    } else if (type == "daily_bonus") {
        TakeDailyBonus(game, id);
    } else if (type == "modifier") {
        game.CheckDue(game.Change("modifiers", id), "time_left");
        EndModifier(game, id);
    } else if (type == "quest_chain_offer") {
        EndChainOfferTime(game, id);
    } else if (type == "special_offer" || type == "piggy_bank" || type == "piggy_bank_cooldown") {
        EndOfferTime(game, type, id);
    }
}

// Every command saves; this one comes by itself now and then, and so brings what is new. Its answer isn't read: what
// has changed meanwhile is told as new offers are.
static void SaveProgress(Game& game, const Value&) {
    game.AnswerByPush("special-offer-added");
    PushOffers(game);
    LetNeighboursAct(game);
}

static void Reset(Game& game, const Value&) { game.NewPlayer(); }

static const CommandTable commands{{"avatar-icon/set-avatar-icon", SetAvatar},
                                   {"avatar-icon/unlock", UnlockAvatar},
                                   {"reset-progress", Reset},
                                   {"trigger", Trigger},
                                   {"user/save-progress", SaveProgress},
                                   {"user/set-settings", SetSettings}};

#include "server/Game.h"
#include "server/rules/Rules.h"

// A newcomer isn't shown everything at once: records of the player's state with a "from_level" come when it is reached
// and the way to their place is open.

// The player may have built where it was to stand: then on the nearest free ground.
Value OnFreeGround(const Game& game, const Value& object) {
    const int x = Int(object, "x"), y = Int(object, "y");
    for (int far = 0; far < 30; ++far) {
        for (int dx = -far; dx <= far; ++dx) {
            for (int dy = -far; dy <= far; ++dy) {
                if (std::max(std::abs(dx), std::abs(dy)) != far) continue;
                Value moved = object;
                moved["x"] = x + dx;
                moved["y"] = y + dy;
                if (StandsFree(game, moved)) return moved;
            }
        }
    }
    return object;
}

static bool IsDue(const Game& game, const Value& record) {
    auto* place = game.Look("locations", Int(record, "location_id"));
    return Int(record, "from_level") <= game.level() && (!place || Int(*place, "unlocked", 1) == 1);
}

void HoldBackWhatComesLater(Game& game) {
    for (const std::string block : {"objects", "characters", "appearances", "followers"}) {
        for (int id : game.Ids(block)) {
            const Value record = *game.Look(block, id);
            if (!Int(record, "from_level") || IsDue(game, record)) continue;
            const std::string key = std::to_string(id);
            game.state["own"]["later"][block][key] = game.Told(record);  // its time stands still meanwhile
            Erase(game.state[block], key);
        }
    }
}

void BringWhatIsDue(Game& game) {
    const Value later = game.state.At("own").At("later");
    if (later.isNone()) return;
    for (auto& [block, records] : *later.As<Value::Map>()) {
        for (auto& [id, record] : *records.As<Value::Map>()) {
            if (!IsDue(game, record)) continue;
            const Value begun = game.Begun(record);
            game.Add(block, block == "objects" ? OnFreeGround(game, begun) : begun);
            if (block == "followers") game.PushAfterAnswer("follower-added", block, Int(record, "id"));
            Erase(game.state["own"]["later"][block], id);
        }
    }
}

bool HasBegun(const Game& game, int quest) {
    return game.Look("quests", quest) || Contains(List(game.state, "completed_quests"), quest);
}

// The way to a place whose record names a quest stays closed until that quest has begun.
void OpenWaysOfQuests(Game& game) {
    for (int id : game.Ids("locations")) {
        const Value& location = *game.Look("locations", id);
        const int quest = Int(location, "opens_with_quest");
        if (!quest || Int(location, "unlocked") == 1) continue;
        if (!HasBegun(game, quest)) continue;
        game.Change("locations", id)["unlocked"] = 1;
        BringWhatIsDue(game);
        BeginQuestsOfObjects(game);
    }
}

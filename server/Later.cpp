#include "server/Game.h"
#include "server/Rules.h"

// A newcomer isn't shown everything at once: records of the player's state with a "from_level" come when it is reached.

void HoldBackWhatComesLater(Game& game) {
    for (const std::string block : {"objects", "characters", "appearances", "followers"}) {
        for (int id : game.Ids(block)) {
            const Value record = *game.Look(block, id);
            if (Int(record, "from_level") <= game.level()) continue;
            const std::string key = std::to_string(id);
            game.state["own"]["later"][block][key] = record;
            Erase(game.state[block], key);
        }
    }
}

void BringWhatIsDue(Game& game) {
    const Value later = Member(Member(game.state, "own"), "later");
    if (later.isNone()) return;
    for (auto& [block, records] : *later.As<Value::Map>()) {
        for (auto& [id, record] : *records.As<Value::Map>()) {
            if (Int(record, "from_level") > game.level()) continue;
            game.Add(block, record);
            Erase(game.state["own"]["later"][block], id);
        }
    }
}

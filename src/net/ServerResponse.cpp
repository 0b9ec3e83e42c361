/*
 * Tells the record reader how the server's replies map to the structs, and fills in the server's
 * details when they are missing. Objects need a reader of their own, because their map has text
 * keys in JSON and integer ids in UserObjects.
 */
#include "net/ServerResponse.h"
#include "engine/records/Record.h"

namespace {
constexpr Kind object = [] {
    // A copy of the usual kind for objects, changed only in the message for a fault.
    Kind kind = KindOf<std::unique_ptr<RawUserObjectData>>::kind;
    kind.fault = "Object data parse error";
    return kind;
}();

void* PutObject(void* place, std::string_view key) {
    try {
        // The key "42" makes a new entry under id 42; a key that isn't a number ends in the
        // DataError below.
        return PutNew(*static_cast<UserObjects*>(place), ToInt(key));
    } catch (const DataError&) {
        throw DataError("Id key parse error");
    }
}
}  // namespace

template<>
struct KindOf<UserObjects> {
    static constexpr Kind kind{.form = Kind::IntMap,
                               .of = &object,
                               .put = PutObject,
                               .clear = [](void* place) { static_cast<UserObjects*>(place)->clear(); },
                               .take = TakeValue<UserObjects>,
                               .forgiving = true};
};

// Lists the struct's members by name; a DERIVED_RECORD adds only those that its base doesn't have.
RECORD(ILocationData, appearances, areas, characters, decoration_states, inbox_objects, locations, objects, orders,
       special_offers, researches)
DERIVED_RECORD(ServerResponse, ILocationData, user, daily_task, completed_quests, visit, applied_costs, daily_bonus,
               episodes, seasons, followers, following, inbox_resources, quest_action_plans, quests, resources,
               storages, ware_resources, local_ratings, event_milestones, modifiers, piggy_banks, purchase_chain,
               playtime_rewards, quest_wave_sets, quest_chain_offers, quest_story_records, event_spawn_objects)
RECORD(ServerAuthResponse, time, name)
DERIVED_RECORD(AuthResponse, ServerResponse, server)

HostDataServer::HostDataServer(const std::optional<ServerAuthResponse>& server) {
    if (!server) return;
    // A missing time becomes 0, while an empty name leaves "unknown" in place.
    time = server->time.value_or(0);
    if (!server->name.empty()) name = server->name;
}

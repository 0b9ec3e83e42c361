/*
 * Sells looks for decorations and puts them on single objects. States and layers share the same
 * two functions, which are told by name which lists to use. Unlock stores the bought index in
 * "decoration_states" under the object's kind, and Choose demands it there before it writes the
 * index into the one object. So a look must be unlocked before it can be chosen, but once is
 * enough for all objects of that kind.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// Looks of custom decorations: bought for all of their kind, chosen for each.

static const Value& Decorator(Game& game, const Value& params, const char* list) {
    const Value& object = game.Change("objects", Int(params, "user_object_id"));
    // A look is found by its index field, not by its place in the list, so the order of the list
    // doesn't matter.
    for (auto& decorator : List(game.Find("objects", Int(object, "object_id")).At("attributes"), list))
        if (Int(decorator, "index") == IntParam(params, "index")) return decorator;
    throw Refusal{"decorator", "there is no such look"};
}

static void Unlock(Game& game, const Value& params, const char* list, const char* unlocked) {
    const Value& decorator = Decorator(game, params, list);
    // If object 71 is of kind 12, the purchase is stored under 12, and object 72 of the same kind
    // can use it too.
    const int kind = Int(*game.Look("objects", Int(params, "user_object_id")), "object_id"),
              index = IntParam(params, "index");
    if (!game.Look("decoration_states", kind)) {
        Value record;
        record["id"] = kind;
        game.Add("decoration_states", std::move(record));
    }
    Value& record = game.Change("decoration_states", kind);
    Value::List known = List(record, unlocked);
    // Both refusals, for a known look and for a low level, come before the costs are applied.
    game.Need(!Contains(known, index), "decorator", "it is bought already");
    game.NeedLevel(decorator);
    game.Apply("custom_decoration", List(decorator, "unlock_costs"));
    known.push_back(index);
    // Apply may move the blocks, so the record is fetched again here, and the list was copied
    // before.
    game.Change("decoration_states", kind)[unlocked] = std::move(known);
}

static void Choose(Game& game, const Value& params, const char* list, const char* unlocked, const char* shown) {
    // Called for its refusal: an index that this kind doesn't have goes no further.
    Decorator(game, params, list);
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    auto* record = game.Look("decoration_states", Int(object, "object_id"));
    game.Need(record && Contains(List(*record, unlocked), IntParam(params, "index")), "decorator",
              "it isn't bought yet");
    object["custom_decoration"][shown] = IntParam(params, "index");
    const int kind = Int(object, "object_id");
    // A layer is reported with its kind. A state is held against conditions instead, where an
    // empty list admits any kind and a list with object_id 12 only kind 12.
    if (std::string_view(list) == "layers") return game.Happened("decoration_layer_change", "object_ids", kind);
    CountIf(game, "custom_decoration_set_state", [=](const Value& attributes) {
        auto& states = List(attributes, "state");
        return states.empty() ||
               std::ranges::any_of(states, [=](const Value& state) { return Int(state, "object_id") == kind; });
    });
}

static const CommandTable commands{
    {"decoration/state-unlock",
     [](Game& game, const Value& params) { Unlock(game, params, "states", "unlocked_states"); }},
    {"decoration/layer-unlock",
     [](Game& game, const Value& params) { Unlock(game, params, "layers", "unlocked_layers"); }},
    {"decoration/state-change",
     [](Game& game, const Value& params) { Choose(game, params, "states", "unlocked_states", "state_index"); }},
    {"decoration/layer-change",
     [](Game& game, const Value& params) { Choose(game, params, "layers", "unlocked_layers", "layer_index"); }}};

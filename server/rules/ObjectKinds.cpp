/*
 * Keeps one registry of map object kinds, keyed by type, and passes the end of a time, a paid skip
 * or a use on to the handler of the object's kind. Kinds are entered by constructing static
 * ObjectKinds objects, as the plain ones are below. A kind may lack a handler, so each is checked
 * before it is called.
 */
#include "engine/core/AddOnce.h"
#include "server/Game.h"
#include "server/rules/Rules.h"

// What every kind of map object does in its own way.

static Dictionary<std::string, ObjectKind>& Kinds() {
    // Created at the first call, so static ObjectKinds objects in other files can register
    // whatever order they are constructed in.
    static Dictionary<std::string, ObjectKind> all;
    return all;
}

ObjectKinds::ObjectKinds(std::initializer_list<ObjectKind> kinds) {
    for (auto& kind : kinds) AddOnce(Kinds(), kind.type, kind);
}

const ObjectKind* FindKind(const std::string& type) { return Kinds().Find(type); }

void EndObjectTime(Game& game, int id) {
    Value& object = game.Change("objects", id);
    // Fake work comes before the kind's own rule; that rule isn't run in the same call.
    if (object.At("fake_work").Find("time_end")) return EndFakeWork(game, id);
    const std::string type = Text(object, "type");
    if (auto* kind = FindKind(type); kind && kind->end) return kind->end(game, id);
    game.log("no rule for the end of a time of object " + std::to_string(id) + ", " + type);
    for (auto& [key, part] : *object.As<Value::Map>()) Erase(part, "time_end");  // else it would end again and again
}

void SkipObjectTime(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const Value& object = game.Change("objects", id);
    const ObjectKind* kind = FindKind(Text(object, "type"));
    const double left = kind ? game.Left(object.At(kind->type), "time_left") : 0;
    // Without a kind, left is 0, so the condition fails before kind is dereferenced.
    game.Need(left > 0 && kind->end, "idle", "nothing is under way");
    game.PaySkip(left);
    kind->end(game, id);
}

static void Use(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id");
    const ObjectKind* kind = FindKind(Text(game.Change("objects", id), "type"));
    game.Need(kind && kind->use, "empty", "nothing is made here");
    kind->use(game, id, params);
}

// Those that do nothing but what commands of their own ask for.
static const ObjectKinds plain{{"area_unlock"}, {"character_unlock"}, {"custom_decoration"}, {"dwelling"},
                               {"pet_house"},   {"place_locker"},     {"quest_unlocker"},    {"visit_portal"}};

static const CommandTable commands{{"object/use", Use}};

/*
 * Reads a world folder and lists what doesn't fit together in it. Checker first collects the ids
 * of all tables and then walks the same records, looking up each number whose key names a
 * reference and each alias among the texts. CheckWorld adds checks that need several tables at
 * once, such as plans against their factories and quest conditions against wares, for which it
 * builds a Game. Faults are gathered as lines of text instead of stopping at the first.
 */
#include "server/CheckWorld.h"
#include <filesystem>
#include <map>
#include <set>
#include "engine/records/Record.h"
#include "server/Game.h"
#include "server/rules/Rules.h"

namespace {
// Where a key points, by its ending; the first that fits counts.
struct Rule {
    std::string_view ending, table;
};
const Rule rules[] = {{"file_id", "files"},
                      {"file_ids", "files"},
                      {"atlas_id", "atlases"},
                      {"atlas_ids", "atlases"},
                      {"resource_id", "resources"},
                      {"resource_ids", "resources"},
                      {"storage_id", "storages"},
                      {"crop_object_id", "objects"},
                      {"object_id", "objects"},
                      {"object_ids", "objects"},
                      {"location_id", "locations"},
                      {"area_id", "areas"},
                      {"area_ids", "areas"},
                      {"quest_id", "quests"},
                      {"quest_ids", "quests"},
                      {"plan_id", "plans"},
                      {"ware_id", "wares"},
                      {"ware_ids", "wares"},
                      {"character_id", "characters"},
                      {"character_ids", "characters"},
                      {"appearance_id", "appearances"},
                      {"appearance_ids", "appearances"},
                      {"unlocked_appearances", "appearances"},
                      {"avatar_icon_id", "avatar_icons"},
                      {"unlocked_avatar_icons", "avatar_icons"}};

// Collect has to have seen all tables before Walk begins, as a record may point to one in a later
// table or file. The texts must be set before Walk too.
struct Checker {
    std::map<std::string, std::set<int>, std::less<>> ids;
    const Dictionary<std::string, Value>* texts = nullptr;
    std::vector<std::string> problems;
    // Language and alias joined together, so a missing text is told once for each language and not
    // at each place that uses it.
    std::set<std::string> told;

    void Say(const std::string& place, const std::string& what) { problems.push_back(place + ": " + what); }

    // Notes the ids of a table and goes down into the lists nested in its records, which count as
    // tables of their own: characters lead to appearances, these to skins, and these to
    // character_states. So an area id must be unique across all locations, not just within its
    // own.
    void Collect(const std::string& table, const Value::List& records, const std::string& place) {
        for (size_t i = 0; i < records.size(); ++i) {
            const Value* id = records[i].Find("id");
            // insert tells by its second member whether the id was new. States of characters may
            // repeat from skin to skin, so they are noted but not reported.
            if (id && id->As<int>() && !ids[table].insert(Int(*id)).second && table != "character_states")
                Say(place + "[" + std::to_string(i) + "].id", std::to_string(Int(*id)) + " is taken");
            if (table == "objects" || table == "skins")
                Collect(table == "objects" ? "states" : "character_states", List(records[i], "states"),
                        place + "[" + std::to_string(i) + "].states");
            if (table == "locations")
                Collect("areas", List(records[i], "areas"), place + "[" + std::to_string(i) + "].areas");
            if (table == "characters")
                Collect("appearances", List(records[i], "appearances"),
                        place + "[" + std::to_string(i) + "].appearances");
            if (table == "appearances")
                Collect("skins", List(records[i], "skins"), place + "[" + std::to_string(i) + "].skins");
        }
    }

    void Number(std::string_view key, const Value& value, const std::string& place, bool characters) {
        std::string_view table;
        // Objects and characters have separate states, and the key alone doesn't tell which are
        // meant; the flag comes from the table where the walk began. There a key like "state_1"
        // counts as a reference as well, while elsewhere it would need the ending "_id".
        if (key.ends_with("state_id") || (key.starts_with("state_") && key.ends_with("_id")) ||
            (characters && key.starts_with("state_")))
            table = characters ? "character_states" : "states";
        for (auto& rule : rules)
            if (table.empty() &&
                (key == rule.ending || (key.ends_with(rule.ending) && key[key.size() - rule.ending.size() - 1] == '_')))
                table = rule.table;
        const int id = Int(value);
        // Zero stands for no reference. A table that was never collected has an empty set here, so
        // any other number pointing there is reported.
        if (!table.empty() && id != 0 && !ids[std::string(table)].contains(id))
            Say(place, "there is no " + std::to_string(id) + " in " + std::string(table));
    }

    void Walk(std::string_view key, const Value& value, const std::string& place, bool characters) {
        if (auto* map = value.As<Value::Map>()) {
            // Each member brings its own name as the key, while the elements of a list below keep
            // the key of the list; that is how each number in "area_ids" is looked up among the
            // areas.
            for (auto& [name, member] : *map) Walk(name, member, place + "." + name, characters);
        } else if (auto* list = value.As<Value::List>()) {
            // The numbers in these lists aren't references, so the walk stops here.
            if (key == "decoded_map" || key == "decoded_areas_map") return;
            for (size_t i = 0; i < list->size(); ++i)
                Walk(key, (*list)[i], place + "[" + std::to_string(i) + "]", characters);
        } else if (value.As<int>()) {
            Number(key, value, place, characters);
        } else if (auto* text = value.As<std::string>();
                   text && !text->empty() && (key == "alias" || key.ends_with("_alias")) &&
                   key != "start_cycle_state_alias" && key != "animation_state_alias") {
            for (auto& [language, known] : *texts)
                if (!known.Find(*text) && told.insert(language + *text).second)
                    Say(place, "texts/" + language + ".json has no '" + *text + "'");
        }
    }
};
}  // namespace

std::vector<std::string> CheckWorld(const std::string& folder) {
    const World world = LoadWorld(folder);
    const auto parts = LoadLibraryParts(folder);
    Checker checker;
    checker.texts = &world.texts;
    auto each = [&](auto&& look) {
        for (auto& [file, part] : parts)
            if (auto* tables = part.As<Value::Map>())
                for (auto& [table, records] : *tables) look(table, records, file + ": " + table);
    };
    // Two passes over the same parts: with one, a reference to a record further on would be
    // reported as missing.
    each([&](const std::string& table, const Value& records, const std::string& place) {
        if (auto* list = records.As<Value::List>()) checker.Collect(table, *list, place);
    });
    each([&](const std::string& table, const Value& records, const std::string& place) {
        checker.Walk(table, records, place, table == "characters" || table == "character_layers");
    });
    // A language may be spread over several files. The name up to the first dot decides, so
    // "en.json" and "en.more.json" both count as "en" and may not share a key.
    std::map<std::string, std::set<std::string>> given;
    for (auto& file : std::filesystem::directory_iterator(std::filesystem::path(folder) / "texts")) {
        const std::string name = file.path().filename().string();
        const auto content = FromJson<Value>(ReadFile(file.path()));
        for (auto& [key, text] : *content.As<Value::Map>())
            if (!given[name.substr(0, name.find('.'))].insert(key).second)
                checker.Say(name, "'" + key + "' has another text already");
    }
    checker.Walk("player", world.player, folder + "/player.json: player", false);
    const Game game(world, "");
    for (auto& plan : game.Table("plans")) {
        auto* maker = game.TryFind("objects", Int(plan, "object_id"));
        // Only a queue_factory is asked for its plan_ids; a plan whose object is unknown is passed
        // over here, since the walk has reported it.
        if (maker && Text(*maker, "type") == "queue_factory" &&
            !Contains(List(maker->At("attributes"), "plan_ids"), Int(plan, "id")))
            checker.Say("plans", std::to_string(Int(plan, "id")) + " isn't in the plan_ids of what makes it");
    }
    const std::set<std::string> lasting{"area_unlock",  "level_get",       "object_have_placed",     "object_move",
                                        "object_place", "object_recharge", "object_wish_level_have", "storage_upgrade"};
    for (auto& condition : game.Table("quest_conditions")) {
        const std::string type = Text(condition, "type"), id = std::to_string(Int(condition, "id"));
        // For the types listed above, any premium_skip_rate other than zero is reported.
        if (lasting.contains(type) && Real(condition.At("premium_skip_rate")))
            checker.Say("quest_conditions", id + " takes gems for its tick and doesn't bring what it asks for");
        auto& wanted = List(condition.At("attributes"), "object_ids");
        int limited = 0, endless = 0;
        for (auto& ware : game.Table("wares"))
            if (auto& limits = List(ware, "level_limits");
                !limits.empty() && Contains(wanted, Int(ware.At("attributes"), "object_id")))
                ++(Int(limits.back(), "limit") ? limited : endless);
        // One endless ware among the wanted objects is enough to meet the condition, however many
        // limited ones stand beside it.
        if (type == "object_place" && limited && !endless)
            checker.Say("quest_conditions", id + " can't be met by who has built all he may: object_have_placed");
    }
    for (auto& [id, object] : game.All("objects")) {
        // CheckFree reports by throwing, so each object has its own try block and the rest are
        // still checked.
        try {
            CheckFree(game, object);
        } catch (const Refusal& refusal) {
            checker.Say(folder + "/player.json: objects." + id, refusal.message);
        }
        const int kind = Int(object, "object_id");
        auto builds = [=](const Value& ware) { return Int(ware.At("attributes"), "object_id") == kind; };
        // An object marked as removable needs at least one ware that gives the same kind again.
        if (Int(object, "removable") && std::ranges::none_of(game.Table("wares"), builds))
            checker.Say(folder + "/player.json: objects." + id, "it can be sold, but never built again");
    }
    return checker.problems;
}

/*
 * Starts the whole game with many broken records at once and checks that it still gets ready and
 * logs what it met. Each row of the table holds a patch for the library, a patch for the player's
 * state and a text to look for in the log. Library patches are laid over the static file that the
 * game loads, player patches go into the world changes of the fixture. A second fixture spoils the
 * avatar's own record, where the game is expected to stop with a message instead.
 */
#include "engine/platform/Bundle.h"
#include "engine/records/Record.h"
#include "server/Json.h"
#include "tests/app/WholeGame.h"

namespace {
// Lays the patch over the value. In a list a key is a record's id, and a new id adds one; null takes a member away.
void Spoil(Value& value, const Value& patch) {
    // Anything but a map replaces the old value whole. A list in a patch does so too: the
    // "comments" of record 22802 become exactly the one comment given.
    if (!patch.As<Value::Map>()) {
        value = patch;
        return;
    }
    for (auto& [key, change] : *patch.As<Value::Map>()) {
        if (auto* list = value.As<Value::List>()) {
            // The key "46220" becomes the number 46220 and is compared with the id of each record
            // in turn. A record added this way starts empty and holds just what the patch gives
            // it, so the patch has to bring its own "id".
            auto record = std::ranges::find(*list, Int(Value(key)), [](const Value& one) { return Int(one, "id"); });
            Spoil(record == list->end() ? list->emplace_back() : *record, change);
        } else if (change.isNone()) {
            Erase(value, key);
        } else {
            Spoil(value[key], change);
        }
    }
}

// A patch of "{}" has no keys and leaves its side as it was.
struct BadRecord {
    const char* library;
    const char* player;
    const char* logged;
};

// All rows end up in the same start, so a new row must not hide the fault of another one or remove
// a record that another one needs.
const BadRecord badRecords[] = {
    {R"({"locations": {"2": {"icon": null}}})", "{}", ""},
    {R"({"location_entourage": {"16001": {"path": null}}})", "{}", ""},
    {R"({"objects": {"16030": {"attributes": {"area_buildup_states": {"first": 1}}}}})", "{}", "got 'first'"},
    {R"({"objects": {"18001": {"attributes": {"complete_slot_randoms": null}}}})", "{}", "board needs milestones"},
    {R"({"objects": {"22001": {"attributes": {"quest_phases": null}}}})",
     R"({"objects": {"22901": {"quest_map": {"status": "finished"}}}})", "map needs phases"},
    {R"({"quest_story_records": {"22801": {"quest_story_author_id": 9}}})", "{}", "unknown author 9"},
    {R"({"quest_story_records": {"22802": {"comments": [{"author_id": 8}]}}})", "{}", "unknown author 8"},
    {"{}", R"({"quest_story_records": {"7": {"id": 7, "status": "new"}}})", "unknown record 7"},
    {R"({"event_milestone": {"7": {"id": 7, "unlock_quest_id": 42712, "milestones": [{"points": 1}],
         "ui": {"qualification_progress_bar_config": {"a": 1}, "milestone_progress_bar_config": {"a": 1}}}}})",
     R"({"event_milestones": {"7": {"id": 7, "time_left": 900}}})", "Init event milestone 7 error"},
    {R"({"seasons": {"41001": {"point_resource_id": 777}}})", "{}", "season 41001 has no point resource"},
    {R"({"config": {"rating": {"resources": [777]}}})", "{}", ""},
    {R"({"wares": {"46220": {"enabled": 0}}})", "{}", "there is no ware 46220"},
    {R"({"plans": {"46232": {"enabled": 0}}})", "{}", "there is no plan 46232"},
    {R"({"quests": {"27461": {"enabled": 0}}})", "{}", "piggy bank quest is missing"},
    {R"({"objects": {"46010": {"attributes": {"rewards": [{"resource_id": 776, "delta": 2, "probability": 1}]}}}})",
     "{}", "there is no resource 776"},
    {R"({"objects": {"14050": {"attributes": {"slot_costs": [[], [{"resource_id": 775, "delta": -4}]]}}}})", "{}",
     "[queue] object 14050"},
    {R"({"event_milestone": {"42001": {"ui": null}}})", "{}", "create event milestone 42001 error"},
    {R"({"local_rating": {"49001": {"ui_config": null}}})", "{}", "create local rating 49001 error"},
    {R"({"objects": {"202": {"evolution": {"affect_ware_limit": 1, "object_id": 773}}}})", "{}",
     "evolves into a missing one: 773"},
    {"{}", R"({"appearances": {"1": {"outfit_id": 777}}})", "1 has no appearance 12 with outfit 777"},
    {"{}", R"({"appearances": {"2": {"appearance_id": 777}}})", "2 has no appearance 777"},
    {"{}", R"({"objects": {"7777": {"type": "windpump", "id": 7777, "object_id": 7777}}})", "Not supported type"},
};

// The server's own library stays sound.
class BadRecords : public WholeGame {
    std::string WorldChanges() const override {
        Value changes;
        // The patches start from an empty value and are merged with each other, so the two rows
        // about "appearances" end in one map with the keys 1 and 2.
        for (auto& bad : badRecords) Spoil(changes["player"], FromJson<Value>(bad.player));
        return changes.ToJson();
    }
};

class BadAvatar : public WholeGame {
    std::string WorldChanges() const override {
        return R"({"library": {"characters": [{"id": 1, "appearances": null}]}})";
    }
};
}  // namespace

// Each of them alone would be enough, so one start with all of them shows it for each.
TEST_F(BadRecords, KeepNobodyOutOfTheGame) {
    // Has to be set before Open, so that the game finds the spoiled files when it starts.
    change = [](std::vector<StaticFile>& files) {
        for (auto& [path, bytes] : files) {
            // Overwrites 32 characters and keeps the last byte: of 100 bytes, those from 67 to 98
            // change and byte 99 stays. With fewer than 33 bytes the position would wrap around
            // and replace would throw.
            if (path == "library/library_android.manifest") bytes.replace(bytes.size() - 33, 32, std::string(32, 'b'));
            if (path != "library/library_android") continue;
            // The library is the first entry of its bundle. It is unpacked, spoiled by each row in
            // turn and packed again under the same name.
            Value library = FromMsgPack<Value>(ReadBundle(bytes).entries.at(0).bytes);
            for (auto& bad : badRecords) Spoil(library, FromJson<Value>(bad.library));
            bytes = WriteBundle("library", {{"library", BundleData, ToMsgPack(library)}});
        }
    };
    Open();
    Do("ready");
    // Stops here with the log if the game didn't get ready, since the search below would then only
    // add noise.
    ASSERT_FALSE(HasFailure()) << log;
    for (auto& bad : badRecords) EXPECT_NE(log.find(bad.logged), std::string::npos) << bad.logged;
}

TEST_F(BadAvatar, IsToldAtTheStart) {
    Open();
    Do("see \"The game could not start\"");
}

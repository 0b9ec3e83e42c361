/*
 * Measures how long it takes to turn a large MessagePack document into the game's library, and how
 * much memory the result holds. BigLibrary writes the document: Fill multiplies sample records and
 * Complete adds the keys they lack. Load then times three passes over the same bytes: a bare parse
 * that builds nothing, the decoding into RawLibrary, and the full LoadBytes. The fastest run of
 * each goes into the counters, so that the later stages can be read as multiples of the earlier
 * ones.
 */
#include <benchmark/benchmark.h>
#include <chrono>
#include <malloc.h>
#include <msgpack/null_visitor.hpp>
#include <msgpack/unpack.hpp>
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/raw/Files.h"
#include "data/raw/Layers.h"
#include "data/raw/Objects.h"
#include "data/raw/Plans.h"
#include "data/raw/QuestConditions.h"
#include "data/raw/Quests.h"
#include "data/raw/Resources.h"
#include "data/raw/Wares.h"
#include "engine/records/Record.h"
#include "tests/data/SmallLibrary.h"

namespace {
// As in the real data every key is written, used or not.
void Complete(Value& value, const Kind* kind) {
    // Takes off one layer of Optional, so that the tests below see the kind inside it.
    if (kind->form == Kind::Optional) kind = kind->of;
    // A field of a list kind that holds no list passes through unchanged.
    if (kind->form == Kind::List && value.As<Value::List>()) {
        // The list is reached through a const pointer, but its elements belong to the changeable
        // value passed in, so the cast lets them be completed in place.
        for (const Value& element : *value.As<Value::List>()) Complete(const_cast<Value&>(element), kind->of);
    } else if (kind->form == Kind::Record) {
        // Goes by the fields of the kind, not by those of the value. A missing whole number
        // becomes 0, anything else an empty Value; an optional number is empty too, since its form
        // is Optional and not Int. A missing record is not filled in any deeper.
        for (const Field& field : kind->table().fields()) {
            if (value.Find(field.name)) Complete(value[field.name], field.kind);
            else value[field.name] = field.kind->form == Kind::Int ? Value(0) : Value();
        }
    }
}

// `count` copies of some records, with other numbers: # is 1, 2, 3 ...
template<class R>
void Fill(Value& library, std::string_view section, int count, const std::string& records) {
    Value::List& all = library[section].MakeList();
    for (int i = 1; i <= count; ++i) {
        std::string text;
        // Replaces # wherever it stands, also beside digits: in copy 12, "#3" becomes 123.
        for (char c : records) c == '#' ? text += std::to_string(i) : text += c;
        const auto made = FromJson<Value>(std::move(text));
        // `made` is const, so each record is copied, completed and then moved into the section.
        for (Value record : *made.As<Value::List>()) {
            Complete(record, &KindOf<R>::kind);
            all.push_back(std::move(record));
        }
    }
}

// 50,000 records of the usual kinds.
std::string BigLibrary() {
    // The sections that stay small. Location 1 is the one that the objects below name in
    // location_id; its two maps have four entries, as many as 2 x 2 cells.
    auto library = FromJson<Value>(
        R"({"config":{"skip":{"ratio":30.0},"daily_bonus":{},"daily_task":{},"user_save_interval":{"value":120},"gui":{},"start_area":{"id":1},
        "main_location_id":{"value":1},"user":{},"sounds":{},"main_resources":{"basic":1,"premium":2,"experience":3,"energy":4},"confirm_limits":{},"character_titles":{},
        "temporary_worker":{},"dialogs":{},"social":{},"rating":{},"survey_button":{},"artifact_exchange":{},"random_move":{},"object_use_count":{},
        "quests_to_point_with_arrow":{}},"languages":["en"],"levels":[{"id":1,"experience":10}],
        "atlases":[{"id":1,"android_bundle_file_id":1,"basic":1}],"characters":[],"character_layers":[],"avatar_icons":[],"ui_window_config":[],"dialogs":[],"actors":[],
        "outfits":[],"particles":[],"visual_effects":[],"random_sets":[],"daily_bonuses":[],"events":[],"research":[],"purchase_chain":[],"playtime_rewards":[],
        "locations":[{"id":1,"alias":"loc_farm","layout_size":2,"atlas_ids":[1],"icon":{"file_id":100},"start_points":[],"backgrounds":[],"particles":[],
        "decoded_map":[0,0,0,0],"decoded_areas_map":[1,1,1,1],"camera_config":{},"areas":[{"id":1,"location_id":1,"index":1}]}]})");
    // Files get the ids 1 to 7000, which covers the icon_file_id of the 3,000 resources: each uses
    // its own number.
    Fill<RawFileData>(library, "files", 7000, R"([{"id":#,"path":"c0ffee#/pictures/objects/picture_#.png"}])");
    Fill<RawBaseResourceData>(
        library, "resources", 3000,
        R"([{"id":#,"type":"basic","alias":"resource_name_#","description_alias":"resource_description_#","icon_file_id":#,
        "storage_category":"ingredient","level":3,"notification_color":"FFFFFF","premium_exchange_rate":0.2,"sellable":1,"nominal_value":200,"tags":[1,#],
        "nominal_textures":[{"atlas_id":2,"icon_texture":"texture_#"},{"atlas_id":2,"icon_texture":"texture_many_#","amount":10}],
        "storage_id":1,"storage_notifications":1,"sounds":{"drop":{"file_ids":[1,2]},"collect":{"file_ids":[3],"delay":0.5}}}])");
    const std::string polygon =
        R"([{"x":-32,"y":-16},{"x":0,"y":-32},{"x":32,"y":-16},{"x":32,"y":40},{"x":-32,"y":40}])";
    // The state ids are the object's number with 1, 2 or 3 behind it: object 12 has the states
    // 121, 122 and 123. The last digit keeps them apart from those of every other object.
    Fill<RawObjectData>(
        library, "objects", 4000,
        R"([{"id":#,"type":"generator","alias":"object_name_#","location_id":1,"icon_file_id":1,"iso_width":2,"iso_height":2,"selectable":1,
        "flippable":1,"attributes":{"capacity":2,"delta":2,"resource_id":3,
        "cycle_time":60,"cycle_count":1,"costs":[{"resource_id":4,"delta":-1},{"resource_id":3,"delta":1}],"full_state_id":#3,"intermediate_state_id":#2,"empty_state_id":#1,
        "state_ready_to_start_cycle":#1,"animation":"collect","need_show_bubble":1,"bubble_offset_y":0.0},"sell_cost":{"resource_id":1,"delta":#},"tags":[1,2,#],"confirm_remove":1,
        "upgrades":[{"type":"buildup","index":1,"time":20,"worker_count":1,"level":1,"costs":[{"resource_id":24,"delta":-2}],"construction_state_id":#1,"buildup_state_id":#2,
        "description_alias":"object_upgrade_#","show_bubble":1}],
        "states":[{"id":#1,"hit_polygon":)" +
            polygon + R"(},{"id":#2,"hit_polygon":)" + polygon + R"(},{"id":#3,"hit_polygon":)" + polygon + "}]}]");
    // Three layers for each object, one a state. The # stays in the text until Fill replaces it,
    // so layer 123 belongs to state 123, just as the objects above number them.
    std::string layers;
    for (const char* state : {"1", "2", "3"})
        layers += std::string(layers.empty() ? "[" : ",") + R"({"id":#)" + state + R"(,"state_id":#)" + state +
                  R"(,"atlas_id":2,"texture":"object_texture_#","texture_id":1,"offset_x":-32,"offset_y":-64})";
    // The text holds three records, so 4,000 copies make 12,000 layers. With them the eight
    // sections come to 50,000.
    Fill<RawObjectLayer>(library, "object_layers", 4000, layers + "]");
    // Ware and object share their number, so each of the 4,000 wares sells an object that exists.
    Fill<RawWareData>(
        library, "wares", 4000,
        R"([{"id":#,"type":"object","description_alias":"object_description_#","alias":"object_name_#","categories":["decorations","new"],
        "level_limits":[{"level":1,"limit":1,"costs":[{"resource_id":1,"delta":-10},{"resource_id":3,"delta":1}]},{"level":4,"limit":2,"costs":[{"resource_id":1,"delta":-200}]}],
        "index":{"decorations":#,"new":1},"file_id":1,"place_mode":"multi","enabled":1,"attributes":{"object_id":#},"required_quest_ids":[],"tags":[1]}])");
    Fill<RawQuestData>(
        library, "quests", 9000,
        R"([{"alias":"quest_name_#","description_alias":"quest_description_#","enabled":1,"hidden":0,"icon_file_id":1,"id":#,"parent_id":0,
        "rewards":[{"resource_id":1,"delta":50},{"resource_id":3,"delta":5}],"sort_major_index":1,"sort_minor_index":#,"type":"quest"}])");
    // quest_id is the condition's own number, so each of the 9,000 quests has exactly one
    // condition.
    Fill<RawQuestCondition>(
        library, "quest_conditions", 9000,
        R"([{"attributes":{"object_ids":[1,2,#]},"capacity":1,"description_alias":"condition_description_#","icon_file_id":1,"id":#,
        "premium_skip_rate":2.0,"quest_id":#,"sort_index":1,"tags":[],"time":0,"type":"object_have_placed"}])");
    Fill<RawPlanData>(
        library, "plans", 2000,
        R"([{"id":#,"object_id":#,"cycle":45,"index":1,"enabled":1,"reward":{"resource_id":22,"delta":1},"ingredients":[{"resource_id":20,"delta":-2}],"additional_rewards":[]}])");
    return ToMsgPack(library);
}

// Wall time of one call. steady_clock never goes back, so the difference can't be negative.
double Seconds(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Bytes of the heap in use: uordblks counts the blocks within malloc's arenas, hblkhd those that
// it mapped on their own, as it does with large ones. The sweeps come first, so that what they
// free is not counted.
size_t Held() {
    for (int i = 0; i < 10; ++i) Object::Sweep();
    const auto info = mallinfo2();
    return info.uordblks + info.hblkhd;
}

// The definitions replace those of the load before, as when the game starts again.
void Load(benchmark::State& state) {
    const std::string bytes = BigLibrary();
    int complaints = 0;
    // The hook refers to a local variable, so it must be taken away before the function returns.
    // It is set after BigLibrary, so only the loads are counted, summed over all iterations.
    logHook = [&](LogKind kind, const std::string& text) { complaints += Complaints::Is(kind, text); };
    // Read after the document was made, so the bytes themselves are not part of the difference
    // taken at the end.
    const size_t before = Held();
    // High enough that the first measurement replaces them; from then on the smallest stays.
    double events = 1e9, decoding = 1e9, whole = 1e9;
    for (auto _ : state) {
        events = std::min(events, Seconds([&] {
                              msgpack::null_visitor visitor;
                              size_t end = 0;
                              benchmark::DoNotOptimize(msgpack::parse(bytes.data(), bytes.size(), end, visitor));
                          }));
        // Lives outside the timed call, so taking the decoded records down again is not counted as
        // decoding.
        std::optional<RawLibrary> raw;
        decoding = std::min(decoding, Seconds([&] { raw.emplace(FromMsgPack<RawLibrary>(bytes)); }));
        // Frees the decoded records before the library is loaded, so that the two don't fill the
        // heap together.
        raw.reset();
        whole = std::min(whole, Seconds([&] { Library::Instance().LoadBytes(bytes); }));
        // Called for its sweeps alone; the number is dropped.
        Held();
    }
    state.counters["MB"] = static_cast<double>(bytes.size()) / 1e6;
    state.counters["events_ms"] = events * 1e3;
    state.counters["decoding_ms"] = decoding * 1e3;
    state.counters["decoding/events"] = decoding / events;
    // Building is what the full load takes beyond the decoding. With 40 ms of decoding and 100 ms
    // in all it is 60 ms, and building/decoding is 1.5.
    state.counters["building_ms"] = (whole - decoding) * 1e3;
    state.counters["building/decoding"] = (whole - decoding) / decoding;
    state.counters["memory/document"] = static_cast<double>(Held() - before) / static_cast<double>(bytes.size());
    state.counters["complaints"] = complaints;
    logHook = nullptr;
}
// The fixed ten iterations give each minimum ten runs to choose from. The reported time covers all
// three passes and the sweeps, so the counters are the numbers to compare.
BENCHMARK(Load)->Name("Library")->Iterations(10)->Unit(benchmark::kMillisecond);
}  // namespace

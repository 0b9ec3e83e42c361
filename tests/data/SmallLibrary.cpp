/*
 * Loads the shared library with a minimal document in which a test's own sections take the place
 * of the default ones. Both texts are parsed, merged at the top level, packed to bytes and handed
 * to LoadBytes, so tests go the same way as real data.
 */
#include "tests/data/SmallLibrary.h"
#include "data/library/Library.h"

// File 100 is the picture that tests refer to when they expect the placeholder path.
static const char* const least =
    R"({"config":{"skip":{"ratio":30.0},"daily_bonus":{},"daily_task":{},"user_save_interval":{"value":120},"gui":{},"start_area":{"id":1},
"main_location_id":{"value":1},"user":{"default_avatar_icon_id":1},"sounds":{"base":{},"object":{},"window":{},"resource":{},"character":{},"quest":{}},
"main_resources":{"basic":1,"premium":2,"experience":3,"energy":4,"social_result":7},"confirm_limits":{"spend_premium":5},"character_titles":{},
"temporary_worker":{"limit":2},"dialogs":{},"social":{"max_energy_per_visit":5},"rating":{"limit":10},"survey_button":{},"artifact_exchange":{},
"random_move":{},"object_use_count":{"value":10},"quests_to_point_with_arrow":{}},
"languages":["en"],"files":[{"id":100,"path":"c0de/icons/placeholder.png"}],"atlases":[],"levels":[{"id":1,"experience":0}],
"resources":[{"id":1,"type":"basic","alias":"coin"},{"id":2,"type":"premium","alias":"gem"},{"id":3,"type":"experience"},{"id":4,"type":"renewable"}],
"objects":[],"object_layers":[],"characters":[],"character_layers":[],"plans":[],"wares":[],"quests":[],"avatar_icons":[],"ui_window_config":[],
"dialogs":[],"actors":[],"outfits":[],"particles":[],"visual_effects":[],"random_sets":[],"daily_bonuses":[],"events":[],"research":[],
"purchase_chain":[],"playtime_rewards":[],"location_entourage":[],"event_milestone":[],"modifiers":[],
"locations":[{"id":1,"alias":"loc_farm","layout_size":2,"atlas_ids":[1],"icon":{"file_id":100},"start_points":[],"backgrounds":[],
"decoded_map":[0,0,0,0],"decoded_areas_map":[1,1,1,1],"camera_config":{},"areas":[{"id":1,"location_id":1,"index":1}]}]})";

void LoadSmallLibrary(const std::string& sections) {
    auto document = FromJson<Value>(least), given = FromJson<Value>(sections);
    // A section is replaced whole, not merged: passing config means passing all of it. The base is
    // parsed anew on each call, so nothing stays from an earlier one. The argument has to be a
    // JSON object.
    for (auto& [name, section] : *given.As<Value::Map>()) document[name] = section;
    Library::Instance().LoadBytes(ToMsgPack(document));
}

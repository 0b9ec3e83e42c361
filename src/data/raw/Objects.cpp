/*
 * Lists the members of a map object, its evolution and its construction stages. In RawObjectData
 * the type must stay ahead of attributes and upgrades, because reading those two depends on it;
 * moving it behind them would leave the kind unknown.
 */
#include "data/raw/Objects.h"
#include "engine/records/Record.h"

RECORD(ObjectEvolutionData, object_id, affect_ware_limit)
RECORD(RawUpgradesObjectData, type, index, alias, costs, worker_count, construction_state_id, time, upgrade_attributes,
       buildup_state_id, level, description_alias, construction_action_points, required_quest_ids, build_button_alias,
       show_bubble, ready_state_id)
RECORD(RawObjectData, id, type, alias, location_id, icon_file_id, iso_width, iso_height, passable, aquatic, selectable,
       flippable, hideable, attributes, action_points, use_randoms, friend_use_randoms, sell_cost, sounds, evolution,
       tags, event_id, confirm_remove, upgrades, states)

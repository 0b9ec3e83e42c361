/*
 * Lists the members of a modifier, its attributes and the bonuses for single resources, with the
 * innermost record first.
 */
#include "data/raw/Modifiers.h"
#include "engine/records/Record.h"

RECORD(RawModifierDataResource, capacity_bonus, probability_bonus, resource_id)
RECORD(RawModifierDataAttributes, bonus_capacity, bonus_percentage, character_count_bonus, hidden, object_ids,
       resource_id, resources, speed_up, task_types, probability_bonus)
RECORD(RawModifierData, attributes, effect_mode, id, type)

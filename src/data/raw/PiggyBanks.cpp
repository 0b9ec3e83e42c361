/*
 * Lists the members of a piggy bank, its interface and the stages of that interface, innermost
 * first, as in the header.
 */
#include "data/raw/PiggyBanks.h"
#include "engine/records/Record.h"

RECORD(IPiggyBankStageData, amount, main_image_file_id, button_image_file_id)
RECORD(PiggyBankUiConfig, stages, bg_image_file_id, milestone_icon_file_id, hud_access_button_animation_file_id)
RECORD(RawPiggyBankData, id, name, quest_id, resource_id, coefficient, start_count, resource_min, resource_max, ui)

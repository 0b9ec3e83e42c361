/*
 * Names the offer's members and those of its nested ui config to the record macro.
 */
#include "data/raw/QuestChainOffers.h"
#include "engine/records/Record.h"

RECORD(RawQuestChainOfferUiConfigData, banner_file_id, tab_icon_file_id, offer_bought_alias, offer_not_bought_alias,
       purchase_header_alias, purchase_description_alias)
RECORD(RawQuestChainOfferData, id, alias, quest_id, resource_id, ui_config)

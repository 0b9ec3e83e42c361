/*
 * Gives the record macro the members of the chain items, of the window's texts and images and of
 * the chain itself; a member added to one of these structs has to be named here too.
 */
#include "data/raw/PurchaseChains.h"
#include "engine/records/Record.h"

RECORD(RawPurchaseChainItemData, index, type, gift, product_id, parent_index)
RECORD(RawPurchaseChainUIConfig, mobile_card_gift_background_image_id, mobile_card_purchase_background_image_id,
       path_to_card_image_id, window_header_alias, window_description_alias, window_timer_text_alias,
       final_message_header_alias, final_message_description_alias, final_message_image_id,
       quick_access_button_background_color, quick_access_button_image_id)
RECORD(RawPurchaseChainData, id, alias, items, ui_config)

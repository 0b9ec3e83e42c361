/*
 * Names the members of the product records, from the graphic offer's header out to RawProduct. New
 * fields belong in these lists too, since a macro cannot see members it is not given.
 */
#include "data/raw/Products.h"
#include "engine/records/Record.h"

RECORD(RawGraphicOfferHeader, offset_y)
RECORD(RawGraphicOfferLayout, header, background_image_file_id, shop_product_banner_file_id, has_reward_quest,
       has_reward_outfit)
RECORD(RawLayout, free_resource_count, bonus_text, graphic_offer)
RECORD(RawProductAttributes, description, animated_icon_config_file_id, layout, old_price, discount, season_id,
       season_pass_icon_button)
RECORD(RawProduct, id, google_store_id, apple_store_id, web_store_id, costs, price, image_file_id, active, title,
       item_index, attributes, type, shop_category, vip_rewards)

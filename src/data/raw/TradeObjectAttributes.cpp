#include "data/raw/TradeObjectAttributes.h"

DERIVED_RECORD(RawPhaseOrderboardAttributes, RawBaseOrderboarbAttributes, milestone_resource_id, milestones)

RECORD(OrderAliasesData, orders_title, orders_description, active_state_timer_title, work_state_timer_title,
       wait_state_timer_title, start_button_label, wait_state_title, wait_state_description,
       quick_access_window_description, under_construction_description, share_description, share_title,
       active_state_hint_description, work_state_hint_description, wait_state_hint_description,
       full_state_hint_description, wait_state_table_text, work_state_table_text, get_reward_description,
       bonus_view_title)
RECORD(OrderImagesData, chest_file_id)
RECORD(OrderUIData, aliases, images)
RECORD(RawOrderCommentatorData, comments, icon_file_id)
DERIVED_RECORD(RawOrderSetAttributes, RawBaseObjectAttributes, active_state_id, wait_state_id, full_state_id,
               commentators, next_orders, max_orders, random_resource_ids, order_commentators, ui, fake_character_goals)

RECORD(RawWishLevel, level, wish_xp)
RECORD(RawWishAttributes, idle_state_id, busy_state_id, alias_description, wish_levels, background_image_file_id,
       progress_fill_file_id, wish_xp_icon_file_id, share_title, share_description, level_up_description,
       loot_box_icon_file_id, reward_hint_costs, bubble_offset_y)

RECORD(RawMarketSaleSlotData, costs, index)
RECORD(RawMarketSaleSlotUpgradeData, costs, index, capacity)
RECORD(RawMarketSaleUiConfig, target_resource_full_slot_icon_file_id, locked_slot_image_file_id)
RECORD(RawMarketSaleCustomerData, character_id, waiting_appearance_id, waiting_outfit_id, walk_outfit_id)
RECORD(RawMarketSaleCustomerAttributes, customers, customer_despawn_points, distance, max_customers,
       delay_between_customers_leave)
DERIVED_RECORD(RawMarketSaleObjectAttributes, RawSingleStateAttributes, slot_upgrades, slots, slot_default_capacity,
               state_busy_id, profit_coef, sale_cost_percent, sale_cycle_time_min, ui, customer_config)

RECORD(ArtifactExchangeSlotData, resource_id, amount)
RECORD(RawArtifactExchangeSlotIcon, icon_file_id, partIconFileId)
RECORD(RawArtifactExchangeLayoutConfig, type, action, exchanged_ingredients_title, progress_overflow_alias,
       progress_full_alias, progress_incomplete_alias, progress_start_alias, progress_full_colors,
       background_image_file_id, slot_icons)
RECORD(RawArtifactExchangeAttributes, slots, exchange_resources, coef, time, exchange_limit, exchange_costs,
       usage_costs, state_busy_id, state_full_id, state_idle_id, commentators, show_zero_resources,
       buy_resource_enabled, layout)

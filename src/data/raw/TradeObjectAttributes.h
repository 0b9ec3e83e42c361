#pragma once
#include <vector>
#include "data/raw/OrderboardAttributes.h"
#include "data/raw/QuestObjectAttributes.h"

// An orderboard with milestones.
struct RawPhaseOrderboardAttributes : RawBaseOrderboarbAttributes {
    int milestone_resource_id = 0;
    std::vector<RawPhaseMilestoneData> milestones;
};

// Orders that come in sets, each from a customer.
struct OrderAliasesData {
    std::string orders_title, orders_description, active_state_timer_title, work_state_timer_title,
        wait_state_timer_title, start_button_label;
    std::string wait_state_title, wait_state_description, quick_access_window_description,
        under_construction_description, share_description, share_title;
    std::string active_state_hint_description, work_state_hint_description, wait_state_hint_description,
        full_state_hint_description;
    std::string wait_state_table_text, work_state_table_text, get_reward_description, bonus_view_title;
};
struct OrderImagesData {
    int chest_file_id = 0;
};
struct OrderUIData {
    std::optional<OrderAliasesData> aliases;
    std::optional<OrderImagesData> images;
};
struct RawOrderCommentatorData {
    std::vector<std::string> comments;
    int icon_file_id = 0;
};
struct RawOrderSetAttributes : RawBaseObjectAttributes {
    int active_state_id = 0, wait_state_id = 0, full_state_id = 0;
    std::vector<IRawCommentatorData> commentators;
    int next_orders = 0, max_orders = 0;
    std::vector<int> random_resource_ids;
    std::vector<RawOrderCommentatorData> order_commentators;
    std::optional<OrderUIData> ui;
    std::optional<RawFakeCharacterGoalsConfigData> fake_character_goals;
};

// What the visitors of an object wish for.
struct RawWishLevel {
    int level = 0, wish_xp = 0;
};
struct RawWishAttributes : RawObjectAttributes {
    std::optional<int> idle_state_id, busy_state_id;
    std::string alias_description;
    std::vector<RawWishLevel> wish_levels;
    std::optional<int> background_image_file_id, progress_fill_file_id, wish_xp_icon_file_id;
    std::string share_title, share_description, level_up_description;
    std::optional<int> loot_box_icon_file_id;
    std::vector<Cost> reward_hint_costs;
    float bubble_offset_y = 0;
};

// A stall where the player sells to passers-by.
struct RawMarketSaleSlotData {
    std::vector<Cost> costs;
    int index = 0;
};
struct RawMarketSaleSlotUpgradeData {
    std::vector<Cost> costs;
    int index = 0, capacity = 0;
};
struct RawMarketSaleUiConfig {
    int target_resource_full_slot_icon_file_id = 0, locked_slot_image_file_id = 0;
};
struct RawMarketSaleCustomerData {
    int character_id = 0, waiting_appearance_id = 0, waiting_outfit_id = 0, walk_outfit_id = 0;
};
struct RawMarketSaleCustomerAttributes {
    std::vector<RawMarketSaleCustomerData> customers;
    std::vector<RawPoint> customer_despawn_points;
    int distance = 0, max_customers = 0;
    int delay_between_customers_leave = 0;  // in milliseconds
};
struct RawMarketSaleObjectAttributes : RawSingleStateAttributes {
    std::vector<RawMarketSaleSlotUpgradeData> slot_upgrades;
    std::vector<RawMarketSaleSlotData> slots;
    std::optional<int> slot_default_capacity, state_busy_id;
    std::optional<float> profit_coef;
    std::optional<int> sale_cost_percent, sale_cycle_time_min;
    std::optional<RawMarketSaleUiConfig> ui;
    std::optional<RawMarketSaleCustomerAttributes> customer_config;
};

// Exchanges ingredients for an artifact.
struct ArtifactExchangeSlotData {
    int resource_id = 0, amount = 0;
};
struct RawArtifactExchangeSlotIcon {
    int icon_file_id = 0, partIconFileId = 0;
};
struct RawArtifactExchangeLayoutConfig {
    std::string type, action, exchanged_ingredients_title, progress_overflow_alias, progress_full_alias,
        progress_incomplete_alias, progress_start_alias;
    std::vector<std::string> progress_full_colors;
    int background_image_file_id = 0;
    std::vector<RawArtifactExchangeSlotIcon> slot_icons;
};
struct RawArtifactExchangeAttributes : RawObjectAttributes {
    std::vector<ArtifactExchangeSlotData> slots;
    std::vector<int> exchange_resources;
    float coef = 0;
    int time = 0, exchange_limit = 0;
    std::vector<Cost> exchange_costs, usage_costs;
    int state_busy_id = 0, state_full_id = 0, state_idle_id = 0;
    std::vector<IRawCommentatorData> commentators;
    std::optional<int> show_zero_resources, buy_resource_enabled;
    std::optional<RawArtifactExchangeLayoutConfig> layout;
};

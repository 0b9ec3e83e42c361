/*
 * Describes a shop product with its store ids, prices and rewards. Its appearance sits several
 * optionals deep: attributes, then layout, graphic_offer and header, and each step must be checked
 * before the next is read.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawGraphicOfferHeader {
    float offset_y = 0;
};

struct RawGraphicOfferLayout {
    std::optional<RawGraphicOfferHeader> header;
    std::optional<int> background_image_file_id;
    int shop_product_banner_file_id = 0;
    // A stored 0 counts as present, so test has_value() and not the number.
    std::optional<int> has_reward_quest, has_reward_outfit;  // being there is enough
};

struct RawLayout {
    std::optional<int> free_resource_count;
    std::string bonus_text;
    std::optional<RawGraphicOfferLayout> graphic_offer;
};

struct RawProductAttributes {
    std::string description;
    std::optional<int> animated_icon_config_file_id;
    std::optional<RawLayout> layout;
    std::optional<float> old_price;
    std::optional<int> discount, season_id, season_pass_icon_button;
};

struct RawProduct {
    int id = 0;
    std::string google_store_id, apple_store_id, web_store_id;
    std::vector<Cost> costs;
    // Zero until filled, so a missing price looks the same as a price of 0.
    float price = 0;
    std::optional<int> image_file_id, active;
    std::string title;
    int item_index = 0;
    std::optional<RawProductAttributes> attributes;
    std::string type, shop_category;
    std::vector<Cost> vip_rewards;
};

/*
 * Describes a chain of gifts and purchases, with the items in a vector and the window's texts and
 * images in one optional config.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawPurchaseChainItemData {
    int index = 0;
    std::string type;
    std::vector<Cost> gift;
    /* A parent_index of 0 is a value like any other; an empty one says that no parent is given. */
    std::optional<int> product_id, parent_index;
};

struct RawPurchaseChainUIConfig {
    int mobile_card_gift_background_image_id = 0, mobile_card_purchase_background_image_id = 0,
        path_to_card_image_id = 0;
    std::string window_header_alias, window_description_alias, window_timer_text_alias;
    std::string final_message_header_alias, final_message_description_alias;
    int final_message_image_id = 0;
    std::string quick_access_button_background_color;
    int quick_access_button_image_id = 0;
};

struct RawPurchaseChainData {
    int id = 0;
    std::string alias;
    std::vector<RawPurchaseChainItemData> items;
    std::optional<RawPurchaseChainUIConfig> ui_config;
};

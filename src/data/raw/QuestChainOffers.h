/*
 * Ties an offer to a quest and a resource by id, with its texts and images in an optional config.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

struct RawQuestChainOfferUiConfigData {
    std::optional<int> banner_file_id, tab_icon_file_id;
    std::string offer_bought_alias;
    /* A list, unlike the single alias above it, and it may be empty. */
    std::vector<std::string> offer_not_bought_alias;
    std::string purchase_header_alias, purchase_description_alias;
};

struct RawQuestChainOfferData {
    int id = 0;
    std::string alias;
    std::optional<int> quest_id, resource_id;
    std::optional<RawQuestChainOfferUiConfigData> ui_config;
};

/*
 * Holds one quest chain offer as read, linked to its quest and resource by id.
 */
#pragma once
#include "data/raw/QuestChainOffers.h"
#include "engine/core/Object.h"

// A chain of quests that opens with a purchase.
class QuestChainOfferData : public Object {
public:
    explicit QuestChainOfferData(const RawQuestChainOfferData& raw)
        : Id(raw.id),
          Alias(raw.alias),
          QuestID(raw.quest_id.value_or(0)),
          ResourceID(raw.resource_id.value_or(0)),
          UiConfig(raw.ui_config) {}

    const int Id;
    const std::string Alias;
    const int QuestID, ResourceID;
    // Stays empty when the record has none, unlike the ids above, where absent becomes 0.
    const std::optional<RawQuestChainOfferUiConfigData> UiConfig;
};

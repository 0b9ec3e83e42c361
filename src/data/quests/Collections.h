/*
 * Describes a collection: the ingredients to hand in and the rewards for them. The main reward is
 * built straight from its resource and delta, while the additional ones go through CreateRewards.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "data/raw/Collections.h"
#include "engine/core/Object.h"

class CollectionData : public Object {
public:
    // An absent index, event, episode or season becomes 0, and a raw enabled other than 1 counts
    // as disabled.
    explicit CollectionData(const RawCollection& raw)
        : id(raw.id),
          alias(raw.alias),
          index(raw.index.value_or(0)),
          ingredients(CostData::CreateCosts(raw.ingredients)),
          reward(raw.resource_id, raw.delta),
          additionalRewards(CostData::CreateRewards(raw.rewards)),
          enabled(raw.enabled == 1),
          eventId(raw.event_id.value_or(0)),
          episodeId(raw.episode_id.value_or(0)),
          seasonId(raw.season_id.value_or(0)) {}

    const int id;
    const std::string alias;
    std::string name;
    const int index;
    const std::vector<CostData> ingredients;
    const CostData reward;  // as read, whatever its sign
    const std::vector<CostData> additionalRewards;
    const bool enabled;
    const int eventId, episodeId, seasonId;
};

/*
 * Describes an avatar icon with its costs and the resource, event, episode or season tied to it.
 * The fields are const, so a change means building a new object.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/core/Object.h"

struct RawAvatarIconData;

// A picture that players can choose for their profile.
class AvatarIconData : public Object {
public:
    explicit AvatarIconData(const RawAvatarIconData& raw);
    std::string iconUrl() const;

    const int id, fileId, index;
    const std::vector<Cost> costs;
    const int requiredResourceId, eventId, episodeId, seasonId;
    const std::string descriptionAlias;
    const bool enabled, visible, canBeNew;
};

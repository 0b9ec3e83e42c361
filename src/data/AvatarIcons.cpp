/*
 * Turns a raw avatar icon record into its read-only form. Optional ids that are absent become 0,
 * and a flag counts as set only when it is exactly 1, so 2 reads as false.
 */
#include "data/AvatarIcons.h"
#include "data/library/Library.h"
#include "data/raw/AvatarIcons.h"

AvatarIconData::AvatarIconData(const RawAvatarIconData& raw)
    : id(raw.id),
      fileId(raw.file_id),
      index(raw.index),
      costs(raw.costs),
      requiredResourceId(raw.required_resource_id.value_or(0)),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      seasonId(raw.season_id.value_or(0)),
      descriptionAlias(raw.description_alias),
      enabled(raw.enabled == 1),
      visible(raw.visible == 1),
      canBeNew(raw.is_new == 1) {}

// Looked up in the library at each call, not stored.
std::string AvatarIconData::iconUrl() const { return Library::Instance().GetFileUrl(fileId); }

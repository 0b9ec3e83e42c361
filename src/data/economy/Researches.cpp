/*
 * Copies raw research records into constant definition objects and turns the image file id into a
 * URL on the way.
 */
#include "data/economy/Researches.h"
#include "data/library/Library.h"

ResearchData::ResearchData(const RawResearchData& raw)
    : id(raw.id),
      objectId(raw.object_id),
      resourceId(raw.resource_id),
      type(raw.type),
      alias(raw.alias),
      stages(raw.stages),
      unlockedEntities(raw.unlocked_entities),
      imageFileUrl(Library::Instance().GetFileUrl(raw.image_file_id)),
      groupId(raw.group_id),
      index(raw.index) {}

// Matches the stage's own index field, not its place in the list; nullptr when none fits. The
// pointer leads into stages, so it lasts as long as this object.
const RawStageData* ResearchData::GetStage(int stageIndex) const {
    auto stage = std::ranges::find(stages, stageIndex, &RawStageData::index);
    return stage == stages.end() ? nullptr : &*stage;
}

ResearchGroupData::ResearchGroupData(const RawResearchGroupData& raw)
    : id(raw.id),
      alias(raw.alias),
      rewards(raw.rewards),
      objectId(raw.object_id.value_or(0)),
      index(raw.index.value_or(0)) {}

/*
 * Fills a milestone once, in its constructor: rewards and box URL are worked out from the raw
 * record, while the graphic state comes already looked up from the caller.
 */
#include "data/objects/PhaseMilestones.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/QuestObjectAttributes.h"

PhaseMilestoneData::PhaseMilestoneData(const RawPhaseMilestoneData& raw, GraphicStateData* graphicState)
    : amount(raw.amount),
      rewards(CostData::CreateRewards(raw.rewards)),
      graphicState(graphicState),
      boxFileUrl(Library::Instance().GetFileUrl(raw.box_file_id)) {}
PhaseMilestoneData::~PhaseMilestoneData() = default;

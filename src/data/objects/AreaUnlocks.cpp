#include "data/objects/AreaUnlocks.h"
#include "data/graphics/GraphicStates.h"
#include "data/raw/MapObjectAttributes.h"

void AreaUnlockAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawAreaUnlockObjectAttributes&>(raw);
    descriptionAlias = record.description_alias;
    state = GetState(record.state_id);
    areaId = record.area_id.value_or(0);
    costs = CostData::CreateCosts(record.costs);
    level = record.level;
    requiredQuestIds = record.required_quest_ids;
    if (!record.build_button_description.empty()) buildDescription = record.build_button_description;
    if (!record.unlock_button_description.empty()) unlockDescription = record.unlock_button_description;
}

GraphicStateData* AreaUnlockObjectData::GetDefaultConstructedState() const { return AttributesAs<AreaUnlockAttributes>().state; }

/*
 * Reads the settings shared by object attributes and looks up states, resources and fertilizer
 * groups through the helpers in dependencies. Those must be set first, and a derived Apply calls
 * its base so that the shared part is filled too.
 */
#include "data/objects/ObjectAttributes.h"
#include "data/economy/FertilizerGroups.h"
#include "data/economy/Plans.h"
#include "data/economy/Resources.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/ObjectAttributes.h"

void AbstractObjectAttributes::Apply(const RawObjectAttributes& raw) {
    // Optional keys: a missing one, or one of another type, leaves the field as it was.
    if (Value icon = raw.Get("icon_file_id"); auto* fileId = icon.As<int>())
        iconUrl = Library::Instance().GetFileUrl(*fileId);
    if (Value placed = raw.Get("can_be_placed_on_flat_decorations"); auto* may = placed.As<int>())
        CanBePlacedOnFlatDecorations = *may != 0;
    if (Value offset = raw.Get("bubble_offset_y"); auto* y = offset.As<float>()) BubbleOffsetY = *y;
}

Ref<GraphicStateData> AbstractObjectAttributes::GetState(std::optional<int> id) const {
    // A missing id is looked up as 0.
    return dependencies.statesHelper->GetGraphicState(id.value_or(0));
}
AbstractResourceData* AbstractObjectAttributes::GetResource(int id) const {
    return dependencies.resourceDataHelper->GetResourceData(id);
}
FertilizerGroupData* AbstractObjectAttributes::GetFertilizerGroup(const std::string& id) const {
    return dependencies.fertilizerGroupHelper->GetFertilizerGroup(id);
}

void SingleStateAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // A reference cast throws std::bad_cast when the record is of another kind.
    state = GetState(dynamic_cast<const RawSingleStateAttributes&>(raw).state_id);
}

/*
 * Fills the attributes of passing objects: the single-state base reads its share first, then the
 * same record supplies the other side.
 */
#include "data/objects/EntourageObjects.h"
#include "data/graphics/GraphicStates.h"
#include "data/raw/MapObjectAttributes.h"

void EntourageObjectAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawEntourageObjectAttributes&>(raw);
    InverseState = GetState(record.state_inverse_id);
    AddAboveObjects = record.add_above_objects == 1;
}

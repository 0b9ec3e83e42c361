/*
 * Makes the main action of the object start character customization.
 */
#include "world/objects/CustomizationObjectModel.h"
#include "features/characters/customization/CustomizationActions.h"

Ref<IEntityAction> CustomizationObjectModel::GetMainAction() { return New<CustomizationObjectAction>(this, userData); }

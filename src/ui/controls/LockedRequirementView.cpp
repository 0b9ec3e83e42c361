/*
 * Registers both requirement views and translates the level text anew at each call.
 */
#include "ui/controls/LockedRequirementView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"

PARTS(LockedRequirementView, UIComponent, requirementTextField)
PARTS(LevelRequirementView, LockedRequirementView)

std::string LevelRequirementView::GetRequirementsText() const { return Translate(requirementsAlias); }

/*
 * Shows a requirement in one text field. LevelRequirementView composes the line itself and hands
 * it to the setter of its base.
 */
#pragma once
#include "ui/UIComponent.h"
#include "ui/controls/TextField.h"

// What is still missing, as a line of text.
class LockedRequirementView : public UIComponent {
public:
    void SetRequirementText(const std::string& text) { requirementTextField->SetText(text); }
    void ChangeRequirementTextVisible(bool visible) { requirementTextField->SetVisible(visible); }
    Ref<TextField> requirementTextField;
    VIEW(LockedRequirementView)
};
class LevelRequirementView : public LockedRequirementView {
public:
    static inline const std::string requirementsAlias = "ui_level_requirement";
    // If the alias translates to "Level", a level of 5 gives "Level 5".
    void DrawView(int level) { SetRequirementText(GetRequirementsText() + " " + std::to_string(level)); }
    std::string GetRequirementsText() const;
    VIEW(LevelRequirementView)
};

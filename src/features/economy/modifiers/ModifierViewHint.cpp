/*
 * Fills the hints that explain modifiers, with texts translated from keys built from the modifier
 * type. ModifierHintModel makes its view on first use and passes itself to Init, while
 * SetModifierInfo takes the type and text directly. The energy hint adds a second block to the
 * first: Clear empties both, then SetModifierInfo fills the first and SetModifierInfo2 the second,
 * in that order.
 */
#include "features/economy/modifiers/ModifierViewHint.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"

PARTS(ModifierViewHint, HintBaseView, lineDelimiter1, seasonDuration)
PARTS(EnergyModifierViewHint, ModifierViewHint, lineDelimiter2, title2, description2)
TEMPLATE(ModifierViewHint, "Prefabs/Hints/HintViews/ModifierViewHint")
TEMPLATE(EnergyModifierViewHint, "Prefabs/Hints/HintViews/EnergyModifierViewHint")

IHintView* ModifierHintModel::RenderHint() {
    // The view is kept, and Init runs on each call, so later changes to the model's strings show
    // up the next time.
    if (!view) view = PrefabUtil::GetPrefabInstance<ModifierViewHint>("Prefabs/Hints/HintViews/ModifierViewHint");
    view->Init(this);
    return view;
}

static void MakeSmall(TextField* field) {
    TextStyle style = theme.Style("tooltip");
    style.size = 30;
    style.align = Align::Center;
    field->SetStyle(style);
}

void ModifierViewHint::OnCreate() {
    HintBaseView::OnCreate();
    MakeSmall(seasonDuration);
    lineDelimiter1->DrawLine();
    SetPerksDurationInfo(false);
}

// A type "speed" looks up "speed_modifier_name", so a new type needs its own name and description
// keys.
std::string ModifierViewHint::GetTitle(const std::string& type) { return Translate(type + "_modifier_name"); }
std::string ModifierViewHint::GetDescription(const std::string& type, const std::string& additionalDescription) {
    return Translate(type + "_modifier_description") +
           (additionalDescription.empty() ? "" : "\n" + additionalDescription);
}

void ModifierViewHint::Init(ModifierHintModel* hintModel) {
    HintBaseView::Init(GetTitle(hintModel->modifierType),
                       GetDescription(hintModel->modifierType, hintModel->additionalDescription));
}

void ModifierViewHint::SetModifierInfo(const std::string& type, const std::string& additionalDescription,
                                       bool lastsSeason) {
    HintBaseView::Init(GetTitle(type), GetDescription(type, additionalDescription));
    SetPerksDurationInfo(lastsSeason);
}

void ModifierViewHint::SetPerksDurationInfo(bool lastsSeason) {
    lineDelimiter1->SetVisible(lastsSeason);
    seasonDuration->SetVisible(lastsSeason);
    if (lastsSeason) SetWrapped(seasonDuration, Translate("ui_perks_season_absolute_duration"));
}

void EnergyModifierViewHint::OnCreate() {
    ModifierViewHint::OnCreate();
    title2->SetStyle(title->style());
    description2->SetStyle(description->style());
    lineDelimiter2->DrawLine();
    // The delimiter moves first, so that the duration text ends up after it.
    lineDelimiter1->node->ToLast();  // how long it lasts is said at the end
    seasonDuration->node->ToLast();
}

void EnergyModifierViewHint::Clear() {
    HintBaseView::Init("", "");
    SetPerksDurationInfo(false);
    title2->SetVisible(false);
    description2->SetVisible(false);
    lineDelimiter2->SetVisible(false);
}

void EnergyModifierViewHint::SetModifierInfo2(const std::string& type, const std::string& additionalDescription,
                                              bool lastsSeason) {
    // The line separates the two blocks, so it follows the first title, which must be set before
    // this call.
    lineDelimiter2->SetVisible(title->visible());
    title2->SetVisible(true);
    description2->SetVisible(true);
    SetWrapped(title2, GetTitle(type));
    SetWrapped(description2, GetDescription(type, additionalDescription));
    // This only switches on: false leaves the season line that the first block may have asked for.
    if (lastsSeason) SetPerksDurationInfo(true);
}

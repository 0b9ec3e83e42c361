/*
 * Adds to the crop hint a block of chances that a button folds and unfolds, and to a factory's
 * hint the faces of its workers. SetUseRandoms works out and stores the block's full height;
 * SetRollUp then picks that height or zero by the flag in the preferences. A click flips the flag
 * first and animates afterwards.
 */
#include "features/production/FarmHint.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/lists/IconLoader.h"
#include "world/characters/CharacterModel.h"

PARTS(FarmHint, CropHint, MINOR, hintHelp, LIST, randomWrapper)
PARTS(FactoryHint, FarmHint, characterIcons)
TEMPLATE(FarmHint, "Prefabs/Hints/FarmHint")
TEMPLATE(FactoryHint, "Prefabs/Hints/FactoryHint")

static constexpr float rollUpTime = 0.2f, chanceRowHeight = 72;
static constexpr size_t chancesInRow = 5;

void FarmHint::OnCreate() {
    CropHint::OnCreate();
    hintHelp->OnButtonClickSignal.Add(this, &FarmHint::OnHelpClick);
}

void FarmHint::SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& choices, Chances chances) {
    CropHint::SetUseRandoms(choices);
    // Rounded up to whole rows: 7 chances give (7 + 4) / 5 = 2, and 3 with the caption, so a
    // height of 216.
    const size_t rows = (choices.size() + chancesInRow - 1) / chancesInRow + 1;  // and the caption's
    randomWrapperLayoutPreferredHeight = static_cast<float>(rows) * chanceRowHeight;
    randomWrapper->SetVisible(!choices.empty());
    // Without preferences the button stays hidden and the block open, which keeps SetRollUp and
    // OnHelpClick, where they are read unchecked, out of reach.
    hintHelp->SetVisible(!choices.empty() && chances == Chances::RollUp && preferences);
    if (hintHelp->visible()) SetRollUp(false);
    else SetWrapperHeight(randomWrapperLayoutPreferredHeight);
}

void FarmHint::SetRollUp(bool animate) {
    const bool rolledUp = preferences->hintsRolleUpEnabled();
    const float height = rolledUp ? 0 : randomWrapperLayoutPreferredHeight;
    const float alpha = rolledUp ? 0 : 1;
    hintHelp->SetLabelText(Translate(rolledUp ? "ui_hint_show_chances" : "ui_hint_hide_chances"));
    // A quick second click would otherwise leave two tweens pulling in opposite directions. The
    // height tween is found here because it names this node as its target.
    Tween::KillAll(randomWrapper->node);
    Tween::KillAll(randomWrapper->canvasGroup());
    if (!animate) {
        SetWrapperHeight(height);
        randomWrapper->SetAlpha(alpha);
        return;
    }
    const auto now = [this] { return randomWrapper->node->Need<SizeHint>()->preferred.y; };
    Tween::To(
        now, [this](float value) { SetWrapperHeight(value); }, height, rollUpTime)
        ->SetEase(Ease::Linear)
        ->SetTarget(randomWrapper->node);
    // Unfolding fades in for 0.2 s once the height has grown. Folding makes the duration 0.2 * 0 =
    // 0, so the alpha drops in one step after the height has reached zero.
    Animate::Fade(randomWrapper->canvasGroup(), alpha, rollUpTime * alpha)->SetEase(Ease::Linear)->SetDelay(rollUpTime);
}

void FarmHint::SetWrapperHeight(float height) {
    randomWrapper->node->Need<SizeHint>()->preferred.y = height;
    // The hint is changed in place, so the node has to be marked for the new height to be laid
    // out.
    randomWrapper->node->MarkChanged(true);
}

void FarmHint::OnHelpClick() {
    preferences->SetHintsRolleUpEnabled(!preferences->hintsRolleUpEnabled());
    SetRollUp(true);
}

// The number of hands stands with their faces: the other "x" is that of the reward.
void FactoryHint::SetCharacters(const std::vector<Ref<CharacterModel>>& characters) {
    characterIcons->SetCharacters(characters);
    characterIcons->SetDescriptionText("x" + std::to_string(characters.size()));
    characterIcons->iconsLoader->descriptionTF->node->ToLast();
    characterIcons->node->ToFirst();
}

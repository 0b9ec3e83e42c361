/*
 * Sets up the favourite and hide buttons and switches looks between on and off. The favourite
 * button shows its bookmark while enabled and hides it while disabled. The invisible mode button
 * swaps two scene objects, or changes its own plate where it has no active one.
 */
#include "ui/buttons/SignButtons.h"
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"

PARTS(AddButton, BaseButton)
PARTS(BlacklistButton, BaseButton)
PARTS(FollowButton, BaseButton)
PARTS(GroupLeaveButton, BaseButton)
PARTS(MiniChatControlButton, BaseButton)
PARTS(TinyBlueButton, BaseButton)
PARTS(TinyYellowButton, BaseButton)
PARTS(FavouriteButton, BaseButton, inactiveBackground)
PARTS(HideButton, BaseButton)
PARTS(ResourceBuyButton, BaseButtonSimple, categoryName)
PARTS(ToggleInvisibleModeButton, BaseButtonSimple, OPTIONAL, _activeState, _nonActiveState)

void FavouriteButton::Init() {
    BaseButton::Init();
    SetBackground(UIAssets::GetFrame("ui_icon_bookmark"));
    disabledHintText = Translate("ui_button_add_favorite");
    enabledHintText = Translate("ui_button_remove_favorite");
    inactiveBackground = UIAssets::GetFrame("ui_icon_bookmark_disabled");
}
void FavouriteButton::EnabledParams() {
    if (background) background->node->SetActive(true);
}
void FavouriteButton::DisabledParams() {
    if (background) background->node->SetActive(false);
}

void HideButton::Init() {
    BaseButton::Init();
    SetBackground(UIAssets::GetFrame("ui_btn_exit_red"));
}

void ToggleInvisibleModeButton::SetState(bool enabled) {
    if (_activeState) _activeState->SetActive(enabled);
    if (_nonActiveState) _nonActiveState->SetActive(!enabled);
    // With an _activeState the scene objects are the whole look; only without one does the button
    // draw the eye sign, on a plate that tells the state.
    if (_activeState) return;
    SetSymbol("👁️");
    SetPlate(enabled ? Plate::PlainButton : Plate::QuietButton);
}

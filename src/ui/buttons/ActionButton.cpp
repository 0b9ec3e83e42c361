/*
 * Gives the action buttons their text and their enabled and disabled looks. SetLabel keeps the
 * text, and a change of state writes it again from there. Buttons with art take their label's
 * colour at creation and are recoloured or made grey through ButtonColors, which steps back where
 * the theme draws the face.
 */
#include "ui/buttons/ActionButton.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/UIEffect.h"

PARTS(ActionButton, LabelButton, id)
PARTS(ActionButtonSmall, ActionButton)
PARTS(ActionButtonMiddle, ActionButton)
PARTS(ActionButtonLarge, ActionButton)
PARTS(ActionButtonExtraSmall, ActionButton)
PARTS(YellowActionButton, ActionButton)
PARTS(ActionButtonBig, ActionButton)
PARTS(ActionButtonWithIcon, ActionButton, OPTIONAL, imageUiEffect)
PARTS(AcceptOfferButton, ActionButtonWithIcon)
PARTS(ActionButtonBigWithResource, ActionButtonBig, OPTIONAL, imageUiEffect)
PARTS(ActionButtonGreenWide, ActionButton, timerView)
PARTS(ActionGreenLongButton, ActionButtonGreenWide)

void ActionButton::SetLabel(const std::string& value) {
    // Stored before it is shown, because EnabledParams and DisabledParams write labelText again.
    labelText = value;
    SetText(labelText);
}

// Has to run before the first Show, which recolours the label: the colour found here is kept as
// the enabled one.
void ButtonColors::Take(const BaseButton*, TextField* label) {
    if (label) _enabledColor = label->color();
}

// Label and effect may each be null; what is there still gets its look.
void ButtonColors::Show(const BaseButton* button, TextField* label, UIEffect* effect, bool enabled) const {
    if (HasFace(button)) return;
    if (label) label->SetColor(enabled ? _enabledColor : _disabledColor);
    if (effect) effect->SetGreyscale(!enabled);
}

void ActionButtonWithIcon::OnCreate() {
    ActionButton::OnCreate();
    colors.Take(this, labelTB);
}
void ActionButtonWithIcon::EnabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, true);
}
void ActionButtonWithIcon::DisabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, false);
}

void ActionButtonBigWithResource::OnCreate() {
    ActionButtonBig::OnCreate();
    colors.Take(this, labelTB);
    // Read once, while the label still has the place that leaves room for an icon. The label must
    // exist here, though Take would accept null.
    offsetMin = labelTB->node->offsetLow();
    offsetMax = labelTB->node->offsetHigh();
}
void ActionButtonBigWithResource::EnabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, true);
}
void ActionButtonBigWithResource::DisabledParams() {
    SetText(labelText);
    colors.Show(this, labelTB, imageUiEffect, false);
}
void ActionButtonBigWithResource::SetIcon(Sprite* sprite) {
    // A null sprite counts as no icon, and so does an empty address in SetIconUrl.
    UpdateTextSize(sprite);
    ActionButtonBig::SetIcon(sprite);
}
void ActionButtonBigWithResource::SetIconUrl(const std::string& url, bool useCache) {
    UpdateTextSize(!url.empty());
    ActionButtonBig::SetIconUrl(url, useCache);
}
void ActionButtonBigWithResource::UpdateTextSize(bool hasIcon) {
    if (HasFace(this)) return;  // its row shares the room
    // Without an icon the right margin mirrors the left one. With offsets of 20 and -80 the label
    // ends at -80 beside an icon and at -20 without it.
    labelTB->node->SetOffsets(labelTB->node->offsetLow(), {hasIcon ? offsetMax.x : -offsetMin.x, offsetMax.y});
}

void ActionButtonGreenWide::SetTime(const std::string& text) { timerView->SetTimerText(text); }
void ActionButtonGreenWide::EnabledParams() {
    SetText(labelText);
    timerView->EnabledParams();
}
void ActionButtonGreenWide::DisabledParams() {
    SetText(labelText);
    timerView->DisabledParams();
}

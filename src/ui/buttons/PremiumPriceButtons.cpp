/*
 * Builds the text of price buttons from a stored label and a price, and gives them the premium
 * resource icon. Init has to come before SetPrice, since it stores the label and decides whether
 * it is shown beside the price. Making a button inactive also turns up the effect on its icon,
 * where it has one.
 */
#include "ui/buttons/PremiumPriceButtons.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "ui/images/UIEffect.h"

PARTS(PremiumButtonExtraSmall, LabelButton, OPTIONAL, iconEffect)
PARTS(PremiumButtonSmall, PremiumButtonExtraSmall)
PARTS(PremiumButtonBig, PremiumButtonSmall)
PARTS(PremiumButtonLarge, PremiumButtonBig)
PARTS(PremiumButtonExtraLarge, PremiumButtonBig)
PARTS(PremiumButtonWide, PremiumButtonBig, timerTF)

void PremiumButtonExtraSmall::Init(const std::string& label) {
    labelText = label;
    _labelVisible = false;
    SetLabel(label);
    SetIconUrl(Library::Instance().premiumResourceIconUrl(), true);
}
void PremiumButtonSmall::Init(const std::string& label) {
    PremiumButtonExtraSmall::Init(label);
    // Set after the base Init, which puts it to false; the other order would lose the label.
    _labelVisible = true;
}
void PremiumButtonExtraSmall::SetPrice(const std::string& price) {
    // With the label "Buy" and the price 25 this gives "Buy 25", or just "25" where the label is
    // hidden.
    SetText(_labelVisible ? labelText + " " + price : price);
}
void PremiumButtonExtraSmall::SetPrice(int price) { SetPrice(std::to_string(price)); }
void PremiumButtonExtraSmall::SetInteractable(bool value) {
    if (iconEffect) iconEffect->SetEffectFactor(value ? 0 : 0.75f);
    LabelButton::SetInteractable(value);
}
void PremiumButtonBig::SetStateWait() { SetLabel(Translate("ui_button_wait")); }

/*
 * Redraws the button's multiplier mark and count after the base class handles a model change.
 */
#include "features/hud/QuestChainOfferButton.h"
#include "engine/scene/Parts.h"

PARTS(QuestChainOfferButton, HudRoundButton)

void QuestChainOfferButton::OnModelChange() {
    HudRoundButton::OnModelChange();
    DrawMark(_multiplierIcon, model->multiplier, {0.1f, 0.85f});
    SetCount(model->count);
}

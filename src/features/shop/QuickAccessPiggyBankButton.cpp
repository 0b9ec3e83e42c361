/*
 * Draws the piggy bank's shortcut from its model: the badge is set on every draw, the movement
 * only when the model asks for attention.
 */
#include "features/shop/QuickAccessPiggyBankButton.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "foundation/AnimationUtil.h"

PARTS(QuickAccessPiggyBankButton, TemporaryPanelInternalItem)
TEMPLATE(QuickAccessPiggyBankButton, "Prefabs/Buttons/QuickAccessPiggyBankButton")

void QuickAccessPiggyBankButton::DrawItem() {
    TemporaryPanelInternalItem::DrawItem();
    auto* bank = As<PiggyBankModel>(model);
    button->ShowBadge(bank->MaxProgressReached() ? HudBadge::New : HudBadge::None);
    if (!bank->TakeAttention()) return;
    const std::string animationUrl = bank->attentionAnimationUrl();
    // A bank without an animation of its own still gets noticed, by a pulse of the button.
    if (animationUrl.empty()) AnimationUtil::Pulse(button->node, 1.15f, 0.2f, 2);
    else button->PlayOnce(animationUrl).Forget();
}

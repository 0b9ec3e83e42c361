/*
 * Switches a timer view between its running text and an endless sign, making the sign in OnCreate
 * when none is placed; both Draw methods use that sign, so OnCreate must run first.
 */
#include "features/economy/modifiers/ModifierTimerView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(ModifierTimerView, SimpleTimerView, OPTIONAL, _endlessIcon)

void ModifierTimerView::OnCreate() {
    SimpleTimerView::OnCreate();
    if (_endlessIcon) return;
    auto* endless = SceneObject::Make("_endlessIcon", node)->Add<Picture>();
    endless->SetSprite(EmojiSprite("♾️"));
    endless->keepAspect = true;
    endless->hitTarget = false;
    endless->node->Add<SizeHint>()->preferred = {44, 40};
    // Hidden until DrawEndlessState asks for it.
    endless->node->SetActive(false);
    _endlessIcon = endless;
}
void ModifierTimerView::DrawEndlessState() {
    timerTF->SetVisible(false);
    _endlessIcon->node->SetActive(true);
}
void ModifierTimerView::DrawActiveState() {
    timerTF->SetVisible(true);
    _endlessIcon->node->SetActive(false);
}

/*
 * Shows and hides a small graphic that turns without end, with a flag that keeps repeated calls
 * from starting a second tween.
 */
#include "features/pastimes/merge/PreloaderSmallV2.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"

PARTS(PreloaderSmallV2, UIComponent, graphic)

void PreloaderSmallV2::Show() {
    if (_visible) return;
    if (!node->activeSelf()) node->SetActive(true);
    _visible = true;
    graphic->SetEnabled(true);
    Tween::KillAll(graphic->node);
    Animate::Turn(graphic->node, -360, 1)->SetEase(Ease::Linear)->SetLoops(-1, LoopType::Incremental);
}

void PreloaderSmallV2::Hide() {
    if (!node->beingDestroyed() && node->activeSelf()) node->SetActive(false);
    // The node is switched off above whatever the flag says; the flag guards only the graphic and
    // its tween.
    if (!std::exchange(_visible, false)) return;
    graphic->SetEnabled(false);
    Tween::KillAll(graphic->node);
}

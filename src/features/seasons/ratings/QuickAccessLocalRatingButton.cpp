/*
 * Draws the shortcut's badge and countdown from a LocalRatingModel, on top of what the base item
 * draws.
 */
#include "features/seasons/ratings/QuickAccessLocalRatingButton.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/ratings/LocalRatingModel.h"

PARTS(QuickAccessLocalRatingButton, TemporaryPanelInternalItem)
TEMPLATE(QuickAccessLocalRatingButton, "Prefabs/Buttons/Legacy/QuickAccessLocalRatingButton")

void QuickAccessLocalRatingButton::DrawItem() {
    TemporaryPanelInternalItem::DrawItem();
    auto* rating = As<LocalRatingModel>(model);
    const HudBadge reward = rating->canGetReward() ? HudBadge::Complete : HudBadge::None;
    // The lock is tested first, so a locked rating shows New even if canGetReward is true;
    // Complete needs an open one.
    button->ShowBadge(rating->isLocked() ? HudBadge::New : reward);
}

void QuickAccessLocalRatingButton::DrawTimer() {
    auto* rating = As<LocalRatingModel>(model);
    button->SetTimer(rating->isCompleted() ? nullptr : rating->timer());
}

/*
 * Puts a local rating's state on its button as a badge and a timer.
 */
#include "features/ratings/QuickAccessLocalRatingButton.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/ratings/LocalRatingModel.h"

PARTS(QuickAccessLocalRatingButton, TemporaryPanelInternalItem)
TEMPLATE(QuickAccessLocalRatingButton, "Prefabs/Buttons/Legacy/QuickAccessLocalRatingButton")

void QuickAccessLocalRatingButton::DrawItem() {
    TemporaryPanelInternalItem::DrawItem();
    auto* rating = As<LocalRatingModel>(model);
    const HudBadge reward = rating->canGetReward() ? HudBadge::Complete : HudBadge::None;
    // Locked comes first: a locked rating shows New even if a reward could be taken.
    button->ShowBadge(rating->isLocked() ? HudBadge::New : reward);
}

void QuickAccessLocalRatingButton::DrawTimer() {
    auto* rating = As<LocalRatingModel>(model);
    // A completed rating passes null, so its timer is not handed to the button.
    button->SetTimer(rating->isCompleted() ? nullptr : rating->timer());
}

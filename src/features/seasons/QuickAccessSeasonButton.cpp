/*
 * Draws the season's shortcut in the panel: the base class draws the item, then the badge is
 * worked out from the season's tasks and rewards.
 */
#include "features/seasons/QuickAccessSeasonButton.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/SeasonModel.h"

PARTS(QuickAccessSeasonButton, TemporaryPanelInternalItem)
TEMPLATE(QuickAccessSeasonButton, "Prefabs/Buttons/QuickAccessSeasonButton")

void QuickAccessSeasonButton::DrawItem() {
    TemporaryPanelInternalItem::DrawItem();
    UpdateNotification();
}

// Once its entities are off, the rating still waits for its end.
void QuickAccessSeasonButton::DrawTimer() {
    auto* season = As<SeasonModel>(model);
    button->SetTimer(season->enableEntities() ? season->timer() : season->GetRatingDelayTimer());
}

void QuickAccessSeasonButton::UpdateNotification() {
    auto* season = As<SeasonModel>(model);
    const int rewards = season->GetAvailableRewardsCount();
    HudBadge badge = rewards > 0 ? HudBadge::Gift : HudBadge::None;
    // Later checks overrule earlier ones, so a completed task beats a new one, and both beat
    // waiting rewards. With 3 rewards and a new task the badge is New.
    if (season->HasNewTask()) badge = HudBadge::New;
    if (season->HasCompletedTask()) badge = HudBadge::Complete;
    button->ShowBadge(badge);
    // Only the gift carries a number. 3 rewards alone show "3"; under another badge the count is
    // blanked, which also removes one left from an earlier draw.
    button->SetCount(badge == HudBadge::Gift ? std::to_string(rewards) : "");
}

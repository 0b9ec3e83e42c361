/*
 * Turns news about the daily bonus, visits and loaded locations into button states and signals,
 * and remembers in the preferences that the playtime rewards window has opened by itself.
 */
#include "features/hud/panels/LeftMiddleHUDPanelModel.h"
#include "engine/platform/Preferences.h"

bool LeftMiddleHUDPanelModel::PlaytimeRewardsWindowForceShown() {
    return Preferences::GetInt(PlaytimeRewardsWindowForceShownKey) == 1;
}
void LeftMiddleHUDPanelModel::SetPlaytimeRewardsWindowForceShown(bool value) {
    Preferences::SetInt(PlaytimeRewardsWindowForceShownKey, value);
}

void LeftMiddleHUDPanelModel::SetDailyBonusNotification(bool hasNotification) {
    hasDailyBonusNotification = hasNotification;
    hasNotification ? dailyBonusButton->Show({.badge = HudBadge::New}) : dailyBonusButton->Hide();
    updateNotificationsSignal.Invoke();
}

void LeftMiddleHUDPanelModel::SetNeighbourVisiting(bool value) {
    // Stored before the signal goes out, since the panel reads the field and not the argument.
    isVisiting = value;
    visitNeighbourSignal.Invoke(value);
}

// The player learns once that there are rewards for playing.
void LeftMiddleHUDPanelModel::onLocationLoaded() {
    onLocationLoadedSignal.Invoke();
    // While the button is hidden nothing is marked as shown, so a later load can still open the
    // window.
    if (!playtimeRewardsButton->visible || PlaytimeRewardsWindowForceShown()) return;
    OnPlaytimeRewardsButtonClick();
    SetPlaytimeRewardsWindowForceShown(true);
}

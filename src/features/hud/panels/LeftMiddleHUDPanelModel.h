/*
 * Holds the states of the left column's buttons and the signals that clicks on them set off. The
 * view binds to the states and calls the click methods, which open nothing themselves but tell
 * whoever listens.
 */
#pragma once
#include "engine/core/Signal.h"
#include "features/hud/HudButtonModel.h"

// A column of features below the player's face. Each shows its button while it has something to offer.
class LeftMiddleHUDPanelModel : public Object {
public:
    // With another key the stored mark would no longer be found, and the window would open by
    // itself once more.
    static constexpr auto PlaytimeRewardsWindowForceShownKey = "playtime_rewards_window_force_shown";
    static bool PlaytimeRewardsWindowForceShown();
    static void SetPlaytimeRewardsWindowForceShown(bool value);

    void ShowDailyBonusButton() { showDailyBonusButtonSignal.Invoke(); }
    void SetDailyBonusNotification(bool hasNotification);
    void OnDailyBonusButtonClick() { showDailyBonusWindowSignal.Invoke(); }
    void OnPlaytimeRewardsButtonClick() { showPlaytimeRewardsWindowSignal.Invoke(); }
    void OnQuestWaveSetButtonClick() { showQuestWaveSetWindowSignal.Invoke(); }
    void OnQuestStoryButtonClick() { ShowQuestStoryWindowSignal.Invoke(); }
    void SetNeighbourVisiting(bool isVisiting);
    void onLocationLoaded();

    Signal<> updateNotificationsSignal, showDailyBonusButtonSignal, showDailyBonusWindowSignal,
        showPlaytimeRewardsWindowSignal, showQuestWaveSetWindowSignal, ShowQuestStoryWindowSignal,
        onLocationLoadedSignal;
    Signal<bool> visitNeighbourSignal;
    // Made together with the model and never replaced, so a view can bind to them once.
    const Ref<HudButtonModel> dailyBonusButton = New<HudButtonModel>(), playtimeRewardsButton = New<HudButtonModel>(),
                              questWaveSetButton = New<HudButtonModel>(), questStoryButton = New<HudButtonModel>();
    // Change isVisiting through SetNeighbourVisiting: the field alone tells nobody, and the wave
    // set button would stay as it was.
    bool hasDailyBonusNotification = false, isVisiting = false;
};

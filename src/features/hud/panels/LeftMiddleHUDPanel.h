/*
 * Declares the left column of buttons, which gets its states and click handlers from the model in
 * Init.
 */
#pragma once
#include "features/hud/HudRoundButton.h"
#include "features/hud/panels/HudButtonsPanel.h"
#include "features/hud/panels/LeftMiddleHUDPanelModel.h"

// Below the player's face: what there is to take today.
class LeftMiddleHUDPanel : public HudButtonsPanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(LeftMiddleHUDPanelModel* value);

    Ref<HudRoundButton> _dailyBonusButton, _playtimeRewardsButton, _questWaveSetButton, _questStoryButton;

private:
    // The argument can be ignored, because the model sets isVisiting before it sends the signal.
    void OnVisit(bool) { DrawQuestWaveSetButton(); }
    void DrawQuestWaveSetButton();
    Ref<LeftMiddleHUDPanelModel> model;
    VIEW(LeftMiddleHUDPanel)
};

/*
 * Dresses the four buttons of the left column and ties each to its state and its click handler in
 * the model. OnCreate gives them their faces and their place; Init then binds them. The wave set
 * button also depends on whether the player is visiting, so a visit and a change of its state both
 * lead to the same drawing method.
 */
#include "features/hud/panels/LeftMiddleHUDPanel.h"
#include "engine/scene/Parts.h"

PARTS(LeftMiddleHUDPanel, HudButtonsPanel, _dailyBonusButton, _playtimeRewardsButton, _questWaveSetButton,
      _questStoryButton)

void LeftMiddleHUDPanel::OnCreate() {
    BasePanel::OnCreate();
    PlaceAt(HudEdge::Left);
    _dailyBonusButton->Dress("🎁", "ui_hud_daily_bonus");
    _playtimeRewardsButton->Dress("⏰", "ui_hud_playtime");
    _questWaveSetButton->Dress("🌊", "ui_hud_wave_set");
    _questStoryButton->Dress("📜", "ui_hud_story");
}

void LeftMiddleHUDPanel::Init(LeftMiddleHUDPanelModel* value) {
    model = value;
    BasePanel::Init();
    struct Line {
        HudRoundButton* button;
        HudButtonModel* state;
        void (LeftMiddleHUDPanelModel::*click)();
    };
    // Each row keeps a button, its state and its handler together, so one loop treats them alike.
    const Line lines[] = {
        {_dailyBonusButton, value->dailyBonusButton, &LeftMiddleHUDPanelModel::OnDailyBonusButtonClick},
        {_playtimeRewardsButton, value->playtimeRewardsButton, &LeftMiddleHUDPanelModel::OnPlaytimeRewardsButtonClick},
        {_questWaveSetButton, value->questWaveSetButton, &LeftMiddleHUDPanelModel::OnQuestWaveSetButtonClick},
        {_questStoryButton, value->questStoryButton, &LeftMiddleHUDPanelModel::OnQuestStoryButtonClick}};
    for (const Line& line : lines) {
        line.button->Bind(line.state);
        line.button->OnButtonClickSignal.Add(value, line.click);
    }
    model->visitNeighbourSignal.Add(this, &LeftMiddleHUDPanel::OnVisit);
    model->questWaveSetButton->changeSignal.Add(this, &LeftMiddleHUDPanel::DrawQuestWaveSetButton);
}

void LeftMiddleHUDPanel::DrawQuestWaveSetButton() {
    // A visit hides the button without touching its state: visible and visiting gives hidden, and
    // when the visit ends the button comes back.
    _questWaveSetButton->SetVisible(model->questWaveSetButton->visible && !model->isVisiting);
}

#pragma once
#include "features/hud/EpisodeButtons.h"
#include "features/hud/QuestBookButton.h"
#include "features/hud/panels/HudButtonsPanel.h"
#include "features/hud/panels/LeftPanelModel.h"

// The lower left corner: where to go, whom to see and what to do.
class LeftPanelView : public HudButtonsPanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(LeftPanelModel* value);
    void SetFollowers(int count) { neighbourButton->ShowBadge(count > 0 ? HudBadge::New : HudBadge::None); }

    Ref<EpisodeAccessButton> episodesAccessButton;
    Ref<QuestBookButton> questBookButton;
    Ref<HudRoundButton> neighbourButton, _quickAccessButton;

private:
    void DrawQuickAccessButton();

    Ref<LeftPanelModel> model;
    VIEW(LeftPanelView)
};

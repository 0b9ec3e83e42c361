#pragma once
#include "features/hud/HudRoundButton.h"
#include "features/hud/panels/LeftPanelModel.h"
#include "features/hud/panels/RightBottomPanelModel.h"

class ArrowPointer;

// To the map. An arrow points at it when a new place has opened.
class EpisodeAccessButton : public HudRoundButton {
public:
    void Init(LeftPanelModel* value);

private:
    void OnShowMapHelperArrow();
    void OnButtonClick();

    Weak<ArrowPointer> arrowPointer;
    VIEW(EpisodeAccessButton)
};

// To the place of an episode that runs, with how much of it is done.
class GoToEpisodeButton : public HudRoundButton {
public:
    void Init(const HudEpisodeButton& episode);

private:
    VIEW(GoToEpisodeButton)
};

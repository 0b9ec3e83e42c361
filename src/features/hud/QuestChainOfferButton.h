#pragma once
#include "features/hud/HudRoundButton.h"

// How many offers run at once stands beside it, and under its badge the rewards that wait.
class QuestChainOfferButton : public HudRoundButton {
protected:
    void OnModelChange() override;

private:
    Ref<TextField> _multiplierIcon;
    VIEW(QuestChainOfferButton)
};

#pragma once
#include "features/hud/panels/TemporaryPanelItem.h"

// The rating's shortcut tells that it can be opened, or that there is something to take.
class QuickAccessLocalRatingButton : public TemporaryPanelInternalItem {
public:
    void DrawItem() override;

protected:
    void DrawTimer() override;

private:
    VIEW(QuickAccessLocalRatingButton)
};

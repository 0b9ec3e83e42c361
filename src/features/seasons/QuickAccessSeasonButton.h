#pragma once
#include "features/hud/panels/TemporaryPanelItem.h"

// The season's shortcut tells of its tasks and rewards.
class QuickAccessSeasonButton : public TemporaryPanelInternalItem {
public:
    void DrawItem() override;

protected:
    void DrawTimer() override;

private:
    void UpdateNotification();

    VIEW(QuickAccessSeasonButton)
};

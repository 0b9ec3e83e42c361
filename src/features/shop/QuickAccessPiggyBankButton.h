#pragma once
#include "features/hud/panels/TemporaryPanelItem.h"

// The bank's shortcut has a badge when the bank is full, and moves when something has been put in.
class QuickAccessPiggyBankButton : public TemporaryPanelInternalItem {
public:
    void DrawItem() override;

private:
    VIEW(QuickAccessPiggyBankButton)
};

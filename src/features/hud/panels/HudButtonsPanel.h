#pragma once
#include "ui/controls/BasePanel.h"

// A row or column of round buttons at an edge of the screen, behind which it slides away.
enum class HudEdge { LowerLeft, LowerRight, Left };
class HudButtonsPanel : public BasePanel {
protected:
    static constexpr float panelGap = 33, panelEdge = 34, panelFoot = 52;

    void PlaceAt(HudEdge edge);
    Vec2 GetShowPosition(float value) const override;

private:
    bool sideways = false;
    VIEW(HudButtonsPanel)
};

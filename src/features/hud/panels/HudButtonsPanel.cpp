/*
 * Lays out a strip of round buttons, as a column at the left edge or as a row in a lower corner,
 * and chooses the axis along which it slides away. PlaceAt sets the direction and the hidden
 * position; GetShowPosition then puts the sliding value on x for a column and on y for a row, and
 * leaves the other coordinate alone.
 */
#include "features/hud/panels/HudButtonsPanel.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/hud/HudRoundButton.h"
#include "ui/buttons/ButtonFace.h"

PARTS(HudButtonsPanel, BasePanel)

// Buttons that don't show take no room.
void HudButtonsPanel::PlaceAt(HudEdge at) {
    sideways = at == HudEdge::Left;
    // The direction is set before this return, because GetShowPosition needs it even when the
    // layout is left as it is.
    if (IsPlaced(node)) return;
    if (sideways) {
        auto* column = node->Need<Column>();
        column->spacing = {panelGap, panelGap};
        column->padding = {panelEdge, 0, panelEdge, 0};
        column->align = {0.5f, 1};
        node->SetAnchors({0, 0}, {0, 1});
        node->SetPivot({0, 0.5f});
        node->SetOffsets({0, 220}, {HudRoundButton::Size + 2 * panelEdge, -260});  // below the count of the villagers
        hidePosition = -(HudRoundButton::Size + 2 * panelEdge + 60);
        return;
    }
    const bool right = at == HudEdge::LowerRight;
    // One point serves as alignment, anchor and pivot, so the row grows inwards from its corner.
    const Vec2 corner{right ? 1.f : 0.f, 0};
    node->Need<FitToContent>()->width = true;  // before the row, which then works with the new width
    auto* row = node->Need<Row>();
    row->spacing = {HudRoundButton::TimerWidth - HudRoundButton::Size + 4, 0};  // for their captions
    row->padding = {panelEdge, panelFoot, panelEdge, 0};
    row->align = corner;
    node->SetAnchors(corner, corner);
    node->SetPivot(corner);
    node->SetSizeDelta({0, 230});
    node->SetAnchoredPosition({});
    // The row is 230 high, so 260 down leaves it 30 below the edge.
    hidePosition = -260;
}

Vec2 HudButtonsPanel::GetShowPosition(float value) const {
    return sideways ? Vec2{value, node->anchoredPosition().y} : Vec2{node->anchoredPosition().x, value};
}

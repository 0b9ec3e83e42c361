/*
 * Fills a hint with cost cells in place of text, and draws a line through a list of points. The
 * line is made of separate quads, one for each pair of neighbouring points that differ.
 */
#include "ui/hints/HintContents.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/DefaultLayout.h"
#include "ui/controls/TextField.h"

PARTS(FarmRadialItemHint, HintBaseView, ingredientsLoader)
PARTS(EventResourceLabel, InteractiveUIComponent, EventLabel)
PARTS(UILine, Graphic, thickness)
TEMPLATE(FarmRadialItemHint, "Prefabs/Hints/HintViews/FarmRadialItemHint")

void FarmRadialItemHint::OnCreate() {
    HintBaseView::OnCreate();
    title->SetVisible(false);
    description->SetVisible(false);
    SetVerticalOffset(8);
    if (!ingredientsLoader->node->Get<LayoutGroup>()) ingredientsLoader->node->Add<ItemBoard>()->chipSize = 104;
}

void FarmRadialItemHint::Init(const std::string& text, const AbstractItemLoader::Data& costs) {
    HintBaseView::Init(text, "", 8);
    ingredientsLoader->Init("small-cost-item");
    ingredientsLoader->SetData(costs);
    ingredientsLoader->DrawLoader();
    // Comes last because the layout has to take in the cells just drawn.
    UpdateSize();
}

void UILine::Draw(Painter& painter, const Rect& rect) {
    // Starts at the second point, so an empty list or a single point draws nothing.
    for (size_t i = 1; i < Points.size(); ++i) {
        // Points are shares of the rectangle: (0.5, 1) in one of 200 by 100 at the origin is (100,
        // 100).
        const Vec2 from{rect.x + Points[i - 1].x * rect.width, rect.y + Points[i - 1].y * rect.height},
            to{rect.x + Points[i].x * rect.width, rect.y + Points[i].y * rect.height};
        const Vec2 way = to - from;
        // Equal neighbours have no direction, and the length is a divisor below.
        if (way.length() <= 0) continue;
        // Perpendicular to the way and half the thickness long: for a way of (30, 40) and
        // thickness 10 it is (-40, 30) * 0.1 = (-4, 3), of length 5.
        const Vec2 side = Vec2{-way.y, way.x} * (thickness / 2 / way.length());
        const Vertex quad[] = {{from - side, {}, color()}, {from + side, {}, color()}, {to + side, {}, color()},
                               {from - side, {}, color()}, {to + side, {}, color()},   {to - side, {}, color()}};
        painter.DrawTriangles(nullptr, quad, 6);
    }
}

/*
 * Puts four arrows around the placement cursor and turns a press on one into a one-cell step of
 * that cursor. Init makes the arrows, gives each its direction and subscribes to their signals; a
 * press then reaches OnUseArrowHandler, which tests the new cell against the layout before it
 * moves the cursor model. AlignArrows sets the arrows at the edges of the footprint being placed.
 * SetModel must have supplied the cursor model before the first press.
 */
#include "world/renderers/ObjectMoveArrowsView.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

namespace {
// A broad arrow along the cells.
class StepArrow : public Graphic {
public:
    Vec2 way{1, 0};
    void Draw(Painter& painter, const Rect& rect) override {
        // side is way turned a quarter to the left: {1, 0} gives {0, 1}. Points can then be given
        // as along and across for whichever direction.
        const Vec2 middle = rect.center(), side{-way.y, way.x};
        auto shape = [&](float grow, const Color& color) {
            auto at = [&](float along, float across) {
                return Vertex{middle + way * along + side * across, {}, color};
            };
            // grow pushes the outline outwards: at 3.6 the tip goes from 14 to 19.4 and half the
            // stem from 5 to 8.6.
            const float tip = 14 + grow * 1.5f, back = -2 - grow, head = 12.5f + grow * 1.5f, stem = 5 + grow,
                        end = -11 - grow;
            // Three triangles: the head, then two that make up the stem between back and end.
            const Vertex parts[] = {at(tip, 0),    at(back, head), at(back, -head), at(back, stem), at(back, -stem),
                                    at(end, stem), at(end, stem),  at(end, -stem),  at(back, -stem)};
            painter.DrawTriangles(nullptr, parts, 9);
        };
        // Largest first, so that each smaller shape leaves a rim of the one below. The tint goes
        // to the last alone.
        shape(3.6f, Color{0.2f, 0.3f, 0.1f, 0.35f});
        shape(2.4f, Color::Hex(0xffffff));
        shape(0, Color::Hex(0xf6b22e) * color());
    }
    VIEW(StepArrow)
};
}  // namespace

PARTS(StepArrow, Graphic)
PARTS(ObjectMoveArrowsView, UIComponent, OPTIONAL, topLeftArrow, topRightArrow, bottomRightArrow, bottomLeftArrow)
TEMPLATE(ObjectMoveArrowsView, "Prefabs/Panels/ObjectMoveArrowsView")

void ObjectMoveArrowsView::MakeArrows() {
    node->Need<Canvas>()->order = 1 << 20;
    auto arrow = [this](Ref<ObjectMoveArrow>& made, const char* name, Vec2 way) {
        // An arrow that is already set is kept, so a repeated call makes no second one.
        if (made) return;
        SceneObject* object = SceneObject::Make(name, node);
        object->SetSizeDelta({38, 34});
        object->Add<StepArrow>()->way = way;
        made = object->Add<ObjectMoveArrow>();
    };
    // The pair also has a length of about 1, so the arrow keeps its size when drawn along it.
    constexpr float x = 0.894f, y = 0.447f;  // a cell is twice as wide as high
    arrow(topLeftArrow, "topLeftArrow", {-x, y});
    arrow(topRightArrow, "topRightArrow", {x, y});
    arrow(bottomRightArrow, "bottomRightArrow", {x, -y});
    arrow(bottomLeftArrow, "bottomLeftArrow", {-x, -y});
}

void ObjectMoveArrowsView::Init(LocationIsometricLayout* layout) {
    MakeArrows();
    locationIsometricLayout = layout;
    topLeftArrow->SetArrowDirection(MoveDirection::HorizontalLeft);
    topRightArrow->SetArrowDirection(MoveDirection::VerticalTop);
    bottomRightArrow->SetArrowDirection(MoveDirection::HorizontalRight);
    bottomLeftArrow->SetArrowDirection(MoveDirection::VerticalBottom);
    for (auto& arrow : {topLeftArrow, topRightArrow, bottomRightArrow, bottomLeftArrow})
        arrow->onUseArrowSignal.Add(this, &ObjectMoveArrowsView::OnUseArrowHandler);
}

void ObjectMoveArrowsView::OnUseArrowHandler(MoveDirection direction) {
    float x = isoCursorModel->isoX(), y = isoCursorModel->isoY();
    const bool horizontal = direction == MoveDirection::HorizontalLeft || direction == MoveDirection::HorizontalRight;
    // y grows towards the bottom left: from (3, 5), VerticalTop leads to (3, 4) and
    // HorizontalRight to (4, 5).
    if (horizontal) x += direction == MoveDirection::HorizontalRight ? 1.f : -1.f;
    else y += direction == MoveDirection::VerticalBottom ? 1.f : -1.f;
    // Tests just the coordinate that changes; 0 takes the place of the other.
    if (!locationIsometricLayout->IsInGridBounds(horizontal ? x : 0, horizontal ? 0 : y)) return;
    // The model moves before the signal, so listeners already find the new position in it.
    isoCursorModel->Move(x, y);
    isoCursorModel->OnUpdatePositionByArrowsSignal.Invoke(x, y);
}

void ObjectMoveArrowsView::AlignArrows(int isoWidth, int isoHeight) {
    const auto w = static_cast<float>(isoWidth), h = static_cast<float>(isoHeight);
    const Vec2 size = topLeftArrow->size() / 2;
    // Each arrow belongs to the middle of one edge. For a footprint of 2 by 4 the points are (1,
    // 0), (0, 2), (1, 4) and (2, 2), in the order of these lines.
    topRightArrow->node->SetPosition(IsometricUtil::WorldToScreen(w / 2, 0) + Vec2{size.x, size.y + 5});
    topLeftArrow->node->SetPosition(IsometricUtil::WorldToScreen(0, h / 2) + Vec2{-size.x, size.x});
    bottomLeftArrow->node->SetPosition(IsometricUtil::WorldToScreen(w / 2, h) - size);
    bottomRightArrow->node->SetPosition(IsometricUtil::WorldToScreen(w, h / 2) + Vec2{size.y + 10, -size.y + 4});
}

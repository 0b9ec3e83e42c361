/*
 * Draws an arrow that fills from its foot and then runs a callback once. StartAnimationByPosition
 * shows the arrow and stores the callback, and OnFrame moves the fill on for as long as one is
 * stored, so the callback is also the sign that the arrow is running. StopAnimation drops it
 * uncalled. The one arrow node is made in OnCreate and hidden between runs.
 */
#include "world/renderers/AnimationArrow.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

namespace {
constexpr float fillSeconds = 1 / 3.f, size = 34;

// An arrow upwards, filled from its foot.
class LiftingArrow : public WorldGraphic {
public:
    LiftingArrow() {
        layer = DrawLayer::AboveObjects;
        order = 9999;
    }
    Rect localBounds() const override { return {-size, -4, 2 * size, 2 * size}; }
    void Draw(Painter& painter, const Rect&) override {
        Shape(painter, 3.5f, 1, Color::Hex(0xffffff));
        Shape(painter, 0, 1, Color::Hex(0xdcd2b4));
        Shape(painter, 0, filled, Color::Hex(0xf6b22e));
    }
    float filled = 0;

private:
    static void Shape(Painter& painter, float edge, float part, const Color& color) {
        // With no edge the neck is at 23.8 and the tip at 49.3, so half a fill reaches 24.65, just
        // into the head.
        const float neck = size * 0.7f, top = size * 1.45f, stem = size * 0.24f + edge,
                    head = size * 0.62f + edge * 1.7f, reach = -edge + (top + 2 * edge) * part;
        painter.DrawRect({-stem, -edge, 2 * stem, std::min(reach, neck) + edge}, color);
        const float from = neck - edge, to = top + edge * 1.6f, up = std::min(reach, to);
        if (up <= from) return;
        // The head narrows evenly to nothing at the tip, so a part-filled head is cut off flat at
        // this width.
        const float width = head * (to - up) / (to - from);
        const Vertex low[3] = {{{-head, from}, {}, color}, {{head, from}, {}, color}, {{width, up}, {}, color}};
        const Vertex high[3] = {{{-head, from}, {}, color}, {{width, up}, {}, color}, {{-width, up}, {}, color}};
        painter.DrawTriangles(nullptr, low, 3);
        painter.DrawTriangles(nullptr, high, 3);
    }
    VIEW(LiftingArrow)
};
}  // namespace

PARTS(LiftingArrow, WorldGraphic)
PARTS(AnimationArrow, Component)

void AnimationArrow::OnCreate() {
    Singleton::OnCreate();
    image = SceneObject::Make("LiftingArrow", node);
    image->Add<LiftingArrow>();
    image->SetActive(false);
}

void AnimationArrow::StartAnimationByPosition(Vec2 position, std::function<void()> callback) {
    image->SetWorldPosition(position + Vec2{0, 30});
    image->SetActive(true);
    onFinish = std::move(callback);
    seconds = 0;
}

void AnimationArrow::StopAnimation() {
    onFinish = nullptr;
    image->SetActive(false);
}

void AnimationArrow::OnFrame() {
    if (!onFinish) return;
    seconds += Time::frameTime;
    // The fill runs at double speed: full after a sixth of a second, it stays so for another
    // sixth.
    image->Get<LiftingArrow>()->filled = std::min(seconds / fillSeconds * 2, 1.f);
    image->MarkChanged();
    if (seconds < fillSeconds) return;
    // Taken out first, because StopAnimation clears the member; called last, so that it may start
    // the arrow anew.
    auto finish = std::exchange(onFinish, nullptr);
    StopAnimation();
    finish();
}

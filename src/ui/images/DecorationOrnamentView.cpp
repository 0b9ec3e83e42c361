/*
 * Paints one white flourish into a texture, keeps it for later calls and hands it to pictures that
 * have no sprite yet. Creating a view dresses its own picture, and the static Dress does the same
 * for one from elsewhere; tint and layout room go with it.
 */
#include "ui/images/DecorationOrnamentView.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(DecorationOrnamentView, UIContainer, decoration)

static constexpr Vec2 flourishSize{360, 28};

// White, so that it takes any colour: three lozenges between two long tips.
static Sprite* FlourishSprite() {
    // The reference is on the heap and is never deleted, so the sprite stays until the program
    // ends.
    static auto& flourish = *new Ref<Sprite>;
    if (flourish) return flourish;
    const KeptForGood kept;
    auto texture = PaintTexture(flourishSize, 2, [](Painter& painter) {
        auto lozenge = [&](float from, float widest, float to, float half) {
            const Vec2 middle = flourishSize / 2;
            const Vertex left{middle + Vec2{from, 0}, {}, {}}, right{middle + Vec2{to, 0}, {}, {}};
            const Vertex top{middle + Vec2{widest, half}, {}, {}}, foot{middle + Vec2{widest, -half}, {}, {}};
            const Vertex corners[] = {left, top, right, left, foot, right};
            painter.DrawTriangles(nullptr, corners, 6);
        };
        // The middle of the canvas is (180, 14): a half height of 13 stays within 28, and the long
        // tips at 180 just reach both edges.
        lozenge(-13, 0, 13, 13);
        for (float side : {-1.f, 1.f}) {
            lozenge(side * 22, side * 29, side * 36, 7);
            lozenge(side * 44, side * 54, side * 180, 3);
        }
    });
    // The rectangle is in texture pixels: 360 by 28 painted at 2 is 720 by 56.
    const Rect whole{0, 0, flourishSize.x * 2, flourishSize.y * 2};
    flourish = New<Sprite>(texture.get(), whole, Vec2{0.5f, 0.5f}, 2.f);
    return flourish;
}

static void AskForRoom(SceneObject* node) {
    auto* size = node->Need<SizeHint>();
    size->ignore = false;
    size->least = {-1, flourishSize.y};
    size->preferred = flourishSize;
}

void DecorationOrnamentView::Dress(Picture* picture) {
    // A picture with its own sprite keeps its colour and room as well.
    if (picture->sprite()) return;
    picture->SetSprite(FlourishSprite());
    picture->SetColor(Color::Hex(0xd2b48a));
    picture->keepAspect = true;
    picture->hitTarget = false;
    AskForRoom(picture->node);
}

void DecorationOrnamentView::OnCreate() {
    UIContainer::OnCreate();
    FillUnplaced(decoration);
    Dress(decoration);
    // AskForRoom overwrites a hint, so one that is already on the node is left alone.
    if (!node->Get<SizeHint>()) AskForRoom(node);
}

void DecorationOrnamentView::SetColor(const std::string& htmlColor) {
    Color parsed;
    if (Color::Parse(htmlColor, &parsed)) decoration->SetColor(parsed);
}

/*
 * Lays dots along an arc between two points, or at points given one by one. The dot handed in
 * becomes the first of the path and is copied for the others, so once placed it lives under the
 * new path object. With animation, the dots' fades are strung on one shared sequence, which Clear
 * stops before it destroys the children. A dot that comes without pictures gets a painted disc,
 * with a disabled picture over it.
 */
#include "ui/controls/Pathway.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(PathNode, UIContainer, OPTIONAL, background, foreground)
PARTS(PathwayRenderer, UIContainer)
TEMPLATE(PathNode, "Prefabs/PathNode")

static constexpr float pi = 3.14159265f, degrees = 180 / pi;

// Paints the disc once and keeps it on the heap, so it isn't destroyed at exit. Each circle is a
// fan of 32 triangles, and the circle of radius 12 over that of 15 leaves a rim 3 wide.
static Sprite* DotSprite() {
    static auto& dot = *new Ref<Sprite>;
    if (dot) return dot;
    const KeptForGood kept;
    auto texture = PaintTexture({32, 32}, 2, [](Painter& painter) {
        constexpr int parts = 32;
        for (auto [radius, color] : {std::pair{15.f, Color::Hex(0xa8701e)}, {12.f, Color::Hex(0xfffdf7)}})
            for (int i = 0; i < parts; ++i) {
                auto at = [&](int part) {
                    return Vec2{16, 16} + Vec2{std::cos(static_cast<float>(part) * 2 * pi / parts),
                                               std::sin(static_cast<float>(part) * 2 * pi / parts)} *
                                              radius;
                };
                const Vertex slice[] = {{{16, 16}, {}, color}, {at(i), {}, color}, {at(i + 1), {}, color}};
                painter.DrawTriangles(nullptr, slice, 3);
            }
    });
    dot = New<Sprite>(texture.get(), Rect{0, 0, 64, 64}, Vec2{0.5f, 0.5f}, 2.f);
    return dot;
}

void PathNode::OnCreate() {
    UIContainer::OnCreate();
    if (!background) {
        background = SceneObject::Make("background", node)->Add<Picture>();
        background->node->Fill();
        background->hitTarget = false;
        background->SetSprite(DotSprite());
        background->keepAspect = true;
        if (node->size() == Vec2()) node->SetSizeDelta({26, 26});
    }
    if (!foreground) {
        foreground = SceneObject::Make("foreground", node)->Add<Picture>();
        foreground->node->Fill();
        foreground->hitTarget = false;
        foreground->keepAspect = true;
        foreground->SetEnabled(false);
    }
}

float PathNode::alpha() const { return background->alpha(); }
void PathNode::SetAlpha(float value) {
    background->SetAlpha(value);
    foreground->SetAlpha(value);
}
void PathNode::SetImage(Sprite* sprite) {
    foreground->SetSprite(sprite);
    foreground->SetEnabled(sprite);
}
void PathNode::SetImageWithoutBackground(Sprite* sprite) {
    SetImage(sprite);
    // alpha() still reads the disabled background, which works because SetAlpha sets both
    // pictures.
    background->SetEnabled(false);
}

// The dots stand in the middles of equal steps of an arc, so none is on an end.
SceneObject* PathwayRenderer::RenderPathBetweenPoints(Vec2 from, Vec2 to, PathNode* pathNode, bool withAnimation,
                                                      const std::string& orientation) {
    const Vec2 way = to - from;
    const float chord = way.length();
    if (chord == 0) return nullptr;
    // The radius is negative and so is the angle, about -1.97, which makes radius * angle a
    // positive arc length of about 1.18 chords. A chord of 200 gives 236 / 40, so 6 dots; one
    // under about 16 gives none.
    const float radius = -RATIO_RADIUS_CHORD * chord, angle = 2 * std::asin(0.5f * chord / radius);
    const int count = static_cast<int>(std::nearbyint(radius * angle / STEP_LENGTH));
    const float first = (pi - angle) / 2;
    auto onCircle = [&](float at) { return Vec2{radius * std::cos(at), radius * std::sin(at)}; };

    SceneObject* path = SceneObject::Make("Path", node);
    path->SetSizeDelta({});
    for (int i = 0; i < count; ++i) {
        PathNode* dot = i ? Templates::Copy(pathNode, path) : pathNode;
        if (!i) dot->node->SetParent(path);
        // Measured from the arc's start, the dots run from {0, 0} towards {chord, 0} and bulge to
        // positive y. The scale and rotation after the loop turn this to the real direction.
        dot->node->SetPosition(onCircle(first) -
                               onCircle(first + angle / static_cast<float>(count) * (static_cast<float>(i) + 0.5f)));
        if (withAnimation) FadeIn(dot, count, i);
    }
    if (orientation != ORIENTATION_LEFT) path->SetScale({1, -1});
    // The arctangent covers only half a turn, so the sign of way.y picks the half: {1, 1} gives 90
    // - 45 = 45, and {1, -1} gives -90 + 45 = -45.
    path->SetRotation((way.y >= 0 ? 90.f : -90.f) - std::atan(way.x / way.y) * degrees);
    return path;
}

void PathwayRenderer::FadeIn(PathNode* dot, int count, int index) {
    dot->SetAlpha(0);
    // A path drawn while another still fades in adds its fades to the same sequence.
    if (!sequenceAnimation || !sequenceAnimation->active()) sequenceAnimation = New<Sequence>();
    // For 6 dots this is 6 * 0.17 * 0.9, about 0.92 seconds.
    if (index == 0) animationStartSignal.Invoke(static_cast<float>(count) * ANIMATION_DELAY * 0.9f);
    sequenceAnimation->Append(Animate::Fade(dot, 1, ANIMATION_DELAY));
}

void PathwayRenderer::StopAnimation() {
    if (auto running = std::exchange(sequenceAnimation, nullptr)) running->Kill(true);
}

void PathwayRenderer::Join(const SceneObject* from, const SceneObject* to, bool withAnimation, bool open) {
    auto* dot = Templates::Create<PathNode>("Prefabs/PathNode", node);
    if (!open) dot->background->SetColor(Color::Hex(0xb39b7a));
    if (SceneObject* path = RenderPath(from, to, dot, withAnimation, ORIENTATION_LEFT))
        path->SetPosition(from->position());
    if (dot->node->parent() == node) dot->node->Destroy();  // the way is too short for a dot
}

void PathwayRenderer::Clear() {
    StopAnimation();
    node->DestroyChildren();
}

SceneObject* PathwayRenderer::DrawPath(const std::vector<Vec2>& points, PathNode* pathNode) {
    SceneObject* path = SceneObject::Make("Path", node);
    path->SetAnchors({0, 1}, {0, 1});
    path->SetSizeDelta({});
    bool first = true;
    for (Vec2 point : points) {
        // With no points, the path stays empty and pathNode stays where it was.
        PathNode* dot = std::exchange(first, false) ? pathNode : Templates::Copy(pathNode, path);
        dot->node->SetParent(path);
        dot->node->SetAnchors({0, 1}, {0, 1});
        dot->node->SetPivot({0.5f, 0.5f});
        dot->node->SetAnchoredPosition(point);
    }
    return path;
}

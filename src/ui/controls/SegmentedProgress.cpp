/*
 * Draws a bar of equal steps and a ring that fills. Initialize puts maxLevel - 1 nodes into
 * _nodes, sizes the filling by the node of the current level and ticks the nodes reached; SetLevel
 * keeps those nodes and animates the filling. The ring stores progress apart from the share it
 * draws, and DrawFill picks the colour from progress. Both build missing optional parts in
 * OnCreate, which has to run first because the other methods use fill and progressImage unchecked.
 */
#include "ui/controls/SegmentedProgress.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

PARTS(Node, Component)
PARTS(ToggleCompleteNode, Node, OPTIONAL, _completeMark)
PARTS(SegmentedProgress, Component, OPTIONAL, fill, nodeMaskPrefab, nodeBackgroundContainer, nodeBackgroundPrefab)
PARTS(CircleProgress, InteractiveUIComponent, lowProgressValue, mediumProgressValue, lowProgressColor,
      mediumProgressColor, highProgressColor, OPTIONAL, progressImage)

static constexpr float beyondNode = 10;  // of a finished step's filling

// A gap as high as the bar parts its steps; a finished one gets its tick there. The filling ends behind the gap.
void ToggleCompleteNode::OnCreate() {
    if (!_completeMark) {
        // With the pivot at the left, the gap reaches from the node's position to beyondNode
        // further right, which is where CalcFillSize ends the filling.
        node->SetPivot({0, 0.5f});
        node->SetSizeDelta({beyondNode, 34});
        auto* gap = node->Need<Picture>();
        gap->SetColor(Color::Hex(0xfffcf4));
        gap->hitTarget = false;
        _completeMark = SceneObject::Make("completeMark", node);
        _completeMark->SetSizeDelta({44, 44});
        _completeMark->Add<PlateView>()->plate = Plate::GoodBadge;
        auto* tick = SceneObject::Make("tick", _completeMark)->Add<SignView>();
        tick->node->Fill(8, 8, 8, 8);
        tick->sign = Sign::Tick;
    }
    // This hides a mark that was given as well as one made here, until SetCompleted shows it.
    _completeMark->SetActive(false);
}
void ToggleCompleteNode::SetCompleted() { _completeMark->SetActive(true); }

void SegmentedProgress::OnCreate() {
    if (!fill) {
        node->Need<PlateView>()->plate = Plate::Bar;
        fill = SceneObject::Make("fill", node);
        // Both anchors sit at the left edge and span the height, so sizeDelta().x is the filling's
        // whole width while y is only a correction to the height. DrawFill and SetLevel therefore
        // change x and carry y over.
        fill->SetAnchors({0, 0}, {0, 1});
        fill->SetPivot({0, 0.5f});
        fill->Add<PlateView>()->plate = Plate::BarFilling;
    }
    if (!nodeBackgroundContainer) {
        nodeBackgroundContainer = SceneObject::Make("nodes", node);
        nodeBackgroundContainer->Fill();
        nodeBackgroundContainer->SetPivot({0, 0.5f});
    }
    // Zero means that no mask was given; width() then reads the bar's own size at each call.
    _nodeWidth = nodeMaskPrefab ? nodeMaskPrefab->size().x : 0;
}

float SegmentedProgress::width() const { return _nodeWidth > 0 ? _nodeWidth : node->size().x; }

void SegmentedProgress::Initialize(int level, int maxLevel) {
    // Without this a second Initialize would add its nodes to the old ones, and a running
    // animation would go on resizing the filling.
    Clear();
    _level = level;
    // Nodes stand between steps, not at the ends: a width of 400 and a maxLevel of 4 put them at
    // 100, 200 and 300. A maxLevel of 1 or less makes none.
    for (int i = 1; i < maxLevel; ++i) {
        SceneObject* made = nodeBackgroundPrefab
                                ? Templates::Copy(nodeBackgroundPrefab.get(), nodeBackgroundContainer)
                                : Templates::Make<ToggleCompleteNode>("node", nodeBackgroundContainer)->node;
        if (!nodeBackgroundPrefab) made->SetAnchors({0, 0.5f}, {0, 0.5f});
        made->SetX(width() * static_cast<float>(i) / static_cast<float>(maxLevel));
        _nodes.emplace_back(made);
    }
    // The filling is measured from the nodes' positions, so it can be drawn only after the loop
    // has placed them.
    DrawFill();
    MarkNodes();
}

// With nodes at 100, 200 and 300 in a bar of 400, level 2 reads the second node and gives 200 + 10
// = 210. Level 4 has no node behind it and gives the full 400; zero or less gives 0.
float SegmentedProgress::CalcFillSize() const {
    if (_level <= 0) return 0;
    return _level - 1 < static_cast<int>(_nodes.size())
               ? _nodes[static_cast<size_t>(_level) - 1]->position().x + beyondNode
               : width();
}

void SegmentedProgress::DrawFill() { fill->SetSizeDelta({CalcFillSize(), fill->sizeDelta().y}); }

void SegmentedProgress::MarkNodes() {
    // The last level has no node, so the index is held at the last one, which is then marked twice
    // without effect. The check for an empty list keeps size() - 1 from wrapping around. Copies of
    // a prefab may lack a ToggleCompleteNode and are passed over.
    for (int i = 0; i < _level && !_nodes.empty(); ++i)
        if (auto* one = _nodes[std::min(static_cast<size_t>(i), _nodes.size() - 1)]->Get<ToggleCompleteNode>())
            one->SetCompleted();
}

void SegmentedProgress::SetLevel(int level) {
    // An unchanged level is redrawn at once, with no animation and no OnComplete from this call.
    if (level == _level) return DrawFill();
    _level = level;
    // The former animation has to stop, or two would set the same size.
    Tween::KillAll(fill);
    Animate::Size(fill, {CalcFillSize(), fill->sizeDelta().y}, 0.3f)->OnComplete([this] { OnComplete.Invoke(); });
    MarkNodes();
}

// _level and the filling's size stay as they were; Initialize sets both anew after calling this.
void SegmentedProgress::Clear() {
    Tween::KillAll(fill);
    while (!_nodes.empty()) {
        _nodes.back()->Destroy();
        _nodes.pop_back();
    }
}

// The ring

static Sprite* RingSprite() {
    // The reference lives on the heap and is not deleted, so no destructor runs for it at exit.
    // Both pictures of a ring share the one sprite.
    static auto& ring = *new Ref<Sprite>;
    if (ring) return ring;
    const KeptForGood kept;
    auto texture = PaintTexture({128, 128}, 2, [](Painter& painter) {
        // The ring is 96 flat pieces of two triangles, between radius 44 and 62 around the middle
        // of a 128 square. The last piece ends at a full turn, where the first began.
        constexpr int parts = 96;
        for (int i = 0; i < parts; ++i) {
            auto at = [](int part, float radius) {
                return Vec2{64, 64} + Vec2{std::cos(static_cast<float>(part) * 6.2831853f / parts),
                                           std::sin(static_cast<float>(part) * 6.2831853f / parts)} *
                                          radius;
            };
            const Vertex quad[] = {{at(i, 44), {}, {}}, {at(i, 62), {}, {}},     {at(i + 1, 62), {}, {}},
                                   {at(i, 44), {}, {}}, {at(i + 1, 62), {}, {}}, {at(i + 1, 44), {}, {}}};
            painter.DrawTriangles(nullptr, quad, 6);
        }
    });
    ring = New<Sprite>(texture.get(), Rect{0, 0, 256, 256}, Vec2{0.5f, 0.5f}, 2.f);
    return ring;
}

void CircleProgress::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (progressImage) return;
    // The node's own picture becomes the pale full ring, and the child above it shows the share.
    auto* under = node->Need<Picture>();
    under->SetSprite(RingSprite());
    under->SetColor(Color::Hex(0xd8c19a));
    under->keepAspect = true;
    progressImage = SceneObject::Make("progressImage", node)->Add<Picture>();
    progressImage->node->Fill();
    progressImage->SetSprite(RingSprite());
    progressImage->mode = PictureMode::Filled;
    progressImage->fill = Fill::Radial;
    progressImage->hitTarget = false;
    progressImage->keepAspect = true;
    progressImage->SetFillAmount(0);
}

void CircleProgress::Init(bool redraw) {
    // The flag outlasts this call: it decides how later values above 1 are treated.
    withRedraw = redraw;
    Init();
    Clear();
}

void CircleProgress::Init(float value, bool withAnimation) {
    // For 1.25, withRedraw draws 0.25 and keeps 1.25 as progress; without it both become 1.
    const float drawn = value <= 1 ? value : withRedraw ? value - std::floor(value) : 1;
    progress = withRedraw ? value : std::min(value, 1.f);
    if (tween) tween->Kill();
    // progress already holds the final value here, so the colour is the target's from the first
    // update while the arc still grows.
    if (withAnimation) tween = Animate::Fill(progressImage.get(), drawn, 1.5f)->OnUpdate([this] { DrawFill(); });
    else {
        progressImage->SetFillAmount(drawn);
        DrawFill();
    }
}

void CircleProgress::DrawFill() {
    // With the default limits 0.2 takes the low colour, 0.5 the medium and 0.8 the high one; 1.2
    // counts as 0.2. The stored alpha is put back in because the theme colours carry their own.
    const float share = progress > 1 ? progress - std::floor(progress) : progress;
    const Color& color = share < lowProgressValue                                  ? lowProgressColor
                         : share > lowProgressValue && share < mediumProgressValue ? mediumProgressColor
                                                                                   : highProgressColor;
    progressImage->SetColor(color.WithAlpha(_alpha));
}

void CircleProgress::SetAlpha(float value) {
    _alpha = value;
    progressImage->SetAlpha(value);
}

void CircleProgress::Clear() {
    // A running animation would otherwise fill the emptied ring again.
    if (tween) tween->Kill();
    progress = 0;
    progressImage->SetFillAmount(0);
}

/*
 * Draws small scenes into a screen in memory and judges them by single pixels. Tests build sprites
 * and groups with Add and Group, change their fields and call See, which steps the engine once and
 * names the colour at a point with a letter. As each look moves time on by 0.02, looking also
 * drives the particles.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Particles.h"
#include "engine/scene/SpriteSkew.h"

namespace {
// 200 x 200 pixels, one for a unit; the middle of the screen is the place (0, 0).
struct WorldTest : testing::Test {
    void SetUp() override {
        screen = Screen::InMemory(200, 200);
        Engine::Start(screen);
        // The size is half the visible height: 100 units up and 100 down fill the 200 pixels.
        SceneObject::Make("camera")->Add<Camera>()->SetSize(100);
    }
    void TearDown() override {
        // The fixture's own sprite and screen would count as alive if they were still held at the
        // sweep.
        white = nullptr;
        Engine::Stop();
        screen = nullptr;
        Object::Sweep();
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
    SpriteView* Add(SceneObject* parent, Vec2 at, Color color, int order = 0) {
        auto* view = SceneObject::Make("box", parent)->Add<SpriteView>();
        view->SetSprite(white);
        view->SetColor(color);
        view->order = order;
        view->node->SetPosition(at);
        return view;
    }
    DrawGroup* Group(int order) {
        auto* group = SceneObject::Make("group")->Add<DrawGroup>();
        group->order = order;
        return group;
    }
    char See(float x, float y) {
        Engine::Step(0.02f);
        const Color color = screen->PixelAt(100 + int(x), 100 + int(y));
        // White is asked for first because it is full of red too. A colour dimmer than 0.9 reads
        // as '.'.
        return color.r > 0.9f && color.g > 0.9f ? 'w' : color.r > 0.9f ? 'r' : color.b > 0.9f ? 'b' : '.';
    }
    Ref<Screen> screen;
    Ref<Sprite> white = New<Sprite>(New<Texture>(20, 20, std::vector<uint8_t>(1600, 255)).get());  // about its middle
    const Color red{1, 0, 0}, blue{0, 0, 1};
};
}  // namespace

TEST_F(WorldTest, GroupsLieByTheirOrderAndSortInside) {
    auto *back = Group(1), *front = Group(2);
    Add(front->node, {0, 0}, red);
    Add(back->node, {5, 0}, blue, 100);
    EXPECT_EQ(See(0, 0), 'r');
    // Blue reaches from -5 to 15 and red only to 10, so 12 shows blue alone.
    EXPECT_EQ(See(12, 0), 'b');
    back->order = 3;
    EXPECT_EQ(See(0, 0), 'b');
    front->layer = DrawLayer::AboveObjects;
    EXPECT_EQ(See(0, 0), 'r');
    Add(front->node, {0, 0}, blue, -1);
    EXPECT_EQ(See(0, 0), 'r');
    Add(front->node, {0, 0}, blue, 1);
    EXPECT_EQ(See(0, 0), 'b');
}

TEST_F(WorldTest, TheHighlightedHasABrightEdge) {
    auto* group = Group(1);
    Add(group->node, {0, 0}, red);
    EXPECT_EQ(See(11, 0), '.');
    group->node->renderLayer = highlightedRenderLayer;
    EXPECT_EQ(See(11, 0), 'w');
    EXPECT_EQ(See(0, 0), 'r');
    EXPECT_EQ(See(14, 0), '.');
}

TEST_F(WorldTest, SpritesFillFromTheirFootAndLean) {
    auto* box = Add(nullptr, {0, 0}, red);
    box->filled = 0.5f;
    EXPECT_EQ(See(0, -5), 'r');
    EXPECT_EQ(See(0, 5), '.');
    box->filled = 1;
    auto* skew = box->node->Add<SpriteSkew>();
    skew->skewX = 1;
    skew->offset = {0, -10};
    // The lean grows with the height above the foot at -10: at height 9 the box is moved by 19 and
    // covers 9 to 29, at -9 only by 1.
    EXPECT_EQ(See(20, 9), 'r');
    EXPECT_EQ(See(-9, 9), '.');
    EXPECT_EQ(See(-9, -9), 'r');
}

TEST_F(WorldTest, ParticlesFlyAndFade) {
    auto* emitter = SceneObject::Make("emitter")->Add<ParticleEmitter>();
    emitter->sprite = white;
    emitter->startColor = emitter->endColor = red;
    emitter->loop = false;
    emitter->duration = 0.1f;
    emitter->rate = 0;
    emitter->burst = 1;
    emitter->life = 0.3f;
    emitter->speed = {100, 0};
    emitter->spread = {};
    emitter->Play();
    EXPECT_EQ(See(0, 0), 'r');
    for (int i = 0; i < 7; ++i) See(0, 0);
    // Nine steps at speed 100 carry the particle 18 units, and the next takes its left edge to 10.
    EXPECT_EQ(See(18, 0), 'r');
    EXPECT_EQ(See(0, 0), '.');
    for (int i = 0; i < 30; ++i) See(0, 0);
    EXPECT_FALSE(emitter->alive());
}

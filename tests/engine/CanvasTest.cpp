/*
 * Runs the engine without a window and checks input, drawing, layout, camera and labels on a small
 * scene. The fixture starts the engine anew for each test; presses are fed to Input, and the
 * handlers write what reaches them into one shared string. That string is read after a frame and
 * emptied by the reading, so each expectation covers just what came since the last one. Sizes are
 * given in canvas units, while presses and world rectangles are in screen pixels.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/World.h"

namespace {
std::string heard;
class TestButton : public Graphic, public IPointerDown, public IPointerUp, public IPointerClick {
public:
    void OnPointerDown(PointerEvent&) override { heard += node->name + ".down "; }
    // A release with a delta above 5 is noted as away, which tells a press lost to a drag from a
    // plain tap.
    void OnPointerUp(PointerEvent& event) override {
        heard += node->name + (event.delta.length() > 5 ? ".away " : ".up ");
    }
    void OnPointerClick(PointerEvent&) override { heard += node->name + ".click "; }
    VIEW(TestButton)
};
class TestList : public Graphic, public IDrag, public IDrop {
public:
    void OnInitDrag(PointerEvent&) override { heard += "init "; }
    void OnBeginDrag(PointerEvent&) override { heard += "begin "; }
    void OnDrag(PointerEvent&) override { heard += "drag "; }
    void OnEndDrag(PointerEvent&) override { heard += "end "; }
    void OnDrop(PointerEvent&) override { heard += "drop "; }
    VIEW(TestList)
};
class TestBroken : public Graphic {
public:
    void Draw(Painter&, const Rect&) override { throw std::runtime_error("no picture"); }
    VIEW(TestBroken)
};
PARTS(TestBroken, Graphic)
PARTS(TestButton, Graphic)
PARTS(TestList, Graphic)

struct CanvasTest : testing::Test {
    void SetUp() override {
        heard.clear();
        // The screen is half the reference size, so two canvas units make one pixel; hence the
        // halves in the expectations below.
        Device::screenSize = {800, 600};
        Engine::Start(nullptr);
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        auto* fit = canvas->Add<CanvasFit>();
        fit->referenceSize = {1600, 1200};
        fit->Apply();
    }
    void TearDown() override {
        Engine::Stop();
        // Counted after the engine has stopped: a test that leaves an object alive fails here.
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
    SceneObject* Add(const char* name, SceneObject* parent, Rect place) {
        auto* object = SceneObject::Make(name, parent);
        // Both anchors sit in the parent's lower left corner, so place is measured from there,
        // with y going up.
        object->SetAnchors({0, 0}, {0, 0});
        object->SetOffsets(place.low(), place.high());
        return object;
    }
    std::string Heard() { return std::exchange(heard, ""); }
    void Frame() { Engine::Step(0.02f); }
    std::string TapAfter(float seconds) {
        // The small threshold swallows the rounding left by repeated subtraction, which could
        // otherwise add a frame. With 0 seconds the tap comes at once.
        for (; seconds > 0.001f; seconds -= 0.02f) Frame();
        Input::Press({100, 75});
        Input::Release({100, 75});
        Frame();
        return Heard();
    }
    SceneObject* canvas = nullptr;
};
}  // namespace

TEST_F(CanvasTest, PressesFindTheirTakers) {
    auto* list = Add("list", canvas, {0, 0, 800, 800});  // 400 pixels wide on this screen
    list->Add<TestList>();
    auto* button = Add("button", list, {100, 100, 200, 100});
    button->Add<TestButton>();
    // The button covers pixels 50 to 150 across and 50 to 100 up, so the tap hits its middle. The
    // list behind it hears of the same press through init.
    EXPECT_EQ(TapAfter(0.4f), "button.down init button.up button.click ");
    Input::Press({100, 75});
    Input::Move({130, 75});  // the list takes over
    Frame();
    Input::Move({140, 75});
    Input::Release({140, 75});
    Frame();
    EXPECT_EQ(Heard(), "button.down init button.away begin drag drag drag drop end ");

    Input::Press({300, 75});  // another button of the mouse changes nothing while the first one drags
    Input::Move({330, 75});
    Input::Press({330, 75}, 0, false, 2);
    Input::Release({330, 75}, 0, 2);
    Frame();
    EXPECT_TRUE(Input::buttonHeld);
    EXPECT_EQ(Heard(), "init begin drag ");
    Input::Release({330, 75});
    Frame();
    EXPECT_FALSE(Input::buttonHeld);
    EXPECT_EQ(Heard(), "drag drop end ");

    button->Need<FadeGroup>()->blocksRays = false;
    // A button that lets rays through leaves the list as the first hit.
    EXPECT_EQ(Input::HitAll({100, 75})[0], list);
    list->Add<ClipMask>();
    // The list now measures 50 pixels each way and no longer reaches the point, and its mask cuts
    // off what lies outside.
    list->SetSize({100, 100});
    EXPECT_FALSE(Input::overInterface({100, 75}));
}

// Something that has just appeared ignores taps for a while. The second tap comes 0.42 seconds
// after the start, the third at 0.54, and only the third is taken. Switching off and on within one
// frame does not start the wait again, but MarkAppeared does.
TEST_F(CanvasTest, WhatTakesAPressMustHaveBeenSeen) {
    const std::string taken = "button.down button.up button.click ";
    auto* window = Add("window", canvas, {0, 0, 800, 800});
    auto* button = Add("button", window, {0, 0, 800, 800});
    button->Add<TestButton>();
    EXPECT_EQ(TapAfter(0.2f), "");
    EXPECT_EQ(TapAfter(0.2f), "");  // goes on as it began
    EXPECT_EQ(TapAfter(0.1f), taken);
    button->SetActive(false);
    button->SetActive(true);  // as a list does that is drawn anew
    EXPECT_EQ(TapAfter(0), taken);
    button->MarkAppeared();
    EXPECT_EQ(TapAfter(0.4f), "");  // the same finger's second tap
    EXPECT_EQ(TapAfter(0.1f), taken);
    button->MarkAppeared();
    Engine::Step(0.6f);  // a slow frame, which shows it only at its end
    EXPECT_EQ(TapAfter(0.1f), "");
    EXPECT_EQ(TapAfter(0.4f), taken);
    auto* group = window->Add<FadeGroup>();
    // Even the last round, at full alpha, gets nothing: the button has been fully visible for only
    // a tenth of a second.
    for (float alpha : {0.f, 0.2f, 0.4f, 0.6f, 1.f}) {
        group->SetAlpha(alpha);
        EXPECT_EQ(TapAfter(0.1f), "");
    }
    EXPECT_EQ(TapAfter(0.5f), taken);
}

TEST_F(CanvasTest, WhatFailsToDrawIsLeftOut) {
    // Started again with a screen in memory, since the fixture's has none and pixels are read
    // below.
    Engine::Start(Screen::InMemory(800, 600));
    Add("broken", canvas, {0, 0, 200, 200})->Add<TestBroken>();
    Add("whole", canvas, {0, 0, 200, 200})->Add<Picture>()->SetColor({1, 0, 0, 1});
    logHook = [](LogKind, const std::string& text) { heard += text + "|"; };
    // Two frames, yet one message is expected: after its first failure the part is not asked to
    // draw again.
    Frame();
    Frame();
    logHook = nullptr;
    EXPECT_EQ(Heard(), "TestBroken on broken is drawn no more: no picture|");
    EXPECT_EQ(Engine::screen()->PixelAt(50, 50), (Color{1, 0, 0, 1}));
}

TEST_F(CanvasTest, RowsShareTheirWidthAndTextsKnowTheirHeight) {
    auto* row = Add("row", canvas, {0, 0, 500, 100})->Add<Row>();
    row->spacing = {10, 10};
    row->padding = {5, 5, 5, 5};
    auto add = [&](Vec2 preferred, float flexible) {
        auto* hint = SceneObject::Make("item", row->node)->Add<SizeHint>();
        hint->preferred = preferred;
        hint->flexible = {flexible, -1};
        return hint->node;
    };
    auto* a = add({100, 40}, 0);
    auto* b = add({100, 40}, 1);
    auto* hidden = add({100, 40}, 0);
    hidden->SetActive(false);
    Frame();
    EXPECT_EQ(a->size(), (Vec2{100, 40}));
    // 500 less 10 of padding, 10 of spacing and the 100 of a leaves 380 for the only flexible
    // item. The inactive one takes neither width nor a gap.
    EXPECT_EQ(b->size().x, 380);
    EXPECT_EQ(b->worldRect().x, 115 / 2.f);
    EXPECT_EQ(a->worldRect().top(), 95 / 2.f);

    row->breaks = true;
    hidden->SetActive(true);
    // The row grows about its middle, so its top edge moves from 100 to 150. Inside are 250 units:
    // two items with their gap need 210, a third would need 320 and wraps. Its line starts below
    // the padding of 5, the first line's 40 and the gap of 10.
    row->node->SetSize({260, 200});
    Frame();
    EXPECT_EQ(hidden->worldRect().top(), (150 - 5 - 50) / 2.f);  // in the second line
}

TEST_F(CanvasTest, GridsFillTheirRows) {
    auto* grid = Add("grid", canvas, {0, 0, 340, 400})->Add<Grid>();
    grid->spacing = {20, 20};
    for (int i = 0; i < 5; ++i) SceneObject::Make("cell", grid->node);
    Frame();
    // Three cells of 100 and two gaps of 20 fill the 340 exactly, so child 3 opens the second row.
    // Its bottom lies at 400 - 100 - 20 - 100 = 180, and the two rows together need 220.
    EXPECT_EQ(grid->node->child(3)->worldRect(), (Rect{0, 180 / 2.f, 50, 50}).Moved(0, 0));
    EXPECT_EQ(Layout::Size(grid->node, Up).preferred, 220);
}

TEST_F(CanvasTest, TheWorldIsSeenThroughItsCamera) {
    auto* camera = SceneObject::Make("camera")->Add<Camera>();
    camera->node->SetPosition({1000, 500});
    // The size is half the visible height: 300 on a screen of 600 makes one world unit one pixel.
    camera->SetSize(300);
    EXPECT_EQ(camera->worldToScreen({1000, 500}), (Vec2{400, 300}));
    EXPECT_EQ(camera->screenToWorld({0, 0}), (Vec2{600, 200}));
    auto* house = SceneObject::Make("house");
    auto* shape = house->Add<PolygonCollider>();
    shape->path = {{0, 0}, {40, 0}, {40, 20}};
    house->SetPosition({1000, 500});
    // The point is (35, 5) in the triangle's own space, under the slope, which is 17.5 high there.
    // Mirroring moves the shape to the left of x = 1000, so the same spot is then found at 965.
    EXPECT_EQ(Collider::HitWorld({1035, 505}).size(), 1u);
    house->SetScale({-1, 1});
    EXPECT_EQ(Collider::HitWorld({1035, 505}).size(), 0u);
    EXPECT_EQ(Collider::HitWorld({965, 505}).size(), 1u);
    EXPECT_EQ(shape->bounds(), (Rect{960, 500, 40, 20}));
}

TEST_F(CanvasTest, LabelsHaveTheirStylesColourUntilOneIsSet) {
    auto* label = Add("label", canvas, {0, 0, 200, 50})->Add<RichLabel>();
    TextStyle style;
    style.color = Color::Hex(0x6b5140);
    label->SetStyle(style);
    label->SetAlpha(0.5f);
    // Setting the alpha does not count as setting a colour: the style's colour stays, at half
    // strength.
    EXPECT_EQ(label->color(), Color::Hex(0x6b5140, 0.5f));
    label->SetColor(Color::Hex(0xe1603f));
    EXPECT_EQ(label->color(), Color::Hex(0xe1603f));
}

/*
 * Checks the scene tree: the order of component callbacks, the life of routines, rectangle layout,
 * and templates that are built from a Value and copied. Small components declare their parts with
 * PARTS, and Templates binds these to child nodes and to values of the template. Noisy components
 * write into the shared string calls, which Heard returns and empties, so each expectation covers
 * what happened since the last one. Frame plays one turn of the main loop, and TearDown fails a
 * test that leaves objects alive.
 */
#include <gtest/gtest.h>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"

namespace {
std::string calls;
void Call(const Component& component, const char* what) { calls += component.node->name + "." + what + " "; }

class TestNoisy : public Component {
public:
    void OnCreate() override { Call(*this, "create"); }
    void OnEnable() override { Call(*this, "enable"); }
    void OnFirstFrame() override { Call(*this, "first"); }
    void OnFrame() override { Call(*this, "frame"); }
    void OnDisable() override { Call(*this, "disable"); }
    void OnDestroy() override { Call(*this, "destroy"); }
    // Logs before it waits, so "blink " appears as soon as the body is entered, and a start that
    // is refused leaves no trace.
    Task<> Blink(int times) {
        while (times--) {
            calls += "blink ";
            co_await NextFrame();
        }
    }
    VIEW(TestNoisy)
};
// Switches its own node off during creation, to show that OnEnable is then left out.
class TestShy : public TestNoisy {
public:
    void OnCreate() override {
        TestNoisy::OnCreate();
        node->SetActive(false);
    }
    VIEW(TestShy)
};
PARTS(TestNoisy, Component)
PARTS(TestShy, TestNoisy)

class TestText : public Component {
public:
    std::string text = "?";
    int size = 10;
    VIEW(TestText)
};
class TestTitle : public TestText {
public:
    VIEW(TestTitle)
};
class TestIcon : public Component {
public:
    Color color;
    VIEW(TestIcon)
};
class TestFrame : public Component {
public:
    Ref<TestText> title;
    VIEW(TestFrame)
};
// In its PARTS line the names after OPTIONAL may stay empty when the template has no such child,
// while title stands before it.
class TestItem : public Component {
public:
    Ref<TestText> title;
    Ref<TestIcon> icon;
    Ref<TestFrame> owner;
    VIEW(TestItem)
};
class TestWindow : public Component {
public:
    Ref<TestFrame> frame;
    Ref<TestIcon> icon;
    Ref<SceneObject> holder;
    std::vector<Ref<TestItem>> slot;
    float speed = 1;
    VIEW(TestWindow)
};
class TestShop : public TestWindow {
public:
    Ref<TestText> price;
    VIEW(TestShop)
};
PARTS(TestText, Component, text, size)
PARTS(TestTitle, TestText)
PARTS(TestIcon, Component, color)
PARTS(TestFrame, Component, title)
PARTS(TestItem, Component, title, OPTIONAL, icon, owner)
PARTS(TestWindow, Component, frame, icon, holder, slot, speed)
PARTS(TestShop, TestWindow, price)
TEMPLATE(TestItem, "Prefabs/Test/Item")

struct SceneTest : testing::Test {
    void SetUp() override { calls.clear(); }
    // Scene, clock and templates can all hold objects, so they are emptied before the count of
    // living objects is expected to be 0.
    void TearDown() override {
        Scene::Shutdown();
        Clock::CancelAll();
        Templates::Forget();
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
    std::string Heard() { return std::exchange(calls, ""); }
    // Callbacks and routines run before the doomed are destroyed, so a node marked by Destroy
    // still gets one last frame. Sweep comes last.
    void Frame() {
        Scene::Frames();
        Clock::Frame(0.1f);
        Scene::DestroyDoomed(0.1f);
        Object::Sweep();
    }
};
}  // namespace

TEST_F(SceneTest, CallbacksComeInOrder) {
    auto* a = SceneObject::Make("a");
    a->Add<TestNoisy>();
    EXPECT_EQ(Heard(), "a.create a.enable ");
    auto* b = SceneObject::Make("b", a);
    a->SetActive(false);
    // The node is inactive through its parent, so even OnCreate is held back until a is switched
    // on again.
    auto* noisy = b->Add<TestNoisy>();
    EXPECT_EQ(Heard(), "a.disable ");  // b waits for its first activation
    a->SetActive(true);
    EXPECT_EQ(Heard(), "a.enable b.create b.enable ");
    Frame();
    // OnFirstFrame runs for both components before the first OnFrame of either.
    EXPECT_EQ(Heard(), "a.first b.first a.frame b.frame ");
    noisy->SetEnabled(false);
    Frame();
    EXPECT_EQ(Heard(), "b.disable a.frame ");
    noisy->SetEnabled(true);
    a->Destroy();
    // Destroy only marks the node. The child is still there until the next Frame.
    EXPECT_EQ(a->childCount(), 1);
    Ref<TestNoisy> kept = noisy;
    Frame();
    // The parent goes before its child, each with disable ahead of destroy. b has no second
    // "first" after being enabled again.
    EXPECT_EQ(Heard(), "b.enable a.frame b.frame a.disable a.destroy b.disable b.destroy ");
    EXPECT_FALSE(kept);
    EXPECT_EQ(kept->node->worldPosition(), Vec2());  // reads of what is gone give nothing
    // OnCreate has already switched the node off, so neither enable nor disable is heard.
    SceneObject::Make("c")->Add<TestShy>();
    EXPECT_EQ(Heard(), "c.create ");
}

TEST_F(SceneTest, RoutinesEndWithTheActivityOfTheirHost) {
    auto* a = SceneObject::Make("a");
    auto* noisy = a->Add<TestNoisy>();
    Routine routine = noisy->Start(&TestNoisy::Blink, 9);
    Frame();
    EXPECT_TRUE(routine.running());
    calls.clear();
    noisy->SetEnabled(false);  // alone, this stops nothing
    Frame();
    EXPECT_EQ(Heard(), "a.disable blink ");
    // It is the node's activity that ends a routine. Switching the node on again does not revive
    // it, and the component, still disabled, stays silent too.
    a->SetActive(false);
    a->SetActive(true);
    Frame();
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(routine.running());
    a->SetActive(false);
    // On an inactive node the routine is not even entered, or "blink " would be heard.
    EXPECT_FALSE(noisy->Start(&TestNoisy::Blink, 1).running());
    EXPECT_EQ(Heard(), "");
}

TEST_F(SceneTest, RectanglesFollowTheirParents) {
    auto* screen = SceneObject::Make("screen");
    screen->SetSizeDelta({800, 600});
    screen->SetPosition({400, 300});
    auto* bar = SceneObject::Make("bar", screen);
    bar->SetAnchors({0, 1}, {1, 1});
    bar->SetPivot({0.5f, 1});
    bar->SetSizeDelta({-100, 50});
    // The anchors span the top edge of the screen, 800 wide and 0 high, and the size delta is
    // added to that: 800 - 100 = 700 and 0 + 50 = 50. The pivot hangs the bar from y 600, so it
    // begins at y 550, and x is (800 - 700) / 2 = 50.
    EXPECT_EQ(bar->worldRect(), (Rect{50, 550, 700, 50}));
    screen->SetSizeDelta({400, 600});
    EXPECT_EQ(bar->size(), (Vec2{300, 50}));
    // SetSize gives the final size whatever the anchors add, so with a parent 400 wide the delta
    // has to become -200.
    bar->SetSize({200, 20});
    EXPECT_EQ(bar->size(), (Vec2{200, 20}));

    // To another parent and back, with its place in the world and with its own.
    auto* turned = SceneObject::Make("turned", screen);
    turned->SetRotation(90);
    turned->SetScale({-2, 2});
    auto* dot = SceneObject::Make("dot", screen);
    dot->SetPosition({10, 20});
    const Vec2 before = dot->worldPosition();
    // The new parent is rotated, mirrored and doubled, so the local values must undo all three for
    // the dot to stay where it was in the world.
    dot->SetParent(turned, true);
    EXPECT_LT((dot->worldPosition() - before).length(), 0.01f);
    EXPECT_NEAR(dot->worldMatrix().right.x, 1, 0.001f);
    dot->SetParent(screen, true);
    EXPECT_LT((dot->position() - Vec2{10, 20}).length(), 0.01f);
    // dot is a child of screen, so this would close a loop in the tree.
    EXPECT_THROW(screen->SetParent(dot), std::invalid_argument);
}

TEST_F(SceneTest, TemplatesBindBuildAndCopy) {
    auto root = Templates::Build(
        FromJson<Value>(R"({"name": "shop", "class": "TestShop", "speed": 2, "size": [30, 40], "children": [
        {"name": "frame", "class": "TestFrame", "children": [{"name": "title", "class": "TestTitle", "text": "Shop", "size": 30}]},
        {"name": "slot", "class": "TestItem", "children": [{"name": "icon", "class": "TestIcon", "color": "FF000080"}]}, {"name": "slot", "class": "TestItem"}]})"));
    // TestShop has no part called size, so that key sets the size of the node, whereas in the
    // title it fills the int of TestText. The title is a TestTitle and still fits a Ref<TestText>,
    // and both children named "slot" are gathered in the vector.
    auto* window = root->Get<TestShop>();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->frame->title->text, "Shop");
    ASSERT_EQ(window->slot.size(), 2u);
    EXPECT_TRUE(window->slot[0]->icon && !window->slot[1]->icon);
    EXPECT_EQ(window->slot[0]->icon->color.g, 0);
    EXPECT_EQ(window->price->text, "?");  // not in the template
    EXPECT_TRUE(window->holder);
    window->frame->title->text = "changed";
    auto* elsewhere = SceneObject::Make("elsewhere")->Add<TestFrame>();
    window->slot[1]->owner = elsewhere;

    auto* other = Templates::Copy(root.get())->Get<TestShop>();
    // References to parts inside the tree lead to the copied parts, but owner, which points
    // outside it, still leads to the same object.
    EXPECT_NE(other->frame, window->frame);
    EXPECT_EQ(other->frame->title->text, "changed");
    EXPECT_EQ(other->frame->title->node->parent()->parent(), other->node);
    EXPECT_EQ(other->slot[1]->owner, elsewhere);
    EXPECT_EQ(other->holder->parent(), other->node);
    EXPECT_EQ(other->speed, 2);
    EXPECT_EQ(other->node->size(), (Vec2{30, 40}));
    Ref<TestText> price = other->price;
    other->slot[0]->owner = other->frame;
    other->node->DestroyNow();
    // A Ref to a destroyed part tests false, yet its text can still be read. Going through the
    // price of the destroyed window throws instead.
    EXPECT_FALSE(price);
    EXPECT_EQ(price->text, "?");
    EXPECT_THROW(other->price->text.clear(), NoneError);
}

TEST_F(SceneTest, BrokenTemplatesNameThePlace) {
    auto fault = [](const char* json) {
        try {
            Templates::Build(FromJson<Value>(json));
            return std::string("none");
        } catch (const DataError& e) {
            return std::string(e.what());
        }
    };
    EXPECT_EQ(fault(R"({"name": "a", "children": [{"name": "b", "class": "TestText", "text": 5}]})"),
              "a.b.text: want text, got 5");
    // A node without a name appears in the path under its class.
    EXPECT_EQ(fault(R"({"class": "Nothing"})"), "Nothing.no view class Nothing");
    EXPECT_EQ(fault(R"({"name": "a", "class": "TestIcon", "color": "red"})"),
              "a.color: want a colour like F6B22E, got \"red\"");
    EXPECT_TRUE(Templates::Create<TestItem>("Prefabs/Test/Item"));
    // A template that cannot be loaded gives an empty result and not a DataError.
    EXPECT_FALSE(Templates::Load("Prefabs/Test/Nothing"));
    EXPECT_FALSE(Templates::Load("../secrets"));
}

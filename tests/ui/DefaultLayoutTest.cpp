/*
 * Opens small windows that consist of little more than a list of parts and checks how the default
 * layout arranges them on three screens. A test opens a window, fills in texts and pictures, and
 * calls Shoot, which steps the frames that the layout needs and saves a picture. Only then can
 * ExpectTidy measure whether anything leaves the screen or lies over its neighbour. The installed
 * layout is global, so every test takes it down again.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/DefaultLayout.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/BaseWindow.h"

namespace {
class TestConfirmWindow : public BaseWindow {
public:
    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> confirmButton, cancelButton;
    VIEW(TestConfirmWindow)
};
// A marker such as MINOR stands before the part that it is about. The Confirm test expects the
// minor button to the left of the main one, although it comes later here.
PARTS(TestConfirmWindow, BaseWindow, description, confirmButton, MINOR, cancelButton)
TEMPLATE(TestConfirmWindow, "Prefabs/Test/Confirm")

class TestLetterWindow : public BaseWindow {
public:
    Ref<ImageLoader> backgroundImage;
    Ref<TextField> messageView;
    Ref<ButtonSimpleWithLabel> refreshButton;
    VIEW(TestLetterWindow)
};
PARTS(TestLetterWindow, BaseWindow, backgroundImage, messageView, refreshButton)
TEMPLATE(TestLetterWindow, "Prefabs/Test/Letter")

class TestSettingsWindow : public BaseWindow {
public:
    // The order of declaration differs from that in PARTS, where giftLabel comes directly before
    // the button that it explains.
    Ref<TextField> descriptionLabel, giftLabel;
    Ref<ButtonSimpleWithLabel> facebookButton, supportButton, communityButton, remindersButton, graphicsButton,
        aboutButton, giftButton;
    VIEW(TestSettingsWindow)
};
PARTS(TestSettingsWindow, BaseWindow, descriptionLabel, facebookButton, supportButton, communityButton, remindersButton,
      graphicsButton, aboutButton, giftLabel, giftButton)
TEMPLATE(TestSettingsWindow, "Prefabs/Test/Settings")

class TestPlanItem : public BaseRenderableItem {
public:
    Ref<TextField> planTitle;
    Ref<ImageLoader> planIcon;
    // The test leaves the bar without a value; it is there to take its place beside title and
    // icon.
    Ref<BaseProgressBar> bar;
    VIEW(TestPlanItem)
};
PARTS(TestPlanItem, BaseRenderableItem, planTitle, planIcon, bar)
TEMPLATE(TestPlanItem, "Prefabs/Test/PlanItem")

class TestCostItem : public BaseRenderableItem {
public:
    Ref<ImageLoader> icon;
    Ref<TextField> amount;
    Ref<NotificationCircle> badge;
    VIEW(TestCostItem)
};
// The badge stays without a value in the test, so the item is also laid out with a part that has
// nothing to tell.
PARTS(TestCostItem, BaseRenderableItem, icon, MINOR, amount, badge)
TEMPLATE(TestCostItem, "Prefabs/Test/CostItem")

class TestPlanContainer : public UIContainer {
public:
    VIEW(TestPlanContainer)
};
// Has no parts of its own: the test puts items into it after the window has been opened.
PARTS(TestPlanContainer, UIContainer)
class TestDetails : public UIContainer {
public:
    Ref<TextField> title, inStock;
    Ref<TestPlanContainer> costContainer;
    Ref<ButtonSimpleWithLabel> startButton;
    VIEW(TestDetails)
};
// A container within a container, so the layout has to arrange parts on a second level too.
PARTS(TestDetails, UIContainer, title, inStock, SHORT, costContainer, startButton)

class TestBakeryWindow : public BaseWindow {
public:
    Ref<TestPlanContainer> planContainer;
    Ref<TextField> freeSlotLabel;
    Ref<TestPlanContainer> costContainer;
    Ref<TestDetails> details;
    VIEW(TestBakeryWindow)
};
// The markers tell the two uses of the same container class apart, the long list of plans and the
// short row of costs.
PARTS(TestBakeryWindow, BaseWindow, LIST, planContainer, freeSlotLabel, SHORT, costContainer, details)
TEMPLATE(TestBakeryWindow, "Prefabs/Test/Bakery")

struct DefaultLayoutTest : testing::TestWithParam<Vec2> {
    void SetUp() override {
        // The layout has to be in place before the first template is created, as it is what
        // arranges the parts.
        InstallDefaultLayout();
        Engine::Start(Screen::InMemory(static_cast<int>(GetParam().x), static_cast<int>(GetParam().y)));
        Engine::DrawOnlyWhenAsked();
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
    }
    void TearDown() override {
        Engine::Stop();
        // This static outlives the fixture; left set, it would go on arranging windows in the
        // tests of other fixtures.
        Templates::arrange = nullptr;
    }
    // The title goes into the frame right after creation, so a window that came without its frame
    // or text field would fail here and not in a check.
    template<class T>
    T* Open(const char* path, const std::string& title) {
        T* window = Templates::Create<T>(path, canvas);
        window->frame->textField->SetText(title);
        return window;
    }
    void Label(ButtonSimpleWithLabel* button, const std::string& text) { button->SetLabelText(text); }
    // Four steps let sizes settle from the texts up to the window before anything is drawn or
    // measured. The width goes into the name, as in build/layout-confirm-1280.png, so the screens
    // don't overwrite each other.
    void Shoot(const char* name) {
        for (int i = 0; i < 4; ++i) Engine::Step(0.02f);
        Engine::screen()->SavePng("build/layout-" + std::string(name) + "-" +
                                  std::to_string(static_cast<int>(GetParam().x)) + ".png");
    }
    // Everything inside the screen, siblings beside each other.
    void ExpectTidy(SceneObject* root) {
        // One pixel of tolerance on every side, for places that are rounded or scaled.
        const Rect screen{-1, -1, GetParam().x + 2, GetParam().y + 2};
        root->Visit([&](const SceneObject& object) {
            // Returning false leaves out everything below a hidden object as well.
            if (!object.activeSelf()) return false;
            // Only children of a layout group must lie side by side; elsewhere an overlap is
            // normal, such as a text on its plate.
            const bool arranged = object.Get<LayoutGroup>();
            for (size_t i = 0; arranged && i < object.children().size(); ++i) {
                const SceneObject& a = *object.children()[i];
                auto* hint = a.Get<SizeHint>();
                // Hidden, empty and deliberately ignored children take no room in a group, so they
                // can neither leave it nor cover others.
                if (!a.activeSelf() || a.size().x < 1 || a.size().y < 1 || (hint && hint->ignore)) continue;
                const Rect place = a.worldRect();
                EXPECT_TRUE(place.x >= screen.x && place.y >= screen.y && place.right() <= screen.right() &&
                            place.top() <= screen.top())
                    << object.name << "." << a.name << " leaves the screen";
                // Starting behind i compares each pair once.
                for (size_t k = i + 1; k < object.children().size(); ++k) {
                    const SceneObject& b = *object.children()[k];
                    auto* other = b.Get<SizeHint>();
                    if (!b.activeSelf() || (other && other->ignore)) continue;
                    const Rect both = place.Intersected(b.worldRect());
                    // Neighbours may touch: an overlap of 300 x 0.5 pixels passes, one of 2 x 2
                    // does not.
                    EXPECT_FALSE(both.width > 1 && both.height > 1)
                        << object.name << ": " << a.name << " lies over " << b.name;
                }
            }
            return true;
        });
    }
    SceneObject* canvas = nullptr;
};
}  // namespace

TEST_P(DefaultLayoutTest, Confirm) {
    auto* window = Open<TestConfirmWindow>("Prefabs/Test/Confirm", "Sell the old mill?");
    window->description->SetText("You get 450 coins back. What is being ground inside is lost.");
    Label(window->confirmButton, "Sell");
    Label(window->cancelButton, "Keep it");
    Shoot("confirm");
    ExpectTidy(window->node);
    EXPECT_LT(window->cancelButton->node->worldRect().x, window->confirmButton->node->worldRect().x);
    // 108 units is the height that a thumb needs; a lower button would take presses beyond its own
    // plate.
    EXPECT_GE(window->confirmButton->node->size().y, 108);
    SceneObject* head = window->node->FindChild("head");  // a long row of buttons moves the title aside
    // Each of the two objects asks for 190 units, which makes the row too long for the title to
    // keep its usual place.
    for (int i = 0; i < 2; ++i) SceneObject::Make("further", head)->Add<SizeHint>()->preferred = {190, 80};
    // The added objects are placed only when frames are stepped, so the window is shot again
    // before it is measured.
    Shoot("confirm-head");
    EXPECT_GE(window->frame->textField->node->worldRect().x, head->worldRect().right());
}

TEST_P(DefaultLayoutTest, Letter) {
    // The long title has to fit into the frame beside whatever else stands there.
    auto* window =
        Open<TestLetterWindow>("Prefabs/Test/Letter", "A letter from Anna, who lives far away behind the hills");
    window->backgroundImage->SetImage(EmojiSprite("🌻"));
    // Thai is written without spaces between words, so its lines can't be broken at spaces alone,
    // and its marks above and below the letters need height.
    window->messageView->SetText(
        "ทุ่งหญ้าหลังแม่น้ำแห้งอีกแล้ว นำจอบมาแล้วฉันจะเอาน้ำมะนาวมาให้! The meadow behind the river is dry again. Bring a spade and I will bring lemonade!");
    Label(window->refreshButton, "Go there");
    Shoot("letter");
    ExpectTidy(window->node);
}

TEST_P(DefaultLayoutTest, Settings) {
    auto* window = Open<TestSettingsWindow>("Prefabs/Test/Settings", "Settings");
    window->descriptionLabel->SetText("Link an account and your farm follows you to every device.");
    window->giftLabel->SetText("Have a gift code?");
    int i = 0;
    // The labels are dealt out in the order in which the buttons are found. The remainder keeps
    // the index inside the seven names, however many buttons there are.
    for (auto* button : window->node->GetAllBelow<ButtonSimpleWithLabel>())
        Label(button, std::vector{"Facebook", "Help", "Community", "Reminders", "Graphics", "About",
                                  "Enter it"}[static_cast<size_t>(i++ % 7)]);
    Shoot("settings");
    ExpectTidy(window->node);
}

TEST_P(DefaultLayoutTest, Bakery) {
    auto* window = Open<TestBakeryWindow>("Prefabs/Test/Bakery", "Bakery");
    const char* names[] = {"Bread", "Croissant", "Apple pie", "Biscuits", "Cake"};
    const char* icons[] = {"🍞", "🥐", "🥧", "🍪", "🎂"};
    // The items arrive after the window was opened, so the containers must make room for content
    // that they did not have at first.
    for (int i = 0; i < 5; ++i) {
        auto* item = Templates::Create<TestPlanItem>("Prefabs/Test/PlanItem", window->planContainer->node);
        item->planTitle->SetText(names[i]);
        item->planIcon->SetImage(EmojiSprite(icons[i]));
    }
    // Fills both cost rows: five entries in the window and two in the narrower details.
    auto costs = [](SceneObject* parent, std::vector<const char*> pictures) {
        for (const char* picture : pictures) {
            auto* item = Templates::Create<TestCostItem>("Prefabs/Test/CostItem", parent);
            item->icon->SetImage(EmojiSprite(picture));
            item->amount->SetText("8/2");
        }
    };
    costs(window->costContainer->node, {"🍞", "🥐", "🥧", "🍪", "🎂"});
    costs(window->details->costContainer->node, {"🌾", "🥚"});
    window->freeSlotLabel->SetText("2 places in the oven are free");
    window->details->title->SetText("Bread");
    window->details->inStock->SetText("You have 14");
    Label(window->details->startButton, "Bake");
    Shoot("bakery");
    ExpectTidy(window->node);
}

// The proportions run from 4:3 at 1024 x 768 through 16:9 to more than 2:1 at 2340 x 1080. Test
// names are made from the width alone, so a further screen needs a width of its own.
INSTANTIATE_TEST_SUITE_P(Screens, DefaultLayoutTest,
                         testing::Values(Vec2{1280, 720}, Vec2{2340, 1080}, Vec2{1024, 768}),
                         [](auto& info) { return std::to_string(static_cast<int>(info.param.x)); });

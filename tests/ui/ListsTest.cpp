/*
 * Fills the item loaders and recycling scrollers with fruits and flowers and checks which views
 * exist, where they lie and what stays chosen. Open defines the item templates, puts a test's JSON
 * in the place of the storage window's template, shows that window and returns it as the wanted
 * class. Fill then gets views through the models, and input or jumps are followed by frames,
 * because layout, inertia and turning need engine time. The data outlives the views, which are few
 * in the recycling lists and serve again for other items; Fruit::made counts how many fruit views
 * were made.
 */
#include <array>
#include <gtest/gtest.h>
#include "app/shell/Script.h"
#include "engine/records/Record.h"
#include "engine/records/Value.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "tests/ui/ControlsFixture.h"
#include "tests/ui/WindowStage.h"
#include "ui/buttons/ArrowButton.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CarouselLoader.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "ui/lists/ItemContainer.h"
#include "ui/lists/ItemSelectors.h"
#include "ui/lists/MaskedItemLoader.h"
#include "ui/scrollers/ScrollLoaderWithJump.h"
#include "ui/scrollers/Scroller.h"
#include "ui/windows/BaseWindow.h"

namespace {
constexpr const char* fruits[] = {"🍎", "🍐", "🍊", "🍋", "🍌", "🍉", "🍇", "🍓", "🍒", "🍑"};

// Draws itself as a card, a row or a chip.
class Fruit : public Object, public IRenderableItem {
public:
    explicit Fruit(int number) : number(number) {}
    // A new view is made here and raises made, so a test can set made to 0 and see how many views
    // a step really needed. The type ends the template's name: "fruit-row" becomes
    // "Prefabs/Test/fruit-row".
    BaseRenderableItem* Render(const std::string& itemType) override {
        ++made;
        return PrefabUtil::CreateItem<BaseRenderableItem>(static_cast<IRenderableItem*>(this),
                                                          "Prefabs/Test/" + itemType);
    }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Init(this);
        return item;
    }
    std::string GetViewType(const std::string& itemType) override { return itemType; }
    int number;
    static inline int made = 0;
};

class FruitItem : public BaseRenderableItem {
public:
    Fruit* fruit() const { return As<Fruit>(baseModel); }
    std::string GetTitle() const override { return "Basket " + std::to_string(fruit()->number); }
    std::string GetDescription() const override { return "Fresh from the orchard"; }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        // Ten pictures serve any count: fruit 23 shows number 3. A template may do without the
        // image, and numbers must not be negative, since % would keep the sign.
        if (imageLoader) imageLoader->SetImage(EmojiSprite(fruits[fruit()->number % 10]));
    }
    // Compares identity, not numbers: another Fruit with the same number isn't equal. ObjectOf
    // leads from the pointer in baseModel to the object itself, so that both sides are of one
    // kind.
    bool HasEqualData(const Object* data) const override { return ObjectOf(baseModel.get()) == data; }
    void OnMouseClickHandler() override { onClick.Invoke(this); }
    VIEW(FruitItem)
};
class FruitRow : public FruitItem {
    VIEW(FruitRow)
};
class FruitChip : public FruitItem {
    VIEW(FruitChip)
};

class FruitLoader : public ItemLoader::ScrollableItemLoader {
public:
    int chosen = -1;

protected:
    // Views change hands between items, so a listener added here must come off in RemoveListeners,
    // or a view that is used twice would call Choose twice.
    void AddListeners(BaseRenderableItem* item) override { item->onClick.Add(this, &FruitLoader::Choose); }
    void RemoveListeners(BaseRenderableItem* item) override { item->onClick.Remove(this, &FruitLoader::Choose); }

private:
    // Marks the views that exist now and keeps the index of the item. The index outlives the view,
    // while a row that gets its view later isn't touched by this loop.
    void Choose(BaseRenderableItem* item) {
        for (auto& one : itemArray()) one->SetActive(one == item);
        chosen = item->dataIndex;
    }
    VIEW(FruitLoader)
};

class OrchardWindow : public BaseWindow {
public:
    // The field's name is also the child's name in the JSON: SettingsOfATemplate describes a child
    // "basket" and then reads window->basket, so both have to change together.
    Ref<FruitLoader> basket;
    VIEW(OrchardWindow)
};
class MarketWindow : public BaseWindow {
public:
    Ref<BaseItemLoader> stalls;
    VIEW(MarketWindow)
};
class RingWindow : public BaseWindow {
public:
    Ref<CarouselLoader> ring;
    VIEW(RingWindow)
};

// The same for the recycling lists.
class Flower : public Object, public IRenderableEnhancedModel, public IRenderableSelectable {
public:
    explicit Flower(int number) : number(number) {}
    // Hands out the template, where Fruit::Render hands out a view. The name must match the one in
    // the TEMPLATE line of FlowerCell, as SetUpTemplates doesn't define it.
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override {
        return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Test/" + itemType);
    }
    void Select() override { selected = true; }
    void Deselect() override { selected = false; }
    int number;
    bool selected = false;
};
class FlowerCell : public DrawableCellView<Flower> {
public:
    void DrawItem() override {
        DrawableCell::DrawItem();
        icon->SetImage(EmojiSprite(std::array{"🌷", "🌹", "🌻", "🌼", "🌸"}[static_cast<size_t>(model->number % 5)]));
    }
    std::string GetTitle() const override { return "Bed " + std::to_string(model->number); }
    VIEW(FlowerCell)
};
PARTS(FlowerCell, DrawableCellView, title, icon)
TEMPLATE(FlowerCell, "Prefabs/Test/flower-cell")

class GardenWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        tabs->changeCategorySignal.Add(this, &GardenWindow::Show);
    }
    void Show(CategoryModelBase* tab) {
        std::vector<Ref<Flower>> some;
        // "tab_all" takes all 60; any other tab takes those with i % 5 == 2, that is 2, 7, 12 and
        // so on to 57, which makes 12 flowers.
        for (int i = 0; i < 60; ++i)
            if (tab->name() == "tab_all" || i % 5 == 2) some.push_back(New<Flower>(i));
        beds->Fill("flower-cell", some);
    }
    Ref<CategoryLoader> tabs;
    Ref<GridItemLoader> beds;
    VIEW(GardenWindow)
};
PARTS(GardenWindow, BaseWindow, tabs, beds)

class PriceWindow : public BaseWindow {
public:
    Ref<CostItemLoader> costs;
    Ref<MaskedItemLoader> gifts;
    VIEW(PriceWindow)
};
class RatingsWindow : public BaseWindow {
public:
    Ref<ScrollLoaderWithJump> ratings;
    VIEW(RatingsWindow)
};
PARTS(PriceWindow, BaseWindow, costs, gifts)
PARTS(RatingsWindow, BaseWindow, ratings)

class ShelfWindow : public BaseWindow {
public:
    Ref<ItemLoader::PooledItemLoader> shelf;
    VIEW(ShelfWindow)
};
PARTS(ShelfWindow, BaseWindow, shelf)

class AlleyWindow : public BaseWindow {
public:
    Ref<RenderableScrollerDelegate> beds;
    VIEW(AlleyWindow)
};
PARTS(AlleyWindow, BaseWindow, beds)
PARTS(MarketWindow, BaseWindow, stalls)
PARTS(RingWindow, BaseWindow, ring)
PARTS(FruitItem, BaseRenderableItem)
PARTS(FruitRow, FruitItem)
PARTS(FruitChip, FruitItem)
PARTS(FruitLoader, ItemLoader::ScrollableItemLoader)
PARTS(OrchardWindow, BaseWindow, basket)

struct ListsTest : testing::Test {
    static std::vector<Ref<Fruit>> Fruits(int count) {
        std::vector<Ref<Fruit>> all;
        for (int i = 0; i < count; ++i) all.push_back(New<Fruit>(i));
        return all;
    }
    // A name can be defined again: Open does so for the same window each time, and the newest JSON
    // must count.
    static void Define(const char* name, const char* json) {
        Templates::Define(name, Templates::Build(FromJson<Value>(json)));
    }
    // The types differ in their parts, and only "fruit-sized" names a size, 236 by 304; for the
    // others the list has to find one that suits.
    static void SetUpTemplates() {
        Define(
            "Prefabs/Test/fruit-card",
            R"({"class":"FruitItem","children":[{"name":"title","class":"TextField"},{"name":"imageLoader","class":"ImageLoader"}]})");
        Define(
            "Prefabs/Test/fruit-row",
            R"({"class":"FruitRow","children":[{"name":"title","class":"TextField"},{"name":"description","class":"TextField"},
            {"name":"button","class":"BaseButtonSimple"},{"name":"imageLoader","class":"ImageLoader"}]})");
        Define(
            "Prefabs/Test/fruit-sized",
            R"({"class":"FruitItem","size":[236,304],"children":[{"name":"title","class":"TextField"},{"name":"imageLoader","class":"ImageLoader"}]})");
        Define("Prefabs/Test/fruit-chip",
               R"({"class":"FruitChip","children":[{"name":"imageLoader","class":"ImageLoader"}]})");
    }
    // A finger's way in even steps; at its end it lets go.
    static void Swipe(Vec2 from, Vec2 to, float seconds) {
        Input::Press(from, 0, true);
        Engine::Step(0.02f);
        const int steps = std::max(2, static_cast<int>(seconds / 0.02f));
        for (int i = 1; i <= steps; ++i) {
            Input::Move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
            Engine::Step(0.02f);
        }
        Input::Release(to);
        Engine::Step(0.02f);
    }
    // The model "storage" leads to the template that is defined just before, so any test window
    // opens by the usual way. One second lets the opening finish. The JSON is read before the
    // window is shown, so its text needn't outlive the call.
    template<class W>
    W* Open(WindowStage& stage, const char* json) {
        SetUpTemplates();
        Define("Prefabs/Windows/StorageWindow/StorageWindow", json);
        stage.ui->ShowWindow(New<WindowBaseModel>("storage"));
        stage.Frames(1);
        return As<W>(stage.Top());
    }
};
}  // namespace

TEST_F(ListsTest, SuitsItselfToItsItems) {
    for (const char* type : {"fruit-row", "fruit-card", "fruit-chip", "fruit-sized"}) {
        for (int count : {3, 100}) {
            WindowStage stage({1280, 720}, true);
            auto* window = Open<OrchardWindow>(stage, R"({"class":"OrchardWindow"})");
            ASSERT_TRUE(window);
            window->basket->Fill(type, Fruits(count));
            stage.Picture(std::string("list-") + type + "-" + std::to_string(count));
        }
    }
}

TEST_F(ListsTest, HundredRowsFlungDragTapped) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<OrchardWindow>(stage, R"({"class":"OrchardWindow"})");
    FruitLoader* basket = window->basket;
    Fruit::made = 0;
    auto fruits = Fruits(100);
    basket->Fill("fruit-row", fruits);
    stage.Frames(0.1f);
    const Rect view = basket->viewport->worldRect();
    // Checks what must hold wherever the list stands: at most 16 views for 100 rows, and a row at
    // every 40 units of the view's height. Growing the rows by 12 bridges the space between them.
    // Returns the lowest index that has a view, which tells how far the list has gone.
    auto onlyWhatIsSeen = [&] {
        EXPECT_LE(basket->itemArray().size(), 16u);
        std::set<int> shown;
        for (auto& item : basket->itemArray()) shown.insert(item->dataIndex);
        for (float y = view.y + 40; y < view.top() - 20; y += 40)  // no gap in the view
            EXPECT_TRUE(std::ranges::any_of(basket->itemArray(), [&](auto& item) {
                return item->node->worldRect().Grown(12).Contains({view.center().x, y});
            })) << y;
        return *shown.begin();
    };
    EXPECT_EQ(onlyWhatIsSeen(), 0);

    const Vec2 middle = view.center();
    Swipe(middle, middle + Vec2{0, 200}, 0.1f);  // flung
    stage.Picture("list-flung");
    stage.Frames(2);
    EXPECT_GT(onlyWhatIsSeen(), 3);
    EXPECT_LE(Fruit::made, 17);

    basket->ScrollToItemAt(50);
    stage.Frames(1);
    EXPECT_LT(onlyWhatIsSeen(), 50);
    stage.TapAt(middle);
    const int chosen = basket->chosen;
    EXPECT_GT(chosen, 44);
    EXPECT_LT(chosen, 55);
    stage.Picture("list-chosen");
    Swipe(middle, middle + Vec2{0, 100}, 0.5f);  // a drag chooses nothing
    EXPECT_EQ(basket->chosen, chosen);

    for (int i = 0; i < 12; ++i) Swipe(middle, middle + Vec2{0, 250}, 0.06f);
    stage.Frames(3);
    EXPECT_EQ(basket->itemArray().back()->dataIndex, 99);
    onlyWhatIsSeen();
    stage.Picture("list-end");
    // Found by identity: fruits[3] is in the list, while a new Fruit numbered 7 isn't, though the
    // list has a 7 of its own.
    EXPECT_TRUE(basket->ShowConcreteItem(fruits[3]));
    stage.Frames(0.1f);
    EXPECT_EQ(onlyWhatIsSeen(), 0);
    EXPECT_FALSE(basket->ShowConcreteItem(New<Fruit>(7)));
}

TEST_F(ListsTest, PagesTurnedByArrowsDotsAndDrags) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<MarketWindow>(stage, R"({"class":"MarketWindow"})");
    BaseItemLoader* stalls = window->stalls;
    // One row of four makes three pages from ten items: 0 to 3, 4 to 7, and 8 and 9.
    stalls->rowsCount = 1;
    stalls->columnCount = 4;
    stalls->Fill("fruit-card", Fruits(10));
    stage.Frames(0.1f);
    stage.Picture("pages-first");
    auto seen = [&] {
        std::vector<int> all;
        const Rect view = stalls->scrollRect->node->worldRect();
        for (auto& item : stalls->items())
            if (view.Contains(item->node->worldRect().center())) all.push_back(item->dataIndex);
        return all;
    };
    EXPECT_EQ(seen(), (std::vector{0, 1, 2, 3}));
    EXPECT_TRUE(stage.Tap("rightArrow"));
    stage.Frames(0.6f);
    EXPECT_EQ(seen(), (std::vector{4, 5, 6, 7}));
    EXPECT_TRUE(stage.Tap("3"));
    stage.Frames(0.6f);
    EXPECT_EQ(seen(), (std::vector{8, 9}));
    stage.Picture("pages-last");
    const Vec2 middle = stalls->scrollRect->node->worldRect().center();
    // Dragging to the right goes back one page, from the third to the second. Page numbers count
    // from 1.
    Swipe(middle, middle + Vec2{600, 0}, 0.3f);
    stage.Frames(0.6f);
    EXPECT_EQ(seen(), (std::vector{4, 5, 6, 7}));
    EXPECT_EQ(stalls->currentPageNumber(), 2);
    EXPECT_TRUE(stalls->ShowConcreteItem(stalls->data()[9]));
    stage.Frames(0.6f);
    EXPECT_EQ(seen(), (std::vector{8, 9}));
    Input::Move(middle);
    Input::Wheel(1);
    stage.Frames(0.6f);
    EXPECT_EQ(seen(), (std::vector{4, 5, 6, 7}));
    EXPECT_EQ(stalls->currentPageNumber(), 2);
}

TEST_F(ListsTest, RingTurnsTheShorterWay) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<RingWindow>(stage, R"({"class":"RingWindow"})");
    CarouselLoader* ring = window->ring;
    ring->Fill("fruit-card", Fruits(5));
    stage.Frames(0.1f);
    stage.Picture("ring-first");
    EXPECT_EQ(ring->activeItem->dataIndex, 0);
    // ShowPage counts from 1, so 5 is index 4. From 0 the shorter way is one step back across the
    // seam, and the position shows it on its way: after 0.3 s it is above 4, with no climb through
    // 1, 2 and 3.
    ring->ShowPage(5);
    stage.Frames(0.3f);
    EXPECT_GT(ring->position(), 4);
    stage.Frames(1);
    EXPECT_EQ(ring->activeItem->dataIndex, 4);
    const Vec2 middle = ring->content->worldRect().center();
    Swipe(middle, middle - Vec2{60, 0}, 0.2f);
    stage.Frames(1);
    EXPECT_EQ(ring->activeItem->dataIndex, 0);
    Swipe(middle, middle - Vec2{12, 0}, 0.2f);
    stage.Frames(1);
    EXPECT_EQ(ring->activeItem->dataIndex, 0);
    stage.TapAt(middle + Vec2{200, 0});  // the right neighbour
    stage.Frames(1);
    EXPECT_EQ(ring->activeItem->dataIndex, 1);
    stage.Picture("ring-second");
    Input::Wheel(-1);
    stage.Frames(1);
    EXPECT_EQ(ring->activeItem->dataIndex, 2);
}

TEST_F(ListsTest, GridWithTabsMakesTheRowsInView) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<GardenWindow>(stage, R"({"class":"GardenWindow"})");
    window->tabs->SetItems(std::vector{New<CategoryModelBase>("tab_all"), New<CategoryModelBase>("tab_sun")});
    window->Show(window->tabs->GetActiveCategory());
    stage.Frames(0.1f);
    stage.Picture("grid-all");
    const int columns =
        static_cast<int>(As<RenderableRowItem>(window->beds->scroll->activeCells()[0])->activeCells.size());
    EXPECT_GT(columns, 3);
    EXPECT_LE(window->beds->scroll->activeCells().size(), 4u);
    // 100 lies past the last of the 60 flowers, so the jump stops at the end of the grid, with 59
    // in the last place.
    window->beds->JumpToDataIndex(100);
    stage.Frames(0.1f);
    EXPECT_EQ(As<RenderableRowItem>(window->beds->scroll->activeCells().back())->activeCells.back()->dataIndex, 59);
    EXPECT_TRUE(stage.Tap("tab_sun"));
    stage.Frames(0.1f);
    EXPECT_EQ(window->beds->data().size(), 12u);
    EXPECT_EQ(window->beds->scroll->ScrollPosition(), 0);
    stage.Picture("grid-sun");
}

TEST_F(ListsTest, RecyclingStripKeepsItsChoice) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<AlleyWindow>(stage, R"({"class":"AlleyWindow"})");
    RenderableScrollerDelegate* beds = window->beds;
    std::vector<Ref<Flower>> flowers;
    for (int i = 0; i < 200; ++i) flowers.push_back(New<Flower>(i));
    beds->Fill("flower-cell", flowers);
    stage.Frames(0.1f);
    stage.Picture("strip-first");
    EXPECT_LE(beds->scroll->activeCells().size(), 6u);
    auto selector = New<EnhancedItemSelector>(beds);
    selector->SelectConcreteItemWithJump(flowers[100]);
    stage.Frames(1.2f);
    EXPECT_TRUE(beds->scroll->GetCellViewAtDataIndex(100));
    EXPECT_TRUE(flowers[100]->selected);
    // A flower that isn't in the list makes the selector fall back to the first one. Its number is
    // 1, yet flowers[0] is chosen, so the number plays no part.
    selector->SelectConcreteItem(New<Flower>(1));
    EXPECT_TRUE(flowers[0]->selected);
    EXPECT_FALSE(flowers[100]->selected);

    // Looped, three flowers must fill the strip however far it turns. After each swipe the width
    // is checked every 40 units, with the cells grown by 10 to bridge the spaces.
    beds->scroll->SetLoop(true);
    beds->SetData(std::vector(flowers.begin(), flowers.begin() + 3));
    stage.Frames(0.1f);
    const Vec2 middle = beds->node->worldRect().center();
    for (int i = 0; i < 9; ++i) {
        Swipe(middle, middle + Vec2{400, 0}, 0.3f);
        const Rect view = beds->node->worldRect();
        for (float x = view.x + 30; x < view.right() - 30; x += 40)
            EXPECT_TRUE(std::ranges::any_of(
                beds->scroll->activeCells(),
                [&](auto& cell) { return cell->node->worldRect().Grown(10).Contains({x, middle.y}); }))
                << i << " at " << x;
    }
    stage.Picture("strip-looped");
}

TEST_F(ListsTest, SettingsOfATemplate) {
    // Each text is the rest of an ItemLoaderConfigurator object and is set between its class and
    // its closing brace below, so it must neither begin nor end with a comma.
    const std::pair<const char*, const char*> settings[] = {
        {"down", R"("axis":"Vertical","cellsCount":3,"itemOffset":[20,20],"containerOffset":[26,26,26,26])"},
        {"sideways", R"("cellsCount":2,"itemOffset":[20,20],"containerOffset":[26,26,26,26])"},
        {"pages", R"("controlType":"Swipe","cellsCount":1,"itemOffset":[20,0],"containerOffset":[10,10,26,26])"},
        {"endless",
         R"("controlType":"Swipe","loop":true,"cellsCount":1,"itemOffset":[20,0],"containerOffset":[10,10,26,26])"},
        {"pushed", R"("controlType":"Shift","itemOffset":[20,0],"containerOffset":[10,10,26,26])"},
        {"still", R"("controlType":"None","cellsCount":6,"itemOffset":[20,20])"},
    };
    for (auto& [name, json] : settings) {
        SCOPED_TRACE(name);
        WindowStage stage({1280, 720}, true);
        // The joined string is a temporary, but it lives until the whole call has ended, so
        // c_str() stays valid while Open reads it.
        auto* window = Open<OrchardWindow>(
            stage,
            (R"({"class":"OrchardWindow","children":[{"name":"basket","class":"FruitLoader","components":[{"class":"ItemLoaderConfigurator",)" +
             std::string(json) + "}]}]}")
                .c_str());
        FruitLoader* basket = window->basket;
        basket->Fill("fruit-card", Fruits(11));
        stage.Frames(0.1f);
        // Settings without arrows are just drawn. With arrows, a tap must move the content to the
        // left by more than 50, and under Swipe by exactly one page.
        if (basket->arrows) {
            const int before = basket->currentPageIndex();
            const float place = basket->content->anchoredPosition().x;
            EXPECT_TRUE(stage.Tap("rightArrow"));
            stage.Frames(0.7f);
            EXPECT_LT(basket->content->anchoredPosition().x, place - 50);
            if (basket->controlType == ItemLoader::ControlType::Swipe)
                EXPECT_EQ(basket->currentPageIndex(), before + 1);
            // A looped list doesn't wrap its page index: one page forward and three back make 0 +
            // 1 - 3 = -2.
            if (basket->looped) {
                for (int i = 0; i < 3; ++i) {
                    EXPECT_TRUE(stage.Tap("leftArrow"));
                    stage.Frames(0.7f);
                }
                EXPECT_EQ(basket->currentPageIndex(), -2);
            }
        }
        stage.Picture(std::string("settings-") + name);
    }
}

TEST_F(ListsTest, ShortLists) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<PriceWindow>(stage, R"({"class":"PriceWindow"})");
    window->costs->Init();
    window->costs->SetData(Fruits(3));
    window->costs->itemType = "fruit-chip";
    window->costs->DrawLoader();
    window->gifts->Fill("fruit-chip", Fruits(12));
    stage.Picture("short-lists");
}

TEST_F(ListsTest, PooledViewsServeAgainAndFitTheirRoom) {
    for (int count : {5, 24}) {
        WindowStage stage({1280, 720}, true);
        auto* window = Open<ShelfWindow>(stage, R"({"class":"ShelfWindow"})");
        window->shelf->Fill("fruit-card", Fruits(count));
        stage.Frames(0.1f);
        // Set to 0 after the first filling, so the second one has to manage with the views at
        // hand: one item fewer and not one new view.
        Fruit::made = 0;
        window->shelf->Fill("fruit-card", Fruits(count - 1));
        stage.Frames(0.1f);
        EXPECT_EQ(Fruit::made, 0);
        EXPECT_EQ(window->shelf->itemArray().size(), static_cast<size_t>(count - 1));
        const Rect room = window->shelf->node->worldRect();
        for (auto& item : window->shelf->itemArray())
            EXPECT_TRUE(room.Contains(item->node->worldRect().low()) && room.Contains(item->node->worldRect().high()));
        stage.Picture("shelf-" + std::to_string(count));
    }
}

// Whoever hands in one order after another isn't held up by the list that is drawn anew after each.
TEST_F(ListsTest, DrawnAnewItTakesPressesAtOnce) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<ShelfWindow>(stage, R"({"class":"ShelfWindow"})");
    const auto fruits = Fruits(3);
    window->shelf->Fill("fruit-row", fruits);
    stage.Frames(1);
    window->shelf->Fill("fruit-row", fruits);
    stage.Frames(0.05f);
    for (auto& item : window->shelf->itemArray())
        EXPECT_TRUE(Input::HasBeenSeen(item->node->worldRect().center())) << item->dataIndex;
}

TEST_F(ListsTest, AButtonLeadsToOnesOwnRow) {
    WindowStage stage({1280, 720}, true);
    auto* window = Open<RatingsWindow>(stage, R"({"class":"RatingsWindow"})");
    window->ratings->Fill("fruit-row", Fruits(30));
    // Item 20 of 30 plays the own row, far enough from both ends to be brought to the middle. The
    // button takes the list there within 3 units and then hides.
    window->ratings->targetItem = window->ratings->GetItem(20);
    stage.Frames(0.2f);
    const Vec2 middle = window->ratings->node->worldRect().center();
    Swipe(middle, middle + Vec2{0, 60}, 0.2f);
    stage.Picture("short-jump");
    EXPECT_TRUE(stage.Tap("jumpButton"));
    stage.Frames(2.5f);
    stage.Picture("short-jumped");
    EXPECT_NEAR(window->ratings->targetItem->node->worldRect().center().y, middle.y, 3);
    EXPECT_FALSE(window->ratings->jumpButton->visible());
}

TEST_F(ListsTest, ASelectorTurnsToThePage) {
    WindowStage stage;
    auto* market = Open<MarketWindow>(stage, R"({"class":"MarketWindow"})");
    auto fruits = Fruits(23);
    market->stalls->Fill("fruit-card", fruits);
    auto selector = New<ItemSelector>(market->stalls);
    // Pages count from 1 and hold ten fruits here: index 9 is the last of the first page, 10 the
    // first of the second. 0 means that the fruit isn't among the data, even if one with the same
    // number is.
    EXPECT_EQ(selector->GetRenderedDataPage(fruits[9]), 1);
    EXPECT_EQ(selector->GetRenderedDataPage(fruits[10]), 2);
    EXPECT_EQ(selector->GetRenderedDataPage(New<Fruit>(1)), 0);
    selector->RenderConcreteItem(fruits[12]);
    EXPECT_EQ(market->stalls->currentPageNumber(), 2);
    EXPECT_EQ(selector->selectedItem()->dataIndex, 12);
    EXPECT_TRUE(selector->selectedItem()->active());
}

TEST_F(ListsTest, AChoiceOutlivesItsView) {
    WindowStage stage;
    auto* orchard = Open<OrchardWindow>(stage, R"({"class":"OrchardWindow"})");
    auto fruits = Fruits(100);
    orchard->basket->Fill("fruit-row", fruits);
    auto choice = New<ItemLoader::ItemSelector>(orchard->basket);
    choice->RenderConcreteItem(fruits[70]);
    stage.Frames(0.1f);
    // Reads the marks from the views that exist now. After the way back to 0 there must be none,
    // so a view that showed row 70 may not carry its mark to another row.
    auto active = [&] {
        std::vector<int> all;
        for (auto& item : orchard->basket->itemArray())
            if (item->active()) all.push_back(item->dataIndex);
        return all;
    };
    EXPECT_EQ(active(), std::vector{70});
    orchard->basket->ScrollToItemAt(0);
    stage.Frames(1);
    EXPECT_EQ(active(), std::vector<int>());
    orchard->basket->ScrollToItemAt(70);
    stage.Frames(1);
    EXPECT_EQ(active(), std::vector{70});  // its new view shows it again
}

TEST_F(ListsTest, ContainerUsesItsViewsAgain) {
    WindowStage stage;
    SetUpTemplates();
    auto* box = SceneObject::Make("box", stage.canvas)->Add<ItemContainer>();
    EXPECT_THROW((void)New<RenderableItemLoader<>>("", nullptr), std::invalid_argument);
    auto loader = New<RenderableItemLoader<FruitItem>>("fruit-chip", box);
    int let = 0;
    loader->unsubscribeFromItemEvent = [&](FruitItem*) { ++let; };
    // The cache grows to the largest count, 5, and keeps its views when fewer are needed. The
    // listener is let go for the views of the former drawing: 3 before the second and 5 before the
    // third make 8.
    for (int count : {3, 5, 2}) loader->DrawLoader(Fruits(count));
    EXPECT_EQ(box->cache.size(), 5u);
    EXPECT_EQ(let, 8);
    EXPECT_TRUE(box->cache[1]->visible());
    EXPECT_FALSE(box->cache[2]->visible());
    EXPECT_EQ(loader->GetItems()[1]->fruit()->number, 1);
}

TEST_F(ListsTest, ARecyclingStripRestsOnACell) {
    WindowStage stage;
    SetUpTemplates();
    auto* window = Open<AlleyWindow>(stage, R"({"class":"AlleyWindow"})");
    std::vector<Ref<Flower>> flowers;
    for (int i = 0; i < 20; ++i) flowers.push_back(New<Flower>(i));
    RenderableEnhancedScroller* scroll = window->beds->scroll;
    scroll->snapVelocityThreshold = EnhancedScroller::usualSnapVelocity;
    // -1 means that the strip hasn't come to rest, -2 that it rested without a cell; both fail the
    // check in the loop.
    int rested = -1;
    scroll->scrollerSnapped = [&](EnhancedScroller*, int, int dataIndex, EnhancedScrollerCellView* cell) {
        rested = cell ? dataIndex : -2;
    };
    window->beds->Fill("flower-cell", flowers);
    stage.Frames(0.1f);
    const Vec2 middle = window->beds->node->worldRect().center();
    for (float seconds : {0.1f, 1.f}) {  // flung, and let go after a slow drag
        rested = -1;
        Swipe(middle + Vec2{200, 0}, middle - Vec2{200, 0}, seconds);
        stage.Frames(3);
        ASSERT_GE(rested, 0);
        EXPECT_NEAR(scroll->GetCellViewAtDataIndex(rested)->node->worldRect().center().x, middle.x, 2);
    }
    const int before = rested;
    Input::Move(middle);
    // A notch goes back one cell. The second must count from the cell the strip is heading for,
    // not from where it happens to be, so that two notches make two cells.
    for (int i = 0; i < 2; ++i) {  // the second notch comes while it still turns
        Input::Wheel(1);
        stage.Frames(0.06f);
    }
    stage.Frames(1);
    EXPECT_EQ(rested, before - 2);
    EXPECT_NEAR(scroll->GetCellViewAtDataIndex(rested)->node->worldRect().center().x, middle.x, 2);
}

TEST_F(ListsTest, AStripMayGoWhileAFingerDragsIt) {
    WindowStage stage;
    auto* window = Open<AlleyWindow>(stage, R"({"class":"AlleyWindow"})");
    std::vector<Ref<Flower>> flowers;
    for (int i = 0; i < 20; ++i) flowers.push_back(New<Flower>(i));
    window->beds->Fill("flower-cell", flowers);
    stage.Frames(0.1f);
    const Vec2 middle = window->beds->node->worldRect().center();
    std::string caught;
    // The hook collects exceptions that are logged while the engine steps, as the test wouldn't
    // see them otherwise. It refers to the local string, so the outer hook has to be put back
    // before the test ends.
    const auto outer = std::exchange(logHook, [&](LogKind kind, const std::string& text) {
        if (kind == LogKind::Exception) caught = text;
    });
    PressCalmly(middle, 0, true);
    Engine::Step(0.02f);
    Input::Move(middle + Vec2{100, 0});
    Engine::Step(0.02f);
    window->beds->scroll->node->Destroy();
    Engine::Step(0.02f);
    Input::Release(middle);
    Engine::Step(0.02f);
    logHook = outer;
    EXPECT_EQ(caught, "");
}

TEST_F(ListsTest, AJumpOutlastsTheLayoutButNotNewData) {
    WindowStage stage;
    auto* window = Open<AlleyWindow>(stage, R"({"class":"AlleyWindow"})");
    std::vector<Ref<Flower>> flowers;
    for (int i = 0; i < 40; ++i) flowers.push_back(New<Flower>(i));
    RenderableScrollerDelegate* beds = window->beds;
    beds->Fill("flower-cell", flowers);
    int arrived = 0;
    // Both jumps are followed by a change of the strip's insets, 360 for item 30 and 120 for item
    // 10, before a frame has run. Each must still end with its item in the middle, and the two
    // callbacks must add up to 2.
    for (TweenType type : {TweenType::immediate, TweenType::spring}) {
        const int target = type == TweenType::spring ? 10 : 30;
        beds->JumpToDataIndex(target, 0.5f, 0.5f, true, type, 0.5f, [&] { ++arrived; });
        beds->scroll->node->Fill(0, 0, 0, static_cast<float>(target) * 12);
        stage.Frames(1);
        auto* cell = beds->scroll->GetCellViewAtDataIndex(target);
        ASSERT_TRUE(cell);
        EXPECT_NEAR(cell->node->worldRect().center().x, beds->node->worldRect().center().x, 2);
    }
    EXPECT_EQ(arrived, 2);

    // New data has to end the turn that Snap starts and leave inertia on; after that the strip can
    // be set to its end, where the last item has its cell.
    beds->scroll->Snap();
    beds->SetData(flowers);
    EXPECT_FALSE(beds->scroll->IsTweening);
    EXPECT_TRUE(beds->scroll->inertia);
    beds->scroll->SetScrollPosition(beds->scroll->ScrollSize());
    EXPECT_TRUE(beds->scroll->GetCellViewAtDataIndex(39));
}

TEST_F(ListsTest, AShortListAfterAScrolledLongOneIsInView) {
    WindowStage stage;
    FruitLoader* basket = Open<OrchardWindow>(stage, R"({"class":"OrchardWindow"})")->basket;
    auto fruits = Fruits(40);
    basket->Fill("fruit-card", fruits);
    // This leaves the list far from its start. If the new filling kept that place, its three items
    // would lie outside the view.
    basket->ShowConcreteItem(fruits[39]);
    stage.Frames(0.1f);
    basket->Fill("fruit-card", Fruits(3));
    stage.Frames(0.1f);
    ASSERT_EQ(basket->itemArray().size(), 3u);
    for (auto& item : basket->itemArray())
        EXPECT_TRUE(basket->viewport->worldRect().Contains(item->node->worldRect().center()));
}

TEST_F(ListsTest, AnItemAskedForBeforeTheLayoutComesIntoView) {
    WindowStage stage;
    SetUpTemplates();
    auto* basket = Templates::Make<FruitLoader>("basket", stage.canvas);
    auto fruits = Fruits(100);
    // No frame has run and the size is set last, so where fruit 80 will lie can't be known yet.
    // The wish has to be kept until the layout is there.
    basket->Fill("fruit-chip", fruits);
    basket->ShowConcreteItem(fruits[80]);
    basket->node->SetSizeDelta({500, 400});
    stage.Frames(0.2f);
    auto found = std::ranges::find(basket->itemArray(), 80, [](auto& item) { return item->dataIndex; });
    ASSERT_NE(found, basket->itemArray().end());
    EXPECT_TRUE(basket->viewport->worldRect().Contains((*found)->node->worldRect().center()));
}

// It waits for its sizes, which never come.
TEST_F(ListsTest, AListThatWasFilledWhileHiddenOutlivesNothing) {
    WindowStage stage;
    SetUpTemplates();
    auto* basket = Templates::Make<FruitLoader>("basket", stage.canvas);
    const Weak<FruitLoader> watched = basket;
    const Life* life = basket->life();
    basket->Fill("fruit-chip", Fruits(3));
    stage.Frames(0.1f);
    // Hidden, the list waits for a layout after the second filling. That wait must not keep it
    // alive once its node is destroyed, which the empty object in its Life shows.
    basket->node->SetActive(false);
    basket->Fill("fruit-chip", Fruits(8));
    basket->node->DestroyNow();
    stage.Frames(0.1f);
    EXPECT_FALSE(life->object);
}

TEST_F(ListsTest, TwoTabsOfOneNameAreToldApart) {
    WindowStage stage;
    auto* window = Open<GardenWindow>(stage, R"({"class":"GardenWindow"})");
    // The names are equal, so the choice must go by the tab itself: if it went by name, both
    // plates would show the same state.
    window->tabs->SetItems(std::vector{New<CategoryModelBase>("tab_sun"), New<CategoryModelBase>("tab_sun")});
    auto tabs = window->tabs->node->GetAllBelow<CategoryButton>();
    ASSERT_EQ(tabs.size(), 2u);
    EXPECT_NE(tabs[0]->node->Get<PlateView>()->state, tabs[1]->node->Get<PlateView>()->state);
}

TEST_F(ListsTest, GeometryOfScrollingLists) {
    auto view = New<SceneObject>("view"), held = New<SceneObject>("content");
    view->AddChild(held);
    held->SetAnchors({0, 1}, {0, 1});
    held->SetPivot({0, 1});
    // The counts depend on the size of the view, so the view must have its size before a system is
    // prepared. Item count and item size are set first, because the calculation comes last.
    auto prepared = [&](auto system, int items) {
        system->itemsCount = items;
        system->SetItemSize({90, 40});
        system->CalculateItemsPerPageCount();
        return system;
    };
    view->SetSizeDelta({250, 190});
    held->SetSizeDelta({1000, 1000});
    auto free = prepared(New<ItemLoaderHorizontalSystem>(view, held, 1, Rect(), Vec2{10, 10}), 10);
    EXPECT_EQ(free->itemsPerAxis, 2);
    EXPECT_EQ(free->preferredRenderCount, 5);
    view->SetSizeDelta({300, 190});
    auto paged = prepared(New<ItemLoaderHorizontalPagedSystem>(view, held, 1, Rect(), Vec2{10, 10}), 10);
    EXPECT_EQ(paged->pagesCount(), 4);
    // A negative x leads to the next page once it goes beyond 0.1, so -0.1 stays and -0.11 moves
    // on. The last page, index 3, has no next one, however large the value.
    EXPECT_EQ(paged->GetNextPage(0, {-0.1f, 0}), 0);
    EXPECT_EQ(paged->GetNextPage(0, {-0.11f, 0}), 1);
    EXPECT_EQ(paged->GetNextPage(3, {-5, 0}), 3);
    auto looped = prepared(New<ItemLoaderHorizontalLoopPagedSystem>(view, held, 2, Rect(), Vec2{10, 10}), 10);
    // index, column, row
    const int cells[][3] = {{0, 0, 0}, {2, 2, 0}, {3, 0, 1}, {6, 3, 0}, {-1, -1, 1}, {-4, -1, 0}, {-6, -3, 0}};
    // Three columns and two rows make pages of 6, filled row by row: 3 starts the second row, and
    // 6 starts the next page at column 3. Negative indexes belong to the page before, -6 to -1 in
    // columns -3 to -1, so -4 is its third place: column -1, row 0.
    for (auto& [index, column, row] : cells) {
        EXPECT_EQ(looped->CalculateColumn(index), column) << index;
        EXPECT_EQ(looped->CalculateRow(index), row) << index;
    }
    auto down = prepared(New<ItemLoaderVerticalSystem>(view, held, 2, Rect(), Vec2{10, 10}), 10);
    EXPECT_EQ(down->itemsPerAxis, 3);
    EXPECT_EQ(down->pagesCount(), 4);
    // Moved by 100, the content has two rows of 40 + 10 past the upper edge; with two items in a
    // row the window starts at 2 * 2 = 4.
    held->SetAnchoredPosition({0, 100});
    EXPECT_EQ(down->GetVisibleIndexRange(), (ItemLoaderAxisSystem::Window{4, 10}));
}

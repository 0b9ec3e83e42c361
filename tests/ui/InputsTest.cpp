/*
 * Drives the input controls with simulated fingers, keys and typed text and checks what they show
 * and signal. ControlsTest supplies the canvas and pointer helpers; InputsTest adds typing, a
 * focused text field and a sideways list. A test builds a control, records its signals in a string
 * or counter and compares that record, so order and repeats matter too. Tap and Drag take canvas
 * units, while Input and PressCalmly take screen units two thirds as large, hence the factor 2 /
 * 3.f. Frames are run before results are read, since animations, holds and layout need engine time
 * to pass.
 */
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Controls.h"
#include "engine/scene/ScrollArea.h"
#include "tests/ui/ControlsFixture.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/Draggable.h"
#include "ui/controls/DropDown.h"
#include "ui/controls/LongTap.h"
#include "ui/controls/ScrollPages.h"
#include "ui/controls/SearchCore.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/Pagination.h"

namespace {
struct InputsTest : ControlsTest {
    void Type(const std::string& text) {
        Input::Text(text);
        Engine::Step(0.02f);
    }
    // The keys go into one step, in their order, and control holds for each of them: {"A", "X"}
    // with control selects everything and then cuts it.
    void Keys(std::initializer_list<const char*> keys, bool control = false) {
        for (const char* key : keys) Input::Key(key, control);
        Engine::Step(0.02f);
    }
    // Leaves the field focused: it is made, initialised, given 0.1 s and then tapped in the
    // middle, so a test can type at once. A second field lands on the same spot, and the tap
    // reaches the newer one.
    template<class T>
    T* Field(const char* name = "field") {
        T* field = Make<T>(name, {100, 500}, {460, 140});
        static_cast<UIContainer*>(field)->Init();
        Frames(0.1f);
        Tap(MiddleOf(field->input->node));
        return field;
    }
    // A list 800 wide and 200 high over content 2000 wide, which leaves 1200 to scroll. The
    // content hangs by its left edge, so its anchored x is 0 at the start and turns negative as
    // later parts come into view.
    ScrollArea* ListToTheSide() {
        auto* list = SceneObject::Make("list", canvas);
        list->SetAnchors({0, 0}, {0, 0});
        list->SetOffsets({100, 100}, {900, 300});
        auto* content = SceneObject::Make("content", list);
        content->SetAnchors({0, 0}, {0, 1});
        content->SetPivot({0, 0.5f});
        content->SetSizeDelta({2000, 0});
        auto* area = list->Add<ScrollArea>();
        area->content = content;
        area->horizontal = true;
        area->vertical = false;
        return area;
    }
};
}  // namespace

TEST_F(InputsTest, TextsAreTypedEditedAndCopied) {
    auto* field = Field<TextInput>();
    EXPECT_TRUE(field->isFocused);
    Type("Grün");
    Type("er Weg 😀");
    EXPECT_EQ(field->text(), "Grüner Weg 😀");
    // Whole characters go, not bytes: the first Backspace takes the emoji, the second the space.
    // Home and Delete remove the G, and two steps to the right set the caret behind "rü", where
    // the ß is typed next.
    Keys({"Backspace", "Backspace", "Home", "Delete", "Right", "Right"});
    EXPECT_EQ(field->text(), "rüner Weg");
    Type("ß");
    EXPECT_EQ(field->text(), "rüßner Weg");
    Keys({"A", "X"}, true);
    EXPECT_EQ(field->text(), "");
    Keys({"V", "V"}, true);
    EXPECT_EQ(field->text(), "rüßner Wegrüßner Weg");
    // The typed text replaces the 20 selected characters and is cut to the limit of 5. The ü
    // counts as one character, so "Mühlbach" leaves "Mühlb".
    field->SelectText();
    field->SetMaxLength(5);
    Type("Mühlbach\nund Wiese");
    EXPECT_EQ(field->text(), "Mühlb");
    Keys({"Left", "Left"});
    Type("x");  // full: what stands behind the caret stays
    EXPECT_EQ(field->text(), "Mühlb");
    field->SetIsReadonly(true);
    Keys({"Backspace"});
    EXPECT_EQ(field->text(), "Mühlb");

    int ends = 0;
    field->OnEndEditSignal.Add(field, [&] { ++ends; });
    Keys({"Return"});
    EXPECT_FALSE(field->isFocused);
    EXPECT_EQ(ends, 1);
    Type("lost");
    EXPECT_EQ(field->text(), "Mühlb");
}

TEST_F(InputsTest, PatternsRefuseWhatDoesNotFit) {
    auto* field = Field<TextInput>();
    field->SetPatterns({TextInput::DEFAULT_PATTERN});
    // The cases build on each other: stays is the field's whole text after typed was added or
    // refused. A second space in a row, the underscore and the exclamation mark change nothing,
    // while digits, the hyphen and letters of other scripts go in.
    struct {
        const char* typed;
        const char* stays;
    } cases[] = {{"ab ", "ab "},          {" ", "ab "},        {"-7 д", "ab -7 д"}, {"_", "ab -7 д"},
                 {"日本", "ab -7 д日本"}, {"!", "ab -7 д日本"}};
    for (auto& one : cases) {
        Type(one.typed);
        EXPECT_EQ(field->text(), one.stays);
    }
    field->SetText("");
    Type(" a");
    EXPECT_EQ(field->text(), "");
    EXPECT_EQ(TextInput::HEAD_TAIL_SPACES(TextInput::WORD_PATTERN(" Anna  Lena_ ")), "Anna Lena");
    int letters = 0;
    for (char32_t c = 0; c < 0x10000; ++c) letters += Letters::IsLetter(c);
    EXPECT_NEAR(letters, 48462, 30);
}

TEST_F(InputsTest, NamesSayWhatIsWrongWithThem) {
    Translator::translations = {};
    // Library is a shared instance, so the list is emptied again below. "mist" is caught in spite
    // of its case, while "Mistel" passes because the word is just a part of it.
    Library::Instance().forbiddenWords = {"Mist"};
    auto* field = Field<CharacterNameTextInput>();
    // "Jö " has three characters and is still too short, as the space at its end doesn't help;
    // "Jörg" with four is enough. The last name has 26 letters and no error, because the field
    // keeps the first 20.
    struct {
        const char* name;
        const char* error;
    } cases[] = {{"", "[ui_name_too_short_message]"},
                 {"Jo", "[ui_name_too_short_message]"},
                 {"Jö ", "[ui_name_too_short_message]"},
                 {"Jörg", ""},
                 {"Anna mist", "[ui_name_contains_forbidden_word]"},
                 {"Mistel", ""},
                 {"Abcdefghijklmnopqrstuvwxyz", ""}};
    for (auto& one : cases) {
        field->SelectText();
        // The former name is selected, so typing replaces it. An empty name can't be typed, so
        // Backspace clears the selection instead.
        one.name[0] ? Type(one.name) : Keys({"Backspace"});
        EXPECT_EQ(field->isErrorVisible() ? field->errorMessage->text() : "", one.error) << one.name;
        EXPECT_EQ(field->border->node->activeSelf(), one.error[0] != 0) << one.name;
        EXPECT_EQ(field->InputNameIsValid(), one.error[0] == 0) << one.name;
    }
    EXPECT_EQ(field->text(), "Abcdefghijklmnopqrst");
    Type("7");
    EXPECT_EQ(field->text(), "Abcdefghijklmnopqrst");
    Library::Instance().forbiddenWords = {};

    auto* code = Field<GiftCodeInput>("code");
    Type("ab 12 cd");
    EXPECT_EQ(code->text(), "AB12CD");
}

namespace {
struct Ware : Object {
    explicit Ware(std::string name) : name(std::move(name)) {}
    std::string name;
};
class WareSearch : public SearchCore<Ware> {
    VIEW(WareSearch)
};
PARTS(WareSearch, SearchTextInput)
}  // namespace

TEST_F(InputsTest, SearchesFilterTheirListWhileTheyAreTyped) {
    auto* search = Field<WareSearch>();
    std::vector<std::string> found;
    // Signals that repeat the last result are merged, so the record shows the changes of the list.
    // Even an empty result would be recorded at first, so found staying empty after "x" means that
    // nothing was signalled.
    search->findSignal.Add(search, [&](const WareSearch::List& wares) {
        std::string names;
        for (auto& ware : wares) names += ware->name + " ";
        if (found.empty() || found.back() != names) found.push_back(names);
    });
    Type("x");
    EXPECT_TRUE(found.empty());
    EXPECT_TRUE(search->cancelButton->visible());
    search->ClearInput();
    search->SearchAttribute([](const Ware& ware) { return ware.name; });
    search->SetData({New<Ware>("Äpfel"), New<Ware>("Mehl"), New<Ware>("Pfeffer")});
    Tap(MiddleOf(search->input->node));
    // "PFE" matches Äpfel and Pfeffer whatever the case; the f makes it "PFEf", which fits Pfeffer
    // alone. Cancelling brings back all three. The record begins with the first match, so neither
    // ClearInput nor SetData announced anything.
    Type("PFE");
    Type("f");
    Tap(MiddleOf(search->cancelButton->node));
    EXPECT_EQ(found, (std::vector<std::string>{"Äpfel Pfeffer ", "Pfeffer ", "Äpfel Mehl Pfeffer "}));
    EXPECT_FALSE(search->cancelButton->visible());
}

TEST_F(InputsTest, OneOfSeveralIsChosen) {
    auto* group = Make<RadioButtonGroup>("sort", {0, 0}, {10, 10});
    std::vector<RadioButton*> buttons;
    for (const char* id : {"name", "level", "date"}) {
        auto* button = Make<RadioButton>(id, {100, 200 + 120.f * static_cast<float>(buttons.size())}, {300, 108});
        button->checkId = id;
        button->Init(id);
        group->AddRadioButton(button);
        buttons.push_back(button);
    }
    int changes = 0;
    group->changeSignal.Add(group, [&] { ++changes; });
    // Choosing by code is silent, and so is a tap on the button that is chosen already; the signal
    // comes when a tap moves the choice.
    group->SetActiveButton("level");
    group->SelectActiveButton();
    Tap(MiddleOf(buttons[1]->node));
    EXPECT_EQ(changes, 0);
    Tap(MiddleOf(buttons[2]->node));
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(group->GetActiveButtonId(), "date");
    EXPECT_TRUE(!buttons[0]->selected() && !buttons[1]->selected() && buttons[2]->selected());
    buttons[0]->SetInteractable(false);
    Tap(MiddleOf(buttons[0]->node));
    EXPECT_EQ(changes, 1);

    auto* gender = Make<SwitchButton>("gender", {600, 200}, {350, 84});
    gender->Init("male", "female");
    std::string told;
    gender->changeStateSignal.Add(gender, [&](const std::string& value) { told += value + " "; });
    gender->SetCurrentValue("female");
    Tap(MiddleOf(gender->node));
    Tap(MiddleOf(gender->node));
    Frames(0.3f);
    EXPECT_EQ(told, "male female ");
    EXPECT_FLOAT_EQ(gender->button->node->anchoredPosition().x, 175);
}

TEST_F(InputsTest, DropDownsOpenAndClose) {
    auto* drop = Make<DropDown>("language", {100, 120}, {380, 96});
    drop->Init();
    drop->SetHeadFieldText("Deutsch");
    drop->SetData({{"English"}, {"Deutsch"}, {"Français"}, {"Polski"}, {"Italiano"}, {"Español"}, {"Türkçe"}});
    drop->DrawList();
    std::string told;
    drop->changeStateSignal.Add(drop, [&](bool open) { told += open ? "open " : "shut "; });
    drop->changeTitleSignal.Add(drop, [&] { told += drop->headFieldText() + " "; });
    Tap(MiddleOf(drop->node));
    Frames(0.1f);
    auto option = [&](size_t i) {
        auto rows = canvas->FindChild("options")->GetAllBelow<Button>();
        return rows.at(i + 1)->node;  // the first one is around the list
    };
    EXPECT_TRUE((Rect{0, 0, 1280, 720}).Contains(option(1)->worldRect().center()));
    Tap(MiddleOf(option(1)));  // chosen already
    Frames(0.1f);
    Tap(MiddleOf(drop->node));
    Frames(0.1f);
    Tap(MiddleOf(option(3)));
    Frames(0.1f);
    Tap(MiddleOf(drop->node));
    Frames(0.1f);
    Tap({1500, 900});
    // Three rounds: a tap on the chosen Deutsch shuts the list without a new title, Polski shuts
    // it first and tells the title after, and a tap outside just shuts it.
    EXPECT_EQ(told, "open shut open shut Polski open shut ");
    EXPECT_TRUE(drop->SelectTitle("English"));
    EXPECT_FALSE(drop->SelectTitle("Klingonisch"));
    EXPECT_EQ(drop->headFieldText(), "English");
}

TEST_F(InputsTest, ArrowsTurnPagesAndShiftWhileTheyAreHeld) {
    auto* arrows = Make<Arrows>("arrows", {300, 300}, {900, 300});
    std::string told;
    auto number = [&](const char* what) {
        return [&told, what](int value) { told += what + std::to_string(value) + " "; };
    };
    arrows->showNextPage.Add(arrows, [&] { told += "next "; });
    arrows->showPreviousPage.Add(arrows, [&] { told += "previous "; });
    arrows->stopShiftIndexes.Add(arrows, [&] { told += "stop "; });
    arrows->startShiftIndexes.Add(arrows, number("start"));
    arrows->startLongPress.Add(arrows, number("long"));
    arrows->shiftIndexes.Add(arrows, number("shift"));
    const Vec2 left{300, 450}, right{1200, 450};
    Tap(right);
    Tap(left);
    EXPECT_EQ(std::exchange(told, ""), "start1 next stop start-1 previous stop ");
    Frames(0.6f);
    arrows->useOnlyShifting = true;
    arrows->SetShiftAmount(3);
    Tap(left);
    Frames(0.6f);
    EXPECT_EQ(std::exchange(told, ""), "start-3 shift-3 stop ");
    // Held for 0.6 s, the arrow tells a long press and no shift. The finger lets go somewhere
    // else, and stop must come all the same, or a receiver would go on shifting.
    PressCalmly(right * (2 / 3.f));
    Frames(0.6f);
    Input::Release(Vec2{700, 50} * (2 / 3.f));  // the finger has slipped off
    Frames(0.1f);
    EXPECT_EQ(std::exchange(told, ""), "start3 long3 stop ");
}

TEST_F(InputsTest, PageNumbersSurroundTheCurrentPage) {
    // In shown, brackets mark the current page and parentheses a button that can't be pressed,
    // which stands beside a gap in the numbers. Seven buttons are the most: page 10 of 20 skips
    // numbers on both sides, seven pages fit without a gap, and a single page shows no button.
    struct {
        int pages, current;
        const char* shown;
    } cases[] = {{20, 1, "[1] 2 3 4 5 (6) 20"},       {20, 10, "1 (8) 9 [10] 11 (12) 20"},
                 {20, 18, "1 (15) 16 17 [18] 19 20"}, {8, 8, "1 (3) 4 5 6 7 [8]"},
                 {7, 3, "1 2 [3] 4 5 6 7"},           {1, 1, ""}};
    for (auto& one : cases) {
        auto* pages = Make<Pagination>("pages", {100, 100}, {900, 80});
        pages->CreatePagination(7, Pagination::DIGITAL_TYPE, true, false);
        pages->InitPagination(one.pages * 10, 10, 900, 0, false);
        pages->SetCurrentPageNumber(one.current);
        Frames(0.1f);
        std::string shown;
        PageBtn* last = nullptr;
        for (PageBtn* button : pages->node->GetAllBelow<PageBtn>(false)) {
            const std::string number = button->pageNumberTB->text();
            const bool current = button->isActive();
            shown += (shown.empty() ? "" : " ") + (current                  ? "[" + number + "]"
                                                   : button->interactable() ? number
                                                                            : "(" + number + ")");
            last = button;
        }
        EXPECT_EQ(shown, one.shown);
        int wanted = 0;
        pages->showPageSignal.Add(pages, [&](int page) { wanted = page; });
        if (last) Tap(MiddleOf(last->node));
        // The last button leads to the last page. It stays silent if that page is the current one,
        // and wanted keeps its 0, as it does when there is no button to tap.
        EXPECT_EQ(wanted, one.current == one.pages ? 0 : one.pages) << one.shown;
        pages->node->DestroyNow();
    }
}

TEST_F(InputsTest, SpinnersCountTapsAndGoRound) {
    auto* spinner = Make<Spinner>("count", {100, 100}, {340, 96});
    spinner->Init();
    spinner->maxCount = 3;
    spinner->ResetCounter();
    std::string told;
    spinner->changeCountSignal.Add(spinner, [&](int count) { told += std::to_string(count); });
    // The count starts at 1, as the first tap tells 2. Three taps go to 2, 3 and round to 1, and
    // minus goes from 1 back round to 3.
    for (int i = 0; i < 3; ++i) Tap(MiddleOf(spinner->plusButton->node));
    Tap(MiddleOf(spinner->minusButton->node));
    EXPECT_EQ(told, "2313");
    told.clear();
    spinner->maxCount = 100;
    // Held down, the button goes on counting from 3. More than five characters need at least six
    // steps, 4 to 9, and after the release the record must not grow.
    PressCalmly(MiddleOf(spinner->plusButton->node) * (2 / 3.f));
    Frames(1);
    const size_t held = told.size();
    EXPECT_GT(held, 5u);
    Input::Release(MiddleOf(spinner->plusButton->node) * (2 / 3.f));
    Frames(0.2f);
    EXPECT_EQ(told.size(), held);
}

TEST_F(InputsTest, DragsGoTheirWayOrToTheListBehind) {
    auto* area = ListToTheSide();
    SceneObject* list = area->node;
    SceneObject* content = area->content;
    list->Add<Picture>();
    auto* item = Make<BaseRenderableItem>("seed", {10, 10}, {180, 180}, content);
    item->imageLoader = SceneObject::Make("icon", item->node)->Add<ImageLoader>();
    auto* element = item->node->Add<::DraggablePanelIconElement>();
    element->dragDirection = DragDirection::Up;
    element->SetupTrigger(list, canvas);
    SceneObject* icon = element->iconRectTransform;
    ASSERT_EQ(icon, item->imageLoader->node);
    std::string told;
    auto tell = [&](const char* what) { return [&told, what](PointerEvent&) { told += what; }; };
    element->onDirectionDragStart.Add(element, tell("lift "));
    element->onDirectionDragEnd.Add(element, tell("home "));
    element->onTriggerStart.Add(element, tell("out "));
    element->onTriggerEnd.Add(element, tell("end "));

    // Sideways isn't the icon's direction, so the list behind gets the drag and none of the four
    // signals come. The two seconds after it let the content spring back to its start.
    Drag({200, 200}, {260, 210});
    EXPECT_GT(content->anchoredPosition().x, 10);
    EXPECT_EQ(told, "");
    Frames(2);
    Drag({200, 200}, {200, 280}, 6, false);  // still over the panel
    EXPECT_EQ(icon->parent(), canvas);
    EXPECT_NEAR(MiddleOf(icon).y, 280, 30);
    // The same place in screen units: 200 and 280 times two thirds. The finger hasn't left the
    // panel, so lift and home come without out and end.
    Input::Release({133, 187});
    Frames(0.1f);
    EXPECT_EQ(std::exchange(told, ""), "lift home ");
    EXPECT_EQ(icon->parent(), item->node);
    Drag({200, 200}, {200, 700}, 8);
    EXPECT_EQ(told, "lift out home end ");
}

TEST_F(InputsTest, AHeldItemLeavesItsList) {
    auto* area = ListToTheSide();
    SceneObject* list = area->node;
    SceneObject* content = area->content;
    auto* item = SceneObject::Make("customer", content);
    item->SetAnchors({0, 0.5f}, {0, 0.5f});
    item->SetPivot({0, 0.5f});
    item->SetSizeDelta({150, 150});
    item->Add<Picture>();
    auto* handler = item->Add<DragHandler>();
    handler->customerScrollRect = list;
    handler->dragParent = canvas;
    Frames(0.1f);
    const Vec2 start = item->position();
    Drag({170, 200}, {120, 200});  // at once: the list scrolls
    EXPECT_LT(content->anchoredPosition().x, -20);
    EXPECT_EQ(item->parent(), content);
    Frames(3);
    area->SetNormalizedPosition({0, 0});
    Frames(0.1f);
    PressCalmly(Vec2{170, 200} * (2 / 3.f));
    Frames(0.4f);
    // Both marks are static and shared by all handlers, so the end of a drag has to clear
    // itemBeingDragged, or the old item would still count as dragged.
    EXPECT_TRUE(DragHandler::isCustomerDragged);
    EXPECT_EQ(DragHandler::itemBeingDragged, item);
    Input::Move({600, 400});
    Frames(0.1f);
    EXPECT_EQ(item->parent(), canvas);
    EXPECT_NEAR((item->worldPosition() - Vec2{600, 400}).length(), 0, 0.01f);
    EXPECT_NEAR(content->anchoredPosition().x, 0, 0.01f);
    Input::Release({600, 400});
    Frames(0.1f);
    EXPECT_FALSE(DragHandler::itemBeingDragged);
    EXPECT_EQ(item->parent(), content);  // nobody has taken it
    EXPECT_NEAR((item->position() - start).length(), 0, 0.01f);
}

TEST_F(InputsTest, HoldingIsNoTap) {
    auto* button = SceneObject::Make("button", canvas);
    button->SetSizeDelta({200, 200});
    button->Add<Picture>();
    auto* held = button->Add<InteractiveComponent>();
    std::string told;
    held->onPress.Add(held, [&] { told += "tap "; });
    held->onLongPress.Add(held, [&] { told += "long "; });
    Tap({960, 540});
    PressCalmly({640, 360});
    Frames(0.7f);
    Input::Release({640, 360});
    Frames(0.1f);
    PressCalmly({640, 360});
    Frames(0.1f);
    // The button reaches about 67 screen units to each side of 640, so 900 is well off it. Leaving
    // cancels the hold for good: coming back for the release makes neither a long press nor a tap.
    Input::Move({900, 360});
    Frames(0.7f);
    Input::Release({640, 360});
    Frames(0.1f);
    EXPECT_EQ(told, "tap long ");
}

TEST_F(InputsTest, ListsTurnTheirPages) {
    auto* list = SceneObject::Make("list", canvas);
    list->SetSizeDelta({440, 200});
    auto* content = SceneObject::Make("content", list);
    content->SetAnchors({0, 0}, {0, 1});
    content->SetPivot({0, 0.5f});
    // Ten pages of 200 with gaps of 20 take 10 * 220 - 20 = 2180; the list is 440 wide and shows
    // two pages with their gaps.
    content->SetSizeDelta({10 * 220 - 20, 0});
    for (int i = 0; i < 10; ++i) {
        auto* page = SceneObject::Make("page", content);
        page->SetAnchors({0, 0}, {0, 1});
        page->SetPivot({0, 0.5f});
        page->SetSizeDelta({200, 0});
        page->SetAnchoredPosition({static_cast<float>(i) * 220, 0});
    }
    auto* area = list->Add<ScrollArea>();
    area->content = content;
    area->horizontal = true;
    area->vertical = false;
    auto* pages = list->Add<ScrollSetterPosition>();
    Frames(0.1f);
    pages->BackPage();
    Frames(0.4f);
    EXPECT_EQ(pages->GetCurrentIndex(), 0);
    for (int i = 1; i < 4; ++i) {
        pages->NextPage();
        Frames(0.4f);
        EXPECT_EQ(pages->GetCurrentIndex(), i);
        EXPECT_NEAR(content->anchoredPosition().x, -220 * i, 1);
    }
}

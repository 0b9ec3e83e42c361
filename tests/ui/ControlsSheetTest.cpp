/*
 * Draws five sheets of controls at two screen sizes and saves each as a picture for people to
 * judge; the saving itself is all that is asserted. For each sheet the test starts the engine on a
 * screen in memory, calls one draw function, lets 0.8 seconds pass and saves. A draw function
 * first makes a new canvas with DrawGround, then sets controls on it with Put, which gives back
 * the component so that its state can be set. The data behind the controls is kept in a shared
 * list, which is emptied only after the engine has stopped.
 */
#include <gtest/gtest.h>
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/platform/Assets.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/hud/LocationsListView.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "ui/DefaultLayout.h"
#include "ui/buttons/ActionButton.h"
#include "ui/buttons/ArrowButton.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/buttons/Buttons.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/buttons/CounterButton.h"
#include "ui/buttons/LabelButtons.h"
#include "ui/buttons/NotificationButtons.h"
#include "ui/buttons/PremiumPriceButtons.h"
#include "ui/buttons/SignButtons.h"
#include "ui/buttons/UpgradeButton.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/DropDown.h"
#include "ui/controls/GradientLabel.h"
#include "ui/controls/InfoField.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/Pathway.h"
#include "ui/controls/PreloaderSmall.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/ResourceAmountView.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/controls/TextInput.h"
#include "ui/controls/TimerViews.h"
#include "ui/controls/UpgradeBenefitCard.h"
#include "ui/controls/UserLevelView.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/Hints.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/Effects.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/ParticleImage.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/Pagination.h"
#include "world/locations/UserLocationModel.h"

// Every control in its states, as it looks without a template: open build/controls-*.png after a change to one.
namespace {
// DrawGround sets it anew for each sheet. Put reads it as its default parent at the moment of the
// call, so nothing can be put before DrawGround has run.
SceneObject* canvas;
std::vector<Ref<Object>> models;  // as long as their views

// Places count from the upper left corner.
template<class T>
T* Put(float x, float y, float width, float height, SceneObject* parent = canvas) {
    // The description holds nothing but the class, so the control looks as it does by default.
    // What the caller gets is part of a copy below the parent; the template it was copied from is
    // let go when this function returns.
    Value description;
    description["class"] = std::string(ShortTypeName(TypeName<T>()));
    Ref<SceneObject> made = Templates::Build(description);
    // A width of 0 leaves the control at the place and size it was built with, as for the badges
    // on items; x, y and height then count for nothing.
    if (width == 0) return Templates::Copy(made.get(), parent)->template Get<T>();
    made->SetAnchors({0, 1}, {0, 1});
    made->SetPivot({0.5f, 0.5f});
    // The anchor is the upper left corner, the pivot the middle, and y grows upwards, hence the
    // minus. A button of 300 x 108 at (48, 70) gets its middle at (198, -124).
    made->SetAnchoredPosition({x + width / 2, -y - height / 2});
    made->SetSizeDelta({width, height});
    return Templates::Copy(made.get(), parent)->template Get<T>();
}

// The alignment is set after the style, so a style that brings its own can't undo it. The default
// height has room for one line of a caption; longer samples pass 100.
void Text(float x, float y, float width, const char* style, const std::string& text, float height = 46) {
    auto* field = Put<TextField>(x, y, width, height);
    field->SetStyle(style);
    field->ChangeTextAlignment(Align::Left);
    field->SetText(text);
}

void DrawGround() {
    canvas = SceneObject::Make("canvas");
    canvas->Add<Canvas>()->overlay = true;
    canvas->Add<CanvasFit>()->Apply();
    canvas->Add<Picture>()->SetColor(Color::Hex(0xfbf0da));
}

// Columns are 330 apart for buttons 300 wide, rows 128 apart for a height of 108. The third row
// thus ends at 70 + 2 * 128 + 108 = 434, just above the long texts at 454; a fourth row would run
// into them.
void DrawSheet() {
    DrawGround();
    const Plate plates[] = {Plate::MainButton, Plate::PlainButton, Plate::PremiumButton, Plate::QuietButton};
    const char* texts[] = {"Deliver", "Keep it", "12", "Help"};
    Text(48, 20, 1200, "small", "Simple buttons: at rest, pressed, disabled; long texts");
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 4; ++i) {
            auto* button = Put<ButtonSimpleWithResourcesIcon>(48 + i * 330.f, 70 + row * 128.f, 300, 108);
            button->SetPlate(plates[i]);
            button->SetLabelText(texts[i]);
            if (i == 2) button->icon->SetImage(Assets::GetSprite("💎"));
            // The press goes straight to the button, not through Input, and is never followed by a
            // release, so the button is still held down when the picture is taken.
            if (row == 1) {
                PointerEvent event;
                button->OnPointerDown(event);
            }
            if (row == 2) button->SetInteractable(false);
        }
    // Thai and Japanese put no spaces between words, so these show how a label copes when it can't
    // break at a space. There must be one text for each of the four plates.
    const char* longTexts[] = {"Alle Erdbeeren einsammeln", "จัดส่งขนมปังทั้งหมดตอนนี้", "今すぐすべて仕上げる",
                               "Ask the whole neighbourhood for help"};
    for (int i = 0; i < 4; ++i) {
        auto* button = Put<ButtonSimpleWithLabel>(48 + i * 330.f, 454, 300, 108);
        button->SetPlate(plates[i]);
        button->SetLabelText(longTexts[i]);
    }

    Text(48, 574, 1200, "small", "Rich buttons: with a label, an icon, both, off; small and round ones with signs");
    for (int i = 0; i < 4; ++i) {
        auto* button = Put<LabelButton>(48 + i * 330.f, 622, 300, 108);
        button->SetPlate(plates[i]);
        // The first has only a label, the second only an icon, the third both, and the fourth a
        // label while it is disabled.
        if (i != 1) button->SetLabel(texts[i]);
        if (i == 1 || i == 2) button->SetIcon(Assets::GetSprite("🔨"));
        if (i == 3) button->SetStateDisabled();
    }
    // Some symbols go by name, others are given as the character itself; SetSymbol gets both
    // kinds. Both arrays are read with the same index, so a symbol added here needs a plate below
    // and a higher count in the loop.
    const char* symbols[] = {"Cross", "Left", "Right", "Plus", "🎵", "🔨"};
    const Plate round[] = {Plate::CloseButton,   Plate::PlainButton, Plate::MainButton,
                           Plate::PremiumButton, Plate::QuietButton, Plate::PlainButton};
    for (int i = 0; i < 6; ++i) {
        auto* button = Put<BaseButtonSimple>(48 + i * 130.f, 750, 108, 108);
        button->SetSymbol(symbols[i]);
        button->SetPlate(round[i]);
        if (i == 5) button->SetInteractable(false);
    }
    for (int i = 0; i < 2; ++i) {
        // At 772 and 64 high, these have their middle at 804, the same as the round ones beside
        // them, which start at 750 and are 108 high.
        auto* button = Put<ButtonSimpleWithLabel>(840 + i * 200.f, 772, 180, 64);
        button->SetPlate(i ? Plate::QuietButton : Plate::MainButton);
        button->SetLabelText(i ? "Copy" : "Enter it");
    }

    Text(1400, 20, 480, "small", "Bars: empty, half, full, beyond");
    const int values[] = {0, 5, 10, 25};
    for (int i = 0; i < 4; ++i) {
        auto* bar = Put<BaseProgressBar>(1408, 74 + i * 66.f, 300, 46);
        // The maximum comes before the value, so that 0, 5, 10 and 25 are measured against 10; the
        // last is two and a half times full, to show that the bar stays within its frame or
        // doesn't.
        bar->SetMaximum(10);
        bar->Init();
        bar->SetSpeed(0);
        bar->SetValue(values[i]);
    }

    Text(1400, 350, 480, "small", "Items, badges, pictures");
    for (int i = 0; i < 2; ++i) {
        auto* item = Put<BaseRenderableItem>(1408 + i * 200.f, 400, 170, 210);
        // The first item is inactive, the second active. What is put on an item counts from the
        // item's own corner: a picture of 130 at 20 leaves 20 on either side of a width of 170.
        item->SetActive(i);
        auto* loader = Put<ImageLoader>(20, 20, 130, 130, item->node);
        loader->SetImage(Assets::GetSprite(i ? "🍞" : "🌾"));
        Put<NotificationCircle>(0, 0, 0, 0, item->node)->Show();
    }
    for (int i = 0; i < 3; ++i) {
        // The plain rectangle has the same place and size as the icon's box, so the picture shows
        // how far the icon fills it. The fits are taken by their numbers 0 to 2, so a change to
        // the order of ImageFit changes what each column shows.
        Put<Picture>(1400 + i * 150.f, 640, 130, 90)->SetColor(Color::Hex(0xead6b0));
        auto* icon = Put<ControlsIcon>(1400 + i * 150.f, 640, 130, 90);
        icon->SetImageFit(static_cast<ImageFit>(i));
        icon->Render(Assets::GetSprite("🐄"));
    }
    Text(1400, 750, 480, "title", "Title 52", 70);
    Text(1400, 820, 480, "heading", "Heading 42", 60);
    // These three samples get a height of 100 for a second line, in Japanese, Thai and English, to
    // compare how each script wraps.
    Text(1400, 880, 480, "text", "毎朝、新鮮なパンをお客さんに届けましょう。", 100);
    Text(48, 880, 600, "text", "ลูกค้าต้องการขนมปังสดใหม่ทุกเช้า และผู้คนในหมู่บ้านก็รออยู่", 100);
    Text(700, 880, 640, "text",
         "A long text that tells the whole story of the mill by the river goes on in a second line.", 100);
}

// The least that can have a hint, made for this sheet. CreateHint decides the kind of view and
// InitHint fills it, so the two must agree: InitHint takes the hint for a HintBaseView because
// CreateHint makes one. The long second text makes the hint wrap.
class Sack : public InteractiveUIComponent {
    IHintView* CreateHint() override { return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView"); }
    void InitHint() override {
        As<HintBaseView>(hint)->Init(
            "Flour",
            "Ground in the mill by the river. Every loaf needs some, and the neighbours ask for it in spring.");
    }
    VIEW(Sack)
};
PARTS(Sack, InteractiveUIComponent)

void DrawKinds() {
    DrawGround();
    // This replaces the whole table, so keys of another sheet are unknown here. It stands before
    // the controls, so that one which looks up its text while it is made or filled finds it.
    Translator::translations = {{"ui_minutes", "m"}, {"ui_seconds", "s"}, {"ui_event_expired", "It is over"}};
    Text(48, 20, 1200, "small", "Kinds: action, yellow, premium with a price, badge, wide with a timer");
    Put<ActionButtonBig>(48, 70, 300, 108)->SetLabel("Harvest");
    Put<YellowActionButton>(378, 70, 300, 108)->SetLabel("Later");
    auto* price = Put<PremiumButtonSmall>(708, 70, 300, 108);
    price->SetIcon(Assets::GetSprite("💎"));
    price->SetPrice(25);
    auto* badge = Put<NotificationBaseButton>(1038, 70, 300, 108);
    badge->SetLabel("News");
    badge->SetNotificationNumber(2);
    auto* wide = Put<ActionButtonGreenWide>(1368, 70, 500, 108);
    wide->SetLabel("Speed up");
    wide->SetTime("2h 40m");

    Text(48, 200, 1200, "small", "Round ones");
    Put<AddButton>(48, 250, 108, 108);
    Put<UpgradeButton>(178, 250, 108, 108);
    Put<HideButton>(308, 250, 108, 108);
    Put<FavouriteButton>(438, 250, 108, 108);
    Put<GroupLeaveButton>(568, 250, 108, 108);
    Put<MiniChatControlButton>(698, 250, 108, 108)->SetInteractable(false);
    Put<NotificationButton>(828, 250, 108, 108)->SetNotificationVisible(true);
    auto* mirrored = Put<ArrowButton>(958, 250, 108, 108);
    // A scale of -1 across turns the arrow to the other side, which shows the button as it stands
    // at the opposite end of a list.
    mirrored->node->SetScale({-1, 1});

    Text(1100, 200, 700, "small", "Tabs: chosen, with news, locked");
    const char* tabs[] = {"🌾", "🍞", "🪵"};
    for (int i = 0; i < 3; ++i) {
        auto* tab = Put<CategoryButton>(1100 + i * 138.f, 258, 124, 92);
        tab->imageLoader->SetImage(Assets::GetSprite(tabs[i]));
        // The comparison serves as the number: 1 for the middle tab, 0 for the other two, so only
        // the middle one has news.
        tab->SetNotificationNumber(i == 1);
        if (i == 0) tab->SetStateDown();
        if (i == 2) tab->ApplyLockStateFilter();
    }

    Text(48, 390, 1200, "small", "Timers: running, off, expired, with a line above, by itself");
    for (int i = 0; i < 3; ++i) {
        auto* timer = Put<SimpleTimerView>(48 + i * 260.f, 440, 240, 60);
        // All three start with the same running time, and the second and third are then switched
        // over. This way the picture also shows whether something of the running state is left
        // behind.
        timer->SetTimerText("2h 40m");
        if (i == 1) timer->DisabledParams();
        if (i == 2) timer->DrawExpiredTimerView();
    }
    Put<ObjectTimerView>(840, 430, 330, 110)->DrawView("The oven is busy", "12m 5s", true);
    Put<LifetimeTimerView>(1200, 440, 300, 60);

    Text(48, 560, 1200, "small", "Lights: a shine, a glow; an arrow; a hint");
    Put<ButtonSimpleWithLabel>(48, 610, 300, 108)->SetLabelText("Shiny");
    // The button is found as the canvas's last child, so this has to follow right after it:
    // anything put in between would get the shine instead.
    auto* shine = canvas->child(canvas->childCount() - 1)->Add<UIShinyExtended>();
    shine->SetEffectFactor(0.45f);
    Put<RewardShineEffectView>(400, 600, 240, 240)->Show();
    // Shares its middle, (520, 720), with the glow put before it: 400 + 120 and 450 + 70 across,
    // 600 + 120 and 650 + 70 down. Move both together.
    Put<ImageLoader>(450, 650, 140, 140)->SetImage(Assets::GetSprite("🎁"));
    auto* target = Put<BaseButtonSimple>(760, 740, 108, 108);
    target->SetSymbol("🔨");
    PanelArrowPointer::ShowArrow(target->node, 0, 10, 100);

    // The library has to be loaded before the resources and the level below are made from it. The
    // experience of 180 lies between the 100 of level 2 and the 300 of level 3, so that bar is
    // neither empty nor full.
    LoadSmallLibrary(R"({"levels":[{"id":1,"experience":0},{"id":2,"experience":100},{"id":3,"experience":300}]})");
    const char* pictures[] = {"🪙", "⚡", "🥕"};
    std::vector<Ref<GameResource>> owned;
    // The order of the ids decides who gets what: the first goes to the coins, the second to the
    // energy, the third to the experience. Id 4 must be a renewable resource in the small library,
    // as it is cast to one below.
    for (int id : {1, 4, 3})
        owned.push_back(
            Library::Instance().GetResourceData(id)->CreateUserModel({id,
                                                                      id == 4   ? 12
                                                                      : id == 3 ? 180
                                                                                : 12480,
                                                                      id == 4 ? std::optional(30) : std::nullopt,
                                                                      {}},
                                                                     nullptr));
    auto* coins = Put<ResourceProgressBar>(60, 780, 270, 68);
    coins->Init(owned[0].get());
    auto* energy = Put<EnergyProgressBar>(380, 780, 270, 68);
    energy->Init(As<RenewableResource>(owned[1].get()));
    auto* experience = Put<ExperienceProgressBar>(60, 900, 330, 52);
    auto level = New<LevelModel>(180);
    // The local list ends with this function, while the bars live on through the frames that
    // follow, so the models are handed to the shared list. assign drops what that list held, so it
    // has to come before the additions, here the level and later the costs.
    models.assign(owned.begin(), owned.end());
    models.push_back(level);
    experience->Init(owned[2].get(), level.get());
    experience->UseResourceBuyButton(false);
    ResourceProgressBar* bars[] = {coins, energy, experience};
    // The icons are set by hand after all three bars have had their Init, so nothing that Init
    // does to an icon can undo them.
    for (int i = 0; i < 3; ++i) bars[i]->icon->SetImage(Assets::GetSprite(i == 2 ? "⭐" : pictures[i]));
    energy->ShowHint();

    // A cost is a negative amount. There are 12480 coins for a price of 120, but only 12 energy
    // for a price of 20, so the sheet has one cost that can be paid and one that can't.
    std::vector<Ref<CostModel>> costs{CostModel::Create(owned[0].get(), -120), CostModel::Create(owned[1].get(), -20)};
    models.insert(models.end(), costs.begin(), costs.end());
    auto* spend = Put<ButtonWithCosts>(1420, 560, 300, 108);
    spend->SetPlate(Plate::MainButton);
    spend->Init();
    spend->DrawCosts(costs);
    auto* answer = Put<ChooseOptionButtonWithCost>(1420, 690, 420, 108);
    answer->Init(costs[1].get(), "Give him some", "blue");
    auto* list = Put<SimpleItemLoader>(1420, 850, 400, 160);
    list->node->Add<PlateView>()->plate = Plate::Inset;
    auto* board = list->node->Add<ItemBoard>();
    board->chipSize = 124;
    // The list first learns which kind of item to make, then gets its data, and only then draws.
    // The board is added before that, so the items find their chip size of 124 when they are made.
    list->Init("cost-item-with-amount");
    list->SetData(costs);
    list->DrawLoader();
    // The costs show up in the button, the answer and the list, each of which makes its own items,
    // so the whole canvas is searched instead of each control. This must come after all three have
    // drawn. Only loaders directly below a cost item are touched, which leaves the gift and the
    // other pictures alone; a cost other than the first gets the bolt.
    for (ImageLoader* loader : canvas->GetAllBelow<ImageLoader>())
        if (auto* item = loader->node->parent()->Get<CostItemBase>())
            loader->SetImage(Assets::GetSprite(item->cost == costs[0] ? "🪙" : "⚡"));

    auto* sack = Put<Sack>(1050, 860, 108, 108);
    sack->node->Add<PlateView>();
    // The limit lies between the two widths drawn, 1280 and 2340: the smaller picture has the hint
    // open, the larger one shows the sack without it.
    if (Device::screenSize.x < 2000) sack->ShowHint();
}
}  // namespace

namespace {
// The row of five inputs sets the limit across: the last one starts at 48 + 4 * 370 = 1528 and
// ends at 1874, on a canvas 1920 units wide at the smaller size.
void DrawInputs() {
    DrawGround();
    Translator::translations = {{"ui_search", "Find a neighbour"},
                                {"gift_code_input", "Your gift code"},
                                {"ui_wrong_code", "Nobody knows this code"},
                                {"ui_category_male", "Boys"},
                                {"ui_category_female", "Girls"}};
    Text(48, 20, 1200, "small", "Inputs: empty, typed into, selected, too long, off; with an error; a search");
    // The tags in the second text show whether an input leaves what is typed as it is or reads it
    // as markup. The fourth is longer than the field, and the empty first one lets the placeholder
    // be seen.
    const char* typed[] = {"", "Grüner Weg <b>7</b>", "Mühlbach",
                           "Alle Kühe stehen heute auf der Wiese hinter der Mühle", "Not now"};
    for (int i = 0; i < 5; ++i) {
        auto* input = Put<TextInput>(48 + i * 370.f, 70, 346, 96);
        input->Init();
        input->SetInputPlaceholder("Type here");
        input->SetText(typed[i]);
        if (i == 4) input->EnabledInput(false);
        if (i == 2) {
            input->Focus();
            input->SelectText();
            input->ChangeBorderVisible(true);
        }
    }
    for (int i = 0; i < 2; ++i) {
        auto* code = Put<GiftCodeInput>(48 + i * 490.f, 190, 460, 140);
        code->Init();
        if (!i) {
            code->SetText("MILL7");
            // The message is given as a key, which is in the table above, and not as a text. The
            // second input stays empty and without an error for comparison.
            code->EnableErrorMessage("ui_wrong_code");
        }
    }
    for (int i = 0; i < 2; ++i) {
        auto* search = Put<SearchTextInput>(1030 + i * 420.f, 190, 400, 96);
        search->Init();
        search->SetText(i ? "Anna" : "");
        // The button to cancel is set by hand to fit the text: hidden while the search is empty,
        // shown beside a name.
        search->cancelButton->SetVisible(i);
    }

    Text(48, 350, 1200, "small", "Checks, radios with a badge, a switch; off");
    for (int i = 0; i < 3; ++i) {
        auto* check = Put<Checkbox>(48 + i * 240.f, 390, 230, 108);
        check->Init("Orders");
        // The first is chosen, the second not, the third chosen and off. Nothing here joins the
        // radios into a group, so the first and third can be chosen at once.
        check->SetSelected(i != 1);
        if (i == 2) check->SetInteractable(false);
        auto* radio = Put<RadioButtonWithNotification>(790 + i * 240.f, 390, 230, 108);
        radio->Init("Newest");
        radio->SetSelected(i != 1);
        radio->ChangeNotificationVisibility(i == 0);
        if (i == 2) radio->SetInteractable(false);
    }
    auto* gender = Put<SwitchButton>(1520, 390, 350, 84);
    gender->Init("male", "female");
    gender->SetCurrentValue("female");
    gender->SetNotificationNumber(2, 0);

    Text(48, 510, 1200, "small", "Pages, dots, a spinner, a turner, arrows beside a list; a drop-down");
    auto* pages = Put<Pagination>(48, 560, 700, 80);
    pages->CreatePagination(7, Pagination::DIGITAL_TYPE, true, false);
    // 200 entries at 10 a page make 20 pages, far more than the 7 places, and page 10 has others
    // on both sides, so the shortened row can be seen. The dots below get 50 entries, which is 5
    // pages and fits.
    pages->InitPagination(200, 10, 700, 0, false);
    pages->SetCurrentPageNumber(10);
    auto* dots = Put<Pagination>(48, 650, 700, 60);
    dots->CreatePagination(7, Pagination::ROUND_TYPE, true, false);
    dots->InitPagination(50, 10, 700, 0, false);
    dots->SetCurrentPageNumber(2);
    auto* spinner = Put<Spinner>(790, 560, 340, 96);
    spinner->Init();
    spinner->ChangeCount(12);
    Put<PageTurnerView>(790, 680, 340, 96);
    auto* list = Put<PlateView>(100, 760, 600, 240);
    list->plate = Plate::Inset;
    list->node->Add<Arrows>();
    // The item sits in the middle of the list: 215 + 85 is half of 600, and 25 + 95 is half of
    // 240. The arrows on both sides can thus be compared with it.
    auto* item = Put<BaseRenderableItem>(215, 25, 170, 190, list->node);
    Put<ImageLoader>(20, 20, 130, 130, item->node)->SetImage(Assets::GetSprite("🌽"));

    for (int i = 0; i < 2; ++i) {
        auto* drop = Put<DropDown>(1170 + i * 370.f, 490, 340, 96);
        drop->Init();
        drop->SetHeadFieldText("Deutsch");
        // The data has to be there before DrawList makes the rows from it. Both lists are drawn,
        // but only the second is opened, so one picture has the closed and the open state.
        drop->SetData({{"English"}, {"Deutsch"}, {"Français"}, {"Polski"}, {"Italiano"}, {"Español"}, {"Türkçe"}});
        drop->DrawList();
        if (i) drop->ShowList();
    }
}

// A location that is nothing but a name, always unlocked, so that the list of places can be drawn
// without a player's data. Asking it to change the location does nothing, and the callback is
// never called.
struct Place : Object, ILocationListItemModel, IRenderableItem {
    explicit Place(std::string name) : _name(std::move(name)) {}
    std::string iconUrl() const override { return ""; }
    std::string name() const override { return _name; }
    bool unlocked() const override { return true; }
    void HandleChangeLocation(const std::function<void()>&) override {}
    void ChangeLocation(const std::function<void()>&) override {}
    BaseRenderableItem* Render(const std::string&) override {
        // Makes a new item from the prefab for this model. ReRender makes none and gives back the
        // item it was handed, unchanged.
        return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/LocationListItem");
    }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override { return item; }
    std::string GetViewType(const std::string&) override { return ""; }
    std::string _name;
};

void DrawViews() {
    DrawGround();
    LoadSmallLibrary();
    Translator::translations = {
        {"anna", "Anna"}, {"hello", "The oven is hot: bake something for the market!"}, {"short", "Nice!"}};
    Text(48, 20, 900, "small", "Steps: none, some, all; rings");
    for (int i = 0; i < 3; ++i) {
        auto* steps = Put<SegmentedProgress>(48 + i * 320.f, 86, 290, 46);
        // 0, 2 and 4 of 4 steps; the rings beside them stand at 0.2, 0.5 and 0.8.
        steps->Initialize(i * 2, 4);
        auto* ring = Put<CircleProgress>(1020 + i * 140.f, 50, 120, 120);
        ring->Init(false);
        ring->Init(0.2f + static_cast<float>(i) * 0.3f, false);
    }
    Text(48, 180, 900, "small", "Paths, either way; an upgrade, a level, amounts, waiting");
    for (int i = 0; i < 2; ++i) {
        auto* map = Put<PathwayRenderer>(80, 420, 10, 10);
        // Both paths have the same start and the same end, 420 across and 60 up, and differ only
        // in the side they take. The points count from the small view put here, not from the
        // canvas.
        map->RenderPathBetweenPoints({0, 0}, {420, 60}, Templates::Make<PathNode>("dot", map->node), false,
                                     i ? "left" : "right");
    }
    Put<UpgradeBenefitCard>(680, 230, 320, 220)->SetTitle("Market stall");
    // Finds the card put in the line before; it is the only one of its kind on this canvas,
    // otherwise the first found would get the values.
    canvas->GetBelow<UpgradeBenefitCard>()->SetUpgradeParameters("4", "6", "Level 3");
    Put<UserLevelView>(1040, 240, 100, 100)->SetLevel("12");
    for (int i = 0; i < 2; ++i) {
        auto* amount = Put<ResourceAmountView>(1180 + i * 200.f, 262, 170, 56);
        amount->SetText(i ? "1200" : "900");
        amount->_icon->SetImage(Assets::GetSprite("🪙"));
        if (i) amount->DrawCrossedLabel();
    }
    Put<PreloaderSmall>(1600, 240, 100, 100);

    Text(48, 520, 900, "small", "Commentators");
    for (int i = 0; i < 2; ++i) {
        auto* controller = Put<CommentatorViewController>(60 + i * 700.f, 720, 270, 330);
        // The data ties the action "open" to the key of a text, and ShowActionComment below asks
        // for that same word, so both must be changed together. One text is long and one short, to
        // see the bubble at both sizes. The picture can be set only once the data is in and the
        // commentators are drawn.
        controller->SetCommentatorsData({{{{"open", {{0, i ? "short" : "hello"}}}}, 0, "anna"}});
        controller->DrawCommentators(!i);
        controller->commentators[0]->commentatorView->SetImage(Assets::GetSprite(i ? "👨‍🌾" : "👩‍🍳"));
        controller->ShowActionComment("open");
    }
    auto* places = Put<LocationsListView>(1240, 640, 100, 100);
    places->Init();
    places->DrawView({New<Place>("Settlement").get(), New<Place>("Market town").get()});
    places->DrawRight();
    // Overrides the place from Put, whose middle would be (1290, -690). The anchor is still the
    // upper left corner, so the middle is now 1330 across and 360 down, under its caption.
    places->node->SetAnchoredPosition({1330, -360});
    Text(1240, 470, 600, "small", "Rewards on their way; places");
    auto* purse = Put<ImageLoader>(1740, 530, 100, 100);
    purse->SetImage(Assets::GetSprite("👛"));
    auto* coins = Put<ParticleImage>(1300, 600, 10, 10);
    coins->sprite = Assets::GetSprite("🪙");
    coins->attractorTarget = purse->node;
    // The burst comes after 0.1 seconds and the picture after 0.8, so the coins have flown for 0.7
    // of their 1.1 seconds and are caught on their way to the purse. With a lifetime below 0.7
    // they would be gone by then.
    coins->lifetime = 1.1f;
    coins->Play();
    coins->AddBurst(0.1f, 16);
}

// Those that no window uses at present.
void DrawSpares() {
    DrawGround();
    Text(48, 20, 1200, "small", "Spare buttons, labels, marks and bars");
    Put<ActionButtonWithIcon>(48, 80, 300, 108)->SetLabel("Accept");
    Put<RibbonButton>(378, 80, 300, 108)->Init("Ribbon");
    Put<FlagButton>(708, 80, 300, 108)->Init("Flag", Assets::GetSprite("🚩"));
    Put<BaseCategoryButton>(1038, 80, 300, 108)->Init("Tab");
    Put<NotificationButtonSmall>(1368, 80, 108, 108)->SetNotificationNumber(3);
    Put<ToggleInvisibleModeButton>(1506, 80, 108, 108)->SetState(true);
    Put<GradientLabel>(48, 240, 360, 64)->SetText("Gradient");
    Put<ExtractionTimerView>(48, 350, 260, 60)->SetTimerText("2h 10min");
    Put<DecorationOrnamentView>(338, 366, 360, 28)->ColorizeToGreen();
    auto* card = Put<PlateView>(738, 330, 180, 180);
    // Put with a width of 0, so the mark keeps its own place and size within the card, which is
    // there only to be marked.
    Put<SelectedItemView>(0, 0, 0, 0, card->node)->DrawActiveView();
    auto* town = Put<TownPointProgressBar>(48, 460, 400, 52);
    town->SetMaximum(10);
    town->SetValue(8);
    town->SetSpeed(0.1f);
    town->SetGradientColor(Color::Hex(0xff6040), Color::Hex(0xffffff));
    auto* restart = Put<RestartIcon>(978, 360, 100, 100);
    restart->Render(Assets::GetSprite("🔄"));
    restart->node->Add<PulsingEffect>();
    Put<DecorationTextLabel>(48, 560, 700, 64)->SetText("Harvest");
    Put<TitleTextLabel>(778, 560, 300, 64)->SetText("Pine Bay");
    Put<InfoField>(48, 660, 420, 200)->DrawItem("3", "", "of 12", "Baskets");
    auto* slices = Put<SliceableProgressBar>(520, 720, 400, 52);
    slices->SetMaximum(10);
    slices->SetValue(4);
    auto* boxes = Put<NotificationCheckboxGroup>(1000, 660, 800, 300);
    boxes->OffsetX(300);
    boxes->OffsetY(96);
    boxes->DrawCheckbox({"quest", "object"});

    Put<BlacklistButton>(1140, 240, 108, 108);
    Put<FollowButton>(1270, 240, 108, 108);
    Put<CircleArrowButton>(1400, 240, 108, 108)->ArrowDown();
    Put<SpinnerButton>(1530, 240, 108, 108)->SetSymbol("Plus");
    Put<TinyBlueButton>(1660, 260, 68, 68);
    Put<TinyYellowButton>(1760, 260, 68, 68);
    auto* wide = Put<PremiumButtonWide>(1140, 380, 420, 108);
    wide->SetPrice(15);
    wide->UpdateTime("2h 10min");
    Put<ButtonWithOldPrice>(1590, 380, 280, 108)->Setup("4.99", "2.99");
    auto* visit = Put<VisitButton>(1140, 510, 420, 96);
    visit->SetLabelText("Visit");
    visit->_icon->SetImage(Assets::GetSprite("🏡"));
    // Set this late because only the event timer and the support button below need it; neither is
    // given a text here. It has to stay above both.
    Translator::translations = {{"ui_event_expired", "It is over"}, {"ui_btn_support", "Support"}};
    Put<ItemEventTimerView>(1590, 520, 280, 60);

    LoadSmallLibrary();
    // With 250 coins the price of 120 can be paid. Both models go to the shared list, since the
    // button that gets the cost outlives this function.
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 250, std::nullopt, {}}, nullptr);
    auto cost = CostModel::Create(coins.get(), -120);
    models.push_back(coins);
    models.push_back(cost);
    // Eight buttons 220 wide, 234 apart, fill the last row: it starts at 48, ends at 1686 + 220 =
    // 1906 of 1920, and reaches down to 1056 of 1080. There is no room for a ninth.
    Put<AcceptOfferButton>(48, 960, 220, 96)->SetLabel("Accept");
    Put<EpisodeButton>(282, 960, 220, 96)->Init("Voyage");
    Put<SocialConnectButton>(516, 960, 220, 96)->Init("Connect");
    Put<RemoveCharacterButton>(750, 960, 220, 96)->Init("Dismiss");
    Put<ReviewButton>(984, 960, 220, 96)->Init("Review");
    Put<ListField>(1218, 960, 220, 96)->Init("Field");
    Put<SupportButton>(1452, 960, 220, 96)->Init();
    auto* give = Put<ResourceGiveButton>(1686, 960, 220, 96);
    give->Init(cost.get());
    give->costView->imageLoader->SetImage(Assets::GetSprite("🪙"));
    give->OnResourceAmountChange(1);
    auto* lights = Put<UIShinyGroup>(48, 880, 640, 60);
    for (int i = 0; i < 3; ++i) {
        auto* plate = SceneObject::Make("plate", lights->node)->Add<PlateView>();
        plate->node->SetSizeDelta({200, 60});
        // The plates stand at -214, 0 and 214; being 200 wide, they leave gaps of 14 and take 628
        // of the group's 640.
        plate->node->SetAnchoredPosition({static_cast<float>(i - 1) * 214, 0});
        lights->shinies.emplace_back(plate->node->Add<UIShiny>());
        // Each plate adds one entry to both lists, so that a light and its difference share an
        // index. The differences 0, -0.1 and -0.2 make the shine reach the plates one after
        // another.
        lights->effectFactorDifferences.push_back(static_cast<float>(i) * -0.1f);
    }
    // Brightness and factor are set through the group, so this comes after the loop, when the
    // group knows all its lights.
    lights->SetBrightness(1);
    lights->SetEffectFactor(0.5f);
}
}  // namespace

TEST(ControlsSheet, LooksGoodAtAnySize) {
    // Needed once, before the first control is built, since the sheets bring no templates of their
    // own and take their looks from here.
    InstallDefaultLayout();
    for (auto [width, height] : {std::pair{1280, 720}, {2340, 1080}}) {
        for (auto [name, draw] : {std::pair{"controls", &DrawSheet},
                                  {"kinds", &DrawKinds},
                                  {"inputs", &DrawInputs},
                                  {"views", &DrawViews},
                                  {"spares", &DrawSpares}}) {
            // Set before the engine starts and before DrawGround fits the canvas, so that both go
            // by the size of this round and not of the one before.
            Device::screenSize = {static_cast<float>(width), static_cast<float>(height)};
            Engine::Start(Screen::InMemory(width, height));
            Engine::DrawOnlyWhenAsked();
            draw();
            // Gives layout, fades and moving parts 40 * 0.02 = 0.8 seconds. The flying coins are
            // timed to be in the air at this moment, so another count of frames changes the
            // picture even if no control has changed.
            for (int i = 0; i < 40; ++i) Engine::Step(0.02f);
            // The path is relative, so the folder depends on where the test is run. Only the width
            // is in the name, as in controls-1280.png: a further size with the same width would
            // overwrite the first. A failure ends the test, and the sheets after it are not drawn.
            ASSERT_TRUE(Engine::screen()->SavePng(std::string("build/") + name + "-" + std::to_string(width) + ".png"));
            Engine::Stop();
            // The views were given plain pointers to these models, so they may go only after the
            // engine has stopped. The translations are emptied too, so that a sheet can't lean on
            // the texts of the one before.
            models.clear();
            Translator::translations = {};
        }
    }
}

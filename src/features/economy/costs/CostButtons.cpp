/*
 * Puts cost views on buttons and picks a button's plate by whether its costs can be met. A button
 * hands its cost models to one view or to a list loader, and DrawCost then arranges and draws the
 * views. PlateFor chooses the plate for buttons that show one by their costs, while
 * ChooseOptionButtonWithCost switches its own interactability instead. Views must be initialised
 * with their cost before they are drawn.
 */
#include "features/economy/costs/CostButtons.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(ButtonSimpleGive, BaseButtonSimple, costView)
PARTS(ButtonSpend, BaseButtonSimple, itemContainer)
PARTS(ButtonWithCosts, BaseButtonSimple, itemContainer, OPTIONAL, label)
PARTS(ChooseOptionButtonWithCost, ChooseOptionButton, costView)
PARTS(ResourceGiveButton, ActionButton, costView)

// On a button's plate a price has no card of its own: its number stands beside its picture.
static void DrawCost(CostItemBase* view, const Component* button) {
    // A view that has a LayoutGroup keeps its own arrangement, and on a button without a
    // ButtonFace nothing is restyled.
    if (button->node->Get<ButtonFace>() && !view->node->Get<LayoutGroup>()) {
        if (view->background) view->background->SetEnabled(false);
        auto* row = view->node->Add<Row>();
        row->spacing = {6, 0};
        row->align = {0.5f, 0.5f};
        auto* size = view->imageLoader->node->Need<SizeHint>();
        size->preferred = {44, 44};
        size->least = {36, 30};
        TextStyle number = theme.Style("number");
        number.size = 34;
        view->description->SetStyle(number);
        view->description->node->SetPivot({0.5f, 0.5f});
    }
    // Drawing comes after styling, so DrawCosts can measure the text in its final size.
    view->DrawItem();
}

// One premium cost decides the plate even if other costs are missing. An empty list gives
// MainButton, because any_of is false and all_of is true for no elements.
Plate PlateFor(const std::vector<Ref<CostModel>>& costs) {
    if (std::ranges::any_of(costs, [](auto& cost) { return cost->IsPremium(); })) return Plate::PremiumButton;
    return std::ranges::all_of(costs, [](auto& cost) { return cost->isEnough(); }) ? Plate::MainButton
                                                                                   : Plate::PlainButton;
}

// A text that its template has placed and sized takes the plate's colours alone.
static void Dress(TextField* text, Plate plate) {
    const TextStyle look = theme.ButtonStyle(plate, PlateState::Rest);
    TextStyle style = text->style();
    style.color = look.color;
    style.outline = look.outline;
    style.outlineColor = look.outlineColor;
    text->SetStyle(style);
}

// Needs costView, which RemoveCost sets to null. Clear ends the binding to the former cost before
// the next one is taken.
void ButtonSimpleGive::InitCost(CostModel* cost) {
    costView->Clear();
    costView->Init(cost);
    DrawCost(costView, this);
    SetPlate(PlateFor({cost}));
}

// A second call returns at once, since the first leaves costView null.
void ButtonSimpleGive::RemoveCost() {
    if (!costView) return;
    costView->Clear();
    costView->node->Destroy();
    costView = nullptr;
}

static void DrawCosts(SimpleItemLoader* loader, const std::vector<Ref<CostModel>>& costs, const Component* button) {
    loader->SetData(costs);
    loader->DrawLoader();
    if (!button->node->Get<ButtonFace>()) return;
    if (!loader->node->Get<LayoutGroup>()) loader->node->Add<ItemBoard>()->chipSize = 50;
    // Items that aren't a CostItemBase keep the look and size they came with.
    for (auto& item : loader->items()) {
        auto* view = As<CostItemBase>(item);
        if (!view) continue;
        DrawCost(view, button);
        auto* wish = view->node->Need<SizeHint>();
        const float letters = view->description->preferredWidth();
        // The 50 is DrawCost's picture of 44 plus its spacing of 6. A number 40 wide wishes for 90
        // by 50 and can shrink to 42 + 34 = 76 by 30.
        wish->preferred = {50 + letters, 50};
        wish->least = {42 + 0.85f * letters, 30};
    }
}

void ButtonSpend::SetCosts(const std::vector<Ref<CostModel>>& costs, const std::string& itemType) {
    // The loader is made on the first call and reused later, emptied of its former items.
    if (loader) loader->RemoveItems();
    else loader = itemContainer->Add<SimpleItemLoader>();
    loader->Init(itemType);
    DrawCosts(loader, costs, this);
}

// Must run before DrawCosts, which uses costLoader. A refresh signal from the loader picks the
// plate anew.
void ButtonWithCosts::Init() {
    costLoader = itemContainer->Need<SimpleItemLoader>();
    costLoader->Init("small-cost-item-white");
    costLoader->refreshSignal.Add(this, &ButtonWithCosts::DrawPlate);
}
void ButtonWithCosts::SetLabel(const std::string& text) {
    if (label) label->SetText(text);
}
void ButtonWithCosts::DrawCosts(const std::vector<Ref<CostModel>>& costs) {
    // Kept because the refresh signal brings no costs along, and DrawPlate has to judge them
    // again.
    _costs = costs;
    ::DrawCosts(costLoader, costs, this);
    // Made once, at the first empty list on a button without a label; later calls just show or
    // hide it.
    if (!label && !free && costs.empty()) {
        free = SceneObject::Make("free", itemContainer)->Add<TextField>();
        free->SetStyle(theme.Style("button"));
        free->SetText(Translate("ui_episode_start_free"));
        free->node->Need<SizeHint>()->preferred = {free->preferredWidth(), 50};
    }
    if (free) free->SetVisible(costs.empty());
    DrawPlate();
}
void ButtonWithCosts::DrawPlate() {
    SetPlate(PlateFor(_costs));
    // With neither a label nor the free text there is nothing to colour.
    if (auto& text = label ? label : free) Dress(text, plate);
}

void ChooseOptionButtonWithCost::Init(CostModel* value, const std::string& label, const std::string& subType) {
    ChooseOptionButton::Init(label, subType);
    // The former cost is let go before it is replaced, or its changes would go on calling
    // UpdateButton.
    if (cost) cost->changeAmountSignal().Remove(this, &ChooseOptionButtonWithCost::UpdateButton);
    cost = value;
    cost->changeAmountSignal().Add(this, &ChooseOptionButtonWithCost::UpdateButton);
    costView->Init(cost);
    DrawCost(costView, this);
    // The argument is ignored; the call sets the state now instead of at the next change.
    UpdateButton(0);
}

// The further cost is shown but not watched: whether the button can be tapped depends on the cost
// given to Init.
void ChooseOptionButtonWithCost::AddCost(CostModel* further) {
    auto* view = Templates::Make<CostItemWithAmount>("costView", node);
    view->Init(further);
    DrawCost(view, this);
    if (auto* row = node->Get<ButtonRow>()) row->items.emplace_back(view->node);
}

void ResourceGiveButton::Init(CostModel* value) {
    Init();
    cost = value;
    costView->Init(cost);
    DrawCost(costView, this);
}

// UpdateCost and OnResourceAmountChange use costView unchecked, so they must not be called after
// this.
void ResourceGiveButton::RemoveCost() {
    if (costView) costView->node->Destroy();
    costView = nullptr;
    cost = nullptr;
}

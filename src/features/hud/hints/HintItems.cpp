/*
 * Draws what stands inside the lines of a hint: a resource with its amount, rewards, possible
 * random gains, results of a queue and a title with a description. OnCreate arranges and styles
 * the parts, and the setters then fill them. ResourceHintItem is also used by
 * QueueFactoryResultLoader, which makes a new one for each result it draws. Layouts that a node
 * already has are left as they are.
 */
#include "features/hud/hints/HintItems.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "ui/lists/IconLoader.h"
#include "ui/lists/ItemBoard.h"

PARTS(ResourceHintItem, UIComponent, icon, amountTB, resourceNameTB)
PARTS(RewardHintItem, UIComponent, rewards)
PARTS(UseRandomHintItem, UIComponent, labelTB, iconsLoader)
PARTS(QueueFactoryResultLoader, UIComponent, labelTB, itemContainer)
PARTS(ModifierHintItem, UIComponent, titleTF, descriptionTF)
TEMPLATE(ResourceHintItem, "Prefabs/Items/ResourceHintItem")

static std::string Followed(const std::string& text) { return text.empty() ? "" : text + " "; }
// Followed and Led add a space only to a text that isn't empty, so a missing part leaves no gap:
// Led("Flour") gives " Flour", and Led("") gives "".
static std::string Led(const std::string& text) { return text.empty() ? "" : " " + text; }

// Group is the kind of layout to add, such as Row or Column. A node with a layout of any kind is
// left alone, spacing included.
template<class Group>
static void Arrange(SceneObject* node, Vec2 spacing) {
    if (node->Get<LayoutGroup>()) return;
    auto* group = node->Add<Group>();
    group->spacing = spacing;
    group->align = {0.5f, 0.5f};
}

// Changes a copy of the shared style, so the centring applies to this field only.
static void DressText(TextField* field) {
    TextStyle style = theme.Style("tooltip");
    style.align = Align::Center;
    field->SetStyle(style);
}

void ResourceHintItem::OnCreate() {
    UIComponent::OnCreate();
    Arrange<Row>(node, {14, 0});
    icon->node->Need<SizeHint>()->preferred = {56, 56};
    TextStyle style = theme.Style("tooltip");
    // The name stays on one line beside the picture.
    style.wrap = false;
    resourceNameTB->SetStyle(style);
    PlaceAmount(amountTB->node->parent() == icon->node);  // a hidden hint has been filled before
}

// A number before a name would read as one phrase with it: "1 Helping hands".
void ResourceHintItem::PlaceAmount(bool onPicture) {
    SceneObject* amount = amountTB->node;
    // The amount is either a child of the picture, lying over it, or its neighbour in the row.
    amount->SetParent(onPicture ? icon->node : node);
    // Puts the amount between picture and name: with the picture at index 0 it goes to 1.
    if (!onPicture) amount->SetIndex(icon->node->index() + 1);
    TextStyle style = theme.Style(onPicture ? "number" : "tooltip");
    style.wrap = false;
    // On the picture, the amount sits in the lower right corner.
    if (onPicture) {
        style.align = Align::Right;
        style.vertical = VerticalAlign::Bottom;
        amount->Fill(-20, -10, 0, 0);
    }
    amountTB->SetStyle(style);
}

void ResourceHintItem::SetAmountText(const std::string& text) { amountTB->SetText(text); }
void ResourceHintItem::SetResourceName(const std::string& text) { resourceNameTB->SetText(text); }
void ResourceHintItem::SetAmountTextActive(bool value) { amountTB->SetVisible(value); }

// A label "You get" and a value "5" make "You get 5", set beside the picture. With no label, but
// with a description and a picture, the "5" moves onto the picture.
void ResourceHintItem::SetResultProperties(const std::string& value, const std::string& label,
                                           const std::string& description, const std::string& iconUrl) {
    SetAmountText(Followed(label) + value);
    SetResourceName(description);
    UploadIcon(iconUrl);
    // An amount goes on the picture only if there is a picture to carry it and a name next to it.
    PlaceAmount(label.empty() && !description.empty() && !iconUrl.empty());
}

void ResourceHintItem::SetProgressProperties(int numerator, int denominator, const std::string& label,
                                             const std::string& description, const std::string& iconUrl) {
    // A label "Done", a numerator of 3 and a denominator of 10 give "Done 3/10".
    SetAmountText(Followed(label) + std::to_string(numerator) + "/" + std::to_string(denominator));
    SetResourceName(Led(description));
    UploadIcon(iconUrl);
}

void ResourceHintItem::SetTimerProperties(const std::string& label, const std::string& description,
                                          const std::string& iconUrl) {
    // The extra spaces set the texts off from a picture; without one both texts are used
    // unchanged.
    SetAmountText(iconUrl.empty() ? label : Followed(label));
    SetResourceName(iconUrl.empty() ? description : Led(description));
    UploadIcon(iconUrl);
}

void ResourceHintItem::UploadIcon(const std::string& url) {
    // Without an address the picture is hidden, so that it leaves no empty frame.
    icon->SetVisible(!url.empty());
    // The load is started and not waited for, so the texts are there before the picture may be.
    icon->LoadImage(url).Forget();
}

void RewardHintItem::OnCreate() {
    UIComponent::OnCreate();
    Arrange<Column>(node, {});
    rewards->node->Need<ItemBoard>()->chipSize = 124;
}

// Sets 3 columns and 16 rows as defaults. Other counts must be set after this call, or it would
// overwrite them.
void RewardHintItem::Init(const std::string& itemType) {
    rewards->Init(itemType);
    rewards->itemOffsetX = 5;
    rewards->itemOffsetY = 9;
    SetColumnCount(3);
    SetRowsCount(16);
}
void RewardHintItem::SetColumnCount(int value) { rewards->columnCount = value; }
void RewardHintItem::SetRowsCount(int value) { rewards->rowsCount = value; }
void RewardHintItem::SetData(const std::vector<Ref<CostModel>>& costs) {
    // The costs are copied into a list of the item type that the loader takes. The counts should
    // be set by now, as the drawing follows at once.
    rewards->SetData({costs.begin(), costs.end()});
    rewards->DrawLoader();
}

void UseRandomHintItem::OnCreate() {
    UIComponent::OnCreate();
    Arrange<Column>(node, {0, 8});
    DressText(labelTB);
}

void UseRandomHintItem::SetLabelText(const std::string& text) { HintBaseView::SetWrapped(labelTB, text); }

void UseRandomHintItem::SetRandomChoices(const std::vector<Ref<RandomSetChoice>>& choices) {
    std::vector<Ref<IRenderableIcon>> resources;
    // Choices without a resource have no picture to show and are left out.
    for (auto& choice : choices)
        if (choice->resource) resources.emplace_back(choice->resource);
    // UseRandomHintDecorator reads this visibility to decide whether its line is filled, so it
    // must be set even when the list is empty.
    SetVisible(!resources.empty());
    SetUseRandoms(resources);
}

void UseRandomHintItem::SetUseRandoms(const std::vector<Ref<IRenderableIcon>>& icons) {
    iconsLoader->SetData(icons);
    iconsLoader->DrawItems();
}

void QueueFactoryResultLoader::OnCreate() {
    UIComponent::OnCreate();
    Arrange<Row>(node, {16, 4});
    // The items have a container of their own, so that Clear can destroy them all and keep the
    // label.
    Arrange<Row>(itemContainer, {4, 4});
    DressText(labelTB);
}

void QueueFactoryResultLoader::Init(const std::string& labelAlias) {
    labelTB->SetText(Translate(labelAlias));
    // The text is ready, but a caption without a result would stand alone, so it waits for
    // DrawResults.
    labelTB->SetVisible(false);
}

void QueueFactoryResultLoader::DrawResults(const std::string& value, const std::string& iconUrl) {
    // Clear comes first because it also hides the label, which the next line shows again. Results
    // therefore replace each other and don't add up.
    Clear();
    labelTB->SetVisible(true);
    auto* item = Templates::Create<ResourceHintItem>("Prefabs/Items/ResourceHintItem", itemContainer);
    // With no description the amount stands beside the picture, not on it.
    item->SetResultProperties(value, "", "", iconUrl);
}

// Hides the label but keeps its text, so Init isn't needed again before the next result.
void QueueFactoryResultLoader::Clear() {
    labelTB->SetVisible(false);
    itemContainer->DestroyChildren();
}

void ModifierHintItem::OnCreate() {
    UIComponent::OnCreate();
    Arrange<Column>(node, {0, 4});
    DressText(titleTF);
    DressText(descriptionTF);
}

// Both texts are set through SetWrapped, and an empty one doesn't hide its field here.
void ModifierHintItem::DrawItem(const std::string& title, const std::string& description) {
    HintBaseView::SetWrapped(titleTF, title);
    HintBaseView::SetWrapped(descriptionTF, description);
}

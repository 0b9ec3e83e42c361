/*
 * Shows what the player has unlocked as a row of small pictures with a label, each opening a hint
 * when clicked. UnlockedItem sets up the label and the click; its subclasses supply text, icon and
 * hint from a resource or a ware. UnlockedItemLoader lays the items out in a scrolling row with an
 * optional title.
 */
#include "features/economy/wares/UnlockedItems.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/wares/WareModel.h"
#include "ui/DefaultLayout.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"

PARTS(UnlockedItem, BaseRenderableItem)
PARTS(ResourceUnlockedItem, UnlockedItem)
PARTS(ResourceUnlockedItemBig, ResourceUnlockedItem)
PARTS(WareUnlockedItem, UnlockedItem)
PARTS(WareUnlockedItemBig, WareUnlockedItem)
PARTS(UnlockedItemLoader, ItemLoader::ScrollableItemLoader, OPTIONAL, titleTF)
TEMPLATE(ResourceUnlockedItem, "Prefabs/Items/ResourceUnlockedItem")
TEMPLATE(ResourceUnlockedItemBig, "Prefabs/Items/ResourceUnlockedItemBig")
TEMPLATE(WareUnlockedItem, "Prefabs/Items/WareUnlockedItem")
TEMPLATE(WareUnlockedItemBig, "Prefabs/Items/WareUnlockedItemBig")

void UnlockedItem::OnCreate() {
    // A prefab may bring its own label. If it does not, one is built here, before the base
    // OnCreate runs, so that the base finds it in either case.
    if (!description) {
        BecomeChip();
        imageLoader->node->SetAnchors({0.15f, 0.03f}, {0.85f, 0.73f});  // the label has the upper quarter
        description = SceneObject::Make("description", node)->Add<TextField>();
        PutAmount(description->node);
        TextStyle style = theme.Style("number");
        style.size = 31;
        style.align = Align::Center;
        style.vertical = VerticalAlign::Top;
        description->SetStyle(style);
    }
    BaseRenderableItem::OnCreate();
}

void UnlockedItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    ShowHint();
}

void ResourceUnlockedItem::Init(IRenderableItem* renderedModel) {
    // Set before the base Init, since the getters for text and icon read the model without testing
    // it.
    model = As<GameResource>(renderedModel);
    UnlockedItem::Init(renderedModel);
}
std::string ResourceUnlockedItem::GetDescription() const { return Translate("ui_new"); }
std::string ResourceUnlockedItem::GetIconUrl() const { return model->iconUrl(); }
void ResourceUnlockedItem::InitHint() { hintBase->Init(model->name(), model->GetDescription()); }

void WareUnlockedItem::Init(IRenderableItem* renderedModel) {
    ware = As<WareModel>(renderedModel);
    UnlockedItem::Init(renderedModel);
}

void WareUnlockedItem::DrawItem() {
    UnlockedItem::DrawItem();
    // Coloured after the base has drawn: white for a new ware, yellow for a raised limit. The test
    // must match the one in GetDescription, or colour and text would disagree.
    description->SetColor(Color::Hex(ware->GetUnlockedLimit() < 1 ? 0xffffff : 0xffdd66));
}

// An unlocked limit of 2 reads "+2 max"; anything below 1 means that the ware itself is new.
std::string WareUnlockedItem::GetDescription() const {
    return ware->GetUnlockedLimit() < 1 ? Translate("ui_new") : "+" + std::to_string(ware->GetUnlockedLimit()) + " max";
}
std::string WareUnlockedItem::GetIconUrl() const { return ware->iconUrl(); }
void WareUnlockedItem::InitHint() { hintBase->Init(ware->GetName(), ware->GetDescription()); }

// The row

void UnlockedItemLoader::Init(const std::string& type) {
    ItemLoader::ScrollableItemLoader::Init(type.empty() ? "unlocked-item" : type);
    if (titleTF) titleTF->SetText(Translate("ui_window_discovered") + ":");
}

void UnlockedItemLoader::DrawLoader() {
    ItemLoader::ScrollableItemLoader::DrawLoader();
    // A row that was scrolled before starts from its beginning again once the items are drawn.
    ResetScrollPosition();
}

void UnlockedItemLoader::AfterDataSet() {
    ItemLoader::ScrollableItemLoader::AfterDataSet();
    // Up to five items are centred; from six on the row is not. The size is read after the base
    // has taken in the data.
    isCentered = data().size() < 6;
}

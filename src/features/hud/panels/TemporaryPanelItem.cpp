/*
 * Fills a vertical list with shortcuts whose faces are chosen by their models. The loader keeps
 * the data and reloads the scroller after a change; a cell copies the face its model names, and
 * the face draws icon and timer. A click travels the other way, from the face's button through the
 * cell to the loader, picking up the model on its way. Faces are destroyed when a cell is cleared,
 * given another model or taken off stage, so the loader redraws when it returns.
 */
#include "features/hud/panels/TemporaryPanelItem.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"

PARTS(TemporaryPanelInternalItem, UIContainer, button)
PARTS(TemporaryPanelItem, DrawableCellView)
PARTS(TemporaryPanelItemsLoader, RenderableScrollerDelegate)
TEMPLATE(TemporaryPanelInternalItem, "Prefabs/Buttons/TemporaryPanelInternalItem")
TEMPLATE(TemporaryPanelItem, "Prefabs/Buttons/TemporaryPanelItem")

static constexpr Vec2 faceSize{HudRoundButton::Size, HudRoundButton::Size};

EnhancedScrollerCellView* TemporaryPanelItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<TemporaryPanelItem>("Prefabs/Buttons/TemporaryPanelItem");
}

// The common face for a shortcut. Init of the cell makes a copy of it and leaves the prefab alone.
TemporaryPanelInternalItem* TemporaryPanelItemModel::GetInternalItemPrefab() const {
    return PrefabUtil::GetPrefab<TemporaryPanelInternalItem>("Prefabs/Buttons/TemporaryPanelInternalItem");
}

void TemporaryPanelInternalItem::OnCreate() {
    UIContainer::OnCreate();
    node->SetSizeDelta(faceSize);
    button->Dress("⏳", "");
}

void TemporaryPanelInternalItem::Init(TemporaryPanelItemModel* value) {
    model = value;
    // From here on a change in the model redraws the face without the list being reloaded.
    Hear(model->OnChangeSignal, &TemporaryPanelInternalItem::OnModelChange);
}

void TemporaryPanelInternalItem::DrawItem() {
    button->SetName(model->shortcutNameAlias());
    DrawIcon();
    DrawTimer();
}

void TemporaryPanelItem::Init(TemporaryPanelItemModel* value) {
    DrawableCellView::Init(value);
    // A cell may be given another model, so the former face goes first; otherwise two would lie on
    // top of each other.
    DropInternalItem();
    TemporaryPanelInternalItem* face = value->GetInternalItemPrefab();
    // A model may have no face. The cell then stays empty, and DrawItem skips it.
    if (!face) return;
    _internalItem = Templates::Copy(face, node);
    _internalItem->OnButtonClickSignal().Add(this, &TemporaryPanelItem::OnClick);
    _internalItem->Init(value);
}

void TemporaryPanelItem::DrawItem() {
    if (_internalItem) _internalItem->DrawItem();
}

void TemporaryPanelItem::Clear() {
    DrawableCellView::Clear();
    DropInternalItem();
}

void TemporaryPanelItem::AfterRemovedFromStage() {
    DrawableCellView::AfterRemovedFromStage();
    DropInternalItem();
}

void TemporaryPanelItem::DropInternalItem() {
    // The member is emptied before the node is destroyed, so calling this again, as Clear and
    // leaving the stage may do in turn, finds nothing left to destroy.
    if (auto old = std::exchange(_internalItem, nullptr)) old->node->Destroy();
}

void TemporaryPanelItemsLoader::OnCreate() {
    RenderableScrollerDelegate::OnCreate();
    SetDirection(ScrollDirection::Vertical);
    scroll->padding = {};
    scroll->spacing = 0;
}

// Its cells have let go of their faces when the panel was hidden.
void TemporaryPanelItemsLoader::AfterAddedToStage() {
    RenderableScrollerDelegate::AfterAddedToStage();
    RedrawItems();
}

void TemporaryPanelItemsLoader::Init() {
    // Set ahead of the base's Init, so that the type is already there when it runs.
    itemType = "default";
    RenderableScrollerDelegate::Init();
}

// Compares by identity, not by content, and gives the first match.
int TemporaryPanelItemsLoader::IndexOf(const TemporaryPanelItemModel* item) const {
    for (size_t i = 0; i < _data.size(); ++i)
        if (ObjectOf(_data[i].get()) == item) return static_cast<int>(i);
    return -1;
}

void TemporaryPanelItemsLoader::AddItem(TemporaryPanelItemModel* item) {
    // Duplicates are not looked for. An item added twice takes two places, and RemoveItem frees
    // one of them per call.
    _data.emplace_back(item);
    RedrawItems();
}

void TemporaryPanelItemsLoader::AddFirst(TemporaryPanelItemModel* item) {
    // Inserting at the front moves the others down by one, so an index from IndexOf is out of date
    // afterwards.
    _data.emplace(_data.begin(), item);
    RedrawItems();
}

bool TemporaryPanelItemsLoader::RemoveItem(TemporaryPanelItemModel* item) {
    const int index = IndexOf(item);
    // An unknown item leaves the list as it was and causes no reload.
    if (index < 0) return false;
    _data.erase(_data.begin() + index);
    RedrawItems();
    return true;
}

void TemporaryPanelItemsLoader::AddListeners(EnhancedScrollerCellView* cell) {
    RenderableScrollerDelegate::AddListeners(cell);
    // Must be matched by the removal in RemoveListeners; a cell that kept its listener and got
    // another would report one click twice.
    As<TemporaryPanelItem>(cell)->OnButtonClickSignal.Add(this, &TemporaryPanelItemsLoader::OnItemClick);
}

void TemporaryPanelItemsLoader::RemoveListeners(EnhancedScrollerCellView* cell) {
    RenderableScrollerDelegate::RemoveListeners(cell);
    As<TemporaryPanelItem>(cell)->OnButtonClickSignal.Remove(this, &TemporaryPanelItemsLoader::OnItemClick);
}

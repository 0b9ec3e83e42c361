/*
 * Runs the row of ware cards: which one is selected and shows its hint, and whether a drag moves
 * the row or a card. Cards report through the signals joined in AddListeners, and the handlers
 * here change the selection or pass the event on. Touching a card turns scrolling off, while
 * dragging the row forbids dragging cards through a flag on their models. DrawLoader puts both
 * back before it draws.
 */
#include "features/economy/wares/WaresItemLoader.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/wares/BaseWareItem.h"
#include "ui/hints/Hints.h"

PARTS(WaresItemLoader, ItemLoader::ScrollableItemLoader)

std::vector<BaseWareItem*> WaresItemLoader::cards() const {
    std::vector<BaseWareItem*> found;
    for (auto& item : itemArray()) found.push_back(As<BaseWareItem>(item));
    return found;
}

// A panel that closed in the middle of a drag has not heard its end.
void WaresItemLoader::DrawLoader() {
    // The models are reset before the base class draws, so the cards are drawn from costs and drag
    // flags that are already fresh.
    for (auto& item : data()) {
        As<WareModel>(item)->ResetCosts();
        As<WareModel>(item)->isAllowToDrag = true;
    }
    selectedItem = nullptr;
    EnableScrolling();
    ItemLoader::ScrollableItemLoader::DrawLoader();
}

void WaresItemLoader::AfterRenderItems() {
    ItemLoader::ScrollableItemLoader::AfterRenderItems();
    // Comes after the base call, because it looks through the cards that have just been rendered.
    TryShowLockedByQuestHelper();
}

void WaresItemLoader::TryShowLockedByQuestHelper() {
    // One hand at a time is enough, so a card that already shows its helper ends the search.
    if (std::ranges::any_of(cards(), &BaseWareItem::shownLockedByQuestHelper)) return;
    // This takes the first such ware in the data and not the first in view. If its card is missing
    // or cut off by the edge, no hand appears, even when a later locked ware can be seen.
    const auto first = std::ranges::find_if(data(), [](auto& item) {
        return As<WareModel>(item)->isEnabledForLevel() && As<WareModel>(item)->isLockedByQuest();
    });
    if (first == data().end()) return;
    for (BaseWareItem* item : cards())
        if (item->wareModel == As<WareModel>(*first) && !IsItemOutOfViewport(item)) item->ShowLockedByQuestHelper();
}

void WaresItemLoader::AddListeners(BaseRenderableItem* item) {
    auto* ware = As<BaseWareItem>(item);
    ware->onTriggerStart.Add(this, &WaresItemLoader::OnTriggerStart);
    ware->onTriggerEnd.Add(this, &WaresItemLoader::OnTriggerEnd);
    ware->onClick.Add(this, &WaresItemLoader::OnItemClick);
    ware->onLongTapWrapper.Add(this, &WaresItemLoader::SelectItemLongPress);
    ware->onDragEnd.Add(this, &WaresItemLoader::DropSelection);
    ware->deselectItemSignal.Add(this, &WaresItemLoader::DeselectItem);
    ware->closeSignal.Add(this, &WaresItemLoader::OnCloseSignal);
    ware->changeLocationSignal.Add(this, &WaresItemLoader::OnItemChangeLocation);
}

// Must mirror AddListeners line by line: a signal left out here would go on calling the row for a
// card that it has let go.
void WaresItemLoader::RemoveListeners(BaseRenderableItem* item) {
    auto* ware = As<BaseWareItem>(item);
    ware->onTriggerStart.Remove(this, &WaresItemLoader::OnTriggerStart);
    ware->onTriggerEnd.Remove(this, &WaresItemLoader::OnTriggerEnd);
    ware->onClick.Remove(this, &WaresItemLoader::OnItemClick);
    ware->onLongTapWrapper.Remove(this, &WaresItemLoader::SelectItemLongPress);
    ware->onDragEnd.Remove(this, &WaresItemLoader::DropSelection);
    ware->deselectItemSignal.Remove(this, &WaresItemLoader::DeselectItem);
    ware->closeSignal.Remove(this, &WaresItemLoader::OnCloseSignal);
    ware->changeLocationSignal.Remove(this, &WaresItemLoader::OnItemChangeLocation);
    // A card that leaves the row cannot stay the selected one.
    if (selectedItem == ware) selectedItem = nullptr;
}

// Selecting

bool WaresItemLoader::IsItemOutOfViewport(const BaseRenderableItem* item) const {
    const Rect view = viewport->worldRect(), own = item->node->worldRect();
    // Touching the edge counts as outside. In a view from 0 to 600, a card from 500 to 600 is out,
    // and so is one that starts at 0.
    return own.x <= view.x || own.right() >= view.right();
}

void WaresItemLoader::SelectItem(WareModel* ware) {
    // Takes the same way as a tap, so a card out of view is only scrolled to and a selected one is
    // dropped. A ware without a card changes nothing.
    for (BaseWareItem* item : cards())
        if (item->wareModel == ware) return OnItemClick(item);
}

void WaresItemLoader::OnItemClick(BaseRenderableItem* item) {
    auto* ware = As<BaseWareItem>(item);
    // A tap on a card at the edge only brings it into view; selecting it takes another tap.
    if (IsItemOutOfViewport(ware)) return ScrollToItemAt(ware->dataIndex);
    if (!ware->IsHintNeeded()) return;
    if (selectedItem == ware) DropSelection();
    else SelectItemLongPress(ware);
}

void WaresItemLoader::SelectItemLongPress(BaseRenderableItem* item) {
    auto* ware = As<BaseWareItem>(item);
    if (!ware->IsHintNeeded()) return;
    // Has to come before ShowHint, since it removes the current hint and empties the selection.
    DropSelection();
    ware->ShowHint();
    selectedItem = ware;
    ware->OnItemSelect();
}

void WaresItemLoader::DropSelection() {
    HintController::Instance()->RemoveHint(true);
    selectedItem = nullptr;
}

bool WaresItemLoader::isClickedTarget() const {
    if (!Input::buttonDown) return false;
    const auto hits = Input::HitAll(Input::mousePosition);
    // Only the topmost hit counts, so a press on something that covers the card is not a press on
    // it. The caller must make sure that a card is selected.
    return !hits.empty() && hits.front()->IsBelow(selectedItem->node);
}

// A press on the selected card has closed its hint: the tap that follows must not open it again.
void WaresItemLoader::DeselectItem() {
    if (!selectedItem) return;
    selectedItem->OnItemDeselect();
    // When the press is on the card it stays selected, so the tap reaches OnItemClick as a second
    // one and drops the selection.
    if (!isClickedTarget()) selectedItem = nullptr;
}

// Scrolling

void WaresItemLoader::ScrollHorizontal(float delta) {
    // With content 1500 wide in a viewport of 600, x may run from -900 to 0: from -800, a delta of
    // -200 stops at -900. Content narrower than the viewport gives 0, which keeps the lower bound
    // of the clamp from passing the upper.
    const float furthest = std::max(0.f, content->size().x - viewport->size().x);
    // The position is read in mid-glide if an earlier move is still running, so the new delta
    // counts from where the row has got to.
    const Vec2 from = content->anchoredPosition();
    Tween::KillAll(content.get());
    Animate::Move(content, {std::clamp(from.x + delta, -furthest, 0.f), from.y}, 0.2f, Space::Anchored);
}

void WaresItemLoader::DragStartHandler() {
    ItemLoader::ScrollableItemLoader::DragStartHandler();
    DropSelection();
    // The flag sits on the models, so it also holds for wares that have no card at the moment.
    for (auto& item : data()) As<WareModel>(item)->isAllowToDrag = false;
}

void WaresItemLoader::DragEndHandler(DraggedDirection draggedDirection) {
    ItemLoader::ScrollableItemLoader::DragEndHandler(draggedDirection);
    AllowToDragItems();
}

void WaresItemLoader::AllowToDragItems() {
    for (auto& item : data()) As<WareModel>(item)->isAllowToDrag = true;
    for (BaseWareItem* item : cards()) item->Enable();
}

/*
 * Draws cells, chips and the deck, and turns touches into calls on their models. A drag doesn't
 * change the board by itself: the cell view under the drop decides between merge and move and
 * calls the dragged item, whose model signals its own cell, and the result comes back as a redraw.
 * A cell view owns one item view at a time and replaces it on redraw, so an item view can vanish
 * in the middle of its own drag. Init has to come first, since it sets the model that the rest
 * relies on.
 */
#include "features/pastimes/merge/MergeItems.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/pastimes/merge/MergeCells.h"
#include "foundation/AnimationUtil.h"
#include "foundation/VibrationController.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/AnimatedImageLoader.h"
#include "ui/images/Icon.h"

PARTS(MergeBaseItem, DraggableSimpleComponent)
PARTS(MergeChipItem, MergeBaseItem, icon, tick, selectedItemView)
PARTS(MergeDeckItem, MergeBaseItem, animatedImageLoader, boxImage, tapCountTB, timerView)
PARTS(MergeCellItem, UIComponent, background, cornersContainer, itemContainer)
TEMPLATE(MergeChipItem, "Prefabs/Windows/MergeMiniGame/MergeChipItem")
TEMPLATE(MergeDeckItem, "Prefabs/Windows/MergeMiniGame/MergeDeckItem")
TEMPLATE(MergeCellItem, "Prefabs/Windows/MergeMiniGame/MergeCellItem")

static constexpr float stepTime = 0.2f, orderFlightTime = 1, conversionTime = 0.1f, liftedScale = 1.1f;
static constexpr unsigned selectedColor = 0xfee270;

// Dragging

void MergeBaseItem::OnItemChangeCell(int destinationCell) { model->OnItemChangeCell(destinationCell); }
// For a deck this ends in the base model's empty method, so a deck doesn't merge.
void MergeBaseItem::OnItemsMerge(int destinationCell) { model->OnItemsMerge(destinationCell); }

void MergeBaseItem::DragStartHandler(PointerEvent&) {
    SetHitAreaEnabled(false);  // the cell below it takes the drop
    node->SetScale(liftedScale);
    model->OnDeselect();
}

// Leaving the allowed area ends the drag at once. The pointer's drag is cancelled first, then the
// usual end is run by hand to put the item back.
void MergeBaseItem::DragHandler(PointerEvent& event) {
    if (IsInDraggingBounds()) return;
    Input::CancelDrag(event.pointer);
    OnEndDrag(event);
}

void MergeBaseItem::DragEndHandler(PointerEvent&) {
    // The drop may have redrawn the cell and destroyed this view already; then there is nothing to
    // put back.
    if (IsGone()) return;
    SetHitAreaEnabled(true);
    ResetPosition();
}

bool MergeBaseItem::IsInDraggingBounds() const {
    // Just the item's position counts, not its outline, so it may hang over the edge.
    return containerForDraggedItem->worldRect().Contains(node->worldPosition());
}

void MergeBaseItem::ResetPosition() {
    node->SetParent(startParent);
    node->SetAnchoredPosition({});
    node->SetScale(1);
}

// A chip

MergeChipItemModel* MergeChipItem::chip() const { return As<MergeChipItemModel>(model); }
std::optional<int> MergeChipItem::resourceId() const { return model->resourceId(); }
void MergeChipItem::DrawItem() { ShowOrderMark(model->isReadyToComplete); }
void MergeChipItem::OnPointerClick(PointerEvent&) { chip()->OnItemSelect(); }

void MergeChipItem::Init(MergeChipItemModel* value) {
    model = value;
    icon->LoadImage(value->resourceIconUrl()).Forget();
}

void MergeChipItem::ShowOrderMark(bool value) {
    tick->SetVisible(value);
    value ? selectedItemView->DrawActiveView() : selectedItemView->DrawInactiveView();
}

void MergeChipItem::DrawRewardedView() {
    ShowOrderMark(false);
    icon->LoadImage(chip()->targetResourceIconUrl()).Forget();
}

void MergeChipItem::DragStartHandler(PointerEvent& event) {
    MergeBaseItem::DragStartHandler(event);
    ShowOrderMark(false);
}

void MergeChipItem::DragEndHandler(PointerEvent& event) {
    MergeBaseItem::DragEndHandler(event);
    // The base returns quietly for a destroyed view, so it is asked again here before the order
    // mark, hidden at the start of the drag, is restored.
    if (!IsGone()) DrawItem();
}

// Lifts the chip out of its cell but keeps it where it is seen, then shrinks and moves it together
// for 1 second. The view isn't destroyed here.
Tween* MergeChipItem::GetMoveToOrderAnimation(Vec2 destination) {
    node->SetParent(containerForDraggedItem, true);
    ShowOrderMark(false);
    return New<Sequence>()
        ->Append(Animate::Scale(node, 0, orderFlightTime)->SetEase(Ease::InOutQuart))
        ->Join(Animate::Move(node, destination, orderFlightTime, Space::World));
}

Tween* MergeChipItem::GetResourceConversionAnimation() {
    // The picture changes first, then the chip swells for 0.1 and settles for 0.1 seconds. The
    // weak reference covers a view that goes before the sequence starts.
    return New<Sequence>()
        ->Call([self = Weak(this)] {
            if (self) self->DrawRewardedView();
        })
        ->Append(Animate::Scale(node, 1.2f, conversionTime))
        ->Append(Animate::Scale(node, 1, conversionTime));
}

// The deck

MergeMiniGameDeckModel* MergeDeckItem::deck() const { return As<MergeMiniGameDeckModel>(model); }

void MergeDeckItem::Init(MergeMiniGameDeckModel* value) {
    model = value;
    value->GetTimer()->tickSignal.Add(this, &MergeDeckItem::OnTimerTickSignal);
    value->GetTimer()->triggerSignal.Add(this, &MergeDeckItem::DrawItem);
    value->onAmountChangeSignal.Add(this, &MergeDeckItem::OnDeckAmountChange);
    LoadAnimation().Forget();
}

Task<> MergeDeckItem::LoadAnimation() {
    // The configuration must be there before drawing, as DrawItem chooses between animation and
    // still picture by it.
    co_await animatedImageLoader->LoadConfig(deck()->deckAnimationUrl(), false);
    DrawItem();
}

// A deck without an animation shows its open picture.
void MergeDeckItem::DrawItem() {
    // Three looks: at rest, the closed picture and the timer; awake with an animation, the
    // animation and the count; awake without one, the open picture and the count.
    const bool rests = deck()->isCooldownState(), animated = !rests && animatedImageLoader->config;
    timerView->SetVisible(rests);
    tapCountTB->SetVisible(!rests);
    animatedImageLoader->SetVisible(animated);
    boxImage->SetVisible(!animated);
    if (animated) animatedImageLoader->Play();
    else if (animatedImageLoader->config) animatedImageLoader->Stop();
    boxImage->LoadImage(rests ? deck()->closeIconUrl() : deck()->openIconUrl()).Forget();
    tapCountTB->SetText(Translate("ui_merge_mini_game_deck_tap") + " " + std::to_string(deck()->amount));
    // Fills in the time at once, or the timer would show an old text until the next tick.
    if (rests) OnTimerTickSignal();
}

void MergeDeckItem::OnTimerTickSignal() { timerView->SetTimerText(deck()->GetTimer()->GetTimeUSFormat()); }

void MergeDeckItem::OnDeckAmountChange() {
    DrawItem();
    AnimationUtil::AnimationIncrease(boxImage->node);
    VibrationController::Instance()->VibratePeek();
}

void MergeDeckItem::OnPointerClick(PointerEvent&) {
    deck()->GenerateNewChip();
    // A tap on the deck also ends the choice of a chip, whether or not a new chip came.
    deck()->OnDeselect();
}

void MergeDeckItem::OnDestroy() {
    if (animatedImageLoader && animatedImageLoader->config) animatedImageLoader->Stop();
}

// A cell

void MergeCellItem::Init(MergeMiniGameCellModel* cell, SceneObject* dragLayer) {
    draggableContainer = dragLayer;
    // The same cell may be given again: it is just redrawn, and its listeners aren't added twice.
    // A different one needs Clear first, while the old model is still known.
    if (cellModel != cell) {
        Clear();
        cellModel = cell;
        cell->onRedrawChipItemSignal.Add(this, &MergeCellItem::Redraw);
        cell->onItemSelectSignal.Add(this, &MergeCellItem::OnItemSelect);
        cell->onRemoveSelectionSignal.Add(this, &MergeCellItem::OnItemDeselect);
    }
    DrawItem();
}

// Undoes Init, so that the view can serve another cell. Without a model it does nothing.
void MergeCellItem::Clear() {
    if (!cellModel) return;
    cellModel->onRedrawChipItemSignal.Remove(this, &MergeCellItem::Redraw);
    cellModel->onItemSelectSignal.Remove(this, &MergeCellItem::OnItemSelect);
    cellModel->onRemoveSelectionSignal.Remove(this, &MergeCellItem::OnItemDeselect);
    cellModel = nullptr;
    OnItemDeselect();
    RemoveItem();
}

void MergeCellItem::DrawItem() {
    // A view that is already there is refreshed in place; Redraw removes it first when the content
    // has changed.
    if (item) return item->DrawItem();
    item = cellModel->CreateItem();
    if (!item) return;
    item->containerForDraggedItem = static_cast<SceneObject*>(draggableContainer);
    SetParentToItem();
}

// Settles an item in its cell, both when it is new and after a flight, which had switched its hit
// area off.
void MergeCellItem::SetParentToItem() {
    item->node->SetParent(itemContainer);
    item->node->SetAnchoredPosition({});
    item->SetHitAreaEnabled(true);
    item->DrawItem();
}

void MergeCellItem::RemoveItem() {
    if (Ref<MergeBaseItem> gone = std::exchange(item, nullptr)) gone->node->Destroy();
}

void MergeCellItem::Redraw(bool withAnimation) {
    // Without an old view there is nothing to shrink, so the new item is drawn plainly.
    if (withAnimation && item) return AnimateMerge();
    RemoveItem();
    DrawItem();
}

// The new chip is the cell's from the first moment, so that a quick hand finds it there.
void MergeCellItem::AnimateMerge() {
    // Emptying the field makes DrawItem below create the new chip instead of refreshing the old
    // one, which lives on for 0.2 seconds to fade out.
    const Ref<MergeBaseItem> old = std::exchange(item, nullptr);
    old->SetHitAreaEnabled(false);
    Animate::Scale(old->node, 0, stepTime);
    Animate::Fade(old.get(), 0, stepTime);
    old->node->Destroy(stepTime);
    DrawItem();
    AnimateAppearance();
}

void MergeCellItem::AnimateAppearance() {
    item->SetAlpha(0);
    item->node->SetScale(0);
    // Waits until the old chip has gone: 0.2 seconds of delay and 0.2 of growth make 0.4 in all.
    Animate::Fade(item.get(), 1, stepTime)->SetDelay(stepTime);
    Animate::Scale(item->node, 1, stepTime)->SetDelay(stepTime)->SetEase(Ease::OutBack);
}

// The item already belongs to this cell; the view makes it fly in from the source. It can't be
// touched until it has landed.
void MergeCellItem::AnimateChipDeparture(Vec2 source) {
    if (!item) return;
    item->SetHitAreaEnabled(false);
    item->node->SetParent(draggableContainer);
    item->node->SetWorldPosition(source);
    item->node->SetScale(0);
    Animate::Scale(item->node, 1, stepTime);
    Animate::Move(item->node, node->worldPosition(), stepTime, Space::World)->OnComplete([this, flying = item.get()] {
        // If the cell was redrawn during the flight, the item is another one and is left alone.
        if (item == flying) SetParentToItem();
    });
}

void MergeCellItem::OnDrop(PointerEvent& event) {
    auto* dropped = event.dragged ? event.dragged->Get<MergeBaseItem>() : nullptr;
    if (!dropped || !cellModel || dropped->node->doomed()) return;
    const bool merges = cellModel->CanMergeWith(dropped->resourceId());
    // An item let go over its own cell neither moves nor merges; DragEndHandler puts it back.
    if (item == dropped) return;
    if (merges) dropped->OnItemsMerge(cellModel->index);
    else dropped->OnItemChangeCell(cellModel->index);
}

void MergeCellItem::OnItemSelect(MergeMiniGameCellModel*) {
    // The running pulse doubles as the mark of being chosen. A second pass would save the
    // highlight as the default color.
    if (pulseTween) return;
    defaultColor = background->color();
    background->SetColor(Color::Hex(selectedColor));
    cornersContainer->SetActive(true);
    // Loops without end, so OnItemDeselect has to kill it.
    pulseTween = AnimationUtil::Pulse(cornersContainer, 1.05f, 0.5f, 1)->SetLoops(-1);
}

void MergeCellItem::OnItemDeselect() {
    // Without a pulse there is no saved color to go back to, so an unchosen cell is left as it is.
    if (!pulseTween) return;
    std::exchange(pulseTween, nullptr)->Kill();
    background->SetColor(defaultColor);
    cornersContainer->SetScale(1);
    cornersContainer->SetActive(false);
}

/*
 * Leads the player to one slot and one kind of goods, then has the slot ask for the amount. Tapped
 * goods arrive through SelectResourceAndSlot, which finds a slot for them. A tapped slot arrives
 * by signal; if it holds goods and has room, the storage view is asked to show them and answers
 * with the place for the hint. _selectedSlot links both ways and is changed in one method only, so
 * that the listener for the closing hint moves along with it.
 */
#include "features/orders/market/MarketSaleSelectionController.h"
#include "app/base/Translator.h"
#include "features/orders/market/MarketSaleSlots.h"
#include "features/orders/market/MarketSaleStorageView.h"
#include "foundation/Ticker.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/Hints.h"

MarketSaleSelectionController::MarketSaleSelectionController(MarketSaleSlotController* slots, UserInterfaceModel* ui,
                                                             MarketSaleStorageView* storageView)
    : _slots(slots), _ui(ui), _storageView(storageView) {
    storageView->ShowHighlightedResourceSignal.Add(this, &MarketSaleSelectionController::ShowHintAt);
    slots->SlotSelectedSignal.Add(this, &MarketSaleSelectionController::SlotSelectViaSlotClick);
}

MarketSaleSelectionController::~MarketSaleSelectionController() = default;

void MarketSaleSelectionController::Tell(const char* alias) const { _ui->ShowErrorNotification(Translate(alias)); }

void MarketSaleSelectionController::SetSelectedSlotAndActivateSelection(MarketSaleSlotModel* slot,
                                                                        bool isShowSlotSelection) {
    // The slot that is left must lose its listener, or the closing of its hint would later clear
    // the new choice.
    if (_selectedSlot && _selectedSlot != slot) {
        _selectedSlot->HideHintSignal.Remove(this, &MarketSaleSelectionController::OnHintHidden);
        _selectedSlot->SetSelectedView(false);
    }
    _selectedSlot = slot;
    if (!slot) return;
    slot->HideHintSignal.Add(this, &MarketSaleSelectionController::OnHintHidden);
    slot->SetSelectedView(isShowSlotSelection);
}

void MarketSaleSelectionController::DeselectLastSlot() {
    if (!_selectedSlot) return;
    SetSelectedSlotAndActivateSelection(nullptr, false);
    if (_storageView) _storageView->DeselectResources();
}

// The choice is over: all goods look as usual again.
void MarketSaleSelectionController::OnHintHidden() {
    SetSelectedSlotAndActivateSelection(nullptr, false);
    if (_storageView) _storageView->StopResourceAnimation();
}

// Goods are tapped

MarketSaleSlotModel* MarketSaleSelectionController::GetSlotForTargetResource(GameResource* resource,
                                                                             int preferredIndex) const {
    // The preferred slot wins if it is open, has room and is empty or holds the same goods. Next
    // comes any slot with these goods and room, and last the first empty one. If wood lies in the
    // preferred slot and stone is tapped, a slot with 3 of 10 stone is taken before an empty one.
    auto* preferred = _slots->GetSlotByIndex(preferredIndex);
    if (preferred && !preferred->IsGhost && !preferred->IsFull() &&
        (!preferred->ResourceData || preferred->ResourceData == resource))
        return preferred;
    for (auto& slot : _slots->Slots)
        if (slot->ResourceData == resource && !slot->IsFull()) return slot;
    return _slots->GetFirstEmptySlot();
}

void MarketSaleSelectionController::SelectResourceAndSlot(GameResource* resource, int slotIndex,
                                                          SceneObject* hintTargetView) {
    MarketSaleSlotModel* slot = GetSlotForTargetResource(resource, slotIndex);
    if (!slot) return Tell("ui_no_free_slots");
    // The old hint goes first: its closing can raise HideHintSignal, and OnHintHidden would drop a
    // slot that had just been selected.
    HintController::Instance()->RemoveHint(true);
    SlotSelectViaResource(slot);
    // The slot is already selected here, so if it can't show the hint and raises HideHintSignal
    // instead, the choice is undone.
    slot->ShowHintSignal.Invoke(resource, hintTargetView);
}

void MarketSaleSelectionController::SlotSelectViaResource(MarketSaleSlotModel* slot) {
    SetSelectedSlotAndActivateSelection(slot, true);
    _storageView->StopResourceAnimation();
    if (slot->IsEmpty()) ResetResourceAnimation();
    else StopResourceAnimationTimer();
}

// A slot is tapped

void MarketSaleSelectionController::SlotSelectViaSlotClick(MarketSaleSlotModel* slot) {
    HintController::Instance()->RemoveHint(true);
    if (slot->IsEmpty()) {
        Tell("ui_choose_resource_for_load");
        ResetResourceAnimation();
        _storageView->ShowSelectedResource(nullptr);
    } else {
        _storageView->StopResourceAnimation();
        StopResourceAnimationTimer();
    }
    // Nothing is left to add, so this slot doesn't become the selected one.
    if (slot->ResourceData && slot->ResourceData->amount() <= 0) return Tell("ui_no_resource_in_storage");
    // An empty slot is remembered but not highlighted. This has to precede the call to the storage
    // view, because ShowHintAt reads the selected slot when the view answers.
    SetSelectedSlotAndActivateSelection(slot, !slot->IsEmpty());
    if (slot->ResourceData && !slot->IsFull()) _storageView->ShowSelectedResource(slot->ResourceData);
}

// The list may have had to scroll to the goods first.
void MarketSaleSelectionController::ShowHintAt(SceneObject* resourceView) {
    if (_selectedSlot && _selectedSlot->ResourceData)
        _selectedSlot->ShowHintSignal.Invoke(_selectedSlot->ResourceData, resourceView);
}

// Asking for attention

void MarketSaleSelectionController::ResetResourceAnimation() {
    // Dropping the pending timer first means that repeated calls restart the wait instead of
    // adding a second wave.
    StopResourceAnimationTimer();
    auto wave = [self = Weak(this)] {
        if (!self || !self->_storageView) return;
        // This timer has fired, so its id is forgotten before the next one is set. The wave thus
        // repeats every 10 seconds until StopResourceAnimationTimer is called.
        self->_resourceAnimationCooldownTickerId = 0;
        self->ResetResourceAnimation();
        self->_storageView->ShowSelectedResource(nullptr);
    };
    _resourceAnimationCooldownTickerId = Ticker::SetTimeout(wave, TimeBeforeNextAnimation);
}

void MarketSaleSelectionController::StopResourceAnimationTimer() {
    // The id is zeroed as it is cleared, so a second call does nothing.
    if (_resourceAnimationCooldownTickerId) Ticker::ClearTimeout(std::exchange(_resourceAnimationCooldownTickerId, 0));
}

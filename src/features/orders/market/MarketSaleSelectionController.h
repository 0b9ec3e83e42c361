/*
 * Holds the slot being chosen and the timer that draws the eye to the goods. Tapped goods come in
 * by a public method, tapped slots by a signal to a private one. The slots are kept alive from
 * here, while the storage view may go first.
 */
#pragma once
#include <cstdint>
#include "engine/core/Object.h"

class GameResource;
class MarketSaleSlotController;
class MarketSaleSlotModel;
class MarketSaleStorageView;
class SceneObject;
class UserInterfaceModel;

// Brings goods and a slot together, whichever of the two the player taps first.
class MarketSaleSelectionController : public Object {
public:
    static constexpr float TimeBeforeNextAnimation = 10000;  // in milliseconds

    MarketSaleSelectionController(MarketSaleSlotController* slots, UserInterfaceModel* ui,
                                  MarketSaleStorageView* storageView);
    ~MarketSaleSelectionController() override;

    // The index is only a preference: the goods may end up in another slot, or in none if there is
    // no room.
    void SelectResourceAndSlot(GameResource* resource, int slotIndex, SceneObject* hintTargetView);
    void DeselectLastSlot();
    void ResetResourceAnimation();  // from now on the goods wave now and then
    void StopResourceAnimationTimer();

private:
    MarketSaleSlotModel* GetSlotForTargetResource(GameResource* resource, int preferredIndex) const;
    void SlotSelectViaResource(MarketSaleSlotModel* slot);
    void SlotSelectViaSlotClick(MarketSaleSlotModel* slot);
    void SetSelectedSlotAndActivateSelection(MarketSaleSlotModel* slot, bool isShowSlotSelection);
    void OnHintHidden();
    void ShowHintAt(SceneObject* resourceView);
    void Tell(const char* alias) const;

    const Ref<MarketSaleSlotController> _slots;
    UserInterfaceModel* const _ui;
    // Weak, so callbacks that may come late check it before use.
    const Weak<MarketSaleStorageView> _storageView;
    Ref<MarketSaleSlotModel> _selectedSlot;
    // 0 means that no wave is scheduled.
    uint32_t _resourceAnimationCooldownTickerId = 0;
};

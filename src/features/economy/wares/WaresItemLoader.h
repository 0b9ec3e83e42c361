/*
 * Declares the row through which the build menu deals with its cards. Their signals end in the
 * private handlers, which switch scrolling, change the selection or pass the event on, so an owner
 * can listen to the row alone.
 */
#pragma once
#include "ui/lists/ItemLoader.h"

class BaseWareItem;
class WareModel;

// The build menu's row of cards, of which one may be selected.
class WaresItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    void DrawLoader() override;
    void EnableScrolling() { ChangeHorizontalScrollEnabled(true); }
    void DisableScrolling() { ChangeHorizontalScrollEnabled(false); }
    void ScrollHorizontal(float delta);
    void SelectItem(WareModel* ware);
    void DropSelection();
    // Lifts the ban that DragStartHandler puts on the cards.
    void AllowToDragItems();
    // Gathered afresh on each call; the pointers do not own the cards, so use them at once and do
    // not store them.
    std::vector<BaseWareItem*> cards() const;

    Signal<const std::vector<int>&, IRenderableItem*> changeLocationSignal;  // of all its cards
    // Empty when nothing is selected; being weak, it does not keep a removed card alive.
    Weak<BaseWareItem> selectedItem;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;
    void AfterRenderItems() override;
    void DragStartHandler() override;
    void DragEndHandler(DraggedDirection draggedDirection) override;

private:
    void OnItemClick(BaseRenderableItem* item);
    void SelectItemLongPress(BaseRenderableItem* item);
    void DeselectItem();
    bool IsItemOutOfViewport(const BaseRenderableItem* item) const;
    bool isClickedTarget() const;
    // While a card is held the row must not scroll, or one drag would move both.
    void OnTriggerStart(IRenderableItem*) { DisableScrolling(); }
    void OnTriggerEnd(IRenderableItem*) { EnableScrolling(); }
    void OnCloseSignal() { closeSignal.Invoke(); }
    void OnItemChangeLocation(const std::vector<int>& locationIds, IRenderableItem* ware) {
        changeLocationSignal.Invoke(locationIds, ware);
    }
    void TryShowLockedByQuestHelper();
    VIEW(WaresItemLoader)
};

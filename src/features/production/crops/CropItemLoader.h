#pragma once
#include "ui/scrollers/Scroller.h"

class CropLoaderItem;
class CropWareModel;

// The crop panel's row, of which only the crops in view exist. One may be selected.
class CropItemLoader : public RenderableScrollerDelegate {
public:
    void Init() override;
    float ContentWidth() const { return scroll->containerSize().x; }
    void SelectItem(CropLoaderItem* item);  // or drops it, if it was
    void SelectItem(CropWareModel* crop);   // and shows its hint
    void ShowItem(CropWareModel* crop);     // turns to it first

    Signal<CropLoaderItem*> OnItemAddedSignal;
    Signal<> CloseSignal, OnDrawCompletedSignal;

protected:
    void AddListeners(EnhancedScrollerCellView* cell) override;
    void RemoveListeners(EnhancedScrollerCellView* cell) override;

private:
    void OnItemClick(CropLoaderItem* item) { SelectItem(item); }
    void OnCloseSignal() { CloseSignal.Invoke(); }
    void DispatchDrawCompletedSignal() { OnDrawCompletedSignal.Invoke(); }

    Weak<CropLoaderItem> _selectedItem;
    VIEW(CropItemLoader)
};

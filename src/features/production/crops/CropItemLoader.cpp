/*
 * Keeps at most one crop card selected in a scrolling list and can bring a given crop into view.
 * Cells are connected in AddListeners and released in RemoveListeners, which have to mirror each
 * other. ShowItem finds the crop in the data, scrolls to it and then selects its cell.
 */
#include "features/production/crops/CropItemLoader.h"
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "features/production/crops/CropLoaderItem.h"
#include "ui/UserInterfaceModel.h"

PARTS(CropItemLoader, RenderableScrollerDelegate)

void CropItemLoader::Init() {
    RenderableScrollerDelegate::Init();
    scroll->OnDrawCompleted.Add(this, &CropItemLoader::DispatchDrawCompletedSignal);
}

void CropItemLoader::AddListeners(EnhancedScrollerCellView* cell) {
    auto* item = As<CropLoaderItem>(cell);
    item->CloseSignal.Add(this, &CropItemLoader::OnCloseSignal);
    item->OnClickSignal.Add(this, &CropItemLoader::OnItemClick);
    OnItemAddedSignal.Invoke(item);
}

void CropItemLoader::RemoveListeners(EnhancedScrollerCellView* cell) {
    auto* item = As<CropLoaderItem>(cell);
    item->CloseSignal.Remove(this, &CropItemLoader::OnCloseSignal);
    item->OnClickSignal.Remove(this, &CropItemLoader::OnItemClick);
    // The selection goes with the cell, or it would still point to a cell that is no longer
    // listened to.
    if (_selectedItem == item) _selectedItem = nullptr;
}

void CropItemLoader::SelectItem(CropLoaderItem* item) {
    CropLoaderItem* before = _selectedItem;
    if (before) before->OnItemDeselect();
    // Selecting the selected item again clears the selection; a different one takes its place
    // after the old one was told.
    _selectedItem = before == item ? nullptr : item;
    if (_selectedItem) item->OnItemSelect();
}

void CropItemLoader::SelectItem(CropWareModel* crop) {
    // Looks through the active cells alone, so a crop that is scrolled out of sight is not found
    // and nothing happens.
    for (auto& cell : scroll->activeCells()) {
        auto* item = As<CropLoaderItem>(cell);
        if (!item->HasEqualData(crop)) continue;
        SelectItem(item);
        if (!IUserData::current->uiModel()->isCovered()) item->ShowHint();
        return;
    }
}

void CropItemLoader::ShowItem(CropWareModel* crop) {
    for (int i = 0; i < static_cast<int>(data().size()); ++i) {
        if (model<CropWareModel>(i) != crop) continue;
        // Selecting waits for the end of the jump, when the cell should be active. The Ref in the
        // capture keeps the crop alive through the 0.25 of the movement.
        JumpToDataIndex(i, 0, 0, true, TweenType::linear, 0.25f, [this, crop = Ref(crop)] { SelectItem(crop.get()); });
        return;
    }
}

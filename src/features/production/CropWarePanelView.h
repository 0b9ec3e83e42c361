#pragma once
#include "ui/ProgressBars.h"

class CropLoaderItem;
class CropWarePanelModel;
class ScrollArea;

// The crops to sow, at the foot of the screen: a tap tells about one, and a drag onto the fields plants it.
class CropWarePanelView : public BasePanel {
public:
    void SetModel(CropWarePanelModel* model);
    void OnCreate() override;

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    void DrawWares();
    void AdjustPanelSize(int count);
    void SelectItem(CropLoaderItem* item);
    void TryShowCropWareHelper();
    void OnCloseSignal();  // a crop is on its way to the fields

    Ref<CropWarePanelModel> _model;
    Ref<ScrollArea> scroll;
    Weak<CropLoaderItem> _selectedItem;
    VIEW(CropWarePanelView)
};

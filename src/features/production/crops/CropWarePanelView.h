#pragma once
#include "ui/controls/BasePanel.h"

class CropItemLoader;
class CropLoaderItem;
class CropWarePanelModel;

// The crops to sow, at the foot of the screen: a tap tells about one, and a drag onto the fields plants it.
class CropWarePanelView : public BasePanel {
public:
    void SetModel(CropWarePanelModel* model);
    void OnCreate() override;

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    void AddedToLoaderHandler(CropLoaderItem* item);
    void OnScrollDrawCompleted();
    void AdjustPanelSize();
    void TryShowCropWareHelper();
    void OnCloseSignal();  // a crop is on its way to the fields

    Ref<CropWarePanelModel> _model;
    Ref<CropItemLoader> _cropItemLoader;
    VIEW(CropWarePanelView)
};

/*
 * Declares the model behind the crop panel, which hands out the crops to show, holds the plot they
 * are meant for and reacts when the panel opens or closes.
 */
#pragma once
#include "features/wares/WarePanelModel.h"

class CropWareModel;
class ObjectModel;

// The crops that can be sown on one field now.
class CropWarePanelModel : public WarePanelModel {
public:
    explicit CropWarePanelModel(EntityWaresHandler* handler, IUserData* userData);
    ~CropWarePanelModel() override;
    std::vector<Ref<CropWareModel>> GetData() const;
    void SetTargetPlot(ObjectModel* plot);

    IUserData* const userData;

protected:
    void AfterPanelOpened() override;
    void AfterPanelClosed() override;

private:
    Ref<ObjectModel> targetPlot;
};

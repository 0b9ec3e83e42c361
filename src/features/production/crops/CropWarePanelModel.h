#pragma once
#include "features/economy/wares/WarePanelModel.h"

class CropWareModel;
class ObjectModel;

// The crops that can be sown on one field now.
class CropWarePanelModel : public WarePanelModel {
public:
    explicit CropWarePanelModel(EntityWaresHandler* handler, IUserData* userData);
    ~CropWarePanelModel() override;
    std::vector<Ref<CropWareModel>> GetData() const;
    CropWareModel* GetHelperTarget() const;  // the one that the player was sent here to sow
    void SetTargetPlot(ObjectModel* plot);

    IUserData* const userData;
    Ref<ObjectModel> targetPlot;  // the sowing begins there

protected:
    void AfterPanelOpened() override;
    void AfterPanelClosed() override;
};

#pragma once
#include "features/economy/wares/BaseWareLoaderItem.h"
#include "features/economy/wares/ObjectWareModel.h"

// One crop of the crop panel with its price.
class CropLoaderItem : public BaseWareLoaderItem {
public:
    ~CropLoaderItem() override;

    CropWareModel* Model() const { return As<CropWareModel>(model); }
    using BaseWareLoaderItem::Init;
    void Init(WareModel* ware) override;  // refuses all but crops
    void DrawItem() override;

    Signal<CropLoaderItem*> OnClickSignal;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnClick() override;
    void ExecuteModelBuild() override;

private:
    void DrawPrice();

    Ref<SceneObject> price, _supportResearchView;
    Ref<PlateView> background;
    Ref<GameResource> _resource;  // what it yields
    VIEW(CropLoaderItem)
};

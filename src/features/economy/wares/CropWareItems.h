#pragma once
#include "features/economy/wares/BaseWareItem.h"

class CropPanelItemView;
class GameResource;
class GeneratorObjectData;

// Its hint tells how long it takes.
class GeneratorWareItem : public BaseWareItem {
protected:
    IHintView* CreateHint() override;
    std::string GetCycleTime() const;
    GeneratorObjectData* data() const;

private:
    VIEW(GeneratorWareItem)
};

// In the build menu, where some tabs show crops too.
class CropWareItem : public GeneratorWareItem {
protected:
    void UpdateHintParams() override;
    void ExecuteModelBuild() override;

private:
    VIEW(CropWareItem)
};

// To sow, in a plain list.
class CropPanelItem : public GeneratorWareItem {
public:
    using GeneratorWareItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;

protected:
    void InitHint() override;
    void SwitchViewStateProcess() override;
    void DrawTemporaryState() override;
    void TriggerStartHandler(PointerEvent& event) override;
    void ExecuteModelBuild() override;

private:
    Ref<CropPanelItemView> _cropPanelItemView;
    Ref<GameResource> resource;
    VIEW(CropPanelItem)
};

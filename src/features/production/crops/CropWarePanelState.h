#pragma once
#include "world/input/AbstractState.h"
#include "world/input/LocationInputDependenceLinks.h"

class CropWareModel;

// A crop is dragged out of the panel of wares and across the fields.
class CropWarePanelState : public AbstractState {
public:
    CropWarePanelState(CropWareModel* crop, LocationInputDependenceLinks* links);
    ~CropWarePanelState() override;
    bool isSwiping() const override { return true; }
    void PressStartHandler(Vec2 position, bool regularPress) override;
    void MoveHandler(Vec2 position, bool isDrag) override;
    void PositionUpdateHandler(Vec2 position, bool isDrag) override;
    bool PressEndHandler(Vec2 position) override;
    void PressEndOverInterfaceHandler() override;
    void PressLongHandler(Vec2) override {}
    void ZoomHandler(float) override {}
    void HandleModelRollOver(IInteractiveEntity* model) override;

private:
    void HandleRoll(Vec2 position);
    const Ref<CropWareModel> currentCropWareModel;
    Ref<IEntityAction> currentAction;  // sows it on the field under the pointer
    bool isPressed = false;
};

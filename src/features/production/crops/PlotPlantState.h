#pragma once
#include "world/input/DefaultState.h"
#include "world/input/LocationInputDependenceLinks.h"

class ObjectModel;

// While a field's crop panel is open: a crop that is dragged onto the field is planted there, and on every field that
// the drag enters next.
class PlotPlantState : public DefaultState {
public:
    PlotPlantState(ObjectModel* startPlot, LocationInputDependenceLinks* links);
    ~PlotPlantState() override;

    void AfterStateSet() override;
    bool isSwiping() const override { return isPlantMode(); }
    void PressHandler(Vec2) override {}
    void PressLongHandler(Vec2) override {}
    void MoveHandler(Vec2 position, bool isDrag) override;
    bool PressEndHandler(Vec2 position) override;
    void PressEndOverInterfaceHandler() override;
    void PositionUpdateHandler(Vec2 position, bool isDrag) override;
    void HandleModelRollOver(IInteractiveEntity* model) override;
    void OnModelRollOut(bool isOnInterface) override;

private:
    bool isPlantMode() const;

    const Ref<ObjectModel> startPlotModel;
    Ref<IEntityAction> plantAction;  // of the first field, once it is planted
};

#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/World.h"
#include "world/entities/IsoObjectModel.h"

// Shows what stands on the grid: it follows its model and lies among the others by its group's order.
class IsoObjectView : public Component {
public:
    int sortingOrder() const { return sortingGroup->order; }
    bool waterObject() const { return model->waterObject; }
    float depth() const { return model->GetDepth(); }
    int flatten() const { return model->flatten(); }
    float isoWidth() const { return model->isoWidth(); }
    float isoHeight() const { return model->isoHeight(); }
    float isoX() const { return model->isoX(); }
    float isoY() const { return model->isoY(); }
    int isoGroundSize() const { return model->isoGroundSize; }
    Rect GetIsoBounds() const { return model->bounds; }

    virtual void SetModel(IsoObjectModel* value);
    virtual void SetHitPolygon(const std::vector<Vec2>& /*points*/) {}  // none: it takes no presses
    virtual void Init() {}
    virtual void UpdateScreenPosition();
    virtual void SwitchHiddenStateHandler() {}

    void Move(float isoX, float isoY) { model->Move(isoX, isoY); }
    void SetFilter();  // highlights it, if its state allows
    void ClearFilter();
    void FlipHorizontal() { node->SetScale({-node->scale().x, node->scale().y}); }
    void ChangeSortingOrder(int value);

    void OnCreate() override;

    Signal<> OnChangeSortingOrderSignal;
    bool canUseFilter = false;
    Ref<IsoObjectModel> model;
    Ref<DrawGroup> sortingGroup;
    VIEW(IsoObjectView)
};

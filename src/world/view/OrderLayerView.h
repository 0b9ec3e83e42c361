#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "engine/scene/World.h"

// An order as its board on the map shows it.
class IOrderSlot {
public:
    virtual int index() const = 0;
    virtual bool isActiveState() const = 0;
    virtual bool isReadyToComplete() const = 0;
    virtual Signal<>& changeAmountSignal() = 0;
};

// The orders of a board.
class IOrderSlots {
public:
    virtual std::vector<IOrderSlot*> GetOrderSlots() const = 0;
};

// One slot of an order board: hidden without an order, with a tick when the order can be completed.
class OrderLayerView : public Component {
public:
    static OrderLayerView* Create(std::vector<Ref<Sprite>> frames, int depth, SceneObject* parent);
    void SetOrderModel(IOrderSlot* value);
    void Redraw();

private:
    std::vector<Ref<Sprite>> frames;  // without and with a tick
    Weak<IOrderSlot> order;
    VIEW(OrderLayerView)
};

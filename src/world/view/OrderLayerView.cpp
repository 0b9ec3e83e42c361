/*
 * Shows one order slot as a sprite and redraws it whenever the slot signals a change. Create
 * builds the node with its sprite and starts hidden, until SetOrderModel hands over an active
 * order.
 */
#include "world/view/OrderLayerView.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Parts.h"

PARTS(OrderLayerView, Component)

OrderLayerView* OrderLayerView::Create(std::vector<Ref<Sprite>> frames, int depth, SceneObject* parent) {
    auto* object = SceneObject::Make("order", parent);
    object->Add<SpriteView>()->order = depth;
    auto* view = object->Add<OrderLayerView>();
    while (frames.size() < 2) frames.emplace_back(AssetsBase::GetUnknownTexture());
    view->frames = std::move(frames);
    view->Redraw();
    return view;
}

void OrderLayerView::SetOrderModel(IOrderSlot* value) {
    // Subscribes only when the slot changes, so setting the same one twice does not redraw twice
    // per signal.
    if (IOrderSlot* before = order; before != value) {
        if (before) before->changeAmountSignal().Remove(this, &OrderLayerView::Redraw);
        order = value;
        if (value) value->changeAmountSignal().Add(this, &OrderLayerView::Redraw);
    }
    Redraw();
}

void OrderLayerView::Redraw() {
    IOrderSlot* shown = order;
    node->SetActive(shown && shown->isActiveState());
    // The condition serves as index: false is 0, true is 1, hence the two frames Create ensures.
    node->Get<SpriteView>()->SetSprite(frames[shown && shown->isReadyToComplete()]);
}

#include "features/hud/ObjectHints.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/Parts.h"
#include "engine/World.h"
#include "ui/HintServices.h"
#include "world/ObjectModel.h"

PARTS(ObjectHintBase, HintBaseView)

void ObjectHintBase::SetTarget(ObjectModel* value) {
    target = value;
    DrawTop();
}

void ObjectHintBase::OnLateFrame() {
    ObjectModel* object = target;
    Camera* camera = Camera::main();
    if (!object || !object->HasObjectTarget() || !camera) return;
    const float scale = node->worldMatrix().scale(), margin = 12 * scale, half = node->size().x / 2 * scale + margin;
    const Vec2 tip = camera->worldToScreen(object->GetTopCenterObjectPoint());
    const float x = std::clamp(tip.x, half, std::max(half, Device::screenSize.x - half));
    const float highest = Device::screenSize.y - node->size().y * scale - margin;
    node->SetWorldPosition({x, std::min(tip.y + 24 * scale, highest)});
    const float reach = std::max(0.f, node->size().x / 2 - 50);
    arrow->node->SetAnchoredPosition({std::clamp((tip.x - x) / scale, -reach, reach), arrow->node->anchoredPosition().y});
    SetAlpha(1);
}

ObjectHintController::ObjectHintController(SceneObject* layer, HintService* service) : layer(layer), service(service) {
    service->showViewSignal.Add(this, &ObjectHintController::OnViewShow);
    service->hideViewSignal.Add(this, &ObjectHintController::OnViewHide);
}

void ObjectHintController::OnViewShow(IHintView* view) {
    if (!view || view == hint) return;
    OnViewHide();
    hint = view;
    view->node->SetParent(layer);
}

void ObjectHintController::OnViewHide() {
    if (IHintView* view = hint) view->node->Destroy();
    hint = nullptr;
}

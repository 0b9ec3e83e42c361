/*
 * Keeps a hint beside a map object while the camera or the object moves, and keeps one hint at a
 * time on its layer. Each late frame turns the object's place in the world into a screen position,
 * picks a side, holds the card within the screen and shifts the arrow back towards the object. The
 * controller hears the service's signals and destroys the old view before it takes the new one.
 */
#include "features/hud/hints/ObjectHints.h"
#include "app/base/IUserData.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HintServices.h"
#include "world/entities/ObjectModel.h"

PARTS(ObjectHintBase, HintBaseView)
PARTS(HintTextPlusTimer, ObjectHintBase, rechargeTimerField)
TEMPLATE(HintTextPlusTimer, "Prefabs/Hints/HintTextPlusTimer")

static constexpr float purses = 116;  // along the upper edge of the screen

void ObjectHintBase::OnDisable() {
    HintBaseView::OnDisable();
    // Listeners are told first and dropped after, so each hears of one hiding only and must
    // subscribe again for the next.
    hideSignal.Invoke();
    hideSignal.RemoveAll();
}

void ObjectHintBase::SetTarget(ObjectModel* value) {
    target = value;
    DrawTop();
}

// Above its object, or below it near the upper edge; the tip stays on the object.
void ObjectHintBase::OnLateFrame() {
    ObjectModel* object = target;
    if (!object || object->isOver()) return IUserData::current->uiModel()->HideHintView();
    Camera* camera = Camera::main();
    if (!object->HasObjectTarget() || !camera) return;
    const float scale = node->worldMatrix().scale(), margin = 12 * scale, half = node->size().x / 2 * scale + margin,
                high = node->size().y * scale, away = 24 * scale;
    const Vec2 top = object->GetTopCenterObjectPoint(), lift{0, _verticalOffset * scale};
    // Twice the centre minus the top mirrors the top point: with the top at 80 and the centre at
    // 50, the lower point is at 20.
    const Vec2 over = camera->worldToScreen(top) + lift,
               under = camera->worldToScreen(object->GetCenterObjectPoint() * 2 - top) - lift;
    const float ceiling = Device::screenSize.y - purses * scale;
    // It goes below only if the card would reach the purses above and there is room for it
    // underneath; otherwise it stays above.
    const bool below = over.y + away + high > ceiling && under.y - away - high - margin > 0;
    // A pivot of 1 marks a card that hangs below, so it is redrawn only when the side changes.
    if (below != (node->pivot().y == 1)) below ? DrawBottom() : DrawTop();
    const Vec2 tip = below ? under : over;
    // The inner max keeps the upper bound from falling under the lower one on a narrow screen,
    // which std::clamp doesn't allow.
    const float x = std::clamp(tip.x, half, std::max(half, Device::screenSize.x - half)), lowest = margin + away;
    const float y = below ? std::min(tip.y - away, Device::screenSize.y - margin)
                          : std::clamp(tip.y + away, lowest, std::max(lowest, Device::screenSize.y - high - margin));
    node->SetWorldPosition({x, y});
    const float reach = std::max(0.f, node->size().x / 2 - 50);
    // At scale 1 a card 400 wide has half = 212. With the tip at 100 the card stands at 212 and
    // the arrow moves to -112, within its reach of 150.
    arrow->node->SetAnchoredPosition(
        {std::clamp((tip.x - x) / scale, -reach, reach), arrow->node->anchoredPosition().y});
    SetAlpha(1);
}

ObjectHintController::ObjectHintController(SceneObject* layer, HintService* service) : layer(layer), service(service) {
    service->showViewSignal.Add(this, &ObjectHintController::OnViewShow);
    service->hideViewSignal.Add(this, &ObjectHintController::OnViewHide);
}

void ObjectHintController::OnViewShow(IHintView* view) {
    // Showing the current view again must do nothing, or OnViewHide would destroy the very view
    // that was asked for.
    if (!view || view == hint) return;
    OnViewHide();
    hint = view;
    view->node->SetParent(layer);
}

void ObjectHintController::OnViewHide() {
    if (IHintView* view = hint) view->node->Destroy();
    hint = nullptr;
}

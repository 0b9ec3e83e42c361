/*
 * Fills in the hint that floats over a map object and keeps it in place. In the base class, the
 * setters for icons and costs pass on empty lists while showOnlyBaseFields is set, so that flag
 * must be decided before they are called. After that, OnLateFrame follows the target on the screen
 * and the timer's ticks rewrite the time. ObjectHintController listens to the HintService and
 * destroys the former view when another is shown.
 */
#include "features/hud/ObjectHints.h"
#include "app/Timers.h"
#include "app/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "features/resources/HintCostLoader.h"
#include "ui/HintServices.h"
#include "ui/TextField.h"
#include "world/ObjectModel.h"
#include "world/characters/CharacterModel.h"

PARTS(ObjectHintBase, HintBaseView, timerField, characterIcons, resultField, useRandomsField, costField)
PARTS(HintTextPlusTimer, ObjectHintBase)
PARTS(StockSocialHint, ObjectHintBase)
TEMPLATE(StockSocialHint, "Prefabs/Hints/StockSocialHint")
TEMPLATE(ObjectHintBase, "Prefabs/Hints/ObjectHint")
TEMPLATE(HintTextPlusTimer, "Prefabs/Hints/HintTextPlusTimer")

static constexpr float purses = 116;  // along the upper edge of the screen

void ObjectHintBase::OnCreate() {
    HintBaseView::OnCreate();
    timerField->SetVisible(false);
    timerField->SetStyle("tooltip");
    timerField->ChangeTextAlignment(Align::Center);
}

void ObjectHintBase::OnDisable() {
    HintBaseView::OnDisable();
    // Listeners are told first and dropped afterwards, so they must add themselves again to hear
    // of a later hiding.
    hideSignal.Invoke();
    hideSignal.RemoveAll();
}

void ObjectHintBase::SetTarget(ObjectModel* value) {
    target = value;
    DrawTop();
}

void ObjectHintBase::SetTimer(BaseTimer* value, const std::string& label) {
    // The old timer is let go before it is replaced, or its ticks would go on calling UpdateTime.
    if (timer) timer->tickSignal.Remove(this, &ObjectHintBase::UpdateTime);
    timer = value;
    timerLabel = label.empty() ? "" : label + " ";
    timerField->SetVisible(timer);
    if (!timer) return;
    timer->tickSignal.Add(this, &ObjectHintBase::UpdateTime);
    UpdateTime();
}
void ObjectHintBase::UpdateTime() { ShowTime(timerLabel + timer->GetTimeActiveFormat()); }
void ObjectHintBase::SetStaticTimerText(const std::string& text) {
    // Clearing the timer first keeps its ticks from overwriting this text. It also hides the
    // field, which ShowTime then shows again if the text isn't empty and access allows it.
    SetTimer(nullptr);
    ShowTime(text);
}
void ObjectHintBase::ShowTime(const std::string& text) {
    timerField->SetVisible(CheckShowAccess(!text.empty()));
    SetWrapped(timerField, text);
}

void ObjectHintBase::SetCharacters(const std::vector<Ref<CharacterModel>>& characters, const std::string& singleHintAlias, const std::string& pluralHintAlias) {
    std::vector<HintIcon> icons;
    if (!showOnlyBaseFields) for (auto& character : characters) icons.push_back({character->staticModel->iconUrl(), character->GetName()});
    characterIcons->Show(Translate(characters.size() > 1 ? pluralHintAlias : singleHintAlias) + ":", icons);
}

void ObjectHintBase::SetResult(const std::vector<HintIcon>& icons) { resultField->Show("", CheckShowAccess(true) ? icons : std::vector<HintIcon>()); }
void ObjectHintBase::SetRewards(const std::vector<Ref<CostModel>>& rewards) { resultField->ShowCosts("", CheckShowAccess(true) ? rewards : HintIcons::Costs()); }

void ObjectHintBase::SetCosts(const std::vector<Ref<CostModel>>& costs) {
    costField->ShowCosts("", showOnlyBaseFields ? HintIcons::Costs() : costs);
}

void ObjectHintBase::SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& randomChoices) {
    useRandomsField->ShowRandoms(showOnlyBaseFields ? HintIcons::Choices() : randomChoices);
}

// Above its object, or below it near the upper edge; the tip stays on the object.
void ObjectHintBase::OnLateFrame() {
    ObjectModel* object = target;
    Camera* camera = Camera::main();
    if (!object || !object->HasObjectTarget() || !camera) return;
    const float scale = node->worldMatrix().scale(), margin = 12 * scale, half = node->size().x / 2 * scale + margin, high = node->size().y * scale, away = 24 * scale;
    const Vec2 top = object->GetTopCenterObjectPoint(), lift{0, _verticalOffset * scale};
    // Twice the centre less the top gives the point opposite the top, so under lies as far below
    // the centre as over lies above it, before the lift.
    const Vec2 over = camera->worldToScreen(top) + lift, under = camera->worldToScreen(object->GetCenterObjectPoint() * 2 - top) - lift;
    const float ceiling = Device::screenSize.y - purses * scale;
    // Goes below only if it would pass the ceiling above and has room underneath. At scale 1, with
    // a screen 1080 high and a hint of 200, the ceiling is 964: over at 800 needs 800 + 24 + 200 =
    // 1024, and under at 500 leaves 500 - 24 - 200 - 12 = 264, so it goes below.
    const bool below = over.y + away + high > ceiling && under.y - away - high - margin > 0;
    if (below != (node->pivot().y == 1)) below ? DrawBottom() : DrawTop();
    const Vec2 tip = below ? under : over;
    // The inner max keeps the upper bound from falling under the lower one on a narrow screen,
    // which std::clamp doesn't allow.
    const float x = std::clamp(tip.x, half, std::max(half, Device::screenSize.x - half)), lowest = margin + away;
    const float y = below ? std::min(tip.y - away, Device::screenSize.y - margin) : std::clamp(tip.y + away, lowest, std::max(lowest, Device::screenSize.y - high - margin));
    node->SetWorldPosition({x, y});
    const float reach = std::max(0.f, node->size().x / 2 - 50);
    // Where the screen edge holds the hint back, the arrow slides instead: at scale 1 and a width
    // of 300, a tip at 100 puts the hint at 162 and the arrow at -62, within its reach of 100.
    arrow->node->SetAnchoredPosition({std::clamp((tip.x - x) / scale, -reach, reach), arrow->node->anchoredPosition().y});
    SetAlpha(1);
}

void StockSocialHint::SetCosts(const std::vector<Ref<CostModel>>& costs) {
    if (!costRenderer) costRenderer = Templates::Create<HintCostLoader>("Prefabs/Hints/WareHintCostLoader", node);
    costRenderer->Clear();
    costRenderer->DrawCosts(costs);
    costRenderer->SetVisible(!costs.empty());
}

void StockSocialHint::OnPointerClick(PointerEvent&) { if (ObjectModel* object = target) object->ExecuteSocialUseAction(); }

ObjectHintController::ObjectHintController(SceneObject* layer, HintService* service) : layer(layer), service(service) {
    service->showViewSignal.Add(this, &ObjectHintController::OnViewShow);
    service->hideViewSignal.Add(this, &ObjectHintController::OnViewHide);
}

void ObjectHintController::OnViewShow(IHintView* view) {
    // Showing the current view again must not get to OnViewHide, which would destroy it.
    if (!view || view == hint) return;
    OnViewHide();
    hint = view;
    view->node->SetParent(layer);
}

void ObjectHintController::OnViewHide() {
    if (IHintView* view = hint) view->node->Destroy();
    hint = nullptr;
}

/*
 * Shows the hint of an object at work, with the time left, the progress and a button that skips
 * the wait for a price. GeneratorHint draws on a GeneratorBehavior and FarmHint on a plan;
 * FarmHint brings its own timer, price and skip, and shares the rest. Both set their source before
 * calling Open, because Open fills in the time at once. From then on OnLateFrame keeps the hint
 * current and hides it when the timer is gone.
 */
#include "features/production/GeneratorHint.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Device.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "features/production/FarmModel.h"
#include "features/production/GeneratorBehavior.h"
#include "features/production/PlanModels.h"
#include "features/resources/CostModel.h"
#include "features/resources/GameResource.h"
#include "ui/Buttons.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectModel.h"
#include "world/actions/ObjectActions.h"

PARTS(GeneratorHint, ObjectHintBase)
TEMPLATE(GeneratorHint, "Prefabs/Hints/GeneratorHint")
PARTS(FarmHint, GeneratorHint)
TEMPLATE(FarmHint, "Prefabs/Hints/FarmHint")

void GeneratorHint::OnCreate() {
    ObjectHintBase::OnCreate();
    skipButton = Templates::Make<ButtonSimplePremium>("skipButton", node);
    skipButton->node->Need<SizeHint>()->preferred = {360, 108};
    skipButton->labelRepeatableText = Translator::Translate("ui_button_skip");
    skipButton->onButtonClick.Add(this, &GeneratorHint::OnSkip);
}

void GeneratorHint::Init(ObjectModel* object, GeneratorBehavior* value) {
    behavior = value;
    if (GameResource* harvest = value->resultResource()) SetResult({{harvest->iconUrl(), "x" + std::to_string(value->staticModel->collectReward().delta)}});
    const int total = value->isAccumulative() ? value->attributes().capacity : value->attributes().cycleCount;
    // An accumulative object counts what it holds, the others the cycles behind them: 5 cycles
    // with 2 left give "3 / 5".
    const int done = value->isAccumulative() ? value->amount : total - value->cyclesLeft;
    // Crops, and objects with a total of 0, show the bare name.
    const bool counts = total > 0 && !As<CropBehavior>(value);
    Open(object, value->GetName() + (counts ? " " + std::to_string(done) + " / " + std::to_string(total) : ""));
    if (object->HasUpgrade()) AddUpgradeButton();
}

void GeneratorHint::AddUpgradeButton() {
    auto* button = Templates::Make<ButtonSimpleWithLabel>("upgradeButton", node);
    button->node->Need<SizeHint>()->preferred = {360, 108};
    button->SetPlate(Plate::PlainButton);
    button->SetLabelText(Translate("button_upgrade"));
    button->OnButtonClickSignal.Add(this, &GeneratorHint::OnUpgrade);
}

void GeneratorHint::OnUpgrade() {
    if (ObjectModel* object = target) object->GetShowUpgradeWindowAction()->Execute();
}

void GeneratorHint::Open(ObjectModel* object, const std::string& title) {
    SetTarget(object);
    // The blank description is replaced by the time left in UpdateHint right after.
    ObjectHintBase::Init(title, " ");
    UpdateHint();
}

// Null as soon as the work is over, which is what makes OnLateFrame hide the hint.
BaseTimer* GeneratorHint::timer() const { return behavior && behavior->isBusy() ? behavior->timerBehavior->GetTimer() : nullptr; }
bool GeneratorHint::canSkip() const { return !behavior->fertilized; }
int GeneratorHint::GetSkipPrice() const { return behavior->GetSkipPrice(); }
void GeneratorHint::Skip() { behavior->Skip(); }

void GeneratorHint::OnLateFrame() {
    BaseTimer* now = timer();
    if (!now) return IUserData::current->uiModel()->HideHintView();
    // The text and price are built again only when the timer shows another value, not in each
    // frame.
    if (now->time() != shownTime) UpdateHint();
    // No second skip can be clicked while the object is still processing a request.
    skipButton->SetInteractable(target && !target->isProcessing());
    ObjectHintBase::OnLateFrame();
    Camera* camera = Camera::main();
    if (!isRight || !camera || !target || !target->HasObjectTarget()) return;
    const float scale = node->worldMatrix().scale(), margin = 12 * scale;
    const Vec2 size = node->size() * scale, top = camera->worldToScreen(target->GetTopCenterObjectPoint());
    // Stands to the right of the object if it fits there, else to the left. At scale 1, 400 wide
    // on a screen of 1920, it is 350 aside and needs the object left of 1358; for one at 1400 it
    // goes to 1050.
    const float aside = 150 * scale + size.x / 2, x = top.x + aside + size.x / 2 + margin < Device::screenSize.x ? top.x + aside : top.x - aside;
    // The inner max keeps the upper bound from falling below the lower one when the hint is taller
    // than the screen, since std::clamp requires them in order.
    node->SetWorldPosition({x, std::clamp(top.y - size.y, margin, std::max(margin, Device::screenSize.y - size.y - margin))});
}

void GeneratorHint::SetRightPosition() {
    // Turns on the placement beside the object in OnLateFrame; until then the base alone places
    // the hint.
    isRight = true;
    arrow->node->SetActive(false);
}

void GeneratorHint::UpdateHint() {
    // Needs a running timer, so a hint may be opened only for an object at work.
    shownTime = timer()->time();
    SetDescription(timer()->GetTimeActiveFormat());
    skipButton->SetPrice(GetSkipPrice());
    skipButton->SetVisible(canSkip());
}

void GeneratorHint::OnSkip() {
    Skip();
    // Hidden at once, without waiting for the skip to stop the timer.
    IUserData::current->uiModel()->HideHintView();
}

void FarmHint::Init(FarmModel* farm, PlanModelBase* value) {
    plan = value;
    if (value->reward()) SetRewards({Ref(value->reward())});
    SetUseRandoms(farm->useRandom());
    // The amount in storage is shown only for a reward that is a resource.
    if (CostModel* reward = value->reward(); reward && reward->resource)
        costField->Show(Translate("ui_hint_storage_resource_amount") + ":", {{reward->iconURL(), std::to_string(reward->resource->amount())}});
    const int cycles = farm->capacity();
    // With a capacity of 5 and 2 cycles left the title ends in "(3/5)"; a capacity of 0 leaves the
    // plain title.
    Open(farm, value->title() + (cycles > 0 ? " (" + std::to_string(cycles - farm->cyclesLeft) + "/" + std::to_string(cycles) + ")" : ""));
}

// A plan whose timer exists but stands still counts as over, just like one without a timer.
BaseTimer* FarmHint::timer() const { return plan && plan->GetTimer() && plan->GetTimer()->running() ? plan->GetTimer() : nullptr; }
int FarmHint::GetSkipPrice() const { return plan->GetSkipPrice(); }
void FarmHint::Skip() { plan->SkipPlan(); }

/*
 * Lets the player spend resources on a phase of opening an area. A hint action asks the target for
 * its hint, the hint shows the cost on a button, and a click on that button calls OnObjectUse on
 * the target. The use action supplies an avatar goal that carries the cost and the animation name.
 * OnCreate must run before DrawCost, as it makes the button that DrawCost fills.
 */
#include "world/actions/PhaseAreaUnlockActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/objects/PhaseAreaUnlockObjectModel.h"

PARTS(PhaseAreaUnlockObjectHint, ObjectHintBase)
TEMPLATE(PhaseAreaUnlockObjectHint, "Prefabs/Hints/PhaseAreaUnlockObjectHint")

namespace {
class PhaseAreaUnlockGoal : public AvatarGoal {
public:
    // The animation name and the cost are taken from the target once, here, so the goal keeps the
    // cost object it was made with even if the target later returns another.
    PhaseAreaUnlockGoal(PhaseAreaUnlockObjectModel* target, PhaseAreaUnlockObjectUseAction* action)
        : AvatarGoal(target, action),
          use(action),
          animationStateAlias(target->AnimationStateAlias()),
          useCosts{target->GetUsageCost()} {}
    bool CheckCollectRewards() override { return use && use->CanCollectUseRewards(); }
    std::vector<Ref<CostModel>> costs() const override { return useCosts; }

protected:
    std::string GetObjectAnimationStateAlias() const override { return animationStateAlias; }

private:
    // Weak, so this field does not keep the action alive; once the action is gone,
    // CheckCollectRewards answers false.
    const Weak<PhaseAreaUnlockObjectUseAction> use;
    const std::string animationStateAlias;
    const std::vector<Ref<CostModel>> useCosts;
};
}  // namespace

Ref<AvatarGoal> PhaseAreaUnlockObjectUseAction::workerGoal() {
    return New<PhaseAreaUnlockGoal>(As<PhaseAreaUnlockObjectModel>(target), this);
}

void ShowPhaseAreaUnlockObjectHintAction::AfterExecute() { target->GetHint(); }

void PhaseAreaUnlockObjectHint::OnCreate() {
    ObjectHintBase::OnCreate();
    node->Need<Column>()->spacing = {0, 18};
    auto* caption = Templates::Make<TextField>("caption", node);
    TextStyle small = theme.Style("tooltip");
    small.size = 30;
    caption->SetStyle(small);
    caption->SetText(Translate("ui_hint_clear_way"));
    useButton = Templates::Make<ButtonSimpleWithResourcesIcon>("useButton", node);
    useButton->SetPlate(Plate::MainButton);
    useButton->node->Need<SizeHint>()->preferred = {280, 108};
    useButton->OnButtonClickSignal.Add(this, &PhaseAreaUnlockObjectHint::OnUse);
}

void PhaseAreaUnlockObjectHint::DrawCost(const PhaseAreaUnlockObjectModel& object) {
    const Ref<CostModel> cost = object.GetUsageCost();
    // The cost is shown without its sign: a delta of -50 reads 50.
    useButton->SetLabelText(std::to_string(cost->GetAbsoluteDelta()));
    // Too few resources change just the label's colour here; the button still takes clicks.
    useButton->textFieldLabel->SetColor(Color::Hex(object.IsEnoughCostToUse() ? 0xffffff : 0xffa58c));
    useButton->LoadImage(cost->iconURL());
}

void PhaseAreaUnlockObjectHint::OnUse() {
    if (auto* object = As<PhaseAreaUnlockObjectModel>(static_cast<ObjectModel*>(target))) object->OnObjectUse();
}

#include "world/actions/PhaseAreaUnlockActions.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/HelperController.h"
#include "features/resources/CostItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/Buttons.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/WorkerGoals.h"
#include "world/objects/AreaObjects.h"

PARTS(PhaseAreaUnlockObjectHint, ObjectHintBase)
TEMPLATE(PhaseAreaUnlockObjectHint, "Prefabs/Hints/PhaseAreaUnlockObjectHint")

namespace {
class PhaseAreaUnlockGoal : public AvatarGoal {
public:
    PhaseAreaUnlockGoal(PhaseAreaUnlockObjectModel* target, PhaseAreaUnlockObjectUseAction* action)
        : AvatarGoal(target, action), use(action), animationStateAlias(target->AnimationStateAlias()), useCosts{target->GetUsageCost()} {}
    bool CheckCollectRewards() override { return use && use->CanCollectUseRewards(); }
    std::vector<Ref<CostModel>> costs() const override { return useCosts; }

protected:
    std::string GetObjectAnimationStateAlias() const override { return animationStateAlias; }

private:
    const Weak<PhaseAreaUnlockObjectUseAction> use;
    const std::string animationStateAlias;
    const std::vector<Ref<CostModel>> useCosts;
};
}

Ref<AvatarGoal> PhaseAreaUnlockObjectUseAction::workerGoal() { return New<PhaseAreaUnlockGoal>(As<PhaseAreaUnlockObjectModel>(target), this); }

void ShowPhaseAreaUnlockObjectHintAction::BeforeExecute() {
    HelperController::HideHelper(false);
    userData->uiModel()->CloseAllPanels();
    userData->uiModel()->HideHintView();
}

void ShowPhaseAreaUnlockObjectHintAction::AfterExecute() { As<PhaseAreaUnlockObjectModel>(target)->ShowHint(); }

void PhaseAreaUnlockObjectHint::OnCreate() {
    ObjectHintBase::OnCreate();
    node->Need<Column>()->spacing = {0, 18};
    costView = Templates::Create<CostItemWithAmount>("Prefabs/Items/Resource/Cost/CostItemWithAmount", node);
    costView->node->Need<SizeHint>()->preferred = {128, 128};
    useButton = Templates::Make<ButtonSimpleWithLabel>("useButton", node);
    useButton->SetPlate(Plate::MainButton);
    useButton->node->Need<SizeHint>()->preferred = {360, 108};
    useButton->OnButtonClickSignal.Add(this, &PhaseAreaUnlockObjectHint::OnUse);
}

void PhaseAreaUnlockObjectHint::Show(PhaseAreaUnlockObjectModel* object) {
    auto* hint = PrefabUtil::GetPrefabInstance<PhaseAreaUnlockObjectHint>("Prefabs/Hints/PhaseAreaUnlockObjectHint");
    hint->SetTarget(object);
    hint->Init(object->GetName(), Translate("ui_phase_area_unlock_description"));
    hint->costView->Init(object->GetUsageCost().get());
    hint->costView->DrawItem();
    hint->useButton->SetLabelText(Translate("ui_phase_area_unlock_button"));
    object->isShowHint = true;
    object->userData->uiModel()->ShowHintView(hint);
}

void PhaseAreaUnlockObjectHint::OnLateFrame() {
    useButton->SetInteractable(target && !target->isProcessing());
    ObjectHintBase::OnLateFrame();
}

void PhaseAreaUnlockObjectHint::OnDestroy() {
    if (target) target->isShowHint = false;
    ObjectHintBase::OnDestroy();
}

void PhaseAreaUnlockObjectHint::OnUse() {
    if (auto* object = As<PhaseAreaUnlockObjectModel>(static_cast<ObjectModel*>(target))) object->OnObjectUse();
}

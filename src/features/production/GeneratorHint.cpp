#include "features/production/GeneratorHint.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/production/GeneratorBehavior.h"
#include "ui/Buttons.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectModel.h"

PARTS(GeneratorHint, ObjectHintBase)
TEMPLATE(GeneratorHint, "Prefabs/Hints/GeneratorHint")

void GeneratorHint::OnCreate() {
    ObjectHintBase::OnCreate();
    skipButton = Templates::Make<ButtonSimplePremium>("skipButton", node);
    skipButton->node->Need<SizeHint>()->preferred = {360, 108};
    skipButton->labelRepeatableText = Translator::Translate("ui_button_skip");
    skipButton->onButtonClick.Add(this, &GeneratorHint::OnSkip);
}

void GeneratorHint::Init(ObjectModel* object, GeneratorBehavior* value) {
    behavior = value;
    SetTarget(object);
    ObjectHintBase::Init(value->GetName(), " ");
    UpdateHint();
}

void GeneratorHint::OnLateFrame() {
    GeneratorBehavior* now = behavior;
    if (!now || !now->isBusy()) return IUserData::current->uiModel()->HideHintView();
    if (now->timeLeft() != shownTime) UpdateHint();
    skipButton->SetInteractable(target && !target->isProcessing());
    ObjectHintBase::OnLateFrame();
}

void GeneratorHint::UpdateHint() {
    shownTime = behavior->timeLeft();
    SetDescription(behavior->timerBehavior->GetTimer()->GetTimeActiveFormat());
    skipButton->SetPrice(behavior->GetSkipPrice());
    skipButton->SetVisible(!behavior->fertilized);
}

void GeneratorHint::OnSkip() {
    behavior->Skip();
    IUserData::current->uiModel()->HideHintView();
}

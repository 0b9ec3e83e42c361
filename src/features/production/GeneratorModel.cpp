#include "features/production/GeneratorModel.h"
#include "app/IUserData.h"
#include "features/hud/PanelActions.h"
#include "net/UserObjectData.h"
#include "world/characters/WorkerGoals.h"

GeneratorModel::~GeneratorModel() = default;

void GeneratorModel::AfterNew() {
    auto* data = &StaticAs<GeneratorObjectData>();
    auto timer = New<CycleTimerBehavior>(this, userData->timerController(), data->halfCycleTime());
    timer->halfCycleSignal.Add(this, &GeneratorModel::OnHalfCycleTimeReached);
    generatorBehavior = New<GeneratorBehavior>(timer, data, userData, this);
    generatorBehavior->fertilizedSignal.Add(this, &GeneratorModel::OnFertilize);
    FertilizableObjectModel::AfterNew();
}

void GeneratorModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawGeneratorUserObjectData*>(&record);
    if (!own || !own->generator) throw std::runtime_error("GeneratorModel. Generator property must be not null");
    generatorBehavior->Update(*own->generator);
    UpdateBubble();
}

void GeneratorModel::ClearBehaviors() {
    FertilizableObjectModel::ClearBehaviors();
    generatorBehavior->Clear();
}

Ref<IEntityAction> GeneratorModel::GetLongPressAction() { return New<ShowEditingModePanelAction>(this, userData); }

Ref<WorkerGoal> GeneratorModel::GetSpecifiedWorkerGoal() {
    auto* attributes = As<GeneratorAttributes>(objectAttributes);
    return New<FactoryWorkerGoal>(this, attributes ? attributes->animationStateAlias : "", false);
}

void GeneratorModel::OnHalfCycleTimeReached() {
    if (!generatorBehavior->isAccumulative()) DispatchChangeStateSignal();
}

void GeneratorModel::OnFertilize() { entityEffectSignal.Invoke(GeneratorObjectData::EFFECT_GENERATOR_FERTILIZE_ID, this); }

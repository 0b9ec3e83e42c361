#include "world/objects/ObjectKinds.h"
#include "app/IUserData.h"
#include "data/objects/Farms.h"
#include "data/objects/Orderboards.h"
#include "features/production/PlotModel.h"
#include "net/UserObjectData.h"
#include "world/ObjectTimers.h"
#include "world/characters/WorkerGoals.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/SmallObjects.h"

// Kinds whose features are still to come. They show what their records say, and ask the server when their time is up.
namespace {
class CyclicObject : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    bool isBusy() const override { return timer ? timer->running() : timeLeft.has_value(); }

protected:
    void SetTimeLeft(std::optional<int> seconds, int cycleTime) {
        timeLeft = seconds;
        if (!timer && userData && userData->timerController()) {
            timer = New<CycleTimerBehavior>(this, userData->timerController(), cycleTime / 2);
            timer->halfCycleSignal.Add(this, &CyclicObject::DispatchChangeStateSignal);
        }
        if (!timer) return;
        timer->ResetIntermediateSignal();
        timer->UpdateTime(seconds);
    }
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override { return New<FactoryWorkerGoal>(this, "", false); }
    void ClearBehaviors() override {
        if (timer) timer->Clear();
        timer = nullptr;
        ObjectModel::ClearBehaviors();
    }

private:
    std::optional<int> timeLeft;
    Ref<CycleTimerBehavior> timer;
};

class FarmObject : public CyclicObject {
public:
    using CyclicObject::CyclicObject;
    bool isFull() const override { return amount > 0; }

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override {
        const RawFarmResponse* farm = nullptr;
        if (auto* own = dynamic_cast<const RawFarmUserObjectData*>(&record)) farm = own->farm ? &*own->farm : nullptr;
        else if (auto* factory = dynamic_cast<const RawFactoryUserObjectData*>(&record)) farm = factory->factory ? &*factory->factory : nullptr;
        if (!farm) return;
        amount = farm->resource_amount.value_or(0);
        SetTimeLeft(farm->time_left, 0);
    }
    GraphicStateData* GetConstructedState() override {
        auto* attributes = As<FarmAttributes>(objectAttributes);
        if (!attributes) return CyclicObject::GetConstructedState();
        return isFull() ? attributes->fullState : isBusy() ? attributes->busyState : attributes->idleState;
    }

private:
    int amount = 0;
};

struct ObjectKind {
    std::string_view type;
    Ref<ObjectModel> (*make)(const RawUserObjectData& record, AbstractObjectData* definition, IUserData* userData);
};
template<class M> constexpr ObjectKind Kind(std::string_view type) {
    return {type, [](const RawUserObjectData& record, AbstractObjectData* definition, IUserData* userData) -> Ref<ObjectModel> { return New<M>(record, definition, userData); }};
}

constexpr ObjectKind kinds[] = {
    Kind<COBungalowObjectModel>(ObjectType::TYPE_CO_BUNGALOW),
    Kind<COReceptionObjectModel>(ObjectType::TYPE_CO_RECEPTION),
    Kind<ComingSoonModel>(ObjectType::TYPE_COMING_SOON),
    Kind<CustomizationObjectModel>(ObjectType::TYPE_CUSTOMIZATION_OBJECT),
    Kind<DecorationModel>(ObjectType::TYPE_DECORATION),
    Kind<DwellingModel>(ObjectType::TYPE_DWELLING),
    Kind<FarmObject>(ObjectType::TYPE_FACTORY),
    Kind<FarmObject>(ObjectType::TYPE_FARM),
    Kind<GeneratorModel>(ObjectType::TYPE_GENERATOR),
    Kind<GroupHallModel>(ObjectType::TYPE_GROUP_HALL),
    Kind<PlotModel>(ObjectType::TYPE_PLOT),
    Kind<UserGroupDecorationModel>(ObjectType::TYPE_USER_GROUP_DECORATION),
    Kind<VisitPortalModel>(ObjectType::TYPE_VISIT_PORTAL),
    Kind<VisitStartPointModel>(ObjectType::TYPE_VISIT_START_POINT),
};
}

Ref<ObjectModel> ObjectKinds::Create(const RawUserObjectData& record, AbstractObjectData* definition, IUserData* userData) {
    auto* kind = std::ranges::find(kinds, definition->type(), &ObjectKind::type);
    return kind == std::end(kinds) ? New<ObjectModel>(record, definition, userData) : kind->make(record, definition, userData);
}

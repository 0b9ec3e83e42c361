#pragma once
#include "features/production/PlanLoader.h"

// The recipes of a queue as a ring, for a template that has no room for their row.
class QueueFactoryPlanRewardLoader : public PlanRewardLoader {
public:
    using PlanRewardLoader::Init;
    void Init(const std::string&) override { PlanRewardLoader::Init("queue-factory-plan-reward-item"); }
    void DispatchAnimationSignal(Vec2 point) { animationSignal.Invoke(point); }

    Signal<Vec2> animationSignal;

protected:
    void AddSpecialSignals(BaseRenderableItem*) override {}

private:
    VIEW(QueueFactoryPlanRewardLoader)
};

class QueueFactoryPlanLoader : public PlanLoader {
public:
    Signal<Vec2>& animationSignal() const;
    VIEW(QueueFactoryPlanLoader)
};

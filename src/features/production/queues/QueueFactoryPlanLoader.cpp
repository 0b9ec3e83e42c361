/*
 * Hands out the animation signal of the reward loader; the reference cast throws for any other
 * loader type.
 */
#include "features/production/queues/QueueFactoryPlanLoader.h"
#include "engine/scene/Parts.h"

PARTS(QueueFactoryPlanRewardLoader, PlanRewardLoader)
PARTS(QueueFactoryPlanLoader, PlanLoader)

Signal<Vec2>& QueueFactoryPlanLoader::animationSignal() const {
    return dynamic_cast<QueueFactoryPlanRewardLoader&>(*rewardLoader).animationSignal;
}

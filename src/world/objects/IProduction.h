#pragma once
#include <vector>
#include "engine/core/Object.h"

class GameResource;
class IAction;

// An object that makes resources: how those who lack one find it.
class IProduction {
public:
    virtual std::vector<int> GetProductionResourceIds() const = 0;
    // they wait there to be collected
    virtual std::vector<int> FilledWithResourceIds() const = 0;
    // leads the player to it; none if it doesn't make them now
    virtual Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) = 0;
    // a level may open more of them
    virtual bool needRefreshOnLevelChange() const { return false; }
};

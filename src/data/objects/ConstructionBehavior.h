#pragma once
#include <vector>
#include "engine/core/Object.h"

class ObjectBuildup;
class ObjectUpgrade;

// The stages of an object: buildups of its first construction, and upgrades. All of them count up by index.
class ConstructionBehavior {
public:
    ConstructionBehavior();
    explicit ConstructionBehavior(std::vector<Ref<ObjectUpgrade>> upgrades);
    ConstructionBehavior(ConstructionBehavior&&) noexcept;
    ConstructionBehavior& operator=(ConstructionBehavior&&) noexcept;
    ~ConstructionBehavior();

    bool hasUpgrades() const { return !upgrades.empty(); }
    ObjectUpgrade* GetUpgrade(int index) const;
    ObjectUpgrade* GetNextUpgrade(int index) const;
    ObjectBuildup* GetNextBuildup(int index) const;
    ObjectUpgrade* GetNextConstruction(int index) const;  // either kind
    std::vector<ObjectBuildup*> GetBuildups() const;
    bool HasBuildups() const { return GetBuildupCount() > 0; }
    int GetBuildupCount() const;
    int GetBuildupIndexInUpgrades(const ObjectBuildup* buildup) const;  // -1 for a stranger
    void UpdateObjectUpgradeNames();
    // How many stages follow the one of `beginIndex`, up to that of `endIndex`. The greatest int when that can't be
    // said.
    int CountConstruct(int beginIndex, int endIndex) const;

    std::vector<Ref<ObjectUpgrade>> upgrades;
};

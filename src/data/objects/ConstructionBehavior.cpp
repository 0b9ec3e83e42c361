/*
 * Searches and counts the construction stages of an object, which lie in one vector for buildups
 * and upgrades together. The lookups go through First, which takes the first stage that fits.
 * Nothing here sorts the vector, so "next" is right only if the stages came in rising order of
 * index. Pointers handed out stay owned by the vector.
 */
#include "data/objects/ConstructionBehavior.h"
#include "app/base/Translator.h"
#include "data/objects/ObjectUpgrades.h"
#include "foundation/Logger.h"

// The special members are defined here and not in the header, which only declares ObjectUpgrade;
// its full type is known from here on.
ConstructionBehavior::ConstructionBehavior() = default;
ConstructionBehavior::ConstructionBehavior(std::vector<Ref<ObjectUpgrade>> upgrades) : upgrades(std::move(upgrades)) {}
ConstructionBehavior::ConstructionBehavior(ConstructionBehavior&&) noexcept = default;
ConstructionBehavior& ConstructionBehavior::operator=(ConstructionBehavior&&) noexcept = default;
ConstructionBehavior::~ConstructionBehavior() = default;

// Stops at the first match in stored order and gives null when there is none, also for an empty
// vector.
template<class F>
static ObjectUpgrade* First(const std::vector<Ref<ObjectUpgrade>>& stages, F fits) {
    auto found = std::ranges::find_if(stages, [&](auto& stage) { return fits(*stage); });
    return found == stages.end() ? nullptr : found->get();
}

ObjectUpgrade* ConstructionBehavior::GetUpgrade(int index) const {
    // Buildups are left out even if their index matches, so a number that belongs to a buildup
    // gives null.
    return First(upgrades, [&](ObjectUpgrade& stage) { return !stage.isBuildup() && stage.index == index; });
}
ObjectUpgrade* ConstructionBehavior::GetNextUpgrade(int index) const {
    // The next index needn't be index + 1: with upgrades at 3 and 5, asking after 3 gives the one
    // at 5.
    return First(upgrades, [&](ObjectUpgrade& stage) { return !stage.isBuildup() && stage.index > index; });
}
ObjectBuildup* ConstructionBehavior::GetNextBuildup(int index) const {
    return As<ObjectBuildup>(
        First(upgrades, [&](ObjectUpgrade& stage) { return stage.isBuildup() && stage.index > index; }));
}
ObjectUpgrade* ConstructionBehavior::GetNextConstruction(int index) const {
    return First(upgrades, [&](ObjectUpgrade& stage) { return stage.index > index; });
}

std::vector<ObjectBuildup*> ConstructionBehavior::GetBuildups() const {
    std::vector<ObjectBuildup*> buildups;
    for (auto& stage : upgrades)
        if (stage->isBuildup()) buildups.push_back(As<ObjectBuildup>(stage));
    return buildups;
}

int ConstructionBehavior::GetBuildupCount() const {
    return static_cast<int>(std::ranges::count_if(upgrades, [](auto& stage) { return stage->isBuildup(); }));
}

// Compares addresses, not indexes. The result is a position in the mixed vector, so upgrades
// before the buildup count too.
int ConstructionBehavior::GetBuildupIndexInUpgrades(const ObjectBuildup* buildup) const {
    auto found = std::ranges::find_if(upgrades, [&](auto& stage) { return stage.get() == buildup; });
    return found == upgrades.end() ? -1 : static_cast<int>(found - upgrades.begin());
}

void ConstructionBehavior::UpdateObjectUpgradeNames() {
    // Names are made again from the alias, so this can be repeated after the texts have changed.
    // Stages without a name are left alone.
    for (auto& stage : upgrades)
        if (stage->hasName()) stage->name = Translate(stage->alias);
}

int ConstructionBehavior::CountConstruct(int beginIndex, int endIndex) const {
    constexpr int unknown = std::numeric_limits<int>::max();
    auto stage = upgrades.begin();
    if (!upgrades.empty() && endIndex >= beginIndex) {
        // Moves just past the stage of beginIndex, since the increment happens before the
        // comparison is evaluated. A beginIndex of 0 stands before the first stage, so nothing is
        // skipped.
        if (beginIndex > 0)
            while (stage != upgrades.end() && (*stage++)->index != beginIndex) {
            }
        // With stages 1, 2, 3 and a range from 1 to 3, stage 1 is skipped, 2 and 3 are counted,
        // and the result is 2. An endIndex past the last stage gives the number of stages left.
        // With stages 1, 2, 4, an endIndex of 3 is stepped over at 4, which leads to the warning
        // and the greatest int.
        for (int count = 0;; ++stage) {
            if (stage == upgrades.end()) return count;
            ++count;
            if ((*stage)->index == endIndex) return count;
            if ((*stage)->index > endIndex) break;
        }
    }
    Logger::LogWarn("Count construction error");
    return unknown;
}

/*
 * Loads random sets and merges several of them into one list of possible rewards. RandomSetData
 * turns raw choices into RandomSetChoice objects that have already looked up their resource, and
 * GetRandomChoices later collects them by set name from the library. Resources must be in the
 * library before the sets are built.
 */
#include "data/economy/RandomSets.h"
#include "data/library/Library.h"
#include "data/raw/RandomSets.h"
#include "engine/core/Failure.h"
#include "foundation/Logger.h"

RandomSetChoice::RandomSetChoice(const RawRandomSetChoice& raw)
    : resourceId(raw.resource_id),
      chance(raw.chance),
      min(raw.min),
      max(raw.max),
      resource(Library::Instance().GetResourceData(raw.resource_id)) {}

RandomSetChoice::RandomSetChoice(int resourceId, int chance)
    : resourceId(resourceId), chance(chance), resource(Library::Instance().GetResourceData(resourceId)) {}

// Keeps one choice for each resource, the one with the highest chance. If a resource has 30 in the
// first set and 50 in the second, the 50 remains. An unknown set is logged and skipped.
std::vector<Ref<RandomSetChoice>> RandomSetChoice::GetRandomChoices(const std::vector<std::string>& randomTypes,
                                                                    const std::string& errorMessage) {
    std::vector<Ref<RandomSetChoice>> merged;
    for (auto& type : randomTypes) {
        auto* set = Library::Instance().GetRandomSetData(type);
        if (!set) {
            Logger::LogWarn("Random set " + type + " + not found " + errorMessage);
            continue;
        }
        for (auto& choice : set->choices) {
            auto known = std::ranges::find_if(merged, [&](auto& other) { return other->resource == choice->resource; });
            if (known != merged.end()) {
                // On equal chances the earlier choice stays.
                if ((*known)->chance >= choice->chance) continue;
                // The better choice is appended and doesn't take the old place, so the order of
                // the result can change.
                merged.erase(known);
            }
            // Shares the set's own object, so changing it would change the set too.
            merged.push_back(choice);
        }
    }
    return merged;
}

std::string RandomSetChoice::ItemTemplate(const std::string& itemType) {
    if (itemType == "user-random-reward-small") return "Prefabs/Items/UseRandomRewardItem";
    return itemType == "ware-random-reward-item" ? "Prefabs/Items/WareSocialHintRewardItem" : "";
}

RandomSetData::RandomSetData(const RawRandomSet& raw) : id(raw.id) {
    // Checks the raw list; a set whose choices are dropped below can still end up empty.
    if (raw.choices.empty()) throw DataError("Choices data must be not null");
    for (auto& choice : raw.choices) {
        auto made = New<RandomSetChoice>(choice);
        // Invalid choices are skipped silently, while a missing resource is logged.
        if (!made->isValid()) continue;
        if (made->resource) choices.push_back(made);
        else
            Logger::LogErrorOnce("[random set] " + id + ": there is no resource " + std::to_string(choice.resource_id));
    }
}

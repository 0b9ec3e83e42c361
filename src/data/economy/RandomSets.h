#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

struct RawRandomSet;
struct RawRandomSetChoice;

// One possible reward: so many of a resource, with this chance.
class RandomSetChoice : public Object, public TemplatedItem {
public:
    explicit RandomSetChoice(const RawRandomSetChoice& raw);
    explicit RandomSetChoice(int resourceId, int chance = 0);
    bool isValid() const { return resourceId > 0 && max > 0 && chance > 0; }

    std::string ItemTemplate(const std::string& itemType) override;

    // The choices of several sets, each resource once, with its highest chance.
    static std::vector<Ref<RandomSetChoice>> GetRandomChoices(const std::vector<std::string>& randomTypes,
                                                              const std::string& errorMessage);

    const int resourceId, chance = 0, min = 0, max = 0;
    AbstractResourceData* const resource = nullptr;
};

class RandomSetData : public Object {
public:
    explicit RandomSetData(const RawRandomSet& raw);
    bool HasChoices() const { return !choices.empty(); }

    const std::string id;
    std::vector<Ref<RandomSetChoice>> choices;
};

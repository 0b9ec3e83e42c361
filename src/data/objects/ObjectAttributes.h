#pragma once
#include <optional>
#include <string>
#include "data/Forward.h"
#include "engine/core/Object.h"

class GraphicStateData;
class GraphicStateHelper;
struct RawObjectAttributes;

// What an object's definition is built from.
struct ObjectDependencies {
    Ref<GraphicStateHelper> statesHelper;
    Ref<ResourceDataHelper> resourceDataHelper;
    Ref<FertilizeGroupHelper> fertilizerGroupHelper;
    Ref<PlanDataHelper> planDataHelper;
};

// What only one kind of object has, or what it has from an upgrade on.
class AbstractObjectAttributes : public Object {
public:
    void SetDependencies(const ObjectDependencies& value) { dependencies = value; }
    virtual void Apply(const RawObjectAttributes& raw);  // throws when the record is that of another kind

    std::string iconUrl;
    float BubbleOffsetY = 0;
    bool CanBePlacedOnFlatDecorations = true;

protected:
    Ref<GraphicStateData> GetState(std::optional<int> id) const;  // an empty one when there is none
    AbstractResourceData* GetResource(int id) const;
    FertilizerGroupData* GetFertilizerGroup(const std::string& id) const;

    ObjectDependencies dependencies;
};

class SingleStateAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> state;
};

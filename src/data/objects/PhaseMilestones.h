#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "engine/core/Object.h"

class GraphicStateData;
struct RawPhaseMilestoneData;

// What an object pays, and how it looks, once it has collected so much.
class PhaseMilestoneData : public Object {
public:
    PhaseMilestoneData(const RawPhaseMilestoneData& raw, GraphicStateData* graphicState);
    ~PhaseMilestoneData() override;

    const int amount;
    const std::vector<CostData> rewards;
    const Ref<GraphicStateData> graphicState;
    const std::string boxFileUrl;  // empty: its object's own box
};

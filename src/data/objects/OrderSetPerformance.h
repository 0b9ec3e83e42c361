/*
 * Describes a performance by its raw record and by the finished object built from it. The object
 * keeps its results in const fields, so the constructor needs the states helper but does not store
 * it.
 */
#pragma once
#include <string>
#include <vector>
#include "engine/core/Object.h"

class GraphicStateData;
class GraphicStateHelper;

struct TextOrderSetAttributes {
    std::string description, title;  // aliases
};

struct PerformanceOrderSetAttributes {
    std::vector<TextOrderSetAttributes> texts;
    int work_state_id = 0, performance_config_file_id = 0;
};

// A show that an order set can give while it works.
class OrderSetPerformance : public Object {
public:
    OrderSetPerformance(const PerformanceOrderSetAttributes& raw, GraphicStateHelper& states);
    ~OrderSetPerformance() override;

    const Ref<GraphicStateData> workState;
    const std::string configUrl;
    const std::vector<TextOrderSetAttributes> texts;
};

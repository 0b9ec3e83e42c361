/*
 * Resolves the ids of a performance record at construction: the state through the given helper and
 * the config file into a URL through the Library, with the texts copied as they are.
 */
#include "data/objects/OrderSetPerformance.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "engine/records/Record.h"

RECORD(TextOrderSetAttributes, description, title)
RECORD(PerformanceOrderSetAttributes, texts, work_state_id, performance_config_file_id)

OrderSetPerformance::OrderSetPerformance(const PerformanceOrderSetAttributes& raw, GraphicStateHelper& states)
    : workState(states.GetGraphicState(raw.work_state_id)),
      configUrl(Library::Instance().GetFileUrl(raw.performance_config_file_id)),
      texts(raw.texts) {}
// Defined here because the header only forward-declares GraphicStateData, whose full type may be
// needed to release workState.
OrderSetPerformance::~OrderSetPerformance() = default;

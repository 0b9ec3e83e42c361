/*
 * Marks the first count indicators as completed; a count above their number stops at the last one.
 */
#include "features/questwindows/QuestConditionIndicator.h"
#include "engine/Parts.h"
#include "ui/ButtonKinds.h"

PARTS(QuestConditionIndicator, UIContainer, indicators)

void QuestConditionIndicator::SetProgressValue(size_t count) {
    for (size_t index = 0; index < std::min(count, indicators.size()); ++index) indicators[index]->SetStateCompleted();
}

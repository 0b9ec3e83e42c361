/*
 * Lights dots from the first up to the count, capped at those present; a lower count unlights
 * none.
 */
#include "features/quests/book/QuestConditionIndicator.h"
#include "engine/scene/Parts.h"
#include "ui/controls/QuestProgressIndicator.h"

PARTS(QuestConditionIndicator, UIContainer, indicators)

void QuestConditionIndicator::SetProgressValue(size_t count) {
    for (size_t index = 0; index < std::min(count, indicators.size()); ++index) indicators[index]->SetStateCompleted();
}

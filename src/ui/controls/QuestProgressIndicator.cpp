/*
 * Hides the active layer at Init and shows it on completion; another Init hides it again.
 */
#include "ui/controls/QuestProgressIndicator.h"
#include "engine/scene/Parts.h"

PARTS(QuestProgressIndicator, UIContainer, activeStateLayer)

void QuestProgressIndicator::Init() {
    UIContainer::Init();
    activeStateLayer->node->SetActive(false);
}
void QuestProgressIndicator::SetStateCompleted() { activeStateLayer->node->SetActive(true); }

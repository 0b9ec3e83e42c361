/*
 * Shows the icon of one required quest and turns the first tap on it into a single signal that
 * carries the quest's id; the tick stays hidden until DrawTick is called after Init.
 */
#include "features/quests/EntityUnlockRequiredQuestItem.h"
#include "data/quests/Quests.h"
#include "engine/scene/Parts.h"
#include "ui/images/ImageLoader.h"

PARTS(EntityUnlockRequiredQuestItem, BaseRenderableItem, imageLoader, tick)
TEMPLATE(EntityUnlockRequiredQuestItem, "Prefabs/Panels/EntityUnlockRequiredQuestItem")

std::string EntityUnlockRequiredQuestItem::GetIconUrl() const { return data->iconUrl; }

void EntityUnlockRequiredQuestItem::Init(IRenderableItem* renderedModel) {
    isProcessing = false;
    // Set before the base Init, because GetIconUrl reads data.
    data = As<QuestData>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    tick->SetActive(false);
}

void EntityUnlockRequiredQuestItem::OnMouseClickHandler() {
    // The exchange returns the old flag, so the first tap fires and later ones do nothing until
    // Init resets it.
    if (!std::exchange(isProcessing, true)) showQuestWindowSignal.Invoke(data->id);
}

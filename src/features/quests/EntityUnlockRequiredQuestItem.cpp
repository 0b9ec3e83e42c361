#include "features/quests/EntityUnlockRequiredQuestItem.h"
#include "data/Quests.h"
#include "engine/Parts.h"
#include "ui/ImageLoader.h"

PARTS(EntityUnlockRequiredQuestItem, BaseRenderableItem, imageLoader, tick)
TEMPLATE(EntityUnlockRequiredQuestItem, "Prefabs/Panels/EntityUnlockRequiredQuestItem")

std::string EntityUnlockRequiredQuestItem::GetIconUrl() const { return data->iconUrl; }

void EntityUnlockRequiredQuestItem::Init(IRenderableItem* renderedModel) {
    isProcessing = false;
    data = As<QuestData>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    tick->SetActive(false);
}

void EntityUnlockRequiredQuestItem::OnMouseClickHandler() {
    if (!std::exchange(isProcessing, true)) showQuestWindowSignal.Invoke(data->id);
}

/*
 * Draws a list of quest conditions and fills the places left over with empty items. Each draw
 * compares the conditions that were open at the draw before with those completed now, so a
 * completion is animated once and not again at later redraws.
 */
#include "features/quests/book/QuestConditionLoader.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"

TEMPLATE(BaseRenderableItem, QuestConditionLoader::EmptyRow)
TEMPLATE(BaseRenderableItem, QuestConditionLoader::EmptyQuickAccessRow)
TEMPLATE(BaseRenderableItem, QuestConditionLoader::EmptyMapCard)

QuestConditionLoader::QuestConditionLoader(std::string itemType, ItemContainer* container, size_t maxItemCount,
                                           std::string emptyPath)
    : QuestConditionItemLoader(std::move(itemType), container),
      maxItemCount(maxItemCount),
      emptyPath(std::move(emptyPath)) {}

void QuestConditionLoader::Draw(const std::vector<Ref<QuestConditionModel>>& models) {
    QuestConditionItemLoader::Draw(models);
    // The old list is taken out before the loop refills it. A condition already completed at the
    // first draw is not in it and gets no animation.
    const auto wereOpen = std::exchange(openConditions, {});
    for (auto& item : items) {
        if (!item->condition->completed()) openConditions.push_back(item->condition);
        else if (std::ranges::count(wereOpen, item->condition)) item->AnimateComplete();
    }
    // The min keeps the unsigned subtraction from wrapping: 3 places and 5 items give 3 - 3 = 0
    // empty places, not a huge number.
    FillEmptyPlaces(maxItemCount - std::min(maxItemCount, items.size()));
}

void QuestConditionLoader::FillEmptyPlaces(size_t count) {
    for (auto& item : std::exchange(emptyItems, {})) item->node->Destroy();
    while (emptyItems.size() < count)
        emptyItems.emplace_back(PrefabUtil::GetPrefabInstance<BaseRenderableItem>(emptyPath, container->node));
}
